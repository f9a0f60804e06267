"""From poses to the motion of bones: reach of arms and legs, steps, soft ears and tails.

Axes: x to the figure's left, y up, z forward, metres. Turns are (nod, turn, tilt) in degrees: nod + looks down, turn +
looks to the figure's left, tilt + leans to its right."""
import math

import numpy as np
from gltf import to_gltf

SIDES = (('l', 'L', 1), ('r', 'R', -1))  # in channels, in names of bones, along x


def vector(*numbers):
    return np.array(numbers, float)


def turned(nod=0, turn=0, tilt=0):
    x, y, z = (math.radians(a) for a in (nod, turn, tilt))
    about_x = np.array(((1, 0, 0), (0, math.cos(x), -math.sin(x)), (0, math.sin(x), math.cos(x))))
    about_y = np.array(((math.cos(y), 0, math.sin(y)), (0, 1, 0), (-math.sin(y), 0, math.cos(y))))
    about_z = np.array(((math.cos(z), -math.sin(z), 0), (math.sin(z), math.cos(z), 0), (0, 0, 1)))
    return about_y @ about_x @ about_z


def shortest_turn(a, b):
    """From direction a to b."""
    a, b = a / max(np.linalg.norm(a), 1e-9), b / max(np.linalg.norm(b), 1e-9)
    axis, cosine = np.cross(a, b), float(a @ b)
    if cosine < -0.9999:
        return np.diag((1.0, -1.0, -1.0)) if abs(a[0]) > 0.5 else np.diag((-1.0, 1.0, -1.0))
    x, y, z = axis
    cross = np.array(((0, -z, y), (z, 0, -x), (-y, x, 0)))
    return np.eye(3) + cross + cross @ cross / (1 + cosine)


def half_turn(a, b):
    """About half of the turn from direction a to b, 53 degrees at most. Short legs turn so: a boot comes up as high as
    the hip, and a leg that followed it all the way would be upside down in one clip and not in another, which the game
    could not mix. The rubber does the rest."""
    a, b = a / max(np.linalg.norm(a), 1e-9), b / max(np.linalg.norm(b), 1e-9)
    return shortest_turn(a, 1.25 * a + b)


def quaternion(m):
    """Of a turn given as a matrix."""
    trace = np.trace(m)
    if trace > 0:
        s = math.sqrt(trace + 1) * 2
        q = ((m[2, 1] - m[1, 2]) / s, (m[0, 2] - m[2, 0]) / s, (m[1, 0] - m[0, 1]) / s, s / 4)
    else:
        i = int(np.argmax(np.diag(m)))
        j, k = (i + 1) % 3, (i + 2) % 3
        s = math.sqrt(max(1e-12, 1 + m[i, i] - m[j, j] - m[k, k])) * 2
        q = [0] * 4
        q[i], q[j], q[k], q[3] = s / 4, (m[j, i] + m[i, j]) / s, (m[k, i] + m[i, k]) / s, (m[k, j] - m[j, k]) / s
    q = np.array(q)
    return q / np.linalg.norm(q)


# Poses in time

EASE = {
    'soft': lambda u: u * u * (3 - 2 * u),
    'out': lambda u: 1 - (1 - u) ** 3,
    'in': lambda u: u**3,
    'over': lambda u: 1 + 2.7 * (u - 1) ** 3 + 1.7 * (u - 1) ** 2,
}
MOVED = (
    'root',
    'hips',
    'hips_turn',
    'spine',
    'chest',
    'neck',
    'head',
    'foot_l',
    'foot_r',
    'foot_l_turn',
    'foot_r_turn',
    'hand_l',
    'hand_r',
    'hand_l_turn',
    'hand_r_turn',
    'tail',
    'ear',
    'wing',
)
REST = {
    **{channel: np.zeros(3) for channel in MOVED},
    'stretch': np.array(1.0),
    'swell': np.array(1.0),
    'span': np.array(1.0),
    'jaw': np.array(0.0),
    'grip': np.array(0.0),
}


def value_at(clip, channel, time, standing):
    """A channel that the first key does not name starts from the standing pose."""
    keys = [
        (at, np.array(pose[channel], float), pose.get('ease', 'soft'))
        for at, pose in clip.get('keys', ())
        if channel in pose
    ]
    if not keys:
        return standing
    if keys[0][0] > 0:
        keys.insert(0, (0, standing, 'soft'))
    if clip.get('loop') and keys[-1][0] < clip['t'] - 1e-6:
        keys.append((clip['t'], keys[0][1], 'soft'))
    for (start, a, _), (end, b, ease) in zip(keys, keys[1:]):
        if time <= end:
            return a + (b - a) * EASE[ease](max(0, time - start) / max(end - start, 1e-6))
    return keys[-1][1]


