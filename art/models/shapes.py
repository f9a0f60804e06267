"""Colours and shapes. A shape is a list of points and a list of faces. While modelling, things face -y, z is up, and
one unit is one metre."""
import math

from mathutils import Matrix, Vector

# The words that models are written in.
__all__ = [
    'QUALITIES',
    'linear',
    'mix',
    'box',
    'pad',
    'sheet',
    'blob',
    'band',
    'lathe',
    'cylinder',
    'ball',
    'cone',
    'torus',
    'prism',
    'star',
]

QUALITIES = ['#E9EEF5', '#45D15B', '#2E9BFF', '#A855F7', '#FFB81F']


def linear(colour, alpha=1.0):
    """A colour of light from '#RRGGBB'."""
    if not isinstance(colour, str):
        return tuple(colour) if len(colour) == 4 else (*colour, alpha)
    channels = []
    for i in (1, 3, 5):
        c = int(colour[i : i + 2], 16) / 255
        channels.append(c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4)
    return (*channels, alpha)


def mix(a, b, share):
    a, b = linear(a), linear(b)
    return tuple(a[i] * (1 - share) + b[i] * share for i in range(4))


class Detail:
    """How finely things are made: few corners for what stays small on the screen."""

    smallest_ring = 0.0015

    def __init__(self, roundness=1.0, thinnest_bevel=0.0):
        self.roundness = roundness  # 1 for close-ups
        self.thinnest_bevel = thinnest_bevel  # thinner boxes keep sharp edges

    def corners(self, count):
        """Of a ring."""
        return count if count <= 6 else max(5, round(count * self.roundness))

    def corners_of_tube(self, count, radii):
        return count

    def rings_of_ball(self, count):
        return count if self.roundness >= 1 else max(4, count - 1)

    def cells_of_blob(self, count, size):
        """Cells along an edge, and the size that makes up for lost roundness."""
        return (count if self.roundness >= 1 or count < 4 else count - 1), size

    def has_bevel(self, size):
        return min(size) > self.thinnest_bevel

    def leaves_out(self, extents, line):
        """extents: from thin to long."""
        return False


detail = Detail()


def use(new_detail):
    global detail
    detail = new_detail


def box(x, y, z, bevel=0.03, top=(1, 1), shift=(0, 0), segments=1):
    """top: its size as a share of the foot; shift: how far it leans."""
    import bmesh

    mesh = bmesh.new()
    bmesh.ops.create_cube(mesh, size=1)
    for v in mesh.verts:
        wide, moved = (top, shift) if v.co.z > 0 else ((1, 1), (0, 0))
        v.co = Vector((v.co.x * x * wide[0] + moved[0], v.co.y * y * wide[1] + moved[1], v.co.z * z))
    if bevel > 0 and detail.has_bevel((x, y, z)):
        offset = min(bevel, x * 0.45, y * 0.45, z * 0.45)
        bmesh.ops.bevel(mesh, geom=mesh.edges[:], offset=offset, segments=segments, profile=0.5, affect='EDGES')
    mesh.verts.index_update()
    mesh.verts.ensure_lookup_table()
    shape = [tuple(v.co) for v in mesh.verts], [[v.index for v in f.verts] for f in mesh.faces]
    mesh.free()
    return shape


def pad(x, y, height=0.04, bevel=0.015, foot=-0.01):
    """A flat plate for floors and lids: a top and four sloping sides, nothing below."""
    X, Y = x / 2, y / 2
    points = [(-X, -Y, foot), (X, -Y, foot), (X, Y, foot), (-X, Y, foot)]
    X, Y = X - bevel, Y - bevel
    points += [(-X, -Y, height), (X, -Y, height), (X, Y, height), (-X, Y, height)]
    return points, [[4, 5, 6, 7], [0, 1, 5, 4], [1, 2, 6, 5], [2, 3, 7, 6], [3, 0, 4, 7]]


def sheet(x, y, height=0.01):
    """What is painted on a floor: a top without sides."""
    X, Y = x / 2, y / 2
    return [(-X, -Y, height), (X, -Y, height), (X, Y, height), (-X, Y, height)], [[0, 1, 2, 3]]


def rounded(p, roundness):
    """A point of the unit cube, moved towards the ball."""
    return p * (1 - roundness) + p.normalized() * 0.5 * (1 + 0.22 * (1 - roundness)) * roundness


def blob(x, y, z, roundness=0.65, cells=3, top=1.0, top_y=None):
    """A cube rounded towards a ball: roundness 0 is a box, 1 a ball. top: how wide it is above, as a share."""
    cells, (x, y, z) = detail.cells_of_blob(cells, (x, y, z))
    places, points, faces = {}, [], []

    def corner(axis, side, i, j):
        p = [0, 0, 0]
        p[axis] = 0.5 * side
        # Even angles give even cells on the ball.
        p[(axis + 1) % 3] = math.tan((i / cells - 0.5) * math.pi / 2) * 0.5
        p[(axis + 2) % 3] = math.tan((j / cells - 0.5) * math.pi / 2) * 0.5
        key = tuple(round(c, 5) for c in p)
        if key not in places:
            q = rounded(Vector(p), roundness)
            height = q.z + 0.5
            wide_x = 1 + (top - 1) * height
            wide_y = 1 + ((top if top_y is None else top_y) - 1) * height
            places[key] = len(points)
            points.append((q.x * x * wide_x, q.y * y * wide_y, q.z * z))
        return places[key]

    for axis in range(3):
        for side in (-1, 1):
            for i in range(cells):
                for j in range(cells):
                    face = [corner(axis, side, *at) for at in ((i, j), (i + 1, j), (i + 1, j + 1), (i, j + 1))]
                    faces.append(face if side > 0 else face[::-1])
    return points, faces


