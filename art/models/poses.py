"""All poses and clips: the table to tune.

A clip: t length, loop, keys [(time, {channel: value})], gait (two steps), events [(name, time)], layer 'full', 'upper'
or 'additive', hands 2 for a gun that both hands hold.

Between keys a channel moves softly; 'ease' in a key changes the way TO it: soft, out (fast start), in (fast end), over
(overshoots). A channel that a key does not name goes on as if the key were not there. Channels:
  root, hips                    moved by (left, up, forward) in metres; root carries the feet along, hips do not
  hips_turn, spine, chest, neck, head    turned by (nod down, turn left, tilt right) in degrees
  hand_r, hand_l                seen from the shoulder: (outwards, up, forward)
  hand_r_turn, hand_l_turn      where it points, (0, 0, 0) is straight ahead
  grip                          1: the left hand lies on the gun
  foot_l, foot_r, and _turn     boots, from where they stand
  jaw, ear, tail, wing          opened, turned in degrees; ears, tail and wings also follow softly by themselves
  stretch                       1.1 stretched, 0.88 squashed; the volume stays
  swell, span                   grows evenly; grows the wings
"""

# how each one stands: at ease, and what changes when it aims
STAND = {
    'hero': dict(hand_r=(-0.06, -0.06, 0.42), hand_l=(0.13, -0.17, 0.10), hand_r_turn=(4, 0, 0), head=(-2, 0, 0)),
    'pistol': dict(hand_r=(0.06, -0.08, 0.36), hand_l=(0.14, -0.14, 0.06), hand_r_turn=(24, -10, 0)),
    'bat': dict(hand_r=(0.25, 0.07, 0.14), hand_l=(0.14, -0.1, 0.28), hand_r_turn=(-34, -66, 0)),
    'demolition': dict(hand_r=(0.07, 0.68, 0.06), hand_l=(0.07, 0.68, 0.06)),
    'sniper': dict(hand_r=(-0.02, -0.12, 0.22), hand_r_turn=(10, 26, 0), grip=1),
    'rifle': dict(hand_r=(0.03, -0.05, 0.26), hand_r_turn=(6, 18, 0), grip=1),
    'cowboy': dict(
        hand_r=(0.14, -0.14, 0.30), hand_l=(0.14, -0.14, 0.30), hand_r_turn=(24, -16, 0), hand_l_turn=(24, 16, 0)
    ),
    'grenader': dict(hand_r=(0.16, 0.34, 0.0), hand_l=(0.13, -0.08, 0.28)),
    'shotgunner': dict(hand_r=(-0.03, -0.17, 0.30), hand_r_turn=(14, 26, 0), grip=1),
    'bomber-boss': dict(hand_r=(0.2, 0.26, 0.16), hand_l=(0.17, -0.28, 0.26)),
    'sniper-boss': dict(hand_r=(-0.06, -0.12, 0.38), hand_r_turn=(10, 24, 0), grip=1),
}
AIM = {
    'hero': dict(hand_r=(-0.09, 0.0, 0.48), hand_r_turn=(0, 0, 0)),
    'pistol': dict(
        hand_r=(-0.02, 0.05, 0.48),
        hand_r_turn=(0, 0, 0),
        chest=(4, 12, 0),
        head=(8, -12, 0),
        hand_l=(0.16, -0.10, -0.04),
    ),
    'sniper': dict(
        hand_r=(-0.08, -0.03, 0.24), hand_r_turn=(0, 0, 0), head=(10, 0, 8), neck=(8, 0, 0), hips=(0, -0.06, 0)
    ),
    'rifle': dict(
        hand_r=(0.02, -0.01, 0.28), hand_r_turn=(0, 0, 0), head=(8, 0, 0), hips=(0, -0.03, 0), spine=(6, 0, 0)
    ),
    'cowboy': dict(
        hand_r=(0.09, -0.01, 0.46),
        hand_l=(0.09, -0.01, 0.46),
        hand_r_turn=(0, 0, 0),
        hand_l_turn=(0, 0, 0),
        head=(10, 0, 0),
        hips=(0, -0.03, 0),
    ),
    'grenader': dict(hand_r=(0.15, 0.50, -0.10), hand_l=(0.02, 0.05, 0.40), chest=(-8, -16, 0), head=(10, 14, 0)),
    'shotgunner': dict(
        hand_r=(-0.08, -0.12, 0.32), hand_r_turn=(0, 0, 0), head=(8, 0, 0), hips=(0, -0.03, 0), spine=(8, 0, 0)
    ),
    'sniper-boss': dict(
        hand_r=(-0.10, -0.05, 0.42),
        hand_r_turn=(0, 0, 0),
        head=(8, 0, 0),
        wing=(0, 34, 30),
        span=1.35,
        hips=(0, -0.04, 0),
    ),
}

HEAVY = dict(
    hand_r=(-0.09, -0.09, 0.42), hand_r_turn=(0, 0, 0), grip=1, chest=(0, -20, 0), head=(4, 20, 0)
)  # the hero with a gun for two hands

