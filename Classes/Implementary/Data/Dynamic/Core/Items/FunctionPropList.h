// The player's props: which are unlocked, and for how long boosters still work.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"
#include "engine/base/Value.h"

class FunctionPropList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { props_.Clear(); }
    void Reset();
    void Tick(float dt) override;
    void ReadPropsInfo();
    void SavePropsInfo();

    int function_prop_size() const { return static_cast<int>(props_.size()); }
    FunctionPropInfo* function_prop_info(int index) const;
    FunctionPropInfo* function_prop_info_for_id(int id) const { return props_.Find(id); }
    // Search `ids` in their order; `index` counts the matches from 0.
    FunctionPropInfo* GetEnergyProp(const std::vector<int>& ids) const;
    FunctionPropInfo* GetPropExceptEnergy(const std::vector<int>& ids, int index) const;

    bool CheckFunctionPropsLockInfo();  // unlocks the props whose levels are reached; true: there were some
    void CheckCurLeftAttachKeepTime();  // updates the keep periods after a time away

    // For 5-minute boosters: adds `seconds` to the keep period of the booster with the same effect.
    void AddAttachKeepTimeTogether(int id, int seconds);

    // --- Of unlocked props
    std::vector<int> GetUnlockPropsTipsIds() const;
    std::vector<int> GetPropsAudioRes() const;
    int GetMainPropsLeftNum() const;
    int GetRevivePropsLeftNum() const;
    int GetPropsLeftNum(int index) const;                      // of the prop with the id `index` + 1
    void GetPropNumLeftArrayValueMap(Value::List& out) const;  // "id_count" for each prop in reports

private:
    template <class Check>
    int CountLeft(Check check) const;

    IdMap<FunctionPropInfo> props_;
};
