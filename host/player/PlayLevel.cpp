/*
 * Plays a level by looking at the game over and over and answering with touches. Each round
 * follows a tutorial if there is one, else asks Cook for the next tap and Hand for a spot where
 * the target can be touched, then taps and waits out the pace. If there is nothing to tap, it
 * looks again shortly after. The time played is summed up on the way and bounds the whole run, and
 * an empty result means that nothing went wrong.
 */
#include "host/player/PlayLevel.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "engine/input/Touches.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Sight.h"
#include "host/player/Cook.h"
#include "host/player/Hand.h"

namespace {

using Hand::kPressSecs, Hand::PathOf;
constexpr float kLookSecs = 0.05f;

// Without SECONDS the limit is 0, which plays to the level's end.
const bool play_lines = ScriptLines::Get().Add(
    {"play level", "play level [TAPS_A_SECOND [SECONDS]]", 0, 2,
     [](Session& session, const ScriptLine::Words& words) {
         Tempo pace;
         if (!words.empty()) pace.taps_a_second = std::strtof(words[0].c_str(), nullptr);
         if (!(pace.taps_a_second > 0)) return std::string("wants a number of taps a second");
         return PlayLevel(session, pace, words.size() > 1 ? std::strtof(words[1].c_str(), nullptr) : 0);
     }});

}  // namespace

std::string PlayLevel(Session& session, Tempo pace, float secs) {
    constexpr float kLongestLevel = 900, kCoveredSecs = 8;
    const auto plays = [] { return Level().is_level_state_run() && Level().is_level_running(); };
    const auto has_ended = [] { return Level().IsResultRunning() || Level().IsConditionFailed(); };
    // A tutorial may want a tap before the level runs, so its tap counts as a beginning too.
    if (!session.Until(session.patience(), [&] { return plays() || Hand::TapOfTutorial(); }))
        return "no level begins";

    float played = 0, covered = 0;
    const auto pass = [&](float time) {
        played += time;
        return session.Pass(time);
    };
    for (bool rests = true; !has_ended() && Level().IsEntered();) {
        // Reaching the limit that the caller set is a success. Without one, 900 seconds of play
        // count as a fault, so that a level that hangs can't block the script.
        if (played >= (secs > 0 ? secs : kLongestLevel)) return secs > 0 ? "" : "the level never ends";
        if (Hand::FollowTutorial(session)) {
            pass(1 / pace.taps_a_second);
            continue;
        }
        // While the level is paused there is no tap, which is handled like a moment with nothing
        // to do.
        const std::optional<Cook::Tap> tap = plays() ? Cook::NextTap(pace.reaction) : std::nullopt;
        const std::optional<Vec2> point = tap ? Hand::FreePoint(tap->target) : std::nullopt;
        // Sums up looks in a row at which the target had no free spot. At 0.05 seconds a look, the
        // fault comes after about 160 of them, and one free look starts the sum again.
        covered = tap && !point ? covered + kLookSecs : 0;
        if (covered > kCoveredSecs)
            return PathOf(tap->target) + " lies under " +
                   PathOf(Touches::Get().At(VisibleBox(tap->target).Middle()));
        // The first tap after a rest is delayed by the reaction time, and the loop then looks
        // afresh, since the target may have changed meanwhile. Taps that follow without a rest
        // skip this delay.
        if (!point || std::exchange(rests, false)) {
            rests = !point;
            if (!pass(point ? pace.reaction : kLookSecs)) return "the game has ended";
            continue;
        }
        // Throwing away takes two taps on the same spot, or three if the user's setting asks for
        // that.
        const int taps = !tap->throws_away ? 1 : User().throws_away_by_three_taps_ ? 3 : 2;
        for (int i = 0; i < taps; ++i) session.Stroke(*point, *point, kPressSecs);
        played += kPressSecs;
        // The press is part of the tap's share of time: at 2 taps a second, what remains of 0.5
        // seconds after the press is waited.
        pass(1 / pace.taps_a_second - kPressSecs);
    }
    return session.has_ended() ? "the game has ended" : "";
}
