/*
 * Picks the reward coefficients for a player: a row must fit the segment, the level reached and
 * the stock held, and the first such row in rows() order wins.
 */
#include "Implementary/Data/Static/Growth/RewardKTbl.h"

#include <algorithm>

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(RewardKTbl)

bool RewardK::judge_content_progress(int chapter, int level) const {
    return content_progress_.empty() || std::ranges::any_of(content_progress_, [=](const IntList& window) {
               // {2, 5, 10} admits levels 5 to 10 of chapter 2. A window with fewer than three
               // numbers admits nothing.
               return window.size() >= 3 && window[0] == chapter && window[1] <= level && level <= window[2];
           });
}

bool RewardK::judge_resource_stock(int coins, int gems, int props) const {
    const auto admits = [this](size_t at, int held) {
        // A pair that the list doesn't hold in full sets no limit: {0, 500} restricts coins only.
        return at + 1 >= resource_stock_.size() ||
               (resource_stock_[at] <= held && held <= resource_stock_[at + 1]);
    };
    return admits(0, coins) && admits(2, gems) && admits(4, props);
}

RewardKTbl::RewardKTbl()
    : RowTable(
          {.tag = "RewardKTbl", .online_id = OnlineId::kRewardCoefficientTable, .online_adds_rows = true}) {}

const RewardK* RewardKTbl::FindRewardK(const Segment& player, int chapter, int level, int coins, int gems,
                                       int props) const {
    for (const auto& [id, row] : rows())
        if (row->Fits(player) && row->judge_content_progress(chapter, level) &&
            row->judge_resource_stock(coins, gems, props))
            return row.get();
    return nullptr;
}
