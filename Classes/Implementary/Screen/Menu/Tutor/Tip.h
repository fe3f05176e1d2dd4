// A tutorial's tip, which covers the screen until the player answers it: what it shows, and where.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/scene/Node.h"

// An opening in the dark mask. It follows its widget, and closes while the widget can't be seen.
struct Hole {
    static Hole Around(Node* node, float grow = 1) { return {.node = node, .grow = grow}; }
    static Hole Sized(Node* node, Vec2 size, Vec2 shift = {}) {
        return {.node = node, .size = size, .shift = shift};
    }
    static Hole ShapeOf(Node* node) { return {.node = node, .is_shaped = true}; }
    static Hole At(Rect place) { return {.place = place}; }

    std::optional<Rect> Box() const;  // on the screen
    void ScrollIntoView() const;

    Weak<Node> node = {};
    float grow = 1;
    Vec2 size = {}, shift = {};  // in the layout's units; no `size`: as large as the widget
    float ratio = 0.8f;          // of the oval's height to its width
    bool is_shaped = false;      // like the widget's picture, not an oval
    Rect place = {};             // of a hole without a widget
};

struct TutorTip {
    std::string text = {};  // empty: no board
    Hole hole = {}, second_hole = {};
    bool has_hand = true;        // without hand or hole any touch answers
    bool allow_outside = false;  // after a while a touch beside the hole answers too
    bool cook_waves = true;      // false: the cook points
    bool slash_breaks = false;   // each "/" of the text begins a line
    int touches = 1;             // how many in quick succession answer the tip
};

enum class TipAnswer { Target, Outside, TimeUp };

struct BoardPlace {
    Vec2 middle;
    bool is_mirrored = false;  // the cook stands on its right
};

// Puts the board on the half of the screen without the hole, and clear of both holes where there is room.
BoardPlace LayoutTipsBoard(Vec2 screen, Vec2 home, Vec2 size, Rect hole, Rect second_hole = {});
