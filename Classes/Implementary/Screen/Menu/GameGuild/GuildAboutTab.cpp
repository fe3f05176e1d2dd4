/*
 * Shows the chapter and level at which guilds open, and a picture that depends on the channel.
 * Refresh reads both anew at each call and looks its widgets up under node_, so Bind has to come
 * first.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildAboutTab.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

void GuildAboutTab::Refresh() {
    constexpr EStringId kOpensAt = 601000;
    constexpr int kPicture = 20401, kPictureInChina = 20402;
    const LevelInfo* level = PlayerLists::GetLevelList()->level(Guilds().GetOpenGuildLevel());
    // Either lookup may find nothing. The condition is then set to an empty text, which also
    // clears whatever an earlier Refresh had written.
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    ViewLogic::SetText(
        Find<Text>(node_, "Image_condition/Text_condition"),
        chapter ? Texts().sign2_str(kOpensAt, chapter->GetChapterName(), level->GetLevelNumber(), "#", "*")
                : "");
    ViewLogic::RefreshImageResId(Find<ImageView>(node_, "Image_guild"),
                                 Channel().IsChinaChannel() ? kPictureInChina : kPicture);
}
