// Strokes of a finger are recognised as gestures.
#include "Shared/Gesture/SampleGestures.h"
#include "Shared/Gesture/TouchManager.h"
#include "engine/base/Clock.h"
#include "engine/run/Stage.h"
#include "engine/scene/Scene.h"

using namespace FingerRecognizer;

namespace {

// Recognises one stroke with the full set of templates, loaded anew for each call.
E_INPUT_KIND KindOf(const Path& path) {
    GeometricRecognizer known;
    known.loadTemplates();
    return known.recognize(path).kind;
}

TEST(Gestures, EverySampleIsFoundAgainWhereverAndHoweverLargeItIsDrawn) {
    GeometricRecognizer known;
    known.loadTemplates();
    EXPECT_EQ(known.templates().size(), 27u);
    for (const SampleGesture& sample : SampleGestures()) {
        for (const bool reversed : {false, true}) {
            const E_INPUT_KIND kind = reversed ? sample.reversed : sample.kind;
            // INPUT_NONE marks a direction that has no gesture of its own.
            if (kind == INPUT_NONE) continue;
            // rend() - 1 stops before the sample's first point, so a path a, b, c becomes c, b.
            Path path = reversed ? Path(sample.path.rbegin(), sample.path.rend() - 1) : sample.path;
            // Both axes get the same factor, so the shape is kept. A score of 1 shows that neither
            // size nor place counts.
            for (Point2D& p : path) p = {p.x * 3 - 500, p.y * 3 + 70};
            const GestureMatch match = known.recognize(path);
            EXPECT_EQ(match.kind, kind);
            EXPECT_NEAR(match.score, 1, 1e-6) << kind;
        }
    }
}

TEST(Gestures, LinesKnowTheirDirectionAndDegenerateStrokesAreSafe) {
    const struct {
        Path path;
        E_INPUT_KIND kind;
    } cases[] = {{{{0, 0}, {200, 0}}, INPUT_LEFT_TO_RIGHT_LINE},
                 {{{200, 0}, {0, 0}}, INPUT_RIGHT_TO_LEFT_LINE},
                 {{{5, 0}, {5, 90}}, INPUT_UP_TO_DOWN_LINE},
                 {{{5, 90}, {5, 0}}, INPUT_DOWN_TO_UP_LINE},
                 {{{0, 0}, {200, 3}}, INPUT_LINE_DOWN_DIAGONAL_LTR},  // a slight slope makes a diagonal
                 {{}, INPUT_NONE}};
    // Here y grows downwards: from {5, 0} to {5, 90} is a line down.
    for (const auto& [path, kind] : cases) EXPECT_EQ(KindOf(path), kind);
    // Points that all coincide have no length to scale by, yet they must still get a kind.
    // INPUT_NONE is left for an empty path, or for a recogniser without templates as below.
    EXPECT_NE(KindOf({{7, 7}, {7, 7}, {7, 7}}), INPUT_NONE) << "every stroke gets a kind";
    EXPECT_EQ(GeometricRecognizer().recognize({{0, 0}, {9, 9}}).kind, INPUT_NONE);
}

}  // namespace
