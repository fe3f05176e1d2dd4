// Measures what a frame of 600 nodes costs the main thread, when every fourth moves with its children: from
// actions and transforms to handing the picture over. Colouring the pixels doesn't count: the graphics card
// does it, or here other threads. Fails above 2 ms.
#include <cstdio>
#include <ctime>
#include <vector>

#include "bench/Surface.h"
#include "bench/Timing.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kCards = 150, kColumns = 15;  // a card has four nodes

double ThreadMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

Ref<Node> Card(int number) {
    auto card = Make<ImageView>("ui/slot-empty.png");
    card->SetPosition(80 + 100.f * static_cast<float>(number % kColumns),
                      50 + 68.f * static_cast<float>(number / kColumns));
    card->SetScale(0.6f);
    auto icon = Make<ImageView>(number % 2 ? "ui/gem.png" : "ui/coin.png");
    icon->SetPosition(card->Size() / 2);
    auto count = Make<ImageView>("ui/badge-red.png");
    auto words = Make<Text>(std::to_string(number), "fonts/font_ui.ttf", 22.f);
    words->SetPosition(count->Size() / 2);
    count->AddChild(words);
    card->AddChild(icon);
    card->AddChild(count);
    card->Run(RepeatForever(Sequence({RotateBy(10, 0.5f), RotateBy(-10, 0.5f)})));
    return card;
}

}  // namespace

int main() {
    const Surface surface;
    for (int i = 0; i < kCards; ++i) surface.scene->AddChild(Card(i));
    for (int i = 0; i < 30; ++i) Stage::Get().Frame(Stage::kInterval);  // texts and pictures are made here
    const int quads = Painter::Get().Quads(), calls = Painter::Get().DrawCalls();

    std::vector<double> times;
    for (int i = 0; i < 200; ++i) {
        const double start = ThreadMilliseconds();
        Stage::Get().Frame(Stage::kInterval);
        times.push_back(ThreadMilliseconds() - start);
        Painter::Get().Capture();  // so that the next frame doesn't wait for these pixels
    }
    const double time = Median(times);
    std::printf("%d pictures in %d draw calls, at most 2 ms a frame:\n%.3f\n", quads, calls, time);
    return quads < kCards * 4 || time > 2;
}
