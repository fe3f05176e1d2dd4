// Checks the magic boxes, the draw's prize, the tea's ladder and the steps of the season pass.
#include <algorithm>
#include <cstdlib>
#include <map>
#include <numeric>
#include <set>

#include "Content.h"
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"

using namespace ActivityKinds;

namespace {

// Checks rewards that are handed out by chance or step by step. CheckLuck runs the checks of the
// boxes, their told chances and the draw once each, then goes through the activities and picks
// CheckTea or CheckRoad by kind. The box and road checks share ThingsIn, which counts the separate
// things in a reward. The checks follow ids from one table to the next, so a fault can come from
// the row that is named or from one that it refers to.
constexpr int kCloth = 14;

// How many things a reward holds: coins, gems, each prop, and what it unlocks.
int ThingsIn(const Content& content, int reward) {
    const Json& row = content.Row("StaticRewardTbl", reward);
    const Json& money = content.Row("StaticEconomyTbl", row["EconomyID"].Int());
    // Amounts don't matter: 500 coins are one thing, as is one coin. Coins, two props and a `Type`
    // of 14 make 4.
    return (money["ProduceCoin"].Int() > 0) + (money["ProduceGem"].Int() > 0) +
           static_cast<int>(Content::Numbers(row["RewardPropIds"]).size()) +
           (row["Type"].Int() >= kCloth - 1 ? 1 : 0);
}

void CheckMagicBoxes(Content& content) {
    constexpr int kRounds = 30;
    const char table[] = "MagicalBoxTbl";
    // Rounds 1 to 30 need 3 or 4 rewards. The extra pass is for round 31, which needs at least
    // one.
    for (int round = 1; round <= kRounds + 1; ++round) {
        const IntList rewards = Content::Numbers(content.Row(table, round)["reward_id"]);
        const bool has_all = round > kRounds ? !rewards.empty() : rewards.size() == 3 || rewards.size() == 4;
        const auto is_single = [&](int reward) { return ThingsIn(content, reward) == 1; };
        if (!has_all || !std::ranges::all_of(rewards, is_single))
            content.Fault(table, round, "needs 3 or 4 rewards, each of one thing; round 31 the grand prize");
    }
}

// The chances that players are told must be the prizes' true shares, in whole percents that add up to 100.
void CheckToldChances(Content& content) {
    // Counts how often each reward lies in the boxes of all rounds; `all` is the total.
    std::map<int, int> prizes;
    int all = 0;
    for (const auto& [round, row] : content.Table("MagicalBoxTbl"))
        for (const int reward : Content::Numbers((*row)["reward_id"])) ++prizes[reward], ++all;
    IntList told, chances;
    ConstantTbl::SharedConstantTbl()->constant_value_vector(ConstantId::kMagicBoxRewards, told);
    ConstantTbl::SharedConstantTbl()->constant_value_vector(ConstantId::kMagicBoxProbabilities, chances);
    // The sizes must agree before the loop, which reads both lists with one index. It also ends at
    // the first wrong chance.
    bool are_true = told.size() == prizes.size() && chances.size() == told.size() &&
                    std::accumulate(chances.begin(), chances.end(), 0) == 100;
    for (size_t at = 0; are_true && at < told.size(); ++at) {
        // A told chance must be less than one percent from the true share; multiplying by `all`
        // keeps this in whole numbers. For 2 of 95 prizes, 2 and 3 pass (differences 10 and 85,
        // below 95), while 1 and 4 fail (105 and 180).
        are_true = prizes.contains(told[at]) && std::abs(100 * prizes[told[at]] - all * chances[at]) < all;
        // A prize that is told twice is no longer found the second time, so it can't stand in for
        // one that was left out.
        prizes.erase(told[at]);
    }
    if (!are_true)
        content.Fault("ConstantTbl", ConstantId::kMagicBoxProbabilities,
                      "the chances that are told aren't those of the magic boxes");
}

void CheckDraw(Content& content) {
    const char table[] = "StaticRewardTbl";
    const int prize = ConstantValue(ConstantId::kLotteryGrandPrize);
    const int outfit = content.Row(table, prize)["ObjectId"].Int();
    const IntList pieces = Content::Numbers(content.Row(table, prize)["RewardPropIds"]);
    std::set<int> own;  // each guest's first outfit
    // Guests without clothes are skipped, as there's no first entry to take.
    for (const auto& [id, role] : content.Table("StaticRoleTbl"))
        if (const IntList clothes = Content::Numbers((*role)["ClothIds"]); !clothes.empty())
            own.insert(clothes.front());
    if (own.contains(outfit))
        content.Fault(table, prize, "the draw's prize belongs to its guest from the start");
    IntList slots;
    ConstantTbl::SharedConstantTbl()->constant_value_vector(ConstantId::kLotteryRewards, slots);
    for (const int slot : slots) {
        const Json& row = content.Row(table, slot);
        // Slots with an "ObjectId" of 0 belong to no outfit. The others must name the prize's
        // outfit and list the same pieces in the same order.
        if (row["ObjectId"].Int() != 0 &&
            (row["ObjectId"].Int() != outfit || Content::Numbers(row["RewardPropIds"]) != pieces))
            content.Fault(table, slot, "the draw has pieces of another outfit than its prize");
    }
}

void CheckTea(Content& content, const StaticActivity& tea) {
    int sold = 0;
    for (int item = 0; item < tea.objectives_size(); ++item) {
        // Objectives and rewards are paired by index. An objective of 0 is an item without a
        // purchase, so there's no second reward to compare.
        const int product = tea.objective(item);
        if (product == 0) continue;
        ++sold;
        if (content.Row("StaticPurchaseTbl", product)["RewardID"].Int() != tea.reward_id(item))
            content.Fault("StaticActivityTbl", tea.id(), "item %d shows another reward than its purchase",
                          item);
    }
    if (sold == 0) content.Fault("StaticActivityTbl", tea.id(), "a ladder repeats from its last paid item");
}

void CheckRoad(Content& content, const StaticActivity& road) {
    for (const int reward : road.reward_ids()) {
        // ThingsIn counts the unlocked thing too, so such a reward must come to 2: what it unlocks
        // and what owners get instead. Other rewards must come to 1. On kChefRoad3 a reward that
        // unlocks something is a fault whatever its count.
        const bool unlocks = content.Row("StaticRewardTbl", reward)["Type"].Int() >= kCloth - 1;
        // A reward that unlocks something holds one more thing, for players who own what it unlocks.
        if (ThingsIn(content, reward) != 1 + unlocks || (unlocks && road.is(kChefRoad3)))
            content.Fault("StaticActivityTbl", road.id(),
                          "reward %d isn't one thing, or none that this road can give", reward);
    }
}

}  // namespace

void CheckLuck(Content& content) {
    CheckMagicBoxes(content);
    CheckToldChances(content);
    CheckDraw(content);
    for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl()) {
        if (row->is(kCityTea)) CheckTea(content, *row);
        if (row->is(kChefRoads)) CheckRoad(content, *row);
    }
}
