// The view in which a level is played, as the level and its orders see it: a chapter's kitchen, or the mini
// cooking game. What a view doesn't override shows nothing, and calls back at once.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Math.h"

class GameMakingFood;
class Node;
class Widget;

using EFoodMissionPosType = int;  // where an order stands at the counter, from 0
inline constexpr EFoodMissionPosType kNoMissionPos = -1;
inline constexpr int kMissionPositions = 4;

class LevelStage {
public:
    // The stage of the running screen; an empty one if it has none.
    static LevelStage& Current();
    virtual ~LevelStage() = default;

    // --- What the level tells
    virtual void GameStart() {}
    virtual void LevelClose() {}  // no further guests will come
    virtual void GameSuccess() {}
    virtual void GameFaild() {}
    virtual void GameReplay() {}
    virtual void GameNext() {}
    virtual void GameAddTime() {}
    virtual void GameAddGuests() {}

    // --- Orders and guests. New panels stand at their position; the caller removes them.
    virtual Node* mission_node() const { return nullptr; }  // its actions time the guests' arrivals
    virtual Node* CloneMissionLayout(EFoodMissionPosType pos) { return nullptr; }
    virtual Node* CloneGuestLayout(EFoodMissionPosType pos) { return nullptr; }
    virtual Vec2 MissionExit(bool right) const { return {}; }  // in the space of the panels' parent
    virtual Vec2 GuestExit(bool right) const { return {}; }

    // --- Serving and paying. `index`: of the dish in its order.
    // `done` runs only on levels that count dishes.
    virtual void BingoMissionFood(GameMakingFood* slot, EFoodMissionPosType pos, int index, Callback done) {
        Run(done);
    }
    virtual void BingoMiniFood(Widget* dish, int index, Callback done, float delay) { Run(done); }
    // `fly_icon`: the coin flies to the goal.
    virtual void GetReward(EFoodMissionPosType pos, int amount, Callback done, bool fly_icon) { Run(done); }
    virtual void GetFee(EFoodMissionPosType pos, int amount, Callback done = {},
                        std::function<void(Node*)> shown = {}) {
        Run(done);
    }
    virtual void GetLove(Node* bubble, int amount, Callback done) { Run(done); }
    // Shows nothing, and never runs `done`, unless a running event collects that kind.
    virtual void AddActivityGoods(int kind, Node* from, Callback done = {}) {}

    // --- The bin and the candy
    virtual Node* trash_node() const { return nullptr; }
    virtual void OpenTrash() {}
    virtual void ShowSugarEffect() {}
    virtual void HideSugarEffect() {}
};
