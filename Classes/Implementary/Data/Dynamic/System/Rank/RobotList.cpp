/*
 * Runs the motor-boat race against simulated rivals and keeps it in a record.
 * InitMotorBoatRaceRobot() picks the boats, ActiveMotorBoatRaceRobot() starts their clocks, and
 * Tick() moves them until one has won the stage's levels. The player's boat takes its score from
 * the event instead. Several methods rely on the player being at index 0, and changes to the boats
 * are saved as they happen.
 */
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"

#include <algorithm>
#include <map>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

REGISTER_BUILT(RobotList)

namespace {

constexpr int kShufflePairs = 5;

const StaticRobotTbl& Robots() { return *StaticRobotTbl::SharedStaticRobotTbl(); }

const ActivityInfo* Race() { return Events().GetProgressActivity(ActivityType::kMotorBoatRace); }

}  // namespace

// The flag is set last, since saving does nothing without it.
void RobotList::Initialize() {
    Clear();
    ReadMotorBoatRaceRobotInfos();
    is_initialized_ = true;
}

void RobotList::Clear() {
    race_robots_.clear();
    is_initialized_ = false;
}

// When the player returns, the boats advance only to the time at which the first of them finished.
void RobotList::Tick(float) {
    // The first boat's end time can stand for the whole race, because
    // EndActiveMotorBoatRaceRobot() stamps every boat.
    const ActivityInfo* race = race_robots_.empty() || race_robots_[0]->end_time != 0 ? nullptr : Race();
    if (!race || !race->IsMotorBoatRaceMatched()) return;
    const int levels = race->GetMotorBoatRaceCurStageLevelNum();
    int64_t until = Clock::Get().Seconds();
    // If two rivals were due to finish at 1000 and 1200 and it's now 1500, the boats advance to
    // 1000. The second then has the score it had when the first one won. Boats that never get
    // there return 0 and don't count.
    for (const RobotInfo* robot : race_robots_)
        if (const int64_t finish = robot->TimeOfScore(levels); finish != 0) until = std::min(until, finish);

    std::vector<Ref<RobotInfo>> scorers;
    for (RobotInfo* robot : race_robots_)
        if (robot->Advance(until)) scorers.emplace_back(robot);
    if (scorers.empty()) return;
    // Both branches save, so the new scores are in the record before listeners hear of them.
    if (FindTheFirstMotorBoatRaceRobot()->score >= levels)
        EndActiveMotorBoatRaceRobot();
    else
        SaveMotorBoatRaceRobotInfos(false);
    // Loops over a list of its own, so a listener may change race_robots_ meanwhile.
    for (RobotInfo* robot : scorers) ZREventDispatcher::DispatchEvent(kRobotScored, robot);
}

// --- The record

void RobotList::ReadMotorBoatRaceRobotInfos() {
    race_robots_.clear();
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kBoatRaceRobots),
                           [this](RecordFields& fields) {
                               // A boat whose row is gone from the table is dropped. For the
                               // others, Fields() replaces what the constructor drew at random
                               // with the stored values.
                               if (const StaticRobot* row = Robots().static_robot(fields.NextInt()))
                                   race_robots_.emplace_back(Make<RobotInfo>(row))->Fields(fields);
                           });
}

void RobotList::SaveMotorBoatRaceRobotInfos(bool remove) {
    // Keeps a list that was cleared, or not read yet, from overwriting the stored race.
    if (!is_initialized_) return;
    if (remove) return Records().DeleteRecordForKey(RecordId::kBoatRaceRobots);
    const auto write = [](RecordFields& fields, RobotInfo* robot) {
        // The id goes first because reading needs it to find the row before the boat can be made.
        robot->Fields(fields.AddInt(robot->static_robot()->id()));
    };
    Records().SetStringRecord(RecordId::kBoatRaceRobots, RecordFields::WriteRows(race_robots_, write));
}

// --- A race

void RobotList::InitMotorBoatRaceRobot(int grade, int rivals) {
    race_robots_.clear();
    InitRobotInfos(grade, rivals);
    // Shuffled before the player's boat is added, so that it stays in lane 0. The boats don't move
    // yet: their start time is 0 until ActiveMotorBoatRaceRobot().
    Utils::RandomSortVector(race_robots_, kShufflePairs);
    EmplaceMyselfToMotorBoatRaceRobots();
    SaveMotorBoatRaceRobotInfos(false);
}

