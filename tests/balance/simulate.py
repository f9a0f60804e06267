#!/usr/bin/env python3
"""Plays the campaign as people who spend what they earn, and prints what they earn, spend and meet.

    tests/balance/simulate.py          the tables
    tests/balance/simulate.py power    LevelStatsTable with the powers to recommend, also to those who play it all again

Four people come three times a day for ten minutes: one watches no ad, one up to eight a visit, two no ad either but
save for the pass or for the gun of the shop. Numbers are means of all runs. Ends with 1 when a goal of the economy is missed.
"""
import csv
import random
import sys
from bisect import bisect_left
from collections import Counter
from itertools import accumulate, islice
from statistics import mean

from saver import COINS, DAY, DIAMONDS, GEAR, ROOM, WEAPON, Rules, Saver
from tables import number_lists, read

RUNS = 24  # with half as many, luck alone misses a goal
ENOUGH = 0.6  # of the health: whoever keeps less may well lose
SET_BY_HAND = {"2014": 3240, "2024": 5770}  # powers to recommend: the bats of 2-4 are harder than the model knows


def table(title, columns, rows):
    print("\n## %s\n| %s |\n|%s" % (title, " | ".join(columns), "---|" * len(columns)))
    for row in rows:
        print("| %s |" % " | ".join("%.0f" % cell if isinstance(cell, (int, float)) else cell for cell in row))


def print_stages(people):
    rows = []
    for i, stage in enumerate(people["no ads"][1][0]):
        if stage["number"] > 12 and stage["number"] % 6 not in (0, 3):
            continue
        of = {name: [campaign[i] for campaign in campaigns] for name, (_, campaigns) in people.items()}
        free = of["no ads"]
        average = lambda key: mean(note[key] for note in free)
        health = ["%.0f %%" % (100 * mean(note["lowest"] for note in notes)) for notes in of.values()]
        weapon = Counter(note["weapon"] for note in free).most_common(1)[0][0]
        rows.append([stage["number"], stage["name"], "%.1f" % average("day"),
                     "%d" % max(note["tries"] for notes in of.values() for note in notes), *health, weapon,
                     average("upgrade"), "%.1f" % average("worn"), mean(note["has"][COINS] for note in free),
                     mean(note["has"][DIAMONDS] for note in free)])
    table("By stage", ["stage", "level", "day", "most tries", *("health left, " + name for name in people),
                       "weapon", "its level", "gear", "coins", "diamonds"], rows)


def print_days(campaigns):
    rows, before = [], Counter()
    for day in range(1, max(campaign[-1]["day"] for campaign in campaigns) + 1):
        last = [[note for note in campaign if note["day"] <= day][-1] for campaign in campaigns]
        now = Counter({"stage": mean(note["number"] for note in last),
                       "parcels": mean(note["parcels"] for note in last)})
        for item in (COINS, DIAMONDS):
            now[item] = mean(note["earned"][item] for note in last)
            now["spent", item] = now[item] - mean(note["has"][item] for note in last)
        keys = COINS, ("spent", COINS), DIAMONDS, "parcels"
        rows.append([day, now["stage"], *(now[key] - before[key] for key in keys)])
        before = now
    table("By day, no ads", ["day", "up to stage", "coins earned", "spent", "diamonds earned", "parcels opened"], rows)


def print_ledger(rules, people):
    rows = []
    everybody = [player for players, _ in people.values() for player in players]
    for item in sorted({item for player in everybody for item in player.earned}):
        for name, (players, _) in people.items() if rules.type_of(item) not in (WEAPON, GEAR) else ():
            books = []
            for book in ("earned", "spent"):
                sums = sum((Counter(getattr(player, book)[item]) for player in players), Counter())
                books.append(", ".join("%s %.0f" % (what, count / len(players))
                                       for what, count in sums.most_common() if count >= len(players)))
            left = mean(player.stock.get(item, 0) for player in players)
            rows.append([rules.items[item]["Description"], name, *books, left])
    table("From where, what for", ["item", "who", "earned", "spent", "left"], rows)


