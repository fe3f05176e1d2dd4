/*
 * Gets the content of a party onto the device by one of two routes. While the bundle updater is
 * enabled, it is the one asked; otherwise the store is asked for an asset pack, and when it
 * answers no, a whole party can still come through the hot-content manager, whose callback records
 * the result. Cities and photo parties stop at the store. The route is looked up anew on each
 * call, and no state is kept here between calls.
 */
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"

namespace ActivityContent {

namespace {

constexpr int kFirstChapterSubType = 999;  // from here on, a party's "SubType" is a chapter; below, a map

ZRHotUpdaterController& Bundles() { return *ZRHotUpdaterController::SharedController(); }
bool UsesBundles() { return Bundles().IsEnabled(); }

bool AskStore(PlayAssetPackType type, int id, bool asks) {
    return RuntimeManagers::SharedPlayAssetManager()->CheckPlayAssestDelivery(type, id, asks);
}

// A sub type of 999 is looked up as a chapter id, while 998 leaves the choice to
// GetSinglePartyChapter(). The result is 0 if there is no chapter or no kitchen, and
// FetchWithItsCity() then skips the city.
int CityOf(const ActivityInfo& party) {
    const int sub_type = party.static_activity()->sub_type();
    const ChapterInfo* chapter = sub_type >= kFirstChapterSubType
                                     ? PlayerLists::GetChapterList()->chapter(sub_type)
                                     : party.GetSinglePartyChapter();
    if (!chapter) return 0;
    // A chapter off the main line borrows the kitchen of its main chapter, so the map is looked up
    // by that id and not by its own.
    const int kitchen =
        chapter->IsMainLineChapter() ? chapter->id() : chapter->static_chapter()->main_chapter_id();
    return kitchen > 0 ? PlayerLists::GetMapList()->GetMapIdByChapterId(kitchen) : 0;
}

}  // namespace

bool HasChapter(const ChapterInfo& chapter, bool download, bool with_message) {
    const int view = chapter.static_chapter()->view_id();
    if (view == 0) return false;
    if (ContentLayoutExists(LogTag::kActivityInfo, "CheckActivityCsbFile", "chapter", chapter.id(), view))
        return Bundles().CheckChapterBundle(chapter.id(), download, with_message);
    // Without the layout the bundle is requested silently, whatever the caller passed for
    // `download` and `with_message`. Its answer is dropped, so this call reports false.
    Bundles().CheckChapterBundle(chapter.id(), true, false);
    return false;
}

void Fetch(const ActivityInfo& party, Source source) {
    if (UsesBundles()) return;  // CheckActivityCsbFile() has already asked for the bundles
    const int id = party.GetActivityID();
    Logger::Dev(LogTag::kActivityInfo, "fetching the content of event %d", id);
    const bool store_has_it = AskStore(PlayAssetPackType_Activity, id, source == Source::AnyStoreAsks);
    if (store_has_it || source == Source::OnlyStore) return;
    // The callback captures the id and not the party, so it doesn't depend on the party still
    // existing when it runs.
    RuntimeManagers::SharedHotContentManager()->CheckActivityHotContent(
        id, [id](bool success) { HotContentManager::CollectActivityDownloadHandle(id, success, false); }, {},
        false);
}

void AskFor(const ActivityInfo& party) {
    const int id = party.GetActivityID();
    if (UsesBundles() || AskStore(PlayAssetPackType_Activity, id, true)) return;
    RuntimeManagers::SharedHotContentManager()->CheckActivityHotContentWithMsg(
        id, [id](bool success) { HotContentManager::CollectActivityDownloadHandle(id, success, true); }, {},
        true);
}

void FetchCity(int city, bool asks) {
    if (UsesBundles())
        Bundles().CheckMapBundle(city, asks);
    else
        AskStore(PlayAssetPackType_Map, city, asks);
}

void FetchWithItsCity(const ActivityInfo& party) {
    // With bundles, FetchCity() still checks the map's bundle, although Fetch() then returns at
    // once.
    if (const int city = CityOf(party); city > 0) FetchCity(city, false);
    Fetch(party);
}

// The result only tells that a party was found. The answers of both checks are dropped, so true
// doesn't mean that its content is there.
bool FetchForPhoto(const ChapterInfo& chapter, bool asks) {
    const ActivityInfo* party = chapter.GetChapterPhotoParty();
    if (!party) return false;
    if (UsesBundles())
        Bundles().CheckActivityBundle(party, true, asks);
    else
        AskStore(PlayAssetPackType_Activity, party->GetActivityID(), asks);
    return true;
}

}  // namespace ActivityContent
