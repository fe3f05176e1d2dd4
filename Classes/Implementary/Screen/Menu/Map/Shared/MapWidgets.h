// Small things that the maps, the chapter screen and their menus all do to widgets.
#pragma once

#include <initializer_list>
#include <string_view>

#include "Core/Callback.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Math.h"

class Armature;
class ImageView;
class MapInfo;
class StaticRes;

// By the names that lead to it, "Image_info/Text_words".
template <class T = Node>
T* Find(Node* parent, std::string_view path) {
    T* found = nullptr;
    if (parent) WidgetLookup::Bind(parent, {{path, found}});
    return found;
}

void SetShown(Node* parent, std::initializer_list<std::string_view> paths, bool shown);
inline void ShowAll(Node* parent, std::initializer_list<std::string_view> paths) {
    SetShown(parent, paths, true);
}
inline void HideAll(Node* parent, std::initializer_list<std::string_view> paths) {
    SetShown(parent, paths, false);
}

// A widget with more than one place has a marker beside it for each. One that has a size gives that too.
void PlaceAt(Node* node, std::string_view marker);
// As large as the "Panel_picture" beside the image has room for, in its own proportions.
void FitPicture(ImageView* image, const StaticRes* res);

// In the space of `host`; without one, on the screen.
Vec2 MiddleOf(const Node* node, const Node* host = nullptr);
void Breathe(Node* node, float scale = 1);

// An armature of the animation table, over `at`, with its number as tag. Without the armature `done` runs at
// once, so that no sequence waits for it.
Armature* PlayOnce(Node* host, int animation, const Node* at, const Callback& done, float speed = 1);
// Moves the node and what it holds by the timeline of an animation's layout, for ever.
void LoopTimeline(Node* node, int animation);

MapInfo* CityShown();
