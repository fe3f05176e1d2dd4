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
