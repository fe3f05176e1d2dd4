#include "HotUpdate/ZRBundleDownloader.h"

#include "Core/ZREventDispatcher.h"
#include "HotUpdate/BundleQueue.h"
#include "engine/scene/Scheduler.h"

void ZRBundleDownloader::StartCheck() {
    if (state_ != State::Idle) return;
    state_ = State::Checking;
    state_ = Check() ? State::Pending : State::CheckDone;
}

void ZRBundleDownloader::StartDownload() {
    if (state_ == State::CheckDone) queue_.StartDownload(shared_from_this());
}

void ZRBundleDownloader::BeginDownload() {
    state_ = State::Downloading;
    Announce(ZREventDispatcher::BUNDLE_DOWNLOAD_START);
    Fetch();
}

void ZRBundleDownloader::EndDownload(bool ok) {
    state_ = ok ? State::Pending : State::Error;
    Announce(ok ? ZREventDispatcher::BUNDLE_DOWNLOAD_SUCCESS : ZREventDispatcher::BUNDLE_DOWNLOAD_FAILED);
    queue_.ContinueDownload();
}

void ZRBundleDownloader::StartShift() {
    State expected = State::Pending;
    if (!state_.compare_exchange_strong(expected, State::Shifting)) return;
    Announce(ZREventDispatcher::BUNDLE_INSTALL_START);
    const bool installed = Install();
    state_ = installed ? State::Done : State::FatalError;
    if (!installed) return;
    Announce(ZREventDispatcher::BUNDLE_INSTALL_DONE);
    if (install_done_) install_done_();
}

void ZRBundleDownloader::Announce(const char* event) {
    RunOnMainThread(
        [self = shared_from_this(), event] { ZREventDispatcher::DispatchEvent(event, self.get()); });
}
