"""What guns fire, and what is thrown. Drawn so that they fly along z in the game."""
import math

from builder import GLOW, SHINE, Builder
from shapes import ball, cylinder, lathe, torus

ALONG = (90, 0, 0)  # a shape that is turned about z points where the shot flies


def hero_shot():
    """Long, with its weight in front."""
    b = Builder()
    profile = [(0.001, -0.3), (0.06, -0.2), (0.1, 0.0), (0.1, 0.12), (0.06, 0.2), (0.001, 0.23)]
    return b.add(lathe(profile, 8), '#FFFFFF', turn=ALONG, finish=GLOW, gradient=0)


def pellet():
    b = Builder()
    profile = [(0.001, -0.16), (0.07, -0.06), (0.085, 0.04), (0.05, 0.12), (0.001, 0.14)]
    return b.add(lathe(profile, 7), '#FFFFFF', turn=ALONG, finish=GLOW, gradient=0)


def enemy_shot():
    """A ball with a white spot on top, where the camera is."""
    b = Builder()
    b.add(ball(0.15, 10, 6), '#FF4F6D', finish=GLOW, gradient=0)
    return b.add(ball(0.075, 7, 4), '#FFFFFF', at=(0, 0.03, 0.105), finish=GLOW, gradient=0)


def melon():
    b = Builder()
    b.add(ball(0.2, 12, 7), '#3FAE4E', scale=(1, 1, 0.92), finish=SHINE)
    for turn in range(0, 180, 45):
        b.add(torus(0.185, 0.022, 14, 4), '#1C6E3B', turn=(90, 0, turn), scale=(1, 1, 1.1), line=0)
    b.add(cylinder(0.028, 0.1, 0.02, 0.01, 6), '#8A5A34', at=(0, 0, 0.22), turn=(18, 0, 0))
    return b.add(ball(0.035, 6, 4), '#FFD23F', at=(0, -0.02, 0.28), finish=GLOW, gradient=0)


def soup():
    """A hot drop, round in front."""
    b = Builder()
    profile = [(0.001, -0.3), (0.07, -0.16), (0.15, 0.0), (0.16, 0.08), (0.1, 0.18), (0.001, 0.22)]
    b.add(lathe(profile, 9), '#FF8A1F', turn=ALONG, finish=GLOW, gradient=0)
    return b.add(ball(0.09, 7, 4), '#FFE27A', at=(0, -0.04, 0.1), finish=GLOW, gradient=0)


def lightning():
    """A ball with rays that are never at rest: the game turns it."""
    b = Builder()
    b.add(ball(0.11, 8, 5), '#FFFFFF', finish=GLOW, gradient=0)
    for i in range(6):
        a = math.pi * i / 3
        way = (math.cos(a), math.sin(a) * 0.8, math.sin(2 * a) * 0.4)
        matrix_end = tuple(0.3 * c for c in way)
        b.limb((0, 0, 0), matrix_end, 0.035, 0.004, '#D8FBFF', 4)
    return b
