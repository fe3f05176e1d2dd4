// Where widgets stand, and how large they are.
#pragma once

#include <string_view>

#include "engine/base/Math.h"

class ImageView;
class Node;
class StaticRes;

// A widget with more than one place has a marker beside it for each. One that has a size gives that too.
void PlaceAt(Node* node, std::string_view marker);
// A button's "Image_icon", with its caption `room` to the right of the middle; without it the caption stands
// there.
void ShowButtonIcon(Node* button, bool shown, float room = 24);
// As large as the "Panel_picture" beside the image has room for, in its own proportions.
void FitPicture(ImageView* image, const StaticRes* res);
void FitPicture(ImageView* image, const StaticRes* res, Vec2 room);

// The children that show take the cells of the holder's box, in their order. Rows that aren't full, and a
// grid that isn't, stand in the middle.
void Arrange(Node* holder, int columns, int rows);

// In the space of `host`; without one, on the screen.
Vec2 MiddleOf(const Node* node, const Node* host = nullptr);
