// The props that stand in a level, by type. Only tests and the script line `props` add any: the players'
// levels have none.
#pragma once

#include "Implementary/Data/Dynamic/Core/Items/PropInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class PropList : public RuntimeList {
public:
    PropInfo* item(int type) const { return items_.Find(type); }
    void Put(int type, Ref<PropInfo> item) { items_.Put(type, std::move(item)); }
    void Clear() override { items_.Clear(); }

private:
    IdMap<PropInfo> items_;
};
