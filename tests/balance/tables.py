"""The game's tables and the plan of the campaign, as the model needs them."""
import csv
import pathlib

CONTENT = pathlib.Path(__file__).parents[2] / "content"


def read(name):
    with open(CONTENT / (name + ".csv"), encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file, restval=""))


def number_lists(cell):
    """"1+2;3+4" is [(1, 2), (3, 4)]."""
    return [tuple(int(number) for number in entry.split("+")) for entry in cell.split(";") if entry]


def at_level(formula, level):
    return round(eval(formula.replace("^", "**"), {"__builtins__": {}}, {"level": level}))


class Enemy:
    # These reach the hero only part of the time.
    RUNNERS = ("BatMelee", "Demo")

    def __init__(self, plan, config, is_elite):
        self.plan, self.config = plan, config
        self.is_boss = plan["Kind"].startswith("Boss")
        self.attack_distance = float(plan["AttackDistance"])
        self.health_factor = float(plan["EliteHealthMult"]) if is_elite else 1
        self.damage_factor = float(plan["EliteDamageMult"]) if is_elite else 1
        self.heal = (int(plan["HealMin"]) + int(plan["HealMax"])) / 200

    def health(self, level):
        return at_level(self.config["Hp"], level) * self.health_factor

    def damage(self, level, armour):
        return max(1, at_level(self.config["Damage"], level) * armour) * self.damage_factor

    def damage_per_second(self, level, armour):
        hits = int(self.plan["ModelHits"]) * float(self.plan["ModelChance"]) / float(self.plan["ModelInterval"])
        return self.damage(level, armour) * hits * (0.7 if self.plan["Kind"] in self.RUNNERS else 1)


class Tables:
    def __init__(self):
        self.items = {int(row["ItemId"]): row for row in read("tables/ItemTable")}
        self.pools = {int(row["DropID"]): row for row in read("tables/DropPoolTable")}
        self.constants = {int(row["ID"]): row["Value"] for row in read("tables/GlobeTable")}
        self.weapon_stats = {row["WeaponId"]: row for row in read("tables/WeaponStatsTable") if row["Level"] == "0"}
        self.weapon_damage = {row["WeaponId"]: dict(number_lists(row["ShowAttribute"]))[104]
                              for row in read("tables/WeaponBaseTable")}
        self.weapon_items = {row["WeaponId"]: int(row["ItemId"]) for row in read("plan/roster")}
        self.weapon_parts = {row["TypeId"]: (int(row["FragmentItemID"]), int(row["ComponentItemID"]))
                             for row in read("tables/WeaponFragmentTypeTable")}
        self.qualities = {int(row["Quality"]): row for row in read("tables/WeaponQualityOfStarTable")}
        self.upgrade_cost = {int(row["Level"]): (int(row["FragmentNumber"]), int(row["ComponentNumber"]))
                             for row in read("tables/WeaponLevelUpTable")}
        self.recipes = [row for row in read("tables/WorkShopMakeFunctionTable") if int(row["ID"]) < 130]
        self.recipes.sort(key=lambda row: -int(row["ID"]))
        self.workshop_levels = [int(row["Exp"]) for row in read("tables/WorkShopLevelUpTable")]
        self.experience = [int(row["ExperienceRequired"]) for row in read("plan/experience")]
        self.gear_terms = read("tables/EquipRandomValueTermTable"), read("tables/EquipRandomTalentTermTable")
        self.buffs = {int(row["IndexId"]): number_lists(row["type"])[0] for row in read("tables/SkillBuffTable")}
        self.levels = read("plan/levels")
        self._rooms = read("plan/rooms")
        self._enemies = {row["Kind"]: row for row in read("plan/enemies")}
        self._enemy_configs = {row["Id"]: row for row in read("tables/EnemyConfig")}

    def campaign(self):
        """Every level in the order of play: its plan, the loop from 0, its row of the level table."""
        rows = {(row["MapId"], row["LoopID"], row["LevelOrder"]): row for row in read("tables/LevelStatsTable")}
        for world in sorted({int(level["World"]) for level in self.levels}):
            levels = [level for level in self.levels if int(level["World"]) == world]
            for loop in range(len(levels[0]["xpAmount"].split(";"))):
                for level in levels:
                    yield level, loop, rows[str(world - 1), str(loop + 1), str(int(level["Level"]) - 1)]

    def rooms(self, level):
        """The enemies of each room."""
        for room in self._rooms:
            if (room["World"], room["Level"]) == (level["World"], level["Level"]):
                yield [enemy for group in room["Enemies"].split() for enemy in self._group(group)]

    def _group(self, group):
        """"Pistol*2!" are two elites."""
        kind, count = group.split("*")
        return [self.enemy(kind, is_elite=count.endswith("!"))] * int(count.rstrip("!"))

    def enemy(self, kind, is_elite=False):
        plan = self._enemies[kind]
        return Enemy(plan, self._enemy_configs[plan["ConfigId"]], is_elite)

    def quality(self, item):
        return int(self.items[item]["Quality"])

    def is_weapon(self, item):
        return self.items[item]["BigType"] == "2"
