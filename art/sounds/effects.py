"""Every one-shot sound of the game. Makes them anew: python3 effects.py [field ...]

Each recipe takes the variant's random numbers and returns a dry signal; the table at the end says how many
variants there are, how loud they are heard, at which volume the game plays them and how much room they get."""
import sys
import zlib

import numpy as np

import instruments as band
from synth import (
    SR,
    db,
    decay,
    filt,
    glide,
    in_room,
    loudness,
    midi,
    place,
    save,
    sine,
    soft,
    span,
    struck,
    sweep,
)

# Rewards use the five notes G A B D E: they fit every tune of the game.
G5, A5, B5, D6, E6, G6, A6, B6, D7, E7, G7 = 79, 81, 83, 86, 88, 91, 93, 95, 98, 100, 103


def near(r, x, percent=4):
    return x * (1 + r.uniform(-percent, percent) / 100)


def cork(r, high, low, seconds, fall=0.012):
    """The plop of a popgun."""
    return sine(glide(near(r, high), near(r, low), seconds, fall)) * decay(seconds, seconds * 0.85, 0.0012)


def puff(r, seconds, start, end, t60, fall=0.02, q=0.8, attack=0.0008):
    """Air: noise through a filter that falls (or rises) quickly."""
    return (
        sweep(r.standard_normal(len(span(seconds))), glide(near(r, start, 8), end, seconds, fall), q)
        * decay(seconds, t60, attack)
        * 0.5
    )


def knock(r, f, t60=0.06):
    f = near(r, f)
    return struck(f, t60 * 1.3, [(1, 1, t60), (2.57, 0.45, t60 * 0.6), (4.9, 0.2, t60 * 0.3)], 0.0006)


def cut(x, seconds, fade=0.05):
    """The first part of a sound, faded out."""
    n = min(len(x), int(seconds * SR))
    return x[:n] * np.clip((n - np.arange(n)) / (fade * SR), 0, 1)


def grains(r, count, seconds, f_low, f_high, t60=0.02, bunch=1.6):
    """Many small hits (beans, confetti, coins), densest at the start."""
    parts = []
    for _ in range(count):
        f = np.exp(r.uniform(np.log(f_low), np.log(f_high)))
        parts.append(
            (
                seconds * r.random() ** bunch,
                struck(f, t60 * 1.4, [(1, 1, t60), (1.73, 0.4, t60 * 0.6)], 0.0005),
                r.uniform(0.3, 1),
            )
        )
    return place(*parts)


def run(player, notes, step, strength=0.8, held=0.2, swell=0.0):
    return place(*[(i * step, player(n, held, min(1, strength + swell * i)), 1.0) for i, n in enumerate(notes)])


# ---------------------------------------------------------------- the hero's guns
def pistol_shoot(r):
    return place(
        (0, cork(r, 1500, 590, 0.09), 0.9),
        (0, puff(r, 0.09, 8500, 1300, 0.065), 1.0),
        (0, knock(r, 820, 0.045), 0.4),
        (0.002, cork(r, 320, 150, 0.08), 0.35),
    )


def shot_minigun(r):
    return place(
        (0, cork(r, 1250, 700, 0.06, 0.008), 0.8),
        (0, puff(r, 0.055, 6500, 1300, 0.04, 0.012), 0.9),
        (0.001, knock(r, 1050, 0.03), 0.35),
        (0.001, cork(r, 300, 180, 0.05), 0.3),
    )


def shot_shotgun(r):
    return place(
        (0, cork(r, 950, 300, 0.20, 0.018), 1.0),
        (0, puff(r, 0.22, 8500, 800, 0.17, 0.045), 1.6),
        (0.004, cork(r, 200, 90, 0.2, 0.03), 0.6),
        (0.018, grains(r, 16, 0.12, 900, 3200, 0.018), 0.45),
    )


def shot_rifle(r):
    return place(
        (0, cork(r, 1300, 450, 0.13, 0.013), 0.9),
        (0, puff(r, 0.13, 8500, 1000, 0.10, 0.025), 1.2),
        (0, knock(r, 640, 0.06), 0.4),
        (0.002, cork(r, 240, 110, 0.12), 0.45),
    )


