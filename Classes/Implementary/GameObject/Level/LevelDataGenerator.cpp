/*
 * Keeps a list of custom level records and remembers which one is current. Adding a level reuses a
 * free record before it makes a new one, and lookups return the first record that equals the
 * level. Removing or resetting clears current_ too, so it doesn't keep pointing at a record that
 * was given up.
 */
#include "Implementary/GameObject/Level/LevelDataGenerator.h"

#include "Core/Built.h"

REGISTER_BUILT(LevelDataGenerator)

CustomLevelData* LevelDataGenerator::AddCustomLevel(LevelInfo* level, int grade, bool make_current) {
    CustomLevelData* record = GetFreeCustomLevel();
    if (!record) record = records_.emplace_back(Make<CustomLevelData>()).get();
    record->Init(level, grade);
    if (make_current) current_ = record;
    return record;
}

CustomLevelData* LevelDataGenerator::Find(const LevelInfo* level) const {
    for (const auto& record : records_)
        if (record->Equals(level)) return record;
    return nullptr;
}

CustomLevelData* LevelDataGenerator::GetCustomLevel(const LevelInfo* level, bool make_current) {
    CustomLevelData* record = Find(level);
    // A failed lookup leaves the current record as it was.
    if (record && make_current) current_ = record;
    return record;
}

int LevelDataGenerator::GetCustomLevelIndex(const CustomLevelData* record) const {
    const auto at = std::find(records_.begin(), records_.end(), record);
    return at == records_.end() ? -1 : static_cast<int>(at - records_.begin());
}

bool LevelDataGenerator::RemoveCustomLevel(const LevelInfo* level, bool erase) {
    CustomLevelData* record = Find(level);
    if (!record) return false;
    record->Clear();
    if (current_ == record) current_ = {};
    // Erasing moves later records down by one index; without it the cleared record stays in the
    // list.
    if (erase) records_.erase(records_.begin() + GetCustomLevelIndex(record));
    return true;
}

void LevelDataGenerator::ResetCustomLevel() {
    for (const auto& record : records_) record->Reset();
    current_ = {};
}
