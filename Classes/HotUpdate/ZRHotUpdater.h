// Which bundles the package's manifest lists, which of them are installed, where the others come from, and
// in which order. Without a manifest it is disabled, and all content counts as present.
//
// Main thread, other than Check. Until that has ended there is no manifest and no downloader to be had.
#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Core/ZREventDispatcher.h"
#include "HotUpdate/ZRBundleDownloader.h"
#include "HotUpdate/ZRBundlesManifest.h"

class ConfigBundle;

class ZRHotUpdater : public Object {
public:
    enum class State {
        Created,
        Initializing,
        Ready,
        Checking,
        Checked
    };  // a disabled one stays Initializing
    static constexpr const char* BUNDLE_MANIFEST_FILE = "manifest.json";

    static ZRHotUpdater* SharedUpdater();
    static void Purge();  // not while Check runs

    // --- Start. Each runs once.
    void Init();
    void Check();  // on a worker: finds what is installed and makes a downloader for everything else
    bool is_enabled() const { return is_enabled_; }
    State state() const { return state_; }
    const ZRBundlesManifest* bundles_manifest() const {
        return state_ == State::Checked ? &bundles_manifest_ : nullptr;
    }

    // --- What is there
    bool HasBundle(int id) const;  // the manifest lists it
    bool ExistBundle(int id, bool skip_digest_check) const;
    bool ExistBundleJsonFile(int id) const;
    int asset_pack_extends_bundle_id() const { return asset_pack_extends_bundle_id_; }  // 0: none
    void ClearRecords();    // nothing counts as installed any more
    void CleanCacheData();  // both folders go

    static std::string GetPackBundlesManifestPath();
    static std::string GetLocalPath();  // searched before the package
    static std::string GetTmpPath();
    static std::string GetLocalBundlesManifestPath() { return GetLocalPath() + BUNDLE_MANIFEST_FILE; }
    static std::string GetTmpBundlesManifestPath() { return GetTmpPath() + BUNDLE_MANIFEST_FILE; }

    // There is no manifest but the package's, so nothing is fetched and the callback only waits.
    void Fetch(std::function<void(bool ok)> callback);
    void RunFetchSuccessCallbacks(bool ok);

    // --- Channels. The package's stands in for one that was never set.
    const std::string& GetPackChannel() const { return bundles_manifest_.channel; }
    bool HasCurrentChannel() const { return !_current_channel.empty(); }
    const std::string& GetCurrentChannel() const {
        return HasCurrentChannel() ? _current_channel : GetPackChannel();
    }
    void SetCurrentChannel(const std::string& channel);  // kept for later runs
    const std::string& GetRemoteRootName() const {
        return remote_root_name_.empty() ? GetPackChannel() : remote_root_name_;
    }
    void SetRemoteRootName(const std::string& name) { remote_root_name_ = name; }
    bool IsInnerDev() const { return GetCurrentChannel().find("dev-") != std::string::npos; }
    const ConfigBundle* GetCurrentConfigBundle() const;

    // --- The server in use
    void DetectRemoteOrigin();   // the day's first launch looks for the fastest
    void ReleasePendingPings();  // BUNDLE_PING waits for this
    void ChangeRemoteUrl();      // the next one
    void ForceChangeRemoteUrl();
    void ResetRemoteRootUrl();  // once: takes up a channel that was set since the start
    int remote_url_index() const { return remote_url_index_; }
    int remote_url_change_count() const { return remote_url_change_count_; }
    std::string get_cdn_name(int index) const;
    int download_retry_count() const;
    static int get_connect_timeout(int attempt);  // seconds
    static int get_response_timeout(int attempt);

    // Addresses on it; `with_ts` gets past caches. The roots are empty when no row names a server.
    std::string GetRemoteUrl();
    std::string GetRemoteRootUrl();
    std::string GetRemoteBundleUrl(int) { return GetRemoteRootUrl(); }
    std::string GetRemoteBundleZipUrl(int id, const std::string& sum_md5, bool with_ts);
    std::string GetRemoteBundleZipUrl(int id, bool with_ts);
    std::string GetRemoteBundlesManifestUrl(bool with_ts);
    static std::string GetRemoteBundleFileUrl(const std::string& base, const std::string& file, bool with_ts);

    // --- Downloads. A bundle waits while a more urgent one is downloading.
    ZRBundleDownloader* GetBundleDownloader(int id) const;
    std::vector<ZRBundleDownloader*> GetBundleDownloaders() const;  // by id
    void StartDownload(ZRBundleDownloader* downloader);             // for the downloaders
    void ContinueDownload();                                        // after each end, good or bad
    void CheckSilentBundlesAutoDownload();
    void ShiftAllPendingBundles();  // on a worker; then BUNDLE_SHIFT_ALL_PENDING_BUNDLES_DONE
    int GetSilentBundlesPendingBytes() const;
    bool IsAnyDownloaderDone() const;
    bool CheckAllBundlesInstalled() const;
    float GetDoneBundlesPercentage() const;  // from 0 to 1
    static void StopDownloads();             // those of the pool, without callbacks

private:
    void AddSearchPath();
    void CheckInstalledBundles();
    void CheckPack();
    void AppendBundleDownload(const ZRBundle& bundle);
    void InitRemoteOrigin();
    const ConfigBundle* GetPackConfigBundle() const;
    void Ping(int index, const std::string& remote);
    void ReportPing(const ZREventDispatcher::InternalPingParam& ping);

    bool is_enabled_ = false;
    std::atomic<State> state_ = State::Created;
    std::string _current_channel, remote_root_name_;
    std::vector<std::function<void(bool)>> fetch_success_callbacks_;
    ZRBundlesManifest bundles_manifest_;
    std::set<int> vouched_for_;  // by their stored digests, at the start: Check can't read the settings
    int asset_pack_extends_bundle_id_ = 0;

    int remote_url_count_ = 0, remote_url_index_ = 0, remote_url_change_count_ = 0;
    bool is_origin_detected_ = false, is_remote_url_reset_ = false;
    int best_ping_millisec_ = 0;
    std::string cache_remote_url_, remote_root_url_;
    bool is_ping_dispatch_ready_ = false;
    std::vector<ZREventDispatcher::InternalPingParam> pending_pings_;

    std::map<int, Ref<ZRBundleDownloader>> bundle_downloaders_;
    std::vector<ZRBundleDownloader*> waiting_downloaders_;  // the most urgent first, then by arrival
};
