/*
 * Reads costs and yields from one row of the economy table, currency by currency, and values the
 * row in coins. A currency that the switches don't list gives 0, so callers can loop over
 * currencies without special cases.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"

#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"

namespace {

// Coins win outright: gems count only if there are no coins. At 12.5 coins per gem, 3 gems are
// worth 37, as the fraction is cut off.
int ValueInCoins(int coins, int gems) {
    if (coins > 0) return coins;
    return gems > 0 ? static_cast<int>(static_cast<float>(gems) * Wallet().coins_per_gem()) : 0;
}

}  // namespace

EconomyInfo::EconomyInfo(const StaticEconomy* row) : row_(row) {}
EconomyInfo::~EconomyInfo() = default;

// The table has no column for crystals.
int EconomyInfo::GetConsume(EWealthType wealth, bool) const {
    // The unnamed flag has no effect on the result.
    switch (wealth) {
        case kWealthCoin:
            return row_->consume_coin();
        case kWealthGem:
            return row_->consume_gem();
        case kWealthCostumeCoupon:
            return row_->consume_costume_coupon();
        default:
            return 0;
    }
}

int EconomyInfo::GetProduce(EWealthType wealth) const {
    switch (wealth) {
        case kWealthCoin:
            return row_->produce_coin();
        case kWealthGem:
            return row_->produce_gem();
        case kWealthCostumeCoupon:
            return row_->produce_costume_coupon();
        default:
            return 0;
    }
}

// Costume coupons in `out` stay as the caller set them, while crystals are overwritten with 0,
// since GetProduce has no case for them.
void EconomyInfo::GetProduceWealth(WealthPackage& out) const {
    for (EWealthType wealth : {kWealthCoin, kWealthGem, kWealthCrystal}) out[wealth] = GetProduce(wealth);
}

int EconomyInfo::GetConsumeValue() const { return ValueInCoins(row_->consume_coin(), row_->consume_gem()); }
int EconomyInfo::GetProduceValue() const { return ValueInCoins(row_->produce_coin(), row_->produce_gem()); }
bool EconomyInfo::IsRepeatConsume() const { return row_->type() == 7 || row_->type() == 8; }