def shot_sniper(r):
    flight = sweep(r.standard_normal(len(span(0.38))), glide(3800, 500, 0.38, 0.13), 2.2, "band") * decay(
        0.38, 0.36, 0.012
    )
    return place(
        (0, cork(r, 1600, 360, 0.22, 0.025), 1.0),
        (0, puff(r, 0.18, 9000, 900, 0.13, 0.035), 1.4),
        (0.003, cork(r, 190, 80, 0.25, 0.04), 0.6),
        (0.02, flight, 0.8),
        (0.004, struck(near(r, 1568), 0.3, [(1, 1, 0.26), (2.76, 0.3, 0.1)]), 0.10),
    )


def shot_lava(r):
    t = span(0.30)
    f = near(r, 290) + 520 * (t / 0.30) ** 1.4 + 45 * np.sin(2 * np.pi * 24 * t)
    blurp = filt(np.tanh(4 * sine(f) + 0.8), ("low", 3000)) * decay(0.30, 0.30, 0.01)
    bubbles = place(
        *[
            (
                r.uniform(0.05, 0.26),
                sine(near(r, 600, 40) * (1 + 9 * span(0.05))) * decay(0.05, 0.045, 0.004),
                r.uniform(0.3, 0.8),
            )
            for _ in range(7)
        ]
    )
    return place(
        (0, blurp, 0.6),
        (0, cork(r, 420, 160, 0.14, 0.03), 0.35),
        (0, puff(r, 0.34, 3800, 1400, 0.3, 0.1, 1.2, 0.02), 1.0),
        (0.02, bubbles, 0.7),
    )


def shot_tesla(r):
    t = span(0.30)
    buzz = np.sin(
        2 * np.pi * np.cumsum(glide(1500, 420, 0.30, 0.07)) / SR
        + 3.2 * np.exp(-t / 0.09) * np.sin(2 * np.pi * near(r, 118) * t)
    )
    gate = np.repeat(r.uniform(0.25, 1, int(len(t) / 300) + 1), 300)[: len(t)]
    gate = np.convolve(gate, np.ones(60) / 60, "same")
    return place(
        (0, buzz * gate * decay(0.30, 0.28, 0.002), 0.6),
        (0, puff(r, 0.12, 9000, 1500, 0.08), 0.8),
        (0.01, grains(r, 14, 0.2, 2200, 5200, 0.012, 1.2), 0.22),
        (0, struck(near(r, 988, 1), 0.4, [(1, 1, 0.38), (2.32, 0.5, 0.25), (4.25, 0.2, 0.12)]), 0.28),
        (0, cork(r, 200, 90, 0.15), 0.6),
    )


def pistol_reload(r):
    """Stamp on the ink pad: lift, press, click."""
    return place(
        (0, knock(r, 1250, 0.025), 0.35),
        (0.05, puff(r, 0.08, 900, 3800, 0.08, 0.04, 1.2, 0.02), 0.5),
        (0.15, knock(r, 420, 0.06), 0.9),
        (0.15, puff(r, 0.05, 3000, 600, 0.04), 0.7),
        (0.25, knock(r, 1050, 0.035), 0.65),
        (0.262, knock(r, 1600, 0.025), 0.4),
    )


def gun_reload(r):
    """A scoop of beans goes in, the lid snaps."""
    return place(
        (0, puff(r, 0.16, 900, 3200, 0.16, 0.06, 1.1, 0.04), 0.35),
        (0.03, grains(r, 26, 0.26, 1100, 3400, 0.018, 0.9), 0.33),
        (0.36, knock(r, 380, 0.07), 0.9),
        (0.36, puff(r, 0.06, 3500, 500, 0.05), 0.7),
        (0.46, knock(r, 820, 0.04), 0.75),
        (0.474, knock(r, 1300, 0.03), 0.4),
    )


def weapon_switch(r):
    cloth = (
        sweep(r.standard_normal(len(span(0.09))), np.linspace(900, 4200, len(span(0.09))), 1.3, "band")
        * np.sin(np.pi * np.minimum(1, span(0.09) / 0.09)) ** 2
    )
    return place(
        (0, cloth, 0.35),
        (0.065, knock(r, 720, 0.05), 0.9),
        (0.10, knock(r, 1150, 0.04), 0.6),
        (0.10, band.marimba(G5, 0.1, 0.5), 0.5),
    )


