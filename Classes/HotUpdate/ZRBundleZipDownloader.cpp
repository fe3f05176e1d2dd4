#include "HotUpdate/ZRBundleZipDownloader.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/WhileAlive.h"
#include "Core/ZREventDispatcher.h"
#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/OstrelDownloaderManager.h"
#include "HotUpdate/ZRBundleUtils.h"
#include "HotUpdate/ZRDownloaderPool.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRSystemUtils.h"
#include "HotUpdate/ZRZipUtils.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/scene/Scheduler.h"

namespace {

constexpr const char* kRestart = "restart";
constexpr float kRetrySecs = 0.5f, kNoConnectionSecs = 10, kNoResponseSecs = 20;
constexpr int kDamaged = 1, kNotDeleted = -1;  // error codes beside the transport's

std::string FirstServer() {
    const auto& servers = OstrelDownloaderManager::GetInstance()->GetCurrentCDNList();
    return servers.empty() ? "" : servers.front().cdn;
}

}  // namespace

std::string ZRBundleZipDownloader::GetTmpBundleZipPath() const {
    return ZRBundleUtils::GetTmpZipPath(tmp_path_, bundle_.id);
}

std::string ZRBundleZipDownloader::GetRemoteZipPath() const {
    return ZRHotUpdater::SharedUpdater()->GetRemoteRootName() + "/" + bundle_.zipPath;
}

bool ZRBundleZipDownloader::Check() {
    const bool is_there = BundleInstall::HasDigest(GetTmpBundleZipPath(), bundle_.md5);
    // Deletes a whole archive that only an earlier package listed: a full device needs its room for the new
    // one. Keeps a part of an archive, which can't be read: the publisher's downloader may go on from there.
    if (!is_there && !ZRZipUtils::AllFiles(GetTmpBundleZipPath()).empty())
        ZRFileSystem::rm(GetTmpBundleZipPath());
    total_bytes_ = bundle_.size;
    current_bytes_ = is_there ? total_bytes_ : 0;
    return is_there;
}

void ZRBundleZipDownloader::StartDownload(bool new_start) {
    if (new_start) tries_ = {};
    ZRBundleDownloader::StartDownload(new_start);
}

void ZRBundleZipDownloader::Fetch() {
    Logger::Event(LogTag::kZRBundleZipDownloader, "ZRBundleZipDownloader: download bundle.id = %d",
                  bundle_.id);
    Scheduler::Get().Cancel(this, kRestart);
    // An install that failed has left the whole archive.
    if (current_bytes_ > 0 && current_bytes_ == total_bytes_ &&
        Files::Get().FileExists(GetTmpBundleZipPath()))
        return EndDownload(State::Pending, ZREventDispatcher::BUNDLE_DOWNLOAD_SUCCESS);
    current_bytes_ = 0;
    server_.reset();
    if (prefers_pool || !OstrelDownloaderManager::Enabled())
        FetchFromPool();
    else
        FetchFromPublisher();
}

void ZRBundleZipDownloader::FetchFromPublisher() {
    auto* listener = OstrelDownloaderManager::GetInstance()->DownloadFile(
        GetRemoteZipPath(), GetTmpBundleZipPath(), std::to_string(bundle_.id));
    using Outcome = OstrelDownloaderManager::Outcome;
    const auto note = [this](const Outcome& outcome) {
        server_ = outcome.server;
        elapsed_millisec_ = outcome.elapsed_ms;
        error_code_ = outcome.error;
        internal_error_code_ = outcome.response_code;
        error_msg_ = outcome.message;
    };
    const auto fail = [this] {
        Logger::Event(LogTag::kZRBundleZipDownloader, "__StartDownload__ onError");
        EndDownload(State::Error, ZREventDispatcher::BUNDLE_DOWNLOAD_FAILED);
    };
    // The publisher's downloader takes a damaged archive for a success, and would try the same server again.
    const auto on_damaged = [fail, server = FirstServer()] {
        if (FirstServer() == server) OstrelDownloaderManager::GetInstance()->ChangeCDNIndex();
        fail();
    };
    listener->on_progress = [this, alive = Weak(this)](int, int loaded) {
        if (alive) current_bytes_ = loaded;
    };
    listener->on_success = [this, alive = Weak(this), note, on_damaged](const Outcome& outcome) {
        if (!alive) return;
        note(outcome);
        VerifyArchive(on_damaged);
    };
    listener->on_failure = [alive = Weak(this), note, fail](const Outcome& outcome) {
        if (!alive) return;
        note(outcome);
        fail();
    };
}

