/*
 * Each query is one static call to the host's class for remote values, made anew every time, since
 * nothing is kept here. A key goes out unchanged, and its value comes back as text.
 */
#include "Platform/QOROstrelRemoteConfig.h"

#include "Platform/Bridge/HostFacts.h"

namespace {

const char kOstrelConfig[] = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelRemoteConfig";

}  // namespace

bool QOROstrelRemoteConfig::IsActivated() {
    return AndroidCallStaticMethod::isValidBoolWithVoid(kOstrelConfig, "isActivated");
}

std::string QOROstrelRemoteConfig::GetConfigValue(const std::string& key) {
    return host_facts::AskText(kOstrelConfig, "getConfigValue", key);
}

std::string QOROstrelRemoteConfig::GetOptValueForKey(const std::string& key) {
    return host_facts::AskText(kOstrelConfig, "getOptConfigValue", key);
}
