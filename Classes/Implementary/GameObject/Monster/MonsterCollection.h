// The monsters of a level by type, as PropCollection has the props. No level that players reach has any.
#pragma once

#include <string>
#include <vector>

#include "Implementary/GameObject/Monster/GameMonster.h"

class MonsterCollection : public Object {
public:
    MonsterCollection();
    ~MonsterCollection() override;

    std::vector<Ref<GameMonster>>& game_monsters() { return monsters_; }
    GameMonster* game_monster(int type) const;  // null outside the list
    GameMonster* Named(int id, const std::string& operation) const;

    void MonstersClear();
    void MonstersGoReady();
    void MonstersGoActive();
    void ClearGameMonsters() { monsters_.clear(); }

private:
    std::vector<Ref<GameMonster>> monsters_;
};

MonsterCollection& LevelMonsters();
