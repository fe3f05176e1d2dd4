// The player's profile: level and experience, energy, the free cake and the piggy bank, each with a source
// file of its own. Every change is saved at once. Times left are in seconds, and come from the stored dates.
#pragma once

#include <cstdint>
#include <string>

#include "Implementary/Data/Dynamic/Core/Player/EnergyStock.h"
#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Shared/Tools/TimeLeft.h"

class CakeGrade;
class EconomyInfo;
class FunctionPropInfo;
class PiggyGrade;
class PurchaseInfo;
struct StrategyTag;

// The stored values of the profile, and what is derived from them.
struct PlayerState {
    PlayerState();

    int level_ = 1, exp_ = 0;  // experience within the level
    bool is_grade_reward_pending_ = false;

    EnergyStock energy_, activity_energy_;
    std::string no_limit_start_;  // date text; empty: no period of unlimited energy
    int64_t no_limit_secs_ = 0;

    int cake_grade_ = 1;
    std::string cake_date_;  // when the last batch was collected
    int cake_secs_ = 0;  // seconds of the next batch, by the grade when it began or was read; 0: it's ready

    int piggy_grade_ = 1, piggy_gems_ = 0;
};

class PlayerInfo : public StoredList, private PlayerState {
public:
    PlayerInfo();
    void Initialize() override;  // does nothing once loaded: the choice between saves loads the profile early
    void Tick(float dt) override;

    // Reads the record and adds the energy that has come back since. Unless `in_level`, takes the energy for
    // a level that was never ended.
    void ReadPlayerInfo(bool in_level);
    void SavePlayerInfo();
    bool CheckPlayerNeedDiscover(const std::string& cloud) const;  // true: `cloud` is ahead of this save

    // --- Level and experience
    int level() const { return level_; }
    int exp() const { return exp_; }
    bool is_grade_reward_pending() const { return is_grade_reward_pending_; }
    bool AddPlayerExp(int exp);  // true: the points fill the level, which rises by one at most
    bool IsPlayerNearlyLevelUp(int exp) const;
    int GetPlayerExpMax() const { return ExpOf(level_); }
    int GetPlayerPreExpMax() const { return ExpOf(level_ > 1 ? level_ - 1 : level_); }
    float GetPlayerExpPercent() const { return GetPlayerExpPercent(exp_, level_); }
    float GetPlayerExpPercent(int exp, int level) const;
    std::string GetPlayerExpStr() const { return GetPlayerExpStr(exp_, level_); }
    std::string GetPlayerExpStr(int exp, int level) const;
    std::string GetPlayerLvStr() const { return std::to_string(level_); }
    std::string GetPlayerLvTitle() const { return LevelText(level_); }
    EconomyInfo* GetCurLvEconomy() const;
    void GetGradeUpReward();  // marks the level's reward as taken; the caller pays it
    // The level and points that the animation of a gain shows at `step`; `total` points are already added.
    int GetPlayerTempLv(int total, int steps, int step) const { return AtStep(total, steps, step).level; }
    int GetPlayerTempExp(int total, int steps, int step) const { return AtStep(total, steps, step).exp; }
    // The state `back` points earlier; an `exp` of -1 stands for a full level.
    int GetPlayerPreLv(int level, int exp, int back) const { return Back({level, exp}, back).level; }
    int GetPlayerPreExp(int level, int exp, int back) const { return Back({level, exp}, back).exp; }
    void ForceUpdatePlayerTotalExp(int total);  // never lowers the level or the points
    bool AddLevelDev(int = 1);
    bool MinusLevelDev();

    // --- Energy. `offset`: seconds since the wait for the next point began. Gifts don't restart the wait.
    int energy() const { return energy_.count(); }
    bool HasEnergy() const { return IsEnergyNoLimit() || energy() > 0; }
    bool IsFullEnergy() const { return energy_.IsFull(); }
    bool ConsumeEnergy(int offset = 0);
    bool RecoverEnergy(int count, bool keep_clock = true, int offset = 0);
    void SetCurEnergyNum(int count);
    void CheckEnergyForException(int reason);  // if no energy is left or coming, a point comes in a second
    int GetCurEnergyAnalytiscData() const { return IsEnergyNoLimit() ? -1 : energy(); }
    static int GetRecoverEnergyGem();
    static std::string GetRecoverEnergyCost();

    int GetUIEnergyNum() const { return energy_.shown; }
    int GetUIEnergyDifferNum() const { return energy_.shown - energy(); }
    bool IsUIEnergyReal() const { return GetUIEnergyDifferNum() == 0; }
    void UpdateUIEnergyFromReal() { energy_.shown = energy(); }

