"""The tunes. Makes them anew: python3 music.py [tune ...]

All tunes share one theme: do mi so la so. It is written once for each metre and comes back in every piece.
A tune is a ring: notes and echo that run over the end sound on at the start, so the loop has no seam.

Notes: scale step 1 to 7, ' octave up, a comma octave down, # and b; length in beats after the slash (1 when omitted);
r is a rest; | ends a bar. Chords: one entry a bar, two with a comma between them: step, then nothing (major), m, 7, 6 (with
sixth) or n (minor seventh)."""
import sys

import numpy as np

import instruments as band
from synth import SR, db, filt, loudness, room, save, soft, weighted_power

MAJOR, MINOR = (0, 2, 4, 5, 7, 9, 11), (0, 2, 3, 5, 7, 8, 10)
CHORD = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "6": (0, 4, 7, 9), "n": (0, 3, 7, 10)}
HALL = room(1.3, 7000, 11, 2)


class Tune:
    def __init__(self, tonic, beats_a_minute, metre, bars, scale=MAJOR, swing=0.0, seed=1):
        self.tonic, self.metre, self.bars, self.scale, self.swing = tonic, metre, bars, scale, swing
        self.beat = 60 / beats_a_minute
        self.size = int(round(bars * metre * self.beat * SR))
        self.r = np.random.default_rng(seed)
        self.tracks, self.notes = {}, {}

    def seconds(self, beat):
        whole = np.floor(beat)
        part, middle = beat - whole, 0.5 + self.swing
        return (whole + (part * 2 * middle if part < 0.5 else middle + (part - 0.5) * 2 * (1 - middle))) * self.beat

    def pitch(self, word):
        step = int(next(c for c in word if c.isdigit()))
        return (
            self.tonic
            + self.scale[step - 1]
            + 12 * (word.count("'") - word.count(","))
            + word.count("#")
            - word.count("b")
        )

    def play(self, track, player, note, beat, beats, strength):
        """One note on a named track."""
        ring = self.tracks.setdefault(track, np.zeros(self.size))
        strength = round(float(np.clip(strength * self.r.uniform(0.94, 1.06), 0.05, 1)) * 16) / 16
        held = round(self.seconds(beat + beats) - self.seconds(beat), 3)
        key = (player, note, held, strength)
        if key not in self.notes:
            self.notes[key] = player(note, held, strength)
        y = self.notes[key]
        start = int((self.seconds(beat) + self.r.normal(0, 0.0025)) * SR) % self.size
        first = min(len(y), self.size - start)
        ring[start : start + first] += y[:first]
        ring[: len(y) - first] += y[first:]

    def melody(self, track, player, bar, text, strength=0.8, octave=0, touch=0.92, grace=0.0):
        """grace: how often a long note gets the quick upper note of folk players."""
        for k, part in enumerate(text.split("|")):
            beat = 0.0
            for word in part.split():
                name, _, length = word.partition("/")
                length = float(length or 1)
                if name != "r":
                    note, at = self.pitch(name) + 12 * octave, (bar + k) * self.metre + beat
                    accent = 1.0 if beat == 0 else 0.94 if beat == self.metre / 2 else 0.86
                    accent *= 0.92 + 0.12 * np.sin(
                        np.pi * (k % 4 + beat / self.metre) / 4
                    )  # every four bars one breath
                    if length > 1 and self.r.random() < grace:
                        above = next(n for n in (1, 2) if (note + n - self.tonic) % 12 in self.scale)
                        self.play(track, player, note + above, at, 0.045 / self.beat, strength * 0.7)
                        at += 0.04 / self.beat
                    self.play(track, player, note, at, length * touch, strength * accent)
                beat += length
            assert abs(beat - self.metre) < 1e-6, "bar %d of %r has %g beats" % (k + 1, text, beat)

    def chords(self, text):
        """[(beat, beats, root, notes above the root)] of a line of chords."""
        out = []
        for k, bar in enumerate(text.split()):
            names = bar.split(",")
            for i, name in enumerate(names):
                out.append(
                    (
                        k * self.metre + i * self.metre / len(names),
                        self.metre / len(names),
                        self.pitch(name[0]),
                        CHORD[name[1:]],
                    )
                )
        return out

    def comp(self, bar, line, pattern, bottom, track, player, roll=0.0, touch=0.5, size=4):
        """Chord player: pattern is [(beat in the bar, strength)], upstrokes negative, or one strength for held chords.
        The notes stay within an octave above `bottom`, so the hands hardly move."""
        for at, beats, root, steps in self.chords(line):
            notes = sorted(bottom + (root + s - bottom) % 12 for s in steps[:size])
            if isinstance(pattern, float):
                for n in notes:
                    self.play(track, player, n, bar * self.metre + at, beats * 0.96, pattern)
                continue
            for beat, strength in pattern:
                if at % self.metre <= beat < at % self.metre + beats:
                    for i, n in enumerate(notes if strength > 0 else notes[::-1]):
                        self.play(
                            track,
                            player,
                            n,
                            bar * self.metre + at - at % self.metre + beat + i * roll / self.beat,
                            touch,
                            abs(strength),
                        )

    def walk(self, bar, line, pattern, bottom, track, player):
        """Bass: pattern is [(beat in the bar, 0 root or 1 fifth, beats held, strength)]."""
        for at, beats, root, steps in self.chords(line):
            low = bottom + (root - bottom) % 12
            for beat, fifth, held, strength in pattern:
                if at % self.metre <= beat < at % self.metre + beats:
                    new = beats < self.metre and beat == at % self.metre
                    note = (
                        low
                        if not fifth or new
                        else low + steps[2]
                        if low + steps[2] < bottom + 14
                        else low + steps[2] - 12
                    )
                    self.play(track, player, note, bar * self.metre + at - at % self.metre + beat, held, strength)

    def beatbox(self, first, last, track, player, pattern, size=60):
        """Percussion: the same bar again and again; pattern is [(beat, strength)] or [(beat, strength, size)]."""
        for bar in range(first, last):
            for hit in pattern:
                self.play(track, player, hit[2] if len(hit) > 2 else size, bar * self.metre + hit[0], 0.1, hit[1])

    def mix(self, table, loud=-18.0):
        """table: track -> (loudness against the lead, place from -1 left to 1 right, echo)."""
        out, send = np.zeros((2, self.size)), np.zeros((2, self.size))
        for name, ring in self.tracks.items():
            level, side, echo = table[name]
            y = ring * db(level - loudness(ring, 0.4))
            angle = (side + 1) * np.pi / 4
            pair = np.array([np.cos(angle), np.sin(angle)])[:, None] * y
            out += pair
            send += pair * echo
        out += np.fft.irfft(np.fft.rfft(send) * np.fft.rfft(HALL, self.size), self.size)
        out = filt(out, ("high", 45), ("peak", 300, 0.8, -1.5), ("peak", 5500, 0.6, 3), loop=True)
        # a hand on the fader: half of what a passage is louder or softer than the whole is evened out
        power = np.fft.rfft(weighted_power(out))
        slow = np.fft.irfft(
            power * np.exp(-0.5 * (np.arange(len(power)) * 2 * np.pi * 2.5 * SR / self.size) ** 2), self.size
        )
        out *= (np.mean(slow) / np.maximum(slow, np.mean(slow) * 0.05)) ** 0.25
        for _ in range(3):
            out = soft(out * db(loud - loudness(out, 0.4)), 0.55, 0.85)
        return out


