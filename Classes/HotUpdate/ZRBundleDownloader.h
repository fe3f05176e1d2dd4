// Downloads and installs one bundle: StartCheck finds what is there, StartDownload fetches the rest into the
// temporary folder, StartShift brings it into the install folder. ZRHotUpdater makes and owns one for each
// bundle that is missing.
//
// Each step sends an event of ZREventDispatcher, whose data is the downloader, on the main thread and never
// inside the call that caused it. Only StartCheck and StartShift may be called on other threads.
#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "HotUpdate/ZRBundle.h"
#include "engine/base/Object.h"

class ZRBundleDownloader : public Object {
public:
    // Error: the download failed. FatalError: the install failed. Pending: fetched, not yet installed.
    enum class State { Error, FatalError, Idle, Checking, CheckDone, Downloading, Pending, Shifting, Done };

    ZRBundleDownloader(ZRBundle bundle, std::string tmp_path, std::string local_path)
        : bundle_(std::move(bundle)), tmp_path_(std::move(tmp_path)), local_path_(std::move(local_path)) {}

    // A Start function does nothing unless the downloader is in the state named behind it.
    void StartCheck();                           // Idle
    virtual void StartDownload(bool new_start);  // CheckDone; may have to wait in the updater's queue
    void StartShift();                           // Pending
    void ForceSetCheckDone() { state_ = State::CheckDone; }

    // Files to take out of the install folder.
    void AppendDeleteFile(const ZRBundleFile& file) { delete_files_.push_back(file); }
    virtual void CheckDeleteFile() {}
    void StartDelete();

    State state() const { return state_; }
    bool is_idle() const { return state_ == State::Idle; }
    bool is_checking() const { return state_ == State::Checking; }
    bool is_check_done() const { return state_ == State::CheckDone; }
    bool is_downloading() const { return state_ == State::Downloading; }
    bool is_downloaded() const { return state_ > State::Downloading; }
    bool is_pending() const { return state_ == State::Pending; }
    bool is_shifting() const { return state_ == State::Shifting; }
    bool is_done() const { return state_ == State::Done; }
    bool is_error() const { return state_ == State::Error; }
    bool is_fatal_error() const { return state_ == State::FatalError; }

    const ZRBundle& bundle() const { return bundle_; }
    int current_bytes() const { return current_bytes_; }
    int total_bytes() const { return total_bytes_; }
    virtual int GetPendingBytes() const = 0;
    int elapsed_millisec() const { return elapsed_millisec_; }
    int server() const;  // the server that the bundle comes from, by its number in reports
    int error_code() const { return error_code_; }
    int internal_error_code() const { return internal_error_code_; }
    const std::string& error_msg() const { return error_msg_; }
    bool is_new_start() const { return is_new_start_; }
    virtual void DumpInfo() const = 0;

    // `listener` runs on the main thread, after BUNDLE_INSTALL_DONE.
    void SetListenerInstallDone(Callback listener) { listener_install_done_ = std::move(listener); }

    bool is_auto_shift = false;  // the controller installs the bundle as soon as it has arrived

protected:
    virtual bool Check() = 0;        // sets the byte counts; true when nothing is left to fetch
    virtual void Fetch() = 0;        // ends in EndDownload
    virtual bool Install() = 0;      // on the thread that called StartShift
    virtual void OnShiftDone() = 0;  // on the main thread, once the install is recorded
    void EndDownload(State state, const char* event);
    void Announce(const char* event);
    void DumpHead(const char* tag) const;
    void DumpStatus(const char* tag) const;

    const ZRBundle bundle_;
    const std::string tmp_path_, local_path_;  // each ends in "/"
    std::vector<ZRBundleFile> delete_files_;
    int current_bytes_ = 0, total_bytes_ = 0, elapsed_millisec_ = 0, internal_error_code_ = 0;
    std::atomic<int> error_code_ = 0;
    std::string error_msg_;
    std::optional<int> server_;  // empty: the updater's current server
    bool is_new_start_ = false;

private:
    friend class ZRHotUpdater;
    void BeginDownload();  // called when its turn in the updater's queue has come
    void RecordInstall();

    std::atomic<State> state_ = State::Idle;
    Callback listener_install_done_;
};
