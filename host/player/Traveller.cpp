/*
 * Finds the way through the game's screens, either to a calm map with Settle or into a level with
 * GoToLevel. Both go in steps of half a second: they let time pass, look at what shows, and do at
 * most a little about it. A tutorial goes first, then the current errand, which Pursue brings one
 * tap nearer at a time. When several steps in a row achieve nothing, ClearTheWay gets rid of what
 * is in front. Each deed is noted, so that a failure can tell what was done last.
 */
#include "host/player/Traveller.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/HotUpdate/Downloads.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"
#include "engine/run/Stage.h"
#include "host/player/Hand.h"

namespace {

// Buttons that take a player past a pop-up without paying, the best first. Those from Button_take on end a
// run of the magic boxes and a turn of the dial, which can't be closed, and hide the developers' panel of
// records.
constexpr std::string_view kWaysOn[] = {
    "Button_take_home", "Sheet_stay",     "Sheet_cancel",   "Button_open",   "Button_goto_next_map",
    "Button_continue",  "Button_get",     "Button_collect", "Button_reward", "Button_no",
    "Button_later",     "Button_cancel",  "Image_close",    "Button_close",  "Button_ok",
    "Button_back",      "Image_back",     "Button_keep",    "Button_end",    "Text_notice",
    "Button_take",      "Button_give_up", "Panel_box0",     "Button_stop",   "Image_storage_test"};

constexpr float kStepSecs = 0.5f;
// 600 steps are 300 seconds of waiting, besides the time that taps and downloads take. Three steps
// without a deed are allowed before buttons are pressed, since a screen may just be changing.
constexpr int kMostSteps = 600, kPatientSteps = 3;

bool Shows(EGameScreenID id) { return CurrentScreen() && CurrentScreen()->screen_id() == id; }

// Of several matches, takes the first that has a free spot to touch. Null means that nothing fits
// or that all matches are covered.
const Node* First(std::string_view what) {
    for (const Node* node : FindVisible(what))
        if (Hand::FreePoint(node)) return node;
    return nullptr;
}

// The quotes make this a search for the text shown rather than for a node's name.
bool Says(EStringId text) { return !FindVisible('"' + Texts().str(text) + '"').empty(); }

bool LacksContent(const Errand& errand) {
    // A journey needs the map of the next city, while other errands need the files of their
    // chapter. An errand without a chapter lacks nothing.
    if (errand.kind == Errand::Travel) return !errand.city->GetNextMap()->CheckMapCsbFileIsExist(true);
    return errand.chapter && !errand.chapter->CheckChapterCsbFile();
}

}  // namespace

bool Traveller::LevelRuns() {
    return Shows(EGameScreenID_GamePlay) && Level().is_level_state_run() && Level().is_level_running();
}

std::string Traveller::Settle(const std::function<bool()>& is_there) {
    constexpr int kCalmSteps = 8;
    for (int step = 0, calm = 0, idle = 0; step < kMostSteps; ++step) {
        if (!session_.Pass(kStepSecs)) return "the game has ended";
        // Eight steps in a row, about 4 seconds, must show the map with its menu button free. A
        // pop-up that covers the button starts the count again, so one that comes late is still
        // noticed.
        calm = Shows(EGameScreenID_GameMap) && First("Image_menu") ? calm + 1 : 0;
        if (LevelRuns() || calm == kCalmSteps || (is_there && is_there())) return {};
        // While the map looks calm nothing is pressed. Pursue is used on the homepage alone, to
        // get into the game; on the map it would walk on into a chapter.
        if (calm > 0 || FollowTutorial() || (Shows(EGameScreenID_Homepage) && Pursue()))
            idle = 0;
        else if (++idle >= kPatientSteps)
            ClearTheWay(idle - kPatientSteps);
    }
    return "no way leads to the map: last it " + last_deed_;
}

