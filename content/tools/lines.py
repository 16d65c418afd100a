"""What the narrator has to say."""

import json
import re
import sys
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent
VOICES = CONTENT / "voices"
MISSING = CONTENT.parent / "build/content/missing-voices.tsv"


def read_titles():
    """The text that each of the narrator's recordings carries -> its file name."""
    titles = {}
    for path in sorted(VOICES.glob("*.ogg")):
        head = path.read_bytes()[:8192]
        at = head.find(b"title=")
        length = int.from_bytes(head[at - 4 : at], "little")
        titles.setdefault(head[at + 6 : at + length].decode(), path.stem)
    return titles


def read_lines():
    """File name -> (its text, how the voice has to read it: the same, unless an entry has "say").

    The builder finds recordings by their text. What it misses, it lists in the pack; the rest is there already.
    """
    if not MISSING.exists():
        sys.exit("The builder knows what is missing: run dotnet run --project content first.")
    spelt = {line["text"]: line["say"] for file in VOICES.glob("*.json") for line in json.loads(file.read_text()) if "say" in line}
    lines = {name: (text, spelt.get(text, text)) for text, name in read_titles().items()}
    for speaker, text in (row.split("\t") for row in MISSING.read_text().splitlines()):
        if speaker == "narrator":
            name = re.sub("[^a-z0-9]+", "-", text.lower().replace("'", "")).strip("-")
            while name in lines:
                name += "-2"
            lines[name] = text, spelt.get(text, text)
    return lines
