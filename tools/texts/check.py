#!/usr/bin/env python3
"""Checks the game's texts: each row has one in every language, and none was left in English.

Usage: check.py [FOLDER]    (default: resources/texts)

Prints every error as FILE:LINE: what is wrong, and fails if there is one.
"""
import pathlib
import re
import sys
import unicodedata

# Dialogs tell their buttons apart by what is written on them.
ANSWERS = [
    ("ID_YES", "ID_NO"),
    ("ID_OK", "ID_COLLECT"),
    ("ID_AGREE", "ID_DECLINE"),
    ("ID_ACCEPT", "ID_DECLINE"),
    ("ID_CONTINUE", "ID_LEAVE"),
    ("ID_UPDATE", "ID_NOT_NOW"),
    ("ID_UPDATE_NOW", "ID_LATER"),
]
# The only texts that choose where their line breaks.
BROKEN_LINES = {"ID_NO_CHARGE", "ID_DEL_TEXT1", "ID_DEL_TEXT2", "ID_QUIT_TEXT"}
# Shown as it stands, never filled in.
LITERAL_BRACES = {"ID_REMOVE_ADS"}

# Words behind a number. They, and texts with a {0}, may have forms for different numbers: "день|дня|дней", see
# game/text/counted_words.h.
COUNTED = {"ID_DAYS", "ID_YEARS"}
FORMS = {"RU": 3, "CS": 3, "AR": 3} | dict.fromkeys(["EN", "FR", "DE", "IT", "ES", "PT", "NL", "DA", "SV", "NO", "FI"], 2)
# How languages.txt writes 1234.5, 20 percent and 4.99 dollars.
NUMBER, PERCENT, PRICE = r"1[.,' ]?234[.,]5", r"20 ?%|% ?20", r"\$ ?4[.,]99|4[.,]99 ?\$"

PLACEHOLDER = re.compile(r"\{[01]\}")
# Arabic letters that are already joined, and marks that turn the direction: drawing sees to both.
SHAPED = re.compile("[\ufb50-\ufdff\ufe70-\ufefc\u200e\u200f\u202a-\u202e\u2066-\u2069]")

errors = []


def report(path, line, message):
    errors.append(f"{path}:{line}: {message}")


def content_lines(path):
    """Yield number and text of the lines that are neither blank nor a comment."""
    for number, line in enumerate(path.read_text(encoding="utf-8").split("\n"), 1):
        if line.strip() and not line.startswith("#"):
            yield number, line


def read_rows(path):
    """Map each row's name to its place in the table."""
    rows = {}
    for number, name in content_lines(path):
        if not re.fullmatch(r"[A-Za-z]\w*", name, re.ASCII):
            report(path, number, f"'{name}' can't be the name of a row")
        elif name in rows:
            report(path, number, f"{name} is listed twice")
        rows.setdefault(name, len(rows))
    return rows


def read_languages(path):
    """List the language codes in the order of the table's columns."""
    codes = []
    for number, line in content_lines(path):
        fields = line.split(" | ")
        if len(fields) != 8 or not all(field and field == field.strip() for field in fields):
            report(path, number, "expected: index | code | name in English | own name | system name | number | percent | price")
        elif fields[0] != str(len(codes)):
            report(path, number, f"index {fields[0]} should be {len(codes)}")
        elif fields[1] in codes:
            report(path, number, f"{fields[1]} is listed twice")
        else:
            codes.append(fields[1])
            for field, form in zip(fields[5:], (NUMBER, PERCENT, PRICE)):
                if not re.fullmatch(form, field):
                    report(path, number, f"'{field}' should be written like those of the other languages")
    return codes


def read_texts(path, rows):
    """Map row names to (line number, text)."""
    texts = {}
    last = -1
    for number, line in content_lines(path):
        name, separator, text = line.partition(" = ")
        if not separator or not text or text != text.strip():
            report(path, number, "expected: ROW = text, without blanks around the text")
        elif name not in rows:
            report(path, number, f"there is no row {name}")
        elif name.startswith("HEADER_"):
            report(path, number, f"{name} comes from languages.txt")
        elif name in texts:
            report(path, number, f"{name} has a text already, in line {texts[name][0]}")
        else:
            if rows[name] < last:
                report(path, number, f"{name} is out of order")
            last = rows[name]
            texts[name] = number, text
    return texts


