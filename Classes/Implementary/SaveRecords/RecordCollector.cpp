#include "Implementary/SaveRecords/RecordCollector.h"

#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AnalyticController.h"

void RecordCollector::CollectEnabled() {
    const GrowthParam* param = GrowthParamTbl::SharedGrowthParamTbl()->growth_param(308);
    if (!param) return;
    const bool guarded = GameRecordManager::SharedGameRecordManager()->record_guard().IsEnabled();
    const std::string state = param->value(guarded ? 0 : 1);
    AnalyticController* analytics = AnalyticController::SharedAnalyticController();
    analytics->PushAnalytic(param->key(), state);
    analytics->PushBrlAnalytic(param->brl_param_name(), state);
}

void RecordCollector::CollectSaveStorageFailed(int code) {
    Collect(164, [code](ParamInfo* param) { return param->growth_param()->id() == 312 ? code : -1; });
}

void RecordCollector::Collect(int feature, const std::function<int(ParamInfo*)>& answer) {
    UserInfo::GetGrowthFeatureList()->Collect(feature, answer, 0, true, false);
}

void RecordCollector::CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer) {
    UserInfo::GetGrowthFeatureList()->CollectStringData(feature, answer, 0, true, false);
}
