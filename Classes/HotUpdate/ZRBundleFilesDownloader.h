// Fetches a bundle file by file: those that neither the install folder nor the temporary one holds.
#pragma once

#include "HotUpdate/ZRBundleDownloader.h"

class ZRBundleFilesDownloader final : public ZRBundleDownloader {
public:
    using ZRBundleDownloader::ZRBundleDownloader;

    // The data of GROWTH_FEATURE_FETCH_FILE_FAILED.
    struct FetchFailure {
        int error_code, internal_error_code;
        std::string message;
        int kind, bundle_id;
    };

private:
    bool Check() override;
    void Fetch() override;
    bool Install() override;
    void FetchFile(const ZRBundleFile& file, bool is_second_try);
    void EndFile(const ZRBundleFile& file, bool ok);

    std::vector<const ZRBundleFile*> download_files_;
    bool has_failed_ = false;
};
