/*
 * Fills and lays out the row of buttons at the lower right of the home HUD. RefreshData() decides
 * which buttons show, and refreshing the guild button also calls Place(), because that button
 * counts towards the layout. Place() measures everything leftwards from the cities' button, which
 * it never moves sideways. Parties aren't stored: Parties() finds them by name among the row's
 * children, so a party passed to Add() gets its x and scale at the next Place(). Guild and
 * invitations get their x through hud_.slides as home positions, while parties are moved directly.
 */
#include "Implementary/Screen/Menu/Hud/HudCorner.h"

#include "Core/Logger.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/GameGuildInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float kStep = 130, kGap = 2, kPartyScale = 0.9f;

// Checks connection, account and maintenance in that order and stops at the first that fails, so
// the player sees one message at a time. A player who is already signed in skips the waiting
// state.
void EnterGuild() {
    enum : EStringId { kNoAccount = 600101, kMaintenance = 700144 };
    if (!Platform().IsInternetConnected()) return Say(TextId::kNoConnection);
    if (Accounts().GetOstrelUserID().empty()) return Say(kNoAccount);
    if (OnlineParams().GetOnlineParamBool(OnlineId::kGuildMaintenance)) return Say(kMaintenance);
    if (Guilds().IsSignedIn()) {
        OpenGuild();
        return;
    }
    // The callback ends the waiting state before it looks at the result, so neither the error
    // message nor the guild screen comes up with it still on.
    MenuTools::SetWaiting(true);
    Guilds().SignInIfDue([](bool ok, const std::string&) {
        MenuTools::SetWaiting(false);
        if (!ok) return Say(GuildErrors::NoService());
        OpenGuild();
    });
}

void GoToProgress() {
    MapList& cities = *PlayerLists::GetMapList();
    const MapInfo* city = cities.GetCurProgressMap();
    if (!city) return;
    // Both pointers come from the same map list, so equal pointers mean that the player is already
    // in the city of their progress. Then the level is looked for here, without travelling.
    if (city == cities.GetCurMap()) {
        Runtime().FindChapterLevelKey(false, false);
        return;
    }
    TravelTo(*city);
}

}  // namespace

HudCorner::HudCorner(HudParts& hud) : HudPart(hud), row_(GetChild<Node>(hud.root, "Node_menu_btns")) {
    Bind(row_, {{"Image_world", world_},
                {"Image_guild", guild_},
                {"Image_invite", invite_},
                {"Image_vip", vip_},
                {"Image_play", play_}});
}

void HudCorner::RefreshData() {
    SetShown(row_, !Screens().IsCurSingleActivityScreen());
    SetShown({play_, vip_}, false);  // the game offers neither at present
    RefreshPlayBtn();
    RefreshInviteBtn();
    RefreshGuildBtn();
    // A player who started offline, or has just reached the guilds' level, isn't signed in yet.
    if (User().IsEnableGuild())
        Guilds().IsSignedIn() ? Guilds().UpdateTaskMessageInfo() : Guilds().SignInIfDue();
}

void HudCorner::Open() {
    AddTouchListenerExt(world_, [] {
        OpenCityPicker();
        HandleFeaturFunEntranceHandle(kWorld);
    });
    AddTouchListenerExt(guild_, [] {
        HandleFeaturFunEntranceHandle(kGuild);
        EnterGuild();
    });
    AddTouchListenerExt(invite_, [] { OpenInvitations(); });
    AddTouchListener(vip_, [] { Say("VIP function has been cancelled"); });
    AddTouchListener(play_, GoToProgress);
    // The guild service keeps its own copy of the player's level, which is sent again here when
    // the two differ.
    if (User().IsEnableGuild() && Guilds().CurrenUserInfo().level != Player().level())
        Guilds().UpdatdLevelInfo();
}

