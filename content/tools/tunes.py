"""The music. Notes are written as "C5:1.5" (pitch, beats), "-:1" is a rest, "|" only helps to read."""

import numpy as np

from instruments import bass, drum, flute, horn, marimba, music_box, pad, pitch, shaker, ukulele, wood_block
from sound import RATE

CHORDS = {
    "C": "C4 E4 G4", "Dm": "D4 F4 A4", "Em": "E4 G4 B4", "F": "C4 F4 A4", "G": "D4 G4 B4", "Am": "C4 E4 A4",
    "D": "D4 F#4 A4", "A": "C#4 E4 A4", "Bm": "D4 F#4 B4", "F#m": "C#4 F#4 A4",
}
LUFS = {"logo_jingle": -16, "ticket_fanfare": -16, "sparkle_loop": -26, "tracing_tone": -24, "tracing_shine": -25, "felt_pen": -27}
LOOPS = {"path_music", "chase_music", "puzzle_music", "book_music", "town_music", "park_music", "machine_music", "quiz_music", "sparkle_loop", "tracing_tone", "tracing_shine", "felt_pen"}


class Tape:
    """A stereo recording of a fixed length. What sounds beyond its end goes on at its start: a seamless loop."""

    def __init__(self, beats, tempo):
        self.beat = 60 / tempo
        self.samples = np.zeros((round(beats * self.beat * RATE), 2))
        self.hand = np.random.default_rng(7)

    def add(self, beat, sound, volume, place=0.0):
        """Place: -1 is left, 1 is right. No two notes are played quite alike."""
        angle = (place + 1) * np.pi / 4
        volume *= self.hand.uniform(0.88, 1.08)
        start = round((beat * self.beat + self.hand.uniform(0, 0.012)) * RATE)
        at = (start + np.arange(len(sound))) % len(self.samples)
        np.add.at(self.samples, at, np.outer(sound * volume, [np.cos(angle), np.sin(angle)]))

    def melody(self, player, notes, volume, place=0.0, start=0.0, up=0):
        beat = start
        for note in notes.replace("|", " ").split():
            name, beats = note.split(":")
            if name != "-":
                strength = 1.0 if beat % 2 < 0.01 else 0.86
                sound = player(pitch(name) * 2 ** up, float(beats) * self.beat * 0.96, strength)
                self.add(beat, sound, volume, place)
            beat += float(beats)
        return beat

    def hall(self, seconds=1.3, share=0.2):
        """Reverberation of a friendly, not too bright hall, going round the loop as well."""
        count = len(self.samples)
        length = min(count, int(seconds * 1.5 * RATE))
        echo = np.zeros((count, 2))
        fade = np.exp(-np.arange(length) * 6.9 / (seconds * RATE))
        echo[:length] = np.random.default_rng(11).standard_normal((length, 2)) * fade[:, None]
        echo[: RATE // 80] = 0
        frequencies = np.fft.rfftfreq(count, 1 / RATE)[:, None]
        tone = 1 / np.sqrt(1 + (frequencies / 3500) ** 2) / np.sqrt(1 + (200 / np.maximum(frequencies, 1)) ** 4)
        echo = np.fft.rfft(echo / np.linalg.norm(echo[:, 0]), axis=0) * tone
        clear = 1 + 0.9 / (1 + (1300 / np.maximum(frequencies, 1)) ** 2)  # Small speakers and soft music sound dull.
        played = np.fft.rfft(self.samples, axis=0) * clear
        return np.fft.irfft(played * (1 + echo * share * 2), count, axis=0)


def bars(chords, beats):
    """Goes through "C | F G | ...": (first beat, beats, notes, root) of each chord."""
    for number, bar in enumerate(chords.split("|")):
        names = bar.split()
        for place, name in enumerate(names):
            length = beats / len(names)
            yield number * beats + place * length, length, CHORDS[name].split(), name.rstrip("m")


def path_music():
    """A walk in the sun: a marimba tune over a ukulele. A flute looks around, joins the tune, and leads back to its start."""
    tape = Tape(beats=160, tempo=100)
    theme = """
        G4:1 C5:1 E5:1.5 D5:.5 | C5:1 A4:1 C5:2 | A4:1 C5:1 F5:1.5 E5:.5 | D5:3 -:1 |
        G4:1 C5:1 E5:1.5 D5:.5 | B4:1 G4:1 B4:2 | A4:1 C5:1 D5:1 B4:1 | C5:3 -:1"""
    chords = ("C | Am | F | G | C | Em | F G | C | F | C | Dm | G | C | Am | F G | C |"
              "Am | Em | F | C | Dm | C | F | G | C | Am | F | G | C | Em | F G | C |"
              "F | C | Dm | Am | F | Em | Dm | G")
    tape.melody(marimba, theme, 0.50, 0.15)
    tape.melody(marimba, """
        A5:1 G5:.5 F5:.5 A5:2 | G5:1 F5:.5 E5:.5 G5:2 | F5:1 E5:.5 D5:.5 F5:1 A5:1 | G5:3 -:1 |
        E5:1 G5:1 C6:1.5 B5:.5 | A5:1 E5:1 C5:2 | F5:1 A5:1 G5:1 B4:1 | C5:3 -:1""", 0.46, 0.15, start=32)
    tape.melody(flute, """
        E5:2 C5:1 D5:1 | B4:3 -:1 | C5:1 A4:1 C5:1 F5:1 | E5:3 -:1 |
        F5:1.5 E5:.5 D5:1 A4:1 | G4:1 C5:1 E5:2 | F5:1 E5:1 D5:1 C5:1 | D5:2 B4:1 -:1""", 0.20, -0.15, start=64)
    tape.melody(music_box, "A5:1 C6:1 E6:2 | -:4 | F6:1 C6:1 A5:2 | -:4 | -:4 | G6:1 E6:1 C6:2 | -:4 | B5:1 D6:1 G6:2",
                0.13, 0.5, start=64)
    tape.melody(marimba, theme, 0.46, 0.15, start=96)
    tape.melody(flute, "G5:4 | A5:3 G5:1 | F5:2 A5:2 | B5:2 G5:1 -:1 | G5:4 | G5:2 E5:2 | F5:2 G5:2 | E5:3 -:1",
                0.11, -0.25, start=96)
    tape.melody(flute, """
        A4:1 C5:1 F5:1.5 E5:.5 | E5:1 D5:.5 C5:.5 G4:2 | F4:1 A4:1 D5:1.5 C5:.5 | C5:1 B4:.5 A4:.5 E4:2 |
        A4:1 C5:1 F5:1 A5:1 | G5:1.5 F5:.5 E5:2 | D5:1 F5:1 E5:1 D5:1 | D5:1 B4:1 G4:1 -:1""", 0.20, -0.15, start=128)
    tape.melody(marimba, """
        -:4 | -:2 E5:.5 G5:.5 C6:1 | -:4 | -:2 C5:.5 E5:.5 A5:1 |
        -:4 | -:2 B4:.5 E5:.5 G5:1 | -:4 | -:2 G4:.5 B4:.5 D5:1""", 0.30, 0.25, start=128)
    for beat, length, notes, root in bars(chords, 4):
        for number, note in enumerate(notes):
            tape.add(beat + number * 0.03, ukulele(pitch(note), 1, 0.85), 0.24, -0.4)
        for step in range(2, int(length * 2)):
            note = notes[(0, 2, 1, 2)[step % 4]]
            tape.add(beat + step / 2 + (0.06 if step % 2 else 0), ukulele(pitch(note), 1, 0.75 if step % 2 else 0.95), 0.32, -0.4)
        for note in notes:
            tape.add(beat, pad(pitch(note), length * tape.beat), 0.05 if beat < 32 else 0.07, 0.3)
        tape.add(beat, bass(pitch(root + "2"), tape.beat * 1.4), 0.24)
        if length == 4:
            tape.add(beat + 2, bass(pitch(root + "2") * 1.5, tape.beat * 1.2), 0.19)
    for beat in range(160):
        rests = 64 <= beat < 96 or beat >= 128
        tape.add(beat + 0.55, shaker(1, beat), 0.14 if rests else 0.26, 0.5)
        tape.add(beat, shaker(0.6, beat + 200), 0.10 if rests else 0.18, 0.5)
        if beat % 4 == 0 and not rests:
            tape.add(beat, drum(), 0.20)
        if beat % 4 == 2 and not rests:
            tape.add(beat, wood_block(), 0.10, -0.6)
    return tape.hall(1.2, 0.18)


def chase_music():
    """Tiptoe and run: for games in which something is to be caught. In the middle everybody hides."""
    tape = Tape(beats=128, tempo=126)
    chords = ("C | C | F | G | C | Am | F G | C | F | C | G | C | F | C | Dm | G |"
              "Am | Am | Em | Em | F | C | Dm | G | C | C | F | G | C | Am | F G | C")
    theme = """
        E5:.5 G5:.5 E5:.5 C5:.5 D5:.5 E5:.5 C5:1 | G4:.5 C5:.5 E5:.5 G5:.5 E5:1 -:1 |
        F5:.5 A5:.5 F5:.5 C5:.5 D5:.5 F5:.5 A4:1 | B4:.5 D5:.5 G5:.5 F5:.5 D5:1 -:1 |
        E5:.5 G5:.5 E5:.5 C5:.5 D5:.5 E5:.5 C5:1 | A5:.5 G5:.5 E5:.5 C5:.5 A4:1 -:1 |
        F5:.5 E5:.5 D5:.5 C5:.5 B4:.5 D5:.5 G5:.5 B4:.5 | C5:.5 E5:.5 G5:.5 E5:.5 C5:1 -:1"""
    tape.melody(marimba, theme, 0.46, 0.15)
    tape.melody(flute, """
        A5:1 F5:.5 A5:.5 C6:1 -:1 | G5:1 E5:.5 G5:.5 C6:1 -:1 | B5:.5 A5:.5 G5:.5 F5:.5 D5:1 -:1 | E5:.5 G5:.5 C6:.5 G5:.5 E5:1 -:1 |
        A5:.5 C6:.5 A5:.5 F5:.5 C5:1 F5:1 | G5:.5 C6:.5 G5:.5 E5:.5 C5:1 E5:1 | D5:.5 F5:.5 A5:.5 F5:.5 D5:1 F5:1 |
        G5:.5 F5:.5 E5:.5 D5:.5 B4:1 -:1""", 0.17, -0.15, start=32)
    tape.melody(marimba, """
        A4:.5 -:.5 C5:.5 -:.5 E5:.5 D5:.5 C5:1 | A4:.5 -:.5 C5:.5 -:.5 A4:1 -:1 | G4:.5 -:.5 B4:.5 -:.5 E5:.5 D5:.5 B4:1 |
        G4:.5 -:.5 B4:.5 -:.5 G4:1 -:1 | A4:.5 C5:.5 F5:.5 -:.5 A5:1 -:1 | G4:.5 C5:.5 E5:.5 -:.5 G5:1 -:1 |
        F4:.5 A4:.5 D5:.5 F5:.5 A5:.5 F5:.5 D5:1 | B4:.5 D5:.5 F5:.5 G5:.5 B5:1 -:1""", 0.40, 0.15, start=64)
    tape.melody(marimba, theme, 0.42, 0.15, start=96)
    tape.melody(music_box, theme, 0.10, 0.45, start=96, up=1)
    for beat, length, notes, root in bars(chords, 4):
        hides = 64 <= beat < 80
        for step in range(int(length)):
            tape.add(beat + step, bass(pitch(root + "2") * (1.5 if step % 2 else 1), tape.beat * 0.5), 0.22)
            for note in notes if not hides else ():
                tape.add(beat + step + 0.5, ukulele(pitch(note), 0.3, 0.7), 0.20, -0.4)
    for beat in range(128):
        hides = 64 <= beat < 80
        tape.add(beat + 0.5, shaker(0.9, beat), 0.10 if hides else 0.22, 0.5)
        if beat % 2 == 0 and not hides:
            tape.add(beat, drum(), 0.18)
        if beat % 4 == 3:
            tape.add(beat, wood_block(0.8, 760), 0.10, -0.6)
            tape.add(beat + 0.5, wood_block(0.8, 980), 0.10, -0.6)
    return tape.hall(1.0, 0.16)


def puzzle_music():
    """Thinking music: a music box that asks and waits, over a tiptoeing marimba, which then has an idea of its own."""
    tape = Tape(beats=128, tempo=100)
    chords = ("G | Em | Am | D | G | Em | C D | G | C | G | Am | D | C | Bm Em | Am D | G |"
              "Em | C | G | D | Em | C | Am | D | C | G | Am | D | C | Bm Em | Am D | G")
    answer = """
        E5:1 G5:.5 E5:.5 C5:1 -:1 | D5:1 G5:.5 D5:.5 B4:1 -:1 | C5:1 E5:.5 C5:.5 A4:1 C5:1 | D5:1 F#5:1 A5:1 -:1 |
        G5:.5 E5:.5 C5:1 E5:1 G5:1 | F#5:.5 D5:.5 B4:1 E5:.5 G5:.5 B5:1 | C6:.5 B5:.5 A5:1 F#5:.5 A5:.5 D5:1 | G5:2 -:2"""
    tape.melody(music_box, """
        B4:.5 D5:.5 G5:1 -:1 D5:1 | E5:.5 D5:.5 B4:1 -:2 | C5:.5 E5:.5 A5:1 -:1 G5:1 | F#5:1 E5:.5 F#5:.5 D5:1 -:1 |
        B4:.5 D5:.5 G5:1 -:1 D5:1 | E5:.5 G5:.5 B5:1 -:2 | A5:.5 G5:.5 E5:1 F#5:.5 G5:.5 A5:1 | G5:2 -:2""", 0.26, 0.2)
    tape.melody(music_box, answer, 0.26, 0.2, start=32)
    tape.melody(marimba, """
        E4:.5 G4:.5 B4:1 -:1 B4:.5 G4:.5 | C5:1 G4:1 E4:1 -:1 | D4:.5 G4:.5 B4:1 -:1 D5:1 | A4:2 -:2 |
        E4:.5 G4:.5 B4:1 -:1 E5:1 | E5:.5 D5:.5 C5:1 G4:1 -:1 | A4:.5 C5:.5 E5:1 D5:.5 C5:.5 A4:1 | F#4:1 A4:1 D5:1 -:1
        """, 0.38, 0.1, start=64)
    tape.melody(music_box, "-:4 | -:3 G5:.5 C6:.5 | -:4 | -:2 F#5:.5 A5:.5 D6:1 | -:4 | -:3 E5:.5 G5:.5 | -:4 | -:3 F#5:.5 A5:.5",
                0.16, 0.45, start=64)
    tape.melody(music_box, answer, 0.22, 0.2, start=96)
    tape.melody(flute, "G4:3 -:1 | B4:3 -:1 | C5:2 A4:1 -:1 | A4:3 -:1 | E5:3 -:1 | D5:2 B4:2 | E5:2 A4:2 | B4:2 -:2",
                0.13, -0.2, start=96)
    for beat, length, notes, root in bars(chords, 4):
        for step in range(int(length)):
            if step % 2:
                for note in notes[1:]:
                    tape.add(beat + step, marimba(pitch(note), 1, 0.55), 0.30, -0.35)
            else:
                low = pitch(root + "2") * (1.5 if step == 2 else 1)
                tape.add(beat + step, bass(low, tape.beat * 0.7), 0.20)
        for note in notes:
            tape.add(beat, pad(pitch(note), length * tape.beat), 0.06, 0.35)
    for beat in range(128):
        tape.add(beat + 0.5, shaker(0.7, beat), 0.20, 0.6)
        if beat % 8 in (3, 6, 7):
            tape.add(beat + 0.5, wood_block(0.8, 700 if beat % 2 else 930), 0.09, -0.6)
    return tape.hall(1.1, 0.20)


def book_music():
    """A slow waltz for looking at pages: harp, strings, and a flute that hums along."""
    tape = Tape(beats=120, tempo=88)
    chords = ("D | Bm | G | A | D | F#m | G | A | G | D | Em | A | Bm | G | A | D | G | A | F#m | Bm | Em | G | A | A |"
              "D | Bm | G | A | D | F#m | G | A | G | A | D | Bm | Em | Em | A | A")
    tape.melody(flute, """
        F#5:2 A5:1 | F#5:2 D5:1 | B4:1 D5:1 G5:1 | E5:3 | F#5:2 A5:1 | C#6:2 A5:1 | B5:1 A5:1 G5:1 | A5:3 |
        B5:2 G5:1 | A5:2 F#5:1 | G5:1 F#5:1 E5:1 | C#5:2 E5:1 | D5:2 F#5:1 | G5:1 B5:1 A5:1 | F#5:1 E5:1 C#5:1 |
        D5:3""", 0.15, 0.1)
    tape.melody(music_box, """
        B5:1 D6:1 G6:1 | E6:3 | A5:1 C#6:1 F#6:1 | D6:3 | G5:1 B5:1 E6:1 | D6:2 B5:1 | C#6:1 E6:1 A6:1 | E6:3
        """, 0.20, 0.3, start=48)
    tape.melody(marimba, """
        F#4:2 A4:1 | F#4:2 D4:1 | B4:1 D5:1 G5:1 | E5:2 C#5:1 | F#4:2 A4:1 | C#5:2 A4:1 | B4:1 A4:1 G4:1 | A4:3""",
                0.40, 0.1, start=72)
    tape.melody(flute, "D5:3 | D5:2 F#5:1 | G5:3 | E5:3 | A5:3 | A5:2 F#5:1 | D5:3 | E5:3", 0.09, -0.2, start=72)
    tape.melody(flute, """
        B4:2 D5:1 | C#5:2 E5:1 | F#5:2 E5:1 | D5:3 | G5:2 F#5:1 | E5:2 B4:1 | C#5:1 D5:1 E5:1 | E5:2 -:1
        """, 0.15, 0.1, start=96)
    tape.melody(music_box, "-:3 | -:3 | -:3 | F#5:1 B5:1 D6:1 | -:3 | G5:1 B5:1 E6:1 | -:3 | A5:1 C#6:1 E6:1", 0.14, 0.4, start=96)
    for beat, length, notes, root in bars(chords, 3):
        run = [notes[0], notes[1], notes[2], notes[0], notes[2], notes[1]]
        for step, note in enumerate(run):
            octave = 2 if step == 3 else 1
            tape.add(beat + step / 2, ukulele(pitch(note) * octave, 1, 1 if step == 0 else 0.75), 0.26, -0.45 + step * 0.12)
        for note in notes:
            tape.add(beat, pad(pitch(note), length * tape.beat), 0.08, 0.2)
        tape.add(beat, bass(pitch(root + "2"), tape.beat * 2.2, 0.9), 0.22)
    return tape.hall(1.8, 0.26)


def town_music():
    """A little band at the fair: tuba and drum go oom-pah, a marimba skips over them, and a horn and a flute answer each other."""
    tape = Tape(beats=128, tempo=116)
    theme = """
        C5:.5 C5:.5 E5:1 G5:1 E5:1 | A5:1 G5:1 E5:2 | F5:.5 F5:.5 A5:1 G5:1 E5:1 | D5:2 G4:1 -:1 |
        C5:.5 C5:.5 E5:1 G5:1 E5:1 | A5:1 C6:1 A5:2 | G5:.5 G5:.5 F5:1 E5:1 D5:1 | C5:2 G5:1 C5:1"""
    chords = ("C | Am | F | G | C | F | G | C | C | Am | F | G | C | F | G | C |"
              "F | C | G | C | F | C | D | G | C | Am | F | G | C | F | G | C")
    tape.melody(marimba, theme, 0.48, 0.15)
    tape.melody(horn, """
        E4:1 G4:1 C5:2 | C5:1 B4:1 A4:2 | A4:1 C5:1 F4:2 | G4:3 -:1 |
        E4:1 G4:1 C5:2 | A4:1 C5:1 F5:2 | D5:1 C5:1 B4:1 D5:1 | C5:3 -:1""", 0.17, -0.25, start=32)
    tape.melody(music_box, "-:2 G5:.5 E5:.5 C5:1 | -:4 | -:2 C6:.5 A5:.5 F5:1 | -:2 B5:.5 D6:.5 G6:1 | -:4 | -:4 | -:4 | -:2 E6:.5 G6:.5 C7:1",
                0.16, 0.5, start=32)
    tape.melody(flute, """
        A5:1.5 G5:.5 F5:2 | G5:1.5 F5:.5 E5:2 | D5:1 E5:1 F5:1 D5:1 | E5:3 -:1 |
        A5:1.5 G5:.5 F5:2 | G5:1 C6:1 E5:2 | F#5:1 E5:1 D5:1 F#5:1 | G5:2 B4:1 -:1""", 0.18, -0.1, start=64)
    tape.melody(marimba, "-:2 C5:.5 F5:.5 A5:1 | -:2 C5:.5 E5:.5 G5:1 | -:2 B4:.5 D5:.5 G5:1 | -:2 G5:.5 E5:.5 C5:1", 0.26, 0.3, start=64)
    tape.melody(marimba, theme, 0.46, 0.15, start=96)
    tape.melody(flute, "E5:4 | E5:2 C5:2 | A5:4 | B5:2 D5:2 | G5:4 | F5:2 A5:2 | B5:2 G5:2 | C6:3 -:1", 0.10, -0.3, start=96)
    for beat, length, notes, root in bars(chords, 4):
        low = pitch(root + "2")
        for step in range(0, int(length), 2):
            tape.add(beat + step, bass(low * (1 if step % 4 == 0 else 0.75), tape.beat * 0.9), 0.26)
            for number, note in enumerate(notes):
                tape.add(beat + step + 1 + number * 0.02, ukulele(pitch(note), 1, 0.9), 0.26, -0.4)
    for beat in range(128):
        tape.add(beat + 0.5, shaker(0.8, beat), 0.18, 0.5)
        if beat % 2 == 0:
            tape.add(beat, drum(), 0.22)
        elif not 64 <= beat < 96:
            tape.add(beat, wood_block(0.8), 0.12, -0.5)
    return tape.hall(1.1, 0.16)


def logo_jingle():
    """A note for each letter and a chord for the hero, as short as the logo: a child waits for its game."""
    tape = Tape(beats=6, tempo=330)
    tape.melody(marimba, "G4:.5 C5:.5 E5:.5 G5:.5 C6:2", 0.55, -0.2)
    tape.melody(music_box, "G5:.5 C6:.5 E6:.5 G6:.5 C7:2", 0.16, 0.3)
    for number, note in enumerate(("C4", "E4", "G4", "C5")):
        tape.add(2 + number * 0.04, ukulele(pitch(note), 2), 0.35, -0.3 + number * 0.2)
    tape.add(2, bass(pitch("C2") * 2, 1.0), 0.45)
    tape.add(2, drum(), 0.35)
    return closing(tape.hall(0.9, 0.16))


def ticket_fanfare():
    tape = Tape(beats=6, tempo=150)
    for notes, volume, place in (("G4:.5 G4:.5 C5:.5 E5:.5 G5:2.6", 0.30, -0.2), ("E4:.5 E4:.5 G4:.5 C5:.5 E5:2.6", 0.22, 0.3),
                                 ("C4:.5 C4:.5 E4:.5 G4:.5 C5:2.6", 0.18, 0.0)):
        tape.melody(horn, notes, volume, place)
    tape.melody(music_box, "-:2 C6:.25 E6:.25 G6:.25 C7:.25 E7:.25 G7:1", 0.14, 0.4)
    tape.add(2, drum(0.4, 1, 65, 120), 0.5)
    for beat in (0, 0.5, 1, 1.5):
        tape.add(beat, drum(0.2, 1, 90, 160), 0.16)
    return closing(tape.hall(0.8, 0.14))


def closing(samples):
    """Ends a piece that isn't repeated."""
    fade = int(0.5 * RATE)
    samples = samples.copy()
    samples[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade))[:, None] ** 2
    return samples


