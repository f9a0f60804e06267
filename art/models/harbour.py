"""Harbour Market: props of the levels 1-1 to 1-6."""
import math

from mathutils import Vector
from mathutils.bvhtree import BVHTree
from builder import GLOW
from props import disc, props, ripples, rose, wheel
from shapes import *

MAUVE, MAUVE2, PLUM = '#A8628C', '#D79ABB', '#7C4270'
CLAY, CLAY2, CLAY3, DARK = '#A94A3B', '#D46C47', '#EE9A6C', '#7C3546'
TURQ, TURQ2 = '#35D0C0', '#2FAFA6'
CREAM, CREAM2, SAND = '#FFF1D8', '#F3DDB8', '#F7DDB2'
WOOD, WOOD2, CORD, FISH, FISH2 = '#D9924E', '#A8612F', '#6A3F5E', '#D5E3EE', '#9DB6D0'
PROPS, prop = props()


def fish(b, x, y, z, turn=0, s=1.0, col=FISH):
    with b.push((x, y, z), (0, 0, turn), s):
        b.add(blob(0.46, 0.2, 0.13, 0.9, 2), col, gradient=0.5)
        b.add(
            prism([(0.17, 0), (0.33, 0.13), (0.28, 0), (0.33, -0.13)], 0.05, 0.008),
            FISH2,
            (0, 0, 0.02),
            (90, 0, 0),
            gradient=0,
        )
        b.add(pad(0.05, 0.05, 0.015, 0.01), '#3B3256', (-0.13, 0.035, 0.055), gradient=0)


@prop('mail-sack', '1-1, beside the way', 0.8, 0.6, taller=1.4)
def mail_sack(b):
    b.add(blob(0.86, 0.66, 0.46, 0.55, 3, 0.84), CREAM, (0, 0, 0.2), (0, 0, 4))
    b.add(blob(0.26, 0.7, 0.5, 0.45, 3, 0.86), TURQ2, (-0.17, 0, 0.2), (0, 0, 4))
    b.add(blob(0.3, 0.3, 0.26, 0.8, 2), CREAM, (0.2, 0.03, 0.42))
    b.add(
        lathe([(0.09, 0), (0.2, 0.17), (0.13, 0.18), (0.001, 0.12)], 8, False),
        CREAM,
        (0.24, 0.05, 0.5),
        (-14, 24, 0),
        gradient=0.6,
    )
    b.add(torus(0.1, 0.045, 10, 4), CORD, (0.24, 0.05, 0.52), (-14, 24, 0), gradient=0)


@prop('fish-stall', '1-1, cover', 2, 0.85, budget=420)
def fish_stall(b):
    b.add(box(2.0, 0.8, 0.6, 0.06), MAUVE, (0, 0.02, 0.3))
    b.add(box(2.04, 0.84, 0.09, 0.03), MAUVE2, (0, 0, 0.6))
    n = 7  # the tight cloth, in stripes, covers the rear two thirds
    for i in range(n):
        w = 2.0 / n
        b.add(box(w, 0.5, 0.16, 0.03, (1, 0.8)), [TURQ, CREAM][i % 2], (-1 + w * (i + 0.5), 0.16, 0.76), (9, 0, 0))
    for i, r in ((-0.72, 8), (-0.24, -10), (0.24, 6), (0.72, -6)):
        fish(b, i, -0.26, 0.68, r, 0.92)


@prop('quay-lantern', '1-1, on the walls only')
def quay_lantern(b):
    b.add(box(0.4, 0.4, 0.12, 0.04), DARK, (0, 0, 0.06))
    b.add(box(0.22, 0.22, 0.9, 0.04), CLAY2, (0, 0, 0.5))
    b.add(cylinder(0.24, 0.08, None, 0.02, 6), CLAY, (0, 0, 0.95))
    b.add(lathe([(0.17, 0), (0.27, 0.3), (0.2, 0.46)], 6), '#8CF0E2', (0, 0, 0.99), finish=GLOW, foot=TURQ2)
    b.add(lathe([(0.17, 0), (0.15, 0.06), (0.05, 0.13), (0.001, 0.14)], 6), CLAY2, (0, 0, 1.44))


