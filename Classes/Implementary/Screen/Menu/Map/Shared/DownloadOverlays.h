// The bars that show a download on a restaurant, the bus or a city's card: copies of their view's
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

    // Replaces the host's bar, if it has one. Without `on_tap`, touches pass through the bar. Returns null
    // without a host.
    Node* Add(Node* host, const Callback& on_tap = {}) const;
    void AddForBundle(Node* host, int city, const Callback& on_tap = {}) const;  // also downloads the bundle
    static void Remove(Node* host);
    // Draws at most ten reports a second. `force` draws this one always, as for a download's last report.
    void Show(Node* host, const PackProgress& progress, bool force);

private:
    Node* template_ = nullptr;  // owned by the layout
    int64_t shown_ms_ = 0;
};
