// The level being played, from its entry to its result: one object for the whole run.
//
//     EnterLevel -> LevelStart -> Tick ... -> LevelOver -> LevelSuccess or LevelFaild -> ExitLevel
//
// A broken rule stops the play where it is and fails it after a tip. A revive leads from the stopped play, or
// from LevelFaild, back to the running one. Without a level, questions return 0, false or null.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/LevelScore.h"

class ChapterInfo;
class GameFoodMission;
class GameFunctionProp;
class GameMakingFood;
class LevelInfo;
class MainFoodInfo;
class StaticRes;

// What the player must not do; a grade may forbid several.
enum ELevelConditionType {
    kConditionNone = 0,
    kConditionGuestGone = 1,
    kConditionDustbin = 2,
    kConditionFoodFailed = 3,
    kConditionSubmitError = 8
};
enum EGameLevelType { kLevelSuccess, kLevelFailure, kLevelQuit };  // how a play ended, for reports
using EGameLevelDifficultType = int;  // 1: dishes as dealt; 0: dishes that are ready; above 1: scarce dishes

// Gets the order that took a dish, and the dish's place in it.
using OnFoodServed = std::function<void(GameFoodMission* order, int index)>;

class GameLevel final : public GameObject {
public:
    GameLevel() : GameObject(kLevel) {}

    // --- The way through a play (GameLevel.cpp)
    void InitLevel();
    void Reset();
    void Clear() override;
    // `level_id`: the level's number in the chapter. The grade played is the progress plus one, at most 3.
    void EnterLevel(int chapter_id, int level_id, int progress, bool build_kitchen);
    void LevelStart(bool no_start_lock);
    void ReleaseStartLock();  // unlocks the screen once the first guest has ordered a new dish
    void Tick(float dt);
    void LevelPause();
    void LevelResume();
    void TriggerSugarProp();
    void FinishSugarProp();
    void LevelReplay();
    void LevelGoNext();
    void ExitLevel();
    Callback WhileThisPlay(Callback run) const;  // runs unless the play has been left or begun anew

    bool is_level_state_active() const { return state_ == State::Active; }
    bool is_level_state_enter() const { return state_ == State::Enter; }
    bool is_level_state_run() const { return state_ == State::Run; }
    bool is_level_state_pause() const { return state_ == State::Pause; }
    bool is_level_state_over() const { return state_ == State::Over; }
    bool is_level_state_success() const { return state_ == State::Success; }
    bool is_level_state_faild() const { return state_ == State::Faild; }
    bool is_level_state_exit() const { return state_ == State::Exit; }
    bool IsResultRunning() const { return state_ >= State::Over && state_ <= State::Faild; }
    bool IsPlayOver() const { return state_ >= State::Over; }
    bool IsEntered() const { return state_ != State::None && state_ != State::Exit; }
    // True from the start until the end or a broken rule, also in a pause.
    bool is_level_running() const { return running_; }
    bool is_level_pause() const { return paused_; }
    bool is_mini_game() const { return mini_game_; }  // played on the mini cooking game's screen
    void set_mini_game(bool on) { mini_game_ = on; }

    // --- The level and its grade (GameLevelQueries.cpp). Times in seconds.
    LevelInfo* level_info() const;    // stays after ExitLevel
    LevelInfo* GetLevelInfo() const;  // level_info(), or else the level that the runtime has selected
    ChapterInfo* chapter_info() const;
    int entered_progress() const { return entered_progress_; }  // -1: none
    int GetCurLevelPlayProgressType() const { return std::min(entered_progress_ + 1, 3); }
    int LevelGrade2FeatureParamIndex() const;
    bool IsHardLevel() const;
    bool IsMiniGameLevel() const;  // of a mini-game chapter, in an ordinary kitchen
    bool IsActivityLevel() const;
    bool IsActivityPropLevel() const;
    bool IsWinningSteakActivityLevel() const;
    bool IsZillionaireEndless() const;
    static bool IsNeedUpdatePartyChapterCurIndex();
    float GetLevelMissionAppearTime() const;
    float GetLevelMissionCurAppearTime() const { return GetLevelMissionAppearTime(); }
    float GetMissionComeInDuration() const;
    float GetUserCurMissionTime() const;  // how long the player takes for an order
    float GetFullWaitingTime() const;
    float GetNoFeeDuration() const;  // patience at which the tip is lost
    float GetFeeRatio() const;
    int GetFee(int amount, int percent) const;
    bool AllowFee() const;
    EGameLevelDifficultType difficulty() const { return difficulty_; }
    void SetDifficulty(EGameLevelDifficultType difficulty) { difficulty_ = difficulty; }
    void SetDefaultDifficulty() { difficulty_ = 1; }
    bool IsDefaultDifficulty() const { return difficulty_ == 1; }
    void GetScarceMainFoods(std::vector<MainFoodInfo*>& out, int count,
                            EGameLevelDifficultType difficulty) const;

