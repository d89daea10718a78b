#!/usr/bin/env bash
# together.sh COMPILER ARGUMENTS...: compiles a file that only includes others. Where these don't go together, as two of
# them have a name in common or one has a mistake, each is compiled by itself, and what comes of them is joined.
set -uo pipefail
messages=$("$@" 2>&1) && { printf '%s' "$messages" >&2; exit; }
arguments=("$@")
for ((i = 0; i + 1 < $#; i++)); do
    case ${arguments[i]} in
    -o) object=$((i + 1)) ;;
    -c) source=$((i + 1)) ;;
    -MF) notes=$((i + 1)) ;;
    esac
done
if [[ ${arguments[source]} != */together/* ]]; then
    printf '%s\n' "$messages" >&2
    exit 1
fi
whole=${arguments[object]} list=${arguments[notes]} parts=()
trap 'rm -f "$whole".[0-9]*' EXIT
for file in $(sed -n 's/^#include "\(.*\)"/\1/p' "${arguments[source]}"); do
    part=$whole.${#parts[@]}
    arguments[object]=$part arguments[source]=${0%/tools/*}/$file arguments[notes]=$part.d
    "${arguments[@]}" || exit 1
    parts+=("$part")
done
cat "${parts[@]/%/.d}" >"$list"
echo "Compiled each by itself: $(grep -m1 'error:' <<<"$messages")" >&2
ld.lld-16 -r -o "$whole" "${parts[@]}"
