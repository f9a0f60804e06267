"""Windmill Meadows: props of the levels 2-1 to 2-6."""
import math

from props import disc, props, ripples, rose, sack, wheel
from shapes import *

CREAM, CREAM2, WHITE = '#F8EBD0', '#E9D7AE', '#FFFFFF'
MINT, MINT2, GREEN, DGREEN = (
    '#B4E0CB',
    '#86C4A6',
    '#3FB268',
    '#3F8F70',
)  # mint stays dull: bright green means the way on
BROWN, BROWN2, BROWN3 = '#9A5B33', '#C07D48', '#DDA36A'
STRAW, STRAW2, STRAW3 = '#E3CB82', '#CFB26A', '#F0DEA4'
PINK, PINK2 = '#FF9FBE', '#FFC6D8'
PROPS, prop = props()


def tufts(b, x, y, z, w, d, n, h=0.12):
    """loose ends of straw on top of a heap"""
    for i in range(n):
        a = i * 2.4
        r = (i + 0.5) / n
        b.add(
            box(0.34, 0.07, 0.05, 0),
            [STRAW3, STRAW2, STRAW][i % 3],
            (x + w * r * math.cos(a), y + d * r * math.sin(a), z - h * r * r),
            (0, 14 * math.cos(a) * r, 50 * i),
            gradient=0,
        )


@prop('hay-cart', '2-1, cover', 2, 1, budget=500)
def hay_cart(b):
    b.add(box(1.6, 0.8, 0.16, 0.04), BROWN, (0, 0, 0.38))
    for s in (-1, 1):
        b.add(box(1.7, 0.09, 0.26, 0.03), BROWN2, (0, s * 0.4, 0.54))
        b.add(box(0.1, 0.84, 0.26, 0.03), BROWN2, (s * 0.82, 0, 0.54))
        b.add(box(0.4, 0.09, 0.09, 0.02), BROWN3, (0.98, s * 0.22, 0.42))
        wheel(b, -0.05, s * 0.47, 0.36, CREAM, BROWN, 0.1)
    b.add(blob(1.66, 0.84, 0.6, 0.55, 4, 0.9), STRAW, (0, 0, 0.62))
    tufts(b, 0, 0, 0.915, 0.62, 0.26, 9, 0.1)


@prop('bunting', '2-1, along the wall caps')
def bunting(b):
    n = 6
    P = [(-1 + 2 * i / n, 0, 0.3 - 0.09 * math.sin(math.pi * i / n)) for i in range(n + 1)]
    b.tube(P, [0.028] * (n + 1), BROWN, 4)
    for i in range(n):  # flags lean back and show their face to the camera
        x = -1 + 2 * (i + 0.5) / n
        z = 0.3 - 0.09 * math.sin(math.pi * (i + 0.5) / n)
        b.add(
            prism([(-0.14, 0), (0.14, 0), (0, -0.32)], 0.035, 0.006),
            [PINK, WHITE, MINT2][i % 3],
            (x, -0.01, z),
            (-40, 0, 0),
            gradient=0.4,
        )


@prop('shepherd-hut', '2-1, cover in the middle', 2.4, 1.6, budget=500)
def shepherd_hut(b):
    b.add(box(2.1, 1.3, 0.8, 0.06), CREAM, (0, 0, 0.42))
    b.add(box(2.2, 1.4, 0.14, 0.04), BROWN2, (0, 0, 0.07))
    b.add(box(0.5, 0.08, 0.56, 0.03), BROWN, (-0.4, -0.66, 0.36))
    b.add(box(0.4, 0.08, 0.3, 0.03), PINK, (0.45, -0.66, 0.5))
    b.add(box(0.28, 0.1, 0.2, 0.01), '#D8F2F4', (0.45, -0.67, 0.5))
    for s in (-1, 1):  # low roof in two slopes with shingle rows
        with b.push((0, s * 0.4, 0.96), (s * -20, 0, 0)):
            b.add(box(2.4, 0.88, 0.12, 0.04), MINT2)
            for i in (-1, 1):
                b.add(pad(2.34, 0.3, 0.035, 0.03), MINT, (0, i * 0.2, 0.055), gradient=0)
    b.add(box(2.44, 0.2, 0.12, 0.05), DGREEN, (0, 0, 1.12))
    b.add(box(0.26, 0.26, 0.3, 0.04), BROWN3, (0.7, 0.3, 1.08))


