// Fits what was laid out for one landscape size to the device's screen: the height stays, the width follows
// the screen's shape. Its helpers keep nodes at their place relative to the edges or the middle.
#pragma once

#include "engine/base/Math.h"

class Node;

class FitResolution {
public:
    // How a coordinate follows the real size. Any other value keeps it.
    enum FitType {
        Scaled = 1,  // in proportion
        Middle = 2,  // same distance from the middle
        Top = 3,     // same distance from the upper edge; y only
        Right = 6,   // same distance from the right edge; x only
    };

    static FitResolution* SharedFitResolution();
    static void PurgeFitResolution();

    void SetEditorResolution(Vec2 size) { editor_resolution_ = size; }
    Vec2 editor_resolution() const { return editor_resolution_; }

    // Chooses the design size, now and whenever the screen changes its size.
    void InitResolutionInfo();
    Vec2 GetResolutionSize() const;
    Vec2 GetResolutionScale() const;  // the design size divided by the editor's

    void FitNodeResolutionScale(Node* node) const;
    void FitNodeScaleForEdit(Node* node) const;  // enlarges on screens wider than the editor's, never shrinks
    // Enlarges a background picture on screens wider than the editor's. Call it again when the window changes
    // its size. `node` may be null.
    void FitBackdrop(Node* node) const;

    // Fit the node's position, or the given one, in its parent's space.
    void FitNodeRelativeEditor(Node* node, int fit_x, int fit_y) const;
    void FitNodeRelativeEditor(Node* node, int fit_x, int fit_y, Vec2 position) const;
    void FitNodeHorizontalRelativeEditor(Node* node, int fit, float x) const;
    void FitNodeVerticalRelativeEditor(Node* node, int fit, float y) const;

    // Fit a position in the scene's space. Nodes without a parent stay where they are.
    void FitNodeRelativeEditorInWorld(Node* node, int fit_x, int fit_y) const;
    void FitNodeRelativeEditorInWorld(Node* node, int fit_x, int fit_y, Vec2 position) const;
    void FitNodeHorizontalRelativeEditorInWord(Node* node, int fit, float x) const;
    void FitNodeVerticalRelativeEditorInWord(Node* node, int fit, float y) const;

    void FitNode(Node* node, int fit_x, int fit_y) const {}  // does nothing, on purpose

private:
    float FitX(int fit, float x) const;
    float FitY(int fit, float y) const;

    Vec2 editor_resolution_{1580, 720};
};
