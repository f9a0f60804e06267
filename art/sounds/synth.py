"""Building blocks for effects.py and music.py; not run by itself: oscillators, filters, struck and blown
bodies, the common room, loudness and files. Needs numpy; oggenc writes the files."""
import io
import pathlib
import subprocess
import wave
import zlib

import numpy as np

SR = 44100
OUT = pathlib.Path(__file__).resolve().parents[2] / "content/sounds"


def span(seconds):
    return np.arange(int(round(seconds * SR))) / SR


def midi(m):
    return 440.0 * 2 ** ((m - 69) / 12)


def db(x):
    return 10 ** (x / 20)


# ---------------------------------------------------------------- filters
def _coefficients(kind, f, q, gain):
    w = 2 * np.pi * min(f, SR * 0.47) / SR
    a, c, g = np.sin(w) / (2 * q), np.cos(w), 10 ** (gain / 40)
    return {
        "low": ([(1 - c) / 2, 1 - c, (1 - c) / 2], [1 + a, -2 * c, 1 - a]),
        "high": ([(1 + c) / 2, -1 - c, (1 + c) / 2], [1 + a, -2 * c, 1 - a]),
        "band": ([a, 0, -a], [1 + a, -2 * c, 1 - a]),
        "peak": ([1 + a * g, -2 * c, 1 - a * g], [1 + a / g, -2 * c, 1 - a / g]),
    }[kind]


