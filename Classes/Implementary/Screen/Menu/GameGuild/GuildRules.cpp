/*
 * Holds a draft of a guild's rules and shows each change at once. Refresh loads the starting
 * values and connects the arrows; after that the presses change only the members here. Nothing is
 * sent from here: the owner reads badge(), type() and min_level() when it needs them. Bind must
 * come before Refresh, which looks its widgets up under that node.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildRules.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildBadgePanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

void GuildRules::Refresh(const std::string& badge, int type, int min_level) {
    // Each type other than kGuildOpen counts as by request.
    is_open_ = type == kGuildOpen;
    min_level_ = min_level;
    SetBadge(badge);
    RefreshState();
    RefreshLevel();
    for (const char* side : {"Image_left", "Image_right"}) {
        view_.OnPress(Find<Widget>(node_, std::string("Node_state/") + side), [this] { ChangeTeamState(); });
        // The side is compared as a std::string, since comparing two char pointers would compare
        // addresses and not the words.
        view_.OnPress(Find<Widget>(node_, std::string("Node_level/") + side),
                      [this, up = side == std::string("Image_right")] { ChangeLevel(up); });
    }
    view_.OnClick(Find<Button>(node_, "Button_change"),
                  [this] { view_.badge_panel->EnterChangebadgeMenu(*this); });
}

void GuildRules::SetBadge(const std::string& badge) {
    badge_ = badge;
    // Without a choice the first badge is shown, but badge_ stays empty, so badge() still tells
    // that none was chosen.
    ViewLogic::RefreshImageResId(
        Find<ImageView>(node_, "Image_avatar_icon"),
        GuildTeamList::BadgePicture(badge.empty() ? GuildTeamList::BadgeName(1) : badge));
}

void GuildRules::ChangeTeamState() {
    is_open_ = !is_open_;
    RefreshState();
}

void GuildRules::RefreshState() {
    SetShown(Find<Node>(node_, "Node_open"), is_open_);
    SetShown(Find<Node>(node_, "Image_bell"), !is_open_);
    ViewLogic::SetText(node_, "Node_state/Image_state/Text_words",
                       is_open_ ? GuildWords::kOpen : GuildWords::kByRequest);
}

void GuildRules::ChangeLevel(bool up) {
    constexpr int kStep = 5;
    // From 12 the steps lead to 10 or 15. From 10 they lead to 5 or 15, because the 1 taken off
    // keeps a multiple of five from being its own lower step.
    const int below = (min_level_ - 1) / kStep * kStep, above = (min_level_ / kStep + 1) * kStep;
    // A limit needn't be a multiple of five: at player level 13 a step up from 12 gives 13, and
    // the next step down gives 10.
    min_level_ =
        up ? std::min(above, Player().level()) : std::max(below, Guilds().GetGuildApplyPlayerLevel());
    RefreshLevel();
}

void GuildRules::RefreshLevel() {
    ViewLogic::SetText(Find<Text>(node_, "Node_level/Image_level/Text_words"), std::to_string(min_level_));
}

int GuildRules::type() const {
    constexpr int kFirstVersion = 1;
    if (is_open_) return kGuildOpen;
    // Which of the two by-request types applies depends on the stored guild version. A version
    // that was never stored counts as the first.
    return Settings::Get().GetInt("guild_version", kFirstVersion) == kFirstVersion ? kGuildByRequestV1
                                                                                   : kGuildByRequest;
}
