/*
 * Checks which hosts are reached without the proxy, first by asking IsDirect and then by letting
 * WebSockets connect while a local server plays the proxy.
 */
#include "engine/net/Proxy.h"

#include "engine/net/WebSocket.h"
#include "tests/MainThread.h"
#include "tests/engine/net/LoopbackServer.h"

namespace {

TEST(Proxy, WhatIsReachedPastIt) {
    // Hosts on this machine are direct whatever the list says. a.example matches only as a whole,
    // so aa.example doesn't, while .b.example takes in the hosts below it.
    const struct {
        const char *no_proxy, *host;
        bool is_direct;
    } cases[] = {
        {"", "localhost", true},
        {"", "127.0.0.1", true},
        {"", "elsewhere.example", false},
        {"a.example, .b.example", "a.example", true},
        {"a.example, .b.example", "www.b.example", true},
        {"a.example, .b.example", "127.0.0.1", true},
        {"a.example, .b.example", "aa.example", false},
        {"*", "elsewhere.example", true},
    };
    for (const auto& [no_proxy, host, is_direct] : cases) {
        setenv("no_proxy", no_proxy, 1);
        EXPECT_EQ(IsDirect(host), is_direct) << host << " with " << no_proxy;
    }
    unsetenv("no_proxy");
}

TEST(Proxy, WebSocketsTakeItToServersElsewhereOnly) {
    std::string heard;
    LoopbackServer server([](const std::string&) { return ""; });
    LoopbackServer proxy([&](const std::string& request) { return heard += request, ""; });
    setenv("http_proxy", (proxy / "").c_str(), 1);
    for (const std::string& address : {(server / "").substr(7), std::string("elsewhere.example:80")}) {
        bool is_over = false;
        const WebSocket socket(address, {.error = [&](WebSocket::Error) { is_over = true; }}, 100);
        EXPECT_TRUE(RunQueueUntil([&] { return is_over; })) << address;
    }
    unsetenv("http_proxy");
    // Had the local address gone through the proxy as well, heard would start with the CONNECT for
    // that one, as it is tried first.
    EXPECT_THAT(heard, testing::StartsWith("CONNECT elsewhere.example:80 "));
}

}  // namespace
