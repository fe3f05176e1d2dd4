#include "HotUpdate/ZRBundleFilesDownloader.h"

#include "Core/ZREventDispatcher.h"
#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRDownloaderPool.h"
#include "engine/base/Files.h"

namespace {

constexpr int kFileOfBundle = 1;

std::string WithoutBlanks(const std::string& path) {
    std::string encoded;
    for (char sign : path) encoded += sign == ' ' ? "%20" : std::string(1, sign);
    return encoded;
}

}  // namespace

bool ZRBundleFilesDownloader::Check() {
    download_files_.clear();
    current_bytes_ = total_bytes_ = 0;
    for (const std::string& path : BundleInstall::MissingFiles(bundle_, places_.local_path)) {
        const ZRBundleFile& file = bundle_.files.at(path);
        total_bytes_ += file.size;
        if (Files::Get().Md5(places_.tmp_path + path) == file.md5)
            current_bytes_ += file.size;
        else
            download_files_.push_back(&file);
    }
    return download_files_.empty();
}

void ZRBundleFilesDownloader::Fetch() {
    has_failed_ = false;
    // Checked anew, which brings back the files that failed last time.
    if (Check()) return EndDownload(true);
    for (const ZRBundleFile* file : download_files_) FetchFile(*file, false);
}

void ZRBundleFilesDownloader::FetchFile(const ZRBundleFile& file, bool is_second_try) {
    const std::string target = places_.tmp_path + file.path;
    const auto listener = ZRDownloaderPool::GetInstance()->DownloadFile(
        places_.remote_url + WithoutBlanks(file.path), target, 0, 0);
    listener->on_file_success_ = [this, alive = shared_from_this(), &file, target,
                                  is_second_try](const std::string&) {
        const bool ok = Files::Get().Md5(target) == file.md5;
        if (ok || is_second_try)
            EndFile(file, ok);
        else
            FetchFile(file, true);
    };
    listener->on_error_ = [this, alive = shared_from_this(), &file](const std::string&, int error,
                                                                    int internal, const std::string& text) {
        FetchFailure failure{error, internal, text, kFileOfBundle, bundle_.id};
        ZREventDispatcher::DispatchEvent(ZREventDispatcher::GROWTH_FEATURE_FETCH_FILE_FAILED, &failure);
        EndFile(file, false);
    };
}

void ZRBundleFilesDownloader::EndFile(const ZRBundleFile& file, bool ok) {
    // A file that the pool retries for another listener can be reported twice.
    if (!std::erase(download_files_, &file)) return;
    current_bytes_ += file.size;
    has_failed_ = has_failed_ || !ok;
    if (download_files_.empty()) EndDownload(!has_failed_);
}

bool ZRBundleFilesDownloader::Install() {
    return BundleInstall::FromFolder(bundle_, places_.tmp_path, places_.local_path);
}
