// The wallet.
#pragma once

#include <functional>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class EconomyInfo;

class EconomyList : public RuntimeList {
public:
    void Reset();
    void SaveRecordUserEconomy(bool at_once);
    bool CheckUserGemNeedDiscover(int gems) const;
    EconomyInfo* GetEconomyInfo(int id) const;

    // --- Coins. Each city has its own; the wallet holds those of the city entered last, which hears of every
    // change.
    static int GetUserCoinDefault();
    int coin() const { return coin_; }
    void AddCoin(int coins);
    void UpdateUserCoin(int coins, std::function<void(int)> on_change);
    bool IsCoinCostLess(int cost) const { return coin_ < cost; }

private:
    int coin_ = 0;
    std::function<void(int)> on_coin_change_;
};
