/*
 * Fetches pictures into a cache folder, under names hashed from their URLs, and reports the
 * outcome through a callback. LoadImageAsset() stores the callback under a fresh key and then
 * either finds the file or asks the downloader pool; both ways end in Answer(). What is handed on
 * holds the key and not the manager, so an answer that comes after an unload or a purge finds no
 * request and does nothing.
 */
#include "HotUpdate/ZRRemoteAssetManager.h"

#include "HotUpdate/ZRDownloaderPool.h"
#include "engine/base/Files.h"
#include "engine/scene/Scheduler.h"

namespace {

std::unique_ptr<ZRRemoteAssetManager> assets;
int request_count = 0;  // not reset by Purge(): a late answer must not match a newer request's key

}  // namespace

ZRRemoteAssetManager::ZRRemoteAssetManager() : cache_dir_(Files::Get().WritablePath() + "RemoteAssets/") {
    Files::Get().CreateFolder(cache_dir_);
}

ZRRemoteAssetManager* ZRRemoteAssetManager::SharedRemoteAssetManager() {
    if (!assets) assets.reset(new ZRRemoteAssetManager);
    return assets.get();
}

void ZRRemoteAssetManager::Purge() { assets.reset(); }

std::string ZRRemoteAssetManager::LoadImageAsset(const std::string& url, Loaded loaded) {
    // The zero byte is there on purpose: files that players have cached bear these names.
    const std::string path = cache_dir_ + Md5Hex(url + '\0');
    const std::string key = "ZRRemoteAssetManager-LoadImage-" + std::to_string(++request_count);
    requests_[key] = std::move(loaded);
    if (Files::Get().FileExists(path)) {
        // Put off so that the caller has the key before `loaded` runs.
        RunOnMainThread([key, path] { Answer(key, true, path); });
        return key;
    }
    // 16 * 1,048,576 = 16,777,216 bytes.
    constexpr int64_t kMostBytes = 16 << 20;
    const auto listener = ZRDownloaderPool::GetInstance()->DownloadFile(url, path, 0, 0, kMostBytes);
    listener->on_file_success_ = [key, path](const std::string&) { Answer(key, true, path); };
    listener->on_error_ = [key](const std::string&, int, int, const std::string& text) {
        Answer(key, false, text);
    };
    return key;
}

void ZRRemoteAssetManager::Answer(const std::string& key, bool ok, const std::string& text) {
    if (!assets) return;
    // The request leaves the map before its callback runs, so the callback may itself load or
    // unload pictures.
    if (const auto request = assets->requests_.extract(key); request && request.mapped())
        request.mapped()(ok, text);
}

void ZRRemoteAssetManager::CleanCacheData() { Files::Get().RemoveFolder(cache_dir_); }
