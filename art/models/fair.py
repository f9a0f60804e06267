"""Cloudtop Fair: props of the levels 3-1 to 3-6."""
import math

from builder import GLOW, MATT
from props import disc, props, rose
from shapes import *

# What stands around is darker than the floor and has a pale top: the floor is violet too.
VIO, VIO2, VIO3, DARK, DARK2 = '#4E3596', '#C2A6F6', '#DDCBFF', '#3D2B78', '#2B2058'
CYAN, PINK, PINK2, CREAM, CREAM2 = (
    '#4FE6FF',
    '#FF6FC8',
    '#FF9BDD',
    '#FFEFCB',
    '#EBD3B8',
)  # cream is warm here, as the light is violet
PLUM, GLASS, GLASS2 = '#3B2450', '#C3BDF5', '#DAD6FF'
PROPS, prop = props()


@prop('turnstile', '3-1, cover; two in a row make a lane', 1.6, 0.6, budget=400)
def turnstile(b):
    b.add(box(1.0, 0.6, 0.74, 0.07), VIO, (-0.3, 0, 0.37))
    b.add(box(1.06, 0.64, 0.13, 0.04), VIO2, (-0.3, 0, 0.76))
    b.add(pad(0.5, 0.32, 0.03, 0.02), DARK, (-0.38, 0, 0.82), gradient=0)
    b.add(
        prism(
            [(-0.14, -0.08), (0.04, -0.08), (0.04, -0.15), (0.17, 0), (0.04, 0.15), (0.04, 0.08), (-0.14, 0.08)],
            0.03,
            0.005,
        ),
        CYAN,
        (-0.38, 0, 0.86),
        (90, 0, 90),
        finish=GLOW,
        gradient=0,
    )
    b.add(cylinder(0.16, 0.2, None, 0.03, 8), DARK2, (0.28, 0, 0.6), (0, 90, 0))
    for a in (0, 120, 240):
        with b.push((0.34, 0, 0.6), (a + 30, 0, 0)):
            b.add(box(0.11, 0.11, 0.52, 0.02), CYAN, (0.12, 0, 0.2), (0, 42, 0), finish=GLOW, gradient=0)
    b.add(box(0.2, 0.6, 0.2, 0.04), DARK, (0.7, 0, 0.1))
    b.add(box(0.16, 0.2, 0.62, 0.04), VIO, (0.7, 0, 0.4))
    b.add(box(0.22, 0.26, 0.1, 0.03), VIO2, (0.7, 0, 0.74))


@prop('balloon-stand', '3-1, cover', 0.9, 0.9, budget=500)
def balloon_stand(b):
    b.add(lathe([(0.3, 0), (0.42, 0.36), (0.45, 0.36), (0.45, 0.46), (0.34, 0.46), (0.001, 0.42)], 10, False), VIO2)
    b.add(lathe([(0.385, 0.1), (0.41, 0.2)], 10, False), CYAN, gradient=0, finish=GLOW, scale=(1.02, 1.02, 1))
    for i, c in enumerate((PINK, '#6FDDF5', CREAM, '#FF8FD2', CREAM, '#6FDDF5', PINK)):
        a = i * 1.047
        r = 0 if i == 6 else 0.27
        z = 0.78 if i == 6 else 0.6 + 0.05 * (i % 2)
        b.add(
            blob(0.36, 0.36, 0.38, 0.95, 3 if i == 6 else 2),
            c,
            (r * math.cos(a), r * math.sin(a), z),
            (0, 0, 20 * i),
            gradient=0.7,
        )
        b.add(
            pad(0.07, 0.1, 0.012, 0.01),
            '#FFFFFF',
            (r * math.cos(a) - 0.06, r * math.sin(a) - 0.04, z + 0.175),
            (0, -14, 24),
            gradient=0,
        )


def moon(b, r=0.6, d=0.24):
    """a crescent that lies on its back"""
    p = [(r * math.cos(a), r * math.sin(a)) for a in [math.radians(50 + 26 * i) for i in range(11)]]
    q = [
        (r * 0.38 + r * 0.8 * math.cos(a), r * 0.8 * math.sin(a))
        for a in [math.radians(282 - 25.5 * i) for i in range(9)]
    ]
    b.add(prism(p + q, d, 0.04), CREAM, turn=(-90, 0, 0), gradient=0.4)


