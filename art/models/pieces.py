"""The list of all pieces: who draws them, what for, colliders, budgets of triangles, clips."""
import math

import fair
import harbour
import kit
import meadows
import shots

ALL = []


def add(world, name, use, make, **more):
    """more: colliders [(x, y, width, depth, height, turn)], budget, line (width of an outline), ground (height of the
    floor), moves, floats_at (height), hidden (nodes), clips, holders [(name, place, scale)], shut (a collider that goes
    when the gate opens), roundness."""
    ALL.append(dict(world=world, name=name, use=use, make=make, **more))


# Clips: t length, loop, step for switching at once, keys [(node, path, [(time, value)])].


def turn_about_z(*keys):
    return [(time, (0, 0, degrees)) for time, degrees in keys]


def lift(*keys):
    """A lid, by degrees."""
    return [(time, (-degrees, 0, 0)) for time, degrees in keys]


def scale(*keys):
    return [(time, size if hasattr(size, '__len__') else (size,) * 3) for time, size in keys]


def open_leaf(name, side):
    swing = ((0, 0), (0.08, -4), (0.2, 22), (0.38, 74), (0.48, 62), (0.6, 66))
    return name, 'rotation', turn_about_z(*((time, -side * degrees) for time, degrees in swing))


GATE = {
    'Idle': dict(
        t=0.1,
        step=1,
        keys=[
            ('Leaf L', 'rotation', turn_about_z((0, 0))),
            ('Leaf R', 'rotation', turn_about_z((0, 0))),
            ('Lamps Shut', 'scale', scale((0, 1))),
            ('Lamps Open', 'scale', scale((0, 0))),
        ],
    ),
    'Open': dict(
        t=0.6,
        step=1,
        keys=[
            open_leaf('Leaf L', -1),
            open_leaf('Leaf R', 1),
            ('Lamps Shut', 'scale', scale((0, 1), (0.1, 0), (0.6, 0))),
            ('Lamps Open', 'scale', scale((0, 0), (0.1, 1), (0.6, 1))),
        ],
    ),
}
CHEST = {
    'Idle': dict(
        t=2.0,
        loop=1,
        keys=[
            ('Lid', 'rotation', lift((0, 0), (1.4, 0), (1.58, 7), (1.72, 0), (1.82, 3), (2, 0))),
            ('Light', 'scale', scale((0, 0))),
        ],
    ),
    'Shake': dict(
        t=0.3,
        loop=1,
        keys=[
            ('Model', 'rotation', [(0.075 * i, (0, 5 * side, 2 * side)) for i, side in enumerate((0, 1, 0, -1, 0))]),
            ('Lid', 'rotation', lift((0, 0), (0.075, 8), (0.15, 0), (0.225, 8), (0.3, 0))),
        ],
    ),
    'Open': dict(
        t=0.5,
        keys=[
            ('Lid', 'rotation', lift((0, 0), (0.08, -2), (0.28, 88), (0.4, 74), (0.5, 78))),
            ('Light', 'scale', scale((0, 0), (0.1, (1, 1, 0.2)), (0.28, (1, 1, 1.6)), (0.5, 1))),
            ('Model', 'scale', scale((0, 1), (0.08, (1.08, 0.88, 1.08)), (0.24, (0.95, 1.1, 0.95)), (0.5, 1))),
        ],
    ),
}


def float_and_turn(*nodes):
    """To and fro, so that no pickup ever shows its edge; it floats up and down 6 cm on the way."""
    eighths = [(1.6 * i / 8, math.pi * i / 4) for i in range(9)]
    turns = [(node, 'rotation', turn_about_z(*((time, 35 * math.sin(a)) for time, a in eighths))) for node in nodes]
    height = [(time, (0, 0, 0.03 * math.sin(a + 0.8))) for time, a in eighths]
    return {'Idle': dict(t=1.6, loop=1, keys=[*turns, ('Lean', 'translation', height)])}


# The kit of each world

PATTERN = {'harbour': 'turquoise diamond', 'meadows': 'green diamonds', 'fair': 'grille'}
SOFT = {'harbour': 'sand, along walls', 'meadows': 'lawn, along walls', 'fair': 'ring plate with squares'}
WALLS = (
    ('wall-1', 2, 0, 'wall, alternate the two'),
    ('wall-2', 2, 1, 'wall, alternate the two'),
    ('wall-185', 1.85, 0, 'last wall beside the gate, rooms 12, 16 and 20 wide'),
    ('wall-085', 0.85, 0, 'last wall beside the gate, rooms 14, 18 and 22 wide'),
)
CORNER_PLANT = {'harbour': 'cactus', 'meadows': 'potted-tree', 'fair': 'crystals'}
OUTSIDE_PLANT = {'harbour': 'boulders', 'meadows': 'shrub', 'fair': 'lamp-stub'}


