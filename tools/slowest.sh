#!/usr/bin/env bash
# slowest.sh BUILD_FOLDER...: what took longest to build, from ninja's own notes.
for folder in "$@"; do
    awk -v folder="$folder" 'NR > 1 && $4 ~ /\.o$/ { time[$4] = ($2 - $1) / 1000 }
        END { for (file in time) printf "%6.1f  %s/%s\n", time[file], folder, file }' "$folder/.ninja_log"
done | sort -rn | sed 's/CMakeFiles\/[^/]*\.dir\///'
