// Levels as they are entered, passed, failed, quit and left.
#include "Core/RecordInterface.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

namespace {

// Such runs borrow ordinary levels. EnterLevel() uses this to keep them from replacing the level
// entered last.
bool IsEndlessRun() {
    return Endless().IsCurPlayLevelsEndless() || RuntimeInfo::SharedGameLevel()->IsZillionaireEndless();
}

// Picks the levels that move mainline_win_streak. A hard level neither lengthens that streak when
// passed nor ends it when failed or quit.
bool IsMainButHard(const LevelInfo& level) { return level.IsMainlineLevel() && !level.IsHardLevel(); }

}  // namespace

// Returns the level `id`; if there is none, logs that `caller` asked for it.
LevelInfo* LevelList::Played(int id, const char* caller) const {
    LevelInfo* played = level(id);
    if (!played) LogFault("%s: no level %d", caller, id);
    return played;
}

// Level 1203 at grade 2 gives "1203_2". FailedLevel() and ForgetFailedCounts() must build the same
// key, so both do it here.
std::string LevelList::FailedCountKey(int level, int grade) {
    return std::to_string(level) + "_" + std::to_string(grade);
}

void LevelList::ForgetFailedCounts() {
    const Settings::Batch all;
    // Walks the static table rather than levels_, so it works without a list object, and tries
    // each grade from 1 to kTopGrade whether or not a count exists.
    for (const auto& [id, level] : StaticLevelTbl::SharedStaticLevelTbl()->static_levels())
        for (int grade = 1; grade <= LevelInfo::kTopGrade; ++grade)
            Settings::Get().Delete(FailedCountKey(id, grade));
}

// If the level is unknown or refuses, null is returned before the history, the counters or the
// chapters are touched.
LevelInfo* LevelList::EnterLevel(int id, int grade, bool moves_index) {
    LevelInfo* entered = level(id);
    if (!entered || !entered->EnterLevel()) return nullptr;
    const bool is_endless = IsEndlessRun();
    const int chapter = entered->static_level()->chapter_id();
    // An endless run leaves the last level as it was. Otherwise the old mistake is dropped along
    // with it, since GetRecommendObj() would base its offer on it.
    if (!is_endless) {
        last_chapter_id = chapter;
        last_level_id = entered->GetLevelId();
        last_grade = grade;
        last_broken_condition = 0;
    }
    PlayerLists::GetChapterList()->EnterLevel(chapter, entered->GetLevelId(), moves_index);
    if (!is_endless) SaveLeveslInfo();
    // ExitLevel() measures the play from this moment.
    enter_time_ = Utils::getSystemTimeFormatForDay(0);
    UserInfo::SharedUserInfo()->UpdateGameLevelTimes();
    ++enter_num;
    BeginPlay();
    return entered;
}

// Forgets the props used in an earlier play, and the progress in daily tasks that only a win would have kept.
void LevelList::BeginPlay() {
    used_prop_ids_.clear();
    DailyTasks().DiscardTaskInfoTemporaryProgress();
}

// Plays the same level again without leaving it. enter_time_ stays, so ExitLevel() counts the
// minutes of all the tries since EnterLevel() together.
void LevelList::ReenterLevel(int id) {
    LevelInfo* entered = Played(id, "LevelList::ReenterLevel");
    if (!entered) return;
    entered->ReenterLevel();
    ++enter_num;
    BeginPlay();
}

// Adds the minutes since EnterLevel() to the play period: entered at 10:00 and left at 10:07 adds
// 7, and a negative distance adds 0. The values tried by a developer last for one stay only.
void LevelList::ExitLevel() {
    // The clock may have been set back during the play.
    play_minutes += static_cast<int>(std::max<int64_t>(Utils::getMinutesDistanceDate(enter_time_), 0));
    used_prop_ids_.clear();
    PlayerLists::GetChapterList()->ExitLevel();
    test_objective_k = test_limit_k = test_waiting_time_k = test_appear_time_k = 0;
}

// The streaks, the next level and the score move only if the level itself accepts the pass. Income
// and pass_num are updated either way, except for a minigame.
void LevelList::PassLevel(int id, int grade, int income, bool moves_index) {
    LevelInfo* passed = Played(id, "LevelList::PassLevel");
    if (!passed) return;
    UserInfo& player = *UserInfo::SharedUserInfo();
    const bool is_minigame = passed->IsMiniGameLevel();
    const bool counts_streaks = !passed->IsMiniLevel() && !is_minigame;
    if (passed->PassLevel(grade)) {
        if (counts_streaks) {
            ++win_streak;
            fail_streak = quit_streak = 0;
            player.UpdateGameDayContinuousSucess();
        }
        if (IsMainButHard(*passed)) ++mainline_win_streak;
        PlayerLists::GetChapterList()->PassLevel(passed->static_level()->chapter_id(), passed->GetLevelId(),
                                                 moves_index);
        // There is no next level to unlock at the end, hence the test.
        if (LevelInfo* next = passed->GetNextLevel()) next->LevelUnlock();
        // win_streak has been raised above, so the second win in a row is already a streak and
        // counts double. The score isn't saved here, as the history is stored once below.
        if (counts_streaks)
            UpdateUserLevelsFlow(passed, grade, win_streak >= 2 ? kFlowPassStreak : kFlowPass, false);
        if (is_minigame) PlayerLists::GetMinigameList()->UpdateCurPlayMinigameId();
    }
    if (!is_minigame) {
        passed->UpdateIncome(income);
        ++pass_num;
    }
    SaveLevelsGlobalInfo();
    SaveLeveslInfo();
    if (!counts_streaks) return;
    PlayerLists::GetGrowthStrategyList()->LevelPass();
    player.DecreaseRatePopLevels();
    player.DecreasePushPopLevels();
    player.DecreaseAntiAddictionMenuPopLevels();
}

