// A timed event as the player has it. ActivityList owns one for each row of the table, and stores them all
// after every change.
//
// An event has a life while its row's dates say so. It is new until its menu starts it, and then runs.
// Progress and rewards belong to the life, which outlasts its time while a reward is due.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/System/Activity/DriveIn.h"
#include "Implementary/Data/Dynamic/System/Activity/KindValues.h"
#include "Implementary/Data/Dynamic/System/Activity/MotorBoatRace.h"
#include "Implementary/Data/Dynamic/System/Activity/PartyChapters.h"
#include "Implementary/Data/Dynamic/System/Activity/PondTreasure.h"
#include "Implementary/Data/Dynamic/System/Activity/PropStreak.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"

class FunctionPropInfo;
class GiftInfo;
class PurchaseInfo;
class RankGroup;
class Ranking;
class RecordFields;
class StaticRes;
struct GrowthParamIndexPackage;

// An event's progress, and the next objective. Past the last objective both keep growing: 35 of 35.
struct EventStanding {
    int value = 0, target = 0;

    std::string Text() const { return std::to_string(value) + "/" + std::to_string(target); }
    float Percent() const {
        return target <= 0 ? 0
                           : std::min(100.f, 100 * static_cast<float>(value) / static_cast<float>(target));
    }
};

// The animation that the cat of a cat party still has to play.
enum EPartyCatAction { kCatRests, kCatWalks, kCatFalls };

// Values that levels and menus keep on an event. Whoever changes a stored one saves ActivityList.
struct ActivityNotes {
    int day_pop_count = 0;
    // Chapter, level and grade of a play that was cut off.
    int extra_data1 = 0, extra_data2 = 0, extra_data3 = 0;
    // During a life, a moment that depends on the kind, in seconds since 1970. After a life that has run out,
    // its end, as the digits of a date text.
    int64_t time_stamp = 0;
    std::vector<int> custom_list, custom_list2;

    // --- Not stored
    int progress_add = 0;     // gained, and not shown yet; cat_action() and picture_shown() use it, too
    int progress_before = 0;  // the progress before the last loss, or as it was last shown
    int sort_index = -1;      // in the HUD's list
};

