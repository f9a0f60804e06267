"""Writes content/models/figures/<name>.glb.

    blender -b -noaudio --python art/models/make_figures.py [-- hero bat gun-pistol ...]
"""
import math
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parent))
import figures
import numpy as np
import poses
import rig
import shapes
from builder import FigureBuilder
from gltf import CORNERS, Gltf, rounded, to_gltf
from mathutils import Vector
from surface import Surface, Triangles, fan, sphere

OUT = pathlib.Path(__file__).resolve().parents[2] / 'content/models/figures'
DIRECTIONS = sphere(44)
GRIP = np.array((0, 0.03, 0.04))  # from the joint of the hand to what it holds
HOLDERS = [
    'Pistols Holder',
    'Shotgun Holder',
    'Minigun Holder',
    'Rocket Holder',
    'Tesla Holder',
    'Grenades Holder',
    'Sniper Holder',
]
UPPER_BONES = ('Spine', 'Chest', 'Neck', 'Head', 'Jaw', 'UpperArm', 'LowerArm', 'Hand', 'Ear', 'Ear2', 'Wing')
# Places on a triangle from which one looks whether it can be seen.
SPOTS = np.array(
    [
        (1 / 3, 1 / 3, 1 / 3),
        (0.84, 0.08, 0.08),
        (0.08, 0.84, 0.08),
        (0.08, 0.08, 0.84),
        (0.46, 0.46, 0.08),
        (0.08, 0.46, 0.46),
        (0.46, 0.08, 0.46),
    ]
)
ROUNDNESS_OF_WEAPONS = {
    'gun-tesla': 0.4,
    'gun-lava': 0.44,
    'gun-grenade': 0.5,
    'held-cowboy': 0.4,
    'held-shotgunner': 0.45,
}


class FigureDetail(shapes.Detail):
    smallest_ring = 1e-5

    def __init__(self, roundness):
        super().__init__(roundness, 0 if roundness >= 0.5 else 0.1)

    def corners_of_tube(self, count, radii):
        return self.corners(count)

    def cells_of_blob(self, count, size):
        return (count if count < 3 else max(2, math.floor(count * self.roundness + 0.35))), size


class ShadowDetail(FigureDetail):
    """A rough figure for the shadow: no small parts, few corners."""

    def corners(self, count):
        return 4 if count < 12 else 5

    def corners_of_tube(self, count, radii):
        return 0 if max(radii) < 0.08 else 4 if max(radii) > 0.15 else 3

    def rings_of_ball(self, count):
        return 3

    def cells_of_blob(self, count, size):
        cells = 2 if max(size) > 0.5 else 1
        return cells, tuple(q * (0.8 + 0.2 * cells / 2) for q in size)

    def has_bevel(self, size):
        return False

    def leaves_out(self, extents, line):
        return extents[0] < 0.175 and extents[1] < 0.26 or extents[0] < 0.05 or line < 1


def rigid_groups(builder, triangles):
    """The bone that carries each triangle, empty where it bends. Hips, spine and chest count as one."""
    body = {'Hips', 'Spine', 'Chest'}
    groups = ['Body' if a in body and b in body else a for a, b, _ in builder.bones]
    return np.array([groups[t[0]] if groups[t[0]] == groups[t[1]] == groups[t[2]] else '' for t in triangles.corners])


def visible_in_every_pose(builder, triangles):
    """Leaves out only what parts of the same bone hide."""
    visible = np.ones(len(triangles), bool)
    groups = rigid_groups(builder, triangles)
    for group in set(groups) - {''}:
        members = np.nonzero(groups == group)[0]
        part = triangles.subset(members)
        tree = part.tree()
        for i, corners, normal in zip(members, part.places, part.normals):
            rays = [Vector(ray) for ray in DIRECTIONS if ray @ normal > 0.05]
            starts = SPOTS @ corners + normal * 0.002
            visible[i] = any(tree.ray_cast(Vector(start), ray)[0] is None for start in starts for ray in rays)
    return visible


