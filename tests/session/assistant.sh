#!/bin/bash
# Designers' files reach a running game, which shows them from its next start on; see tools/assistant.mjs.
#     tests/session/assistant.sh build/release/play
set -e
PLAY=$1 WORK=$(mktemp -d)
trap 'kill $(jobs -p) 2>/dev/null; rm -r "$WORK"' EXIT

start() {  # PLAYER LINE...
    "$PLAY" --headless --dev --seed 1 --time "2026-12-26 10:00:00" --data "$WORK/$1" \
        --script <(printf '%s\n' "tutorials off" "${@:2}") >"$WORK/$1.log" 2>&1 ||
        { echo "$1:"; grep -v '^[[-]' "$WORK/$1.log" | head -40; return 1; }
}
# With this line a script says how far it has come: until_ready waits for the picture.
READY="shot $WORK/ready.png"
until_ready() {
    while kill -0 $GAME && [ ! -s "$WORK/ready.png" ]; do sleep 0.1; done
    rm "$WORK/ready.png"
}

MENU=("tap Panel_dev" "scroll Panel_dev_menu to Panel_ui_assistant")

# Another player's save, as the developer menu shares it.
start rich "tap Panel_privacy_policy/Button_ok" "skip to 2 6" "ledger" "tap Panel_dev" \
    "scroll Panel_dev_menu to Panel_test12" "tap Panel_test12" "wait 1" &
mkdir "$WORK/files"
timeout 3600 node tools/assistant.mjs "$WORK/files" 0 >"$WORK/server.log" 2>&1 &
SERVER=$!
until grep -q "listening on" "$WORK/server.log"; do
    kill -0 $SERVER || { cat "$WORK/server.log"; exit 1; }
    sleep 0.1
done
PORT=$(sed -n 's/listening on //p' "$WORK/server.log")

# A text and a layout are pushed, and show after the restart.
start player "tap Panel_privacy_policy/Button_ok" "skip to 1 6" "ledger" "${MENU[@]}" \
    "tap TextField_assistant_host" "type \"localhost:$PORT\"" "tap CheckBox_use_assistant" \
    "wait for Image_assistant_connected" "$READY" "wait for \"Restart Game\"" "tap Button_ok" &
GAME=$!
until_ready
mkdir -p "$WORK"/files/{data,layout/home}
sed 's/"Text":"Play"/"Text":"Pushed"/' build/content/data/string_en.json >"$WORK/files/data/string_en.json"
sed 's/^ "children": \[/& {"kind": "text", "name": "Text_pushed", "text": "Laid out", "pos": [300, 600]},/' \
    build/content/layout/home/title.json >"$WORK/files/layout/home/title.json"
wait $GAME
start player "wait for Text_pushed" "wait for Button_start" 'expect Button_start "Pushed"'

# A save is pushed too: with it the player owns what the other player does.
MAP=("tap Button_start" "wait for GameMap" "ledger")
start player "${MAP[@]}" "$READY" "wait for \"Restart Game\"" "tap Button_ok" &
GAME=$!
until_ready
cp "$WORK"/rich/device/shares/*.json "$WORK/files/share_record.json"
wait $GAME
rm "$WORK/files/share_record.json"

# A save can also be pushed in the form in which the cloud stores it.
start cloudy "tap Panel_privacy_policy/Button_ok" "skip to 3 2" "ledger" "background 5" "wait 5"
start other "tap Panel_privacy_policy/Button_ok" "skip to 1 6" "ledger" "${MENU[@]}" \
    "tap TextField_assistant_host" "type \"localhost:$PORT\"" "tap CheckBox_use_assistant" \
    "wait for Image_assistant_connected" "$READY" "wait for \"Record cover success.\"" "tap Button_ok" &
GAME=$!
until_ready
node -p 'const save = require(process.argv[1]); JSON.stringify({ ...save.records, ...save.labels })' \
    "$(ls "$WORK"/cloudy/services/archive-*.json)" >"$WORK/save.json"
mv "$WORK/save.json" "$WORK/files/ostrel_record.json"
wait $GAME
rm "$WORK/files/ostrel_record.json"
start other "${MAP[@]}"

# While the player is away, the game is disconnected. Then the server ends: the game says that once, tries again after
# "OK", and gives up without a word.
start player "${MAP[@]}" "background 5" "${MENU[@]}" "wait for Image_assistant_connected" "$READY" \
    "tap Button_ok" "wait for no Image_assistant_connected" "wait 3" "expect no Button_ok" &
GAME=$!
until_ready
kill $SERVER
wait $GAME
won() { grep -o "[0-9]* keys, [0-9]* stars" "$WORK/$1.log"; }
[ "$(won player)" = "$(won rich)" ]
[ "$(won other)" = "$(won cloudy)" ]

# This server sends something that is no archive: the game says so, and keeps its files.
(cd tools && exec node -e '
const { WebSocketServer } = require("ws");
const server = require("http").createServer((_, answer) => answer.end("no archive")).listen(+process.argv[1]);
new WebSocketServer({ server }).on("connection", game =>
    game.send(JSON.stringify({ cmd: "ws:force-update", params: { file: "bundle.zip" } })));' "$PORT") &
start player "tap Button_start" "wait for GameMap" "wait for \"Unzip Failed\""
