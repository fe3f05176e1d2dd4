/*
 * Finds nodes of the current scene by name path or by the text they show, and describes the screen
 * in words. Searches and descriptions go through Walk, which skips hidden trees; most visitors
 * then ask InView whether a node's own box can be seen. FindVisible sends quoted text to FindText
 * and the rest to FindPath, which calls itself for each further part of the path. Nothing is
 * stored between calls, and the pointers handed out don't keep their nodes alive.
 */
#include "engine/run/Sight.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <typeinfo>

#include "engine/run/Stage.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/Values.h"

namespace {

using Visit = std::function<void(Node* node, int depth)>;

// In drawing order. Hidden trees are left out.
void Walk(Node* node, const Visit& visit, int depth = 0) {
    // Opacity 0 ends the walk only where it cascades. Otherwise children may still show, so the
    // node is visited as well.
    if (!node->Visible() || (node->Opacity() == 0 && node->CascadesOpacity())) return;
    visit(node, depth);
    for (const Ref<Node>& child : node->Children()) Walk(child, visit, depth + 1);
}

// Testing the width is enough: Common gives an empty Rect unless both sides are above 0.
bool InView(const Node* node) { return VisibleBox(node).w > 0; }

Rect Common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    const float w = std::min(a.Right(), b.Right()) - x, h = std::min(a.Top(), b.Top()) - y;
    // Boxes that only touch have nothing in common: 0 to 10 and 10 to 20 give x = 10 and w = 0.
    return w > 0 && h > 0 ? Rect{x, y, w, h} : Rect{};
}

Rect BoxOnScreen(const Node* node) { return node->ToWorld().Bounds({0, 0, node->Size().x, node->Size().y}); }

std::string OwnText(const Node* node) {
    // Only an empty field answers here; one with content goes on to the checks below.
    if (auto* field = dynamic_cast<const TextField*>(node); field && field->String().empty())
        return field->Placeholder();
    if (auto* text = dynamic_cast<const Text*>(node)) return text->String();
    if (auto* digits = dynamic_cast<const NumberText*>(node)) return digits->String();
    return {};
}

void FindPath(Node* under, std::string_view path, std::vector<Node*>& found) {
    const size_t slash = path.find('/');
    std::string_view name = path.substr(0, slash);
    int number = 0, seen = 0;  // number 0: all nodes of that name
    if (const size_t open = name.find('['); open != name.npos) {
        // For "Item[2]", atoi reads "2]" and stops at the bracket. Anything that isn't a number
        // gives 0, so all nodes match.
        number = std::atoi(std::string(name.substr(open + 1)).c_str());
        name = name.substr(0, open);
    }
    Walk(under, [&](Node* node, int depth) {
        // In a nested call `under` has matched the part before, so it must not match again: "A/A"
        // needs a second A below the first. A scene without a parent can match by its own name.
        if ((depth == 0 && node->Parent()) || node->Name() != name) return;
        // A node in the middle of a path need only be shown, since a parent with no size can have
        // children in view. The last one must be in view itself.
        if (slash != path.npos ? !node->ShownInScene() : !InView(node)) return;
        // Counts only nodes that passed the tests above, and starts again for each parent that the
        // path went through.
        if (number > 0 && ++seen != number) return;
        if (slash == path.npos)
            found.push_back(node);
        else
            FindPath(node, path.substr(slash + 1), found);
    });
}

std::vector<Node*> FindText(Scene* scene, std::string_view text) {
    std::vector<Node*> whole, part;
    Walk(scene, [&](Node* node, int) {
        const std::string own = OwnText(node);
        if (own.empty() || !InView(node)) return;
        if (own == text)
            whole.push_back(node);
        else if (own.find(text) != own.npos)
            part.push_back(node);
    });
    // With "Play" and "Play again" on the screen, a search for "Play" gives only the first.
    return whole.empty() ? part : whole;
}

std::string KindOf(const Node* node) {
    // The buffer comes from malloc and is null on failure, which free accepts.
    char* name = abi::__cxa_demangle(typeid(*node).name(), nullptr, nullptr, nullptr);
    std::string kind = name ? name : "?";
    std::free(name);
    return kind;
}

}  // namespace

Rect VisibleBox(const Node* node) {
    if (!node->ShownInScene()) return {};
    const Vec2 design = Stage::Get().DesignSize();
    Rect box = Common(BoxOnScreen(node), {0, 0, design.x, design.y});
    // Starts at the parent, so a node's own clipping doesn't cut its box. Once empty, the box
    // stays empty.
    for (const Node* above = node->Parent(); above; above = above->Parent()) {
        auto* widget = dynamic_cast<const Widget*>(above);
        if (widget && widget->ClipsTouches()) box = Common(box, BoxOnScreen(above));
    }
    return box;
}

std::vector<Node*> FindVisible(std::string_view what) {
    Scene* scene = Stage::Get().Current();
    if (!scene || what.empty()) return {};
    // A lone quote or an empty pair of quotes isn't a text search and is looked up as a name.
    if (what.size() > 2 && what.starts_with('"') && what.ends_with('"'))
        return FindText(scene, what.substr(1, what.size() - 2));
    std::vector<Node*> found;
    FindPath(scene, what, found);
    return found;
}

std::string TextOf(const Node* node) {
    std::string all;
    // Walk changes nothing itself, and this visitor only reads.
    Walk(const_cast<Node*>(node), [&](Node* below, int) {
        const std::string own = OwnText(below);
        // There is no InView test here, so texts scrolled out of view count too.
        if (!own.empty()) all += (all.empty() ? "" : " ") + own;
    });
    return all;
}

std::string DescribeScreen() {
    Scene* scene = Stage::Get().Current();
    if (!scene) return "  nothing\n";
    std::string all;
    Walk(scene, [&](Node* node, int depth) {
        const std::string text = OwnText(node);
        if ((node->Name().empty() && text.empty()) || !InView(node)) return;
        const Rect box = VisibleBox(node);
        char place[80];
        std::snprintf(place, sizeof place, " at %.0f %.0f, %.0f x %.0f", box.Middle().x, box.Middle().y,
                      box.w, box.h);
        auto* widget = dynamic_cast<const Widget*>(node);
        // Depth counts skipped nodes as well, so a line may be indented by more than one step
        // below the line above.
        all += std::string(2 * depth + 2, ' ') + (node->Name().empty() ? "-" : node->Name()) + " (" +
               KindOf(node) + ")" + (text.empty() ? "" : " \"" + text + "\"") + place +
               (!widget || !widget->TouchOn() ? ""
                : widget->Enabled()           ? ", touchable"
                                              : ", disabled") +
               "\n";
    });
    return all.empty() ? "  nothing with a name or a text\n" : all;
}
