"""What the narrator has to say."""

import json
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent
VOICES = CONTENT / "voices"


def read_lines():
    """File name -> (its text, how the voice has to read it: the same, unless an entry has "say")."""
    lines = {}
    for word in json.loads((CONTENT / "words/words.json").read_text()):
        lines[f"voice_word_{word['id']}"] = word["word"], word.get("say", word["word"])
        lines[f"voice_sentence_{word['id']}"] = word["sentence"], word["sentence"]
    for file in sorted(VOICES.glob("*.json")):
        for line in json.loads(file.read_text()):
            lines[f"voice_{line['id']}"] = line["text"], line.get("say", line["text"])
    return lines
