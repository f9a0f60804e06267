"""The hero and the ten enemies as parts on bones. Feet on z 0, +x is the figure's LEFT."""
import math
from collections.abc import Callable
from dataclasses import dataclass

import guns
from builder import GLOW, SHINE
from mathutils import Vector
from shapes import *

INK, EYE, RED, CREAM = '#2B1838', '#FFE45C', '#E8274B', '#FFF1D8'
SIDES = ((1, 'L'), (-1, 'R'))
GOLD = '#FFC21F'
is_elite = False  # elites: gold in place of red, gold shoulder plates, nothing else


def red():
    return GOLD if is_elite else RED


def eyes_good(b, x, y, z, r=0.085, turn=0):
    b.add(ball(r, 10, 6), INK, (x, y, z), (0, 0, turn), (1, 0.45, 1.35), mirrored=True, gradient=0, line=0.3)
    for s in (-1, 1):
        b.add(ball(r * 0.36, 6, 4), '#FFFFFF', (x * s - r * 0.28, y - r * 0.42, z + r * 0.55), finish=GLOW, line=0)


def eyes_bad(b, x, y, z, r=0.1, brow=INK, turn=0, tilt=22, col=EYE):
    b.add(ball(r, 9, 5), col, (x, y, z), (0, 0, turn), (1.1, 0.4, 1), mirrored=True, finish=GLOW, line=0.8)
    b.add(
        ball(r * 0.5, 7, 4),
        INK,
        (x * 0.88, y - r * 0.36, z - r * 0.22),
        (0, 0, turn),
        (1, 0.4, 1.2),
        mirrored=True,
        gradient=0,
        line=0,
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
    leg=0.3,
    torso=(0.56, 0.42, 0.5),
    glove=None,
    arm=0.1,
    belt=INK,
    foot=1.0,
    scarf=RED,
    sleeve=None,
    belly=None,
    k=0.5,
    reach=(0.10, -0.22, -0.16),
    out=0.02,
    claws=None,
):
    """Body, legs and arms at rest, and the joints of the shared skeleton. reach: from shoulder to hand (outwards, y, z)."""
    tx, ty, tz = torso
    n, sh = leg + tz, leg + tz * 0.76
    J = b.joints = {
        'Root': (None, (0, 0, 0)),
        'Hips': ('Root', (0, 0, leg + 0.06)),
        'Spine': ('Hips', (0, 0, leg + tz * 0.375)),
        'Chest': ('Spine', (0, 0, leg + tz * 0.667)),
        'Neck': ('Chest', (0, 0, n)),
        'Head': ('Neck', (0, -0.03, n + 0.04)),
    }
    for s, S in SIDES:
        p0 = Vector((s * tx * 0.455, 0, sh))
        p2 = p0 + Vector((s * reach[0], reach[1], reach[2]))
        p1 = (p0 + p2) / 2 + Vector((s * out, 0.01, -0.02))
        J['UpperArm ' + S], J['LowerArm ' + S], J['Hand ' + S] = (
            ('Chest', tuple(p0)),
            ('UpperArm ' + S, tuple(p1)),
            ('LowerArm ' + S, tuple(p2)),
        )
        J['UpperLeg ' + S] = ('Hips', (s * tx * 0.235, 0, leg + 0.06))
        J['LowerLeg ' + S] = ('UpperLeg ' + S, (s * tx * 0.26, -0.02, (leg + 0.16) / 2))
        J['Foot ' + S] = ('LowerLeg ' + S, (s * tx * 0.28, 0, 0.1))
    zh, zs, zc = leg + 0.06, leg + tz * 0.375, leg + tz * 0.667

    def body(p):  # torso points bend between hips, spine and chest
        if p.z < zs:
            return ('Spine', 'Hips', min(1, max(0, (p.z - zh) / max(zs - zh, 0.01))))
        return ('Chest', 'Spine', min(1, max(0, (p.z - zs) / (zc - zs))))

    b.body = body
    for s, S in SIDES:
        q = [J[x + S][1] for x in ('UpperLeg ', 'LowerLeg ', 'Foot ')]
        b.tube(
            [(q[0][0], 0, leg + 0.09), q[1], (q[2][0], 0, 0.13)],
            [arm * 1.2, arm * 1.14, arm * 1.05],
            pants,
            7,
            bones=[
                ('UpperLeg ' + S, 'Hips', 0.7),
                ('UpperLeg ' + S, 'LowerLeg ' + S, 0.5),
                ('Foot ' + S, 'LowerLeg ' + S, 0.7),
            ],
            ends=(0, 0),
        )
        b.bone = 'Foot ' + S
        b.add(blob(0.26 * foot, 0.37 * foot, 0.21 * foot, 0.55, 4, 0.8), boots, (q[2][0], -0.05, 0.105 * foot))
    b.bone = body
    b.add(blob(tx, ty, tz, k, 5, 0.86), coat, (0, 0, leg + tz / 2))
    b.add(band(tx, ty, tz, k, 0.86, 0.05 / tz, 0.17 / tz), belt, (0, 0, leg + tz / 2), line=0.99)
    if belly:
        b.add(blob(tx * 0.62, 0.1, tz * 0.72, 0.5, 3), belly, (0, -ty * 0.46, leg + tz / 2 + 0.02))
    for s, S in SIDES:
        q = [J[x + S][1] for x in ('UpperArm ', 'LowerArm ', 'Hand ')]
        b.tube(
            [(s * tx * 0.2, 0.02, sh), q[0], q[1], q[2]],
            [arm * 0.9, arm * 1.2, arm * 1.08, arm * 0.95],
            sleeve or coat,
            8,
            bones=['Chest', ('UpperArm ' + S, 'Chest', 0.6), ('UpperArm ' + S, 'LowerArm ' + S, 0.5), 'Hand ' + S],
            ends=(0, 0),
        )
        b.bone = 'Hand ' + S
        b.add(blob(0.23, 0.23, 0.22, 0.7, 3), glove or fur, q[2])
        for i in (-1, 0, 1) if claws else ():
            b.add(cone(0.032, 0.1, 4), claws, (q[2][0] + i * 0.07, q[2][1] - 0.09, q[2][2] + 0.02), (90, 0, 0))
        if is_elite:
            b.bone = ('UpperArm ' + S, 'Chest', 0.6)
            b.add(
                blob(arm * 2 + 0.1, arm * 2 + 0.13, 0.13, 0.55, 3, 0.75),
                GOLD,
                (q[0][0] + s * 0.03, 0, sh + arm * 0.8),
                (0, s * 24, 0),
                finish=SHINE,
            )
    if scarf:
        b.bone = 'Chest'
        b.add(
            torus(tx * 0.36, 0.085, 12, 5),
            GOLD if is_elite else scarf,
            (0, 0, leg + tz * 0.96),
            scale=(1, 0.85, 1),
            line=0.99,
        )
    b.bone = 'Head'
    return n


