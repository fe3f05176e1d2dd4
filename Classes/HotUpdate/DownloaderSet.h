// Downloaders that are handled as one: those of a bundle and of all that it needs. Bundles that were
// installed before the launch have no downloader.
#pragma once

#include <algorithm>
#include <vector>

#include "HotUpdate/ZRBundleDownloader.h"

struct DownloaderSet {
    bool is_valid() const { return !downloaders.empty(); }

    // is_any_idle(), is_all_idle() and so on. For an empty set is_any tests are false, is_all tests true.
#define STATE_TESTS(state)                                                        \
    bool is_any_##state() const {                                                 \
        return std::ranges::any_of(downloaders, &ZRBundleDownloader::is_##state); \
    }                                                                             \
    bool is_all_##state() const { return std::ranges::all_of(downloaders, &ZRBundleDownloader::is_##state); }
    STATE_TESTS(idle)
    STATE_TESTS(checking)
    STATE_TESTS(check_done)
    STATE_TESTS(downloading)
    STATE_TESTS(downloaded)
    STATE_TESTS(pending)
    STATE_TESTS(shifting)
    STATE_TESTS(done)
    STATE_TESTS(error)
    STATE_TESTS(fatal_error)
#undef STATE_TESTS

    int current_bytes() const;
    int total_bytes() const;
    float percentage() const;  // from 0 to 100

    void set_is_auto_shift(bool on) const;
    void ForceSetCheckDone() const;  // only for downloaders that failed
    void StartDownload() const;
    void StartShift() const;
    void ShiftOnWorker(Callback done) const;  // `done` runs after the installs' events
    void Clear() { downloaders.clear(); }

    int bundle_id = kNoBundle;
    std::vector<Ref<ZRBundleDownloader>> downloaders;
};
