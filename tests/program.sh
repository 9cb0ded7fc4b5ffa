#!/usr/bin/env bash
# program.sh PROGRAM QA_PROGRAM: the game as people start it, for the first time, once more, and with a slip of
# the pen; then as testers do.
set -eu
data=$(mktemp -d)
trap 'jobs -rp | xargs -r kill -KILL; wait; rm -r "$data"' EXIT
# Neither your own settings count here, nor the servers that the game may ship with by now.
export XDG_CONFIG_HOME="$data/config"
mkdir -p "$XDG_CONFIG_HOME/orvanta"
servers=$(grep -oE '\w+="http' content/app/Settings.xml | sed 's/http/"/' | sort -u)
echo "<settings $servers/>" >"$XDG_CONFIG_HOME/orvanta/settings.xml"
"$1" --headless --seconds 3 --data "$data" 2>"$data/log"
if [ -s "$data/log" ]; then
    cat "$data/log"
    exit 1
fi
"$1" --headless --seconds=0.5 --data="$data" --platform desktop --shot "$data/shot.png"
[ -s "$data/shot.png" ]
# The player's files hold logins, and only the player's own copy of the game keeps them from another. The picture of
# a first frame has that frame's saves beside it.
[ -z "$(find "$data/save.json" "$data/preferences" -perm /077)" ]
"$1" --headless --seconds 0 --data "$data/first" --shot "$data/first.png"
[ -z "$(find "$data/first" -type f -perm /077)" ]
flock "$data" "$1" --headless --seconds 1 --data "$data"
# A session file has the player's own time, from its first line to its last.
mkdir "$data/logged"
printf 'EnableFileLogging\tint\t1\nend' >"$data/logged/preferences"
TZ=UTC-12 "$1" --headless --seconds 1 --data "$data/logged"
mapfile -t times < <(grep -ohE '[0-9/]{10} [0-9:]{8}' "$data"/logged/ZV_Log_*.log)
[ $(($(date -ud "${times[1]}" +%s) - $(date -ud "${times[0]}" +%s))) -lt 3600 ]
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

# A save that is there and cannot be read ends the start, and everything stays as it is.
refuses() {
    local before why
    before=$(ls -lAR --time-style=full-iso "$data")
    why=$("${@:2}" 2>&1) && why=started
    [ "$why" = "Cannot read '$data/save.json': $1" ]
    [ "$before" = "$(ls -lAR --time-style=full-iso "$data")" ]
}
start=("$1" --headless --seconds 1 --data "$data")
# A caller such as ctest may hand down files of its own, which count too.
refuses "Too many open files" bash -c 'exec 3>&- 4>&- 5>&- 6>&- 7>&-; ulimit -n 4; exec "$@"' limited "${start[@]}"
mkdir "$data/kept"
mv "$data/save.json" "$data/kept"
mkdir "$data/save.json"
refuses "Is a directory" "${start[@]}"
rmdir "$data/save.json"

# A sound server that hangs holds nothing up: the game is there before the system's libraries give up, which ends
# this server. It can be heard as soon as there is another way.
printf 'drivers = pulse,wave\n[wave]\nfile = %s\n' "$data/heard" >"$data/sound"
perl -MIO::Socket::UNIX -e '() = readline(IO::Socket::UNIX->new(Local => shift, Listen => 9)->accept)' "$data/server" &
server=$!
until [ -e "$data/server" ]; do sleep 0.1; done
window=(env ALSOFT_CONF="$data/sound" PULSE_SERVER="unix:$data/server" SDL_VIDEODRIVER=offscreen "$1" --data)
"${window[@]}" "$data/window" &
until [ -e "$data/window/save.json" ]; do sleep 0.1; done
"${window[@]}" "$data/brief" --seconds 0 # ends meanwhile: on Debian 13, exit() would crash or hang
kill $server
until [ -s "$data/heard" ]; do sleep 0.1; done
kill $!
wait $!

for wrong in --headles headless "--seconds x" --screen=5 --platform --flag=new_gameplay --flag=crosswords=true --settings=none.xml --qa; do
    # shellcheck disable=SC2086
    if "$1" --data "$data" $wrong 2>"$data/errors"; then
        echo "'$wrong' was taken for an option"
        exit 1
    fi
    grep -q "^Usage: " "$data/errors"
done

mkdir -p -m 755 "$data/home/orvanta-qa"  # as earlier versions left it
XDG_DATA_HOME="$data/home" "$2" --headless --seconds 3 2>"$data/log"
if [ -s "$data/log" ]; then
    cat "$data/log"
    exit 1
fi
[ -s "$data/home/orvanta-qa/save.json" ]
[ -z "$(find "$data/home/orvanta-qa" -perm /077)" ]
if [ -e "$data/home/orvanta" ]; then
    echo "testers play with the player's own save"
    exit 1
fi

# In the program itself, or in a library that it loads
holds_cheats() {
    ldd "$1" | sed -nE 's/.* => (.*) \(0x.*/\1/p' | xargs -d '\n' grep -qa CheatsRoot "$1"
}
holds_cheats "$2"
if holds_cheats "$1"; then
    echo "the players' program holds the testers' menus"
    exit 1
fi
