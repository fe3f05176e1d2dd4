/*
 * Picks the picture behind the title from a table of activities. The first row that has a picture
 * and a big party coming decides, and whatever fails on the way leads back to the usual picture.
 */
#include "Implementary/Screen/Homepage/TitleBackground.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Files.h"

int ChooseTitleBackground() {
    constexpr int kUsual = 20276, kUsualInChina = 20277;
    const bool china = Channel().IsChinaChannel();
    const int usual = china ? kUsualInChina : kUsual;

    constexpr EConfigTblID kActivityTable = 52;
    StaticActivityTbl table;  // not the game's table, which is loaded only after the start button
    if (!table.Load(Common::SharedBuildersDirector()->GetDataBuilder()->ConfigFile(kActivityTable)))
        return usual;
    for (const auto& [id, row] : table.static_activity_tbl()) {
        const int picture = row->get_homepage_bg_res(china);
        if (picture == -1 || !ActivityInfo(row).IsBigPartyComing()) continue;
        Logger::Dev("HomepageView", "Find RefreshHomepageBg bg_res = %d, activityId = %d", picture, id);
        // The activity's pack is added before the file is looked for, as the picture may come with
        // it.
        PlayAssetManager::AddIfInstalled(PlayAssetManager::GetAssetPackActivityName(id));
        const StaticRes* res = FindRes(picture);
        // The search ends here even if the picture can't be found: later rows aren't tried.
        return res && Files::Get().FileExists(res->file()) ? picture : usual;
    }
    return usual;
}
