"""The sound effects, each a function that mixes a few players."""

import numpy as np

from instruments import (band, bass, clap, clock, drum, ends, flute, glide, horn, marimba, music_box, noise, pad, pitch, shaker, triangle,
                         ukulele, whoosh, wood_block)
from sound import RATE

# Heard many times a minute, or together with a word, so they stay in the background.
LUFS = {"sound_step": -27, "sound_tab": -23, "sound_page_turn": -23, "sound_cheer": -24, "sound_pick_up": -23, "sound_place": -24,
        "sound_pet_munch": -25, "sound_pet_slurp": -25, "sound_pet_bounce": -25, "sound_pet_burp": -23, "sound_lamp": -24,
        "sound_mole_up": -29, "sound_bubbles_rise": -26,
        # They play along with a song.
        "sound_band_clap": -17, "sound_band_triangle": -19, "sound_band_drum": -15, "sound_band_shaker": -18}


def mix(seconds, *sounds):
    """Sounds as (start in seconds, samples, volume), in a small room, ending softly."""
    out = np.zeros(int(seconds * RATE))
    for start, samples, volume in sounds:
        at = int(start * RATE)
        samples = samples[: len(out) - at]
        out[at : at + len(samples)] += samples * volume
    length = int(0.25 * RATE)
    echo = np.random.default_rng(4).standard_normal(length) * np.exp(-np.arange(length) / (0.05 * RATE))
    count = len(out) + length
    walls = np.fft.rfft(echo / np.linalg.norm(echo), count) / (1 + np.fft.rfftfreq(count, 1 / RATE) / 3000)
    out += 0.15 * np.fft.irfft(np.fft.rfft(out, count) * walls, count)[: len(out)]
    return ends(out, 0.001, min(0.15, seconds / 3))


def notes(player, names, step, volume, start=0.0):
    return [(start + step * i, player(pitch(name), 0.3), volume) for i, name in enumerate(names.split())]


def sound_press():
    return mix(0.28, (0, marimba(pitch("G5"), 0.2, 0.8), 0.8), (0, glide(500, 900, 0.05), 0.3))


def sound_back():
    return mix(0.35, *notes(marimba, "E5 C5", 0.07, 0.7))


def sound_open_popup():
    return mix(0.5, (0, whoosh(500, 2600, 0.28), 0.5), *notes(marimba, "C5 G5", 0.08, 0.6, 0.05))


def sound_close_popup():
    return mix(0.42, (0, whoosh(2200, 450, 0.25), 0.5), *notes(marimba, "G5 C5", 0.07, 0.55))


def sound_pick_up():
    return mix(0.26, (0, glide(330, 720, 0.11), 0.7), (0.02, marimba(pitch("E5"), 0.2, 0.6), 0.4))


def sound_place():
    return mix(0.45, (0, wood_block(1, 520), 0.6), (0, drum(0.2, 1, 80, 190), 0.7),
               (0.03, music_box(pitch("G5"), 0.3), 0.45), (0.09, music_box(pitch("C6"), 0.3), 0.45))


def sound_return():
    """A piece that was dropped beside its place glides back: no blame."""
    return mix(0.4, (0, glide(640, 340, 0.2), 0.6), (0.19, wood_block(0.7, 520), 0.35), (0.19, marimba(pitch("E4"), 0.2, 0.5), 0.4))


def sound_wrong():
    """A friendly "uh-oh": two soft low notes, no buzzer."""
    return mix(0.6, (0, marimba(pitch("G4"), 0.2, 0.5), 0.8), (0.17, marimba(pitch("E4"), 0.2, 0.5), 0.8),
               (0.17, bass(pitch("E3"), 0.2, 0.6), 0.4))


def star(names, seconds):
    last = 0.06 * (len(names.split()) - 1)
    return mix(seconds, (0, drum(0.15, 1, 120, 260), 0.35), *notes(music_box, names, 0.06, 0.6),
               (last, music_box(pitch(names.split()[-1]) * 2, 0.3), 0.2), (0, marimba(pitch(names.split()[0]), 0.2), 0.5))


def sound_star_1():
    return star("C5 G5", 0.8)


def sound_star_2():
    return star("E5 B5", 0.8)


def sound_star_3():
    return star("G5 C6 E6 G6", 1.3)


