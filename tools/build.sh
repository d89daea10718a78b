# Sourced by run and test: installs what is missing and builds, doing only what is needed.

# Two builds at once would write the same files, so the second waits for the lock on the checkout's folder. Some network
# disks know no such lock: there it goes ahead.
wait_for_turn() {
    local status=0
    flock --timeout 2 9 2>/dev/null || status=$?
    [ "$status" = 1 ] || return 0 # 1: the time is up
    echo "Waiting for another build of this folder to end"
    flock 9
}

install_packages() {
    local wanted missing
    wait_for_turn
    wanted=$(sed 's/#.*//' packages.txt)
    # Unknown packages make dpkg-query fail; those it lists as installed are fine.
    missing=$(comm -23 <(tr ' ' '\n' <<<"$wanted" | sed '/^$/d' | sort -u) \
        <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u))
    [ -z "$missing" ] && return
    echo "Installing: $(tr '\n' ' ' <<<"$missing")"
    local root=
    [ "$(id -u)" = 0 ] || root=sudo
    $root apt-get update -qq
    $root env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends $missing >/dev/null
} 9<.

# Who has no home that can be written, such as a container's guest, keeps the compiler's cache beside what is built.
find_cache() {
    local cache
    [ -z "${CCACHE_DIR:-}" ] || return 0 # chosen by a developer, who may only read it
    cache=$(ccache --get-config cache_dir 2>/dev/null) && mkdir -p "$cache" 2>/dev/null && [ -w "$cache" ] ||
        export CCACHE_DIR=$PWD/build/ccache
}

# build FOLDER TARGET [cmake options]
build() {
    local folder=$1 target=$2
    shift 2
    wait_for_turn
    find_cache
    [ -f "$folder/build.ninja" ] || cmake -G Ninja -S . -B "$folder" -DCMAKE_CXX_COMPILER=clang++-16 "$@" >/dev/null
    ninja -C "$folder" --quiet "$target"
} 9<.