# steps: stride = half the way of a boot on the ground, stance = share of the time it stands
WALK = {
    'pistol': dict(
        stride=0.20, stance=0.55, lift=0.08, bob=0.015, drop=0.01, lean=4, sway=0.02, roll=5, arm=dict(L=0.08, R=0.02)
    ),
    'bat': dict(
        stride=0.20, stance=0.58, lift=0.08, bob=0.015, drop=0.02, lean=6, sway=0.05, roll=12, arm=dict(L=0.08, R=0.03)
    ),
    'demolition': dict(stride=0.15, stance=0.45, lift=0.04, bob=0.04, drop=0.03, lean=4, hop=0.14, squash=0.09),
    'sniper': dict(
        peck=16, stride=0.29, stance=0.62, lift=0.22, bob=0.025, drop=0.04, lean=6, sway=0.02, roll=3, flick=34
    ),
    'rifle': dict(stride=0.21, stance=0.58, lift=0.08, bob=0.015, drop=0.02, lean=8, sway=0.03, roll=7),
    'cowboy': dict(
        stride=0.21, stance=0.58, lift=0.08, bob=0.015, drop=0.02, lean=0, sway=0.04, roll=8, arm=dict(L=0.05, R=0.05)
    ),
    'grenader': dict(
        stride=0.17, stance=0.55, lift=0.07, bob=0.015, drop=0.02, lean=5, sway=0.04, roll=10, arm=dict(L=0.08, R=0)
    ),
    'shotgunner': dict(stride=0.20, stance=0.60, lift=0.07, bob=0.012, drop=0.02, lean=6, sway=0.06, roll=12),
    'bomber-boss': dict(
        stride=0.24,
        stance=0.60,
        lift=0.12,
        bob=0.02,
        drop=0.03,
        lean=8,
        sway=0.08,
        roll=12,
        at=0.1,
        squash=0.04,
        arm=dict(L=0.12, R=0.02),
    ),
    'sniper-boss': dict(stride=0.22, stance=0.60, lift=0.10, bob=0.015, drop=0.02, lean=5, sway=0.05, roll=9),
}
RUN = {
    k: {
        **g,
        'stride': g['stride'] * 1.18,
        'stance': 0.34,
        'lift': g['lift'] * 1.9 + 0.05,
        'bob': 0.05,
        'lean': g['lean'] + 12,
        'roll': g.get('roll', 0) * 0.6 + 6,
        'wide': 0.09,
        'squash': 0.08,
        'flick': 75,
        'wind': -18,
        'twist': 20,
        'arm': {s: a * 2.2 for s, a in g.get('arm', {}).items()},
    }
    for k, g in WALK.items()
}
RUN['demolition'] = {**RUN['demolition'], 'stride': 0.2, 'hop': 0.24, 'squash': 0.11, 'flick': 30, 'stance': 0.34}
RUN['bomber-boss'] = {**RUN['bomber-boss'], 'at': 0}
HERO_RUN = dict(
    stride=0.27,
    stance=0.34,
    lift=0.25,
    bob=0.05,
    drop=0.01,
    lean=13,
    sway=0.03,
    roll=10,
    wide=0.10,
    twist=22,
    flick=80,
    squash=0.08,
    arm=dict(L=0.24, R=0.07),
    wind=-16,
)


def standing(kind, n):
    """breath; heavy kinds rock from side to side"""
    heavy = {'bat': 5, 'shotgunner': 5, 'bomber-boss': 5, 'cowboy': 3}.get(kind, 1.5)
    h = STAND[kind].get('head', (0, 0, 0))[0]
    return dict(
        t=n,
        loop=True,
        keys=[
            (
                0,
                dict(
                    hips=(0, -0.02, 0),
                    stretch=0.985,
                    spine=(3, 0, -heavy),
                    head=(h + 3, 0, heavy * 0.8),
                    tail=(0, -15, 0),
                    chest=(0, 0, 0),
                ),
            ),
            (n * 0.25, dict(hips=(0, -0.005, 0), chest=(-2, 4, 0))),
            (
                n * 0.5,
                dict(
                    hips=(0, 0, 0),
                    stretch=1.025,
                    spine=(-2, 0, heavy),
                    head=(h - 3, 0, -heavy * 0.8),
                    tail=(4, 15, 0),
                    chest=(-4, 0, 0),
                ),
            ),
            (n * 0.75, dict(chest=(-2, -4, 0))),
        ],
    )


def flinch(s):
    """s 1: struck from the left, -1: from the right; laid over whatever the legs do"""
    return dict(
        t=0.25,
        layer='additive',
        keys=[
            (0, dict(spine=(0, 0, 0), chest=(0, 0, 0), head=(0, 0, 0))),
            (
                0.06,
                dict(
                    spine=(-8, -8 * s, 9 * s), chest=(-5, -7 * s, 5 * s), head=(-12, -8 * s, 14 * s), jaw=24, ease='out'
                ),
            ),
            (0.14, dict(head=(8, 8 * s, -6 * s), jaw=0)),
            (0.25, dict(spine=(0, 0, 0), chest=(0, 0, 0), head=(0, 0, 0))),
        ],
    )


def add(a, *b):
    return tuple(sum(x) for x in zip(a, *b))