# ---------------------------------------------------------------- the theme
THEME = (
    "1 3/.5 5 6/.5 5 | 3 1/.5 2/2.5 | 4 6/.5 1' 2'/.5 1' | 7 5/.5 6/.5 5/2 | "
    "1 3/.5 5 6/.5 5 | 1' 7/.5 6/1.5 3 | 4/.5 5/.5 6 5/.5 4/.5 2 | 1/2 r/1.5 5,/.5"
)
THEME_CHORDS = "1 6m,5 4 5 1 6m 2m,5 1"

JIG = "1/2 3 5/2 6 | 5 3 1 2/3 | 4/2 6 1'/2 2' | 7 5 6 5/3 | 1/2 3 5/2 6 | 1' 7 6 3/3 | 4 5 6 5 4 2 | 1/3 r/2 5,"
JIG_RUNNING = (
    "1 2 3 5 6 5 | 3 2 1 2/2 3 | 4 5 6 1' 2' 1' | 7 6 5 5/2 5 | 1 2 3 5 6 5 | 1' 7 6 3/2 3 | 4 5 6 5 4 2 | 1/3 1/2 5,"
)
JIG_CHORDS = "1 1,5 4 5 1 6m 2m,5 1"

WALTZ = (
    "1/2 3 | 5/1.5 6/.5 5 | 3/2 1 | 2/3 | 4/2 6 | 1'/1.5 2'/.5 1' | 7/2 5 | 6 5/2 |"
    "1/2 3 | 5/1.5 6/.5 5 | 1'/2 7 | 6/2 3 | 4 5 6 | 5 4 2 | 1/3 | r/2 5,"
)
WALTZ_CHORDS = "1 1 6m 5 4 4 5 57 1 1 6m 6m 2m 57 1 1"


