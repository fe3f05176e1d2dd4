#include "Platform/Native/QORFirebaseRemoteConfig.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/PlatformCallbackManager.h"

namespace {

using Host = AndroidCallStaticMethod;

const char kFirebaseConfig[] = "com/orvane/tessmoor/bridge/sdk/firebase/AndroidBridgeFirebaseRemoteConfig";

int Bind(QORFirebaseRemoteConfig::Done done) {
    return PlatformCallbackManager::BindCallback([done = std::move(done)](const Value& answer) {
        if (done) done(answer["result"].AsBool());
    });
}

}  // namespace

void QORFirebaseRemoteConfig::SetSetting(const Value::Map& settings) {
    Host::callVoidWithString(kFirebaseConfig, "setSetting", ZRJSONUtils::ValueMapToJSONString(settings));
}
void QORFirebaseRemoteConfig::SetDefaults(const Value::Map& defaults) {
    Host::callVoidWithString(kFirebaseConfig, "setDefault", ZRJSONUtils::ValueMapToJSONString(defaults));
}

void QORFirebaseRemoteConfig::ConfigValueForKey(const std::string& key,
                                                std::function<void(const Value&)> done) {
    const Value value = Host::callStringWithString(kFirebaseConfig, "configValueForKey", key);
    if (done) PlatformCallbackManager::Async([done, value] { done(value); }, 0.1f);
}

void QORFirebaseRemoteConfig::Fetch(Done done) {
    Host::callVoidWithInt(kFirebaseConfig, "fetch", Bind(std::move(done)));
}
void QORFirebaseRemoteConfig::FetchWithExpirationDuration(double secs, Done done) {
    Host::callVoidWithDoubleInt(kFirebaseConfig, "fetchWithExpirationDuration", secs, Bind(std::move(done)));
}
void QORFirebaseRemoteConfig::FetchAndActivate(Done done) {
    Host::callVoidWithInt(kFirebaseConfig, "fetchAndActivate", Bind(std::move(done)));
}
void QORFirebaseRemoteConfig::Activate(Done done) {
    Host::callVoidWithInt(kFirebaseConfig, "activate", Bind(std::move(done)));
}
