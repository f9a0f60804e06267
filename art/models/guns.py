"""Eight weapons and the things enemies hold. Muzzle to -y, grip at the origin."""
import math

from builder import GLOW, MATT, SHINE
from shapes import *

DK, MD, PALE, LT = '#3B3256', '#6F6796', '#8C84B4', '#F6F2FF'
MIDDLE = {
    'pistol': -0.2,
    'smg': -0.2,
    'shotgun': -0.15,
    'minigun': -0.3,
    'sniper': -0.33,
    'lava': -0.18,
    'tesla': -0.26,
    'grenade': -0.14,
}


def rod(b, r, y0, y1, z, colour, x=0, r2=None, corners=10, finish=MATT, bevel=0.015):
    """a cylinder along the barrel, from y0 back to y1 front"""
    b.add(cylinder(r, abs(y1 - y0), r2, bevel, corners), colour, (x, (y0 + y1) / 2, z), (90, 0, 0), finish=finish)


def studs(b, q, y, z, step=0.062):
    b.add(box(0.08, 0.05 + q * step, 0.03, 0.008), DK, (0, y - q * step / 2, z - 0.006))
    for i in range(q + 1):
        b.add(box(0.056, 0.036, 0.034, 0.008), '#FFFFFF', (0, y - i * step, z), finish=GLOW, line=0.6)


# The guns: q is the quality, c its colour, c2 a darker one.


def pistol(b, q, c, c2):
    b.add(box(0.17, 0.54, 0.17, 0.035), c, (0, -0.2, 0.13), finish=SHINE)
    b.add(box(0.182, 0.13, 0.06, 0.01), c2, (0, -0.02, 0.14))
    b.add(box(0.14, 0.42, 0.07, 0.02), DK, (0, -0.16, 0.02))
    b.add(box(0.14, 0.16, 0.27, 0.035, (1, 1), (0, 0.0)), DK, (0, 0.05, -0.1), (-14, 0, 0))
    b.add(box(0.15, 0.17, 0.05, 0.015), c, (0, 0.085, -0.24), (-14, 0, 0))
    b.add(torus(0.055, 0.016, 10, 5), DK, (0, -0.1, -0.05), (0, 90, 0))
    rod(b, 0.055, -0.44, -0.5, 0.13, DK)
    studs(b, q, -0.1, 0.222)


def smg(b, q, c, c2):
    b.add(box(0.17, 0.5, 0.2, 0.035), c, (0, -0.16, 0.12), finish=SHINE)
    b.add(box(0.14, 0.2, 0.14, 0.03), DK, (0, -0.5, 0.12))
    rod(b, 0.062, -0.56, -0.72, 0.13, MD, corners=8)
    rod(b, 0.045, -0.7, -0.76, 0.13, DK, corners=8)
    b.add(box(0.13, 0.15, 0.25, 0.03), DK, (0, 0.04, -0.08), (-14, 0, 0))
    b.add(box(0.1, 0.14, 0.22, 0.02), c2, (0, -0.28, -0.06), (-10, 0, 0))
    b.add(box(0.1, 0.14, 0.22, 0.02), c, (0, -0.335, -0.23), (-24, 0, 0))
    b.add(box(0.09, 0.24, 0.06, 0.02), DK, (0, 0.2, 0.16))
    b.add(box(0.12, 0.06, 0.22, 0.025), DK, (0, 0.32, 0.11))
    studs(b, q, -0.04, 0.232)


def shotgun(b, q, c, c2):
    for s in (-1, 1):
        rod(b, 0.072, -0.1, -0.82, 0.14, MD, x=0.068 * s)
        rod(b, 0.088, -0.74, -0.84, 0.14, DK, x=0.068 * s)
    b.add(box(0.25, 0.26, 0.2, 0.04), DK, (0, -0.02, 0.11))
    b.add(box(0.27, 0.3, 0.17, 0.05), c, (0, -0.48, 0.08), finish=SHINE)
    for i in range(3):
        b.add(box(0.285, 0.03, 0.12, 0.008), c2, (0, -0.4 - i * 0.08, 0.07))
    b.add(box(0.17, 0.46, 0.2, 0.05, (1, 1)), c, (0, 0.3, 0.03), (-14, 0, 0), finish=SHINE)
    b.add(box(0.18, 0.07, 0.24, 0.02), DK, (0, 0.53, -0.03), (-14, 0, 0))
    b.add(torus(0.055, 0.018, 10, 5), DK, (0, 0.03, -0.03), (0, 90, 0))
    studs(b, q, 0.06, 0.225, 0.05)