    // --- Each tap in the kitchen is valid or invalid (GameLevelServing.cpp, like the next three parts)
    void TriggerValidOperation();
    void TriggerInvalidOperation() { ++invalid_operations_; }
    void ClearValidOperationData();
    int valid_operations() const { return valid_operations_; }
    int invalid_operations() const { return invalid_operations_; }
    int GetValidOperationDeltaAvg(int last) const;  // of the `last` newest intervals, or all if 0; in 1/100 s
    bool CheckValidOperationTime();                 // gives an idle player a hint

    // --- Serving. Null: no order wants the dish. `accepted` runs at once, `completed` in a later action.
    GameFoodMission* SubmitFood(GameMakingFood* slot, int food_id, OnFoodServed accepted,
                                OnFoodServed completed);
    GameFoodMission* SubmitMiniFood(Widget* dish, int food_id, OnFoodServed accepted, OnFoodServed completed,
                                    float delay);
    void SubmitFoodComplete(GameFoodMission* order, int index);
    void UpdateCurObjective(const OrderPayment& payment);
    void UpdateGuestGone();  // call it when a guest begins to wait: lowers guests_left()
    void CountFoods();
    void CountTotalFoods(GameFoodMission* order, int index);
    void CountTotalDrink(GameMakingFood* slot, GameFoodMission* order, int index);
    void CountTotalDriveIn(GameFoodMission* order, int index);
    void CountTotalSmile(GameFoodMission* order);
    void CountTotalGuest(GameFoodMission* order);

    // --- Score and combos
    const LevelScore& score() const { return score_; }
    int GetTotalReward() const { return score_.Total(); }
    int GetTurnover() const { return score_.Total(); }
    int NativeTurnover() const { return score_.Total() - score_.combo_bonus - GetPropReward(); }
    int GetPropReward() const { return score_.by_booster; }
    int GetLoveReward() const { return score_.love; }
    int GetComboReward() const { return score_.combo_bonus; }
    std::string GetComboRewardStr() const { return "+" + std::to_string(score_.combo_bonus); }
    std::string GetPropRewardStr() const { return "+" + std::to_string(GetPropReward()); }
    std::string GetLoveRewardStr() const;
    int combo_count() const { return score_.combo_count; }
    bool IsShowComboTips() const { return combo_count() >= LevelScore::kLeastCombo; }
    bool IsWorthOfComboNum() const { return score_.IsComboWorthy(); }
    bool IsLessCombo() const { return IsWorthOfComboNum() && combo_count() < LevelScore::kFullCombo; }
    bool IsAllCombo() const { return combo_count() >= score_.rules().combo_max; }
    bool IsAlmostAllCombo() const { return combo_count() + 1 == score_.rules().combo_max; }
    int GetCurComboValue() const { return score_.ComboValue(combo_count()); }
    static float GetComboTime();
    int GetCurComboDurationPrecent() const;

