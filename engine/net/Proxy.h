// Which servers are reached directly, though the device's settings name a proxy.
#pragma once

#include <string>

// The device itself, which its proxy can't reach, and the hosts that `no_proxy` names; separated by commas.
std::string DirectHosts();
// Whether DirectHosts() has `host`, or a domain that holds it.
bool IsDirect(const std::string& host);