def bones(b, first, parent, pts):
    """a chain such as the tail: one joint per point"""
    for i, p in enumerate(pts):
        b.joints[f'{first} {i + 1}'] = (parent if not i else f'{first} {i}', tuple(p))


# hero: a red panda courier
H_FUR, H_COAT, H_DARK = '#FF6B2C', '#1E96FF', '#6E3048'


def hero(b):
    n = person(
        b,
        H_DARK,
        H_COAT,
        '#2A4C9B',
        H_DARK,
        leg=0.28,
        torso=(0.56, 0.44, 0.48),
        scarf=None,
        belt='#1C62C9',
        glove=H_DARK,
        sleeve=H_COAT,
    )
    b.bone = 'Chest'
    b.add(torus(0.21, 0.075, 12, 5), '#FFFFFF', (0, -0.01, n - 0.01), scale=(1, 0.88, 1))
    b.bone = b.body
    b.add(box(0.1, 0.47, 0.5, 0.02), '#FFFFFF', (0, 0, n - 0.25), (0, -32, 0), scale=(1, 1, 1.05))
    b.bone = 'Chest'
    with b.push((0, 0.29, n - 0.2), (8, 0, 0)):
        b.add(box(0.44, 0.2, 0.38, 0.05), '#FFFFFF')
        b.add(box(0.46, 0.22, 0.16, 0.05), '#1C62C9', (0, 0.01, 0.13))
        b.add(box(0.1, 0.05, 0.1, 0.02), CREAM, (0, 0.12, 0.05))
    pts = [
        (0, 0.2, 0.36),
        (0.02, 0.40, 0.33),
        (0.05, 0.57, 0.37),
        (0.08, 0.71, 0.47),
        (0.1, 0.81, 0.61),
        (0.11, 0.86, 0.77),
        (0.11, 0.86, 0.93),
        (0.11, 0.82, 1.05),
    ]
    bones(b, 'Tail', 'Hips', [pts[0], pts[2], pts[4], pts[6]])
    b.tube(
        pts,
        [0.09, 0.15, 0.18, 0.195, 0.195, 0.18, 0.145, 0.085],
        H_FUR,
        9,
        [H_FUR, H_FUR, '#FFDDB0', H_FUR, '#FFDDB0', H_FUR, H_DARK],
        bones=[
            'Hips',
            'Tail 1',
            ('Tail 1', 'Tail 2', 0.5),
            'Tail 2',
            ('Tail 2', 'Tail 3', 0.5),
            'Tail 3',
            ('Tail 3', 'Tail 4', 0.5),
            'Tail 4',
        ],
        ends=(0, 1),
    )
    with b.push((0, -0.05, n + 0.3), (-14, 0, 0)):
        b.bone = 'Head'
        b.add(blob(0.9, 0.78, 0.7, 0.72, 6, 0.93), H_FUR)
        b.add(blob(0.24, 0.36, 0.27, 0.8, 4), CREAM, (0.375, -0.1, -0.15), (0, 18, 14), mirrored=True)
        b.add(blob(0.3, 0.24, 0.21, 0.8, 4), CREAM, (0, -0.35, -0.165))
        b.add(ball(0.055, 8, 5), INK, (0, -0.475, -0.085), scale=(1.3, 0.7, 0.85), gradient=0)
        b.add(
            prism([(-0.075, 0), (0.075, 0), (0.05, -0.05), (0, -0.068), (-0.05, -0.05)], 0.03, 0.004),
            '#9C2F48',
            (0, -0.455, -0.175),
            (-14, 0, 0),
            line=0,
        )
        b.add(blob(0.17, 0.07, 0.08, 0.8, 2), CREAM, (0.2, -0.355, 0.165), (14, 16, 16), mirrored=True)
        eyes_good(b, 0.19, -0.378, 0.015, 0.09, 15)
        for s, S in SIDES:  # ears: cream rims are seen from above
            b.joints['Ear ' + S] = ('Head', b.here((s * 0.31, 0.04, 0.19)))
            b.bone = 'Ear ' + S
            with b.push((s * 0.36, 0.04, 0.28), (0, s * 32, 0)):
                b.add(blob(0.32, 0.18, 0.34, 0.75, 4), CREAM)
                b.add(blob(0.19, 0.08, 0.21, 0.75, 2), H_DARK, (0, -0.08, 0.01))
        b.bone = 'Head'
        for y, z, r, s in (
            (-0.03, 0.335, -58, 1.0),
            (0.13, 0.315, -76, 1.1),
            (0.27, 0.225, -100, 0.95),
        ):  # a crest like an arrow shows the way he faces
            b.add(
                lathe([(0.085 * s, -0.06), (0.11 * s, 0.04), (0.07 * s, 0.17), (0.001, 0.27 * s)], 7, squash=0.62),
                '#BC4A1E',
                (0, y, z),
                (r, 0, 0),
            )
        with b.push((0, -0.275, 0.275), (-44, 0, 0)):
            b.add(blob(0.6, 0.17, 0.25, 0.55, 4), '#FFFFFF')
            b.add(blob(0.52, 0.17, 0.18, 0.55, 4), '#18A8FF', (0, -0.03, 0), finish=GLOW, foot='#6FE3FF', line=0)
            b.add(box(0.07, 0.03, 0.16, 0), '#E9FBFF', (-0.12, -0.112, 0), (0, 24, 0), finish=GLOW, line=0)
            b.add(box(0.03, 0.03, 0.14, 0), '#E9FBFF', (-0.045, -0.114, 0), (0, 24, 0), finish=GLOW, line=0)


