// The line of scripts that leads straight into a level of a party.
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

namespace {

// The party has won the levels before it, and got their gifts.
LevelInfo* Reach(ActivityInfo& party, int number, const std::string& where) {
    if (where == "endless") {
        party.SetProgress(party.GetLastObjective());
        party.SetRewardGotCount(party.GetObjectiveSize());
        return PlayerLists::GetSingleEndlessList()->GetCurLevelInfo();
    }
    const std::vector<ChapterInfo*> chapters = party.GetPartyInfos();
    const size_t side = where == "side" && chapters.size() > 1;  // the first side path, or the second stall
    if (chapters.empty()) return nullptr;
    ChapterInfo& chapter = *chapters[side];
    if (party.IsNeedUseChapterCurIndexParty()) chapter.cur_level_index = number - 1;
    chapter.is_open = true;
    if (!side) {
        party.SetProgress(number - 1);
        party.SetRewardGotCount(party.static_activity()->objective_index(number - 1) + 1);
    }
    return chapter.GetLevel(number - 1);
}

std::string EnterPartyLevel(Session& session, const ScriptLine::Words& words) {
    const std::string where = words.size() > 2 ? words[2] : "";
    ActivityInfo* party = Events().activity(std::atoi(words[0].c_str()));
    if (!party || !party->IsRunning()) return "that party doesn't run";
    LevelInfo* level = Reach(*party, std::atoi(words[1].c_str()), where);
    if (!level) return "it has no such level";
    level->progress = std::max<int>(level->progress, LevelInfo::kOpen);
    Events().SaveActivities();
    Level().ExitLevel();
    ActivityManager::SetCurPlayParty(party->GetActivityID(), where == "extra");
    Runtime().SelectLevel(level);
    Runtime().GoToLevel();
    const std::string fault = session.Run("wait for Loading");
    return fault.empty() ? session.Run("wait for GamePlay") : fault;
}

const bool party_line = ScriptLines::Get().Add(
    {"party level", "party level EVENT NUMBER [side|extra|endless]", 2, 3, EnterPartyLevel});

}  // namespace
