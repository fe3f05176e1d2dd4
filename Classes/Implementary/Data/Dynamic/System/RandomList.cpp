/*
 * Keeps a weight for each row of the random table and picks the candidate that weighs most, so
 * equal weights always lead to the same pick. Candidates are gathered by group or by a list of
 * ids, Heaviest finds the pick, and the entry's Use lowers its weight. That change comes back
 * through SaveRandomRecord into saved_ and the stored text. Lift raises a whole list once even its
 * heaviest entry has sunk too low.
 */
#include "Implementary/Data/Dynamic/System/RandomList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Static/Player/GameRandomTbl.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"

REGISTER_BUILT(RandomList)

namespace {

using Entries = RandomList::Entries;

// Returns an index, or -1 if the list is empty or holds only nulls. The strict comparison lets the
// first of equal weights win.
int Heaviest(const Entries& entries) {
    int best = -1;
    for (int index = 0; index < std::ssize(entries); ++index)
        if (entries[index] && (best < 0 || entries[index]->weight() > entries[best]->weight())) best = index;
    return best;
}

int UseHeaviest(const Entries& entries) {
    const int best = Heaviest(entries);
    if (best >= 0) entries[best]->Use();
    return best;
}

// Adds the same amount to each entry, which keeps their order and gaps. With minimum 10 and
// maximum 50, weights 8 and 3 are lifted by 42 to 50 and 45.
bool Lift(const Entries& entries) {
    const int best = Heaviest(entries);
    if (best < 0 || !entries[best]->IsLessMin()) return false;
    const int amount = entries[best]->GetDistanceMax();
    for (RandomInfo* entry : entries)
        if (entry) entry->Adjust(amount);
    return true;
}

}  // namespace

RandomList::RandomList() : StoredList(RecordId::kRandomWeights) {}

void RandomList::Load() {
    for (const auto& [id, row] : GameRandomTbl::SharedGameRandomTbl()->game_random_tbl())
        entries_.Put(id, Make<RandomInfo>(row.get()));
    Utils::SplitStringTo2dInt(Stored(), saved_);
    // Later code reads row[0] and row[1] unchecked, so shorter rows have to go first.
    std::erase_if(saved_, [](const Ids& row) { return row.size() < 2; });
    // Entries without a saved row keep their default weight; a saved row whose id has left the
    // table stays in saved_ but sets nothing.
    for (const Ids& row : saved_)
        if (RandomInfo* entry = random_info(row[0])) entry->SetWeight(row[1]);
}

void RandomList::Forget() {
    entries_.Clear();
    saved_.clear();
}

// Nothing is saved here: the record keeps an entry's old weight until that entry is next used or
// adjusted.
void RandomList::Reset() {
    for (const auto& [id, entry] : entries_) entry->Reset();
}

int RandomList::GetRecordIdIndex(int id) const {
    const auto found = std::ranges::find_if(saved_, [id](const Ids& row) { return row[0] == id; });
    return found == saved_.end() ? -1 : static_cast<int>(found - saved_.begin());
}

void RandomList::SaveRandomRecord(int id) {
    const RandomInfo* entry = random_info(id);
    if (!entry) return LogFault("SaveRandomRecord: there is no entry %d", id);
    const Ids row{id, entry->weight()};
    const int index = GetRecordIdIndex(id);
    // An unchanged weight skips rebuilding and storing the whole text.
    if (index >= 0 && saved_[index] == row) return;
    (index >= 0 ? saved_[index] : saved_.emplace_back()) = row;
    Store(Utils::ToStringFromInt2dArray(saved_));
}

void RandomList::GetGroupRandom(int group, Entries& out) const {
    for (const auto& [id, entry] : entries_)
        if (entry->game_random()->group() == group) out.push_back(entry.get());
}

void RandomList::GetGroupRandom(int group, const Ids& ids, Entries& out) const {
    if (group == 1 || group == 2) GetGroupRandom(group, out);
    if (out.size() == ids.size()) return;
    LogFault("RandomList: group %d has %zu entries for %zu ids", group, out.size(), ids.size());
    // Only ever shortens, so that an index into the entries is also valid in `ids`: five entries
    // for three ids become three, and a group other than 1 or 2 leaves none.
    out.resize(std::min(out.size(), ids.size()));
}

Entries RandomList::WithIds(const Ids& ids) const {
    Entries entries;
    // A null holds the place of an unknown id, so an index found in the entries still fits `ids`.
    for (int id : ids) entries.push_back(random_info(id));
    return entries;
}

int RandomList::GetSystemRandomData(int id) const {
    const RandomInfo* entry = random_info(id);
    return entry ? entry->GetSysytemRandomValue() : 0;
}

// --- Picking

RandomInfo* RandomList::GetGroupMaxWeightRandom(int group) {
    Entries entries;
    RandomInfo* best = GetGroupMaxWeightRandomForAdjust(group, entries);
    if (best) best->Use();
    return best;
}

int RandomList::GetGroupMaxWeightRandom(int group, const Ids& ids) {
    Entries entries;
    GetGroupRandom(group, ids, entries);
    const int best = UseHeaviest(entries);
    return best < 0 ? -1 : ids[best];
}

int RandomList::GetUseRandomIndex(const Ids& random_ids) { return UseHeaviest(WithIds(random_ids)); }

void RandomList::SortAndUse(int group, Ids& ids, int count, int direction) {
    Entries entries;
    GetGroupRandom(group, ids, entries);
    Utils::ExchangeSort(
        entries,
        [=](int, const RandomInfo* earlier, const RandomInfo* later) {
            // Direction 1 asks for a swap if the earlier entry is heavier, -1 if it is lighter.
            // Weights 30 and 10 give 20 or -20; equal weights are left alone.
            return (earlier->weight() - later->weight()) * direction > 0;
        },
        [&](int a, int b) {
            // Both lists move together, so ids[a] keeps naming entries[a].
            std::swap(entries[a], entries[b]);
            std::swap(ids[a], ids[b]);
        });
    // Uses come after the sort because they change the weights it compares.
    for (int index = 0; index < count && index < std::ssize(entries); ++index) entries[index]->Use();
}

// --- Raising weights

RandomInfo* RandomList::GetGroupMaxWeightRandomForAdjust(int group, Entries& out) const {
    GetGroupRandom(group, out);
    const int best = Heaviest(out);
    return best < 0 ? nullptr : out[best];
}

bool RandomList::AdjustGroupWeight(int group) {
    Entries entries;
    GetGroupRandom(group, entries);
    return Lift(entries);
}

bool RandomList::AdjustRandomsWeight(const Ids& random_ids) { return Lift(WithIds(random_ids)); }
