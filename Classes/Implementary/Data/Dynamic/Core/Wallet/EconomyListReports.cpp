// What the growth engine hears of money that comes and goes.
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/RuntimeInfo.h"

namespace {

// The growth engine's numbers for one event of money.
struct MoneyEvent {
    int feature;
    int source_param, amount_param;
    int currency, is_gain;  // values of its parameters 188 and 189
};
constexpr MoneyEvent kCoinsGot{19, 36, 190, 0, 1}, kCoinsSpent{20, 37, 190, 0, 0},
    kGemsGot{21, 38, 191, 2, 1}, kGemsSpent{22, 39, 191, 2, 0};

void Report(int feature, const GrowthValues& values, int amount) {
    GrowthValues all = UserInfo::GetLevelList()->LastLevelValues();
    all.insert(values.begin(), values.end());
    UserInfo::GetGrowthFeatureList()->Report(feature, all, true, amount);
}

void Report(const MoneyEvent& event, int source, int amount, GrowthValues contexts = {}) {
    if (amount <= 0) return;
    contexts.insert({{event.source_param, source},
                     {event.amount_param, amount},
                     {188, event.currency},
                     {189, event.is_gain},
                     {54, UserInfo::GetGrowthSampleList()->RevenueLabel()}});
    Report(event.feature, contexts, amount);
}

}  // namespace

void EconomyList::CollectCoinProductFeature(int source, int coins, int context1, int context2) {
    Report(kCoinsGot, source, coins, {{49, context1}, {17, context2}});
}
void EconomyList::CollectCoinConsumeFeature(int source, int coins, int) {
    Report(kCoinsSpent, source, coins);
}
void EconomyList::CollectGemProductFeature(int source, int gems, int context1, int context2) {
    Report(kGemsGot, source, gems, {{49, context1}, {17, context2}});
}

void EconomyList::CollectGemConsumeFeature(int source, int gems, int) {
    if (ChapterInfo* chapter = RuntimeInfo::SharedRuntimeInfo()->GetSelectChapterInfo())
        chapter->AddGemConsume(gems);
    if (source != -1) Report(kGemsSpent, source, gems);
}

void EconomyList::CollectSpecialRewardFeature(int kind, int item, int count, int source, int value) {
    if (count < 1 || value < 1) return;
    Report(201, {{385, kind}, {386, item}, {387, count}, {388, source}}, value);
}
