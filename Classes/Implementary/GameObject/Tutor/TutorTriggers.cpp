// Tries to start a tutorial: before a level, on the chapter screen, and on the map. The first in each table
// that may start wins. Delays count from the end of the screen's fade.
#include "Core/Logger.h"
#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/GameObject/Tutor/TutorMenus.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewDelays.h"

namespace {

using namespace TutorId;
using TutorPlaces::ChapterScreen;

// --- Before a level

enum class Play {
    Waits,       // the level starts after the tutorial
    Paused,      // the level has started, so that there is an order to point at
    ReadyDishes  // like Paused, and the first guest wants what stands ready
};

// One row of the table below. `delay` is in seconds and comes on top of the screen's fade.
struct PlayTrigger {
    int tutor;
    Play play = Play::Waits;
    float delay = 0;
    bool uses_booster = false;  // waits for the first guest, and can't be skipped
};

// The order is the priority: kDustbin gets its turn only if neither kNewUser nor kCombo starts.
constexpr PlayTrigger kBeforeLevel[] = {{kNewUser},
                                        {kCombo, Play::ReadyDishes},
                                        {kDustbin, Play::ReadyDishes},
                                        {kLoveObjective, Play::Paused},
                                        {kChinaPatience, Play::Paused, 1},
                                        {kCakePlay, Play::Paused, 0.1f, true},
                                        {kCandyPlay, Play::Paused, 0.1f, true},
                                        {TutorId::kLimitDuration},
                                        {kComboObjective},
                                        {kNoGuestGone},
                                        {kNoDustbin},
                                        {kNoBurntFood},
                                        {kNoWrongDish},
                                        {kChinaTime}};

// Has two uses: it ends a tutorial that the level waits for, and it starts the level early for a
// tutorial that needs guests.
void StartGame() {
    if (Hud()) Hud()->StartGame(false);
}

// Ends a tutorial that ran over a started level, by undoing what CheckPlayTutor() set up: the
// difficulty first, then the pause. The difficulty is reset even where only the pause was set.
void PlayOn() {
    Level().SetDefaultDifficulty();
    // The level may have been resumed already by the time the tutorial ends.
    if (Level().is_level_pause()) Level().LevelResume();
    Orders().RunNextMissions(true);
}

// --- On the map: preparing the screen for a tutorial

void OpenChapter(int level) {
    if (GameChapterView* view = Views().GetGameChapterView())
        view->EnterChapterInfo(Runtime().select_chapter_id_, EChapterInfoSubType_Level, level);
}
void OpenLevels() { OpenChapter(0); }

void OpenAtLastLevel() {
    // Without a chapter or a last level this falls back to 0, the value that OpenLevels() passes.
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    OpenChapter(chapter && chapter->GetLastLevel() ? chapter->GetLastLevel()->GetLevelId() : 0);
}

// `tutor` must be one of a booster's lessons, as the result of BoosterOf() is used without a
// check. The booster is looked up now, but the chapter screen only after the delay, since it may
// have been closed by then.
void ScrollToBooster(int tutor, float delay) {
    ViewDelays::DelayTimeFunc(delay, [booster = TutorSteps::BoosterOf(tutor)->booster] {
        if (ChapterScreen()) ChapterScreen()->parts().level_detail.ScrollToLevelDetailProp(booster);
    });
}

void OpenAtLostLevel() {
    const LevelList& levels = *PlayerLists::GetLevelList();
    // Must come before OpenChapter(), which opens whichever chapter is selected.
    Runtime().select_chapter_id_ = levels.last_chapter_id;
    Runtime().enter_level_id_ = levels.last_level_id;
    OpenChapter(levels.last_level_id);
    // The tutorial is known here because CheckProgressTutor() prepares the screen only after the
    // start. The scroll comes 0.7 s later, well within the 2.5 s that these tutorials wait.
    ScrollToBooster(Tutors().running_tutor(), 0.7f);
}

void CloseChapter() {
    if (ChapterScreen()) ChapterScreen()->ExitChapterInfo();
}

void ShowCandy() {
    CloseChapter();
    // A restart of the game may have hidden the candy.
    if (GameMapView* map = Views().GetCurMapView()) map->EffectTangGuoTips();
}

// The highlight set here stays until AfterPiggy() takes it off, so the two belong together in a
// row of the table.
void ShowPiggy() {
    CloseChapter();
    if (!HomeHud()) return;
    HomeHud()->RefreshGiftsList();  // the piggy bank's event may have begun just now
    HomeHud()->HighlightOnGift(HudTag::kPiggy);
}

// The block is a template argument so that each use is a plain function without parameters, which
// fits MapTrigger::prepare.
template <int kBlock>
void SlideIn() {
    CloseChapter();
    if (HomeHud()) HomeHud()->MenuUIShowAction(kBlock);
}

void ShowVouchers() {
    // The button is made visible before its block slides in.
    if (HomeHud()) SetShown(HomeHud()->FindWidget("Image_poke_ball"), true);
    SlideIn<HudBlock::kPokeBall>();
}

// --- On the map: how the chain of pop-ups goes on

// Runs `done` when the menu that the tutorial has opened is closed, or at once if there is none.
void AfterMenus(const Callback& done) {
    constexpr float kLookSecs = 0.2f;
    // A tutorial that still runs counts as busy too, such as the one that AfterFirstPhoto()
    // starts.
    if (!CurrentScreen()->IsCurUIShow() && !Tutors().IsTutorRunning(kNone)) return done();
    // Looks again every 0.2 s. The old screen is only compared, not used, and once another screen
    // is current the looking stops without a call of `done`.
    ViewDelays::DelayTimeFunc(kLookSecs, [screen = CurrentScreen(), done] {
        if (screen == CurrentScreen()) AfterMenus(done);
    });
}

// The tutorial about the bus ends before the bus has answered the tap.
void AfterBus(const Callback& done) {
    ViewDelays::DelayTimeFunc(0, [done] { AfterMenus(done); });
}

void AfterPiggy(const Callback& done) {
    if (HomeHud()) HomeHud()->HighlightOffGift(HudTag::kPiggy);
    AfterMenus(done);
}

void AfterWorks(const Callback& done) {
    // The diary is opened first, so that AfterMenus() has a menu to wait for and `done` runs when
    // the player closes it.
    OpenDiary(kDiaryAchievements);
    AfterMenus(done);
}

void AfterFirstPhoto(const Callback& done) {
    // The result doesn't matter: if the second tutorial can't start, AfterMenus() waits only for
    // menus that are open.
    Tutors().CheckTutor(kDiaryPhoto, {.allow_outside = true});
    AfterMenus(done);
}

void AfterGuild(const Callback& done) {
    // If the invitation opens, `done` is handed over to it. If not, it has to run here, or the
    // chain of pop-ups would stop.
    if (!OpenGuildInvitation(done)) done();
}

// Plain function pointers keep the table constexpr. Without `prepare` the screen stays as it is,
// and without `go_on` the chain goes on as soon as the tutorial ends.
struct MapTrigger {
    int tutor;
    float delay;
    bool allow_outside = false;
    void (*prepare)() = nullptr;
    void (*go_on)(const Callback& done) = nullptr;
};

// The order is the priority. `prepare` runs right after the start and the first step only after
// `delay`, so the delay has to leave time for whatever `prepare` opens or slides in.
constexpr MapTrigger kOnMap[] = {
    {kLevelGroup, 3, true, OpenAtLastLevel},
    {kLevelGroupAgain, 3, true, OpenAtLastLevel},
    {kFirstChapter, 0.5f, true},
    {kUpgradeItem, 2.5f, true, OpenLevels},
    {kChinaBaseFood, 2.5f, true, OpenLevels},
    {kGradeUp, 1.5f, true, OpenLevels},
    {kKeys, 1, true, OpenLevels},
    {kCakeGet, 0.5f, false, [] { OpenShop({.page = ShopPage::Props, .free_prop = BoosterId::kCake}); },
     AfterMenus},
    {kCandyGet, 0.5f, false, ShowCandy},
    {kDoubleIncomeRecommend, 2.5f, false, OpenAtLostLevel},
    {kNoBurnRecommend, 2.5f, false, OpenAtLostLevel},
    {kInstantCookRecommend, 2.5f, false, OpenAtLostLevel},
    {kSlowComboRecommend, 2.5f, false, OpenAtLostLevel},
    {kAutoServeRecommend, 2.5f, false, OpenAtLostLevel},
    {kPiggy, 0, false, ShowPiggy, AfterPiggy},
    {kPiggyWalkthrough, 0, false, ShowPiggy, AfterPiggy},
    {kNextMap, 0.5f, false, CloseChapter, AfterBus},
    {kDailyTasks, 0.5f, true, CloseChapter, AfterMenus},
    {kChapterWorks, 0.5f, true, SlideIn<HudBlock::kObjective>, AfterWorks},
    {kPhotos, 1, false, SlideIn<HudBlock::kObjective>, AfterFirstPhoto},
    {kDiaryPhoto, 1.1f, false, SlideIn<HudBlock::kObjective>, AfterMenus},
    {kDressUp, 1, false, SlideIn<HudBlock::kDress>, AfterMenus},
    {kChefRoad, 2, true, TutorMenus::OpenChefRoad, AfterMenus},
    {kChefRoad3, 2, true, TutorMenus::OpenChefRoad, AfterMenus},
    {kGuild, 1, false, SlideIn<HudBlock::kGuild>, AfterGuild},
    {kPokeBall, 1, false, ShowVouchers, AfterMenus}};

}  // namespace

