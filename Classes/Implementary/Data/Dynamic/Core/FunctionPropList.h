// Boosters owned.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

// Holds the props by id. Initialize has to run before function_prop_info_for_id can find any of
// them, and Clear takes them all away again.
class FunctionPropList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { props_.Clear(); }
    void CheckCurLeftAttachKeepTime();
    std::vector<int> GetUnlockPropsTipsIds() const;
    std::vector<int> GetPropsAudioRes() const;
    void SavePropsInfo();
    FunctionPropInfo* function_prop_info_for_id(int id) const { return props_.Find(id); }

    int GetMainPropsLeftNum() const;
    int GetRevivePropsLeftNum() const;

private:
    // The keys are the ids of the static prop table, not positions, so they may have gaps.
    IdMap<FunctionPropInfo> props_;
};
