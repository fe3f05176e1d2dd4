// Starts the updater, and finds which bundles are installed.
#include "HotUpdate/ZRHotUpdater.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/RecordInterface.h"
#include "Core/Singleton.h"
#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRBundleUtils.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRKVStore.h"
#include "HotUpdate/ZRSystemUtils.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/scene/Scheduler.h"

namespace {

constexpr const char* kChannelKey = "ZRHotUpdater::current_channel";

RecordInterface& Digests() { return *RecordInterface::SharedRecordInterface(); }

// A bundle without a digest never counts as current; without the first test its empty sum would
// equal the empty default of a missing record.
bool HasCurrentDigest(const ZRBundle& bundle) {
    return !bundle.sum_md5.empty() &&
           Digests().GetString(ZRBundleUtils::GetBundleRecord(bundle.id), "") == bundle.sum_md5;
}

}  // namespace

ZRHotUpdater* ZRHotUpdater::SharedUpdater() { return Singleton<ZRHotUpdater>::Get(); }
void ZRHotUpdater::Purge() { Singleton<ZRHotUpdater>::Purge(); }

std::string ZRHotUpdater::GetPackBundlesManifestPath() {
    const std::string among_tables = Files::Get().Root() + "data/" + BUNDLE_MANIFEST_FILE;
    return Files::Get().FileExists(among_tables) ? among_tables : Files::Get().Root() + BUNDLE_MANIFEST_FILE;
}

std::string ZRHotUpdater::GetLocalPath() { return Files::Get().WritablePath() + "QNResources/"; }
std::string ZRHotUpdater::GetTmpPath() { return Files::Get().WritablePath() + "QNResources_tmp/"; }

// Moves from Created to Ready, which lets Check begin. Without a manifest it stops half-way: the
// state stays Initializing, so Check does nothing, and what earlier runs installed is deleted.
void ZRHotUpdater::Init() {
    if (state_ != State::Created) return;
    state_ = State::Initializing;
    const std::string manifest = GetPackBundlesManifestPath();
    is_enabled_ = Files::Get().FileExists(manifest);
    if (!is_enabled_) {
        Logger::Event(LogTag::kZRHotUpdater, "Init: Not found manifest.json, DISABLED!!!!!!!!!");
        return CleanCacheData();
    }
    Logger::Event(LogTag::kZRHotUpdater, "Init");
    AddSearchPath();
    if (!bundles_manifest_.Init(manifest))
        Logger::Event(LogTag::kZRHotUpdater, "Init: the manifest is refused");
    for (const auto& [id, bundle] : bundles_manifest_.bundles()) {
        if (HasCurrentDigest(bundle)) vouched_for_.insert(id);
        if (bundle.name == "asset_pack_extends") asset_pack_extends_bundle_id_ = id;
    }

    _current_channel = ZRKVStore::GetInstance()->GetValue(kChannelKey);
    if (HasCurrentChannel())
        Logger::Dev(LogTag::kZRHotUpdater, "Init _current_channel = %s", _current_channel.c_str());
    InitRemoteOrigin();
    // Set last: Check takes Ready as the sign that the manifest and `vouched_for_` are filled in.
    state_ = State::Ready;
}

void ZRHotUpdater::AddSearchPath() {
    // Each folder goes in front of those before it, so on a fresh list "data" is searched first
    // and the install folder itself last.
    for (const char* folder : {"", "ui", "ani", "data"})
        ZRFileSystem::AddSearchPath(GetLocalPath() + folder, true);
}

void ZRHotUpdater::Check() {
    State expected = State::Ready;
    // Only one caller can turn Ready into Checking; a second call, a call before Init or one on a
    // disabled updater ends here.
    if (!state_.compare_exchange_strong(expected, State::Checking)) return;
    ZRFileSystem::mkdir(GetLocalPath());
    ZRFileSystem::mkdir(GetTmpPath());
    CheckInstalledBundles();
    Logger::Event(LogTag::kZRHotUpdater, "Check: CheckPackAndLoc elapse = %.4f",
                  ZRSystemUtils::RunFuncWithCalcElapse([this] { CheckPack(); }));
    // Set last, since bundles_manifest() gives out the manifest from this moment and the main
    // thread must not read it while bundles are being replaced.
    state_ = State::Checked;
}

