// Invites a player who never had a guild.
#pragma once

#include "Implementary/Screen/PopupView.h"

class GuildPopMenuView final : public PopupView {
public:
    using PopupView::PopupView;
    // `on_close` runs once, when the player closes this view or the menu they went on to. Returns false if
    // the view can't open now.
    bool EnterGuildMenu(Callback on_close);

    void InitView(Node* root) override;
    void RefreshTexts() override;

private:
    void Go();
    void Choose(bool goes);

    Callback on_close_;
};
