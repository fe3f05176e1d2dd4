/*
 * Moves one bundle through its states: checked, downloaded, installed, and cleared of files to
 * delete. The shared updater decides about downloads: StartDownload hands the bundle to it, and
 * EndDownload tells it to continue. Installing starts only from Pending and may run on a worker,
 * so events and the record of the install are passed to the main thread.
 */
#include "HotUpdate/ZRBundleDownloader.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/RecordInterface.h"
#include "Core/ZREventDispatcher.h"
#include "HotUpdate/ZRBundleUtils.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "engine/scene/Scheduler.h"

void ZRBundleDownloader::StartCheck() {
    if (!is_idle()) return;
    state_ = State::Checking;
    // A true result of Check leads straight to Pending, from which StartShift can install without
    // a download.
    state_ = Check() ? State::Pending : State::CheckDone;
}

void ZRBundleDownloader::StartDownload(bool new_start) {
    is_new_start_ = new_start;
    ZRHotUpdater::SharedUpdater()->StartDownload(this);
}

// Without a server of its own the bundle follows the updater's current index, read anew at each
// call.
int ZRBundleDownloader::server() const {
    return server_ ? *server_ : ZRHotUpdater::SharedUpdater()->remote_url_index();
}

void ZRBundleDownloader::BeginDownload() {
    state_ = State::Downloading;
    error_code_ = internal_error_code_ = elapsed_millisec_ = 0;
    error_msg_.clear();
    Announce(ZREventDispatcher::BUNDLE_DOWNLOAD_START);
    const ZRBundlesManifest* manifest = ZRHotUpdater::SharedUpdater()->bundles_manifest();
    // Checked after the start was announced, so a bundle with unusable dependencies still reports
    // its start before its failure. A missing manifest ends the same way.
    if (manifest && manifest->WithDependencies(bundle_.id)) return Fetch();
    Logger::Event(LogTag::kZRBundleDownloader, "bundle(%d) needs an unknown bundle, or itself", bundle_.id);
    EndDownload(State::Error, ZREventDispatcher::BUNDLE_DOWNLOAD_FAILED);
}

void ZRBundleDownloader::EndDownload(State state, const char* event) {
    // Set before the event and before the updater continues, so that both find the final state.
    state_ = state;
    Announce(event);
    ZRHotUpdater::SharedUpdater()->ContinueDownload();
}

void ZRBundleDownloader::StartShift() {
    // Two DownloaderSets may hold this downloader, and call StartShift on two workers.
    State expected = State::Pending;
    // The exchange lets one caller through; the other finds Shifting and returns. Any state but
    // Pending is left unchanged too.
    if (!state_.compare_exchange_strong(expected, State::Shifting)) return;
    Logger::Dev(LogTag::kZRBundleDownloader, "StartShift bundleId = %d", bundle_.id);
    Announce(ZREventDispatcher::BUNDLE_INSTALL_START);
    // The Ref keeps this object alive until the main thread has run RecordInstall. Until then the
    // state stays Shifting.
    if (Install()) return RunOnMainThread([self = Ref(this)] { self->RecordInstall(); });
    Logger::Event(LogTag::kZRBundleDownloader, "StartShift bundleId = %d Failed", bundle_.id);
    state_ = State::FatalError;
}

// Stores the digest before it deletes the downloaded files: if the game is killed earlier, the next launch
// finds the bundle pending.
void ZRBundleDownloader::RecordInstall() {
    RecordInterface::SharedRecordInterface()->SetString(ZRBundleUtils::GetBundleRecord(bundle_.id),
                                                        bundle_.sum_md5);
    OnShiftDone();
    // Done is set before the event and the listener, whose receivers may ask for the state.
    state_ = State::Done;
    ZREventDispatcher::DispatchEvent(ZREventDispatcher::BUNDLE_INSTALL_DONE, this);
    Run(listener_install_done_);
}

void ZRBundleDownloader::StartDelete() {
    for (const ZRBundleFile& file : delete_files_) ZRFileSystem::rm(local_path_ + file.path);
    // Emptied so that a second call doesn't remove files that were put there in the meantime.
    delete_files_.clear();
}

// Only the pointer to the event's name is captured, so pass constants that outlive the call, not
// temporary strings.
void ZRBundleDownloader::Announce(const char* event) {
    RunOnMainThread([self = Ref(this), event] { ZREventDispatcher::DispatchEvent(event, self.get()); });
}

void ZRBundleDownloader::DumpHead(const char* tag) const {
    Logger::Dev(tag, "========== bundle(%d) ==========", bundle_.id);
}

void ZRBundleDownloader::DumpStatus(const char* tag) const {
    // Indexed by the number of the state, so a change to the State enum must be repeated here in
    // the same order.
    static constexpr const char* kNames[] = {"Error",       "Error",   "Idle",     "Checking", "Checking",
                                             "Downloading", "Pending", "Shifting", "Done"};
    Logger::Dev(tag, "status = %s", kNames[static_cast<int>(state())]);
}
