"""The parcels, shut and open."""
import random

from builder import GLOW, SHINE, Builder
from shapes import blob, box, cylinder, prism, star, torus

INK, PAPER = '#2B1838', '#FFF8E8'
# paper, its shade, ribbon, stamp, size
TIERS = [
    ('#DB9A58', '#B4743A', '#F4E6C8', '#E8274B', (1.0, 0.84, 0.66)),
    ('#3E9DF2', '#2267C0', '#FFF3DA', '#E8274B', (1.12, 0.9, 0.78)),
    ('#FFC02E', '#E58A16', '#8E45D6', '#E8274B', (1.16, 0.92, 0.82)),
    ('#F0486A', '#B32650', '#FFD24A', '#8E45D6', (1.16, 0.92, 0.82)),
]


def add_bow(b, z, colour, s):
    for side in (-1, 1):
        loop = torus(0.15 * s, 0.058 * s, 12, 6)
        b.add(loop, colour, (side * 0.17 * s, 0, z + 0.1 * s), (78, 0, side * 18), (1.25, 1, 1))
        end = box(0.3 * s, 0.11 * s, 0.05 * s, 0.02)
        b.add(end, colour, (side * 0.22 * s, -0.16 * s, z + 0.03), (0, side * 12, side * -42))
    b.add(blob(0.17 * s, 0.17 * s, 0.16 * s, 0.6, 2), colour, (0, 0, z + 0.09 * s))


def add_lid(body, fine, flat, tier):
    paper, _, ribbon, _, (width, depth, height) = TIERS[tier]
    body.add(box(width + 0.07, depth + 0.07, 0.2, 0.04), paper, (0, 0, height - 0.06))
    flat.add(box(0.21, depth + 0.1, 0.225, 0.025), ribbon, (0, 0, height - 0.06))
    flat.add(box(width + 0.1, 0.2, 0.225, 0.025), ribbon, (0, 0, height - 0.06))
    add_bow(fine, height + 0.03, ribbon, 1.15 if tier else 0.95)


def add_flaps_and_contents(body, fine, tier):
    paper, shade, _, _, (width, depth, height) = TIERS[tier]
    body.add(box(width - 0.12, depth - 0.12, 0.04, 0.01), '#FFF3B0', (0, 0, height - 0.01), finish=GLOW)
    for side in (-1, 1):
        with body.push((side * width / 2, 0, height - 0.02), (0, side * 38, 0)):
            body.add(box(0.42, depth - 0.06, 0.05, 0.015), paper, (side * 0.2, 0, 0), foot=shade)
        with body.push((0, side * depth / 2, height - 0.02), (side * -40, 0, 0)):
            body.add(box(width - 0.08, 0.36, 0.05, 0.015), paper, (0, side * 0.17, 0), foot=shade)
    random.seed(tier + 3)
    for _ in range(18):
        at = (
            random.uniform(-0.4, 0.4) * width,
            random.uniform(-0.3, 0.3) * depth,
            height + 0.05 + random.uniform(0, 0.12),
        )
        turn = random.uniform(-50, 50), random.uniform(-40, 40), 0
        fine.add(cylinder(0.12, 0.05, None, 0.015, 12), '#FFC52E', at, turn, finish=SHINE)
    diamond = prism([(-0.14, 0.1), (0.14, 0.1), (0.21, 0), (0, -0.22), (-0.21, 0)], 0.13, 0.03)
    fine.add(diamond, '#35D6F5', (0.2, 0.05, height + 0.3), (12, -14, 0), finish=SHINE)
    fine.add(prism(star(5, 0.2, 0.1), 0.1, 0.025), '#FFE36E', (-0.2, 0.05, height + 0.34), (8, 16, 0), finish=SHINE)


def add_label_and_stamp(flat, tier):
    _, _, _, stamp, (width, depth, height) = TIERS[tier]
    y = -depth / 2 - 0.02
    flat.add(box(0.3, 0.03, 0.22, 0.012), PAPER, (-width * 0.29, y, height * 0.36))
    flat.add(box(0.2, 0.02, 0.03, 0.004), INK, (-width * 0.29, y - 0.02, height * 0.40))
    flat.add(box(0.14, 0.02, 0.03, 0.004), INK, (-width * 0.31, y - 0.02, height * 0.29))
    flat.add(box(0.2, 0.03, 0.24, 0.012), PAPER, (width * 0.31, y, height * 0.38))
    flat.add(box(0.14, 0.02, 0.17, 0.006), stamp, (width * 0.31, y - 0.016, height * 0.38))
    if tier >= 2:
        flat.add(prism(star(5, 0.07, 0.033), 0.03, 0.005), '#FFF3DA', (width * 0.31, y - 0.03, height * 0.37))


def parcel(tier, is_open):
    """Three builders and the width of their outlines, as shares."""
    paper, shade, ribbon, _, (width, depth, height) = TIERS[tier]
    body, fine, flat = Builder(), Builder(), Builder()
    body.add(box(width, depth, height, 0.045), paper, (0, 0, height / 2), foot=shade)
    flat.add(box(0.2, depth + 0.03, height + 0.015, 0.02), ribbon, (0, 0, height / 2))
    if is_open:
        add_flaps_and_contents(body, fine, tier)
    else:
        add_lid(body, fine, flat, tier)
    add_label_and_stamp(flat, tier)
    return (body, 1), (fine, 0.55), (flat, 0)
