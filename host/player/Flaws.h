// Finds flaws in a view that a player would see. Each function returns a line for every flaw.
#pragma once

#include <set>
#include <string>
#include <string_view>

class Node;

namespace Flaws {

// The lines of a log that tell of a missing widget, text, picture or animation.
std::string Missing(std::string_view log);

// Buttons and texts that reach beyond the screen, except inside views that scroll.
enum Hidden { kOnlyShown, kHiddenToo };
std::string OffScreen(const Node* root, Hidden hidden, const std::set<std::string>& apart_from = {});

// Scenes (pictures at least 1500 wide, with those that continue them) that end before the screen does.
std::string ShortScenes(const Node* root, Hidden hidden);

// For a view whose content is shown: buttons without an action or a caption, and texts that are too long for
// their place or still have a "#" in place of a value.
std::string Unfinished(const Node* root);

}  // namespace Flaws