def minigun(b, q, c, c2):
    b.add(box(0.32, 0.4, 0.32, 0.07), c, (0, 0.06, 0.1), finish=SHINE)
    rod(b, 0.19, -0.12, -0.22, 0.1, DK, corners=12)
    rod(b, 0.18, -0.5, -0.57, 0.1, c, corners=12, finish=SHINE)
    b.add(cylinder(0.17, 0.17, None, 0.03, 12), c2, (0.24, 0.08, 0.02), (0, 90, 0))
    b.add(cylinder(0.1, 0.2, None, 0.03, 10), LT, (0.24, 0.08, 0.02), (0, 90, 0))
    b.add(box(0.07, 0.34, 0.06, 0.02), DK, (0, -0.02, 0.36))
    b.add(box(0.07, 0.06, 0.13, 0.01), DK, (0, 0.12, 0.3))
    b.add(box(0.07, 0.06, 0.13, 0.01), DK, (0, -0.14, 0.3))
    b.add(box(0.12, 0.14, 0.24, 0.03), DK, (0, 0.2, -0.14), (-14, 0, 0))
    studs(b, q, 0.1, 0.4, 0.05)


def minigun_barrel(b):
    """It turns about its own middle."""
    for i in range(6):
        a = i * math.pi / 3
        rod(b, 0.052, -0.2, -0.87, 0.115 * math.sin(a), MD if i % 2 else PALE, x=0.115 * math.cos(a), corners=6)
    rod(b, 0.15, -0.74, -0.8, 0, DK, corners=12)


def sniper(b, q, c, c2):
    b.add(box(0.15, 0.5, 0.17, 0.035), c, (0, -0.1, 0.1), finish=SHINE)
    rod(b, 0.045, -0.3, -1.12, 0.12, MD, corners=8)
    rod(b, 0.075, -1.06, -1.26, 0.12, DK, corners=8)
    b.add(box(0.12, 0.3, 0.1, 0.025), DK, (0, -0.46, 0.08))
    b.add(box(0.11, 0.4, 0.12, 0.03), c, (0, 0.32, 0.07), (-7, 0, 0), finish=SHINE)
    b.add(box(0.13, 0.1, 0.27, 0.03), DK, (0, 0.54, 0.02))
    b.add(box(0.11, 0.13, 0.22, 0.03), DK, (0, 0.08, -0.07), (-14, 0, 0))
    b.add(box(0.09, 0.13, 0.14, 0.02), c2, (0, -0.14, -0.03))
    rod(b, 0.065, 0.08, -0.22, 0.3, DK, corners=10)
    rod(b, 0.09, -0.2, -0.32, 0.3, DK, corners=10)
    rod(b, 0.075, -0.31, -0.335, 0.3, '#6CF0FF', corners=10, finish=GLOW, bevel=0.004)
    rod(b, 0.08, 0.06, 0.13, 0.3, DK, corners=10)
    b.add(box(0.05, 0.08, 0.08, 0.01), DK, (0, -0.07, 0.22))
    b.limb((0.03, -0.68, 0.08), (0.17, -0.74, -0.2), 0.022, 0.022, DK, 6, mirrored=True)
    studs(b, q, 0.24, 0.15, 0.056)


def lava(b, q, c, c2):
    b.add(box(0.24, 0.44, 0.2, 0.05), c, (0, 0, 0.08), finish=SHINE)
    rod(b, 0.085, -0.2, -0.5, 0.1, DK)
    b.add(
        lathe([(0.08, 0), (0.19, 0.2), (0.19, 0.25), (0.14, 0.25), (0.1, 0.14)], 12, False),
        c,
        (0, -0.48, 0.1),
        (90, 0, 0),
        finish=SHINE,
    )
    rod(b, 0.135, -0.6, -0.68, 0.1, '#FF7A1A', corners=12, finish=GLOW)
    b.add(
        lathe([(0.001, -0.17), (0.12, -0.13), (0.155, 0), (0.12, 0.13), (0.001, 0.17)], 12),
        '#FF5A12',
        (0, -0.02, 0.31),
        (90, 0, 0),
        finish=GLOW,
        foot='#FFD23A',
    )
    for y in (-0.15, 0.11):
        b.add(torus(0.135, 0.026, 14, 5), DK, (0, y, 0.31), (90, 0, 0))
    b.add(box(0.05, 0.3, 0.035, 0.01), c, (0, -0.02, 0.475), finish=SHINE)
    b.tube([(0.1, 0.1, 0.26), (0.17, -0.12, 0.2), (0.1, -0.34, 0.12)], [0.028] * 3, DK, 6)
    b.add(box(0.12, 0.14, 0.24, 0.03), DK, (0, 0.12, -0.12), (-14, 0, 0))
    b.add(box(0.14, 0.2, 0.14, 0.04), DK, (0, 0.3, 0.08))
    b.add(box(0.11, 0.1, 0.16, 0.03), c2, (0, -0.3, -0.03))
    studs(b, q, 0.1, 0.495, 0.052)


