#include "HotUpdate/ZRBundleFilesDownloader.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/WhileAlive.h"
#include "Core/ZREventDispatcher.h"
#include "HotUpdate/BundleInstall.h"
#include "HotUpdate/ZRDownloaderPool.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRStringUtils.h"
#include "HotUpdate/ZRSystemUtils.h"

namespace {

constexpr int kFileOfBundle = 1;

}  // namespace

// The files that aren't installed, and whether each was downloaded already. Slow: it reads them all.
ZRBundleFilesDownloader::Missing ZRBundleFilesDownloader::FindMissing(const ZRBundle& bundle,
                                                                      const std::string& local_path,
                                                                      const std::string& tmp_path) {
    Missing missing;
    for (const std::string& path : BundleInstall::MissingFiles(bundle, local_path))
        missing[path] = BundleInstall::HasDigest(tmp_path + path, bundle.files.at(path).md5);
    return missing;
}

bool ZRBundleFilesDownloader::Check() {
    Take(FindMissing(bundle_, local_path_, tmp_path_));
    return download_files_.empty();
}

void ZRBundleFilesDownloader::Take(const Missing& missing) {
    diff_bundle_files_.clear();
    download_files_.clear();
    current_bytes_ = total_bytes_ = 0;
    for (const auto& [path, is_fetched] : missing) {
        const ZRBundleFile& file = bundle_.files.at(path);
        diff_bundle_files_.push_back(&file);
        total_bytes_ += file.size;
        if (is_fetched)
            current_bytes_ += file.size;
        else
            download_files_.push_back(&file);
    }
}

// Checks again what is missing, which includes the files that failed last time.
void ZRBundleFilesDownloader::Fetch() {
    has_failed_ = false;
    const auto missing = std::make_shared<Missing>();
    ZRSystemUtils::RunOnWorker([missing, bundle = bundle_, local = local_path_,
                                tmp = tmp_path_] { *missing = FindMissing(bundle, local, tmp); },
                               WhileAlive(this, [this, missing] {
                                   Take(*missing);
                                   FetchMissing();
                               }));
}

void ZRBundleFilesDownloader::FetchMissing() {
    if (download_files_.empty()) return End();
    remote_url_ = ZRHotUpdater::SharedUpdater()->GetRemoteBundleUrl(bundle_.id);
    for (const ZRBundleFile* file : std::vector(download_files_)) {
        std::string path = file->path;
        ZRStringUtils::ReplaceAllDistinct(path, " ", "%20");
        FetchFile(*file, ZRHotUpdater::GetRemoteBundleFileUrl(remote_url_, path, false), false);
    }
}

void ZRBundleFilesDownloader::FetchFile(const ZRBundleFile& file, const std::string& url,
                                        bool is_second_try) {
    const std::string target = tmp_path_ + file.path;
    const auto listener = ZRDownloaderPool::GetInstance()->DownloadFile(url, target, 0, 0, file.size);
    listener->on_file_success_ = [this, alive = Weak(this), &file, target,
                                  is_second_try](const std::string& from) {
        if (!alive) return;
        const auto is_good = std::make_shared<bool>();
        const auto go_on = [this, &file, from, is_second_try, is_good] {
            if (*is_good || is_second_try)
                EndFile(file, *is_good);
            else
                FetchFile(file, from, true);
        };
        ZRSystemUtils::RunOnWorker(
            [is_good, target, md5 = file.md5] { *is_good = BundleInstall::HasDigest(target, md5); },
            WhileAlive(this, go_on));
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
    // Moves on to the next server, or every new try of the day would go to the same dead one.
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