def print_firsts(rules, people):
    players = [player for players, _ in people.values() for player in players]
    rows = []
    for what in ["recipe %d" % id for id in rules.workshop] + ["floor %d" % (i + 1) for i in range(len(rules.floors))]:
        stages = [player.first[what] for player in players if what in player.first]
        rows.append([what, "%d to %d" % (min(stages), max(stages)) if stages else "never",
                     "%.0f %%" % (100 * len(stages) / len(players))])
    table("When it is first used", ["what", "stages", "by"], rows)
    notes = [note for _, campaigns in people.values() for campaign in campaigns for note in campaign]
    share = lambda kind, key: "%.0f %%" % (100 * sum(kind in note[key] for note in notes) / len(notes))
    kinds = sorted({kind for note in notes for kind in note["bar"]})
    table("Which weapons he carries", ["kind", "the best of its family", "the best of all"],
          [[kind, share(kind, "bar"), share(kind, "weapon")] for kind in kinds])


def exchange_rates(rules):
    """Coins that buy a diamond at the best offer, and the most that one brings back."""
    ratio = lambda row, top, bottom: number_lists(row[top])[0][1] / number_lists(row[bottom])[0][1]
    buying = min(ratio(row, "GoodsPrice", "ItemConfig") / (1 + int(row["FirstBuyDouble"])) for row in rules.shop[4])
    selling = [ratio(row, "ItemConfig", "GoodsPrice") for row in rules.shop[3] if row["GoodsPrice"]]
    growth = 1 + sum(int(step) for step in rules.constants[17].split("+")) / 10000
    supply = max(money[1] for _, money in rules.supply) * growth / number_lists(rules.constants[18])[0][1]
    return buying, max(selling + [supply])


def missed_goals(rules, people):
    buying, selling = exchange_rates(rules)
    print("\nA diamond costs at least %.0f coins and brings at most %.0f." % (buying, selling))
    if selling >= buying:
        yield "coins become diamonds and more coins"
    at_once, later = (dict(number_lists(rules.card[key])).get(DIAMONDS, 0) for key in ("BuyItemConfig", "DailyReward"))
    claims = int(rules.card["CardTime"]) * DAY // int(rules.constants[8])
    if at_once + claims * later >= number_lists(rules.card["GoodsPrice"])[0][1]:
        yield "the pass pays itself back"
    yield from missed_by_the_shops_guns(rules, people)
    for name, (players, campaigns) in people.items():
        notes = [note for campaign in campaigns for note in campaign]
        hard = {note["number"] for note in notes if note["tries"] > 3}
        if hard:
            yield "%s: more than three tries at the stages %s" % (name, sorted(hard))
        idle = [not any(note["events"] for note in campaign[i:i + 4])
                for campaign in campaigns for i in range(2, len(campaign) - 3)]
        if sum(idle) > len(idle) / 100:
            yield "%s: too often four stages without anything better" % name
        if max(max(note["gear"], note["weapons"]) for note in notes) >= ROOM:
            yield "%s: the backpack is full" % name
        purse = max(mean(note["has"][COINS] for note in campaign[6:49]) for campaign in campaigns)
        if purse > 3000:
            yield "%s: between the first boss and stage 50 somebody carries %.0f coins" % (name, purse)
        if min(player.task for player in players) < len(rules.tasks):
            yield "%s: the tasks stop at number %d" % (name, min(player.task for player in players) + 1)


def missed_by_the_shops_guns(rules, people):
    joy = joy_of_the_gun(people)
    print("Who has saved for the shop's gun shoots %.0f %% harder for ten stages." % (100 * joy - 100))
    if joy < 1.25:
        yield "nobody is glad to have saved for the shop's gun"
    joy, ahead = gain_of_watching(rules, people["no ads"][1])
    print("Who watches for all the others at once shoots %.0f %% harder, as people do %.0f stages later." % (
        100 * joy - 100, ahead))
    if joy < 1.1:
        yield "nobody is glad to have watched for the shop's guns"
    if ahead > 10:
        yield "who watches for the shop's guns has nothing to play for"


