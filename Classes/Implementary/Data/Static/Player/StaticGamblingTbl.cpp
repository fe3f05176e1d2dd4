/*
 * Draws a prize for a stake and the reels that show it. GetRandomGambling() first picks a row id
 * by weight, then fills `reels` with that row's group types in random order. GetGablingResIndex()
 * is separate and lays out the pictures of a single reel.
 */
#include "Implementary/Data/Static/Player/StaticGamblingTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "engine/base/Random.h"

SHARED_TABLE(StaticGamblingTbl)

namespace {

// Gives 0 to `end` - 1. `end` must not be 0, so the callers rule out empty lists first.
int RandomBelow(int end) { return Random::Get().Int(0, Random::kCMax) % end; }

}  // namespace

void StaticGamblingTbl::GetTypeGambling(int type, std::vector<const StaticGambling*>& out) const {
    FindAll(&StaticGambling::type, type, out);
}

int StaticGamblingTbl::GetTypeGamblingNum(int type) const {
    std::vector<const StaticGambling*> found;
    GetTypeGambling(type, found);
    return static_cast<int>(found.size());
}

int StaticGamblingTbl::GetRandomGamblingID(int stake) const {
    std::vector<const StaticGambling*> prizes;
    GetTypeGambling(StaticGambling::kPrize, prizes);
    int sum = 0, least = 0;
    for (const StaticGambling* prize : prizes) {
        const int weight = prize->gamebling_weight(stake);
        sum += weight;
        // Weights of 0 are skipped because `least` divides `sum` below.
        if (weight != 0 && (least == 0 || weight < least)) least = weight;
    }
    // The draw lands on evenly spaced points only, which favours some rows. The weights are tuned for that.
    const int points = least == 0 ? 1 : sum / least + 1;
    // Weights 10, 30 and 60 give 11 points. A draw of 5 makes `rest` 45; taking off 10 and 30
    // leaves 5, and the third row brings it below 0 and wins.
    int rest = static_cast<int>(static_cast<float>(RandomBelow(points)) / static_cast<float>(points) *
                                static_cast<float>(sum));
    for (const StaticGambling* prize : prizes) {
        rest -= prize->gamebling_weight(stake);
        // Only a drop below 0 picks a row, so one with weight 0 is never drawn, and if all weights
        // are 0 the result is 0.
        if (rest >= 0) continue;
        if (prize->economy_id() != 0) return prize->id();
        const int outcomes = GetTypeGamblingNum(StaticGambling::kOutcome);
        // The kOutcome rows must follow this row with ids that rise by 1: for id 8 and five
        // outcomes the result is 9 to 13.
        return outcomes == 0 ? 0 : prize->id() + 1 + RandomBelow(outcomes);
    }
    return 0;
}

void StaticGamblingTbl::GetGamblingGroupRandom(int id, IntList& reels) const {
    const StaticGambling* row = Find(id);
    // Returns before the clear, so an unknown id leaves `reels` as it was.
    if (!row) return;
    reels.clear();
    // `rest` is a copy, so entries can be erased as they are drawn without changing the row.
    for (IntList rest = row->group_types(); !rest.empty();) {
        const auto picked = rest.begin() + RandomBelow(static_cast<int>(rest.size()));
        reels.push_back(*picked);
        rest.erase(picked);
    }
}

int StaticGamblingTbl::GetRandomGambling(int stake, IntList& reels) const {
    const int id = GetRandomGamblingID(stake);
    if (id == 0) LogFault("GetRandomGambling: no prize for stake %d", stake);
    GetGamblingGroupRandom(id, reels);
    return id;
}

void StaticGamblingTbl::GetGablingResIndex(int group_type, IntList& out) {
    constexpr int kPictures = 5;
    // Types count from 1 and indices from 0, wrapping after the fifth: type 3 appends 2, 3, 4, 0,
    // 1.
    for (int count = 0; count < kPictures; ++count) {
        const int folded = group_type > kPictures ? group_type - kPictures - 1 : group_type;
        out.push_back(folded < 1 ? kPictures - 1 : folded - 1);
        group_type = group_type >= kPictures ? 1 : group_type + 1;
    }
}
