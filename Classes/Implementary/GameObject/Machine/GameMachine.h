// What all kitchen machines share: the player's record, the pictures on screen, locks, and the way to their
// slots. MachineCollection owns them for one level.
//
// A machine has as many places as its top level makes portions; those beyond its present capacity are closed.
// Place 0 is drawn by the machine itself, further ones by pictures of their own, if it has any.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/GameObject/GameObject.h"

class BaseFoodInfo;
class GameBaseFood;
class GameMakingFood;
class MainFoodInfo;
class MatchMachine;
class ProcessMachine;
class ProductMachine;
class TransferMachine;
class VectorMachine;

class GameMachine : public GameObject {
public:
    explicit GameMachine(MachineInfo& info) : GameObject(kMachine), info_(info) {}
    static Ref<GameMachine> Create(MachineInfo& info);  // null if its type is unknown

    MachineInfo* machine_info() const { return &info_; }
    const StaticMachine& row() const { return info_.row(); }
    int capacity() const { return info_.GetCurMakingMaxNum(); }
    // Null if the machine is of another kind. A vector machine is a match machine too.
    MatchMachine* match_machine();
    ProcessMachine* process_machine();
    ProductMachine* product_machine();
    VectorMachine* vector_machine();
    TransferMachine* transfer_machine();

    // --- Pictures
    void RefreshRes(Widget* view);   // `view` shows place 0; an image gets the picture of the machine's level
    void AddOtherRes(Widget* view);  // `view` shows the next place
    GameObject* GetMachineObj(int place);
    int GetMachineSize() const { return 1 + static_cast<int>(others_.size()); }
    Node* touch_node() const override;  // its "Panel_touch", or else its picture
    void SetVisible(bool visible) override;
    void Clear() override;

    // --- Slots
    GameMakingFood* slot(int place) const;
    template <class Slot = GameMakingFood>
    std::vector<Slot*> slots() const {  // only the open places
        std::vector<Slot*> open;
        for (int place = 0; place < capacity(); ++place)
            if (GameMakingFood* found = slot(place)) open.push_back(static_cast<Slot*>(found));
        return open;
    }
    int GetFreeNum() const;
    bool ExistFood() const;

    // --- Putting dishes together. A running walkthrough's slot is tried first, then all in order.
    GameMakingFood* MatchFood(BaseFoodInfo* food);  // the slot that took it
    GameMakingFood* MatchFood(BaseFoodInfo* food, int place);
    GameMakingFood* FindMatchSlot(const BaseFoodInfo* food) const;  // the slot that would take it
    bool CanMatchFood(const BaseFoodInfo* food) const { return FindMatchSlot(food) != nullptr; }
    // Adds the tiles to tap before `topping`, which was refused. False: no dish on the machine lacks it.
    bool GetConditionBaseFood(const GameBaseFood* topping, std::vector<GameBaseFood*>& out) const;

    // --- The play
    virtual void Reset() {}
    virtual void Tick(float dt) {}
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void TouchMachine() {}
    virtual bool AutoProduce() { return false; }  // fills the machine at once, for a tutorial
    virtual bool CheckHelperMatch() { return false; }
    void SetIsRandom(bool marked) { is_random_ = marked; }  // the next batch is the food being taught
    bool IsRandom() const { return is_random_; }
    float GetCurMakingTime() const;  // shorter while a walkthrough waits for it

    // --- Locks. A producer that is new in this level stays hidden until the screen reveals it.
    bool IsCondition() const;
    virtual bool CheckActive();
    void RefreshLock(bool locked);
    bool IsLock();
    bool IsDisplayNew();

    // --- Boosters
    static void EffectChuShiProp(Node* clock);
    void EffectHelperProp();
    virtual void RunChuShiPropBuffTimer(float secs) {}
    virtual void RunSubmitPropBuffTimer(float secs) {}

protected:
    enum EAni { kIdleAni, kMakingAni, kFinishedAni, kFailedAni, kSecondStageAnis = 3 };
    enum ESound { kMakingSound, kFinishedSound, kBurntSound, kSecondStageSound };

    virtual void BindPlace(Widget& view, int place) {}  // binds the widgets in and beside `view`
    virtual void OnMatched(GameMakingFood& slot, const BaseFoodInfo& food) {}
    const StaticRes* AddRes() const;  // the picture over the machine and its food
    void ShowAddImage(Widget& view) const;
    void PlaySound(ESound sound) const;
    static void EffectChuShiBuffTimer(Node* node, float secs);
    void EffectSubmitBuffTimer(float secs);  // on each open place

private:
    MachineInfo& info_;
    std::vector<Ref<GameObject>> others_;  // places 1, 2, ...
    bool is_random_ = false;
};