def joy_of_the_gun(people):
    """How much stronger the shop's gun makes him than somebody without, in the ten stages after he has bought it."""
    players, campaigns = people["gun"]
    factors = [note["damage"] / other["damage"]
               for player, campaign, without in zip(players, campaigns, people["no ads"][1])
               for note, other in list(zip(campaign, without))[player.first["gun"]:][:10]]
    return mean(factors)


def gain_of_watching(rules, without):
    """The same for all weapons that a cycle of the shop gives for ads, and how many stages later others are as strong.
    What is left of his old guns goes into the new ones."""
    offers = [row for row in rules.shop[5] if int(row["NeedAd"])]
    factors, ahead = [], []
    for seed, campaign in enumerate(without):
        start = 6 + 36 * seed // RUNS
        random.seed(seed)
        notes = list(islice(Saver(rules, watches_for=(offers, start)).play(), start - 1, start + 9))
        factors += [note["damage"] / other["damage"] for note, other in zip(notes, campaign[start - 1:])]
        stronger = (i for i, other in enumerate(campaign[start - 1:]) if other["damage"] >= notes[0]["damage"])
        ahead.append(next(stronger, len(campaign) - start))
    return mean(factors), mean(ahead)


def print_power(rules, campaigns):
    """What the fights ask for, not what people own: a golden gun makes no enemy stronger."""
    visitor = Saver(rules)
    power = [needed_power(visitor, stage, campaigns) for stage in rules.stages]
    half = len(power) // 2
    power = never_falling(power[:half]) + never_falling(power[half:])
    rows = read("tables/LevelStatsTable")
    power = [SET_BY_HAND.get(row["ID"], value) for row, value in zip(rows, power)]
    # The way begins anew with its easiest rooms: nobody is told that he needs less than before.
    power = list(accumulate(power, max))
    table = csv.DictWriter(sys.stdout, rows[0], lineterminator="\n")
    table.writeheader()
    for row, value in zip(rows, power):
        table.writerow({**row, "Power": int(round(value, -1))})


def needed_power(visitor, stage, campaigns):
    """The power at which the players, who grow from stage to stage, begin to keep enough of their health in this one."""
    powers = []
    for campaign in campaigns:
        first = bisect_left(campaign, ENOUGH, key=lambda note: visitor.lowest_health(note, *stage))
        powers += [mean(note["power"] for note in campaign[max(first - 1, 0):first + 1])]
    return mean(powers)


def never_falling(numbers):
    """As near to them as can be: what would fall is levelled with what comes before it."""
    steps = []
    for number in numbers:
        steps.append([number])
        while len(steps) > 1 and mean(steps[-2]) > mean(steps[-1]):
            steps[-2:] = [steps[-2] + steps[-1]]
    return [mean(step) for step in steps for _ in step]


def main():
    wants_power = sys.argv[1:] == ["power"]
    rules, people = Rules(times=2 if wants_power else 1), {}
    for name, options in (("no ads", {}), ("ads", {"ads": 8}), ("pass", {"wants_pass": True}),
                          ("gun", {"wants_gun": True})):
        players, campaigns = [], []
        for seed in range(RUNS):
            random.seed(seed)
            players.append(Saver(rules, **options))
            campaigns.append(list(players[-1].play()))
        people[name] = players, campaigns
        if wants_power:
            return print_power(rules, campaigns)
    print_stages(people)
    print_days(people["no ads"][1])
    print_ledger(rules, people)
    print_firsts(rules, people)
    missed = list(missed_goals(rules, people))
    print("\n".join("missed: " + goal for goal in missed))
    return 1 if missed else 0


if __name__ == "__main__":
    sys.exit(main())
