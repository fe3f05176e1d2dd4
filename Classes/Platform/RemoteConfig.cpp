/*
 * Reads remote values from several host classes and starts the host's resource updates. The typed
 * getters share Ask, which gives an empty Value on China channels or when the host has no answer,
 * so a caller can't tell these cases from a missing key. Methods with a callback register their
 * listener before they send the request, so that an answer given at once isn't missed.
 */
#include "Platform/RemoteConfig.h"

#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"

using namespace host_facts;

namespace {

const char kDatabase[] = "DatabaseManager";
const char kHotUpdate[] = "HotUpdate";

bool IsChina() { return ChannelInterface::SharedChannelInterface()->IsChinaChannel(); }

// The part of `signature` after the parenthesis is the host method's return type and has to fit
// the caller's conversion: "F" goes with AsFloat(), "I" with AsInt().
Value Ask(const char* method, const char* signature, const std::string& key) {
    if (IsChina()) return {};
    return HostCalls::Get().Call(kDatabase, method, signature, {key}).value_or(Value());
}

}  // namespace

void RemoteConfig::InitRemoteConfig(bool developer) {
    if (!IsChina()) Tell(kDatabase, "InitRemoteConfig", "(Z)V", {developer});
}

void RemoteConfig::FetchRemoteConfig(std::function<void(bool)> done) {
    if (IsChina()) return;
    // The count covers the arguments that the function reads by index: 1 here, 2 in
    // RemoteResources.
    ListenOnce(kDatabase, "FetchRemoteConfigComplete", 1, [done](const auto& answer) {
        if (done) done(answer[0].AsBool());
    });
    Tell(kDatabase, "FetchRemoteConfig");
}

bool RemoteConfig::ExsitFirebaseRemoteConfig(const std::string& key) const {
    return Ask("ExsitRemoteConfig", "(Ljava/lang/String;)Z", key).AsBool();
}
std::string RemoteConfig::GetFirebaseRemoteConfigString(const std::string& key) const {
    return Ask("GetRemoteConfigString", "(Ljava/lang/String;)Ljava/lang/String;", key).AsText();
}
int RemoteConfig::GetRemoteConfigInt(const std::string& key) const {
    return Ask("GetRemoteConfigInt", "(Ljava/lang/String;)I", key).AsInt();
}
bool RemoteConfig::GetRemoteConfigBool(const std::string& key) const {
    return Ask("GetRemoteConfigBool", "(Ljava/lang/String;)Z", key).AsBool();
}
float RemoteConfig::GetRemoteConfigFloat(const std::string& key) const {
    return Ask("GetRemoteConfigFloat", "(Ljava/lang/String;)F", key).AsFloat();
}

// Unlike the getters above, this one and GetABTestData ask the host on China channels too.
std::string RemoteConfig::GetOstrelOnlineParam(const std::string& key) const {
    return HostText(kCommon, "getOnlineParam", key);
}
std::string RemoteConfig::GetABTestData(const std::string& key) const {
    return HostText(kActivity, "getABTestData", key);
}

void RemoteConfig::InitHotUpdate(const std::string& setting, std::function<void(bool, int)> done) {
    HostAnswers::Get().Listen(kHotUpdate, "onInitHotUpdateComplete", [done](const auto& arguments) {
        // An answer without arguments is dropped, and `done` doesn't run for it. The int is a
        // constant 0, not something the host sent.
        if (done && !arguments.empty()) done(arguments[0].AsBool(), 0);
    });
    Tell(kHotUpdate, "InitHotUpdate", "(Ljava/lang/String;)V", {setting});
}

void RemoteConfig::RemoteResources(std::function<void(bool, const std::string&)> done) {
    ListenOnce(kHotUpdate, "onRemoteResources", 2, [done](const auto& answer) {
        if (done) done(answer[0].AsBool(), answer[1].AsText());
    });
    Tell(kHotUpdate, "RemoteResources");
}
