#!/usr/bin/env bash
# Starts the game twice, on a display without any fonts. The second one only says that the first one runs, in letters
# that the player can read, and goes when it is told to. The first one leaves no ended program of its own behind, and
# goes on although nobody reads what it says.
set -uo pipefail
cd "$(dirname "$0")/.."

home=$(mktemp -d)
export XDG_DATA_HOME=$home XDG_CONFIG_HOME=$home SDL_AUDIODRIVER=dummy
coproc display { exec Xvfb -displayfd 1 -screen 0 900x1400x24 -fp built-ins -fbdir "$home" 2>/dev/null; }
display_id=$display_PID first= second=
trap 'kill $first $second $display_id 2>/dev/null; wait; rm -rf "$home"' EXIT
read -r number <&"${display[0]}"
export DISPLAY=:$number
# By a desktop's bus the second would only call the first to the front.
unset WAYLAND_DISPLAY DBUS_SESSION_BUS_ADDRESS XDG_RUNTIME_DIR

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
# Dark brown letters are all that stands on the light card in the middle. The display's picture is an XWD file: a header
# of big-endian numbers, the colours, then the pixels, blue first.
has_text() {
    python3 - "$home/Xvfb_screen0" <<'END'
import struct, sys
picture = open(sys.argv[1], "rb").read()
header, width, height, line, colours = (struct.unpack_from(">I", picture, 4 * i)[0] for i in (0, 4, 5, 12, 19))
rows = [header + colours * 12 + y * line for y in range(height // 3, height // 2)]
middle = b"".join(picture[row + line // 4:row + line * 3 // 4] for row in rows)
letters = sum(middle[i] < 64 and middle[i + 1] < 100 for i in range(0, len(middle), 4))
sys.exit(letters < 1000)
END
}
is_gone() { ! kill -0 "$1" 2>/dev/null; }
has_no_dead() { ! children "$first" | grep -q defunct; }

mkdir "$home/orbrush"
echo "no JSON" >"$home/orbrush/remote_config.json" # which it warns of
build/orbrush > >(:) 2>&1 &
first=$!
wait_for 30 has_service || fail "the game doesn't start"
build/orbrush >/dev/null 2>&1 &
second=$!
wait_for 30 has_text || fail "the second game says nothing"
kill -TERM "$second" || fail "the second game doesn't wait to be closed"
wait_for 5 is_gone "$second" || fail "the second game stays"
sleep 3 # in which the game has started the program for its reminders
wait_for 10 has_no_dead || fail "the game has dead children: $(children "$first")"
is_gone "$first" && fail "the game ends when nobody reads what it says"
exit 0