def sound_ticket():
    return mix(0.55, (0, shaker(1, 5), 0.4), *notes(music_box, "A5 C6 F6", 0.055, 0.5, 0.03))


def sound_chest_drop():
    return mix(0.8, (0, drum(0.4, 1, 60, 170), 1.0), (0, wood_block(1, 260), 0.7), (0.17, drum(0.3, 1, 65, 150), 0.45),
               (0.17, wood_block(1, 300), 0.35), *[(0.05 + i * 0.045, shaker(1, i), 0.2 - i * 0.02) for i in range(6)])


def sound_chest_open():
    t = clock(0.4)
    hinge = band(np.sign(np.sin(2 * np.pi * np.cumsum(38 + 45 * t / 0.4) / RATE)), 500, 1500) * np.sin(np.pi * t / 0.4)
    return mix(2.1, (0, wood_block(1, 380), 0.5), (0.02, hinge, 0.10),
               *notes(ukulele, "C4 E4 G4 C5 E5 G5 C6", 0.06, 0.5, 0.32),
               *notes(music_box, "G5 C6 E6 G6 C7 E7", 0.075, 0.28, 0.55))


def sound_portal_open():
    strings = [(0, pad(pitch(name), 1.0), 0.3) for name in ("C4", "G4", "D5")]
    return mix(1.9, (0, whoosh(180, 2400, 1.5), 0.7), (0, glide(130, 390, 0.9), 0.4), *strings, *notes(music_box, "C5 D5 G5 C6 D6 G6", 0.13, 0.25, 0.5))


def sound_portal_jump():
    return mix(1.4, (0, whoosh(400, 5000, 0.7), 0.8), (0.05, glide(260, 1300, 0.5), 0.35),
               *notes(music_box, "G5 C6 E6 G6 C7", 0.07, 0.35, 0.45))


def sound_page_turn():
    return mix(0.5, (0, whoosh(1400, 4200, 0.26, 1, 8), 0.8), (0.2, whoosh(3600, 1100, 0.2, 1, 9), 0.6))


def sound_clouds_part():
    """The town comes out from under its clouds."""
    return mix(1.3, (0, whoosh(300, 2600, 0.9), 0.6), *notes(music_box, "G5 C6 E6 G6", 0.11, 0.3, 0.35))


def sound_clouds_close():
    return mix(1.1, (0, whoosh(2400, 260, 0.9), 0.6), *notes(marimba, "G5 E5 C5", 0.12, 0.3, 0.1))


def sound_tab():
    return mix(0.25, (0, marimba(pitch("C5"), 0.1, 0.5), 0.5), (0, wood_block(0.7, 640), 0.4))


def sound_cheer():
    """A small crowd that claps, and a happy run of notes."""
    random = np.random.default_rng(12)
    claps = []
    for person in range(14):
        beat, hands = random.uniform(0.17, 0.24), random.uniform(900, 2100)
        for number in range(int(1.9 / beat)):
            t = clock(0.06)
            clap = band(noise(0.06, person * 50 + number), hands * 0.7, hands * 1.6) * np.exp(-t * 90)
            claps.append((random.uniform(0, 0.05) + number * beat, ends(clap, 0.001, 0.02), random.uniform(0.3, 0.8)))
    crowd = mix(2.4, *claps)
    crowd *= np.interp(np.arange(len(crowd)) / RATE, [0, 0.25, 1.5, 2.4], [0.5, 1, 0.8, 0])
    return mix(2.4, (0, crowd, 0.6), *notes(marimba, "C5 E5 G5 C6 G5 C6", 0.11, 0.5), *notes(music_box, "E6 G6 C7", 0.11, 0.2, 0.55))


def sound_step():
    grass = band(noise(0.12, 6), 500, 2200) * np.exp(-clock(0.12) * 40)
    return mix(0.2, (0, drum(0.12, 1, 80, 140), 0.8), (0.01, ends(grass, 0.008, 0.04), 0.35))


def bubbles(count, start, seed):
    random = np.random.default_rng(seed)
    return [(start + random.uniform(0, 0.45), glide(f, f * 1.8, random.uniform(0.05, 0.1)), random.uniform(0.15, 0.4))
            for f in random.uniform(350, 1100, count)]


