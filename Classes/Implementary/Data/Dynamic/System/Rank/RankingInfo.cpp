/*
 * Finds the pictures for a line of a ranking: a medal for a place with a prize, and a gift box,
 * whose number follows from the place.
 */
#include "Implementary/Data/Dynamic/System/Rank/RankingInfo.h"

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"

namespace {

const IntList kMedals = {20196, 20197, 20198}, kGifts = {20192, 20193, 20194, 20195, 20494};

}  // namespace

const StaticRes* RankingInfo::GetRankingIcon() const {
    return is_top ? FindRes(EntryOr0(kMedals, static_cast<int>(rank) - 1)) : nullptr;
}

const StaticRes* RankingInfo::GetRankingGiftIcon(int index) { return FindRes(EntryOr0(kGifts, index)); }

// Place 5 is past 1, 2 and 3 but within 6, so it gets box 3; place 16 gets none.
int RankingInfo::GiftIconOf(int place) {
    constexpr int kLastPlaces[] = {1, 2, 3, 6, 15};  // the last place that wins each box
    for (int box = 0; box < static_cast<int>(std::size(kLastPlaces)); ++box)
        if (place <= kLastPlaces[box]) return box;
    return -1;
}
