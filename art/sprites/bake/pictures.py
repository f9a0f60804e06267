"""Photographs models for the sprites that show them, into art/sprites/baked.

    blender -b -noaudio --python-use-system-env --python art/sprites/bake/pictures.py -- PICTURE ...

Pictures: bosses, gadgets, hero, login, parcels, weapons (minutes each), world-1 to world-6."""
import math
import random
import sys
import tempfile

sys.path.insert(0, __file__.rpartition('/')[0])
from studio import HERE, look, make_mesh, photograph, place, set_up, shine

import gadgets
import guns
import kit
from builder import GLOW, Builder
from mathutils import Matrix
from parcel import TIERS, parcel
from PIL import Image
from posed import place_figure
from shapes import box, cylinder, lathe, mix

OUT = HERE.parent / 'baked'
LILAC = '#C9B7E8'


# Sheets of small things: each is turned, photographed in its cell, cut out and centred.


def turned(x, y, z):
    return (
        Matrix.Rotation(math.radians(x), 4, 'X')
        @ Matrix.Rotation(math.radians(y), 4, 'Y')
        @ Matrix.Rotation(math.radians(z), 4, 'Z')
    )


def stand(model, column, row, turn, scale, middle):
    """middle: the point of the model that lies in the middle of the cell."""
    away = Matrix.Translation([-c for c in middle])
    model.matrix_world = Matrix.Translation((column, 0, row)) @ turn @ Matrix.Scale(scale, 4) @ away


