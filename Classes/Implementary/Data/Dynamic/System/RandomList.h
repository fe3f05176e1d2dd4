// Choices that favour what wasn't picked for a while: the heaviest wins, the first of equals, and gets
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
    // The caller has one id of its own for each entry of the group. Goods, group 3, have no entries.
    void GetGroupRandom(int group, const Ids& ids, Entries& out) const;
    int GetSystemRandomData(int id) const;

    // --- Picking and using the heaviest; none or -1 without one
    RandomInfo* GetGroupMaxWeightRandom(int group);
    int GetGroupMaxWeightRandom(int group, const Ids& ids);  // the caller's id for it
    int GetUseRandomIndex(const Ids& random_ids);            // its place among these
    // Sort the caller's ids by weight, and use the first `count`.
    void CountGroupRandomForIncreasing(int group, Ids& ids, int count) { SortAndUse(group, ids, count, 1); }
    void CountGroupRandomForDescending(int group, Ids& ids, int count) { SortAndUse(group, ids, count, -1); }

    // --- Once the heaviest is below its least, all are lifted until it is at its most. Whether they were.
    RandomInfo* GetGroupMaxWeightRandomForAdjust(int group, Entries& out) const;
    bool AdjustGroupWeight(int group);
    bool AdjustRandomsWeight(const Ids& random_ids);

private:
    void Load() override;
    void Forget() override;
    Entries WithIds(const Ids& ids) const;  // none in the place of an unknown one
    void SortAndUse(int group, Ids& ids, int count, int direction);

    IdMap<RandomInfo> entries_;
    std::vector<Ids> saved_;  // id and weight, in the order in which they were first saved
};
