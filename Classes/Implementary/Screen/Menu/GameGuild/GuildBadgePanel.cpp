/*
 * Lets the player pick a badge from a grid and hands it to the GuildRules that opened the panel.
 * Pick only moves the marks and remembers the number; the rules change when a button is pressed.
 * Bind must run before the panel is entered, since it gives the grid its view and measures.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildBadgePanel.h"

#include <numeric>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildRules.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

void GuildBadgePanel::Bind(Node* board) {
    board_ = board;
    ViewLogic::Bind(board, {{"ScrollView_badge", grid_.view},
                            {"ScrollView_badge/Image_badge_item", grid_.model},
                            {"ScrollView_badge/Image_selected", grid_.selected},
                            {"ScrollView_badge/Image_right", grid_.in_use}});
    grid_.columns = 4;
    // Dividing by the columns gives the right height because sixteen badges in four columns also
    // make four rows: a view 400 high gets rows of 100.
    grid_.row = grid_.view ? grid_.view->Size().y / grid_.columns : 0;  // all badges are in view
}

// On purpose: closing the panel brings the guild's present badge back, even if another was saved here during
// the same edit.
void GuildBadgePanel::EnterChangebadgeMenu(GuildRules& rules) {
    if (!view_.ShowPopup("EnterChangebadgeMenu", {}, GuildView::kBadges)) return;
    // Badges are numbered from 1, so picked_ is 0 only until the first Pick.
    std::vector<int> badges(GuildTeamList::kBadges);
    std::iota(badges.begin(), badges.end(), 1);
    grid_.Fill(badges, [this](int badge, ImageView* cell) {
        ViewLogic::RefreshImageResId(cell, GuildTeamList::BadgePicture(GuildTeamList::BadgeName(badge)));
        view_.OnPress(cell, [this, badge] { Pick(badge); });
    });
    // A number below 1 becomes badge 1, so that something is picked before the player can save.
    Pick(std::max(GuildTeamList::BadgeNumber(rules.badge()), 1));
    const auto leave = [this] { view_.HidePopup({}, GuildView::kBadges); };
    // The listener reads picked_ at the click, not now. It holds the rules by reference, so they
    // must live as long as the panel can be used.
    view_.OnClick(Find<Button>(board_, "Button_save"), [=, this, &rules] {
        rules.SetBadge(GuildTeamList::BadgeName(picked_));
        leave();
    });
    view_.OnPress(Find<Widget>(board_, "Image_close"), [=, &rules] {
        if (Guilds().IsJoinedTeam()) rules.SetBadge(Guilds().GetMyTeamInfo().badge);
        leave();
    });
}

void GuildBadgePanel::Pick(int badge) {
    picked_ = badge;
    grid_.Select(badge);
    grid_.MarkInUse(badge);
}
