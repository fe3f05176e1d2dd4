// Choices that favour what wasn't picked for a while: the heaviest entry wins (the first of equals), and gets
// lighter.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/RandomInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class RandomList : public StoredList {
public:
    using Entries = std::vector<RandomInfo*>;
    using Ids = std::vector<int>;

    RandomList();
    void Reset();
    void SaveRandomRecord(int id);
    int GetRecordIdIndex(int id) const;  // -1: it was never saved

    RandomInfo* random_info(int id) const { return entries_.Find(id); }
    void GetGroupRandom(int group, Entries& out) const;
    // `ids`: the caller's own, one for each entry of the group. `group`: 1 or 2.
    void GetGroupRandom(int group, const Ids& ids, Entries& out) const;
    int GetSystemRandomData(int id) const;

    // --- Picks the heaviest entry, and makes it lighter; null or -1 if there is none
    RandomInfo* GetGroupMaxWeightRandom(int group);
    int GetGroupMaxWeightRandom(int group, const Ids& ids);  // the caller's id of the entry
    int GetUseRandomIndex(const Ids& random_ids);            // the entry's index in `random_ids`
    // Sort the caller's ids by weight, and use the first `count`.
    void CountGroupRandomForIncreasing(int group, Ids& ids, int count) { SortAndUse(group, ids, count, 1); }
    void CountGroupRandomForDescending(int group, Ids& ids, int count) { SortAndUse(group, ids, count, -1); }

    // --- If even the heaviest entry is below its minimum, the Adjust functions raise it to its maximum, and
    // the others by as much, and return true. GetGroupMaxWeightRandomForAdjust only finds the heaviest entry.
    RandomInfo* GetGroupMaxWeightRandomForAdjust(int group, Entries& out) const;
    bool AdjustGroupWeight(int group);
    bool AdjustRandomsWeight(const Ids& random_ids);

private:
    void Load() override;
    void Forget() override;
    Entries WithIds(const Ids& ids) const;  // null for an unknown id
    void SortAndUse(int group, Ids& ids, int count, int direction);

    IdMap<RandomInfo> entries_;
    std::vector<Ids> saved_;  // id and weight, in the order in which they were first saved
};
