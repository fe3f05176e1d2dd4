/*
 * Opens a popup with the guild's current badge, type and lowest level, and sends what the player
 * changes there. EnterEditTeamInfoMenu fills rules_ from the guild, and Save reads them back from
 * it. The stored guild and the views change after the service has agreed, so a refusal leaves them
 * as they were.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildEditPanel.h"

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildTeamPanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Platform/GameGuildInterface.h"
#include "engine/widgets/Button.h"

void GuildEditPanel::Bind(Node* board) {
    board_ = board;
    rules_.Bind(Find<Node>(board, "Node_edit_team"));
}

void GuildEditPanel::EnterEditTeamInfoMenu() {
    if (!view_.ShowPopup("EnterEditTeamInfoMenu", {}, GuildView::kEdit)) return;
    const GuildTeamInfo own = GuildService().GetMyGuild();
    rules_.Refresh(own.badge, own.team_type, own.team_min_level);
    view_.OnClick(Find<Button>(board_, "Node_edit_team/Button_save"), [this] { Save(); });
    view_.OnPress(Find<Widget>(board_, "Image_close"), [this] { view_.HidePopup({}, GuildView::kEdit); });
}

void GuildEditPanel::Save() {
    view_.Act();
    // Starts from a copy of the guild, so that the fields which this panel doesn't edit keep their
    // values.
    GuildTeamInfo changed = GuildService().GetMyGuild();
    changed.badge = rules_.badge();
    changed.team_type = rules_.type();
    changed.team_min_level = rules_.min_level();
    // Holds its own copy of `changed`, as the answer comes when Save has long returned.
    const GuildView::Answer<> answered = [this, changed](bool ok, const std::string& message) {
        view_.HidePopup({}, GuildView::kEdit);
        if (!ok) return GuildErrors::SayAfterLook(message);
        // The stored record has to be updated before the two refreshes below, so that they can
        // show the new rules.
        GuildTeams().AddMyTeamInfo(changed);
        GuildTeams().SaveGuildTeamInfos(RecordId::kGuildOwnTeam);
        view_.RefreshTeamInfoUi();
        view_.team_panel->UpdatePanelTeamInfo(changed.team_id);
    };
    Guilds().ChangeMyTeamInfo(changed, view_.Await(answered));
}
