"""What the recording tools share: loudness, limiting, a little room, and Ogg files."""

import subprocess

import numpy as np

RATE = 44100
PEAK_DB = -2.0  # Vorbis adds up to half a decibel; what is heard stays below -1.
DENSE_PEAK_DB = -3.2  # It adds more to music that is loud throughout.


def spectrum_gain(samples, gain_of_frequency):
    """Filters by a gain for each frequency (a function or a complex response)."""
    count = 1 << int(np.ceil(np.log2(len(samples) + RATE // 4)))
    frequencies = np.fft.rfftfreq(count, 1 / RATE)
    gain = gain_of_frequency(frequencies)
    shape = (-1,) + (1,) * (samples.ndim - 1)
    spectrum = np.fft.rfft(samples, count, axis=0) * gain.reshape(shape)
    return np.fft.irfft(spectrum, count, axis=0)[: len(samples)]


def k_weight(frequencies):
    """The ear's weighting of ITU-R BS.1770: a shelf above 1.5 kHz, little below 60 Hz."""
    z = np.exp(-2j * np.pi * frequencies / RATE)

    def biquad(centre, q, numerator):
        k = np.tan(np.pi * centre / RATE)
        b0, b1, b2 = numerator(k, q)
        a0, a1, a2 = 1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k
        return (b0 + b1 * z + b2 * z * z) / (a0 + a1 * z + a2 * z * z)

    high = 10 ** (3.999843853973347 / 20)
    band = high ** 0.4996667741545416
    shelf = biquad(1681.974450955533, 0.7071752369554196, lambda k, q: (
        high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k))
    pass_high = biquad(38.13547087602444, 0.5003270373238773, lambda k, q: (
        1 + k / q + k * k, -2 * (1 + k / q + k * k), 1 + k / q + k * k))
    return np.abs(shelf * pass_high)


def loudness(samples):
    """Integrated loudness in LUFS as heard: one channel comes out of two loudspeakers. Silence is added around it, so
    that short sounds count too."""
    samples = np.broadcast_to(samples.reshape(len(samples), -1), (len(samples), 2))
    samples = np.pad(samples, ((RATE * 2 // 5, RATE * 2 // 5), (0, 0)))
    power = np.cumsum(np.sum(spectrum_gain(samples, k_weight) ** 2, axis=1))
    block, step = RATE * 2 // 5, RATE // 10
    ends = np.arange(block, len(power), step)
    blocks = (power[ends] - power[ends - block]) / block
    blocks = blocks[blocks > 10 ** ((-70 + 0.691) / 10)]
    blocks = blocks[blocks > np.mean(blocks) / 10]
    return -0.691 + 10 * np.log10(np.mean(blocks))


def limit(samples, ceiling):
    """Turns down short peaks smoothly: 2 ms ahead of them, 60 ms after."""
    level = np.max(np.abs(samples.reshape(len(samples), -1)), axis=1)
    ahead = RATE // 500
    windows = np.lib.stride_tricks.sliding_window_view(np.pad(level, ahead), 2 * ahead + 1)
    wanted = np.minimum(1, ceiling / np.maximum(windows.max(axis=1), 1e-9))
    release = 1 - np.exp(-1 / (0.06 * RATE))
    gain, now = np.empty_like(wanted), 1.0
    for i, w in enumerate(wanted):
        now = w if w < now else now + (w - now) * release
        gain[i] = now
    smooth = np.hanning(ahead + 2)[1:-1]
    gain = np.convolve(np.pad(gain, ahead // 2, mode="edge"), smooth / smooth.sum(), "same")
    gain = gain[ahead // 2 : ahead // 2 + len(samples)]
    return samples * gain.reshape((-1,) + (1,) * (samples.ndim - 1))


def master(samples, lufs, peak_db=PEAK_DB):
    """Brings a sound to its loudness without clipping."""
    ceiling = 10 ** (peak_db / 20)
    for _ in range(3):
        samples = samples * 10 ** ((lufs - loudness(samples)) / 20)
        if np.max(np.abs(samples)) > ceiling:
            samples = limit(samples, ceiling)
    return samples


def master_loop(samples, lufs):
    """The same for a sound that starts again at its end: both ends are worked on as neighbours."""
    around = np.concatenate([samples[-RATE:], samples, samples[:RATE]])
    return master(around, lufs, DENSE_PEAK_DB)[RATE:-RATE]


def write_ogg(path, samples, kilobits, tags):
    """Writes a sound that is the same file, byte for byte, when it is made again."""
    channels = 1 if samples.ndim == 1 else samples.shape[1]
    command = ["ffmpeg", "-v", "error", "-y", "-f", "f32le", "-ar", str(RATE), "-ac", str(channels), "-i", "-",
               "-c:a", "libvorbis", "-b:a", f"{kilobits}k", "-fflags", "+bitexact", "-flags:a", "+bitexact"]
    for name, value in tags.items():
        command += ["-metadata", f"{name}={value}"]
    subprocess.run(command + [str(path)], input=samples.astype("<f4").tobytes(), check=True)
