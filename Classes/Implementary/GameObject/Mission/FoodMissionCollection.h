// The orders of the running level: brings them to the free positions at the counter, and hands each finished
// dish to the one that needs it most.
#pragma once

#include <string>
#include <vector>

#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Mission/ArrivalPlan.h"

class MachineInfo;

// How ChangeGameMissions exchanges the dishes of guests who are still on their way.
enum GameMissionChangedType {
    kMissionsUnchanged,
    kMissionsEasier,
    kMissionsHarder,
    kMissionsByBusyFoods,
    kMissionsByFreeFoods
};

class FoodMissionCollection : public Object {
public:
    using Missions = std::vector<GameFoodMission*>;
    FoodMissionCollection();
    ~FoodMissionCollection() override;

    // --- With the level
    void EnterLevel();
    void StartLevel();
    bool MissionTick(float dt);
    // `sugar`: orders that stood at the counter when the candy was used go on, all others wait.
    void PauseLevel(bool sugar);
    void ResumeLevel(bool sugar);
    void MarkSugarMissions();
    void RelieveSugarMissions();
    void EndLevel();
    void StopAllMissions();  // ends them as if their time were up
    void ReviveLevel();
    void ReplayLevel();
    void GoNextLevel() { ExitLevel(); }
    void ExitLevel();

    // --- Arrivals; true: somebody comes. `first`: without waiting for the interval.
    bool RunNextMissions(bool first);
    bool DirectAppearNextMission(int count, bool walk);
    void PauseRunNext();
    void ResumeRunNext();
    EFoodMissionPosType GetRandomFreePosType() const;
    void MissionFinished() { ++finished_num_; }
    void CheckCompleteMission();  // call it when a position or an order has become free
    int finished_num() const { return finished_num_; }
    float user_wait_time() const { return plan_.user_wait_time(); }

    // --- Dishes. The Finish functions return the order that took the dish, or null.
    GameFoodMission* FinishFood(GameMakingFood* slot, int food_id, const OnFoodServed& begin,
                                const OnFoodServed& complete);
    GameFoodMission* FinishMiniFood(Widget* dish, int food_id, const OnFoodServed& begin,
                                    const OnFoodServed& complete, float delay);
    void RandomSortMission(bool regenerate);
    void CheckGameMissionsChanged();
    void ChangeGameMissions(GameMissionChangedType type);
    void RecoverPosMissionTime();
    bool CheckNewFoodTutor();

    // --- The list (from here on: FoodMissionQueries.cpp)
    bool InitFoodMissions(int count, bool leave_unready);
    void ClearFoodMissions();
    void ResetFoodMissions();
    GameFoodMission* AddMission();
    void RemoveMission(GameFoodMission* order);
    int game_mission_size() const { return static_cast<int>(missions_.size()); }
    int GetFoodMissionsNum() const { return game_mission_size(); }
    GameFoodMission* game_mission(int index) const;
    int game_mission_index(const GameFoodMission* order) const;  // -1 if it isn't in the list
    GameFoodMission* next_game_mission(int index, bool wrap) const { return Neighbour(index + 1, wrap); }
    GameFoodMission* pre_game_mission(int index, bool wrap) const { return Neighbour(index - 1, wrap); }
    void GetGameMissions(Missions& out) const;
    void GetFreeMissions(Missions& out) const;
    GameFoodMission* GetNextRandomMission() const;
    GameFoodMission* GetCurProgressMission() const { return Neighbour(plan_.coming_index(), false); }
    bool IsCurProgressIndexMax() const { return plan_.coming_index() >= game_mission_size(); }
    bool IsCurMissionsFree() const;
    bool IsCurMissionsBusy() const;  // something is still being served or paid
    GameFoodMission* GetTimeGonePosMission() const;

    // --- The positions
    int GetGameMissionsNumMax() const;
    GameFoodMission* GetPosMission(EFoodMissionPosType pos) const;
    GameFoodMission* GetOnePosMission() const;
    Missions GetPosMissions() const;  // from the left
    int GetPosTypeMissionsNum() const { return static_cast<int>(GetPosMissions().size()); }
    int GetFreePosTypeMissionsNum() const { return GetGameMissionsNumMax() - GetPosTypeMissionsNum(); }
    int GetRunningPosTypeMissionsNum() const;
    int GetNotRunningPosTypeMissionsNum() const;  // on their way
    int GetActivePosTypeMissionsNum() const {
        return GetRunningPosTypeMissionsNum() + GetNotRunningPosTypeMissionsNum();
    }
    bool IsAllPosMissionOver() const { return GetActivePosTypeMissionsNum() == 0; }
    void GetComingMissions(Missions& out, bool nearest_first) const;
    int GetCurMachineMissionFoodsNum(const MachineInfo* machine) const;

    // --- Running orders, the least patient first. `skip_animating` leaves out orders whose bar fills.
    // A `base_food` of 0 allows any.
    void GetRunningMissionsForWaitingTime(Missions& out, bool skip_animating, int base_food) const;
    void GetRunningWaitingMissions(Missions& out) const;  // orders that lack a dish and can still be served
    void GetRunningMissionsFoods(std::vector<MainFoodInfo*>& out, bool skip_animating, int base_food) const;
    GameFoodMission* GetTimeLowestPosMission() const;  // the order that needs a cake most
    bool IsMissionUseCake(const GameFoodMission* order) const;
    GameFoodMission* GetCanAutoFinishMissionFood() const;

private:
    void PlaceChests();
    void PlaceDriveIns();
    void StartHalfPatient(int count);
    Missions GetNextMissions(int wanted, bool first);
    void Arrive(GameFoodMission* order, bool walk);
    GameFoodMission* Offer(const std::function<int(GameFoodMission*)>& take) const;
    GameFoodMission* Neighbour(int index, bool wrap) const;
    static GameFoodMission* TakeRandom(Missions& orders);
    using Test = bool (GameFoodMission::*)() const;
    Missions Where(Test test) const;

    std::vector<Ref<GameFoodMission>> missions_;
    ArrivalPlan plan_;
    int finished_num_ = 0;
    std::string mission_time_info_;  // a developer's log of arrivals
};
