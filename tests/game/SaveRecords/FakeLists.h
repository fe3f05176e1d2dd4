// Lists whose records are plain numbers: a level record "3" means level 3 of map 1.
#pragma once

#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"

class FakeLists final : public RecordLists {
public:
    // Only one should live at a time, because destroying one leaves no lists set.
    FakeLists() { RecordLists::Set(this); }
    ~FakeLists() override { RecordLists::Set(nullptr); }

    void SaveAll() override { ++saved; }
    void Clear() override { ++cleared; }
    // Gems count as news when they differ either way, records 16 and 22 only when the cloud's
    // number is higher: against a local "3", "4" is news and "2" isn't. Other ids give false.
    bool NeedsDiscover(ERecordId id, const Value& cloud) override {
        const GameRecordManager& records = *GameRecordManager::SharedGameRecordManager();
        if (id == 7) return cloud.AsInt() != records.GetIntRecord(7);
        return (id == 16 || id == 22) && cloud.AsInt() > Value(records.GetStringRecord(id)).AsInt();
    }
    void PrepareSnapshots() override {}
    void ReadLevels(RecordSnapshot& snapshot, const std::string& levels, int) override {
        // Level 3 gives map 1, level 0 gives map 0.
        snapshot.level_id_ = Value(levels).AsInt();
        snapshot.map_id_ = snapshot.level_id_ > 0;
    }
    void ReadMap(RecordSnapshot&, const std::string&) override {}

    int saved = 0, cleared = 0;
};
