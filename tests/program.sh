#!/usr/bin/env bash
# program.sh PROGRAM: the game as people start it, for the first time, once more, and with a slip of the pen.
set -eu
data=$(mktemp -d)
trap 'rm -r "$data"' EXIT
"$1" --headless --seconds 3 --data "$data" 2>"$data/log"
if [ -s "$data/log" ]; then
    cat "$data/log"
    exit 1
fi
"$1" --headless --seconds=0.5 --data="$data" --platform desktop --shot "$data/shot.png"
[ -s "$data/shot.png" ]
# A second copy keeps off the first one's files, and a signal ends the first one in good order.
for signal in HUP TERM; do
    rm "$data"/save.json*
    "$1" --headless --data "$data" &
    until [ -e "$data/save.json" ]; do sleep 0.1; done
    second=$("$1" --headless --seconds 1 --data "$data" 2>&1) && second=started
    kill -$signal $!
    wait $!
    grep -q "running already" <<<"$second"
done

for wrong in --headles headless "--seconds x" --screen=5 --platform --flag=new_gameplay --flag=crosswords=true --settings=none.xml; do
    # shellcheck disable=SC2086
    if "$1" --data "$data" $wrong 2>"$data/errors"; then
        echo "'$wrong' was taken for an option"
        exit 1
    fi
    grep -q "^Usage: " "$data/errors"
done