    float GetEnergySecsLeft() const { return energy_.SecondsLeft(); }  // until the next point
    float GetFullEnergyRecoverTime() const { return energy_.SecondsUntilFull(); }
    std::string GetRecorverEnergyTimeStr() const;  // "07:59"
    std::string GetRecorverEnergyTimeStrByNum() const;
    static std::string GetRecorverEnergyPerTimeStr() { return "00:00"; }
    bool IsNearlyEnergyTimeOut() const;
    float GetEnergyTimeUpdateDelta() const;

    // --- Unlimited energy. While it lasts, ordinary energy goes on coming back.
    bool IsEnergyNoLimit() const { return GetNolimitEnergySecsLeft() > 0; }
    int64_t GetNolimitEnergySecsLeft() const { return Utils::SecondsLeft(no_limit_start_, no_limit_secs_); }
    void AddNoLimitEnergy(int seconds);
    bool CheckNoLimitEnergy();  // ends a period that is over; true: one still runs
    std::string GetNolimitEnergyTimeStr() const;
    std::string GetNolimitEnergyTimeStrByNum() const;

    // --- The energy that the levels of some events cost instead of ordinary energy
    int activity_energy() const { return activity_energy_.count(); }
    bool HasActivityEnergy() const { return activity_energy() > 0; }
    bool IsFullActivityEnergy() const { return activity_energy_.IsFull(); }
    bool ConsumeActivityEnergy(int offset = 0);
    bool RecoverActivityEnergy(int count, bool keep_clock = true, int offset = 0);
    void SetCurActivityEnergyNum(int count);
    void CheckActivityEnergy();
    int GetCurActivityEnergyAnalytiscData() const { return activity_energy(); }
    static int GetRecoverActivityEnergyGem() { return GetRecoverEnergyGem(); }
    static std::string GetRecoverActivityEnergyCost() { return GetRecoverEnergyCost(); }

    int GetUIActivityEnergyNum() const { return activity_energy_.shown; }
    int GetUIActivityEnergyDifferNum() const { return activity_energy_.shown - activity_energy(); }
    bool IsUIActivityEnergyReal() const { return GetUIActivityEnergyDifferNum() == 0; }
    void UpdateUIActivityEnergyFromReal() { activity_energy_.shown = activity_energy(); }

    float GetActivityEnergySecsLeft() const { return activity_energy_.SecondsLeft(); }
    float GetFullActivityEnergyRecoverTime() const { return activity_energy_.SecondsUntilFull(); }
    std::string GetRecorverActivityEnergyTimeStr() const;
    bool IsNearlyActivityEnergyTimeOut() const { return Utils::IsLastMinute(GetActivityEnergySecsLeft()); }
    static float GetActivityEnergyTimeUpdateDelta() { return 1; }

    // --- The free cake: a booster that is baked in batches, up to a maximum
    static FunctionPropInfo* GetCurCakeProp();
    bool UnlockCake();  // true: the cake was locked until now, and its first batch is ready
    static int GetCurCakeNum();
    static int GetCurCakeOwnNum() { return GetCurCakeNum(); }
    int GetCurCakeTotalNum() const;
    int GetCurCakeLessReward() const { return GetCurCakeTotalNum() - GetCurCakeNum(); }  // the room left
    bool HasCurCakeStoreNum() const { return GetCurCakeLessReward() > 0; }
    bool IsCurCakeRewardLess() const;  // only a part of the batch fits
    int GetCurCakeNumPercent() const;
    bool CanGetCurCakeReward() const { return IsCurCakeGetRewardTimeOut() && HasCurCakeStoreNum(); }
    bool GetCurCakeReward();
    void FinishCakeTime();  // makes the batch ready at once
    // A few extra cakes while a batch is baking.
    bool CanGetFreeCake(bool with_video) const;
    int GetFreeCakeNum() const;
    bool GetFreeCake();

    int cake_grade() const { return cake_grade_; }
    static int GetCakeLvMax();
    bool IsCurCakeLvMax() const { return cake_grade_ >= GetCakeLvMax(); }
    int GetCurCakeProductNum() const;
    int GetNextCakeProductNum() const;  // at the top grade, the same as now
    int GetNextCakeTotalNum() const;
    int GetNextCakeGradeUpCost() const;  // gems
    bool LevelUpCurCake();               // the caller takes the gems

