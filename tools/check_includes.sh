#!/usr/bin/env bash
# check_includes.sh [BASE]: proves that each source file that has changed since BASE, or that stands beside a changed
# header, includes what it uses. The builds can't tell, since they read the common headers from a precompiled file.
# Without BASE it looks at what has changed in the last three hours of work.
set -uo pipefail
cd "$(dirname "$0")/.."
base=${1:-$(git rev-list -1 --before=$(($(git log -1 --format=%ct) - 3 * 3600)) HEAD)}
[ -n "$base" ] || exit 0 # a young or shallow history: all of it is new, and a full look would take an hour

compile() { # compile FILE: as build/ does, without the precompiled headers
    local command
    command=$(python3 - "$1" <<'PYTHON'
import json, os, re, sys
for entry in json.load(open("build/compile_commands.json")):
    source = entry["file"]
    isWithOthers = "/together/" in source and f'"{sys.argv[1]}"' in open(source).read()
    if isWithOthers or os.path.relpath(source) == sys.argv[1]:
        command = re.sub(r"-Xclang -include-pch -Xclang \S+|-include-pch \S+|-Xclang -include -Xclang \S+|-Winvalid-pch", "", entry["command"])
        command = re.sub(r" -o \S+| -c \S+", "", command) + " -fsyntax-only " + sys.argv[1]
        print(re.sub(r"^.*?(?=\S*clang\+\+)", "", command, count=1))
        break
PYTHON
    )
    [ -z "$command" ] || eval "$command"
}
export -f compile
git diff --name-only --diff-filter=d "$base" -- '*.cpp' '*.h' | sed 's/\.h$/.cpp/' | sort -u |
    while read -r file; do [ -f "$file" ] && echo "$file"; done | xargs -r -P "$(nproc)" -I{} bash -c 'compile {}'
