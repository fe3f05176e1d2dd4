#include "Implementary/Data/Static/Core/GameStringTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "engine/base/Log.h"

REGISTER_TABLE(GameStringTbl)

GameStringTbl* GameStringTbl::SharedGameStringTbl() {
    static GameStringTbl table;
    return &table;
}

bool GameStringTbl::Load(const std::string& path, int langue) {
    NOT_BUILT("texts");
    return Load(path);
}

void GameStringTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {}
