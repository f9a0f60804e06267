#!/usr/bin/env python3
"""Plays the campaign with a simple model and prints what a player meets in each level.

    tests/balance/balance.py         the first two worlds, then every sixth stage
    tests/balance/balance.py all     every stage

The hero hits 60 % of the time, at most three enemies fight at once, and only what levels and parcels give is counted:
no tasks, tower, shop or ads. Nobody is as poor; simulate.py plays people who have all that. Ends with 1 when a goal of
the curve is missed.
"""
import math
import sys

from player import Player
from tables import Tables

HITTING = 0.6  # share of the time
WALK, PICKUPS, MENUS = 10, 8, 45  # seconds: to cross a room, in it after the fight, between two levels


class Stage:
    """What a player meets in one level."""

    def __init__(self, number, name, enemy_level):
        self.number, self.name, self.enemy_level = number, name, enemy_level
        self.seconds = 0
        self.lowest_health = 1  # share
        self.seconds_for_enemies = []


class Fight:
    """One room: enemies fall one after the other while up to three shoot at the hero."""

    def __init__(self, tables, stage, damage_per_second, armour, health, full_health, heal_chance):
        self.tables, self.stage, self.damage_per_second, self.armour = tables, stage, damage_per_second, armour
        self.health = self.lowest = health
        self.full_health, self.heal_chance = full_health, heal_chance
        self.seconds = 0

    def play(self, enemies):
        enemies = sorted(enemies, key=lambda enemy: (enemy.is_boss, enemy.attack_distance <= 12))
        for i, enemy in enumerate(enemies):
            life = enemy.health(self.stage.enemy_level)
            seconds = life / (self.damage_per_second * HITTING)
            self.seconds += seconds
            if not enemy.is_boss:
                self.stage.seconds_for_enemies.append(life / self.damage_per_second)
            for other in enemies[i:i + 3]:
                self.health -= seconds * other.damage_per_second(self.stage.enemy_level, self.armour)
            self.lowest = min(self.lowest, self.health)
            if self.health > 0:
                heal = self.heal_chance * Player.HEALTH * enemy.heal
                self.health = min(self.full_health, self.health + heal)


def play_stage(tables, player, stage, level):
    player.choose_weapon()
    player.visit_workshop()
    full_health, armour = player.full_health(), player.armour()
    health = full_health
    for room in level.rooms:
        fight = Fight(tables, stage, player.damage_per_second(), armour, health, full_health,
                      level.heal_chance)
        fight.play(tables.enemies(room))
        health = fight.health
        stage.seconds += fight.seconds + WALK + PICKUPS
        stage.lowest_health = min(stage.lowest_health, fight.lowest / full_health)


def note_player(tables, player, stage):
    """What the table shows of the player as he is in this level."""
    pistol = tables.enemy("Pistol")
    stage.weapon = ("*" if player.has_new_weapon else "") + player.main.id.removeprefix("Weapon_")
    stage.weapon += " lv%d" % player.main.level
    stage.damage_per_second = player.damage_per_second()
    stage.shots = math.ceil(pistol.health(stage.enemy_level) / player.damage_per_shot())
    stage.hits = math.ceil(player.full_health() / pistol.damage(stage.enemy_level, player.armour()))
    stage.player_level = player.level()
    stage.coins = player.coins()
    stage.next_upgrade = tables.upgrade_cost.get(player.main.level, (0, 0))
    stage.bag = int(player.bag)


def play_campaign(tables):
    """Returns the stages, what was reached in the first hour, and how the upgrades came."""
    player = Player(tables)
    stages, first_hour, clock = [], None, 0
    complaints = []
    for level, loop, row in tables.campaign():
        name = "%d-%d" % (level.world, level.number) + ("/%d" % (loop + 1) if level.world > 1 else "")
        stage = Stage(len(stages) + 1, name, level.enemy_levels[loop])
        if int(row["Exp"]) != level.experience[loop] or stage.enemy_level != stage.number:
            complaints.append("%s: Exp must be xpAmount, and enemiesLevel the number of the stage" % name)
        play_stage(tables, player, stage, level)
        note_player(tables, player, stage)
        stages.append(stage)
        clock += stage.seconds + MENUS
        if row["TrialItem"] and not player.would_borrow(int(row["TrialItem"].split("+")[0])):
            complaints.append("%s: the lent weapon is no stronger than the own one" % name)
        player.collect(level, loop, is_first=stage.number == 1)
        if first_hour is None and clock > 3600:
            first_hour = stage.number, player.bag, player.gear_made
    return stages, first_hour, player.upgrades, complaints


def longest_wait(upgrades):
    longest = wait = 0
    for count in upgrades[2:]:
        wait = 0 if count else wait + 1
        longest = max(longest, wait)
    return longest


def missed_goals(stages, first_hour, upgrades):
    first = stages[0]
    if first.seconds > 120 or first.lowest_health < 0.6:
        yield "the first level is won in under two minutes without danger"
    if first_hour[1] > 24:
        yield "the backpack does not fill in the first hour"
    if longest_wait(upgrades) > 5:
        yield "there is no long stretch without an upgrade"


def mean(numbers):
    """0 for a boss who fights alone."""
    return sum(numbers) / max(1, len(numbers))


def print_stages(stages, shows_all):
    print("stage level   foe weapon             dps   kill  shots hits  time  worst  hero  coins  next up  bag")
    for s in stages:
        if shows_all or s.number <= 18 or s.number % 6 == 0:
            print("%4d  %-7s %3d %-17s %6.0f %4.1fs %4d %5d %4.0fs %5.0f%% %5d %6.0f %4d+%-3d %4d" % (
                s.number, s.name, s.enemy_level, s.weapon, s.damage_per_second, mean(s.seconds_for_enemies), s.shots,
                s.hits, s.seconds, 100 * s.lowest_health, s.player_level, s.coins, *s.next_upgrade, s.bag))


def main():
    stages, first_hour, upgrades, complaints = play_campaign(Tables())
    print_stages(stages, sys.argv[1:] == ["all"])
    print("first hour: stage %d reached, %.0f of 30 weapon places used, %d pieces of gear made" % first_hour)
    print("upgrades: one every %.1f levels in the first 18, every %.1f later; longest wait %d levels" % (
        18 / sum(upgrades[:18]), (len(upgrades) - 18) / sum(upgrades[18:]), longest_wait(upgrades)))
    complaints += ["missed: " + goal for goal in missed_goals(stages, first_hour, upgrades)]
    print("\n".join(complaints), end="\n" if complaints else "")
    return 1 if complaints else 0


if __name__ == "__main__":
    sys.exit(main())
