// What each step of the scripted tutorials shows and does. The overlay takes the player's touch, so a step's
// action does what the widget in its hole would have done.
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Screen/Menu/Tutor/Tip.h"

struct TutorStep {
    enum EFlag {
        kNoHand = 1 << 0,
        kNoSkip = 1 << 1,  // this and kSkip override TutorRun::allow_outside
        kSkip = 1 << 2,
        kCookPoints = 1 << 3,
        kThrowsAway = 1 << 4,
        kSlashBreaks = 1 << 5,
        kNeedsTarget = 1 << 6,  // without a target the tutorial ends
        kLeaves = 1 << 7,       // the last step; the tutorial ends before its action
        kPays = 1 << 8,         // the tutorial is stored in one write with what the action gives or takes
        kLetsThrough = 1 << 9,  // the action opens a menu that waits for the player
    };
    struct Words {
        std::string first, second = {};  // they replace "#" and "^" in the text
    };

    bool Is(EFlag flag) const { return (flags & flag) != 0; }

    int step = -1;
    int tutor = 0;  // only for a tutorial whose single step has no number
    EStringId text = 0, china_text = 0;
    std::function<Words()> words = {};
    Callback prepare = {};
    std::function<Hole()> hole = {}, second_hole = {};
    int flags = 0;
    Callback action = {};
    std::function<void(const Callback& go_on)> long_action = {};
    float delay = 0;  // seconds from the action to the next step
};

namespace TutorSteps {

const TutorStep& Find(int tutor, int step);  // an empty step if the tables lack it
TutorTip TipOf(const TutorStep& step, bool allow_outside);

// --- The tables
std::span<const TutorStep> InLevels();
std::span<const TutorStep> OnTheMap();  // and on the chapter screen
std::span<const TutorStep> InMenus();

// One of the five boosters on a level's card, and the tutorials that give it, teach its use, and recommend it
// after failures.
struct BoosterLessons {
    int booster, kept_twin, get, use, recommend;
};
std::span<const BoosterLessons> AllBoosterLessons();
const BoosterLessons* BoosterOf(int tutor);

// Finds a node by a path. Each name may be at any depth below the previous name. Prefers a node that is
// visible.
Node* Below(Node* root, std::string_view path);

}  // namespace TutorSteps