@prop('ice-box', '1-2, cover', 1.6, 0.85, budget=450)
def ice_box(b):
    b.add(box(1.6, 0.85, 0.62, 0.08, (1.0, 1.0)), MAUVE, (0, 0, 0.31))
    for s in (-1, 1):
        b.add(box(1.66, 0.12, 0.12, 0.03), MAUVE2, (0, s * 0.38, 0.62))
        b.add(box(0.12, 0.64, 0.11, 0.03), MAUVE2, (s * 0.77, 0, 0.62))
    b.add(blob(1.5, 0.72, 0.3, 0.5, 3), '#F4FAFF', (0, 0, 0.6), gradient=0.35)
    for i in range(7):
        a = i * 2.4
        b.add(
            box(0.2, 0.18, 0.16, 0.03),
            ['#FFFFFF', '#DDF1FA', '#E9F6FF'][i % 3],
            (0.6 * math.cos(a) * (0.4 + 0.1 * i), 0.22 * math.sin(a), 0.72),
            (20, 15 * i, 40 * i),
            gradient=0.3,
        )
    for x, y, r in ((-0.42, 0.06, 22), (0.06, -0.1, -14), (0.46, 0.1, 30)):
        fish(b, x, y, 0.83, r, 1.1, '#B9CFE6')


@prop('net-rack', '1-2, cover; collider 0.5 deep', 2, 0.4, budget=520)
def net_rack(b):
    for s in (-1, 1):
        b.add(box(0.18, 0.42, 0.9, 0.04), CLAY2, (s * 0.91, 0, 0.45))
        b.add(box(0.26, 0.5, 0.1, 0.03), DARK, (s * 0.91, 0, 0.05))
        b.add(pad(0.2, 0.42, 0.04, 0.02), CLAY3, (s * 0.91, 0, 0.89), gradient=0)
    for i in range(6):  # thick folds of net over the bar
        x = -0.7 + 0.28 * i
        b.add(blob(0.33, 0.42 + 0.04 * (i % 2), 0.84, 0.45, 2, 0.85), [TURQ2, TURQ][i % 2], (x, 0, 0.46))
        b.add(pad(0.05, 0.3, 0.03, 0.01), '#9FEFE2', (x, 0, 0.84 + 0.0 * i), (0, 0, 45), gradient=0)
        b.add(pad(0.05, 0.3, 0.03, 0.01), '#9FEFE2', (x, 0, 0.845), (0, 0, -45), gradient=0)
    for i in range(3):
        b.add(blob(0.16, 0.16, 0.14, 0.9, 2), CLAY3, (-0.55 + 0.55 * i, -0.2, 0.72))


@prop('big-scale', '1-2, middle of the room', 2.4, 1.2, budget=600)
def big_scale(b):
    b.add(box(1.0, 1.1, 0.34, 0.08), PLUM, (0, 0, 0.17))
    b.add(box(0.7, 0.8, 0.3, 0.07), MAUVE, (0, 0, 0.46))
    b.add(box(0.26, 0.3, 0.5, 0.04), CLAY, (0, 0, 0.78))
    b.add(box(2.0, 0.2, 0.16, 0.05), CLAY2, (0, 0, 1.02))
    b.add(cylinder(0.2, 0.14, None, 0.03, 10), CLAY3, (0, 0, 1.1))
    for s in (-1, 1):
        x = s * 0.72
        b.add(cylinder(0.07, 0.5, None, 0.01, 6), CLAY, (x, 0, 0.78))
        b.add(
            lathe([(0.2, 0), (0.5, 0.1), (0.54, 0.2), (0.47, 0.2), (0.42, 0.13), (0.001, 0.12)], 14, False),
            TURQ2,
            (x, 0, 0.48),
            gradient=0.6,
        )
        b.add(cylinder(0.2, 0.3, None, 0.02, 8), MAUVE2, (x, 0, 0.2))
    b.add(box(0.2, 0.2, 0.2, 0.04), CREAM, (-0.72, -0.26, 0.68))
    b.add(box(0.15, 0.15, 0.14, 0.03), SAND, (-0.5, -0.2, 0.66), (0, 0, 30))
    fish(b, 0.72, -0.26, 0.68, 10, 0.9)


