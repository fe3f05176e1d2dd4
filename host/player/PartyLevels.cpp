// The lines of scripts that lead straight into a level of a party, and through all of them.
#include <cstdlib>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "host/player/Balance.h"
#include "host/player/PlayLevel.h"
#include "host/player/Trial.h"

namespace {

// Null stands both for an unknown event and for one that isn't running, so the callers give one
// message for the two. A word that isn't a number becomes 0 in atoi and is looked up as event 0.
ActivityInfo* RunningParty(const std::string& id) {
    ActivityInfo* party = Events().activity(std::atoi(id.c_str()));
    return party && party->IsRunning() ? party : nullptr;
}

// Sets up `party` as if the levels before `number` were won and their gifts collected. `part` is the index of
// a path or stall.
LevelInfo* Reach(ActivityInfo& party, size_t part, int number) {
    // Scripts count levels from 1, while the chapter and the party count from 0. For number 5 the
    // current index becomes 4 and the progress 4, as after four wins.
    const std::vector<ChapterInfo*> chapters = party.GetPartyInfos();
    if (part >= chapters.size()) return nullptr;
    ChapterInfo& chapter = *chapters[part];
    if (party.IsNeedUseChapterCurIndexParty()) chapter.cur_level_index = number - 1;
    chapter.is_open = true;
    // Progress and gifts belong to the party as a whole and follow its first part. Reaching a
    // level of a side part opens that chapter but leaves both as they are.
    if (part == 0) {
        party.SetProgress(number - 1);
        // The index of an objective plus one is the count of gifts up to and including it.
        party.SetRewardGotCount(party.static_activity()->objective_index(number - 1) + 1);
    }
    return chapter.GetLevel(number - 1);
}

// Puts the party where its last objective is met and the gifts of all objectives are taken, then
// gives the current level of the endless list.
LevelInfo* ReachEndless(ActivityInfo& party) {
    party.SetProgress(party.GetLastObjective());
    party.SetRewardGotCount(party.GetObjectiveSize());
    return PlayerLists::GetSingleEndlessList()->GetCurLevelInfo();
}

// The order matters: the level is opened and the state saved first, the running level is left
// next, and the party is made current before the new level is selected and entered. A null level
// is refused before anything changes.
std::string Enter(Session& session, const ActivityInfo& party, LevelInfo* level, bool for_photo) {
    if (!level) return "it has no such level";
    // Taking the larger value opens a closed level without lowering the progress of one that is
    // already further.
    level->progress = std::max<int>(level->progress, LevelInfo::kOpen);
    Events().SaveActivities();
    Level().ExitLevel();
    ActivityManager::SetCurPlayParty(party.GetActivityID(), for_photo);
    Runtime().SelectLevel(level);
    Runtime().GoToLevel();
    // Waiting for the loading screen first keeps a GamePlay screen that still shows from the last
    // level from being taken for the new one.
    const std::string fault = session.Run("wait for Loading");
    return fault.empty() ? session.Run("wait for GamePlay") : fault;
}

std::string EnterPartyLevel(Session& session, const ScriptLine::Words& words) {
    const std::string where = words.size() > 2 ? words[2] : "";
    ActivityInfo* party = RunningParty(words[0]);
    if (!party) return "that party doesn't run";
    // The comparison becomes an index: 1 for "side" if the party has a second part, else 0. A
    // party with one part thus plays its first part for "side" too.
    const size_t part = where == "side" && party->GetPartyInfos().size() > 1;
    return Enter(session, *party,
                 where == "endless" ? ReachEndless(*party) : Reach(*party, part, std::atoi(words[1].c_str())),
                 where == "extra");
}

std::string ProveParty(Session& session, const ScriptLine::Words& words) {
    ActivityInfo* party = RunningParty(words[0]);
    if (!party) return "that party doesn't run";
    // Without a second word the pace is 2 taps a second. A word that isn't a number gives 0, which
    // the next check refuses.
    const Tempo pace{.taps_a_second = words.size() > 1 ? std::strtof(words[1].c_str(), nullptr) : 2};
    // Written as a negation so that NaN, which strtof reads from "nan", is refused as well.
    if (!(pace.taps_a_second > 0)) return "wants a number of taps a second";
    int lost = 0;
    std::string wrong_length;
    const std::vector<ChapterInfo*> parts = party->GetPartyInfos();
    for (size_t part = 0; part < parts.size(); ++part)
        for (int number = 1; number <= parts[part]->GetLevelSize(); ++number) {
            // Reach sets the progress anew for each level, so a lost level doesn't keep the proof
            // from going on to the next.
            std::string fault = Enter(session, *party, Reach(*party, part, number), false);
            if (fault.empty()) fault = PlayToResult(session, pace);
            // A fault ends the proof at once, whereas a lost level is counted and the rest are
            // still played.
            if (!fault.empty()) return "level " + std::to_string(number) + ": " + fault;
            std::printf("%s\n", DescribeLastPlay().c_str());
            // Length is judged for won levels alone, and the first complaint is kept.
            if (!Level().is_level_state_success())
                ++lost;
            else if (wrong_length.empty())
                wrong_length = CheckLength(LastPlaySecs());
        }
    // Losses outrank a wrong length, which is reported when nothing was lost. An empty result
    // means that the party is proven.
    return lost == 0 ? wrong_length : std::to_string(lost) + " levels were lost";
}

// The initialiser adds the lines as the program starts. The two numbers are the fewest and the
// most words that may follow a line's name.
const bool party_lines =
    ScriptLines::Get().Add(
        {"party level", "party level EVENT NUMBER [side|extra|endless]", 2, 3, EnterPartyLevel}) &&
    ScriptLines::Get().Add({"prove party", "prove party EVENT [TAPS_A_SECOND]", 1, 2, ProveParty});

}  // namespace
