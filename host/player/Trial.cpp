/*
 * Puts a chosen grade of a level in place, has PlayLevel play it and judges the outcome, for the
 * script lines registered further down. A trial goes from PrepareTrial, which rewrites the
 * chapter's progress and upgrades, through Enter, which starts the level and waits for its
 * screens, to PlayToResult and DescribeLastPlay. The outcome isn't passed along: it stays in the
 * global Level() and in last_play_secs, so both must be read before the next trial starts. The
 * functions behind the script lines return an empty string on success and a fault otherwise.
 */
#include "host/player/Trial.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <cstdlib>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/System/LevelsEndlessTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "engine/run/Stage.h"
#include "host/player/Balance.h"
#include "host/player/Hand.h"
#include "host/player/PlayLevel.h"

namespace {

using Words = ScriptLine::Words;

// Stage time that the latest PlayLevel call took; 0 until PlayToResult has run once.
double last_play_secs = 0;

// Falls back only if the word is absent: a word that isn't a number gives 0, as atoi does.
int NumberOr(const Words& words, size_t index, int otherwise) {
    return index < words.size() ? std::atoi(words[index].c_str()) : otherwise;
}

// Marks an endless chapter's level as being played, or the player's own upgrades would count there. Other
// chapters clear the mark.
void MarkEndless(int chapter) {
    const ChapterInfo* entered = PlayerLists::GetChapterList()->chapter(chapter);
    // An unknown chapter clears the mark too; PrepareTrial then turns it down.
    if (entered && entered->IsEndlessChapter())
        PlayerLists::GetLevelsEndlessList()->StartCurLevel();
    else
        PlayerLists::GetLevelsEndlessList()->ResetCurPlayLevelsEndless();
}

std::string Enter(Session& session, int chapter, int number, int grade, bool with_upgrades) {
    MarkEndless(chapter);
    const LevelInfo* level = PrepareTrial(chapter, number, grade, with_upgrades);
    if (!level) return "there is no such level";
    // The level that ran before is left only once the new one is known to exist.
    Level().ExitLevel();
    Runtime().SelectLevel(level);
    Runtime().FindActivityLevel(level->GetChapterInfo());  // as the chapter screen does
    Runtime().GoToLevel();
    const std::string fault = session.Run("wait for Loading");
    return fault.empty() ? session.Run("wait for GamePlay") : fault;
}

// A lost level is no fault here: callers ask Level() whether it was won. Tutorials stay closed
// afterwards, as nothing here sets the flag back.
std::string Try(Session& session, int chapter, int number, int grade, bool with_upgrades, Tempo pace = {}) {
    User().is_close_tutors_ = true;
    std::string fault = Enter(session, chapter, number, grade, with_upgrades);
    if (fault.empty()) fault = PlayToResult(session, pace);
    if (!fault.empty())
        return "level " + std::to_string(number) + ", grade " + std::to_string(grade) + ": " + fault;
    std::printf("%s\n", DescribeLastPlay().c_str());
    return {};
}

// An endless chapter offers only some of its grades.
bool IsOffered(const ChapterInfo& chapter, int number, int grade) {
    if (!chapter.IsEndlessChapter() && !chapter.IsSingleEndlessChapter()) return true;
    return std::ranges::any_of(
        LevelsEndlessTbl::SharedLevelsEndlessTbl()->levels_endless_tbl(), [&](const auto& entry) {
            // The row's index is compared with the grade as it stands, so both count from 1.
            const LevelsEndless& row = *entry.second;
            return row.chapter_id() == chapter.id() && row.level_id() == number && row.level_index() == grade;
        });
}

// Plays the offered grades of levels FIRST to LAST, or of the whole chapter, with their upgrades.
// A fault stops the run, but a lost grade is only counted, so that one run shows them all. "prove
// kitchen 7 3 4 2.5" plays levels 3 and 4 of chapter 7 at 2.5 taps a second.
std::string Prove(Session& session, const Words& words) {
    const int id = NumberOr(words, 0, 0);
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(id);
    if (!chapter) return "there is no such chapter";
    const Tempo pace{.taps_a_second = words.size() > 3 ? std::strtof(words[3].c_str(), nullptr) : 2};
    // Written as a negation so that it turns down "nan" as well as zero, negative numbers and
    // words that are no number.
    if (!(pace.taps_a_second > 0)) return "wants a number of taps a second";
    int lost = 0;
    std::string wrong_length;
    for (int number = NumberOr(words, 1, 1); number <= NumberOr(words, 2, chapter->GetLevelSize());
         ++number) {
        const LevelInfo* level = chapter->GetLevel(number - 1);
        if (!level) return "there is no such level";
        // Grades above kTopGrade are left out because PrepareTrial refuses them, which would end
        // the run with a fault.
        for (int grade = 1; grade <= std::min<int>(level->static_level()->grade_num(), LevelInfo::kTopGrade);
             ++grade) {
            if (!IsOffered(*chapter, number, grade)) continue;
            if (const std::string fault = Try(session, id, number, grade, true, pace); !fault.empty())
                return fault;
            // Counts whatever isn't a victory, including a play that still had no result when
            // PlayToResult stopped waiting.
            lost += !Level().is_level_state_success();
            if (wrong_length.empty()) wrong_length = CheckLength(last_play_secs);
        }
    }
    // Lost grades outrank a wrong length, of which only the first complaint was kept.
    return lost == 0 ? wrong_length : std::to_string(lost) + " grades were lost";
}

// Checks that a kitchen's last grade can be won with the upgrades that it names, but not without any.
std::string ProveUpgrades(Session& session, const Words& words) {
    const int id = NumberOr(words, 0, 0);
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(id);
    if (!chapter) return "there is no such chapter";
    for (const bool with_upgrades : {false, true}) {
        const std::string fault =
            Try(session, id, chapter->GetLevelSize(), LevelInfo::kTopGrade, with_upgrades);
        if (!fault.empty()) return fault;
        // The bare play comes first and must be lost, the one with upgrades must be won; so
        // success has to equal with_upgrades both times.
        if (Level().is_level_state_success() != with_upgrades)
            return with_upgrades ? "lost with its upgrades" : "won without upgrades";
    }
    return {};
}

// Lowers each goal of a chapter to 1, for scripts that need victories and aren't about the balance.
std::string EaseLevels(Session&, const Words& words) {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(NumberOr(words, 0, 0));
    if (!chapter) return "there is no such chapter";
    // For levels 301 and 302 this becomes [{"ID": 301, "Objective": "{1,1,1}"},{"ID": 302,
    // "Objective": "{1,1,1}"}] once the brackets are added.
    std::string levels;
    for (int i = 0; i < chapter->GetLevelSize(); ++i)
        levels += (i == 0 ? "" : ",") + (R"({"ID": )" + std::to_string(chapter->GetLevel(i)->id())) +
                  R"(, "Objective": "{1,1,1}"})";
    rapidjson::Document rows;
    rows.Parse(("[" + levels + "]").c_str());
    StaticLevelTbl::SharedStaticLevelTbl()->LoadTblFunc(rows, true);
    return {};
}

// Initialising this constant registers the lines. The two numbers are the fewest and the most
// words that may follow the line's name.
const bool trial_lines =
    ScriptLines::Get().Add({"easy levels", "easy levels CHAPTER", 1, 1, EaseLevels}) &&
    ScriptLines::Get().Add({"prove upgrades", "prove upgrades CHAPTER", 1, 1, ProveUpgrades}) &&
    ScriptLines::Get().Add(
        {"prove kitchen", "prove kitchen CHAPTER [FIRST LAST [TAPS_A_SECOND]]", 1, 4, Prove}) &&
    ScriptLines::Get().Add({"enter level", "enter level CHAPTER NUMBER GRADE [bare]", 3, 4,
                            [](Session& session, const Words& words) {
                                // Any fourth word, not just "bare", leaves the upgrades out.
                                return Enter(session, NumberOr(words, 0, 0), NumberOr(words, 1, 0),
                                             NumberOr(words, 2, 0), words.size() == 3);
                            }});

}  // namespace

