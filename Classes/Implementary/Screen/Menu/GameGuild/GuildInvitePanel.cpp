/*
 * Lets the player tick users and invites them all with one request. EnterInviteMenu clears the
 * choice, draws the candidates known so far, then fetches the list and draws it again. The ids in
 * chosen_ connect the parts: the rows add and remove them, the button is enabled by them, and
 * Invite sends them.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildInvitePanel.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

void GuildInvitePanel::EnterInviteMenu() {
    view_.Act();
    // Leaves before the choice is cleared if the popup can't be shown.
    if (!view_.ShowPopup("EnterInviteMenu", {}, GuildView::kInvite)) return;
    chosen_.clear();
    view_.OnPress(Find<Widget>(board_, "Image_close"), [this] { view_.HidePopup({}, GuildView::kInvite); });
    view_.OnClick(Find<Button>(board_, "Button_invite"), [this] { Invite(); });
    RefreshInviteButton();
    // With `false`, an empty list says that it is loading. After the answer it says that there is
    // nobody, even if the fetch has failed, as the callback ignores the result.
    RefreshInviteUserListView(false);
    const GuildView::Answer<> fetched = [this](bool, const std::string&) { RefreshInviteUserListView(true); };
    Guilds().GetInviteUserList(view_.Await(fetched));
}

void GuildInvitePanel::RefreshInviteUserListView(bool is_fetched) {
    constexpr EStringId kLoading = 30073, kNobody = 600105;
    const auto users = GuildCandidates().GetSortInviteUser();
    // Holds its own copy of the users, so the indexes stay right for rows that are filled later,
    // whatever happens to the stored list.
    const auto fill = [this, users](int index, Widget* row) { RefreshInviteUserListData(users[index], row); };
    ViewLogic::InitScrollDynamicItemsList(Find<ScrollView>(board_, "ScrollView_list"),
                                          Find<Widget>(board_, "Layout_invite_user_template"),
                                          {.count = static_cast<int>(users.size()), .fill = fill});
    Text* loading = Find<Text>(board_, "Text_loading");
    SetShown(loading, users.empty());
    ViewLogic::SetText(loading, is_fetched ? kNobody : kLoading);
}

void GuildInvitePanel::RefreshInviteUserListData(const GuildUserInfo& user, Widget* row) {
    constexpr EStringId kLevel = 30014;
    Widget *card = Find<Widget>(row, "Image_bg"), *box = Find<Widget>(card, "Image_select_bg");
    Node* tick = Find<Node>(box, "Image_select");
    Heads().RefreshHeadRes(Find<ImageView>(card, "Image_head/Image_icon"),
                           GuildCandidates().GetUserAvatarId(user.user_id));
    ViewLogic::SetText(Find<Text>(card, "Text_name"), GuildWords::NameOf(user.user_name, user.user_id));
    ViewLogic::SetText(Find<Text>(card, "Text_level"), Texts().str(kLevel) + std::to_string(user.level));
    // Taken from chosen_ and not from the old row, so a choice made during the fetch survives the
    // second drawing.
    SetShown(tick, chosen_.contains(user.user_id));
    ViewLogic::AddTouchListener(box, [this, tick, id = user.user_id] {
        // Removes the id, or adds it if there was nothing to remove. At the first tap erase
        // returns 0 and the id goes in; at the second it returns 1 and the id stays out.
        if (!chosen_.erase(id)) chosen_.insert(id);
        SetShown(tick, chosen_.contains(id));
        RefreshInviteButton();
    });
}

void GuildInvitePanel::RefreshInviteButton() {
    if (Button* invite = Find<Button>(board_, "Button_invite")) invite->SetEnabled(!chosen_.empty());
}

void GuildInvitePanel::Invite() {
    constexpr EStringId kNobodyChosen = 600074, kSent = 600075;
    view_.Act();
    // The button is disabled while nobody is chosen; this keeps an empty request from being sent
    // if Invite runs all the same.
    if (chosen_.empty()) return ::Say(kNobodyChosen);
    const GuildView::Answer<> invited = [this](bool ok, const std::string& message) {
        // After a failure the popup stays open and keeps the choice, so the player can try again.
        // The error itself is shown to developers alone.
        if (!ok) return User().is_dev_ ? GuildErrors::Say(message) : void();
        ::Say(kSent);
        view_.HidePopup({}, GuildView::kInvite);
    };
    Guilds().InviteUserJoinMyTeam({chosen_.begin(), chosen_.end()}, view_.Await(invited));
}