def add_kit(world):
    def piece(name, use, draw, *arguments, box=None, **more):
        """box: width, depth and height of its collider."""
        colliders = [(0, 0, *box)] if box else more.pop('colliders', ())
        add(world, name, use, lambda: draw(world, *arguments), colliders=colliders, **more)

    for number in range(3):
        piece(f'floor-plain-{number + 1}', 'floor, alternate the three', kit.tile, number, ground=-0.05, budget=20)
    piece('floor-pattern', PATTERN[world] + ', at most one tile in six', kit.tile, 3, ground=-0.05, budget=150)
    piece('floor-soft', SOFT[world], kit.tile, 4, ground=-0.05, budget=250)
    if world != 'fair':
        use = 'the same without flowers or pebbles, use it twice as often'
        piece('floor-soft-2', use, kit.tile, 5, ground=-0.05, budget=250)
    for name, length, variant, use in WALLS:
        budget = 350 if world == 'meadows' else 300
        piece(name, use, kit.wall, length, 1.15, 0.7, variant, box=(length, 0.7, 1.2), budget=budget)
    piece('wall-low', 'near wall, never hides the floor', kit.wall, 2, 0.4, box=(2, 0.7, 1.2), budget=300)
    piece('post', 'corners and every 8 to 10 m', kit.post, box=(0.92, 0.92, 1.5), budget=250)
    piece('lantern-post', 'the same in the evening', kit.lantern_post, box=(0.92, 0.92, 1.5), budget=300)
    pillars = [(x, 0, 0.72, 0.95, 2.2) for x in (-1.85, 1.85)]
    piece(
        'gate',
        'exit; lamps turn from red to green',
        kit.gate,
        colliders=pillars,
        hidden=('Lamps Open',),
        clips=GATE,
        budget=900,
        shut=(0, 0, 3, 0.7, 2.2),
    )
    piece('cover', 'cover', kit.cover, box=(2, 0.85, 1.2), budget=350)
    piece('barrel', 'side of the room', kit.barrel, box=(0.85, 0.85, 1.2), budget=250)
    piece(CORNER_PLANT[world], 'corners and outside', kit.plant, 0, box=(0.7, 0.7, 1.2), budget=300)
    use = 'along the walls' if world == 'fair' else 'outside'
    piece(OUTSIDE_PLANT[world], use, kit.plant, 1, box=(0.9, 0.8, 1.2), budget=300)


for world in ('harbour', 'meadows', 'fair'):
    add_kit(world)
add('fair', 'cloud', 'outside, scale 0.8 to 2', kit.cloud, budget=340)

# Crate, chests and pickups

LINE = 0.024
ITEMS = (
    'spring',
    'fine-cog',
    'star-gear',
    'parts',
    'sailcloth',
    'brass-sheet',
    'glow-glass',
    'ribbon',
    'odds-and-ends',
    'ticket',
)
QUALITIES = [f'Quality {quality + 1}' for quality in range(5)]

add('common', 'crate', 'cover in rows, side walls', kit.crate, colliders=[(0, 0, 0.95, 0.95, 1.2)], budget=250)
add('common', 'lantern', 'in the evening, on walls, stalls and hedges', kit.lantern, budget=250)
for name, use, kind in (('chest', 'standard chest', 0), ('chest-rewarded', 'rewarded chest', 1)):
    add(
        'common',
        name,
        use,
        lambda kind=kind: kit.chest(kind),
        colliders=[(0, 0, 1.1, 0.77, 1.2)],
        moves=1,
        hidden=('Light',),
        clips=CHEST,
        line=LINE,
        budget=400,
    )


def add_pickup(name, use, draw, budget):
    add('common', name, use, draw, floats_at=0.34, line=LINE, clips=float_and_turn('Model'), budget=budget)


add_pickup('coin', 'pickup', kit.coin, 120)
add_pickup('diamond', 'pickup', kit.diamond, 80)
add_pickup('heart', 'pickup, heals', kit.heal, 160)
add(
    'common',
    'weapon-card',
    'pickup; show one Quality node, hang the gun into Visuals',
    kit.card,
    floats_at=0.42,
    line=LINE,
    clips=float_and_turn(*QUALITIES, 'Visuals'),
    budget=300,
    hidden=QUALITIES[1:],
    holders=[('Visuals', (0, -0.1, 0.07), 0.5)],
)
add_pickup('parcel', 'pickup, all parcels', kit.parcel, 300)
for name in ITEMS:
    add_pickup(name, 'item pickup', lambda name=name: kit.item(name), 300)

for world in (harbour, meadows, fair):
    for name, (use, make, more) in world.PROPS.items():
        add(world.__name__, name, use, make, **more)

# Shots and what is thrown

for name, use, make in (
    ('hero-shot', 'shot of the hero', shots.hero_shot),
    ('pellet', 'one grain of a shotgun', shots.pellet),
    ('enemy-shot', 'shot of the Grumbles', shots.enemy_shot),
    ('melon', "the hero's grenade", shots.melon),
    ('soup', 'shot of the lava gun', shots.soup),
    ('lightning', 'shot of the tesla gun', shots.lightning),
):
    add('shots', name, use, make, moves=1, line=0.03, budget=300)
