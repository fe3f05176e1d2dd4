// One row of the economy table: what an action costs and what it yields. EconomyList owns one for each row.
#pragma once

#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "engine/base/Object.h"

class StaticEconomy;

class EconomyInfo : public Object {
public:
    explicit EconomyInfo(const StaticEconomy* row);
    ~EconomyInfo() override;
    const StaticEconomy* static_economy() const { return row_.get(); }

    int GetConsume(EWealthType wealth, bool = true) const;
    int GetProduce(EWealthType wealth) const;
    void GetProduceWealth(WealthPackage& out) const;  // all but costume coupons
    // In coins. A row without coins counts its gems, at the wallet's rate.
    int GetConsumeValue() const;
    int GetProduceValue() const;
    bool IsRepeatConsume() const;  // true: the cost can be paid repeatedly

private:
    Ref<const StaticEconomy> row_;  // stays valid when the table is read anew
};
