// The boats in the current stage of the motor-boat race, with the player in lane 0. The first boat to win the
// stage's levels ends the race for all.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotInfo.h"

class RobotList : public RuntimeList {
public:
    // An event for each boat whose score has grown. Its data is the boat's RobotInfo.
    static constexpr const char* kRobotScored = "MOTOR_BOAT_RACE_ROBOT_SUCCEED";

    void Initialize() override;
    void Clear() override;
    void Tick(float dt) override;
    void ReadMotorBoatRaceRobotInfos();
    void SaveMotorBoatRaceRobotInfos(bool remove);

    // --- A race
    void InitMotorBoatRaceRobot(int grade, int rivals);
    void ActiveMotorBoatRaceRobot();
    void UpdateMyMotorBoatRaceRobotScore();
    void EndActiveMotorBoatRaceRobot();
    void CleanMotorBoatRaceRobot(bool remove_record);

    // --- Lanes
    int GetMotorBoatRaceRobotNum() const { return static_cast<int>(race_robots_.size()); }
    RobotInfo* FindMotorBoatRaceRobotByIdx(int lane) const;
    int GetMotorBoatRaceRobotIdxByRobotInfo(const RobotInfo* robot) const;
    RobotInfo* FindTheFirstMotorBoatRaceRobot() const;  // the leader; of equals, the one who got there first
    int FindTheFirstMotorBoatRaceRobotIndex() const;
    int GetMotorBoatRaceRobotPlayerRank() const;

private:
    void InitRobotInfos(int grade, int count);
    void EmplaceMyselfToMotorBoatRaceRobots();

    std::vector<Ref<RobotInfo>> race_robots_;
    bool is_initialized_ = false;
};
