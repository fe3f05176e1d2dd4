// The bars that show a download on a restaurant, the bus or a city's card: copies of one view's
// "Layout_hot_update_template".
#pragma once

#include <cstdint>

#include "Core/Callback.h"

class Node;
struct PackProgress;

class DownloadOverlays {
public:
    DownloadOverlays() = default;
    explicit DownloadOverlays(Node* root);

    // In place of the one that the host has. Without `on_tap`, touches pass through it. None without a host.
    Node* Add(Node* host, const Callback& on_tap = {}) const;
    void AddForBundle(Node* host, int city, const Callback& on_tap = {}) const;  // starts and follows it
    static void Remove(Node* host);
    // At most ten reports a second are drawn; `force`: the last one of a download.
    void Show(Node* host, const PackProgress& progress, bool force);

private:
    Node* template_ = nullptr;  // owned by the layout
    int64_t shown_ms_ = 0;
};
