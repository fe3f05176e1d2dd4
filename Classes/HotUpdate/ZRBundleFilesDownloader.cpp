#include "HotUpdate/ZRBundleFilesDownloader.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/ZREventDispatcher.h"
#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRDownloaderPool.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRStringUtils.h"

namespace {

constexpr int kFileOfBundle = 1;

}  // namespace

bool ZRBundleFilesDownloader::Check() {
    diff_bundle_files_.clear();
    download_files_.clear();
    current_bytes_ = total_bytes_ = 0;
    for (const std::string& path : BundleInstall::MissingFiles(bundle_, local_path_))
        AppendDiffBundleFile(bundle_.files.at(path));
    return download_files_.empty();
}

void ZRBundleFilesDownloader::AppendDiffBundleFile(const ZRBundleFile& file) {
    diff_bundle_files_.push_back(&file);
    total_bytes_ += file.size;
    if (BundleInstall::HasDigest(tmp_path_ + file.path, file.md5))
        current_bytes_ += file.size;
    else
        download_files_.push_back(&file);
}

void ZRBundleFilesDownloader::Fetch() {
    has_failed_ = false;
    // Checked anew, which brings back the files that failed last time.
    if (Check()) return End();
    remote_url_ = ZRHotUpdater::SharedUpdater()->GetRemoteBundleUrl(bundle_.id);
    for (const ZRBundleFile* file : download_files_) {
        std::string path = file->path;
        ZRStringUtils::ReplaceAllDistinct(path, " ", "%20");
        FetchFile(*file, ZRHotUpdater::GetRemoteBundleFileUrl(remote_url_, path, false), false);
    }
}

void ZRBundleFilesDownloader::FetchFile(const ZRBundleFile& file, const std::string& url,
                                        bool is_second_try) {
    const std::string target = tmp_path_ + file.path;
    const auto listener = ZRDownloaderPool::GetInstance()->DownloadFile(url, target, 0, 0);
    listener->on_file_success_ = [this, alive = Weak(this), &file, target,
                                  is_second_try](const std::string& from) {
        if (!alive) return;
        const bool ok = BundleInstall::HasDigest(target, file.md5);
        if (ok || is_second_try)
            EndFile(file, ok);
        else
            FetchFile(file, from, true);
    };
    listener->on_error_ = [this, alive = Weak(this), &file](const std::string&, int error, int internal,
                                                            const std::string& text) {
        if (!alive) return;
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
    if (download_files_.empty()) End();
}

void ZRBundleFilesDownloader::End() {
    Logger::Event(LogTag::kZRBundleFilesDownloader, "DownloadFileSuccess: %s bundle(%d)",
                  has_failed_ ? "error" : "pend", bundle_.id);
    if (!has_failed_) return EndDownload(State::Pending, ZREventDispatcher::BUNDLE_DOWNLOAD_SUCCESS);
    // Else every new try of the day would go to the same dead server.
    ZRHotUpdater& updater = *ZRHotUpdater::SharedUpdater();
    if (updater.GetRemoteBundleUrl(bundle_.id) == remote_url_) updater.ChangeRemoteUrl();
    EndDownload(State::Error, ZREventDispatcher::BUNDLE_DOWNLOAD_FAILED);
}

bool ZRBundleFilesDownloader::Install() { return BundleInstall::FromFolder(bundle_, tmp_path_, local_path_); }

void ZRBundleFilesDownloader::OnShiftDone() {
    for (const ZRBundleFile* file : diff_bundle_files_) ZRFileSystem::rm(tmp_path_ + file->path);
    StartDelete();
}

void ZRBundleFilesDownloader::DumpInfo() const {
    DumpHead(LogTag::kZRBundleFilesDownloader);
    Logger::Dev(LogTag::kZRBundleFilesDownloader, "bytes %s/%s MB",
                ZRStringUtils::FormatBytesWithMB(current_bytes_).c_str(),
                ZRStringUtils::FormatBytesWithMB(total_bytes_).c_str());
    Logger::Dev(LogTag::kZRBundleFilesDownloader, "diff files %zu", diff_bundle_files_.size());
    Logger::Dev(LogTag::kZRBundleFilesDownloader, "need download files %zu", download_files_.size());
    Logger::Dev(LogTag::kZRBundleFilesDownloader, "delete files %zu", delete_files_.size());
    DumpStatus(LogTag::kZRBundleFilesDownloader);
}