def pose_at(clip, standing, time):
    pose = {}
    for channel, rest in REST.items():
        start = np.array(standing[channel], float) if channel in standing else rest
        pose[channel] = value_at(clip, channel, time, start)
    if 'gait' in clip:
        add_steps(pose, clip['gait'], (time - clip['gait'].get('at', 0)) / clip['t'] % 1)
    return pose


# Steps


def speed(gait, seconds):
    """At which the boots do not slide."""
    return 2 * gait['stride'] / (gait['stance'] * seconds)


def boot_on_ground(gait, share):
    """Way along the step, height and nod of the boot. It moves evenly, so it does not slide at speed()."""
    return gait['stride'] * (1 - 2 * share), 0, 18 * max(0, share - 0.7) / 0.3


def boot_in_air(gait, share):
    back_and_forth = 2 * (share * share * (3 - 2 * share)) - 0.5 * math.sin(math.pi * share) * (1 - share)
    flick = gait.get('flick', 50) * math.sin(math.pi * min(1, share * 1.25)) * (1 - share) * 1.6
    nod = 18 * (1 - share) + flick - 14 * math.sin(math.pi * share) * share
    return gait['stride'] * (-1 + back_and_forth), gait['lift'] * math.sin(math.pi * share**0.75), nod


def add_boots(pose, gait, phase):
    stance, (left, ahead) = gait['stance'], vector(*gait.get('dir', (0, 1)))
    for side, _, sign in SIDES:
        at = (phase + (0 if side == 'l' or gait.get('hop', 0) else 0.5)) % 1
        is_down = at < stance
        share = at / stance if is_down else (at - stance) / (1 - stance)
        way, height, nod = (boot_on_ground if is_down else boot_in_air)(gait, share)
        # The boot rolls over its toe or heel, not over the ankle.
        roll, toe = math.radians(max(0, nod)) * ahead, 0.2 if ahead > 0 else -0.13
        way += (toe * (1 - math.cos(roll)) + 0.1 * math.sin(roll)) * (1 if is_down else max(0, 1 - 3 * share)) * ahead
        outwards = 0 if is_down else gait.get('wide', 0) * math.sin(math.pi * share) * sign
        pose['foot_' + side] = pose['foot_' + side] + vector(left * way + outwards, height, ahead * way)
        turn = vector(nod * (ahead if abs(ahead) > 0.3 else 0.35), 0, -nod * 0.4 * left)
        pose[f'foot_{side}_turn'] = pose[f'foot_{side}_turn'] + turn


def add_steps(pose, gait, phase):
    """Two steps on top of a pose; phase runs from 0 to 1."""
    add_boots(pose, gait, phase)
    hop, stance = gait.get('hop', 0), gait['stance']
    left, ahead = vector(*gait.get('dir', (0, 1)))
    weight = 2 * math.pi * (phase - stance / 2)  # 0 when the left foot carries the figure
    side, bob = math.cos(weight), math.cos(weight if hop else 2 * weight)
    twist = gait.get('twist', 10) * math.cos(2 * math.pi * phase) * (not hop)
    roll = gait.get('roll', 4) * side * (not hop)
    lean, peck = gait.get('lean', 0), gait.get('peck', 0) * math.cos(2 * weight + 1)  # birds push the head forward

    def add(channel, *amount):
        pose[channel] = pose[channel] + vector(*amount)

    add('hips', gait.get('sway', 0) * side * (not hop), -gait.get('drop', 0) - gait['bob'] * bob, 0)
    if hop:
        add('root', 0, hop * max(0, math.sin(math.pi * min(1, max(0, (phase - stance) / (1 - stance))))), 0)
    pose['stretch'] = pose['stretch'] * (1 - gait.get('squash', 0.05) * bob)
    add('hips_turn', lean * ahead * 0.4, -twist, -roll * 0.5 - lean * left * 0.4)
    add('spine', lean * ahead * 0.6, twist, -roll * 0.5 - lean * left * 0.6)
    add('neck', peck, 0, 0)
    add('chest', -3 * bob, twist * 0.7, 0)
    add('head', -lean * ahead * 0.8 + 4 * bob - peck, -twist * 0.7, roll * 0.8 + lean * left * 0.8)
    for channel, name, sign in SIDES:  # arms swing against the legs
        swing = gait.get('arm', {}).get(name, 0) * -sign * math.cos(2 * math.pi * phase)
        add('hand_' + channel, abs(swing) * 0.3, abs(swing) * 0.35, swing)
    add('tail', 6 * bob, 16 * side, 0)
    add('ear', gait.get('wind', -14) * ahead, 0, 0)


# Bones