def planks(b, x, y, w, d, h, col, edge, lid=3):
    """a wooden case: body, frame and a few boards on the lid"""
    b.add(box(w - 0.05, d - 0.05, h - 0.04, 0.03), col, (x, y, h / 2))
    for s in (-1, 1):
        b.add(box(w, 0.14, 0.13, 0.025), edge, (x, y + s * (d / 2 - 0.07), h - 0.065))
        b.add(box(0.14, d - 0.2, 0.12, 0), edge, (x + s * (w / 2 - 0.07), y, h - 0.06))
        for u in (-1, 1):
            b.add(box(0.14, 0.14, h - 0.1, 0), edge, (x + s * (w / 2 - 0.07), y + u * (d / 2 - 0.07), h / 2 - 0.03))
    for i in range(lid):
        b.add(
            pad(w - 0.3, 0.03, 0.008, 0.005),
            mix(col, edge, 0.6),
            (x, y + (i - (lid - 1) / 2) * d * 0.22, h - 0.035),
            gradient=0,
        )


@prop('crate-block', '1-3, cover', 2, 0.95, budget=420)
def crate_block(b):
    for s in (-1, 1):
        planks(b, s * 0.5, 0, 0.98, 0.95, 0.93, WOOD, WOOD2, 0)
        b.add(pad(0.14, 0.98, 0.03, 0.015), WOOD2, (s * 0.5, 0, 0.9), (0, 0, s * 42), gradient=0)
    b.add(box(2.04, 0.2, 0.03, 0.0), TURQ2, (0, 0, 0.955))
    for s in (-1, 1):
        b.add(box(0.03, 0.2, 0.94, 0), TURQ2, (s * 1.01, 0, 0.485))
    b.add(box(0.2, 0.28, 0.06, 0.015), CREAM, (0, 0, 0.965), gradient=0)


@prop('long-crate', '1-3, cover', 3, 0.95, budget=420)
def long_crate(b):
    planks(b, 0, 0, 3.0, 0.95, 0.88, WOOD, WOOD2, 3)
    for s in (-1, 1):
        for u in (-1, 1):
            b.add(box(0.34, 0.28, 0.3, 0.04), CLAY, (s * 1.36, u * 0.36, 0.76))
        b.add(box(0.1, 0.99, 0.1, 0.02), WOOD2, (s * 0.66, 0, 0.86))
    b.add(
        prism(
            [(-0.5, -0.09), (0.12, -0.09), (0.12, -0.25), (0.5, 0), (0.12, 0.25), (0.12, 0.09), (-0.5, 0.09)],
            0.05,
            0.012,
        ),
        TURQ,
        (0, 0, 0.88),
        (90, 0, 0),
        gradient=0,
    )


@prop('loading-ramp', '1-3, flat on the floor before the gate', budget=200)
def loading_ramp(b):
    for i in range(5):
        b.add(
            pad(3.7, 0.36, 0.06 + 0.006 * (i % 2), 0.03),
            [CLAY2, '#DF7E55'][i % 2],
            (0, -0.78 + 0.39 * i, 0),
            gradient=0,
        )
    for s in (-1, 1):
        b.add(pad(0.18, 2.0, 0.1, 0.03), CREAM, (s * 1.91, 0, 0), gradient=0)
    for y in (-0.55, 0, 0.55):
        b.add(
            prism([(-0.3, -0.1), (0, 0.06), (0.3, -0.1), (0.3, 0.04), (0, 0.2), (-0.3, 0.04)], 0.03, 0.008),
            CREAM,
            (0, y, 0.07),
            (-90, 0, 0),
            gradient=0,
        )


@prop('freight-box', '1-4, cover', 2, 1.2, budget=420)
def freight_box(b):
    b.add(box(1.9, 1.1, 0.8, 0.03), MAUVE, (0, 0, 0.4))
    for i in range(6):
        for s in (-1, 1):
            b.add(box(0.14, 0.07, 0.62, 0.02), MAUVE2, (-0.75 + 0.3 * i, s * 0.56, 0.42))
    b.add(box(1.98, 1.18, 0.14, 0.04), TURQ2, (0, 0, 0.82))
    for i in range(5):
        b.add(pad(0.16, 0.86, 0.035, 0.025), '#4CC9BF', (-0.6 + 0.3 * i, 0, 0.89), gradient=0)
    for s in (-1, 1):
        for u in (-1, 1):
            b.add(box(0.24, 0.24, 0.24, 0.03), CREAM, (s * 0.9, u * 0.5, 0.8))
            b.add(box(0.2, 0.2, 0.16, 0.02), CREAM2, (s * 0.91, u * 0.51, 0.08))