void HudCorner::RefreshGuildBtn() {
    SetShown(guild_, User().IsEnableGuild());
    if (IsShown(guild_)) {
        const StaticRes* badge_picture = GuildTeams().GetTeamBadgeWithId(GuildService().GetMyGuildId());
        ImageView* badge = GetChild<ImageView>(guild_, "Image_badge");
        SetShown(badge, badge_picture != nullptr);
        RefreshImageRes(badge, badge_picture, true);
        // The mark means that the player can ask the team for something now: they have joined one
        // and the wait since the last request is over.
        SetShown(GetChild<Node>(guild_, "Image_mark"),
                 Guilds().IsJoinedTeam() && Guilds().SecondsToNextRequest() == 0);
    }
    // Also needed when the button has just been hidden, since the parties then move right into its
    // place.
    Place();
}

void HudCorner::RefreshInviteBtn() {
    InviteUserList& invitations = Invited();
    // Each condition can hide the button alone: invitations must be on, the player needs an
    // account and a link to share, and neither of the two PC channels offers it.
    SetShown(invite_, invitations.IsEnabled() && !Accounts().GetOstrelUserID().empty() &&
                          !invitations.GetInviteLink().empty() && !Channel().IsGooglePCChannel() &&
                          !Channel().IsWin32GooglePlayChannel());
}

void HudCorner::RefreshPlayBtn() {
    const MapInfo* city = PlayerLists::GetMapList()->GetCurProgressMap();
    const ChapterInfo* chapter = city ? city->GetCurProgressChapter() : nullptr;
    if (!chapter) return;
    const LevelInfo* level = chapter->GetChapterGradeUpLevel();
    // Without a level to upgrade, the label falls back to the chapter's key level. If there is
    // none either, the old text stays.
    if (!level) level = chapter->FindKeyLevel(false);
    if (level) SetText(GetChild<Text>(play_, "Text_name"), std::to_string(level->id()));
}

// --- Parties

void HudCorner::Add(Ref<Widget> party) {
    // The name must be kTipsName or start with "activity_", or Parties() won't find the child and
    // Place() won't give it an x.
    if (!row_ || !world_) return;
    party->SetPins({});
    party->SetSize(world_->Size());
    party->SetY(world_->Position().y);
    row_->AddChild(party, 0);
}

// Tips go to the end and running parties to the front, so tips stand furthest left and the party
// added last stands nearest the guild. Children activity_a, tips, activity_b come out as
// activity_b, activity_a, tips.
std::vector<Node*> HudCorner::Parties() const {
    std::vector<Node*> parties;
    if (!row_) return parties;
    for (const Ref<Node>& child : row_->Children())
        if (child->Name() == HudActivities::kTipsName)
            parties.push_back(child);
        else if (child->Name().starts_with("activity_"))
            parties.insert(parties.begin(), child);
    return parties;
}

void HudCorner::FollowWorld(float y) {
    for (Node* party : Parties()) party->SetY(y);
}

void HudCorner::Place() {
    if (!world_) return;
    const std::vector<Node*> parties = Parties();
    const int guilds = IsShown(guild_) ? 1 : 0, count = static_cast<int>(parties.size()) + guilds;
    const float width = world_->Size().x, right = world_->Position().x;
    // With many buttons on a tablet all are smaller, and evenly spaced.
    const bool crowded = count > 2 && Platform().IsDevicePad();
    // Each button beyond two takes off a tenth. With three on a tablet and a width of 135, the
    // scale is 0.9 and the step is 0.9 * 125 = 112.5, cut to 112.
    const float scale = crowded ? 1 - 0.1f * static_cast<float>(count - 2) : 1;
    const float step = crowded ? std::trunc(scale * (width - 10)) : kStep;

    for (Widget* button : {world_, guild_, invite_})
        if (button) button->SetScale(scale);
    // With right = 1000, a width of 128, the guild and two parties on a phone, the guild gets 870,
    // the parties 740 and 610, and the invitations 480. Without the guild, the first party starts
    // one place further right.
    float x = right - step * static_cast<float>(guilds);
    hud_.slides.SetHomeX(HudBlock::kGuild, x);
    for (Node* party : parties) {
        party->SetScale(kPartyScale * scale);
        party->SetX(x -= crowded ? step : width + kGap);
    }
    hud_.slides.SetHomeX(HudBlock::kInvite, right - step * static_cast<float>(count + 1));
}