class Rig:
    SOFT = {'Tail': (2.6, 0.32, 45), 'Ear': (5.0, 0.38, 24), 'Ear2': (4.4, 0.34, 30), 'Wing': (3.2, 0.35, 25)}
    # swings a second, damping, most degrees

    def __init__(self, joints, sole):
        """joints: name: (parent, place). sole: points of a boot from its ankle."""
        self.names = []
        while len(self.names) < len(joints):  # parents first
            for name in joints:
                if name not in self.names and (joints[name][0] is None or joints[name][0] in self.names):
                    self.names.append(name)
        self.parents = {name: joints[name][0] for name in joints}
        self.places = {name: np.array(joints[name][1], float) for name in joints}
        self.sole = sole
        self.soft = [name for name in self.names if name.split()[0] in self.SOFT]
        self.tips = {name: self._tip(name) for name in self.soft}
        self._still()

    def _tip(self, name):
        """What swings: a point beyond the joint."""
        children = [other for other in self.soft if self.parents[other] == name]
        if children:
            return self.places[children[0]] - self.places[name]
        if self.parents[name] in self.soft:
            way = self.places[name] - self.places[self.parents[name]]
            return way / np.linalg.norm(way) * 0.22
        side = self.places[name][0]
        if name.startswith('Ear'):
            return vector(math.copysign(0.1, side), 0.2, 0)
        return vector(math.copysign(0.25, side), -0.1, -0.3)

    def _still(self):
        self.swing, self.swing_speed, self.calm = {}, {}, 0.0

    def from_parent(self, name):
        """The joint seen from its parent's."""
        return self.places[name] - (self.places[self.parents[name]] if self.parents[name] else 0)

    def solve(self, pose, seconds, left_hand=None):
        """left_hand: its place on the gun. Returns (place, turn, scale) of every bone, seen from its parent."""
        self.turn, self.at = {'Root': np.eye(3)}, {'Root': pose['root']}
        self._hang('Hips', turned(*pose['hips_turn']), pose['hips'])
        for bone in ('Spine', 'Chest', 'Neck', 'Head'):
            self._hang(bone, turned(*pose[bone.lower()]))
        if 'Jaw' in self.places:
            self._hang('Jaw', turned(float(pose['jaw'])))
        for channel, side, sign in reversed(SIDES):  # the left hand may lie on the gun in the right
            self._reach_with_hand(pose, channel, side, sign, left_hand)
            self._stand_on_foot(pose, channel, side, sign)
        for name in self.soft:
            self._swing(name, self._rest_of_soft(name, pose), seconds)
        return self._seen_from_parents(pose)

    def _hang(self, name, turn, moved=0):
        parent = self.parents[name]
        self.turn[name] = self.turn[parent] @ turn
        self.at[name] = self.at[parent] + self.turn[parent] @ (self.from_parent(name) + moved)

    def _reach_with_hand(self, pose, channel, side, sign, left_hand):
        chest = self.turn['Chest']
        out, up, ahead = pose['hand_' + channel]
        shoulder = self.at['Chest'] + chest @ self.from_parent('UpperArm ' + side)
        goal = shoulder + chest @ vector(sign * out, up, ahead)
        if side == 'L' and left_hand is not None and pose['grip'] > 0:
            on_gun = self.at['Hand R'] + self.turn['Hand R'] @ left_hand
            goal = goal + (on_gun - goal) * float(pose['grip'])
        self._bend(
            ('UpperArm ' + side, 'LowerArm ' + side, 'Hand ' + side), goal, chest @ vector(sign, -0.5, -0.35), 0.8
        )
        self.turn['Hand ' + side] = turned(*pose[f'hand_{channel}_turn'])

    def _stand_on_foot(self, pose, channel, side, sign):
        foot = 'Foot ' + side
        turn = turned(*pose[f'foot_{channel}_turn'])
        goal = self.places[foot] + pose['foot_' + channel] + pose['root']
        # The lowest point of a tipped boot counts, so it never sinks; it stays where it is while the body squashes.
        goal = goal + vector(0, -self.places[foot][1] - float((self.sole @ turn[1]).min()), 0)
        grown = math.sqrt(float(pose['stretch'])) / float(pose['swell'])
        goal = goal * vector(grown, 1, grown)
        knee = self.turn['Hips'] @ vector(sign * 0.25, 0, 1)
        self._bend(('UpperLeg ' + side, 'LowerLeg ' + side, foot), goal, knee, 0.6, half_turn)
        self.turn[foot] = turn

    def _bend(self, bones, goal, towards, shortest, turn=shortest_turn):
        """Two bones reach a goal; the joint between them points somewhere. Limbs are rubber: they grow to reach."""
        upper, lower, end = bones
        self._hang(upper, np.eye(3))
        start = self.at[upper]
        l1, l2 = np.linalg.norm(self.from_parent(lower)), np.linalg.norm(self.from_parent(end))
        distance = max(np.linalg.norm(goal - start), 1e-4)
        longer = max(shortest, distance / (0.985 * (l1 + l2)))
        l1, l2 = l1 * longer, l2 * longer
        way = (goal - start) / distance
        along = (l1 * l1 - l2 * l2 + distance * distance) / (2 * distance)
        aside = towards - way * (towards @ way)
        aside = aside / max(np.linalg.norm(aside), 1e-6) * math.sqrt(max(0, l1 * l1 - along * along))
        joint = start + way * along + aside
        above = self.turn[self.parents[upper]]
        self.turn[upper] = turn(above @ self.from_parent(lower), joint - start) @ above
        self.at[lower] = joint
        self.turn[lower] = turn(self.turn[upper] @ self.from_parent(end), goal - joint) @ self.turn[upper]
        self.at[end] = np.array(goal)

    def _rest_of_soft(self, name, pose):
        kind, side = name.split()[0], math.copysign(1, self.places[name][0])
        if kind == 'Tail':
            return turned(*(pose['tail'] * (0.5 if name.endswith('1') else 0.35)))
        return turned(*(pose['ear'] if kind.startswith('Ear') else pose['wing'] * vector(1, -side, side)))

    def _swing(self, name, rest, seconds):
        """A soft spring carries ears and tail."""
        swings, damping, most = self.SOFT[name.split()[0]]
        self._hang(name, rest)
        goal = self.at[name] + self.turn[name] @ self.tips[name]
        if name not in self.swing or seconds <= 0:
            self.swing[name], self.swing_speed[name] = goal.copy(), np.zeros(3)
        w = 2 * math.pi * swings
        for _ in range(2):
            pull = w * w * (goal - self.swing[name]) - 2 * damping * w * self.swing_speed[name]
            self.swing_speed[name] = self.swing_speed[name] + pull * seconds / 2
            self.swing[name] = self.swing[name] + self.swing_speed[name] * seconds / 2
        wanted, swung = goal - self.at[name], self.swing[name] - self.at[name]
        swung = swung + (wanted - swung) * self.calm
        lengths = max(np.linalg.norm(wanted) * np.linalg.norm(swung), 1e-9)
        degrees = math.degrees(math.acos(max(-1, min(1, wanted @ swung / lengths))))
        if degrees > most:
            straight = wanted / np.linalg.norm(wanted)
            swung = straight + (swung / np.linalg.norm(swung) - straight) * most / degrees
        self.turn[name] = shortest_turn(wanted, swung) @ self.turn[name]

    def _seen_from_parents(self, pose):
        stretch, swell, span = float(pose['stretch']), float(pose['swell']), float(pose['span'])
        wide = swell / math.sqrt(stretch)
        bones = {'Root': (self.at['Root'], np.eye(3), vector(wide, swell * stretch, wide))}
        for name in self.names[1:]:
            parent = self.parents[name]
            back = self.turn[parent].T
            scale = np.ones(3) * (span if name.startswith('Wing') else 1)
            bones[name] = back @ (self.at[name] - self.at[parent]), back @ self.turn[name], scale
        return bones

    def bake(self, clip, standing, left_hand=None):
        """Times and motion of every bone. Loops run in until ears and tail repeat."""
        seconds, loops = clip['t'], clip.get('loop')
        frames = max(2, round(seconds * (60 if seconds < 0.35 else 30)))
        parts = max(1, math.ceil(seconds / frames * 90))  # the springs want short steps
        step = seconds / frames / parts
        self._still()
        run_in = parts * frames * max(1, math.ceil(2.4 / seconds)) if loops else 1
        for i in range(-run_in, 1):
            self.solve(pose_at(clip, standing, i * step % seconds if loops else 0), step, left_hand)
        motion = [self.solve(pose_at(clip, standing, 0), 1e-9, left_hand)]
        for i in range(frames):
            for j in range(parts):
                time = i * seconds / frames + (j + 1) * step
                self.calm = 0.0 if loops else max(0.0, (time / seconds - 0.6) / 0.4)  # ears rest again at the end
                bones = self.solve(pose_at(clip, standing, time), step, left_hand)
            motion.append(bones)
        if loops:
            motion[-1] = motion[0]
        return np.linspace(0, seconds, frames + 1), motion


def of(builder):
    """The skeleton of a figure as it stands in its builder."""
    joints = {name: (parent, to_gltf(np.array(at, float))) for name, (parent, at) in builder.joints.items()}
    ankle = np.array(builder.joints['Foot L'][1])
    foot = [np.array(p) for p, bone in zip(builder.points, builder.bones) if bone[:2] == ('Foot L', 'Foot L')]
    return Rig(joints, np.array([to_gltf(p - ankle) for p in foot if p[2] < 0.09]))
