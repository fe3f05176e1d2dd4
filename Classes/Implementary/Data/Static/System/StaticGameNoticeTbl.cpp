#include "Implementary/Data/Static/System/StaticGameNoticeTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

REGISTER_TABLE_AS(StaticGameNoticeTbl, SharedStaticGameNoticesTbl)

StaticGameNoticeTbl* StaticGameNoticeTbl::SharedStaticGameNoticesTbl() {
    static StaticGameNoticeTbl table;
    return &table;
}

bool StaticGameNoticeTbl::Load(const std::string& path) {
    Clear();
    const bool loaded = RowTable::Load(path);
    ReplaceOnlineParam();
    return loaded;
}

// Without "IsOpen" in its row, a new notice from online is closed, while one in the file is open.
void StaticGameNoticeTbl::LoadTblFunc(const rapidjson::Value& notices, bool is_modify) {
    if (is_modify)
        ForEachRow(notices, true, [&](int id, const rapidjson::Value&) {
            if (!Find(id)) rows().Put(id, Make<StaticGameNotice>())->Close();
        });
    RowTable::LoadTblFunc(notices, is_modify);
}
