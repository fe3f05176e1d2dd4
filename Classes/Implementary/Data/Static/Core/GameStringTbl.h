// The game's texts in the current language.
#pragma once

#include <string>

#include "Implementary/Data/Static/Core/TableLoader.h"

class GameStringTbl final : public TableLoader {
public:
    GameStringTbl()
        : TableLoader({.tag = "GameStringTbl",
                       .channel_files = {"_china"},
                       .online_name = "string_name_tbl_online"}) {}
    static GameStringTbl* SharedGameStringTbl();

    using TableLoader::Load;
    bool Load(const std::string& path, int langue);
    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;
};
