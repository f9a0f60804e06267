"""The two gadgets of the hotkeys: Pocket Melon and Spark Tester."""
import math

from builder import GLOW, SHINE
from shapes import ball, box, cylinder, lathe, prism, torus

BLUE, DARK, LIGHT, GOLD = '#2E9BFF', '#3B3256', '#F6F2FF', '#FFC531'


def melon(b):
    b.add(ball(0.3, 24, 16), '#57C84D', finish=SHINE)
    heights = [i * 0.2 - 1.2 for i in range(13)]
    for stripe in range(8):
        ways = [(t, stripe * math.pi / 4 + 0.12 * math.sin(5 * t)) for t in heights]
        points = [
            (0.302 * math.cos(t) * math.cos(a), 0.302 * math.cos(t) * math.sin(a), 0.302 * math.sin(t)) for t, a in ways
        ]
        b.tube(points, [0.012 + 0.022 * math.cos(t) for t in heights], '#1F7A35', 5)
    b.add(lathe([(0.306, -0.045), (0.318, -0.03), (0.318, 0.03), (0.306, 0.045)], 24, False), BLUE)
    b.add(cylinder(0.09, 0.09, None, 0.015, 12), DARK, (0, 0, 0.33))
    b.add(box(0.05, 0.2, 0.035, 0.01), LIGHT, (0, -0.1, 0.37), (-24, 0, 0))
    b.add(torus(0.075, 0.02, 14, 6), GOLD, (0.13, 0, 0.35), (90, 0, 20))


def tester(b):
    b.add(box(0.3, 0.2, 0.42, 0.05), BLUE, (0, 0, -0.02), finish=SHINE)
    b.add(box(0.32, 0.1, 0.08, 0.02), DARK, (0, 0, -0.2))
    b.add(box(0.22, 0.03, 0.16, 0.015), DARK, (0, -0.1, 0.05))
    b.add(box(0.17, 0.03, 0.11, 0.01), '#8CF1FF', (0, -0.108, 0.05), finish=GLOW)
    for side in (-1, 1):
        b.add(cylinder(0.045, 0.1, None, 0.01, 10), DARK, (0.09 * side, 0, 0.23))
        b.add(cylinder(0.026, 0.16, None, 0.005, 8), '#C9D3E4', (0.09 * side, 0, 0.33))
        b.add(ball(0.05, 10, 8), GOLD, (0.09 * side, 0, 0.42))
    flash = [(-0.03, 0.1), (0.05, 0.1), (0.012, 0.02), (0.055, 0.02), (-0.035, -0.1), (-0.005, -0.015), (-0.05, -0.015)]
    b.add(prism(flash, 0.04, 0.004), '#FFF3A0', (0, -0.01, 0.45), (0, 0, 0), (1.1, 1, 1.1), finish=GLOW)
    b.add(cylinder(0.05, 0.05, None, 0.01, 10), '#F0384F', (0.07, -0.11, -0.1), (90, 0, 0))
