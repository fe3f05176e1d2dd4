#!/bin/bash
# Checks downloads that take several starts of the game. Bundle 12 is the second city, which needs bundle 5; bundle 20
# comes by itself.
#     tests/session/bundles.sh build/release/play
set -e
PLAY=$1 WORK=$(mktemp -d)
trap 'rm -r "$WORK"' EXIT

start() {  # PLAYER LINE...
    "$PLAY" --headless --seed 1 --time "2026-12-26 10:00:00" --delivery "${WAY:-bundles}" --data "$WORK/$1" \
        ${BEFORE:+--before "$BEFORE"} --script <(printf '%s\n' "tutorials off" "${@:2}") >"$WORK/$1.log" 2>&1 ||
        { echo "$1:"; grep -v '^[[-]' "$WORK/$1.log" | head -40; return 1; }
}
like() { cp -r "$WORK/$1" "$WORK/$2"; }  # PLAYER NEW-PLAYER

ASK=("tap Image_entrance" "tap Button_yes")
ARRIVES=("bundle 5 installed" "bundle 12 installed")
QUITS=("wait for \"Done! Please start the game again.\"" "tap Button_ok" "tap Sheet_leave" "end")

# A player who is too early in the first city for the second one to be fetched ahead.
start early "tap Panel_privacy_policy/Button_ok" "skip to 1 8" "ledger" \
    "bundle 20 installed" "bundle 21 installed" "bundle 30 installed" "bundle 12 missing"

killed_downloading() {
    start $1 "ledger" "server all slow 100" "${ASK[@]}" "bundle 12 arriving" "wait 1" "kill"
    start $1 "tap Button_start" "${ARRIVES[@]}" 'called download "bytes="'
}

killed_installing() {
    start $1 "ledger" "${ASK[@]}" "bundle 12 downloaded" "kill"
    BEFORE=network,off start $1 "tap Button_start" "bundle 12 installed"
}

dead_servers() {
    start $1 "ledger" "server 1 down" "server 2 missing" "${ASK[@]}" "${ARRIVES[@]}" 'called server3 "bundle_12"'
}

damaged() {
    start $1 "ledger" "server all wrong" "${ASK[@]}" "bundle 5 failed" "bundle 12 failed"
    diff -r "$WORK"/{early,$1}/QNResources
    BEFORE=server,all,wrong start $1 "ledger" "bundle 5 failed" "bundle 12 failed" "server all normal" \
        "${ASK[@]}" "${ARRIVES[@]}"
}

# The first city's last restaurant opens, so the second city is fetched without a question.
kept_until_repaired() {
    start $1 "skip to 3 12" "${ARRIVES[@]}" "skip to 4 1"
    BEFORE=network,off start $1 "ledger" 'expect "Sushi Pier"' "play campaign 1"
    start $1 "ledger" "called download 0 times"

    like $1 title
    start title "tap Image_fix_clean" "tap Button_ok" "${QUITS[@]}"
    like $1 settings
    start settings "ledger" "tap Image_menu" "tap Image_setting" "tap Image_clean_hotupdate" "tap Button_ok" \
        "${QUITS[@]}"
    for repaired in title settings; do
        start $repaired "ledger" "${ARRIVES[@]}" "bundle 20 installed" \
            'called download "bundle_12"' 'called download "bundle_20"'
    done
}

# The automatic player agrees to the download and waits for it. Hot packs bring the later kitchens one by one.
packs_kept() {
    rm -r "$WORK/$1"
    start $1 "tap Panel_privacy_policy/Button_ok" "skip to 3 12" "server all slow 500" "play campaign 2"
    BEFORE=network,off start $1 "ledger" 'expect "Sushi Pier"' "play campaign 1"
}
asset_packs_kept() { WAY=packs packs_kept $1; }
hot_packs_kept() { WAY=hot packs_kept $1; }

for scene in asset_packs_kept hot_packs_kept killed_downloading killed_installing dead_servers damaged kept_until_repaired; do
    { like early $scene; $scene $scene; echo "$scene: sound"; } &
    scenes+=($!)
done
status=0
for scene in "${scenes[@]}"; do wait $scene || status=1; done
exit $status
