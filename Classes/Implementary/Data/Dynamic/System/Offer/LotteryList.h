// The lottery event's wheel. Spins cost a free draw or tokens, which purchases earn, and win chips of a grand
// prize. After its event it stays open for a while of grace. Every change but EndExtendLife is saved at once.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"

class ActivityInfo;
class FunctionPropInfo;
class RecordFields;
class RewardInfo;
class StaticRes;

class LotteryList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { *this = {}; }
    void ResetLotteryData();  // call it when the event begins again

    // --- The time of grace
    void StartTick(const ActivityInfo* event);  // call it when the event's time is over
    void CheckLotteryLife(const ActivityInfo* event);
    void EndExtendLife() { is_grace_cut_ = IsAlive(); }
    bool IsAlive() const { return !end_date_.empty(); }
    bool IsEndLife() const { return IsAlive() && GetGraceLeftSecs() <= 0; }
    float GetGraceLeftSecs() const;
    bool is_show_start_end_tip() const { return is_tip_shown_; }
    bool is_show_end_life_reward() const { return is_end_reward_shown_; }
    void SetIsShowStartEndTip(bool shown) { Store(is_tip_shown_, shown); }
    void SetIsShowEndLifeReward(bool shown) { Store(is_end_reward_shown_, shown); }

    // --- Draws and tokens; the event holds the tokens
    int free_draws() const { return free_draws_; }
    int turns() const { return turns_; }
    void AddFreeLotteryData(int count);
    void AddLotteryTurnsData(int count) { Store(turns_, turns_ + count); }
    bool is_first_purchase() const { return is_first_purchase_; }  // the next purchase earns more tokens
    void SetIsFirstPurchase(bool first) { Store(is_first_purchase_, first); }
    void CreditPurchase(float price);
    static void ProductTreasureNums(ActivityInfo* event, int tokens, bool is_first_purchase);
    static void ConsumeTreasureTokens(ActivityInfo* event, int tokens, bool is_single_spin);

    // --- The wheel's slots, from 0; null or 0 if there is no such slot
    enum RewardType { kNothing, kCoins, kGems, kProp };
    int size() const { return static_cast<int>(slots_.size()); }
    RewardInfo* GetRewardInfo(int slot) const;
    FunctionPropInfo* GetPropInfo(int slot) const;
    RewardType GetRewordType(int slot) const;
    int GetRewordNums(int slot) const;
    const StaticRes* GetRewordIcon(int slot) const;
    int DrawSlot() const;                      // by the weights for the number of turns taken
    static int GetStepNums(int from, int to);  // the steps of a light that runs from one slot to the other

    // --- The grand prize
    bool IsPurchaseChips() const;  // the player owns the prize
    int pieces() const;
    bool IsCollectEnoughChips() const;
    std::string GetChipProcessStr() const;

    // --- Reports to the growth engine
    static void HandleFeaturActivityDiceGet(const ActivityInfo* event, int role, int cloth);
    void HandleFeaturLotteryProcess(const ActivityInfo* event, int spin_kind, int reward) const;

private:
    void Fields(RecordFields& fields);
    void SaveLotteryList();
    template <class Value>
    void Store(Value& field, Value value) {
        field = value;
        SaveLotteryList();
    }

    std::vector<int> slots_;  // the reward id of each slot
    int free_draws_ = 0, turns_ = 0;
    bool is_first_purchase_ = false, is_tip_shown_ = false, is_end_reward_shown_ = false;
    std::string end_date_;  // when its event ended; empty until then
    bool is_grace_cut_ = false, is_initialized_ = false;
};
