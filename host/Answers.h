// The desktop's stand-in for the application around the game: store, ads, accounts, cloud, device. Nothing
// needs a network, and no money moves. README.md in this folder tells what it does, and how scripts steer it.
#pragma once

#include <string>
#include <vector>

struct HostOptions {
    bool headless = false;   // no player is there: the game may end without asking
    bool developer = false;  // an unknown gift code counts as the gift's content
    std::string language;    // the device's, such as "zh"; empty: the desktop's
    std::string channel;     // the store that the game seems to come from: "GooglePlay", "Vivo"; may be empty
    // Where the device and the services keep their data. Several devices can share a services folder. Empty:
    // in memory only.
    std::string device_folder, services_folder;
    bool confirms = false;  // the host's dialogs agree at once, without opening
    // How the game gets what its slim package lacks: "bundles", "packs" or "hot"; empty: it lacks nothing.
    std::string delivery;
    std::string served_folder = "build/delivery/server";  // what the content servers hand out
};

// Replaces an earlier host.
void RegisterHost(const HostOptions& options);
void ReleaseHost();
const std::vector<std::string>& HostChannels();

// Runs one of the host's script lines, such as "answer purchaseItem twice". Returns what went wrong; empty
// when all went well.
std::string TellHost(const std::string& line);