@prop('winch', '1-4, cover', 1.6, 1, budget=420)
def winch(b):
    b.add(box(1.6, 0.9, 0.14, 0.04), DARK, (0, 0, 0.07))
    b.add(cylinder(0.34, 1.1, None, 0.02, 14), CREAM2, (0, 0, 0.5), (0, 90, 0))
    for i in range(5):
        b.add(
            lathe([(0.33, -0.085), (0.4, -0.04), (0.4, 0.04), (0.33, 0.085)], 14, False),
            [CREAM, '#EAD3A8'][i % 2],
            (-0.4 + 0.2 * i, 0, 0.5),
            (0, 90, 0),
        )
    for s in (-1, 1):
        b.add(cylinder(0.48, 0.16, None, 0.04, 12), CLAY, (s * 0.64, 0, 0.5), (0, 90, 0))
        b.add(cylinder(0.18, 0.22, None, 0.03, 8), CLAY3, (s * 0.66, 0, 0.5), (0, 90, 0))
        b.add(box(0.18, 0.9, 0.3, 0.04), CLAY2, (s * 0.64, 0, 0.2))
    b.add(box(0.1, 0.1, 0.4, 0.02), TURQ, (0.83, -0.16, 0.66), (24, 0, 0))


@prop('harbour-crane', '1-4, outside the far wall, looks over it', budget=900)
def harbour_crane(b):
    b.add(box(2.0, 2.0, 0.5, 0.1), DARK, (0, 0.4, 0.25))
    b.add(box(1.1, 1.1, 2.3, 0.1, (0.85, 0.85)), CLAY, (0, 0.4, 1.6))
    b.add(cylinder(0.75, 0.2, None, 0.05, 12), CLAY3, (0, 0.4, 2.82))
    b.add(box(1.5, 1.3, 1.05, 0.12), TURQ2, (0, 0.4, 3.4))
    b.add(box(1.62, 1.42, 0.2, 0.07), TURQ, (0, 0.4, 3.98))
    b.add(box(1.1, 0.06, 0.5, 0.03), '#DDF6F2', (0, -0.27, 3.5))
    with b.push((0, 0.2, 4.0), (0, 0, -62)):  # the arm reaches over the wall, sideways
        for s in (-1, 1):
            b.add(box(0.2, 3.3, 0.24, 0.05), CLAY2, (s * 0.3, -1.5, 0.3), (-9, 0, 0))
        for i in range(5):
            b.add(box(0.56, 0.14, 0.12, 0.02), CLAY3, (0, -0.5 - 0.6 * i, 0.21 + 0.094 * i + 0.05), (-9, 0, 0))
        b.add(box(0.9, 0.34, 0.34, 0.06), CLAY, (0, -3.05, 0.75))
        b.add(cylinder(0.05, 1.2, None, 0.01, 6), CREAM, (0, -3.1, 0))
        b.add(torus(0.17, 0.06, 10, 4), CREAM, (0, -3.1, -0.75), (90, 0, 0))
    b.add(box(1.0, 0.8, 0.7, 0.08), MAUVE, (0, 1.3, 3.3))


def bench(b, front=None):
    for s in (-1, 1):
        b.add(box(0.2, 0.68, 0.4, 0.04), MAUVE, (s * 0.78, 0, 0.2))
        b.add(box(0.16, 0.2, 0.44, 0.03), MAUVE, (s * 0.78, 0.27, 0.54))
    for i in range(3):
        b.add(box(2.0, 0.17, 0.1, 0.03), [CLAY2, CLAY3, CLAY2][i], (0, -0.25 + 0.19 * i, 0.43))
    for i in range(2):
        b.add(box(2.0, 0.09, 0.15, 0.03), [CLAY2, CLAY][i], (0, 0.29 + 0.03 * i, 0.57 + 0.17 * i * 0.75))
    if front:
        b.add(box(1.9, 0.1, 0.68, 0.03), front, (0, -0.3, 0.34))


