"""The player of the model: takes the best weapon, spends what he has, wears what he makes."""
import math

from tables import number_lists

COINS = 10000001
COMPONENTS = [40000101, 40000201, 40000301]  # three of one make one of the next
HEALTH, DEFENCE, MORE_DAMAGE, FASTER_SHOTS = 101, 118, 10400, 10800  # attributes
PELLETS = 1.16  # of a shotgun's that hit, as measured; above 1 since it reloads faster than the formula says


class Weapon:
    def __init__(self, id, made, level=1):
        self.id, self.made, self.level = id, made, level  # made: the level at which it was found


class Player:
    HEALTH = 200

    def __init__(self, tables):
        self.tables = tables
        self.growth_by_level = int(tables.constants[3]) / 10000
        self.growth_by_making = int(tables.constants[21]) / 10000
        self.main = Weapon("Weapon_Pistol_001", 1)
        self.weapons = [self.main]
        self.has_new_weapon = False
        self.bag = 1.0  # weapons held, those by chance as fractions
        self.stock = {}
        self.experience = 0
        self.worn = {slot: 0 for slot in range(1, 5)}  # quality
        self.workshop_experience = 0
        self.gear_made = 0
        self.upgrades = []  # a level

    # What he is worth

    def level(self):
        return sum(1 for needed in self.tables.experience if self.experience >= needed)

    def coins(self):
        return self.stock.get(COINS, 0)

    def full_health(self):
        return self.HEALTH + self._gear().get(HEALTH, 0)

    def armour(self):
        """The share of a hit that comes through."""
        return max(0.05, 1 - self._gear().get(DEFENCE, 0) / 10000)

    def damage_per_second(self):
        gear = self._gear()
        factor = (1 + gear.get(MORE_DAMAGE, 0) / 10000) * (1 + gear.get(FASTER_SHOTS, 0) / 10000)
        return self._damage(self.main) * factor * self._hits_per_second(self.main.id)

    def damage_per_shot(self):
        bullets = int(self.tables.weapon_stats[self.main.id]["BulletsPerShotMin"])
        factor = 1 + self._gear().get(MORE_DAMAGE, 0) / 10000
        return self._damage(self.main) * factor * bullets

    def power(self):
        """Of the four best weapons, as the game rates them."""
        return sum(sorted(map(self.power_of, self.weapons), reverse=True)[:4])

    def power_of(self, weapon):
        """As on its card, without its bonuses."""
        return 500 * self._rating(weapon) ** self._quality(weapon.id) * self._growth(weapon)

    def would_borrow(self, item):
        """A lent weapon has no upgrades."""
        lent = Weapon(self.tables.items[item]["WeaponId"], 1)
        return self.strength(lent) >= 1.15 * self.damage_per_second()

    def strength(self, weapon):
        return self._damage(weapon) * self._hits_per_second(weapon.id)

    def _rating(self, weapon):
        return int(self.tables.qualities[self._quality(weapon.id)]["FightValueRatio"]) / 10000

    def _quality(self, weapon_id):
        return self.tables.quality(self.tables.weapon_items[weapon_id])

    def _growth(self, weapon):
        return self.growth_by_level ** (weapon.level - 1) * self.growth_by_making ** (weapon.made - 1)

    def _damage(self, weapon):
        return self.tables.weapon_damage[weapon.id] * self._growth(weapon)

    def _hits_per_second(self, weapon_id):
        """With reloading, and critical hits counted as more of them."""
        stats = self.tables.weapon_stats[weapon_id]
        bullets = int(stats["BulletsPerShotMin"])
        shots = int(stats["MaxAmmo"]) / bullets
        critical = 1 + float(stats["CritRate"]) * (float(stats["CritDamageMultiplier"]) - 1)
        hits = bullets * (PELLETS if bullets > 1 else 1) * int(stats["Accuracy"]) / 10000 * critical
        if not shots:  # it never runs dry
            return hits * float(stats["FireRate"])
        return hits * shots / (shots / float(stats["FireRate"]) + float(stats["ReloadCooldown"]))

    def _gear(self):
        """The attributes of all worn pieces, each the mean of its quality."""
        sums = {}
        for quality in filter(None, self.worn.values()):
            limits = self.tables.qualities[quality]
            counts = int(limits["EquipValueMaxterm"]), int(limits["EquipTalentMaxterm"])
            for terms, count in zip(self.tables.gear_terms, counts):
                total = sum(int(term["Probability"]) for term in terms)
                for term in terms:
                    attribute = int(term["Value"])
                    if term["Type"] == "2":
                        attribute = self.tables.buffs[attribute][1]
                    share = min(1, count * int(term["Probability"]) / total)
                    least, most = number_lists(term["RandomValueZone"])[quality - 1]
                    sums[attribute] = sums.get(attribute, 0) + share * (least + most) / 2
        return sums

    # What he does before a level

    def choose_weapon(self):
        best = max(self.weapons, key=self._damage_within_reach)
        self.has_new_weapon = self._damage_within_reach(best) > self._damage_within_reach(self.main) * 1.03
        if self.has_new_weapon:
            self._take_apart(self.main)
            self.main = best
        upgrades = 0
        while self._can_upgrade():
            parts, component = self.tables.weapon_parts[self.main.id]
            part_count, component_count = self.tables.upgrade_cost[self.main.level]
            self.stock[parts] = self.stock.get(parts, 0) - part_count
            self._spend_components(component, component_count)
            self.main.level += 1
            upgrades += 1
        self.upgrades.append(1 if self.has_new_weapon else upgrades)

    def _refund(self, weapon):
        """What taking it apart gives back: what its upgrades cost, and the first of them for the weapon itself."""
        for level in (1, *range(1, weapon.level)):
            yield from zip(self.tables.weapon_parts[weapon.id], self.tables.upgrade_cost[level])

    def _take_apart(self, weapon):
        for item, count in self._refund(weapon):
            self.stock[item] = self.stock.get(item, 0) + count
        self.weapons.remove(weapon)
        self.bag -= 1

    def _damage_within_reach(self, weapon):
        """After all upgrades that he could pay, the refund for the present weapon included."""
        parts, component = self.tables.weapon_parts[weapon.id]
        part_count, component_count = self.stock.get(parts, 0), self._components(component)
        if weapon is not self.main:
            for item, count in self._refund(self.main):
                part_count += count if item == parts else 0
                component_count += count if item == component else 0
        level = weapon.level
        while level < self._highest_level(weapon) and all(
                have >= cost for have, cost in zip((part_count, component_count), self.tables.upgrade_cost[level])):
            part_count -= self.tables.upgrade_cost[level][0]
            component_count -= self.tables.upgrade_cost[level][1]
            level += 1
        return self.strength(Weapon(weapon.id, weapon.made, level))

    def _highest_level(self, weapon):
        return int(self.tables.qualities[self._quality(weapon.id)]["MaxLevel"])

    def _can_upgrade(self):
        if self.main.level >= self._highest_level(self.main):
            return False
        parts, component = self.tables.weapon_parts[self.main.id]
        part_count, component_count = self.tables.upgrade_cost[self.main.level]
        return self.stock.get(parts, 0) >= part_count and self._components(component) >= component_count

    def _components(self, item):
        """With those that the workshop can make of smaller ones."""
        tier = COMPONENTS.index(item)
        made = self._components(COMPONENTS[tier - 1]) // 3 if tier and self._has_workshop() else 0
        return self.stock.get(item, 0) + made

    def _spend_components(self, item, count):
        missing = math.ceil(max(0, count - self.stock.get(item, 0)))
        if missing:
            self._spend_components(COMPONENTS[COMPONENTS.index(item) - 1], 3 * missing)
        self.stock[item] = self.stock.get(item, 0) + missing - count

    def _has_workshop(self):
        return self.level() >= 2

    def visit_workshop(self):
        """Replaces what he wears by better gear; what is left buys one more try for better terms."""
        if not self._has_workshop():
            return
        for recipe in self.tables.recipes:
            piece = number_lists(recipe["ShowItemIcon"])[0][0]
            slot, quality = piece // 10000 % 10, piece // 100 % 10
            if quality > self.worn[slot] and self._make(recipe):
                self.worn[slot] = quality
        any(self._make(recipe) for recipe in self.tables.recipes)

    def _make(self, recipe):
        costs = number_lists(recipe["NeedItems"]) + number_lists(recipe["NeedMoney"])
        if int(recipe["UnlockLevel"]) > self._workshop_level():
            return False
        if any(self.stock.get(item, 0) < count for item, count in costs):
            return False
        for item, count in costs:
            self.stock[item] -= count
        self.workshop_experience += int(recipe["Exp"])
        self.gear_made += 1
        return True

    def _workshop_level(self):
        level, experience = 1, self.workshop_experience
        for needed in self.tables.workshop_levels:
            if not needed or experience < needed:
                break
            experience -= needed
            level += 1
        return level

    # What a level gives

    def collect(self, level, loop, is_first):
        self._add(COINS, level.coins)
        for pool in self._pools(level.drop_pools, loop):
            self._add_all(self._expected(pool))
        for pool in self._pools(level.pass_pools, loop):
            for parcel, count in self._expected(pool).items():
                # Some small parcels are never opened.
                opened = count * (0.7 if self.tables.quality(parcel) == 1 and not is_first else 1)
                for contents in self.tables.items[parcel]["FunctionValue"].split(";"):
                    self._add_all(self._expected(int(contents)), opened)
        self.experience += level.experience[loop]

    @staticmethod
    def _pools(cells, loop):
        for cell in cells:
            yield from cell[loop]

    def _expected(self, pool):
        """The mean of what a pool drops. Certain weapons go straight into his hands."""
        row, drops = self.tables.pools[pool], {}
        for item, least, most in number_lists(row["MustDropItem"]):
            if self.tables.is_weapon(item):
                made = (int(row["WeaponLevelMin"]) + int(row["WeaponLevelMax"])) // 2 or 1
                self.weapons.append(Weapon(self.tables.items[item]["WeaponId"], made))
                self.bag += 1
            else:
                drops[item] = drops.get(item, 0) + (least + most) / 2
        random = number_lists(row["RandomItem"])
        total = sum(drop[3] for drop in random) if row["IsSummedWeights"] == "1" else 10000
        for item, least, most, weight in random:
            drops[item] = drops.get(item, 0) + weight / total * (least + most) / 2
        return drops

    def _add_all(self, drops, share=1):
        for item, count in drops.items():
            self._add(item, count * share)

    def _add(self, item, count):
        """Weapons by chance only fill the backpack."""
        if self.tables.is_weapon(item):
            self.bag += count
        else:
            self.stock[item] = self.stock.get(item, 0) + count