# enemies
def rabbit(b):  # pistol
    fur = '#B9A8DC'
    n = person(
        b, fur, '#6E5AA8', '#4A3D78', INK, leg=0.24, torso=(0.48, 0.38, 0.42), arm=0.085, reach=(0.1, -0.24, -0.14)
    )
    b.bone = 'Hips'
    b.add(ball(0.12, 8, 5), '#FFFFFF', (0, 0.22, 0.34))
    b.bone = 'Head'
    with b.push((0, -0.04, n + 0.24), (-22, 0, 0)):
        b.add(blob(0.66, 0.6, 0.56, 0.75, 5, 0.92), fur)
        b.add(blob(0.28, 0.2, 0.2, 0.75, 2), '#FFFFFF', (0, -0.28, -0.13))
        b.add(ball(0.045, 6, 4), '#FF7F9E', (0, -0.39, -0.07))
        b.add(box(0.11, 0.035, 0.13, 0.01), '#FFFFFF', (0, -0.355, -0.24))
        b.add(band(0.66, 0.6, 0.56, 0.75, 0.92, 0.66, 0.85, 1.05), red())
        eyes_bad(b, 0.15, -0.285, 0.03, 0.085, '#5B4694', 12)
        for s, k in ((-1, 0), (1, 1)):  # long ears laid back, one broken
            S = 'L' if s > 0 else 'R'
            p = [(s * 0.14, 0.05, 0.2), (s * 0.2, 0.16, 0.5), (s * 0.25, 0.36, 0.68)]
            p.append((s * 0.3, 0.6, 0.74) if not k else (s * 0.42, 0.46, 0.5))
            b.joints['Ear ' + S] = ('Head', b.here(p[0]))
            b.joints['Ear2 ' + S] = ('Ear ' + S, b.here(p[1]))
            b.tube(
                p,
                [0.075, 0.12, 0.12, 0.05],
                fur,
                7,
                [fur, fur, fur if not k else '#FF9DB5'],
                bones=['Ear ' + S, ('Ear ' + S, 'Ear2 ' + S, 0.5), 'Ear2 ' + S, 'Ear2 ' + S],
                ends=(0, 1),
            )
            b.tube(
                [(s * 0.175, -0.01, 0.40), (s * 0.20, 0.085, 0.535), (s * 0.235, 0.25, 0.72)],
                [0.045, 0.062, 0.05],
                '#FF9DB5',
                6,
                bones=['Ear ' + S, ('Ear ' + S, 'Ear2 ' + S, 0.5), 'Ear2 ' + S],
            )


