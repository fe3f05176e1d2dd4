/*
 * Reports on the player's records by two paths. CollectEnabled pushes its param straight to the
 * analytics controller, while the other methods hand the growth engine a feature and a callback
 * that supplies the answer for a ParamInfo. Everything is static and keeps no state.
 */
#include "Implementary/SaveRecords/RecordCollector.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AnalyticController.h"

void RecordCollector::CollectEnabled() {
    const GrowthParam* param = GrowthParamTbl::SharedGrowthParamTbl()->growth_param(ParamId::kRecordGuard);
    if (!param) return;
    const bool guarded = GameRecordManager::SharedGameRecordManager()->record_guard().IsEnabled();
    // The param's value 0 stands for a guard that is on and value 1 for one that is off.
    const std::string state = param->value(guarded ? 0 : 1);
    AnalyticController* analytics = AnalyticController::SharedAnalyticController();
    analytics->PushAnalytic(param->key(), state);
    analytics->PushBrlAnalytic(param->brl_param_name(), state);
}

void RecordCollector::CollectSaveStorageFailed(int code) {
    // Only the kStorageError param gets the code; another param of the feature gets -1.
    Collect(FeatureId::kStorageSaveFailed, [code](ParamInfo* param) {
        return param->growth_param()->id() == ParamId::kStorageError ? code : -1;
    });
}

void RecordCollector::Collect(int feature, const std::function<int(ParamInfo*)>& answer) {
    Growth().Collect(feature, answer, 0, true, false);
}

void RecordCollector::CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer) {
    Growth().CollectStringData(feature, answer, 0, true, false);
}
