#!/bin/bash
# Plays at random for ten minutes with each seed: early, midway and late in the campaign in turn, and with every other
# seed on a slow device. Prints what went wrong with those that fail.
#     tests/session/wander.sh build/soak/play $(seq 200)
#     tests/session/wander.sh build/soak/play --dev $(seq 20)    # over the developer menu and the editors
# Add each seed that has failed to those in .ci/run.
export PLAY=$1 HERE=$(dirname "$0") DEV=
shift
[[ $1 == --dev ]] && { DEV=--dev; shift; }

wander() {  # SEED
    local saves=(early midway late) records=$(mktemp -d) status=0 device=
    (($1 % 2)) && device="--before views,kept"
    local script=$HERE/wander_${saves[$1 % 3]}.txt
    [[ $DEV ]] && script=$HERE/wander_dev.txt
    "$PLAY" --headless --seed "$1" --time "2026-12-26 10:00:00" --data "$records" --script "$script" $DEV $device \
        >"$records/log" 2>&1 || status=1
    ((status == 0)) && echo "seed $1: sound" || { echo "seed $1 fails:"; grep -a -A60 -m1 -E "^$script|ERROR|runtime error" "$records/log"; }
    rm -r "$records"
    return $status
}
export -f wander

printf '%s\n' "$@" | xargs -P "${JOBS:-$(nproc)}" -n1 bash -c 'wander $0'
