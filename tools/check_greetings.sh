#!/usr/bin/env bash
# Each feature greets on the map at steps of its own. Two at the same one would stand in each other's way, also in the
# tests of both.
cd "$(dirname "$0")/.."
grep -roE 'ShowAdPopup::Ask\(MapStep::\w+' game | sed -E 's|/[^/]*\.cpp:.*::| |' | sort -u |
    awk '{
        if ($2 in owner) {
            print $1 ": " owner[$2] " greets at MapStep::" $2 " already: add a line to game/map/map_step.h"; failed = 1
        }
        owner[$2] = $1
    }
    END { exit failed }'