def sound_splash():
    water = band(noise(0.7, 14), 500, 5000) * np.exp(-clock(0.7) * 7)
    return mix(0.95, (0, ends(water, 0.02, 0.3), 0.4), (0, glide(300, 120, 0.14), 0.7), *bubbles(9, 0.15, 3))


def sound_node_tap():
    return mix(0.5, (0, glide(420, 640, 0.07), 0.4), *notes(marimba, "C5 G5", 0.05, 0.6), (0.05, music_box(pitch("C6"), 0.3), 0.2))


def sound_bubble_pop():
    return mix(0.22, (0, glide(420, 1500, 0.07), 0.8), (0.045, wood_block(0.7, 1400), 0.3))


def sound_pet_bowl():
    return mix(0.4, (0, wood_block(0.9, 700), 0.6), (0.09, wood_block(0.6, 760), 0.4), (0.15, wood_block(0.4, 800), 0.3))


def sound_pet_munch():
    """Two crunches between two cheeks."""
    bite = band(noise(0.09, 8), 900, 5200) * np.exp(-clock(0.09) * 42)
    return mix(0.28, (0, bite, 0.8), (0, drum(0.09, 1, 140, 260), 0.5), (0.1, bite, 0.5), (0.1, drum(0.08, 1, 120, 220), 0.35))


def sound_pet_slurp():
    return mix(0.42, *[(0.11 * i, glide(260, 900, 0.08), 0.6) for i in range(3)],
               (0, ends(band(noise(0.4, 5), 600, 2600), 0.05, 0.15), 0.08))


def sound_pet_shake():
    """A wet coat that is shaken dry."""
    coat = band(noise(0.6, 9), 700, 5000) * (0.55 + 0.45 * np.sin(2 * np.pi * 13 * clock(0.6)))
    return mix(0.8, (0, ends(coat, 0.05, 0.25), 0.35), *bubbles(6, 0.1, 12))


def sound_pet_joy():
    """A small voice without words: up, and up again."""
    return mix(0.5, (0, glide(520, 860, 0.1), 0.6), (0.13, glide(620, 1180, 0.14), 0.7), (0.13, music_box(pitch("E6"), 0.3), 0.12))


def sound_pet_sad():
    return mix(0.5, (0, glide(620, 430, 0.26), 0.5))


def sound_pet_bounce():
    return mix(0.25, (0, glide(300, 520, 0.07), 0.7), (0, drum(0.12, 1, 90, 200), 0.5))


def sound_pet_yawn():
    return mix(1.2, (0, glide(380, 640, 0.45), 0.3), (0.4, glide(640, 300, 0.65), 0.35))


def sound_pet_sneeze():
    air = band(noise(0.3, 3), 1500, 8000) * np.exp(-clock(0.3) * 12)
    return mix(0.6, (0, glide(500, 1500, 0.08), 0.5), (0.07, ends(air, 0.005, 0.1), 0.6), (0.1, glide(900, 500, 0.12), 0.3))


def sound_pet_burp():
    """After a good meal: a deep flutter through round cheeks, and a small hiccup."""
    t = clock(0.55)
    flutter = 92 - 62 * t + 9 * np.sin(2 * np.pi * 7 * t)
    pulses = (np.cumsum(flutter) / RATE % 1) ** 3 - 0.25
    throat = band(pulses, 260, 620) + 0.5 * band(pulses, 800, 1300)
    return mix(0.95, (0, ends(throat, 0.03, 0.2), 0.9), (0.68, glide(480, 900, 0.07), 0.35))


def sound_lever():
    """A heavy lever goes down, and something inside begins to turn."""
    ratchet = [(0.05 * i, wood_block(0.5, 480 + 30 * i), 0.4) for i in range(7)]
    return mix(1.1, *ratchet, (0.36, drum(0.3, 1, 60, 150), 0.9), (0.36, wood_block(1, 380), 0.5),
               (0.45, whoosh(300, 900, 0.5), 0.25), *notes(marimba, "C4 G4 C5", 0.09, 0.4, 0.5))


