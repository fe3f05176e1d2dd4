// The part of ActivityInfo for the motor-boat race: three stages against the boats of RobotList. The row's
// objectives are the levels to have won by the end of each stage; its values count the boats in each stage.
//
// The custom values are: whether a race is on, the stage times 100 plus the losses in it, and whether the
// help was read.
#pragma once

class ActivityInfo;
class RobotInfo;

class MotorBoatRace {
public:
    bool IsMotorBoatRaceMatched() const;
    void SetMotorBoatRaceMatched(bool matched);
    bool IsMotorBoatRaceRead() const;
    void SetMotorBoatRaceRead(bool read);

    // --- Stages, from 0; -1 is the current one
    static int GetMotorBoatRaceStageSize() { return 3; }
    int GetMotorBoatRaceCurStage() const;
    void SetMotorBoatRaceCurStage(int stage);
    int GetMotorBoatRaceCurStageFailCount() const;
    void SetMotorBoatRaceCurStageFailCount(int count);
    int GetMotorBoatRaceCurStagePlayersNum() const;
    int GetMotorBoatRaceCurStageLevelNum(int stage = -1) const;
    int GetMotorBoatRaceCurStageProgress(int progress = -1) const;
    int GetMotorBoatRaceRewardID(int stage = -1) const;
    void CleanMotorBoatRaceCurStageProgress();
    bool IsFulfilMotorBoatRaceStage() const;
    // After a race: a win leads to the next stage, and after the last one ends the event; a loss repeats the
    // stage.
    void WinMotorBoatRaceStage();
    void LoseMotorBoatRaceStage();

    int GetMotorBoatRaceRobotActiveGrade() const;  // 1 to 5
    int GetMotorBoatRaceRobotCurScore(const RobotInfo* racer) const;
    int CheckMotorBoatRaceRobotResultData() const;  // the winner's lane, 0 the player's; -1: none yet

private:
    ActivityInfo& Event();
    const ActivityInfo& Event() const;
    int StageStart() const;
};
