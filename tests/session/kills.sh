#!/bin/bash
# For each write to the disk during a step, such as a purchase, starts the game from what a kill right after that
# write would leave. The player must then own what they owned before the step, or all that they own after it. Once a
# write has led to the latter, no later one may lead back.
#     tests/session/kills.sh build/release/play
set -e
export PLAY=$1 WORK=$(mktemp -d)
trap 'rm -r "$WORK"' EXIT
export START='events off\ntutorials off\ntap Panel_privacy_policy/Button_ok'

ledgers() {  # DATA SCRIPT [ARGUMENT...]
    "$PLAY" --headless --seed 1 --time "${DAY:-2026-12-26} 10:00:00" --data "$1" --script <(printf '%b\n' "$2") "${@:3}" \
        >"$1.log" 2>&1 || { grep -v '^[[-]' "$1.log" | head -20 >&2; return 1; }
    grep '^ledger' "$1.log"
}
export -f ledgers

step() {  # NAME LINES-BEFORE LINES [ARGUMENT...]
    local kept=$WORK/$1 reached=
    ledgers "$kept.data" "$START\n$2\n${3:+writes $kept\n$3\n}ledger" "${@:4}" >/dev/null
    local count=$(($(ls "$kept" | wc -l) - 1))
    # A second start can bring gifts of its own, so what the player owns before and after the step is read after a
    # second start, too.
    seq 0 "$count" | xargs -P "$(nproc)" -I{} bash -c "ledgers $kept/{} 'tutorials off\n${AGAIN:-events off}\nledger' >$kept/{}.ledger"
    local before=$(<"$kept/0.ledger") after=$(<"$kept/$count.ledger")
    [[ -z $3 || -n $OWNS || $before != "$after" ]] || { echo "$1 changes nothing"; return 1; }
    [[ $before == *$OWNS* && $after == *$OWNS* ]] || { echo "$1: not always $OWNS"; return 1; }
    for write in $(seq "$count"); do
        local found=$(<"$kept/$write.ledger")
        [[ $found == "$after" ]] && reached=yes && continue
        [[ $found == "$before" && -z $reached ]] && continue
        printf '%s, killed after write %s:\n  before %s\n  after  %s\n  found  %s\n' "$1" "$write" "$before" "$after" "$found"
        return 1
    done
    echo "$1: sound after each of $count writes"
}

step first-start "" "" --before "writes,$WORK/first-start"
# An order was paid, but the game was killed before it wrote anything. This run brings the order by mail, and is
# killed meanwhile. The order must then lie in the mail once, beside the present for new cooks.
OWNS="2 gifts in the mail" step lost-order "ledger\nplay level\nwait for Button_continue" "tap Button_continue\nwait 9" \
    --before paid,larderfell.p001
step mail "play campaign 1\nledger\ntap Image_menu\ntap Image_email\ntap ScrollView_email/0/Image_get" \
    "tap Panel_Detail/Image_get\ntap Panel_reward/Button_get\nwait 5" --before paid,larderfell.p001
step level-end "ledger\nplay level 2 5" "play level"
step upgrade "play campaign 1\nledger\ntap Image_chapter1\ntap Image_machine" "tap Button_levelup\nwait 3"
step purchase "play campaign 1\nledger\ntap Image_shop\ntap Image_more\ntap Panel_gem_template[1]/Button_pay" "tap Sheet_pay\nwait 5"
step chest "play campaign 5\nledger\ntap Image_chapter1" "tap Panel_add_template\ntap Button_get\nwait 5"
# The second start leads to the event's end once more: its prize must come once, whether it was paid before the kill
# or not.
AGAIN="ledger\nevent 8 over" OWNS="8 gems" step league "skip to 1 13\nledger\nevent 8\nevent 8 progress 400\nevent 8 over\ntap activity_8\ntap Panel_info_rank/Image_close" \
    "tap Panel_rank_grade/Text_tips\ntap Panel_reward/Button_get\nwait 3"
