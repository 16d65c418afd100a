"""Reads a song's text file. README.md says how one is written."""

import re
from dataclasses import dataclass, field

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
KINDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "sus": (0, 5, 7), "dim": (0, 3, 6)}


def half_tone(letter, sign):
    return STEPS[letter] + {"#": 1, "b": -1, "": 0}[sign]


def read_notes(text):
    """(beat, beats, pitch) of notes like "F#4:1.5"; the pitch is None for "x:1", which has none. "-:1" is a rest."""
    found, beat = [], 0.0
    for name, beats in re.findall(r"(\S+):([\d.]+)", text):
        if name != "-":
            letter = re.fullmatch(r"([A-G])([#b]?)(\d)", name)
            found.append((beat, float(beats), letter and half_tone(*letter.groups()[:2]) + 12 * int(letter[3]) + 12))
        beat += float(beats)
    return found


def read_chords(text, bar):
    """(beat, beats, root, half tones above it) of chords like "C | F G7"."""
    found = []
    for number, names in enumerate(text.split("|")):
        names = names.split()
        for place, name in enumerate(names):
            letter, sign, kind = re.fullmatch(r"([A-G])([#b]?)(\w*)", name).groups()
            found.append((bar * (number + place / len(names)), bar / len(names), half_tone(letter, sign) % 12, KINDS[kind]))
    return found


@dataclass
class Line:
    chords: list
    tune: list = field(default_factory=list)
    words: dict = field(default_factory=dict)  # verse number (0: every time) -> text
    parts: list = field(default_factory=list)  # (player, notes) written out for this line


@dataclass
class Section:
    by: str = ""
    lines: list = field(default_factory=list)
    patterns: dict = field(default_factory=dict)
    tempo: float = 0


class Song:
    def __init__(self, text):
        head, *blocks = re.split(r"\n\s*\n", re.sub(r"(?m)(^|\s)#.*", "", text).strip())
        self.title, *settings = head.split("\n")
        self.patterns, self.sections, self.swing, self.rests_at_commas, order = {}, {}, 0.0, False, None
        for key, value in (setting.split(None, 1) for setting in settings):
            if key == "tempo":
                self.tempo = float(value)
            elif key == "metre":
                self.bar = int(value.split("/")[0])
                self.swing = 0.13 if "swing" in value else 0.0
            elif key == "commas":
                self.rests_at_commas = value == "rest"
            elif key == "order":
                order = [part.strip() for part in value.split(",")]
            else:
                self.patterns[key] = value.replace(" ", "")
        for block in blocks:
            rows = block.split("\n")
            if not rows[0].startswith(" "):
                name, _, by = rows.pop(0).partition(" by ")
                section = self.sections[name.strip()] = Section(by, patterns=dict(self.patterns), tempo=self.tempo)
            self.read_line(section, [row.split(None, 1) for row in rows])
        verses = max(number for section in self.sections.values() for line in section.lines for number in line.words)
        self.order = order or ["intro", *(part for n in range(verses) for part in (f"verse {n + 1}", "refrain")), "end"]

    def read_line(self, section, rows):
        line = None
        for key, value in rows:
            if key == "tempo":
                section.tempo = float(value)
            elif key == "chords":
                line = Line(read_chords(value, self.bar))
                section.lines.append(line)
            elif key == "tune":
                line.tune = read_notes(value)
            elif key == "words" or key.isdigit():
                line.words[int(key) if key.isdigit() else 0] = value
            elif ":" in value:
                line.parts.append((key, read_notes(value)))
            else:
                section.patterns[key] = value.replace(" ", "")

    def played(self):
        """(start in seconds, seconds of a beat, section, line, words) of every line, in order, and the end of the last."""
        now, found = 0.0, []
        for part in self.order:
            name, _, number = part.rpartition(" ")
            section = self.sections[name if number.isdigit() else part]
            beat = 60 / section.tempo
            for line in section.lines:
                found.append((now, beat, section, line, line.words.get(int(number) if number.isdigit() else 0, line.words.get(0))))
                now += beat * sum(beats for _, beats, _, _ in line.chords)
        return found, now


def remarks(song, table):
    """What a recording tells of itself: its lines and when each word begins, as all voices do; the beats to dance to, and who sings."""
    rows = [row.split("\t") for row in table]
    beats = []
    for start, beat, _, line, _ in song.played()[0]:
        step = 3 if song.bar == 6 else 1
        count = round(sum(length for _, length, _, _ in line.chords))
        beats += [start + beat * at for at in range(0, count, step)]
    return {
        "title": " / ".join(text for _, _, kind, text in rows if kind == "line"),
        "moments": " ".join(f"{float(start):.2f}" for start, _, kind, _ in rows if kind == "word"),
        "beats": " ".join(f"{beat:.2f}" for beat in beats),
        "artist": " ".join(dict.fromkeys(name for section in song.sections.values() for name in section.by.split())),
    }


def fit(words, tune):
    """Gives each syllable its notes: (singer or "", word, last syllable of it, [(beat, beats, pitch)])."""
    notes, sung, singer = iter(tune), [], ""
    for word in words.split():
        if re.fullmatch(r"[A-Z]\w+:", word):
            singer = word[:-1].replace("Narrator", "")
        elif re.search(r"[A-Za-z]", word):
            parts = word.split("-")
            for number, part in enumerate(parts):
                if part == "_":
                    hold(sung[-1][-1], next(notes))
                else:
                    sung.append((singer, as_read(word), number + 1 == len(parts), [next(notes)]))
        elif word == "_":
            hold(sung[-1][-1], next(notes))
    if next(notes, None):
        raise ValueError(f"More notes than syllables: {words}")
    return sung


def hold(notes, more):
    """The syllable goes on through one more note."""
    start, beats, pitch = notes[-1]
    if pitch == more[2]:
        notes[-1] = (start, beats + more[1], pitch)
    else:
        notes.append(more)


def as_read(words):
    """The words without what only a singer needs."""
    return re.sub(r" _|-_|-|\b[A-Z]\w+: ", "", words)
