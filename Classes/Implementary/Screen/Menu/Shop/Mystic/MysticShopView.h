// A shop that opens for a few days. It sells boosters, or things of Amazon's campaigns, for tokens that
// purchases earn during these days.
#pragma once

#include <string>

#include "Implementary/Screen/PopupView.h"

class AmazonItemInfo;
class CouponItemInfo;
class ScrollView;

class MysticShopView final : public PopupView {
public:
    using PopupView::PopupView;

    // If the game opens the shop, not the player, its help shows first. Returns false if the shop shows
    // already; `on_close` doesn't run then.
    bool EnterShop(bool by_player = true, Callback on_close = {});
    void ExitShop();
    Widget* GetShopItem(int id) const;

    void InitView(Node* root) override;

private:
    enum : Id { kShop, kHelp };
    // The numbers are those in reports.
    enum Outcome { kExchanged, kLeftUntried, kCancelled, kTooFewTokens, kAtLimit, kSoldOut, kRefused };

    void RefreshShop();
    void RefreshShopInfo();
    void EnterHelp();
    void LeaveForGems();
    void Report(Outcome outcome) const;

    // --- MysticShopViewCards.cpp
    template <class Item>
    void ShowCards(const std::vector<Item*>& items);
    template <class Item>
    void RefreshCard(Widget* card, Item* item);
    template <class Item>
    void Press(Widget* card, Item* item);
    void Exchange(Widget* card, CouponItemInfo* item);
    void Exchange(Widget* card, AmazonItemInfo* item);
    void OrderFromAmazon(Widget* card, AmazonItemInfo* item);
    void TellAmazonsAnswer(bool is_granted, const std::string& message);
    void AskForStock(Widget* card, AmazonItemInfo* item);
    void RefreshCards();

    Callback on_close_;  // may be handed on to the gem shop or the inbox
    bool by_player_ = true, was_item_pressed_ = false;
    int reported_kind_ = -1;       // kept, since the shop's time may end before the visit
    ScrollView* cards_ = nullptr;  // owned by the layout
};