def boar(b):  # bat
    fur = '#FF86A0'
    n = person(
        b,
        fur,
        '#7A2E4E',
        '#54233F',
        INK,
        leg=0.24,
        torso=(0.68, 0.5, 0.5),
        arm=0.125,
        belly='#FFB8C6',
        reach=(0.16, -0.26, -0.12),
    )
    with b.push((0, -0.12, n + 0.18), (-22, 0, 0)):
        b.add(blob(0.74, 0.66, 0.58, 0.66, 5, 0.88), fur)
        b.add(cylinder(0.19, 0.2, 0.16, 0.03, 12), '#FFB8C6', (0, -0.38, -0.08), (90, 0, 0))
        b.add(ball(0.04, 6, 4), INK, (0.07, -0.49, -0.07), scale=(1, 0.5, 1.5), mirrored=True, line=0)
        for s in (-1, 1):
            b.tube(
                [(s * 0.19, -0.32, -0.18), (s * 0.29, -0.44, -0.12), (s * 0.3, -0.46, 0.08)],
                [0.06, 0.055, 0.01],
                '#FFFFFF',
                5,
            )
        eyes_bad(b, 0.17, -0.31, 0.11, 0.085, '#7A2E4E', 12)
        b.add(
            prism([(-0.12, -0.1), (0.13, -0.1), (0.02, 0.2)], 0.07), fur, (0.33, 0.02, 0.22), (0, 40, 20), mirrored=True
        )
        for i, (y, z, h) in enumerate(
            [(-0.25, 0.25, 0.16), (-0.1, 0.3, 0.22), (0.07, 0.3, 0.24), (0.24, 0.22, 0.22), (0.36, 0.08, 0.18)]
        ):
            b.add(box(0.1, 0.17, h, 0, (0.5, 0.6)), '#3B1D52', (0, y, z + h * 0.3), (-20 + i * 16, 0, 0))


def toad(b):  # demolition
    fur = '#C6E62E'
    n = person(
        b,
        fur,
        fur,
        fur,
        '#8FB51C',
        leg=0.14,
        torso=(0.7, 0.58, 0.42),
        arm=0.085,
        scarf=None,
        belt=red(),
        k=0.75,
        foot=1.15,
        reach=(0.1, -0.12, 0.62),
        out=0.16,
    )
    with b.push((0, -0.1, n + 0.1), (-22, 0, 0)):
        b.add(blob(0.84, 0.66, 0.42, 0.75, 5, 0.85), fur)
        b.add(box(0.56, 0.05, 0.05, 0), '#4E6B10', (0, -0.325, -0.06), line=0)
        b.add(blob(0.6, 0.3, 0.16, 0.6, 3), '#F4FBB0', (0, -0.2, -0.15))
        b.add(ball(0.15, 9, 5), fur, (0.27, -0.13, 0.2), mirrored=True)
        eyes_bad(b, 0.27, -0.26, 0.2, 0.1, '#6E9014', 8, 18)
        for x, y in ((0.1, 0.2), (-0.2, 0.14), (0.3, 0.12), (-0.05, 0.3)):
            b.add(ball(0.055, 6, 4), '#8FB51C', (x, y, 0.17))
    b.bone = 'Chest'  # the bomb goes with the hands, not with the head
    with b.push((0, 0.1, n + 0.68), (0, 0, 30)):
        guns.bomb(b, 0.36)


