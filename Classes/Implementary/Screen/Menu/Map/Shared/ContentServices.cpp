#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"

#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/base/Log.h"

namespace {

ContentServices* stand_in = nullptr;

ZRHotUpdaterController& Bundles() { return *ZRHotUpdaterController::SharedController(); }

}  // namespace

ContentServices& ContentServices::Get() {
    static ContentServices own;
    return stand_in ? *stand_in : own;
}

void ContentServices::StandIn(ContentServices* services) { stand_in = services; }

bool ContentServices::IsPresent(const ChapterInfo& chapter) const { return chapter.CheckChapterCsbFile(); }
bool ContentServices::IsPresent(const MapInfo& city) const { return city.CheckMapCsbFileIsExist(true); }

void ContentServices::Prepare() {
    NOT_BUILT(
        "InitDownPack of ZRHotUpdaterController, or without bundles of PlayAssetManager and, under the "
        "controller's off switch, CheckMapBundleTest(2, false)");
}

bool ContentServices::HasBundles() const { return Bundles().IsEnabled(); }
bool ContentServices::IsBundleInstalled(int city) const { return Bundles().ExistChapter(city, false); }

bool ContentServices::HasBundleOf(int city) const {
    NOT_BUILT("ZRHotUpdaterController::HasMap(city)");
    return false;
}

bool ContentServices::IsBundleBusy(int city) const {
    NOT_BUILT("whether any of GetBundleDownloadersWithChapterId(city) downloads, checks, pends or installs");
    return false;
}

bool ContentServices::FetchBundle(int city, bool with_message) {
    NOT_BUILT("ZRHotUpdaterController::CheckMapBundle(city, with_message)");
    return false;
}

bool ContentServices::HaveBundleOrFetch(int chapter, bool with_message) {
    NOT_BUILT("ZRHotUpdaterController::CheckChapterBundle(chapter, true, with_message)");
    return !HasBundles();
}

bool ContentServices::FetchAssetPack(int pack_type, int city) {
    NOT_BUILT("PlayAssetManager::CheckPlayAssestDelivery(pack_type, city, true)");
    return false;
}

bool ContentServices::HasHotContent() const { return User().is_enable_hot_update_; }

std::optional<PackProgress> ContentServices::FindPack(ContentPack pack) const {
    NOT_BUILT("HotContentManager::GetMapHotContent and GetChapterHotContent");
    return {};
}

void ContentServices::FetchPack(ContentPack pack, bool asks_first, bool with_message,
                                std::function<void(bool)> done) {
    NOT_BUILT(
        "HotContentManager::Check{Map,Chapter}HotContent[WithMsg], then Collect{Map,Chapter}DownloadHandle");
}
