// The script lines that switch tutorials on or off, and tap where a tutorial asks for it.
#include <cstdlib>

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "host/player/Hand.h"

namespace {

using Words = ScriptLine::Words;

std::string Switch(Session&, const Words& words) {
    // Words give 0, which is how they are told from a number.
    const int due = std::atoi(words[0].c_str());  // a tutorial's number: all others are marked as passed
    if (words[0] != "on" && words[0] != "off" && words[0] != "passed" && due == 0)
        return "wants on, off, passed or a number";
    // Only "off" and "passed" switch tutorials off; with a number they stay on, so that the one
    // due can start.
    TutorManager::is_switched_off = words[0] != "on" && due == 0;
    if (words[0] == "passed" || due > 0) {
        // The tutorial that is due is merely left out: if it was passed before, it stays so.
        for (int id = TutorId::kNewUser; id <= TutorId::kChefRoad3; ++id)
            if (id != due) User().FulfilTutor(id);
        // Unlocks the boosters that these lessons would have given.
        PlayerLists::GetFunctionPropList()->CheckFunctionPropsLockInfo();
    }
    return {};
}

// Without TAPS, follows the tutorial to its end, which is then a success. With TAPS, it must last
// for that many: "follow tutorial 3" fails if it ends after two.
std::string Follow(Session& session, const Words& words) {
    constexpr int kMostTaps = 100;
    const auto asks = [] { return Hand::TapOfTutorial().has_value(); };
    const int taps = words.empty() ? kMostTaps : std::atoi(words[0].c_str());
    if (!session.Until(session.patience(), asks)) return "no tutorial asks for a tap";
    for (int done = 0; done < taps; ++done) {
        // Between two taps a tutorial may ask for nothing yet still guard the screen, so this
        // waits until it asks again or lets go.
        if (!session.Until(session.patience(), [&] { return asks() || !Tutors().GuardsScreen(); }))
            return "the tutorial doesn't go on";
        if (!Hand::FollowTutorial(session)) return words.empty() ? "" : "the tutorial has ended before";
    }
    // Reaching the limit is a fault only without TAPS; otherwise the wanted taps are done.
    return words.empty() ? "the tutorial never ends" : "";
}

const bool tutorial_lines =
    ScriptLines::Get().Add({"tutorials", "tutorials on|off|passed|NUMBER", 1, 1, Switch}) &&
    ScriptLines::Get().Add({"follow tutorial", "follow tutorial [TAPS]", 0, 1, Follow});

}  // namespace
