#!/usr/bin/env python3
"""Plays stages and floors of the tower in the real game and prints how they went beside the model.

    tests/balance/stages.py              all of them; half an hour of one processor
    tests/balance/stages.py 2-4 3-1/2    only those whose names begin so; the floors are called floor-1 to floor-12

Three players bring what simulate.py expects there of somebody who watches no ads: one plays fair, one never stands
still, one always does. The table tells the lowest share of health of each, or what happened to him.
"""
import os
import random
import sys
from collections import defaultdict
from statistics import mean, median_low

from play import ROOT, build, print_table, start
from saver import Rules, Saver

RUNS = 9  # of the model
TRIES = {"fair": 3, "runs": 1, "stands": 1}
SILENT_IN_MOTION = "Weapon_Sniper", "Weapon_Launcher"
FOLDER = ROOT / "build/stages"


def expected_players(rules):
    """What the model meets in each stage, run by run, and in which stage it climbs each floor."""
    campaigns, climbed = [], defaultdict(list)
    for seed in range(RUNS):
        random.seed(seed)
        player = Saver(rules)
        campaigns.append(list(player.play()))
        for floor in range(len(rules.floors)):
            climbed[floor].append(player.first.get("floor %d" % (floor + 1), len(rules.stages)))
    return list(zip(*campaigns)), {floor: median_low(stages) for floor, stages in climbed.items()}


def with_usual_power(notes):
    middle = median_low(note["power"] for note in notes)
    return next(note for note in notes if note["power"] == middle)


def all_fights(rules):
    """Yields a name, what the model expects, and the fight as the test reads it."""
    stages, climbed = expected_players(rules)
    for notes, (level, loop, _) in zip(stages, rules.stages):
        place = level.world - 1, level.number - 1, loop, 0
        yield notes[0]["name"], mean(note["lowest"] for note in notes), place, with_usual_power(notes)
    for floor, row in enumerate(rules.floors):
        players = map(with_usual_power, stages[climbed[floor] - 1:])
        player = next(player for player in players if player["power"] >= int(row["Power"]))  # he heeds the page
        yield "floor-%d" % (floor + 1), None, (0, 1, 0, row["ID"]), player


def on_the_bar(player, manner):
    """The best first, each kind once. Who never stands still chooses one that shoots while he walks."""
    kinds = {}
    for gun in player["carried"]:
        kinds.setdefault(gun.id, gun)
    return sorted(kinds.values(), key=lambda gun: manner == "runs" and gun.id.startswith(SILENT_IN_MOTION))


def plan(fights):
    for name, _, place, player in fights:
        for manner, tries in TRIES.items():
            for seed in range(tries):
                guns = [word for gun in on_the_bar(player, manner) for word in (gun.id, gun.level, gun.made)]
                yield " ".join(str(word) for word in (name, manner, seed, *place, *player["worn_pieces"], *guns))


def play(lines):
    """Side by side, as many as there are processors."""
    FOLDER.mkdir(parents=True, exist_ok=True)
    processes, results = [], defaultdict(lambda: defaultdict(list))
    count = min(os.cpu_count(), len(lines))
    for i in range(count):
        path = FOLDER / ("%d.txt" % i)
        path.write_text("\n".join(lines[i::count]) + "\n")
        processes.append((path, start("play-tests", "StageTable.Take", path.with_suffix(".log"), STAGES=str(path),
                                      TMPDIR=str(FOLDER))))
    for path, process in processes:
        if process.wait():
            print("Not all could be played: %s" % path.with_suffix(".log"), file=sys.stderr)
        for line in open(str(path) + ".result"):
            name, manner, won, lowest, seconds, room = line.split()
            results[name][manner].append((won == "1", float(lowest), float(seconds), room))
    return results


def describe(tries):
    """"64 %" of the health left at the worst moment, and how many tries were lost."""
    lost = sum(not won for won, *_ in tries)
    text = "%.0f %%" % (100 * mean(lowest if won else 0 for won, lowest, *_ in tries)) if lost < len(tries) else "lost"
    return text + (", %d of %d lost" % (lost, len(tries)) if 0 < lost < len(tries) else "")


def main():
    build("play-tests")
    fights = [fight for fight in all_fights(Rules()) if not sys.argv[1:] or fight[0].startswith(tuple(sys.argv[1:]))]
    results, rows = play(list(plan(fights))), []
    for name, model, _, player in fights:
        tries = results[name]
        if tries:
            seconds = mean(seconds for _, _, seconds, _ in tries["fair"])
            hardest = min(tries["fair"], key=lambda of: of[1])[3]
            rows.append([name, "%s %d" % (player["weapon"], player["upgrade"]), "" if model is None else "%.0f %%" % (100 * model),
                         *(describe(tries[manner]) for manner in TRIES), hardest, "%.0f s" % seconds])
    print_table(["stage", "weapon, level", "model", "plays fair", "never stands still", "always stands still", "hardest room",
                 "time"], rows)


if __name__ == "__main__":
    main()
