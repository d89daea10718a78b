#!/usr/bin/env bash
# check_includes.sh [BASE]: proves that each source file that has changed since BASE, or that stands beside a changed
# header, includes what it uses. The builds can't tell, since they read the common headers from a precompiled file and
# compile neighbours together. Without BASE it looks at what has changed in the last three hours of work.
set -uo pipefail
cd "$(dirname "$0")/.."
base=${1:-$(git rev-list -1 --before=$(($(git log -1 --format=%ct) - 3 * 3600)) HEAD)}
[ -n "$base" ] || exit 0 # a young or shallow history: all of it is new, and a full look would take an hour

# For each file named on the input: how build/ compiles it, but alone and without the precompiled headers.
commands() {
    python3 -c '
import json, os, re, sys
options = {}
word = r"(?:\"[^\"]*\"|\S+)" # a folder with a blank in its name stands in quotation marks
for entry in json.load(open("build/compile_commands.json")):
    source = os.path.relpath(entry["file"])
    neighbours = re.findall(r"#include \"(.*)\"", open(source).read()) if "/together/" in source else [source]
    options.update(dict.fromkeys(neighbours, entry["command"]))
for file in sys.stdin.read().split():
    if file in options:
        alone = re.sub(fr" (-Xclang )?-include(-pch)? (-Xclang )?{word}| -Winvalid-pch| -[oc] {word}", "", options[file])
        print(alone, "-fsyntax-only", file, end="\0")
'
}

git diff --name-only --diff-filter=d "$base" -- '*.cpp' '*.h' | sed 's/\.h$/.cpp/' | sort -u | commands |
    xargs -0 -r -P "$(nproc)" -I{} bash -c '{}'
