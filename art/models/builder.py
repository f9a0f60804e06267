"""Puts shapes together to a model and gives every corner its colour."""
import math

import shapes
from mathutils import Euler, Matrix, Vector
from shapes import from_to, lathe, linear, mix

MATT, GLOW, SHINE = 0, 1, 2
FOOT = (0.76, 0.70, 0.86)  # every part is darker and cooler at its foot
HEAD = 1.06


def placed(at, turn, scale):
    """turn: degrees about x, y and z."""
    scale = scale if hasattr(scale, '__len__') else (scale,) * 3
    turned = Euler([math.radians(a) for a in turn]).to_matrix().to_4x4()
    return Matrix.Translation(at) @ turned @ Matrix.Diagonal((*scale, 1))


def shaded(colour, height, gradient):
    """height: from 0 at the foot to 1."""
    k = [(FOOT[i] * (1 - height) + HEAD * height) * gradient + (1 - gradient) for i in range(3)]
    return (colour[0] * k[0], colour[1] * k[1], colour[2] * k[2], 1)


class Builder:
    def __init__(self):
        self.points, self.faces = [], []
        self.colours, self.finishes = [], []  # of each face; the colours of its corners
        self.parts = []  # of each face: an outline runs on over parts of the same number
        self.lines = []  # width of the outline at each point
        self.transforms = [Matrix()]
        self.nodes = [(0, 'Model', (0, 0, 0))]

    # Parts that move by themselves

    def node(self, name='Model', pivot=(0, 0, 0)):
        """What is added from now on belongs to this node, which turns about its pivot."""
        self.nodes.append((len(self.faces), name, pivot))

    def faces_by_node(self):
        """name: (numbers of faces, pivot)"""
        ends = [first for first, _, _ in self.nodes[1:]] + [len(self.faces)]
        nodes = {}
        for (first, name, pivot), end in zip(self.nodes, ends):
            if end > first:
                nodes[name] = nodes.get(name, ([], None))[0] + list(range(first, end)), pivot
        return nodes

    # Everything inside "with builder.push(...)" is placed, turned and scaled together.

    def push(self, at=(0, 0, 0), turn=(0, 0, 0), scale=1):
        self.transforms.append(self.transforms[-1] @ placed(at, turn, scale))
        return self

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.transforms.pop()

    def here(self, point):
        """Where a point of the present push lies in the model."""
        return tuple(self.transforms[-1] @ Vector(point))

    # Shapes

    def add(
        self,
        shape,
        colour,
        at=(0, 0, 0),
        turn=(0, 0, 0),
        scale=(1, 1, 1),
        mirrored=False,
        finish=MATT,
        gradient=1.0,
        matrix=None,
        foot=None,
        line=1.0,
    ):
        """mirrored: once more on the other side. gradient: how much the foot is darker. foot: a colour of its own for
        the foot. line: width of the outline, 0 for none."""
        points, faces = shape
        sizes = [max(p[i] for p in points) - min(p[i] for p in points) for i in range(3)]
        extents = sorted(sizes[i] * scale[i] * self.transforms[-1].median_scale for i in range(3))
        if shapes.detail.leaves_out(extents, line):
            return self
        matrix = placed(at, turn, scale) if matrix is None else matrix
        for side in (1, -1) if mirrored else (1,):
            world = self.transforms[-1] @ Matrix.Diagonal((side, 1, 1, 1)) @ matrix
            self._add_faces(
                [world @ Vector(p) for p in points],
                faces,
                world.determinant() < 0,
                linear(colour),
                finish,
                gradient,
                foot,
            )
        return self._finish_part(extents[0], line)

    def _add_faces(self, points, faces, is_flipped, colour, finish, gradient, foot):
        first = len(self.points)
        low, high = min(p.z for p in points), max(p.z for p in points)
        self.points += points
        colours = []
        for p in points:
            height = (p.z - low) / max(high - low, 1e-5)
            if foot is None:
                colours.append(shaded(colour, height, gradient))
            else:
                colours.append((*mix(foot, colour, height)[:3], 1))
        for face in faces:
            self._add_face([first + i for i in face], [colours[i] for i in face], finish, is_flipped)

    def _add_face(self, face, colours, finish, is_flipped):
        self.faces.append(face[::-1] if is_flipped else face)
        self.colours.append(colours[::-1] if is_flipped else colours)
        self.finishes.append(finish)

    def _finish_part(self, thickness, line):
        self.lines += [1.0] * (len(self.points) - len(self.lines))
        self.parts += [0] * (len(self.faces) - len(self.parts))
        return self

    def limb(self, start, end, r0, r1, colour, corners=8, mirrored=False):
        matrix, length = from_to(start, end)
        profile = [(0, -r0), (r0 * 0.75, -r0 * 0.66), (r0, 0), (r1, length)]
        profile += [(r1 * 0.75, length + r1 * 0.66), (0, length + r1)]
        return self.add(lathe(profile, corners), colour, matrix=matrix, mirrored=mirrored)

    def tube(self, points, radii, colour, corners=7, colours=None, gradient=1.0, bones=None, ends=(True, True)):
        """One skin swept through points. colours: of each span; bones: of each point; the last ring closes to a round
        tip. ends: whether the start and the end are closed."""
        corners = shapes.detail.corners_of_tube(corners, radii)
        if not corners:
            return self
        path = [Vector(p) for p in points]
        path.append(path[-1] + (path[-1] - path[-2]).normalized() * radii[-1] * 0.6)
        radii = [*radii, radii[-1] * 0.45]
        colours = [linear(c) for c in colours or [colour] * (len(points) - 1)]
        colours.append(colours[-1])
        world = self.transforms[-1]
        rings = self._add_rings(path, radii, corners, world)
        low, high = min(p.z for p in path) - max(radii), max(p.z for p in path) + max(radii)
        back = world.inverted_safe()

        def add_face(face, colour, is_flipped):
            heights = [((back @ self.points[i]).z - low) / max(high - low, 1e-5) for i in face]
            self._add_face(face, [shaded(colour, h, gradient) for h in heights], MATT, is_flipped)

        is_flipped = world.determinant() < 0
        for i, colour in enumerate(colours):
            for j in range(corners):
                k = (j + 1) % corners
                add_face([rings[i] + j, rings[i] + k, rings[i + 1] + k, rings[i + 1] + j], colour, is_flipped)
        for ring, colour, is_start, is_closed in (
            (rings[0], colours[0], True, ends[0]),
            (rings[-1], colours[-1], False, ends[1]),
        ):
            if is_closed:
                add_face(list(range(ring, ring + corners)), colour, is_start != is_flipped)
        self._bend(bones, len(path), corners)
        return self._finish_part(2 * max(radii[:-1]), 1.0)

    def _bend(self, bones, rings, corners):
        """Figures give each ring its bones."""

    def _add_rings(self, path, radii, corners, world):
        rings, up = [], None
        for i, p in enumerate(path):
            ahead = (path[min(i + 1, len(path) - 1)] - p).normalized()
            way = (ahead + (p - path[max(i - 1, 0)]).normalized()).normalized()
            up = way.orthogonal().normalized() if up is None else up
            up = (up - way * up.dot(way)).normalized()
            side = way.cross(up)
            rings.append(len(self.points))
            for j in range(corners):
                a = 2 * math.pi * j / corners
                self.points.append(world @ (p + (up * math.cos(a) + side * math.sin(a)) * radii[i]))
        return rings


class FigureBuilder(Builder):
    """For things on a skeleton, and for what they hold. Every part has an outline of its own, a finer one if it is
    small."""

    def __init__(self):
        super().__init__()
        self.joints = {}  # name: (parent, place)
        self.bones = []  # of each point: (bone, other bone, share of the first)
        self.bone = 'Root'  # of all that is added from now on: a name, an entry of bones, or a function of the point

    def _finish_part(self, thickness, line):
        for point in self.points[len(self.bones) :]:
            bone = self.bone(point) if callable(self.bone) else self.bone
            self.bones.append((bone, bone, 1.0) if isinstance(bone, str) else bone)
        width = line * min(1, max(0.5, thickness / 0.11))
        self.lines += [width] * (len(self.points) - len(self.lines))
        self.parts += [self.parts[-1] + 1 if self.parts else 0] * (len(self.faces) - len(self.parts))
        return self

    def _bend(self, bones, rings, corners):
        for i in range(rings if bones else 0):
            bone = bones[min(i, len(bones) - 1)]
            self.bones += [(bone, bone, 1.0) if isinstance(bone, str) else bone] * corners
