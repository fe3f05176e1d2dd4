/*
 * Carries a play through its states, from entry over start, ticks and pauses to replay, the next
 * level and exit. EnterLevel picks the level and grade, builds the kitchen if asked and fills the
 * counters. LevelStart then sets the state to Run, but orders, foods and machines tick only once
 * the delayed Start has set running_. A pause has its own flag, paused_, so it can lie over a
 * result without changing it. Delayed work goes through Later, which ties it to play_, the number
 * that Reset raises.
 */
#include "Implementary/GameObject/Level/GameLevel.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/LevelDataGenerator.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GameLevel)

namespace {

// Without a chapter only the objective is set, and the mark tables are filled for hard levels
// alone.
LevelScore::Rules RulesOf(const LevelInfo& level, int grade) {
    LevelScore::Rules rules{.objective_type = level.GetObjectiveType(grade),
                            .objective = level.GetObjective(grade)};
    const ChapterInfo* chapter = level.GetChapterInfo();
    if (!chapter) return rules;
    const StaticChapter& row = *chapter->static_chapter();
    rules.combo_max = row.combo_max();
    rules.combo_values = row.combo_params();
    if (!level.IsHardLevel()) return rules;
    rules.mark_percents = row.hard_level_progress();
    rules.mark_coins = row.hard_level_rewards();
    return rules;
}

// In these chapters, foods and machines have the levels that the level's row sets, not the player's.
bool ImposesKitchen(const ChapterInfo& chapter) {
    return chapter.IsPartyChapter() || chapter.IsSingleEndlessChapter() || chapter.IsMinigameChapter() ||
           Endless().IsCurPlayLevelsEndless();
}

// For LevelReplay and LevelGoNext, which keep the kitchen built at entry and don't call
// BuildKitchen.
void ResetKitchen() {
    Slots().ResetGameMakingFoods();
    Machines().ResetGameMachines();
}

}  // namespace

void GameLevel::Later(float secs, Callback run) {
    ViewDelays::DelayTimeFunc(secs, WhileThisPlay(std::move(run)));
}

// Remembers the number of the play now and compares it when the callback fires: one made in play 4
// finds 5 after a replay and does nothing. A pause doesn't change the number, so this check lets
// callbacks through then.
Callback GameLevel::WhileThisPlay(Callback run) const {
    return [this, play = play_, run = std::move(run)] {
        if (play == play_) Run(run);
    };
}

// --- In and out

void GameLevel::InitLevel() {
    level_ = {};
    // Only None becomes Active. Any other state stays until the caller sets a new one.
    if (state_ == State::None) state_ = State::Active;
    Reset();
}

void GameLevel::Reset() {
    // Cuts off the callbacks still waiting from the last play. The state, level, entered progress
    // and incomes are left alone, so callers must set those themselves.
    ++play_;
    running_ = paused_ = limit_held_ = holds_start_lock_ = is_over_due_ = false;
    score_ = {};
    time_left_ = 0;
    guests_left_ = 0;
    failed_condition_ = kConditionNone;
}

void GameLevel::Clear() {
    InitLevel();
    // Must follow InitLevel, which has just turned None into Active.
    state_ = State::None;
    entered_progress_ = -1;
    mini_game_ = false;
    SetDefaultDifficulty();
    incomes_ = {};
    coins_for_frame_ = invalid_operations_ = 0;
    ResetActivityGoodsNum();
    ClearValidOperationData();
}

void GameLevel::EnterLevel(int chapter_id, int level_id, int progress, bool build_kitchen) {
    InitLevel();
    // Selects the level in the runtime, which the next line reads back. If there is none, level_
    // stays empty and the state doesn't become Enter.
    Runtime().EnterLevel(level_id);
    LevelInfo* level = Runtime().GetEnterLevelInfo();
    if (!level) return LogFault("chapter %d has no level %d to enter", chapter_id, level_id);
    Logger::Event(LogTag::kGameLevel, "EnterLevel %d, progress %d", level->id(), progress);
    state_ = State::Enter;
    level_ = level;
    // grade() is derived from this, so it must be set before the calls below that pass the grade.
    // Progress 0 plays grade 1, and progress 3 still plays grade 3.
    entered_progress_ = progress;
    level->ResetSurpriseChestType();
    if (ChapterInfo* chapter = chapter_info()) chapter->UpdateLastPlayTime();

    Orders().EnterLevel();
    PlayerLists::GetLevelList()->EnterLevel(level->id(), grade(), IsNeedUpdatePartyChapterCurIndex());
    if (build_kitchen) BuildKitchen(chapter_id);
    incomes_ = {};
    gems_for_frame_ = 0;

    LevelDataGenerator& generator = *RuntimeManagers::SharedLevelDataGenerator();
    generator.ResetCustomLevel();
    generator.AddCustomLevel(level, grade(), true)->UpdateLevelMissions(false);
    BeginCounters();
    CheckPartyLevelSrc();
    SetActiviyLevelTaskkillerFlag(true);
}

