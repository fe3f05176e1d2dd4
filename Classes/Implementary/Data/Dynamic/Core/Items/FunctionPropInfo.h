// A prop as the player has it: a booster for levels, energy, a badge or chip of an event. How many there are
// is the stack of its shop item.
//
// Some boosters work for a time from when they are got, in every level: their keep period.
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
    void Reset(bool with_stock);        // that of a new player
    void Fields(RecordFields& fields);  // of the stored row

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
    bool Unlock();                    // whether it is new
    LevelInfo* GetOpenLevel() const;  // that opens it
    bool IsPassTutor() const;

    // --- Having them. Every change but the use of energy and keep props sends PROP_COUNT_CHANGE with the
    // address of the prop's id.
    int GetProp() const;
    bool AddProp(int num);
    bool AddProp(int source, int num);  // and reports it
    bool ConsumeProp(int num);
    void ClearProp();
    void RecoverProp(int num);  // sets their number
    bool CanUse() const { return is_unlocked_ && CheckActive() && GetProp() >= 1; }
    bool CheckFree() const;  // on the level that opens it, until that is passed
    bool UseProp();          // energy and keep props all at once

    // --- Getting them. Energy and keep props are used at once; a badge counts for its event, and those that
    // it has no room for become coins: `count` is then what it took.
    bool BuyProp(int num);             // for gems, one price for all
    bool BuyProp(int place, int num);  // and reports it
    bool RewardProp(int& count, bool force, int context1, int context2, int coin_source, bool report);
    bool RewardProp(int source, int& count, int context1, int context2, int coin_source);

    // --- Reports to the growth engine; sources, places and contexts are its values
    void CollectPropGotFeature(int source, int count, int context1, int context2) const;
    void CollectPropBuyFeature(int place, bool bought) const;
    // The sources of gems that it costs in a level and in the shop.
    int GetGemConsumePlayingFeatureParamIndex() const;
    int GetGemConsumeShoppingFeatureParamIndex() const;

    // --- The keep period; nothing happens to other props
    bool IsAttachKeepTime() const;
    void AddAttachKeepTime(int seconds);
    void ClearAttachKeepTime();
    bool CheckCurLeftAttachKeepTime();  // by the clock; whether it changed, which the caller stores
    void Tick(float dt);
    std::string GetCurLeftAttachKeepTimeStr() const;
    float GetCurLeftAttachKeepTimeUpdateDelta() const;  // seconds until that text changes

    // --- What one of them gives, 0 for other kinds; and so many of them as a text, then empty.
    int GetEnergyMinutes() const;
    int GetAttachSeconds() const;  // of a timer, which runs for a part of one play
    int GetAttachKeepMinutes() const;
    std::string GetEnergyTimeStr(int count) const;
    std::string GetEnergyTimeNumStr(int count) const;  // without the unit
    std::string GetAttachTimeStr(int count) const;
    std::string GetAttachKeepTimeStr(int count) const;
    std::string AmountStr(int count) const;  // whichever of these times it has, else "x2"

    // --- Texts and icon
    std::string GetPropName() const;
    std::string GetPropFreeName(bool prefixed) const;
    std::string GetPropDescribe() const;
    std::string GetPropLevelOpenStr() const;
    std::string GetBuyNumStr() const;
    const StaticRes* GetPropRes() const;

    // Badges are coins while no event collects them: how many a reward with `count` shows and gives.
    static int GetNumAsGiven(int prop_id, int count);

private:
    void TellCount() const;
    void RewardBadges(int& count, int context1, int context2, int coin_source, bool report) const;
    void EndKeepPeriod();

    const FunctionProp* row_;
    bool is_unlocked_ = false;
    std::string keep_start_;    // date text; empty: no keep period
    int64_t keep_seconds_ = 0;  // from then on
    double keep_left_ = 0;
};
