// The shop that opens for a few days and sells for the tokens that purchases earn meanwhile: boosters, or
// things of Amazon's campaigns.
#pragma once

#include <string>

#include "Implementary/Screen/PopupView.h"

class AmazonItemInfo;
class CouponItemInfo;
class ScrollView;

class MysticShopView final : public PopupView {
public:
    using PopupView::PopupView;

    // Opened by the game, it begins with its help. False: it shows already, and `on_close` doesn't run.
    bool EnterShop(bool by_player = true, Callback on_close = {});
    void ExitShop();
    Widget* GetShopItem(int id) const;

    void InitView(Node* root) override;

private:
    enum : Id { kShop, kHelp };
    // As they are reported.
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