// `but_one` is a reference to one of the three streaks that are set to 0 here, so its next value
// has to be worked out first. With fail_streak at 2, EndStreaks(fail_streak) leaves 3 there and 0
// in the others; raising it after the reset would always give 1.
void LevelList::EndStreaks(int& but_one) {
    const int next = but_one + 1;
    win_streak = fail_streak = quit_streak = 0;
    but_one = next;
    UserInfo::SharedUserInfo()->ResetGameDayContinuousSucess();
}

// The level and its chapter take the failure first, then the streaks, then the score, which reads
// the new fail_streak. Mini levels and minigames leave streaks, failure count and score alone.
void LevelList::FailedLevel(int id, int grade, int achieved, int tolerance) {
    LevelInfo* failed = Played(id, "LevelList::FailedLevel");
    if (!failed) return;
    failed->FailedLevel(grade, achieved, tolerance);
    PlayerLists::GetChapterList()->FailedLevel(failed->static_level()->chapter_id(), failed->GetLevelId());
    const bool counts_streaks = !failed->IsMiniLevel() && !failed->IsMiniGameLevel();
    if (counts_streaks) {
        EndStreaks(fail_streak);
        RecordInterface& settings = *RecordInterface::SharedRecordInterface();
        // Counted for each grade of a level, unlike fail_streak, which runs across levels.
        const std::string key = FailedCountKey(id, grade);
        settings.SetInt(key, settings.GetInt(key, 0) + 1);
    }
    if (IsMainButHard(*failed)) {
        mainline_win_streak = 0;
        // Losing a level of the main line also costs the progress in a winning streak event, but
        // only if that event is on and the level belongs to the chapter that the event follows.
        ActivityInfo* event = Events().GetProgressActivity(ActivityType::kWinningStreak);
        const ChapterInfo* chapter = event ? PlayerLists::GetChapterList()->GetCurProgressChapter() : nullptr;
        if (chapter && chapter->IsTheSameChapterAsActivityLevel(failed)) event->GiveUpProgress();
    }
    if (counts_streaks)
        UpdateUserLevelsFlow(failed, grade, fail_streak >= 2 ? kFlowFailStreak : kFlowFail, false);
    SaveLevelsGlobalInfo();
    SaveLeveslInfo();
}

// Quitting a minigame (IsMiniGameLevel) ends the streaks, too, unlike passing or failing it. The level's own
// count of quits is stored by the next SaveLeveslInfo().
void LevelList::QuitLevel(int id, int grade) {
    LevelInfo* left = Played(id, "LevelList::QuitLevel");
    if (!left) return;
    left->QuitLevel();
    PlayerLists::GetChapterList()->QuitLevel(left->static_level()->chapter_id());
    // Must come before the score is updated: that step picks its kind and its factor from the new
    // quit_streak.
    if (!left->IsMiniLevel()) EndStreaks(quit_streak);
    if (IsMainButHard(*left)) mainline_win_streak = 0;
    if (!left->IsMiniLevel())
        UpdateUserLevelsFlow(left, grade, quit_streak >= 2 ? kFlowQuitStreak : kFlowQuit, false);
    SaveLevelsGlobalInfo();
}

// A prop is listed once for a play however often it is used, but each use moves the score again.
// `prop` must not be null.
void LevelList::RecordUsedPropId(const FunctionPropInfo* prop) {
    const FunctionProp& row = *prop->function_prop();
    if (!Utils::ExistVectorElement(used_prop_ids_, row.id())) used_prop_ids_.push_back(row.id());
    const LevelInfo* played = GetLastLevel();
    if (!played) return;
    // The first type that fits decides, so a revive prop counts as a revival even if it is of the
    // main type too. Props of none of these types are only listed. Each change is saved at once,
    // as no other save follows in this method.
    if (row.is_revive_type())
        UpdateUserLevelsFlow(played, last_grade, kFlowRevive, true);
    else if (row.is_attach_type())
        UpdateUserLevelsFlow(played, last_grade, kFlowAttachProp, true);
    else if (row.is_moment_type())
        UpdateUserLevelsFlow(played, last_grade, row.is_main_type() ? kFlowMainProp : kFlowOtherProp, true);
}
