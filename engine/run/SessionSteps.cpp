// Carries out the commands of a session's script, such as "tap" and "wait".
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/run/Runner.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"
#include "engine/run/Stage.h"
#include "engine/run/WindowInput.h"
#include "engine/scene/Ancestors.h"
#include "engine/widgets/ScrollView.h"

namespace {

constexpr int kFinger = 1000;  // real fingers and the mouse have other ids
// Waiting may go on until so many real seconds have passed: headless frames run far ahead of threads and
// disks.
constexpr double kRealSecs = 60;

// A word that isn't a number gives 0, which callers have to refuse where it makes no sense.
double Number(const std::string& word) { return std::atof(word.c_str()); }

// Whether a touch that lands on `hit` counts for `wanted`. Plain pictures and texts count as touched when
// a node above them in the tree is; a button must be hit itself.
bool Reaches(const Node* hit, const Node* wanted) {
    // With a caption inside a button, a touch on the button counts for the caption. A touch on the
    // panel behind a button doesn't count for the button.
    auto* widget = dynamic_cast<const Widget*>(wanted);
    return hit && (IsUnder(hit, wanted) || (!(widget && widget->TouchOn()) && IsUnder(wanted, hit)));
}

std::string NameOf(const Node* node) {
    while (node && node->Name().empty()) node = node->Parent();
    return node ? node->Name() : "something without a name";
}

// In UTF-8, bytes of the form 10xxxxxx continue a character: é is C3 A9, so 2. The result is at
// least 1, so a loop over a text always moves on.
size_t CharacterLength(const std::string& text, size_t at) {
    size_t length = 1;
    while (at + length < text.size() && (text[at + length] & 0xC0) == 0x80) ++length;
    return length;
}

}  // namespace

// Aiming half a frame early keeps rounding from adding a frame: at 1/60 s each, 0.05 s ends at
// about 0.042 and takes three.
bool Session::Pass(double secs) {
    // Runs at least one frame, so that the last input takes effect.
    const double end = runner_.Seconds() + secs - Stage::kInterval / 2;
    do {
        if (!runner_.Frame()) ended_ = true;
    } while (!ended_ && runner_.Seconds() < end);
    return !ended_;
}

// The condition is tested before each frame, so what is true already costs none. False means
// either too late or ended, and callers look at `ended_` to tell which.
bool Session::Until(double secs, const std::function<bool()>& is_true) {
    using Real = std::chrono::steady_clock;
    const double end = runner_.Seconds() + secs;
    // Both limits must pass before it gives up: 5 s of the game also get 10 real ones, and 30 s
    // get 60, the most there is.
    const auto real_end = Real::now() + std::chrono::duration<double>(std::min(2 * secs, kRealSecs));
    while (!ended_ && !is_true()) {
        if (runner_.Seconds() > end && Real::now() > real_end) return false;
        Pass(0);
    }
    return !ended_;
}

std::optional<Vec2> Session::Reach(const std::string& what, std::string& fault) {
    std::optional<Vec2> place;
    Until(patience_, [&] {
        // Set anew on each try, so the message tells what stood in the way last.
        fault = "isn't to be seen";
        for (Node* node : FindVisible(what)) {
            const Vec2 middle = VisibleBox(node).Middle();
            // While the stage fades, no place counts as reachable, and the search goes on.
            const Node* hit = Stage::Get().Fading() ? nullptr : Touches::Get().At(middle);
            if (Reaches(hit, node)) place = middle;
            if (place) return true;
            fault = hit ? "lies under " + NameOf(hit) : "takes no touches";
        }
        return false;
    });
    // This writes to `fault` on success as well, so it means something only when no place is
    // returned.
    fault = ended_ ? "the game has ended" : what + " " + fault;
    return place;
}

bool Session::Stroke(Vec2 from, Vec2 to, double secs) {
    Touches::Get().Begin(kFinger, from);
    const int frames = std::max(1, static_cast<int>(secs / Stage::kInterval));
    // The frame runs before the move, so the touch is seen at its start first. With 10 frames each
    // move covers a tenth of the way, and the last lands on `to`. A tap sends no moves at all.
    for (int i = 1; i <= frames && Pass(0); ++i)
        if (!(from == to)) Touches::Get().Move(kFinger, from + (to - from) * (float(i) / float(frames)));
    // The finger is lifted even if the game ended on the way, and one more frame lets that take
    // effect.
    Touches::Get().End(kFinger);
    return Pass(0);
}

std::string Session::Wait(const Words& words) {
    if (words[0] != "for") {
        if (words.size() != 1 || Number(words[0]) <= 0) return "wants a number of seconds";
        return Pass(Number(words[0])) ? "" : "the game has ended";
    }
    if (words.size() < 2) return "for what?";
    // Three words can only be the form with "no". The test below then waits for an empty list,
    // otherwise for one that isn't.
    const bool gone = words.size() == 3;
    if (gone && words[1] != "no") return "write it as wait for no WHAT";
    if (Until(patience_, [&] { return FindVisible(words.back()).empty() == gone; })) return {};
    return ended_ ? "the game has ended" : gone ? "it stays" : "it doesn't come";
}

std::string Session::Tap(const Words& words) {
    std::string fault;
    const auto place = Reach(words[0], fault);
    if (!place) return fault;
    // The result is ignored, since a tap may rightly end the game; the next command will say so.
    Stroke(*place, *place, 0.05);
    return {};
}

std::string Session::Hold(const Words& words) {
    std::string fault;
    const auto place = Reach(words[0], fault);
    if (!place) return fault;
    Stroke(*place, *place, Number(words[1]));
    return {};
}