// Writes straight into the player's lists. Levels count from 1, and the number one past the last
// stands for the chapter's hard level: 41 in a chapter of 40.
LevelInfo* PrepareTrial(int chapter_id, int number, int grade, bool with_upgrades) {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(chapter_id);
    if (!chapter || number < 1 || number > chapter->GetLevelSize() + 1 || grade < 1 ||
        grade > LevelInfo::kTopGrade)
        return nullptr;
    // In a chapter of 5, level 3 at grade 3 gives the progress 1, 1, 2, kClosed, kClosed. For the
    // hard level, all five get 1.
    for (int i = 0; i < chapter->GetLevelSize(); ++i)
        chapter->GetLevel(i)->progress = i + 1 < number    ? 1
                                         : i + 1 == number ? grade - 1
                                                           : LevelInfo::kClosed;
    LevelInfo* level =
        number <= chapter->GetLevelSize() ? chapter->GetLevel(number - 1) : chapter->GetHardLevel();
    if (!level) return nullptr;
    // The loop above doesn't reach the hard level, so its progress is set here.
    level->progress = grade - 1;
    constexpr int kNoBeginner = 5;  // with fewer wins, guests wait for ever
    // Only ever raises the count: 3 becomes 5, but 12 stays 12.
    PlayerLists::GetLevelList()->pass_num = std::max(PlayerLists::GetLevelList()->pass_num, kNoBeginner);

    const std::vector<int> targets =
        with_upgrades ? level->static_level()->target_ids(grade) : std::vector<int>();
    std::vector<MachineInfo*> machines;
    PlayerLists::GetMachineList()->GetChapterMachines(chapter_id, machines, false);
    // Each machine and food of the chapter is set anew, even with no targets, so that upgrades
    // from an earlier trial don't carry over.
    for (MachineInfo* machine : machines)
        machine->SetLevel(MainFoodInfo::GetLevelForMachine(&machine->row(), targets));
    for (BaseFoodInfo* food : PlayerLists::GetBaseFoodList()->GetBaseFoodInfos(chapter_id))
        food->SetLevel(MainFoodInfo::GetLevelForBaseFood(&food->row(), targets));
    return level;
}

