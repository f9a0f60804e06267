"""The figures of the game, rounder and held in a pose."""
import figures
import numpy as np
import poses
import rig
import shapes
from builder import FigureBuilder
from gltf import to_gltf
from make_figures import GRIP, FigureDetail
from mathutils import Matrix, Vector
from studio import make_mesh, place

FROM_GLTF = Matrix(((1, 0, 0, 0), (0, 0, -1, 0), (0, 1, 0, 0), (0, 0, 0, 1)))  # back to the axes of modelling
STEP = dict(foot_l=(0, 0, -0.14), foot_r=(0, 0, 0.14))
OWN_POSES = {
    'hero': {**STEP, 'hand_l': (0.14, -0.16, 0.04), 'tail': (0, -35, 0)},
    'bat': STEP,
    'bomber-boss': dict(hand_r=(0.2, 0.2, 0.2)),
    'sniper-boss': dict(wing=(0, -50, -30), span=1),
}


def motion_of_bones(skeleton, kind):
    """How each bone takes the points around it from rest into the pose."""
    pose = {**poses.STAND[kind], **poses.AIM.get(kind, {}), **OWN_POSES.get(kind, {})}
    weapon = figures.WEAPONS.get(figures.FIGURES[kind][1])
    left = weapon and weapon.left_hand
    left = to_gltf(np.array(left, float)) * weapon.scale + GRIP if left else None
    world = {}
    for name, (at, turn, scale) in skeleton.solve(rig.pose_at(dict(t=1), pose, 0), 0, left).items():
        matrix = Matrix.Translation(at) @ Matrix(turn.tolist()).to_4x4() @ Matrix.Diagonal((*scale, 1))
        parent = skeleton.parents[name]
        world[name] = world[parent] @ matrix if parent else matrix
    back = FROM_GLTF.inverted()
    moved = {name: world[name] @ Matrix.Translation(-Vector(skeleton.places[name])) for name in world}
    return {name: FROM_GLTF @ matrix @ back for name, matrix in moved.items()}


def hold(builder, motion, skeleton, side, weapon, quality):
    grip = Vector(skeleton.places['Hand ' + side]) + Vector(GRIP)
    builder.transforms.append(motion['Hand ' + side] @ Matrix.Translation(FROM_GLTF @ grip))
    with builder.push(scale=weapon.scale):
        weapon.draw(builder, quality)
    builder.transforms.pop()


def place_figure(kind, at, turn, scale, line=figures.LINE, quality=2):
    """scale: beside figures of ordinary size; bosses are larger by themselves."""
    draw, right, left, size, _ = figures.FIGURES[kind]
    shapes.use(FigureDetail(1.0))
    builder = FigureBuilder()
    draw(builder)
    skeleton = rig.of(builder)
    motion = motion_of_bones(skeleton, kind)
    for i, (a, b, share) in enumerate(builder.bones):
        point = builder.points[i]
        builder.points[i] = (motion[a] @ point) * share + (motion[b] @ point) * (1 - share)
    for side, weapon in (('R', right), ('L', left)):
        if weapon:
            hold(builder, motion, skeleton, side, figures.WEAPONS[weapon], quality)
    return place(make_mesh(builder, kind), at, turn, size * scale, line * (1.3 if size > 1 else 1))
