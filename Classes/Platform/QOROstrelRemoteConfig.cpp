/*
 * Passes each key to the host's remote config class and returns the text it gets, with nothing
 * stored in between.
 */
#include "Platform/QOROstrelRemoteConfig.h"

#include "Platform/HostFacts.h"

namespace {

const char kClass[] = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelRemoteConfig";

}  // namespace

std::string QOROstrelRemoteConfig::GetConfigValue(const std::string& key) {
    return host_facts::HostText(kClass, "getConfigValue", key);
}

std::string QOROstrelRemoteConfig::GetOptValueForKey(const std::string& key) {
    return host_facts::HostText(kClass, "getOptConfigValue", key);
}
