// Values that the live team sets from outside, as this build's services deliver them, and the platform's
// resource packs.
#pragma once

#include <functional>
#include <string>

class RemoteConfig {
public:
    // Nothing happens on China channels, and `done` is never called there.
    void InitRemoteConfig(bool developer);
    void FetchRemoteConfig(std::function<void(bool)> done);
    bool ExsitFirebaseRemoteConfig(const std::string& key) const;
    std::string GetFirebaseRemoteConfigString(const std::string& key) const;
    int GetRemoteConfigInt(const std::string& key) const;
    bool GetRemoteConfigBool(const std::string& key) const;
    float GetRemoteConfigFloat(const std::string& key) const;

    std::string GetOstrelOnlineParam(const std::string& key) const;
    std::string GetABTestData(const std::string& key) const;

    // --- The platform's resource packs
    using PackDone = std::function<void(bool success, const std::string& pack, const std::string&, int)>;
    using PackProgress = std::function<void(const std::string& pack, int progress)>;
    void InitHotUpdate(const std::string& setting, std::function<void(bool, int)> done);
    bool IsInitHotFixerSucceeded() const;
    int GetInitHotFixerErrorCode() const;
    void RemoteResources(std::function<void(bool, const std::string&)> done);
    // The callbacks run for every pack, also for packs requested earlier.
    void DownloadResourceWithResName(const std::string& pack, PackDone done, PackProgress progress);
    int GetDownloadingProgress(const std::string& pack) const;
    int GetUnzipingProgress(const std::string& pack) const;
    bool IsDownloadingError(const std::string& pack) const;
    std::string GetDownloadingFilePath(const std::string& pack) const;
    std::string PathOfResourceName(const std::string& resource) const;
    void RemoveAllResourcesWithError();
    void DownloadedResourcesList();
    bool IsNeedForeceHotUpdate() const;
    std::string GetHotContentWritablePath() const;
};