@prop('parade-float', '3-1, cover', 3, 1.6, budget=600, taller=1.35)
def parade_float(b):
    b.add(box(2.9, 1.5, 0.34, 0.1), VIO, (0, 0, 0.36))
    b.add(box(3.0, 1.6, 0.12, 0.05), VIO2, (0, 0, 0.54))
    b.add(box(2.6, 1.3, 0.2, 0.04), DARK2, (0, 0, 0.1))
    for s in (-1, 1):
        b.add(box(2.9, 0.06, 0.09, 0.015), CYAN, (0, s * 0.78, 0.4), finish=GLOW, gradient=0)
        b.add(box(0.06, 1.4, 0.09, 0.015), CYAN, (s * 1.48, 0, 0.4), finish=GLOW, gradient=0)
        for x in (-0.9, 0.9):
            b.add(cylinder(0.2, 0.12, None, 0.03, 8), PLUM, (x, s * 0.72, 0.2), (90, 0, 0))
    b.add(pad(2.6, 1.24, 0.03, 0.03), '#6F5DC4', (0, 0, 0.595), gradient=0)
    with b.push((-0.25, 0, 0.74), (0, 0, 12)):
        moon(b, 0.62, 0.26)
    for x, y, r in ((0.62, 0.3, 0.16), (0.95, -0.2, 0.2), (1.1, 0.32, 0.12), (0.35, -0.1, 0.1)):
        b.add(prism(star(4, r, r * 0.42), 0.1, 0.01), PINK2, (x, y, 0.67), (-90, 0, 20), gradient=0)


def horse(b, col=CREAM, mane=PINK):
    """fat toy horse, read from above: thick neck, long nose, mane, saddle; runs towards +x"""
    b.add(blob(0.74, 0.42, 0.38, 0.6, 2), col, (0, 0, 0.46), gradient=0.5)
    b.add(box(0.28, 0.28, 0.5, 0.07, (0.8, 0.85)), col, (0.36, 0, 0.72), (0, 26, 0), gradient=0.4)
    b.add(box(0.5, 0.26, 0.24, 0.07, (0.9, 0.9)), col, (0.6, 0, 0.93), (0, 22, 0), gradient=0.3)
    b.add(box(0.46, 0.13, 0.13, 0.03), mane, (0.3, 0, 0.92), (0, 58, 0), gradient=0.2)
    b.add(box(0.36, 0.17, 0.14, 0.04), mane, (-0.48, 0, 0.5), (0, -38, 0), gradient=0.2)
    b.add(box(0.3, 0.46, 0.12, 0.04), '#6F5DC4', (-0.04, 0, 0.63), gradient=0.2)
    b.add(box(0.12, 0.48, 0.08, 0.0), mane, (-0.04, 0, 0.67), gradient=0.1)
    for s in (-1, 1):
        b.add(box(0.09, 0.08, 0.14, 0), col, (0.46, s * 0.09, 1.07), gradient=0.2)
    for x in (-0.26, 0.24):
        b.add(box(0.14, 0.34, 0.34, 0, (1, 1)), col, (x, 0, 0.2), (0, 24 if x > 0 else -24, 0), gradient=0.6)


@prop(
    'carousel',
    '3-2, cover in the middle',
    colliders=[(0, 0, 4.6, 1.91, 1.2, turn) for turn in (0, 45, 90, 135)],
    budget=2400,
    roundness=1.2,
)
def carousel(b):
    b.add(lathe([(2.5, 0), (2.5, 0.2), (2.42, 0.26), (2.3, 0.26)], 28, False), DARK)
    b.add(lathe([(2.34, 0.25), (2.3, 0.3), (0.001, 0.3)], 28, False), VIO2, gradient=0)
    for i in range(6):  # pale wedges tell that it turns
        a0, a1 = math.radians(60 * i), math.radians(60 * i + 30)
        V = [
            (0.7 * math.cos(a0), 0.7 * math.sin(a0), 0.312),
            (2.2 * math.cos(a0), 2.2 * math.sin(a0), 0.312),
            (2.2 * math.cos((a0 + a1) / 2), 2.2 * math.sin((a0 + a1) / 2), 0.312),
            (2.2 * math.cos(a1), 2.2 * math.sin(a1), 0.312),
            (0.7 * math.cos(a1), 0.7 * math.sin(a1), 0.312),
        ]
        b.add((V, [[0, 1, 2, 3, 4]]), VIO3, gradient=0)
    for i in range(18):
        a = math.pi * i / 9
        b.add(
            lathe([(0.1, 0), (0.08, 0.09), (0.001, 0.11)], 6, False),
            PINK if i % 2 else PINK2,
            (2.4 * math.cos(a), 2.4 * math.sin(a), 0.24),
            finish=GLOW,
            gradient=0,
        )
    b.add(lathe([(0.72, 0.28), (0.66, 0.7), (0.5, 0.8), (0.5, 0.95), (0.3, 1.06), (0.001, 1.1)], 12, False), VIO)
    b.add(lathe([(0.7, 0.44), (0.7, 0.56)], 12, False), CYAN, finish=GLOW, gradient=0, scale=(1.01, 1.01, 1))
    b.add(lathe([(0.34, 0), (0.3, 0.05), (0.001, 0.06)], 8, False), PINK2, (0, 0, 1.06), gradient=0)
    for i in range(6):
        a = 60 * i + 15
        with b.push(
            (1.56 * math.cos(math.radians(a)), 1.56 * math.sin(math.radians(a)), 0.28 - 0.04 * (i % 2)),
            (0, 0, a - 90),
            1.12,
        ):
            horse(b, CREAM, (PINK, '#62D8F0')[i % 2])


