/*
 * Fits layouts drawn at the editor's resolution to the real screen. InitResolutionInfo gives the
 * stage a rule for its design size; the other methods compare that size with the editor's to scale
 * or move nodes. The editor resolution must be set first, since the rule copies its height and the
 * scale divides by both sides.
 */
#include "Core/FitResolution.h"

#include <algorithm>

#include "Core/Singleton.h"
#include "engine/base/Log.h"
#include "engine/run/Stage.h"
#include "engine/scene/Node.h"

namespace {

constexpr float kSquarest = 0.75f;       // height to width; squarer screens get a fixed shape
constexpr float kSquareHeight = 0.55f;   // height to width of the fixed shape, with bars above and below
constexpr float kWidest = 1760 / 720.f;  // width to height; on wider screens bars stand at both sides

}  // namespace

FitResolution* FitResolution::SharedFitResolution() { return Singleton<FitResolution>::Get(); }

void FitResolution::PurgeFitResolution() { Singleton<FitResolution>::Purge(); }

void FitResolution::InitResolutionInfo() {
    const float height = editor_resolution_.y;
    // With a height of 720, 1920 x 1080 pixels give 1280 x 720, and 2400 x 900 is capped at 1760 x
    // 720. At 1000 x 800 the ratio 0.8 exceeds 0.75, so the fixed shape gives about 1309 x 720.
    Stage::Get().SetFitRule([height](Vec2 pixels) {
        const bool square = pixels.y / pixels.x > kSquarest;
        const float shape = square ? 1 / kSquareHeight : std::min(pixels.x / pixels.y, kWidest);
        return Vec2{shape * height, height};
    });
    const Vec2 frame = Stage::Get().SurfaceSize(), design = GetResolutionSize();
    if (DeveloperMode())
        LogLine("screen %f x %f, editor %f x %f, design %f x %f", frame.x, frame.y, editor_resolution_.x,
                editor_resolution_.y, design.x, design.y);
}

Vec2 FitResolution::GetResolutionSize() const { return Stage::Get().DesignSize(); }

Vec2 FitResolution::GetResolutionScale() const {
    const Vec2 size = GetResolutionSize();
    return {size.x / editor_resolution_.x, size.y / editor_resolution_.y};
}

void FitResolution::FitNodeResolutionScale(Node* node) const {
    // Multiplies the node's present scale, so a second call would scale it again.
    node->SetScale(node->Scale() * GetResolutionScale());
}

void FitResolution::FitNodeScaleForEdit(Node* node) const {
    if (const float scale = GetResolutionScale().x; scale > 1) node->SetScale(scale);
}

void FitResolution::FitBackdrop(Node* node) const {
    // Never goes below 1: on narrower screens the backdrop overflows the sides instead of
    // shrinking and baring the top and bottom.
    if (node) node->SetScale(std::max(1.f, GetResolutionScale().x));
}

// With an editor width of 1580 and a design width of 1760, x = 1500 becomes about 1671 for Scaled,
// 1590 for Middle and 1680 for Right, which keeps the 80 to the right edge. Other values leave x
// alone.
float FitResolution::FitX(int fit, float x) const {
    const float width = GetResolutionSize().x, editor = editor_resolution_.x;
    if (fit == Scaled) return x * width / editor;
    if (fit == Middle) return width / 2 - (editor / 2 - x);
    return fit == Right ? width - (editor - x) : x;
}

// As long as the design height equals the editor's, each case returns y unchanged.
float FitResolution::FitY(int fit, float y) const {
    const float height = GetResolutionSize().y, editor = editor_resolution_.y;
    if (fit == Scaled) return y * height / editor;
    if (fit == Middle) return height / 2 - (editor / 2 - y);
    return fit == Top ? height - (editor - y) : y;
}

void FitResolution::FitNodeRelativeEditor(Node* node, int fit_x, int fit_y) const {
    // Takes the node's present position as the editor's, so call it once per layout: a second
    // Right fit would move 1680 on to 1860.
    FitNodeRelativeEditor(node, fit_x, fit_y, node->Position());
}

void FitResolution::FitNodeRelativeEditor(Node* node, int fit_x, int fit_y, Vec2 position) const {
    node->SetPosition(FitX(fit_x, position.x), FitY(fit_y, position.y));
}

void FitResolution::FitNodeHorizontalRelativeEditor(Node* node, int fit, float x) const {
    node->SetX(FitX(fit, x));
}

void FitResolution::FitNodeVerticalRelativeEditor(Node* node, int fit, float y) const {
    node->SetY(FitY(fit, y));
}

void FitResolution::FitNodeHorizontalRelativeEditorInWord(Node* node, int fit, float x) const {
    // The fitted x is a world coordinate and must be converted for the parent. A node without a
    // parent stays where it is.
    if (node->Parent()) node->SetX(node->Parent()->AnchorFromWorld({FitX(fit, x), 0}).x);
}

void FitResolution::FitNodeVerticalRelativeEditorInWord(Node* node, int fit, float y) const {
    if (node->Parent()) node->SetY(node->Parent()->AnchorFromWorld({0, FitY(fit, y)}).y);
}

void FitResolution::FitNodeRelativeEditorInWorld(Node* node, int fit_x, int fit_y) const {
    // The world position is read once, before either axis moves, so the change of x can't affect
    // y.
    FitNodeRelativeEditorInWorld(node, fit_x, fit_y, node->AnchorToWorld());
}

void FitResolution::FitNodeRelativeEditorInWorld(Node* node, int fit_x, int fit_y, Vec2 position) const {
    FitNodeHorizontalRelativeEditorInWord(node, fit_x, position.x);
    FitNodeVerticalRelativeEditorInWord(node, fit_y, position.y);
}
