#!/usr/bin/env bash
# Starts the game twice. The second one only says that the first one runs, and goes when it is told to, with the
# program that shows its text. The first one leaves no ended program of its own behind.
set -uo pipefail
cd "$(dirname "$0")/.."

home=$(mktemp -d)
export XDG_DATA_HOME=$home XDG_CONFIG_HOME=$home SDL_AUDIODRIVER=dummy
coproc display { exec Xvfb -displayfd 1 -screen 0 900x1400x24 2>/dev/null; }
display_id=$display_PID first= second=
trap 'kill $first $second $display_id 2>/dev/null; wait; rm -rf "$home"' EXIT
read -r number <&"${display[0]}"
export DISPLAY=:$number
unset WAYLAND_DISPLAY

fail() {
    echo "$1"
    exit 1
}
children() { ps -o pid=,stat=,comm= --ppid "$1"; }
wait_for() { # wait_for SECONDS COMMAND...
    local end=$((SECONDS + $1))
    shift
    until "$@"; do
        [ "$SECONDS" -lt "$end" ] || return 1
        sleep 0.1
    done
}
has_service() { children "$first" | grep -q orbrush-service; }
has_text() { [ -n "$(children "$second")" ]; }
is_gone() { ! kill -0 "$1" 2>/dev/null; }
has_no_dead() { ! children "$first" | grep -q defunct; }

build/orbrush >/dev/null 2>&1 &
first=$!
wait_for 30 has_service || fail "the game doesn't start"
build/orbrush >/dev/null 2>&1 &
second=$!
wait_for 30 has_text || fail "the second game says nothing"
text=$(children "$second" | awk '{ print $1; exit }')
sleep 0.5 # until the text is seen
kill -TERM "$second"
wait_for 5 is_gone "$second" || fail "the second game stays"
wait_for 5 is_gone "$text" || fail "the second game's text stays"
sleep 3 # in which the game has started the program for its reminders
wait_for 10 has_no_dead || fail "the game has dead children: $(children "$first")"