def lobby():
    """DefaultBGM: a sunny morning on the quay, nobody in a hurry."""
    t = Tune(67, 100, 4, 32, swing=0.04, seed=3)
    sunny = "16 6n,5 46 5 16 6n 2n,57 1"
    bridge = "46 1 2n 5 46 1 27 57"
    last = "16 6n,5 46 5 16 6n 2n,57 1,57"
    lines = [sunny, sunny, bridge, last]
    strum = [(0, 0.7), (1, 0.6), (1.5, -0.4), (2.5, -0.5), (3, 0.6), (3.5, -0.4)]
    pick = [(0, 0.6), (1.5, 0.45), (3, 0.5)]
    for k, line in enumerate(lines):
        t.comp(8 * k, line, pick if k == 2 else strum, 60, "ukulele", band.ukulele, 0.011)
        t.walk(
            8 * k,
            line,
            [(0, 0, 1.4, 0.85), (1.5, 0, 0.4, 0.5), (2, 1, 1.3, 0.75), (3.5, 0, 0.4, 0.5)],
            38,
            "bass",
            band.bass,
        )
    t.melody("marimba", band.marimba, 0, THEME, 0.8)
    t.melody("flute", band.flute, 8, THEME, 0.75, touch=0.95)
    t.comp(8, sunny, [(0.5, 0.4), (2, 0.45), (3.5, 0.4)], 71, "answer", band.marimba, 0.12, size=3)
    # call and answer
    t.melody(
        "marimba",
        band.marimba,
        16,
        "6/1.5 1'/.5 6 4 | r/4 | 4/1.5 6/.5 4 2 | r/4 | 6/1.5 1'/.5 6 4 | r/4 | 2' 1'/.5 6/.5 #4 6 | 5 4/.5 3/.5 2 5,",
        0.8,
    )
    t.melody(
        "flute",
        band.flute,
        16,
        "r/4 | 5 3/.5 5/.5 1'/2 | r/4 | 2 7,/.5 2/.5 5/2 | r/4 | 5 3/.5 5/.5 1' 3' | 2'/4 | 7/2 r/2",
        0.72,
        touch=0.95,
    )
    t.melody("marimba", band.marimba, 24, THEME, 0.85)
    for bar in (0, 24):
        t.melody("shine", band.musicbox, bar, THEME, 0.6, 1)
    t.melody(
        "flute",
        band.flute,
        24,
        "5/2 3'/2 | 1'/2 7/2 | 6/2 4'/2 | 2'/1.5 1'/.5 7/2 | 5/2 3'/2 | 3'/2 1'/2 | 2'/2 7/2 | 1'/2 r/2",
        0.55,
        touch=0.97,
    )
    for bar, notes in (
        (3, "r/2 5/.5 7/.5 2'"),
        (7, "r/1 1/.5 3/.5 5/.5 1'/1.5"),
        (15, "r/1 1/.5 3/.5 5/.5 1'/1.5"),
        (11, "r/2 5/.5 7/.5 2'"),
        (27, "r/2 5/.5 7/.5 2'"),
        (31, "r/1 1/.5 3/.5 5/.5 7/.5 2'"),
    ):
        t.melody("musicbox", band.musicbox, bar, notes, 0.6, octave=1)
    for k in (2, 3):
        t.comp(8 * k, lines[k], 0.6, 55, "strings", band.strings, size=3)
    t.beatbox(0, 32, "shaker", band.shaker, [(b / 2, 0.85 if b % 2 else 0.5) for b in range(8)])
    t.beatbox(8, 32, "bongo", band.bongo, [(0, 0.6, 55), (1.5, 0.45, 62), (2.5, 0.5, 62), (3, 0.6, 55), (3.5, 0.4, 62)])
    t.beatbox(0, 32, "block", band.woodblock, [(1, 0.5, 84), (3, 0.6, 84)])
    for bar in (7, 15, 23, 31):
        t.beatbox(bar, bar + 1, "bongo", band.bongo, [(2, 0.5, 62), (2.75, 0.4, 65), (3.25, 0.5, 65), (3.75, 0.45, 57)])
    return t.mix(
        {
            "marimba": (0, -0.12, 0.22),
            "flute": (-1, 0.18, 0.30),
            "answer": (-9, -0.45, 0.3),
            "musicbox": (-7, 0.45, 0.4),
            "shine": (-8, -0.2, 0.4),
            "ukulele": (-6.5, 0.32, 0.14),
            "strings": (-9, 0, 0.35),
            "bass": (-5, 0, 0.04),
            "shaker": (-13, -0.35, 0.1),
            "bongo": (-11, 0.4, 0.16),
            "block": (-18, -0.5, 0.25),
        }
    )


