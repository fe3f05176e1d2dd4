// Three pop-ups about boosters: one sells a pack of a booster, one bakes free cakes, and one keeps the cakes
// that don't fit into the player's stock.
#pragma once

#include "Implementary/Screen/PopupView.h"

class FunctionPropInfo;

class PropInfoView final : public PopupView {
public:
    using PopupView::PopupView;

    // --- The tip. `is_free`: a tutorial gives the booster. Returns false if the tip shows already;
    // `on_close` doesn't run then.
    bool EnterShopTips(FunctionPropInfo* prop, bool is_free, Callback on_close = {});
    void RefreshPropShopTips(FunctionPropInfo* prop);
    void ExitShopTips();
    Button* GetPropItemBtn() const { return pay_; }

    // --- The cake (PropInfoViewCake.cpp)
    bool EnterCakeMenu();
    void ExitCakeMenu() { HidePopup({}, kCake); }
    void HandleCakeGet(bool in_menu);  // false: in the cake's store
    Button* GetCakeBtn() const { return collect_; }

    void InitView(Node* root) override;
    void AddListeners() override;
    void RefreshTexts() override;

private:
    enum : Id { kCake, kStore, kTip };

    void Buy(FunctionPropInfo* prop);
    void RefreshCakeMenu();
    void RefreshCakeTime();
    void LevelUpCake();
    void EnterCakeStore();

    int tip_prop_ = 0;
    // Owned by the layout.
    Button *pay_ = nullptr, *level_up_ = nullptr, *collect_ = nullptr, *quick_ = nullptr,
           *collect_rest_ = nullptr;
};