@prop(
    'swing-mast',
    '3-2, cover in the middle',
    colliders=[(0, 0, 1.6, 0.66, 1.2, turn) for turn in (0, 45, 90, 135)],
    budget=650,
)
def swing_mast(b):
    b.add(
        lathe(
            [(0.8, 0), (0.8, 0.16), (0.66, 0.24), (0.6, 1.0), (0.7, 1.06), (0.7, 1.16), (0.6, 1.2), (0.001, 1.2)],
            14,
            False,
        ),
        VIO,
    )
    for z, r in ((0.36, 0.65), (0.6, 0.63), (0.84, 0.615)):
        b.add(
            lathe([(r - 0.02, -0.06), (r + 0.03, -0.03), (r + 0.03, 0.03), (r - 0.02, 0.06)], 14, False),
            CYAN,
            (0, 0, z),
            finish=GLOW,
            gradient=0,
        )
    b.add(lathe([(0.56, 0), (0.54, 0.035), (0.001, 0.04)], 14, False), VIO2, (0, 0, 1.195), gradient=0)
    b.add(
        lathe([(0.4, 0.02), (0.38, 0.06), (0.26, 0.06), (0.24, 0.02)], 14, False),
        CYAN,
        (0, 0, 1.2),
        finish=GLOW,
        gradient=0,
    )
    for i in range(6):
        a = i * 60
        with b.push(turn=(0, 0, a)):
            b.add(box(0.2, 0.14, 0.1, 0.02), VIO2, (0.7, 0, 0.16), gradient=0.4)


@prop('organ-pipes', '3-2, cover', 1.8, 0.85, budget=500)
def organ_pipes(b):
    b.add(box(1.8, 0.85, 0.3, 0.06), DARK, (0, 0, 0.15))
    b.add(box(1.7, 0.5, 0.2, 0.05), VIO, (0, 0.12, 0.36))
    b.add(box(1.4, 0.24, 0.08, 0.02), CREAM, (0, -0.26, 0.33), gradient=0.3)
    for i in range(5):
        b.add(pad(0.06, 0.18, 0.03, 0.01), PLUM, (-0.5 + 0.25 * i, -0.26, 0.37), gradient=0)
    for i in range(7):
        h = 1.1 - 0.12 * abs(i - 3)
        b.add(
            lathe([(0.115, 0.3), (0.125, h), (0.085, h), (0.08, h - 0.08), (0.001, h - 0.08)], 8, False),
            VIO3,
            (-0.72 + 0.24 * i, 0.14 - 0.02 * abs(i - 3), 0),
            gradient=0.8,
        )
        b.add(
            box(0.13, 0.05, 0.09, 0.0),
            CYAN,
            (-0.72 + 0.24 * i, 0.01 - 0.02 * abs(i - 3), h - 0.26),
            finish=GLOW,
            gradient=0,
        )
        b.add(
            lathe([(0.08, 0), (0.001, 0.01)], 8, False),
            CYAN,
            (-0.72 + 0.24 * i, 0.14 - 0.02 * abs(i - 3), h - 0.05),
            finish=GLOW,
            gradient=0,
        )