class Skin(Surface):
    """A surface whose vertices know their bones."""

    def __init__(self, builder, bone_names):
        numbers = {name: i for i, name in enumerate(bone_names)}
        joints = np.array([(numbers.get(a, 0), numbers.get(b, 0)) for a, b, _ in builder.bones])
        weights = np.array([round(share * 255) for _, _, share in builder.bones])
        weights[joints[:, 0] == joints[:, 1]] = 255
        triangles = Triangles(builder, range(len(builder.faces)), fan)
        visible = visible_in_every_pose(builder, triangles)
        super().__init__(builder, triangles, visible, triangles.tree(), 52, 60, DIRECTIONS, (weights, joints))

        count = len(self.points)
        self.joints, self.weights = np.zeros((count, 4), np.uint8), np.zeros((count, 4), np.uint8)
        self.joints[:, :2] = joints[self.points]
        self.weights[:, 0], self.weights[:, 1] = weights[self.points], 255 - weights[self.points]
        self.joints[self.weights == 0] = 0


class FigureFile:
    def __init__(self, kind):
        self.kind = kind
        self.draw, self.right, self.left, self.size, self.roundness = figures.FIGURES[kind]
        builder = self._build(FigureDetail(self.roundness))
        self.rig = rig.of(builder)
        self.skin = Skin(builder, self.rig.names)
        self.file = Gltf()
        self._add_bones()
        self._add_holders()
        self._add_skins()
        self._add_boxes()
        self.file.json['animations'] = [self._clip(name, clip) for name, clip in poses.clips(kind).items()]

    def _build(self, detail):
        shapes.use(detail)
        builder = FigureBuilder()
        self.draw(builder)
        return builder

    def _add_bones(self):
        line = figures.LINE * (1.3 if self.size > 1 else 1)
        extras = dict(scale=round(self.size * figures.GAME, 3), line=round(line, 4))
        self.file.node(None, name=self.kind, children=[], extras=extras)
        # A skinned mesh belongs beside its bones, not under them.
        self.file.node(None, name='Skin', mesh=0, skin=0)
        self.file.json['scenes'][0]['nodes'] = [0, 1]
        self.numbers = {}
        for name in self.rig.names:
            parent = self.numbers.get(self.rig.parents[name], 0)
            self.numbers[name] = self.file.node(parent, name=name, translation=rounded(self.rig.from_parent(name)))

    def _empty(self, name, parent, place, **more):
        return self.file.node(parent, name=name, translation=rounded(place, 4), **more)

    def _add_holders(self):
        for side, weapon in (('R', self.right), ('L', self.left)):
            if weapon or self.kind == 'hero':
                more = {'extras': {'file': weapon + '.glb'}} if weapon else {}
                self._empty('Weapon ' + side, self.numbers['Hand ' + side], GRIP, **more)
        if self.kind == 'hero':
            self._add_gun_holders()
            self._add_hand_rig()

    def _add_gun_holders(self):
        """Where the guns hang while the chest is turned as in Shot Idle: they point ahead."""
        at_chest = {}
        for is_light, stand in ((True, {**poses.STAND['hero'], **poses.AIM['hero']}), (False, poses.HEAVY)):
            out, up, ahead = stand['hand_r']
            hand = self.rig.places['UpperArm R'] + np.array((-out, up, ahead))
            at_chest[is_light] = hand + GRIP - self.rig.places['Chest']
        weapons = self._empty('Weapons', self.numbers['Chest'], (0, 0, 0))
        for holder in HOLDERS:
            is_light = holder == 'Pistols Holder'
            half = math.radians(-6 if is_light else -poses.HEAVY['chest'][1]) / 2
            turn = [0, round(math.sin(half), 5), 0, round(math.cos(half), 5)]
            self._empty(holder, weapons, at_chest[is_light], rotation=turn)

    def _add_hand_rig(self):
        main = self._empty('Main Rig', self.numbers['Root'], (0, 0, 0))
        for side in 'Left', 'Right':
            hand = self._empty(side + ' Hand Rig', main, (0, 0, 0))
            self._empty('Controller', hand, self.rig.places['Hand ' + side[0]])

    def _add_skins(self):
        inverse = np.tile(np.eye(4, dtype=np.float32), (len(self.rig.names), 1, 1))
        for i, name in enumerate(self.rig.names):
            inverse[i, 3, :3] = -self.rig.places[name]  # columns first
        joints = [self.numbers[name] for name in self.rig.names]
        matrices = self.file.accessor(inverse.reshape(-1, 16), 'MAT4')
        self.file.json['skins'] = [dict(joints=joints, skeleton=self.numbers['Root'], inverseBindMatrices=matrices)]
        self._add_skin(self.kind, self.skin)
        if self.kind != 'hero' and self.size == 1:
            figures.is_elite = True
            elite = Skin(self._build(FigureDetail(self.roundness)), self.rig.names)
            figures.is_elite = False
            self._show('Skin Elite', self._add_skin(self.kind + ' elite', elite), extras=dict(lineColour='#B86A00'))
        shadow = Skin(self._build(ShadowDetail(self.roundness)), self.rig.names)
        self._show('Shadow', self._add_shadow(shadow))

    def _show(self, name, mesh, **more):
        self.file.json['scenes'][0]['nodes'].append(self.file.node(None, name=name, mesh=mesh, skin=0, **more))

    def _add_skin(self, name, skin):
        look = self.file.look(skin)
        look['JOINTS_0'] = self.file.accessor(skin.joints, 'VEC4', False, CORNERS)
        look['WEIGHTS_0'] = self.file.accessor(skin.weights, 'VEC4', True, CORNERS)
        return self.file.mesh(name, look, skin.indices)

    def _add_shadow(self, skin):
        """Places and bones alone."""
        columns = np.concatenate((np.round(skin.positions * 2000), skin.joints, skin.weights), 1).astype(int)
        _, source, vertex = np.unique(columns, axis=0, return_index=True, return_inverse=True)
        indices = vertex.reshape(-1)[skin.indices].astype(np.uint16)
        self.shadow_triangles = len(indices)
        look = dict(
            POSITION=self.file.accessor(skin.positions[source], 'VEC3', False, CORNERS, True),
            JOINTS_0=self.file.accessor(skin.joints[source], 'VEC4', False, CORNERS),
            WEIGHTS_0=self.file.accessor(skin.weights[source], 'VEC4', True, CORNERS),
        )
        return self.file.mesh(self.kind + ' shadow', look, indices)

    def _add_boxes(self):
        """For the figure that falls."""
        limbs = [
            (f'Upper{limb} {side}', [f'{part} {side}' for part in parts])
            for side in 'LR'
            for limb, parts in (('Arm', ('UpperArm', 'LowerArm', 'Hand')), ('Leg', ('UpperLeg', 'LowerLeg', 'Foot')))
        ]
        bones = np.array([self.rig.names[joint] for joint in self.skin.joints[:, 0]])
        for bone, parts in [('Hips', ('Hips', 'Spine')), ('Chest', ('Chest',)), ('Head', ('Head',)), *limbs]:
            places = self.skin.positions[np.isin(bones, parts)]
            low, high = np.percentile(places, 4, axis=0), np.percentile(places, 96, axis=0)
            box = dict(centre=rounded((low + high) / 2 - self.rig.places[bone], 3), size=rounded(high - low, 3))
            self.file.nodes[self.numbers[bone]]['extras'] = dict(box=box)

    def _left_hand(self, clip):
        """Where the left hand lies on the gun."""
        weapon = figures.WEAPONS.get(self.right)
        if weapon and weapon.left_hand:
            return to_gltf(np.array(weapon.left_hand, float)) * weapon.scale + GRIP
        return to_gltf(np.array(figures.LEFT_HAND['shotgun'], float)) + GRIP if 'hands' in clip else None

    def _clip(self, name, clip):
        times, frames = self.rig.bake(clip, poses.STAND[self.kind], self._left_hand(clip))
        tracks = Tracks(self.file, times)
        for bone in self.rig.names:
            if clip.get('layer', 'full') == 'full' or bone.split()[0] in UPPER_BONES:
                tracks.add_bone(bone, self.numbers[bone], self.rig.from_parent(bone), [frame[bone] for frame in frames])
        events = [dict(name=event, time=time) for event, time in clip.get('events', ())]
        extras = dict(length=clip['t'], loop=bool(clip.get('loop')), layer=clip.get('layer', 'full'), events=events)
        if 'gait' in clip:
            extras['speed'] = round(rig.speed(clip['gait'], clip['t']) * self.size * figures.GAME, 2)
        extras.update({key: clip[key] for key in ('flash', 'hands') if key in clip})
        return dict(name=name, samplers=tracks.samplers, channels=tracks.channels, extras=extras)