# ---------------------------------------------------------------- the Grumbles: lower, duller
def enemy_shot(r):
    """Also heard when a Grumble is knocked out, so it ends in a small puff."""
    return place(
        (0, cork(r, 760, 280, 0.13, 0.018), 1.0),
        (0, puff(r, 0.16, 3200, 750, 0.13, 0.035), 1.3),
        (0, knock(r, 430, 0.06), 0.45),
        (0, cork(r, 210, 120, 0.1), 0.3),
    )


def enemy_sniper(r):
    whistle = sine(glide(1050, 440, 0.34, 0.16)) * decay(0.34, 0.34, 0.03)
    return filt(
        place(
            (0, cork(r, 680, 200, 0.24, 0.03), 1.0),
            (0, puff(r, 0.24, 3600, 600, 0.2, 0.06), 1.4),
            (0.03, whistle, 0.22),
        ),
        ("low", 3400),
    )


def enemy_hit(r):
    """A parcel against a hat: heard at every hit, so soft and short."""
    return place(
        (0, cork(r, 460, 230, 0.06, 0.012), 0.8),
        (0, puff(r, 0.07, 3600, 1000, 0.05, 0.018), 1.4),
        (0.002, knock(r, near(r, 700, 12), 0.03), 0.4),
    )


def punch(r):
    spring = sine(near(r, 390) * (1 + 0.25 * np.sin(2 * np.pi * 17 * span(0.3)))) * decay(0.3, 0.28, 0.02)
    return place(
        (0, cork(r, 520, 120, 0.24, 0.035), 0.8),
        (0, puff(r, 0.13, 6000, 1100, 0.11, 0.035), 2.6),
        (0, knock(r, 380, 0.08), 0.6),
        (0.04, spring + 0.6 * np.tanh(5 * spring), 0.55),
    )


def boss_scream(r):
    """Big drum-bellied "bwooah": a buzzing throat and a mouth that opens and closes. More cross than cruel."""
    n = len(span(0.95))
    t = np.linspace(0, 1, n)
    f = np.interp(t, [0, 0.12, 0.4, 1], [88, 152, 138, 74]) * (1 + 0.025 * np.sin(2 * np.pi * 6.5 * span(0.95)))
    phase = np.cumsum(f) / SR
    throat = sum(np.sin(2 * np.pi * k * phase) / k**0.8 for k in range(1, 26)) + 0.5 * r.standard_normal(n)
    throat *= 1 - 0.35 * (0.5 + 0.5 * np.sin(2 * np.pi * 31 * span(0.95)))
    first = np.interp(t, [0, 0.25, 0.6, 1], [330, 760, 680, 330])
    second = np.interp(t, [0, 0.25, 0.6, 1], [750, 1250, 1150, 700])
    voice = (
        sweep(throat, first, 5, "band")
        + 0.6 * sweep(throat, second, 7, "band")
        + 0.12 * filt(throat, ("band", 2500, 3))
    )
    shape = np.interp(t, [0, 0.06, 0.55, 1], [0, 1, 0.85, 0])
    return place(
        (0, filt(voice, ("peak", 1300, 0.7, 6), ("high", 110)) * shape, 0.7),
        (0, sine(f) * shape, 0.15),
        (0, cork(r, 170, 70, 0.25, 0.04), 0.5),
    )


def bomb_throw(r):
    """Hollow tube: whoomp."""
    n = len(span(0.3))
    air = sweep(
        r.standard_normal(n), np.interp(np.linspace(0, 1, n), [0, 0.25, 1], [500, 2300, 600]), 1.4, "band"
    ) * decay(0.3, 0.3, 0.02)
    return place(
        (0, sine(np.interp(np.linspace(0, 1, n), [0, 0.3, 1], [150, 390, 270])) * decay(0.3, 0.28, 0.006), 0.8),
        (0, air, 1.6),
        (0, knock(r, 420, 0.07), 0.5),
        (0, cork(r, 620, 230, 0.12), 0.5),
    )


