// The cook greets the player with a gift: for a new version, a return after days away, or as a reason to
// stay.
#pragma once

#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/PopupView.h"

class WelcomeView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterWelcomeMenu(EUIWelcomeType type, Callback close);
    void ExitWelcomeMenu(Callback done = {}) { HidePopup(std::move(done)); }  // doesn't pay the welcome gift

    void InitView(Node* root) override;

private:
    struct Form;
    static Form FormOf(EUIWelcomeType type);
    void RefreshWelcomeMenu(const Form& form);
    bool UpdateWelcomeContentTips();  // false: this version has no news
    void Start(const Form& form, const Callback& close);

    Node *info_ = nullptr, *news_ = nullptr;
    Text *title_ = nullptr, *message_ = nullptr;
    Button* start_ = nullptr;
    Skeleton* host_ = nullptr;
};
