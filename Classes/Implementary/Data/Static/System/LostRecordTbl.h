// Progress that single players have lost and get back. The rows come from the remote configuration alone.
#pragma once

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class LostRecord final : public Row<LostRecord> {
    COLUMN(int, id, "ID");
    COLUMN(int, version, "Version");  // game version from which the record is given; also marks it as given
    COLUMN(std::string, uid, "UID");  // the player's user id or e-mail address
    COLUMN(int, level_progress, "LevelProgress");
    COLUMN(int, cur_coin, "CurCoin");  // the wallet is filled up to this, if it holds less
    COLUMN(int, cur_gem, "CurGem");
    COLUMN(int, start_version, "StartVersion");
    COLUMN(OnUnlessSet, is_full_grade, "IsFullGrade");  // levels come back with every grade passed

public:
    LostRecord() : start_version_(176), is_full_grade_{.on = false} {}
};

class LostRecordTbl final : public RowTable<LostRecord> {
public:
    LostRecordTbl()
        : RowTable({.tag = "LostRecordTbl", .online_id = OnlineId::kLostRecord, .online_adds_rows = true}) {}
    static LostRecordTbl* SharedLostRecordTbl();

    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;

    const LostRecord* lost_record(int id) const { return Find(id); }
    const Rows& lost_records() const { return rows(); }
    int lost_records_size() const { return size(); }

    // The first row for the player `uid` (a user id or an address) whose version is `version` or earlier, and
    // isn't in `given`.
    const LostRecord* CheckLostRecord(const std::string& uid, int version, const IntList& given) const;
    const LostRecord* lost_record_by_email(const std::string& text) const;
};