def landing(r):
    planks = place(
        *[(0.03 + 0.05 * i + r.uniform(0, 0.02), knock(r, near(r, 430, 25), 0.07), 0.8 * 0.75**i) for i in range(6)]
    )
    return place(
        (0, cork(r, 260, 60, 0.45, 0.05), 1.0),
        (0, puff(r, 0.4, 5500, 500, 0.35, 0.06), 2.2),
        (0, planks, 0.8),
        (0.05, puff(r, 0.55, 1900, 1100, 0.55, 0.2, 0.8, 0.08), 0.7),
    )


def explode(r):
    """A bomb of fizz goes up: boom, then confetti and foam."""
    foam = filt(r.standard_normal(len(span(0.75))), ("band", 3200, 0.7)) * decay(0.75, 0.7, 0.10)
    return place(
        (0, cork(r, 300, 58, 0.5, 0.05), 1.1),
        (0, puff(r, 0.6, 9000, 550, 0.5, 0.09), 2.6),
        (0, cork(r, 1000, 330, 0.14, 0.025), 0.7),
        (0.06, foam, 0.24),
        (0.07, grains(r, 34, 0.6, 1300, 4200, 0.014, 1.1), 0.30),
    )


# ---------------------------------------------------------------- the hero herself
def footstep(r):
    return place(
        (0, cork(r, 520, near(r, 270, 10), 0.045, 0.01), 0.5),
        (0, puff(r, 0.06, near(r, 2600, 15), 1100, 0.045, 0.02, 0.8, 0.002), 1.5),
        (0.014, puff(r, 0.05, 3200, 1900, 0.04, 0.02, 1.0, 0.008), near(r, 0.45, 30)),
    )


def player_hit(r):
    """Must be noticed at once: satchel thud and a falling wobble."""
    t = span(0.24)
    wobble = sine(glide(900, 380, 0.24, 0.07) * (1 + 0.06 * np.sin(2 * np.pi * 19 * t))) * decay(0.24, 0.24, 0.003)
    return place(
        (0, cork(r, 330, 130, 0.14, 0.02), 0.8),
        (0, puff(r, 0.10, 5000, 900, 0.08), 1.2),
        (0.004, wobble + 0.25 * np.tanh(3 * wobble), 0.7),
    )


def player_respawn(r):
    up = run(band.marimba, [67, 71, 74, 79, 83, 86], 0.055, 0.7, swell=0.05)
    shine = run(band.musicbox, [G6, B6, D7, G7], 0.07, 0.5)
    rise = (
        sweep(r.standard_normal(len(span(0.4))), np.geomspace(500, 6000, len(span(0.4))), 2, "band")
        * np.linspace(0, 1, len(span(0.4))) ** 2
    )
    return place(
        (0, up, 1.0),
        (0.30, shine, 0.7),
        (0, cut(rise, 0.4, 0.04), 0.12),
        (0.33, band.brass(67, 0.22, 0.7), 0.35),
        (0.33, band.brass(74, 0.22, 0.7), 0.3),
    )


# ---------------------------------------------------------------- things in the rooms
def door(r):
    """The last gate: heavy bolt, two wooden wings. The completion chime follows 0.35 s later."""
    return place(
        (0, knock(r, 950, 0.04), 0.6),
        (0.05, knock(r, 560, 0.06), 0.8),
        (0.11, puff(r, 0.25, 500, 1500, 0.25, 0.1, 1.5, 0.06), 0.5),
        (0.26, knock(r, 470, 0.12), 1.0),
        (0.30, knock(r, 540, 0.10), 0.7),
        (0.26, cork(r, 230, 110, 0.13), 0.35),
        (0.26, puff(r, 0.1, 4000, 1000, 0.08), 1.2),
    )


def level_door_open(r):
    """Gate opens and its lamps turn green."""
    glow = place((0, band.musicbox(D6, 0.3, 0.7), 1), (0.09, band.musicbox(G6, 0.3, 0.8), 1))
    return place(
        (0, knock(r, 620, 0.06), 0.8),
        (0.06, puff(r, 0.2, 500, 1500, 0.2, 0.1, 1.5, 0.05), 0.4),
        (0.18, knock(r, 380, 0.11), 0.8),
        (0.215, knock(r, 430, 0.09), 0.5),
        (0.20, glow, 0.75),
    )