bool TutorManager::CheckPlayTutor() {
    const LevelInfo* level = Level().level_info();
    if (!level) return false;
    // Seconds until the first order of the level, which a booster's tutorial adds to its delay.
    // With a fade of 0.5 s and a first order at 3 s, kCakePlay waits 0.5 + 0.1 + 3 = 3.6 s.
    const float first_order = level->GetMissionStartTime(Level().GetCurLevelPlayProgressType());
    for (const PlayTrigger& trigger : kBeforeLevel) {
        const TutorRun run{
            .on_end = trigger.play == Play::Waits ? StartGame : PlayOn,
            .delay = Screens().transition_secs() + trigger.delay + (trigger.uses_booster ? first_order : 0),
            .allow_outside = !trigger.uses_booster};
        // Nothing about the level has been touched yet, so a tutorial that may not start leaves no
        // trace for the next row.
        if (!CheckTutor(trigger.tutor, run)) continue;
        // Done before StartGame(), so that the level begins with the dishes ready and the
        // difficulty already at 0. PlayOn() restores the difficulty.
        if (trigger.play == Play::ReadyDishes) {
            Level().SetDifficulty(0);
            Machines().AutoProduce();
        }
        // These tutorials need a level that has begun but stands still, until PlayOn() resumes it.
        // For Play::Waits the start is left to `on_end`.
        if (trigger.play != Play::Waits) {
            StartGame();
            Level().LevelPause();
        }
        return true;
    }
    return false;
}

