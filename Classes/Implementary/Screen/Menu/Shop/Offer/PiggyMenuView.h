// The piggy bank: the gems that it has collected from levels, and the purchase that breaks it.
#pragma once

#include "Implementary/Screen/PopupView.h"

class Skeleton;

class PiggyMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterPiggyMenu(bool by_player, Callback on_close = {});  // false: it shows already
    void ExitPiggyMenu(Callback then = {});
    void RefreshPiggyMenu();
    void EnterHelp();
    void EixtHelp() { HidePopup({}, kHelp); }

    Button* buy_button() const { return buy_; }

    void InitView(Node* root) override;
    void ViewResume() override;

private:
    enum : Id { kBank, kHelp };
    enum Outcome { kShown, kPaid, kClosed };  // kPaid and kClosed are the growth engine's values

    void ShowPig();
    void RefreshPiggyTime();
    void HandlePiggyPurchase();
    void Break();
    void SetBusy(bool busy);
    Callback WhileOpen(Callback run);
    static void Report(Outcome outcome, bool by_player);
    void RevealHelp(bool at_once);

    int opening_ = 0;  // counts openings and closings
    bool by_player_ = false, is_busy_ = false, is_help_ready_ = false;

    // Owned by the layout.
    Skeleton* pig_ = nullptr;
    Node* pig_place_ = nullptr;
    Button* buy_ = nullptr;
    Widget* close_ = nullptr;
};