def aiming(kind, t=0.4):
    a = {**STAND[kind], **AIM[kind]}
    h = a.get('head', (0, 0, 0))
    return dict(
        t=t,
        loop=True,
        keys=[
            (0, {**AIM[kind], 'head': h, 'stretch': 0.98}),
            (t / 2, dict(head=add(h, (3, 0, 0)), stretch=1.0, hand_r=add(a['hand_r'], (0, 0.012, 0)))),
        ],
    )


def shot(kind, T, hit, back=0.08, up=18, heavy=0, events=None):
    """a short crouch, the kick at 'hit', then back to aiming"""
    a = {**STAND[kind], **AIM[kind]}
    h, sp, hp = a.get('head', (0, 0, 0)), a.get('spine', (0, 0, 0)), a.get('hips', (0, 0, 0))
    return dict(
        t=T,
        events=events or [('Hit', hit), ('HitFinish', round(T - 0.02, 3))],
        keys=[
            (0, {**AIM[kind], 'head': h, 'spine': sp, 'hips': hp, 'stretch': 1}),
            (
                hit * 0.8,
                dict(
                    hand_r=add(a['hand_r'], (0, -0.01, 0.04)),
                    spine=add(sp, (5, 0, 0)),
                    stretch=0.95,
                    hand_r_turn=(0, 0, 0),
                    hips=hp,
                ),
            ),
            (
                hit + 0.04,
                dict(
                    hand_r=add(a['hand_r'], (0, 0.04, -back)),
                    hand_r_turn=(-up, 0, 0),
                    spine=add(sp, (-8 - heavy, -heavy, 0)),
                    head=add(h, (-10 - heavy * 0.5, 0, 0)),
                    hips=add(hp, (0, 0, -0.02 - heavy * 0.004)),
                    stretch=1.05,
                    ease='out',
                ),
            ),
            (
                hit + (T - hit) * 0.55,
                dict(
                    hand_r=a['hand_r'],
                    hand_r_turn=(3, 0, 0),
                    spine=add(sp, (3, 0, 0)),
                    head=add(h, (4, 0, 0)),
                    hips=hp,
                    stretch=0.98,
                ),
            ),
            (T, dict(hand_r=a['hand_r'], hand_r_turn=(0, 0, 0), spine=sp, head=h, hips=hp, stretch=1)),
        ],
    )


