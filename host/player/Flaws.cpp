/*
 * Searches a tree of nodes, or the text of a log, for flaws and gathers them as lines of text, one
 * for each flaw. The checks of a view share Walk, which visits a node before its children and lets
 * the check decide whether to go deeper. Each check measures boxes in world coordinates or asks
 * the widgets themselves, and names the culprit by its path or picture file. Nothing is kept
 * between calls, and an empty string means that no flaw was found.
 */
#include "host/player/Flaws.h"

#include <cctype>
#include <functional>
#include <sstream>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/run/Sight.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/TextField.h"
#include "host/player/Hand.h"

namespace {

constexpr float kSmallestPx = 17;
constexpr float kClearRim = 8;  // a picture's transparent rim may leave the screen

// `visit` answers whether to go on below the node.
void Walk(const Node* node, Flaws::Hidden hidden, const std::function<bool(const Node*)>& visit) {
    // With kOnlyShown a hidden node cuts off everything below it, even children that are visible
    // in themselves.
    if ((hidden == Flaws::kOnlyShown && !node->Visible()) || !visit(node)) return;
    for (const Ref<Node>& child : node->Children()) Walk(child, hidden, visit);
}

// Many buttons are pictures that take touches. Larger pictures are boards and backdrops, which only keep
// touches from what lies below.
bool IsButton(const Node* node) {
    // The limit is exclusive: a touchable picture 399 wide counts as a button, one 400 wide
    // doesn't.
    constexpr float kLargest = 400;
    auto* image = dynamic_cast<const ImageView*>(node);
    return dynamic_cast<const Button*>(node) || (image && image->TouchOn() && image->Size().x < kLargest);
}

// A "#" at the end or before a space or punctuation is a leftover sign, as in "Level #" or "#
// left". In "#5" it belongs to the text. The first "#" decides.
bool HoldsSign(const std::string& words) {
    const size_t at = words.find('#');
    return at != words.npos && (at + 1 == words.size() || !std::isalnum(words[at + 1]));
}

// The first word of two or more Latin letters that isn't a name. Empty if the text holds an address.
std::string LatinWord(const std::string& text) {
    // Compared with exact case. "Wi-Fi" stands as two entries because the hyphen splits it into
    // two words.
    static const std::set<std::string> kNames = {"ID",        "QQ",      "Wi",    "Fi",    "Google",
                                                 "Play",      "OK",      "Games", "Apple", "Facebook",
                                                 "Instagram", "English", "USD",   "gp"};
    if (text.find('@') != text.npos || text.find("://") != text.npos) return {};
    std::string word;
    // The added space ends the last word, which would otherwise never be checked.
    for (const char c : text + " ") {
        if (std::isalpha(static_cast<unsigned char>(c))) {
            word += c;
        } else {
            if (word.size() > 1 && !kNames.contains(word)) return word;
            word.clear();
        }
    }
    return {};
}

// Returns the first flaw that applies, so the order matters: an empty text is dealt with before
// its size or language is judged. Input fields are exempt, since the player fills them.
std::string FlawOf(const Text& text) {
    if (dynamic_cast<const TextField*>(&text)) return {};
    const Node* parent = text.Parent();
    const bool is_caption = dynamic_cast<const Button*>(parent);
    // An empty text is a flaw only on a button that has no other text either.
    if (text.String().empty()) return is_caption && TextOf(parent).empty() ? "is empty" : "";
    const std::string words = "\"" + text.String() + "\" ";
    if (HoldsSign(text.String())) return words + "lacks its value";
    if (User().GetCurLangue() == Language::ELangueType_Chinese && !LatinWord(text.String()).empty())
        return words + "isn't Chinese";
    if (text.Px() < kSmallestPx) return words + "is too small to read";
    // Forgives 0.3 of a line, as the last line needs less than its full height: three lines of 20
    // must fit into 54, not 60.
    if (text.Lines() > 1 && (static_cast<float>(text.Lines()) - 0.3f) * text.LineHeight() > text.Size().y)
        return words + "is too long for its box";
    if (is_caption && text.Lines() == 1 && text.NaturalSize().x * text.Scale().x > parent->Size().x)
        return words + "is wider than its button";
    return {};
}

}  // namespace