class ActivityInfo : public Object,
                     public ActivityNotes,
                     public KindValues,
                     public PartyChapters,
                     public PropStreak,
                     public PondTreasure,
                     public DriveIn,
                     public MotorBoatRace {
public:
    static constexpr int kBigPartyLevels = 15;  // a big party has more
    static constexpr int kBigPartyNoticeHours = 72;
    // Two variants of one party: the player's type of energy decides which one they get.
    static constexpr int kPartyOfEnergyType1 = 3017, kPartyOfEnergyType2 = 3018;

    explicit ActivityInfo(const StaticActivity* row) : row_(row) {}
    const StaticActivity* static_activity() const { return row_.get(); }
    int GetActivityID() const { return row_->id(); }
    EActivityType GetActivityType() const { return row_->type(); }
    int GetLastObjective() const { return row_->objective_final(); }
    int GetDuration() const { return row_->duration(); }
    bool Is(KindSet kinds) const { return row_->is(kinds); }
    bool IsParty() const { return Is(ActivityKinds::kParties); }
    bool IsSingleParty() const { return Is(ActivityKinds::kSingleParties); }
    bool IsBranchParty() const { return Is(ActivityType::kBranchParty); }
    bool IsSingleRankActivity() const { return Is(ActivityKinds::kSingleRanks); }
    bool IsChefRoadActivity() const { return Is(ActivityType::kChefRoad); }
    bool IsCityTeaActivity() const { return Is(ActivityType::kCityTea); }

    // --- Its row in the record, without the id
    void Fields(RecordFields& fields);
    bool IsUntouched() const;  // nothing worth storing

    // --- What single kinds keep beside their KindValues
    EPartyCatAction cat_action() const { return static_cast<EPartyCatAction>(progress_add); }
    void SetCatAction(EPartyCatAction action) { progress_add = action; }
    int picture_shown() const { return progress_add; }  // the colouring's progress, as it was shown last
    void SetPictureShown(int progress) { progress_add = progress; }
    bool HasDialTurn() const;      // the keys won have earned a turn that wasn't taken yet
    bool HasQuizQuestion() const;  // a question is left, and a chance to answer it
    void EndQuizQuestion();
    // The help that opens by itself, once in each life
    bool IsHelpRead() const;
    void SetHelpRead();
    bool is_taskkiller() const { return is_taskkiller_; }  // a level that counts for it is being played
    void SetIsTaskkiller(bool is_playing);
    void ResetDayPop() { day_pop_count = 0; }
    bool CanDayPop() const { return day_pop_count <= 0; }
    void TriggerDayPop() { Store(day_pop_count, day_pop_count + 1); }

    // --- Guests that the event brings. Each replaces the guest whose variant it is.
    static int GetActRoleId(int role);  // the guest whom `role` replaces now; 0: nobody
    void GetRoleIds(std::vector<int>& roles) const;

    // --- Life
    const std::string& life_date() const { return life_date_; }  // the midnight at which its first day began
    int life_count() const { return life_count_; }
    bool is_started() const { return is_started_; }
    bool IsOpen() const;
    // For scripts and tests: of the events that have a menu, only these are open, whatever their rows say.
    static inline std::optional<std::set<int>> only_open;
    bool IsDevParty() const;
    bool IsAlive() const { return !life_date_.empty(); }
    bool IsRunning() const { return IsAlive() && is_started_; }
    bool IsTimeOut() const { return IsAlive() && life_left_secs() <= 0; }
    bool IsNearlyTimeOut() const { return IsAlive() && life_left_secs() <= 60; }
    bool IsRunningTimeOut() const { return is_started_ && IsTimeOut(); }
    bool IsRunningNearlyTimeOut() const { return is_started_ && IsNearlyTimeOut(); }
    bool IsAliveDay() const;       // on the first day of its life
    bool IsLifeDateOut() const;    // the clock is outside its life
    bool IsLifeDateError() const;  // the clock is over a day before its life: more than a change of time zone
    int life_left_secs() const { return IsAlive() ? GetLifeLeftSecs() : 0; }
    int GetLifeLeftSecs() const;  // also of a life that could start now
    std::string GetActivityEndDate() const;
    int GetChefRoadPassDay() const;
    bool IsExceedActivityOpenData(const char* date) const;  // "year|month|day", of which only the year counts

    // True while a menu shows the event, or a level is played while the event runs. An event in use stays
    // alive even if its time has run out.
    bool IsInUse() const;
    void Tick();
    void CheckTime();  // ends a life whose time is over, unless a menu, a level or a due reward keeps it
    bool CheckLifeEnd();
    bool CheckLifeStart();
    bool CheckLife();  // ends or starts its life if it's time; true: it's alive now
    bool HasLife(bool started);
    bool CheckNewActivity();
    bool CanStartLife();
    bool StartLife();
    bool CanEndLife() const;
    bool EndLife(bool force);
    bool StartActivity();
    bool EndActivity();
    bool CheckActivity();  // ends a collection whose rewards are all taken; true: the event still runs

    // --- What keeps a life from starting
    bool CheckLifeLimit(bool strict) const;
    bool CheckLifeDateLimit() const { return GetLifeLeftSecs() <= 0; }
    LevelInfo* GetLevelLimitInfo() const;
    bool CheckProgressLevelLimit() const;
    bool HasJustRunOut() const;  // the clock was set back to before the end of its last life
    bool CheckActivityTypeLimit() const;
    bool CheckActivityMapLimit() const;
    bool CheckMainLinePartyWeekLifeStartLimit() const;
    bool CanPlayLevels() const;
    // At least `count` levels are still to be won. Without any, an event that counts only new levels is over.
    bool HasLevelsAhead(int count = 1) const;
    bool CanStartSummaryActivityLife() const;
    // Whether its kitchens are on the device. `download` fetches missing ones, `with_message` tells the
    // player.
    bool CheckActivityCsbFile(bool download = true, bool with_message = false);

    // --- Coming soon. A big party is one with more than `levels` levels.
    bool IsComingAfterSomeLevels(int levels) const;
    int GetTotalProgress() const;
    bool IsBigParty(int levels = kBigPartyLevels) const;
    bool IsBigPartyComing(int hours = kBigPartyNoticeHours, int levels = kBigPartyLevels) const;
    // Also starts the party's life if its day has come.
    bool CheckBigPartyComing(int hours = kBigPartyNoticeHours, int levels = kBigPartyLevels);
    bool checkComingSummaryActivity() const;
    int64_t BigPartyComingSecs() const;
    // 0 unless it's a big party that is still to start.
    int64_t GetBigPartyCommingSecs(int levels = kBigPartyLevels) const;

    // --- Count-downs, and the seconds until their texts change
    std::string GetCurLeftTimeStr() const;
    std::string GetGiftTimeStr() const { return GetCurLeftTimeStr(); }
    std::string GetBigPartyComingTimeStr() const;
    float GetActivityTimeUpdateDelta() const;
    float GetGiftTimeUpdateDelta() const { return GetActivityTimeUpdateDelta(); }
    float GetBigPartyComingTimeUpdateDelta() const;

    // --- Progress
    int progress() const { return progress_; }
    void SetProgress(int value) { progress_ = value; }                // the caller saves
    void SetRewardGotCount(int count) { reward_got_count_ = count; }  // for developers; the caller saves
    // True if the player goes on past a reward without taking it; in tennis, while a match is on.
    bool is_continue() const { return is_continue_; }
    void SetMatchCounts(bool counts) { is_continue_ = counts; }  // the caller saves
    bool IsActivityProgress() const;
    bool CanAddProgress() const;
    bool AddProgress(int sub_type, int amount, bool force);  // `force`: even if the amount is 0
    bool ContinueRun();
    int ProgressAfterLoss() const;  // what would be left if a level were lost now
    void GiveUpProgress();
    void GiveUpBranchPartyProgress(ChapterInfo* chapter);
    bool IsGiveUpProgress() const { return is_give_up_ && progress_ == 0; }
    void GiveUpProgressComplete();
    // For kLevels: a player who goes on past a prize puts it at stake, and loses it with the streak.
    bool HasPrizeAtStake() const { return Is(ActivityType::kLevels) && GetCurProgressOverIndex() >= 0; }
    bool HasLostPrize() const { return Is(ActivityType::kLevels) && custom_data_ > 0; }
    bool IsActivityProgressNull() const { return IsActivityProgress() && progress_ == 0; }
    bool IsActivityProgressMid() const { return IsActivityProgress() && progress_ == HalfWay(); }
    bool IsActivityProgressNewGroup() const { return progress_ == row_->objective(reward_got_count_ - 1); }
    void ClearActivityData();

    // --- Progress as menus show it
    EventStanding Standing() const { return Standing(progress_); }
    EventStanding Standing(int progress) const;  // for another progress than the current one
    int GetObjectiveSize() const { return row_->objectives_size(); }
    int GetCurProgressOverIndex() const { return row_->objective_index(progress_); }  // -1: none reached
    int GetCurProgressRunningIndex() const { return GetCurProgressOverIndex() + 1; }
    int GetRealCurProgress() const;
    bool IsProgressFulfilIndex(int index) const { return row_->is_objective_fufil(index, progress_); }
    bool IsCurProgressFulfil() const { return Fulfils(progress_); }
    bool IsCurProgressAlmostFulfil() const { return Fulfils(progress_ + 1); }
    bool IsCurProgressFinalFulfil() const { return row_->objective_all_fufil(progress_); }
    bool IsLastGroupProgress() const;
    int GetCurStageCurProgress() const;
    int GetCurStageProgess() const;              // the current stage's size
    float GetProgressRatio(int less = 0) const;  // each objective has an equal share of the bar
    float GetProgressPercent(int less = 0) const { return GetProgressRatio(less) * 100; }
    float GetProgressRealPercent() const;
    float GetReward1Ratio() const;
    float GetReward2Ratio() const { return GetReward1Ratio() * 2; }
    float GetRewardLastRatio() const;
    static float GetUIDistance() { return 130; }

    // --- Single kinds
    int GetCurProgressAdd() const;  // of a long collect: progress that the HUD hasn't shown yet
    void RecordCurProgressAdd(int amount);
    void ConsumeCurProgressAdd(int amount, bool save);
    void ClearCurProgressAdd() { ConsumeCurProgressAdd(GetCurProgressAdd(), true); }
    int GetZillionaireDiceCount(int progress = -1) const;
    int GetLovePrograss() const;  // of a heart party: chances left
    bool CheckHasLoveChangance() const { return GetLovePrograss() > 1; }
    void ReduceLovePrograss();
    void ResetLovePrograss();
    void SynChefRoadCurGrade(bool reset);
    int GetActivityVipGotGrade() const;
    int GetActivityVipGot() const;  // a bit for each pass that was bought
    void TreasureChestSynData();
    bool IsOvercomeDialActive() const { return Is(ActivityType::kOvercomeDial); }
    void OvercomeDialSynData();
    void OvercomeDialSynData2();  // counts one more turn of the dial
    // The prize of the dial's last turn, until it has flown to the HUD. The custom list holds its kind, its
    // amount, and its place among the rewards.
    const RewardInfo* GetDialPrize() const;
    int GetCityTeaItemProgress(int item) const { return item + progress_; }
    int GetCityTeaStartRewardId(int item) const;  // an index of the objectives
    bool IsLastPurchaseID(int id) const { return GetObjectiveSize() > 0 && id == GetLastObjective(); }

    // --- Rewards are taken in their order. The economy pays them, in the same Settings::Batch.
    int reward_got_count() const { return reward_got_count_; }
    bool CanGetReward() const;
    bool GetReward();  // false: none was due, or a quiz question comes before the event ends
    void SetSingleRewardTimes() { Store(reward_got_count_, reward_got_count_ + 1); }
    bool IsUnGetReward() const;
    bool CanGetFinalReward() const { return IsUnGetReward() && IsCurProgressFinalFulfil(); }
    bool CanGetNormalReward() const;
    bool IsCanGetSingleFinalReward() const { return IsCurProgressFinalFulfil(); }
    // Like GetCurOvercomeDialReward(), right only for the dial's first turn: both compare the progress with a
    // single objective, but the objectives add up.
    bool CanGetOvercomeDialReward(bool ahead) const;
    bool CanRewardShow(int index) const;
    bool IsAnyRewardGot() const { return reward_got_count_ > 0; }
    bool IsRewardGot(int index) const { return index != -1 && index < reward_got_count_; }
    bool IsCurProgressRewardGot() const { return IsRewardGot(GetCurProgressOverIndex()); }
    bool IsGotFinalReward() const;
    bool IsGotAllReward() const;
    bool IsGetAllReward() const { return progress_ == row_->reward_size(); }
    int GetRewardIndexByProgess(int progress) const { return row_->objective_index(progress) + 1; }
    int GetNextRewardIndex() const { return reward_got_count_ < GetObjectiveSize() ? reward_got_count_ : -1; }
    int GetLastRewardIndex() const { return GetObjectiveSize() - 1; }

    // --- What rewards hold; null or 0 without such a reward. "Cur": for the objective reached last.
    RewardInfo* GetRewardInfo(int index) const;
    RewardInfo* GetFinalRewardInfo() const { return GetRewardInfo(GetLastRewardIndex()); }
    RewardInfo* GetNextRewardInfo() const { return GetRewardInfo(reward_got_count_); }
    RewardInfo* GetCurRewardInfo() const;          // in a branch party, a sub-chapter's gift comes first
    RewardInfo* GetCurRewardInfoExt() const;       // a sub-chapter's gift, or else the next reward to take
    RewardInfo* GetCurProgressRewardInfo() const;  // null once it's taken
    RewardInfo* GetCurOvercomeDialReward() const;
    int GetRewardGem(int index) const;
    int GetRewardCoin(int index) const;
    int GetRewardPropSize(int index) const;
    int GetRewardPropId(int index, int prop) const;
    int GetRewardPropNum(int index, int prop) const;
    FunctionPropInfo* GetRewardProp(int index, int prop) const;
    int GetCurRewardGem() const { return GetRewardGem(GetCurProgressOverIndex()); }
    int GetCurRewardCoin() const { return GetRewardCoin(GetCurProgressOverIndex()); }
    int GetCurRewardPropsSize() const { return GetRewardPropSize(GetCurProgressOverIndex()); }
    int GetCurRewardPropId(int prop) const { return GetRewardPropId(GetCurProgressOverIndex(), prop); }
    int GetCurRewardPropNum(int prop) const { return GetRewardPropNum(GetCurProgressOverIndex(), prop); }
    FunctionPropInfo* GetCurRewardProp(int prop) const;
    FunctionPropInfo* GetCurRewardEnergyProp() const;
    std::vector<int> GetCurRewardPropsIds() const;
    std::vector<int> GetCurRewardPropsNum() const;
    int GetTotalRewardGem() const;
    void GetTotalRewardProps(std::vector<int>& ids, std::vector<int>& nums) const;
    int GetSinglePartyRewardNums(bool of_dice_board) const;

    // --- Pictures
    const StaticRes* GetIconRes() const;
    const StaticRes* GetElementRes() const;
    const StaticRes* GetRewardBoxRes(int index) const;
    const StaticRes* GetRewardBoxOpenRes(int index) const;
    const StaticRes* GetCurRewardBoxRes() const;
    const StaticRes* GetCurRewardBoxOpenRes() const;
    const StaticRes* GetBranchRewardBoxRes() const;
    const StaticRes* GetBranchRewardBoxOpenRes() const;

    // --- Texts
    std::string GetActivityName() const;
    std::string GetObjectiveName() const;
    std::string GetObjectiveTips(const std::string& sign = "#") const;
    std::string GetObjectiveDesc(int stage) const;
    std::string GetObjectiveDetail() const;
    std::string GetCurRewardTips() const;
    std::string GetCurRewardGemStr() const;
    std::string GetCurProgressStr() const;           // "25/40"
    std::string GetCurProgressStr(int index) const;  // towards objective `index`
    std::string GetCurProgressStrExt() const;        // within the current stage
    std::string GetOvercomeDialProgressStr(bool ahead) const;
    int GetOvercomeDialProgressPercent() const;
    std::string GetChefRoadProgressStr() const;
    float GetChefRoadProgressPercent() const;

    // --- Its ranking. Kinds without one answer false, 0 or null. Standings count from 0; -1 is the player's.
    Ranking* GetRanking() const;
    void RankActive();
    void RankStop();
    void RankReward();
    void RankDispose();
    void ResetCookingSkill();
    bool IsRankActive() const;
    bool IsRankStop() const;
    bool IsCanShowSubsidiaryRank() const { return row_->custom_record().size() == 2; }
    static int GetCurRankLevel(int promotions);  // 0 is the top
    int GetCurRankGroupID() const;
    const RankGroup* GetCurRankGroup(int standing) const;
    RewardInfo* GetCurRankReward(int standing) const;
    int GetCurRankStage() const;
    bool CanGetRankReward() const;
    int NextRankData() const;                                  // the player's promotions after this contest
    void UpdateChefRankData();                                 // stores NextRankData()
    void SetRankLevel(int promotions, int promotions_before);  // the caller saves

    // --- Gifts on sale during its life. A gift type of -1 is any.
    GiftInfo* GetGift(int index) const;
    GiftInfo* GetTypeGift(int gift_type) const;
    // Appends the gifts that can be bought. `bind` also links them to this event.
    void GetGifts(std::vector<GiftInfo*>& out, bool bind, bool no_chef_road, bool not_shown);
    bool HasGift(int gift_type = -1) const;
    bool IsGiftsAllPurchased() const;
    void GetVecGiftPurchase(std::vector<PurchaseInfo*>& out) const;
    void GetVecGiftAddReward(std::vector<RewardInfo*>& out) const;
    void ResetGifts();
    void EndGifts();
    // The reminder to plan now, and the seconds until it is due; 0: none.
    std::pair<int, int> GetNotification() const;

    // --- Reports to the growth engine
    int GetActivityProgress(bool is_start) const;
    int GetProgress2FeatureParamIndexValue() const;
    bool GetGrowthParamIndexPackage(GrowthParamIndexPackage& package) const;
    void HandleFeatureActivtyProgress(bool is_start = false, bool is_race_result = false) const;
    void ReportProgress(int value, int attempt = 0, int stage = 0) const;
    void HandleFeatureActivtyRank(int group, int level, int stage) const;
    void HandleRankTimeOut(bool report);
    void HandleFeatureActivtyKillingProcess() const;
    void HandleFeatureActivtyChefRoadUpGrade() const;
    void HandleFeatureChefRoadActivtyGoldCoupon(int value) const;
    void HandleFeatureActivtyChefRoadGemUpGradePop(int value) const;
    void HandleFeatureActivtyChefRoadGemUpGradeSuccess(int value) const;

private:
    friend class HeldEvent;
    friend class DriveIn;
    friend class MagicRun;
    friend class MotorBoatRace;
    friend class PartyChapters;
    friend class PondTreasure;
    friend class PropStreak;

    static void Save();
    int64_t SecondsAlive() const;
    bool IsUnplayed() const { return reward_got_count_ <= 0 && progress_ == 0; }
    bool IsNew() const { return IsAlive() && !is_started_ && life_left_secs() > 0 && IsUnplayed(); }
    void DealSpecialActivityInit();
    void InitSpecialActivity();
    void ClearCustomData();
    bool KeepsLife(bool force);
    void RunOut();
    bool Fulfils(int progress) const;
    int HalfWay() const { return row_->objective(GetObjectiveSize() / 2 - 1); }
    int StageIndex() const;
    int DialTarget() const;
    void EndAfterReward(bool is_final);
    std::vector<RewardInfo*> AllRewards() const;
    std::vector<GiftInfo*> Gifts() const;
    const StaticRes* SheetRes(EActivityResIndex index) const;
    void StartClearRankInfo();
    void CheckForceRankActive();

    Ref<const StaticActivity> row_;
    std::string life_date_;  // empty: no life
    int life_count_ = 0, progress_ = 0, reward_got_count_ = 0;
    bool is_started_ = false, is_continue_ = false, is_taskkiller_ = false;

    // --- Not stored
    bool is_give_up_ = false;  // a loss that the menu hasn't shown yet
    bool has_run_out_ = false;
    bool is_res_checked_ = false;
    int menus_ = 0;  // how many menus hold it
};

// The event that a menu shows. Its life doesn't end while it's held.
class HeldEvent {
public:
    explicit HeldEvent(ActivityInfo* event = nullptr) : event_(event) {
        if (event_) ++event_->menus_;
    }
    HeldEvent(HeldEvent&& from) noexcept { std::swap(event_, from.event_); }
    HeldEvent& operator=(HeldEvent&& from) noexcept {
        std::swap(event_, from.event_);
        return *this;
    }
    ~HeldEvent() {
        if (event_) --event_->menus_;
    }
    ActivityInfo* get() const { return event_.get(); }

private:
    Ref<ActivityInfo> event_;
};