    // --- What events collect in this play, by the numbers of their rows
    enum EGoods { kCombos = 1, kCustomers, kDishes, kDrinks, kDriveIns, kSmiles = 8 };
    int Goods(int kind) const;
    // What the running event of this type has collected. ActivityType::kGoods: whichever event collects
    // goods.
    int GetCurActivityGoodsNum(int activity_type) const;
    int GetCurActivityComboNum() const { return Goods(kCombos); }
    int GetCurActivityCustomerNum() const { return Goods(kCustomers); }
    int GetCurActivityDishNum() const { return Goods(kDishes); }
    int GetCurActivityDrinkNum() const { return Goods(kDrinks); }
    int GetCurActivityDriveInNum() const { return Goods(kDriveIns); }
    int GetCurActivitySmileNum() const { return Goods(kSmiles); }
    bool ExsitActivityGoodsNum() const;
    bool ExsitActivityFastCookingNum() const;
    void ResetActivityGoodsNum() { goods_.clear(); }

    // --- Objective and limit (GameLevelLimits.cpp)
    int GetLevelObjectiveType() const { return score_.rules().objective_type; }
    bool IsLevelObjectiveTurover() const;
    bool IsLevelObjectiveLove() const;
    bool IsLevelObjectiveDish() const;
    bool IsLevelObjectiveCombo() const;
    int GetLevelObjective() const { return score_.rules().objective; }
    int GetLevelCurProgress() const { return score_.Progress(); }
    float GetLevelProgress() const { return score_.Percent(); }
    int GetLevelProgressForParamValue() const { return score_.Tenth(); }
    bool IsFullfilLevelObjective() const { return score_.IsReached(); }
    std::string GetLevelObjectiveStr() const { return std::to_string(GetLevelObjective()); }
    std::string GetLevelCurProgressStr() const { return std::to_string(GetLevelCurProgress()); }
    std::string GetLevelObjectiveProgressStr() const;  // "/350"
    std::string GetLevelProgressStr() const {
        return GetLevelCurProgressStr() + GetLevelObjectiveProgressStr();
    }
    const StaticRes* GetLevelObjectiveIconRes() const;
    const StaticRes* GetLevelCoinRes() const;
    bool CheckHardLevelReward();  // pays the next mark, if it is reached
    int GetHardLevelRewardCoins() const { return score_.mark_coins; }
    int marks_reached() const { return score_.mark + 1; }  // of a hard level

    int GetLevelLimitType() const;
    float GetLevelLimit() const;
    bool IsLevelDurationLimit() const;
    bool IsLevelGuestLimit() const;
    bool IsLevelLimitDuration() const { return IsLevelDurationLimit(); }
    bool IsLevelLimitGuest() const { return IsLevelGuestLimit(); }
    float time_left() const { return time_left_; }
    int guests_left() const { return guests_left_; }
    int GetCurLevelLimitCount() const;  // what is left; a hard level counts its seconds up
    int GetCurLevelLimitCountByType(int limit_type) const;  // -1: the grade has another limit
    int GetLevelLimitTime() const { return IsLevelDurationLimit() ? GetCurLevelLimitCount() : 0; }
    std::string GetLevelLimitStr() const;
    float GetLevelLimitProgress() const;  // of a hard level's time, in percent
    std::string GetLevelLimitForCoolDownTime() const;
    std::string GetLevelLimitForGuestNum() const;
    const StaticRes* GetLevelLimitIconRes() const;
    const StaticRes* GetLevelLimitIconResBig() const;
    bool IsNoLimit() const;  // beginners' guests never give up
    bool IsFullfilLevelLimit() const;
    // Whether a guest who sets off in `extra` seconds would come too late. Unless `time_only`, the orders
    // that are served first count, too.
    bool IsLevelDurationLimitSoon(float extra, bool time_only) const;
    void ReleaseLimitHold() { limit_held_ = false; }  // after a revive the clock waits for the first guest
    bool CheckLevelOver();
    bool CheckLevelResult();
    bool CheckPopTheEndEntry() const;  // whether the player may end a level that is won already