def hero():
    s = STAND['hero']
    a = {**s, **AIM['hero']}
    c = {'Idle': standing('hero', 1.6)}
    for n, d, k in (('Forward', (0, 1), 1), ('Back', (0, -1), 0.8), ('Left', (1, 0), 0.62), ('Right', (-1, 0), 0.62)):
        g = {**HERO_RUN, 'dir': d, 'stride': HERO_RUN['stride'] * k}
        if d[0]:
            g.update(twist=4, lift=0.15)
        c['Run ' + n] = dict(t=0.5, loop=True, gait=g)
    c['Shot Idle'] = dict(
        t=1.0,
        loop=True,
        layer='upper',
        keys=[
            (0, {**AIM['hero'], 'chest': (0, 6, 0), 'head': (2, -6, 0)}),
            (0.5, dict(hand_r=add(a['hand_r'], (0, 0.012, 0)), chest=(-2, 6, 0))),
        ],
    )
    c['Shot'] = dict(
        t=0.18,
        layer='upper',
        keys=[
            (0, {**AIM['hero'], 'chest': (0, 6, 0), 'head': (2, -6, 0)}),
            (
                0.04,
                dict(
                    hand_r=add(a['hand_r'], (0.01, 0.03, -0.08)),
                    hand_r_turn=(-15, 0, 0),
                    chest=(-6, 2, 0),
                    head=(-4, -4, 0),
                    ease='out',
                ),
            ),
            (0.18, dict(hand_r=a['hand_r'], hand_r_turn=(0, 0, 0), chest=(0, 6, 0), head=(2, -6, 0))),
        ],
    )
    two = HEAVY
    h = two['hand_r']
    c['Shot Idle Heavy'] = dict(
        t=1.0,
        loop=True,
        layer='upper',
        hands=2,
        keys=[(0, two), (0.5, dict(hand_r=add(h, (0, 0.012, 0)), chest=(-2, -20, 0)))],
    )
    c['Shot Heavy'] = dict(
        t=0.30,
        layer='upper',
        hands=2,
        keys=[
            (0, two),
            (
                0.05,
                dict(
                    hand_r=add(h, (0.02, 0.04, -0.13)),
                    hand_r_turn=(-16, 0, 0),
                    chest=(-12, -22, 0),
                    head=(-6, 20, 0),
                    ease='out',
                ),
            ),
            (0.18, dict(hand_r=add(h, (0, 0, 0.02)), hand_r_turn=(3, 0, 0), chest=(3, -16, 0), head=(6, 16, 0))),
            (0.30, two),
        ],
    )
    c['Hit'] = dict(
        t=0.25,
        keys=[
            (0, dict(head=s['head'], spine=(0, 0, 0), hips=(0, 0, 0), stretch=1)),
            (
                0.06,
                dict(
                    head=(-20, 6, 8),
                    spine=(-12, 8, 4),
                    hips=(0, -0.02, -0.06),
                    stretch=0.93,
                    hand_l=(0.2, 0.02, 0.1),
                    ear=(-20, 0, 0),
                    ease='out',
                ),
            ),
            (0.15, dict(head=(8, -2, -3), stretch=1.03)),
            (0.25, dict(head=s['head'], spine=(0, 0, 0), hips=(0, 0, 0), stretch=1, hand_l=s['hand_l'], ear=(0, 0, 0))),
        ],
    )
    c['Fall'] = dict(  # limbs thrown up; the game tips the body over
        t=0.2,
        loop=True,
        keys=[
            (
                0,
                dict(
                    hand_r=(0.24, 0.02, 0.14),
                    hand_l=(0.26, 0.1, 0.06),
                    foot_l=(0.07, 0.04, 0.1),
                    foot_r=(-0.06, 0.07, 0.14),
                    foot_l_turn=(-30, 0, 0),
                    foot_r_turn=(-20, 0, 0),
                    head=(-6, 0, 10),
                ),
            )
        ],
    )
    c['Jump'] = dict(
        t=0.60,
        events=[('JumpEnding', 0.55)],
        keys=[
            (0, dict(root=(0, 0, 0), stretch=1, spine=(0, 0, 0), head=s['head'], foot_l=(0, 0, 0), foot_r=(0, 0, 0))),
            (
                0.12,
                dict(
                    root=(0, 0, 0),
                    stretch=0.86,
                    spine=(16, 0, 0),
                    head=(-8, 0, 0),
                    hand_l=(0.1, -0.2, -0.16),
                    hips=(0, -0.05, 0),
                    foot_l=(0, 0, 0),
                    foot_r=(0, 0, 0),
                ),
            ),
            (0.17, dict(foot_l=(0, 0, 0), foot_r=(0, 0, 0))),
            (0.20, dict(stretch=1.12, hips=(0, 0.03, 0), ease='out')),
            (
                0.30,
                dict(
                    root=(0, 0.55, 0),
                    spine=(-6, 0, 0),
                    hand_l=(0.26, 0.16, 0.06),
                    foot_l=(0.05, 0.10, 0.06),
                    foot_r=(-0.03, 0.12, -0.08),
                    foot_l_turn=(-10, 0, 0),
                    foot_r_turn=(40, 0, 0),
                    head=(6, 0, 0),
                    ease='out',
                ),
            ),
            (0.40, dict(stretch=1.04)),
            (
                0.46,
                dict(
                    root=(0, 0, 0),
                    foot_l=(0.08, 0, 0),
                    foot_r=(-0.08, 0, 0),
                    foot_l_turn=(0, 0, 0),
                    foot_r_turn=(0, 0, 0),
                    ease='in',
                ),
            ),
            (
                0.49,
                dict(
                    stretch=0.84,
                    hips=(0, -0.06, 0),
                    spine=(14, 0, 0),
                    hand_l=(0.3, -0.06, 0.06),
                    head=(2, 0, 0),
                    ease='out',
                ),
            ),
            (0.52, dict(foot_l=(0.08, 0, 0), foot_r=(-0.08, 0, 0))),
            (0.545, dict(foot_l=(0.07, 0.035, 0), foot_r=(-0.07, 0.035, 0))),
            (0.575, dict(foot_l=(0.01, 0.03, 0), foot_r=(-0.01, 0.03, 0))),
            (
                0.60,
                dict(
                    root=(0, 0, 0),
                    stretch=1,
                    hips=(0, 0, 0),
                    spine=(0, 0, 0),
                    hand_l=s['hand_l'],
                    head=s['head'],
                    foot_l=(0, 0, 0),
                    foot_r=(0, 0, 0),
                ),
            ),
        ],
    )
    c['Grunt'] = dict(
        t=0.50,
        keys=[
            (0, dict(head=s['head'], stretch=1, hips=(0, 0, 0), spine=(0, 0, 0))),
            (
                0.10,
                dict(
                    stretch=0.93,
                    hips=(0, -0.02, 0),
                    spine=(8, 0, 0),
                    hand_l=(0.14, -0.02, 0.12),
                    head=(10, 0, 0),
                    ear=(-24, 0, 0),
                    ease='out',
                ),
            ),
            (0.18, dict(head=(8, 20, 0))),
            (0.27, dict(head=(8, -20, 0), stretch=1.03)),
            (0.36, dict(head=(6, 10, 0))),
            (0.50, dict(head=s['head'], stretch=1, hips=(0, 0, 0), spine=(0, 0, 0), hand_l=s['hand_l'], ear=(0, 0, 0))),
        ],
    )
    return c


# What each enemy has besides: c are his clips, s his stance, a the same while he aims.


