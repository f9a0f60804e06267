"""Writes content/models/pieces/<world>/<piece>.glb.

    blender -b -noaudio --python art/models/make_pieces.py [-- harbour coin ...]
"""
import math
import pathlib
import random
import sys

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parent))
import numpy as np
import pieces
import shapes
from gltf import Gltf, rounded, to_gltf
from mathutils import Euler, Vector
from mathutils.geometry import tessellate_polygon
from surface import Surface, Triangles, sphere

OUT = pathlib.Path(__file__).resolve().parents[2] / 'content/models/pieces'
DIRECTIONS = sphere(60)
CAMERAS = sphere(400)[sphere(400)[:, 2] > 0.5]  # where the steep camera can stand, whatever way the piece is turned
FLAT_GROUND = [[-9, -9], [9, -9], [9, 9], [-9, 9]]
# Roundness, and the boxes that lose their bevels: coarser until the piece fits its budget.
COARSER = ((0.8, 0.07), (0.8, 0.11), (0.76, 0.15), (0.7, 0.19), (0.64, 0.25), (0.56, 0.3), (0.5, 0.3), (0.42, 0.4))


def spots(count):
    """Points spread over a triangle, so many along an edge."""
    points = [(i, j, count - 1 - i - j) for i in range(count) for j in range(count - i)]
    return np.array(points, float) / (count - 1) * 0.9 + 0.1 / 3


SPOTS = {count: spots(count) for count in range(3, 15)}


def cut(builder, face):
    """Outlines of more than four corners may turn inwards."""
    triangles = [(0, i, i + 1) for i in range(1, len(face) - 1)]
    if len(face) <= 4:
        return triangles
    points = [builder.points[i] for i in face]
    up = sum((points[i].cross(points[(i + 1) % len(points)]) for i in range(len(points))), Vector())

    def looks_up(a, b, c):
        return (points[b] - points[a]).cross(points[c] - points[a]).dot(up) > 0

    return [t if looks_up(*t) else t[::-1] for t in tessellate_polygon([points])]


def seen_from(triangles, tree, directions):
    """Which triangles a camera in one of the directions can see."""
    visible = np.ones(len(triangles), bool)
    for i, (corners, normal) in enumerate(zip(triangles.places, triangles.normals)):
        rays = [Vector(ray) for ray in directions if ray @ normal > 0.03]
        longest = max(np.linalg.norm(corners[k] - corners[k - 1]) for k in range(3))
        starts = SPOTS[int(min(14, max(3, longest / 0.09)))] @ corners + normal * 0.002
        visible[i] = any(tree.ray_cast(Vector(start), ray)[0] is None for start in starts for ray in rays)
    return visible


def count_flickering(triangles, tree, visible):
    """Faces of one plane that lie over each other."""
    count = 0
    for i in np.nonzero(visible)[0]:
        if triangles.area[i] < 8e-4:
            continue
        near = tree.find_nearest_range(Vector(triangles.places[i].mean(0)), 0.0009)
        count += any(
            j != i and j < len(triangles) and visible[j] and normal.dot(Vector(triangles.normals[i])) > 0.99
            for _, normal, j, _ in near
        )
    return count


def make_surface(builder, faces, stands_still, ground):
    """ground: the height of the floor that hides what is below, or None."""
    triangles = Triangles(builder, faces, cut)
    floor = [] if ground is None else [[x, y, ground] for x, y in FLAT_GROUND]
    tree = triangles.tree(floor, [(0, 1, 2), (0, 2, 3)] if floor else ())
    visible = seen_from(triangles, tree, CAMERAS if stands_still else DIRECTIONS)
    flickering = count_flickering(triangles, tree, visible)
    return Surface(builder, triangles, visible, tree, 50, 50, DIRECTIONS), flickering


def quaternion(degrees):
    """Turned about the axes of modelling, as the file wants it."""
    q = Euler([math.radians(a) for a in degrees]).to_quaternion()
    return [q.x, q.z, -q.y, q.w]


