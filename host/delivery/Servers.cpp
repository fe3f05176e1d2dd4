// The three content servers, and the script line that steers them.
#include <algorithm>

#include "Core/ThreadPoolManager.h"
#include "engine/scene/Scheduler.h"
#include "host/core/Host.h"
#include "host/delivery/ContentServer.h"
#include "host/delivery/Fetch.h"

namespace host {

namespace {

using namespace std::chrono_literals;

// PortOf and the steering line use this count for indexes into `host.content_servers`, so
// AddContentServers must add exactly as many.
constexpr int kServers = 3;

// Headless frames follow each other at once, so a script would give up while a file is still being sent or
// unpacked. This slows them down until all files are unpacked, and for a second after a server was last busy.
void Tick(Host& host, float secs) {
    const bool installs = !host.options.delivery.empty() && ThreadPoolManager::SharedManager()->IsWorking();
    // PackShelf keeps its fetch until the job ends, so this also covers the time in which a pack
    // is unzipped.
    bool is_busy = installs || Fetch::AnyExists();
    for (const auto& server : host.content_servers) {
        // Advance has to run for each server in each frame, so the loop doesn't stop at the first
        // busy one.
        server->Advance(secs);
        is_busy |= server->WasBusyWithin(1s);
    }
    // With 4 ms of sleep there are at most 250 frames a second.
    if (is_busy && host.options.headless) std::this_thread::sleep_for(4ms);
}

// May be called any number of times; the check keeps a single ticker for each host.
void StartTicking(Host& host) {
    if (!Scheduler::Get().Has(&host, "content servers"))
        Scheduler::Get().EveryFrame(&host, "content servers", [&host](float secs) { Tick(host, secs); });
}

// Asking for a port also starts the ticking, without which the servers wouldn't advance. An index
// outside 0 to 2 gives port 0 and starts nothing.
int PortOf(Host& host, int index) {
    if (index < 0 || index >= kServers) return 0;
    StartTicking(host);
    return host.content_servers[index]->Port();
}

bool Steer(ContentServer& server, const std::string& how, const std::string& detail) {
    using Manner = ContentServer::Manner;
    const double number = Value(detail).AsDouble();
    // The rate is written in KB and kept in bytes, so "slow 50" becomes 50000, while "cut 2000"
    // stays 2000.
    const std::map<std::string, Manner> manners = {{"normal", {}},
                                                   {"slow", {Manner::Slow, number * 1000}},
                                                   {"cut", {Manner::Cut, number}},
                                                   {"wrong", {Manner::Wrong, 0, detail}},
                                                   {"missing", {Manner::Missing}},
                                                   {"down", {Manner::Down}}};
    // "wrong" isn't among those that need a detail, because its file is optional.
    if (number < 0 || (detail.empty() && (how == "slow" || how == "cut" || how == "serves"))) return false;
    // This changes the folder and leaves the server's manner as it was.
    if (how == "serves") return server.SetFolder(detail), true;
    if (manners.contains(how)) server.SetManner(manners.at(how));
    return manners.contains(how);
}

}  // namespace

// `index` counts from 0, as PackShelf's jobs do. The closing "/" lets callers append a path
// directly.
std::string ContentAddress(Host& host, int index) {
    return "http://127.0.0.1:" + std::to_string(PortOf(host, index)) + "/";
}

void SetContentReachable(Host& host, bool reachable) {
    for (const auto& server : host.content_servers) server->SetReachable(reachable);
}

void AddContentServers(Host& host) {
    for (int number = 1; number <= kServers; ++number) {
        // Each request is noted under two names, such as "server2" and "download", so a script can
        // look for one server or for any of them.
        const auto heard = [&host, number](const std::string& path, const std::string& range) {
            for (const std::string& name : {"server" + std::to_string(number), std::string("download")})
                host.gate.Note(name, {path, range});
        };
        host.content_servers.push_back(std::make_shared<ContentServer>(host.options.served_folder, heard));
    }
    // Needed from the logo screen on, which waits while a worker thread checks the content.
    if (!host.options.delivery.empty()) StartTicking(host);
    // Scripts number the servers from 1, so 1 becomes index 0, and 0 becomes -1, which PortOf
    // answers with 0.
    host.gate.Add(kCommon, {{"getContentPort",
                             [&host](const Call& call) { return PortOf(host, call[0].AsInt() - 1); }}});
    host.AddLine("server",
                 "server 1|2|3|all normal | slow KB_A_SECOND | cut BYTES | wrong [FILE] | missing | down | "
                 "serves FOLDER",
                 2, 3, [&host](const Words& words) {
                     // Stays false if the first word names no server. For "all" the last result
                     // stands for the others too, since Steer judges the words and not the server.
                     bool is_understood = false;
                     for (int index = 0; index < kServers; ++index)
                         if (words[0] == "all" || words[0] == std::to_string(index + 1))
                             is_understood = Steer(*host.content_servers[index], words[1],
                                                   words.size() > 2 ? words[2] : "");
                     return is_understood ? "" : Host::kMiswritten;
                 });
}

}  // namespace host
