/*
 * Lists the guild's members and lets those with the rights for it promote, demote or remove
 * others. Refresh draws the members known so far and has Fetch ask for the current ones; Tick
 * draws again when the stored members differ from shown_, the copy drawn last. A tap on a member
 * puts their id into tapped_, which decides whose buttons show. These lead to ChangeRole and
 * Remove, and if the service declines, Refuse finds out whether the member has left.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildMyTeamTab.h"

#include <algorithm>
#include <tuple>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildInvitePanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildTeamPanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Platform/GameGuildInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

using text = const std::string&;

// What the player may do to one member: `ranks` is for making and unmaking managers, `removes` for
// sending the member away.
struct Rights {
    bool ranks = false, removes = false;
    bool Any() const { return ranks || removes; }
};

// Nobody can manage themselves or the leader.
Rights RightsOver(const GuildUserInfo& member) {
    if (Guilds().IsCurrentUser(member.user_id) || member.role == QZRoleTypeAdmin) return {};
    if (Guilds().IsTeamAdmin()) return {true, true};
    // A manager may remove plain members but not other managers, and may change no ranks. An
    // ordinary member gets neither right.
    return {false, Guilds().IsTeamManager() && member.role != QZRoleTypeManager};
}

}  // namespace

void GuildMyTeamTab::Refresh() {
    tapped_.clear();
    Button *about = Find<Button>(node_, "Button_about"), *invite = Find<Button>(node_, "Button_invite");
    SetShown(invite, false);  // the game invites nobody at present
    view_.OnClick(invite, [this] { view_.invite_panel->EnterInviteMenu(); });
    view_.OnClick(about, [this] {
        view_.Act();
        view_.team_panel->EnterTeamInfoMenu(Guilds().GetMyTeamInfo());
    });
    RefreshMyTeamUserListView();
    Fetch();
}

// During the fetch the members known so far stay in sight. The waiting sign shows only if there are none.
void GuildMyTeamTab::Fetch() {
    const bool knows_some = GuildMembers().GetMyTeamUserSize() > 0;
    const GuildView::Answer<> fetched = [this, knows_some](bool ok, text message) {
        // The player may have changed tabs meanwhile; then neither the list nor an error belongs
        // on the screen.
        if (view_.current() != EGuildMenuType::MyTeam) return;
        if (ok) return RefreshMyTeamUserListView();
        // The player isn't in the guild any more, so the guild itself is refreshed and no error is
        // shown here.
        if (message == GameGuildManager::kNoMember) return Guilds().RefreshGuild();
        // With members in sight a failed fetch passes in silence, and the old list stays.
        if (!knows_some) GuildErrors::Say(message);
    };
    if (!knows_some) return Guilds().GetMyTeamUserList(view_.Await(fetched));
    // Goes without view_.Await, and so has to check by itself that the view still exists:
    // `fetched` uses this tab and would otherwise run on a dead object.
    Guilds().GetMyTeamUserList([view = Weak(&view_), fetched](bool ok, text message) {
        if (view && view->IsAvailable()) fetched(ok, message);
    });
}

// The chat learns of changes among the members; this shows them.
void GuildMyTeamTab::Tick() {
    if (!each_second_.IsDue()) return;
    // The fields whose change calls for a new drawing. std::tie compares them by reference,
    // without copying the names.
    const auto look = [](const GuildUserInfo& member) {
        return std::tie(member.user_id, member.role, member.level, member.help_count, member.user_name,
                        member.user_icon);
    };
    // The leader's rights decide about the buttons, so a change of leadership needs a new drawing
    // even if the members are equal.
    if (shown_to_leader_ == Guilds().IsTeamAdmin() &&
        std::ranges::equal(GuildMembers().GetSortMyTeamUser(), shown_, {}, look, look))
        return;
    ScrollView* list = Find<ScrollView>(node_, "ScrollView_list");
    // The container's position when the list is at its beginning. It is a function because the
    // container's size changes with the drawing below.
    const auto top = [list] { return list->Size().y - list->ContainerSize().y; };
    const float down = list->ContainerPosition().y - top();
    RefreshMyTeamUserListView();
    // Keeps the distance from the beginning. With a view of 400 and rows of 1000, top is -600; a
    // position of -450 means 150 down. If the rows grow to 1080, top is -680 and the position
    // becomes -530. The limit stops a shorter list from being pushed past its end: at 500, -100 +
    // 150 would be 50, and it stays at 0. A list shorter than the view stays at its top.
    list->SetContainerPosition({list->ContainerPosition().x, std::min(top() + down, std::max(top(), 0.f))});
}

void GuildMyTeamTab::RefreshMyTeamUserListView() {
    // Updates shown_ with what is about to be drawn, or Tick would draw again at its next check.
    // The rows use a copy of their own, which a later change of shown_ doesn't touch.
    const GuildUserList::Users members = shown_ = GuildMembers().GetSortMyTeamUser();
    shown_to_leader_ = Guilds().IsTeamAdmin();
    const auto fill = [this, members](int index, Widget* row) {
        RefreshMyTeamUserListData(members[index], index, row);
    };
    ViewLogic::InitScrollDynamicItemsList(Find<ScrollView>(node_, "ScrollView_list"),
                                          Find<Widget>(node_, "Layout_my_team_template"),
                                          {.count = static_cast<int>(members.size()), .fill = fill});
}

void GuildMyTeamTab::RefreshMyTeamUserListData(const GuildUserInfo& user, int index, Widget* row) {
    constexpr EStringId kLeader = 600099, kManager = 600100;
    constexpr int kMedals = 3, kFirstMedal = 20595;
    constexpr float kMiddle = 44, kAboveRole = 58;
    // The first three get medals in place of numbers: indexes 0 to 2 use the images 20595 to
    // 20597, and index 3 shows "4".
    const bool is_own = Guilds().IsCurrentUser(user.user_id), has_medal = index < kMedals;
    Widget* card = Find<Widget>(row, "Image_bg");
    ImageView *own = nullptr, *medal = nullptr, *head = nullptr;
    Text *number = nullptr, *name = nullptr, *role = nullptr;
    ViewLogic::Bind(card, {{"Image_bg_me", own},
                           {"Image_star", medal},
                           {"Image_head/Image_icon", head},
                           {"Text_list_num", number},
                           {"Text_name", name},
                           {"Text_manager", role}});
    SetShown(own, is_own);
    SetShown(medal, has_medal);
    SetShown(number, !has_medal);
    if (has_medal) ViewLogic::RefreshImageResId(medal, kFirstMedal + index);
    ViewLogic::SetText(number, std::to_string(index + 1));
    Heads().RefreshHeadRes(head, GuildMembers().GetUserAvatarId(user.user_id));
    ViewLogic::SetText(
        name, is_own ? Texts().str(GuildWords::kYou) : GuildWords::NameOf(user.user_name, user.user_id));
    // 0 stands for a plain member, who has no title. The name then moves to the middle, as no role
    // needs the space below it.
    const EStringId title = user.role == QZRoleTypeAdmin     ? kLeader
                            : user.role == QZRoleTypeManager ? kManager
                                                             : 0;
    SetShown(role, title != 0);
    if (title != 0) ViewLogic::SetText(role, title);
    name->SetY(title != 0 ? kAboveRole : kMiddle);

    Node* facts = Find<Node>(card, "Node_facts");
    ViewLogic::SetText(Find<Text>(facts, "Image_help_num_bg/Text_words"), std::to_string(user.help_count));
    ViewLogic::SetText(Find<Text>(facts, "Image_level_num_bg/Text_words"), std::to_string(user.level));
    // Compares with tapped_, so the buttons stay open when the list is drawn again.
    ShowButtons(user, card, user.user_id == tapped_);
    // A card reacts to taps if the player has some right over the member; otherwise there are no
    // buttons to show.
    card->SetTouchOn(RightsOver(user).Any());
    // Remembers the id and not the index, which changes when the members are sorted differently.
    ViewLogic::AddTouchListener(card, [this, id = user.user_id] { Tap(id); });
    ViewLogic::AddClickListener(Find<Button>(card, "Button_manager"), [this, user] { ChangeRole(user); });
    ViewLogic::AddClickListener(Find<Button>(card, "Button_remove"), [this, user] { Remove(user); });
}

void GuildMyTeamTab::ShowButtons(const GuildUserInfo& user, Widget* card, bool shown) const {
    constexpr EStringId kMake = 600044, kUnmake = 600085;
    // Without `shown` the rights count as none, which hides both buttons and brings back the
    // facts. The facts and the buttons are not in sight together.
    const Rights rights = shown ? RightsOver(user) : Rights{};
    Button *manager = Find<Button>(card, "Button_manager"), *remove = Find<Button>(card, "Button_remove");
    SetShown(Find<Node>(card, "Node_facts"), !rights.Any());
    SetShown(manager, rights.ranks);
    SetShown(remove, rights.removes);
    ViewLogic::SetText(manager, "Text_words", user.role == QZRoleTypeManager ? kUnmake : kMake);
}

// Shows the buttons of one member at a time.
void GuildMyTeamTab::Tap(const std::string& user_id) {
    // A second tap on the same member closes the buttons again.
    tapped_ = tapped_ == user_id ? "" : user_id;
    const GuildUserList::Users members = GuildMembers().GetSortMyTeamUser();
    const ScrollView* list = Find<ScrollView>(node_, "ScrollView_list");
    // Changes the existing rows in place, so the list keeps its position. A row's tag serves as
    // its index among the members; a negative tag turns into a huge size_t and is skipped, like
    // one beyond the end.
    for (const Ref<Node>& row : list->Children())
        if (const size_t index = row->Tag(); index < members.size())
            ShowButtons(members[index], Find<Widget>(row.get(), "Image_bg"),
                        members[index].user_id == tapped_);
}

// Fetches the members before it makes `user` a manager: that member may have left the guild by now.
void GuildMyTeamTab::ChangeRole(const GuildUserInfo& user) {
    constexpr EStringId kDone = 600086;
    view_.Act();
    // Shared by both directions, promotion and demotion. The tap is forgotten before Fetch draws
    // the list, so that the buttons close.
    const GuildView::Answer<> changed = [=, this](bool ok, text message) {
        if (!ok) return Refuse(user, message);
        Guilds().RefreshGuild();
        ::Say(kDone);
        tapped_.clear();
        Fetch();
    };
    if (user.role == QZRoleTypeManager)
        return Guilds().UnsetManagerWithMyTeamUser(user.user_id, view_.Await(changed));
    // The first of two requests in a row: the promotion is sent from within the answer to the
    // fetch. The lambda holds copies of `user` and `changed`, as both outlive this call.
    const GuildView::Answer<> fetched = [=, this](bool ok, text message) {
        // If the fetch worked but the member is missing, Refuse is what tells the player that they
        // have left.
        if (!ok || !GuildMembers().IsTeamMember(user.user_id)) return Refuse(user, message);
        Guilds().SetManagerWithMyTeamUser(user.user_id, view_.Await(changed));
    };
    Guilds().GetMyTeamUserList(view_.Await(fetched));
}

// On purpose: removes the member without asking.
void GuildMyTeamTab::Remove(const GuildUserInfo& user) {
    view_.Act();
    const GuildView::Answer<> removed = [=, this](bool ok, text message) {
        if (!ok) return Refuse(user, message);
        Guilds().RefreshGuild();
        // Draws from the stored members, without another fetch.
        RefreshMyTeamUserListView();
    };
    Guilds().RemoveMyTeamUser(user.user_id, view_.Await(removed));
}

// Fetches the members to learn why a change failed. If the member is still there, or the fetch
// fails too, the first error is told. If not, the list is drawn without them and the player hears
// that they have left.
void GuildMyTeamTab::Refuse(const GuildUserInfo& user, text message) {
    constexpr EStringId kHasLeft = 600409;
    const GuildView::Answer<> fetched = [=, this](bool ok, text) {
        if (!ok || GuildMembers().IsTeamMember(user.user_id)) return GuildErrors::SayAfterLook(message);
        RefreshMyTeamUserListView();
        ::Say(kHasLeft);
    };
    Guilds().GetMyTeamUserList(view_.Await(fetched));
}