def check_text(code, name, text, english):
    """Yield what is wrong with one text."""
    forms = text.split("|")
    if len(forms) > 1 and ("{0}" not in english and name not in COUNTED or len(forms) != FORMS.get(code)):
        yield "has a wrong number of forms"
    if re.search(r"\} %", text):
        yield "needs a no-break space between the number and its %"
    if any(unicodedata.category(letter) == "Cc" for letter in text):
        yield "holds a control character"
    if SHAPED.search(text):
        yield "holds joined Arabic letters or direction marks; write ordinary letters in reading order"
    if text != unicodedata.normalize("NFC", text):
        yield "holds letters with separate accents"
    if "<" in (text.replace("<br>", "") if name in BROKEN_LINES else text):
        yield "holds a tag"
    if name in LITERAL_BRACES:
        return
    if re.search(r"[{}]", PLACEHOLDER.sub("", text)):
        yield "has a brace that is no {0} or {1}"
    if any(set(PLACEHOLDER.findall(form)) != set(PLACEHOLDER.findall(english)) for form in forms):
        yield f"needs the same placeholders as the English '{english}'"


def plain(text):
    """A text that differs from the English in nothing but this is English, too."""
    return text.casefold().strip(" .!?")


def check_answers(path, texts, english):
    for pair in ANSWERS:
        labels = [texts.get(name) or english.get(name, (0, name)) for name in pair]
        if labels[0][1].casefold() == labels[1][1].casefold():
            report(path, max(label[0] for label in labels), f"{pair[0]} and {pair[1]} must differ")


def read_same(path):
    """Map texts that may stay as they are in English to the languages that say so."""
    return {text: languages.split() for text, _, languages in
            (line.partition(" = ") for _, line in content_lines(path))}


def check_settings(folder, rows):
    """Reminders and offers name their rows in files that no compiler reads."""
    for path in sorted(folder.glob("*.json")):
        for number, line in enumerate(path.read_text(encoding="utf-8").split("\n"), 1):
            for name in re.findall(r'"(ID_\w+)"|"(?:title|message)": "([^"]*)"', line):
                if max(name) not in rows:
                    report(path, number, f"there is no row {max(name)}")


def main(folder):
    rows = read_rows(folder / "rows.txt")
    codes = read_languages(folder / "languages.txt")
    wanted = {name for name in rows if not name.startswith("HEADER_")}
    english = read_texts(folder / "en.txt", rows)
    for name in sorted(wanted - english.keys(), key=rows.get):
        report(folder / "en.txt", 1, f"{name} has no text")

    same = read_same(pathlib.Path(__file__).with_name("same_as_english.txt"))
    missing = {}
    for code in codes:
        path = folder / f"{code.lower()}.txt"
        if not path.exists():
            report(path, 1, f"the texts of {code} are missing")
            continue
        texts = english if code == "EN" else read_texts(path, rows)
        for name, (number, text) in texts.items():
            for problem in check_text(code, name, text, english.get(name, (0, text))[1]):
                report(path, number, f"{name} {problem}")
            is_same = code != "EN" and plain(text) == plain(english.get(name, (0, ""))[1]) and re.search(r"[^\W\d]", PLACEHOLDER.sub("", text))
            if is_same and not {code, "*"} & set(same.get(text, [])):
                report(path, number, f"{name} is still English; if that is right, add it to tools/texts/same_as_english.txt")
        check_answers(path, texts, english)
        for name in wanted - texts.keys() if code != "EN" else ():
            missing.setdefault(name, []).append(code)
    for name in sorted(missing, key=rows.get):
        report(folder / "rows.txt", rows[name] + 1, f"{name} has no text in {' '.join(missing[name])}")
    check_settings(folder.parent / "settings", rows)

    known = {"rows", "languages", *(code.lower() for code in codes)}
    for path in sorted(folder.glob("*.txt")):
        if path.stem not in known:
            report(path, 1, "no language has this code")

    print("\n".join(errors), end="\n" if errors else "", file=sys.stderr)
    print(f"{len(rows)} rows, {len(codes)} languages")
    return 1 if errors else 0


if __name__ == "__main__":
    sys.exit(main(pathlib.Path(sys.argv[1] if len(sys.argv) > 1 else "resources/texts")))