@prop('deck-bench', '1-5, cover', 2, 0.7, taller=1.15)
def deck_bench(b):
    bench(b)


@prop('ticket-counter', '1-5, cover', 2, 0.7)
def ticket_counter(b):
    b.add(box(1.9, 0.6, 0.62, 0.05), CREAM, (0, 0, 0.31))
    for i in range(3):
        b.add(box(2.0, 0.21, 0.12, 0.03), [CLAY2, CLAY3, CLAY2][i], (0, -0.23 + 0.23 * i, 0.69))
    for s in (-1, 1):
        b.add(box(0.18, 0.68, 0.2, 0.04), MAUVE, (s * 0.86, 0, 0.1))
    b.add(pad(0.34, 0.24, 0.05, 0.02), TURQ, (-0.5, -0.05, 0.74), (0, 0, 12), gradient=0)
    b.add(pad(0.26, 0.16, 0.08, 0.02), '#FFFFFF', (-0.5, -0.05, 0.74), (0, 0, 12), gradient=0)
    b.add(lathe([(0.13, 0), (0.11, 0.08), (0.03, 0.12), (0.001, 0.16)], 8, False), MAUVE2, (0.5, 0, 0.74))


@prop('parked-cart', '1-5, cover', 1.8, 1, budget=500)
def parked_cart(b):
    b.add(box(1.44, 0.76, 0.22, 0.05), TURQ2, (-0.08, 0, 0.42))
    for s in (-1, 1):
        b.add(box(1.5, 0.1, 0.2, 0.03), TURQ, (-0.08, s * 0.38, 0.56))
        wheel(b, -0.1, s * 0.45, 0.33, DARK, CLAY3, 0.1)
        b.add(box(0.5, 0.08, 0.08, 0.02), CLAY, (0.78, s * 0.28, 0.5), (0, -8, 0))
    b.add(box(0.09, 0.66, 0.09, 0.02), CLAY2, (1.0, 0, 0.54))
    b.add(box(0.12, 0.12, 0.36, 0.02), CLAY, (0.55, 0, 0.18))
    for i in range(3):
        b.add(
            blob(0.5, 0.66, 0.32, 0.6, 2),
            [CREAM, CREAM2, '#FFF8E8'][i],
            (-0.56 + 0.47 * i, 0, 0.66),
            (0, 0, 5 * (i - 1)),
        )
    for i in range(3):
        b.add(pad(0.08, 0.5, 0.03, 0.02), MAUVE, (-0.56 + 0.47 * i, 0, 0.8), (0, 0, 5 * (i - 1)), gradient=0)


@prop('life-boat', '1-5, cover', 2.4, 1, budget=420, taller=1.12)
def life_boat(b):
    n = 9  # the hull as rings from bow to stern
    V, F = [], []
    for i in range(n):
        t = -1 + 2 * i / (n - 1)
        w = 0.5 * (1 - abs(t) ** 3.2) ** 0.75 + 0.02
        h = 0.74 * (1 - 0.32 * t * t)
        for j in range(7):
            a = math.pi * j / 6
            V.append((t * 1.2, -math.cos(a) * w, max(0, math.sin(a)) ** 0.7 * h))
    for i in range(n - 1):
        for j in range(6):
            F.append([i * 7 + j, (i + 1) * 7 + j, (i + 1) * 7 + j + 1, i * 7 + j + 1])
    b.add((V, F), CREAM)
    b.add(box(2.2, 0.1, 0.14, 0.03), CLAY, (0, 0, 0.73))
    b.add(box(0.3, 0.1, 0.2, 0.03), CLAY2, (1.04, 0, 0.56), (0, 35, 0))
    b.add(box(0.3, 0.1, 0.2, 0.03), CLAY2, (-1.04, 0, 0.56), (0, -35, 0))
    V2 = []
    for i in range(n):  # turquoise line along both sides
        t = -1 + 2 * i / (n - 1)
        w = 0.5 * (1 - abs(t) ** 3.2) ** 0.75 + 0.02
        V2 += [(t * 1.215, s * (w * k + 0.025), z) for s in (-1, 1) for k, z in ((1.0, 0.12), (0.985, 0.3))]
    F2 = []
    for i in range(n - 1):
        o, p = i * 4, (i + 1) * 4
        F2 += [[o, p, p + 1, o + 1], [o + 3, p + 3, p + 2, o + 2]]
    b.add((V2, F2), TURQ, gradient=0.3)
    for s in (-1, 1):
        b.add(pad(0.3, 0.07, 0.03, 0.02), MAUVE2, (s * 0.5, -0.2, 0.63), (22, 0, 0), gradient=0)


