// Reports purchases to the growth engine and the analytics.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"

namespace {

// The player's situation, which every report of a payment includes.
GrowthValues Circumstances() {
    constexpr int kAnyEvent = 42;
    const LevelList& levels = *PlayerLists::GetLevelList();
    // This may be null. Both failure counts are then reported as -1, which keeps "no level" apart
    // from a level without failures, reported as 0.
    const LevelInfo* playing = Runtime().GetEnterLevelInfo();
    const PurchaseList& book = Purchases();
    const FunctionPropList& props = *PlayerLists::GetFunctionPropList();
    EconomyList& wallet = Wallet();
    GrowthValues values{{ParamId::kRevenueLabel, GrowthSamples().RevenueLabel()},
                        {ParamId::kGameDays, User().game_login_days_},
                        {ParamId::kGradeFailures, playing ? playing->cur_grade_failed_num : -1},
                        {ParamId::kNoActivity, !Events().GetProgressActivity(kAnyEvent, -1)},
                        {ParamId::kPurchaseCount, book.GetPurchaseTotalCount()},
                        {ParamId::kMainProps, props.GetMainPropsLeftNum()},
                        {ParamId::kHour, Clock::Get().Local().tm_hour},
                        {ParamId::kCoinTrack, wallet.GetCurUserCoinTrack()},
                        {ParamId::kGemTrack, wallet.GetCurUserGemTrack()},
                        {ParamId::kAttribution, GrowthLabels().attribution_label_id_},
                        {ParamId::kCloseFailures, playing ? playing->cur_grade_near_miss_num : -1},
                        {ParamId::kLevelEntries, levels.enter_num},
                        {ParamId::kLevelsFlow, levels.levels_flow},
                        {ParamId::kVipType, book.GetVipTypeFeatureParamValueIndex()},
                        {ParamId::kReviveProps, props.GetRevivePropsLeftNum()},
                        {ParamId::kTotalPurchaseSum, User().GetTotalPurchaseSumParamIndex()},
                        {ParamId::kPredictedChurn, User().GetCurPredictionChurnGrowthFeatureParam()},
                        {ParamId::kPredictedSpend, User().GetCurPredictionSpendGrowthFeatureParam()},
                        {ParamId::kRecentPriceMean, book.GetLastNPurchaseRecordPriceAvgSum()}};
    // As with the standard maps, merge leaves a parameter that is already present alone, so the
    // values set above win over those of the last level.
    values.merge(levels.LastLevelValues());
    return values;
}

}  // namespace

// The step is sent as its number in the enum, from 0 for Started to 9 for Restored. A new step
// belongs at the end of the enum, or the numbers of the steps behind it would change their meaning
// in the reports.
void PurchaseInfo::ReportStep(Step step) const {
    Growth().Report(FeatureId::kPurchaseWorkflow,
                    {{ParamId::kPurchase, row_->id()}, {ParamId::kPurchaseStep, static_cast<int>(step)}});
}

// Collects the numbers first, turns them into texts together with the token and the order, and
// sends them to the growth engine. The analytics come last and get only paid results outside the
// free test. A token is remembered only once those two conditions hold, so a failed attempt
// doesn't keep a later success with the same token from being counted. Payments without a token
// can't be told apart and are counted each time.
void PurchaseInfo::ReportPayment(int feature, int result, const std::string& token, const std::string& order,
                                 int value) const {
    // The names stand in the order of the numbers in `place`. The growth engine gets the number
    // and the analytics get the name, so both must change together.
    constexpr const char* kPlaces[] = {"GameShop", "LevelShop", "Others"};
    // The shop is asked first, so it wins if both shops are shown.
    const int place = IsShopShown() ? 0 : IsRecommendedShopShown() ? 1 : 2;
    GrowthValues values = Circumstances();
    // Only numbers fit in here; the token and the order are texts and join them below.
    values.insert({{ParamId::kPurchase, row_->id()},
                   {ParamId::kPurchaseResult, result},
                   {ParamId::kPurchasePlace, place},
                   {ParamId::kPriceCents, GetPruchasePriceCents()},
                   {ParamId::kTablePriceCents, GetStaticPruchasePriceCents()},
                   {ParamId::kLocalPrice, GetPurchaseLocalPrice()}});
    GrowthTexts texts{{ParamId::kTransaction, token}, {ParamId::kOrder, order}};
    // Plain assignment means that a number would replace a text stored under the same parameter.
    for (const auto& [param, number] : values) texts[param] = std::to_string(number);
    // This report goes out for every result and on every call; the filter below concerns the
    // analytics alone.
    Growth().ReportTexts(feature, texts, value);
    // The analytics count a payment once, though Google Play's check reports it again.
    if (result == kPaid && !User().IsEconomyFreeTest() &&
        (token.empty() || counted_payments_.insert(token).second))
        Platform().AnalyticBusinessEvent(Purchases().GetCurrenyCode(), GetPruchasePriceCents(), "Gems",
                                         row_->product_id(), kPlaces[place]);
}

// Sends the same report as a payment does, but under the feature for checked payments and with the
// amount spent on the product as its value, cut to whole units: 9.98 becomes 9. A state equal to
// kPaid also reaches the analytics' test in ReportPayment, where a token seen before in this run
// stops a second count.
void PurchaseInfo::SendValidFeature(int state, const std::string& token, const std::string& order) const {
    ReportPayment(FeatureId::kPurchaseValid, state, token, order, static_cast<int>(amount_spent_));
}

// Returns a reference into the transaction that was passed, so that transaction must outlive the
// result; with a temporary, copy the text at once.
const std::string& PurchaseInfo::ReportedOrder(const Transaction& transaction) {
    return Channel().IsChinaChannel() ? transaction.order : transaction.channel_order;
}
