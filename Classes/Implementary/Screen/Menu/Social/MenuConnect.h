// Binds the player's progress to an account of another service, or signs out of all of them.
#pragma once

#include "Implementary/Screen/PopupView.h"

class MenuConnect final : public PopupView {
public:
    using PopupView::PopupView;
    enum class Location { None, Homepage, Settings };

    bool EnterMenu(Location location, Callback on_close = {});
    void ExitMenu();
    static void DispatchSocialStatusChanged();

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    void RefreshConnectUi();
    void ArrangeButtons();
    bool CheckAgreed() const;
    void BindSocial(const char* social_type);
    void SignOut();
    Callback Leave();  // for answers, which may come when the view has gone

    Location location_ = Location::None;
    ScrollView* buttons_ = nullptr;
    Widget *sign_out_ = nullptr, *agreement_ = nullptr, *tick_ = nullptr;
    bool binds_ = false;
};
