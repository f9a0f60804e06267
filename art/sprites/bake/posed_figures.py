"""The hero and his enemies in fixed poses, rounder than in the game, for the large pictures."""
import math

import guns
from builder import GLOW, Builder
from mathutils import Vector
from shapes import *
from studio import make_mesh, place

INK, EYE, RED = '#2B1838', '#FFE45C', '#E8274B'
CREAM = '#FFF1D8'


def eyes_good(b, x, y, z, r=0.085, turn=0):
    b.add(ball(r, 10, 6), INK, (x, y, z), (0, 0, turn), (1, 0.45, 1.35), mirrored=True, gradient=0)
    for s in (-1, 1):
        b.add(ball(r * 0.36, 6, 4), '#FFFFFF', (x * s - r * 0.28, y - r * 0.42, z + r * 0.55), finish=GLOW)


def eyes_bad(b, x, y, z, r=0.1, brow=INK, turn=0, tilt=22, col=EYE):
    b.add(ball(r, 10, 6), col, (x, y, z), (0, 0, turn), (1.1, 0.4, 1), mirrored=True, finish=GLOW)
    b.add(
        ball(r * 0.48, 8, 5),
        INK,
        (x * 0.86, y - r * 0.3, z - r * 0.1),
        (0, 0, turn),
        (1, 0.4, 1.2),
        mirrored=True,
        gradient=0,
    )
    b.add(
        box(r * 2.7, r * 0.9, r * 0.72, r * 0.15),
        brow,
        (x, y - r * 0.12, z + r * 0.82),
        (0, -tilt, turn),
        mirrored=True,
    )


def person(
    b,
    fur,
    coat,
    pants,
    boots,
    hands,
    w=1.0,
    leg=0.3,
    torso=(0.56, 0.42, 0.5),
    step=0.1,
    glove=None,
    arm=0.1,
    belt=INK,
    foot=1.0,
    scarf=RED,
    sleeve=None,
    belly=None,
    k=0.5,
):
    tx, ty, tz = torso
    hip = leg + 0.02
    for s in (-1, 1):
        fx_, fy = s * tx * 0.28, s * step
        b.tube([(s * tx * 0.24, 0, hip + 0.06), (fx_, fy, 0.14)], [arm * 1.2, arm * 1.05], pants)
        b.add(blob(0.26 * foot, 0.37 * foot, 0.21 * foot, 0.55, 4, 0.8), boots, (fx_, fy - 0.05, 0.1 * foot))
    zc = leg + tz / 2
    b.add(blob(tx, ty, tz, k, 5, 0.86), coat, (0, 0, zc))
    b.add(box(tx * 0.9, ty * 0.93, 0.11, 0.05), belt, (0, 0, leg + 0.1))
    if belly:
        b.add(blob(tx * 0.62, 0.1, tz * 0.72, 0.5, 3), belly, (0, -ty * 0.46, zc + 0.02))
    sh = leg + tz * 0.76
    for s, h in zip((-1, 1), hands):
        p0 = Vector((s * tx * 0.42, 0, sh))
        p1 = Vector(h)
        mid = (p0 + p1) / 2 + Vector((s * 0.07, 0.03, -0.05))
        b.tube(
            [(s * tx * 0.2, 0.02, sh), p0, mid, p1], [arm * 0.9, arm * 1.2, arm * 1.04, arm * 0.92], sleeve or coat, 9
        )
        b.add(blob(0.23, 0.23, 0.22, 0.7, 4), glove or fur, h)
    if scarf:
        b.add(torus(tx * 0.36, 0.085, 12, 6), scarf, (0, 0, leg + tz * 0.96), scale=(1, 0.85, 1))
    return leg + tz


def held(b, hand, kind, q=0, yaw=0, pitch=0, col=None, scale=1.0):
    with b.push(hand, (pitch, 0, yaw), scale):
        guns.gun(b, kind, q, col)


# hero: a red panda courier
H_FUR, H_COAT, H_DARK = '#FF6B2C', '#1E96FF', '#6E3048'


