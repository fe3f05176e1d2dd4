// Fetches a bundle file by file: only those that neither the install folder nor the temporary one holds.
#pragma once

#include <map>

#include "HotUpdate/ZRBundleDownloader.h"

class ZRBundleFilesDownloader final : public ZRBundleDownloader {
public:
    using ZRBundleDownloader::ZRBundleDownloader;

    // The data of GROWTH_FEATURE_FETCH_FILE_FAILED; lives while the listeners run.
    struct FetchFailure {
        int error_code, internal_error_code;
        std::string message;
        int kind, bundle_id, reserved = 0;
    };

    int GetPendingBytes() const override { return total_bytes_; }
    void DumpInfo() const override;

private:
    bool Check() override;
    void Fetch() override;
    bool Install() override;
    void OnShiftDone() override;
    using Missing = std::map<std::string, bool>;  // by path: whether the temporary folder has it
    static Missing FindMissing(const ZRBundle& bundle, const std::string& local_path,
                               const std::string& tmp_path);
    void Take(const Missing& missing);
    void FetchMissing();
    void FetchFile(const ZRBundleFile& file, const std::string& url, bool is_second_try);
    void EndFile(const ZRBundleFile& file, bool ok);
    void End();

    // Files of `bundle_`: all that the install folder lacks, and those of them still to be downloaded.
    std::vector<const ZRBundleFile*> diff_bundle_files_, download_files_;
    std::string remote_url_;  // of the last try
    bool has_failed_ = false;
};