def chest_open(r):
    """Clasp snaps, wrapping rustles, confetti."""
    n = len(span(0.16))
    tear = (
        filt(r.standard_normal(n), ("high", 1500), ("low", 6500))
        * (0.3 + 0.7 * (np.convolve(r.random(n), np.ones(90) / 90, "same") > 0.5))
        * np.sin(np.pi * np.linspace(0, 1, n)) ** 0.6
    )
    return place(
        (0, band.ukulele(86, 0.1, 0.9), 0.5),
        (0.03, tear, 0.28),
        (0.17, cork(r, 950, 380, 0.1), 0.9),
        (0.17, puff(r, 0.12, 7000, 900, 0.09), 0.8),
        (0.19, run(band.marimba, [G5, B5, D6, G6], 0.05, 0.75), 0.8),
        (0.24, grains(r, 14, 0.3, 2500, 5200, 0.02, 1.0), 0.08),
    )


def ground_pickup(r):
    """Coins too are taken with this one, twenty a second: two quick notes that become a trill."""
    pairs = [(E6, A6), (D6, A6), (B5, E6), (D6, B6), (E6, B6), (D6, G6)]
    low, high = pairs[r.integers(len(pairs))]
    return place(
        (0, cork(r, 420, 760, 0.06, 0.02), 0.5),
        (0, cut(band.marimba(low, 0.1, 0.7), 0.08), 0.8),
        (0.035, cut(band.marimba(high, 0.1, 0.8), 0.16, 0.14), 0.9),
        (0.035, cut(band.musicbox(high, 0.1, 0.5), 0.16, 0.14), 0.35),
    )


def coin_appear(r):
    """A coin lands; dozens may follow each other."""
    f = near(r, midi(B6), 1.5)
    return place(
        (0, struck(f, 0.11, [(1, 1, 0.09), (1.51, 0.5, 0.08), (2.63, 0.45, 0.06)]), 0.8), (0, knock(r, 1100, 0.02), 0.3)
    )


def coin_pickup(r):
    f = near(r, midi(D7), 1)
    return place(
        (0, cut(struck(midi(B6), 0.05, [(1, 1, 0.09), (2.4, 0.2, 0.03)]), 0.05, 0.01), 0.6),
        (0.035, struck(f, 0.24, [(1, 1, 0.22), (1.504, 0.22, 0.12), (2.63, 0.14, 0.05)]), 0.8),
        (0, knock(r, 900, 0.02), 0.25),
    )


# ---------------------------------------------------------------- interface: light and short
def card_pickup(r):
    """The click of every button."""
    return place(
        (0, knock(r, 880, 0.028), 0.6),
        (0, cork(r, 520, 800, 0.05, 0.012), 0.6),
        (0.004, cut(band.marimba(G5, 0.1, 0.6), 0.07), 0.6),
    )


def default_button(r):
    return place((0, knock(r, 1050, 0.03), 0.8), (0, cork(r, 600, 700, 0.04), 0.4))


def ui_button(r):
    return place((0, knock(r, 760, 0.03), 0.8), (0, puff(r, 0.03, 4000, 900, 0.025), 0.4))


def panel_open(r):
    n = len(span(0.10))
    slide = (
        sweep(r.standard_normal(n), np.geomspace(700, 3800, n), 1.4, "band")
        * np.sin(np.pi * np.linspace(0, 1, n)) ** 1.5
    )
    return place((0, slide, 0.55), (0.045, cork(r, 360, 620, 0.07, 0.02), 0.55), (0.05, knock(r, 700, 0.03), 0.3))


def card_draw(r):
    n = len(span(0.055))
    flick = sweep(r.standard_normal(n), np.geomspace(1500, 5200, n), 1.2, "band") * np.linspace(0.2, 1, n) ** 1.5
    flick = cut(flick, 0.055, 0.006)
    return place((0, flick, 0.5), (0.045, knock(r, 980, 0.03), 0.7), (0.045, cork(r, 700, 980, 0.05), 0.35))


def card_arrange(r):
    return place(
        (0, knock(r, 600, 0.035), 0.8),
        (0, puff(r, 0.03, 4200, 800, 0.025), 0.5),
        (0.008, cut(band.marimba(D6, 0.1, 0.6), 0.09), 0.6),
    )


