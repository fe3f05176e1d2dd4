// A prop as the player has it: a booster for levels, energy, a badge or chip of an event. The stack of its
// shop item tells how many the player has.
//
// Some boosters work in every level for a time after the player gets them: their keep period.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Object.h"

class FunctionProp;
class LevelInfo;
class RecordFields;
class ShopItemInfo;
class StaticRes;

class FunctionPropInfo : public Object {
public:
    explicit FunctionPropInfo(const FunctionProp* row);
    const FunctionProp* function_prop() const { return row_; }
    ShopItemInfo* GetShopItemInfo() const;
    void Reset(bool with_stock);        // `with_stock`: adds what a new player gets
    void Fields(RecordFields& fields);  // reads or writes the stored row

    // --- Kinds
    bool IsEnergyProp() const;
    bool IsAttachKeepProp() const;  // has a keep period
    bool IsElementBadge() const;
    bool IsElementRoleChip() const;
    bool IsElementClothChip() const;
    bool IsElementSezi() const;

    // --- Unlocking, by the progress of the levels
    bool is_unlocked() const { return is_unlocked_; }
    bool CheckActive() const;  // whether it may be unlocked
    bool CanUnlock() const { return !is_unlocked_ && CheckActive(); }
    bool Unlock();                    // true: it was locked until now
    LevelInfo* GetOpenLevel() const;  // the level that unlocks it
    bool IsPassTutor() const;

    // --- How many the player has. Changes send PROP_COUNT_CHANGE with the address of the prop's id, except
    // those by ClearProp, BuyProp and the use of energy and keep props.
    int GetProp() const;
    bool AddProp(int num);
    bool AddProp(int source, int num);  // also reports the props to the growth engine
    bool ConsumeProp(int num);
    void ClearProp();
    void RecoverProp(int num);  // sets the number of props
    bool CanUse() const { return is_unlocked_ && CheckActive() && GetProp() >= 1; }
    bool CheckFree() const;  // free to use in the level that unlocks it, until that level is passed
    bool UseProp();          // uses one prop, or the whole stock of an energy or keep prop

    // --- Getting props. Energy and keep props are used at once. Badges go to their event; badges that the
    // event can't take become coins, and `count` is set to the number that the event took.
    bool BuyProp(int num);             // for gems; pays once, whatever `num` is
    bool BuyProp(int place, int num);  // also reports the purchase
    bool RewardProp(int& count, bool force, int context1, int context2, int coin_source, bool report);
    bool RewardProp(int source, int& count, int context1, int context2, int coin_source);

    // --- Reports to the growth engine; sources, places and contexts are its values
    void CollectPropGotFeature(int source, int count, int context1, int context2) const;
    void CollectPropBuyFeature(int place, bool bought) const;
    // The numbers under which gems spent on the prop are reported: spent in a level, or in the shop.
    int GetGemConsumePlayingFeatureParamIndex() const;
    int GetGemConsumeShoppingFeatureParamIndex() const;

    // --- The keep period. Props without one ignore these calls.
    bool IsAttachKeepTime() const;
    void AddAttachKeepTime(int seconds);
    void ClearAttachKeepTime();
    bool CheckCurLeftAttachKeepTime();  // updates the time left; true: changed, and the caller must save it
    void Tick(float dt);
    std::string GetCurLeftAttachKeepTimeStr() const;
    float GetCurLeftAttachKeepTimeUpdateDelta() const;  // seconds until GetCurLeftAttachKeepTimeStr changes

    // --- What one prop gives, and the texts for `count` of them; 0 or empty for props of another kind.
    int GetEnergyMinutes() const;
    int GetAttachSeconds() const;  // how long a timer booster runs within one play
    int GetAttachKeepMinutes() const;
    std::string GetEnergyTimeStr(int count) const;
    std::string GetEnergyTimeNumStr(int count) const;  // without the unit
    std::string GetAttachTimeStr(int count) const;
    std::string GetAttachKeepTimeStr(int count) const;
    std::string AmountStr(int count) const;  // the time that `count` props give, or "x2" if they give none

    // --- Texts and icon
    std::string GetPropName() const;
    std::string GetPropFreeName(bool prefixed) const;
    std::string GetPropDescribe() const;
    std::string GetPropLevelOpenStr() const;
    std::string GetBuyNumStr() const;
    const StaticRes* GetPropRes() const;

    // How many a reward of `count` props shows and gives: badges become coins while no event collects them.
    static int GetNumAsGiven(int prop_id, int count);

private:
    void TellCount() const;
    void RewardBadges(int& count, int context1, int context2, int coin_source, bool report) const;
    void EndKeepPeriod();

    const FunctionProp* row_;
    bool is_unlocked_ = false;
    std::string keep_start_;    // date text; empty: no keep period
    int64_t keep_seconds_ = 0;  // counted from keep_start_
    double keep_left_ = 0;
};