def harbour():
    """World_1: hornpipe on the pier, with three knocks at the end of the run and a shanty in the middle."""
    t = Tune(60, 128, 4, 40, swing=0.13, seed=4)
    run = "1 4 5 1 1 4 5 1"
    shanty = "6m 3m 4 1 6m 27 5 57"
    lines = [THEME_CHORDS, THEME_CHORDS, run, shanty, "1 6m,5 4 5 1 6m 2m,57 1,57"]
    for k, line in enumerate(lines):
        t.comp(
            8 * k,
            line,
            [(1, 0.7), (3, 0.75), (3.5, -0.35)] if k != 3 else [(1, 0.55), (3, 0.55)],
            62,
            "banjo",
            band.guitar,
            0.006,
            0.3,
        )
        t.walk(8 * k, line, [(0, 0, 0.8, 0.85), (2, 1, 0.8, 0.75)], 36, "tuba", band.tuba)
        t.walk(8 * k, line, [(0, 0, 0.8, 0.85), (2, 1, 0.8, 0.75)], 36, "bass", band.bass)
    t.melody("accordion", band.accordion, 0, THEME, 0.85, 1, 0.8)
    t.melody("flute", band.flute, 8, THEME, 0.8, 1, 0.85, grace=0.5)
    t.melody(
        "second",
        band.accordion,
        8,
        "r/1.5 3/.5 5/2 | r/1.5 1/.5 7,/2 | r/1.5 4/.5 6/2 | "
        "r/1.5 2/.5 5/2 | r/1.5 3/.5 5/2 | r/1.5 1/.5 3/2 | 2/2 7,/2 | 3 5 3 r",
        0.6,
        0,
        0.85,
    )
    hornpipe = (
        "1'/.5 7/.5 1'/.5 5/.5 3/.5 5/.5 1' | 6/.5 5/.5 6/.5 4/.5 1/.5 4/.5 6 | "
        "7/.5 6/.5 7/.5 5/.5 2/.5 5/.5 7 | 1' 5 1' r |"
        "1'/.5 7/.5 1'/.5 2'/.5 3'/.5 2'/.5 1' | 6/.5 7/.5 1'/.5 6/.5 4/.5 6/.5 1' | "
        "7/.5 1'/.5 2'/.5 7/.5 5/.5 6/.5 7 | 1' 5 1 r"
    )
    t.melody("accordion", band.accordion, 16, hornpipe, 0.85, 1, 0.72)
    t.melody("bells", band.bells, 20, hornpipe.split("|", 4)[4], 0.5, 1)
    for bar in (19, 23):
        t.beatbox(bar, bar + 1, "knocks", band.woodblock, [(0, 0.9, 79), (1, 0.9, 74), (2, 1.0, 79)])
    # the crew calls, the harbour answers
    t.melody(
        "call",
        band.brass,
        24,
        "6, 1/.5 3/.5 2 1 | 7, 3/2 r | r/4 | r/4 | 6, 1/.5 3/.5 2 1 | 2 #4/2 r | r/4 | r/4",
        0.7,
        0,
        0.8,
    )
    t.melody(
        "accordion",
        band.accordion,
        24,
        "r/4 | r/4 | 4 6/.5 1'/.5 6 4 | 5 3/2 r | r/4 | r/4 | 5 7/.5 2'/.5 1' 7 | 5/.5 5/.5 6 7 r",
        0.85,
        1,
        0.8,
    )
    t.melody("accordion", band.accordion, 32, THEME, 0.9, 1, 0.8)
    t.melody(
        "flute",
        band.flute,
        32,
        "5/2 3' 1' | 1'/2 7/2 | 6/2 4' 1' | 2'/1.5 1'/.5 7/2 | 5/2 3' 1' | 3'/2 1'/2 | 2' 4' 2' 7 | 1'/2 r/2",
        0.6,
        1,
        0.9,
    )
    t.melody(
        "call",
        band.brass,
        32,
        "r/2 1/.5 3/.5 5 | r/2 5,/2 | r/2 4/.5 6/.5 4 | r/2 2/.5 2/.5 5, | "
        "r/2 1/.5 3/.5 5 | r/2 3/2 | 4 4 2 2 | 3 1 5,/.5 5,/.5 r",
        0.6,
        0,
        0.7,
    )
    for bar in (0, 8, 16, 24, 32):
        t.melody("bells", band.bells, bar, "1' 1' r/2", 0.7, 1)
    t.beatbox(0, 40, "snare", band.brush, [(1, 0.8), (1.5, 0.35), (3, 0.85), (3.5, 0.4)])
    for bar in (7, 15, 31, 39):
        t.beatbox(
            bar, bar + 1, "snare", band.snare, [(2, 0.35), (2.5, 0.45), (3, 0.5), (3.25, 0.4), (3.5, 0.6), (3.75, 0.5)]
        )
    t.beatbox(0, 40, "kick", band.kick, [(0, 0.8), (2, 0.65)])
    t.beatbox(8, 24, "tambourine", band.tambourine, [(1, 0.6), (3, 0.7)])
    t.beatbox(32, 40, "tambourine", band.tambourine, [(0.5, 0.35), (1, 0.7), (2.5, 0.35), (3, 0.8)])
    return t.mix(
        {
            "accordion": (0, -0.1, 0.2),
            "flute": (-2, 0.25, 0.3),
            "second": (-7, -0.4, 0.25),
            "call": (-1.5, 0.2, 0.28),
            "bells": (-9, 0.5, 0.4),
            "banjo": (-4.5, 0.38, 0.12),
            "tuba": (-5, -0.05, 0.1),
            "bass": (-5.5, 0.05, 0.03),
            "snare": (-11.5, -0.25, 0.15),
            "kick": (-10.5, 0, 0.05),
            "tambourine": (-15, -0.45, 0.2),
            "knocks": (-8, 0.1, 0.35),
        }
    )