@prop('trough', '2-1, cover', 2, 0.7, budget=300, taller=1.4)
def trough(b):
    b.add(box(2, 0.7, 0.5, 0.05, (1.0, 1.0)), BROWN2, (0, 0, 0.27))
    for s in (-1, 1):
        b.add(box(2.02, 0.12, 0.14, 0.03), BROWN3, (0, s * 0.3, 0.53))
        b.add(box(0.12, 0.5, 0.14, 0.03), BROWN3, (s * 0.94, 0, 0.53))
        b.add(box(0.14, 0.76, 0.5, 0.03), BROWN, (s * 0.55, 0, 0.25))
    b.add(pad(1.78, 0.5, 0.03, 0.01), '#A9E2EA', (0, 0, 0.52), gradient=0)
    for x, y in ((-0.4, 0.05), (0.3, -0.06)):
        b.add(pad(0.36, 0.05, 0.014, 0.01), '#E4F8FA', (x, y, 0.545), (0, 0, 6), gradient=0)


@prop('hay-bale', '2-1 and 2-2, cover', 2, 0.9, budget=350)
def hay_bale(b):
    b.add(box(2, 0.9, 0.88, 0.16, segments=2), STRAW, (0, 0, 0.45))
    cord = [
        (-0.475, 0.2),
        (-0.32, 0.0),
        (0.32, 0.0),
        (0.475, 0.2),
        (0.475, 0.74),
        (0.32, 0.91),
        (-0.32, 0.91),
        (-0.475, 0.74),
    ]
    for s in (-1, 1):
        b.add(prism(cord, 0.15, 0.02), GREEN, (s * 0.5, 0, 0), (0, 0, 90))
    for i in range(9):
        x, y = -0.8 + 0.2 * i, 0.2 * math.sin(i * 2.3)
        if abs(abs(x) - 0.5) < 0.12:
            x += 0.16
        b.add(pad(0.26, 0.05, 0.03, 0.01), [STRAW3, STRAW2][i % 2], (x, y, 0.885), (0, 0, 35 * i), gradient=0)
    for x in (-0.75, 0, 0.75):
        b.add(box(0.3, 0.05, 0.05, 0), STRAW2, (x, -0.45, 0.4 + 0.1 * x), (0, 20 * x, 0), gradient=0)


@prop('thresher', '2-2, middle of the room', 2.4, 2, budget=700)
def thresher(b):
    b.add(box(1.9, 1.3, 0.72, 0.08), MINT2, (0, 0.1, 0.52))
    b.add(box(1.3, 0.9, 0.34, 0.08, (0.85, 0.8)), MINT, (-0.1, 0.2, 1.02))
    b.add(box(0.7, 0.5, 0.1, 0.03), BROWN, (-0.1, 0.2, 1.2))
    b.add(pad(0.54, 0.34, 0.03, 0.02), STRAW, (-0.1, 0.2, 1.245), gradient=0)
    for i in range(4):
        b.add(box(0.09, 1.36, 0.1, 0.02), CREAM, (-0.9 + 0.6 * i, 0.1, 0.87))
    for s in (-1, 1):
        with b.push((s * 1.08, 0.12, 0), (0, 0, 90)):
            wheel(b, 0, 0, 0.55, CREAM, BROWN2, 0.2)
    b.add(box(1.3, 0.34, 0.5, 0.06), BROWN2, (0, -0.58, 0.46), (16, 0, 0))
    b.add(blob(1.5, 0.8, 0.5, 0.7, 3), STRAW, (0, -0.95, 0.16))
    b.add(blob(1.0, 0.5, 0.3, 0.7, 2), STRAW3, (0.05, -0.92, 0.38))
    tufts(b, 0, -0.95, 0.53, 0.5, 0.22, 7, 0.1)


