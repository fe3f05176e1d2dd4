// One place of one machine, where food lies and the player taps it. MakingFoodCollection owns the slots for
// one level. A tap acts when the finger goes down. A few quick taps that do nothing throw the food away.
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
    static Ref<GameMakingFood> Create(GameMachine& machine, int index);  // the machine decides the kind

    int index() const { return index_; }
    int machine_id() const;
    GameMachine* GetGameMachine() const { return machine_.get(); }
    MachineInfo* machine_info() const;
    GameObject* place_object() const;  // the machine's picture under the slot
    // Null if the slot is of another kind. A vector slot is a match slot too.
    MatchMakingFood* match_making_food();
    ProcessMakingFood* process_making_food();
    ProductMakingFood* product_making_food();
    VectorMakingFood* vector_making_food();
    TransferMakingFood* transfer_making_food();

    virtual void RefreshRes(Widget* widget);
    virtual void Reset();                 // empties it
    virtual void HandOver() { Reset(); }  // called when the slot's food has been passed on
    void Tick(float dt);
    // Taps and resets cancel actions of the node, but not `run`: only the end of the slot does.
    void Later(float secs, Callback run);

    // --- What is there
    bool IsFoodOpen() const;  // the machine is unlocked, and its level has this place
    virtual bool is_state_empty() const = 0;
    bool IsEmpty() const { return is_state_empty() && IsFoodOpen(); }
    virtual bool IsProduct() const = 0;                                   // there is something to take
    virtual void GetCurBaseFoodIds(std::vector<int>& out) const;          // adds each once
    virtual MainFoodInfo* GetMainFood() const { return GetPlateDish(); }  // the dish that a guest would get
    // A picture of the dish for orders, fitted into the size unless that is zero.
    virtual Ref<Widget> CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const;

    // --- Its plate, if dishes are put together in this slot
    const Plate& plate() const { return plate_; }
    int CheckMainFood() const;  // 0: no dish yet
    MainFoodInfo* GetPlateDish() const;
    bool ExistBaseFood(int food) const { return plate_.Has(food); }
    bool IsBaseFoodsNull() const { return plate_.size() == 0; }
    bool IsServable() const;  // holds a dish that needs no oven or shelf on its way to a guest
    bool CanMatchMainFood(const MainFoodInfo* dish) const;  // all that it holds belongs to the dish
    bool CanMatch(const BaseFoodInfo& food) const;
    virtual bool Match(const BaseFoodInfo& food);
    void Product(const MainFoodInfo& dish);  // puts the whole dish on it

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
    virtual bool TakesFood(const BaseFoodInfo& food) const { return false; }  // checks the state, not recipes
    virtual LayerLook look() const { return LayerLook::Raw; }
    virtual GameObject* touch_feedback() { return this; }  // the object that looks pressed
    virtual bool ServeToOrder() { return false; }
    void RefreshCurRes();
    void SetPlate(Plate plate);
    static Ref<Widget> Copy(const Node* widget);

    // Serves the dish and empties the slot. `or_shelve`: if nobody wants the dish, a shelf may take it.
    bool Serve(MainFoodInfo* dish, bool or_shelve);
    // Call it after a tap on a dish that nobody wants: some levels forbid such taps. First it waits, in
    // case a double tap throws the dish away.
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
    bool awaits_submit_check_ = false;  // while true, the slot takes no food
    int idle_taps_ = 0;
    float since_first_tap_ = 0;
};
