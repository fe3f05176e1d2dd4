// Builds a pop-up of 60 nodes and more from a layout that is parsed already and shows it for the first time,
// as a share of a frame. At most 1, since a view opens in the middle of the play. Colouring the pixels is
// left to the graphics card.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <vector>

#include "bench/Surface.h"
#include "engine/layout/Layout.h"

namespace {

int Count(const Node* node) {
    int count = 1;
    for (const Ref<Node>& child : node->Children()) count += Count(child.get());
    return count;
}

}  // namespace

int main() {
    const Surface surface;
    const char* file = "layout/gallery.json";
    const auto first = BuildLayout(file);
    if (!first) return std::puts("Run it from the project's folder, after a build"), 1;
    const int nodes = Count(first.get());

    std::vector<double> times;
    for (int i = 0; i < 200; ++i) {
        const auto start = std::chrono::steady_clock::now();
        const auto root = BuildLayout(file);
        FitLayout(root, Stage::Get().VisibleSize());
        surface.scene->AddChild(root);
        Stage::Get().Frame(Stage::kInterval);
        times.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        Painter::Get().Capture();  // no frame waits for the pixels of the one before
        root->Remove();
    }
    std::ranges::nth_element(times, times.begin() + 100);
    const double popup = times[100] * 60 / nodes;
    std::printf("%d nodes in %.2f ms, 60 of them in %.2f ms, of a frame:\n%.3f\n", nodes, times[100] * 1000,
                popup * 1000, popup / Stage::kInterval);
    return popup > Stage::kInterval;
}
