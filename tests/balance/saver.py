"""A player who lives with what the game gives: parcels, tasks, weapons, workshop, shop and tower.

Everything is rolled and paid as in the game. Fights are those of balance.py, with luck on top.
"""
import functools
import math
import random
from collections import Counter, defaultdict
from statistics import mean

from balance import MENUS, PICKUPS, WALK, Fight, Stage
from player import Player, Weapon
from tables import Tables, number_lists, read, read_asset

COINS, DIAMONDS, TICKETS, SCRAPS = 10000001, 10000002, 10000013, 10010005
SMALL_PARCEL, BIG_PARCEL = 70000101, 70000201  # of the shop
DAY, VISITS, VISIT, AD = 86400, (8, 13, 20), 10 * 60, 30  # visits by the hour; the rest in seconds
FEW = 12  # parts that he lacks for an upgrade; for more he doesn't walk to the workshop
ROOM = 30  # pieces of gear that the backpack holds
EASILY = 4  # times the price: what he has for something that he can do without
LUCK = 0.4  # how much the damage taken in two tries at one stage differs
# What a gun is worth in the rooms of the game beside its promise, as fair players fared with it. A blast meets several
# at once, but comes late for those who walk on.
IN_FIGHTS = {"Launcher": 0.85, "Lava": 0.95, "Sniper": 0.9, "Tesla": 1.05}
WEAPON, PART, COMPONENT, GEAR = 2, 3, 4, 5  # of BigType


class Rules(Tables):
    """What the economy needs besides the fights."""

    def __init__(self, times=1):
        super().__init__()
        self.stages = list(self.campaign(times))
        self.tasks, self.floors = read("tables/MainTaskTable"), read("tables/TrialLevel")
        self.chests = {int(row["ID"]): row for row in read("tables/ChestInfo")}
        self.supply = [(int(row["PlayerLevel"]), number_lists(row["Money"])[0]) for row in read("tables/BossMoney")]
        self.doors = {int(row["ID"]): number_lists(row["TargetTypeParam"])[0][1]
                      for row in read("tables/FunctionUnlock")}
        self.card = read("tables/MonthlyCardTable")[0]
        self.shop = defaultdict(list)
        for row in read("tables/ShopItemConfig"):
            self.shop[int(row["ShopId"])].append(row)
        self.ratings = {int(row["IndexId"]): int(row["FightValueRatio"]) / 10000
                        for row in read("tables/AttributeTable")}
        make, change = read("tables/WorkShopMakeFunctionTable"), read("tables/WorkShopChangeFunctionTable")
        self.workshop = {int(row["ID"]): row for row in make + change}

    @functools.cache
    def enemies(self, room):
        return super().enemies(room)

    @functools.cache
    def floor_enemies(self, floor):
        room = read_asset("levels/" + self.floors[floor]["EnemyData"]).find("enemies")
        return [self.enemy(enemy.get("kind"), enemy.get("isElite") == "true") for enemy in room]

    def type_of(self, item):
        return int(self.items[item]["BigType"])

    def chest(self, parcel):
        return self.chests[int(self.items[parcel]["CfgId"])]

    def roll(self, pool):
        """Yields item, count and, for weapons, the level."""
        row = self.pools[pool]
        level = random.randint(int(row["WeaponLevelMin"]), int(row["WeaponLevelMax"])) or 1
        for item, least, most in number_lists(row["MustDropItem"]):
            yield item, random.randint(least, most), level
        choices = number_lists(row["RandomItem"])
        total = sum(choice[3] for choice in choices) if row["IsSummedWeights"] == "1" else 10000
        drawn = random.randrange(total)
        for item, least, most, weight in choices:
            drawn -= weight
            if drawn < 0:
                yield item, random.randint(least, most), level
                return