def meadows():
    """World_2: a jig between the windmills. The beat is an eighth note."""
    t = Tune(62, 342, 6, 64, seed=5)
    high = (
        "1' 6 1' 2'/2 1' | 5 3 5 1'/3 | 6 4 6 1'/2 6 | 5 2 5 7/3 | "
        "1' 6 1' 3'/2 1' | 7 5 3 5/3 | 6 1' 6 7 2' 7 | 1'/3 r/2 5"
    )
    high_chords = "4 1 4 5 6m 3m 4,5 1"
    low = "6, 1 3 6/3 | 5 4 2 7,/3 | 6, 1 4 6/3 | 5 6 5 2/3 | 6, 1 3 6/2 7 | 1' 7 6 4/3 | #4 6 1' 2'/3 | 2' 1' 7 5/3"
    low_chords = "6m 5 4 5 6m 4 27 57"
    lines = [JIG_CHORDS, JIG_CHORDS, high_chords, high_chords, low_chords, JIG_CHORDS, high_chords, JIG_CHORDS]
    for k, line in enumerate(lines):
        t.comp(
            8 * k,
            line,
            [(0, 0.7), (2, -0.4), (3, 0.65), (5, -0.45)] if k != 4 else [(0, 0.6), (3, 0.5)],
            57,
            "guitar",
            band.guitar,
            0.008,
            1,
        )
        t.walk(
            8 * k, line, [(0, 0, 2.4, 0.85), (3, 1, 1.6, 0.7)] if k != 4 else [(0, 0, 5, 0.8)], 38, "bass", band.bass
        )
    t.melody("flute", band.flute, 0, JIG, 0.8, 1, 0.88, 0.5)
    t.melody("flute", band.flute, 8, JIG_RUNNING, 0.8, 1, 0.82, 0.4)
    t.melody("accordion", band.accordion, 16, high, 0.8, 1, 0.8)
    t.melody("accordion", band.accordion, 24, high, 0.8, 1, 0.8)
    t.melody(
        "flute",
        band.flute,
        24,
        "6/3 4'/3 | 3'/3 1'/3 | 1'/3 4'/3 | 2'/3 5/3 | 3'/3 1'/3 | 2'/3 7/3 | 1'/3 2'/3 | 3'/3 r/3",
        0.6,
        1,
        0.95,
    )
    t.melody("fiddle", band.fiddle, 32, low, 0.8, 1, 0.95)
    t.comp(32, low_chords, 0.6, 50, "drone", band.accordion, size=3)
    t.melody("accordion", band.accordion, 40, JIG_RUNNING, 0.8, 1, 0.78)
    t.comp(
        40,
        JIG_CHORDS,
        [(0, 0.5), (1, 0.4), (2, 0.4), (3, 0.5), (4, 0.4), (5, 0.4)],
        69,
        "marimba",
        band.marimba,
        size=1,
    )
    t.melody("flute", band.flute, 48, high, 0.8, 1, 0.85, 0.4)
    t.melody(
        "fiddle",
        band.fiddle,
        48,
        "1/3 6,/3 | 5,/3 3/3 | 4/3 6,/3 | 7,/3 2/3 | 3/3 1/3 | 7,/3 3/3 | 4/3 2/3 | 3/3 r/3",
        0.6,
        1,
        0.97,
    )
    t.melody("flute", band.flute, 56, JIG, 0.85, 1, 0.88, 0.5)
    t.melody("accordion", band.accordion, 56, JIG, 0.75, 1, 0.8)
    t.melody("marimba", band.marimba, 56, JIG_RUNNING, 0.6, 1)
    t.beatbox(0, 32, "drum", band.framedrum, [(0, 0.9, 43), (2, 0.4, 50), (3, 0.65, 45), (5, 0.45, 50)])
    t.beatbox(32, 40, "drum", band.framedrum, [(0, 0.7, 43), (3, 0.4, 50)])
    t.beatbox(40, 64, "drum", band.framedrum, [(0, 0.9, 43), (2, 0.4, 50), (3, 0.65, 45), (4, 0.35, 50), (5, 0.5, 50)])
    for bar in (7, 15, 23, 31, 39, 47, 55, 63):
        t.beatbox(bar, bar + 1, "drum", band.framedrum, [(1, 0.3, 55), (3, 0.5, 52), (4, 0.6, 52), (5, 0.7, 47)])
    t.beatbox(8, 32, "tambourine", band.tambourine, [(3, 0.7)])
    t.beatbox(40, 64, "tambourine", band.tambourine, [(0, 0.35), (3, 0.75), (5, 0.35)])
    t.beatbox(0, 64, "shaker", band.shaker, [(b, 0.8 if b % 3 == 0 else 0.45) for b in range(6)])
    return t.mix(
        {
            "flute": (0, 0.12, 0.28),
            "accordion": (-1, -0.2, 0.2),
            "fiddle": (-2.5, 0.3, 0.35),
            "drone": (-8.5, -0.1, 0.3),
            "marimba": (-9, -0.5, 0.3),
            "guitar": (-3.5, 0.35, 0.12),
            "bass": (-4.5, 0, 0.03),
            "drum": (-5.5, -0.08, 0.14),
            "tambourine": (-14.5, 0.45, 0.2),
            "shaker": (-16.5, -0.4, 0.1),
        }
    )