def heron(b):  # sniper
    fur = '#F4F6FF'
    n = person(
        b,
        '#FF9E2C',
        '#7D4BE0',
        '#FF9E2C',
        '#FF9E2C',
        leg=0.5,
        torso=(0.44, 0.4, 0.5),
        arm=0.07,
        belt='#5A2FB5',
        scarf=None,
        foot=0.95,
        reach=(0.06, -0.36, -0.12),
    )
    b.bone = b.body
    b.add(
        lathe([(0.36, -0.1), (0.34, -0.06), (0.17, 0.34), (0.1, 0.38)], 10),
        '#7D4BE0',
        (0, 0.03, n - 0.3),
        scale=(1, 0.95, 1),
    )  # cloak
    b.add(prism([(-0.2, 0), (0.2, 0), (0, -0.42)], 0.06), '#5A2FB5', (0, 0.3, n - 0.3), (18, 0, 0))
    b.bone = 'Chest'
    b.add(torus(0.13, 0.07, 10, 5), red(), (0, 0, n + 0.06))
    b.joints['Neck'], b.joints['Head'] = ('Chest', (0, 0, n + 0.04)), ('Neck', (0, -0.02, n + 0.34))
    b.tube(
        [(0, 0, n), (0, 0.07, n + 0.16), (0, -0.02, n + 0.36)],
        [0.1, 0.085, 0.085],
        fur,
        8,
        bones=['Chest', 'Neck', 'Head'],
        ends=(0, 0),
    )
    b.bone = 'Head'
    with b.push((0, -0.06, n + 0.48), (-22, 0, 0)):
        b.add(blob(0.4, 0.46, 0.36, 0.8, 4), fur)
        b.add(lathe([(0.1, 0), (0.075, 0.2), (0.001, 0.62)], 8), '#FF9E2C', (0, -0.16, -0.02), (90, 0, 0))
        eyes_bad(b, 0.145, -0.17, 0.06, 0.075, '#3B1D52', 40)
        b.add(box(0.16, 0.42, 0.1, 0.03), '#5A2FB5', (0, 0.04, 0.17))
        for s, l in ((-1, 0.4), (1, 0.4), (0, 0.52)):
            b.add(box(0.085, l, 0.05, 0.015, (1, 1)), '#7D4BE0', (s * 0.07, 0.2 + l / 2, 0.16), (14, 0, -s * 16))


def croc(b):  # rifle
    fur = '#1FA65A'
    n = person(
        b, fur, '#E2B25A', '#8A5B2E', INK, leg=0.28, torso=(0.58, 0.44, 0.48), arm=0.11, reach=(0.06, -0.3, -0.12)
    )
    t = [(0, 0.16, 0.34), (0, 0.48, 0.22), (0.04, 0.78, 0.16), (0.08, 1.0, 0.16)]
    bones(b, 'Tail', 'Hips', [t[0], (0, 0.34, 0.27), t[1], t[2]])
    b.tube(
        [t[0], (0, 0.34, 0.27), t[1], t[2], t[3]],
        [0.15, 0.14, 0.12, 0.08, 0.02],
        fur,
        7,
        bones=['Hips', 'Tail 1', ('Tail 2', 'Tail 3', 0.5), ('Tail 3', 'Tail 4', 0.5), 'Tail 4'],
        ends=(0, 1),
    )
    for i in range(4):
        b.bone = f'Tail {i + 1}'
        b.add(cone(0.06, 0.13, 4), '#F3E24B', (0.01 * i, 0.3 + 0.17 * i, 0.42 - 0.065 * i), (-30, 0, 0))
    b.bone = 'Head'
    with b.push((0, 0.02, n + 0.18), (-22, 0, 0)):
        b.add(blob(0.58, 0.5, 0.46, 0.55, 4, 0.9), fur)
        b.add(box(0.44, 0.6, 0.17, 0.05, (0.82, 0.92)), fur, (0, -0.46, -0.02))
        for i in range(4):
            b.add(cone(0.032, 0.08, 4), '#FFFFFF', (0.2, -0.28 - 0.12 * i, -0.09), (180, 0, 0), mirrored=True)
        b.add(ball(0.05, 6, 4), fur, (0.1, -0.7, 0.08), mirrored=True)
        b.add(ball(0.1, 8, 5), fur, (0.16, -0.1, 0.24), mirrored=True)
        eyes_bad(b, 0.16, -0.17, 0.25, 0.078, '#0F6B3C', 6)
        for i in range(3):
            b.add(cone(0.07, 0.15, 4), '#F3E24B', (0, 0.02 + 0.13 * i, 0.24 - 0.06 * i), (-20 - 20 * i, 0, 0))
        b.joints['Jaw'] = ('Head', b.here((0, -0.16, -0.12)))
        b.bone = 'Jaw'
        b.add(box(0.42, 0.56, 0.1, 0.03), '#9FE06B', (0, -0.44, -0.15))


