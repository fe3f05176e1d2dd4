/*
 * Asks the host for remote values and steers its resource packs, without caching anything: each
 * getter asks anew. Values from `kDatabase` are cut off on China channels, while online
 * parameters, A/B tests and packs are asked for on every channel. Requests that take time store
 * their callbacks in slots first and tell the host afterwards, so that even a quick answer finds
 * its listener.
 */
#include "Platform/Facade/RemoteConfig.h"

#include "Core/Shortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Files.h"

using namespace host_facts;

namespace {

// `Result` can't be deduced from the arguments, so each caller names it, and it also sets the
// fallback: false, 0 or an empty text. A caller can't tell this fallback from a stored 0;
// ExsitFirebaseRemoteConfig is there to ask first.
template <class Result>
Result Configured(const char* method, const std::string& key) {
    return Channel().IsChinaChannel() ? Result() : AskOr(Result(), kDatabase, method, key);
}

}  // namespace

void RemoteConfig::InitRemoteConfig(bool developer) {
    if (!Channel().IsChinaChannel()) Tell(kDatabase, "InitRemoteConfig", developer);
}

void RemoteConfig::FetchRemoteConfig(std::function<void(bool)> done) {
    // Returns before `done` is stored, so nothing that must go on may wait for this callback on a
    // China channel.
    if (Channel().IsChinaChannel()) return;
    Slot::Once(Entry::RemoteConfig, std::move(done));
    Tell(kDatabase, "FetchRemoteConfig");
}

bool RemoteConfig::ExsitFirebaseRemoteConfig(const std::string& key) const {
    return Configured<bool>("ExsitRemoteConfig", key);
}
std::string RemoteConfig::GetFirebaseRemoteConfigString(const std::string& key) const {
    return Configured<std::string>("GetRemoteConfigString", key);
}
int RemoteConfig::GetRemoteConfigInt(const std::string& key) const {
    return Configured<int>("GetRemoteConfigInt", key);
}
bool RemoteConfig::GetRemoteConfigBool(const std::string& key) const {
    return Configured<bool>("GetRemoteConfigBool", key);
}
float RemoteConfig::GetRemoteConfigFloat(const std::string& key) const {
    return Configured<float>("GetRemoteConfigFloat", key);
}

std::string RemoteConfig::GetOstrelOnlineParam(const std::string& key) const {
    return AskText(kCommon, "getOnlineParam", key);
}
std::string RemoteConfig::GetABTestData(const std::string& key) const {
    return AskText(kActivity, "getABTestData", key);
}

void RemoteConfig::InitHotUpdate(const std::string& setting, std::function<void(bool, int)> done) {
    Slot::Kept(Entry::HotUpdateStarted, std::move(done));
    Tell(kHotUpdate, "InitHotUpdate", setting);
}
bool RemoteConfig::IsInitHotFixerSucceeded() const { return AskFlag(kHotUpdate, "IsInitHotFixerSucceeded"); }
int RemoteConfig::GetInitHotFixerErrorCode() const {
    return AskNumber(kHotUpdate, "GetInitHotFixerErrorCode");
}

void RemoteConfig::RemoteResources(std::function<void(bool, const std::string&)> done) {
    Slot::Once(Entry::RemoteResources, std::move(done));
    Tell(kHotUpdate, "RemoteResources");
}

// The slots aren't kept per pack, so both callbacks have to look at the pack name they receive. If
// A and then B are requested, B's callbacks may hear about A too.
void RemoteConfig::DownloadResourceWithResName(const std::string& pack, PackDone done,
                                               PackProgress progress) {
    Slot::Kept(Entry::PackDownloaded, std::move(done));
    Slot::Kept(Entry::PackProgress, std::move(progress));
    Tell(kHotUpdate, "DownloadResourceWithResName", pack);
}
int RemoteConfig::GetDownloadingProgress(const std::string& pack) const {
    // The getters from here on can be polled by pack name, independently of the callbacks above.
    return AskNumber(kHotUpdate, "GetDownloadingProgress", pack);
}
int RemoteConfig::GetUnzipingProgress(const std::string& pack) const {
    return AskNumber(kHotUpdate, "GetUnzipingProgress", pack);
}
bool RemoteConfig::IsDownloadingError(const std::string& pack) const {
    return AskFlag(kHotUpdate, "IsDownloadingError", pack);
}
std::string RemoteConfig::GetDownloadingFilePath(const std::string& pack) const {
    return AskText(kHotUpdate, "GetDownloadingFilePath", pack);
}
std::string RemoteConfig::PathOfResourceName(const std::string& resource) const {
    return AskText(kHotUpdate, "PathOfResourceName", resource);
}
void RemoteConfig::RemoveAllResourcesWithError() { Tell(kHotUpdate, "RemoveAllResourcesWithError"); }
void RemoteConfig::DownloadedResourcesList() { Tell(kHotUpdate, "DownloadedResourcesList"); }
bool RemoteConfig::IsNeedForeceHotUpdate() const { return AskFlag(kHotUpdate, "IsNeedForeceHotUpdate"); }
// Comes from the engine's file system and not from the host, so it doesn't depend on
// InitHotUpdate.
std::string RemoteConfig::GetHotContentWritablePath() const { return Files::Get().WritablePath(); }
