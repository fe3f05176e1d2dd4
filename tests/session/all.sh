#!/bin/bash
# Plays sessions without a window, several at a time, and prints the output of each that fails.
#     tests/session/all.sh build/release/play [SCRIPT...]
# MORE holds further arguments for the game: "--before views,kept" plays as on a slow device.
export PLAY=$1
shift
(($#)) || set -- tests/session/*.txt
mkdir -p build/session

# Refuses lines that name a path outside the project: only their writer's machine may have that folder.
names_files='(# with:.*|shot|screenshot|script|writes|server [[:alnum:]]+ serves)'
outside="^$names_files[[:space:]=,]\"?(/[[:alnum:]]|~|([^\"[:space:]]*/)?\.\./)"
if grep -nHE "$outside" -- "$@"; then
    echo "These lines name a path outside the project"
    exit 1
fi

play_session() {  # SCRIPT
    local records=$(mktemp -d) more=$(sed -n 's/^# with: //p' "$1") kept=build/session/$(basename "$1" .txt) status=0
    "$PLAY" --headless --seed 1 --time "2026-12-26 10:00:00" --data "$records" --script "$1" \
        --shot "$kept.png" $more $MORE >"$kept.log" 2>&1 || status=1
    rm -r "$records"
    ((status == 0)) && echo "$1: $SECONDS s" || { echo "$1 fails:"; cat "$kept.log"; }
    return $status
}
export -f play_session

printf '%s\n' "$@" | xargs -P "${JOBS:-$(nproc)}" -n1 bash -c 'play_session $0'
