// The guild's menu: one board with a pair of tabs, and the panels over it. Without a guild the player founds
// or joins one; before the level that opens guilds there is only a page about them.
//
// Each tab and panel is a class of its own, see GuildPart.
#pragma once

#include <array>
#include <memory>
#include <string>

#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"
#include "Implementary/Screen/PopupView.h"

enum class EGuildMenuType { Chat, MyTeam, About, CreateTeam, JoinTeam };

class GuildBadgePanel;
class GuildChatTab;
class GuildEditPanel;
class GuildInvitePanel;
class GuildPhrases;
class GuildTeamPanel;

class GuildView final : public PopupView {
public:
    explicit GuildView(EViewId id);
    ~GuildView() override;
    // In the layout's order, from below.
    enum Panel : Id { kBoard, kTeam, kEdit, kBadges, kInvite, kFaces, kPhrases };

    static EGuildMenuType FirstTab();  // chosen by the player's level and guild
    // If the menu is already open, it only turns to the tab, and keeps the `on_close` of its opening. Returns
    // false if the menu can't open now.
    bool EnterGameGuild(EGuildMenuType type, bool by_player, Callback on_close = {});
    void ExitGameGuild();
    void RefreshGameGuild();
    void RefreshAfterOthers();  // call it when others have changed a guild or the player's place in it
    void RefreshTeamInfoUi();   // badge and number of the player's guild

    void InitView(Node* root) override;
    void AddListeners() override;
    void Tick(float dt) override;
    bool CloseAllUI() override;
    bool OnBackKeyPressed() override;
    void Close() override;

    // --- For its parts
    EGuildMenuType current() const { return current_; }
    bool IsAvailable() const { return IsPopupShown(kBoard); }
    Widget* board(Id id) const { return panel(id); }
    void Act() { has_operated_ = true; }
    using PopupView::HidePopup;
    using PopupView::IsPopupShown;
    using PopupView::OnClick;
    using PopupView::OnMaskTap;
    using PopupView::OnPress;
    using PopupView::OnTap;
    using PopupView::ShowPopup;

    // Shows the waiting sign until the answer, which reaches `then` only while this menu is open. What must
    // happen in any case belongs in GameGuildManager.
    template <class... Code>
    using Answer = std::function<void(bool ok, const std::string& message, Code...)>;
    template <class... Code>
    Answer<Code...> Await(Answer<Code...> then) {
        StartWaittingView();
        return [view = Weak(this), then](bool ok, const std::string& message, Code... code) {
            StopWaittingView();
            if (view && view->IsAvailable()) then(ok, message, code...);
        };
    }

    // --- Panels that several parts open
    std::unique_ptr<GuildTeamPanel> team_panel;
    std::unique_ptr<GuildEditPanel> edit_panel;
    std::unique_ptr<GuildBadgePanel> badge_panel;
    std::unique_ptr<GuildInvitePanel> invite_panel;
    std::unique_ptr<GuildPhrases> phrases;

private:
    static void StartWaittingView();
    static void StopWaittingView();
    void HideAllTabImage();
    void Arrange();
    bool IsForMembers() const {
        return current_ == EGuildMenuType::Chat || current_ == EGuildMenuType::MyTeam;
    }
    bool GoWhereHeBelongs();
    void LookForChanges(float dt);
    void Disconnected();
    void LeaveChat();

    struct Tab {
        Widget *closed = nullptr, *open = nullptr;
        Node* node = nullptr;
        std::unique_ptr<GuildPart> part;
    };
    std::array<Tab, 5> tabs_;
    Node *banner_ = nullptr, *header_ = nullptr;  // at most one of them shows
    EGuildMenuType current_ = EGuildMenuType::Chat, entered_ = EGuildMenuType::Chat;
    float arranged_width_ = 0;  // of the window, when Arrange ran last
    float since_look_ = 0;      // seconds
    bool by_player_ = false, has_operated_ = false;
};
