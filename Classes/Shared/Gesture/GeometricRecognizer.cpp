#include "Shared/Gesture/GeometricRecognizer.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "Shared/Gesture/SampleGestures.h"

namespace FingerRecognizer {
namespace {

constexpr int kPoints = 128;
constexpr double kSide = 250;
constexpr double kHalfDiagonal = 0.5 * kSide * std::numbers::sqrt2;

double getDistance(Point2D a, Point2D b) { return std::hypot(b.x - a.x, b.y - a.y); }

double pathLength(const Path& path) {
    double length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += getDistance(path[i - 1], path[i]);
    return length;
}

Point2D centroid(const Path& path) {
    Point2D sum;
    for (const Point2D& p : path) sum.x += p.x, sum.y += p.y;
    const auto count = static_cast<double>(path.size());
    return {sum.x / count, sum.y / count};
}

// Points at equal distances along the stroke. A stroke that doesn't move gives a single point.
Path resample(const Path& path) {
    const double interval = pathLength(path) / (kPoints - 1);
    Path even = {path.front()};
    if (interval == 0) return even;
    double passed = 0;
    Point2D from = path.front();
    for (size_t i = 1; i < path.size();) {
        const double d = getDistance(from, path[i]);
        if (passed + d < interval || d == 0) {
            passed += d;
            from = path[i++];
            continue;
        }
        const double t = (interval - passed) / d;
        from = {from.x + t * (path[i].x - from.x), from.y + t * (path[i].y - from.y)};
        even.push_back(from);
        passed = 0;
    }
    if (even.size() == kPoints - 1) even.push_back(path.back());
    return even;
}

Path rotateBy(Path path, double radians) {
    const Point2D c = centroid(path);
    const double cos = std::cos(radians), sin = std::sin(radians);
    for (Point2D& p : path)
        p = {c.x + (p.x - c.x) * cos - (p.y - c.y) * sin, c.y + (p.x - c.x) * sin + (p.y - c.y) * cos};
    return path;
}

Path rotateToZero(const Path& path) {
    const Point2D c = centroid(path);
    return rotateBy(path, -std::atan2(c.y - path.front().y, c.x - path.front().x));
}

// A line that is exactly upright or level is scaled along its length only.
Path scaleToSquare(Path path) {
    const auto [left, right] = std::ranges::minmax(path, {}, &Point2D::x);
    const auto [top, low] = std::ranges::minmax(path, {}, &Point2D::y);
    const double w = right.x - left.x, h = low.y - top.y;
    for (Point2D& p : path) p = {w == 0 ? 0 : p.x * kSide / w, h == 0 ? 0 : p.y * kSide / h};
    return path;
}

Path translateToOrigin(Path path) {
    const Point2D c = centroid(path);
    for (Point2D& p : path) p.x -= c.x, p.y -= c.y;
    return path;
}

double pathDistance(const Path& a, const Path& b) {
    const size_t count = std::min(a.size(), b.size());
    double sum = 0;
    for (size_t i = 0; i < count; ++i) sum += getDistance(a[i], b[i]);
    return sum / static_cast<double>(count);
}

}  // namespace

void GeometricRecognizer::loadTemplates() {
    for (const SampleGesture& sample : SampleGestures()) {
        addTemplate(sample.kind, sample.path);
        // The reversed path leaves out the sample's first point.
        if (sample.reversed != INPUT_NONE)
            addTemplate(sample.reversed, Path(sample.path.rbegin(), sample.path.rend() - 1));
    }
}

void GeometricRecognizer::addTemplate(E_INPUT_KIND kind, const Path& path) {
    if (!path.empty()) templates_.push_back({kind, normalizePath(path)});
}

Path GeometricRecognizer::normalizePath(const Path& path) const {
    const Path even = resample(path);
    return translateToOrigin(scaleToSquare(rotation_invariant_ ? rotateToZero(even) : even));
}

// The smallest distance when `path` is turned by up to 45 degrees, found by golden-section search.
double GeometricRecognizer::distanceAtBestAngle(const Path& path, const Path& sample) const {
    constexpr double kRange = 45, kStop = 2, kShare = 1 / std::numbers::phi;
    if (!rotation_invariant_) return pathDistance(path, sample);
    const auto at = [&](double degrees) {
        return pathDistance(rotateBy(path, degrees * std::numbers::pi / 180), sample);
    };
    double a = -kRange, b = kRange;
    double x1 = kShare * a + (1 - kShare) * b, x2 = (1 - kShare) * a + kShare * b;
    double f1 = at(x1), f2 = at(x2);
    while (b - a > kStop) {
        if (f1 < f2) {
            b = x2, x2 = x1, f2 = f1;
            f1 = at(x1 = kShare * a + (1 - kShare) * b);
        } else {
            a = x1, x1 = x2, f1 = f2;
            f2 = at(x2 = (1 - kShare) * a + kShare * b);
        }
    }
    return std::min(f1, f2);
}

GestureMatch GeometricRecognizer::recognize(const Path& path) const {
    if (path.empty() || templates_.empty()) return {};
    const Path candidate = normalizePath(path);
    double best = std::numeric_limits<double>::max();
    E_INPUT_KIND kind = INPUT_NONE;
    for (const GestureTemplate& sample : templates_)
        if (const double distance = distanceAtBestAngle(candidate, sample.path); distance < best) {
            best = distance;
            kind = sample.kind;
        }
    return {kind, 1 - best / kHalfDiagonal};
}

}  // namespace FingerRecognizer
