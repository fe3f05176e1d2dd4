// Checks whether the content of a city, a chapter or a party is installed, and fetches content ahead.
#include <algorithm>

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/GameObject/HotUpdate/Downloads.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

constexpr int kFirstCity = 1;

const char* Word(bool flag) { return flag ? "true" : "false"; }

// A layout "ui/game_content_13.json" is a kitchen of city 3: each city has four numbers. -1 for other names.
int CityOfLayout(const std::string& path) {
    constexpr std::string_view kPrefix = "ui/game_content_";
    constexpr int kNumbersOfACity = 4;
    const size_t dot = path.rfind('.');
    if (!path.starts_with(kPrefix) || dot == path.npos) return -1;
    const int number = Utils::ToInt(path.substr(kPrefix.size(), dot - kPrefix.size()));
    return number < 1 ? -1 : number / kNumbersOfACity;
}

}  // namespace

bool ZRHotUpdaterController::HasMap(int map) const {
    const int bundle = IsEnabled() ? GetBundleIdWithChapterId(map) : -1;
    return bundle >= 1 && Updater().HasBundle(bundle);
}

bool ZRHotUpdaterController::FetchMap(int map, bool with_message) {
    if (Platform().IsInternetConnected()) {
        HandleDownloaderStartDownloadWithChapterId(map, {}, true, with_message);
        return true;
    }
    Logger::Dev(kTag, "CheckBundleDelivery no Network return false");
    if (with_message) {
        Downloads::Tell(TextId::kNoConnection);
        User().ResourceDownloadError(Downloads::kOfflineError);
    }
    return false;
}

bool ZRHotUpdaterController::CheckMapBundle(int map, bool with_message) {
    Logger::Dev(kTag, "CheckBundleDelivery map_id = %d, is_show_msg = %s", map, Word(with_message));
    return IsEnabled() && FetchMap(map, with_message);
}

bool ZRHotUpdaterController::CheckMapBundleTest(int map, bool with_message) {
    Logger::Dev(kTag, "CheckBundleDeliveryTest map_id = %d, is_show_msg = %s", map, Word(with_message));
    if (!Updater().is_enabled()) return false;
    std::set<const ZRBundle*> bundles;
    CollectBundlesWithBundleId(GetBundleIdWithChapterId(map), bundles);
    const auto exists = [](const ZRBundle* bundle) { return Updater().ExistBundle(bundle->id, false); };
    return std::ranges::any_of(bundles, exists) || FetchMap(map, with_message);
}

bool ZRHotUpdaterController::CheckChapterBundle(int chapter, bool download, bool with_message) {
    const StaticChapter* row =
        IsEnabled() ? StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(chapter) : nullptr;
    if (!row) return true;
    int map = row->map_id() > 0 ? row->map_id() : chapter;
    if (GetBundleIdWithChapterId(map) < 1)
        map = CityOfLayout(ViewManager::SharedViewManager()->GetLayerFilePath(row->view_id()));
    if (GetBundleIdWithChapterId(map) < 1 || ExistChapter(map, false)) return true;
    if (download) CheckMapBundle(map, with_message);
    return false;
}

bool ZRHotUpdaterController::CheckActivityBundle(const ActivityInfo* party, bool download,
                                                 bool with_message) {
    if (!IsEnabled() || !party) return true;
    for (const ChapterInfo* chapter : party->GetPartyInfos())
        with_message &= CheckChapterBundle(chapter->id(), download, with_message);
    return true;
}

bool ZRHotUpdaterController::CheckExtendsInstalled(bool asks) {
    const int bundle = IsEnabled() ? Updater().asset_pack_extends_bundle_id() : 0;
    if (bundle <= 0) {
        Logger::Dev(kTag, "CheckExtendsInstalled %s",
                    IsEnabled() ? "no extends bundle" : "hot update is close");
        return false;
    }
    if (Updater().ExistBundle(bundle, false)) return true;
    if (asks)
        Downloads::Ask(Downloads::kAskForContent, [bundle] { StartDownload(bundle); });
    else
        StartDownload(bundle);
    return false;
}

void ZRHotUpdaterController::InitDownPack() {
    if (!IsEnabled()) return;
    Updater().ResetRemoteRootUrl();
    const MapList& maps = *PlayerLists::GetMapList();
    const MapInfo* progress = maps.GetCurProgressMap();
    const int current = Downloads::ProgressCity();
    const int last = std::min(current + (progress && progress->IsNextMapNear()), maps.MainMapSize());
    Logger::Dev(kTag, "InitDownPack map_size = %d, cur_map_id = %d", maps.MainMapSize(), current);
    if (current != kFirstCity || Player().level() >= Downloads::kLevelForSecondCity)
        for (int id = current; id <= last; ++id)
            if (const MapInfo* map = maps.map(id); map && !map->CheckMapCsbFileIsExist(true))
                CheckMapBundle(id, false);
    CheckRunningActivityPack();
    if (!ExistChapter(kFirstCity, false)) CheckMapBundle(kFirstCity, false);
    CheckExtendsInstalled(false);
}

void ZRHotUpdaterController::CheckRunningActivityPack() {
    if (!IsEnabled()) return;
    const std::vector<int> parties = Downloads::PartiesToFetch();
    Logger::Dev(kTag, "CheckRunningActivityPack size = %zu", parties.size());
    for (const int id : parties)
        if (ActivityInfo* party = Events().activity(id)) party->CheckActivityCsbFile(true, false);
}
