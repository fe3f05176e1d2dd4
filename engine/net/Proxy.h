// Which servers are reached directly, though the device's settings name a proxy.
#pragma once

#include <string>

// As `no_proxy` lists them: the device itself, which its proxy can't reach, and what `no_proxy` names.
std::string DirectHosts();
// Whether DirectHosts() has `host`, or a domain that holds it.
bool IsDirect(const std::string& host);