    // --- Rules and revives (GameLevelRevive.cpp)
    int GetLevelConditionType() const;
    bool IsLevelNoCondition() const { return GetLevelConditionType() == 0; }
    bool IsLevelExsitCondition() const { return !IsLevelNoCondition(); }
    bool IsLevelConditionNoGuestGone() const { return Forbids(kConditionGuestGone); }
    bool IsLevelConditionNoUseDustbin() const { return Forbids(kConditionDustbin); }
    bool IsLevelConditionNoFoodScorch() const { return Forbids(kConditionFoodFailed); }
    bool IsLevelConditionNoSubmitError() const { return Forbids(kConditionSubmitError); }
    const StaticRes* GetLevelConditionIconRes() const;
    const StaticRes* GetLevelConditionIconResBig() const;
    bool CanConditionTrigger(int condition) const;
    // True: the grade forbids `condition`, and the play has stopped. A tip points at `node`. `after_tip` runs
    // when the tip has gone, but only for a wrong dish.
    bool CheckCondition(int condition, Node* node, Callback after_tip = {});
    void HandleConditonTrigger();
    ELevelConditionType failed_condition() const { return failed_condition_; }
    bool IsConditionFailed() const { return failed_condition_ != kConditionNone; }
    bool IsConditionFailedForGuest() const { return failed_condition_ == kConditionGuestGone; }
    bool IsConditionFailedForDusbin() const { return failed_condition_ == kConditionDustbin; }
    bool IsConditionFailedForCooking() const { return failed_condition_ == kConditionFoodFailed; }
    bool IsConditionFailedForSubmit() const { return failed_condition_ == kConditionSubmitError; }

    bool IsLevelNeedRevive() const;
    bool NeedFreeRevive() const;  // whether a revive for a video is offered
    GameFunctionProp* GetLevelReviveProp() const;
    int GetLevelReviveFailReasonIndex() const;
    // These set the counter, and don't add to it. `by_video`: to a smaller amount, unless `second` is set.
    void LevelAddTime(bool by_video, bool second = false);
    void LevelAddGuest(bool by_video, bool second = false);
    void LevelConditionRevive();
    void HandleConditionReviveSuccess() { LevelConditionRevive(); }
    void HandleConditionReviveFailed();
    std::string GetLevelReviveTitleStr() const;
    std::string GetLevelReviveInfoStr(bool by_video) const;
    std::string GetLevelReviveLimitTitleStr() const;
    std::string GetLevelReviveLimitInfoStr(bool by_video) const;
    std::string GetLevelReviveLimitStr() const;
    std::string GetLevelReviveConditionTitleStr() const;
    std::string GetLevelReviveConditionInfoStr() const;
    std::string GetLevelReviveConditionStr() const { return "-1"; }

    // --- The end, and what it pays (GameLevelResult.cpp). A win is stored in one write with its income, the
    // grade's reward, its key and the progress of events.
    void LevelOver();
    void LevelSuccess();
    void LevelFaild(bool by_condition);
    bool won_after_failure() const { return won_after_failure_; }  // at this grade
    int flowers_before_win() const { return flowers_before_win_; }
    void BookProgress();  // experience, the piggy bank and events
    int GetChefRoadBadgeNum() const;
    // HandleAdIncome and HandleShareIncome note an income. GetLevelRewardIncome pays both, GetLevelAdIncome
    // only the video's. Each income is paid once.
    void HandleAdIncome();
    void HandleShareIncome(int coins);
    void GetLevelAdIncome();
    void GetLevelRewardIncome();
    void GetMinigameLevelRewardIncome();
    // Returns a function that pays the play's coins once more, for a video or a share, also when the player
    // has left the play.
    Callback Doubling(bool by_share);
    int result_income() const { return incomes_.result.coins; }
    int ad_income() const { return incomes_.ad.coins; }
    void PayLostHardLevel();  // a lost hard level still pays what it has earned
    bool IsExistAdIncome() const { return incomes_.result.coins > 0; }
    // True until Economy().ShowLevelIncome() has shown the income on the map, and set the record to 0.
    bool CanGetLevelIncomeReward() const { return incomes_.record > 0; }
    int pending_exp() const { return incomes_.exp; }
    bool CanGetLevelExpReward() const { return incomes_.exp > 0; }
    int GetLevelFinalIncome() const;
    int GetLevelFinalIncomeRecord() const { return CoinsUnlessEndless(incomes_.record); }
    void SetLevelFinalIncomeRecord(int coins) { incomes_.record = coins; }
    int GetLevelFinalIncomeActivityRecord() const { return CoinsUnlessEndless(event_income_); }
    // Coins and gems that fly into the map's counters on arrival.
    int GetLevelFinalIncomeForFrame() const { return coins_for_frame_; }
    void SetLevelFinalIncomeForFrame(int coins) { coins_for_frame_ = coins; }
    int GetLevelFinalIncomeGemForFrame() const { return gems_for_frame_; }
    void SetLevelFinalIncomeGemForFrame(int gems) { gems_for_frame_ = gems; }

