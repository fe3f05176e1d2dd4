// Reports gained and spent money to the growth engine.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

// The growth engine's numbers for gaining or spending one currency.
struct MoneyEvent {
    int feature;
    int source_param, amount_param;
    int currency, is_gain;  // reported as kResourceKind and kResourceWay
};
// Gains and spendings of a currency share the amount's parameter and the currency's number; the
// parameter for the source and the last number tell them apart.
constexpr MoneyEvent kCoinsGot{FeatureId::kCoinsGot, ParamId::kCoinSource, ParamId::kCoins, 0, 1};
constexpr MoneyEvent kCoinsSpent{FeatureId::kCoinsSpent, ParamId::kCoinSink, ParamId::kCoins, 0, 0};
constexpr MoneyEvent kGemsGot{FeatureId::kGemsGot, ParamId::kGemSource, ParamId::kGems, 2, 1};
constexpr MoneyEvent kGemsSpent{FeatureId::kGemsSpent, ParamId::kGemSink, ParamId::kGems, 2, 0};

// Sends the values of the last level along with the event's own. `amount` is also handed over
// separately, as the event's value.
void Report(int feature, const GrowthValues& values, int amount) {
    GrowthValues all = PlayerLists::GetLevelList()->LastLevelValues();
    all.insert(values.begin(), values.end());
    Growth().Report(feature, all, true, amount);
}

void Report(const MoneyEvent& event, int source, int amount, GrowthValues contexts = {}) {
    // Nothing is reported for zero or less, so spendings must come in as positive amounts, unlike
    // the negative ones that a payment writes to `taken`.
    if (amount <= 0) return;
    // `contexts` is a copy, so it can be filled up here with what both currencies report: source,
    // amount, kind, direction and the revenue label.
    contexts.insert({{event.source_param, source},
                     {event.amount_param, amount},
                     {ParamId::kResourceKind, event.currency},
                     {ParamId::kResourceWay, event.is_gain},
                     {ParamId::kRevenueLabel, GrowthSamples().RevenueLabel()}});
    Report(event.feature, contexts, amount);
}

}  // namespace

void EconomyList::CollectCoinProductFeature(int source, int coins, int context1, int context2) {
    Report(kCoinsGot, source, coins, {{ParamId::kActivity, context1}, {ParamId::kPurchase, context2}});
}
// The last parameter is ignored, here and in CollectGemConsumeFeature.
void EconomyList::CollectCoinConsumeFeature(int source, int coins, int) {
    Report(kCoinsSpent, source, coins);
}
void EconomyList::CollectGemProductFeature(int source, int gems, int context1, int context2) {
    Report(kGemsGot, source, gems, {{ParamId::kActivity, context1}, {ParamId::kPurchase, context2}});
}

void EconomyList::CollectGemConsumeFeature(int source, int gems, int) {
    // Counting comes before the check of `source`, so that gems with source -1 still reach the
    // chapter. With no chapter selected they are not counted, but a real source is still reported.
    if (ChapterInfo* chapter = RuntimeInfo::SharedRuntimeInfo()->GetSelectChapterInfo())
        chapter->AddGemConsume(gems);
    if (source != -1) Report(kGemsSpent, source, gems);
}

// Goes straight to the general Report, since this is no currency: kind, direction and revenue
// label are left out. `value` becomes the event's amount, and a count or value below 1 drops the
// event.
void EconomyList::CollectSpecialRewardFeature(int kind, int item, int count, int source, int value) {
    if (count < 1 || value < 1) return;
    Report(FeatureId::kSpecialReward,
           {{ParamId::kSpecialKind, kind},
            {ParamId::kSpecialItem, item},
            {ParamId::kSpecialCount, count},
            {ParamId::kSpecialSource, source}},
           value);
}