# ---------------------------------------------------------------- rewards: bright
def chest_drop(r):
    box = place(
        (0, cork(r, 300, 140, 0.11, 0.02), 0.8), (0, puff(r, 0.08, 3200, 700, 0.07), 1.6), (0, knock(r, 480, 0.05), 0.6)
    )
    return place(
        (0, box, 1.0),
        (0.13, box, 0.45),
        (0.135, cut(band.musicbox(D6, 0.1, 0.6), 0.35, 0.2), 0.3),
        (0.20, cut(band.musicbox(G6, 0.1, 0.6), 0.4, 0.2), 0.3),
    )


def open_box(r):
    fanfare = place(
        *[(0.10, band.brass(n, 0.16, 0.9), 0.4) for n in (67, 71, 74)],
        *[(0.27, band.brass(n, 0.42, 1.0), 0.42) for n in (71, 74, 79)]
    )
    return place(
        (0, cork(r, 1000, 330, 0.14), 1.0),
        (0, puff(r, 0.2, 8000, 700, 0.16, 0.04), 0.9),
        (0, cork(r, 190, 85, 0.15), 0.6),
        (0, fanfare, 1.0),
        (0.28, run(band.musicbox, [G6, B6, D7, G7], 0.06, 0.6), 0.55),
        (0.05, grains(r, 20, 0.6, 2500, 5200, 0.02, 1.0), 0.07),
    )


def complete(r):
    """Room or level-up done: the first notes of the theme, quick."""
    tune = [(0, 67), (0.09, 71), (0.18, 74), (0.32, 79)]
    return place(
        *[(s, band.marimba(n + 12, 0.2, 0.85), 0.9) for s, n in tune],
        *[(s, band.musicbox(n + 12, 0.2, 0.6), 0.5) for s, n in tune],
        (0.32, band.musicbox(B6, 0.3, 0.5), 0.4),
        (0.32, band.brass(74, 0.3, 0.7), 0.25),
        (0.32, band.brass(67, 0.3, 0.7), 0.25)
    )


def upgrade(r):
    hammer = place(
        (0, knock(r, 700, 0.05), 0.8),
        (0, struck(near(r, midi(D6), 0.3), 0.4, [(1, 1, 0.35), (2.756, 0.5, 0.18), (5.4, 0.2, 0.06)]), 0.35),
    )
    return place(
        (0, hammer, 0.9),
        (0.13, hammer, 0.9),
        (0.26, run(band.marimba, [G5, B5, D6, E6, G6], 0.05, 0.8), 0.8),
        (0.46, run(band.musicbox, [G6, B6, D7], 0.05, 0.6), 0.6),
        *[(0.46, band.brass(n, 0.3, 0.9), 0.33) for n in (67, 71, 74, 79)]
    )


def disassemble(r):
    """Ratchet, the thing comes apart, the parts roll into the tray."""
    ratchet = place(*[(0.045 * i - 0.0015 * i * i, knock(r, 900 + 60 * i, 0.025), 0.6) for i in range(7)])
    return place(
        (0, ratchet, 0.8),
        (0.27, cork(r, 620, 240, 0.1), 0.9),
        (0.27, puff(r, 0.13, 5500, 700, 0.10), 0.9),
        (0.30, grains(r, 20, 0.34, 900, 3000, 0.03, 1.2), 0.35),
        (0.42, run(band.marimba, [D6, G6], 0.08, 0.6), 0.55),
    )


