// What the buttons of a level's card do.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelDetail.h"
#include "Implementary/Screen/Menu/Map/Chapter/LevelsTab.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Widget.h"

namespace {

// Takes the grade from next_progress(), the one about to be played, and turns it into the index
// that the report uses.
void ReportDrawnBooster(const LevelInfo& level) {
    constexpr int kPlayedWithBooster = 1, kBeforeLevel = 1;
    Growth().Report(FeatureId::kFreeProp,
                    {{ParamId::kChapter, level.static_level()->chapter_id()},
                     {ParamId::kLevel, level.GetLevelId()},
                     {ParamId::kGrade, LevelInfo::LevelGrade2FeatureParamIndex(level.next_progress())},
                     {ParamId::kFreePropAction, kPlayedWithBooster},
                     {ParamId::kFreePropMenu, kBeforeLevel}});
}

// The flower that lends boosters for `level`, or null.
ActivityInfo* FlowersFor(const LevelInfo* level) {
    // A null level, a level without a chapter and a level outside the event all give null.
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    return chapter && chapter->IsActivityLevel(level) ? Events().GetRunningFlowerMasterActivity() : nullptr;
}

}  // namespace

// The listeners are set once, in the constructor, while the entered level changes. Each tap
// therefore asks Runtime() for it anew.
void LevelDetail::WireButtons() const {
    AddClickListener(start_, [this] {
        const LevelInfo* level = Runtime().GetEnterLevelInfo();
        if (level && level->IsHardLevel()) return StartHardLevel();
        HandleChapterLevelStart(true, {});
    });
    AddClickListener(video_, [] {
        LevelInfo* level = Runtime().GetEnterLevelInfo();
        // The level is captured at the tap, so the report names the one the video was watched for.
        // It is sent before the flower's boosters are checked.
        PlayWithVideoBooster(level, [level] {
            ReportDrawnBooster(*level);
            ActivityInfo* flowers = FlowersFor(level);
            // Without a streak, the flower takes its boosters away, and the drawn one with them.
            if (flowers && flowers->GetCurProgressRunningIndex() > 0)
                flowers->CheckFlowerMasterActivityLevelCurProps();
        });
    });
    AddClickListener(cool_down_, [this] { OfferEndOfCoolDown(); });
    AddClickListener(find_, [this] { FindLevelToPlay(); });
}

// Runs in stages: a missing chapter is downloaded instead of started; then energy is checked if
// asked; then the guard is held while the click is shown; at last the level is entered. Without a
// chapter or an entered level nothing happens.
void LevelDetail::HandleChapterLevelStart(bool check_energy, const Callback& before_start) const {
    const ChapterInfo* chapter = Chapter();
    if (!chapter || !Runtime().GetEnterLevelInfo()) return;
    ContentServices& services = ContentServices::Get();
    if (services.HasBundles() && !services.IsPresent(*chapter)) return StartDownloadChapter(chapter, true);

    // Releases the guard that `start` took, as the first step on entering.
    const Callback enter = WhileOnTab([=, this] {
        parts().guard.Release(ChapterGuard::kStart);
        // Runs this late so that a download or a failed energy check does not trigger the caller's
        // step, such as the start of a hard level's cool-down.
        Run(before_start);
        view_.CheckChapterUIShow();
        Chests().CheckSurpriseChest();
        // The entered level is looked up again, because the energy check and the click lie between
        // the tap and this point.
        if (ActivityInfo* flowers = FlowersFor(Runtime().GetEnterLevelInfo()))
            flowers->CheckFlowerMasterActivityLevelCurProps();
        Runtime().StartLevel(WhileAlive([this] { RefreshChapterLevelDetailProps(false); }));
    });
    const Callback start = [=, this] {
        parts().guard.Hold(ChapterGuard::kStart);
        MapGuides::ShowClick(start_, enter);
    };
    // Without the energy check, StartOrRecover and its ways of recovering are skipped altogether.
    if (!check_energy) return start();
    StartOrRecover(start, {.leave = [this](Callback gone) { view_.LeaveForMenu(std::move(gone)); },
                           .back = ComeBack(),
                           .offers_churn_gift = true});
}

// A hard level costs no energy, and its cool-down begins when it starts, not when it ends.
void LevelDetail::StartHardLevel() const {
    // The city's step is handed over as before_start and so comes before StartLevel. Without a
    // city the level still starts, but no cool-down begins.
    HandleChapterLevelStart(false, [] {
        if (MapInfo* city = Chapter()->GetMapInfo()) city->PlayHardLevel();
    });
}

// Goes from question to purchase to start, each step in the callback of the one before. Both
// callbacks are wrapped in WhileOnTab, since the player may have moved on by the time they are
// called.
void LevelDetail::OfferEndOfCoolDown() const {
    const Callback buy = WhileOnTab([this] {
        Economy().ResetHardLevelCoollingDownForBuy(Chapter(), WhileOnTab([this] { StartHardLevel(); }), {});
    });
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN(MapInfo::GetHardLevelResetCoollingDownCostTips(), {.yes = buy});
}

// Tries three places in turn: a level with a cell on this tab, the chapter's replay levels, and
// finally the map outside the chapter.
void LevelDetail::FindLevelToPlay() const {
    ChapterInfo* chapter = Chapter();
    if (!chapter) return;
    const LevelsTab& levels = parts().levels;
    // The cell decides, not the level: a level found without a cell on the tab falls through to
    // the next choice.
    if (LevelInfo* found = chapter->FindLevel(); Widget* cell = levels.GetChapterLevelItem(found)) {
        levels.Select(found, true);
        levels.ScrollToCell(cell);
    } else if (chapter->CheckReplayLevels()) {
        const LevelInfo* replay = chapter->GetReplayLevel();
        // Goes through RefreshChapterInfo because the levels tab is already open, and selecting it
        // directly would return early. A focus of 0 is passed when there is no replay level.
        view_.RefreshChapterInfo(chapter->id(), EChapterInfoSubType_Level, replay ? replay->GetLevelId() : 0);
    } else {
        // The search on the map waits until the chapter has been left.
        view_.ExitChapterInfo([this] { view_.FindChapterLevelKey(false, false); });
    }
}
