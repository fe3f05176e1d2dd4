// The monsters of a level, by type. Only tests add any: the players' levels have no monsters.
#pragma once

#include "Implementary/Data/Dynamic/Core/Items/MonsterInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class MonsterList : public RuntimeList {
public:
    MonsterInfo* monster(int type) const { return monsters_.Find(type); }
    void Put(int type, Ref<MonsterInfo> monster) { monsters_.Put(type, std::move(monster)); }
    void Clear() override { monsters_.Clear(); }

private:
    IdMap<MonsterInfo> monsters_;
};
