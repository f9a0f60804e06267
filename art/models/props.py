"""How a prop is declared, and shapes that several worlds use."""
import math

from builder import Builder
from shapes import blob, cylinder, lathe


def props():
    """A list of props, and the decorator that fills it:

    @prop('mail-sack', 'beside the way', 0.8, 0.6)      name, what for, width and depth of the collider
    def mail_sack(b): ...                               gets a builder

    taller=1.4 stretches what is drawn. Shots fly at 0.8 m, so whatever stops them must look as high.
    """
    all_props = {}

    def prop(name, use, width=None, depth=None, height=1.2, colliders=None, budget=350, taller=1, **more):
        def declare(draw):
            def make():
                b = Builder()
                with b.push(scale=(1, 1, taller)):
                    draw(b)
                return b

            box = [(0, 0, width, depth if depth >= 0.5 else 0.5, height)] if width else []
            all_props[name] = use, make, dict(colliders=box if colliders is None else colliders, budget=budget, **more)
            return draw

        return declare

    return all_props, prop


def wheel(b, x, y, radius, colour, hub, width=0.14):
    """A cart's wheel, along its side; thick, so that it reads from above."""
    half = width / 2
    tyre = [(radius * 0.8, -half), (radius, -half + 0.02), (radius, half - 0.02), (radius * 0.8, half)]
    b.add(lathe(tyre, 12), colour, (x, y, radius), (90, 0, 0))
    b.add(cylinder(radius * 0.3, width + 0.08, None, 0.02, 8), hub, (x, y, radius), (90, 0, 0))


def sack(b, x, y, z, width, depth, height, colour, band=None, turn=0, has_neck=True):
    b.add(blob(width, depth, height, 0.55, 3, 0.82), colour, (x, y, z + height / 2), (0, 0, turn))
    if band:
        belt = blob(width * 1.03, depth * 1.03, height * 0.3, 0.4, 2)
        b.add(belt, band, (x, y, z + height * 0.45), (0, 0, turn))
    if has_neck:
        neck = lathe([(0.07, 0), (0.13, 0.12), (0.001, 0.08)], 7, False)
        b.add(neck, colour, (x, y, z + height - 0.03), (8, 0, turn))


def disc(b, radius, hole, colour, height):
    """Painted on the floor; with a hole it is a ring."""
    b.add(lathe([(radius, height), (max(hole, 0.001), height)], 28, False), colour, gradient=0)


def ripples(b, colour):
    """Two waves, painted on the water."""
    for x, y, length in ((0, 0, 1.7), (0.5, 0.24, 0.8)):
        crest = [(x - length / 2, y, 0), (x, y - 0.05, 0), (x + length / 2, y, 0), (x, y + 0.05, 0)]
        b.add((crest, [(0, 1, 2, 3)]), colour, gradient=0)


def rose(b, points, length, width, colours, height, turn=0):
    """The points of a compass, painted on the floor, each light on one side and dark on the other."""
    waist = length * 0.3
    width = min(width, 2 * waist * math.tan(math.pi / points))  # or neighbours would flicker where they overlap
    for i in range(points):
        for side, colour in zip((-1, 1), colours):
            half = [(0, 0, height), (side * width / 2, waist, height), (0, length, height)]
            b.add((half[::side], [(0, 1, 2)]), colour, turn=(0, 0, turn + 360 / points * i), gradient=0)