def hero(b, weapon='pistol', q=2, aim=True, step=0.14, swing=0.25):
    two = weapon not in ('pistol',)
    gx = (-0.16, -0.5, 0.66) if not two else (-0.2, -0.3, 0.56)
    hands = [gx, (0.4, 0.02, 0.46)] if not two else [gx, (-0.05, -0.62, 0.62)]
    n = person(
        b,
        H_DARK,
        H_COAT,
        '#2A4C9B',
        H_DARK,
        hands,
        leg=0.28,
        torso=(0.56, 0.44, 0.48),
        step=step,
        scarf=None,
        belt='#1C62C9',
        glove=H_DARK,
        sleeve=H_COAT,
    )
    # white chest band and collar, parcel satchel on the back
    b.add(torus(0.21, 0.075, 12, 6), '#FFFFFF', (0, -0.01, n - 0.01), scale=(1, 0.88, 1))
    b.add(box(0.1, 0.47, 0.5, 0.02), '#FFFFFF', (0, 0, n - 0.25), (0, -32, 0), scale=(1, 1, 1.05))
    with b.push((0, 0.29, n - 0.2), (8, 0, 0)):
        b.add(box(0.44, 0.2, 0.38, 0.05), '#FFFFFF')
        b.add(box(0.46, 0.22, 0.16, 0.05), '#1C62C9', (0, 0.01, 0.13))
        b.add(box(0.1, 0.05, 0.1, 0.02), CREAM, (0, 0.12, 0.05))
    # tail with rings
    pts = [
        (0, 0.24, 0.36),
        (swing * 0.3, 0.42, 0.33),
        (swing * 0.65, 0.58, 0.37),
        (swing * 0.95, 0.72, 0.47),
        (swing * 1.18, 0.82, 0.61),
        (swing * 1.32, 0.88, 0.77),
        (swing * 1.38, 0.88, 0.93),
        (swing * 1.38, 0.84, 1.05),
    ]
    b.tube(
        pts,
        [0.09, 0.15, 0.18, 0.195, 0.195, 0.18, 0.145, 0.085],
        H_FUR,
        9,
        [H_FUR, H_FUR, '#FFDDB0', H_FUR, '#FFDDB0', H_FUR, H_DARK],
    )
    with b.push((0, -0.05, n + 0.3), (-14, 0, 0)):
        b.add(blob(0.9, 0.78, 0.7, 0.72, 5, 0.93), H_FUR)
        b.add(blob(0.24, 0.36, 0.27, 0.8, 4), CREAM, (0.375, -0.1, -0.15), (0, 18, 14), mirrored=True)
        b.add(blob(0.3, 0.24, 0.21, 0.8, 4), CREAM, (0, -0.35, -0.165))
        b.add(ball(0.055, 10, 6), INK, (0, -0.475, -0.085), scale=(1.3, 0.7, 0.85), gradient=0)
        b.add(
            prism([(-0.075, 0), (0.075, 0), (0.05, -0.05), (0, -0.068), (-0.05, -0.05)], 0.03, 0.004),
            '#9C2F48',
            (0, -0.455, -0.175),
            (-14, 0, 0),
        )
        b.add(blob(0.17, 0.07, 0.08, 0.8, 3), CREAM, (0.2, -0.355, 0.165), (14, 16, 16), mirrored=True)
        eyes_good(b, 0.19, -0.378, 0.015, 0.09, 15)
        # ears: cream rims are seen from above
        for s in (-1, 1):
            with b.push((s * 0.36, 0.04, 0.28), (0, s * 32, 0)):
                b.add(blob(0.32, 0.18, 0.34, 0.75, 3), CREAM)
                b.add(blob(0.19, 0.08, 0.21, 0.75, 2), H_DARK, (0, -0.08, 0.01))
        # one wide pair of goggles pushed up on the brow: the friend colour seen from above
        # a crest of three tufts runs back from the brow: it shows which way the hero faces
        for y, z, r, s in ((-0.03, 0.335, -58, 1.0), (0.13, 0.315, -76, 1.1), (0.27, 0.225, -100, 0.95)):
            b.add(
                lathe([(0.085 * s, -0.06), (0.11 * s, 0.04), (0.07 * s, 0.17), (0.001, 0.27 * s)], 8, squash=0.62),
                '#BC4A1E',
                (0, y, z),
                (r, 0, 0),
            )
        with b.push((0, -0.275, 0.275), (-44, 0, 0)):
            b.add(blob(0.6, 0.17, 0.25, 0.55, 4), '#FFFFFF')
            b.add(blob(0.52, 0.17, 0.18, 0.55, 4), '#18A8FF', (0, -0.03, 0), finish=GLOW, foot='#6FE3FF')
            b.add(box(0.07, 0.03, 0.16, 0.005), '#E9FBFF', (-0.12, -0.112, 0), (0, 24, 0), finish=GLOW)
            b.add(box(0.03, 0.03, 0.14, 0.005), '#E9FBFF', (-0.045, -0.114, 0), (0, 24, 0), finish=GLOW)
    held(b, (gx[0], gx[1] - 0.04, gx[2] + 0.03), weapon, q, scale=1.05)
    return b


