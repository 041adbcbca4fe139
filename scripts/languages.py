#!/usr/bin/env python3
"""Makes the four language tables from the text parts, or with --check tells whether they are up to date.

A part, res/data/lang/parts/*.txt, holds one text a line:
    id TAB English TAB simplified Chinese TAB traditional Chinese TAB Korean
"\\n" in a text is a line break; lines beginning with # are remarks. Every language needs the same placeholders; where
the order of words differs, number them: %2$s.
"""
import pathlib
import re
import sys

LANGUAGES = ["English", "Chinese", "Chinese_tw", "Korean"]
PLACEHOLDER = re.compile(r"%(?:(\d+)\$)?[-+0#]*\d*(?:\.\d+)?([sdiuxXfFgGeEc%])")


def placeholders(text):
    """What the text asks for, in the order of the arguments."""
    found, following = [], 1
    for position, letter in PLACEHOLDER.findall(text):
        if letter == "%":
            continue
        found.append((int(position) if position else following, letter))
        if not position:
            following += 1
    return sorted(set(found))


def read_parts(folder):
    texts, faults = {}, []
    for part in sorted(folder.glob("*.txt")):
        for number, line in enumerate(part.read_text(encoding="utf-8").splitlines(), 1):
            if not line.strip() or line.startswith("#"):
                continue
            where = f"{part.name}:{number}: "
            cells = line.split("\t")
            if len(cells) != 5 or not cells[0].isdigit() or not all(cell.strip() for cell in cells):
                faults.append(where + "needs an id and four texts, separated by single TABs")
                continue
            text_id = int(cells[0])
            if text_id in texts:
                faults.append(where + f"text {text_id} stands in {texts[text_id][0]} already")
                continue
            wanted = placeholders(cells[1])
            for language, text in zip(LANGUAGES, cells[1:]):
                if placeholders(text) != wanted:
                    faults.append(where + f"placeholders differ between English and {language}")
            texts[text_id] = (f"{part.name}:{number}", cells[1:])
    return texts, faults


def table(texts, column, language):
    lines = [f"Texts: {language}", "made by scripts/languages.py from parts/", "id\tstr", "int\tstring"]
    lines += [f"{text_id}\t{texts[text_id][1][column]}".replace("\\n", "\n") for text_id in sorted(texts)]
    return ("\r\n".join(lines) + "\r\n").encode("utf-8")


def main():
    folder = pathlib.Path(__file__).resolve().parent.parent / "res/data/lang"
    texts, faults = read_parts(folder / "parts")
    for column, language in enumerate(LANGUAGES):
        path, made = folder / f"{language}.tab", table(texts, column, language)
        if path.exists() and path.read_bytes() == made:
            continue
        if "--check" in sys.argv:
            faults.append(f"{path.name} is not up to date: run scripts/languages.py")
        else:
            path.write_bytes(made)
    for fault in faults:
        print(fault, file=sys.stderr)
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
