// Chooses the download server, and builds the addresses of its files.
#include "Core/AreaCodeUtils.h"
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/LogTags.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRBundleUtils.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRKVStore.h"
#include "HotUpdate/ZRStringUtils.h"
#include "HotUpdate/ZRSystemUtils.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/ConfigBundleTbl.h"
#include "Platform/QORNativeDevice.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"
#include "engine/net/Http.h"
#include "engine/scene/Scheduler.h"

namespace {

constexpr const char* kOriginIndexKey = "ZRHotUpdater::RemoteUrlIndex";
constexpr const char* kPingDayKey = "hotupdate_pingtime";
constexpr int kFewestRetries = 3;
enum PingResult { kAnswered, kFailed, kSent };

template <class List>
bool HasIndex(const List& list, int index) {
    return index >= 0 && index < std::ssize(list);
}

int TimeoutOf(EConstantID constant, int attempt) {
    IntList secs;
    Constants().constant_value_vector(constant, secs);
    if (secs.empty()) return 0;
    return HasIndex(secs, attempt) ? secs[attempt] : secs.back();
}

}  // namespace

const ConfigBundle* ZRHotUpdater::GetPackConfigBundle() const {
    return ConfigBundleTbl::SharedConfigBundleTbl()->config_bundle(GetPackChannel());
}

const ConfigBundle* ZRHotUpdater::GetCurrentConfigBundle() const {
    const ConfigBundle* row = ConfigBundleTbl::SharedConfigBundleTbl()->config_bundle(GetCurrentChannel());
    return row ? row : GetPackConfigBundle();
}

void ZRHotUpdater::InitRemoteOrigin() {
    const std::string stored = ZRKVStore::GetInstance()->GetValue(kOriginIndexKey);
    if (!stored.empty())
        remote_url_index_ = std::max(0, ZRStringUtils::ToInt(stored));
    else if (AreaCodeUtils::IsNativeDeviceUA() || AreaCodeUtils::IsNativeDeviceIR())
        remote_url_index_ = 1;
    Logger::Event(LogTag::kRemoteOrigin, "Init: use remote_url_index_ = %d, area_code = %s",
                  remote_url_index_, QORNativeDevice::GetAreaCode().c_str());
}

void ZRHotUpdater::DetectRemoteOrigin() {
    const ConfigBundle* row = GetPackConfigBundle();
    if (!row) return;
    remote_url_count_ = std::ssize(row->remotes());
    best_ping_millisec_ = 0;

    RecordInterface& settings = *RecordInterface::SharedRecordInterface();
    const std::string today = Utils::getNowYearMonthDay();
    if (settings.GetString(kPingDayKey, "") == today) {
        // On purpose: later launches of a day take the first server, not the one that was fastest.
        is_origin_detected_ = true;
        remote_url_index_ = 0;
        return ForceChangeRemoteUrl();
    }
    settings.SetString(kPingDayKey, today);
    for (int index = 0; index < remote_url_count_; ++index) Ping(index, row->remotes()[index]);
}

void ZRHotUpdater::Ping(int index, const std::string& remote) {
    ReportPing({index, kSent, 0});
    const double start = Clock::Get().Steady();
    HttpRequest request;
    request.url = remote + "index.html";
    Http::Send(request, [this, alive = Weak(this), index, remote, start](const HttpAnswer& answer) {
        if (!alive) return;
        const int elapsed = ZRSystemUtils::MillisecondsSince(start);
        const bool ok = answer.status == 200;
        Logger::Event(LogTag::kRemoteOrigin, "Detect %s(%d) %s", ok ? "success" : "failed", elapsed,
                      remote.c_str());
        if (ok && (!is_origin_detected_ || elapsed < best_ping_millisec_)) {
            is_origin_detected_ = true;
            best_ping_millisec_ = elapsed;
            if (std::exchange(remote_url_index_, index) != index) ForceChangeRemoteUrl();
        }
        ReportPing({index, ok ? kAnswered : kFailed, elapsed});
    });
}

void ZRHotUpdater::ReportPing(const ZREventDispatcher::InternalPingParam& ping) {
    if (!is_ping_dispatch_ready_) return pending_pings_.push_back(ping);
    RunOnMainThread([alive = Weak(this), ping] {
        if (alive) ZREventDispatcher::DispatchEvent(ZREventDispatcher::BUNDLE_PING, new auto(ping));
    });
}

