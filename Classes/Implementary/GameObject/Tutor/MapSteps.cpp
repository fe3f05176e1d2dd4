// The steps of the tutorials that show over a city's map and over the chapter screen.
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/GameObject/Tutor/TutorMenus.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelsTab.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewTexts.h"

namespace {

using enum TutorStep::EFlag;
using namespace TutorPlaces;
using TutorSteps::Below;

// --- The map

Hole Restaurant() {
    // Needs both a map and a selected chapter; if either is missing, the hole gets a null node.
    const GameMapView* map = Views().GetCurMapView();
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    return Hole::Around(map && chapter ? map->GetChapterWidget(chapter->static_chapter()->number()) : nullptr,
                        1.2f);
}

// A key that was just won flies to its chest before the next step.
void EnterRestaurant(const Callback& go_on) {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // Worked out before the chapter screen opens, so the pause below rests on the state at the
    // moment of the tap.
    const bool shows_key = chapter && chapter->GetChapterGradeUpLevel() && chapter->IsChapterCurKeyGet();
    if (GameChapterView* view = Views().GetGameChapterView())
        view->EnterChapterInfo(Runtime().select_chapter_id_);
    // go_on is scheduled even if there was no view to open, since the tutorial would otherwise
    // stop here. A flying key gets 3.6, any other case 0.5.
    ViewDelays::DelayTimeFunc(shows_key ? 3.6f : 0.5f, go_on);
}

// Calls `find` only when there is a map, so the finders can take a reference and skip the null
// check.
Hole OnMap(Node* (*find)(const GameMapView&), float grow) {
    const GameMapView* map = Views().GetCurMapView();
    return Hole::Around(map ? find(*map) : nullptr, grow);
}
Hole Candy() {
    // The return type is spelled out because a lambda converts to the function pointer OnMap()
    // takes only if the types match exactly; a getter returning a derived pointer would otherwise
    // not compile.
    return OnMap([](const GameMapView& map) -> Node* { return map.candy(); }, 2);
}
Hole Bus() {
    return OnMap([](const GameMapView& map) -> Node* { return map.GetEntraceWidgetIcon(); }, 1.3f);
}

// Keeps the method and not the map: the callback sits in a static table, while the current map can
// change or be absent by the time of the tap. Without a map it does nothing.
Callback WithMap(void (GameMapView::*act)()) {
    return [act] {
        if (GameMapView* map = Views().GetCurMapView()) (map->*act)();
    };
}

// --- The chapter screen

Node* OnCard(std::string_view path) { return ChapterScreen() ? ChapterScreen()->FindWidget(path) : nullptr; }

Hole Flat(Node* button) {
    Hole hole = Hole::Around(button, 1.35f);
    // Set after Hole::Around(), whose own ratio it replaces.
    hole.ratio = 0.55f;
    return hole;
}
Hole StartButton() { return Flat(OnCard("Node_detail/Node_level/Button_start")); }
Hole UpgradeButton() { return Hole::Around(OnCard("Node_detail/Image_kitchen/Button_levelup"), 1.5f); }

void StartLevel() {
    if (ChapterScreen()) ChapterScreen()->HandleChapterLevelStart(true);
}

// Makes a step that points at a tab's icon and opens that tab. `tab` is captured by value because
// the lambdas live on in the step after this function returns.
TutorStep ToTab(int step, EStringId text, EChapterInfoSubType tab, float delay) {
    return {
        .step = step,
        .text = text,
        .hole =
            [tab] { return Hole::Around(ChapterScreen() ? ChapterScreen()->GetMenuIcon(tab) : nullptr, 2); },
        .flags = kNoSkip,
        .action =
            [tab] {
                // Uses the chapter selected at the time of the tap, not the one selected when the
                // table was built.
                if (ChapterScreen()) ChapterScreen()->SelectChapterSubInfo(Runtime().select_chapter_id_, tab);
            },
        .delay = delay};
}

// --- Machines

using FindMachine = MachineInfo* (*)();

// Wraps the finder so that the machine and its name are looked up when the words are needed. If no
// machine is found, the word is an empty string.
std::function<TutorStep::Words()> NameOf(FindMachine find) {
    return [find] { return TutorStep::Words{find() ? find()->GetName() : ""}; };
}

void Select(MachineInfo* machine) {
    // The upgrade is made for a machine, so the other argument is null.
    if (ChapterScreen()) ChapterScreen()->parts().machines.Select(KitchenUpgrade(nullptr, machine), true);
}

TutorStep Pick(int step, EStringId text, FindMachine find) {
    const auto cell = [find] {
        // Both are needed: the cell belongs to the chapter screen, and its key is the id of the
        // machine found.
        const bool is_there = ChapterScreen() && find();
        return Hole::Around(is_there ? ChapterScreen()->parts().machines.Cell(find()->row().id()) : nullptr,
                            2);
    };
    return {.step = step,
            .text = text,
            .words = NameOf(find),
            .hole = cell,
            .flags = kNoSkip,
            .action = [find] { Select(find()); },
            .delay = 0.6f};
}

// Three lambdas share the finder: `show` runs as the step's preparation, `buy` as its action, and
// the hole lies on the upgrade button. Each asks `find` anew, so a change of machine between them
// is noticed.
TutorStep Upgrade(int step, EStringId text, FindMachine find, int flags = 0) {
    const auto show = [find] {
        // Selects only if the details show another machine. After Pick(12) the stove is already
        // shown, so step 14 changes nothing here; step 76 has no picking step of its own and
        // relies on this.
        if (ChapterScreen() && find() &&
            ChapterScreen()->parts().upgrade_detail.shown_id() != find()->row().id())
            Select(find());
    };
    // Buys only if there are enough coins: an offer of gems would open under the overlay.
    const auto buy = [find] {
        // The price is read at the tap. If the coins fall short, the tap buys nothing.
        if (ChapterScreen() && find() && !Wallet().IsCoinCostLess(find()->GetNextCoinCost()))
            ChapterScreen()->parts().upgrade_detail.HandleLevelUp(KitchenUpgrade(nullptr, find()));
    };
    // The button belongs to the screen and not to a machine, so the hole is left empty when no
    // machine is found. The caller's flags are added to the two fixed ones, as with kNeedsTarget
    // in step 76.
    return {.step = step,
            .text = text,
            .words = NameOf(find),
            .prepare = show,
            .hole = [find] { return find() ? UpgradeButton() : Hole{}; },
            .flags = kNoSkip | kPays | flags,
            .action = buy,
            .delay = 0.6f};
}

// --- Levels and their chests

LevelInfo* LastPassedLevel() {
    // Null without a selected chapter.
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    return chapter ? chapter->GetOneHighGradeLevel() : nullptr;
}

// Points into the chapter screen, so it must not be kept beyond the call that uses it.
const LevelsTab* Levels() { return ChapterScreen() ? &ChapterScreen()->parts().levels : nullptr; }

// Steps 39 and 64 are the same but for their number. There is no text, and the step has
// kNeedsTarget because the item that opens a group may be absent, which gives a null node.
TutorStep OpenGroup(int step) {
    const auto open = [] {
        ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
        if (ChapterScreen() && chapter) ChapterScreen()->parts().sequences.HandleChapterLevelOpen(*chapter);
    };
    return {
        .step = step,
        .hole = [] { return Hole::Around(Levels() ? Levels()->GetChapterLevelAddItem() : nullptr, 1.5f); },
        .flags = kNeedsTarget,
        .action = open,
        .delay = 0.5f};
}

void OpenLastChest() {
    ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (!ChapterScreen() || !chapter) return;
    // One chest, two outcomes: a reward that is due is handed out, otherwise the screen about the
    // level keys opens. Without a screen or a chapter the function has already returned.
    if (chapter->CanGetReward())
        ChapterScreen()->parts().sequences.HandleChapterLevelReward(*chapter);
    else
        ChapterScreen()->EnterLevelKeyInfo();
}

// --- The booster of the running tutorial

GameFunctionProp* Booster() {
    // The booster steps below are shared by all booster tutorials, so the booster follows from the
    // running one. Null if that tutorial has no booster lessons, and the answer can change as soon
    // as another tutorial runs.
    const TutorSteps::BoosterLessons* lessons = TutorSteps::BoosterOf(Tutors().running_tutor());
    return lessons ? Boosters().game_prop(lessons->booster) : nullptr;
}

Hole BoosterSlot() { return Hole::Around(ChapterScreen() && Booster() ? Booster()->node() : nullptr, 1.5f); }

TutorStep::Words AboutBooster() {
    // Gives the name first and the description second; the text of step 35 depends on that order.
    // With no booster the list is empty.
    const FunctionPropInfo* prop = Booster() ? Booster()->prop_info() : nullptr;
    return prop ? TutorStep::Words{prop->GetPropName(), prop->GetPropDescribe()} : TutorStep::Words{};
}

void ShowBoosterInShop() {
    if (Booster()) TutorMenus::OpenBoosterTips(*Booster()->prop_info());
}

void GiveBooster(const Callback& go_on) {
    // go_on must be called on this path too, or the tutorial would wait for a gift that does not
    // come.
    if (!Booster()) return go_on();
    FunctionPropInfo* prop = Booster()->prop_info();
    // The prop is captured and not looked up again, because go_on() runs first and may change the
    // running tutorial on which Booster() depends. The tips are closed after that.
    const Callback done = [prop = Ref(prop), go_on] {
        go_on();
        TutorMenus::CloseBoosterTips(*prop);
    };
    prop->Unlock();
    // `done` is passed for both callbacks, so the tutorial goes on whichever of them is called.
    Economy().GetFreeFunctionProp(prop, done, done, TutorMenus::BoosterButton());
}

void AttachBooster() {
    GameFunctionProp* booster = Booster();
    // An attached booster is left alone, so a second call does not reach its touch listener again.
    if (booster && !booster->IsAttach()) booster->HandleAttachPropTouchListener(booster->widget_node());
}

void AttachFreeBooster() {
    // Handles a missing booster itself, which is why the check comes after it.
    AttachBooster();
    if (!Booster() || !ChapterScreen()) return;
    Booster()->Attach();
    Node* mark = Below(Booster()->node(), "Image_tutor_free");
    // The mark for a free booster is hidden if the chapter screen shows the tutorial for a failed
    // level. Its text is set in either case.
    SetShown(mark, !ChapterScreen()->parts().failed_tutor_shown);
    if (mark) ViewTexts::SetTexts(mark, {{"Text_num", TextId::kFree}});
}

}  // namespace

