#!/usr/bin/env bash
# pack.sh PACK: a slip in a config is told by file and line, and leaves what is served as it was.
set -eu
folder=$(mktemp -d)
trap 'rm -r "$folder"' EXIT
mkdir -p "$folder"/content/{app/Configs/Main,bundles/room} "$folder/out/cdn"
touch "$folder/out/cdn/served"
printf '<root>\n<sound>\n</root>\n' >"$folder/content/app/Configs/Main/SoundConfig.xml"
if "$1" "$folder/content" "$folder/out" 1.0.0.0 2>"$folder/errors"; then
    echo "broken XML was packed"
    exit 1
fi
grep -q "SoundConfig.xml: .*line 3" "$folder/errors"
[ -e "$folder/out/cdn/served" ]
