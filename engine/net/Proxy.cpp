/*
 * Builds the list of hosts to reach without a proxy from the environment, and compares a host with
 * it.
 */
#include "engine/net/Proxy.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

std::string DirectHosts() {
    const char* named = std::getenv("no_proxy");
    if (!named) named = std::getenv("NO_PROXY");
    const std::string hosts = named ? named : "";
    return hosts == "*" ? hosts : "localhost,127.0.0.1," + hosts;  // "*" counts only when it stands alone
}

bool IsDirect(const std::string& host) {
    std::string hosts = DirectHosts();
    std::ranges::replace(hosts, ',', ' ');
    std::istringstream names(hosts);
    // The dot before both names keeps to whole parts: `lan` fits `lan` and `nas.lan`, but not
    // `wlan`.
    for (std::string name; names >> name;)
        if (name == "*" || ("." + host).ends_with(name.starts_with('.') ? name : "." + name)) return true;
    return false;
}
