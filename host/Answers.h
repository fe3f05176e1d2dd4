// The desktop's stand-in for the application around the game: store, ads, accounts, cloud, device. Nothing
// needs a network, and no money moves. README.md in this folder tells what it does, and how scripts steer it.
#pragma once

#include <string>
#include <vector>

struct HostOptions {
    bool headless = false;   // nobody sits before it: the game may end without a question
    bool developer = false;  // a typed code that nobody knows is taken for its own content
    std::string language;    // "zh": what the device speaks; none: the desktop's
    std::string channel;     // the store that the game believes to come from: "GooglePlay", "Vivo"; none
    // What the device remembers, and what the services do: several devices can share the second. Without a
    // folder it lives in memory.
    std::string device_folder, services_folder;
    bool confirms = false;  // each sheet takes its first choice at once
    // How the game gets what its slim package lacks: "bundles", "packs" or "hot"; none, and it has all.
    std::string delivery;
    std::string served_folder = "build/delivery/server";  // what the content servers hand out
};

// Takes the place of a host that is there.
void RegisterHost(const HostOptions& options);
void ReleaseHost();
const std::vector<std::string>& HostChannels();

// One of the host's script lines, such as "answer purchaseItem twice". What went wrong; empty when all went
// well.
std::string TellHost(const std::string& line);