def sparkle_loop():
    """Little lights, without a tune: it may lie under any music in C, and under none."""
    tape = Tape(beats=16, tempo=120)
    random = np.random.default_rng(21)
    for step in range(44):
        note = random.choice(["C6", "D6", "E6", "G6", "A6", "C7", "E7", "G7"])
        tape.add(step * 16 / 44 + random.uniform(0, 0.2), music_box(pitch(note), 1, random.uniform(0.3, 1)),
                 0.12, random.uniform(-0.9, 0.9))
    return tape.hall(1.8, 0.35)


def tracing_tone():
    """One soft voice that never ends. The game lets it rise with the stroke that a child writes."""
    seconds = 2
    at = np.arange(seconds * RATE) / RATE
    # Whole waves only, so that the end meets the beginning; there all are at zero, as Ogg is least exact at its ends.
    tremble = 1 + 0.08 * np.sin(2 * np.pi * 5 * at)
    tone = sum(np.sin(2 * np.pi * 264 * part * at) / part ** 1.9 for part in (1, 2, 3, 4, 6))
    shimmer = 0.12 * np.sin(2 * np.pi * 1584 * at) * (1 + np.sin(2 * np.pi * 3 * at)) / 2
    return np.stack([(tone + shimmer) * tremble, (tone - shimmer) * tremble], axis=1)