def bull(b):  # cowboy
    fur = '#8C4B2F'
    n = person(
        b,
        fur,
        '#F3E6CF',
        '#3E6FB0',
        '#5A2C1C',
        leg=0.27,
        torso=(0.6, 0.44, 0.46),
        arm=0.11,
        sleeve='#F3E6CF',
        belt='#5A2C1C',
        reach=(0.08, -0.3, -0.08),
    )
    b.bone = b.body
    b.add(blob(0.2, 0.47, 0.4, 0.4, 3), '#5A2C1C', (0.2, 0, n - 0.22), mirrored=True)
    b.bone = 'Head'
    with b.push((0, -0.04, n + 0.2), (-22, 0, 0)):
        b.add(blob(0.6, 0.56, 0.52, 0.65, 4, 0.94), fur)
        b.add(blob(0.42, 0.26, 0.28, 0.7, 3), '#F0C9A0', (0, -0.3, -0.12))
        b.add(ball(0.04, 6, 4), INK, (0.09, -0.43, -0.09), mirrored=True, line=0)
        b.add(torus(0.06, 0.016, 8, 4), '#FFD23A', (0, -0.43, -0.2), (90, 0, 0))
        eyes_bad(b, 0.15, -0.27, 0.09, 0.08, '#4A2216', 10)
        for s in (-1, 1):
            b.tube(
                [(s * 0.24, -0.02, 0.1), (s * 0.52, -0.05, 0.08), (s * 0.74, -0.12, 0.2), (s * 0.8, -0.2, 0.44)],
                [0.1, 0.1, 0.08, 0.015],
                '#FFF6E3',
                7,
                ends=(0, 1),
            )
        with b.push((0, 0.06, 0.25), (-2, 0, 0)):  # hat: the widest disc of all kinds
            b.add(
                lathe([(0.28, -0.03), (0.48, -0.01), (0.58, 0.1), (0.54, 0.12), (0.46, 0.05), (0.28, 0.03)], 18, False),
                '#E8B04A',
                scale=(1.04, 0.84, 1),
            )
            b.add(lathe([(0.3, 0), (0.29, 0.2), (0.2, 0.28), (0.001, 0.25)], 12), '#E8B04A', scale=(1, 0.9, 1))
            b.add(lathe([(0.308, 0.03), (0.303, 0.1)], 12, False), red(), scale=(1, 0.9, 1))


def mole(b):  # grenader
    fur = '#5E6AD8'
    n = person(
        b,
        '#FF9DB5',
        fur,
        '#3F48A6',
        INK,
        leg=0.2,
        torso=(0.62, 0.5, 0.46),
        arm=0.11,
        belly='#A9B1F5',
        k=0.7,
        reach=(0.12, -0.26, -0.1),
        claws='#FFF1D8',
    )
    b.bone = 'Hips'
    for i in range(5):
        a = -60 + i * 30
        b.add(ball(0.075, 7, 4), '#7BE04A', (0.34 * math.sin(math.radians(a)), -0.27 * math.cos(math.radians(a)), 0.33))
    b.bone = 'Head'
    with b.push((0, -0.06, n + 0.16), (-22, 0, 0)):
        b.add(blob(0.66, 0.6, 0.54, 0.78, 4, 0.9), fur)
        b.add(lathe([(0.22, 0), (0.16, 0.18), (0.09, 0.27)], 9), fur, (0, -0.18, -0.08), (90, 0, 0))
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


def badger(b):  # shotgunner
    n = person(
        b,
        '#4A4660',
        '#D9363E',
        '#4A4660',
        INK,
        leg=0.24,
        torso=(0.84, 0.6, 0.56),
        arm=0.14,
        scarf='#FFFFFF',
        belt=INK,
        reach=(0.06, -0.34, -0.14),
    )
    b.bone = b.body
    for i in range(5):
        b.add(
            cylinder(0.045, 0.13, None, 0.01, 6),
            '#FFC21F',
            (-0.28 + i * 0.14, -0.3 + abs(i - 2) * 0.02, n - 0.3 + i * 0.045),
            (0, 20, 0),
        )
    b.bone = 'Head'
    with b.push((0, -0.1, n + 0.16), (-22, 0, 0)):
        b.add(blob(0.76, 0.72, 0.56, 0.66, 5, 0.9), '#FFFFFF')
        for s in (-1, 1):
            b.add(blob(0.2, 0.76, 0.56, 0.55, 4, 0.9), '#35304A', (s * 0.215, -0.005, 0.015))
            b.add(blob(0.19, 0.13, 0.2, 0.75, 3), '#35304A', (s * 0.36, 0.1, 0.23))
            b.add(blob(0.11, 0.08, 0.11, 0.75, 2), '#FFFFFF', (s * 0.37, 0.05, 0.25))
        b.add(blob(0.32, 0.34, 0.26, 0.65, 3), '#FFFFFF', (0, -0.37, -0.1))
        b.add(ball(0.075, 8, 5), INK, (0, -0.55, -0.04), scale=(1.2, 0.8, 0.9), gradient=0)
        eyes_bad(b, 0.2, -0.345, 0.06, 0.085, '#17132A', 12)


