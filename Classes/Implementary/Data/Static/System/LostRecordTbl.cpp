#include "Implementary/Data/Static/System/LostRecordTbl.h"

#include <algorithm>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(LostRecordTbl)

void LostRecordTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    this->rows().Clear();
    RowTable::LoadTblFunc(rows, is_modify);
    // The rows name players, so only their number is logged.
    Logger::Dev("LostRecordTbl", "%d lost records", size());
}

const LostRecord* LostRecordTbl::CheckLostRecord(const std::string& uid, int version,
                                                 const IntList& given) const {
    for (const auto& [id, record] : rows())
        if (record->uid() == uid && record->version() <= version &&
            std::find(given.begin(), given.end(), record->version()) == given.end())
            return record;
    return nullptr;
}

const LostRecord* LostRecordTbl::lost_record_by_email(const std::string& text) const {
    return FindFirst(&LostRecord::uid, text);
}
