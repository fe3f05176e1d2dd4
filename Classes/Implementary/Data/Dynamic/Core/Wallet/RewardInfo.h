// One row of the reward table: what this player gets for it, and how that looks. EconomyManager::PayReward
// hands it out.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "engine/base/Object.h"

class EconomyInfo;
class FunctionPropInfo;
class StaticRes;
class StaticReward;

class RewardInfo : public Object {
public:
    explicit RewardInfo(const StaticReward* row);
    ~RewardInfo() override;
    const StaticReward* static_reward() const { return row_.get(); }
    bool IsSpecial() const;  // something to collect: a role, clothes, a head or head frame

    // --- Money, adjusted to the player; 0 or less: none
    int GetRewardCoin() const { return Adjusted(kWealthCoin); }
    int GetRewardGem() const { return Adjusted(kWealthGem); }
    int GetRewardCostumeCoupon() const { return Adjusted(kWealthCostumeCoupon); }
    int GetEconomyRewardKValue() const;  // the player's adjustment, which is added to each amount
    // Coins without the player's adjustment, times the rate of the chapter that the player has reached, or
    // times `rate`.
    int GetDynamaicRewardCoin() const;
    int GetRewardCoinByGemValue(int rate) const;
    EconomyInfo* GetRewardEconomy() const;  // null: no money
    bool HasRewardEconomy() const;

    // --- Props by position; `skip_energy` counts only those that aren't energy. 0 or null: no such position.
    int GetRewardPropsSize(bool skip_energy) const;
    int GetRewardPropId(int index, bool skip_energy) const;
    int GetRewardPropIndex(int prop, bool skip_energy) const;  // -1: the reward lacks this prop
    int GetRewardPropNum(int index, bool skip_energy) const;
    FunctionPropInfo* GetRewardProp(int index, bool skip_energy) const;
    // The first prop of a kind.
    FunctionPropInfo* GetRewardEnergyProp() const;
    bool ExistRewardEnergyProp() const { return GetRewardEnergyProp() != nullptr; }
    int GetRewardEnergyNum() const;
    FunctionPropInfo* GetRewardBadgeProp() const;
    FunctionPropInfo* GetRewardMainProp(int = 0) const;  // the first that isn't energy
    int GetRewardMainPropNum(int = 0) const;

    // --- Amounts as they are shown
    int GetRewardItemSize() const;  // how many kinds of things the reward holds
    // How many there are of the thing that GetRewardItemIcon shows.
    int GetRewardItemNum() const;
    std::string GetRewardItemNumStr() const;
    int getRewordNums(int index) const;  // 1 for a head; or else the coins, the gems, or the prop at `index`
    std::string GetRewardCoinStr() const { return std::to_string(GetRewardCoin()); }
    std::string GetRewardGemStr() const { return std::to_string(GetRewardGem()); }
    std::string GetRewardPropNumStr(int index, bool skip_energy) const;  // "x2", or how long they last
    std::string GetRewardEnergyTimeStr() const;

    // --- Icons; null: the reward holds no such thing
    const StaticRes* GetRewardItemIcon(int index) const;  // coins, else gems, else the prop at `index`
    std::vector<const StaticRes*> GetAllRewardItemIcon() const;
    const StaticRes* GetCoinRes() const;
    const StaticRes* GetGemRes() const;
    static const StaticRes* GetCoinIcon();
    static const StaticRes* GetGemIcon();
    const StaticRes* GetHeadRes() const;
    const StaticRes* GetPropRes(int index) const;

private:
    int Yield(EWealthType wealth) const;
    int Adjusted(EWealthType wealth) const;
    int Position(int index, bool skip_energy) const;  // of the prop in the row; -1: `index` is out of range
    template <class Test>
    int FirstProp(Test test) const;

    Ref<const StaticReward> row_;  // stays valid when the table is read anew
};
