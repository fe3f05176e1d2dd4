// Scenes with props, monsters and paint boards, which players' levels lack. The script line "props NAME" lays
// a scene over a running level. Its rows are data/workshop_*.json; its layout names each object by kind and
// number, "Prop_1_lively".
#include <map>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/MonsterList.h"
#include "Implementary/Data/Dynamic/Core/Items/PropList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Monster/GameControlMonster.h"
#include "Implementary/GameObject/Monster/GameGraphicsMonster.h"
#include "Implementary/GameObject/Monster/GameInvisibilityMonster.h"
#include "Implementary/GameObject/Monster/GameLivelyMonster.h"
#include "Implementary/GameObject/Monster/GameSkinMonster.h"
#include "Implementary/GameObject/Monster/GameSpineSlotMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameCellsProp.h"
#include "Implementary/GameObject/Prop/GameGraphicsProp.h"
#include "Implementary/GameObject/Prop/GameLivelyProp.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Implementary/Screen/GameScreen.h"
#include "Shared/Custom/FragmentGraphicBoard.h"
#include "Shared/Custom/ImageDataSprite.h"
#include "engine/base/Clock.h"
#include "engine/input/Keys.h"
#include "engine/layout/Layout.h"
#include "engine/layout/TimelineData.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/widgets/Widget.h"