// Each fill group other than 0 gives one random row, and the rows of group 0 fill the remaining
// places. With groups 1 and 2, four rows in group 0 and a count of 5, that's one from each group
// and the first three of group 0. Too few rows give a smaller race.
void RobotList::InitRobotInfos(int grade, int count) {
    std::map<int, std::vector<const StaticRobot*>> groups;
    for (const auto& [id, row] : Robots().static_robot_tbl())
        if (row->is_motor_boat_race_robot() && row->active_grade() == grade)
            groups[row->fill_group()].push_back(row);
    std::vector<const StaticRobot*> chosen;
    for (const auto& [group, rows] : groups)
        if (group != 0) chosen.push_back(rows[Random::Get().Int(0, static_cast<int>(rows.size()) - 1)]);
    chosen.insert(chosen.end(), groups[0].begin(), groups[0].end());

    // Shared by the boats of this race, so that their names differ while there are free ones.
    std::set<int> names;
    // The count is checked against race_robots_ itself, so the list must be empty on entry.
    for (const StaticRobot* row : chosen)
        if (GetMotorBoatRaceRobotNum() < count)
            race_robots_.emplace_back(Make<RobotInfo>(row))->nick_name_id =
                RivalIdentities::GetRandomUserNameID(names);
}

void RobotList::EmplaceMyselfToMotorBoatRaceRobots() {
    const StaticRobot* row = Robots().static_robot(StaticRobot::kPlayer);
    // Without this row the race has no boat for the player, and lane 0 holds a rival.
    if (!row) return;
    RobotInfo& own = **race_robots_.insert(race_robots_.begin(), Make<RobotInfo>(row));
    own.is_myself = 1;
    // Replaces the random head and frame from the constructor.
    own.head_id = Avatars::HeadOf(Guilds().CurrentUserIcon());
    own.head_frame_id = Guilds().CurrentUserIconFrameID();
}

void RobotList::ActiveMotorBoatRaceRobot() {
    for (RobotInfo* robot : race_robots_) robot->Start(Clock::Get().Seconds());
    if (!race_robots_.empty()) SaveMotorBoatRaceRobotInfos(false);
}

void RobotList::UpdateMyMotorBoatRaceRobotScore() {
    RobotInfo* own = FindMotorBoatRaceRobotByIdx(0);
    // Without a race in progress the score counts as 0.
    const int score = Race() ? Race()->GetMotorBoatRaceCurStageProgress() : 0;
    // The is_myself test protects a rival that is in lane 0. An unchanged score must not touch
    // last_score_time, which would cost the player a tie.
    if (!own || !own->is_myself || own->score == score) return;
    own->score = score;
    own->last_score_time = Clock::Get().Seconds();
    SaveMotorBoatRaceRobotInfos(false);
}

void RobotList::EndActiveMotorBoatRaceRobot() {
    for (RobotInfo* robot : race_robots_) robot->end_time = Clock::Get().Seconds();
    if (!race_robots_.empty()) SaveMotorBoatRaceRobotInfos(false);
}

// Without `remove_record`, the record stays and the next read brings the boats back.
void RobotList::CleanMotorBoatRaceRobot(bool remove_record) {
    race_robots_.clear();
    if (remove_record) SaveMotorBoatRaceRobotInfos(true);
}

// --- Lanes

RobotInfo* RobotList::FindMotorBoatRaceRobotByIdx(int lane) const {
    return lane >= 0 && lane < GetMotorBoatRaceRobotNum() ? race_robots_[lane].get() : nullptr;
}

int RobotList::GetMotorBoatRaceRobotIdxByRobotInfo(const RobotInfo* robot) const {
    for (int lane = 0; lane < GetMotorBoatRaceRobotNum(); ++lane)
        if (race_robots_[lane].get() == robot) return lane;
    // The same result as for the boat in lane 0, so a caller can't tell an unknown boat from it.
    return 0;
}

int RobotList::FindTheFirstMotorBoatRaceRobotIndex() const {
    // The smallest key leads: the score is negated so that the highest comes first, then the
    // earlier time wins, then the lower row id. Of two boats with 7 points, reached at 90 and at
    // 100, the first leads.
    const auto lag = [](const RobotInfo* robot) {
        return std::tuple(-robot->score, robot->last_score_time, robot->static_robot()->id());
    };
    // An empty list gives 0, for which FindMotorBoatRaceRobotByIdx() returns null.
    return static_cast<int>(std::ranges::min_element(race_robots_, {}, lag) - race_robots_.begin());
}

RobotInfo* RobotList::FindTheFirstMotorBoatRaceRobot() const {
    return FindMotorBoatRaceRobotByIdx(FindTheFirstMotorBoatRaceRobotIndex());
}

int RobotList::GetMotorBoatRaceRobotPlayerRank() const {
    int place = 1;
    // Only higher scores count, so equals share a place: with 5 points against 7 and 5, the player
    // is second. Unlike for the leader, times don't matter here.
    for (const RobotInfo* robot : race_robots_) place += robot->score > race_robots_[0]->score;
    return place;
}
