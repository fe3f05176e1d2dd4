// Finds, measures, fetches and installs bundles together with the bundles that they depend on.
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "HotUpdate/ZRStringUtils.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/QORNativeReachability.h"
#include "Services/ReachabilityController.h"

namespace {

constexpr EStringId kOverMobileData = 324001, kDownload = 30144, kCancel = 30001;

const ZRBundlesManifest* Manifest() { return ZRHotUpdater::SharedUpdater()->bundles_manifest(); }

const ZRBundle* FindBundle(int id) { return Manifest() ? Manifest()->bundle(id) : nullptr; }

template <class Test>
int FirstBundleThat(Test test) {
    if (const ZRBundlesManifest* manifest = Manifest())
        for (const auto& [id, bundle] : manifest->bundles())
            if (test(bundle)) return id;
    return kNoBundle;
}

}  // namespace

const ZRBundlesManifest* ZRHotUpdaterController::GetValidBundleManifest() const { return Manifest(); }

int ZRHotUpdaterController::GetBundleIdWithChapterId(int map) const {
    return FirstBundleThat(
        [&](const ZRBundle& bundle) { return Utils::ExistVectorElement(bundle.params.Chapters(), map); });
}

int ZRHotUpdaterController::GetBundleIdWithAreaId(int area) const {
    if (!IsEnabled()) return kNoBundle;
    return FirstBundleThat(
        [&](const ZRBundle& bundle) { return Utils::ExistVectorElement(bundle.params.Areas(), area); });
}

int ZRHotUpdaterController::GetBundleIdWithStaticResId(int res) const {
    const StaticRes* row = FindRes(res);
    return FirstBundleThat([&](const ZRBundle& bundle) { return row && bundle.bundle_file(row->file()); });
}

int ZRHotUpdaterController::GetChapterIdWithBundleId(int bundle_id) const {
    const ZRBundle* bundle = FindBundle(bundle_id);
    return bundle && !bundle->params.Chapters().empty() ? bundle->params.Chapters().front() : -1;
}

void ZRHotUpdaterController::CollectBundlesWithBundleId(int bundle_id,
                                                        std::set<const ZRBundle*>& bundles) const {
    const ZRBundle* bundle = FindBundle(bundle_id);
    if (!bundle || !bundles.insert(bundle).second) return;
    for (int needed : bundle->dependOn) CollectBundlesWithBundleId(needed, bundles);
}

void ZRHotUpdaterController::CollectDownloadsWithBundleId(int bundle_id, DownloaderSet& set) const {
    std::set<const ZRBundle*> bundles;
    CollectBundlesWithBundleId(bundle_id, bundles);
    for (ZRBundleDownloader* downloader : Updater().GetBundleDownloaders())
        if (bundles.contains(FindBundle(downloader->bundle().id)) &&
            !Utils::ExistVectorElement(set.downloaders, downloader))
            set.downloaders.push_back(downloader);
}

DownloaderSet ZRHotUpdaterController::GetBundleDownloaders(int bundle_id) const {
    DownloaderSet set;
    set.bundle_id = bundle_id;
    CollectDownloadsWithBundleId(bundle_id, set);
    return set;
}

DownloaderSet ZRHotUpdaterController::GetBundleDownloadersWithChapterId(int map) const {
    return GetBundleDownloaders(GetBundleIdWithChapterId(map));
}

bool ZRHotUpdaterController::ExistChapter(int map, bool skip_digest_check) const {
    return ExistWithDependencies(GetBundleIdWithChapterId(map), skip_digest_check);
}

bool ZRHotUpdaterController::ExistWithDependencies(int bundle_id, bool skip_digest_check) const {
    if (!IsEnabled()) return true;
    std::set<const ZRBundle*> bundles;
    CollectBundlesWithBundleId(bundle_id, bundles);
    return std::ranges::all_of(bundles, [&](const ZRBundle* bundle) {
        return Updater().ExistBundle(bundle->id, skip_digest_check);
    });
}

DownloaderSet ZRHotUpdaterController::ProgressOf(int bundle_id) const {
    return GetBundleDownloaders(IsEnabled() ? bundle_id : kNoBundle);
}

int ZRHotUpdaterController::GetCurrentDownloadedBytesWithChapterId(int map) const {
    return ProgressOf(GetBundleIdWithChapterId(map)).current_bytes();
}

int ZRHotUpdaterController::GetTotalDownloadedBytesWithChapterId(int map) const {
    return ProgressOf(GetBundleIdWithChapterId(map)).total_bytes();
}

float ZRHotUpdaterController::GetDownloadedPercentageWithChapterId(int map) const {
    return ProgressOf(GetBundleIdWithChapterId(map)).percentage();
}