def response(n, stages):
    """Complex response of a chain of second-order filters at the frequencies of an n-point transform."""
    z = np.exp(-2j * np.pi * np.arange(n // 2 + 1) / n)
    h = np.ones(len(z), complex)
    for kind, f, q, gain in stages:
        b, a = _coefficients(kind, f, q, gain)
        h *= (b[0] + b[1] * z + b[2] * z * z) / (a[0] + a[1] * z + a[2] * z * z)
    return h


def filt(x, *stages, loop=False):
    """Causal filter chain. A stage is (kind, frequency, q[, gain in dB]). loop: the signal is a ring."""
    stages = [(s[0], s[1], s[2] if len(s) > 2 else 0.707, s[3] if len(s) > 3 else 0.0) for s in stages]
    n = x.shape[-1] if loop else int(2 ** np.ceil(np.log2(x.shape[-1] + SR // 4)))
    return np.fft.irfft(np.fft.rfft(x, n) * response(n, stages), n)[..., : x.shape[-1]]


def sweep(x, freq, q=1.0, kind="low"):
    """Filter whose frequency moves: freq is one value for each sample."""
    g = np.tan(np.pi * np.clip(freq, 20, SR * 0.45) / SR)
    k = 1 / q
    a1 = 1 / (1 + g * (g + k))
    a2 = g * a1
    a3 = g * a2
    low = band = 0.0
    out = []
    pick = {"low": 0, "band": 1, "high": 2}[kind]
    for v, c1, c2, c3 in zip(x.tolist(), a1.tolist(), a2.tolist(), a3.tolist()):
        v3 = v - low
        v1 = c1 * band + c2 * v3
        v2 = low + c2 * band + c3 * v3
        band = 2 * v1 - band
        low = 2 * v2 - low
        out.append(v2 if pick == 0 else v1 if pick == 1 else v - k * v1 - v2)
    return np.array(out)


# ---------------------------------------------------------------- sources
def glide(start, end, seconds, curve):
    """Frequencies from start to end, approached with the time constant `curve` (seconds)."""
    return end + (start - end) * np.exp(-span(seconds) / curve)


def sine(freq, phase=0.0):
    return np.sin(2 * np.pi * np.cumsum(freq) / SR + phase)


def decay(seconds, t60, attack=0.001):
    t = span(seconds)
    return np.minimum(1, t / attack) * np.exp(-6.91 * t / t60)


def struck(f, seconds, parts, attack=0.0008):
    """A struck body: parts are (ratio, strength, seconds until silent)."""
    t = span(seconds)
    y = np.zeros(len(t))
    for ratio, amp, t60 in parts:
        if f * ratio < SR * 0.45:
            y += amp * np.sin(2 * np.pi * f * ratio * t) * np.exp(-6.91 * t / t60)
    return y * np.minimum(1, t / attack)


def burst(r, seconds, t60, low, high, attack=0.0008):
    """Noise burst between two frequencies."""
    x = filt(r.standard_normal(len(span(seconds))), ("high", low), ("low", high), ("low", high))
    return x * decay(seconds, t60, attack)


def place(*layers):
    """Sum of layers (start in seconds, signal, gain)."""
    y = np.zeros(max(int(s * SR) + len(x) for s, x, _ in layers))
    for s, x, g in layers:
        i = int(s * SR)
        y[i : i + len(x)] += x * g
    return y


# ---------------------------------------------------------------- the common room
def room(seconds, bright, seed=5, channels=1):
    """Impulse response: a few early walls, then a dense tail that gets darker."""
    r = np.random.default_rng(seed)
    n = int(seconds * SR)
    t = np.arange(n) / SR
    out = []
    for _ in range(channels):
        tail = r.standard_normal(n) * np.exp(-6.91 * t / seconds)
        dark = filt(tail, ("low", bright * 0.35))
        mix = np.exp(-t / (seconds * 0.25))
        h = filt(tail, ("low", bright)) * mix + dark * (1 - mix)
        h *= np.minimum(1, t / 0.012)
        for d in (0.0031, 0.0067, 0.0103, 0.0149, 0.0211):
            h[int(d * r.uniform(0.9, 1.1) * SR)] += r.choice([-1, 1]) * 3.0 * np.exp(-d / 0.015)
        h = filt(h, ("high", 220))
        out.append(h / np.sqrt(np.sum(h * h)))
    return np.array(out) if channels > 1 else out[0]


ROOM = room(0.32, 6500)


def in_room(x, wet):
    n = len(x) + len(ROOM)
    m = int(2 ** np.ceil(np.log2(n)))
    y = np.fft.irfft(np.fft.rfft(x, m) * np.fft.rfft(ROOM, m), m)[:n] * wet
    y[: len(x)] += x
    return y


# ---------------------------------------------------------------- loudness (ITU-R BS.1770 weighting)
def weighted_power(x):
    """Power of the ear-weighted signal, channels summed."""
    x = np.atleast_2d(x)
    n = int(2 ** np.ceil(np.log2(x.shape[1] + SR // 4)))
    z = np.exp(-2j * np.pi * np.arange(n // 2 + 1) / n)
    w0 = 2 * np.pi * 1681.97 / SR
    A, c, a = 10 ** (3.9998 / 40), np.cos(w0), np.sin(w0) / (2 * 0.7072)
    s = 2 * np.sqrt(A) * a
    shelf = (
        (A * ((A + 1) + (A - 1) * c + s))
        + (-2 * A * ((A - 1) + (A + 1) * c)) * z
        + (A * ((A + 1) + (A - 1) * c - s)) * z * z
    ) / (((A + 1) - (A - 1) * c + s) + (2 * ((A - 1) - (A + 1) * c)) * z + ((A + 1) - (A - 1) * c - s) * z * z)
    h = shelf * response(n, [("high", 38.14, 0.5, 0)])
    y = np.fft.irfft(np.fft.rfft(x, n) * h, n)[:, : x.shape[1]]
    return np.sum(y * y, axis=0)


def loudness(x, window=0.2):
    """Effects: loudest 200 ms, the time over which the ear adds up. Music: window 0.4 gives the gated mean."""
    p = weighted_power(x)
    n = int(window * SR)
    if len(p) < n:
        p = np.pad(p, (0, n - len(p)))
    s = np.concatenate([[0], np.cumsum(p)])
    if window < 0.4:
        return -0.691 + 10 * np.log10(np.max(s[n:] - s[:-n]) / n + 1e-12)
    b = (s[n :: n // 4] - s[: -n : n // 4]) / n
    b = b[b > 10 ** ((-70 + 0.691) / 10)]
    b = b[b > np.mean(b) * 0.1]
    return -0.691 + 10 * np.log10(np.mean(b))


def soft(x, knee=0.6, top=0.87):
    """Rounds peaks above the knee so that nothing reaches `top`."""
    a = np.abs(x)
    over = a > knee
    y = x.copy()
    y[over] = np.sign(x[over]) * (knee + (top - knee) * np.tanh((a[over] - knee) / (top - knee)))
    return y


def save(name, x, quality):
    data = np.round(np.clip(np.atleast_2d(x).T, -1, 1) * 32767).astype("<i2")
    file = io.BytesIO()
    with wave.open(file, "wb") as w:
        w.setnchannels(data.shape[1])
        w.setsampwidth(2)
        w.setframerate(SR)
        w.writeframes(data.tobytes())
    # The stream's number is random unless it is given; so a sound made again is the same file.
    number = str(zlib.crc32(name.encode()) >> 1)
    command = ["oggenc", "-Q", "-q", str(quality), "-s", number, "-o", str(OUT / (name + ".ogg")), "-"]
    subprocess.run(command, input=file.getvalue(), check=True)
