// A booster as the player has it. Energy, badges and other props are of this kind, too.
#pragma once

#include <string>

#include "engine/base/Object.h"

class FunctionProp;
class ShopItemInfo;
class StaticRes;

class FunctionPropInfo : public Object {
public:
    explicit FunctionPropInfo(const FunctionProp* row) : row_(row) {}
    const FunctionProp* function_prop() const { return row_; }
    ShopItemInfo* GetShopItemInfo() const;
    bool CheckActive() const;

    bool IsEnergyProp() const;
    bool IsAttachKeepProp() const;  // has its effect for a time
    bool IsElementBadge() const;
    // What one of them gives, 0 for other kinds; and so many of them as a text, then empty.
    int GetEnergyMinutes() const;
    int GetAttachKeepMinutes() const;
    std::string GetEnergyTimeStr(int count) const;
    std::string GetAttachKeepTimeStr(int count) const;

    const StaticRes* GetPropRes() const;  // the icon
    // Badges are coins while no event collects them: how many a reward with `count` shows and gives.
    static int GetNumAsGiven(int prop_id, int count);

    void Unlock();

private:
    const FunctionProp* row_;
};