@prop('mooring-post', '1-6, cover', 0.9, 0.9)
def mooring_post(b):
    b.add(
        lathe(
            [(0.45, 0), (0.45, 0.1), (0.32, 0.16), (0.3, 0.62), (0.42, 0.7), (0.44, 0.82), (0.36, 0.9), (0.001, 0.92)],
            14,
            False,
        ),
        CLAY,
    )
    for i in range(3):
        b.add(torus(0.35, 0.07, 14, 5), [CREAM, '#EAD3A8', CREAM][i], (0, 0, 0.26 + 0.125 * i), (3, 2, 0))
    b.add(lathe([(0.27, 0), (0.25, 0.03), (0.001, 0.035)], 12, False), CLAY3, (0, 0, 0.905), gradient=0)


def lantern(b, x, y, z, s=1.0, col=TURQ, turn=(0, 0, 0)):
    with b.push((x, y, z), turn, s):
        b.add(
            lathe([(0.16, 0), (0.36, 0.13), (0.43, 0.36), (0.36, 0.6), (0.18, 0.72)], 10, False),
            mix(col, '#FFFFFF', 0.12),
            foot=mix(col, '#1F7F8A' if col == TURQ else '#D9A878', 0.45),
        )
        b.add(cylinder(0.2, 0.1, None, 0.02, 8), CLAY, (0, 0, 0))
        b.add(lathe([(0.27, 0), (0.25, 0.07), (0.1, 0.14), (0.001, 0.15)], 10, False), CLAY2, (0, 0, 0.68))


@prop('festival-lantern', '1-6, on every second post', budget=300)
def festival_lantern(b):
    b.add(cylinder(0.3, 0.1, None, 0.03, 10), DARK, (0, 0, 0.05))
    lantern(b, 0, 0, 0.1, 1.04)
    b.add(torus(0.07, 0.03, 8, 4), CREAM, (0, 0, 0.98), (90, 0, 0))
    for z, r in ((0.26, 0.42), (0.62, 0.42)):
        b.add(lathe([(r, -0.02), (r + 0.03, 0), (r, 0.02)], 10, False), CREAM, (0, 0, z))


@prop('lantern-heap', '1-6, beside the gate', 3, 2, budget=1600)
def lantern_heap(b):
    for x, y, z, c, r in (
        (-0.95, 0.1, 0.05, TURQ, (0, -28, 20)),
        (0, -0.35, 0.05, CREAM, (24, 0, 0)),
        (0.95, 0.05, 0.05, TURQ, (0, 30, -10)),
        (-0.45, 0.55, 0.12, CREAM, (-20, -10, 0)),
        (0.5, 0.55, 0.12, TURQ, (-14, 16, 0)),
        (0, 0.1, 0.48, TURQ, (12, 14, 0)),
    ):
        lantern(b, x, y, z, 1.0, c, r)
    # a loose net: thick cords both ways, laid over what is below them
    tree = BVHTree.FromPolygons([tuple(v) for v in b.points], b.faces)

    def height(x, y):
        z = [0]
        for u, v in ((0, 0), (0.2, 0), (-0.2, 0), (0, 0.2), (0, -0.2)):
            h = tree.ray_cast(Vector((x + u, y + v, 3)), Vector((0, 0, -1)))[0]
            z.append(h.z - 0.35 * (abs(u) + abs(v)) if h else 0)
        return max(z) + 0.05

    for s in (-1, 1):  # diamonds, as nets have them
        for i in range(4):
            c, pts = -1.5 + i, []
            for j in range(25):
                x = -1.5 + 0.125 * j
                y = s * 0.8 * (x - c * 0.95)
                if (x / 1.5) ** 2 + (y / 1.02) ** 2 <= 1:
                    pts.append((x, y))
            pts = pts[::2] if len(pts) % 2 else pts[::2] + pts[-1:]
            z = [height(x, y) for x, y in pts]
            z = [0.05] + [(z[k - 1] + 2 * z[k] + z[k + 1]) / 4 + 0.03 for k in range(1, len(z) - 1)] + [0.05]
            b.tube([(x, y, h) for (x, y), h in zip(pts, z)], [0.042] * len(pts), [MAUVE, MAUVE2][s > 0], 4)