bool TutorManager::CheckPropTutor(const Callback& on_end) {
    const LevelInfo* level = Runtime().GetEnterLevelInfo();
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // The boosters are on a level's card, so the screen must be visible and show its level tab.
    if (!ChapterScreen() || ChapterScreen()->tab() != EChapterInfoSubType_Level) return false;
    if (!chapter || !level || !level->CanLevelPlay()) return false;

    // A chapter with a grade-up level gets 3 s, the others 1.5 s. The scroll to the booster begins
    // 0.2 s before the first step, after 2.8 or 1.3 s.
    const float delay = chapter->GetChapterGradeUpLevel() ? 3 : 1.5f;
    // Both lessons of a booster are tried before the next booster, and getting it comes before
    // using it.
    for (const TutorSteps::BoosterLessons& lessons : TutorSteps::AllBoosterLessons())
        for (const int tutor : {lessons.get, lessons.use}) {
            if (!CheckTutor(tutor, {.on_end = on_end, .delay = delay})) continue;
            ChapterScreen()->parts().level_detail.LockLevelStartBtn();
            ScrollToBooster(tutor, delay - 0.2f);
            return true;
        }
    return false;
}

bool TutorManager::CheckProgressTutor(const Callback& next) {
    Logger::Dev("TutorManager", "CheckProgressTutor");
    // Once() keeps `next` from running twice, whichever way the chain of callbacks reaches its
    // end. The map is unlocked before `next`, which may open the next pop-up.
    const Callback done = Once([next] {
        if (GameMapView* map = Views().GetCurMapView()) map->UnlockUI();
        Run(next);
    });
    for (const MapTrigger& trigger : kOnMap) {
        const TutorRun run{.on_end = [done, go_on = trigger.go_on] { go_on ? go_on(done) : done(); },
                           .delay = Screens().transition_secs() + trigger.delay,
                           .allow_outside = trigger.allow_outside};
        if (!CheckTutor(trigger.tutor, run)) continue;
        // Comes after CheckTutor(), so that no menu opens for a tutorial that may not start, and
        // because OpenAtLostLevel() asks which tutorial is running.
        if (trigger.prepare) trigger.prepare();
        return true;
    }
    // No tutorial took over `done`, so the caller's chain goes on at once.
    Run(next);
    return false;
}
