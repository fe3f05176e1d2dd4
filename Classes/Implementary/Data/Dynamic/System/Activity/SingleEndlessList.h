// The endless chapter in which a ranked party goes on after its last level.
#pragma once

#include "Implementary/Data/Dynamic/System/Activity/EndlessRotation.h"

class ActivityInfo;
class RecordFields;

class SingleEndlessList : public EndlessRotation {
public:
    SingleEndlessList() : EndlessRotation(1) {}
    void Initialize() override;
    void ReadLevelsEndless();
    void SaveLevelsEndless(bool remove);

    void ResetInitData(const ActivityInfo* party);  // offers the first level of the party's endless chapter
    void Reset();
    int level_count() const { return level_count_; }
    void AddLevelCount();
    void ExChangeNextLevel() override;

private:
    void Save() override { SaveLevelsEndless(false); }
    void Fields(RecordFields& fields);

    int level_count_ = 1;
    bool record_flag_ = false;  // not used, but a field of the record
};
