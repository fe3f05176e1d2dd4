// Knows which bundles the package's manifest lists and which of them are installed, and chooses from where
// and in which order the others are downloaded. Without a manifest the updater is disabled, and all content
// counts as present.
//
// Main thread only, except Check. Until Check has ended there are no manifest and no downloaders.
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
    // A disabled updater stays Initializing.
    enum class State { Created, Initializing, Ready, Checking, Checked };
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
    void CleanCacheData();  // deletes the install folder and the temporary one

    static std::string GetPackBundlesManifestPath();
    static std::string GetLocalPath();  // searched before the package
    static std::string GetTmpPath();
    static std::string GetLocalBundlesManifestPath() { return GetLocalPath() + BUNDLE_MANIFEST_FILE; }
    static std::string GetTmpBundlesManifestPath() { return GetTmpPath() + BUNDLE_MANIFEST_FILE; }

    // Fetches nothing: the package's manifest is the only one. `callback` waits for RunFetchSuccessCallbacks.
    void Fetch(std::function<void(bool ok)> callback);
    void RunFetchSuccessCallbacks(bool ok);

    // --- Channels. The package's channel counts until another is set.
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
    void DetectRemoteOrigin();   // the day's first launch looks for the fastest server
    void ReleasePendingPings();  // no BUNDLE_PING is sent before this
    void ChangeRemoteUrl();      // moves on to the next server
    void ForceChangeRemoteUrl();
    void ResetRemoteRootUrl();  // works once: GetRemoteUrl then uses the current channel's servers
    int remote_url_index() const { return remote_url_index_; }
    int remote_url_change_count() const { return remote_url_change_count_; }
    std::string get_cdn_name(int index) const;
    int download_retry_count() const;
    static int get_connect_timeout(int attempt);  // seconds
    static int get_response_timeout(int attempt);

    // Addresses on the server in use; `with_ts` gets past caches. GetRemoteUrl and GetRemoteRootUrl are empty
    // if the channel has no server.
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
    void StartDownload(ZRBundleDownloader* downloader);             // called by the downloaders
    void ContinueDownload();  // called when a download has ended or failed
    void CheckSilentBundlesAutoDownload();
    void ShiftAllPendingBundles();  // on a worker; then sends BUNDLE_SHIFT_ALL_PENDING_BUNDLES_DONE
    int GetSilentBundlesPendingBytes() const;
    bool IsAnyDownloaderDone() const;
    bool CheckAllBundlesInstalled() const;
    float GetDoneBundlesPercentage() const;  // from 0 to 1
    static void StopDownloads();             // only those of ZRDownloaderPool, without callbacks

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
    // Bundles whose stored digest was current in Init: Check runs on a worker, which can't read the settings.
    std::set<int> vouched_for_;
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
