// Invites the player to follow the game's page, for gems that come once. It stays until the gems are paid
// or the player puts it off.
#pragma once

#include "Implementary/Screen/PopupView.h"

class FacebookMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterFacebookMenu(Callback on_close);
    void ExitFacebookMenu();

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    void RefreshFacebookMenu();
    void Follow();

    Button *go_ = nullptr, *later_ = nullptr;
    Node* tips_ = nullptr;
};
