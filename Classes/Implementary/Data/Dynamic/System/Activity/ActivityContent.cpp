#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"

#include "Core/Logger.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "engine/base/Log.h"

namespace ActivityContent {

namespace {

const char kTag[] = "ActivityInfo";
constexpr int kFirstChapterSubType = 999;  // below it a party's "SubType" is a map

bool UsesBundles() { return ZRHotUpdaterController::SharedController()->IsEnabled(); }

int CityOf(const ActivityInfo& party) {
    const int sub_type = party.static_activity()->sub_type();
    const ChapterInfo* chapter = sub_type >= kFirstChapterSubType
                                     ? PlayerLists::GetChapterList()->chapter(sub_type)
                                     : party.GetSinglePartyChapter();
    if (!chapter) return 0;
    const int kitchen =
        chapter->IsMainLineChapter() ? chapter->id() : chapter->static_chapter()->chapter_id();
    return kitchen > 0 ? PlayerLists::GetMapList()->GetMapIdByChapterId(kitchen) : 0;
}

}  // namespace

bool HasChapter(const ChapterInfo& chapter, bool check_bundle, bool quiet) {
    const int view = chapter.static_chapter()->view_id();
    if (view == 0) return false;
    const bool has_layout = ContentLayoutExists(kTag, "CheckActivityCsbFile", "chapter", chapter.id(), view);
    if (UsesBundles()) NOT_BUILT("downloadable contents: CheckChapterBundle, loudly without the layout");
    return has_layout;
}

void Fetch(const ActivityInfo& party, Source source) {
    if (UsesBundles()) return;  // checking the party's chapters has asked for their bundles
    const int id = party.GetActivityID();
    Logger::Dev(kTag, "fetching the content of event %d", id);
    const bool store_has_it = RuntimeManagers::SharedPlayAssetManager()->CheckPlayAssestDelivery(
        PlayAssetPackType_Activity, id, source == Source::AnyStoreAsks);
    if (store_has_it || source == Source::OnlyStore) return;
    RuntimeManagers::SharedHotContentManager()->CheckActivityHotContent(
        id, [id](bool success) { HotContentManager::CollectActivityDownloadHandle(id, success, false); }, {},
        false);
}

void FetchWithItsCity(const ActivityInfo& party) {
    if (CityOf(party) > 0) NOT_BUILT("downloadable contents: CheckMapBundle or CheckPlayAssestDelivery");
    Fetch(party);
}

void FetchForPhoto(const ChapterInfo& chapter) {
    const ActivityInfo* party = chapter.GetChapterPhotoParty();
    if (!party) return;
    if (UsesBundles()) NOT_BUILT("downloadable contents: CheckActivityBundle");
    Fetch(*party);
}

}  // namespace ActivityContent