// Puts the install's own record in place of the manifest's entry for bundles whose digest was
// current. It has to run before CheckPack, which walks the same entries.
void ZRHotUpdater::CheckInstalledBundles() {
    for (int id : vouched_for_) {
        const std::optional<ZRBundle> record = BundleInstall::ReadRecord(id, GetLocalPath());
        if (!record) continue;
        bundles_manifest_.ReplaceBundle(*record);
        // An archive is left if the game was killed in the install's last moment.
        ZRFileSystem::rm(ZRBundleUtils::GetTmpZipPath(GetTmpPath(), id));
    }
}

// A bundle needs both signs of an install: the digest that was current in Init and the JSON file
// on disk. If the digest is there but the file was deleted, it is downloaded again. Retained
// bundles get no downloader.
void ZRHotUpdater::CheckPack() {
    for (const auto& [id, bundle] : bundles_manifest_.bundles())
        if (!bundle.isRetain && !(vouched_for_.contains(id) && ExistBundleJsonFile(id)))
            AppendBundleDownload(bundle);
    if (bundle_downloaders_.empty())
        Logger::Event("ZRHotUpdater-Downloaders", "CheckLocAndTmp: Nothing needs to be updated.");
}

bool ZRHotUpdater::HasBundle(int id) const { return bundles_manifest() && bundles_manifest_.bundle(id); }

bool ZRHotUpdater::ExistBundleJsonFile(int id) const {
    return !is_enabled_ || Files::Get().FileExists(ZRBundleUtils::GetLocBundlePath(GetLocalPath(), id));
}

bool ZRHotUpdater::ExistBundle(int id, bool skip_digest_check) const {
    // A bundle that the manifest doesn't list, which before the end of Check means every bundle,
    // has no digest to compare, so its file alone decides.
    if (!HasBundle(id)) return ExistBundleJsonFile(id);
    const ZRBundle& bundle = *bundles_manifest_.bundle(id);
    return bundle.isRetain || (ExistBundleJsonFile(id) && (skip_digest_check || HasCurrentDigest(bundle)));
}

void ZRHotUpdater::ClearRecords() {
    // Before Check has ended there is no manifest to walk, so the digests stay and just the
    // temporary folder goes.
    if (bundles_manifest()) {
        const Settings::Batch batch;
        for (const auto& [id, bundle] : bundles_manifest_.bundles())
            Digests().DeleteValueForKey(ZRBundleUtils::GetBundleRecord(id));
    }
    ZRFileSystem::rm(GetTmpPath());
}

void ZRHotUpdater::CleanCacheData() {
    ZRFileSystem::rm(GetLocalPath());
    ZRFileSystem::rm(GetTmpPath());
}

void ZRHotUpdater::SetCurrentChannel(const std::string& channel) {
    _current_channel = channel;
    ZRKVStore::GetInstance()->SetValue(kChannelKey, channel, true);
}

void ZRHotUpdater::Fetch(std::function<void(bool)> callback) {
    if (!is_enabled_) return;
    // Empty callbacks are kept out, since RunFetchSuccessCallbacks calls each entry without
    // testing it.
    if (callback) fetch_success_callbacks_.push_back(std::move(callback));
    if (state_ == State::Checked) return;
    RunOnMainThread([self = Weak(this)] {
        if (self)
            ZREventDispatcher::DispatchEvent(ZREventDispatcher::BUNDLE_DOWNLOAD_BUNDLES_MANIFEST_SUCCESS,
                                             self.get());
    });
}

void ZRHotUpdater::RunFetchSuccessCallbacks(bool ok) {
    // The list is emptied before the first call, so each callback runs once, and one that calls
    // Fetch again adds to the new list, not to the one being walked.
    for (const auto& callback : std::exchange(fetch_success_callbacks_, {})) callback(ok);
}