    float GetCakeSecsLeft() const { return static_cast<float>(Utils::SecondsLeft(cake_date_, cake_secs_)); }
    bool IsCurCakeGetRewardTimeOut() const { return GetCakeSecsLeft() <= 0; }
    bool IsNearlyCurCakeTimeOut() const { return Utils::IsLastMinute(GetCakeSecsLeft()); }
    float GetCurCakeTimeUpdateDelta() const { return Utils::SecondsUntilTextChanges(GetCakeSecsLeft()); }
    std::string GetCurCakeRewardTime(bool minutes_seconds) const;
    std::string GetCakeTimeUpdateStr() const;
    std::string GetCurCakeLevelStr() const { return LevelText(cake_grade_); }
    std::string GetCurCakeNumStr() const { return OutOf(GetCurCakeNum(), GetCurCakeTotalNum()); }
    std::string GetCurCakeProductNumStr() const;
    std::string GetNextCakeProductNumStr() const;
    std::string GetCurCakeRewardLessTips() const;

    // --- The piggy bank: won levels fill it with gems. Once they reach a limit, a purchase can break the
    // bank and pays out the gems, up to its capacity.
    int piggy_grade() const { return piggy_grade_; }
    int piggy_gems() const { return piggy_gems_; }
    bool IsPiggyDefaultGrade() const { return piggy_grade_ == 1; }
    int GetCurPiggyAniSkinIndex() const;
    PurchaseInfo* GetCurPiggyPurchaseInfo() const;
    int GetCurPiggyProgressLimit() const;
    int GetCurPiggyProgressMax() const;
    int GetCurPiggyRealGetGem() const;
    bool IsCurPiggyProgressFulfil() const;
    bool IsCurPiggyProgrssTotalFulfil() const;
    bool IsCurPiggyProgressOver() const { return GetCurPiggyProgressOver() > 0; }
    int GetCurPiggyProgressOver() const { return piggy_gems_ - GetCurPiggyProgressMax(); }
    int GetCurPiggyProgressPercent() const { return GetCurPiggyProgressPercent(GetCurPiggyRealGetGem()); }
    int GetCurPiggyProgressPercent(int gems) const;
    float GetCurPiggyProgressSignRatio() const;  // the limit as a share of the capacity
    float GetCurPiggyProgressSignPercent() const { return GetCurPiggyProgressSignRatio() * 100; }

    std::string GetCurPiggyProgressCurStr() const { return std::to_string(GetCurPiggyRealGetGem()); }
    std::string GetCurPiggyProgressSignStr() const { return std::to_string(GetCurPiggyProgressLimit()); }
    std::string GetCurPiggyProgressMaxStr() const { return std::to_string(GetCurPiggyProgressMax()); }
    std::string GetCurPiggyProgressOverStr() const { return std::to_string(GetCurPiggyProgressOver()); }
    std::string GetCurPiggyProgressStr() const { return GetCurPiggyProgressStr(GetCurPiggyRealGetGem()); }
    std::string GetCurPiggyProgressStr(int gems) const { return OutOf(gems, GetCurPiggyProgressMax()); }
    std::string GetCurPiggyProgressTips() const;

    static bool CheckPiggyActive(bool = false);  // whether the piggy bank's event runs
    int GetCurPiggyAddGem() const;
    void AddCurPiggyProgress();
    bool GetCurPiggyReward();  // starts an empty bank of the next grade; the caller pays the gems
    void ResetPiggyProgress();
    void SetPiggyGrade(int grade);  // starts an empty bank, and doesn't save

    // --- When offers pop up by themselves
    static StrategyTag* GetPiggyStrategyTag();
    bool CanTriggerPiggyPop(bool log) const;
    static bool TriggerPiggyPop();
    static bool IsCurSubscribeMenuFulfil();
    static bool CanTriggerSubscribeMenuPop(bool log);
    static bool TriggerSubscribeMenuPop();

    // --- Pictures that the social views write
    static std::string GetFacebookPhotoPath();
    static std::string GetStreakPhotoPath();
    static std::string GetSharePhotoPath();
    static std::string GetScreenshotSharePhotoPath();  // a new name each second
    static void DeleteFacebookPhoto();
    static void DeleteStreakPhoto();
    static void DeleteSharePhoto();

private:
    void Load() override;
    void Forget() override { static_cast<PlayerState&>(*this) = PlayerState(); }
    static void Fields(RecordFields& fields, PlayerState& state);
    static std::string LevelText(int level);
    static std::string OutOf(int count, int total);

    struct Standing {
        int level, exp;
    };
    static int ExpOf(int level);
    static Standing Back(Standing from, int points);
    Standing AtStep(int total, int steps, int step) const;

    void CatchUpEnergy(bool charge_unfinished);
    EnergyStock::Gain CheckEnergy();
    bool WasUnfinishedLevelFree() const;

    const CakeGrade* Cake(int grades_ahead = 0) const;
    void StartCake();
    void CatchUpCake();
    void TickCake();

    const PiggyGrade* Piggy() const;

    Utils::EachSecond ticks_;
};
