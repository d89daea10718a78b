#!/usr/bin/env python3
"""No two types may have the same full name: the linker merges their functions without a word, and one of them gets
the other's. Relies on clang-format, which puts what stands in a namespace at the start of its line."""
import pathlib
import re
import sys

NAMESPACE = re.compile(r"(?:inline )?namespace ?([\w:]*) ?\{$")
TYPE = re.compile(r"(?:class|struct|union|enum(?: class)?) (?:alignas\(.*?\) )?([\w:]+)[^;=()]*(?:\{.*)?$")

files = [file for folder in ("engine", "platform", "game", "service", "tools", "tests")
         for ending in ("*.h", "*.cpp") for file in sorted(pathlib.Path(folder).rglob(ending))]
places = {}
for file in files:
    namespaces = []
    for number, line in enumerate(open(file), 1):
        if match := NAMESPACE.match(line):
            namespaces.append(match[1])
        elif line.startswith("} // namespace"):
            namespaces.pop()
        elif (match := TYPE.match(line)) and "" not in namespaces:  # a nameless namespace is the file's own
            places.setdefault("::".join([*namespaces, match[1]]), []).append(f"{file}:{number}")
twice = {name: where for name, where in places.items() if len(where) > 1}
for name, where in twice.items():
    print(f"{name} is the name of several types: {', '.join(where)}")
if len(places) < 100:
    print("hardly a type was found: this check no longer understands the code")
sys.exit(bool(twice) or len(places) < 100)