class Saver(Player):
    """Wins stages, wears and upgrades the best he has, and never pays for what he can do without."""

    def __init__(self, rules, ads=0, wants_pass=False, wants_gun=False, watches_for=None):
        super().__init__(rules)
        self.watches_for = watches_for  # weapons of the shop and the stage in which he wants them
        self.ads_per_visit, self.wants_pass, self.pass_end, self.wants_gun = ads, wants_pass, 0, wants_gun
        self.ads_left = self.clock = self.visit = 0
        self.spare = Counter()  # gear in the backpack, by slot and quality
        self.parcels = []  # at most three: item and when it opens
        self.history = Counter()
        self.task = self.floor = self.cycle_end = self.supply_at = 0
        self.gift_at = None
        self.earned, self.spent = defaultdict(Counter), defaultdict(Counter)  # by item, from where and for what
        self.events = []  # what he got better since the last stage
        self.stage, self.first = 1, {}  # the stage in which he first did something

    # Things come and go

    def gain(self, source, item, count=1, level=1):
        self.earned[item][source] += count
        kind = self.tables.type_of(item)
        if kind == WEAPON:
            self.weapons += [Weapon(self.tables.items[item]["WeaponId"], level) for _ in range(count)]
        elif kind == GEAR:
            self.spare[item // 10000 % 10, self.tables.quality(item)] += count
        else:
            self.stock[item] = self.stock.get(item, 0) + count

    def gain_all(self, source, pool):
        for item, count, level in self.tables.roll(pool):
            self.gain(source, item, count, level)

    def pay(self, purpose, costs):
        """Only when he can."""
        if any(self.stock.get(item, 0) < count for item, count in costs):
            return False
        for item, count in costs:
            self.stock[item] -= count
            self.spent[item][purpose] += count
        return True

    def has_pass(self):
        return self.clock < self.pass_end

    def watch_ad(self):
        if self.has_pass():
            return True
        if self.ads_left:
            self.ads_left -= 1
            self.clock += AD
            self.history["ads"] += 1
            return True
        return False

    # Weapons: the best of each family gets its parts, a fourth fills the bar, the rest is recycled

    def _hits_per_second(self, weapon_id):
        return super()._hits_per_second(weapon_id) * IN_FIGHTS.get(weapon_id.split("_")[1], 1)

    def power(self):
        """As the lobby shows it, with what he wears."""
        worn = sum(self.tables.ratings[attribute] * abs(value) / 10000 for attribute, value in self._gear().items())
        return super().power() * (1 + worn)

    def _grown(self, weapon, others):
        """As it is after taking the others of its family apart for it."""
        parts, component = self.tables.weapon_parts[weapon.id]
        stock = Counter({parts: self.stock.get(parts, 0), component: self._components(component)})
        for other in others:
            for item, count in self._refund(other) if other is not weapon else ():
                stock[item] += count
        grown = Weapon(weapon.id, weapon.made, weapon.level)
        while grown.level < self._highest_level(grown):
            stock.subtract(dict(zip((parts, component), self.tables.upgrade_cost[grown.level])))
            if min(stock[parts], stock[component]) < 0:
                break
            grown.level += 1
        return grown

    def arm(self):
        families, spares = defaultdict(list), []
        for weapon in self.weapons:
            self.history["worn %d" % self.tables.weapon_items[weapon.id]] = 1
            families[self.tables.weapon_parts[weapon.id][0]].append(weapon)
        for family in families.values():
            best = max(family, key=lambda weapon: self.strength(self._grown(weapon, family)))
            spares += [weapon for weapon in family if weapon is not best]
        fourth = max((weapon for weapon in spares if weapon.level == 1), key=self.strength, default=None)
        for weapon in spares:
            if weapon is not fourth:
                self.recycle(weapon)
        for weapon in sorted(self.weapons, key=self.strength, reverse=True):
            while weapon is not fourth and self.upgrade(weapon):
                self.events.append("upgrade" if weapon is self.main else "second weapon")
        best = max(self.weapons, key=self.strength)
        if best is not self.main:
            self.main = best
            self.events.append("weapon")
        self.history["highest"] = max(self.history["highest"], *(weapon.level for weapon in self.weapons))
        self.history["sum"] = max(self.history["sum"], sum(weapon.level for weapon in self.weapons))

    def recycle(self, weapon):
        self.weapons.remove(weapon)
        self.history["recycled"] += 1
        for item, count in self._refund(weapon):
            self.stock[item] = self.stock.get(item, 0) + count
            self.spent[item]["upgrades"] -= count

    def upgrade(self, weapon):
        if weapon.level >= self._highest_level(weapon):
            return False
        parts, component = self.tables.weapon_parts[weapon.id]
        part_count, component_count = self.tables.upgrade_cost[weapon.level]
        if self._components(component) < component_count:
            return False
        if weapon is self.main:
            self._convert_parts(parts, part_count - self.stock.get(parts, 0))
        if not self.pay("upgrades", [(parts, part_count)]):
            return False
        self._spend_components(component, component_count)
        self.spent[component]["upgrades"] += component_count
        weapon.level += 1
        return True

    def _spend_components(self, item, count):
        missing = max(0, count - self.stock.get(item, 0))
        if missing:
            recipe = next(row for row in self.tables.workshop.values() if row["ShowItemIcon"] == "%d+1" % item)
            self._note_recipe(recipe, missing)
            smaller, needed = number_lists(recipe["NeedItems"])[0]
            self.spent[smaller]["components"] += needed * missing
            self.earned[item]["components"] += missing
        super()._spend_components(item, count)

    def _convert_parts(self, wanted, missing):
        """Other families' parts become scraps, scraps the parts that he lacks for one upgrade."""
        make = next(row for row in self.tables.workshop.values() if row["ShowItemIcon"].startswith("%d+" % wanted))
        take_apart = self.tables.workshop[302]
        batches = math.ceil(missing / number_lists(make["ShowItemIcon"])[0][1])
        scraps, money = number_lists(make["NeedItems"])[0][1] * batches, number_lists(make["NeedMoney"])[0][1] * batches
        takes = math.ceil(max(0, scraps - self.stock.get(SCRAPS, 0)) / number_lists(take_apart["NeedItems"])[0][1])
        others = [item for item in self.stock if self.tables.type_of(item) == PART and item != wanted]
        per_batch = int(take_apart["TypeItemNumbers"])
        if not 0 < missing <= FEW or not self._is_open(make) or self.coins() < 2 * money or sum(
                self.stock[item] // per_batch for item in others) < takes:
            return
        for _ in range(takes):
            self.pay("other parts", [(max(others, key=self.stock.get), per_batch)])
            self.gain_all("other parts", int(take_apart["DropPoolId"]))
        self.pay("parts", [(SCRAPS, scraps), (COINS, money)])
        self.gain("other parts", wanted, number_lists(make["ShowItemIcon"])[0][1] * batches)
        self._note_recipe(take_apart, takes)
        self._note_recipe(make, batches)

    # Workshop

    def _is_open(self, recipe):
        return self.level() >= self.tables.doors[101] and int(recipe["UnlockLevel"]) <= self._workshop_level()

    def _note_recipe(self, recipe, batches=1):
        self.workshop_experience += int(recipe["Exp"]) * batches
        self.history["recipe " + recipe["ID"]] += batches
        self.first.setdefault("recipe " + recipe["ID"], self.stage)

    def visit_workshop(self):
        """What he lacks, best first. When nothing better is open: more of what he wears, to turn three into one."""
        recipes = [recipe for recipe in self.tables.recipes if self._is_open(recipe)]
        lacks = [recipe for recipe in recipes if self._betters(recipe)]
        for recipe in lacks or [recipe for recipe in recipes if self._quality_of(recipe) == min(self.worn.values())]:
            costs = number_lists(recipe["NeedItems"]) + number_lists(recipe["NeedMoney"])
            while self._betters(recipe) or not lacks:
                if sum(self.spare.values()) >= ROOM - 5 or not self.pay("gear", costs):
                    break
                self.gain_all("workshop", int(recipe["DropPoolId"]))
                self._note_recipe(recipe)
                self.wear()
        self.merge()
        self.take_apart()

    def _quality_of(self, recipe):
        return self.tables.quality(number_lists(recipe["ShowItemIcon"])[0][0])

    def _betters(self, recipe):
        return self._quality_of(recipe) > self.worn[number_lists(recipe["ShowItemIcon"])[0][0] // 10000 % 10]

    def merge(self):
        for recipe in (row for row in self.tables.workshop.values() if row["MakeType"] == "2" and self._is_open(row)):
            for quality in [int(recipe["Quality"])] if recipe["Quality"] != "0" else range(1, 5):
                self._merge(recipe, quality)

    def _merge(self, recipe, quality):
        while sum(count for (_, of), count in self.spare.items() if of == quality) >= 3:
            if not self.pay("merging", number_lists(recipe["NeedMoney"])):
                return
            for _ in range(3):
                self.spare[next(key for key, count in self.spare.items() if key[1] == quality and count)] -= 1
            self.gain_all("workshop", number_lists(recipe["DropPoolId"])[quality - 1][0])
            self._note_recipe(recipe)
            self.wear()

    def take_apart(self):
        """Leftovers two qualities below what he wears, and the poorest of all when the backpack is nearly full."""
        recipe = self.tables.workshop[301]
        for key in sorted(self.spare, key=lambda key: key[1]) if self._is_open(recipe) else ():
            while self.spare[key] and (key[1] <= min(self.worn.values()) - 2 or self.gear_held() > ROOM - 5):
                self.spare[key] -= 1
                self.gain_all("gear taken apart", int(recipe["DropPoolId"]))
                self._note_recipe(recipe)

    def wear(self):
        for (slot, quality), count in list(self.spare.items()):
            if count and quality > self.worn[slot]:
                self.spare[slot, quality] -= 1
                self.spare[slot, self.worn[slot]] += bool(self.worn[slot])
                self.worn[slot] = quality
                self.history["worn %d" % (50000001 + 10000 * slot + 100 * quality)] = 1
                self.events.append("gear")

    # Parcels, tasks, gift

    def open_parcels(self, is_leaving):
        for item, ready in list(self.parcels):
            if ready and ready <= self.clock or self.tables.chest(item)["AdNeed"] == "1" and self.watch_ad():
                self.gain_all("parcels", int(self.tables.items[item]["FunctionValue"]))
                self.parcels.remove((item, ready))
                self.history["parcels"] += 1
        # Only one opens at a time: small ones while he plays, the longest while he is away.
        if not any(ready for _, ready in self.parcels):
            seconds = [int(self.tables.chest(item)["TimeNeed"]) for item, _ in self.parcels]
            if seconds and (is_leaving or min(seconds) <= VISIT / 2):
                i = seconds.index((max if is_leaving else min)(seconds))
                self.parcels[i] = self.parcels[i][0], self.clock + seconds[i] // (2 if self.has_pass() else 1)

    def receive_parcel(self, pool):
        item = next(self.tables.roll(pool))[0]
        self.history["parcels won"] += 1
        if len(self.parcels) == 3:
            worst = min(self.parcels, key=lambda parcel: self.tables.quality(parcel[0]))
            if self.tables.quality(item) <= self.tables.quality(worst[0]):
                return
            self.parcels.remove(worst)
        self.parcels.append((item, 0))

    def claim_tasks(self):
        while self.task < len(self.tables.tasks):
            row = self.tables.tasks[self.task]
            kind, target = (int(number) for number in row["TargetTypeParam"].split("+")[:2])
            if kind == 3:
                reached, target = "worn %d" % target, 1
            else:
                reached = {1: "stage", 2: "parcels", 5: "recycled", 6: "highest", 7: "sum"}[kind]
            if self.history[reached] < target:
                return
            for item, count in number_lists(row["RewardItems"]):
                self.gain("tasks", item, count)
            self.task += 1

    def take_gift(self):
        world, level, item, count, seconds = (int(part) for part in self.tables.constants[23].split("+"))
        if self.gift_at is None and self.history["stage"] >= world * 1000 + 10 + level:
            self.gift_at = self.clock + seconds
        if self.gift_at and self.gift_at <= self.clock:
            self.gift_at = 0
            self.gain("gift", item, count)

    # Shop and boss supply

    def visit_shop(self):
        if self.level() < self.tables.doors[301]:
            return
        shop = self.tables.shop
        price = number_lists(self.tables.card["GoodsPrice"])
        if self.wants_pass and not self.has_pass() and self.pay("pass", price):
            self.pass_end = self.clock + int(self.tables.card["CardTime"]) * DAY
            self.events.append("pass")
            self.first["pass"] = self.stage
            for item, count in number_lists(self.tables.card["BuyItemConfig"]):
                self.gain("pass", item, count)
        gun = next(row for row in shop[5] if row["GoodsPrice"])
        if self.wants_gun and "gun" not in self.first and self.pay("gun", number_lists(gun["GoodsPrice"])):
            self.first["gun"] = self.stage
            self.take_weapon(gun)
        if self.watches_for and self.stage >= self.watches_for[1]:
            for offer in self.watches_for[0]:
                self.take_weapon(offer)
            self.watches_for = None
        if self.clock < self.cycle_end:
            return
        self.cycle_end = self.clock + int(self.tables.constants[8])
        if self.has_pass():
            for item, count in number_lists(self.tables.card["DailyReward"]):
                self.gain("pass", item, count)
        free, *deals = self._roll_deals()
        self._take("shop, free", free)
        self._take("shop, free", shop[3][0])
        self.watch_for_weapons()
        if self.watch_ad():
            self._take("shop, ads", free)
        for row, parcel in zip(shop[2], (SMALL_PARCEL, BIG_PARCEL)):
            for _ in range(int(row["DayAdTimes"])):
                if self.watch_ad():
                    self.gain_all("shop, ads", int(self.tables.items[parcel]["FunctionValue"]))
        for deal in deals:
            item, price = number_lists(deal["ItemConfig"])[0][0], number_lists(deal["GoodsPrice"])
            is_useful = self.tables.type_of(item) in (PART, COMPONENT) or self.coins() > EASILY * price[0][1]
            if price[0][0] == COINS and is_useful and self.pay("deals", price):
                self._take("deals", deal)

    def buy_parcels(self):
        """For coins that he needs for nothing better."""
        if self.level() < self.tables.doors[301]:
            return
        price = number_lists(self.tables.shop[2][0]["GoodsPrice"])
        while self.coins() - self._saved_for_gear() > EASILY * price[0][1] and self.gear_held() < ROOM - 5:
            self.pay("parcels", price)
            self.gain_all("shop, coins", int(self.tables.items[SMALL_PARCEL]["FunctionValue"]))
            self.arm()
            self.wear()

    def gear_held(self):
        """With the four pieces that he wears."""
        return sum(self.spare.values()) + 4

    def _saved_for_gear(self):
        """The price of the best gear for which he has all but the coins."""
        lacks = [recipe for recipe in self.tables.recipes if self._betters(recipe) and all(
            self.stock.get(item, 0) >= count for item, count in number_lists(recipe["NeedItems"]))]
        merges = [recipe for recipe in self.tables.workshop.values() if recipe["MakeType"] == "2" and sum(
            count for (_, quality), count in self.spare.items() if quality == int(recipe["Quality"])) >= 3]
        return max((number_lists(recipe["NeedMoney"])[0][1] for recipe in lacks + merges if self._is_open(recipe)),
                   default=0)

    def _roll_deals(self):
        """Each on its own."""
        for group in (1, 2, 2, 3):
            rows = [row for row in self.tables.shop[1] if int(row["SubId"]) == group]
            yield from random.choices(rows, [int(row["Weight"]) for row in rows])

    def _take(self, source, row):
        self.gain(source, *number_lists(row["ItemConfig"])[0])

    def watch_for_weapons(self):
        """Up to the first one in each place that will beat his own: they are offered one after the other."""
        for slot in ("1", "2"):
            offers = sorted((row for row in self.tables.shop[5] if row["SubId"] == slot),
                            key=lambda row: int(row["Order"]))
            beats = [self.strength(self.rebuilt(row)) > self.strength(self.main) for row in offers]
            wanted = offers[:beats.index(True) + 1] if any(beats) else []
            if self.has_pass() or self.ads_left >= sum(int(row["NeedAd"]) for row in wanted):
                for row in wanted:
                    for _ in range(int(row["NeedAd"])):
                        self.watch_ad()
                    self.take_weapon(row)

    def offered(self, row):
        return Weapon(self.tables.items[number_lists(row["ItemConfig"])[0][0]]["WeaponId"], self.level())

    def rebuilt(self, row):
        """The offered weapon after taking all his others that share its parts apart for it."""
        weapon = self.offered(row)
        parts = self.tables.weapon_parts
        return self._grown(weapon, [own for own in self.weapons if parts[own.id][0] == parts[weapon.id][0]])

    def take_weapon(self, row):
        self.weapons.append(self.offered(row))
        self.arm()

    def take_supply(self):
        taken = "supplies %d" % (self.clock // DAY)
        if self.level() < self.tables.doors[401] or self.clock < self.supply_at:
            return
        if self.history[taken] < int(self.tables.constants[19]) and self.watch_ad():
            item, amount = [money for level, money in self.tables.supply if level <= self.level()][-1]
            steps = [int(step) for step in self.tables.constants[17].split("+")][:self.history[taken]]
            self.gain("boss supply", item, round(amount * (1 + sum(steps) / 10000)))
            self.history[taken] += 1
        self.supply_at = self.clock + int(self.tables.constants[16])

    # Fights

    def fight(self, rooms, enemy_level, heal_chance, failures=0):
        """Returns the seconds, the lowest health that he may expect, and whether he won."""
        easier = (1, 1, 0.6, 0.5, 0.4, 0.3)[min(failures, 5)]
        full = health = self.full_health()
        seconds, lowest, fast = 0, full, 0
        for enemies in rooms:
            stage = Stage(0, "", max(1, round(enemy_level * (easier + 0.05 * fast))))
            room = Fight(self.tables, stage, self.damage_per_second(), self.armour(), health, full, heal_chance)
            room.play(enemies)
            room_seconds = room.seconds + WALK + PICKUPS
            seconds, fast = seconds + room_seconds, min(2, fast + (room_seconds <= 30))
            health, lowest = room.health, min(lowest, room.lowest)
        return int(seconds), lowest / full, (1 - lowest / full) * random.lognormvariate(0, LUCK) < 1

    def lowest_health(self, note, level, loop, _):
        """His who comes to this stage as somebody was when the note was taken."""
        self.main, self.worn = note["carried"][0], dict(enumerate(note["worn_pieces"], 1))
        rooms = [self.tables.enemies(room) for room in level.rooms]
        return self.fight(rooms, level.enemy_levels[loop], level.heal_chance)[1]

    def climb(self):
        """The next floor of the tower when he is sure to win; with tickets for everything, a sweep of the last one."""
        if self.level() < self.tables.doors[201]:
            return
        if self.floor < len(self.tables.floors):
            row = self.tables.floors[self.floor]
            seconds, lowest, _ = self.fight([self.tables.floor_enemies(self.floor)], int(row["EnemyLevel"]), 0.35)
            if lowest > 0.4:
                self.clock += seconds + MENUS
                self.floor += 1
                self.first["floor %d" % self.floor] = self.stage
                self.events.append("floor")
                self.gain_all("tower", int(row["DropPoolId"]))
                self.receive_parcel(int(row["PassBoxsDropID"]))
                self.experience += int(row["Exp"])
        tickets = sum(int(self.tables.constants[option]) for option in (12, 13, 14))
        while self.floor and self.pay("sweeps", [(TICKETS, tickets)]):
            row = self.tables.floors[self.floor - 1]
            self.clock += MENUS
            self.history["sweeps"] += 1
            self.gain_all("tower", int(row["DropPoolId"]))
            parcel = next(self.tables.roll(int(row["PassBoxsLuxuryDropID"])))[0]
            self.gain_all("tower", int(self.tables.items[parcel]["FunctionValue"]))
            self.experience += int(row["Exp"])

    # The days

    def look_after_things(self, is_leaving=False):
        self.open_parcels(is_leaving)
        self.claim_tasks()
        self.take_gift()
        self.arm()
        self.visit_shop()
        self.take_supply()
        self.arm()
        self.visit_workshop()
        self.buy_parcels()

    def begin_visit(self):
        self.clock = self.visit // len(VISITS) * DAY + VISITS[self.visit % len(VISITS)] * 3600
        self.visit_end, self.ads_left = self.clock + VISIT, self.ads_per_visit
        self.visit += 1

    def play(self):
        """Yields what he met in each stage."""
        self.begin_visit()
        for number, (level, loop, row) in enumerate(self.tables.stages, 1):
            self.stage, failures, first = number, 0, None
            while True:
                if self.clock > self.visit_end:
                    self.look_after_things(is_leaving=True)
                    self.begin_visit()
                self.look_after_things()
                if not failures:
                    self.climb()
                rooms = [self.tables.enemies(room) for room in level.rooms]
                seconds, lowest, won = self.fight(rooms, level.enemy_levels[loop], level.heal_chance, failures)
                first = first or (seconds, lowest)
                self.clock += seconds + MENUS
                if won or self.watch_ad():  # for a revive
                    break
                failures += 1
            yield self.note(number, level, loop, failures, *first)
            self.events = []
            self.history["stage"] = int(row["ID"])
            self.gain("stages", COINS, level.coins)
            for pool in self._pools(level.drop_pools, loop):
                self.gain_all("stages", pool)
            for pool in self._pools(level.pass_pools, loop):
                self.receive_parcel(pool)
            self.experience += level.experience[loop]
        self.look_after_things()

    def note(self, number, level, loop, failures, seconds, lowest):
        return dict(
            number=number, name="%d-%d/%d" % (level.world, level.number, loop + 1), day=self.clock // DAY + 1,
            tries=failures + 1, seconds=seconds, lowest=lowest, power=self.power(), damage=self.damage_per_second(),
            weapon=self.main.id.removeprefix("Weapon_"), upgrade=self.main.level, weapons=len(self.weapons),
            bar=[weapon.id.split("_")[1] for weapon in self.weapons if weapon.level > 1],
            carried=[Weapon(weapon.id, weapon.made, weapon.level)
                     for weapon in sorted(self.weapons, key=self.strength, reverse=True)[:4]],
            worn=mean(self.worn.values()), worn_pieces=list(self.worn.values()), gear=self.gear_held(),
            events=set(self.events), parcels=self.history["parcels"],
            earned={item: sum(self.earned[item].values()) for item in (COINS, DIAMONDS)},
            has={item: self.stock.get(item, 0) for item in (COINS, DIAMONDS)})
