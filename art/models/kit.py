"""The modular kit of three worlds on its 2 m grid, and the loot."""
import math
import random

from builder import GLOW, SHINE, Builder
from shapes import *

INK, GOLD, HEAL, RED = '#2B1838', '#FFC21F', '#35DB7B', '#E8274B'
WOOD, WOOD2 = '#D9924E', '#A8612F'

# Colours of each world. In what follows t is the world, k its colours, v a variant.
STYLES = {
    'meadows': dict(
        tile=['#F3E4B4', '#EBD9A4', '#F9EDC8'],
        grout='#C9BE82',
        out='#7CC656',
        wall='#F3E3C3',
        cap='#3FB268',
        cap2='#5FD07E',
        trim='#C98B5A',
        post='#F8EBD0',
        ball='#FF8FB0',
        gate='#9A5B33',
        accent='#CFDC8E',
        cover='#D98E62',
        covercap='#4CBF70',
        barrel='#C9793F',
        hoop='#5A3A66',
    ),
    'harbour': dict(
        tile=['#FBE6C2', '#F7DDB2', '#FDEDD0'],
        grout='#E0B27E',
        out='#E39A5C',
        wall='#A94A3B',
        cap='#D46C47',
        cap2='#EE9A6C',
        trim='#7C3546',
        post='#A44A3B',
        ball='#35D0C0',
        gate='#6B4A7A',
        accent='#EBC384',
        cover='#A8628C',
        covercap='#D79ABB',
        barrel='#2FAFA6',
        hoop='#5A3A66',
    ),
    'fair': dict(
        tile=['#7B83D6', '#747BCD', '#858DDF'],
        grout='#5D63B8',
        out='#3B3A80',
        wall='#43367F',
        cap='#5E4BB0',
        cap2='#7A63D6',
        trim='#FF6FC8',
        post='#3A2D70',
        ball='#FF6FC8',
        gate='#4F5A8C',
        accent='#666DC0',
        cover='#4E3596',
        covercap='#C2A6F6',
        barrel='#E9588F',
        hoop='#2B1838',
    ),
}


def green_diamonds(b):
    for s in (-1, 1):
        for u in (-1, 1):
            diamond = sheet(0.6, 0.6, 0.022)
            b.add(diamond, STYLES['meadows']['accent'], (s * 0.42, u * 0.42, 0), (0, 0, 45), gradient=0)


def turquoise_diamond(b):
    for a in range(4):
        with b.push(turn=(0, 0, 90 * a)):
            b.add(sheet(1.2, 0.11, 0.02), '#EDBE93', (0, 0.68, 0), gradient=0)
    b.add(sheet(0.66, 0.66, 0.022), '#A9D8C4', turn=(0, 0, 45), gradient=0)
    b.add(sheet(0.3, 0.3, 0.032), '#FDEDD0', turn=(0, 0, 45), gradient=0)


def grille(b):
    b.add(sheet(1.5, 1.5, 0.012), '#4A4E9E', gradient=0)
    for i in range(5):
        b.add(sheet(1.36, 0.14, 0.03), '#8C95EA', (0, -0.54 + 0.27 * i, 0.0), gradient=0)


def lawn(b, w, calm):
    """Lawn with tufts."""
    b.add(sheet(w, w, 0.012), '#9AD45B' if calm else '#A9DE68', gradient=0)
    for i in range(2 if calm else 5):
        x, y = random.uniform(-0.82, 0.82), random.uniform(-0.82, 0.82)
        for d in (-1, 0, 1):
            b.add(
                lathe([(0.06, 0), (0.001, 0.15)], 3, False),
                ['#93D155', '#9AD75C'][i % 2],
                (x + d * 0.08, y, 0),
                (0, d * 26, 0),
                gradient=0.35,
            )
    for i in range(0 if calm else 3):
        x, y = random.uniform(-0.8, 0.8), random.uniform(-0.8, 0.8)
        b.add(
            lathe([(0.085, 0), (0.07, 0.05), (0.001, 0.055)], 5, False),
            ['#FFFFFF', '#FF9FBE'][i % 2],
            (x, y, 0.02),
            gradient=0.3,
        )


def sand(b, w, calm):
    """Drifted sand with pebbles."""
    b.add(sheet(w, w, 0.012), '#F4CB92', gradient=0)
    for i in range(3 if calm else 4):
        b.add(
            sheet(1.15 - 0.12 * i, 0.08, 0.026),
            '#EBBB7E',
            (random.uniform(-0.3, 0.3), -0.6 + 0.4 * i, 0),
            (0, 0, 8),
            gradient=0,
        )
    for i in range(0 if calm else 3):
        b.add(
            box(0.2, 0.16, 0.12, 0, (0.6, 0.6)),
            '#D98A5F',
            (random.uniform(-0.8, 0.8), random.uniform(-0.8, 0.8), 0.04),
            (0, 0, 50 * i),
        )


