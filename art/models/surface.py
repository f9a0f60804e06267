"""Turns what a builder holds into the vertices that the game draws: smooth normals, the way of the outline, soft shade,
and nothing that cannot be seen."""
import copy
import math

import numpy as np
from builder import GLOW, SHINE
from gltf import to_gltf
from mathutils import Vector
from mathutils.bvhtree import BVHTree

SHADE_DISTANCE = 0.5
OUTLINE_SCALE = 1.5  # the file's bytes times this


def to_bytes(shares):
    return np.round(np.clip(shares, 0, 1) * 255).astype(np.uint8)


def to_srgb(light):
    light = np.clip(light, 0, 1)
    return np.where(light <= 0.0031308, light * 12.92, 1.055 * light ** (1 / 2.4) - 0.055)


def sphere(count):
    """Directions spread evenly."""
    i = np.arange(count) + 0.5
    z, a = 1 - 2 * i / count, i * 2.39996
    r = np.sqrt(1 - z * z)
    return np.stack((r * np.cos(a), r * np.sin(a), z), 1)


def fan(builder, face):
    return [(0, i, i + 1) for i in range(1, len(face) - 1)]


class Triangles:
    """The builder's faces cut into triangles: corners (numbers of points), colours, finish, places, area and normal."""

    def __init__(self, builder, faces, cut):
        corners, colours, finishes = [], [], []
        for i in faces:
            face, colour = builder.faces[i], builder.colours[i]
            for triangle in cut(builder, face):
                corners.append([face[k] for k in triangle])
                colours.append([colour[k][:3] for k in triangle])
                finishes.append(builder.finishes[i])
        self.points = np.array([tuple(v) for v in builder.points])
        self.corners, self.colours, self.finishes = np.array(corners), np.array(colours), np.array(finishes)
        self.places = self.points[self.corners]
        cross = np.cross(self.places[:, 1] - self.places[:, 0], self.places[:, 2] - self.places[:, 0])
        self.area = np.linalg.norm(cross, axis=1)
        self.normals = cross / np.maximum(self.area, 1e-30)[:, None]
        self.keep(self.area > 1e-7)

    def __len__(self):
        return len(self.corners)

    def keep(self, which):
        for name in ('corners', 'colours', 'finishes', 'places', 'area', 'normals'):
            setattr(self, name, getattr(self, name)[which])

    def subset(self, which):
        part = copy.copy(self)
        part.keep(which)
        return part

    def tree(self, more_points=(), more_triangles=()):
        """For rays. Triangles added behind ours have higher numbers."""
        points = self.places.reshape(-1, 3).tolist()
        corners = np.arange(len(points)).reshape(-1, 3).tolist()
        corners += [[len(points) + i for i in triangle] for triangle in more_triangles]
        return BVHTree.FromPolygons(points + list(more_points), corners, all_triangles=True)


def smooth_normals(triangles, degrees):
    """Of each corner: the mean of the triangles that meet there at less than an angle."""
    around = [[] for _ in triangles.points]
    for i, corners in enumerate(triangles.corners):
        for point in corners:
            around[point].append(i)
    normals = np.zeros((len(triangles), 3, 3))
    sharp = math.cos(math.radians(degrees))
    for i, corners in enumerate(triangles.corners):
        for k, point in enumerate(corners):
            near = np.array(around[point])
            near = near[triangles.normals[near] @ triangles.normals[i] > sharp]
            normals[i, k] = (triangles.normals[near] * triangles.area[near, None]).sum(0)
    return normals / np.linalg.norm(normals, axis=2, keepdims=True)


def one_number_a_place(builder, triangles):
    """Points at the same place of the same part share a number: poles and seams must not tear the outline."""
    place = np.unique(np.round(triangles.points * 5000).astype(int), axis=0, return_inverse=True)[1].reshape(-1)
    part = np.zeros(len(triangles.points), int)
    for face, number in zip(builder.faces, builder.parts):
        for point in face:
            part[point] = number
    return np.unique(np.stack((place, part), 1), axis=0, return_inverse=True)[1].reshape(-1)


