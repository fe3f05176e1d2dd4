// Trades energy with friends: one page to ask them and collect what they sent, one to answer their requests.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Implementary/Screen/PopupView.h"

class FacebookFriend;
class ScrollView;

class SocialMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    enum EFacebookViewMenuType { kAskPage, kSendPage };
    bool EnterView(EFacebookViewMenuType page, bool by_player, Callback on_close);
    void ExitFacebook();

    void InitView(Node* root) override;

private:
    using Answer = std::function<void(bool success, const std::string& text)>;

    void RefreshFacebook(EFacebookViewMenuType page);
    void RefreshFacebookFriend(const Ref<FacebookFriend>& one, Widget* row);  // null: the invitation
    void RefreshSendFriend(const Ref<FacebookFriend>& one, Widget* row);

    void Ask(const std::vector<std::string>& friends);
    void Collect(const Ref<FacebookFriend>& sender, Node* from);
    // Keeps the screen waiting until the returned callback runs, which also tells the player of a failure.
    Answer Await(Callback succeeded, bool counts = true);

    Widget* tabs_[2] = {};
    Node* area_ = nullptr;
    ScrollView* list_ = nullptr;
    Button* ask_all_ = nullptr;
    EFacebookViewMenuType page_ = kAskPage;
    bool by_player_ = false, answered_ = false;  // for the report
};
