// The guest of one order: a role whose figure stands on a panel, which the order moves. RoleCollection lends
// guests out; one without a role is free.
#pragma once

#include "Implementary/GameObject/Role/GameRole.h"

class GameFoodMission;

class GameGuest final : public GameRole {
public:
    static Ref<GameGuest> Create() { return Make<GameGuest>(); }

    void InitGuest(int role_id, Node* panel);
    void Clear() override;  // removes the panel too
    bool IsFreeGuest() const { return role_info() == nullptr; }
    GameObject& role_node() { return panel_; }
    void CheckMirror(bool moving_right);
    void GuestReset();
    void Pause();
    void Resume();

    // --- What happens to its order
    void GuestCome();
    void MissionStart() { RoleOnIdleWithExpression(); }
    void MissionBingo(GameFoodMission* order) { RoleOnFoodFinish(BackToMood(order)); }
    void MissionMistake(GameFoodMission* order) { RoleOnMissionMistake(BackToMood(order)); }
    void MissionNoFee() { RoleOnUnhappy(); }
    void MissionTimeLow() { RoleOnAngry(); }
    void MissionComplete(Callback done) { RoleOnMissionFinish(std::move(done)); }
    void MissionTimeout(Callback done = {}) { RoleOnTimeout(std::move(done)); }
    void GuestLeave() { RoleOnEnter(); }
    void GuestSuccessLeave() { RoleOnSuccessExit(); }
    void GuestFailedLeave() { RoleOnFailedExit(); }
    void MissionEnd() { RoleIdleAniLoop(); }

private:
    Callback BackToMood(GameFoodMission* order);

    GameObject panel_;
};