def victory(r):
    """The theme as a fanfare: call, answer, last word."""
    beat = 60 / 150
    lead = [
        (0, 0.5, 67),
        (0.5, 0.5, 71),
        (1, 1, 74),
        (2, 0.5, 76),
        (2.5, 1, 74),
        (3.5, 0.5, 71),
        (4, 0.5, 74),
        (4.5, 0.5, 76),
        (5, 2.2, 79),
    ]
    harmony = [
        (0, 1, (59, 62)),
        (1, 1, (62, 67)),
        (2, 0.5, (60, 67)),
        (2.5, 1, (59, 67)),
        (4, 1, (60, 67)),
        (5, 2.2, (62, 67, 71)),
    ]
    low = [(0, 43), (1, 43), (2, 48), (2.5, 43), (4, 48), (5, 43)]
    parts = [(b * beat, band.brass(n, d * beat * 0.85, 0.95), 0.75) for b, d, n in lead]
    parts += [(b * beat, band.brass(n, d * beat * 0.8, 0.7), 0.36) for b, d, c in harmony for n in c]
    parts += [(b * beat, band.tuba(n, 0.3, 0.9), 0.7) for b, n in low]
    parts += [(b * beat, band.marimba(n + 12, 0.2, 0.7), 0.5) for b, d, n in lead]
    parts += [
        (b * beat, band.snare(60, 0, v), 0.5)
        for b, v in (
            (0, 0.7),
            (1, 0.8),
            (2, 0.6),
            (2.5, 0.7),
            (3.5, 0.4),
            (4, 0.6),
            (4.25, 0.4),
            (4.5, 0.7),
            (4.75, 0.5),
            (5, 1),
        )
    ]
    parts += [
        (0, band.kick(60, 0, 0.8), 0.6),
        (5 * beat, band.kick(60, 0, 1), 0.7),
        (5 * beat, band.cymbal(60, 0, 0.9), 0.5),
        (5 * beat, run(band.musicbox, [G6, B6, D7, G7], 0.06, 0.6), 0.45),
    ]
    return place(*parts)


def defeat(r):
    """Down the steps on the seat of one's trousers: soft, and a little wink at the end."""
    beat = 60 / 116
    lead = [(0, 74), (0.5, 73), (1, 72), (1.5, 71), (2, 67)]
    n = len(span(0.5))
    slide = (
        sine(np.geomspace(midi(86), midi(67), n) * (1 + 0.02 * np.sin(2 * np.pi * 7 * span(0.5))))
        * np.sin(np.pi * np.linspace(0, 1, n)) ** 0.7
    )
    parts = [(b * beat, band.brass(m - 12, 0.3, 0.55), 0.8) for b, m in lead] + [
        (b * beat, band.marimba(m, 0.2, 0.8), 0.9) for b, m in lead
    ]
    parts += [
        (2.5 * beat, slide, 0.16),
        (3.5 * beat, cork(r, 330, 120, 0.2, 0.03), 0.5),
        (3.5 * beat, puff(r, 0.2, 3200, 700, 0.17), 0.9),
        (4.25 * beat, band.marimba(79, 0.2, 0.6), 0.6),
        (4.25 * beat, band.marimba(83, 0.2, 0.6), 0.5),
        (4.25 * beat, band.ukulele(55, 0.4, 0.6), 0.6),
    ]
    return place(*parts)


def revive(r):
    """The ten seconds of the revive page: a tick and one music box note a second, ending on a question. The tune of the
    world plays on below, so there is no beat and no harmony of its own."""
    parts = []
    for s, n in enumerate([G5, B5, D6, E6, D6, B5, A5, D6, G6, D6]):
        parts += [
            (s, band.musicbox(n, 0.5, 0.7), 0.9),
            (s + 0.5, band.musicbox(n - 12, 0.5, 0.4), 0.5),
            (s, knock(r, 1250 if s % 2 else 980, 0.03), 0.25),
        ]
    return place(*parts)