@prop('wave', 'on the water')
def wave(b):
    ripples(b, '#A9E3DA')


@prop('sprout', 'on sand, no collider')
def sprout(b):
    for i in range(6):
        x, y = 0.05 * i * math.cos(2.4 * i), 0.05 * i * math.sin(2.4 * i)
        blade = lathe([(0.08, 0), (0.001, 0.3 - 0.02 * i)], 3, False)
        b.add(blade, ['#4FB39C', '#6CC2A4'][i % 2], (x, y, 0), (-100 * y, 100 * x, 0), gradient=0.4)
    for x, y, size in ((0.36, -0.12, 0.2), (-0.3, -0.24, 0.14)):
        b.add(blob(size, size * 0.8, size * 0.6, 0.5, 1), '#E3A577', (x, y, size * 0.2), (0, 0, 30), gradient=0.4)


@prop('shore', 'where the land behind the gate meets the water; 0 is the water')
def shore(b):
    tongue = [(-1.5, 0.3), (-1.1, -0.4), (-0.5, -0.9), (0.1, -0.75), (0.6, -0.35), (1.1, -0.5), (1.5, 0.3)]
    b.add(([(x * 1.1, y - 0.25, 0.04) for x, y in tongue], [tuple(range(7))]), '#A9E3DA', gradient=0)
    b.add(([(x, y, 0.53) for x, y in tongue], [tuple(range(7))]), '#DE9659', gradient=0)
    for x, y, size, turn, colour in (
        (-0.62, -0.8, 0.8, 15, '#C9673F'),
        (0.0, -0.85, 0.45, 50, '#E98A5B'),
        (0.95, -0.35, 0.62, -20, '#D67A4C'),
        (0.5, 0.25, 0.35, 35, '#C9673F'),
    ):
        height = 0.5 + 0.3 * size
        b.add(box(size, size * 0.85, height, 0.12, (0.75, 0.75)), colour, (x, y, height / 2), (0, 0, turn))


@prop('path-post', 'on both sides of the way behind the gate')
def path_post(b):
    b.add(lathe([(0.17, 0), (0.15, 0.75), (0.2, 0.8), (0.17, 0.92), (0.001, 0.95)], 7, False), '#A8612F')
    b.add(lathe([(0.19, 0.46), (0.2, 0.64), (0.001, 0.66)], 7, False), CREAM, gradient=0)


@prop('rope-coil', 'beside walls, no collider')
def rope_coil(b):
    b.add(torus(0.3, 0.06, 12, 4), CREAM2, (0, 0, 0.05))
    b.add(torus(0.2, 0.06, 10, 4), CREAM, (0.02, 0, 0.13))


@prop('floor-side', 'floor along walls, bricks')
def floor_side(b):
    b.add(sheet(2, 2, -0.008), '#DDA26E', gradient=0)
    for row, ends in enumerate(((-1, 0, 1), (-1, -0.5, 0.5, 1), (-1, 0.1, 1))):
        for i, (low, high) in enumerate(zip(ends, ends[1:])):
            colour = ['#EDB783', '#E9AE78', '#F0BE8C'][(i * 2 + row) % 3]
            b.add(sheet(high - low - 0.04, 0.63, 0.004), colour, ((low + high) / 2, 2 / 3 * (row - 1), 0), gradient=0)


@prop('arena-sign', '1-6, flat on the floor in the middle, no collider', budget=200)
def arena_sign(b):
    disc(b, 3.2, 2.95, '#EDBE93', 0.012)
    disc(b, 2.7, 2.6, '#A9D8C4', 0.012)
    rose(b, 4, 2.2, 1.1, ('#F0C79C', '#E6B283'), 0.014, 45)
    rose(b, 4, 2.9, 1.0, ('#A9D8C4', '#8CC7B4'), 0.02)
    disc(b, 0.42, 0, '#FDEDD0', 0.026)