void GameLevel::BuildKitchen(int chapter_id) {
    // A logout leaves a level without ExitLevel, so an old kitchen may still be here.
    BaseFoods().ClearGameBaseFoods();
    Machines().ClearGameMachines();
    Slots().ClearGameMakingFoods();
    // The flag must be set before EnterLevel, which doesn't change it. Clear turns it off.
    if (mini_game_) {
        Slots().InitMiniGameMakingFoods(chapter_id);
        Machines().InitMiniMachines(chapter_id);
        return;
    }
    PlayerLists::GetBaseFoodList()->CheckNew(chapter_id, true);
    PlayerLists::GetMachineList()->CheckNew(chapter_id, true);
    BaseFoods().InitGameBaseFoods(chapter_id);
    Machines().InitGameMachines(chapter_id);
    Slots().InitGameMakingFoods(chapter_id);
}

void GameLevel::BeginCounters() {
    // Reads the level unchecked, so level_ and entered_progress_ must be set by now. The limits
    // below start full, and the one that the grade doesn't use keeps the 0 from Reset.
    score_ = LevelScore(RulesOf(*level_info(), grade()));
    ResetActivityGoodsNum();
    if (IsLevelGuestLimit()) guests_left_ = static_cast<int>(GetLevelLimit());
    if (IsLevelDurationLimit()) time_left_ = GetLevelLimit();
}

// Hands the chapter the ids that the level's row lists for this grade. ExitLevel calls the
// counterpart, ResetPartyChapterSrc.
void GameLevel::CheckPartyLevelSrc() {
    ChapterInfo* chapter = chapter_info();
    if (!chapter || !ImposesKitchen(*chapter)) return;
    std::vector<int> items = level_info()->static_level()->src_ids(grade());
    chapter->CheckPartyChapterSrc(items);
}

// Marks the play in its events. If the game is killed before the mark is removed, its next start counts the
// play as lost.
void GameLevel::SetActiviyLevelTaskkillerFlag(bool entering) {
    using namespace ActivityType;
    const LevelInfo* level = level_info();
    if (!level) return;
    std::vector<ActivityInfo*> events{
        ActivityManager::GetCurPlayParty({kDiningParty, kDiningCarParty, kAdventureParty})};
    if (IsActivityLevel())
        for (const EActivityType kind : {kLevels, kPerfectColoring, kWinningStreak, kFlowerMaster})
            events.push_back(Events().GetProgressActivity(kind));
    for (ActivityInfo* event : events) {
        // The lookups above may find no event of a kind.
        if (!event) continue;
        event->extra_data1 = level->static_level()->chapter_id();
        event->extra_data2 = level->GetLevelId();
        event->extra_data3 = level->progress;
        event->SetIsTaskkiller(entering);
        // Stands inside the loop, so a play without such an event leaves the player's flag as it
        // was.
        User().UpdateGameNormalEnd(!entering);
    }
    Logger::Event(LogTag::kGameLevel, "SetActiviyLevelTaskkillerFlag %s level %d",
                  entering ? "enter" : "exit", User().is_game_normal_end_);
}

