/*
 * Holds the steps by which a play ends: booking a win or a loss, taking energy, opening the
 * result, and leaving or replaying. ShowResult tries the result views one after another, and these
 * views call back into ReportWin, RecordFailure, LeaveFor and Replay. Leaving and replaying both
 * exit the current level before the next screen is loaded. Apart from the note of whether energy
 * was spent, the state lives in the level, the runtime info and the player's data.
 */
#include "Implementary/Screen/Play/Game/LevelFlow.h"

#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "Implementary/Screen/Play/Game/LevelsEndlessGameView.h"
#include "Implementary/Screen/Play/Game/MinigameResultView.h"
#include "Implementary/Screen/Play/Mini/MinCookingGame.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

namespace LevelFlow {

namespace {

// Tried in turn until a result shows. Parties whose views are missing get the ordinary result.
using ResultOpener = bool (*)(bool won);
// The order matters: the special kinds come first, and the ordinary result, which doesn't ask for
// the kind of level, comes last. An entry returns false if its kind isn't being played or its view
// is missing, and so passes the level on to the next.
constexpr ResultOpener kResults[] = {
    [](bool won) {
        MinCookingGame* view = Level().is_mini_game() ? Views().GetMinCookingGame() : nullptr;
        if (view) won ? view->EnterResultSuccess() : view->EnterResultFailed();
        return view != nullptr;
    },
    [](bool won) {
        MinigameResultView* view = Level().IsMiniGameLevel() ? Views().GetMinigameResultView() : nullptr;
        if (view) won ? view->EnterResultSuccess() : view->EnterResultFaild();
        return view != nullptr;
    },
    [](bool won) {
        const bool endless = Endless().IsCurPlayLevelsEndless();
        LevelsEndlessGameView* view = endless ? Views().GetLevelsEndlessGameView() : nullptr;
        if (view) won ? view->EnterEndlessSuccess() : view->EnterEndlessFailed();
        return view != nullptr;
    },
    [](bool won) { return ActivityManager::IsCurPlayParty() && OpenPartyResult(won); },
    [](bool won) {
        GameResult* view = Views().GetGameResult();
        if (view) won ? view->EnterResultSuccess() : view->EnterResultFaild();
        return view != nullptr;
    }};

// Belongs to no particular level: it keeps its value until the next SpendPlayEnergy.
bool has_spent_energy = false;

}  // namespace

bool IsMiniPlay() { return Level().is_mini_game() || Level().IsMiniGameLevel(); }

std::string LevelName(const LevelInfo& level, bool is_counted) {
    const ActivityInfo* party = ActivityManager::GetCurPlayParty();
    if (!party || !level.GetChapterInfo()->IsSingleEndlessChapter()) return level.GetLevelFullName();
    // With a total progress of 40 and a `level_count` of 3 the name carries the number 43. If
    // `is_counted` is true it is 42, because the count then includes this level's win already.
    const int beyond = PlayerLists::GetSingleEndlessList()->level_count() - is_counted;
    return Texts().sign_str(TextId::kLevelNumber, party->GetTotalProgress() + beyond);
}

void SpendPlayEnergy() {
    Settings::Batch one_write;
    PlayerInfo& player = Player();
    // The check comes before the taking, so a play that costs nothing takes nothing. The flag
    // becomes true only if the energy was really consumed, be it the party's or the ordinary one.
    has_spent_energy = ActivityManager::IsCurPlayActivityEnergyParty()
                           ? Runtime().CanConsumeActivityEnergy() && player.ConsumeActivityEnergy()
                           : Runtime().CanConsumeEnergy() && player.ConsumeEnergy();
    User().ResetGameUnfinishedLevelDate();
    Records().WriteAllRecordCache();
}

bool HasSpentEnergy() { return has_spent_energy; }

void GiveUpStreaks() {
    // An event with nothing at stake is left alone.
    for (const ActivityKind& kind : ActivityKind::All())
        if (EventRules::Of(kind.type).IsAtStake()) EventRules::Of(kind.type).GiveUp();
}

void ReportWin() {
    // Needs a current level, as the pointer is used unchecked; GameResult::EnterResultSuccess
    // returns early without one, before it gets here.
    const LevelInfo* level = Level().level_info();
    Platform().AnalyticLevelSuccessEvent(level->GetAnalyticMapCode(), level->GetAnalyticChapterCode(),
                                         level->GetAnalyticLevelCode(), Level().GetTotalReward());
}

void RecordFailure(bool report_result) {
    const LevelInfo* level = Level().level_info();
    if (!level) return;
    // A level may have no content here; its maximum income is then booked as 0.
    const CustomLevelData* content = LevelContent();
    PlayerLists::GetLevelList()->FailedLevel(level->id(), Level().GetCurLevelPlayProgressType(),
                                             Level().GetLevelCurProgress(),
                                             content ? content->GetSrcMaxIncome() : 0);
    // With `report_result` false only this step is left out: the loss still goes into the level
    // list and to analytics.
    if (report_result)
        Level().HandleLevelResultFeature(kLevelFailure, Level().IsLevelNeedRevive(), level->replay_mark);
    Platform().AnalyticLevelFailedEvent(level->GetAnalyticMapCode(), level->GetAnalyticChapterCode(),
                                        level->GetAnalyticLevelCode(), 0);
}

void ShowResult(bool won) {
    for (ResultOpener open : kResults)
        if (open(won)) return;
    // No view could show the result, so the player is taken to the map instead of being left in a
    // finished level.
    LeaveFor(won ? EScreenAppointStateType_WonQuit : EScreenAppointStateType_LostQuit);
}

void LeaveFor(EScreenAppointStateType arrival, int value, int value2, EGameScreenID screen) {
    // Input is locked first, so that nothing can be pressed while the level is being taken down.
    // The arrival state has to be set before the loading starts, because it is meant for the
    // screen that comes next.
    CurrentScreen()->LockUi("LevelFlow::LeaveFor");
    Level().ExitLevel();
    Screens().SetScreenAppointState(arrival, value, value2);
    Screens().LoadingAndGoToScreen(screen, false);
}

void Replay() {
    // Fetched before ExitLevel but still read after it for EnterLevel, so the LevelInfo has to
    // outlive the exit.
    const LevelInfo* level = Level().level_info();
    if (!level) return;
    Level().ExitLevel();
    Level().EnterLevel(level->static_level()->chapter_id(), level->GetLevelId(), level->progress, true);
    CurrentScreen()->LockUi("LevelFlow::Replay");
    // The level is entered anew already, but its screen loads only half a second later. The lock
    // covers this gap and is released under the same name just before the loading.
    ViewDelays::DelayTimeFunc(0.5f, [] {
        CurrentScreen()->UnlockUi("LevelFlow::Replay");
        Screens().LoadingAndGoToScreen(EGameScreenID_GamePlay);
    });
}

void AfterClick(Node* button, Callback then) {
    // `then` is handed to the effect if one plays. Without a button, or if the effect returns
    // false, it is run here, so the player gets on in either case.
    if (!button || !ShowClickEffect(button->AnchorToWorld(), then)) Run(then);
}

GrowthValues PlayValues(GrowthValues more) {
    // The shared entries join the caller's own; `more` is a copy, so the caller's set stays as it
    // was.
    more.insert({{ParamId::kChapter, Runtime().select_chapter_id_},
                 {ParamId::kLevel, Runtime().enter_level_id_},
                 {ParamId::kGrade, Level().LevelGrade2FeatureParamIndex()}});
    return more;
}

}  // namespace LevelFlow
