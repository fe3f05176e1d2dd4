/*
 * Forwards the maps' questions and requests to the bundle controller, the asset pack manager and
 * the hot content manager. Callers reach it through Get(), which returns the replacement set by
 * StandIn or else the game's own instance. HasBundles is the switch that callers consult before
 * choosing a route. Hot content packs are addressed by kind and id, which are translated here into
 * the manager's keys and calls.
 */
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"

#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "engine/base/Log.h"

namespace {

// Not owned: whoever sets it must keep it alive until StandIn(nullptr) is called.
ContentServices* stand_in = nullptr;

ZRHotUpdaterController& Bundles() { return *ZRHotUpdaterController::SharedController(); }

}  // namespace

ContentServices& ContentServices::Get() {
    // Created on the first call and kept to the end of the program, so references to it stay
    // valid.
    static ContentServices own;
    return stand_in ? *stand_in : own;
}

void ContentServices::StandIn(ContentServices* services) { stand_in = services; }

bool ContentServices::IsPresent(const ChapterInfo& chapter) const { return chapter.CheckChapterCsbFile(); }
bool ContentServices::IsPresent(const MapInfo& city) const { return city.CheckMapCsbFileIsExist(true); }

// With bundles enabled, only they are prepared and the asset packs are left alone.
void ContentServices::Prepare() {
    constexpr int kSecondCity = 2;
    if (HasBundles()) return Bundles().InitDownPack();
    RuntimeManagers::SharedPlayAssetManager()->InitDownPack();
    if (Bundles().is_closed_) Bundles().CheckMapBundleTest(kSecondCity, false);
}

bool ContentServices::HasBundles() const { return Bundles().IsEnabled(); }
bool ContentServices::IsBundleInstalled(int city) const { return Bundles().ExistChapter(city, false); }

bool ContentServices::HasBundleOf(int city) const { return Bundles().HasMap(city); }

// Checking, waiting and moving files into place count as busy too, not just the download itself.
bool ContentServices::IsBundleBusy(int city) const {
    const DownloaderSet set = Bundles().GetBundleDownloadersWithChapterId(city);
    return set.is_any_checking() || set.is_any_downloading() || set.is_any_pending() || set.is_any_shifting();
}

bool ContentServices::FetchBundle(int city, bool with_message) {
    return Bundles().CheckMapBundle(city, with_message);
}

// Takes a chapter's id, whereas the other bundle methods take a city's.
bool ContentServices::HaveBundleOrFetch(int chapter, bool with_message) {
    return Bundles().CheckChapterBundle(chapter, true, with_message);
}

bool ContentServices::FetchAssetPack(int pack_type, int city) {
    return RuntimeManagers::SharedPlayAssetManager()->CheckPlayAssestDelivery(
        static_cast<PlayAssetPackType>(pack_type), city, true);
}

bool ContentServices::HasHotContent() const { return HotContentManager::IsOn(); }

std::optional<PackProgress> ContentServices::FindPack(ContentPack pack) const {
    const HotContentManager& hot = *RuntimeManagers::SharedHotContentManager();
    const GameHotContent* content =
        hot.GetGameHotContent(pack.kind == ContentPack::kCity ? hot.GetMapHotContentKey(pack.id)
                                                              : hot.GetChapterHotContentKey(pack.id));
    // Empty also when hot content is switched off, even if the manager still has an entry for the
    // pack.
    if (!content || !HasHotContent()) return {};
    return content->Shown();
}

void ContentServices::FetchPack(ContentPack pack, bool asks_first, bool with_message,
                                std::function<void(bool)> done) {
    HotContentManager& hot = *RuntimeManagers::SharedHotContentManager();
    const bool is_city = pack.kind == ContentPack::kCity;
    // Captures by value, as the fetch can end long after this call has returned. `done` runs
    // before the result is collected, and may be empty.
    const auto ended = [=](bool success) {
        if (done) done(success);
        if (is_city)
            HotContentManager::CollectMapDownloadHandle(pack.id, success, with_message);
        else
            HotContentManager::CollectChapterDownloadHandle(pack.id, success, with_message);
    };
    // City or chapter, asking or not, gives four manager calls. All of them get the same `ended`,
    // so the result is reported whichever is chosen.
    if (is_city && asks_first)
        hot.CheckMapHotContentWithMsg(pack.id, ended, {}, with_message);
    else if (is_city)
        hot.CheckMapHotContent(pack.id, ended, {}, with_message);
    else if (asks_first)
        hot.CheckChapterHotContentWithMsg(pack.id, ended, {}, with_message);
    else
        hot.CheckChapterHotContent(pack.id, ended, {}, with_message);
}