def sound_food_filling():
    """Crunchy food rattles into a tank that sounds higher the fuller it gets."""
    random = np.random.default_rng(31)
    drops = [(at, wood_block(random.uniform(0.3, 0.8), 420 + 420 * at), 0.35) for at in np.sort(random.uniform(0, 1.5, 42))]
    return mix(2.0, *drops, (0, ends(band(noise(1.5, 6), 800, 4000), 0.2, 0.4), 0.06), (1.55, music_box(pitch("G5"), 0.3), 0.4),
               (1.65, music_box(pitch("C6"), 0.3), 0.4))


def sound_food_tube():
    """It all rushes through the tube, round the corner, and out."""
    plops = [(0.25 + 0.17 * i, glide(240 + 50 * i, 520 + 90 * i, 0.11), 0.5) for i in range(9)]
    return mix(2.6, (0, whoosh(250, 2400, 2.1)[RATE // 5 :], 0.45), *plops, (1.9, drum(0.2, 1, 100, 240), 0.7), *notes(marimba, "C5 E5 G5 C6", 0.09, 0.5, 1.95))


def sound_lamp():
    return mix(0.4, (0, wood_block(0.6, 1200), 0.3), (0.01, music_box(pitch("E6"), 0.3), 0.4))


def sound_mole_up():
    return mix(0.2, (0, glide(240, 560, 0.09), 0.7), (0.05, wood_block(0.5, 700), 0.3))


def sound_mole_caught():
    """A soft bump on the hat, and little stars that go round and round."""
    stars = [(0.16 + 0.075 * i, music_box(pitch(name), 0.2), 0.26) for i, name in enumerate("C6 E6 G6 E6 C6 E6 G6 C7".split())]
    return mix(1.1, (0, wood_block(1, 480), 0.7), (0, drum(0.18, 1, 90, 240), 0.8), (0.03, glide(260, 880, 0.16), 0.6), *stars)


def sound_mole_laugh():
    """Hee-hee-hee: each "hee" falls a little, and the last ones are lower."""
    return mix(0.75, *[(0.115 * i, ends(flute(f, 0.09)[: int(0.1 * RATE)], 0.01, 0.04), 0.6) for i, f in enumerate((1050, 980, 1010, 900, 800))],
               *[(0.115 * i, glide(f * 1.05, f * 0.82, 0.08), 0.5) for i, f in enumerate((1050, 980, 1010, 900, 800))])


def sound_next_round():
    return mix(1.9, (0, drum(0.2, 1, 70, 180), 0.6), (0.36, drum(0.2, 1, 70, 180), 0.6), *notes(ukulele, "C4 E4 G4 C5", 0.09, 0.5),
               *notes(horn, "G4 G4 G4 C5", 0.12, 0.3, 0.0), *notes(music_box, "E6 G6 C7", 0.09, 0.25, 0.45))


def sound_bubbles_rise():
    return mix(0.95, (0, glide(430, 780, 0.08), 0.3), *bubbles(14, 0.02, 8))


def sound_bubble_wrong():
    """Not the one: it sinks with a "bloop"."""
    return mix(0.5, (0, glide(520, 170, 0.2), 0.8), (0.2, glide(190, 300, 0.09), 0.5), (0.02, marimba(pitch("E4"), 0.2, 0.4), 0.3))


def sound_car_horn():
    """Two small horns, twice."""
    beep = [(0, horn(pitch("A4"), 0.11), 0.4), (0, horn(pitch("C#5"), 0.11), 0.35)]
    return mix(0.6, *beep, *((start + 0.2, tone, volume) for start, tone, volume in beep))


def sound_clock():
    """Five seconds: tick, tock, and faster towards the end."""
    at = [0, 0.5, 1, 1.5, 2, 2.5, 3, 3.25, 3.5, 3.75, 4, 4.25, 4.5, 4.75]
    return mix(5, *[(second, wood_block(0.8, 900 if i % 2 else 1250), 0.6) for i, second in enumerate(at)])


def sound_band_clap():
    return mix(0.3, (0, clap(1), 0.9))


def sound_band_triangle():
    return mix(1.0, (0, triangle(1), 0.4))


def sound_band_drum():
    return mix(0.4, (0, drum(0.3, 1, 62, 170), 1), (0, band(noise(0.05), 300, 1500), 0.15))


def sound_band_shaker():
    return mix(0.35, (0, shaker(0.7, 3), 0.8), (0.09, shaker(1, 4), 1))


ALL = {name: made for name, made in list(globals().items()) if name.startswith("sound_")}