@prop('mirror-pillar', '3-3, cover', 0.6, 0.6, budget=200)
def mirror_pillar(b):
    b.add(box(0.6, 0.6, 0.16, 0.04), DARK, (0, 0, 0.08))
    b.add(box(0.56, 0.56, 0.07, 0.02), CYAN, (0, 0, 0.19), finish=GLOW, gradient=0)
    b.add(box(0.5, 0.5, 0.86, 0.05), GLASS, (0, 0, 0.64), foot='#8F86DC')
    for s in (-1, 1):
        b.add(
            prism([(-0.2, -0.34), (-0.06, -0.34), (0.2, 0.3), (0.06, 0.3)], 0.01, 0.001),
            '#FFFFFF',
            (0, s * 0.252, 0.66),
            gradient=0,
        )
    b.add(pad(0.4, 0.4, 0.02, 0.02), GLASS2, (0, 0, 1.07), gradient=0)
    b.add(pad(0.11, 0.5, 0.02, 0.005), '#FFFFFF', (0, 0, 1.085), (0, 0, -32), gradient=0)


@prop('mirror-wall', '3-3, cover', 2, 0.5, budget=350)
def mirror_wall(b):
    b.add(box(2, 0.5, 0.16, 0.04), DARK, (0, 0, 0.08))
    b.add(box(1.8, 0.3, 0.86, 0.03), GLASS, (0, 0, 0.58), foot='#8F86DC')
    for s in (-1, 1):
        b.add(box(0.16, 0.46, 1.02, 0.05), VIO, (s * 0.92, 0, 0.54))
        b.add(box(0.2, 0.5, 0.1, 0.03), VIO2, (s * 0.92, 0, 1.05))
    b.add(box(1.9, 0.42, 0.12, 0.04), VIO2, (0, 0, 1.03))
    b.add(pad(1.6, 0.2, 0.02, 0.02), GLASS2, (0, 0, 1.085), gradient=0)
    for x in (-0.4, 0.35):
        for s in (-1, 1):
            b.add(
                prism([(-0.24, -0.34), (-0.06, -0.34), (0.24, 0.34), (0.06, 0.34)], 0.01, 0.001),
                '#FFFFFF',
                (x, s * 0.152, 0.58),
                gradient=0,
            )
        b.add(pad(0.12, 0.22, 0.03, 0.005), '#FFFFFF', (x, 0, 1.085), (0, 0, -32), gradient=0)


@prop('laughing-moon', '3-3, on the far wall beside the gate', budget=500)
def laughing_moon(b):
    with b.push((0, 0.06, 0.74), (-30, 0, 0)):  # leans back to show its face
        b.add(cylinder(0.7, 0.26, None, 0.07, 18), CREAM, turn=(90, 0, 0), gradient=0.4)
        for s in (-1, 1):
            b.add(cylinder(0.13, 0.04, None, 0.01, 8), PINK2, (s * 0.4, -0.14, -0.12), (90, 0, 0), gradient=0)
            b.tube(
                [
                    (s * 0.25 + 0.13 * math.cos(a), -0.14, 0.13 + 0.1 * math.sin(a))
                    for a in [math.pi * i / 5 for i in range(6)]
                ],
                [0.03] * 6,
                PLUM,
                4,
                gradient=0,
            )
        V = [(0.3 * math.cos(math.pi * (1 + i / 8)), 0.26 * math.sin(math.pi * (1 + i / 8)) - 0.14) for i in range(9)]
        b.add(prism(V, 0.05, 0.01), PLUM, (0, -0.13, 0), gradient=0)
        b.add(prism([(x * 0.55, z * 0.45 - 0.19) for x, z in V], 0.05, 0.005), PINK, (0, -0.145, 0), gradient=0)
        b.add(blob(0.15, 0.14, 0.14, 0.9, 2), '#FFE3C0', (0, -0.16, -0.02), gradient=0.4)
    b.add(box(0.9, 0.3, 0.14, 0.04), VIO, (0, 0.04, 0.07))


