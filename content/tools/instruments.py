"""The band: each player turns a pitch, a length and a strength into samples (mono)."""

import re

import numpy as np

from sound import RATE, spectrum_gain

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(note):
    """Frequency of a written note: "C4" is the middle of the keyboard, "F#5" has a sharp."""
    letter, sharp, octave = re.fullmatch(r"([A-G])(#?)(\d)", note).groups()
    return 440 * 2 ** ((STEPS[letter] + len(sharp) - 9 + 12 * (int(octave) - 4)) / 12)


def clock(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def noise(seconds, seed=1):
    return np.random.default_rng(seed).standard_normal(int(seconds * RATE))


def band(samples, low, high):
    """What lies between two frequencies, with soft edges."""
    return spectrum_gain(samples, lambda f: 1 / np.sqrt(
        (1 + (low / np.maximum(f, 1)) ** 4) * (1 + (f / high) ** 4)))


def ends(samples, attack, release):
    """Fades a sound in and out, so that it neither starts nor ends with a click."""
    samples = samples.copy()
    rise, fall = int(attack * RATE), int(release * RATE)
    samples[:rise] *= np.sin(np.linspace(0, np.pi / 2, rise)) ** 2
    samples[-fall:] *= np.cos(np.linspace(0, np.pi / 2, fall)) ** 2
    return samples


def marimba(frequency, seconds, strength=1.0):
    t = clock(1.1)
    decay = 4.5 * (frequency / 440) ** 0.4
    wood = np.sin(2 * np.pi * frequency * t) * np.exp(-decay * t)
    wood += 0.35 * strength * np.sin(2 * np.pi * 3.93 * frequency * t) * np.exp(-decay * 4 * t)
    wood += 0.10 * strength * np.sin(2 * np.pi * 9.2 * frequency * t) * np.exp(-decay * 12 * t)
    mallet = band(noise(1.1), 300, 1800) * np.exp(-t * 220) * 0.25
    return ends((wood + mallet) * strength, 0.002, 0.1)


def music_box(frequency, seconds, strength=1.0):
    t = clock(2.2)
    tines = ((1, 1, 2.6), (2.003, 0.28, 4), (3.01, 0.12, 6), (5.42, 0.07, 12))
    tone = sum(loud * np.sin(2 * np.pi * part * frequency * t) * np.exp(-fade * t) for part, loud, fade in tines)
    return ends(tone * strength, 0.0015, 0.3)


def ukulele(frequency, seconds, strength=1.0):
    """A string plucked at a quarter of its length: high parts start loud and die first."""
    t = clock(1.6)
    tone = np.zeros(len(t))
    for part in range(1, 15):
        if part * frequency < 9000:
            loud = np.sin(np.pi * part * 0.27) / part ** 1.5
            stretched = part * frequency * (1 + 0.00012 * part * part)
            tone += loud * np.sin(2 * np.pi * stretched * t) * np.exp(-(2.2 + 0.9 * part) * t)
    return ends(tone * strength, 0.003, 0.2)


def bass(frequency, seconds, strength=1.0):
    t = clock(seconds + 0.15)
    tone = np.sin(2 * np.pi * frequency * t) + 0.35 * np.sin(4 * np.pi * frequency * t) * np.exp(-4 * t)
    tone += 0.12 * np.sin(6 * np.pi * frequency * t) * np.exp(-8 * t)
    return ends(tone * np.exp(-1.4 * t) * strength, 0.008, 0.12)


def pad(frequency, seconds, strength=1.0):
    """Three strings a little apart in tune, bowed softly."""
    t = clock(seconds + 0.9)
    tone = np.zeros(len(t))
    for cents, start in ((-7, 0.1), (0, 2.2), (8, 4.1)):
        tuned = frequency * 2 ** (cents / 1200)
        for part in range(1, 7):
            tone += np.sin(2 * np.pi * part * tuned * t + start * part) / part ** 2.1
    return ends(tone * strength / 3, 0.5, 0.85)


def flute(frequency, seconds, strength=1.0):
    t = clock(seconds + 0.12)
    sway = 0.0045 * np.clip((t - 0.25) * 4, 0, 1) * np.sin(2 * np.pi * 5.1 * t)
    turn = 2 * np.pi * np.cumsum(frequency * (1 + sway)) / RATE
    tone = np.sin(turn) + 0.22 * np.sin(2 * turn) + 0.07 * np.sin(3 * turn)
    blown = band(noise(seconds + 0.12), frequency, frequency * 3) * 0.05
    return ends((tone + blown) * strength, 0.06, 0.11)


def horn(frequency, seconds, strength=1.0):
    """Soft brass: it opens up after the start of each note."""
    t = clock(seconds + 0.1)
    tone = np.zeros(len(t))
    for cents in (-5, 5):
        for part in range(1, 10):
            opening = 1 - np.exp(-t * 60 / part)
            tone += opening * np.sin(2 * np.pi * part * frequency * 2 ** (cents / 1200) * t) / part ** 1.35
    return ends(tone * np.exp(-0.7 * t) * strength / 2, 0.015, 0.09)


def glide(start, end, seconds, strength=1.0):
    """A drop-like tone that moves from one frequency to another."""
    t = clock(seconds)
    frequency = start * (end / start) ** (t / seconds)
    return ends(np.sin(2 * np.pi * np.cumsum(frequency) / RATE) * strength, 0.004, seconds * 0.6)


def drum(seconds=0.25, strength=1.0, low=55, high=130):
    t = clock(seconds)
    frequency = low + (high - low) * np.exp(-t * 35)
    return ends(np.sin(2 * np.pi * np.cumsum(frequency) / RATE) * np.exp(-t * 14) * strength, 0.002, 0.05)


def shaker(strength=1.0, seed=1):
    t = clock(0.09)
    grains = band(noise(0.09, seed), 4500, 11000)
    return ends(grains * np.exp(-t * 45) * strength, 0.012, 0.03)


def wood_block(strength=1.0, frequency=820):
    t = clock(0.12)
    tone = np.sin(2 * np.pi * frequency * t) + 0.5 * np.sin(2 * np.pi * frequency * 1.52 * t)
    return ends(tone * np.exp(-t * 55) * strength, 0.001, 0.03)


def whoosh(start, end, seconds, strength=1.0, seed=2):
    """Air that rushes by: noise whose middle moves from one frequency to another."""
    raw, out = noise(seconds + 0.2, seed), np.zeros(int(seconds * RATE))
    layers = 12
    place = np.linspace(0, layers - 1, len(out))
    for layer in range(layers):
        middle = start * (end / start) ** (layer / (layers - 1))
        near = np.clip(1 - np.abs(place - layer), 0, 1)
        out += band(raw, middle * 0.8, middle * 1.25)[: len(out)] * np.sqrt(near)
    return out * np.sin(np.linspace(0, np.pi, len(out))) ** 1.5 * strength


def late(samples, seconds):
    return np.pad(samples, (int(seconds * RATE), 0))


def together(*sounds):
    out = np.zeros(max(map(len, sounds)))
    for sound in sounds:
        out[: len(sound)] += sound
    return out


def clap(strength):
    """Several hands, never quite together."""
    hands = [late(band(noise(0.15, hand), 900, 3200) * np.exp(-clock(0.15) * 48), hand * 0.008) for hand in range(4)]
    return ends(together(*hands) * strength, 0.001, 0.05)


def triangle(strength=1.0):
    """A bent bar of steel: it rings long, on no note in particular."""
    t = clock(1.1)
    parts = ((1720, 0.5, 3.5), (3610, 1, 4.5), (5230, 0.7, 6), (7480, 0.4, 9))
    return ends(sum(loud * np.sin(2 * np.pi * f * t) * np.exp(-fade * t) for f, loud, fade in parts) * strength, 0.001, 0.3)
