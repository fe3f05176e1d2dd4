// What is stored of the player: for each record its type, its local and its cloud key, and how it is treated.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Record final : public Row<Record> {
public:
    enum EType { Bool, Int, Float, String };

    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(std::string, name, "Name");  // its key in the settings
    COLUMN(std::string, ostrel_key, "OstrelKey");
    COLUMN(OnUnlessSet, is_allow_upload, "AllowUpload");
    COLUMN(OnUnlessSet, is_fixed_local, "FixedLocal");  // outlives a reset of all records
    COLUMN(OnUnlessSet, is_confuse, "Confuse");         // stored encoded
    COLUMN(std::string, confuse_cell, "ConfuseOstrelKey");
    COLUMN(OnUnlessSet, is_use_default_confuse, "UseDefaultConfuse");  // encoded with all players' shared key

public:
    // The cloud key of the encoded value; empty: none.
    std::string confuse_ostrel_key() const {
        return confuse_cell() == "null" ? std::string() : confuse_cell();
    }
};

class RecordTbl final : public RowTable<Record> {
public:
    // Cloud entries with the signatures over all keys and all values.
    inline static const std::string OSTREL_KEYS_SIGN_KEY = "xkx", OSTREL_VALUES_SIGN_KEY = "xsx";

    RecordTbl() : RowTable({.tag = "RecordTbl", .loads_once = true}) {}
    static RecordTbl* SharedRecordTbl();

    // Also tells the cloud which keys there are.
    bool Load(const std::string& path) override;
    void Clear() override;

    const Record* record(ERecordId id) const { return id ? Find(id) : nullptr; }
    // Finds a record by the cloud key of its plain or its encoded value.
    const Record* record_from_ostrel(const std::string& key) const;
    const Rows& records() const { return rows(); }
    int records_size() const { return size(); }

    // Appends all cloud keys in use. kGuardMark's comes once, or twice with `include_guard_mark`.
    void GetOstrelKeys(std::vector<std::string>& keys, bool include_guard_mark) const;
    void RegistOstrelKeys();
    int records_allow_upload_count() const { return key_count_; }  // counts all registered keys

private:
    std::unordered_map<std::string, const Record*> by_ostrel_key_;
    int key_count_ = 0;
};