def car(b, c, c2):
    b.add(
        lathe([(0.6, 0.08), (0.74, 0.12), (0.78, 0.24), (0.74, 0.36), (0.6, 0.4)], 16, False), PLUM, scale=(1, 0.72, 1)
    )
    b.add(
        lathe([(0.64, 0.3), (0.62, 0.46), (0.5, 0.56), (0.36, 0.58), (0.33, 0.44), (0.001, 0.42)], 16, False),
        c,
        scale=(1, 0.74, 1),
    )
    b.add(pad(0.36, 0.32, 0.03, 0.03), CREAM, (-0.1, 0, 0.43), gradient=0)
    b.add(box(0.14, 0.5, 0.34, 0.05), CREAM, (-0.34, 0, 0.56), (0, -12, 0))
    b.add(pad(0.24, 0.12, 0.03, 0.02), c2, (0.5, 0, 0.54), (0, 14, 0), gradient=0)
    b.add(torus(0.1, 0.028, 8, 4), PLUM, (0.2, 0, 0.6), (0, -50, 0), gradient=0)
    b.add(box(0.05, 0.05, 0.3, 0), VIO3, (-0.44, 0, 0.74), gradient=0)
    b.add(box(0.2, 0.05, 0.07, 0.01), CYAN if c2 == CREAM else PINK, (-0.5, 0, 0.88), finish=GLOW, gradient=0)


@prop('bumper-car-pink', '3-4, cover', 1.5, 1.1, budget=450, taller=1.4)
def bumper_car_pink(b):
    car(b, '#F767BE', CREAM)


@prop('bumper-car-cyan', '3-4, cover', 1.5, 1.1, budget=450, taller=1.4)
def bumper_car_cyan(b):
    car(b, '#45CBE6', '#FFFFFF')


@prop('control-booth', '3-4, cover in the middle', 2, 2, budget=800)
def control_booth(b):
    for a in range(4):
        L = 2.0 if a % 2 == 0 else 0.88
        with b.push(turn=(0, 0, 90 * a)):
            b.add(box(L - 0.06, 0.46, 0.84, 0.05), VIO, (0, -0.74, 0.42))
            b.add(box(L, 0.56, 0.12, 0.04), VIO2, (0, -0.72, 0.88))
            b.add(box(1.5, 0.05, 0.09, 0.01), CYAN, (0, -0.98, 0.5), finish=GLOW, gradient=0)
            b.add(pad(0.8, 0.3, 0.02, 0.02), DARK, (0, -0.72, 0.94), gradient=0)
            for i in (-1, 0, 1):
                b.add(box(0.07, 0.07, 0.18, 0), CREAM2, (i * 0.25, -0.72, 1.02), (18 * i + 6, 0, 0), gradient=0)
                b.add(
                    lathe([(0.07, 0), (0.075, 0.06), (0.001, 0.1)], 6),
                    CREAM,
                    (i * 0.25, -0.72 - 0.03 * i, 1.08),
                    gradient=0.3,
                )
    b.add(pad(1.1, 1.1, 0.1, 0.02), DARK2, gradient=0)
    b.add(cylinder(0.22, 0.4, None, 0.04, 8), PINK, (0, 0, 0.3))


@prop('tyre-stack', '3-4, at the walls', 0.9, 0.9, budget=480)
def tyre_stack(b):
    for i in range(3):
        b.add(
            lathe(
                [(0.22, 0.0), (0.36, -0.02), (0.45, 0.06), (0.45, 0.2), (0.36, 0.27), (0.24, 0.25), (0.21, 0.1)],
                12,
                False,
            ),
            [PLUM, '#4A2F62', PLUM][i],
            (0.02 * (i - 1), 0.03 * (i % 2), 0.27 * i),
            gradient=0.7,
        )
    b.add(lathe([(0.41, 0), (0.35, 0.035), (0.29, 0.035), (0.27, 0)], 12, False), PINK, (0.02, 0, 0.79), gradient=0)
    for z in (0.13, 0.4, 0.67):
        b.add(
            lathe([(0.445, -0.035), (0.465, 0), (0.445, 0.035)], 12, False),
            PINK,
            (0.02 * round(z * 3 - 1), 0.03 * (z == 0.4), z),
            gradient=0,
        )


@prop('queue-fence', '3-5, people go round it, shots pass over', 2, 0.15, height=0.3, budget=300)
def queue_fence(b):
    for x in (-0.9, 0, 0.9):
        b.add(
            lathe(
                [(0.2, 0), (0.18, 0.06), (0.09, 0.08), (0.085, 0.36), (0.14, 0.38), (0.12, 0.46), (0.001, 0.48)],
                8,
                False,
            ),
            VIO2,
            (x, 0, 0),
        )
        b.add(pad(0.13, 0.13, 0.03, 0.01), PINK2, (x, 0, 0.465), (0, 0, 45), finish=GLOW, gradient=0)
    for s in (-1, 1):
        b.tube(
            [(s * 0.06, 0, 0.37), (s * 0.25, 0, 0.3), (s * 0.45, 0, 0.27), (s * 0.65, 0, 0.3), (s * 0.84, 0, 0.37)],
            [0.06] * 5,
            '#43D2EE',
            5,
            gradient=0.2,
        )


