// Where widgets stand, and how large they are.
#pragma once

#include <string_view>

#include "engine/base/Math.h"

class ImageView;
class Node;
class StaticRes;

// Moves the node to its sibling `marker`, and gives it the marker's size unless that is 0.
void PlaceAt(Node* node, std::string_view marker);
// Shows or hides a button's "Image_icon". With the icon, the caption stands `room` to the right of the
// middle, else in the middle.
void ShowButtonIcon(Node* button, bool shown, float room = 24);
// Makes the image as large as the "Panel_picture" beside it has room for, in the picture's proportions.
void FitPicture(ImageView* image, const StaticRes* res);
void FitPicture(ImageView* image, const StaticRes* res, Vec2 room);

// The visible children take the cells of the holder's box, in their order. A row or a grid that isn't full
// stands in the middle.
void Arrange(Node* holder, int columns, int rows);

// The node's middle in the space of `host`, or on the screen if `host` is null.
Vec2 MiddleOf(const Node* node, const Node* host = nullptr);
