// The panel for an upgrade that costs more coins than the player has: gems pay the rest, or a video lends the
// upgrade.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class CoinLessPanel final : public ChapterPart {
public:
    using ChapterPart::ChapterPart;

    struct Ways {
        Callback level_up, failure, free;
    };
    void EnterCoinLess(const ShopItemInfo* item, int cost, const Ways& ways);

    // --- After a few upgrades that even gems couldn't pay, a tip sends the player to earn coins
    void CloseCoinLessMenu();
    bool IsCloseCoinLessMenuFull() const;
    void ResetCloseCoinLessMenuNum() { shop_visits_ = 0; }

private:
    void RefreshCoinLess(int cost) const;
    void ShowCoinLessTips();
    void OfferFreeCoins() const;
    void Choose(const Callback& way);

    Callback chosen_;  // runs when the panel has gone
    int shop_visits_ = 0;
};