def band(x, y, z, roundness, top, low, high, out=1.06):
    """A belt round a blob of the same sizes, between two heights (shares of the blob)."""

    def at(angle, height):
        """The point of the blob's side in that direction."""
        c, s = math.cos(angle), math.sin(angle)
        m = max(abs(c), abs(s))
        below, above = -0.5, 0.5
        for _ in range(18):
            middle = (below + above) / 2
            q = rounded(Vector((0.5 * c / m, 0.5 * s / m, middle)), roundness)
            below, above = (middle, above) if q.z < height - 0.5 else (below, middle)
        wide = 1 + (top - 1) * (q.z + 0.5)
        return q.x * x * wide, q.y * y * wide, q.z * z

    angles = [math.radians(q + a) for q in (0, 90, 180, 270) for a in (16, 45, 74)]
    n, points, faces = len(angles), [], []
    for height, o in ((low, 0.97), (low + 0.03, out), (high - 0.03, out), (high, 0.97)):
        points += [(p[0] * o, p[1] * o, p[2]) for p in (at(a, height) for a in angles)]
    for r in range(3):
        for i in range(n):
            j = (i + 1) % n
            faces.append([r * n + i, r * n + j, (r + 1) * n + j, (r + 1) * n + i])
    return points, faces


def lathe(profile, corners=12, has_ends=True, squash=1.0):
    """Turned from a profile of (radius, height), from bottom to top."""
    corners = detail.corners(corners)
    points, faces, rings = [], [], []
    for radius, z in profile:
        if radius < detail.smallest_ring:
            rings.append([len(points)])
            points.append((0, 0, z))
        else:
            rings.append(list(range(len(points), len(points) + corners)))
            for i in range(corners):
                angle = 2 * math.pi * i / corners
                points.append((radius * math.cos(angle), squash * radius * math.sin(angle), z))
    for a, b in zip(rings, rings[1:]):
        if len(a) == 1 and len(b) == 1:
            continue
        for i in range(corners):
            j = (i + 1) % corners
            if len(a) == 1:
                faces.append([a[0], b[j], b[i]])
            elif len(b) == 1:
                faces.append([a[i], a[j], b[0]])
            else:
                faces.append([a[i], a[j], b[j], b[i]])
    if has_ends:
        if len(rings[0]) > 1:
            faces.append(rings[0][::-1])
        if len(rings[-1]) > 1:
            faces.append(rings[-1])
    return points, faces


def cylinder(radius, height, top=None, bevel=0.02, corners=12):
    top = radius if top is None else top
    b = min(bevel, height * 0.4, radius * 0.6)
    half = height / 2
    return lathe([(radius - b, -half), (radius, -half + b), (top, half - b), (max(top - b, 0.001), half)], corners)


def ball(radius, corners=10, rings=6):
    rings = detail.rings_of_ball(rings)
    angles = [math.pi * i / rings for i in range(rings + 1)]
    return lathe([(radius * math.sin(a), -radius * math.cos(a)) for a in angles], corners)


def cone(radius, height, corners=8, tip=0.0):
    return lathe([(radius * 0.85, 0), (radius, height * 0.06), (tip, height)], corners)


def torus(radius, thickness, corners=16, around=6):
    corners = detail.corners(corners)
    around = around if detail.roundness >= 1 else 4
    points, faces = [], []
    for i in range(corners):
        a = 2 * math.pi * i / corners
        for j in range(around):
            t = 2 * math.pi * j / around
            d = radius + thickness * math.cos(t)
            points.append((d * math.cos(a), d * math.sin(a), thickness * math.sin(t)))
    for i in range(corners):
        here, there = i * around, (i + 1) % corners * around
        for j in range(around):
            k = (j + 1) % around
            faces.append([here + j, there + j, there + k, here + k])
    return points, faces


def prism(outline, depth, bevel=0.02):
    """An outline of (x, z), pulled along y."""
    n = len(outline)
    pairs = [(outline[i], outline[(i + 1) % n]) for i in range(n)]
    if sum(a[0] * b[1] - b[0] * a[1] for a, b in pairs) < 0:
        outline = outline[::-1]
    inner = []
    for i in range(n):
        p, before, after = Vector(outline[i]), Vector(outline[i - 1]), Vector(outline[(i + 1) % n])
        e1, e2 = (p - before).normalized(), (after - p).normalized()
        n1, n2 = Vector((-e1.y, e1.x)), Vector((-e2.y, e2.x))
        middle = n1 + n2
        middle = middle.normalized() if middle.length > 1e-4 else n1
        inner.append(p + middle * bevel / max(0.5, middle.dot(n1)))
    front, back = -depth / 2, depth / 2
    points = [(p.x, front, p.y) for p in inner] + [(p[0], front + bevel, p[1]) for p in outline]
    points += [(p[0], back - bevel, p[1]) for p in outline] + [(p.x, back, p.y) for p in inner]
    faces = [list(range(n)), list(range(3 * n, 4 * n))[::-1]]
    for ring in range(3):
        for i in range(n):
            j = (i + 1) % n
            faces.append([ring * n + i, (ring + 1) * n + i, (ring + 1) * n + j, ring * n + j])
    return points, faces


def star(tips, outer, inner):
    """An outline for a prism."""
    radii = [outer if i % 2 == 0 else inner for i in range(2 * tips)]
    return [(r * math.sin(math.pi * i / tips), r * math.cos(math.pi * i / tips)) for i, r in enumerate(radii)]


def from_to(start, end):
    """The matrix that puts a thing along z between two points, and their distance."""
    start, end = Vector(start), Vector(end)
    way = end - start
    turn = Vector((0, 0, 1)).rotation_difference(way.normalized())
    return Matrix.Translation(start) @ turn.to_matrix().to_4x4(), way.length
