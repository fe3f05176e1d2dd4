#include "Platform/AuthCollector.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"
#include "Implementary/SaveRecords/RecordCollector.h"

void AuthCollector::CollectGetOldUser(int index, int error_code) {
    RecordCollector::Collect(FeatureId::kOldUserLookup, [=](ParamInfo* param) {
        const int id = param->growth_param()->id();
        return id == ParamId::kOldUserResult ? index : id == ParamId::kOldUserError ? error_code : -1;
    });
}

void AuthCollector::CollectGetOldStorage(int error_code) {
    RecordCollector::Collect(FeatureId::kOldStorageLookup, [=](ParamInfo* param) {
        return param->growth_param()->id() == ParamId::kOldStorageResult ? error_code : -1;
    });
}
