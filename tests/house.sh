#!/usr/bin/env bash
# Rules of the house that no compiler checks.
cd "$(dirname "$(readlink -f "$0")")/.." || exit 1
faults=0

# Code includes its own floor and those below, never one above. The libraries in src/libs do not know each
# other, but for the two that stand on ad_common. The wings of the game have such an order too.
grep -rnoE '#include "[^"]+"' src --include='*.h' --include='*.cpp' | awk -F'[/":]' '
    function rank(list, ranks,    names, i) { split(list, names, " "); for (i in names) ranks[names[i]] = i + 0 }
    BEGIN {
        rank("runtime engine ql services libs game app", floor)
        rank("basics config events core common_ui screens kitchen debug", wing)
    }
    {
        split($0, line, "#include \""); split(line[2], included, "/"); from = $2; to = included[1]
        wrong = !(to in floor) || floor[to] > floor[from]
        if (from == "libs" && to == "libs" && $3 != included[2])
            wrong = !(included[2] == "ad_common" && $3 ~ /^ad_(system|network)$/)
        if (from == "game" && to == "game")
            wrong = !($3 in wing) || !(included[2] in wing) || wing[included[2]] > wing[$3]
        if (wrong) { print "wrong floor: " $0; faults++ }
    }
    END { if (!NR) print "no includes found"; exit !NR || faults > 0 }' || faults=1

# g++ 12 ends the coroutine too early when a condition waits and nothing else is kept in its frame: the answer
# goes into a variable first.
if grep -rnE '\b(if|while|for|switch) *\(([^()]|\([^()]*\))*co_await' src tests tools --include='*.h' --include='*.cpp'; then
    echo "co_await in a condition: put its answer into a variable"
    faults=1
fi

exit $faults