def rhino(b):  # bomber boss
    fur = '#BFC4E6'
    n = person(
        b,
        fur,
        '#D9363E',
        '#4A4660',
        INK,
        leg=0.26,
        torso=(1.0, 0.76, 0.68),
        arm=0.18,
        belly='#FFC21F',
        scarf='#FFFFFF',
        foot=1.35,
        k=0.55,
        sleeve=fur,
        reach=(0.2, -0.26, -0.34),
        out=0.06,
    )
    b.bone = b.body
    for i in range(3):  # warning stripes on the belly plate
        b.add(box(0.12, 0.05, 0.44, 0.01), INK, (-0.2 + 0.2 * i, -0.39, n - 0.34), (0, 24, 0))
    b.bone = 'Chest'  # bomb rack on the back
    b.add(box(0.8, 0.3, 0.5, 0.06), '#5B3A8C', (0, 0.46, n - 0.2))
    for x in (-0.26, 0.26):
        with b.push((x, 0.5, n + 0.16)):
            guns.bomb(b, 0.25, True)
    b.add(cylinder(0.2, 0.9, None, 0.04, 12), red(), (0, 0.62, n - 0.3), (0, 90, 0))
    for s, S in SIDES:  # big fists
        b.bone = 'Hand ' + S
        b.add(blob(0.36, 0.34, 0.32, 0.6, 4), fur, b.joints['Hand ' + S][1])
    b.joints['Head'] = ('Neck', (0, -0.12, n + 0.06))
    b.bone = 'Head'
    with b.push((0, -0.3, n + 0.12), (-22, 0, 0)):
        b.add(blob(0.82, 0.82, 0.64, 0.6, 5, 0.86), fur)
        b.add(
            lathe([(0.15, 0), (0.12, 0.2), (0.06, 0.42), (0.001, 0.56)], 10),
            red(),
            (0, -0.54, 0.06),
            (34, 0, 0),
            foot='#FF8A1F',
        )
        b.add(lathe([(0.1, 0), (0.06, 0.16), (0.001, 0.24)], 8), '#FFF1D8', (0, -0.3, 0.2), (16, 0, 0))
        b.add(ball(0.05, 6, 4), INK, (0.13, -0.65, -0.08), mirrored=True, line=0)
        eyes_bad(b, 0.3, -0.36, 0.1, 0.1, '#5A5F8C', 36)
        b.add(blob(0.2, 0.12, 0.3, 0.7, 3), fur, (0.36, 0.16, 0.32), (0, 24, 0), mirrored=True)
        b.add(blob(0.11, 0.06, 0.18, 0.7, 2), '#FFB3C4', (0.36, 0.1, 0.32), (0, 24, 0), mirrored=True)
        b.add(blob(0.6, 0.44, 0.34, 0.6, 4, 0.9), fur, (0, -0.44, -0.06))
        b.joints['Jaw'] = ('Head', b.here((0, -0.24, -0.2)))
        b.bone = 'Jaw'
        b.add(blob(0.52, 0.42, 0.16, 0.5, 3, 1), '#9FA5D0', (0, -0.42, -0.26))


def owl(b):  # sniper boss
    fur, C = '#6A3FA8', '#F5D9A6'
    n = person(
        b,
        fur,
        fur,
        '#FFB81F',
        '#FFB81F',
        leg=0.36,
        torso=(0.78, 0.62, 0.72),
        arm=0.12,
        belly=C,
        belt='#40246E',
        k=0.7,
        reach=(0.04, -0.42, -0.1),
    )
    for s, S in SIDES:  # wing cloak: a broad fan seen from above, on the bones that other animals use for ears
        b.joints['Wing ' + S] = ('Chest', (s * 0.26, 0.16, n - 0.14))
        b.bone = 'Wing ' + S
        for i in range(4):
            with b.push((s * 0.3, 0.16, n - 0.08), (0, 0, -s * (20 + 24 * i))):
                b.add(
                    box(0.26, 0.78 - 0.07 * i, 0.08, 0.03, (0.9, 1)),
                    ['#8B5BD0', '#6A3FA8'][i % 2],
                    (0, 0.34, -0.14 - 0.03 * i),
                    (-30, 0, 0),
                )
    b.bone = 'Head'
    with b.push((0, -0.06, n + 0.32), (-22, 0, 0)):
        b.add(blob(1.02, 0.78, 0.74, 0.72, 6, 0.92), fur)
        for s in (-1, 1):
            b.add(cylinder(0.25, 0.09, None, 0.03, 14), C, (s * 0.23, -0.36, 0.02), (90, 0, s * 14))
            b.add(lathe([(0.13, 0), (0.11, 0.12), (0.001, 0.5)], 6), '#40246E', (s * 0.3, 0.0, 0.24), (-8, s * 32, 0))
        b.add(cylinder(0.16, 0.12, None, 0.02, 12), EYE, (0.23, -0.38, 0.03), (90, 0, 14), finish=GLOW)
        b.add(ball(0.08, 8, 5), INK, (0.22, -0.45, 0.03), scale=(1, 0.4, 1.1), gradient=0, line=0)
        b.add(cylinder(0.21, 0.2, 0.18, 0.03, 12), '#3B3256', (-0.23, -0.42, 0.03), (90, 0, -14))  # scope eye
        b.add(cylinder(0.14, 0.22, None, 0.02, 12), '#FF3B4E', (-0.235, -0.425, 0.03), (90, 0, -14), finish=GLOW)
        b.add(box(0.36, 0.1, 0.09, 0.02), '#40246E', (0.23, -0.4, 0.21), (0, 20, 14))
        b.add(lathe([(0.1, 0), (0.07, 0.12), (0.001, 0.24)], 8), '#FFB81F', (0, -0.36, -0.08), (130, 0, 0))


