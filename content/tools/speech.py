"""The narrator's voice: turns the voice model's parameters into sound.

Festival's own sound generator excites the voice with bare pulses, which buzzes like a telephone, and
speaks almost on one note. Here each harmonic is a sine wave, the upper range is mostly breath, as in a
person's voice, and the melody of the sentence is made livelier.
"""

import numpy as np

from sound import RATE, spectrum_gain

MODEL_RATE = 32000
MODEL_WARP = 0.45
FRAME_SECONDS = 0.005

SEMITONES_UP = 3.5
MELODY = 1.8           # how much wider than in the model the melody moves
CLARITY = 0.15         # sharper vowels
HELD_VOWEL = 1.1       # for small learners; longer in a word that stands alone
HELD_VOWEL_OF_WORD = 1.3


def bend(frequencies):
    """Where a frequency lies on the model's ear-like scale, in radians."""
    omega = 2 * np.pi * np.minimum(frequencies, MODEL_RATE / 2) / MODEL_RATE
    return omega + 2 * np.arctan2(MODEL_WARP * np.sin(omega), 1 - MODEL_WARP * np.cos(omega))


def breath(frequencies):
    """The share of breath in a voiced sound: none in the low range, most of it above 7 kHz."""
    return 0.85 * np.clip((frequencies - 2500) / 5000, 0, 1) ** 1.2


def lively(log_pitch, voiced, joy):
    """The model's melody, higher, wider, and without steps where the voice sets in again."""
    frames = np.arange(len(log_pitch))
    melody = np.interp(frames, frames[voiced], log_pitch[voiced])
    melody = np.convolve(np.pad(melody, 4, mode="edge"), np.hanning(11)[1:-1] / 5, "valid")
    middle = np.mean(melody[voiced])
    drift = np.random.default_rng(7).standard_normal(len(melody) + 20)
    drift = np.convolve(drift, np.ones(21) / 21, "valid") * 0.012
    up = (SEMITONES_UP + joy) * np.log(2) / 12
    return np.exp(middle + up + MELODY * (1 + 0.2 * joy) * (melody - middle) + drift)


def hold_vowels(cepstrum, log_pitch, sounds, is_word):
    """Makes vowels longer, as one does for somebody who learns. Sounds are (first frame, end, name)."""
    lengths = np.ones(len(cepstrum))
    for start, end, name in sounds:
        if name[0] in "aeiou":
            lengths[start:end] = HELD_VOWEL_OF_WORD if is_word else HELD_VOWEL
    at = np.interp(np.arange(int(lengths.sum())), np.cumsum(lengths) - lengths[0], np.arange(len(lengths)))
    before = at.astype(int)
    after, share = np.minimum(before + 1, len(lengths) - 1), (at - before)[:, None]
    return cepstrum[before] * (1 - share) + cepstrum[after] * share, log_pitch[np.rint(at).astype(int)]


def speak(cepstrum, log_pitch, joy):
    """Sound from the model's spectrum (one row a frame) and its pitch (below zero: no voice)."""
    voiced = log_pitch > 0
    cepstrum = cepstrum.copy()
    cepstrum[voiced, 2:] *= 1 + CLARITY
    pitch = lively(log_pitch, voiced, joy)
    count = int(len(cepstrum) * FRAME_SECONDS * RATE)
    at = np.arange(count) / RATE / FRAME_SECONDS - 0.5
    frames = np.arange(len(cepstrum))
    pitch_now = np.interp(at, frames, pitch)
    voice_now = np.interp(at, frames, np.convolve(voiced, [0.25, 0.5, 0.25], "same"))
    turn = 2 * np.pi * np.cumsum(pitch_now) / RATE
    order = np.arange(cepstrum.shape[1])

    tone = np.zeros(count)
    for harmonic in range(1, int(MODEL_RATE / 2 / pitch.min())):
        frequency = harmonic * pitch
        angle = np.outer(bend(frequency), order)
        loud = np.exp(np.sum(cepstrum * np.cos(angle), axis=1)) * 2 * np.sqrt(pitch / MODEL_RATE)
        loud *= np.sqrt(1 - breath(frequency) ** 2) * (frequency < MODEL_RATE / 2)
        loud = np.minimum(loud, 2 * np.quantile(loud[voiced], 0.8))  # The model bursts out where a voice breaks off.
        phase = -np.sum(cepstrum * np.sin(angle), axis=1)
        tone += np.interp(at, frames, loud) * np.cos(harmonic * turn + np.interp(at, frames, np.unwrap(phase)))

    return tone * voice_now + air(cepstrum, voiced, count) * (1 + 0.5 * voice_now * np.cos(turn))


def air(cepstrum, voiced, count):
    """The breath: noise through the mouth's shape, a short overlapping piece for each frame."""
    hop = FRAME_SECONDS * RATE
    size = int(2 * hop)
    window = np.hanning(size + 1)[:-1]
    padded = 1024
    frequencies = np.fft.rfftfreq(padded, 1 / RATE)
    angle = np.outer(bend(frequencies), np.arange(cepstrum.shape[1]))
    inside = frequencies < MODEL_RATE / 2
    random = np.random.default_rng(3)
    noise = random.standard_normal(count + 2 * padded) * np.sqrt(RATE / MODEL_RATE)
    out = np.zeros(count + 2 * padded)
    for frame, row in enumerate(cepstrum):
        start = int(frame * hop)
        share = breath(frequencies) if voiced[frame] else 1
        mouth = np.exp(np.exp(-1j * angle) @ row)
        piece = np.fft.rfft(noise[start : start + size] * window, padded)
        out[start : start + padded] += np.fft.irfft(piece * mouth * share * inside, padded)
    return out[:count]


def polish(samples):
    """Takes out rumble, adds a little warmth and air, and evens out loud and soft syllables."""
    def tone(f):
        rumble = 1 / np.sqrt(1 + (90 / np.maximum(f, 1)) ** 6)
        warmth = 1 + 0.15 * np.exp(-((np.log2(np.maximum(f, 1) / 260)) ** 2) / 0.5)
        presence = 1 + 0.9 / (1 + (2600 / np.maximum(f, 1)) ** 3)
        return rumble * warmth * presence

    samples = spectrum_gain(samples, tone)
    size = RATE // 50
    level = np.sqrt(np.convolve(samples ** 2, np.hanning(size) / (size / 2), "same")) + 1e-4
    loud = np.sqrt(np.mean(level ** 2))
    return samples * np.clip(level / loud, 0.15, None) ** -0.3
