// Google Play's asset packs. The callbacks of the latest request hear of every pack, also of those that were
// asked for earlier. A status is the store's own: 4 fetched, 5 failed.
#pragma once

#include <functional>
#include <string>
#include <vector>

class PlayAssetDeliveryInterface {
    using text = const std::string&;

public:
    using Packs = std::vector<std::string>;
    using Fetched = std::function<void(bool success, text pack, text result, int error)>;
    using Progress = std::function<void(text pack, int percent, int status)>;

    static std::string GetPackLocation(text pack, bool just_fetched);  // empty if the pack isn't installed
    static void GetPackStates(const Packs& packs, std::function<void(text pack, int status)> on_state);
    static void Fetch(const Packs& packs, Fetched on_fetched, Progress on_progress);
};