def clips_of_pistol(c, kind, s, a):
    c['Shoot'] = shot(kind, 0.5, 0.10, 0.10, 24)
    c['Reload'] = dict(
        t=1.0,
        events=[('ReloadFinished', 0.95)],
        keys=[
            (0, dict(hand_r=s['hand_r'], hand_r_turn=s['hand_r_turn'], hand_l=s['hand_l'], head=(0, 0, 0), stretch=1)),
            (
                0.22,
                dict(
                    hand_r=(-0.02, 0.10, 0.30),
                    hand_r_turn=(-58, 0, 0),
                    hand_l=(0.12, -0.2, 0.12),
                    head=(-8, -6, 0),
                    stretch=1.04,
                ),
            ),
            (0.40, dict(hand_l=(0.02, -0.16, 0.30), hand_r=(-0.02, 0.12, 0.30))),
            (
                0.50,
                dict(hand_l=(-0.14, 0.02, 0.34), hand_r=(-0.02, 0.17, 0.30), stretch=0.93, head=(8, -4, 0), ease='in'),
            ),
            (0.62, dict(hand_r=(-0.02, 0.10, 0.32), stretch=1.03)),
            (0.80, dict(hand_r_turn=(-10, 0, 0), hand_l=s['hand_l'])),
            (1.0, dict(hand_r=s['hand_r'], hand_r_turn=s['hand_r_turn'], head=(0, 0, 0), stretch=1)),
        ],
    )


def clips_of_sniper(c, kind, s, a):
    c['Shoot'] = shot(kind, 0.8, 0.10, 0.16, 16, 10)


def clips_of_shotgunner(c, kind, s, a):
    events = [('Hit', 0.15), ('ReloadFinished', 0.42), ('HitFinish', 0.68)]
    c['Shoot'] = shot(kind, 0.7, 0.15, 0.14, 22, 12, events)


def clips_of_rifle(c, kind, s, a):
    c['Shoot'] = dict(
        t=0.12,
        loop=True,
        keys=[
            (0, {**AIM[kind], 'stretch': 1, 'jaw': 6}),
            (
                0.04,
                dict(
                    hand_r=add(a['hand_r'], (0.01, 0.015, -0.05)),
                    jaw=16,
                    hand_r_turn=(-4, 0, 0),
                    chest=(-4, 3, 0),
                    head=(4, 2, 3),
                    stretch=0.98,
                    ease='out',
                ),
            ),
            (0.12, dict(hand_r=a['hand_r'], hand_r_turn=(0, 0, 0), chest=(0, 0, 0), head=a['head'], stretch=1, jaw=6)),
        ],
    )


def clips_of_cowboy(c, kind, s, a):
    c['Shoot'] = dict(
        t=0.8,
        events=[('LeftHit', 0.10), ('RightHit', 0.40), ('HitFinish', 0.75)],
        keys=[
            (0, {**AIM[kind], 'chest': (0, 0, 0), 'spine': (0, 0, 0)}),
            (0.08, dict(hand_l=add(a['hand_l'], (0, 0, 0.05)), chest=(3, -8, 0), hand_l_turn=(0, 0, 0))),
            (
                0.14,
                dict(
                    hand_l=add(a['hand_l'], (0.02, 0.06, -0.12)),
                    hand_l_turn=(-26, 0, 0),
                    chest=(-5, 14, 0),
                    head=(4, -6, -5),
                    stretch=1.04,
                    ease='out',
                ),
            ),
            (
                0.36,
                dict(
                    hand_l=a['hand_l'],
                    hand_l_turn=(0, 0, 0),
                    hand_r=add(a['hand_r'], (0, 0, 0.05)),
                    chest=(3, 8, 0),
                    stretch=0.97,
                    hand_r_turn=(0, 0, 0),
                ),
            ),
            (
                0.44,
                dict(
                    hand_r=add(a['hand_r'], (0.02, 0.06, -0.12)),
                    hand_r_turn=(-26, 0, 0),
                    chest=(-5, -14, 0),
                    head=(4, 6, 5),
                    stretch=1.04,
                    ease='out',
                ),
            ),
            (0.8, dict(hand_r=a['hand_r'], hand_r_turn=(0, 0, 0), chest=(0, 0, 0), head=a['head'], stretch=1)),
        ],
    )


def clips_of_grenader(c, kind, s, a):
    c['Shoot'] = dict(
        t=0.9,
        events=[('Hit', 0.45), ('HitFinish', 0.88)],
        keys=[
            (0, {**AIM[kind], 'spine': (0, 0, 0), 'stretch': 1, 'foot_l': (0, 0, 0)}),
            (0.14, dict(foot_l=(0, 0.07, 0.06))),
            (0.22, dict(foot_l=(0, 0, 0.12))),
            (
                0.30,
                dict(
                    hand_r=(0.2, 0.42, -0.30),
                    hand_r_turn=(-50, 0, 0),
                    hand_l=(0.0, 0.14, 0.42),
                    chest=(-16, -34, 0),
                    spine=(-10, -10, 0),
                    head=(0, 36, 0),
                    stretch=0.92,
                ),
            ),
            (
                0.45,
                dict(
                    hand_r=(-0.02, 0.42, 0.36),
                    hand_r_turn=(10, 0, 0),
                    hand_l=(0.2, -0.12, 0.0),
                    chest=(14, 26, 0),
                    spine=(14, 8, 0),
                    head=(-8, -26, 0),
                    stretch=1.08,
                    ease='in',
                ),
            ),
            (
                0.56,
                dict(
                    hand_r=(-0.16, -0.08, 0.40),
                    hand_r_turn=(60, 0, 0),
                    chest=(20, 34, 0),
                    spine=(18, 8, 0),
                    stretch=0.95,
                    ease='out',
                ),
            ),
            (0.68, dict(foot_l=(0, 0, 0.12))),
            (0.78, dict(foot_l=(0, 0.05, 0.05))),
            (0.9, {**AIM[kind], 'spine': (0, 0, 0), 'stretch': 1, 'foot_l': (0, 0, 0), 'hand_r_turn': (0, 0, 0)}),
        ],
    )