void ZRBundleZipDownloader::FetchFromPool() {
    ZRHotUpdater& updater = *ZRHotUpdater::SharedUpdater();
    const double start = Clock::Get().Steady();
    const auto listener = ZRDownloaderPool::GetInstance()->DownloadFile(
        updater.GetRemoteBundleZipUrl(bundle_.id, bundle_.sum_md5, false), GetTmpBundleZipPath(),
        updater.get_connect_timeout(tries_.connect_fail_count),
        updater.get_response_timeout(tries_.response_fail_count), bundle_.size);
    const Weak alive(this);
    listener->on_progress_ = [this, alive](const std::string&, int64_t, int64_t received, int64_t) {
        if (alive) current_bytes_ = static_cast<int>(received);
    };
    listener->on_file_success_ = [this, alive, start](const std::string&) {
        if (!alive) return;
        elapsed_millisec_ = ZRSystemUtils::MillisecondsSince(start);
        VerifyArchive([this] { OnPoolError(kDamaged, 0, error_msg_); });
    };
    listener->on_error_ = [this, alive, start](const std::string&, int error, int internal,
                                               const std::string& text) {
        if (!alive) return;
        elapsed_millisec_ = ZRSystemUtils::MillisecondsSince(start);
        OnPoolError(error, internal, text);
    };
}

void ZRBundleZipDownloader::VerifyArchive(Callback on_damaged) {
    const auto is_good = std::make_shared<bool>();
    const auto verify = [is_good, path = GetTmpBundleZipPath(), md5 = bundle_.md5] {
        *is_good = BundleInstall::HasDigest(path, md5);
        if (!*is_good) ZRFileSystem::rm(path);
    };
    const auto go_on = [this, is_good, on_damaged] {
        current_bytes_ = *is_good ? total_bytes_ : 0;
        if (*is_good) {
            Logger::Event(LogTag::kZRBundleZipDownloader, "StartDownload: pend bundle(%d)", bundle_.id);
            return EndDownload(State::Pending, ZREventDispatcher::BUNDLE_DOWNLOAD_SUCCESS);
        }
        error_code_ = kDamaged;
        error_msg_ = "not the archive that the manifest lists";
        on_damaged();
    };
    ZRSystemUtils::RunOnWorker(verify, WhileAlive(this, go_on));
}

void ZRBundleZipDownloader::OnPoolError(int error, int internal, const std::string& text) {
    ZRHotUpdater& updater = *ZRHotUpdater::SharedUpdater();
    error_code_ = error;
    internal_error_code_ = internal;
    error_msg_ = text;
    if (error == Downloader::kNetwork)
        ++(internal != 0 ? tries_.response_fail_count : tries_.connect_fail_count);

    // The bundle counts as downloading between tries: no less urgent bundle starts, and this one not twice.
    if (tries_.retry_count++ < updater.download_retry_count()) {
        Announce(ZREventDispatcher::BUNDLE_DOWNLOAD_FAILED);
        updater.ChangeRemoteUrl();
        return RestartAfter(kRetrySecs);
    }
    Logger::Event(LogTag::kZRBundleZipDownloader, "StartDownload: failed %s, %s ",
                  updater.GetRemoteBundleZipUrl(bundle_.id, bundle_.sum_md5, false).c_str(), text.c_str());
    if (tries_.connect_fail_count >= tries_.retry_count) RestartAfter(kNoConnectionSecs);
    if (tries_.response_fail_count >= tries_.retry_count) RestartAfter(kNoResponseSecs);
    tries_ = {};
    EndDownload(State::Error, ZREventDispatcher::BUNDLE_DOWNLOAD_FAILURE_FATAL);
}

void ZRBundleZipDownloader::RestartAfter(float secs) {
    Scheduler::Get().Once(this, kRestart, secs, [this, alive = Weak(this)](float) {
        if (!alive) return;
        ForceSetCheckDone();
        StartDownload(false);
    });
}

bool ZRBundleZipDownloader::Install() {
    const bool ok = BundleInstall::FromArchive(bundle_, GetTmpBundleZipPath(), local_path_);
    error_code_ = ok ? 0 : kDamaged;
    Announce(ok ? ZREventDispatcher::BUNDLE_UNCOMPRESS_SUCC : ZREventDispatcher::BUNDLE_UNCOMPRESS_FAIL);
    return ok;
}

void ZRBundleZipDownloader::OnShiftDone() {
    error_code_ = ZRFileSystem::rm(GetTmpBundleZipPath()) ? 0 : kNotDeleted;
    ZREventDispatcher::DispatchEvent(ZREventDispatcher::BUNDLE_DELETE_FILE, this);
}

void ZRBundleZipDownloader::CheckDeleteFile() {
    const std::optional<ZRBundle> record = BundleInstall::ReadRecord(bundle_.id, local_path_);
    if (!record) return;
    for (const auto& [path, file] : record->files)
        if (!bundle_.bundle_file(path)) AppendDeleteFile(file);
}

void ZRBundleZipDownloader::DumpInfo() const {
    DumpHead(LogTag::kZRBundleZipDownloader);
    if (!is_fatal_error() && !is_check_done()) DumpStatus(LogTag::kZRBundleZipDownloader);
}