def gondola(b, c, c2):
    b.add(lathe([(0.3, 0), (0.58, 0.1), (0.74, 0.4), (0.74, 0.56)], 14, False), c, scale=(1, 0.76, 1))
    b.add(
        lathe(
            [(0.74, 0.5), (0.8, 0.56), (0.78, 0.64), (0.64, 0.64), (0.62, 0.4), (0.5, 0.22), (0.001, 0.22)], 14, False
        ),
        CREAM,
        scale=(1, 0.76, 1),
        gradient=0.5,
    )
    b.add(pad(1.0, 0.7, 0.03, 0.1), c2, (0, 0, 0.215), gradient=0)
    for s in (-1, 1):
        b.add(box(0.2, 0.56, 0.16, 0.03), c2, (s * 0.42, 0, 0.36))
        b.add(box(0.07, 0.09, 0.34, 0), VIO3, (s * 0.7, 0, 0.72), (0, -s * 20, 0), gradient=0)
    b.add(box(1.3, 0.1, 0.08, 0.03), VIO3, (0, 0, 0.87), gradient=0)
    b.add(cylinder(0.12, 0.14, None, 0.03, 8), VIO2, (0, 0, 0.88), gradient=0)


@prop('gondola-pink', '3-5, cover', 1.6, 1.2, budget=400, taller=1.25)
def gondola_pink(b):
    gondola(b, '#F767BE', '#D24C9F')


@prop('gondola-cyan', '3-5, cover', 1.6, 1.2, budget=400, taller=1.25)
def gondola_cyan(b):
    gondola(b, '#45CBE6', '#2F9DBE')


@prop('wheel-support', '3-5, cover', 1, 1, budget=300)
def wheel_support(b):
    b.add(box(1, 1, 0.22, 0.05), DARK, (0, 0, 0.11))
    for s in (-1, 1):
        for u in (-1, 1):
            b.add(box(0.2, 0.2, 0.95, 0.03), VIO2, (s * 0.26, u * 0.26, 0.6), (u * 14, -s * 14, 0))
    b.add(box(0.62, 0.62, 0.2, 0.05), VIO, (0, 0, 1.0))
    b.add(pad(0.4, 0.4, 0.04, 0.04), VIO3, (0, 0, 1.095), gradient=0)
    b.add(box(0.86, 0.86, 0.06, 0.0), CYAN, (0, 0, 0.24), finish=GLOW, gradient=0)
    b.add(box(0.76, 0.76, 0.1, 0.02), VIO, (0, 0, 0.25))


@prop(
    'big-wheel',
    '3-5, outside the far wall; the ring turns',
    budget=1600,
    roundness=1.0,
    clips={'Idle': dict(t=24.0, loop=1, keys=[('Ring', 'rotation', [(24 * i / 8, (0, 45 * i, 0)) for i in range(9)])])},
)
def big_wheel(b):
    for s in (-1, 1):
        for u in (-1, 1):
            b.add(box(0.26, 0.2, 4.3, 0.04), DARK, (s * 0.95, u * 0.42, 2.05), (0, -s * 25, 0))
    b.node('Ring', (0, 0, 4))
    with b.push((0, 0, 4)):
        for s in (-1, 1):
            b.add(
                lathe([(3.35, -0.09), (3.7, -0.09), (3.7, 0.09), (3.35, 0.09), (3.35, -0.09)], 24, False),
                VIO,
                (0, s * 0.28, 0),
                (90, 0, 0),
                gradient=0.3,
            )
        b.add(cylinder(0.5, 0.9, None, 0.08, 10), VIO2, turn=(90, 0, 0), gradient=0.3)
        b.add(cylinder(0.3, 1.0, None, 0.05, 8), PINK, turn=(90, 0, 0), finish=GLOW, gradient=0)
        for i in range(8):
            with b.push(turn=(0, 45 * i, 0)):
                b.add(box(0.14, 0.3, 3.2, 0), '#6F5DC4', (0, 0, 1.8), gradient=0.2)
                b.add(blob(0.62, 0.7, 0.56, 0.8, 2), ['#F767BE', '#45CBE6'][i % 2], (0, 0, 3.66), gradient=0.3)
        for i in range(16):
            a = math.pi * (i + 0.5) / 8
            b.add(
                box(0.2, 0.12, 0.2, 0),
                [PINK2, CYAN][i % 2],
                (3.52 * math.sin(a), -0.4, 3.52 * math.cos(a)),
                (0, 45, 0),
                finish=GLOW,
                gradient=0,
            )


