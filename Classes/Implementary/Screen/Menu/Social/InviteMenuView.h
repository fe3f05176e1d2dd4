// Inviting friends: the three rewards that each friend brings, the list of friends who came, and the rules.
// List and rules open over the rewards. Players can't open this view while InviteUserList is switched off.
#pragma once

#include "Implementary/Screen/PopupView.h"

class InviteMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterInviteMenu(Callback on_close = {});
    bool EnterMyInviteMenu(Callback on_close = {});
    bool EnterRuleMenu();
    void ExitInviteMenu(Callback then = {}) { HidePopup(std::move(then), kInvite); }
    void ExitMyInviteMenu(Callback then = {}) { HidePopup(std::move(then), kMyInvites); }
    void ExitRuleMenu() { HidePopup({}, kRules); }

    void InitView(Node* root) override;

private:
    enum : Id { kInvite, kRules, kMyInvites };  // from bottom to top

    void RefreshInviteMenu();
    void RefreshMyInviteMenu();
    void RefreshRows();
    void RefreshInviteUserListData(int index, Widget* row);
    void Collect(const std::string& user_id, int task, Button* button);

    ScrollView* list_ = nullptr;
};