# field: recipe, variants, loudness heard (LUFS), volume the game plays it at, room, group
SOUNDS = {
    "pistolShoot": (pistol_shoot, 3, -21, 1, 0.14, "hero, quick guns"),
    "shotMinigun": (shot_minigun, 3, -23, 1, 0.08, "hero, quick guns"),
    "shotShotgun": (shot_shotgun, 2, -18, 1, 0.20, "hero, slow guns"),
    "shotRifle": (shot_rifle, 2, -19, 1, 0.18, "hero, slow guns"),
    "shotSniperRifle": (shot_sniper, 2, -18, 1, 0.24, "hero, slow guns"),
    "shotLavagun": (shot_lava, 2, -19, 0.8, 0.16, "hero, slow guns"),
    "shotTesla": (shot_tesla, 2, -19, 0.8, 0.18, "hero, slow guns"),
    "pistolReload": (pistol_reload, 1, -21.5, 1, 0.12, "hero, hands"),
    "otherGunReload": (gun_reload, 1, -21.5, 1, 0.12, "hero, hands"),
    "weaponSwitch": (weapon_switch, 1, -21, 1, 0.10, "hero, hands"),
    "playerFootsteps": (footstep, 5, -28, 0.88, 0.08, "steps"),
    "playerHit": (player_hit, 1, -17, 1, 0.16, "warning"),
    "playerRespawn": (player_respawn, 1, -17, 1, 0.24, "reward"),
    "enemyShot": (enemy_shot, 3, -22, 1, 0.20, "enemy"),
    "enemySniperShoot": (enemy_sniper, 2, -21, 1, 0.26, "enemy"),
    "enemyMeleeHit": (enemy_hit, 4, -22.5, 1, 0.10, "enemy"),
    "punch1": (punch, 1, -17, 1, 0.18, "boss"),
    "bossScream": (boss_scream, 1, -17, 0.6, 0.22, "boss"),
    "shoot2": (bomb_throw, 2, -23.5, 0.3, 0.20, "enemy"),
    "jumpLanding": (landing, 1, -16, 1, 0.24, "boss"),
    "explode": (explode, 3, -16, 1, 0.26, "boss"),
    "door": (door, 1, -20, 1, 0.20, "room"),
    "levelDoorOpen": (level_door_open, 1, -19, 1, 0.24, "room"),
    "chestOpen": (chest_open, 1, -18, 1, 0.20, "reward"),
    "groundItemPickUp": (ground_pickup, 3, -23.5, 1, 0.06, "coin"),
    "coinAppear": (coin_appear, 3, -25.5, 1, 0.05, "coin"),
    "coinPickUp": (coin_pickup, 3, -23, 1, 0.10, "coin"),
    "cardPickUp": (card_pickup, 1, -24, 1, 0.0, "interface"),
    "defaultButtonSound": (default_button, 1, -24, 1, 0.0, "interface"),
    "uiButtonSound": (ui_button, 1, -24, 1, 0.0, "interface"),
    "uiPanelOpen": (panel_open, 1, -25, 1, 0.0, "interface"),
    "cardDraw": (card_draw, 3, -24, 1, 0.0, "interface"),
    "cardArrangeAfterDraw": (card_arrange, 3, -24, 1, 0.0, "interface"),
    "uiChestDropAfterClear": (chest_drop, 1, -18.5, 1, 0.18, "reward"),
    "openBox": (open_box, 1, -17, 1, 0.24, "reward"),
    "complete": (complete, 1, -17.5, 1, 0.24, "reward"),
    "upgradeClip": (upgrade, 1, -17, 1, 0.22, "reward"),
    "uiRecycleDisassemble": (disassemble, 1, -19, 1, 0.18, "reward"),
    "victory": (victory, 1, -16.5, 1, 0.26, "jingle"),
    "defeat": (defeat, 1, -18.5, 1, 0.24, "jingle"),
    "uiRevive": (revive, 1, -19.5, 1, 0.26, "jingle"),
}


def finish(x, loud, wet):
    """Room, no rumble, loudness, rounded peaks, silent ends."""
    x = in_room(x, wet) if wet else x
    x = filt(np.pad(x, (48, 0)), ("high", 60))
    above = np.nonzero(np.abs(x) > np.max(np.abs(x)) * db(-58))[0]
    x = x[: above[-1] + 1]
    n = min(len(x) // 4, int(0.012 * SR))
    x[-n:] *= np.cos(np.linspace(0, np.pi / 2, n)) ** 2
    x = x - np.mean(x) * np.hanning(len(x)) * 2
    for _ in range(4):
        x = soft(x * db(loud - loudness(x)))
    return x


def main(fields):
    for field in fields or SOUNDS:
        recipe, variants, loud, volume, wet, _ = SOUNDS[field]
        for i in range(1, variants + 1):
            r = np.random.default_rng(zlib.crc32(field.encode()) + i)
            save("%s_%d" % (field, i), finish(recipe(r), loud - 20 * np.log10(volume), wet), 6)


if __name__ == "__main__":
    main(sys.argv[1:])
