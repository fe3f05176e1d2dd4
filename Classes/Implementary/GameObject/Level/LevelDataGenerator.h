// Keeps the generated contents of levels, and which of them is being played. Free records are used again.
#pragma once

#include <vector>

#include "Implementary/GameObject/Level/CustomLevelData.h"

class LevelDataGenerator : public Object {
public:
    CustomLevelData* AddCustomLevel(LevelInfo* level, int grade, bool make_current);
    CustomLevelData* GetCurCustomLevel() const { return current_.get(); }
    bool IsCurCustomLevel() const { return GetCurCustomLevel() != nullptr; }
    bool SetCurCustomLevel(const LevelInfo* level) { return GetCustomLevel(level, true) != nullptr; }

    CustomLevelData* GetCustomLevel(const LevelInfo* level, bool make_current);
    bool ConsistCustomLevel(const LevelInfo* level) const { return Find(level) != nullptr; }
    CustomLevelData* GetFreeCustomLevel() const { return Find(nullptr); }
    int GetCustomLevelIndex(const CustomLevelData* record) const;  // -1: not here

    bool RemoveCustomLevel(const LevelInfo* level, bool erase);
    void ResetCustomLevel();  // frees every record
    void ClearCustomLevels() { records_.clear(); }

private:
    CustomLevelData* Find(const LevelInfo* level) const;

    std::vector<Ref<CustomLevelData>> records_;
    Weak<CustomLevelData> current_;
};
