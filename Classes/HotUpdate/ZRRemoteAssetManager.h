// Pictures from URLs: downloaded once, then read from a file. Main thread only.
#pragma once

#include <functional>
#include <map>
#include <string>

class ZRRemoteAssetManager {
public:
    using Loaded = std::function<void(bool ok, const std::string& path_or_error)>;

    static ZRRemoteAssetManager* SharedRemoteAssetManager();
    static void Purge();  // no open request is answered

    // Returns the request's key. `loaded` runs once, never inside this call, and not after an unload.
    std::string LoadImageAsset(const std::string& url, Loaded loaded);
    void UnloadImageAsset(const std::string& key) { requests_.erase(key); }
    void CleanCacheData();

private:
    ZRRemoteAssetManager();
    static void Answer(const std::string& key, bool ok, const std::string& text);

    std::string cache_dir_;
    std::map<std::string, Loaded> requests_;
};
