/*
 * Builds the settings once, at the first call, and fills the host's port into addresses that ask
 * for it.
 */
#include "Platform/Web/ServiceSettings.h"

#include "Platform/Bridge/HostFacts.h"
#include SERVICE_SETTINGS_HEADER

const ServiceSettings& ServiceSettings::Get() {
    static const ServiceSettings settings = BuildServiceSettings();
    return settings;
}

std::string ServiceSettings::Address(std::string setting) {
    constexpr std::string_view kPort = "{port}";
    // An address without the mark comes back unchanged, and the host isn't asked.
    if (const size_t at = setting.find(kPort); at != setting.npos)
        setting.replace(at, kPort.size(),
                        std::to_string(host_facts::AskNumber(host_classes::kCommon, "getLoopbackPort")));
    return setting;
}
