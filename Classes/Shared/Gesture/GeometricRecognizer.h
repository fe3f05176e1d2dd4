// Tells what one stroke of a finger draws: the nearest of its templates, by the mean distance of points after
// both strokes were brought to one size and place. It knows directions: a line to the right isn't one to the
// left. On purpose: every stroke gets a kind, however far it is from all templates.
#pragma once

#include <vector>

namespace FingerRecognizer {

// What a touch was. A kind with _R is the same figure, drawn from the other end.
enum E_INPUT_KIND {
    INPUT_CLICK = 0,
    INPUT_DOUBLE_CLICK = 1,
    INPUT_UP_TO_DOWN_LINE = 2,
    INPUT_DOWN_TO_UP_LINE = 3,
    INPUT_LEFT_TO_RIGHT_LINE = 4,
    INPUT_RIGHT_TO_LEFT_LINE = 5,
    INPUT_LINE_DOWN_DIAGONAL_LTR = 6,
    INPUT_LINE_DOWN_DIAGONAL_RTL = 7,
    INPUT_LINE_UP_DIAGONAL_LTR = 8,
    INPUT_LINE_UP_DIAGONAL_RTL = 9,
    INPUT_TRIANGLE = 10,
    INPUT_TRIANGLE_R = 11,
    INPUT_RECTANGLE = 12,
    INPUT_RECTANGLE_R = 13,
    INPUT_CIRCLE = 14,
    INPUT_CIRCLE_R = 15,
    INPUT_STAR = 18,
    INPUT_DOWN = 20,  // a V
    INPUT_DOWN_R = 21,
    INPUT_UP = 22,
    INPUT_UP_R = 23,
    INPUT_LEFT = 24,
    INPUT_LEFT_R = 25,
    INPUT_RIGHT = 26,
    INPUT_RIGHT_R = 27,
    INPUT_X = 28,
    INPUT_W = 29,
    INPUT_DELETE = 31,
    INPUT_ARROW = 32,
    INPUT_NONE = 33
};

struct Point2D {
    double x = 0, y = 0;  // y down, in any unit
};
using Path = std::vector<Point2D>;

struct GestureTemplate {
    E_INPUT_KIND kind;
    Path path;  // normalised
};

struct GestureMatch {
    E_INPUT_KIND kind = INPUT_NONE;
    double score = 0;  // 1 is perfect; it may fall below 0
};

class GeometricRecognizer {
public:
    void loadTemplates();  // those of SampleGestures
    void addTemplate(E_INPUT_KIND kind, const Path& path);
    const std::vector<GestureTemplate>& templates() const { return templates_; }
    GestureMatch recognize(const Path& path) const;

    // Also finds strokes turned by up to 45 degrees. Applies to templates added and strokes recognised from
    // now on.
    void setRotationInvariance(bool on) { rotation_invariant_ = on; }

private:
    Path normalizePath(const Path& path) const;
    double distanceAtBestAngle(const Path& path, const Path& sample) const;

    std::vector<GestureTemplate> templates_;
    bool rotation_invariant_ = false;
};

}  // namespace FingerRecognizer
