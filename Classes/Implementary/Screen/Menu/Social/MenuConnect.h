// Binds the player's progress to an account of another service, or signs out of all services. Closing the
// view releases its layout, so late answers use neither widgets nor fields.
#pragma once

#include "Implementary/Screen/PopupView.h"

struct SocialButton;

class MenuConnect final : public PopupView {
public:
    using PopupView::PopupView;
    enum class Location { None, Homepage, Settings };
    static constexpr char SOCIAL_STATUS_CHANGED[] = "MenuConnect_Social_Status_Changed";  // without data

    bool EnterMenu(Location location, Callback on_close = {});
    void ExitMenu();
    static void DispatchSocialStatusChanged();

    void InitView(Node* root) override;
    void LockBtnsUI() override { EnableBtns(false); }
    void UnlockBtnsUI() override { EnableBtns(true); }

private:
    void EnableBtns(bool enabled);
    void RefreshConnectUi();
    void ArrangeButtons(const std::vector<Node*>& shown);
    bool CheckAgreed() const;
    void BindSocial(const SocialButton& service);
    void SignOut();
    Callback Leave();  // closes the menu; safe to run when the view has gone

    Location location_ = Location::None;
    ScrollView* buttons_ = nullptr;
    Widget *close_ = nullptr, *sign_out_ = nullptr, *agreement_ = nullptr, *tick_ = nullptr;
};
