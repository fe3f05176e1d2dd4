/*
 * Collects numbers about the player, the wallet and the chapter at the moment of each call and
 * sends them as features to the growth engine, while gains and spendings of single resources go to
 * the platform's analytics. Between calls it keeps the last step reached in order and the two
 * predictions, each of which is settled at its first use. A saved record, not a field, stops the
 * prediction report from going out again in later runs.
 */
#include "Implementary/Data/Dynamic/User/GrowthReports.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthResourceTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/PlatformInterface.h"

namespace {

constexpr int kFirstFreeStep = 14;  // earlier steps of the game's progress are reported only in order

bool Report(int feature, const GrowthValues& values, bool with_global_params = true) {
    return Growth().Report(feature, values, with_global_params);
}

// Settles a prediction at the first call and keeps it in `mark`, so later changes of the online
// values have no effect while the mark stands. The `no` parameter wins: with both online the mark
// becomes 2 and the answer is false. Only `yes` online without `no` gives 1.
bool Predicts(int& mark, EOnlineParamId yes, EOnlineParamId no) {
    if (mark == 0) mark = !IsOnline(no) && IsOnline(yes) ? 1 : 2;
    return mark == 1;
}

// Reports about downloads always have all these parameters: 0 for those that `values` lacks.
void ReportDownload(int feature, const GrowthValues& values) {
    GrowthValues all = values;
    // Merging leaves the keys that are already there, so the zeros fill only the gaps.
    // ResourceDownloadStart, for example, gives a status and a resource, and its chapter goes out
    // as 0.
    all.merge(GrowthValues{{ParamId::kChapter, 0},
                           {ParamId::kDownloadKind, 0},
                           {ParamId::kDownloadChoice, 0},
                           {ParamId::kDownloadStatus, 0},
                           {ParamId::kDownloadError, 0},
                           {ParamId::kDownloadResource, 0}});
    Report(feature, all);
}
int SelectedChapter() { return RuntimeInfo::SharedRuntimeInfo()->select_chapter_id_; }

}  // namespace

// With progress at 5, step 6 is reported and moves progress to 6, while step 8 is dropped and
// returns false. Step 20 is reported but leaves progress at 5, so steps from 14 on can be reported
// again and again. Progress moves before the report is sent, and stays moved whatever the engine
// answers.
bool GrowthReports::StepCurGameProgress(int step) {
    const bool is_next = step == cur_game_progress_ + 1;
    if (!is_next && step < kFirstFreeStep) return false;
    if (is_next) cur_game_progress_ = step;
    // The very first step is reported without the global parameters; the others carry them.
    return Report(FeatureId::kGameProgress,
                  {{ParamId::kLoginTimes, User().today_login_times_},
                   {ParamId::kGameProgress, GameProgress2FeatureParamValue(step)},
                   {ParamId::kGameDays, User().game_login_days_}},
                  step != 1);
}

// Shifts steps, which count from 1, to values from 0: step 1 gives 0 and step 21 gives 20. Steps
// outside that range, such as 0 or 22, give -1.
int GrowthReports::GameProgress2FeatureParamValue(int step) {
    return step >= 1 && step <= 21 ? step - 1 : -1;
}

GrowthValues GrowthReports::CurLabels() {
    // A player who isn't in a sample gets -1 for it, so the three keys are present in any case.
    const auto label = [](SampleInfo* sample) { return sample ? sample->GetCurLabelFeatureParmIndex() : -1; };
    SampleList& samples = GrowthSamples();
    return {{ParamId::kActivationLabel, label(samples.GetActivationSample())},
            {ParamId::kRevenueLabel, label(samples.GetRevenueSample())},
            {ParamId::kReferralLabel, label(samples.GetReferralSample())}};
}

// --- Resources

void GrowthReports::CollectResourceSinkFeature(ChapterInfo* chapter) {
    if (!chapter) return;
    // The chapter number comes from the level list, while the chapter totals and keys come from
    // the chapter handed in. The props and the two tracks describe what the player has now.
    Report(FeatureId::kResourceSink,
           {{ParamId::kChapter, PlayerLists::GetLevelList()->last_chapter_id},
            {ParamId::kGameDays, User().game_login_days_},
            {ParamId::kDaysSinceInstall, User().DistanceNowDays()},
            {ParamId::kMainProps, PlayerLists::GetFunctionPropList()->GetMainPropsLeftNum()},
            {ParamId::kCoinTrack, Wallet().GetCurUserCoinTrack()},
            {ParamId::kGemTrack, Wallet().GetCurUserGemTrack()},
            {ParamId::kReviveProps, PlayerLists::GetFunctionPropList()->GetRevivePropsLeftNum()},
            {ParamId::kTotalPurchaseSum, User().GetTotalPurchaseSumParamIndex()},
            {ParamId::kChapterCoinsSpent, chapter->gold_consume_total},
            {ParamId::kChapterLevelCoins, chapter->gold_level_output_total},
            {ParamId::kChapterCoinsGot, chapter->gold_output_total},
            {ParamId::kChapterGemsSpent, chapter->gem_consume_total},
            {ParamId::kChapterRevivesUsed, chapter->revive_prop_consume_total},
            {ParamId::kChapterPropsUsed, chapter->prop_consume_total},
            {ParamId::kChapterKeys, chapter->GetChapterCurKey()},
            {ParamId::kChapterReviveGems, chapter->revive_gem_consume_total}});
}