# enemies
def rabbit(b):  # pistol
    fur = '#B9A8DC'
    hands = [(-0.24, -0.5, 0.62), (0.36, -0.02, 0.42)]
    n = person(b, fur, '#6E5AA8', '#4A3D78', INK, hands, leg=0.24, torso=(0.48, 0.38, 0.42), arm=0.085)
    b.add(ball(0.12, 8, 5), '#FFFFFF', (0, 0.26, 0.34))
    with b.push((0, -0.04, n + 0.24), (-22, 0, 0)):
        b.add(blob(0.66, 0.6, 0.56, 0.75, 4, 0.92), fur)
        b.add(blob(0.28, 0.2, 0.2, 0.75, 2), '#FFFFFF', (0, -0.28, -0.13))
        b.add(ball(0.045, 6, 4), '#FF7F9E', (0, -0.39, -0.07))
        b.add(box(0.11, 0.035, 0.13, 0.01), '#FFFFFF', (0, -0.355, -0.24))
        b.add(lathe([(0.335, -0.05), (0.34, 0.05)], 12, False), RED, (0, 0, 0.14), (6, 0, 0), scale=(1, 0.92, 1))
        eyes_bad(b, 0.15, -0.285, 0.03, 0.085, '#5B4694', 12)
        for s, k in ((-1, 0), (1, 1)):  # long ears laid back, one broken
            p = [(s * 0.14, 0.05, 0.24), (s * 0.2, 0.16, 0.5), (s * 0.25, 0.36, 0.68)]
            p.append((s * 0.3, 0.6, 0.74) if not k else (s * 0.42, 0.46, 0.5))
            b.tube(p, [0.075, 0.12, 0.12, 0.05], fur, 8, [fur, fur, fur if not k else '#FF9DB5'])
            b.tube([(s * 0.18, 0.06, 0.42), (s * 0.235, 0.24, 0.65)], [0.05, 0.06], '#FF9DB5', 6)
    held(b, (-0.24, -0.54, 0.65), 'pistol', 0, col='#8A84A8', scale=1.1)


def boar(b):  # bat
    fur = '#FF86A0'
    hands = [(-0.56, -0.18, 0.7), (0.44, -0.3, 0.5)]
    n = person(
        b, fur, '#7A2E4E', '#54233F', INK, hands, leg=0.24, torso=(0.68, 0.5, 0.5), arm=0.125, belly='#FFB8C6', step=0.2
    )
    with b.push((0, -0.12, n + 0.18), (-22, 0, 0)):
        b.add(blob(0.74, 0.66, 0.58, 0.66, 4, 0.88), fur)
        b.add(cylinder(0.19, 0.2, 0.16, 0.03, 12), '#FFB8C6', (0, -0.38, -0.08), (90, 0, 0))
        b.add(ball(0.04, 6, 4), INK, (0.07, -0.49, -0.07), scale=(1, 0.5, 1.5), mirrored=True)
        b.tube([(0.19, -0.32, -0.18), (0.29, -0.44, -0.12), (0.3, -0.46, 0.08)], [0.06, 0.055, 0.01], '#FFFFFF', 6)
        b.tube([(-0.19, -0.32, -0.18), (-0.29, -0.44, -0.12), (-0.3, -0.46, 0.08)], [0.06, 0.055, 0.01], '#FFFFFF', 6)
        eyes_bad(b, 0.17, -0.31, 0.11, 0.085, '#7A2E4E', 12)
        b.add(
            prism([(-0.12, -0.1), (0.13, -0.1), (0.02, 0.2)], 0.07), fur, (0.33, 0.02, 0.22), (0, 40, 20), mirrored=True
        )
        for i, (y, z, h) in enumerate(
            [(-0.25, 0.25, 0.16), (-0.1, 0.3, 0.22), (0.07, 0.3, 0.24), (0.24, 0.22, 0.22), (0.36, 0.08, 0.18)]
        ):
            b.add(box(0.1, 0.17, h, 0.02, (0.5, 0.6)), '#3B1D52', (0, y, z + h * 0.3), (-20 + i * 16, 0, 0))
    with b.push((-0.56, -0.18, 0.74), (-40, 0, -62), 1.32):
        guns.bat(b)


