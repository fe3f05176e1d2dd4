// Sells the subscription by week, month and year, and hands out the subscriber's daily gift. A second form
// has the gift alone.
#pragma once

#include <array>
#include <string>

#include "Implementary/Screen/PopupView.h"

class PurchaseInfo;

class MenuSubView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterSubView(bool sells, Callback on_close = {});  // false: that form shows already
    void ExitSubView(bool sells, Callback gone = {}) {
        HidePopup(std::move(gone), sells ? kShop : kGiftOnly);
    }

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    enum : Id { kShop, kGiftOnly };
    static constexpr int kTiers = 3;  // by ESubPurchaseType, the cheapest first

    static const PurchaseInfo* Tier(int tier);
    static std::string PriceOf(int tier);
    static std::string LegalText();
    static std::string BenefitsText();

    void RefreshSub(Id form);  // with fresh prices
    void RefreshSubsShop(Id form);
    bool RefreshTiers();  // whether the player holds a tier
    void SetBusy(Id form, bool busy);
    void Buy(int tier);
    void AskForGift(Id form);
    void GrantGift(Id form);

    std::array<Button*, kTiers> pay_{};  // owned by the layout
};
