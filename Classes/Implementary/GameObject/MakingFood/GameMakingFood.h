// One place of one machine, where food lies and the player taps it. MakingFoodCollection owns the slots for
// one level. A tap acts when the finger goes down; taps that do nothing add up to a double tap, which throws
// away.
#pragma once

#include "Implementary/GameObject/GameControlObject.h"
#include "Implementary/GameObject/MakingFood/Plate.h"

class GameFoodMission;
class GameMachine;
class MachineInfo;
class MatchMakingFood;
class ProcessMakingFood;
class ProductMakingFood;
class TransferMakingFood;
class VectorMakingFood;

class GameMakingFood : public GameControlObject {
public:
    GameMakingFood(GameMachine& machine, int index);
    ~GameMakingFood() override;
    static Ref<GameMakingFood> Create(GameMachine& machine, int index);  // of the kind that the machine has

    int index() const { return index_; }
    int machine_id() const;
    GameMachine* GetGameMachine() const { return machine_.get(); }
    MachineInfo* machine_info() const;
    GameObject* place_object() const;  // the machine's picture under it
    // None when it is of another kind. A vector slot is a match slot too.
    MatchMakingFood* match_making_food();
    ProcessMakingFood* process_making_food();
    ProductMakingFood* product_making_food();
    VectorMakingFood* vector_making_food();
    TransferMakingFood* transfer_making_food();

    virtual void RefreshRes(Widget* widget);
    virtual void Reset();                 // empty
    virtual void HandOver() { Reset(); }  // its food has gone on to a plate
    void Tick(float dt);
    // Unlike the node's actions this outlasts taps and resets. It ends with the slot.
    void Later(float secs, Callback run);

    // --- What is there
    bool IsFoodOpen() const;  // the machine is unlocked, and its level has this place
    virtual bool is_state_empty() const = 0;
    bool IsEmpty() const { return is_state_empty() && IsFoodOpen(); }
    virtual bool IsProduct() const = 0;                                   // there is something to take
    virtual void GetCurBaseFoodIds(std::vector<int>& out) const;          // adds each once
    virtual MainFoodInfo* GetMainFood() const { return GetPlateDish(); }  // what a guest would get from it
    // A picture of the dish for orders, fitted into the size unless that is zero.
    virtual Ref<Widget> CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const;

    // --- Its plate, where dishes are put together on it
    const Plate& plate() const { return plate_; }
    int CheckMainFood() const;  // 0: no dish yet
    MainFoodInfo* GetPlateDish() const;
    bool ExistBaseFood(int food) const { return plate_.Has(food); }
    bool IsBaseFoodsNull() const { return plate_.size() == 0; }
    bool IsServable() const;  // a dish that goes to a guest from here, not first into an oven or onto a shelf
    bool CanMatchMainFood(const MainFoodInfo* dish) const;  // all that it holds belongs to the dish
    bool CanMatch(const BaseFoodInfo& food) const;
    virtual bool Match(const BaseFoodInfo& food);
    void Product(const MainFoodInfo& dish);  // it holds the whole dish

    // --- Taps; true when they did something
    virtual bool TouchFood() = 0;
    bool DoubleTouchFood();
    virtual bool CanDrop() const = 0;
    void DropFood();  // into the bin

    // --- Helpers; true when they acted
    virtual bool CheckHelperProcess() { return false; }
    virtual bool CheckHelperMatch() { return false; }
    bool CheckHelperSubmit();
    void EffectHelperProp();

protected:
    const StaticMachine& machine_row() const;
    virtual bool TakesFood(const BaseFoodInfo& food) const { return false; }  // in its state, recipes aside
    virtual LayerLook look() const { return LayerLook::Raw; }
    virtual GameObject* touch_feedback() { return this; }  // what is pressed in
    virtual bool ServeToOrder() { return false; }
    void RefreshCurRes();
    void SetPlate(Plate plate);
    static Ref<Widget> Copy(const Node* widget);

    // Serves the dish and empties the slot; failing that and with `or_shelve`, a shelf may keep it.
    bool Serve(MainFoodInfo* dish, bool or_shelve);
    // A dish that nobody took breaks the level's rule, unless it is gone before a double tap could end.
    void CheckNoSubmitErrorCondition();
    void CancelSubmitCheck();

    // The armature "ani_add" shows the food being made. Faster machines play it faster.
    void PlayMakingAni();
    void PlayMulMakingAni(const BaseFoodInfo& food, float speed = 1);
    void StopMakingAni();

private:
    void OnTouch(TouchPhase phase);
    Armature* GetMakingAni() const;

    Ref<GameMachine> machine_;
    const int index_;
    Plate plate_;
    bool awaits_submit_check_ = false;  // meanwhile it takes no food
    int idle_taps_ = 0;
    float since_first_tap_ = 0;
};