def toad(b):  # demolition
    fur = '#C6E62E'
    hands = [(-0.37, -0.1, 1.15), (0.37, -0.1, 1.15)]
    n = person(
        b,
        fur,
        fur,
        fur,
        '#8FB51C',
        hands,
        leg=0.14,
        torso=(0.7, 0.58, 0.42),
        arm=0.085,
        scarf=None,
        belt='#E8274B',
        k=0.75,
        foot=1.15,
    )
    with b.push((0, -0.1, n + 0.1), (-22, 0, 0)):
        b.add(blob(0.84, 0.66, 0.42, 0.75, 4, 0.85), fur)
        b.add(box(0.56, 0.05, 0.05, 0.01), '#4E6B10', (0, -0.325, -0.06))
        b.add(blob(0.6, 0.3, 0.16, 0.6, 3), '#F4FBB0', (0, -0.2, -0.15))
        b.add(ball(0.15, 10, 6), fur, (0.27, -0.13, 0.2), mirrored=True)
        eyes_bad(b, 0.27, -0.26, 0.2, 0.1, '#6E9014', 8, 18)
        for x, y in ((0.1, 0.2), (-0.2, 0.14), (0.3, 0.12), (-0.05, 0.3)):
            b.add(ball(0.055, 6, 4), '#8FB51C', (x, y, 0.17))
    with b.push((0, 0.04, n + 0.68), (0, 0, 30)):
        guns.bomb(b, 0.36)


def croc(b):  # rifle
    fur = '#1FA65A'
    hands = [(-0.3, -0.32, 0.52), (-0.2, -0.74, 0.62)]
    n = person(b, fur, '#E2B25A', '#8A5B2E', INK, hands, leg=0.28, torso=(0.58, 0.44, 0.48), arm=0.11)
    b.tube([(0, 0.2, 0.34), (0, 0.48, 0.2), (0.08, 0.78, 0.12), (0.2, 1.0, 0.12)], [0.15, 0.12, 0.08, 0.02], fur, 8)
    for i in range(4):
        b.add(cone(0.06, 0.13, 4), '#F3E24B', (0.02 * i, 0.3 + 0.17 * i, 0.44 - 0.085 * i), (-30, 0, 0))
    with b.push((0, 0.02, n + 0.18), (-22, 0, 0)):
        b.add(blob(0.58, 0.5, 0.46, 0.55, 3, 0.9), fur)
        b.add(box(0.44, 0.6, 0.17, 0.05, (0.82, 0.92)), fur, (0, -0.46, -0.02))
        b.add(box(0.42, 0.56, 0.1, 0.03), '#9FE06B', (0, -0.44, -0.15))
        for i in range(4):
            b.add(cone(0.032, 0.08, 4), '#FFFFFF', (0.2, -0.28 - 0.12 * i, -0.09), (180, 0, 0), mirrored=True)
        b.add(ball(0.05, 6, 4), fur, (0.1, -0.7, 0.08), mirrored=True)
        b.add(ball(0.1, 8, 5), fur, (0.16, -0.1, 0.24), mirrored=True)
        eyes_bad(b, 0.16, -0.17, 0.25, 0.078, '#0F6B3C', 6)
        for i in range(3):
            b.add(cone(0.07, 0.15, 4), '#F3E24B', (0, 0.02 + 0.13 * i, 0.24 - 0.06 * i), (-20 - 20 * i, 0, 0))
    held(b, (-0.3, -0.34, 0.55), 'smg', 0, yaw=6, col='#5B6A78', scale=1.45)


