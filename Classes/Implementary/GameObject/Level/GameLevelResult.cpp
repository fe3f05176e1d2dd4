/*
 * Ends a play of a level, books the win or loss and pays the coins. LevelOver stops orders and
 * machines and, after a delay, calls CheckLevelResult; LevelSuccess and LevelFaild set the final
 * state and tell the HUD and the stage. A win goes through Pass, which stores the grade, fills the
 * shared incomes_ and finishes with BookProgress. The result, the ad and the share each have their
 * own Income with a paid mark, so Pay can run again when more coins arrive.
 */
#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Level/DailyCounts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "engine/base/Settings.h"

namespace {

// The chapter work that a win under a rule counts for.
struct RuleWork {
    EChapterSubType work;
    ELevelConditionType rule;
};
// Two rules feed kNoGuestMistake, so winning a grade that has both of them updates that work
// twice, each time with its own rule as the second argument.
constexpr RuleWork kRuleWorks[] = {{ChapterWorkKind::kNoGuestMistake, kConditionGuestGone},
                                   {ChapterWorkKind::kNoDustbin, kConditionDustbin},
                                   {ChapterWorkKind::kNoBurntFood, kConditionFoodFailed},
                                   {ChapterWorkKind::kNoGuestMistake, kConditionSubmitError}};

// Removes the hand that points at what to tap: nothing is left to do.
void EndHand() {
    if (TutorView* overlay = Views().GetExistTutorView()) overlay->EndHandTips();
}

// The kinds are tested one after the other, not as alternatives, so a chapter that answers to two
// of them gets both steps.
void MoveOnInChapter(const ChapterInfo& chapter) {
    if (chapter.IsMainLineChapter()) PlayerLists::GetLevelList()->CheckAdGiftGot();
    if (chapter.IsMinigameChapter()) PlayerLists::GetMinigameList()->UpdateCurMinigameProgress(1);
    if (chapter.IsSingleEndlessChapter()) PlayerLists::GetSingleEndlessList()->ExChangeNextLevel();
    if (!chapter.IsEndlessChapter()) return;
    LevelsEndlessList& endless = Endless();
    endless.AddLevelProgress();
    endless.RefreshEndlessData();
    endless.ExChangeNextLevel();
}

}  // namespace

void GameLevel::LevelOver() {
    constexpr float kSecsAfterTime = 3, kSecsAfterGuests = 2;
    // Without this return, a second call would schedule CheckLevelResult again.
    if (IsPlayOver()) return;
    state_ = State::Over;
    running_ = false;
    EndHand();
    Orders().EndLevel();
    Machines().PauseMachines();
    if (Hud()) Hud()->EndLevelLimitTips();
    // The lock outlasts this method: LevelSuccess and the callback in LevelFaild call UnlockUi.
    if (CurrentScreen()) CurrentScreen()->LockUi("GameLevel::LevelOver");
    const float combo = IsWorthOfComboNum() ? score_.combo_secs : 0;  // time for the combo's ring to run out
    // The longer wait wins. With 4.5 seconds of a worthy combo left, a guest level waits 4.5
    // seconds instead of 2; with no combo it waits 2, and a timed level waits 3.
    Later(std::max(combo, IsLevelDurationLimit() ? kSecsAfterTime : kSecsAfterGuests),
          [this] { CheckLevelResult(); });
}

void GameLevel::LevelSuccess() {
    // Pass pays and stores, so a second call must stop here. The chapter is checked because Pass
    // dereferences it.
    if (is_level_state_success() || !played() || !chapter_info()) return;
    FoodMissionCollection::Missions orders;  // after an early end, coins of the last orders still fly
    Orders().GetGameMissions(orders);
    for (GameFoodMission* order : orders) order->CollectNow();
    // Has to run before state_ becomes Success: it works through TickCombo, which does nothing
    // once the level is won, and the last combo would go unpaid.
    CloseScore();
    state_ = State::Success;
    failed_condition_ = kConditionNone;
    // After LevelOver running_ is already false and this block is skipped.
    if (std::exchange(running_, false)) {  // ended early
        EndHand();
        Orders().PauseRunNext();
        Machines().PauseMachines();
    }
    if (CurrentScreen() && !Tutors().IsTutorRunning(TutorId::kNone))
        CurrentScreen()->UnlockUi("GameLevel::LevelSuccess");
    // Comes before the HUD, the stage and the result menu are told, so that they find the win
    // stored and the incomes filled.
    Pass();
    if (Hud()) Hud()->GameSuccess();
    LevelStage::Current().GameSuccess();
    if (GameResult* result = Views().GetExistGameResult()) result->RefreshResultData();
}