# What they hold


@dataclass
class Weapon:
    draw: Callable  # (builder, quality from 0)
    scale: float
    left_hand: tuple | None  # where it lies, as modelled
    muzzle: tuple
    barrel: tuple | None = None  # a part that turns: who draws it, and its place


def draw_grenade(b, quality):
    with b.push((0, 0, 0.2)):
        b.add(blob(0.27, 0.27, 0.3, 0.7, 4), '#7BE04A')
        b.add(lathe([(0.14, -0.03), (0.142, 0.03)], 10, False), '#2F7A1E')
        b.add(cylinder(0.06, 0.1, None, 0.01, 8), INK, (0, 0, 0.18))
        b.add(torus(0.05, 0.014, 8, 4), '#FFD23A', (0.08, 0, 0.2), (90, 0, 0))


def draw_bomb(b, quality):
    with b.push((0, 0, 0.4)):
        guns.bomb(b, 0.3)


LEFT_HAND = dict(
    pistol=None,
    smg=(0, -0.28, -0.08),
    shotgun=(0, -0.48, 0),
    minigun=(0, -0.36, -0.1),
    sniper=(0, -0.44, 0.02),
    lava=(0, -0.3, -0.04),
    tesla=(0, -0.24, -0.06),
    grenade=(0, -0.42, -0.06),
)
MUZZLE = dict(
    pistol=(0, -0.5, 0.13),
    smg=(0, -0.76, 0.13),
    shotgun=(0, -0.84, 0.14),
    minigun=(0, -0.87, 0.1),
    sniper=(0, -1.26, 0.12),
    lava=(0, -0.74, 0.1),
    tesla=(0, -0.84, 0.1),
    grenade=(0, -0.73, 0.14),
)


def gun(kind, scale=1.0, colour=None):
    """The hero's guns have the colour of their quality, those of enemies one of their own."""

    def draw(b, quality):
        guns.gun(b, kind, quality, colour)

    barrel = (guns.minigun_barrel, (0, 0, 0.1)) if kind == 'minigun' else None
    return Weapon(draw, scale, LEFT_HAND[kind], MUZZLE[kind], barrel)


WEAPONS = {
    **{'gun-' + kind: gun(kind) for kind in guns.KINDS},
    'held-pistol': gun('pistol', 1.1, '#8A84A8'),
    'held-sniper': gun('sniper', 1.1, '#4A3D78'),
    'held-rifle': gun('smg', 1.45, '#5B6A78'),
    'held-cowboy': gun('pistol', 0.95, '#D8D4E6'),
    'held-shotgunner': gun('shotgun', 1.12, '#B8652F'),
    'held-sniper-boss': gun('sniper', 1.45, '#FF3B4E'),
    'held-bat': Weapon(lambda b, quality: guns.bat(b), 1.32, None, (0, -0.9, 0)),
    'held-grenader': Weapon(draw_grenade, 1.0, None, (0, 0, 0.2)),
    'held-bomber-boss': Weapon(draw_bomb, 1.0, None, (0, 0, 0.4)),
}

# file: who draws it, weapon in the right hand, in the left, size beside other figures, roundness of the parts
FIGURES = {
    'hero': (hero, 'gun-pistol', None, 1, 0.9),
    'pistol': (rabbit, 'held-pistol', None, 1, 0.7),
    'bat': (boar, 'held-bat', None, 1, 0.8),
    'demolition': (toad, None, None, 1, 0.8),
    'sniper': (heron, 'held-sniper', None, 1, 0.74),
    'rifle': (croc, 'held-rifle', None, 1, 0.64),
    'cowboy': (bull, 'held-cowboy', 'held-cowboy', 1, 0.62),
    'grenader': (mole, 'held-grenader', None, 1, 0.8),
    'shotgunner': (badger, 'held-shotgunner', None, 1, 0.62),
    'bomber-boss': (rhino, 'held-bomber-boss', None, 1.7, 0.85),
    'sniper-boss': (owl, 'held-sniper-boss', None, 1.6, 0.85),
}
GAME = 1.18  # all figures are so much larger in the game
LINE = 0.024  # width of the outline in the world
