#include "Implementary/Data/Dynamic/System/Activity/MotorBoatRace.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "engine/base/Settings.h"

namespace {

constexpr int kStageFactor = 100;

}  // namespace

ActivityInfo& MotorBoatRace::Event() { return static_cast<ActivityInfo&>(*this); }
const ActivityInfo& MotorBoatRace::Event() const { return static_cast<const ActivityInfo&>(*this); }

bool MotorBoatRace::IsMotorBoatRaceMatched() const { return Event().custom_data() == 1; }
void MotorBoatRace::SetMotorBoatRaceMatched(bool matched) { Event().SetCustomData(matched); }
bool MotorBoatRace::IsMotorBoatRaceRead() const { return Event().custom_data4() != 0; }
void MotorBoatRace::SetMotorBoatRaceRead(bool read) { Event().SetCustomData4(read); }

// --- Stages. After the last stage the stored number is one higher; GetMotorBoatRaceCurStage() still returns
// the last.

int MotorBoatRace::GetMotorBoatRaceCurStage() const {
    return std::clamp(Event().custom_data2() / kStageFactor, 0, GetMotorBoatRaceStageSize() - 1);
}

void MotorBoatRace::SetMotorBoatRaceCurStage(int stage) {
    stage = std::clamp(stage, 0, GetMotorBoatRaceStageSize());
    if (Event().custom_data2() / kStageFactor != stage) Event().SetCustomData2(stage * kStageFactor);
}

int MotorBoatRace::GetMotorBoatRaceCurStageFailCount() const { return Event().custom_data2() % kStageFactor; }

void MotorBoatRace::SetMotorBoatRaceCurStageFailCount(int count) {
    const int stage_part = Event().custom_data2() - GetMotorBoatRaceCurStageFailCount();
    Event().SetCustomData2(stage_part + std::clamp(count, 0, kStageFactor - 1));
}

int MotorBoatRace::StageStart() const {
    return Event().static_activity()->objective(GetMotorBoatRaceCurStage() - 1);
}

int MotorBoatRace::GetMotorBoatRaceCurStagePlayersNum() const {
    const int stage = GetMotorBoatRaceCurStage();
    return stage < Event().GetObjectiveSize() ? Event().static_activity()->value(stage) : 0;
}

int MotorBoatRace::GetMotorBoatRaceCurStageLevelNum(int stage) const {
    stage = std::min(stage < 0 ? GetMotorBoatRaceCurStage() : stage, Event().GetLastRewardIndex());
    return Event().static_activity()->objective(stage) - Event().static_activity()->objective(stage - 1);
}

int MotorBoatRace::GetMotorBoatRaceCurStageProgress(int progress) const {
    return (progress == -1 ? Event().progress() : progress) - StageStart();
}

int MotorBoatRace::GetMotorBoatRaceRewardID(int stage) const {
    const bool exists = stage >= 0 && stage < GetMotorBoatRaceStageSize();
    return Event().static_activity()->reward_id(exists ? stage : GetMotorBoatRaceCurStage());
}

void MotorBoatRace::CleanMotorBoatRaceCurStageProgress() {
    ActivityInfo::Store(Event().progress_, StageStart());
}

bool MotorBoatRace::IsFulfilMotorBoatRaceStage() const { return Event().IsCurProgressFinalFulfil(); }

void MotorBoatRace::WinMotorBoatRaceStage() {
    const Settings::Batch together;
    const bool was_last =
        IsFulfilMotorBoatRaceStage() || Event().reward_got_count() + 1 >= GetMotorBoatRaceStageSize();
    Event().SetSingleRewardTimes();
    SetMotorBoatRaceMatched(false);
    SetMotorBoatRaceCurStage(GetMotorBoatRaceCurStage() + 1);
    BoatRivals().CleanMotorBoatRaceRobot(true);
    was_last ? Event().EndActivity() : Event().EndLife(false);
}

void MotorBoatRace::LoseMotorBoatRaceStage() {
    const Settings::Batch together;
    SetMotorBoatRaceMatched(false);
    CleanMotorBoatRaceCurStageProgress();
    SetMotorBoatRaceCurStageFailCount(GetMotorBoatRaceCurStageFailCount() + 1);
    BoatRivals().CleanMotorBoatRaceRobot(true);
    Event().EndLife(false);
}

// --- Rivals

// Each stage after the first has two grades of rivals; the second is for a player who has lost in it.
int MotorBoatRace::GetMotorBoatRaceRobotActiveGrade() const {
    const int stage = GetMotorBoatRaceCurStage();
    return stage == 0 ? 1 : 2 * stage + (GetMotorBoatRaceCurStageFailCount() != 0);
}

int MotorBoatRace::GetMotorBoatRaceRobotCurScore(const RobotInfo* racer) const {
    if (!racer) return 0;
    if (!Event().IsActivityProgress()) return racer->score;
    return std::min(racer->is_myself ? GetMotorBoatRaceCurStageProgress() : racer->score,
                    GetMotorBoatRaceCurStageLevelNum());
}

int MotorBoatRace::CheckMotorBoatRaceRobotResultData() const {
    if (!Event().IsActivityProgress()) return -1;
    const RobotList& race = BoatRivals();
    const int levels = GetMotorBoatRaceCurStageLevelNum();
    if (const RobotInfo* leader = race.FindTheFirstMotorBoatRaceRobot())
        return GetMotorBoatRaceRobotCurScore(leader) < levels
                   ? -1
                   : race.GetMotorBoatRaceRobotIdxByRobotInfo(leader);
    const bool is_paid = Event().reward_got_count() >= GetMotorBoatRaceStageSize();
    return GetMotorBoatRaceCurStageProgress() < levels || is_paid ? -1 : 0;
}
