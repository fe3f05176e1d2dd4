// Reports on props to the growth engine.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

// The numbers under which gems spent on a prop are reported.
struct GemSource {
    // `prop` is the id of the prop; -1 in the other two means that there is no number for that
    // place.
    int prop, in_level, in_shop;
};
constexpr GemSource kGemSources[] = {{1, -1, 31}, {2, -1, 30}, {3, 5, 17},   {4, 3, 15},  {5, 4, 16},
                                     {6, 2, 14},  {7, -1, 26}, {13, 18, 20}, {14, 19, 21}};

GemSource GemSourceOf(const FunctionProp& prop) {
    // Prop 3 gives 5 in a level and 17 in the shop. A prop that isn't listed gets -1 for both, so
    // callers needn't handle a missing row.
    for (const GemSource& source : kGemSources)
        if (source.prop == prop.id()) return source;
    return {prop.id(), -1, -1};
}

}  // namespace

int FunctionPropInfo::GetGemConsumePlayingFeatureParamIndex() const { return GemSourceOf(*row_).in_level; }
int FunctionPropInfo::GetGemConsumeShoppingFeatureParamIndex() const { return GemSourceOf(*row_).in_shop; }

void FunctionPropInfo::CollectPropGotFeature(int source, int count, int context1, int context2) const {
    // Nothing gained means nothing to report.
    if (count <= 0) return;
    // While the badge can't be shown, GetPropRes shows a city's icon in its place, and no gain of
    // badges is reported.
    if (IsElementBadge() && !RuntimeInfo::SharedRuntimeInfo()->CanShowChefRoadBadge()) return;
    // The report starts from the values of the last level and adds those of the prop to them.
    GrowthValues values = PlayerLists::GetLevelList()->LastLevelValues();
    values.insert({{ParamId::kPurchase, context2},
                   {ParamId::kProp, row_->id()},
                   {ParamId::kActivity, context1},
                   {ParamId::kRevenueLabel, GrowthSamples().RevenueLabel()},
                   {ParamId::kPropSource, source},
                   {ParamId::kPropCount, count},
                   {ParamId::kResourceKind, 1},
                   {ParamId::kResourceWay, 1},
                   {ParamId::kPropStock, GetProp()}});
    // `count` goes out twice: as a value of the report and as an argument of Report.
    Growth().Report(FeatureId::kPropGot, values, true, count);
}

// Failed attempts are reported as well, told apart by kFailed.
void FunctionPropInfo::CollectPropBuyFeature(int place, bool bought) const {
    constexpr int kAnyEvent = 42;
    const bool has_event = Events().GetProgressActivity(kAnyEvent, -1) != nullptr;
    GrowthValues values = PlayerLists::GetLevelList()->LastLevelValues();
    // This report goes without the level row, which CollectPropGotFeature leaves in.
    values.erase(ParamId::kLevelRow);
    values.insert({{ParamId::kProp, row_->id()},
                   {ParamId::kFailed, bought ? 0 : 1},
                   {ParamId::kRevenueLabel, GrowthSamples().RevenueLabel()},
                   {ParamId::kPropBuyPlace, place},
                   {ParamId::kEnergy, Player().GetCurEnergyAnalytiscData()},
                   {ParamId::kNoActivity, has_event ? 0 : 1},
                   {ParamId::kVipType, Purchases().GetVipTypeFeatureParamValueIndex()}});
    Growth().Report(FeatureId::kPropBought, values);
}