def outline_ways(builder, triangles, numbers):
    """Where each point goes for the outline: smooth everywhere, longer at corners."""
    count = numbers.max() + 1
    way, depth, weight = np.zeros((count, 3)), np.zeros(count), np.zeros(count)
    angles = []
    for a in range(3):
        corner = triangles.places[:, a]
        e1, e2 = triangles.places[:, (a + 1) % 3] - corner, triangles.places[:, (a + 2) % 3] - corner
        lengths = np.linalg.norm(e1, axis=1) * np.linalg.norm(e2, axis=1)
        angles.append(np.arccos(np.clip((e1 * e2).sum(1) / np.maximum(lengths, 1e-12), -1, 1)))
        np.add.at(way, numbers[triangles.corners[:, a]], triangles.normals * angles[a][:, None])
    way /= np.maximum(np.linalg.norm(way, axis=1, keepdims=True), 1e-9)
    for a in range(3):
        at = numbers[triangles.corners[:, a]]
        np.add.at(depth, at, (way[at] * triangles.normals).sum(1) * angles[a])
        np.add.at(weight, at, angles[a])
    longer = np.clip(1 / np.maximum(depth / np.maximum(weight, 1e-9), 0.1), 1, 1.5)
    return (way * longer[:, None])[numbers] * np.array(builder.lines)[:, None]


def openness(points, normals, tree, triangle_count, directions):
    """How open to the sky each point is: soft shade."""
    result = np.ones(len(points))
    for i, (point, normal) in enumerate(zip(points, normals)):
        rays = directions[directions @ normal > 0.15][::2]
        start, shade, inside = Vector(point + normal * 0.008), 0.0, 0
        for ray in rays:
            hit, hit_normal, number, distance = tree.ray_cast(start, Vector(ray))
            if hit is None:
                continue
            if number < triangle_count and hit_normal.dot(Vector(ray)) > 0:
                inside += 1
            elif distance < SHADE_DISTANCE:
                shade += 1 - distance / SHADE_DISTANCE
        is_inside = inside > 0.35 * len(rays)
        result[i] = 0.72 if is_inside else 1 - 0.75 * shade / max(len(rays) - inside, 1)
    return result


def weld(columns):
    """Corners that are alike in every column become one vertex. Returns a corner of each vertex, in the order of first
    use, and the vertex of each corner."""
    _, source, vertex = np.unique(
        np.concatenate(columns, 1).astype(int), axis=0, return_index=True, return_inverse=True
    )
    vertex = vertex.reshape(-1)
    first, order = np.unique(vertex, return_index=True)
    rank = np.empty(len(first), int)
    rank[first[np.argsort(order)]] = np.arange(len(first))
    return source[np.argsort(rank)], rank[vertex].reshape(-1, 3)


class Surface:
    """Arrays as the file holds them."""

    def __init__(self, builder, triangles, visible, tree, smooth_degrees, normal_steps, directions, point_columns=()):
        """visible: which triangles stay. point_columns: numbers of each point that keep vertices apart."""
        normals = smooth_normals(triangles, smooth_degrees)
        numbers = one_number_a_place(builder, triangles)
        ways = outline_ways(builder, triangles, numbers)
        self.triangles_before, count = len(triangles), len(triangles)
        triangles.keep(visible)
        normals = normals[visible].reshape(-1, 3)
        colours = to_bytes(to_srgb(triangles.colours)).reshape(-1, 3)
        finishes = np.repeat(triangles.finishes, 3)
        corners = triangles.corners.reshape(-1)

        columns = [numbers[corners][:, None], np.round(normals * normal_steps), colours, finishes[:, None]]
        columns += [column[corners].reshape(len(corners), -1) for column in point_columns]
        source, indices = weld(columns)
        self.points = corners[source]  # the builder's point of each vertex
        places, normals = triangles.points[self.points], normals[source]
        shade = openness(places, normals, tree, count, directions)
        self.positions = to_gltf(places).astype(np.float32)
        self.normals = to_gltf(normals).astype(np.float32)
        self.colours = np.concatenate((colours[source], to_bytes(shade)[:, None]), 1)
        mark = np.select([finishes[source] == GLOW, finishes[source] == SHINE], [127, 64], 0)
        way = np.round(np.clip(to_gltf(ways[self.points]) / OUTLINE_SCALE, -1, 1) * 127)
        self.outline = np.concatenate((way, mark.reshape(-1, 1)), 1).astype(np.int8)
        self.indices = indices.astype(np.uint16)