def bull(b):  # cowboy
    fur = '#8C4B2F'
    hands = [(-0.36, -0.46, 0.6), (0.36, -0.46, 0.6)]
    n = person(
        b,
        fur,
        '#F3E6CF',
        '#3E6FB0',
        '#5A2C1C',
        hands,
        leg=0.27,
        torso=(0.6, 0.44, 0.46),
        arm=0.11,
        sleeve='#F3E6CF',
        belt='#5A2C1C',
    )
    b.add(blob(0.2, 0.47, 0.4, 0.4, 3), '#5A2C1C', (0.2, 0, n - 0.22), mirrored=True)
    with b.push((0, -0.04, n + 0.2), (-22, 0, 0)):
        b.add(blob(0.6, 0.56, 0.52, 0.65, 3, 0.94), fur)
        b.add(blob(0.42, 0.26, 0.28, 0.7, 3), '#F0C9A0', (0, -0.3, -0.12))
        b.add(ball(0.04, 6, 4), INK, (0.09, -0.43, -0.09), mirrored=True)
        b.add(torus(0.06, 0.016, 10, 5), '#FFD23A', (0, -0.43, -0.2), (90, 0, 0))
        eyes_bad(b, 0.15, -0.27, 0.09, 0.08, '#4A2216', 10)
        for s in (-1, 1):
            b.tube(
                [(s * 0.24, -0.02, 0.1), (s * 0.52, -0.05, 0.08), (s * 0.74, -0.12, 0.2), (s * 0.8, -0.2, 0.44)],
                [0.1, 0.1, 0.08, 0.015],
                '#FFF6E3',
                8,
            )
        # hat: the widest disc of all kinds
        with b.push((0, 0.06, 0.25), (-2, 0, 0)):
            b.add(
                lathe([(0.28, -0.03), (0.48, -0.01), (0.58, 0.1), (0.54, 0.12), (0.46, 0.05), (0.28, 0.03)], 18, False),
                '#E8B04A',
                scale=(1.04, 0.84, 1),
            )
            b.add(lathe([(0.3, 0), (0.29, 0.2), (0.2, 0.28), (0.001, 0.2)], 12), '#E8B04A', scale=(1, 0.9, 1))
            b.add(lathe([(0.308, 0.03), (0.303, 0.1)], 12, False), RED, scale=(1, 0.9, 1))
    held(b, (-0.36, -0.5, 0.63), 'pistol', 0, yaw=-4, col='#D8D4E6', scale=0.95)
    held(b, (0.36, -0.5, 0.63), 'pistol', 0, yaw=4, col='#D8D4E6', scale=0.95)


def mole(b):  # grenader
    fur = '#5E6AD8'
    hands = [(-0.42, 0.12, 1.02), (0.42, -0.3, 0.5)]
    n = person(
        b, '#FF9DB5', fur, '#3F48A6', INK, hands, leg=0.2, torso=(0.62, 0.5, 0.46), arm=0.11, belly='#A9B1F5', k=0.7
    )
    for i in range(5):
        a = -60 + i * 30
        x, y = 0.34 * math.sin(math.radians(a)), -0.27 * math.cos(math.radians(a))
        b.add(ball(0.075, 8, 5), '#7BE04A', (x, y, 0.33))
    with b.push((0, -0.06, n + 0.16), (-22, 0, 0)):
        b.add(blob(0.66, 0.6, 0.54, 0.78, 4, 0.9), fur)
        b.add(lathe([(0.22, 0), (0.16, 0.18), (0.09, 0.27)], 10), fur, (0, -0.18, -0.08), (90, 0, 0))
        b.add(prism(star(6, 0.13, 0.075), 0.08), '#FF6F93', (0, -0.47, -0.08))
        eyes_bad(b, 0.17, -0.27, 0.05, 0.085, '#2C3378', 14)
        with b.push((0, 0.02, 0.13), (4, 0, 0)):
            b.add(
                lathe([(0.37, -0.03), (0.4, 0), (0.36, 0.04), (0.33, 0.17), (0.2, 0.27), (0.001, 0.3)], 12),
                '#FF8A1F',
                scale=(1, 0.94, 1),
            )
            b.add(box(0.09, 0.64, 0.07, 0.02), '#FFC21F', (0, 0, 0.27))
            b.add(cylinder(0.1, 0.1, None, 0.02, 10), '#FFFFFF', (0, -0.34, 0.13), (90, 0, 0))
            b.add(cylinder(0.075, 0.11, None, 0.02, 10), '#FFF6B0', (0, -0.35, 0.13), (90, 0, 0), finish=GLOW)
    with b.push((-0.43, 0.12, 1.22)):
        b.add(blob(0.27, 0.27, 0.3, 0.7, 3), '#7BE04A')
        b.add(lathe([(0.14, -0.03), (0.142, 0.03)], 10, False), '#2F7A1E')
        b.add(cylinder(0.06, 0.1, None, 0.01, 8), INK, (0, 0, 0.18))
        b.add(torus(0.05, 0.014, 8, 5), '#FFD23A', (0.08, 0, 0.2), (90, 0, 0))
    for s in (-1, 1):
        for i in (-1, 0, 1):
            h = hands[0] if s < 0 else hands[1]
            b.limb(
                (h[0] + i * 0.07, h[1] - 0.08, h[2] + 0.02),
                (h[0] + i * 0.09, h[1] - 0.17, h[2] + 0.04),
                0.03,
                0.012,
                '#FFF1D8',
                5,
            )