std::string Traveller::GoToLevel(const LevelInfo* stuck) {
    // An empty result has two meanings, and done_ tells them apart: it becomes true if the map has
    // no errand left, and stays false if a level runs.
    done_ = false;
    waits_ = 0;
    for (int step = 0, idle = 0; step < kMostSteps; ++step) {
        if (!session_.Pass(kStepSecs)) return "the game has ended";
        if (LevelRuns()) return {};
        if (FollowTutorial()) {
            idle = 0;
            continue;
        }
        // The errand is chosen anew at each step on the map, as the last deed may have fulfilled
        // it. On other screens the last one is kept.
        errand_ = Shows(EGameScreenID_GameMap) ? Errand::Next(stuck) : errand_;
        if (Shows(EGameScreenID_GameMap) && errand_.kind == Errand::None) return done_ = true, "";
        // Downloads come before the errand, since without its files the errand can't go on. The
        // first call of ClearTheWay gets 0 tries, at the third idle step; the fifteenth gives 12.
        if (FetchContent() || Pursue())
            idle = 0;
        else if (++idle >= kPatientSteps)
            ClearTheWay(idle - kPatientSteps);
    }
    return "no way leads to a level: errand " + std::to_string(errand_.kind) + ", last it " + last_deed_;
}

// Does the first thing that is possible now and returns true, or false if nothing was. It
// remembers no position: each call works out from the screen what comes next.
bool Traveller::Pursue() {
    // Leaves a developer's editor.
    if (Shows(EGameScreenID_EditorLevel) || Shows(EGameScreenID_EditorGrowth))
        for (const char* button : {"Button_yes", "Image_back", "Panel_ok", "Image_ok", "Image_leave"})
            if (Approach(First(button))) return true;
    // Closing this menu doesn't count as a deed, so the search goes on in the same step.
    if (DevelopMenuView* menu = Views().GetExistDevelopMenuView(); menu && menu->IsCurUIShow())
        menu->ExitDevMenu();
    // Starts a level from the panel that developers see before it.
    if (Approach(First("Panel_level_process_select/Image_play"))) return true;
    if (Shows(EGameScreenID_Homepage)) return Approach(First("Button_start"));
    if (!Shows(EGameScreenID_GameMap) || !Views().ExistCurMapView()) return false;
    // Before a lost level is played again, a menu with its own "Play" button may open.
    if (errand_.kind == Errand::Play && Approach(First("Panel_play_menu/Button_play"))) return true;
    // On the screen of another chapter this gives false. After a few idle steps ClearTheWay then
    // looks for a button that leads out.
    if (const GameChapterView* view = Views().GetExistGameChapterView(); view && view->IsShown())
        return errand_.chapter && Runtime().select_chapter_id_ == errand_.chapter->id() &&
               PursueOnChapterScreen();
    // From the map the way leads to the errand's chapter, or to the entrance if the errand has
    // none.
    const GameMapView& map = *Views().GetCurMapView();
    return Approach(errand_.chapter ? map.GetChapterWidget(errand_.chapter->static_chapter()->number())
                                    : map.entrance());
}

bool Traveller::PursueOnChapterScreen() {
    const GameChapterView& view = *Views().GetExistGameChapterView();
    ChapterParts& parts = view.parts();
    // The order is fixed: the right tab first, then the item on it, then its button. Each call
    // does one of these, and the next call sees the result.
    const auto [tab, focus] = errand_.place;
    if (view.tab() != tab) return Approach(view.GetMenuBtn(tab));
    if (errand_.kind == Errand::OpenChest) return Approach(parts.levels.GetChest());
    if (errand_.kind == Errand::Upgrade) {
        // The details must show the wanted upgrade before the button is pressed, or another one
        // would be bought.
        if (parts.upgrade_detail.shown_id() != focus) return Approach(parts.upgrades(tab).Cell(focus));
        const bool bought = Approach(view.FindWidget("Node_detail/Image_kitchen/Button_levelup"));
        upgrades_ += bought;
        return bought;
    }
    // The level has to be selected first, because the start button belongs to the selected one.
    if (Runtime().GetEnterLevelInfo() != errand_.level)
        return Approach(parts.levels.GetChapterLevelItem(errand_.level));
    // Spends an hour, 3600 seconds, in the background instead of starting without energy. The next
    // step checks the energy again.
    if (!Player().HasEnergy()) return session_.Run("background 3600").empty();
    return Approach(view.FindWidget("Node_detail/Node_level/Button_start"));
}

