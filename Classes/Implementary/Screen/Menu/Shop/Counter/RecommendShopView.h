// The small shop that pops up when gems run short: three packs of gems and one with boosters. Its layout also
// has the burst of particles that shows where something was unlocked.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/PopupView.h"

class Particles;

class RecommendShopView final : public PopupView {
public:
    using PopupView::PopupView;

    // Returns false if the shop shows already; `on_close` doesn't run then. In a level, an offer may follow
    // the shop: `on_close` runs after the offer.
    bool EnterGameShop(Callback on_close = {});
    void ExitGameShop(Callback gone = {});  // without a report or an offer
    void EnterUnlockComplete(Vec2 world, bool with_sound);
    void StopCompleteEffect();

    // Fills "Panel_shop", which is never shown, with the smallest pack of more than `gems` gems and a larger
    // one.
    void RefreshGameShop(int gems);

    void InitView(Node* root) override;

private:
    enum Action { kBoughtFirst, kBoughtSecond, kClosed };  // the numbers are those in reports

    void RefreshGameShopV2();
    void Sell(Button* pay, StorePurchase sale);
    void SetLocked(bool locked);
    void CloseByPlayer();
    static void Report(Action action);

    Callback on_close_;
    std::vector<Weak<Widget>> pay_buttons_;
    // Owned by the layout.
    Node* two_packs_ = nullptr;
    Particles* burst_ = nullptr;
};