void GameLevel::LevelFaild(bool by_condition) {
    // A level already won can't turn into a loss when a delayed call, such as the one after a
    // broken rule's tip, arrives late.
    if (is_level_state_faild() || is_level_state_success() || !played()) return;
    state_ = State::Faild;
    running_ = false;
    const Callback lose = Once([by_condition] {
        if (CurrentScreen()) CurrentScreen()->UnlockUi("GameLevel::LevelFaild");
        if (Hud()) Hud()->GameFaild(by_condition);
        LevelStage::Current().GameFaild();
    });
    // A lesson may come before the loss is announced, and then its end runs lose. If CheckTutor
    // returns false, lose runs here at once. The state is Faild in both cases.
    if (!Tutors().CheckTutor(TutorId::kLevelFailed, {.on_end = lose, .allow_outside = true})) lose();
    if (level_info()->IsMainlineLevel()) PlayerLists::GetLevelList()->CheckAdGiftGot();
}

// --- What a win stores

void GameLevel::Pass() {
    // Lives until Pass returns, so the Settings writes of the steps below fall into one batch.
    const Settings::Batch one_write;
    LevelInfo& level = *level_info();
    const ChapterInfo& chapter = *chapter_info();
    // Read before the steps below change the level, because later checks need the values from
    // before the win.
    const int reward = GetTotalReward(), progress_before = level.progress;
    const bool was_replay = level.replay_mark, offers_revives = IsLevelNeedRevive();

    const LevelInfo* next_before = chapter.GetProgressLevel();
    won_after_failure_ = level.IsCurGradeFailed();
    MoveOnInChapter(chapter);
    TellEventsOfPass();
    PlayerLists::GetLevelList()->PassLevel(level.id(), grade(), reward, IsNeedUpdatePartyChapterCurIndex());
    CountDailyTask(DayWorkKind::kWinInARow);
    if (level.IsCurPlayingRevived()) CountDailyTask(DayWorkKind::kWinAfterRevive);
    if (level.TriggerSurpriseChest()) Chests().GetChestSuccess(level.surprise_chest_type);
    // A replay unlocks nothing, so it must not mark items as new again.
    const bool opens_nothing = chapter.GetProgressLevel() == next_before;
    PlayerLists::GetBaseFoodList()->CheckNew(chapter.id(), opens_nothing);
    PlayerLists::GetMachineList()->CheckNew(chapter.id(), opens_nothing);

    incomes_.record += reward;
    // If PassLevel lifts progress from 1 to 2, the win counts as a new grade and earns exp. A win
    // that leaves progress at 2 brings coins, but no exp and no grade reward.
    const bool is_new_grade = level.progress > progress_before;
    if (level.IsMainlineLevel()) {
        coins_for_frame_ += reward;
        // Replacing the whole Income also drops an old paid mark, so the next line pays these
        // coins. Note isn't used, since record already has them.
        incomes_.result = {reward};
        GetLevelRewardIncome();
        if (is_new_grade) Economy().GrantLevelReward(level, level.progress);
    }
    GetMinigameLevelRewardIncome();
    if (level.IsMiniLevel() && is_new_grade) Economy().GrantLevelReward(level, level.progress);
    if (is_new_grade) incomes_.exp += level.GetCurRewardExp();
    if (grade() > 1) Tutors().FulfilTutor(TutorId::kGradeUp);

    CountPassWorks(reward);
    HandleLevelResultFeature(kLevelSuccess, offers_revives, was_replay);
    if (IsHardLevel()) ReportHardLevel();
    SetActiviyLevelTaskkillerFlag(false);
    HandleFeaturActivityCollect();  // after PassLevel: until then the chef road counts the grade before
    // Stays last, since it clears parts of incomes_ that the steps above fill.
    BookProgress();
}

void GameLevel::CountPassWorks(int reward) {
    ChapterWorkList& works = ChapterWorks();
    const LevelInfo& level = *level_info();
    works.UpdateChapterWorkInfo(ChapterWorkKind::kCoinsEarned, level.static_level()->chapter_id(), reward,
                                false);
    for (const RuleWork& entry : kRuleWorks)
        if (Forbids(entry.rule)) works.UpdateChapterWorkInfo(entry.work, entry.rule, 1, false);
    works.UpdateChapterWorkInfo(ChapterWorkKind::kWin, 0, 1, false);
    works.UpdateChapterWorkInfo(ChapterWorkKind::kWinToday, 0, 1, false);
    works.UpdateChapterWorkInfo(ChapterWorkKind::kLevelGrade, level.id(), grade(), false);
    chapter_info()->CheckChapterAchievement();
    if (MapInfo* city = chapter_info()->GetMapInfo()) city->CheckMapAchievement();

    // A win with two different boosters gives two updates, one for each id.
    std::vector<int> boosters;
    PlayerLists::GetLevelList()->GetUserdPropIds(boosters);
    for (const int id : boosters) works.UpdateChapterWorkInfo(ChapterWorkKind::kWinWithBooster, id, 1, false);
    works.SaveChapterWorkInfo();
}