    // --- Reports to the growth engine (GameLevelReports.cpp); `result`: an EGameLevelType
    void HandleLevelResultFeature(int result, bool offers_revives, bool is_replay);
    void HandlePropLeftInfoFeature(int result, bool offers_revives, bool is_replay);
    void HandleFeaturActivityCollect();
    static void DoHandleFeaturActivityCollect(int activity, int kind, int added, int progress);
    GrowthValues SelectedLevelValues() const;  // which level, and who plays it

private:
    enum class State { None, Active, Enter, Run, Pause, Over, Success, Faild, Exit };
    struct Income {
        int coins = 0;
        bool is_paid = false;
    };
    struct Incomes {
        Income result, ad, share;
        int record = 0;  // result, ad and share together
        int exp = 0;
    };

    int grade() const { return GetCurLevelPlayProgressType(); }
    const LevelInfo* played() const;       // null after ExitLevel
    void Later(float secs, Callback run);  // drops `run` if the play is reset or the screen left first
    void BeginCounters();
    void BuildKitchen(int chapter_id);
    void CheckPartyLevelSrc();
    void SetActiviyLevelTaskkillerFlag(bool entering);
    void Start();
    void AutoPass();
    void HoldPlay();
    void ReleasePlay();
    void TickLevelLimit(float dt);
    void AddToCombo(const Node* dish);
    void TickCombo(float dt);
    void CloseScore();
    OnFoodServed AfterCombo(OnFoodServed completed);
    void CountGoods(EGoods kind, Node* from);
    bool Forbids(int condition) const;
    void ShowBrokenRule(const Node& node, Callback after_tip);
    void RunAgain();
    void ReviveLimit();
    void Pass();
    void TellEventsOfPass();
    void CountPassWorks(int reward);
    void RewardParty();
    void AddEventProgress();
    void LengthenBoosterStreaks();
    void Note(Income& income, int coins);
    void Pay(std::initializer_list<Income*> incomes);
    int CoinsUnlessEndless(int coins) const;
    GrowthValues PlayValues(bool offers_revives, bool is_replay) const;
    void ReportStart() const;
    void ReportHardLevel() const;
    void ReportExp() const;

    State state_ = State::None, before_pause_ = State::None;
    Weak<Object> level_;  // a LevelInfo; null once the list of levels has been loaded again
    int entered_progress_ = -1;
    int play_ = 0;  // counts the plays
    bool running_ = false, paused_ = false, mini_game_ = false;
    bool holds_start_lock_ = false, is_over_due_ = false;
    EGameLevelDifficultType difficulty_ = 1;

    LevelScore score_;
    float time_left_ = 0;
    int guests_left_ = 0;
    bool limit_held_ = false;
    ELevelConditionType failed_condition_ = kConditionNone;
    std::map<int, int> goods_;

    Incomes incomes_;
    bool won_after_failure_ = false;
    int flowers_before_win_ = 0;
    int event_income_ = 0;
    int coins_for_frame_ = 0, gems_for_frame_ = 0;

    int valid_operations_ = 0, invalid_operations_ = 0;
    std::vector<float> intervals_;  // seconds between valid operations
    float idle_secs_ = 0;
};
