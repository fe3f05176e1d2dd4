// The store of everything that outlives the game, one numbered record for each value. Their names, kinds and
// flags are rows of the record table.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "Core/Ids.h"

class GameRecordManager {
public:
    static GameRecordManager* SharedGameRecordManager();

    void Initialize();

    // `at_once` also writes to the cloud records, where the record goes there.
    void SetBoolRecord(ERecordId id, bool value, bool at_once = false);
    void SetIntRecord(ERecordId id, int value, bool at_once = false);
    void SetFloatRecord(ERecordId id, float value, bool at_once = false);
    void SetStringRecord(ERecordId id, const std::string& value, bool at_once = false);
    bool GetBoolRecord(ERecordId id, bool fallback = false) const;
    int GetIntRecord(ERecordId id, int fallback = 0) const;
    float GetFloatRecord(ERecordId id, float fallback = 0) const;
    std::string GetStringRecord(ERecordId id, const std::string& fallback = {}) const;

    void TickRecordCache(float dt);
    void WriteAllRecordCache();
    void SaveOstrelStorageToCloud(Callback done, std::function<void(const std::string&)> failed, bool force,
                                  bool report);
};