// Keeps PlayLevel's fault while it waits for the result, but reports the end of the game instead
// if the session has ended, whatever the fault was.
std::string PlayToResult(Session& session, Tempo pace) {
    constexpr double kResultSecs = 6;  // the longest wait: a level that may be revived has no result yet
    // The time while the card with the goal shows doesn't count.
    session.Until(session.patience(), [] { return Level().is_level_running() || Hand::TapOfTutorial(); });
    const double start = Stage::Get().Time();
    const std::string fault = PlayLevel(session, pace, 0);
    // Taken before the waits below, which would otherwise count as playing time.
    last_play_secs = Stage::Get().Time() - start;
    // The result waits for the last combo, which a booster may have slowed down.
    session.Until(session.patience(), [] { return !Level().is_level_state_over(); });
    // Looks about every 0.1 s and stops as soon as the level is won or lost. Running out of time
    // is no fault.
    for (double waited = 0;
         waited < kResultSecs && !Level().is_level_state_success() && !Level().is_level_state_faild();
         waited += 0.1)
        session.Pass(0.1);
    return session.has_ended() ? "the game has ended" : fault;
}

double LastPlaySecs() { return last_play_secs; }

std::string DescribeLastPlay() {
    // The objective's type is the index, so a new type needs a word here.
    static const char* const kObjectives[] = {"", "coins", "love", "dishes", "combos"};
    const GameLevel& play = Level();
    const StaticLevel& row = *play.level_info()->static_level();
    char line[160];
    // The percentage is the distance from the goal: 50 of 40 shows +25, 30 of 40 shows -25. The
    // goal counts as at least 1 to avoid dividing by zero. The temporary string for a broken rule
    // lives until the call returns, and a line too long for the buffer is cut off.
    std::snprintf(
        line, sizeof line,
        "%d-%-2d grade %d: %s %4d of %4d %-6s (%+4.0f %%), rule %2d%s, %3.0f %s, pays %4d in %3.0f s",
        row.chapter_id(), row.level_id(), play.GetCurLevelPlayProgressType(),
        play.is_level_state_success() ? "won " : "LOST", play.GetLevelCurProgress(), play.GetLevelObjective(),
        kObjectives[play.GetLevelObjectiveType()],
        100.0 * play.GetLevelCurProgress() / std::max(play.GetLevelObjective(), 1) - 100,
        play.GetLevelConditionType(),
        play.IsConditionFailed() ? (" broke " + std::to_string(play.failed_condition())).c_str() : "",
        play.GetLevelLimit(), play.IsLevelGuestLimit() ? "guests" : "secs  ", play.GetTurnover(),
        last_play_secs);
    return line;
}
