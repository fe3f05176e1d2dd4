// The list of all other tables: "data/config.json" names the file of each. The data builder keeps the names.
#pragma once

#include "Implementary/Data/Static/Core/TableLoader.h"

class ConfigTbl final : public TableLoader {
public:
    ConfigTbl() : TableLoader({.tag = "ConfigTbl"}) {}
    static ConfigTbl* SharedConfigTbl();

    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;
};
