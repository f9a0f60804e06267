"""The game's tables, levels and rooms, as the model needs them."""
import csv
import pathlib
from xml.etree import ElementTree

CONTENT = pathlib.Path(__file__).parents[2] / "content"


def read(name):
    with open(CONTENT / (name + ".csv"), encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file, restval=""))


def read_asset(name):
    return ElementTree.parse(CONTENT / (name + ".xml")).getroot()


def paths(cell):
    return [path.strip() for path in cell.split(";")]


def number_lists(cell):
    """"1+2;3+4" is [(1, 2), (3, 4)]."""
    return [tuple(int(number) for number in entry.split("+")) for entry in cell.split(";") if entry]


def pool_ids(entry):
    return [int(id) for id in entry.split("+")]


def at_level(formula, level):
    return round(eval(formula.replace("^", "**"), {"__builtins__": {}}, {"level": level}))


class Enemy:
    # Seconds from attack to attack, bullets or blows in each, and how many of them a fair player takes.
    ATTACKS = {
        "Pistol": (2.0, 1, 0.35), "BatMelee": (1.6, 1, 0.22), "Demo": (5.0, 1, 0.25), "Sniper": (3.6, 1, 0.33),
        "Rifle": (2.8, 3, 0.27), "Cowboy": (2.4, 2, 0.3), "Grenader": (3.4, 1, 0.22), "Shotguner": (2.8, 4, 0.2),
        "BossBomber": (1.7, 1, 0.13), "BossSniper": (3.4, 1, 0.12)}
    # These reach the hero only part of the time.
    RUNNERS = ("BatMelee", "Demo")

    def __init__(self, entry, config, is_elite):
        stats = entry.find("stats")
        self.kind, self.config = entry.get("enemyType"), config
        self.is_boss = self.kind.startswith("Boss")
        self.attack_distance = float(stats.get("attackDistance"))
        self.health_factor = float(stats.get("eliteHealthMult")) if is_elite else 1
        self.damage_factor = float(stats.get("eliteDamageMult")) if is_elite else 1
        self.heal = sum(int(percent) for percent in stats.get("healForPlayer").split()) / 200

    def health(self, level):
        return at_level(self.config["Hp"], level) * self.health_factor

    def damage(self, level, armour):
        return max(1, at_level(self.config["Damage"], level) * armour) * self.damage_factor

    def damage_per_second(self, level, armour):
        interval, hits, chance = self.ATTACKS[self.kind]
        return self.damage(level, armour) * hits * chance / interval * (0.7 if self.kind in self.RUNNERS else 1)


class Rounds(tuple):
    """An entry for each round; the last one holds for all that follow."""

    @classmethod
    def of(cls, cell, parse=int):
        return cls(parse(entry) for entry in cell.split(";"))

    def __getitem__(self, round):
        return super().__getitem__(min(round, len(self) - 1))


class Level:

    def __init__(self, world, number, element):
        self.world, self.number = world, number
        self.rooms = paths(element.get("rooms"))
        self.experience = Rounds.of(element.get("xpAmount"))
        self.enemy_levels = Rounds.of(element.get("enemiesLevel"))
        self.heal_chance = float(element.get("healSpawnPercent"))
        drops = list(element.find("dropData"))
        self.coins = int(element.find("dropData/Coins").get("Amount"))
        self.drop_pools, self.pass_pools = (
            [Rounds.of(drop.get("StringParam"), pool_ids) for drop in drops if drop.get("DropType") == kind]
            for kind in ("Drop", "Pass"))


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
        self.experience = [int(level.get("experienceRequired"))
                           for level in read_asset("settings/Experience Database").find("experienceData")]
        self.gear_terms = read("tables/EquipRandomValueTermTable"), read("tables/EquipRandomTalentTermTable")
        self.buffs = {int(row["IndexId"]): number_lists(row["type"])[0] for row in read("tables/SkillBuffTable")}
        self._enemies = {entry.get("enemyType"): entry
                         for entry in read_asset("settings/Enemies Database").find("enemies")}
        self._enemy_configs = {row["Id"]: row for row in read("tables/EnemyConfig")}

    def campaign(self, times=1):
        """Every level in the order of play, the round from 0, and its row of the level table. Rounds are counted on
        when the campaign starts over."""
        rows = {(row["MapId"], row["LoopID"], row["LevelOrder"]): row for row in read("tables/LevelStatsTable")}
        worlds = paths(read_asset("settings/Levels Database").get("worlds"))
        for map_id, path in enumerate(worlds * times):
            asset = read_asset("settings/" + path)
            loops, world = int(asset.get("loopCount")), map_id % len(worlds)
            levels = [Level(world + 1, i + 1, element) for i, element in enumerate(asset.find("levels"))]
            for loop in range(loops):
                for level in levels:
                    row = rows[str(map_id), str(loop + 1), str(level.number - 1)]
                    yield level, map_id // len(worlds) * loops + loop, row

    def enemies(self, room):
        return [self.enemy(element.get("kind"), element.get("isElite") == "true")
                for element in read_asset("levels/" + room).find("enemies")]

    def enemy(self, kind, is_elite=False):
        entry = self._enemies[kind]
        return Enemy(entry, self._enemy_configs[entry.get("configId")], is_elite)

    def quality(self, item):
        return int(self.items[item]["Quality"])

    def is_weapon(self, item):
        return self.items[item]["BigType"] == "2"