@prop('scarecrow', '2-2, outside the wall', budget=350)
def scarecrow(b):
    b.add(box(0.12, 0.12, 1.1, 0.02), BROWN, (0, 0, 0.55))
    b.add(box(1.25, 0.1, 0.1, 0.02), BROWN2, (0, 0, 1.02))
    b.add(box(0.56, 0.34, 0.6, 0.09, (0.86, 0.9)), CREAM, (0, 0, 0.86))
    for s in (-1, 1):
        b.add(box(0.36, 0.26, 0.24, 0.06), CREAM, (s * 0.4, 0, 1.03), (0, s * 8, 0))
        b.add(blob(0.2, 0.2, 0.16, 0.8, 2), STRAW, (s * 0.62, 0, 1.0))
    b.add(box(0.2, 0.06, 0.2, 0.02), PINK, (0.1, -0.17, 0.84), (0, 10, 0), gradient=0.3)
    b.add(blob(0.42, 0.4, 0.4, 0.85, 3), '#F2DDB0', (0, -0.02, 1.36))
    b.add(
        lathe([(0.4, 0), (0.42, 0.04), (0.24, 0.08), (0.2, 0.26), (0.001, 0.3)], 10),
        STRAW2,
        (0, 0.02, 1.46),
        (-10, 0, 0),
    )
    b.add(lathe([(0.25, 0), (0.245, 0.07)], 10, False), PINK, (0, 0.02, 1.54), (-10, 0, 0))


@prop('tea-hedge', '2-3, cover', 2, 0.85, budget=400)
def tea_hedge(b):
    b.add(box(1.98, 0.8, 0.56, 0.12), '#2A8F5E', (0, 0, 0.28))
    b.add(blob(2.02, 0.86, 0.6, 0.5, 4), '#37A268', (0, 0, 0.5))
    for i in range(10):  # light tips in three rows
        x, y = -0.84 + 0.187 * i, (-0.2, 0.04, 0.24)[i % 3]
        b.add(
            lathe([(0.13, 0), (0.11, 0.06), (0.001, 0.1)], 5, False),
            ['#9BE07E', '#7ED27A'][i % 2],
            (x, y, 0.775 - abs(y) * 0.1),
            gradient=0.3,
        )


@prop('terrace-kerb', '2-3, on the floor, no collider', budget=60)
def terrace_kerb(b):
    for i in range(3):
        b.add(pad(0.655, 0.3, 0.08, 0.03), [CREAM, '#FFF6E2', CREAM2][i], (-0.667 + 0.667 * i, 0, 0), gradient=0.2)


@prop('tea-house', '2-3, cover in the middle', 4, 2, budget=800)
def tea_house(b):
    b.add(box(3.7, 1.6, 0.7, 0.06), CREAM, (0, 0.1, 0.35))
    b.add(box(3.8, 1.7, 0.14, 0.04), BROWN2, (0, 0.1, 0.07))
    for s in (-1, 1):
        with b.push((0, 0.12 + s * 0.46, 0.9), (s * -17, 0, 0)):
            b.add(box(4.0, 1.02, 0.12, 0.04), MINT2)
            for i in (-1, 0, 1):
                b.add(pad(3.94, 0.24, 0.035, 0.03), MINT, (0, i * 0.32, 0.055), gradient=0)
    b.add(box(4.04, 0.22, 0.14, 0.05), DGREEN, (0, 0.12, 1.08))
    for s in (-1, 1):
        b.add(box(0.2, 0.3, 0.24, 0.05), DGREEN, (s * 1.98, 0.12, 1.1))
    b.add(box(3.2, 0.34, 0.1, 0.03), BROWN3, (0, -0.84, 0.62))
    b.add(box(2.8, 0.06, 0.34, 0.02), BROWN, (0, -0.71, 0.4))
    for i in range(6):  # a row of pink cups on the sill
        b.add(
            lathe([(0.06, 0), (0.11, 0.09), (0.115, 0.15), (0.085, 0.15), (0.07, 0.1), (0.001, 0.1)], 8, False),
            [PINK, '#FF86AC'][i % 2],
            (-1.3 + 0.52 * i, -0.9, 0.67),
        )


@prop('hive-box', '2-4, cover', 0.9, 0.85, budget=300)
def hive_box(b):
    b.add(box(0.86, 0.8, 0.38, 0.05), CREAM, (0, 0, 0.2))
    b.add(box(0.82, 0.76, 0.36, 0.05), '#FFF6E2', (0, 0, 0.57))
    b.add(box(0.9, 0.05, 0.05, 0.01), BROWN3, (0, -0.4, 0.39))
    b.add(box(0.94, 0.88, 0.13, 0.05), MINT2, (0, 0, 0.79))
    b.add(pad(0.72, 0.66, 0.03, 0.03), MINT, (0, 0, 0.85), gradient=0)
    b.add(box(0.36, 0.05, 0.07, 0.01), '#4A3350', (0, -0.41, 0.16), gradient=0)
    b.add(box(0.5, 0.14, 0.05, 0.015), BROWN2, (0, -0.44, 0.07))