namespace {

// ShowScene gives this name to each scene it lays and looks for it on the next call, so that a new
// scene replaces the old one.
constexpr const char* kScene = "Workshop scene";

// Gives every kind the same signature, so that the maps below can hold plain function pointers.
// `made` keeps the object alive until the Ref<Base> built from its raw pointer holds it, too.
template <class Kind, class Base>
Ref<Base> New() {
    const Ref<Kind> made = Kind::Create();
    return Ref<Base>(made.get());
}

// The keys are the last part of a node's name. AddProp and AddMonster look them up with at(),
// which throws for a kind that isn't listed, so a new kind in a layout needs an entry here first.
const std::map<std::string, Ref<GameProp> (*)()> kProps = {{"lively", New<GameLivelyProp, GameProp>},
                                                           {"cells", New<GameCellsProp, GameProp>},
                                                           {"graphics", New<GameGraphicsProp, GameProp>}};
const std::map<std::string, Ref<GameMonster> (*)()> kMonsters = {
    {"lively", New<GameLivelyMonster, GameMonster>},
    {"invisible", New<GameInvisibilityMonster, GameMonster>},
    {"skin", New<GameSkinMonster, GameMonster>},
    {"slot", New<GameSpineSlotMonster, GameMonster>},
    {"control", New<GameControlMonster, GameMonster>},
    {"graphics", New<GameGraphicsMonster, GameMonster>}};

// Stores a thing at its own index, whatever order the layout has. Placing type 2 in an empty list
// makes it three long and leaves slots 0 and 1 empty, which is why loops over these lists must
// expect null entries. `type` must not be negative.
template <class List, class Thing>
void Place(List& list, int type, Thing thing) {
    if (static_cast<int>(list.size()) <= type) list.resize(static_cast<size_t>(type) + 1);
    list[static_cast<size_t>(type)] = std::move(thing);
}

// Numbers in the layout and the tables start at 1, while the lists start at 0: "Prop_1_lively"
// takes row 1 and lands at index 0.
void AddProp(Node* node, int id, const std::string& kind) {
    const StaticProp* row = StaticPropTbl::SharedStaticPropTbl()->static_prop(id);
    PlayerLists::GetItemList()->Put(id - 1, Make<PropInfo>(row));
    const Ref<GameProp> prop = kProps.at(kind)();
    // The lock is a sibling of the prop's node: for "Prop_1_lively" it is the child of the same
    // parent that is named "Lock_1". The node must therefore have a parent.
    prop->InitProp(id - 1, node, node->Parent()->Child("Lock_" + std::to_string(id)));
    if (kind != "cells") prop->RegisterTouchListener();
    Place(LevelProps().game_props(), id - 1, prop);
}

void AddMonster(Node* node, int id, const std::string& kind) {
    const StaticMonster* row = StaticMonsterTbl::SharedStaticMonsterTbl()->static_monster(id);
    PlayerLists::GetMonsterList()->Put(id - 1, Make<MonsterInfo>(row));
    const Ref<GameMonster> monster = kMonsters.at(kind)();
    monster->InitMonster(id - 1, node);
    // Only monsters of the graphics class need this second step, and it comes after InitMonster.
    // For the others the cast gives null.
    if (auto* painted = dynamic_cast<GameGraphicsMonster*>(monster.get())) painted->InitGraphics();
    // A layout can add a suffix after the kind. "Monster_2_skin_asleep" still scans as kind
    // "skin", since the scan for lower-case letters stops at the underscore, and the monster
    // starts asleep.
    if (node->Name().ends_with("asleep")) monster->Sleep();
    Place(LevelMonsters().game_monsters(), id - 1, monster);
}

// Adds a prop or monster for each node, from `node` down, that has a name like "Prop_1_lively".
void AddObjects(Node* node) {
    // The list is a copy that holds references, so adding objects can change the node's children
    // without disturbing the loop. Children are handled before their parent.
    const std::vector<Ref<Node>> children = node->Children();
    for (const Ref<Node>& child : children) AddObjects(child);
    // The widths of 15 in the format leave room for the closing zero in these buffers; change both
    // together.
    char what[16], kind[16];
    int id = 0;
    // All three parts must match. "Lock_1" yields only two, so lock nodes are passed over, and so
    // are nodes with ordinary names.
    if (std::sscanf(node->Name().c_str(), "%15[A-Za-z]_%d_%15[a-z]", what, &id, kind) != 3) return;
    if (std::string(what) == "Prop") AddProp(node, id, kind);
    if (std::string(what) == "Monster") AddMonster(node, id, kind);
}

// Runs when the scene leaves. The lists are global and outlast the scene, so whatever AddObjects
// put into them has to be taken out here.
void Clear() {
    LevelProps().PropsClear();
    LevelMonsters().MonstersClear();
    LevelProps().ClearGameProps();
    LevelMonsters().ClearGameMonsters();
    PlayerLists::GetItemList()->Clear();
    PlayerLists::GetMonsterList()->Clear();
}

// A tapped cell does nothing by itself: this shows its next item, or dresses the figure.
void FollowTaps() {
    // The cast also gives null when no prop is current, and a prop of another kind stays current.
    auto* tapped = dynamic_cast<GameCellsProp*>(LevelProps().cur_game_prop());
    if (!tapped) return;
    // This runs every frame, so the current prop is reset at once; otherwise one tap would count
    // again on each following frame.
    LevelProps().SetCurGameProp(nullptr);
    static int item = 0;
    // The counter is shared by all such cells and goes 1, 2, 0, 1 and so on, so tapping a second
    // cell continues where the first one stopped. Cells whose row lacks this event dress the
    // figure instead.
    if (tapped->row()->ExistEventId(312))
        tapped->ChangeItem(item = (item + 1) % 3);
    else
        tapped->DressupDefault();
}

// Does nothing if the scene has no widget of that name, so the same calls serve scenes with and
// without the buttons. `run` is called once the touch ends, not when it begins or moves.
void OnTap(Node* scene, const char* name, std::function<void(Widget*)> run) {
    if (auto* widget = dynamic_cast<Widget*>(FindBelow(scene, name)))
        widget->SetTouchHandler([run = std::move(run)](Widget* tapped, TouchPhase phase) {
            if (phase == TouchPhase::Ended) run(tapped);
        });
}

void ClearPaint(Widget*) {
    // Empty slots need no check of their own, since a dynamic_cast of null gives null.
    for (const Ref<GameProp>& prop : LevelProps().game_props())
        if (auto* brush = dynamic_cast<GameGraphicsProp*>(prop.get())) brush->ClearOverlayGraphics();
}

// Each tap takes the next colour.
Color NextColor() {
    constexpr Color kColors[] = {{242, 87, 122}, {255, 196, 60}, {90, 190, 90}, {70, 150, 230}};
    // The board and the fill picture share this counter, and it survives a change of scene. After
    // four taps the colours start over: the fifth gets the first one again.
    static size_t next = 0;
    return kColors[next++ % std::size(kColors)];
}

void AddColouring(Node* scene) {
    auto* area = dynamic_cast<Widget*>(FindBelow(scene, "Panel_fragments"));
    auto* fill_area = dynamic_cast<Widget*>(FindBelow(scene, "Panel_fill"));
    // Colouring needs both panels; a scene that lacks either gets neither the board nor the fill
    // picture.
    if (!area || !fill_area) return;
    const std::string brush = "effect/dot.png";
    const Ref<FragmentGraphicBoard> board = FragmentGraphicBoard::Create("ui/clock-front.png");
    for (const char* fragment : {"icon/card-gold.png", "icon/cloud.png"})
        board->AddFragment(fragment, brush, kWhite);
    board->AddBackground(area->Size(), brush, kWhite);
    board->SetFragBrushMode(true);
    // Half of the area's size is its middle.
    board->SetPosition(area->Size() / 2);
    area->AddChild(board);
    // The handlers hold a plain pointer, as the board is a child of the area and is kept by it.
    // They must not be used once the board has been taken out of the area.
    OnTap(scene, "Panel_fragments", [board = board.get()](Widget* tapped) {
        const Vec2 place = tapped->CurrentTouch().now;
        board->SetGraphicsColor(NextColor());
        // The fragment is chosen by the touch as it comes, in world coordinates, but the brush
        // needs the place within the panel, hence FromWorld only in the second call.
        board->SelectCurGraphicsBoard(place);
        board->BrushClick(tapped->FromWorld(place));
    });
    OnTap(scene, "Button_save", [board = board.get(), area](Widget*) {
        board->SaveBoard("coloured.png", area->Size(), [](RenderTarget*, const std::string& path) {
            LogLine("The picture is saved as %s", path.c_str());
        });
    });

    const Ref<ImageDataGraphics> frame = ImageDataGraphics::Create("icon/frame-silver.png");
    // Without the picture only the fill part is dropped; the board above works already.
    if (!frame) return;
    frame->SetPosition(fill_area->Size() / 2);
    fill_area->AddChild(frame);
    OnTap(scene, "Panel_fill", [frame = frame.get()](Widget* tapped) {
        frame->FillColor(tapped->CurrentTouch().now, NextColor());
    });
}

// Returns an empty text on success and otherwise the reason for the script. words[0] is the
// scene's name, and a second word can only be "debug".
std::string ShowScene(Session&, const ScriptLine::Words& words) {
    constexpr int kUnderMenus = 5;
    if (!Level().is_level_running()) return "no level runs";
    const bool debugs = words.size() == 2 && words[1] == "debug";
    if (words.size() == 2 && !debugs) return "a last word can only be debug";
    Node* views = CurrentScreen()->Children().front().get();
    // The old scene goes before the new objects are added, because both use the same global lists
    // and the old scene's on_exit empties them. It is gone even if the new name turns out to be
    // unknown.
    if (Node* old = views->Child(kScene)) old->Remove();
    const Ref<Node> scene = BuildLayout("layout/host/workshop_" + words[0] + ".json");
    if (!scene) return "there is no such scene";
    // The flag is static and outlives the scene, so each call sets it anew, also to false.
    GamePhaseObject::shows_areas_ = debugs;
    // Both tables must be loaded before AddObjects, which takes its rows from them.
    StaticPropTbl::SharedStaticPropTbl()->Load(
        "data/workshop_prop_tbl.json", "data/workshop_handler_tbl.json", "data/workshop_cell_tbl.json");
    StaticMonsterTbl::SharedStaticMonsterTbl()->Load("data/workshop_monster_tbl.json");
    scene->SetName(kScene);
    views->AddChild(scene, kUnderMenus);
    AddObjects(scene);
    AddColouring(scene);
    OnTap(scene, "Button_clear", ClearPaint);
    scene->EveryFrame("taps", [](float) { FollowTaps(); });
    // Set after the lists are filled, so that the scene's end undoes what AddObjects did.
    scene->on_exit = [] { Clear(); };

    LevelMonsters().MonstersGoActive();
    // Props first go ready, all together, and then active one by one. The cells get their default
    // items only after that.
    LevelProps().PropsGoReady(kAllProps);
    for (const Ref<GameProp>& prop : LevelProps().game_props())
        if (prop) prop->GoActive();
    for (const Ref<GameProp>& prop : LevelProps().game_props())
        if (auto* cell = dynamic_cast<GameCellsProp*>(prop.get())) cell->ChangeItemDefault();
    // The event is sent a moment later rather than during the set-up. The loop reads the global
    // list at that time, so it reaches whichever props are there then.
    scene->Once("slide in", 0.1f, [](float) {
        for (const Ref<GameProp>& prop : LevelProps().game_props())
            if (prop) prop->HandleFsmEvent(60);
    });
    return {};
}

std::string Shake(Session& session, const ScriptLine::Words&) {
    // Two readings, 0 and then 2.5 along y, make a sudden change. The pass after each one lets the
    // game take it in before the next replaces it; it adds no time.
    for (const double y : {0., 2.5}) {
        Accelerometer::Get().Inject({0, y, 0, Clock::Get().Steady()});
        session.Pass(0);
    }
    return {};
}

// Registers the lines while the program's globals are initialised, before main; the variable
// exists only for that. The numbers are the least and the most words after the line's name.
const bool workshop_lines = ScriptLines::Get().Add({"props", "props NAME [debug]", 1, 2, ShowScene}) &&
                            ScriptLines::Get().Add({"shake", "shake", 0, 0, Shake});

}  // namespace
