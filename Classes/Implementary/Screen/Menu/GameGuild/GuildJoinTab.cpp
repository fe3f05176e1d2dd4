/*
 * Lists guilds and lets the player join one or apply to it. The stored guilds are shown at once,
 * and the service is asked if there are none; Search puts its results into the same list through
 * Show. A row's button leads to Join if the guild is open and to Apply if not, and both check the
 * player's level before they send anything. A successful application sets next_look_, from which
 * Tick starts to look for the guild's decision.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildJoinTab.h"

#include <strings.h>

#include <cctype>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildTeamPanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"

namespace {

using text = const std::string&;

constexpr EStringId kNoGuilds = 600112, kNotFound = 600111, kTypeANumber = 600020;

}  // namespace

void GuildJoinTab::Bind(Node* node) {
    ViewLogic::Bind(node, {{"ScrollView_list", list_},
                           {"Layout_join_team_template", model_},
                           {"Text_joinlistview_tips", tips_},
                           {"Image_name_bg/TextField_name", field_}});
}

void GuildJoinTab::Refresh() {
    constexpr Color kHint{169, 113, 63, 255};
    Button* search = Find<Button>(list_->Parent(), "Button_search");
    view_.OnClick(search, [this] { Search(); });
    field_->SetString("");
    field_->SetPlaceholder(Texts().str(kTypeANumber), kHint);
    RefreshJoinTeamListView();
}

// A guild may accept the player's application while this tab is open.
void GuildJoinTab::Tick() {
    constexpr int kSecs = 5;
    const int64_t now = Clock::Get().Seconds();
    // Without an application there is nothing to look for. If one is sent at second 100,
    // next_look_ is 101, so the guild is refreshed at 101, then at 106, and so on.
    if (next_look_ == 0 || now < next_look_) return;
    next_look_ = now + kSecs;
    Guilds().RefreshGuild();
}

// --- The list

void GuildJoinTab::RefreshJoinTeamListView() {
    // A function and not a list, because the stored guilds have to be read again once the answer
    // has come.
    const auto listed = [] { return GuildTeams().GetSortAvailableJoinTeams(); };
    // The 0 keeps the hint hidden, so an empty list doesn't claim that there are no guilds before
    // the service has answered.
    Show(listed(), 0);
    if (!listed().empty()) return;
    const GuildView::Answer<> fetched = [=, this](bool ok, text) {
        Show(listed(), ok ? kNoGuilds : GuildErrors::NoService());
    };
    Guilds().GetJoinTeamList(view_.Await(fetched));
}

// Draws the guilds, or the text `if_none` when there are none. An `if_none` of 0 means no text at
// all.
void GuildJoinTab::Show(const GuildTeamList::Teams& teams, EStringId if_none) {
    // Copies the guilds, as `teams` may refer to a temporary list that is gone when a row is
    // filled later.
    const auto fill = [this, teams](int index, Widget* row) { RefreshJoinTeamListData(teams[index], row); };
    ViewLogic::InitScrollDynamicItemsList(list_, model_,
                                          {.count = static_cast<int>(teams.size()), .fill = fill});
    SetShown(tips_, teams.empty() && if_none != 0);
    if (if_none != 0) ViewLogic::SetText(tips_, if_none);
}

void GuildJoinTab::RefreshJoinTeamListData(const GuildTeamInfo& team, Widget* row) {
    constexpr EStringId kMembers = 600018, kFromLevel = 600024, kJoin = 600019, kApply = 600042;
    // The badge's number is added to this to get the image: number 3 gives 131103.
    constexpr int kSmallBadges = 131100;
    const bool is_open = team.team_type == kGuildOpen;
    Widget* card = Find<Widget>(row, "Image_bg");
    Button* join = Find<Button>(card, "Button_join");
    ViewLogic::RefreshImageResId(Find<ImageView>(card, "Image_icon"),
                                 kSmallBadges + GuildTeamList::BadgeNumber(team.badge));
    ViewLogic::SetText(Find<Text>(card, "Text_name"), GuildWords::GuildName(team.team_id));
    ViewLogic::SetText(Find<Text>(card, "Text_member"),
                       Texts().str(kMembers) + " " + std::to_string(team.user_count));
    ViewLogic::SetText(Find<Text>(card, "Text_level"),
                       Texts().str(kFromLevel) + " " + std::to_string(team.team_min_level));
    ViewLogic::SetText(join, "Text_words", is_open ? kJoin : kApply);
    is_open ? ViewLogic::RefreshBtnMoreObviousSkin(join) : ViewLogic::RefreshBtnBlueSkin(join);
    // Copies the guild and is_open, so the click does what the button's words promised when the
    // row was filled.
    ViewLogic::AddClickListener(join, [=, this] { is_open ? Join(team) : Apply(team); });
    ViewLogic::AddTouchListener(card, [=, this] {
        view_.Act();
        view_.team_panel->EnterTeamInfoMenu(team);
    });
}

// Players type what they see, "Guild #5102", or only the number, which may have letters.
void GuildJoinTab::Search() {
    std::string number = field_->String();
    // The signs go first, so that the word is found at the beginning even after a space: " Guild
    // #5102" becomes "Guild5102" and then "5102". The unsigned char matters, as isalnum is
    // undefined for negative values.
    std::erase_if(number, [](unsigned char sign) { return !std::isalnum(sign); });
    if (strncasecmp(number.c_str(), "guild", 5) == 0) number.erase(0, 5);
    // Also reached when the player types the word without a number: "Guild #" leaves nothing.
    if (number.empty()) return ::Say(kTypeANumber);
    const GuildView::Answer<> found = [this](bool ok, text) {
        if (!ok) return ::Say(GuildErrors::NoService());
        Show(GuildTeams().GetSortSearchedTeams(), kNotFound);
    };
    Guilds().SearchTeamWithId(number, view_.Await(found));
}

// --- Joining

bool GuildJoinTab::IsLevelHighEnough(const GuildTeamInfo& team) {
    // The lowest level itself is enough: with a minimum of 10, level 10 may join and level 9 is
    // told why not.
    constexpr EStringId kFromLevel = 600404;
    const bool is_enough = Player().level() >= team.team_min_level;
    if (!is_enough) ::Say({kFromLevel, std::to_string(team.team_min_level)});
    return is_enough;
}

// Replaces the usual text for kNoRight, which is about rights within a guild, by one that suits a
// player who is still outside. Say looks at these words before its own table.
void GuildJoinTab::Refuse(text message, int code) {
    constexpr EStringId kAskFirst = 600411;
    GuildErrors::SayAfterLook(message, code, {{GameGuildManager::kNoRight, kAskFirst}});
}

void GuildJoinTab::Join(const GuildTeamInfo& team) {
    view_.Act();
    if (!IsLevelHighEnough(team)) return;
    // Reads whether this is the first guild before the request is sent, as joining may change that
    // flag by the time the answer comes.
    const GuildView::Answer<int> answered = [=, this, is_first = !User().is_guild_joined_](
                                                bool ok, text message, int code) {
        if (!ok) return Refuse(message, code);
        // No gems are given if the player has been in a guild before or no such reward is found.
        // Entering the guild follows in either case.
        if (const RewardInfo* gift = is_first ? FindReward(GuildRewards::kFirstGuild) : nullptr)
            Economy().GetGameRewardProgress({.gems = gift->GetRewardGem(), .from = list_});
        view_.EnterGameGuild(EGuildMenuType::Chat, true);
    };
    Guilds().JoinTeam(team, view_.Await(answered));
}

void GuildJoinTab::Apply(const GuildTeamInfo& team) {
    constexpr EStringId kSent = 600082;
    view_.Act();
    if (!IsLevelHighEnough(team)) return;
    const GuildView::Answer<int> answered = [=, this](bool ok, text message, int code) {
        if (!ok) return Refuse(message, code);
        // Starts the looks in Tick, the first after a second, in case the guild accepts at once.
        next_look_ = Clock::Get().Seconds() + 1;
        ::Say(kSent);
    };
    Guilds().ApplyJoinTeam(team, view_.Await(answered));
}
