#!/usr/bin/env python3
"""Fires every gun for a while and prints its damage in a second beside what the tables promise.

    tests/balance/guns.py

Each fires at one who stands 4 m away, at three who stand together, and at one who runs to and fro.
"""
import sys

from play import ROOT, build, print_table, start
from player import Player, Weapon
from tables import Tables


def main():
    build("game-tests")
    (ROOT / "build/guns.txt").unlink(missing_ok=True)
    if start("game-tests", "GunTable.Take", ROOT / "build/guns.log").wait():
        sys.exit("The guns could not be measured: build/guns.log")
    tables = Tables()
    player, rows = Player(tables), []
    for line in open(ROOT / "build/guns.txt"):
        id, *measured = line.split()
        item = tables.items[tables.weapon_items[id]]
        promised = player.strength(Weapon(id, 1))
        one, three, runner = (float(damage) for damage in measured)
        rows.append([id.removeprefix("Weapon_"), item["Quality"], tables.weapon_stats[id]["AttackRange"], "%.0f" % promised,
                     "%.0f" % one, "%.0f" % three, "%.0f" % runner, "%+.0f %%" % (100 * (one / promised - 1))])
    print_table(["gun", "quality", "reach", "promised", "one", "three", "a runner", "one beside the promise"],
                sorted(rows, key=lambda row: row[1]))


if __name__ == "__main__":
    main()