class Tracks:
    """The moving values of one clip. What never leaves its rest is left out, what stands still has one key."""

    def __init__(self, file, times):
        self.file = file
        self.times = file.accessor(times.astype(np.float32), 'SCALAR', has_limits=True)
        self.start = None
        self.samplers, self.channels = [], []

    def add_bone(self, name, node, rest, frames):
        turns = np.array([rig.quaternion(turn) for _, turn, _ in frames])
        for i in range(1, len(turns)):
            if turns[i] @ turns[i - 1] < 0:
                turns[i] = -turns[i]
        self._add(node, 'rotation', -turns if turns[0, 3] < 0 else turns, np.array((0, 0, 0, 1.0)), 6e-4)
        self._add(node, 'translation', np.array([place for place, _, _ in frames]), rest, 4e-4)
        if name.split()[0] in ('Root', 'Wing'):
            self._add(node, 'scale', np.array([scale for _, _, scale in frames]), np.ones(3), 1e-3)

    def _add(self, node, path, values, rest, tolerance):
        if np.abs(values - rest).max() < tolerance:
            return
        times = self.times
        if np.abs(values - values[0]).max() < tolerance:
            if self.start is None:
                self.start = self.file.accessor(np.zeros(1, np.float32), 'SCALAR', has_limits=True)
            times, values = self.start, values[:1]
        if path == 'rotation':
            output = self.file.accessor(np.round(values * 32767).astype(np.int16), 'VEC4', True)
        else:
            output = self.file.accessor(values.astype(np.float32), 'VEC3')
        self.samplers.append(dict(input=times, output=output, interpolation='LINEAR'))
        self.channels.append(dict(sampler=len(self.samplers) - 1, target=dict(node=node, path=path)))


