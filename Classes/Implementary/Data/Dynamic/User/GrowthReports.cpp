#include "Implementary/Data/Dynamic/User/GrowthReports.h"

#include "Core/Logger.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthResourceTbl.h"
#include "Implementary/GameObject/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/PlatformInterface.h"

namespace {

constexpr int kFirstFreeStep = 14;  // steps from here on count whenever they happen

bool Report(int feature, const GrowthValues& values, bool with_global_params = true) {
    return UserInfo::GetGrowthFeatureList()->Report(feature, values, with_global_params);
}

bool Predicts(int& mark, EOnlineParamId yes, EOnlineParamId no) {
    if (mark == 0) mark = !IsOnline(no) && IsOnline(yes) ? 1 : 2;
    return mark == 1;
}

// Prompts to download know no parameter without a value.
void ReportDownload(int feature, const GrowthValues& values) {
    GrowthValues all = values;
    all.merge(GrowthValues{{21, 0}, {351, 0}, {352, 0}, {353, 0}, {354, 0}, {355, 0}});
    Report(feature, all);
}
int SelectedChapter() { return RuntimeInfo::SharedRuntimeInfo()->select_chapter_id_; }

}  // namespace

bool GrowthReports::StepCurGameProgress(int step) {
    const bool is_next = step == cur_game_progress_ + 1;
    if (!is_next && step < kFirstFreeStep) return false;
    if (is_next) cur_game_progress_ = step;
    return Report(25,
                  {{7, User().today_login_times_},
                   {43, GameProgress2FeatureParamValue(step)},
                   {63, User().game_login_days_}},
                  step != 1);
}

int GrowthReports::GameProgress2FeatureParamValue(int step) {
    return step >= 1 && step <= 21 ? step - 1 : -1;
}

GrowthValues GrowthReports::CurLabels() {
    const auto label = [](SampleInfo* sample) { return sample ? sample->GetCurLabelFeatureParmIndex() : -1; };
    SampleList* samples = UserInfo::GetGrowthSampleList();
    return {{53, label(samples->GetActivationSample())},
            {54, label(samples->GetRevenueSample())},
            {55, label(samples->GetReferralSample())}};
}

// --- Resources

void GrowthReports::CollectResourceSinkFeature(ChapterInfo* chapter) {
    if (!chapter) return;
    Report(32, {{21, UserInfo::GetLevelList()->last_chapter_id},
                {63, User().game_login_days_},
                {67, User().DistanceNowDays()},
                {82, UserInfo::GetFunctionPropList()->GetMainPropsLeftNum()},
                {85, UserInfo::GetEconomyList()->GetCurUserCoinTrack()},
                {86, UserInfo::GetEconomyList()->GetCurUserGemTrack()},
                {104, UserInfo::GetFunctionPropList()->GetRevivePropsLeftNum()},
                {140, User().GetTotalPurchaseSumParamIndex()},
                {198, chapter->gold_consume_total},
                {199, chapter->gold_level_output_total},
                {200, chapter->gold_output_total},
                {201, chapter->gem_consume_total},
                {202, chapter->revive_prop_consume_total},
                {203, chapter->prop_consume_total},
                {204, chapter->GetChapterCurKey()},
                {207, chapter->revive_gem_consume_total}});
}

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

void GrowthReports::CheckPredictionResultSend() {
    GameRecordManager* records = GameRecordManager::SharedGameRecordManager();
    if (records->GetBoolRecord(RecordId::kPredictionSent) || !IsOnline(OnlineId::kPredictsSpending)) return;
    Report(112, {});
    records->SetBoolRecord(RecordId::kPredictionSent, true);
}

// --- Prompts to download content

void GrowthReports::ResourceDownloadMenuPop(int id, int kind, int extra) {
    ReportDownload(180, {{21, id}, {351, kind}, {355, extra}});
}
void GrowthReports::ResourceDownloadMenuHandle(bool accepted) {
    ReportDownload(181, {{21, SelectedChapter()}, {352, accepted ? 0 : 1}});
}
void GrowthReports::ResourceLoadingMenuPop() { ReportDownload(182, {{21, SelectedChapter()}}); }
void GrowthReports::ResourceDownloadStart(int a, int b) { ReportDownload(202, {{353, a}, {355, b}}); }
void GrowthReports::ResourceDownload(int a, int b) {
    ReportDownload(183, {{21, SelectedChapter()}, {353, a}, {355, b}});
}
void GrowthReports::ResourceDownloadError(int code) {
    ReportDownload(184, {{21, SelectedChapter()}, {354, code}});
}
