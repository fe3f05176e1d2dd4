/*
 * Fills the banner with a guild's figures and leads the player out of their own guild. Show
 * prefers the service's figures for the own guild and places the rows and buttons by role. Leaving
 * is a loop: Leave refreshes the guild, then its members, and lets FindExit pick the way out that
 * fits now. If the player hasn't agreed to exactly that question, a box asks it, and a yes starts
 * Leave again with its words. The requests go through the view's Await, so their answers are
 * dropped once the menu has closed.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildTeamPanel.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildEditPanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/GameGuildInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

void GuildTeamPanel::EnterTeamInfoMenu(const GuildTeamInfo& team) {
    if (!view_.ShowPopup("EnterTeamInfoMenu", {}, GuildView::kTeam)) return;
    const auto close = [this] { view_.HidePopup({}, GuildView::kTeam); };
    view_.OnMaskTap(close, GuildView::kTeam);
    view_.OnPress(Find<Widget>(board_, "Image_close"), close);
    view_.OnClick(Find<Button>(board_, "Button_edit_team"), [this] {
        view_.Act();
        view_.edit_panel->EnterEditTeamInfoMenu();
    });
    // Starts with no question agreed to, so the first round ends in asking.
    view_.OnClick(Find<Button>(board_, "Button_exit_team"), [this] { Leave({}); });
    Show(team);
}

void GuildTeamPanel::UpdatePanelTeamInfo(const std::string& team_id) {
    // A guild that the manager doesn't know leaves the banner as it was.
    if (const GuildTeamInfo* team = Guilds().GetTeamInfo(team_id)) Show(*team);
}

// The service knows the latest figures of the player's own guild.
void GuildTeamPanel::Show(GuildTeamInfo team) {
    constexpr EStringId kLeave = 600057, kEnd = 600072;
    // The check for an empty id matters: for a player without a guild, two empty ids would
    // otherwise match and pass for the own guild.
    const bool is_own = !team.team_id.empty() && team.team_id == GuildService().GetMyGuildId();
    // `team` is a copy, so these newer figures don't touch the caller's record.
    if (is_own) {
        team.badge = GuildService().GetMyGuildBadge();
        team.team_type = GuildService().GetMyGuildType();
        team.team_min_level = Guilds().GetMyGuildMiniLevel();
        team.user_count = Guilds().GetMyGuildUserCount();
        // Takes the larger of the two counts, so the number shown is never below the one in the
        // given record.
        team.help_count = std::max(GuildService().GetMyGuildHelpCount(), team.help_count);
    }
    ViewLogic::RefreshImageResId(Find<ImageView>(board_, "Image_badge"),
                                 GuildTeamList::BadgePicture(team.badge));
    ViewLogic::SetText(Find<Text>(board_, "Text_name"), GuildWords::GuildName(team.team_id));
    const auto set = [this](const char* row, const std::string& value) {
        ViewLogic::SetText(Find<Text>(board_, std::string(row) + "/Text_value"), value);
    };
    set("Node_door", Texts().str(team.team_type == kGuildOpen ? GuildWords::kOpen : GuildWords::kByRequest));
    set("Node_level", std::to_string(team.team_min_level));
    set("Node_places", std::to_string(team.user_count));
    // The service counts help only in the player's own guild, so the panel of another guild lacks that row.
    const int rows = is_own ? 4 : 3;
    // Spreads the visible rows evenly over the height. Four rows stand 54 apart from 311 down to
    // 149, three rows stand 72 apart from 302 down to 158. The names must keep this order, since
    // the row that can be hidden is the last.
    for (const int row : {0, 1, 2, 3}) {
        constexpr const char* kRows[] = {"Node_door", "Node_level", "Node_places", "Node_helps"};
        constexpr float kTop = 338, kHeight = 216;
        Node* fact = Find(board_, kRows[row]);
        SetShown(fact, row < rows);
        if (fact) fact->SetY(kTop - kHeight * (row + 0.5f) / rows);
    }
    set("Node_helps", std::to_string(team.help_count));

    const bool leads = is_own && Guilds().IsTeamAdmin();
    Button *edit = Find<Button>(board_, "Button_edit_team"),
           *leave = Find<Button>(board_, "Button_exit_team");
    if (!edit || !leave) return;
    edit->SetVisible(leads);
    leave->SetVisible(is_own);
    const float middle = board_->Size().x / 2;
    // A leader sees two buttons, so this one mirrors the edit button about the middle: on a board
    // 600 wide with edit at 180 it stands at 420. Other members see it alone in the middle.
    leave->SetX(leads ? 2 * middle - edit->Position().x : middle);
    // A leader who is the only member ends the guild by leaving, and the button says so.
    ViewLogic::SetText(leave, "Text_words", leads && team.user_count < 2 ? kEnd : kLeave);
}

// A leader hands the guild over to the other member with the highest level, or ends it if there is none.
GuildTeamPanel::Exit GuildTeamPanel::FindExit() {
    constexpr EStringId kHandOver = 600108, kEnd = 600109, kQuit = 600110;
    // Members who don't lead need no heir, so the list of members isn't read for them.
    if (!Guilds().IsTeamAdmin()) return {kQuit, [](const auto& done) { Guilds().QuitTeam(done); }};
    const auto members = GuildMembers().GetSortMyTeamUser();
    // The list has the highest level first, so the first member who isn't the player is the heir.
    const auto heir = std::ranges::find_if(
        members, [](const GuildUserInfo& member) { return !Guilds().IsCurrentUser(member.user_id); });
    if (heir == members.end()) return {kEnd, [](const auto& done) { Guilds().DismissTeam(done); }};
    // Copies the id into the function, because `members` is gone by the time the player agrees.
    return {{kHandOver, GuildWords::NameOf(heir->user_name, heir->user_id)},
            [id = heir->user_id](const auto& done) { Guilds().TransferTeamAndQuitTeam(id, done); }};
}

// Updates the guild and its members, and leaves only if `agreed` is still the right question. Otherwise asks
// the player the right one first.
void GuildTeamPanel::Leave(const std::string& agreed) {
    view_.Act();
    const GuildView::Answer<> left = [this](bool ok, const std::string& message) {
        if (!ok) return GuildErrors::SayAfterLook(message);
        view_.EnterGameGuild(EGuildMenuType::JoinTeam, true);
    };
    // The answers arrive after Leave has returned, so these functions capture by copy. That
    // includes `agreed`, which is only a reference here.
    const GuildView::Answer<> looked = [=, this](bool ok, const std::string& message) {
        if (!ok) return GuildErrors::SayAfterLook(message);
        const Exit exit = FindExit();
        // If the role or the members changed while the box was open and the question now has other
        // words, the old yes doesn't count and the new question is asked.
        if (exit.question.words == agreed) {
            // Hides only this panel. The board has to stay open, or Await would drop the answer to
            // the request that follows.
            view_.HidePopup({}, GuildView::kTeam);
            return exit.go(view_.Await(left));
        }
        // The refresh may have changed the figures, so the banner is brought up to date behind the
        // question.
        UpdatePanelTeamInfo(Guilds().CurrentUserTeamId());
        // The box isn't part of the guild's menu and may be answered after the view has gone,
        // hence the guard.
        const auto yes = WhileAlive(&view_, [=, this] { Leave(exit.question.words); });
        if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithYN(exit.question, {.yes = yes});
    };
    const GuildView::Answer<> refreshed = [=, this](bool ok, const std::string& message) {
        if (!ok) return GuildErrors::SayAfterLook(message);
        // If the refresh shows that the player is no longer in a guild, there is nothing to leave
        // and the view's Tick changes the tab.
        if (Guilds().IsJoinedTeam()) Guilds().GetMyTeamUserList(view_.Await(looked));
    };
    Guilds().RefreshGuild(view_.Await(refreshed));
}