def make_figure(kind):
    figure = FigureFile(kind)
    figure.file.save(OUT / (kind + '.glb'))
    print('FIGURE', kind, len(figure.skin.indices), 'triangles, shadow', figure.shadow_triangles, flush=True)


def make_weapon(name):
    weapon = figures.WEAPONS[name]
    file = Gltf()
    file.node(None, name=name, children=[], extras=dict(line=figures.LINE))
    qualities = range(5) if name.startswith('gun-') else (0,)
    counts = []
    for quality in qualities:
        shapes.use(FigureDetail(ROUNDNESS_OF_WEAPONS.get(name, 0.55)))
        builder = FigureBuilder()
        with builder.push(scale=weapon.scale):
            weapon.draw(builder, quality)
        skin = Skin(builder, ['Root'])
        counts.append(len(skin.indices))
        has_variants = len(qualities) > 1
        mesh = file.mesh(f'{name} {quality + 1}' if has_variants else name, file.look(skin), skin.indices)
        file.node(0, name=f'Quality {quality + 1}' if has_variants else 'Model', mesh=mesh)
    if weapon.barrel:
        draw, place = weapon.barrel
        builder = FigureBuilder()
        draw(builder)
        skin = Skin(builder, ['Root'])
        mesh = file.mesh('Barrel', file.look(skin), skin.indices)
        file.node(0, name='Barrel', mesh=mesh, translation=rounded(to_gltf(np.array(place, float)), 4))
    for node, place, scale in (
        ('Muzzle', weapon.muzzle, weapon.scale),
        ('Right Hand', (0, 0.04, -0.03), 1),
        ('Left Hand', weapon.left_hand, weapon.scale),
    ):
        if place is not None:
            file.node(0, name=node, translation=rounded(to_gltf(np.array(place, float)) * scale, 4))
    file.save(OUT / (name + '.glb'))
    print('WEAPON', name, counts, 'triangles', flush=True)


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else [*figures.FIGURES, *figures.WEAPONS]
    for name in wanted:
        (make_figure if name in figures.FIGURES else make_weapon)(name)
