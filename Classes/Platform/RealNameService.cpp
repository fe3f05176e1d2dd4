/*
 * Asks one of two host classes, chosen by whether the channel is Chinese, for the time left, with
 * 50000 as the default.
 */
#include "Platform/RealNameService.h"

#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"

int RealNameService::LeftTimeOnAntiAddiction() const {
    const bool china = ChannelInterface::SharedChannelInterface()->IsChinaChannel();
    return host_facts::Number(china ? "MerrowRealNameAntiaddiction" : "QZRealNameAntiaddiction",
                              "leftTimeOnAntiAddiction", 50000);
}
