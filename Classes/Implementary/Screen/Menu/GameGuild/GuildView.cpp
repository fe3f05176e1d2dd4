/*
 * Runs the guild's menu: it owns the tabs and panels, shows one tab at a time and keeps the player
 * on a tab that fits their membership. EnterGameGuild opens the board once and afterwards only
 * switches; each switch ends in RefreshGameGuild, which lays out the board and refreshes the tab's
 * part. Tick drives the rest while the board is open: it follows the window's width, polls for
 * changes, moves a player who has joined or lost a guild, and then lets the current part tick. The
 * ways out share LeaveChat, so the chat is logged out on each of them.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildAboutTab.h"
#include "Implementary/Screen/Menu/GameGuild/GuildBadgePanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildChatTab.h"
#include "Implementary/Screen/Menu/GameGuild/GuildCreateTab.h"
#include "Implementary/Screen/Menu/GameGuild/GuildEditPanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildInvitePanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildJoinTab.h"
#include "Implementary/Screen/Menu/GameGuild/GuildMyTeamTab.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPhrases.h"
#include "Implementary/Screen/Menu/GameGuild/GuildTeamPanel.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/GameGuildInterface.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GuildView)

namespace {

using Type = EGuildMenuType;

// The rows must stay in the order of EGuildMenuType, because RefreshGameGuild uses the type as an
// index. A tab that is its own mate stands alone.
constexpr struct {
    Type type, mate;  // `mate`: the tab beside it
    const char* name;
    EStringId title;
} kTabs[] = {{Type::Chat, Type::MyTeam, "chat", 600011},
             {Type::MyTeam, Type::Chat, "my_team", 600010},
             {Type::About, Type::About, "about", 600011},
             {Type::CreateTeam, Type::JoinTeam, "create_team", 600011},
             {Type::JoinTeam, Type::CreateTeam, "join_team", 600011}};

constexpr int At(Type type) { return static_cast<int>(type); }

}  // namespace

// The parts are made while the view is still under construction, so their constructors should do
// no more than keep the reference. What needs widgets belongs in Bind.
GuildView::GuildView(EViewId id)
    : PopupView(id),
      team_panel(std::make_unique<GuildTeamPanel>(*this)),
      edit_panel(std::make_unique<GuildEditPanel>(*this)),
      badge_panel(std::make_unique<GuildBadgePanel>(*this)),
      invite_panel(std::make_unique<GuildInvitePanel>(*this)),
      phrases(std::make_unique<GuildPhrases>(*this)) {
    tabs_[At(Type::Chat)].part = std::make_unique<GuildChatTab>(*this);
    tabs_[At(Type::MyTeam)].part = std::make_unique<GuildMyTeamTab>(*this);
    tabs_[At(Type::About)].part = std::make_unique<GuildAboutTab>(*this);
    tabs_[At(Type::CreateTeam)].part = std::make_unique<GuildCreateTab>(*this);
    tabs_[At(Type::JoinTeam)].part = std::make_unique<GuildJoinTab>(*this);
}

// Defined here because the header only declares the classes of the panels, and a unique_ptr needs
// the full type to delete its object.
GuildView::~GuildView() = default;

void GuildView::InitView(Node* root) {
    // The popups are bound in the order of the Panel enum: the board, then the four panels, then
    // the two lists. A new panel needs the same place in both.
    BindPopup(root, {.mask = "Panel_union", .gives_up = false, .closes_others = true});
    for (const char* panel : {"Panel_team", "Panel_edit_team", "Panel_badge", "Panel_invite"})
        BindPopup(root, {.mask = panel, .gives_up = false, .shows_buttons = false, .sound_out = 4});
    for (const char* panel : {"Panel_face_content", "Panel_chat_content"})
        BindPopup(root, {.mask = panel, .back_keys = {}, .gives_up = false, .shows_buttons = false});
    Bind(mask(), {{"Node_banner", banner_}, {"Image_bg/Node_header", header_}});
    // The node names come from the table, so "chat" gives Image_chat_tab, Image_chat_tab_select
    // and Node_chat. A tab's node must be found before its part is bound to it.
    for (const auto& row : kTabs) {
        Tab& tab = tabs_[At(row.type)];
        const std::string image = std::string("Image_") + row.name + "_tab",
                          node = std::string("Node_") + row.name;
        Bind(panel(), {{image, tab.closed}, {image + "_select", tab.open}, {node, tab.node}});
        tab.part->Bind(tab.node);
    }
    team_panel->Bind(panel(kTeam));
    edit_panel->Bind(panel(kEdit));
    badge_panel->Bind(panel(kBadges));
    invite_panel->Bind(panel(kInvite));
    phrases->Bind(root);
}

void GuildView::AddListeners() {
    AddListener(GameGuildManager::kDisconnected, [this](void*) { Disconnected(); });
}

Type GuildView::FirstTab() {
    // The level goes first: below it the player gets the page about guilds even if the other check
    // would say more.
    if (!Guilds().CanOpenGuildByCheckLevel()) return Type::About;
    return Guilds().IsJoinedTeam() ? Type::Chat : Type::JoinTeam;
}

bool GuildView::EnterGameGuild(Type type, bool by_player, Callback on_close) {
    // Runs only for a real opening. A switch of tabs skips it and so keeps the callback, the tab
    // entered first and the record of the player's actions.
    if (!IsPopupShown(kBoard)) {
        RefreshData();  // closes panels left from the last time
        if (!ShowPopup("EnterGameGuild", std::move(on_close))) return false;
        Widget* close = GetChild<Widget>(panel(), "Image_close");
        OnPress(close, [this] { ExitGameGuild(); });
        for (const auto& row : kTabs)
            OnPress(tabs_[At(row.type)].closed, [this, type = row.type] {
                Act();
                EnterGameGuild(type, true);
            });
        PopIn({}, close);
        // These three are kept for the report in ExitGameGuild, which names the tab of entry and
        // not the last one.
        entered_ = type;
        by_player_ = by_player;
        has_operated_ = false;
    }
    current_ = type;
    RefreshGameGuild();
    return true;
}

void GuildView::RefreshGameGuild() {
    const auto& row = kTabs[At(current_)];
    // Hides everything first, so the lines below need to show only the current tab and the closed
    // button of its mate.
    HideAllTabImage();
    SetShown({tabs_[At(current_)].open, tabs_[At(current_)].node}, true);
    if (row.mate != current_) SetShown(tabs_[At(row.mate)].closed, true);
    SetText(panel(), "Image_frame_title/Text_title", row.title);
    Arrange();
    RefreshTeamInfoUi();
    // The part refreshes last, when its node is visible and the board is in place.
    tabs_[At(current_)].part->Refresh();
    Guilds().UpdateTaskMessageInfo();
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshGuildBtn();
}

void GuildView::HideAllTabImage() {
    for (const Tab& tab : tabs_) SetShown({tab.closed, tab.open, tab.node}, false);
}

// Places the board, its tabs and the guild's banner, which hangs beside most tabs if there is room. The
// founding tab has a banner on its left side, so the tab buttons stand on the right, above the rules. The
// team panel covers the hanging banner; the lists of faces and phrases point at the buttons that open them.
void GuildView::Arrange() {
    constexpr float kNeeded = 1380, kAside = 62, kTabX = 208, kPair = 244, kOverRules = 292,
                    kFacesAside = 130;
    // Remembers the width that this layout is for, so that Tick can tell when the window has
    // changed.
    const float width = arranged_width_ = mask()->Size().x;
    const bool founds = current_ == Type::CreateTeam,
               hangs = width >= kNeeded && !founds && current_ != Type::About;
    // A window 1400 wide has room for the banner, so the board moves from 700 to 762. At 1300 it
    // stays in the middle, at 650.
    const float x = width / 2 + (hangs ? kAside : 0);
    panel()->SetX(x);
    panel(kTeam)->SetX(hangs ? banner_->Position().x : width / 2);
    panel(kFaces)->SetX(x - kFacesAside);
    panel(kPhrases)->SetX(x);
    SetShown(banner_, hangs);
    // The header stands in for the banner when that is hidden, but only if there is a guild to
    // name.
    SetShown(header_, !hangs && !GuildService().GetMyGuildId().empty());
    for (const auto& row : kTabs) {
        const bool is_second = row.type == Type::MyTeam || row.type == Type::JoinTeam;
        // The first tab of a pair stands at 208 and the second at 452. While founding, both move
        // by 292, to 500 and 744.
        const float tab_x = kTabX + (is_second ? kPair : 0) + (founds ? kOverRules : 0);
        for (Widget* image : {tabs_[At(row.type)].closed, tabs_[At(row.type)].open})
            if (image) image->SetX(tab_x);
    }
}

void GuildView::RefreshTeamInfoUi() {
    const std::string guild = GuildService().GetMyGuildId(), badge = GuildService().GetMyGuildBadge();
    for (Node* place : {banner_, header_}) {
        RefreshImageResId(GetChild<ImageView>(place, "Image_badge"), GuildTeamList::BadgePicture(badge));
        // The name is left empty without a guild, rather than built from an empty id.
        SetText(GetChild<Text>(place, "Text_guild_name"), guild.empty() ? "" : GuildWords::GuildName(guild));
    }
}

void GuildView::Tick(float dt) {
    if (!IsAvailable()) return;
    if (mask()->Size().x != arranged_width_) Arrange();
    LookForChanges(dt);
    // Runs before the part's Tick, so the part that ticks is the one of the tab the player has
    // just been moved to.
    GoWhereHeBelongs();
    if (GuildErrors::TellNews()) RefreshAfterOthers();
    tabs_[At(current_)].part->Tick();
}

// --- What others do to the player

// The service tells the chat of most changes, but not that the guild has ended.
void GuildView::LookForChanges(float dt) {
    constexpr float kSecs = 10;
    // The time also runs on tabs that aren't for members. A player who comes to the chat after
    // more than ten seconds elsewhere therefore gets a look at once.
    since_look_ += dt;
    if (since_look_ < kSecs || !IsForMembers()) return;
    since_look_ = 0;
    Guilds().RefreshGuild();
}

// Changes the tab if a late answer has put the player into a guild, or out of one.
bool GuildView::GoWhereHeBelongs() {
    const bool has_guild = !Guilds().CurrentUserTeamId().empty();
    // Both signs must agree that the guild is gone before the player is moved out. A missing id
    // alone isn't enough.
    const bool is_out = IsForMembers() && !has_guild && !Guilds().IsJoinedTeam();
    // The page about guilds is left alone, whatever the membership.
    const bool is_in = !IsForMembers() && has_guild && current_ != Type::About;
    if (!is_out && !is_in) return false;
    // Closes what lies over the board, since those panels belong to the old membership. The board
    // itself isn't in the list and stays open.
    for (const Id id : {kTeam, kEdit, kBadges, kInvite, kFaces, kPhrases})
        if (IsPopupShown(id)) HidePopup({}, id);
    EnterGameGuild(is_in ? Type::Chat : Type::JoinTeam, true);
    return true;
}

// The founding tab stays as it is: a refresh would undo the player's choices.
void GuildView::RefreshAfterOthers() {
    Guilds().CleanToJoinTeamInfo();
    // A move to another tab has already refreshed the menu, so a second refresh is needed only if
    // the player stays.
    if (!GoWhereHeBelongs() && current_ != Type::CreateTeam) RefreshGameGuild();
    if (IsForMembers() && IsPopupShown(kTeam)) team_panel->UpdatePanelTeamInfo(Guilds().CurrentUserTeamId());
}

void GuildView::Disconnected() {
    constexpr EStringId kLost = 600067;
    if (!IsAvailable()) return;
    // The box may be answered after the menu has closed or the view has gone, so both are checked
    // before the refresh.
    const auto connect = [view = Weak(this)] {
        if (view && view->IsAvailable()) view->RefreshGameGuild();
    };
    Say(kLost, {.ok = connect});
}

// --- Ways out

void GuildView::ExitGameGuild() {
    if (!IsAvailable()) return;
    // Leaves the chat here as well as in Close and CloseAllUI. LeaveChat checks the login first,
    // so meeting it twice on one way out does no harm.
    LeaveChat();
    HidePopup({}, kBoard);
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshMessageBtn();
    // Indexed by the tab's type: Chat is reported as 3, MyTeam as 4, About as 0, CreateTeam as 2
    // and JoinTeam as 1. A new tab needs a code at its own place.
    constexpr int kCodes[] = {3, 4, 0, 2, 1};  // of the tabs, in reports
    Guilds().CollectGuildViewHandle(by_player_, kCodes[At(entered_)], has_operated_);
}

bool GuildView::CloseAllUI() {
    if (IsAvailable()) LeaveChat();
    return PopupView::CloseAllUI();
}

// The lists of faces and phrases have no button that the back key could press.
bool GuildView::OnBackKeyPressed() {
    for (const Id list : {kFaces, kPhrases})
        if (IsPopupShown(list)) return HidePopup({}, list), true;
    return PopupView::OnBackKeyPressed();
}

void GuildView::Close() {
    LeaveChat();
    PopupView::Close();
}

void GuildView::LeaveChat() {
    if (Guilds().IsLoggedIn()) Guilds().LogoutChat();
    // Cleared even when nobody was logged in, so no mark of new messages outlives the menu.
    Guilds().is_chat_message_updated_ = false;
}

// --- Waiting

void GuildView::StartWaittingView() { MenuTools::SetWaiting(true); }
void GuildView::StopWaittingView() { MenuTools::SetWaiting(false); }

bool OpenGuild(Callback closed) {
    GuildView* view = Views().GetGuildView();
    // On false `closed` hasn't been kept for later, so a caller that needs it to run must run it,
    // as the invitation does.
    return view && view->EnterGameGuild(GuildView::FirstTab(), true, std::move(closed));
}
