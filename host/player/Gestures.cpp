// Script lines for gestures: "draw" moves a finger, and "gestures" lays a listener over the screen, because
// nothing in the game listens to gestures.
#include <map>

#include "Core/Shortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Shared/Gesture/TouchManager.h"
#include "engine/layout/Layout.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/widgets/Text.h"

using namespace FingerRecognizer;

namespace {

// Gives "nothing" for a kind that isn't in the table. The names are literals, so the pointer stays
// valid for the whole run.
const char* NameOf(int kind) {
    static const std::map<int, const char*> kNames = {{INPUT_CLICK, "tap"},
                                                      {INPUT_DOUBLE_CLICK, "double tap"},
                                                      {INPUT_UP_TO_DOWN_LINE, "line down"},
                                                      {INPUT_DOWN_TO_UP_LINE, "line up"},
                                                      {INPUT_LEFT_TO_RIGHT_LINE, "line right"},
                                                      {INPUT_RIGHT_TO_LEFT_LINE, "line left"},
                                                      {INPUT_LINE_DOWN_DIAGONAL_LTR, "diagonal down right"},
                                                      {INPUT_LINE_DOWN_DIAGONAL_RTL, "diagonal up left"},
                                                      {INPUT_LINE_UP_DIAGONAL_LTR, "diagonal up right"},
                                                      {INPUT_LINE_UP_DIAGONAL_RTL, "diagonal down left"},
                                                      {INPUT_TRIANGLE, "triangle"},
                                                      {INPUT_TRIANGLE_R, "triangle back"},
                                                      {INPUT_RECTANGLE, "rectangle"},
                                                      {INPUT_RECTANGLE_R, "rectangle back"},
                                                      {INPUT_CIRCLE, "circle"},
                                                      {INPUT_CIRCLE_R, "circle back"},
                                                      {INPUT_STAR, "star"},
                                                      {INPUT_DOWN, "V"},
                                                      {INPUT_DOWN_R, "V back"},
                                                      {INPUT_UP, "roof"},
                                                      {INPUT_UP_R, "roof back"},
                                                      {INPUT_LEFT, "angle left"},
                                                      {INPUT_LEFT_R, "angle left back"},
                                                      {INPUT_RIGHT, "angle right"},
                                                      {INPUT_RIGHT_R, "angle right back"},
                                                      {INPUT_X, "X"},
                                                      {INPUT_W, "W"},
                                                      {INPUT_DELETE, "delete"},
                                                      {INPUT_ARROW, "arrow"}};
    const auto found = kNames.find(kind);
    return found == kNames.end() ? "nothing" : found->second;
}

// Lays a panel over the current screen with a text that shows the latest gesture. The panel is
// built first and attached last, so a missing layout or screen leaves the game untouched.
std::string Listen(Session&, const ScriptLine::Words&) {
    constexpr int kAboveAll = 1000000;
    const Ref<Node> root = BuildLayout("layout/host/gestures.json");
    if (!root || !CurrentScreen()) return "there is no screen";
    Text* text = root->ChildAs<Text>("Text_gesture");
    // The callbacks hold a bare pointer to the text. That works because the text and the listener
    // both belong to `root` and go away with it.
    const auto say = [text](int kind) { text->SetString(NameOf(kind)); };
    // A gesture with a place is shown with rounded coordinates, such as "circle at 480 320"; a
    // stroke shows its name alone.
    root->AddChild(CTouchManager::Create(text, {.on_place =
                                                    [text](int kind, Vec2 place) {
                                                        text->SetString(std::string(NameOf(kind)) + " at " +
                                                                        std::to_string(std::lround(place.x)) +
                                                                        " " +
                                                                        std::to_string(std::lround(place.y)));
                                                    },
                                                .on_stroke = say}));
    CurrentScreen()->AddChild(root, kAboveAll);
    return {};
}

// Moves a finger from point to point; a single point is tapped. A last number without a partner says how many
// seconds the finger rests before it lifts.
std::string Draw(Session& session, const ScriptLine::Words& words) {
    // Begin, Move and End must all use the same number, or the touch would never be lifted.
    constexpr int kFinger = 1001;
    constexpr float kUnitsInAFrame = 16;
    std::vector<Vec2> points;
    // Takes the words in pairs and leaves an odd last one over. "100 100 200 100 1.5" gives two
    // points and a rest of 1.5 seconds. The line is registered with at least two words, so there
    // is always a first point.
    for (size_t i = 0; i + 1 < words.size(); i += 2)
        points.push_back(
            {std::strtof(words[i].c_str(), nullptr), std::strtof(words[i + 1].c_str(), nullptr)});
    Touches::Get().Begin(kFinger, points.front());
    // Lets the game see the finger go down before it moves or lifts.
    session.Pass(0);
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 way = points[i] - points[i - 1];
        // Cuts the way into steps of about 16 units, as a real finger would report them: 100 units
        // take 6 steps of 16.7. A point given twice has length 0 and still gets one step, which
        // also avoids a division by zero below.
        const int frames = std::max(1, static_cast<int>(way.Length() / kUnitsInAFrame));
        for (int frame = 1; frame <= frames; ++frame) {
            // Each place is reckoned from the start of the stretch instead of adding up steps, so
            // the last step lands on the next point without a build-up of rounding errors.
            Touches::Get().Move(
                kFinger, points[i - 1] + way * (static_cast<float>(frame) / static_cast<float>(frames)));
            session.Pass(0);
        }
    }
    // An odd number of words means that the last one is the rest in seconds. The finger is still
    // down here.
    if (words.size() % 2) session.Pass(std::atof(words.back().c_str()));
    Touches::Get().End(kFinger);
    // The answers of the earlier passes are ignored, so the finger is lifted in any case; this
    // last one tells whether the game goes on.
    return session.Pass(0) ? "" : "the game has ended";
}

// The limit of 200 words allows 100 points, or 99 with a rest.
const bool gesture_lines = ScriptLines::Get().Add({"gestures", "gestures", 0, 0, Listen}) &&
                           ScriptLines::Get().Add({"draw", "draw X Y X Y ... [SECONDS]", 2, 200, Draw});

}  // namespace