def tesla(b, q, c, c2):
    b.add(box(0.22, 0.46, 0.22, 0.06), c, (0, 0.04, 0.1), finish=SHINE)
    rod(b, 0.06, -0.18, -0.62, 0.1, LT, corners=8)
    for i, r in enumerate((0.155, 0.135, 0.115)):
        b.add(torus(r, 0.036, 14, 6), c, (0, -0.27 - i * 0.12, 0.1), (90, 0, 0), finish=SHINE)
    b.add(ball(0.11, 10, 6), '#63F3FF', (0, -0.72, 0.1), finish=GLOW)
    for a in (90, 210, 330):
        x, z = math.cos(math.radians(a)), math.sin(math.radians(a))
        b.tube(
            [(x * 0.07, -0.54, 0.1 + z * 0.07), (x * 0.19, -0.66, 0.1 + z * 0.19), (x * 0.15, -0.84, 0.1 + z * 0.15)],
            [0.03, 0.034, 0.014],
            DK,
            6,
        )
    b.add(cylinder(0.075, 0.2, None, 0.02, 10), '#63F3FF', (0, 0.05, 0.26), (90, 0, 0), finish=GLOW)
    b.add(box(0.19, 0.06, 0.1, 0.02), DK, (0, -0.06, 0.25))
    b.add(box(0.19, 0.06, 0.1, 0.02), DK, (0, 0.16, 0.25))
    b.add(box(0.12, 0.14, 0.24, 0.03), DK, (0, 0.1, -0.11), (-14, 0, 0))
    b.add(box(0.15, 0.14, 0.18, 0.04), DK, (0, 0.31, 0.1))
    studs(b, q, 0.14, 0.345, 0.05)


def grenade(b, q, c, c2):
    rod(b, 0.2, 0.1, -0.2, 0.1, c, corners=12, finish=SHINE, bevel=0.035)
    for i in range(6):
        a = i * math.pi / 3 + 0.52
        rod(b, 0.055, -0.19, -0.225, 0.1 + 0.12 * math.sin(a), DK, x=0.12 * math.cos(a), corners=8, bevel=0.005)
    rod(b, 0.115, -0.2, -0.62, 0.14, DK, corners=12)
    rod(b, 0.145, -0.56, -0.72, 0.14, c, corners=12, finish=SHINE, bevel=0.03)
    rod(b, 0.1, -0.7, -0.728, 0.14, '#241630', corners=12, bevel=0.002)
    b.add(box(0.12, 0.3, 0.1, 0.03), MD, (0, 0.22, 0.12))
    b.add(box(0.15, 0.1, 0.27, 0.035), DK, (0, 0.41, 0.06))
    b.add(box(0.12, 0.14, 0.24, 0.03), DK, (0, 0.13, -0.12), (-14, 0, 0))
    b.add(box(0.11, 0.12, 0.2, 0.03), c2, (0, -0.42, -0.05))
    b.add(box(0.06, 0.22, 0.05, 0.012), LT, (0, -0.06, 0.315))
    studs(b, q, 0.03, 0.35, 0.05)


GUNS = {
    'pistol': pistol,
    'smg': smg,
    'shotgun': shotgun,
    'minigun': minigun,
    'sniper': sniper,
    'lava': lava,
    'tesla': tesla,
    'grenade': grenade,
}
KINDS = list(GUNS)


def gun(b, kind, q=0, colour=None):
    colour = colour or QUALITIES[q]
    GUNS[kind](b, q, colour, mix(colour, '#2B1838', 0.38))


def bat(b):
    b.add(
        lathe(
            [
                (0.05, -0.05),
                (0.05, 0),
                (0.034, 0.03),
                (0.034, 0.25),
                (0.085, 0.62),
                (0.1, 0.84),
                (0.07, 0.92),
                (0.001, 0.94),
            ],
            10,
        ),
        '#D89A55',
        turn=(90, 0, 0),
    )
    rod(b, 0.044, -0.02, -0.2, 0, '#E8274B', corners=8, bevel=0.004)
    b.add(lathe([(0.094, 0.6), (0.103, 0.7)], 10, False), '#E8274B', turn=(90, 0, 0))


def bomb(b, r=0.2, fuse=True, skull=False):
    b.add(ball(r, 12, 8), '#3B3256')
    b.add(lathe([(r * 1.012, -r * 0.17), (r * 1.02, 0), (r * 1.012, r * 0.17)], 12, False), '#E8274B')
    b.add(cylinder(r * 0.34, r * 0.3, None, 0.01, 8), '#6F6796', (0, 0, r * 1.02))
    if fuse:
        b.tube([(0, 0, r * 1.1), (r * 0.12, 0, r * 1.4), (r * 0.42, 0, r * 1.55)], [r * 0.08] * 3, '#F6F2FF', 6)
        b.add(ball(r * 0.2, 8, 5), '#FFC21F', (r * 0.48, 0, r * 1.6), finish=GLOW)
