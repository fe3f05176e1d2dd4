// What a player would see to be wrong with a view. Each answer has a line for every flaw.
#pragma once

#include <set>
#include <string>
#include <string_view>

class Node;

namespace Flaws {

// The lines of a log that tell of a missing widget, text, picture or animation.
std::string Missing(std::string_view log);

// Buttons and texts that reach beyond the screen. What lies in a view that scrolls may.
enum Hidden { kOnlyShown, kHiddenToo };
std::string OffScreen(const Node* root, Hidden hidden, const std::set<std::string>& apart_from = {});

// Scenes that end before the screen does: pictures of 1500 or more, with those that continue them.
std::string ShortScenes(const Node* root, Hidden hidden);

// Of a view that shows its content: buttons without an action or a caption, and texts that are too long for
// their place or still hold the sign of a value.
std::string Unfinished(const Node* root);

}  // namespace Flaws
