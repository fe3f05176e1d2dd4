#include "Implementary/Data/Dynamic/User/GrowthReports.h"

#include "engine/base/Log.h"

bool GrowthReports::StepCurGameProgress(int step) {
    NOT_BUILT("GrowthReports");
    return false;
}

int GrowthReports::GameProgress2FeatureParamValue(int step) {
    NOT_BUILT("GrowthReports");
    return {};
}

void GrowthReports::CollectResourceSinkFeature(ChapterInfo* chapter) { NOT_BUILT("GrowthReports"); }

void GrowthReports::ProductResource(const GrowthResource* resource, float amount) {
    NOT_BUILT("GrowthReports");
}

void GrowthReports::ConsumeResource(const GrowthResource* resource, float amount) {
    NOT_BUILT("GrowthReports");
}

bool GrowthReports::IsMarkPredictionChurn() {
    NOT_BUILT("GrowthReports");
    return false;
}

bool GrowthReports::IsMarkPredictionSpend() {
    NOT_BUILT("GrowthReports");
    return false;
}

void GrowthReports::CheckPredictionResultSend() { NOT_BUILT("GrowthReports"); }

void GrowthReports::CheckCurLevelK() { NOT_BUILT("GrowthReports"); }

void GrowthReports::CheckCurRewardK() { NOT_BUILT("GrowthReports"); }

void GrowthReports::SetUserCurLabel(LabelInfo* label) { NOT_BUILT("GrowthReports"); }

void GrowthReports::ResourceDownloadMenuPop(int id, int kind, int extra) { NOT_BUILT("GrowthReports"); }

void GrowthReports::ResourceDownloadMenuHandle(bool accepted) { NOT_BUILT("GrowthReports"); }

void GrowthReports::ResourceLoadingMenuPop() { NOT_BUILT("GrowthReports"); }

void GrowthReports::ResourceDownloadStart(int a, int b) { NOT_BUILT("GrowthReports"); }

void GrowthReports::ResourceDownload(int a, int b) { NOT_BUILT("GrowthReports"); }

void GrowthReports::ResourceDownloadError(int code) { NOT_BUILT("GrowthReports"); }
