// The conditions that labels and solutions name.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/ConditionInfo.h"

// Holds nothing of the player's: Clear drops the map, and Initialize can rebuild it from the
// table.
class ConditionList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { conditions_.Clear(); }

    const ConditionInfo* condition(int id) const { return conditions_.Find(id); }
    const IdMap<ConditionInfo>& conditions() const { return conditions_; }

private:
    // Keyed by the condition's id in the table.
    IdMap<ConditionInfo> conditions_;
};