class PieceFile:
    def __init__(self, piece):
        self.piece = piece
        self.builder = piece['make']()
        self.triangles = self.flickering = 0
        self.file = Gltf()
        root = dict(name=piece['name'], children=[])
        if piece.get('line'):
            root['extras'] = dict(line=piece['line'])
        self.places = {}  # of nodes, by name
        self.file.node(None, **root)
        self.top = (
            self._add(0, name='Lean', translation=[0, piece['floats_at'], 0], rotation=rounded(quaternion((-52, 0, 0))))
            if piece.get('floats_at')
            else 0
        )
        self._add_meshes()
        self._add_holders()
        self._add_colliders()
        self._add_clips()

    def _add(self, parent, **fields):
        number = self.file.node(parent, **fields)
        self.places.setdefault(fields['name'], number)
        return number

    def _add_meshes(self):
        nodes = self.builder.faces_by_node()
        for name in sorted(nodes, key=lambda name: name != 'Model'):
            faces, pivot = nodes[name]
            is_on_ground = name == 'Model' and not self.piece.get('floats_at')
            surface, flickering = make_surface(
                self.builder,
                faces,
                is_on_ground and not self.piece.get('moves'),
                self.piece.get('ground', 0.0) if is_on_ground else None,
            )
            self.flickering = flickering or self.flickering
            pivot = to_gltf(np.array(pivot, float))
            surface.positions = (surface.positions - pivot).astype(np.float32)
            if name == 'Light':
                surface.outline[:, :3] = 0  # light has none
            node = dict(name=name, mesh=self.file.mesh(name, self.file.look(surface), surface.indices))
            if np.abs(pivot).max() > 0:
                node['translation'] = rounded(pivot)
            if name in self.piece.get('hidden', ()):
                node['scale'] = [0, 0, 0]
            is_variant = name.startswith('Quality')
            self._add(self.top if name == 'Model' or is_variant else self.places.get('Model', self.top), **node)
            if not (is_variant and self.triangles):  # one of the variants counts
                self.triangles += len(surface.indices)

    def _add_holders(self):
        for name, place, scale in self.piece.get('holders', ()):
            self._add(
                self.top,
                name=name,
                translation=rounded(to_gltf(np.array(place, float))),
                scale=[scale] * 3,
                rotation=rounded(quaternion((0, 0, 90))),
            )

    def _add_colliders(self):
        """Boxes of (x, y, width, depth, height) and if need be a turn."""
        boxes = [('collider', box) for box in self.piece.get('colliders', ())]
        if 'shut' in self.piece:  # in the way until the gate opens
            boxes.append(('collider shut', self.piece['shut']))
        for name, (x, y, width, depth, height, *turn) in boxes:
            node = dict(name=name, translation=rounded((x, height / 2, -y)), scale=rounded((width, height, depth)))
            if any(turn):
                node['rotation'] = rounded(quaternion((0, 0, turn[0])))
            self._add(0, **node)

    def _add_clips(self):
        clips = []
        for name, clip in self.piece.get('clips', {}).items():
            samplers, channels = [], []
            for node, path, keys in clip['keys']:
                times = self.file.accessor(np.array([key[0] for key in keys], np.float32), 'SCALAR', has_limits=True)
                values = self._values(node, path, keys)
                output = self.file.accessor(values, 'VEC4' if path == 'rotation' else 'VEC3')
                steps = path == 'scale' and clip.get('step')
                samplers.append(dict(input=times, output=output, interpolation='STEP' if steps else 'LINEAR'))
                target = dict(node=self.places[node], path=path)
                channels.append(dict(sampler=len(samplers) - 1, target=target))
            extras = dict(length=clip['t'], loop=bool(clip.get('loop')))
            clips.append(dict(name=name, samplers=samplers, channels=channels, extras=extras))
        if clips:
            self.file.json['animations'] = clips

    def _values(self, node, path, keys):
        values = np.array([quaternion(key[1]) if path == 'rotation' else key[1] for key in keys], np.float32)
        if path != 'translation':
            return values
        rest = np.array(self.file.nodes[self.places[node]].get('translation', (0, 0, 0)))
        return (to_gltf(values) + rest).astype(np.float32)


def make(piece):
    budget = piece.get('budget', 9999)
    for roundness, thinnest_bevel in ((piece.get('roundness', 0.8), 0), *COARSER):
        shapes.use(shapes.Detail(roundness, thinnest_bevel))
        random.seed(3)
        result = PieceFile(piece)
        if result.triangles <= budget:
            break
    result.file.save(OUT / piece['world'] / (piece['name'] + '.glb'))
    over = f', OVER its {budget}' if result.triangles > budget else ''
    flickering = f', {result.flickering} FLICKER' if result.flickering else ''
    print('PIECE', piece['world'], piece['name'], result.triangles, 'triangles' + over + flickering, flush=True)


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    for piece in pieces.ALL:
        if not wanted or piece['world'] in wanted or piece['name'] in wanted:
            make(piece)
