// The lines of scripts that start timed events, whatever the calendar says, and keep all others away.
#include <rapidjson/document.h>

#include <cstdlib>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "engine/base/Clock.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"

namespace {

using Words = ScriptLine::Words;

// `cells` is the inside of a JSON object without its braces. It's wrapped into a table of one row
// that names only the ID and the cells to change.
void ChangeRow(int id, const std::string& cells) {
    rapidjson::Document rows;
    rows.Parse(("[{\"ID\": " + std::to_string(id) + ", " + cells + "}]").c_str());
    StaticActivityTbl::SharedStaticActivityTbl()->LoadTblFunc(rows, true);
}

// Changes the event's row: it begins today, and is open to every player.
void OpenToday(const ActivityInfo& event) {
    // Three days in seconds. A shorter event is stretched to this, while a longer one keeps its
    // own duration.
    constexpr int kLeast = 3 * 86400;
    const std::tm today = Clock::Get().Local();
    char date[40];
    // tm_year counts from 1900 and tm_mon from 0, so 5 March 2024 is written as "2024|3|5".
    std::snprintf(date, sizeof date, "%d|%d|%d", today.tm_year + 1900, today.tm_mon + 1, today.tm_mday);
    ChangeRow(event.GetActivityID(), R"("IsOpen": 0, "ProgressLevelLimit": 0, "DateType": 4, "Date": ")" +
                                         std::string(date) + R"(", "Duration": )" +
                                         std::to_string(std::max(event.GetDuration(), kLeast)));
}

// Lets the event through the filter and rewrites its row before trying to bring it to life. With
// `started` false it stops there, alive but perhaps not running. An empty answer means success.
std::string BeginEvent(ActivityInfo& event, bool started) {
    if (ActivityInfo::only_open) ActivityInfo::only_open->insert(event.GetActivityID());
    OpenToday(event);
    if (!event.IsAlive() && !event.StartLife()) return "it can't begin now";
    if (started && !event.IsRunning() && !event.StartActivity()) return "it doesn't start";
    return {};
}

std::string Lead(Session& session, const Words& words) {
    ActivityInfo* event = nullptr;
    // The list may not hold the event yet, so this waits for it as long as the session's patience
    // lasts.
    session.Until(session.patience(),
                  [&] { return (event = Events().activity(std::atoi(words[0].c_str()))); });
    if (!event) return "there is no such event";
    std::string fault;
    const std::string what = words.size() > 1 ? words[1] : "";
    // A bare ID begins the event and starts it, while "new" only begins it.
    if (what.empty() || what == "new") {
        fault = BeginEvent(*event, what.empty());
    } else if (what == "progress" && words.size() == 3) {
        const int progress = std::atoi(words[2].c_str());
        event->SetProgress(progress);
        if (event->Is(ActivityType::kMagic)) event->SetCustomData2(progress);  // its round
        if (event->Is(ActivityKinds::kChefRoads)) event->SynChefRoadCurGrade(false);
        Events().SaveActivities();
    } else if (what == "over") {
        // Takes the time left off the duration, so that none remains: 259200 seconds with 200000
        // left become 59200.
        ChangeRow(event->GetActivityID(),
                  "\"Duration\": " + std::to_string(event->GetDuration() - event->life_left_secs()));
    } else if (what == "photo" && event->Is(ActivityKinds::kPhotoParties)) {
        // The loop's condition does the work: it unlocks chip after chip until none is left to
        // unlock, and passes over chapters of other parties.
        for (const auto& [id, chapter] : PlayerLists::GetChapterList()->chapters())
            while (chapter->GetChapterPhotoParty() == event && chapter->UnlockNextPhotoChip()) continue;
    } else if (what == "leads" && event->Is(ActivityKinds::kSingleRanks)) {
        constexpr int kBeyondAllRivals = 99999;
        event->SetPartyIncome(kBeyondAllRivals);
    } else {
        fault = "wants new, progress NUMBER, leads for a ranked party, photo for one with a photo, or over";
    }
    if (FrameMenuView* hud = HomeHud()) {
        hud->RefreshActivityList();
        hud->RefreshGiftsList();
    }
    return fault;
}

// Leaves an empty set of permitted events, which BeginEvent then fills one by one. A later "events
// off" empties it again.
std::string SwitchOff(Session&, const Words& words) {
    if (words[0] != "off") return "wants off";
    ActivityInfo::only_open.emplace();
    return {};
}

// The two numbers are the fewest and the most words after the line's name.
const bool event_lines =
    ScriptLines::Get().Add({"event", "event ID [new|progress NUMBER|leads|photo|over]", 1, 3, Lead}) &&
    ScriptLines::Get().Add({"events", "events off", 1, 1, SwitchOff});

}  // namespace
