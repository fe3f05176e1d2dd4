// A runtime list that keeps its state in a text record, or in several. Between Clear and Initialize it writes
// nothing, because the record may already be another save's.
#pragma once

#include <string>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class StoredList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() final;

protected:
    explicit StoredList(ERecordId record) : record_(record) {}

    virtual void Load() = 0;    // the entries from their table, then the record
    virtual void Forget() = 0;  // back to an empty list

    bool is_loaded() const { return is_loaded_; }
    std::string Stored() const { return Stored(record_); }
    void Store(const std::string& text, bool at_once = false) const { Store(record_, text, at_once); }
    static std::string Stored(ERecordId record);
    void Store(ERecordId record, const std::string& text, bool at_once = false) const;

private:
    ERecordId record_;
    bool is_loaded_ = false;
};