bool Traveller::FetchContent() {
    constexpr int kMostWaits = 10, kWaitSecs = 60;
    if (!Shows(EGameScreenID_GameMap) || !LacksContent(errand_)) return false;
    if (Says(Downloads::kAskForCity) || Says(Downloads::kAskForContent)) return Approach(First("Button_yes"));
    // The limit is checked before the tap, so after ten waits the message is left alone and the
    // step counts as idle. GoToLevel sets the count back, which allows each call up to ten minutes
    // of waiting.
    if (!Says(Downloads::kStillDownloading) || waits_ == kMostWaits || !Approach(First("Button_ok")))
        return false;
    ++waits_;
    // Ends early once the files are there. Even if the minute runs out this counts as a deed, and
    // the next step looks again.
    session_.Until(kWaitSecs, [this] { return !LacksContent(errand_); });
    last_deed_ = "waited for a download";
    return true;
}

bool Traveller::FollowTutorial() {
    // A message or a sheet may cover the spot that the tutorial wants tapped.
    if (Hand::TapOfTutorial())
        for (const char* way_on : {"Sheet_stay", "Sheet_cancel", "Panel_bg/Image_bg/Button_ok"})
            if (Approach(First(way_on))) return true;
    if (!Hand::FollowTutorial(session_)) return false;
    last_deed_ = "followed a tutorial";
    return true;
}

bool Traveller::Approach(const Node* target) {
    // The path is read before the tap, since the tap may remove the node. Callers pass on what
    // First found, so the target may be null, and the calls here have to cope with that.
    const std::string path = Hand::PathOf(target);
    // A target out of view is pulled into view instead. That counts as a deed too, and the tap
    // follows in a later step.
    if (!Hand::Tap(session_, target) && !Hand::PullIntoView(session_, target)) return false;
    last_deed_ = "went for " + path;
    return true;
}

// Taps a known button. After a dozen failed tries, also taps beside the pop-up or presses "back".
void Traveller::ClearTheWay(int tries) {
    constexpr int kTriesUntilOtherWays = 12;
    // These pointers are good only until something is tapped, as a tap may remove nodes. Each
    // successful Approach below therefore returns at once.
    const std::vector<Node*> reachable = Hand::Reachable();
    // "No" to an offer's question would lead back to the offer.
    if (!FindVisible("Panel_gift").empty() && Approach(First("Button_yes"))) return (void)session_.Pass(1);
    // Closing the terms would end the game.
    if (Approach(First("Panel_privacy_policy/Button_ok"))) return (void)session_.Pass(1);
    // Leaves a lost level that can't be revived: staying leads nowhere.
    if (tries >= kTriesUntilOtherWays && Approach(First("Panel_game_lost/Button_back")))
        return (void)session_.Pass(1);
    // A button may open the same question again and again: then the buttons are tried from the last one.
    std::vector<std::string_view> ways(std::begin(kWaysOn), std::end(kWaysOn));
    // This reverses the order for tries 16 to 23, 32 to 39 and so on. As buttons are pressed only
    // in the first half of each eight, the last ones go first at 16 to 19 and the best ones again
    // at 24 to 27.
    if (tries >= kTriesUntilOtherWays && tries % 16 < 8) std::ranges::reverse(ways);
    // Image_storage_test would open a hidden panel again.
    if (FindVisible("Panel_storage_test").empty()) std::erase(ways, "Image_storage_test");
    for (const std::string_view name : ways)
        for (const Node* node : reachable)
            if (node->Name() == name && (tries < kTriesUntilOtherWays || tries % 8 < 4) && Approach(node)) {
                session_.Pass(1);
                return;
            }
    // From the twelfth try on, each fourth one that pressed no button does something else: 12 and
    // 20 press "back", 16 and 24 tap aside. During a fade nothing is done, as the screen is about
    // to change.
    if (tries < kTriesUntilOtherWays || tries % 4 != 0 || Stage::Get().Fading()) return;
    // A spot near the left edge, where a pop-up in the middle leaves the screen free.
    const Vec2 aside{40, 300};
    tries % 8 == 0 ? (void)session_.Stroke(aside, aside, Hand::kPressSecs) : (void)session_.Run("back");
    last_deed_ = "found no button";
}