def badger(b):  # shotgunner
    hands = [(-0.26, -0.3, 0.48), (0.04, -0.62, 0.54)]
    n = person(
        b,
        '#4A4660',
        '#D9363E',
        '#4A4660',
        INK,
        hands,
        leg=0.24,
        torso=(0.84, 0.6, 0.56),
        arm=0.14,
        scarf='#FFFFFF',
        belt=INK,
    )
    for i in range(5):
        b.add(
            cylinder(0.045, 0.13, None, 0.01, 8),
            '#FFC21F',
            (-0.28 + i * 0.14, -0.3 + abs(i - 2) * 0.02, n - 0.3 + i * 0.045),
            (0, 20, 0),
        )
    with b.push((0, -0.1, n + 0.16), (-22, 0, 0)):
        b.add(blob(0.76, 0.72, 0.56, 0.66, 4, 0.9), '#FFFFFF')
        for s in (-1, 1):
            b.add(blob(0.2, 0.76, 0.56, 0.55, 3, 0.9), '#35304A', (s * 0.215, -0.005, 0.015))
            b.add(blob(0.19, 0.13, 0.2, 0.75, 2), '#35304A', (s * 0.36, 0.1, 0.23))
            b.add(blob(0.11, 0.08, 0.11, 0.75, 2), '#FFFFFF', (s * 0.37, 0.05, 0.25))
        b.add(blob(0.32, 0.34, 0.26, 0.65, 3), '#FFFFFF', (0, -0.37, -0.1))
        b.add(ball(0.075, 8, 5), INK, (0, -0.55, -0.04), scale=(1.2, 0.8, 0.9), gradient=0)
        eyes_bad(b, 0.2, -0.345, 0.06, 0.085, '#17132A', 12)
    held(b, (-0.2, -0.26, 0.5), 'shotgun', 0, yaw=12, col='#B8652F', scale=1.12)


def rhino(b):  # bomber boss
    fur = '#BFC4E6'
    hands = [(-0.62, -0.2, 1.1), (0.6, -0.26, 0.5)]
    n = person(
        b,
        fur,
        '#D9363E',
        '#4A4660',
        INK,
        hands,
        leg=0.26,
        torso=(1.0, 0.76, 0.68),
        arm=0.18,
        belly='#FFC21F',
        scarf='#FFFFFF',
        foot=1.35,
        k=0.55,
        sleeve=fur,
    )
    for i in range(3):  # warning stripes on the belly plate
        b.add(box(0.12, 0.05, 0.44, 0.01), INK, (-0.2 + 0.2 * i, -0.39, n - 0.34), (0, 24, 0))
    # bomb rack on the back
    b.add(box(0.8, 0.3, 0.5, 0.06), '#5B3A8C', (0, 0.46, n - 0.2))
    for x in (-0.26, 0.26):
        with b.push((x, 0.5, n + 0.16)):
            guns.bomb(b, 0.25, True)
    b.add(cylinder(0.2, 0.9, None, 0.04, 12), RED, (0, 0.62, n - 0.3), (0, 90, 0))
    with b.push((0, -0.3, n + 0.12), (-22, 0, 0)):
        b.add(blob(0.82, 0.82, 0.64, 0.6, 4, 0.86), fur)
        b.add(blob(0.6, 0.44, 0.42, 0.6, 3, 0.9), fur, (0, -0.44, -0.1))
        b.add(
            lathe([(0.15, 0), (0.12, 0.2), (0.06, 0.42), (0.001, 0.56)], 10),
            RED,
            (0, -0.54, 0.06),
            (34, 0, 0),
            foot='#FF8A1F',
        )
        b.add(lathe([(0.1, 0), (0.06, 0.16), (0.001, 0.24)], 8), '#FFF1D8', (0, -0.3, 0.2), (16, 0, 0))
        b.add(ball(0.05, 6, 4), INK, (0.13, -0.65, -0.08), mirrored=True)
        eyes_bad(b, 0.3, -0.36, 0.1, 0.1, '#5A5F8C', 36)
        b.add(blob(0.2, 0.12, 0.3, 0.7, 3), fur, (0.36, 0.16, 0.32), (0, 24, 0), mirrored=True)
        b.add(blob(0.11, 0.06, 0.18, 0.7, 2), '#FFB3C4', (0.36, 0.1, 0.32), (0, 24, 0), mirrored=True)
    with b.push((-0.62, -0.22, 1.44)):
        guns.bomb(b, 0.3)