def clips_of_bat(c, kind, s, a):
    c['Attack'] = dict(
        t=0.7,
        events=[('Hit', 0.40), ('HitFinish', 0.68)],
        keys=[
            (
                0,
                dict(
                    hand_r=s['hand_r'],
                    hand_r_turn=s['hand_r_turn'],
                    chest=(0, 0, 0),
                    spine=(0, 0, 0),
                    head=(0, 0, 0),
                    stretch=1,
                    foot_l=(0, 0, 0),
                    hips=(0, 0, 0),
                ),
            ),
            (
                0.25,
                dict(
                    hand_r=(0.26, 0.10, -0.20),
                    hand_r_turn=(-22, -148, 0),
                    chest=(-4, -34, 0),
                    spine=(-4, -22, 0),
                    head=(6, 50, 0),
                    stretch=0.91,
                    hips=(-0.04, -0.03, -0.05),
                    hand_l=(0.0, 0.04, 0.38),
                    foot_l=(0, 0, 0),
                ),
            ),
            (0.30, dict(foot_l=(0, 0.08, 0.08))),
            (
                0.35,
                dict(
                    hand_r=(0.26, 0.12, -0.24),
                    hand_r_turn=(-24, -158, 0),
                    chest=(-4, -38, 0),
                    spine=(-4, -24, 0),
                    foot_l=(0.02, 0, 0.15),
                ),
            ),
            (
                0.40,
                dict(
                    hand_r=(0.10, -0.02, 0.42),
                    hand_r_turn=(4, -14, 0),
                    chest=(6, 14, 0),
                    spine=(8, 8, 0),
                    head=(4, -14, 0),
                    stretch=1.10,
                    hips=(0.03, -0.02, 0.08),
                    ease='in',
                ),
            ),
            (
                0.47,
                dict(
                    hand_r=(-0.20, 0.02, 0.40),
                    hand_r_turn=(-4, 96, 0),
                    chest=(6, 36, 0),
                    spine=(8, 20, 0),
                    head=(4, -44, 0),
                    hand_l=(0.22, -0.02, -0.08),
                    stretch=0.94,
                    ease='out',
                ),
            ),
            (0.56, dict(hand_r_turn=(-8, 104, 0), hand_r=(-0.20, 0.05, 0.38), foot_l=(0.02, 0, 0.15))),
            (0.63, dict(foot_l=(0.01, 0.05, 0.07))),
            (
                0.70,
                dict(
                    hand_r=s['hand_r'],
                    hand_r_turn=s['hand_r_turn'],
                    hand_l=s['hand_l'],
                    chest=(0, 0, 0),
                    spine=(0, 0, 0),
                    head=(0, 0, 0),
                    stretch=1,
                    foot_l=(0, 0, 0),
                    hips=(0, 0, 0),
                ),
            ),
        ],
    )


def clips_of_demolition(c, kind, s, a):
    c['Attack'] = dict(
        t=0.9,
        events=[('HitFinish', 0.88)],
        flash=[0.22, 0.50, 0.70],
        keys=[
            (0, dict(swell=1, stretch=1, head=(0, 0, 0), hips=(0, 0, 0))),
            (0.12, dict(stretch=0.90, hips=(0, -0.03, 0))),
            (0.22, dict(swell=1.10, stretch=1.05, head=(0, 0, 5), ease='out')),
            (0.34, dict(swell=1.03, stretch=0.95)),
            (0.50, dict(swell=1.17, stretch=1.05, head=(0, 0, -6), ease='out')),
            (0.58, dict(swell=1.09, stretch=0.95)),
            (0.70, dict(swell=1.23, stretch=1.04, head=(0, 0, 6), ease='out')),
            (0.76, dict(swell=1.17, head=(0, 0, -5))),
            (0.90, dict(swell=1.25, stretch=1.0, head=(0, 0, 0), hips=(0, 0, 0), ease='out')),
        ],
    )


