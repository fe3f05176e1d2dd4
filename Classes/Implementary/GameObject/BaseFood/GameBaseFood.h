// A base food in the running level. Foods that lie ready on the counter have a tile: a tap on it sends a
// portion to the food's first machine. Foods that a machine makes have no node.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/GameObject/GameControlObject.h"

class GameMachine;
class GameMakingFood;
class ProcessMachine;

class GameBaseFood : public GameControlObject {
public:
    explicit GameBaseFood(BaseFoodInfo& info) : GameControlObject(kBaseFood), info_(info) {}
    BaseFoodInfo* info() const { return &info_; }
    int id() const { return info_.row().id(); }

    void RefreshRes(Widget* widget);
    ImageView* GetFoodImg() const;
    bool TouchFood();

    // --- Locks. A food that is new in this level stays hidden until the screen reveals it.
    bool IsCondition() const;
    bool CheckActive();
    void RefreshLock(bool locked);
    bool IsLock() const;
    bool IsDisplayNew() const;

    // --- Its machines in this level, or null
    GameMachine* GetFoodMatchMachine() const;
    GameMachine* GetFoodProcessMachine() const;
    GameMachine* GetFoodProcess2ndMachine() const;
    GameMachine* GetFoodTransferMachine() const;
    GameMachine* GetFoodProductMachine() const;
    GameMachine* GetFoodVectorMachine() const;

    // --- The developer's helpers; true when they acted
    bool CheckHelperMatch();    // fills the empty plates with this food
    bool CheckHelperProcess();  // cooks as many as the orders need

private:
    bool AddTopping(GameMachine& plates);
    int CountStillToCook(const ProcessMachine& stove) const;
    void HelpToSecondStage(ProcessMachine& stove);

    BaseFoodInfo& info_;
};