def owl(b):  # sniper boss
    fur, C = '#6A3FA8', '#F5D9A6'
    hands = [(-0.3, -0.42, 0.84), (0.04, -0.86, 0.94)]
    n = person(
        b,
        fur,
        fur,
        '#FFB81F',
        '#FFB81F',
        hands,
        leg=0.36,
        torso=(0.78, 0.62, 0.72),
        arm=0.12,
        belly=C,
        scarf=RED,
        belt='#40246E',
        k=0.7,
    )
    # wing cloak: broad fan seen from above
    for s in (-1, 1):
        for i in range(4):
            with b.push((s * 0.3, 0.16, n - 0.08), (0, 0, s * (20 + 24 * i) - (0 if s > 0 else 0))):
                b.add(
                    box(0.26, 0.78 - 0.07 * i, 0.08, 0.03, (0.9, 1)),
                    ['#8B5BD0', '#6A3FA8'][i % 2],
                    (0, 0.34, -0.14 - 0.03 * i),
                    (-30, 0, 0),
                )
    with b.push((0, -0.06, n + 0.32), (-22, 0, 0)):
        b.add(blob(1.02, 0.78, 0.74, 0.72, 4, 0.92), fur)
        for s in (-1, 1):
            b.add(cylinder(0.25, 0.09, None, 0.03, 14), C, (s * 0.23, -0.36, 0.02), (90, 0, s * 14))
            b.add(lathe([(0.13, 0), (0.11, 0.12), (0.001, 0.5)], 6), '#40246E', (s * 0.3, 0.0, 0.24), (-8, s * 32, 0))
        b.add(cylinder(0.16, 0.12, None, 0.02, 12), EYE, (0.23, -0.38, 0.03), (90, 0, 14), finish=GLOW)
        b.add(ball(0.08, 8, 5), INK, (0.22, -0.45, 0.03), scale=(1, 0.4, 1.1), gradient=0)
        b.add(cylinder(0.21, 0.2, 0.18, 0.03, 12), '#3B3256', (-0.23, -0.42, 0.03), (90, 0, -14))  # scope eye
        b.add(cylinder(0.14, 0.22, None, 0.02, 12), '#FF3B4E', (-0.235, -0.425, 0.03), (90, 0, -14), finish=GLOW)
        b.add(box(0.36, 0.1, 0.09, 0.02), '#40246E', (0.23, -0.4, 0.21), (0, 20, 14))
        b.add(lathe([(0.1, 0), (0.07, 0.12), (0.001, 0.24)], 8), '#FFB81F', (0, -0.36, -0.08), (130, 0, 0))
    held(b, (-0.2, -0.46, 0.88), 'sniper', 0, yaw=10, col='#FF3B4E', scale=1.45)


ENEMIES = {
    'pistol': rabbit,
    'bat': boar,
    'demolition': toad,
    'rifle': croc,
    'cowboy': bull,
    'grenader': mole,
    'shotgunner': badger,
    'bomber boss': rhino,
    'sniper boss': owl,
}
SIZE = {'bomber boss': 1.7, 'sniper boss': 1.6}
LINE = 0.024


def place_hero(at, turn, scale, line):
    b = Builder()
    hero(b)
    return place(make_mesh(b, 'hero'), at, turn, scale, line)


def place_enemy(kind, at, turn, scale):
    b = Builder()
    ENEMIES[kind](b)
    line = LINE * (1.3 if kind in SIZE else 1)
    return place(make_mesh(b, kind), at, turn, SIZE.get(kind, 1) * scale, line)