def ring_plate(b, w, calm):
    """Ring plate."""
    b.add(sheet(w - 0.09, w - 0.09, 0), '#6A71C6', gradient=0)
    for s in (-1, 1):
        for i in range(5):
            b.add(sheet(0.2, 0.16, 0.018), '#A9B0F5', (-0.72 + 0.36 * i, s * 0.8, 0), gradient=0)
    b.add(lathe([(0.46, -0.01), (0.44, 0.02), (0.3, 0.02), (0.28, 0.004)], 12, False), '#959DF0', gradient=0)
    b.add(lathe([(0.29, 0.005), (0.001, 0.006)], 12, False), '#5A60B4', gradient=0)


PATTERNS = {'meadows': green_diamonds, 'harbour': turquoise_diamond, 'fair': grille}
SOFT_GROUNDS = {'meadows': lawn, 'harbour': sand, 'fair': ring_plate}


def tile(t, v=0, w=2.0):
    """0 to 2 plain, 3 pattern, 4 and 5 soft ground (5 is the calm one). The top lies at height 0, the joint colour belongs
    5 cm below."""
    b = Builder()
    random.seed(v + 5)
    if v < 4:
        b.add(sheet(w - 0.09, w - 0.09, 0), STYLES[t]['tile'][v % 3], gradient=0)
    if v == 3:
        PATTERNS[t](b)
    if v > 3:
        SOFT_GROUNDS[t](b, w, v == 5)
    return b


