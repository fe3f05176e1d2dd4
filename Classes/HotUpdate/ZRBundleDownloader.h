// One bundle on its way: check what is there, download into the temporary folder, shift into the install
// folder. Each step is an event whose data is the downloader. Make it with std::make_shared.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>

#include "HotUpdate/ZRBundle.h"

class BundleQueue;

class ZRBundleDownloader : public std::enable_shared_from_this<ZRBundleDownloader> {
public:
    enum class State { Error, FatalError, Idle, Checking, CheckDone, Downloading, Pending, Shifting, Done };
    struct Places {
        std::string tmp_path, local_path, remote_url;  // each ends in "/"
    };

    ZRBundleDownloader(ZRBundle bundle, Places places, BundleQueue& queue)
        : bundle_(std::move(bundle)), places_(std::move(places)), queue_(queue) {}
    virtual ~ZRBundleDownloader() = default;

    // Each does nothing in another state than the one named.
    void StartCheck();     // Idle
    void StartDownload();  // CheckDone; may have to wait in the queue
    void StartShift();     // Pending; from any thread
    void ForceSetCheckDone() { state_ = State::CheckDone; }

    const ZRBundle& bundle() const { return bundle_; }
    State state() const { return state_; }
    bool is_downloaded() const { return state_ > State::Downloading; }
    int current_bytes() const { return current_bytes_; }
    int total_bytes() const { return total_bytes_; }
    void SetListenerInstallDone(std::function<void()> listener) { install_done_ = std::move(listener); }

protected:
    virtual bool Check() = 0;  // sets the byte counts; true when nothing is left to fetch
    virtual void Fetch() = 0;  // ends in EndDownload
    virtual bool Install() = 0;
    void EndDownload(bool ok);

    const ZRBundle bundle_;
    const Places places_;
    int current_bytes_ = 0, total_bytes_ = 0;

private:
    friend class BundleQueue;
    void BeginDownload();
    void Announce(const char* event);

    BundleQueue& queue_;
    std::atomic<State> state_ = State::Idle;
    std::function<void()> install_done_;  // runs on the thread that shifted
};
