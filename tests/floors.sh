#!/usr/bin/env bash
# The house stands on floors: code includes its own floor and those below, never one above. The libraries in
# src/libs do not know each other, but for the two that stand on ad_common.
cd "$(dirname "$0")/.." || exit 1
grep -rnoE '#include "[^"]+"' src --include='*.h' --include='*.cpp' | awk -F'[/":]' '
    BEGIN { split("runtime engine ql services libs game app", names, " "); for (i in names) floor[names[i]] = i }
    {
        split($0, line, "#include \""); split(line[2], included, "/"); from = $2; to = included[1]
        wrong = !(to in floor) || floor[to] > floor[from]
        if (from == "libs" && to == "libs" && $3 != included[2])
            wrong = !(included[2] == "ad_common" && $3 ~ /^ad_(system|network)$/)
        if (wrong) { print; faults++ }
    }
    END { if (!NR) { print "no includes found"; exit 1 }; exit faults > 0 }'
