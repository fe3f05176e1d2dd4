/*
 * Holds a level's monsters in a list indexed by type and passes the clear, ready and active steps
 * on to each one. Slots may be empty, so the loops skip null entries and a lookup can return null,
 * which callers must check.
 */
#include "Implementary/GameObject/Monster/MonsterCollection.h"

#include "Core/Built.h"
#include "Implementary/GameObject/Monster/GameMonster.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MonsterCollection)

MonsterCollection& LevelMonsters() { return *RuntimeManagers::SharedMonsterCollection(); }

MonsterCollection::MonsterCollection() = default;
MonsterCollection::~MonsterCollection() = default;

GameMonster* MonsterCollection::game_monster(int type) const {
    return type >= 0 && type < static_cast<int>(monsters_.size()) ? monsters_[static_cast<size_t>(type)].get()
                                                                  : nullptr;
}

GameMonster* MonsterCollection::Named(int id, const std::string& operation) const {
    // Ids count from 1 and slots from 0, so id 3 reads slot 2. Id 0 becomes -1, which game_monster
    // answers with null.
    GameMonster* monster = game_monster(id - 1);
    if (!monster) LogFault("%s: no monster %d", operation.c_str(), id);
    return monster;
}

void MonsterCollection::MonstersClear() {
    for (const Ref<GameMonster>& monster : monsters_)
        if (monster) monster->Clear();
}

void MonsterCollection::MonstersGoReady() {
    for (const Ref<GameMonster>& monster : monsters_)
        if (monster) monster->GoReady();
}

void MonsterCollection::MonstersGoActive() {
    for (const Ref<GameMonster>& monster : monsters_)
        if (monster) monster->GoActive();
}