void GameLevel::ExitLevel() {
    // Has to be read before the state and the progress are overwritten. On a second call it is
    // false, so the list of levels isn't told twice and the events aren't unmarked twice.
    const bool was_entered = IsEntered() && entered_progress_ != -1;
    state_ = State::Exit;
    Reset();
    entered_progress_ = -1;
    SetDefaultDifficulty();
    if (Node* root = Hud() ? Hud()->editor_root() : nullptr) root->StopAllActions();
    if (ChapterInfo* chapter = chapter_info()) chapter->ResetPartyChapterSrc();
    if (was_entered) PlayerLists::GetLevelList()->ExitLevel();
    BaseFoods().ClearGameBaseFoods();
    Machines().ClearGameMachines();
    Slots().ClearGameMakingFoods();
    Orders().ExitLevel();
    Runtime().ExitLevel();
    Boosters().ResetGameProps();
    ClearValidOperationData();
    invalid_operations_ = 0;
    // Works this late because level_info() outlives the exit.
    if (was_entered) SetActiviyLevelTaskkillerFlag(false);
}

void GameLevel::LevelReplay() {
    if (!level_info() || !IsEntered()) return;
    Machines().ResumeMachines();
    Boosters().ResetGameProps();
    // Keeps the entered progress, so the same grade is played again. BeginCounters must come
    // later, as this zeroes the score and the limits.
    Reset();
    state_ = State::Enter;
    incomes_ = {};
    PlayerLists::GetLevelList()->ReenterLevel(level_info()->id());
    BeginCounters();
    Orders().ReplayLevel();
    ResetKitchen();
    if (Hud()) Hud()->GameReplay();
    LevelStage::Current().GameReplay();
    // Must be asked for after Reset, or the new play number would drop it.
    Later(0, [] {
        if (Hud()) Hud()->StartGame(true);
    });
}

void GameLevel::LevelGoNext() {
    const ChapterInfo* chapter = chapter_info();
    // Looked up before EnterLevel forgets the current level. If the next one is missing or locked,
    // the current play stays untouched.
    const LevelInfo* next = chapter ? chapter->GetNextLevel(level_info()->id()) : nullptr;
    if (!next || !next->IsLevelUnlock()) return;
    Orders().GoNextLevel();
    Machines().ResumeMachines();
    Boosters().ResetGameProps();
    ResetKitchen();
    // The kitchen is kept, so the two checks below bring its foods and machines in line with the
    // new level.
    EnterLevel(chapter->id(), next->GetLevelId(), next->progress, false);
    BaseFoods().CheckGameBaseFoodsActive();
    Machines().CheckGameMachinesActive();
    if (Hud()) Hud()->GameNext();
    LevelStage::Current().GameNext();
    Later(0, [] {
        if (Hud()) Hud()->StartGame(false);
    });
}

// --- Starting

void GameLevel::LevelStart(bool no_start_lock) {
    const LevelInfo* level = level_info();
    if (!level || is_level_state_run() || running_ || is_level_state_exit()) return;
    state_ = State::Run;
    if (User().is_auto_ && !Tutors().IsTutorRunning(TutorId::kNone)) {
        AutoPass();
    } else {
        // Locks the screen only for a first play that can show a new food's tutorial. The flag
        // remembers that the lock is ours to release.
        holds_start_lock_ = !no_start_lock && !paused_ && level->IsLevelProgressMin() && chapter_info() &&
                            chapter_info()->CanOpenChapterNewFoodTutor() && CurrentScreen() &&
                            LevelContent()->IsSrcExistNewFood(true, 0);
        if (holds_start_lock_) CurrentScreen()->LockUi("GameLevel::LevelStart");
        // Until this delay is over the state is Run while running_ is still false, so Tick moves
        // nothing in the kitchen.
        Later(level->GetMissionStartTime(grade()), [this] { Start(); });
    }
    for (const ActivityKind& kind : ActivityKind::All()) EventRules::Of(kind.type).OnStart();
    ReportStart();
}

void GameLevel::Start() {
    // The play may have ended during the delay.
    if (IsPlayOver()) return;
    running_ = true;
    limit_held_ = false;
    ClearValidOperationData();
    invalid_operations_ = 0;
    if (Hud()) Hud()->GameStart();
    LevelStage::Current().GameStart();
    Orders().StartLevel();
    // With a count of 0 the lock goes at once, and doesn't wait for a guest's order.
    if (Orders().GetPosTypeMissionsNum() == 0) ReleaseStartLock();
}

void GameLevel::ReleaseStartLock() {
    // The exchange clears the flag first, so repeated calls unlock the screen once at most.
    if (std::exchange(holds_start_lock_, false) && CurrentScreen())
        CurrentScreen()->UnlockUi("GameLevel::LevelStart");
}