def tracing_shine():
    """What makes that voice bright: its high overtones alone. The game adds more of them the faster the finger goes."""
    seconds = 2
    at = np.arange(seconds * RATE) / RATE
    sides = [sum(np.sin(2 * np.pi * 264 * part * at + part * part * turn) / part ** 0.9 * (1 + 0.3 * np.sin(2 * np.pi * (part % 4 + 1) * at))
                 for part in range(5, 15)) for turn in (1, 1.7)]
    return np.stack(sides, axis=1)


def felt_pen():
    """A soft tip on paper, without an end. The game lets it be heard while a child paints."""
    count = 2 * RATE
    frequencies = np.fft.rfftfreq(count, 1 / RATE)
    tone = 1 / np.sqrt(1 + (np.maximum(frequencies, 1) / 2600) ** 4) / np.sqrt(1 + (700 / np.maximum(frequencies, 1)) ** 4)
    turns = np.random.default_rng(5).uniform(0, 2 * np.pi, (2, len(frequencies)))
    # Made of whole waves, it has no seam.
    paper = np.fft.irfft(tone * np.exp(1j * turns), count)
    fibres = 1 + 0.25 * np.sin(2 * np.pi * 17 * np.arange(count) / RATE) + 0.15 * np.sin(2 * np.pi * 41 * np.arange(count) / RATE)
    return (paper * fibres).T


