// Measures a screen on which nothing changes: a frame may take at most 0.05 of the time to draw it anew.
#include <cstdio>

#include "bench/Surface.h"
#include "bench/Timing.h"
#include "engine/layout/Layout.h"

namespace {

double MillisecondsOfFrame(bool redraw) {
    constexpr int kFrames = 100;
    const double secs = SecondsOf([&] {
        for (int i = 0; i < kFrames; i++) {
            if (redraw) Painter::Get().Redraw();
            Stage::Get().Frame(0);                 // no time passes, so its animations stand still
            if (redraw) Painter::Get().Capture();  // waits until everything is drawn
        }
    });
    return secs * 1000 / kFrames;
}

}  // namespace

int main() {
    const Surface surface;
    auto gallery = BuildLayout("layout/gallery.json");
    if (!gallery) return std::puts("Run it in the repository's root folder, after a build."), 1;
    surface.scene->AddChild(gallery);
    MillisecondsOfFrame(true);  // texts and pictures are made here

    const double still = MillisecondsOfFrame(false), drawn = MillisecondsOfFrame(true);
    std::printf("%d things on the screen: %.3f ms a still frame, %.2f ms a drawn one\n",
                Painter::Get().Quads(), still, drawn);
    std::printf("still frame against a drawn one: %.4f (at most 0.05)\n", still / drawn);
    return still > drawn * 0.05;
}