DAY=2026-12-08 AGAIN="ledger\nevent 16\nbackground 4200\nscroll ListView_activities to activity_16\ntap activity_16" OWNS="3 gems" step tennis \
    "skip to 1 15\nledger\nevent 16\ntap activity_16\nwait for Panel_help\nwait 1\nback\nwait for no Panel_help\ntap Button_begin\nwait for \"Play\"\nevent 16 progress 900\nbackground 3700\nwait for Panel_end" \
    "tap Panel_end/Text_notice\ntap Panel_reward/Button_get\nwait 3"
AGAIN="ledger" step pond \
    "skip to 2 5\nledger\nevent 4\ntap activity_4\ntap Panel_start/Button_start\nwait for \"100/100\"\ntap Panel_match/Text_info\nwait for Panel_help\nwait 1\nback\nwait for no Panel_help\nevent 4 progress 6\ntap Panel_info/Button_start\ntap Node_level/Button_start\nplay level" \
    "tap result_success/Button_continue\nledger"
# A party that is over: an objective's reward, the ranking, and the first prize with its face.
OWNS="42 gems" step party "skip to 2 3\nledger\nevent 3042\nevent 3042 progress 5\nevent 3042 leads\nevent 3042 over\nwait for Panel_reward\nwait 1" \
    "tap Panel_reward/Button_get\ntap Panel_rank/Image_close\ntap Panel_reward/Button_get\ntap Panel_reward_cloth/Button_get\nwait 4"
step tea "play campaign 1\nevent 20\nledger\nbackground 1\ntap Panel_city_tea" "tap Panel_treat0/Button_free\nwait 4\nback\nwait 1"
step tea-paid "play campaign 1\nevent 20\nevent 20 progress 1\nledger\nbackground 1\ntap Panel_city_tea\ntap Panel_treat0/Button_buy" \
    "tap Sheet_pay\nwait 6\nback\nwait 1"
# What was won before the kill comes with the next start.
OWNS="6:4" step boxes "play campaign 1\nledger\nevent 18\ntap activity_18\ntap Button_join_free\nwait 2\ntap Panel_box1\nwait 5\ntap Button_take" \
    "tap Panel_quit/Button_take_home\nwait 5\nback\nwait 1"
step five-draws "play campaign 1\nevent 19\nledger\ntap activity_19\ntap Button_free\nwait 12\ntap Button_purchase
tap Panel_gem_template[1]/Button_pay\ntap Sheet_pay\nwait 5\ntap Image_back\nwait 1" "tap Button_continuous_lottery\nwait 40\nback\nwait 1"
step road-pass "play campaign 1\nevent 25\nevent 25 progress 30\nledger\ntap activity_25\nwait 7\ntap Node_card_vip\ntap Panel_purch_gift/Button_buy" \
    "tap Sheet_pay\nwait 6\nback\nwait 1"
step road-all "play campaign 1\nevent 26\nevent 26 progress 30\nledger\ntap activity_26\nwait 7" \
    "tap Button_check_rewards\ntap Panel_reward/Button_get\nwait 4\nback\nwait 1"
quit="enter level 1 15 1 bare\ntap Image_pause\ntap pause/Button_back\ntap Panel_energy_lost/Button_back\nledger"
helps="guild Yuki joins\nguild Yuki helps\nguild Omar joins\nguild Omar helps\nguild Zora joins\nguild Zora helps"
step guild-energy "skip to 1 15\ncook level 12\nguild quiet\nledger\ntap Image_guild\ntap \"Join\"\nwait for Button_request\nwait 1
tap Button_request\nwait for Text_time\n$helps\ntap Image_my_team_tab\nwait 1\nback\nwait for no Panel_union\n$quit\n$quit
tap Node_energy/Image_tili_bg\ntap Image_message\nwait 1" "tap \"Collect\"\nwait 3"