def park_music():
    """A waltz for pets: a flute that skips over a ukulele, and a music box that wags its tail."""
    tape = Tape(beats=96, tempo=138)
    tape.melody(flute, """
        E5:1.5 D5:.5 C5:1 | G4:2 C5:1 | E5:1.5 F5:.5 E5:1 | D5:3 | D5:1.5 E5:.5 F5:1 | A4:2 D5:1 | G5:1.5 F5:.5 D5:1 | E5:3 |
        E5:1.5 D5:.5 C5:1 | G4:2 C5:1 | A5:1.5 G5:.5 E5:1 | F5:3 | F5:1 E5:1 D5:1 | B4:1 C5:1 D5:1 | C5:3 | -:3""", 0.24, -0.1)
    tape.melody(marimba, """
        C5:.5 E5:.5 A5:1 -:1 | G5:.5 E5:.5 C5:1 -:1 | C5:.5 F5:.5 A5:1 -:1 | G5:2 -:1 |
        A4:.5 D5:.5 F5:1 -:1 | E5:.5 C5:.5 G4:1 -:1 | D5:1 F5:1 B4:1 | C5:2 -:1 |
        C5:.5 E5:.5 A5:1 -:1 | G5:.5 E5:.5 C5:1 -:1 | C5:.5 F5:.5 A5:1 C6:1 | B5:2 -:1 |
        A5:1 F5:1 D5:1 | G5:1 E5:1 C5:1 | D5:1 E5:1 B4:1 | C5:3""", 0.44, 0.15, start=48)
    tape.melody(music_box, "-:9 | -:1 G5:.5 B5:.5 D6:1 | -:9 | -:1 C6:.5 E6:.5 G6:1 | -:9 | -:1 A5:.5 C6:.5 F6:1 | -:6 | -:1 G5:.5 C6:.5 E6:1 | -:3",
                0.15, 0.45)
    chords = ("C | C | Am | G | Dm | Dm | G | C | C | C | Am | F | Dm | G | C | G |"
              "Am | C | F | C | Dm | C | G | C | Am | C | F | G | Dm | C | G | C")
    for beat, length, notes, root in bars(chords, 3):
        tape.add(beat, bass(pitch(root + "2"), tape.beat * 1.2), 0.24)
        for step in (1, 2):
            for number, note in enumerate(notes):
                tape.add(beat + step + number * 0.03, ukulele(pitch(note), 1, 0.8), 0.22, -0.4)
        for note in notes:
            tape.add(beat, pad(pitch(note), length * tape.beat), 0.05, 0.3)
        for step in range(3):
            tape.add(beat + step, shaker(1 if step else 0.6, int(beat) + step), 0.16, 0.5)
    return tape.hall(1.2, 0.2)


