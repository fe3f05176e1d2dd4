// Amounts of the player's four currencies: a price, a grant, or what a payment took.
#pragma once

enum EWealthType { kWealthCoin, kWealthGem, kWealthCrystal, kWealthCostumeCoupon };
inline constexpr EWealthType kWealthTypes[] = {kWealthCoin, kWealthGem, kWealthCrystal, kWealthCostumeCoupon};

struct WealthPackage {
    int map_id = 0;  // the city that `coins` belong to; 0: the last open city
    int coins = 0, gems = 0, crystals = 0, costume_coupons = 0;

    int& operator[](EWealthType wealth) { return this->*kAmounts[wealth]; }
    int operator[](EWealthType wealth) const { return this->*kAmounts[wealth]; }

private:
    static constexpr int WealthPackage::*kAmounts[] = {&WealthPackage::coins, &WealthPackage::gems,
                                                       &WealthPackage::crystals,
                                                       &WealthPackage::costume_coupons};
};