@prop('honey-shelf', '2-4, cover', 2, 0.6, budget=600)
def honey_shelf(b):
    b.add(box(1.94, 0.14, 0.9, 0.03), BROWN, (0, 0.23, 0.45))
    for z in (0.06, 0.42):
        b.add(box(1.9, 0.56, 0.09, 0.02), BROWN2, (0, 0, z))
    for s in (-1, 1):
        b.add(box(0.1, 0.58, 0.84, 0.02), BROWN3, (s * 0.95, 0, 0.42))
    b.add(box(2.03, 0.34, 0.08, 0.02), BROWN3, (0, 0.12, 0.81))
    for i in range(5):  # jars under white lids, on the top board and the front one
        for y, z, c in ((0.13, 0.83, '#C98A3A'), (-0.14, 0.46, ['#B97A34', '#D09A4C'][i % 2])):
            b.add(lathe([(0.135, 0), (0.15, 0.14), (0.09, 0.2)], 8, False), c, (-0.72 + 0.36 * i, y, z), gradient=0.5)
            b.add(
                lathe([(0.1, 0), (0.095, 0.07), (0.001, 0.075)], 8, False),
                WHITE,
                (-0.72 + 0.36 * i, y, z + 0.18),
                gradient=0.3,
            )


@prop('flower-clump', '2-4, at the walls, no collider', budget=300)
def flower_clump(b):
    b.add(blob(0.74, 0.74, 0.2, 0.8, 2), GREEN, (0, 0, 0.05))
    for i in range(6):
        a = i * 1.05
        x, y = (0.27 * math.cos(a), 0.27 * math.sin(a)) if i < 5 else (0, 0)
        a = i * 1.257
        x, y = (0.26 * math.cos(a), 0.26 * math.sin(a)) if i < 5 else (0, 0)
        b.add(
            lathe([(0.07, 0), (0.155, 0.08), (0.06, 0.07), (0.001, 0.11)], 6, False),
            [PINK, WHITE, '#FF86AC'][i % 3],
            (x, y, 0.13 + 0.05 * (i == 5)),
            gradient=0.5,
        )


@prop('railing-post', '2-5, cover', 0.5, 0.5, budget=200)
def railing_post(b):
    b.add(box(0.5, 0.5, 0.16, 0.04), CREAM2, (0, 0, 0.08))
    b.add(box(0.42, 0.42, 0.62, 0.05), CREAM, (0, 0, 0.4))
    b.add(box(0.54, 0.54, 0.14, 0.05), MINT2, (0, 0, 0.72))
    b.add(pad(0.34, 0.34, 0.06, 0.05), MINT, (0, 0, 0.785), gradient=0)


@prop('flour-cart', '2-5, cover', 1.8, 1, budget=600)
def flour_cart(b):
    b.add(box(1.44, 0.76, 0.2, 0.04), BROWN, (-0.08, 0, 0.42))
    for s in (-1, 1):
        b.add(box(1.5, 0.1, 0.2, 0.03), BROWN2, (-0.08, s * 0.39, 0.55))
        wheel(b, -0.1, s * 0.46, 0.34, BROWN3, BROWN, 0.1)
        b.add(box(0.42, 0.09, 0.09, 0.02), BROWN3, (0.78, s * 0.26, 0.5))
    b.add(box(0.09, 0.62, 0.09, 0.02), BROWN3, (0.98, 0, 0.52))
    for x, y, r in ((-0.44, 0.18, 8), (0.3, 0.18, -8), (-0.46, -0.2, -6), (0.28, -0.2, 10)):
        sack(b, x, y, 0.5, 0.68, 0.42, 0.34, ['#FFFFFF', '#F4F0E6'][x > 0], None, r, False)
    for x, y in ((-0.44, 0.18), (0.3, 0.18), (-0.46, -0.2), (0.28, -0.2)):
        b.add(pad(0.1, 0.36, 0.02, 0.02), MINT2, (x, y, 0.835), gradient=0)
    b.add(pad(0.3, 0.3, 0.012, 0.05), WHITE, (0.6, -0.1, 0.5), (0, 0, 20), gradient=0)