// For a switch of the developers: wins at once, with about what a good play earns.
void GameLevel::AutoPass() {
    const LevelInfo& level = *level_info();
    const StaticChapter* chapter = level.static_level()->GetStaticChapter();
    if (!chapter) return;
    // A dish objective of 20 at a dish value of 30 gives a turnover of 600.
    score_.turnover = IsLevelObjectiveDish()   ? chapter->dish_value() * GetLevelObjective()
                      : IsLevelObjectiveLove() ? chapter->love_value() * GetLevelObjective()
                                               : level.GetLevelIncome(grade());
    if (IsLevelObjectiveTurover()) score_.tips = level.GetFee(score_.turnover, 100);
    // The inner assignment runs first: a turnover of 600 puts 600 into by_booster and then becomes
    // 1200. The tips above come from the amount before doubling.
    if (Boosters().IsDoubleFoodIncome()) score_.turnover += score_.by_booster = score_.turnover;
    score_.combo_bonus = LevelContent()->GetLevelComboMax();
    if (IsHardLevel()) score_.mark_coins = chapter->GetHardLevelRewardsTotal();

    if (const ActivityInfo* event = Events().GetProgressGoodsActivity(false)) {
        constexpr int kLeastGoods = 10, kFreeGoods = 1000;
        // Once all stages are done the index would pass the end, so it stops at the last one.
        const int stage = std::min(event->GetCurProgressRunningIndex(), event->GetObjectiveSize() - 1);
        const bool is_free =
            User().is_dev_ && User().is_economy_free_ && event->Is(ActivityKinds::kLongCollects);
        for (const EGoods kind : {kCombos, kCustomers, kDishes, kDrinks, kDriveIns, kSmiles})
            goods_[kind] =
                is_free ? kFreeGoods : std::max(event->static_activity()->objective(stage) / 2, kLeastGoods);
    }
    LevelSuccess();
}

// --- Running

void GameLevel::Tick(float dt) {
    if (running_ && !paused_) {
        TickLevelLimit(dt);
        Orders().MissionTick(dt);
        BaseFoods().BaseFoodTick(dt);
        Machines().MachineTick(dt);
        Slots().MakingTick(dt);
        // Grows only while the play runs, so a pause doesn't count as idling.
        idle_secs_ += dt;
        CheckValidOperationTime();
    }
    if (!paused_ && !IsConditionFailed()) TickCombo(dt);  // otherwise the combo's ring stands still, too
}

// Pausing and resuming neither start a play nor undo its result.
void GameLevel::LevelPause() {
    // A second pause must not store Pause as the state to return to, or resuming would never leave
    // it. After the end the result stays as the state.
    if (!IsPlayOver() && !is_level_state_pause()) before_pause_ = std::exchange(state_, State::Pause);
    paused_ = true;
    Boosters().PauseSugarDuration();
    HoldPlay();
}

void GameLevel::LevelResume() {
    if (is_level_state_pause()) state_ = before_pause_;
    paused_ = false;
    // After a broken rule, orders and machines stay held even when the pause ends.
    if (!IsConditionFailed()) ReleasePlay();
}

void GameLevel::HoldPlay() {
    Tutors().ClearCurMissionTutor();
    Orders().PauseLevel(false);
    Machines().PauseMachines();
    if (!Hud()) return;
    Hud()->PauseComboTimer();
    Hud()->PausePropTimer();
}

void GameLevel::ReleasePlay() {
    // The booster resumes first, and its answer tells the orders how to resume.
    Orders().ResumeLevel(Boosters().ResumeSugarDuration());
    // After the end the machines stay paused, which is why LevelReplay and LevelGoNext resume them
    // themselves.
    if (!IsResultRunning()) Machines().ResumeMachines();
    if (!Hud()) return;
    Hud()->ResumeComboTimer();
    Hud()->ResumePropTimer();
}

void GameLevel::TriggerSugarProp() {
    Orders().MarkSugarMissions();
    Orders().PauseLevel(true);
}

void GameLevel::FinishSugarProp() {
    // If the booster ends during a pause or after a broken rule, the orders stay held, and
    // ReleasePlay can resume them later. The marks go in either case.
    if (!paused_ && !IsConditionFailed()) Orders().ResumeLevel(false);
    Orders().RelieveSugarMissions();
}
