/*
 * Counts frames and, at most every half second, writes the rate and the painter's counts into a
 * text. SetShown makes or drops that text, and Draw does nothing without it.
 */
#include "engine/run/FrameStats.h"

#include <cmath>
#include <string>

#include "engine/render/Painter.h"
#include "engine/widgets/Text.h"

namespace {

constexpr double kSecsToRead = 0.5;

struct Line {
    Ref<Text> text = Make<Text>("", "fonts/font_ui.ttf", 20.f);
    double since = 0;
    int frames = 0;
};
std::unique_ptr<Line> line;  // null while the line is hidden

}  // namespace

void FrameStats::SetShown(bool shown) {
    if (!shown) return line.reset();
    line = std::make_unique<Line>();
    line->text->SetAnchor({0, 0});
    line->text->SetPosition(8, 4);
    line->text->SetTextColor(kWhite);
    line->text->SetOutline({0, 0, 0, 255}, 2);
}

void FrameStats::Draw(Painter& painter, double time) {
    if (!line) return;
    ++line->frames;
    if (const double secs = time - line->since; secs >= kSecsToRead) {
        // The rate is an average over the time since the last update: 31 frames in 0.5 s read as
        // 62.
        line->text->SetString(std::to_string(std::lround(line->frames / secs)) + " fps   " +
                              std::to_string(painter.DrawCalls()) + " calls   " +
                              std::to_string(painter.Quads()) + " quads");
        line->since = time;
        line->frames = 0;
    }
    line->text->Visit(painter, {}, 1);
}
