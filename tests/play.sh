#!/usr/bin/env bash
# ./play with a program of one line in the place of ours: in a folder as people name it, and after what befalls that.
set -eu
house=$(dirname "$(dirname "$(readlink -f "$0")")")
place=$(mktemp -d)
trap 'chmod -R u+w "$place"; rm -rf "$place"' EXIT
chmod 755 "$place"
mkdir -p "$place"/{conda,tools,"Anna's fun & games (copy)/tools"}
cd "$place/Anna's fun & games (copy)"
cp "$house/play" .
cp "$house"/tools/{build,setup,umask} tools
cat >CMakeLists.txt <<'END'
cmake_minimum_required(VERSION 3.22)
project(small LANGUAGES CXX)
option(ORVANTA_SANITIZE "" OFF)
set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} ccache)
add_executable(orvanta game.cpp)
END

write() {
    printf '#include <cstdio>\nint main() { puts("%s"); }\n' "$1" >game.cpp
    touch -d "$2" game.cpp
}
plays() {
    local said
    said=$("${@:2}" 2>"$place/errors") || true
    [[ $said = *"$1" ]] || { echo "'$*' printed '$said'"; cat "$place/errors"; exit 1; }
}

# For the first time, twice at once, by a link, with conda's tools in the way and without a cache for the compiler
write first now
ln -s "$PWD/play" "$place/play"
printf '#!/bin/sh\nexit 1\n' >"$place/conda/cmake"
chmod +x "$place/conda/cmake"
first=(env CDPATH="$place" PATH="$place/conda:$PATH" CXX=none CCACHE_DIR=/proc/none "$place/play")
plays first "${first[@]}" &
plays first "${first[@]}"
wait $! # for the other

# A build that still fits is kept, and brings what an archive has unpacked over the sources.
echo here >build/release/mark
touch ./-x
write second 2020-01-01
plays second ./play
[ -e build/release/mark ]

# After a power cut, with a clock that has fallen back, and in another folder
: >build/release/build.ninja
plays second ./play
find . -type f -exec touch -d '+400 days' {} +
plays second ./play
cp -a . "$place/moved"
cd "$place/moved"
write third now
chmod g+w .
(umask 022; plays third ./play)
mkdir -m 700 build/player
chmod -R g= build # as earlier versions could leave it
(umask 022; plays third ./play)
# Or others in the group would build all of it anew, or could not even play. What else lies there stays private.
[ "$(find build ! -perm -g+rw)" = build/player ]

# Whoever can only read the folder plays what is there.
chmod -R a-w .
reader=()
[ "$(id -u)" != 0 ] || reader=(setpriv --reuid 65534 --clear-groups)
write fourth now 2>/dev/null || true
plays third "${reader[@]}" ./play