std::string Flaws::Missing(std::string_view log) {
    std::string found;
    std::istringstream lines{std::string(log)};
    for (std::string line; std::getline(lines, line);)
        for (const char* sign : {"no widget", "no text has", "no picture", "no such", "no armature",
                                 "no animation", "lacks the bone", "missing or empty"})
            if (line.find(sign) != line.npos) {
                // One line of the log may hold several signs; the break keeps it from being
                // reported twice.
                found += line + "\n";
                break;
            }
    return found;
}

std::string Flaws::OffScreen(const Node* root, Hidden hidden, const std::set<std::string>& apart_from) {
    const Vec2 screen = Stage::Get().DesignSize();
    std::string found;
    Walk(root, hidden, [&](const Node* node) {
        // Leaves out the named node together with all that lies below it.
        if (apart_from.contains(node->Name())) return false;
        const Rect box = node->ToWorld().Bounds({0, 0, node->Size().x, node->Size().y});
        // Other nodes get one unit of tolerance, so that rounding isn't reported.
        const float slack = dynamic_cast<const ImageView*>(node) ? kClearRim : 1;
        const bool is_off = box.x < -slack || box.y < -slack || box.Right() > screen.x + slack ||
                            box.Top() > screen.y + slack;
        if (is_off && (IsButton(node) || dynamic_cast<const Text*>(node)))
            found += Hand::PathOf(node) + " is off the screen\n";
        // A scrolling view is itself checked, but its content may rightly lie outside the screen.
        return !dynamic_cast<const ScrollView*>(node);
    });
    return found;
}

std::string Flaws::ShortScenes(const Node* root, Hidden hidden) {
    constexpr float kLeastScene = 1500;
    const float screen = Stage::Get().DesignSize().x;
    const auto box_of = [](const Node* node) {
        return node->ToWorld().Bounds({0, 0, node->Size().x, node->Size().y});
    };
    std::string found;
    Walk(root, hidden, [&](const Node* node) {
        const auto* image = dynamic_cast<const ImageView*>(node);
        // The smaller of the two widths counts, so a small picture stretched across the screen
        // isn't taken for a scene.
        if (!image || std::min(image->Size().x, image->PictureSize().x) < kLeastScene)
            return !dynamic_cast<const ScrollView*>(node);
        // Grows the scene's span by its direct child pictures: one from 0 to 1500 with a child
        // from 1500 to 1700 covers a screen 1700 wide.
        float left = box_of(image).x, right = box_of(image).Right();
        for (const Ref<Node>& child : image->Children())
            if (dynamic_cast<const ImageView*>(child.get()))
                left = std::min(left, box_of(child).x), right = std::max(right, box_of(child).Right());
        if (left > 1 || right < screen - 1) found += image->File() + " ends before the screen\n";
        // The children have been counted as part of this scene, so they aren't judged again as
        // scenes of their own.
        return false;
    });
    return found;
}

std::string Flaws::Unfinished(const Node* root) {
    std::string found;
    Walk(root, kOnlyShown, [&](const Node* node) {
        // A node without a visible area is passed over, but its children may still show, so the
        // walk goes on below it.
        if (VisibleBox(node).w == 0) return true;
        std::string flaw;
        if (auto* text = dynamic_cast<const Text*>(node)) flaw = FlawOf(*text);
        // Buttons that are disabled or take no touches may lack a handler.
        if (auto* button = dynamic_cast<const Button*>(node))
            if (button->TouchOn() && button->Enabled() && !button->HasTouchHandler()) flaw = "does nothing";
        if (!flaw.empty()) found += Hand::PathOf(node) + " " + flaw + "\n";
        return true;
    });
    return found;
}
