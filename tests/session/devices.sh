#!/bin/bash
# One player has a phone and a tablet, and one save in the cloud. The devices are played in turn and at once; in
# between they sleep, are offline or are killed.
#     tests/session/devices.sh build/release/play
set -e
PLAY=$1 WORK=$(mktemp -d)
trap 'rm -r "$WORK"' EXIT

on() {  # SCENE DEVICE TIME LINE...
    local scene=$WORK/$1
    "$PLAY" --headless --seed 1 --channel GooglePlay --time "2026-12-27 $3:00" --data "$scene/$2" --services "$scene/services" \
        ${BEFORE:+--before "$BEFORE"} --script <(printf '%s\n' "events off" "tutorials off" "${@:4}") >"$scene/$2.log" 2>&1 ||
        { echo "$1, $2 at $3:"; grep -v '^[[-]' "$scene/$2.log" | head -40; return 1; }
}

MAP=("tap Button_start" "wait for GameMap")
SAVED=("background 20" "wait 1")
NOT_ASKED=("wait 6" "expect no Panel_record_choose")
ASKED=("wait for Panel_record_choose" "wait 1")
choose() {  # Image_local or Image_online
    printf '%s\n' "tap $1/Button_save" "tap TextField_content" 'type "61621\n"' \
        "tap Panel_check/Button_ok" "wait for no Panel_record_choose"
}
mapfile -t KEEP < <(choose Image_local)
mapfile -t TAKE < <(choose Image_online)
PLAYS=("easy levels 1" "play campaign 1" "ledger")
SIGNS_IN=("tap Panel_privacy_policy/Button_ok" "wait 2" "tap Button_facebook" "tap Image_facebook_bg" "tap Sheet_sign_in"
    "tap Panel_record_sure/Button_save" "wait for no Panel_record_sure" "wait 3")
BUYS_PASS=("event 26" "ledger" "tap activity_26" "wait 3" "tap Node_card_vip" "tap Sheet_pay" "wait 6")

mkdir "$WORK/both"
on both phone 08:00 "tap Panel_privacy_policy/Button_ok" "skip to 1 12" "ledger" "tap Image_menu" "tap Image_setting" \
    "tap Button_connect" "tap Image_facebook_bg" "tap Sheet_sign_in" "wait for Homepage" "${MAP[@]}" "ledger" "${SAVED[@]}"
on both tablet 09:00 "${SIGNS_IN[@]}" "${MAP[@]}" "ledger" "${SAVED[@]}"

nothing_differs() {
    on $1 phone 10:00 "${MAP[@]}" "${NOT_ASKED[@]}" "${SAVED[@]}"
    on $1 tablet 11:00 "${MAP[@]}" "${NOT_ASKED[@]}"
}

# Plays on a device until its script comes to the line "script .../wakes". That file is a pipe: the device sleeps
# there until the other one has played and further lines are written into the pipe.
sleeper() {
    on "$@" && return
    timeout 60 cat "$WORK/$1/wakes" >/dev/null || true  # else the writer would wait for a reader for ever
    return 1
}

# The phone sleeps while it shows a restaurant's levels, and the tablet is played.
wakes() {
    sleeper $1 phone 10:00 "${MAP[@]}" "ledger" "tap Image_chapter1" "wait for Panel_store" "script $WORK/$1/wakes" & local phone=$!
    exec 3>"$WORK/$1/wakes"
    on $1 tablet 11:00 "${MAP[@]}" "${PLAYS[@]}" "${SAVED[@]}"
    printf '%s\n' "background 18000" "${ASKED[@]}" 'expect Image_online "Level 14"' "${TAKE[@]}" \
        "wait for Homepage" "${MAP[@]}" "${NOT_ASKED[@]}" "${SAVED[@]}" >&3
    exec 3>&-
    wait $phone
    on $1 tablet 21:00 "${MAP[@]}" "${NOT_ASKED[@]}"
}

# The cloud refuses the phone's upload. The phone keeps its progress when it is killed, offline, and at the next
# start; and the player doesn't lose what was paid for on the tablet.
refused() {
    sleeper $1 phone 10:00 "${MAP[@]}" "network off" "${PLAYS[@]}" "network on" "script $WORK/$1/wakes" \
        "wait for Panel_record_choose" "kill" & local phone=$!
    exec 3>"$WORK/$1/wakes"
    on $1 tablet 11:00 "${MAP[@]}" "${BUYS_PASS[@]}" "${SAVED[@]}"
    printf '%s\n' "${SAVED[@]}" >&3
    exec 3>&-
    wait $phone
    BEFORE=network,off on $1 phone 13:00 "${MAP[@]}" "${NOT_ASKED[@]}" "ledger" "${SAVED[@]}"
    on $1 phone 14:00 "tap Button_start" "${ASKED[@]}" 'expect Image_local "Level 14"' \
        'expect Image_online "Gold pass"' "${KEEP[@]}" "wait for GameMap" "${SAVED[@]}"
    on $1 tablet 15:00 "tap Button_start" "${ASKED[@]}" 'expect Image_online "Level 14"' "${TAKE[@]}" \
        "wait for GameMap" "event 26" "ledger" "tap Image_menu" "tap Image_email" 'tap "Collect"' "tap Panel_Detail/Image_get" \
        'wait for "The purchase is active now. Have fun!"'
}

# The tablet has won a party's level, and the phone, offline, a restaurant's.
party() {
    on $1 tablet 11:00 "${MAP[@]}" "event 3042" "party level 3042 1" "play level" "wait 3" "ledger" "${SAVED[@]}"
    BEFORE=network,off on $1 phone 12:00 "${MAP[@]}" "wait 3" "${PLAYS[@]}" "${SAVED[@]}"
    on $1 phone 14:00 "tap Button_start" "${ASKED[@]}"
}

# The phone joins a content test, which then gives way to another one. A new tablet, which begins in the second test,
# shows the player's restaurant as the first test has it.
content_tests() {
    on $1 phone 10:00 'online 77 [{"ID":5,"ChapterIds":"{2}"}]' 'online abtest5_chapter_tbl [{"ID":2,"ChapterNameID":46000}]'
    on $1 phone 11:00 "${MAP[@]}" "ledger" 'expect "Full of energy!"' \
        'online 77 [{"ID":6,"ChapterIds":"{2}"}]' 'online abtest6_chapter_tbl [{"ID":2}]' "${SAVED[@]}"
    on $1 new 12:00 "${SIGNS_IN[@]}" "${MAP[@]}" "ledger" 'expect "Full of energy!"'
}

scenes=(nothing_differs wakes refused party content_tests)
for scene in "${scenes[@]}"; do
    { cp -r "$WORK/both" "$WORK/$scene"; mkfifo "$WORK/$scene/wakes"; $scene $scene; echo "$scene: sound"; } &
    jobs+=($!)
done
status=0
for job in "${jobs[@]}"; do wait "$job" || status=1; done
exit $status