std::string Session::Drag(const Words& words) {
    std::string fault;
    const auto from = Reach(words[0], fault);
    if (!from) return fault;
    Vec2 to;
    if (words[1] == "by" && words.size() == 4) {
        to = *from + Vec2{float(Number(words[2])), float(Number(words[3]))};
    } else if (words[1] == "to" && words.size() == 3) {
        // Only the start must be reachable by a finger. The goal just has to be visible, and of
        // several the last one found is taken.
        const auto found = FindVisible(words[2]);
        if (found.empty()) return words[2] + " isn't to be seen";
        to = VisibleBox(found.back()).Middle();
    } else {
        return "write it as drag WHAT to WHAT or drag WHAT by X Y";
    }
    Stroke(*from, to, 0.4);
    return {};
}

// Strokes towards the end of the view, then back to its start.
std::string Session::Scroll(const Words& words) {
    std::string fault;
    if (words[1] != "to") return "write it as scroll VIEW to WHAT";
    if (!Reach(words[0], fault)) return fault;
    // The strokes run frames in which the game may delete the view, so it is held weakly and
    // tested again each time.
    Weak<ScrollView> view;
    for (Node* node : FindVisible(words[0]))
        if (auto* scroll = dynamic_cast<ScrollView*>(node)) view = scroll;
    if (!view) return words[0] + " doesn't scroll";

    // The thing counts as in view once its own middle lies in the part of it that is visible, so
    // an edge peeping out isn't enough.
    const auto in_view = [&] {
        for (const Node* node : FindVisible(words[2]))
            if (VisibleBox(node).Contains(node->ToWorld(node->Size() / 2))) return true;
        return false;
    };
    const Rect box = VisibleBox(view.get());
    // A stroke runs from the middle minus this to the middle plus it, 0.6 of the view: at a width
    // of 500, from 400 to 100.
    const Vec2 reach = view->GetDirection() == ScrollView::Direction::Horizontal ? Vec2{-box.w * 0.3f, 0}
                                                                                 : Vec2{0, box.h * 0.3f};
    for (Vec2 way : {reach, -reach}) {
        // No real position equals this, so each direction gets at least one stroke. When a stroke
        // leaves the container where it was, that end is reached.
        Vec2 before{1e9f, 1e9f};
        while (view && !in_view() && !(view->ContainerPosition() == before)) {
            before = view->ContainerPosition();
            if (!Stroke(box.Middle() - way, box.Middle() + way, 0.4)) return "the game has ended";
            // Lets the view come to rest, as a position read in mid-glide would say nothing about
            // the end.
            Until(5, [&] { return !view || !view->Scrolling(); });
        }
    }
    return in_view() ? "" : words[2] + " isn't in " + words[0] + ", from its start to its end";
}

std::string Session::Type(const Words& words) {
    const std::string text = ScriptLine::Unquoted(words[0]);
    for (size_t at = 0, length; at < text.size(); at += length) {
        // Asked for again at each character, because the frame after the last one may have closed
        // the field or opened another.
        TextReceiver* field = TextReceiver::Current();
        if (!field) return "no text field is open";
        length = CharacterLength(text, at);
        field->Insert(std::string_view(text).substr(at, length));
        Pass(0);
    }
    return {};
}

std::string Session::Erase(const Words& words) {
    // Fractions are dropped, and 0 erases nothing.
    for (int i = 0; i < int(Number(words[0])); ++i) {
        TextReceiver* field = TextReceiver::Current();
        if (!field) return "no text field is open";
        field->DeleteBackward();
        Pass(0);
    }
    return {};
}

std::string Session::Expect(const Words& words) {
    // A quoted "no" keeps its quotes and so doesn't match here.
    if (words[0] == "no" && words.size() == 2)
        return FindVisible(words[1]).empty() ? "" : words[1] + " is to be seen";
    const auto found = FindVisible(words[0]);
    if (found.empty()) return words[0] + " isn't to be seen";
    if (words.size() == 1) return {};
    // One match is enough, and the wanted text may be just a part of what it shows.
    for (const Node* node : found)
        if (TextOf(node).find(ScriptLine::Unquoted(words[1])) != std::string::npos) return {};
    return words[0] + " shows \"" + TextOf(found.back()) + "\"";
}

std::string Session::Back(const Words&) {
    WindowInput::GoBack();
    Pass(0);
    return {};
}

std::string Session::Background(const Words& words) {
    const double secs = Number(words[0]);
    runner_.EnterBackground();
    // A fixed clock is simply put forward, so headless the pause takes no real time. No frames run
    // until the foreground is back.
    if (Clock::Get().IsFixed())
        Clock::Get().Advance(secs);
    else
        std::this_thread::sleep_for(std::chrono::duration<double>(secs));
    runner_.EnterForeground();
    Pass(0);
    return {};
}

std::string Session::Resize(const Words& words) {
    const int width = int(Number(words[0])), height = int(Number(words[1]));
    // Also catches words that aren't numbers, as they read as 0.
    if (width < 1 || height < 1) return "wants a width and a height in pixels";
    runner_.Resize(width, height);
    Pass(0);
    return {};
}

std::string Session::Shot(const Words& words) {
    return runner_.Shot(ScriptLine::Unquoted(words[0])) ? "" : "the picture can't be written";
}

std::string Session::Tree(const Words&) {
    std::fputs(DescribeScreen().c_str(), stdout);
    return {};
}

std::string Session::End(const Words&) {
    // The condition never holds, so this returns when the game ends or patience runs out, and at
    // once if it has ended before.
    Until(patience_, [] { return false; });
    return ended_ ? "" : "the game goes on";
}
