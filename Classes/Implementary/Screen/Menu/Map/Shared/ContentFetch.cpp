/*
 * Decides, for each way into a chapter or a city, whether the player may enter now or which
 * service must fetch the content. Each check looks for installed content first, then takes the
 * bundle route if bundles are enabled, and otherwise turns to asset packs or hot content. A check
 * that finds content missing returns false even when it has just started a download, so the caller
 * has to ask again later. The StartDownload functions skip the check and only choose between a
 * bundle and a hot content pack.
 */
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/HotUpdate/Downloads.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"

namespace {

using enum Downloads::EPlace;

ContentServices& Services() { return ContentServices::Get(); }

// True if the pack is already being fetched; the player has then been told to wait, and the caller
// must not request it a second time.
bool SayIfUnderWay(ContentPack pack) {
    if (const auto progress = Services().FindPack(pack); !progress || !progress->busy) return false;
    Downloads::TellToWait();
    return true;
}

void AskForCityPack(const MapInfo& city, int place) {
    const ContentPack pack{ContentPack::kCity, city.id()};
    if (SayIfUnderWay(pack)) return;
    Services().FetchPack(pack, true, true, {});
    User().ResourceDownloadMenuPop(Runtime().select_chapter_id_, place, 0);
}

}  // namespace

// Quietly starts the download with no message or menu. Asking opens the download menu, with
// bundles only if the fetch was accepted, and with hot content only if the pack isn't already
// under way.
bool HaveChapterOrFetch(const ChapterInfo& chapter, Fetch how) {
    if (Services().IsPresent(chapter)) return true;
    if (how == Fetch::Quietly) {
        StartDownloadChapter(&chapter, false);
    } else if (Services().HasBundles()) {
        // The bundle belongs to the whole city, so the request and its menu use the city's id
        // instead of the chapter's.
        if (Services().FetchBundle(chapter.GetChapterMapId(), true))
            User().ResourceDownloadMenuPop(chapter.GetChapterMapId(), kAskedOnMap, 0);
    } else if (!SayIfUnderWay({ContentPack::kChapter, chapter.id()})) {
        Services().FetchPack({ContentPack::kChapter, chapter.id()}, true, true, [](bool arrived) {
            // Looks the map up on arrival instead of capturing it: by then the player may have
            // left, and there may be no map view to refresh.
            if (GameMapView* map = arrived ? Views().GetCurMapView() : nullptr) map->RefreshChapters();
        });
        User().ResourceDownloadMenuPop(chapter.id(), kAskedOnMap, 0);
    }
    return false;
}

bool OpenOrFetchChapter(const ChapterInfo& chapter, ChapterPlace place, Fetch how) {
    if (!HaveChapterOrFetch(chapter, how)) return false;
    if (GameChapterView* view = Views().GetGameChapterView())
        view->EnterChapterInfo(chapter.id(), place.tab, place.focus);
    return true;
}

// The two doors differ in their test, their asset pack type and the place given to the menu.
// Through the picker, a city that isn't open gets no hot content request.
bool HaveCityOrFetch(const MapInfo& city, CityDoor door) {
    const bool by_bus = door == CityDoor::Bus;
    const int place = by_bus ? kAskedOnMap : kAskedInPicker;
    if (Services().HasBundles()) {
        // The bus needs the city's files to be present, while the picker is content with an
        // installed bundle.
        if (by_bus ? Services().IsPresent(city) : Services().IsBundleInstalled(city.id())) return true;
        if (!Services().FetchBundle(city.id(), true)) return false;
        // A bundle already being worked on gets the loading menu; otherwise the download menu
        // opens. By bus, that menu is given the city on show, if there is one, not the
        // destination.
        if (Services().IsBundleBusy(city.id()))
            User().ResourceLoadingMenuPop();
        else
            User().ResourceDownloadMenuPop(by_bus && CityShown() ? CityShown()->id() : city.id(), place, 0);
        return false;
    }
    if (Services().IsPresent(city)) return true;
    // If the store takes on the pack, hot content must not be asked for the same city as well.
    if (Services().FetchAssetPack(by_bus ? PlayAssetPackType_Map : PlayAssetPackType_MapSelect, city.id()))
        return false;
    if (Services().HasHotContent() && (by_bus || city.is_open)) AskForCityPack(city, place);
    return false;
}

// A chapter whose city isn't in the list counts as available, since there is nothing to fetch for
// it. The bundle request passes the chapter's own id, unlike the others here, which pass a city's.
bool HaveEndlessChapterOrFetch(const ChapterInfo& chapter) {
    const MapInfo* city = PlayerLists::GetMapList()->map(chapter.GetChapterMapId());
    if (!city || Services().IsPresent(*city)) return true;
    if (Services().HasBundles()) return Services().HaveBundleOrFetch(chapter.id(), true);
    return HaveCityOrFetch(*city, CityDoor::Bus);
}

void TravelTo(const MapInfo& city) {
    // Must come first: the layout id asked for on the next line depends on which map is current.
    PlayerLists::GetMapList()->GoMap(city.id());
    ViewManager::SharedViewManager()->ResetLayoutLoadSec(Screens().GetCurMapLayoutId());
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap);
}

void FetchComingCities(bool before_first_level) {
    constexpr int kSecondCity = 2, kLevelForSecondCity = 8;
    const MapInfo* city = PlayerLists::GetMapList()->GetCurMap();
    const MapInfo* next = city ? city->GetNextMap() : nullptr;
    if (Services().HasBundles()) {
        StartDownloadMap(city, false);
        if (next && city->IsNextMapNear()) StartDownloadMap(next, false);
    } else if (next) {
        // Holds back the second city's pack for beginners: before the first level, a player at
        // level 5 doesn't get it, one at level 8 does. Its first chapter is fetched either way.
        if (!before_first_level || next->id() != kSecondCity || Player().level() >= kLevelForSecondCity)
            RuntimeManagers::SharedHotContentManager()->CheckMapHotContent(next->id(), {}, {}, false);
        StartDownloadChapter(next->GetChapter(0), false);
    }
}

// Ignores null, so callers can pass the result of a lookup unchecked.
void StartDownloadChapter(const ChapterInfo* chapter, bool with_message) {
    if (!chapter) return;
    if (Services().HasBundles())
        Services().FetchBundle(chapter->GetChapterMapId(), with_message);
    else
        Services().FetchPack({ContentPack::kChapter, chapter->id()}, false, with_message, {});
}

void StartDownloadMap(const MapInfo* city, bool with_message) {
    if (!city) return;
    if (Services().HasBundles())
        Services().FetchBundle(city->id(), with_message);
    else
        Services().FetchPack({ContentPack::kCity, city->id()}, false, with_message, {});
}