def clips_of_bomber_boss(c, kind, s, a):
    c['Walk'].update(t=1.1, events=[('BossLeftStep', 0.1), ('BossRightStep', 0.65)])
    c['Enter'] = dict(
        t=1.8,
        events=[('BossEnterFall', 0.5), ('BossEnterFallFinished', 1.7)],
        keys=[
            (
                0,
                dict(
                    root=(0, 7, 0),
                    stretch=1.1,
                    hand_l=(0.3, 0.3, 0.1),
                    hand_r=(0.3, 0.3, 0.1),
                    foot_l=(0.06, 0.08, 0.1),
                    foot_r=(-0.04, 0.12, -0.1),
                    spine=(10, 0, 0),
                ),
            ),
            (
                0.5,
                dict(
                    root=(0, 0, 0),
                    foot_l=(0.1, 0, 0.08),
                    foot_r=(-0.1, 0, -0.08),
                    hand_l=(0.2, -0.3, 0.3),
                    stretch=1.1,
                    ease='in',
                ),
            ),
            (
                0.56,
                dict(
                    stretch=0.82,
                    hips=(0, -0.14, 0),
                    spine=(34, 0, 0),
                    chest=(10, 14, 0),
                    head=(4, 0, 0),
                    hand_l=(-0.02, -0.52, 0.34),
                    hand_r=(0.3, 0.2, -0.1),
                    ease='out',
                ),
            ),
            (0.78, dict(stretch=0.96, hips=(0, -0.12, 0), spine=(30, 0, 0))),
            (
                1.05,
                dict(
                    stretch=0.92,
                    spine=(20, 0, 0),
                    chest=(6, 0, 0),
                    head=(16, 0, 0),
                    jaw=0,
                    hips=(0, -0.08, 0),
                    foot_l=(0.1, 0, 0.08),
                    foot_r=(-0.1, 0, -0.08),
                ),
            ),
            (
                1.22,
                dict(
                    stretch=1.1,
                    spine=(-14, 0, 0),
                    chest=(-14, 0, 0),
                    head=(-22, 0, 0),
                    jaw=30,
                    hand_l=(0.42, 0.02, 0.1),
                    hand_r=(0.42, 0.12, 0.1),
                    hips=(0, 0, 0),
                    ease='out',
                ),
            ),
            (1.32, dict(head=(-22, 8, 0))),
            (1.42, dict(head=(-22, -8, 0))),
            (1.52, dict(head=(-20, 5, 0), jaw=28, stretch=1.07, spine=(-12, 0, 0), chest=(-12, 0, 0))),
            (1.55, dict(foot_l=(0.1, 0, 0.08))),
            (1.61, dict(foot_l=(0.05, 0.08, 0.04))),
            (1.67, dict(foot_l=(0, 0, 0), foot_r=(-0.1, 0, -0.08))),
            (1.73, dict(foot_r=(-0.05, 0.08, -0.04))),
            (
                1.8,
                dict(
                    stretch=1,
                    spine=(0, 0, 0),
                    chest=(0, 0, 0),
                    head=(0, 0, 0),
                    jaw=0,
                    hand_l=s['hand_l'],
                    hand_r=s['hand_r'],
                    foot_l=(0, 0, 0),
                    foot_r=(0, 0, 0),
                ),
            ),
        ],
    )
    c['Kick'] = dict(
        t=0.8,
        events=[('BossKick', 0.35)],
        keys=[
            (0, dict(foot_r=(0, 0, 0), spine=(0, 0, 0), hips=(0, 0, 0), head=(0, 0, 0), stretch=1)),
            (
                0.22,
                dict(
                    foot_r=(0, 0.20, -0.26),
                    foot_r_turn=(50, 0, 0),
                    spine=(14, 10, 0),
                    hips=(0.1, -0.03, 0),
                    stretch=0.93,
                    hand_l=(0.3, -0.1, 0.1),
                ),
            ),
            (
                0.35,
                dict(
                    foot_r=(0.03, 0.30, 0.42),
                    foot_r_turn=(-40, 0, 0),
                    spine=(-16, -12, 0),
                    hips=(0.1, 0.01, 0.04),
                    stretch=1.06,
                    head=(6, 0, 0),
                    ease='in',
                ),
            ),
            (0.46, dict(foot_r=(0.03, 0.32, 0.44))),
            (0.68, dict(foot_r=(0, 0, 0), foot_r_turn=(0, 0, 0), stretch=0.94)),
            (
                0.80,
                dict(foot_r=(0, 0, 0), spine=(0, 0, 0), hips=(0, 0, 0), head=(0, 0, 0), stretch=1, hand_l=s['hand_l']),
            ),
        ],
    )
    c['Throw'] = dict(
        t=0.9,
        loop=True,
        events=[('Hit', 0.45)],
        keys=[
            (
                0,
                dict(
                    hand_r=s['hand_r'],
                    hand_r_turn=(0, 0, 0),
                    chest=(0, 0, 0),
                    spine=(0, 0, 0),
                    head=(0, 0, 0),
                    stretch=1,
                    jaw=0,
                ),
            ),
            (
                0.28,
                dict(
                    hand_r=(0.22, 0.34, -0.22),
                    hand_r_turn=(-30, 0, 0),
                    chest=(-12, -26, 0),
                    spine=(-8, -8, 0),
                    head=(4, 28, 0),
                    stretch=0.93,
                ),
            ),
            (
                0.45,
                dict(
                    hand_r=(0.0, 0.34, 0.44),
                    hand_r_turn=(10, 0, 0),
                    chest=(12, 22, 0),
                    spine=(12, 6, 0),
                    head=(-6, -20, 0),
                    stretch=1.07,
                    jaw=18,
                    ease='in',
                ),
            ),
            (
                0.56,
                dict(
                    hand_r=(-0.06, -0.14, 0.46),
                    hand_r_turn=(50, 0, 0),
                    chest=(16, 28, 0),
                    spine=(14, 6, 0),
                    stretch=0.96,
                    ease='out',
                ),
            ),
        ],
    )
    c['Death'] = dict(
        t=2.0,
        events=[('BossDeathFall', 1.3)],
        keys=[
            (
                0,
                dict(
                    spine=(0, 0, 0),
                    head=(0, 0, 0),
                    hips=(0, 0, 0),
                    stretch=1,
                    foot_l=(0, 0, 0),
                    foot_r=(0, 0, 0),
                    hand_r=s['hand_r'],
                    hand_l=s['hand_l'],
                    jaw=0,
                ),
            ),
            (
                0.15,
                dict(
                    spine=(-18, 10, 0),
                    head=(-20, 0, 14),
                    stretch=0.93,
                    hand_r=(0.4, 0.0, 0.0),
                    hand_l=(0.4, 0.0, 0.0),
                    jaw=24,
                    ease='out',
                ),
            ),
            (0.30, dict(foot_l=(0, 0, 0), foot_r=(0, 0.12, -0.1))),
            (0.42, dict(foot_r=(0, 0, -0.2), spine=(8, -12, -10), hips=(-0.08, -0.03, -0.1), head=(10, 0, -12))),
            (0.62, dict(foot_l=(0.02, 0.12, -0.12))),
            (0.76, dict(foot_l=(0.02, 0, -0.24), spine=(-6, 10, 12), hips=(0.08, -0.03, -0.2), head=(-6, 0, 14))),
            (
                1.0,
                dict(
                    hips=(0, 0.02, -0.24),
                    spine=(-10, 0, 0),
                    stretch=1.06,
                    head=(-16, 0, 0),
                    foot_r=(0, 0, -0.2),
                    foot_l=(0.02, 0, -0.24),
                ),
            ),
            (1.15, dict(foot_l=(0.08, 0.16, -0.06), foot_r=(-0.08, 0.16, -0.06))),
            (
                1.3,
                dict(
                    hips=(0, -0.20, -0.42),
                    hips_turn=(-14, 0, 0),
                    spine=(10, 0, 0),
                    foot_l=(0.12, 0.06, 0.12),
                    foot_r=(-0.12, 0.06, 0.12),
                    foot_l_turn=(-50, 0, 0),
                    foot_r_turn=(-50, 0, 0),
                    stretch=0.84,
                    hand_r=(0.3, -0.4, 0.1),
                    hand_l=(0.3, -0.4, 0.1),
                    ease='in',
                ),
            ),
            (1.42, dict(stretch=1.04, head=(-8, 0, 0))),
            (1.6, dict(stretch=0.97)),
            (2.0, dict(spine=(16, 0, 0), head=(22, 0, 8), stretch=0.98, jaw=10)),
        ],
    )