def machine_music():
    """Wheels and steam: a marimba that ticks, a bass that stamps, and now and then a whistle."""
    tape = Tape(beats=64, tempo=116)
    theme = """
        A4:.5 C5:.5 E5:.5 C5:.5 A5:1 E5:1 | G5:.5 E5:.5 C5:.5 E5:.5 G4:1 -:1 | F4:.5 A4:.5 C5:.5 A4:.5 F5:1 C5:1 | E5:.5 D5:.5 B4:.5 D5:.5 G4:1 -:1 |
        A4:.5 C5:.5 E5:.5 C5:.5 A5:1 E5:1 | G5:.5 E5:.5 C5:.5 E5:.5 C6:1 -:1 | A5:.5 F5:.5 D5:.5 F5:.5 B5:.5 G5:.5 D5:1 | C5:1 E5:.5 G5:.5 C6:1 -:1"""
    tape.melody(marimba, theme, 0.42, 0.15)
    tape.melody(marimba, theme, 0.38, 0.15, start=32)
    tape.melody(flute, "-:4 | -:3 G5:.5 G5:.5 | -:4 | -:2 D5:1 G5:1 | -:4 | -:3 C6:.5 C6:.5 | D6:2 B5:2 | C6:3 -:1", 0.16, -0.3, start=32)
    for beat, length, notes, root in bars("Am | C | F | G | Am | C | Dm G | C | Am | C | F | G | Am | C | Dm G | C", 4):
        for step in range(int(length)):
            tape.add(beat + step, bass(pitch(root + "2") * (1.5 if step % 2 else 1), tape.beat * 0.5), 0.26)
            for note in notes[1:]:
                tape.add(beat + step + 0.5, ukulele(pitch(note), 1, 0.7), 0.22, -0.4)
    for beat in range(64):
        tape.add(beat, wood_block(0.8, 620 if beat % 2 else 820), 0.16, 0.5)
        tape.add(beat + 0.5, shaker(0.9, beat), 0.22, 0.5)
        tape.add(beat + 0.75, wood_block(0.4, 1040), 0.08, -0.5)
        if beat % 2 == 0:
            tape.add(beat, drum(), 0.22)
    return tape.hall(0.9, 0.15)


