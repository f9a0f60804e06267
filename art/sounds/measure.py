"""Measures the finished files and draws them: python3 measure.py [picture folder]

One line a file: length; attack (from 10 % of the peak); centre of the spectrum in the first 30 ms and in the second half;
loudness; what the speaker of a phone leaves of it (nothing below 500 Hz); peak; direct current; first and last sample;
for music also the jump where the loop joins.
"""
import os
import subprocess
import sys

import numpy as np
from PIL import Image, ImageDraw

from synth import OUT, SR, filt, loudness


def load(path):
    """Samples, one row a channel. The decoder writes a wave file to us: 44 bytes of header, channels at byte 22."""
    data = subprocess.run(["oggdec", "-Q", "-o", "-", path], check=True, capture_output=True).stdout
    return np.frombuffer(data[44:], "<i2").reshape(-1, data[22]).T / 32768


def spectrum(x, n=1024, hop=256):
    x = np.pad(x, (n // 2, n))
    i = np.arange(0, len(x) - n, hop)
    return np.abs(np.fft.rfft(x[i[:, None] + np.arange(n)] * np.hanning(n), axis=1)).T


def centroid(x):
    p = np.abs(np.fft.rfft(x * np.hanning(len(x)))) ** 2
    return np.sum(p * np.fft.rfftfreq(len(x), 1 / SR)) / (np.sum(p) + 1e-12)


def row(name, x):
    m = x.mean(axis=0)
    e = np.sqrt(np.convolve(m * m, np.ones(44) / 44, "same")[: 20 * SR])
    top = np.argmax(e)
    attack = (
        (top - np.nonzero(e[: top + 1] < 0.1 * e[top])[0][-1]) / SR * 1000 if np.any(e[: top + 1] < 0.1 * e[top]) else 0
    )
    k = min(len(m), int(0.03 * SR))
    music = x.shape[0] == 2
    join, window = "", 0.4 if music else 0.2
    if music:
        steps = np.abs(np.diff(x, axis=1))
        join = " join %.4f (usual step %.4f, largest %.4f)" % (
            np.max(np.abs(x[:, 0] - x[:, -1])),
            np.mean(steps),
            np.max(steps),
        )
    return (
        "%-26s %7.3f s attack %5.1f ms centre %5d > %5d Hz loud %6.1f phone %5.1f peak %6.2f dB dc %8.5f ends %.4f %.4f%s"
        % (
            name,
            len(m) / SR,
            attack,
            centroid(m[:k]),
            centroid(m[len(m) // 2 :]),
            loudness(x, window),
            loudness(filt(x, ("high", 500), ("high", 500)), window) - loudness(x, window),
            20 * np.log10(np.max(np.abs(x))),
            np.mean(m),
            abs(m[0]),
            abs(m[-1]),
            join,
        )
    )


def picture(name, x, w=300, h=190):
    im = Image.new("RGB", (w, h), "white")
    d = ImageDraw.Draw(im)
    m = x.mean(axis=0)
    edges = np.linspace(0, len(m), w + 1).astype(int)
    for i in range(w):
        s = m[edges[i] : max(edges[i + 1], edges[i] + 1)]
        d.line([(i, 45 - s.max() * 32), (i, 45 - s.min() * 32)], fill=(40, 60, 150))
    s = 20 * np.log10(spectrum(m, 1024, max(64, len(m) // 600)) + 1e-6)
    s = np.clip((s - s.max() + 75) / 75, 0, 1)
    f = np.geomspace(60, 16000, 105)[::-1]
    s = s[np.clip(np.round(f / SR * 1024).astype(int), 0, 512)]
    s = s[:, np.linspace(0, s.shape[1] - 1, w).astype(int)]
    rgb = np.stack(
        [
            np.clip(s * 2, 0, 1),
            np.clip(s * 2 - 0.7, 0, 1),
            np.clip(0.35 + s - 2 * np.maximum(0, s - 0.5), 0, 1) * (s > 0.02),
        ],
        -1,
    )
    im.paste(Image.fromarray((rgb * 255).astype("uint8")), (0, 82))
    d.text((4, 2), "%s  %.2f s" % (name, len(m) / SR), fill="black")
    return im


def main(folder=None):
    files = sorted(str(file) for file in OUT.glob("*.ogg"))
    shots = []
    for f in files:
        x, name = load(f), os.path.basename(f)[:-4]
        print(row(name, x))
        if x.shape[0] == 1 and name.endswith("_1"):
            shots.append(picture(name, x))
    print("%d files, %.2f MB" % (len(files), sum(map(os.path.getsize, files)) / 1e6))
    for page in range(0, len(shots) if folder else 0, 21):
        sheet = Image.new("RGB", (3 * 306, 7 * 196), "grey")
        for i, im in enumerate(shots[page : page + 21]):
            sheet.paste(im, (i % 3 * 306, i // 3 * 196))
        sheet.save(os.path.join(folder, "sheet-%d.png" % (page // 21 + 1)))


if __name__ == "__main__":
    main(*sys.argv[1:])