def fair():
    """World_3: carousel above the clouds. Organ and music box take turns."""
    t = Tune(67, 164, 3, 64, seed=6)
    spin_chords = "37 37 6m 6m 27 27 5 57 37 37 6m 6m 27 27 5 57"
    lines = [WALTZ_CHORDS, WALTZ_CHORDS, spin_chords, "1 1 6m 5 4 4 5 57 1 1 6m 6m 2m 57 1 57"]
    for k, line in enumerate(lines):
        t.comp(
            16 * k, line, [(1, 0.65), (2, 0.55)], 59, "pah", band.pipe if k != 1 else band.ukulele, touch=0.45, size=3
        )
        t.walk(16 * k, line, [(0, 0, 0.9, 0.85)], 38, "oom", band.tuba)
        t.walk(16 * k, line, [(0, 0, 1.4, 0.8)], 38, "bass", band.bass)
    t.melody("organ", band.pipe, 0, WALTZ, 0.85, 0, 0.86)
    t.melody("musicbox", band.musicbox, 16, WALTZ, 0.85, 1)
    low = "3 5|3 5|1 3|7, 2|6, 1|6, 1|7, 2|7, 4|3 5|3 5|1 3|1 3|6, 4|7, 4|3 5|3 5"
    t.melody("musicbox", band.musicbox, 16, " | ".join("r " + bar for bar in low.split("|")), 0.4)
    t.melody(
        "organ",
        band.pipe,
        32,
        "3' 2' 7 | #5 7/2 | r/3 | r/3 | 2' 1' 6 | #4 6/2 | r/3 | r/3 | "
        "#5 7 2' | 3'/2 2' | r/3 | r/3 | #4 6 1' | 2'/2 1' | 7/2 6 | 5 4 2",
        0.85,
        0,
        0.84,
    )
    t.melody(
        "musicbox",
        band.musicbox,
        32,
        "r/3 | r/3 | 1' 7 6 | 3 6/2 | r/3 | r/3 | 7 6 5 | 2 5/2 | r/3 | r/3 | "
        "1' 3' 1' | 6/3 | r/3 | r/3 | 5/.5 6/.5 7/.5 1'/.5 2'/.5 3'/.5 | 4' 2' 7",
        0.9,
        1,
    )
    t.melody("organ", band.pipe, 48, WALTZ, 0.9, 0, 0.86)
    t.melody("bells", band.bells, 48, WALTZ, 0.6, 1)
    runs = (
        "1 3 5|1' 5 3|6, 1 3|7, 2 5|4 6 1'|4' 1' 6|5 7 2'|4' 2' 7|"
        "1 3 5|1' 5 3|6 1' 3'|6' 3' 1'|2 4 6|5 7 2'|1' 3' 5'|4' 2' 7"
    )
    t.melody(
        "answer",
        band.musicbox,
        48,
        " | ".join(" ".join("%s/.5 %s/.5" % (n, n) for n in bar.split()) for bar in runs.split("|")),
        0.5,
        1,
    )
    t.comp(32, spin_chords, 0.5, 60, "strings", band.strings, size=3)
    t.comp(48, lines[3], 0.55, 60, "strings", band.strings, size=3)
    t.beatbox(0, 64, "brush", band.brush, [(1, 0.7), (2, 0.5)])
    t.beatbox(0, 16, "kick", band.kick, [(0, 0.7)])
    t.beatbox(32, 64, "kick", band.kick, [(0, 0.75)])
    for bar in range(0, 64, 4):
        t.play("triangle", band.triangle, 60, bar * 3, 0.1, 0.8)
        t.play("triangle", band.triangle, 60, bar * 3 + 11, 0.1, 0.5)
    for bar in (15, 31, 47, 63):
        t.beatbox(bar, bar + 1, "brush", band.snare, [(0, 0.35), (1, 0.45), (1.5, 0.4), (2, 0.6), (2.5, 0.5)])
    for bar in (0, 32, 48):
        t.play("cymbal", band.cymbal, 60, bar * 3, 0.1, 0.8)
    return t.mix(
        {
            "organ": (0, -0.12, 0.3),
            "musicbox": (-1, 0.15, 0.4),
            "answer": (-9, 0.5, 0.4),
            "bells": (-9, -0.4, 0.4),
            "pah": (-5, 0.3, 0.2),
            "oom": (-5.5, -0.1, 0.12),
            "bass": (-6, 0.05, 0.03),
            "strings": (-9, 0, 0.4),
            "brush": (-13, -0.3, 0.15),
            "kick": (-11.5, 0, 0.05),
            "triangle": (-15, 0.5, 0.3),
            "cymbal": (-14, -0.2, 0.3),
        }
    )


TUNES = {"DefaultBGM": lobby, "World_1": harbour, "World_2": meadows, "World_3": fair}

if __name__ == "__main__":
    for name in sys.argv[1:] or TUNES:
        save(name, TUNES[name](), 4)
