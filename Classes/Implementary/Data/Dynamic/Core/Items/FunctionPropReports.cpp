// What the growth engine hears of props.
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/RuntimeInfo.h"

namespace {

// Where the gems of a purchase are booked, by the prop.
struct GemSource {
    int prop, in_level, in_shop;
};
constexpr GemSource kGemSources[] = {{1, -1, 31}, {2, -1, 30}, {3, 5, 17},   {4, 3, 15},  {5, 4, 16},
                                     {6, 2, 14},  {7, -1, 26}, {13, 18, 20}, {14, 19, 21}};

GemSource GemSourceOf(const FunctionProp& prop) {
    for (const GemSource& source : kGemSources)
        if (source.prop == prop.id()) return source;
    return {prop.id(), -1, -1};
}

}  // namespace

int FunctionPropInfo::GetGemConsumePlayingFeatureParamIndex() const { return GemSourceOf(*row_).in_level; }
int FunctionPropInfo::GetGemConsumeShoppingFeatureParamIndex() const { return GemSourceOf(*row_).in_shop; }

void FunctionPropInfo::CollectPropGotFeature(int source, int count, int context1, int context2) const {
    constexpr int kPropGot = 42;
    if (count <= 0) return;
    if (IsElementBadge() && !RuntimeInfo::SharedRuntimeInfo()->CanShowChefRoadBadge()) return;
    GrowthValues values = UserInfo::GetLevelList()->LastLevelValues();
    values.insert({{17, context2},
                   {29, row_->id()},
                   {49, context1},
                   {54, UserInfo::GetGrowthSampleList()->RevenueLabel()},
                   {56, source},
                   {62, count},
                   {188, 1},
                   {189, 1},
                   {294, GetProp()}});
    UserInfo::GetGrowthFeatureList()->Report(kPropGot, values, true, count);
}

void FunctionPropInfo::CollectPropBuyFeature(int place, bool bought) const {
    constexpr int kPropBought = 15, kAnyEvent = 42;
    const bool has_event = UserInfo::GetActivityList()->GetProgressActivity(kAnyEvent, -1) != nullptr;
    GrowthValues values = UserInfo::GetLevelList()->LastLevelValues();
    values.erase(278);
    values.insert({{29, row_->id()},
                   {30, bought ? 0 : 1},
                   {54, UserInfo::GetGrowthSampleList()->RevenueLabel()},
                   {59, place},
                   {69, UserInfo::GetPlayerInfo()->GetCurEnergyAnalytiscData()},
                   {78, has_event ? 0 : 1},
                   {102, UserInfo::GetPurchaseList()->GetVipTypeFeatureParamValueIndex()}});
    UserInfo::GetGrowthFeatureList()->Report(kPropBought, values);
}
