#!/usr/bin/env python3
"""Shows what a language lacks, and takes its translations.

    translate.py DE > new.txt     the rows without a German text, with the English ones and what is said about them
    translate.py DE new.txt       puts the texts of that file into the game; a row that has one gets the new one

glossary/ tells how a language speaks. Afterwards check.py and `orbrush-driver --check-texts` tell what is wrong.
"""
import pathlib
import sys

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "resources/texts"


def read_texts(path):
    """Map each row to its text and the comments above it."""
    texts, comments = {}, []
    for line in path.read_text(encoding="utf-8").splitlines():
        name, separator, text = line.partition(" = ")
        if separator and not line.startswith("#"):
            texts[name] = text, comments
            comments = []
        else:
            comments.append(line)
    return texts


def lines_of(texts, rows):
    for name in sorted(texts, key=rows.index):
        text, comments = texts[name]
        yield from comments
        yield f"{name} = {text}"


def main(code, source=None):
    rows = (FOLDER / "rows.txt").read_text(encoding="utf-8").splitlines()
    target = FOLDER / f"{code.lower()}.txt"
    if not target.exists():
        sys.exit(f"There is no language {code}.\n\n{__doc__}")
    texts = read_texts(target)
    if source is None:
        english = read_texts(FOLDER / "en.txt")
        missing = {name: text for name, text in english.items() if name not in texts}
        print("\n".join(lines_of(missing, rows)))
        return 0

    new = read_texts(pathlib.Path(source))
    unknown = [name for name in new if name not in rows]
    if unknown:
        sys.exit(f"{source}: there is no row {' '.join(unknown)}. Nothing was changed.")
    for name, (text, _) in new.items():
        texts[name] = text.strip(), texts.get(name, ("", []))[1]
    target.write_text("\n".join(lines_of(texts, rows)) + "\n", encoding="utf-8")
    print(f"{target}: {len(new)} texts taken")
    return 0


if __name__ == "__main__":
    if len(sys.argv) not in (2, 3):
        sys.exit(__doc__)
    sys.exit(main(*sys.argv[1:]))