void GameLevel::BookProgress() {
    if (!played()) return;
    // A minigame books neither exp nor event progress; its incomes and collected goods are just
    // cleared.
    if (IsMiniGameLevel()) {
        incomes_ = {};
        return ResetActivityGoodsNum();
    }
    if (ActivityManager::IsCurPlayParty()) {
        // Takes the whole record and empties incomes_ in one step, so a party win gives the player
        // no exp.
        event_income_ = std::exchange(incomes_, {}).record;
        RewardParty();
    } else {
        PlayerInfo& player = Player();
        if (incomes_.exp > 0) {
            player.AddPlayerExp(incomes_.exp);
            if (User().IsEnableGuild()) Guilds().UpdatdLevelInfo();
            ReportExp();
            // Cleared only after the report, and then a second call can't add the same exp again.
            incomes_.exp = 0;
        }
        if (!IsHardLevel()) player.AddCurPiggyProgress();
    }
    AddEventProgress();
    if (level_info()->IsMainlineLevel()) LengthenBoosterStreaks();
}

// --- Incomes

int GameLevel::CoinsUnlessEndless(int coins) const {
    return chapter_info() && chapter_info()->IsEndlessChapter() ? 0 : coins;
}

int GameLevel::GetLevelFinalIncome() const {
    return CoinsUnlessEndless(incomes_.result.coins + incomes_.ad.coins + incomes_.share.coins);
}

// Books coins without paying them: 150 coins set the income to 150 and raise record by 150, and
// Pay moves them to the wallet later.
void GameLevel::Note(Income& income, int coins) {
    income = {coins};
    incomes_.record += coins;
    if (level_ && level_info()->IsMainlineLevel()) coins_for_frame_ += coins;
}

void GameLevel::HandleAdIncome() {
    // Coins other than 0 mean the ad is booked, so a repeated call adds nothing. With a reward of
    // 150, the ad brings another 150.
    if (incomes_.ad.coins == 0) Note(incomes_.ad, GetTotalReward());
}

void GameLevel::HandleShareIncome(int coins) {
    if (incomes_.share.coins == 0) Note(incomes_.share, coins);
}

// Pays just what isn't marked as paid. If a result of 150 was paid and an ad then adds 150, the
// next call with both pays 150, not 300.
void GameLevel::Pay(std::initializer_list<Income*> incomes) {
    int coins = 0;
    // An income of 0 coins stays unmarked, so coins that reach it later are still paid.
    for (Income* income : incomes)
        if (!std::exchange(income->is_paid, income->coins > 0)) coins += income->coins;
    if (CoinsUnlessEndless(coins) <= 0) return;
    const Settings::Batch one_write;
    Wallet().EconomyForceProduce({.coins = coins}, false);
    CountDailyTask(DayWorkKind::kCoins, 0, coins);
}

void GameLevel::GetLevelAdIncome() { Pay({&incomes_.ad}); }
void GameLevel::GetLevelRewardIncome() { Pay({&incomes_.result, &incomes_.ad, &incomes_.share}); }

// The callback may run after another play has begun, so the coins, the city and play_ are captured
// now. In the same play the coins go through incomes_; otherwise they are paid directly, because
// incomes_ then belongs to the other play.
Callback GameLevel::Doubling(bool by_share) {
    const int coins = GetTotalReward(), paid_late = CoinsUnlessEndless(coins);
    const MapInfo* city = chapter_info() ? chapter_info()->GetMapInfo() : nullptr;
    return [=, this, play = play_, city = city ? city->id() : 0] {
        if (play == play_) {
            by_share ? HandleShareIncome(coins) : HandleAdIncome();
            return GetLevelRewardIncome();
        }
        const Settings::Batch one_write;
        Economy().PayReward({.goods = ::Goods().AddCoins(city, paid_late), .way = Payout::Silent});
        CountDailyTask(DayWorkKind::kCoins, 0, paid_late);
        Economy().RefreshUIEconomy();
    };
}

void GameLevel::PayLostHardLevel() {
    CloseScore();
    int half_served = 0;  // earned by the orders at the counter, and not in the score yet
    for (const GameFoodMission* order : Orders().GetPosMissions())
        half_served += IsLevelObjectiveTurover() ? order->GetPayment().turnover : 0;
    // With a total of 80 and two waiting orders worth 10 and 15, the result is 105. A result that
    // is already booked isn't changed.
    if (incomes_.result.coins == 0) Note(incomes_.result, GetTotalReward() + half_served);
    GetLevelRewardIncome();
}

void GameLevel::GetMinigameLevelRewardIncome() {
    const LevelInfo* level = GetLevelInfo();
    // The paid mark of the result serves as the guard here, although the reward is granted by
    // Economy and not through Pay.
    if (!level || !level->IsMiniGameLevel() || std::exchange(incomes_.result.is_paid, true)) return;
    if (const RewardInfo* reward = PlayerLists::GetRewardList()->reward(level->GetLevelRewardId(1)))
        gems_for_frame_ = std::max(reward->GetRewardGem(), 0);
    Economy().GrantLevelReward(*level, 1);
}