def cut(sheet, column, row, cell, size, largest_growth, name):
    """size: of the thing in its cell."""
    part = sheet.crop((column * cell, row * cell, (column + 1) * cell, (row + 1) * cell))
    part = part.crop(part.getbbox())
    growth = min(size / max(part.size), largest_growth)
    part = part.resize((round(part.width * growth), round(part.height * growth)), Image.LANCZOS)
    picture = Image.new('RGBA', (cell, cell))
    picture.paste(part, ((cell - part.width) // 2, (cell - part.height) // 2))
    picture.save(OUT / (name + '.png'))


def take_sheet():
    with tempfile.NamedTemporaryFile(suffix='.png') as file:
        photograph(file.name)
        return Image.open(file.name).convert('RGBA')


WEAPON_SCALE = {
    'pistol': 1.5,
    'smg': 1.14,
    'shotgun': 1.0,
    'minigun': 1.08,
    'sniper': 0.84,
    'lava': 1.1,
    'tesla': 1.08,
    'grenade': 1.12,
}
WEAPON_MIDDLE = {**guns.MIDDLE, 'smg': -0.22, 'tesla': -0.22}


def weapons():
    """Eight kinds in the colours of five qualities."""
    set_up(1600, 2560, 72, key_turn=(30, 10, -30), ambience=1.05)
    turn = Matrix.Rotation(math.radians(-16), 4, 'Y') @ turned(18, 0, 66)
    for row, kind in enumerate(guns.KINDS):
        for quality in range(5):
            b = Builder()
            guns.gun(b, kind, quality)
            scale = WEAPON_SCALE[kind]
            model = place(make_mesh(b), scale=scale, outline=0.034)
            stand(model, quality - 2, 3.5 - row, turn, scale * 0.62, (0, WEAPON_MIDDLE[kind], 0.06))
    look((0, 0, 0), 0, 40, width=8)
    sheet = take_sheet()
    for row, kind in enumerate(guns.KINDS):
        for quality in range(5):
            cut(sheet, quality, row, 320, 240 if kind == 'pistol' else 310, 1.5, f'gun-{kind}-{quality}')


def parcels():
    set_up(1760, 880, 72, key_turn=(36, 6, -26), ground=LILAC, ambience=1.02)
    for tier in range(4):
        for is_open in (0, 1):
            scale = 0.47 if is_open else 0.57
            middle = 0, 0, TIERS[tier][4][2] / 2 + (0.1 if is_open else 0.14)
            for builder, line in parcel(tier, is_open):
                model = place(make_mesh(builder), scale=scale, outline=0.03 * line)
                stand(model, tier - 1.5, 0.5 - is_open, turned(25, 0, -24), scale, middle)
    look((0, 0, 0), 0, 40, width=2)
    sheet = take_sheet()
    for tier in range(4):
        for is_open in (0, 1):
            cut(sheet, tier, is_open, 440, 432, 1.3, f'parcel-{tier}' + ('-open' if is_open else ''))


def gadgets_of_hotkeys():
    set_up(640, 320, 72, key_turn=(30, 10, -30), ambience=1.05)
    things = (('melon', gadgets.melon, -18, 30, 0.04), ('tester', gadgets.tester, 20, 24, 0.12))
    for column, (_, draw, lean, turn, middle) in enumerate(things):
        b = Builder()
        draw(b)
        matrix = Matrix.Rotation(math.radians(lean), 4, 'Y') @ turned(20, 0, turn)
        stand(place(make_mesh(b), outline=0.026), column - 0.5, 0, matrix, 1, (0, 0, middle))
    look((0, 0, 0), 0, 40, width=1)
    sheet = take_sheet()
    for column, (name, *_) in enumerate(things):
        cut(sheet, column, 0, 320, 250, 1.5, name)


def bosses():
    set_up(800, 400, 72, ground=LILAC, ambience=1.0)
    place_figure('bomber-boss', (-1.52, 0, 0), -22, 1)
    place_figure('sniper-boss', (1.5, 0, 0), -14, 1)
    look((0, 0, 2.05), 10, 30, width=2.95)
    sheet = take_sheet()
    sheet.crop((0, 0, 400, 400)).save(OUT / 'boss.png')
    sheet.crop((400, 0, 800, 400)).save(OUT / 'boss-2.png')


def hero():
    set_up(760, 900, 160, ground=LILAC, ambience=1.0)
    place_figure('hero', (0, 0, 0), -22, 1, 0.03)
    look((0.08, 0, 0.82), 10, 14, 9.4)
    photograph(OUT / 'hero.png')


def login():
    """Maple among the Grumbles, on their parcels."""
    set_up(1080, 1150, 72, ground=LILAC, ambience=1.0)
    place_figure('hero', (0.15, -1.9, 0), -14, 1.8, 0.03)
    for kind, at, turn, scale in (
        ('bomber-boss', (2.25, 2.2, 0), -16, 0.95),
        ('sniper-boss', (-2.4, 2.3, 0), 22, 0.95),
        ('pistol', (-2.0, -0.3, 0), 26, 1.3),
        ('bat', (2.2, -0.3, 0), -26, 1.3),
        ('demolition', (0.2, 1.5, 0.55), 0, 1.35),
        ('cowboy', (0, 3.4, 1.7), 0, 1.5),
    ):
        place_figure(kind, at, turn, scale)
    for tier, x, y, turn, scale in (
        (0, 0, 3.4, 4, 2.3),
        (1, 0.2, 1.5, -6, 0.7),
        (1, -3.1, -1.0, 18, 1.1),
        (2, 3.2, -1.2, -16, 1.1),
        (0, -1.35, -2.5, 22, 0.8),
        (3, 1.75, -2.5, -20, 0.85),
    ):
        for builder, line in parcel(tier, False):
            place(make_mesh(builder), (x, y, 0), turn, scale, 0.03 * line)
    look((0, 0, 1.62), 12, 17, 22.5)
    photograph(OUT / 'key.png')


# The islands of the lobby: a corner of a room on a floating slab.

WORLDS = {
    1: ('harbour', ('pistol', 'bat', 'rifle'), dict(key='#FFE8C4', sky='#CFE0FF', horizon='#F2D9D2', ground='#B87F86')),
    2: (
        'meadows',
        ('pistol', 'bat', 'demolition'),
        dict(key='#FFEFD0', sky='#CBE6FF', horizon='#E2ECF5', ground='#B9A9D8'),
    ),
    3: (
        'fair',
        ('cowboy', 'shotgunner', 'grenader'),
        dict(key='#FFE6E0', sky='#B9C4FF', horizon='#C4A8F0', ground='#6A4FA8'),
    ),
}
# The way home: the same lands by the light of their lanterns.
EVENING = dict(key='#C98A78', key_turn=(52, 0, 20), ambience=0.74, sky='#5468C8', horizon='#A87FC0', ground='#4A3A86')
LANDS_BY_EVENING = {4: 1, 5: 2, 6: 3}
LANTERNS = '#FFB02E', '#FF7440', '#FFCA52'
SOFT_TILES = {(0, 0), (0, 1), (4, 0), (4, 4), (1, 4), (0, 4), (3, 0)}
PATTERN_TILES = {(2, 2), (2, 3), (3, 2), (1, 1)}
LINE = 0.045


def open_gate(world):
    gate = kit.gate(world)
    nodes = gate.faces_by_node()
    for name, degrees in (('Leaf L', 66), ('Leaf R', -66)):
        faces, pivot = nodes[name]
        hinge = Matrix.Translation(pivot)
        swing = hinge @ Matrix.Rotation(math.radians(degrees), 4, 'Z') @ hinge.inverted()
        for point in {point for face in faces for point in gate.faces[face]}:
            gate.points[point] = swing @ gate.points[point]
    for face in reversed(nodes['Lamps Shut'][0]):
        del gate.faces[face], gate.colours[face], gate.finishes[face]
    return gate


def lantern(colour):
    b = Builder()
    b.add(cylinder(0.2, 0.12, None, 0.02, 10), kit.INK, (0, 0, 0.06))
    paper = lathe([(0.2, 0), (0.42, 0.16), (0.48, 0.38), (0.42, 0.6), (0.2, 0.76)], 12, False)
    b.add(paper, mix(colour, '#FFF0B0', 0.25), (0, 0, 0.1), finish=GLOW, foot=mix(colour, '#E0451E', 0.6))
    for height, width in ((0.26, 0.43), (0.48, 0.48), (0.7, 0.43)):
        b.add(lathe([(width, -0.015), (width + 0.025, 0), (width, 0.015)], 12, False), '#C9562E', (0, 0, height))
    b.add(cylinder(0.24, 0.12, None, 0.03, 10), kit.INK, (0, 0, 0.9))
    return b


class Island:
    def __init__(self, world, is_evening):
        self.world, self.foes, light = WORLDS[world]
        day = dict(key_turn=(40, 0, 6), ambience=0.9, **light)
        set_up(1080, 960, 160 if is_evening else 72, softness=2.5, **(EVENING if is_evening else day))
        random.seed(3)
        self.add_ground()
        self.add_walls()
        self.add_things()
        self.add_figures()
        if is_evening:
            self.add_lanterns()
        look((0, 0, 0.5), 34, 40, yaw=45, width=14.6)

    def put(self, builder, *places, line=LINE * 0.7):
        """places: (x, y, z, turn, scale)"""
        mesh = make_mesh(builder)
        for x, y, z, turn, scale in places:
            place(mesh, (x, y, z), turn, scale, line)

    def add_ground(self):
        slab, joints = Builder(), Builder()
        slab.add(box(11.3, 11.3, 0.5, 0.2), '#8C5AD0', (0, 0, -0.5))
        slab.add(box(10.7, 10.7, 0.9, 0.3), '#5B3390', (0, 0, -1.1), foot='#3A1F66')
        self.put(slab, (0, 0, 0, 0, 1), line=LINE)
        joints.add(box(10.2, 10.2, 0.2, 0), kit.STYLES[self.world]['grout'], (0, 0, -0.16), gradient=0)
        self.put(joints, (0, 0, 0, 0, 1), line=0)
        tiles = [make_mesh(kit.tile(self.world, variant)) for variant in range(5)]
        for i in range(5):
            for j in range(5):
                variant = 4 if (i, j) in SOFT_TILES else 3 if (i, j) in PATTERN_TILES else (i * 2 + j) % 3
                place(tiles[variant], (-4 + 2 * i, -4 + 2 * j, 0))

    def add_walls(self):
        left = [(-5, -4 + 2 * j, 0, 90, 1) for j in range(5)]
        self.put(kit.wall(self.world), *left[1::2], (-4, 5, 0, 0, 1), (4, 5, 0, 0, 1))
        self.put(kit.wall(self.world, v=1), *left[::2])
        self.put(kit.post(self.world), (-5, 5, 0, 0, 1), (5, 5, 0, 0, 1), (-5, -5, 0, 0, 1))
        self.put(open_gate(self.world), (0, 5, 0, 0, 1), line=LINE * 0.8)

    def add_things(self):
        self.put(
            kit.crate(),
            (-4, 3.7, 0, 8, 1.25),
            (-2.8, 3.9, 0, -12, 1),
            (-3.9, 3.8, 1.2, 30, 0.9),
            (4.1, -0.4, 0, 10, 1.2),
            (4.2, 0.8, 0, -8, 0.9),
        )
        self.put(kit.barrel(self.world, True), (3.9, 3.7, 0, 30, 1.2))
        self.put(kit.barrel(self.world), (3.0, 4.0, 0, 0, 1.1), (-4.1, -3.9, 0, 0, 1.15))
        self.put(kit.plant(self.world, 0), (-4.0, 0.6, 0, 0, 1.2), (4.2, -2.2, 0, 0, 1.1))
        self.put(kit.plant(self.world, 1), (-4.1, -2.2, 0, 40, 1.1), (4.2, 2.3, 0, 40, 1.0))
        self.put(kit.cover(self.world), (-1.4, 0.9, 0, 0, 1.1))
        self.put(kit.chest(), (2.2, 3.3, 0, 30, 1.4))
        self.put(kit.coin(), *[(x, y, 0.5, 45, 1.4) for x, y in ((3.2, -3.9), (4.0, -3.5), (2.4, -4.2), (3.4, -3.0))])

    def add_figures(self):
        place_figure('hero', (0.6, -2.0, 0), 22, 1.75, LINE * 0.9)
        for kind, at, turn in zip(self.foes, ((-2.4, 2.2, 0), (2.2, 0.6, 0), (-2.6, -2.4, 0)), (30, 40, 62)):
            place_figure(kind, at, turn, 1.5)


    def add_lanterns(self):
        """Along the walls and on their posts."""
        places = [(-5, y, 1.25) for y in (-3, -1, 1, 3)] + [(x, 5, 1.25) for x in (-3.6, 3.6)]
        places += [(-5, 5, 1.75), (5, 5, 1.75), (-5, -5, 1.75)]
        for i, (x, y, z) in enumerate(places):
            self.put(lantern(LANTERNS[i % len(LANTERNS)]), (x, y, z, 0, 1.1))
        # A few lamps for all of them: each more is more noise.
        for at in ((-3.6, -2.6, 3), (-3.4, 3.4, 3.4), (3.6, 3.4, 3)):
            shine(at, '#FFB45A', 340)


def island(number):
    Island(LANDS_BY_EVENING.get(number, number), number in LANDS_BY_EVENING)
    photograph(OUT / f'world-{number}.png')


PICTURES = {
    'bosses': bosses,
    'gadgets': gadgets_of_hotkeys,
    'hero': hero,
    'login': login,
    'parcels': parcels,
    'weapons': weapons,
    **{f'world-{number}': lambda number=number: island(number) for number in (*WORLDS, *LANDS_BY_EVENING)},
}

if __name__ == '__main__':
    OUT.mkdir(exist_ok=True)
    for name in sys.argv[sys.argv.index('--') + 1 :]:
        PICTURES[name]()