def quiz_music():
    """The quizmaster's parade: horns under a big top, and a marimba that thinks aloud."""
    tape = Tape(beats=64, tempo=118)
    theme = """
        G4:.5 G4:.5 C5:1 E5:1 C5:1 | G5:1 E5:1 C5:1 -:1 | A5:1 F5:.5 A5:.5 G5:1 E5:1 | D5:2 G4:1 -:1 |
        G4:.5 G4:.5 C5:1 E5:1 C5:1 | A5:1 G5:1 E5:1 -:1 | F#5:1 D5:1 G5:1 B4:1 | C5:2 -:2"""
    tape.melody(horn, theme, 0.22, -0.1)
    tape.melody(music_box, "-:8 | -:4 | -:2 G5:.5 B5:.5 D6:1 | -:8 | -:4 | -:2 G5:.5 E5:.5 C6:1", 0.15, 0.45)
    tape.melody(marimba, """
        C5:.5 A4:.5 F4:.5 A4:.5 C5:1 -:1 | G4:.5 C5:.5 E5:.5 C5:.5 G5:1 -:1 | F5:.5 D5:.5 B4:.5 D5:.5 G5:1 -:1 | E5:.5 G5:.5 C6:.5 G5:.5 E5:1 -:1 |
        C5:.5 A4:.5 F4:.5 A4:.5 C5:1 F5:1 | E5:.5 C5:.5 G4:.5 C5:.5 E5:1 -:1 | F#5:.5 A5:.5 D5:1 B4:.5 D5:.5 G5:1 | C5:1 G4:1 C5:1 -:1""", 0.42, 0.15, start=32)
    for beat, length, notes, root in bars("C | C | F | G | C | Am | D G | C | F | C | G | C | F | C | D G | C", 4):
        for step in range(int(length)):
            if step % 2:
                for note in notes:
                    tape.add(beat + step, ukulele(pitch(note), 1, 0.75), 0.2, -0.4)
            else:
                tape.add(beat + step, bass(pitch(root + "2") * (1.5 if step else 1), tape.beat * 0.7), 0.26)
    for beat in range(64):
        tape.add(beat + 0.5, shaker(0.7, beat), 0.16, 0.5)
        if beat % 2 == 0:
            tape.add(beat, drum(), 0.2)
        else:
            tape.add(beat, wood_block(0.6), 0.1, -0.5)
    return tape.hall(1.1, 0.18)


ALL = {made.__name__: made for made in (
    path_music, chase_music, puzzle_music, book_music, town_music, park_music, machine_music, quiz_music, logo_jingle, ticket_fanfare, sparkle_loop,
    tracing_tone, tracing_shine, felt_pen)}