// Built once, at the first call. ToTab(), Pick(), Upgrade() and OpenGroup() run at that moment, so
// they may store tabs and finders but no screen, machine or level, none of which need exist yet. A
// new helper must keep to this. Rows are grouped by theme and not by number: step 44 stands before
// 33. Steps 37 and 42 light up the same slot, but 37 attaches the booster with the mark for a free
// one, while 42 does what a plain tap would.
std::span<const TutorStep> TutorSteps::OnTheMap() {
    // clang-format off
    static const TutorStep kSteps[] = {
        // Into the first restaurant, and on to the next city
        {.step = 7, .text = 20006, .hole = Restaurant, .flags = kNeedsTarget, .long_action = EnterRestaurant},
        {.step = 8, .hole = StartButton, .flags = kLeaves, .action = StartLevel},
        {.step = 44, .text = 20039, .hole = Bus, .flags = kSkip | kLeaves, .action = WithMap(&GameMapView::TakeBus)},
        {.step = 33, .text = 20031, .hole = Candy, .flags = kNeedsTarget | kPays,
         .action = WithMap(&GameMapView::GetTagnGuo), .delay = 0.5f},

        // Upgrades
        ToTab(11, 20017, EChapterInfoSubType_Machine, 0.8f),
        Pick(12, 20018, StoveToUpgrade),
        {.step = 13, .text = 30393, .hole = [] { return Hole::ShapeOf(OnCard("Node_detail/Image_kitchen/Node_num")); },
         .second_hole = [] { return Hole::ShapeOf(OnCard("Node_detail/Image_kitchen/Node_time")); },
         .flags = kNoHand | kNoSkip},
        Upgrade(14, 20019, StoveToUpgrade),
        Pick(15, 20020, PlatesToUpgrade),
        Upgrade(16, 20021, PlatesToUpgrade),
        ToTab(17, 0, EChapterInfoSubType_Level, 0.6f),
        ToTab(59, 30399, EChapterInfoSubType_BaseFood, 0.8f),
        Upgrade(76, 20019, NeededMachine, kNeedsTarget),

        // A second grade, groups, and the chapter's reward
        {.step = 26, .text = 20009,
         .hole = [] { return Hole::Around(Levels() ? Levels()->GetChapterLevelItem(LastPassedLevel()) : nullptr, 1.5f); },
         .flags = kNoSkip | kNeedsTarget, .action = [] { if (Levels()) Levels()->Select(LastPassedLevel(), true); },
         .delay = 0.6f},
        {.step = 27, .text = 20010, .hole = StartButton,
         .second_hole = [] { return Hole::Around(Below(OnCard("Node_detail/Node_level"), "Image_reward/Image_key_bg"), 1.5f); },
         .flags = kNoHand | kNoSkip | kLeaves, .action = StartLevel},
        OpenGroup(39),
        OpenGroup(64),
        {.step = 56, .text = 20110, .hole = [] { return Hole::Around(Levels() ? Levels()->GetChest() : nullptr, 1.5f); },
         .flags = kNeedsTarget, .action = OpenLastChest, .delay = 0.6f},

        // The five boosters
        {.step = 35, .text = 60042, .words = AboutBooster, .hole = BoosterSlot, .flags = kNeedsTarget | kSlashBreaks,
         .action = ShowBoosterInShop, .delay = 0.5f},
        {.step = 36, .text = 20034, .hole = [] { return Flat(TutorMenus::BoosterButton()); }, .flags = kPays,
         .long_action = GiveBooster},
        {.step = 37, .text = 20035, .hole = BoosterSlot, .flags = kNeedsTarget, .action = AttachFreeBooster, .delay = 0.5f},
        {.step = 42, .text = 20036, .hole = BoosterSlot, .flags = kNeedsTarget, .action = AttachBooster, .delay = 0.5f}};
    // clang-format on
    return kSteps;
}