def hedge(b, k, L, h, w, v, n):
    """Hedge on a stone foot."""
    b.add(box(L, w + 0.1, 0.38, 0), k['wall'], (0, 0, 0.19))
    if h < 0.5:
        b.add(pad(L - 0.02, w, 0.1, 0.07, 0), '#35A565', (0, 0, 0.37), gradient=0)
        for i in range(7):
            b.add(
                lathe([(0.2, 0), (0.15, 0.07), (0.001, 0.1)], 6, False),
                [k['cap'], '#52C274', '#43B86C'][i % 3],
                (-0.83 + 0.277 * i, 0.16 * (-1) ** i, 0.44),
                (0, 0, 25 * i),
                gradient=0.3,
            )
        return
    b.add(box(L - 0.02, w, h - 0.26, 0, (1, 0.94)), '#2FA05C', (0, 0, 0.3 + (h - 0.26) / 2), foot='#1F7F56')
    n = max(2, round(L * 2))
    for i in range(n):  # tufts in two rows, staggered
        x = -L / 2 + (i + 0.5) * L / n
        u = 1 if (i + v) % 2 else -1
        s = min(1, L / n / 0.5)
        b.add(
            blob(0.58 * s, 0.56, 0.36, 0.85, 2),
            [k['cap'], k['cap2'], '#7DDD7E'][(i * 2 + v) % 3],
            (x, u * 0.15, h - 0.02 + 0.06 * ((i + v) % 2)),
            (0, 0, 20 * i),
        )
        b.add(
            lathe([(0.2 * s, -0.12), (0.24 * s, 0.02), (0.13 * s, 0.13), (0.001, 0.15)], 6, False),
            [k['cap2'], k['cap']][i % 2],
            (x + 0.05, -u * 0.2, h - 0.03),
        )
        if (i + v) % 2 == 0:
            b.add(
                lathe([(0.1, 0), (0.08, 0.07), (0.001, 0.075)], 5, False),
                ['#FF8FB0', '#FFFFFF'][(i // 2 + v) % 2],
                (x + 0.04, u * 0.1, h + 0.2),
                gradient=0.4,
            )


def stone_wall(b, k, L, h, w, v, n):
    """Stacked slabs."""
    if h < 0.5:
        b.add(box(L, w + 0.1, 0.34, 0), k['wall'], (0, 0, 0.17))  # no light through the joints
        for i in range(n):
            b.add(
                box(L / n - 0.02, w + 0.12, 0.4, 0.07),
                [k['cap'], '#DF7E55'][i % 2],
                (-L / 2 + (i + 0.5) * L / n, 0, 0.2),
            )
        return
    b.add(box(L, w + 0.12, 0.4, 0), k['trim'], (0, 0, 0.2))
    for i in range(n):
        b.add(box(L / n - 0.03, w, 0.5, 0), k['wall'], (-L / 2 + (i + 0.5) * L / n, 0, 0.6))
    for i in range(n):
        u = (i + v) % 3
        x = -L / 2 + (i + 0.5) * L / n
        b.add(
            box(L / n - 0.02, w + 0.12, 0.34 + 0.09 * u, 0.09),
            [k['cap'], '#DF7E55', '#C65F40'][u],
            (x, 0, h - 0.13 + 0.045 * u),
        )
        b.add(
            pad(L / n * 0.66, w * 0.56, 0.06, 0.035),
            [k['cap2'], '#F6AE80', '#E0835A'][u],
            (x, 0, h + 0.04 + 0.09 * u),
            gradient=0.4,
        )
    if v and L > 1.5:
        b.add(blob(0.36, 0.36, 0.24, 0.8, 2), '#2FB39A', (L * 0.2, 0.1, h + 0.2))
        b.add(lathe([(0.04, 0), (0.12, 0.05), (0.04, 0.08)], 6), '#FF7FA6', (L * 0.2, 0.1, h + 0.3))


def lit_wall(b, k, L, h, w, v, n):
    """Panels with a light on top."""
    b.add(box(L - 0.02, w, h, 0), k['wall'], (0, 0, h / 2))
    b.add(box(L, w + 0.12, 0.16, 0), '#2F2560', (0, 0, 0.1))
    b.add(box(L, w + 0.14, 0.2, 0.06), k['cap'], (0, 0, h))
    b.add(pad(L - 0.1, 0.17, 0.04, 0.02), k['trim'], (0, 0, h + 0.1), finish=GLOW, gradient=0)
    if h > 0.5:
        for i in range(n):
            x = -L / 2 + (i + 0.5) * L / n
            for s in (-1, 1):
                b.add(box(0.5 * min(1, L / n), 0.06, 0.34, 0), '#57479E', (x, s * w / 2, h * 0.5))
            if v:
                b.add(pad(0.3, 0.62, 0.025, 0.02), k['cap2'], (x, 0, h + 0.095), gradient=0)


WALLS = {'meadows': hedge, 'harbour': stone_wall, 'fair': lit_wall}


def wall(t, L=2.0, h=1.15, w=0.7, v=0):
    """Length, height, width and variant."""
    b = Builder()
    WALLS[t](b, STYLES[t], L, h, w, v, max(1, round(L)))
    return b


def pillar(t, h, w):
    k, b = STYLES[t], Builder()
    b.add(box(w + 0.1, w + 0.1, 0.3, 0.07), k['trim'] if t != 'fair' else '#2F2560', (0, 0, 0.15))
    b.add(box(w, w, h, 0.09), k['post'], (0, 0, h / 2))
    b.add(box(w + 0.16, w + 0.16, 0.2, 0.08), k['cap2'] if t != 'meadows' else '#FFFFFF', (0, 0, h))
    return k, b


def add_lantern(b, z):
    """Of paper, seen from above: a bright rim, an amber shoulder and a pale lid."""
    with b.push((0, 0, z)):
        b.add(cylinder(0.26, 0.1, None, 0.03, 8), '#A8612F', (0, 0, 0.03))
        body, shoulder = [(0.2, 0.05), (0.46, 0.2), (0.5, 0.36), (0.44, 0.5)], [(0.44, 0.5), (0.2, 0.66)]
        b.add(lathe(body, 12, False), '#FFE9B0', finish=GLOW, foot='#FF8F58')
        b.add(lathe(shoulder, 12, False), '#FFB45E', finish=GLOW, foot='#FFD58A')
        b.add(lathe([(0.23, 0), (0.2, 0.07), (0.001, 0.1)], 8, False), '#FFF3D6', (0, 0, 0.65), finish=GLOW, gradient=0)


def lantern():
    b = Builder()
    add_lantern(b, 0)
    return b


def lantern_post(t, h=1.5, w=0.92):
    _, b = pillar(t, h, w)
    add_lantern(b, h + 0.1)
    return b


def post(t, h=1.5, w=0.92):
    k, b = pillar(t, h, w)
    if t == 'meadows':
        b.add(blob(0.68, 0.68, 0.6, 0.8, 3), k['cap2'], (0, 0, h + 0.32))
        for a in range(5):
            b.add(
                lathe([(0.095, 0), (0.08, 0.07), (0.001, 0.09)], 5, False),
                k['ball'],
                (0.24 * math.cos(a * 1.25), 0.24 * math.sin(a * 1.25), h + 0.48 + 0.07 * (a % 2)),
            )
    elif t == 'harbour':
        b.add(lathe([(0.2, 0), (0.3, 0.18), (0.22, 0.42), (0.001, 0.56)], 6), k['ball'], (0, 0, h + 0.08))
    else:
        b.add(cylinder(0.27, 0.16, None, 0.03, 10), '#2F2560', (0, 0, h + 0.16))
        b.add(ball(0.25, 10, 6), k['ball'], (0, 0, h + 0.38), finish=GLOW)
    return b


def gate(t):
    """4.3 wide; leaves and lamps are nodes of their own"""
    k, b = STYLES[t], Builder()
    for s in (-1, 1):
        b.add(box(0.72, 0.95, 2.2, 0.1), k['post'], (s * 1.85, 0, 1.1))
        b.add(box(0.9, 1.12, 0.26, 0.08), k['cap2'] if t != 'meadows' else '#FFFFFF', (s * 1.85, 0, 2.22))
    b.add(box(4.3, 0.7, 0.42, 0.1), k['cap'], (0, 0, 2.42))
    SIGN = dict(at=(0, -0.33, 2.56), turn=(-48, 0, 0))  # leans back, so that the steep camera reads it
    with b.push(**SIGN):
        b.add(box(1.8, 0.16, 0.5, 0.04), INK)
    for s in (-1, 1):
        b.node('Leaf ' + 'LR'[s > 0], (s * 1.48, 0.1, 0))
        with b.push((s * 1.48, 0.1, 0)):
            b.add(box(1.42, 0.16, 1.5, 0.05), k['gate'], (-s * 0.72, 0, 0.82))
            for i in range(3):
                b.add(box(0.1, 0.2, 1.54, 0.03), mix(k['gate'], '#FFFFFF', 0.25), (-s * (0.25 + 0.47 * i), 0, 0.82))
            for z in (0.45, 1.2):
                b.add(box(1.44, 0.22, 0.14, 0.03), INK, (-s * 0.72, 0, z))
    for name, c in (('Lamps Shut', RED), ('Lamps Open', HEAL)):
        b.node(name)
        for s in (-1, 1):
            b.add(box(0.16, 0.06, 1.3, 0.03), c, (s * 1.85, -0.5, 1.1), finish=GLOW, gradient=0)
        with b.push(**SIGN):
            for i in (-1, 0, 1):  # bars (shut) or arrows (open)
                if c == HEAL:
                    b.add(
                        prism(
                            [(-0.19, -0.16), (0, 0.02), (0.19, -0.16), (0.19, 0.02), (0, 0.2), (-0.19, 0.02)],
                            0.08,
                            0.01,
                        ),
                        c,
                        (i * 0.52, -0.08, -0.02),
                        finish=GLOW,
                        gradient=0,
                    )
                else:
                    b.add(box(0.36, 0.08, 0.13, 0.02), c, (i * 0.52, -0.08, 0), finish=GLOW, gradient=0)
    return b


def crate(s=0.95):
    b = Builder()
    b.add(box(s - 0.04, s - 0.04, s - 0.04, 0.04), WOOD, (0, 0, s / 2))
    e = s / 2
    for x in (-1, 1):
        b.add(box(0.16, s + 0.03, 0.16, 0.03), WOOD2, (x * (e - 0.06), 0, s - 0.06))
        b.add(box(s - 0.2, 0.15, 0.15, 0.0), WOOD2, (0, x * (e - 0.06), s - 0.06))
        b.add(box(0.15, s + 0.02, 0.14, 0.0), WOOD2, (x * (e - 0.06), 0, 0.07))
        b.add(box(s - 0.2, 0.14, 0.14, 0.0), WOOD2, (0, x * (e - 0.06), 0.07))
        for y in (-1, 1):
            b.add(box(0.16, 0.16, s - 0.12, 0.0), WOOD2, (x * (e - 0.06), y * (e - 0.06), s / 2))
    b.add(pad(0.14, s * 1.02, 0.035, 0.02), WOOD2, (0, 0, s - 0.02), (0, 0, 45), gradient=0)
    return b


def barrel(t):
    k, b = STYLES[t], Builder()
    c = k['barrel']
    b.add(lathe([(0.36, 0), (0.46, 0.5), (0.4, 0.95), (0.36, 1.0), (0.33, 0.95), (0.001, 0.95)], 14, False), c)
    for z, r in ((0.22, 0.425), (0.79, 0.435)):
        b.add(
            lathe(
                [(r - 0.03, z - 0.06), (r + 0.022, z - 0.03), (r + 0.022, z + 0.03), (r - 0.03, z + 0.06)], 14, False
            ),
            k['hoop'],
        )
    for i in (-1, 0, 1):
        b.add(pad(0.62 - 0.2 * abs(i), 0.04, 0.015, 0.006), mix(c, INK, 0.3), (0, i * 0.17, 0.955), gradient=0)
    return b


def flower_trough(b, k, L):
    b.add(box(L, 0.82, 0.56, 0.09, (1.04, 1.06)), k['cover'], (0, 0, 0.28))
    b.add(box(L + 0.12, 0.94, 0.14, 0.05), '#FFFFFF', (0, 0, 0.55))
    n = 4
    for i in range(n):
        x = -L / 2 + 0.3 + i * (L - 0.6) / (n - 1)
        b.add(
            blob(0.7, 0.74, 0.4, 0.85, 2),
            k['covercap'] if i % 2 else k['cap'],
            (x, (-1) ** i * 0.05, 0.68),
            (0, 0, 30 * i),
        )
        b.add(
            lathe([(0.15, 0), (0.13, 0.08), (0.06, 0.08), (0.001, 0.11)], 6, False),
            ['#FF7FA6', '#FFFFFF', '#C58BFF'][i % 3],
            (x + 0.05, (-1) ** i * -0.14, 0.85),
            gradient=0.4,
        )


def slabs(b, k, L):
    b.add(box(L, 0.85, 0.45, 0.09), '#7C4270', (0, 0, 0.22))
    b.add(box(L * 0.62, 0.78, 0.36, 0.08), k['cover'], (-L * 0.17, 0.0, 0.6))
    b.add(box(L * 0.34, 0.74, 0.3, 0.08), '#BC7BA0', (L * 0.31, 0.02, 0.57))
    b.add(pad(L * 0.5, 0.54, 0.05, 0.03), k['covercap'], (-L * 0.17, 0, 0.78), gradient=0)
    b.add(pad(L * 0.24, 0.5, 0.04, 0.03), '#D093B2', (L * 0.31, 0, 0.72), gradient=0)
    b.add(pad(0.32, 0.32, 0.03, 0.01), '#35D0C0', (-L * 0.17, 0, 0.825), (0, 0, 45), gradient=0)
    b.add(box(L * 0.4, 0.05, 0.1, 0.01), '#35D0C0', (-L * 0.17, -0.4, 0.6))


def console(b, k, L):
    b.add(box(L, 0.84, 0.74, 0.1), k['cover'], (0, 0, 0.37))
    b.add(box(L + 0.08, 0.92, 0.14, 0.05), k['covercap'], (0, 0, 0.74))
    for s in (-1, 1):
        b.add(box(L - 0.3, 0.1, 0.1, 0.02), '#4FE6FF', (0, s * 0.4, 0.36), finish=GLOW, gradient=0)
        b.add(pad(0.11, 0.6, 0.035, 0.02), '#FF6FC8', (s * (L / 2 - 0.2), 0, 0.81), finish=GLOW, gradient=0)
    for i in range(4):
        b.add(pad(L * 0.56, 0.08, 0.03, 0.015), '#5B4BA6', (0, -0.24 + 0.16 * i, 0.81), gradient=0)


COVERS = {'meadows': flower_trough, 'harbour': slabs, 'fair': console}


def cover(t, L=2.0):
    """A knee-high block: stops bullets, never hides a character."""
    b = Builder()
    COVERS[t](b, STYLES[t], L)
    return b


def potted_tree(b):
    b.add(
        lathe([(0.26, 0), (0.38, 0.42), (0.42, 0.42), (0.42, 0.52), (0.33, 0.52), (0.001, 0.48)], 10, False), '#E2774F'
    )
    b.add(cylinder(0.07, 0.5, None, 0.01, 6), WOOD2, (0, 0, 0.7))
    b.add(blob(0.95, 0.95, 0.85, 0.8, 3), '#3FB268', (0, 0, 1.2))
    b.add(blob(0.62, 0.62, 0.5, 0.8, 3), '#7BDD8C', (0.1, -0.1, 1.48))
    for a in range(6):
        b.add(
            lathe([(0.085, 0), (0.07, 0.08), (0.001, 0.1)], 5, False),
            '#FF8FB0',
            (0.38 * math.cos(a * 1.05), 0.38 * math.sin(a * 1.05), 1.38 + 0.1 * (a % 3)),
        )


def bush(b):
    b.add(blob(1.0, 0.9, 0.72, 0.8, 3), '#3FB268', (0, 0, 0.34))
    b.add(blob(0.65, 0.6, 0.56, 0.8, 2), '#63D07E', (0.25, -0.1, 0.6))
    b.add(blob(0.5, 0.5, 0.48, 0.8, 2), '#7BDD8C', (-0.25, 0.1, 0.59))


def cactus(b):
    G = '#23A98B'
    b.tube([(0, 0, 0), (0, 0, 0.6), (0, 0, 1.25)], [0.24, 0.27, 0.2], G, 8)
    b.tube([(0, 0, 0.5), (0.42, 0, 0.55), (0.48, 0, 0.95)], [0.13, 0.14, 0.11], G, 7)
    b.tube([(0, 0, 0.7), (-0.38, 0, 0.74), (-0.42, 0, 1.1)], [0.12, 0.13, 0.1], G, 7)
    for p in ((0, 0, 1.42), (0.49, 0, 1.07), (-0.42, 0, 1.2)):
        b.add(lathe([(0.05, 0), (0.16, 0.06), (0.05, 0.09)], 6), '#FF7FA6', p)


def boulders(b):
    b.add(box(1.0, 0.85, 0.86, 0.16, (0.75, 0.75)), '#C9673F', (0, 0, 0.4), (0, 0, 15))
    b.add(pad(0.5, 0.4, 0.05, 0.06), '#E98A5B', (0, 0, 0.81), (0, 0, 15), gradient=0)
    b.add(box(0.6, 0.55, 0.55, 0.12, (0.75, 0.75)), '#E98A5B', (0.42, -0.3, 0.26), (0, 0, 48))


def crystals(b):
    for x, y, h, r, c in (
        (0, 0, 1.25, 0.26, '#FF6FC8'),
        (0.3, 0.06, 0.8, 0.2, '#FF9BDD'),
        (-0.28, 0.08, 0.9, 0.19, '#C45BFF'),
        (0.05, -0.28, 0.6, 0.17, '#FF9BDD'),
    ):
        b.add(
            lathe([(r * 0.7, 0), (r, h * 0.65), (0.001, h)], 6),
            c,
            (x, y, 0),
            (-y * 40, x * 50, 0),
            foot=mix(c, '#4A2FA0', 0.45),
        )
    b.add(lathe([(0.55, 0), (0.5, 0.12), (0.001, 0.16)], 8), '#2F2560')


def lamp_stub(b):
    b.add(box(0.9, 0.9, 0.5, 0.1), '#4F5A8C', (0, 0, 0.25))
    b.add(cylinder(0.32, 0.4, None, 0.05, 12), '#7C8BC9', (0, 0, 0.6))
    b.add(cylinder(0.23, 0.06, None, 0.01, 12), '#FF9BDD', (0, 0, 0.81), finish=GLOW, gradient=0)


PLANTS = {'meadows': (potted_tree, bush), 'harbour': (cactus, boulders), 'fair': (crystals, lamp_stub)}


def plant(t, v=0):
    b = Builder()
    PLANTS[t][v](b)
    return b


def cloud():
    b = Builder()
    for x, y, s, c in (
        (0, 0, 1.5, '#6562B4'),
        (1.0, 0.15, 1.05, '#5A57A8'),
        (-1.0, 0.1, 1.1, '#5A57A8'),
        (0.4, -0.5, 0.9, '#7A78C8'),
        (-0.5, 0.5, 1.0, '#6562B4'),
    ):
        b.add(blob(s, s * 0.85, s * 0.55, 0.9, 3 if s > 1 else 2), c, (x, y, s * 0.2))
    return b


# loot
def chest(kind=0):
    b = Builder()
    c, m, d = [(WOOD, GOLD, WOOD2), ('#8A4FE0', '#FFFFFF', '#5E2FB0')][kind]
    b.add(box(1.05, 0.72, 0.46, 0.05), c, (0, 0, 0.25), foot=d)
    b.add(box(1.1, 0.77, 0.1, 0.03), m, (0, 0, 0.45), finish=SHINE)
    for s in (-1, 1):
        b.add(box(0.14, 0.79, 0.48, 0.03), m, (s * 0.42, 0, 0.245), finish=SHINE)
    b.node('Lid', (0, 0.36, 0.5))
    with b.push((0, 0, 0.5)):
        pts = [(-0.36 * math.cos(math.pi * i / 6), 0.36 * math.sin(math.pi * i / 6) * 0.95) for i in range(7)]
        with b.push(turn=(0, 0, 90)):
            b.add(prism(pts, 1.04, 0.03), c, foot=d)
            for s in (-1, 1):
                b.add(
                    prism([(x * 1.07, z * 1.1 - 0.018) for x, z in pts], 0.15, 0.02), m, (0, s * 0.42, 0), finish=SHINE
                )
    b.add(box(0.26, 0.1, 0.28, 0.04), m, (0, -0.39, 0.48), finish=SHINE)
    b.add(box(0.07, 0.05, 0.11, 0.01), INK, (0, -0.445, 0.47))
    b.node('Light')
    b.add(pad(0.92, 0.6, 0.02, 0.01), '#FFF0A0', (0, 0, 0.5), finish=GLOW, gradient=0)
    b.add(pad(0.62, 0.34, 0.02, 0.1), '#FFFDE8', (0, 0, 0.52), finish=GLOW, gradient=0)
    return b


def coin():
    b = Builder()
    b.add(cylinder(0.23, 0.085, None, 0.025, 12), '#FFA91F', turn=(90, 0, 0), finish=SHINE)
    b.add(lathe([(0.165, -0.055), (0.165, 0.055)], 10), '#FFE066', turn=(90, 0, 0), finish=SHINE)
    for s in (-1, 1):
        b.add(([(x, s * 0.058, z) for x, z in star(4, 0.12, 0.05)], [list(range(8))[::s]]), '#FFA91F', gradient=0)
    return b


def diamond():
    b = Builder()
    b.add(lathe([(0.001, -0.3), (0.27, 0.04), (0.17, 0.2), (0.001, 0.2)], 6), '#3FD8FF', finish=SHINE, foot='#7A5BFF')
    b.add(lathe([(0.15, 0.195), (0.12, 0.225), (0.001, 0.225)], 6), '#D6FBFF', finish=GLOW)
    return b


def heal():
    b = Builder()
    p = []
    for i in range(16):
        a = 2 * math.pi * i / 16
        p.append(
            (
                0.0195 * 16 * math.sin(a) ** 3,
                0.0195 * (13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(4 * a)),
            )
        )
    b.add(prism(p, 0.2, 0.035), HEAL, finish=SHINE)
    b.add(box(0.23, 0.26, 0.08, 0.0), '#FFFFFF', (0, 0, -0.01), finish=GLOW, gradient=0)
    b.add(box(0.08, 0.265, 0.23, 0.0), '#FFFFFF', (0, 0, -0.01), finish=GLOW, gradient=0)
    return b


def card():
    """weapon card: one node for each quality; the gun itself hangs in the node Visuals"""
    b = Builder()
    for q in range(5):
        b.node(f'Quality {q + 1}')
        b.add(box(0.74, 0.08, 0.96, 0.05), '#FFFFFF', gradient=0.4)
        b.add(box(0.62, 0.1, 0.84, 0.04), QUALITIES[q] if q else '#AEB8CF', gradient=0.5)
        b.add(
            box(0.52, 0.12, 0.5, 0.03),
            mix(QUALITIES[q], '#FFFFFF', 0.72) if q else '#E9EEF5',
            (0, 0, 0.09),
            gradient=0.3,
        )
        for i in range(q + 1):
            b.add(
                box(0.08, 0.12, 0.08, 0),
                '#FFFFFF',
                ((i - q / 2) * 0.105, 0, -0.29),
                (0, 45, 0),
                finish=GLOW,
                gradient=0,
            )
    return b


def parcel():
    b = Builder()
    b.add(box(0.56, 0.42, 0.42, 0.04), '#D2A06A')
    b.add(box(0.13, 0.45, 0.45, 0.02), '#2E8BE0')
    b.add(box(0.59, 0.12, 0.45, 0.02), '#2E8BE0')
    for s in (-1, 1):
        b.add(blob(0.2, 0.14, 0.12, 0.7, 2), '#5FB4FF', (s * 0.11, -0.02, 0.25), (0, s * -24, 0))
    b.add(pad(0.16, 0.12, 0.02, 0.01), '#FFF8E6', (0.17, -0.215, -0.1), (90, 0, 0), gradient=0)
    return b


# Materials, told apart by their outline; as large as a coin.
MET, BR = '#B9C0DA', '#C98B4A'


def spring(b):
    pts = [(0.15 * math.cos(a * 1.05), 0.15 * math.sin(a * 1.05), -0.2 + 0.0205 * a) for a in range(19)]
    b.tube(pts, [0.042] * 19, '#8FB4E8', 4)
    for z in (-0.23, 0.23):
        b.add(cylinder(0.2, 0.07, None, 0.015, 10), '#5B6FA8', (0, 0, z))


def cog(b, kind):
    n, c, d = (8, '#7FA6C9', '#DDEBFA') if kind == 'fine-cog' else (5, '#B07BE8', '#F0E0FF')
    p = []
    for i in range(n):
        for o, r in ((-0.32, 0.2), (-0.2, 0.29), (0.2, 0.29), (0.32, 0.2)) if n == 8 else ((-0.5, 0.15), (0, 0.32)):
            a = 2 * math.pi * (i + o) / n
            p.append((r * math.sin(a), r * math.cos(a)))
    b.add(prism(p, 0.12, 0.02), c, finish=SHINE)
    b.add(lathe([(0.12, -0.08), (0.12, 0.08)], 8), d, turn=(90, 0, 0))
    b.add(lathe([(0.055, -0.085), (0.055, 0.085)], 6), INK, turn=(90, 0, 0), gradient=0)


def parts(b):
    """Small tool box with a screw nut on the lid."""
    b.add(box(0.5, 0.34, 0.26, 0.04), '#4F86C6', (0, 0, -0.08))
    b.add(box(0.54, 0.38, 0.1, 0.03), '#E9EEF5', (0, 0, 0.08))
    b.add(
        prism([(0.15 * math.cos(i * math.pi / 3), 0.15 * math.sin(i * math.pi / 3)) for i in range(6)], 0.08, 0.015),
        MET,
        (0, -0.01, 0.2),
        (24, 0, 0),
        finish=SHINE,
    )
    b.add(cylinder(0.06, 0.1, None, 0, 8), INK, (0, -0.01, 0.2), (114, 0, 0), gradient=0)


def sailcloth(b):
    with b.push(turn=(0, -24, 0)):
        b.add(cylinder(0.16, 0.58, None, 0.02, 10), '#FFF1D8', turn=(0, 90, 0))
        b.add(cylinder(0.09, 0.62, None, 0.01, 8), '#D9A878', turn=(0, 90, 0), gradient=0.4)
        for s in (-1, 1):
            b.add(cylinder(0.172, 0.09, None, 0.01, 10), '#4FA8D8', (s * 0.15, 0, 0), (0, 90, 0))


def brass_sheet(b):
    for i in range(3):
        b.add(
            box(0.5, 0.08, 0.34, 0.02),
            [BR, '#DDA869', BR][i],
            (0.04 * i - 0.04, -0.07 * i + 0.07, 0.05 * i - 0.05),
            (0, 6 * i - 6, 0),
            finish=SHINE,
        )
    for x in (-1, 1):
        b.add(cylinder(0.03, 0.04, None, 0, 6), '#8A5A2C', (x * 0.18 + 0.04, -0.12, 0.13), (90, 0, 0))


def glow_glass(b):
    b.add(
        lathe([(0.001, -0.24), (0.16, -0.16), (0.22, 0.04), (0.1, 0.2), (0.001, 0.24)], 6),
        '#9CF0D8',
        finish=SHINE,
        foot='#3FA8A0',
    )
    b.add(lathe([(0.001, -0.1), (0.06, 0), (0.001, 0.1)], 4), '#FFFFFF', (-0.06, -0.19, 0.05), finish=GLOW)


def ribbon(b):
    for s in (-1, 1):
        b.add(blob(0.28, 0.14, 0.22, 0.6, 2, 0.8), '#F27BB5', (s * 0.17, 0, 0.06), (0, s * 20, 0))
        b.add(box(0.11, 0.06, 0.3, 0.01), '#D95A9A', (s * 0.09, 0.02, -0.16), (0, s * -22, 0))
    b.add(blob(0.15, 0.19, 0.16, 0.7, 2), '#FFB3D6', (0, 0, 0.03))


def odds_and_ends(b):
    b.add(
        lathe(
            [(0.001, -0.2), (0.15, -0.2), (0.24, -0.08), (0.2, 0.1), (0.09, 0.17), (0.13, 0.25), (0.001, 0.2)], 9, False
        ),
        '#A98BC0',
    )
    b.add(torus(0.1, 0.03, 10, 4), '#F3E3C3', (0, 0, 0.165))
    b.add(pad(0.16, 0.16, 0.03, 0.01), '#F3E3C3', (0, -0.225, -0.03), (84, 0, 0), gradient=0)


def ticket(b):
    p = [
        (-0.3, -0.17),
        (0.3, -0.17),
        (0.3, -0.06),
        (0.25, 0),
        (0.3, 0.06),
        (0.3, 0.17),
        (-0.3, 0.17),
        (-0.3, 0.06),
        (-0.25, 0),
        (-0.3, -0.06),
    ]
    b.add(prism(p, 0.07, 0.01), '#7FC4F2', turn=(0, -12, 0))
    b.add(box(0.3, 0.09, 0.2, 0.01), '#FFFFFF', (0, 0, 0), (0, -12, 0), gradient=0)
    b.add(prism(star(5, 0.08, 0.036), 0.11, 0.005), '#3B6FC0', turn=(0, -12, 0), gradient=0)


ITEMS = {
    'spring': spring,
    'fine-cog': lambda b: cog(b, 'fine-cog'),
    'star-gear': lambda b: cog(b, 'star-gear'),
    'parts': parts,
    'sailcloth': sailcloth,
    'brass-sheet': brass_sheet,
    'glow-glass': glow_glass,
    'ribbon': ribbon,
    'odds-and-ends': odds_and_ends,
    'ticket': ticket,
}


def item(kind):
    b = Builder()
    ITEMS[kind](b)
    return b