def clips_of_sniper_boss(c, kind, s, a):
    c['Aim'] = dict(
        t=1.2,
        keys=[
            (
                0,
                dict(
                    wing=(0, 0, 0),
                    span=1,
                    hand_r=s['hand_r'],
                    hand_r_turn=s['hand_r_turn'],
                    head=(0, 0, 0),
                    stretch=1,
                    hips=(0, 0, 0),
                ),
            ),
            (0.25, dict(stretch=0.90, hips=(0, -0.05, 0), wing=(0, -10, 0), head=(10, 0, 0))),
            (
                0.55,
                dict(
                    wing=(0, 46, 40),
                    span=1.45,
                    stretch=1.07,
                    hand_r=AIM[kind]['hand_r'],
                    hand_r_turn=(0, 0, 0),
                    head=(-2, 0, 0),
                    ease='out',
                ),
            ),
            (0.85, dict(stretch=0.99, head=(8, 0, 0))),
            (1.2, {**AIM[kind], 'stretch': 1}),
        ],
    )
    c['Shoot'] = shot(kind, 0.8, 0.10, 0.16, 14, 12, [('Hit', 0.10), ('HitFinish', 0.70)])


OWN_CLIPS = {
    'pistol': clips_of_pistol,
    'sniper': clips_of_sniper,
    'shotgunner': clips_of_shotgunner,
    'rifle': clips_of_rifle,
    'cowboy': clips_of_cowboy,
    'grenader': clips_of_grenader,
    'bat': clips_of_bat,
    'demolition': clips_of_demolition,
    'bomber-boss': clips_of_bomber_boss,
    'sniper-boss': clips_of_sniper_boss,
}


def enemy(kind):
    s = STAND[kind]
    a = {**s, **AIM.get(kind, {})}
    c = {
        'Idle': standing(kind, 1.8),
        'Walk': dict(t=0.8, loop=True, gait=WALK[kind]),
        'Run': dict(t=0.5, loop=True, gait=RUN[kind]),
        'Hit 0': flinch(1),
        'Hit 1': flinch(-1),
    }
    if kind in ('pistol', 'sniper', 'rifle', 'cowboy', 'grenader', 'shotgunner'):
        c['Aim'] = aiming(kind)
    OWN_CLIPS[kind](c, kind, s, a)
    return c


def clips(kind):
    return hero() if kind == 'hero' else enemy(kind)