@prop('water-wheel', '2-5, outside the left wall, half sunk in the brook', budget=800, ground=-2)
def water_wheel(b):
    R = 1.42
    b.node('Wheel', (0, 0, 0.0))
    for s in (-1, 1):
        b.add(
            lathe([(R - 0.22, -0.07), (R, -0.07), (R, 0.07), (R - 0.22, 0.07), (R - 0.22, -0.07)], 16, False),
            CREAM,
            (0, s * 0.36, 0),
            (90, 0, 0),
            gradient=0.4,
        )
    for i in range(8):
        a = 45 * i + 10
        with b.push((0, 0, 0), (0, a, 0)):
            b.add(box(0.1, 0.96, 0.5, 0.02), BROWN2, (0, 0, R - 0.14), gradient=0.4)
            b.add(box(0.12, 0.16, R - 0.2, 0), BROWN3, (0, -0.36, R * 0.5), gradient=0.4)
    b.add(cylinder(0.24, 1.0, None, 0.04, 8), BROWN, (0, 0, 0), (90, 0, 0), gradient=0.4)


@prop('wheel-house', '2-5, cover', 2, 1.6, budget=450)
def wheel_house(b):
    b.add(box(1.9, 1.5, 0.9, 0.07), CREAM, (0, 0, 0.45))
    b.add(box(2.0, 1.6, 0.14, 0.04), CREAM2, (0, 0, 0.07))
    b.add(box(2.06, 1.66, 0.2, 0.07), MINT2, (0, 0, 1.0))
    b.add(box(1.5, 1.1, 0.16, 0.07), MINT, (0, 0, 1.12))
    b.add(cylinder(0.2, 0.5, None, 0.03, 8), BROWN, (-1.0, 0, 0.55), (0, 90, 0))
    b.add(box(0.5, 0.07, 0.6, 0.03), BROWN2, (0.3, -0.75, 0.38))
    b.add(box(0.4, 0.08, 0.3, 0.03), PINK, (-0.4, -0.75, 0.52))


@prop('stone-block', '2-6, cover; the beam bounces off its sides', 1.4, 1.4, budget=250)
def stone_block(b):
    b.add(box(1.4, 1.4, 0.78, 0.05), CREAM, (0, 0, 0.39))
    for z in (0.28, 0.54):
        for a in range(4):
            with b.push(turn=(0, 0, 90 * a)):
                b.add(box(1.26, 0.01, 0.035, 0), '#CDBB92', (0, -0.701, z), gradient=0)
    b.add(box(1.4, 1.4, 0.14, 0.05), MINT2, (0, 0, 0.83))
    b.add(pad(1.1, 1.1, 0.035, 0.04), MINT, (0, 0, 0.89), gradient=0)
    b.add(pad(0.5, 0.5, 0.03, 0.03), CREAM, (0, 0, 0.925), (0, 0, 45), gradient=0)


@prop(
    'windmill',
    '2-6, outside the far wall; the sails turn',
    budget=900,
    roundness=1.0,
    clips={
        'Idle': dict(t=12.0, loop=1, keys=[('Sails', 'rotation', [(12 * i / 8, (0, 45 * i, 0)) for i in range(9)])])
    },
)
def windmill(b):
    b.add(lathe([(1.75, 0), (1.7, 0.4), (1.15, 4.3)], 12), CREAM)
    b.add(lathe([(1.85, 0), (1.85, 0.3), (1.7, 0.45)], 12, False), CREAM2)
    b.add(lathe([(1.42, -0.1), (1.4, 0.12), (1.0, 0.75), (0.45, 1.2), (0.001, 1.3)], 12), MINT2, (0, 0, 4.4))
    b.add(lathe([(1.32, 0), (1.3, 0.14)], 12, False), DGREEN, (0, 0, 4.28))
    b.add(box(0.9, 0.2, 1.3, 0.06), BROWN, (0, -1.6, 0.7), (-8, 0, 0))
    b.add(box(0.6, 0.16, 0.6, 0.05), PINK, (0, -1.36, 2.6), (-8, 0, 0))
    b.add(cylinder(0.26, 0.9, None, 0.05, 8), BROWN2, (0, -1.4, 4.75), (74, 0, 0))
    b.node('Sails', (0, -1.8, 4.85))
    with b.push((0, -1.8, 4.85)):  # four slow sails; leaning back a little, they face the camera
        for i in range(4):
            with b.push(turn=(0, 90 * i + 20, 0)):
                b.add(box(0.14, 0.12, 2.5, 0.03), BROWN, (0, 0, 1.25), gradient=0.3)
                for j in range(4):
                    b.add(
                        box(0.66, 0.07, 0.44, 0.02),
                        [PINK, WHITE][(i + j) % 2],
                        (0.36, 0.0, 0.72 + 0.48 * j),
                        gradient=0.3,
                    )
        b.add(cylinder(0.28, 0.3, None, 0.06, 8), BROWN3, turn=(90, 0, 0), gradient=0.3)