@prop('speaker-box', '3-6, cover', 1.3, 0.9, budget=250)
def speaker_box(b):
    b.add(box(1.3, 0.9, 0.8, 0.07), VIO, (0, 0, 0.42))
    b.add(box(1.36, 0.96, 0.14, 0.05), VIO2, (0, 0, 0.8))
    b.add(pad(0.7, 0.6, 0.03, 0.02), DARK2, (0, 0, 0.865), gradient=0)
    for i in range(4):
        b.add(pad(0.6, 0.07, 0.02, 0.01), VIO3, (0, -0.2 + 0.133 * i, 0.9), gradient=0)
    b.add(box(1.0, 0.05, 0.4, 0.02), DARK2, (0, -0.45, 0.42))
    b.add(box(1.1, 0.06, 0.08, 0.01), CYAN, (0, -0.46, 0.12), finish=GLOW, gradient=0)
    for s in (-1, 1):
        b.add(pad(0.09, 0.7, 0.03, 0.01), CYAN, (s * 0.52, 0, 0.865), finish=GLOW, gradient=0)


@prop('rocket-rack', '3-6, outside the side walls', budget=500)
def rocket_rack(b):
    for z in (0.2, 0.72):
        b.add(box(2, 0.5, 0.12, 0.03), VIO if z < 0.5 else VIO2, (0, 0, z), gradient=0.5)
    for s in (-1, 1):
        b.add(box(0.12, 0.6, 0.9, 0.03), DARK, (s * 0.96, 0, 0.45))
    for i in range(5):
        with b.push((-0.72 + 0.36 * i, 0, 0.1), (-8, 0, 0)):
            b.add(lathe([(0.1, 0), (0.125, 0.1), (0.125, 0.9)], 8, False), CREAM)
            b.add(lathe([(0.15, 0.88), (0.13, 0.96), (0.001, 1.3)], 8, False), [PINK, PINK2][i % 2], gradient=0.4)
            b.add(lathe([(0.13, 0.42), (0.13, 0.54)], 8, False), '#62D8F0', scale=(1.03, 1.03, 1), gradient=0)


@prop('stage-lamp', '3-6, on the posts', budget=250)
def stage_lamp(b):
    b.add(box(0.5, 0.4, 0.1, 0.03), DARK2, (0, 0, 0.05))
    for s in (-1, 1):
        b.add(box(0.08, 0.16, 0.46, 0.02), VIO2, (s * 0.28, 0.04, 0.28))
    with b.push((0, 0, 0.46), (-50, 0, 0)):
        b.add(lathe([(0.18, -0.26), (0.26, -0.1), (0.3, 0.26), (0.24, 0.26), (0.23, 0.2)], 10), VIO, turn=(90, 0, 0))
        b.add(
            lathe([(0.235, 0), (0.001, 0.01)], 10, False), '#8FF1FF', (0, -0.21, 0), (90, 0, 0), finish=GLOW, gradient=0
        )


@prop('floor-side', 'floor along walls')
def floor_side(b):
    b.add(sheet(1.91, 1.91, 0), '#5A5FB6', gradient=0)
    b.add(sheet(1.58, 1.58, 0.008), '#666CC4', gradient=0)


@prop('arena-sign', '3-6, flat on the floor in the middle, no collider', budget=200)
def arena_sign(b):
    disc(b, 3.0, 2.75, '#4A4E9E', 0.012)
    disc(b, 2.5, 0, '#666CC4', 0.012)
    rose(b, 5, 2.4, 1.5, ('#959DF0', '#7F87E2'), 0.018)
    for i in range(10):
        with b.push(turn=(0, 0, 36 * i)):
            b.add(sheet(0.18, 0.18, 0.018), [PINK, CYAN][i % 2], (0, 2.87, 0), (0, 0, 45), finish=GLOW, gradient=0)