void ZRHotUpdater::ReleasePendingPings() {
    is_ping_dispatch_ready_ = true;
    for (const auto& ping : std::exchange(pending_pings_, {})) ReportPing(ping);
}

void ZRHotUpdater::ChangeRemoteUrl() {
    ++remote_url_change_count_;
    const ConfigBundle* row = GetPackConfigBundle();
    if (!row) return;
    remote_url_index_ = remote_url_index_ < std::ssize(row->remotes()) - 1 ? remote_url_index_ + 1 : 0;
    ForceChangeRemoteUrl();
}

// Downloaders ask for their address at each try, so none of them holds an old one.
void ZRHotUpdater::ForceChangeRemoteUrl() {
    const ConfigBundle* row = GetPackConfigBundle();
    if (!row || !HasIndex(row->remotes(), remote_url_index_)) return;
    ZRKVStore::GetInstance()->SetValue(kOriginIndexKey, ZRStringUtils::ToStringFromInt(remote_url_index_),
                                       true);
    const std::string last = std::exchange(cache_remote_url_, row->remotes()[remote_url_index_]);
    Logger::Event(LogTag::kRemoteOrigin, "ChangeRemoteUrl: last_remote_url = %s, cache_remote_url_ = %s",
                  last.c_str(), cache_remote_url_.c_str());
    remote_root_url_.clear();
    GetRemoteRootUrl();
}

void ZRHotUpdater::ResetRemoteRootUrl() {
    if (std::exchange(is_remote_url_reset_, true)) return;
    cache_remote_url_.clear();
    GetRemoteUrl();
}

std::string ZRHotUpdater::GetRemoteUrl() {
    const ConfigBundle* row = GetCurrentConfigBundle();
    if (!cache_remote_url_.empty() || !row) return cache_remote_url_;
    remote_url_count_ = std::ssize(row->remotes());
    if (remote_url_index_ >= remote_url_count_) remote_url_index_ = 0;
    if (remote_url_count_ > 0) cache_remote_url_ = row->remotes()[remote_url_index_];
    return cache_remote_url_;
}

std::string ZRHotUpdater::GetRemoteRootUrl() {
    if (remote_root_url_.empty() && !GetRemoteUrl().empty())
        remote_root_url_ = cache_remote_url_ + GetPackChannel() + "/";
    return remote_root_url_;
}

std::string ZRHotUpdater::GetRemoteBundleFileUrl(const std::string& base, const std::string& file,
                                                 bool with_ts) {
    return base + file + (with_ts ? "?t=" + ZRSystemUtils::GetTimestampString() : "");
}

std::string ZRHotUpdater::GetRemoteBundleZipUrl(int id, const std::string& sum_md5, bool with_ts) {
    return GetRemoteBundleFileUrl(GetRemoteBundleUrl(id), ZRBundleUtils::GetBundleZipPath(id, sum_md5),
                                  with_ts);
}

std::string ZRHotUpdater::GetRemoteBundleZipUrl(int id, bool with_ts) {
    return GetRemoteBundleFileUrl(GetRemoteBundleUrl(id), ZRBundleUtils::Stem(id) + ".zip", with_ts);
}

std::string ZRHotUpdater::GetRemoteBundlesManifestUrl(bool with_ts) {
    return GetRemoteBundleFileUrl(GetRemoteRootUrl(), BUNDLE_MANIFEST_FILE, with_ts);
}

std::string ZRHotUpdater::get_cdn_name(int index) const {
    const ConfigBundle* row = GetCurrentConfigBundle();
    if (!row || row->names().empty()) return {};
    return row->names()[HasIndex(row->names(), index) ? index : 0];
}

int ZRHotUpdater::download_retry_count() const { return std::max(remote_url_count_, kFewestRetries); }

int ZRHotUpdater::get_connect_timeout(int attempt) {
    return TimeoutOf(ConstantId::kBundleConnectTimeouts, attempt);
}

int ZRHotUpdater::get_response_timeout(int attempt) {
    return TimeoutOf(ConstantId::kBundleResponseTimeouts, attempt);
}