@prop('flour-sacks', '2-6, at the mill door', 1.2, 0.8, budget=350, taller=1.4)
def flour_sacks(b):
    for x, y, z, r in ((-0.28, 0.06, 0, 80), (0.3, 0.04, 0, 96), (0, -0.06, 0.25, 4)):
        b.add(blob(0.7, 0.54, 0.36, 0.5, 3, 0.88), WHITE, (x, y, z + 0.17), (0, 0, r))
        b.add(box(0.16, 0.5, 0.34, 0.05), GREEN, (x, y, z + 0.185), (0, 0, r))


@prop('tuft', 'on lawns, no collider')
def tuft(b):
    for i in range(7):
        x, y = 0.05 * i * math.cos(2.4 * i), 0.05 * i * math.sin(2.4 * i)
        blade = lathe([(0.07, 0), (0.001, 0.3 - 0.02 * i)], 3, False)
        b.add(blade, ['#6DBE4E', '#84CC58', '#5BB04C'][i % 3], (x, y, 0), (-100 * y, 100 * x, 0), gradient=0.5)
    for x, y, colour in ((0.24, -0.2, WHITE), (-0.26, -0.1, PINK), (0.05, 0.27, WHITE)):
        b.add(lathe([(0.09, 0.02), (0.08, 0.08), (0.001, 0.09)], 5, False), colour, (x, y, 0), gradient=0.3)


@prop('shore', 'where a bank meets the brook; 0 is the water', budget=90)
def shore(b):
    tongue = [(-1.6, 0.3), (-1.15, -0.35), (-0.55, -0.75), (0.1, -0.5), (0.65, -0.7), (1.2, -0.3), (1.6, 0.3)]
    b.add(([(x * 1.08, y - 0.22, 0.03) for x, y in tongue], [tuple(range(7))]), '#C4EEDD', gradient=0)
    b.add(([(x, y, 0.26) for x, y in tongue], [tuple(range(7))]), '#7CC656', gradient=0)
    for x, y, size, colour in ((-0.6, -0.68, 0.36, CREAM2), (0.62, -0.6, 0.3, CREAM), (1.25, -0.2, 0.22, CREAM2)):
        stone = lathe([(size, 0), (size * 0.85, size * 0.9), (0.001, size * 1.2)], 6, False, 0.8)
        b.add(stone, colour, (x, y, 0), (0, 0, 70 * x))
    for i in range(5):
        reed = lathe([(0.07, 0), (0.001, 0.85 - 0.09 * i)], 3, False)
        place = (0.02 + 0.09 * i, -0.62 - 0.05 * (i % 2), 0)
        b.add(reed, ['#4FA552', '#6DBE4E'][i % 2], place, (6, 9 * i - 16, 0), gradient=0.4)


@prop('lily-pads', 'on the brook', budget=60)
def lily_pads(b):
    for x, y, radius, turn in ((-0.35, 0.1, 0.34, 20), (0.25, -0.12, 0.26, 150), (0.3, 0.42, 0.2, 260)):
        rim = [math.radians(turn + 25 + 310 / 6 * i) for i in range(7)]
        leaf = [(x, y, 0.02)] + [(x + radius * math.cos(a), y + radius * math.sin(a), 0.02) for a in rim]
        b.add((leaf, [tuple(range(8))]), ['#5FB86A', '#74C877'][radius < 0.3], gradient=0)
    b.add(lathe([(0.05, 0.03), (0.14, 0.12), (0.001, 0.08)], 5, False), PINK, (-0.3, 0.02, 0), gradient=0.3)


@prop('wave', 'on the brook')
def wave(b):
    ripples(b, '#C4EEDD')


@prop('arena-sign', '2-6, flat on the floor in the middle, no collider', budget=200)
def arena_sign(b):
    disc(b, 3.2, 2.9, '#BFD67C', 0.012)
    for sail in range(4):
        with b.push(turn=(0, 0, 45 + 90 * sail)):
            b.add(sheet(0.16, 2.6, 0.02), '#BFD67C', (0, 1.3, 0), gradient=0)
            for part in range(3):
                b.add(sheet(0.72, 0.56, 0.014), '#DDE3A4', (0.48, 0.95 + 0.64 * part, 0), gradient=0)
    disc(b, 0.45, 0, '#CFDC8E', 0.026)
