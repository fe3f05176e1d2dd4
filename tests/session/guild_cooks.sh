#!/bin/bash
# Two cooks in one guild play in turn, each on their own device: Ann founds it and asks for energy, Ben joins and
# helps. Ann collects the energy and leaves, so that Ben leads the guild now, and closes it.
#     tests/session/guild_cooks.sh build/release/play
set -e
PLAY=$1 WORK=$(mktemp -d)
trap 'rm -r "$WORK"' EXIT

plays() {  # COOK TIME LINE...
    "$PLAY" --headless --seed 1 --time "2026-12-26 $2" --data "$WORK/$1" --services "$WORK/services" \
        --script <(printf '%s\n' "events off" "tutorials off" "${@:3}") >"$WORK/$1.log" 2>&1 ||
        { echo "$1 at $2:"; grep -v '^[[-]' "$WORK/$1.log" | head -40; return 1; }
}
BEGIN=("tap Panel_privacy_policy/Button_ok" "skip to 1 15" "cook level 12" "guild quiet" "ledger")
GO_ON=("guild quiet" "ledger" "tap Image_guild")
LEAVE=("tap Image_my_team_tab" "tap Button_about" "tap Button_exit_team")
LOSE_ENERGY=("enter level 1 15 2" "tap Image_pause" "tap pause/Button_back" "tap Panel_energy_lost/Button_back" "ledger")

plays ann 10:00:00 "${BEGIN[@]}" "gems 60" "tap Image_guild" "tap Image_create_team_tab" "tap Button_create" \
    "tap Button_request" "wait for Text_time"
plays ben 10:10:00 "${BEGIN[@]}" "tap Image_guild" "tap Node_join_team/TextField_name" "type \"7001\"" \
    "tap Button_search" "tap \"Join\"" "tap Button_help" "wait for no Button_help"
plays ann 10:20:00 "${GO_ON[@]}" "wait for \"Energy 1/5\"" "wait 1" "back" "wait for no Panel_union" "${LOSE_ENERGY[@]}" \
    "tap Node_energy/Image_tili_bg" "tap Image_message" "tap \"Collect\"" "wait for no \"Collect\"" \
    "back" "wait 1" "back" "wait 1" "tap Image_guild" "${LEAVE[@]}" "wait for \"will lead it.\"" \
    "tap Panel_bg/Button_yes" "wait for \"Join a guild\""
plays ben 10:30:00 "${GO_ON[@]}" "wait for \"You lead the guild now!\"" "tap Panel_bg/Button_ok" "${LEAVE[@]}" \
    "wait for \"Close the guild for good?\"" "tap Panel_bg/Button_yes" "wait for \"Join a guild\""