// A null row means that there is nothing to report, so callers can pass on the result of a failed
// lookup. The amount goes on unchanged; the row supplies only the names and the attribute code.
// ConsumeResource does the same for spending.
void GrowthReports::ProductResource(const GrowthResource* resource, float amount) {
    if (!resource) return;
    PlatformInterface::SharedPlatformInterface()->AnalyticResourceProduct(
        GrowthResourceTbl::GetResourceTypeName(resource->resource_type()), amount,
        GrowthResourceTbl::GetAttributeTypeName(resource->attribute_type()), resource->attribute_code());
}
void GrowthReports::ConsumeResource(const GrowthResource* resource, float amount) {
    if (!resource) return;
    PlatformInterface::SharedPlatformInterface()->AnalyticResourceConsume(
        GrowthResourceTbl::GetResourceTypeName(resource->resource_type()), amount,
        GrowthResourceTbl::GetAttributeTypeName(resource->attribute_type()), resource->attribute_code());
}

// --- What the live team expects

bool GrowthReports::IsMarkPredictionChurn() {
    return Predicts(prediction_churn_mark_, OnlineId::kPredictsChurn, OnlineId::kIgnoreChurnPrediction);
}
bool GrowthReports::IsMarkPredictionSpend() {
    return Predicts(prediction_spend_mark_, OnlineId::kPredictsSpending, OnlineId::kIgnoreSpendingPrediction);
}

// Asks the online parameter itself and not the mark, so an answer kept earlier in the run doesn't
// matter here. While the parameter is off nothing is recorded, and a later call can still send the
// report.
void GrowthReports::CheckPredictionResultSend() {
    GameRecordManager* records = GameRecordManager::SharedGameRecordManager();
    if (records->GetBoolRecord(RecordId::kPredictionSent) || !IsOnline(OnlineId::kPredictsSpending)) return;
    Report(FeatureId::kPrediction, {});
    // Set after the report whatever the engine answered, so a report that it turned down isn't
    // tried again.
    records->SetBoolRecord(RecordId::kPredictionSent, true);
}

// --- Prompts to download content

void GrowthReports::ResourceDownloadMenuPop(int id, int kind, int extra) {
    ReportDownload(
        FeatureId::kDownloadMenuPop,
        {{ParamId::kChapter, id}, {ParamId::kDownloadKind, kind}, {ParamId::kDownloadResource, extra}});
}
void GrowthReports::ResourceDownloadMenuHandle(bool accepted) {
    // Accepting is 0 and declining is 1. Since the other download reports fill this parameter with
    // 0 as well, 0 means consent only in this feature.
    ReportDownload(FeatureId::kDownloadMenuHandle,
                   {{ParamId::kChapter, SelectedChapter()}, {ParamId::kDownloadChoice, accepted ? 0 : 1}});
}
void GrowthReports::ResourceLoadingMenuPop() {
    ReportDownload(FeatureId::kLoadingMenuPop, {{ParamId::kChapter, SelectedChapter()}});
}
void GrowthReports::ResourceDownloadStart(int a, int b) {
    ReportDownload(FeatureId::kDownloadStart,
                   {{ParamId::kDownloadStatus, a}, {ParamId::kDownloadResource, b}});
}
void GrowthReports::ResourceDownload(int a, int b) {
    // The chapter is the one selected when the download ends, which needn't be the one selected
    // when it began.
    ReportDownload(FeatureId::kDownloadEnd, {{ParamId::kChapter, SelectedChapter()},
                                             {ParamId::kDownloadStatus, a},
                                             {ParamId::kDownloadResource, b}});
}
void GrowthReports::ResourceDownloadError(int code) {
    ReportDownload(FeatureId::kDownloadError,
                   {{ParamId::kChapter, SelectedChapter()}, {ParamId::kDownloadError, code}});
}
