/*
 * Loads the costs, rewards and weights of the machines from constants, draws rewards by weight and
 * decides when the menu may pop up. Initialize() must run before the rest is of use, as it also
 * notes how many vouchers are held. From then on a listener for changed counts compares the new
 * number with the noted one and allows another popup when a further turn becomes affordable.
 * Drawing neither takes vouchers nor reports; the caller does both.
 */
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "Core/Built.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Random.h"

REGISTER_BUILT(PokeBallList)

namespace {

// A voucher without an entry counts as none held.
int Held(int machine) {
    const FunctionPropInfo* voucher = PokeBallList::GetVoucher(machine);
    return voucher ? voucher->GetProp() : 0;
}

int Sum(const IntList& weights) { return std::accumulate(weights.begin(), weights.end(), 0); }

}  // namespace

// The event carries a pointer to the prop's id; a null one is ignored.
PokeBallList::PokeBallList()
    : count_change_(ZREventDispatcher::AddEventListener("PROP_COUNT_CHANGE", [this](void* prop) {
          if (prop) OnCountChange(*static_cast<const int*>(prop));
      })) {}

// The listener holds `this`, so it must go before the object does.
PokeBallList::~PokeBallList() { ZREventDispatcher::RemoveEventListener(count_change_); }

void PokeBallList::Initialize() {
    // The rows stand in machine order: bronze, silver, gold.
    constexpr struct {
        EConstantID rewards, oppo_rewards, weights;
    } kConstants[kMachines] = {{ConstantId::kBronzeVoucherRewards, ConstantId::kBronzeVoucherRewardsOppo,
                                ConstantId::kBronzeVoucherWeights},
                               {ConstantId::kSilverVoucherRewards, ConstantId::kSilverVoucherRewardsOppo,
                                ConstantId::kSilverVoucherWeights},
                               {ConstantId::kGoldVoucherRewards, ConstantId::kGoldVoucherRewardsOppo,
                                ConstantId::kGoldVoucherWeights}};
    Clear();
    IntList costs;
    Constants().constant_value_vector(ConstantId::kVoucherCosts, costs);
    for (int index = 0; index < kMachines; ++index) {
        Machine& machine = machines_[index];
        const auto& ids = kConstants[index];
        // A missing or zero cost becomes 1, since OnCountChange() divides by it.
        machine.cost = std::max(EntryOr0(costs, index), 1);
        Constants().constant_value_vector(Channel().IsOppoChannel() ? ids.oppo_rewards : ids.rewards,
                                          machine.rewards);
        Constants().constant_value_vector(ids.weights, machine.weights);
        // Notes the vouchers already held. Starting from 0 would make the first change look as if
        // all of them were new.
        machine.last_count = Held(index);
    }
    // Needs the costs set above. At a later login of the day, vouchers that already suffice count
    // as shown, so the menu waits for new ones; at the day's first login it may pop.
    has_popped_ = HasEnoughVoucherToExchange() && !User().IsToday1stLogin();
}

void PokeBallList::Clear() {
    machines_ = {};
    has_popped_ = false;
}

// An unknown machine yields an empty one with cost 1, so the readers need no range check of their
// own.
const PokeBallList::Machine& PokeBallList::At(int machine) const {
    static const Machine none;
    return machine >= 0 && machine < kMachines ? machines_[machine] : none;
}

// --- Vouchers

FunctionPropInfo* PokeBallList::GetVoucher(int machine) {
    if (machine < 0 || machine >= kMachines) return nullptr;
    // Relies on the three voucher ids following one another from bronze.
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kBronzeVoucher + machine);
}

int PokeBallList::GetVoucherCostNum(int machine) const { return At(machine).cost; }

bool PokeBallList::HasEnoughVoucherToExchange() const {
    for (int machine = 0; machine < kMachines; ++machine)
        if (Held(machine) >= At(machine).cost) return true;
    return false;
}

void PokeBallList::OnCountChange(int prop) {
    const int index = prop - BoosterId::kBronzeVoucher;
    // The event comes for other props too. GetVoucher() is null for an index out of range, which
    // guards the access below.
    if (!GetVoucher(index)) return;
    Machine& machine = machines_[index];
    const int before = std::exchange(machine.last_count, Held(index));
    // Compares whole turns, not vouchers. At a cost of 3, going from 5 to 6 raises the turns from
    // 1 to 2 and allows a popup; going from 3 to 5 doesn't. Spending lowers the noted count as
    // well, so earning the same turn again counts as new.
    if (before / machine.cost < machine.last_count / machine.cost) has_popped_ = false;
}

// --- Rewards

const IntList& PokeBallList::Weights(int machine, int row) const {
    static const IntList none;
    const IntLists& rows = At(machine).weights;
    return row >= 0 && row < std::ssize(rows) ? rows[row] : none;
}

int PokeBallList::GetRewardWeight(int machine, int row, int column) const {
    return EntryOr0(Weights(machine, row), column);
}

void PokeBallList::SetRewardWeight(int machine, int row, int column, int weight) {
    if (column < std::ssize(Weights(machine, row))) machines_[machine].weights[row][column] = weight;
}

float PokeBallList::GetRewardProbability(int machine, int row, int column) const {
    // Takes the weights as stored, without the extra one that the draw gives the first reward: 30
    // and 70 yield 30 percent for the first.
    const int sum = Sum(Weights(machine, row));
    return sum > 0 ? static_cast<float>(GetRewardWeight(machine, row, column)) / static_cast<float>(sum) * 100
                   : 0;
}

// On purpose: the draw includes both its ends, which adds one to the weight of a row's first reward.
std::vector<int> PokeBallList::RandomVoucherReward(int machine) const {
    std::vector<int> won;
    const IntLists& rows = At(machine).rewards;
    for (int row = 0; row < std::ssize(rows); ++row) {
        const IntList& weights = Weights(machine, row);
        // A row without weights gives nothing, and the other rows are still drawn.
        if (Sum(weights) <= 0) continue;
        int draw = Random::Get().Int(0, Sum(weights));
        for (int column = 0; column < std::ssize(weights); ++column) {
            // Takes weights off the draw until it is used up. With 30 and 70 the draw is 0 to 100:
            // 0 to 30 win the first reward, 31 to 100 the second. Zero weights are skipped, or a
            // draw of 0 could win a reward that has no chance.
            if (weights[column] == 0 || (draw -= weights[column]) > 0) continue;
            // A column without a reward id ends the row with nothing won.
            if (const int reward = EntryOr0(rows[row], column)) won.push_back(reward);
            break;
        }
    }
    return won;
}

// --- Reports

void PokeBallList::ReportLuckyDrawEvent(int machine, const std::vector<int>& rewards) const {
    // One report for each reward, with the machines counted from the other end: gold is 0, bronze
    // 2.
    for (int reward : rewards)
        Growth().Report(FeatureId::kLuckyDraw, {{ParamId::kDrawMachine, kMachines - 1 - machine},
                                                {ParamId::kDrawCost, At(machine).cost},
                                                {ParamId::kDrawReward, reward},
                                                {ParamId::kPropStock, Held(machine)}});
}

void PokeBallList::ReportViewShowEvent(bool flag) {
    constexpr int kVoucherMachine = 4;
    Growth().Report(FeatureId::kFeaturePop,
                    {{ParamId::kFeatureKind, kVoucherMachine}, {ParamId::kOpenedBy, flag}});
}