int ZRHotUpdaterController::GetCurrentDownloadedBytesWithAreaId(int area) const {
    return ProgressOf(GetBundleIdWithAreaId(area)).current_bytes();
}

int ZRHotUpdaterController::GetTotalDownloadedBytesWithAreaId(int area) const {
    return ProgressOf(GetBundleIdWithAreaId(area)).total_bytes();
}

float ZRHotUpdaterController::GetDownloadedPercentageWithAreaId(int area) const {
    return ProgressOf(GetBundleIdWithAreaId(area)).percentage();
}

bool ZRHotUpdaterController::IsAnyDownloaderDone() const { return Updater().IsAnyDownloaderDone(); }
int ZRHotUpdaterController::GetSilentBundlesPendingBytes() const {
    return Updater().GetSilentBundlesPendingBytes();
}

void ZRHotUpdaterController::HandleDownloaderStartDownload(int bundle_id, Callback requested, bool auto_shift,
                                                           bool show_status) {
    Logger::Dev(kTag, "HandleDownloaderStartDownload bundleId = %d", bundle_id);
    if (bundle_id == kNoBundle) return;
    const DownloaderSet set = GetBundleDownloaders(bundle_id);
    const bool is_only_to_install = set.is_any_pending() && set.is_all_downloaded();
    if (set.is_any_pending()) HandleDownloaderStartShift(bundle_id, {});
    if (!is_only_to_install && !set.is_all_done()) {
        set.set_is_auto_shift(auto_shift);
        set.ForceSetCheckDone();
        if (show_status)
            ShowDownloadStatus(set, {});
        else
            set.StartDownload();
    }
    Run(requested);
}

void ZRHotUpdaterController::HandleDownloaderStartDownloadWithChapterId(int map, Callback requested,
                                                                        bool auto_shift, bool show_status) {
    HandleDownloaderStartDownload(GetBundleIdWithChapterId(map), std::move(requested), auto_shift,
                                  show_status);
}

void ZRHotUpdaterController::HandleDownloaderStartShift(int bundle_id, Callback done) {
    Logger::Dev(kTag, "HandleDownloaderStartShift bundleId = %d", bundle_id);
    if (const DownloaderSet set = GetBundleDownloaders(bundle_id); set.is_valid())
        set.ShiftOnWorker(std::move(done));
}

void ZRHotUpdaterController::AskDownloaderStartDownloadWithChapterId(int map, Callback requested,
                                                                     bool auto_shift, bool show_status,
                                                                     bool status_on_wifi) {
    const auto start = [=, this] {
        HandleDownloaderStartDownloadWithChapterId(map, requested, auto_shift, show_status);
    };
    const bool is_on_wifi = QORNativeReachability::IsReachableViaWiFi();
    if (is_on_wifi && !status_on_wifi) return start();

    const MapInfo* city = PlayerLists::GetMapList()->map(map);
    if (!city || !GetBundleDownloadersWithChapterId(map).is_valid()) return;
    if (is_on_wifi) return ShowDownloadStatusWithChapterId(map, requested);
    if (GetCurrentDownloadedBytesWithChapterId(map) > 0) return start();
    if (!QORNativeReachability::IsReachableViaWWAN())
        return ReachabilityController::SharedController()->PopBadNetwork();

    std::string question = Texts().str_line_feed(kOverMobileData);
    ZRStringUtils::ReplaceAllDistinct(question, "#1", city->GetMapName());
    ZRStringUtils::ReplaceAllDistinct(
        question, "#2", ZRStringUtils::FormatBytesWithMB(GetTotalDownloadedBytesWithChapterId(map)) + " MB");
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN(question, {.yes = start, .yes_caption = kDownload, .no_caption = kCancel});
}

// `bundle` may be one that a city's own bundle depends on, and the cities may not be loaded yet.
void ZRHotUpdaterController::OnInstallDone(const ZRBundle& bundle) {
    const ZRBundlesManifest* manifest = Manifest();
    const MapList* maps = PlayerLists::GetMapList();
    if (!manifest || !maps) return;
    std::set<const ZRBundle*> parents;
    manifest->CollectParents(bundle.id, parents, false);
    std::set<int> cities;
    for (const ZRBundle* parent : parents)
        for (int id : parent->params.Chapters()) cities.insert(id);

    for (int id : cities) {
        MapInfo* city = maps->map(id);
        if (!city) continue;
        city->bundle_installed = ExistChapter(id, false);
        if (city->bundle_installed)
            ZREventDispatcher::DispatchEvent(ZREventDispatcher::BUNDLE_CHAPTER_COMPLETE, city);
    }
}
