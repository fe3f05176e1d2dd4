#include "Platform/AuthCollector.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"

void AuthCollector::CollectGetOldUser(int index, int error_code) {
    Growth().Report(FeatureId::kOldUserLookup,
                    {{ParamId::kOldUserResult, index}, {ParamId::kOldUserError, error_code}});
}

void AuthCollector::CollectGetOldStorage(int error_code) {
    Growth().Report(FeatureId::kOldStorageLookup, {{ParamId::kOldStorageResult, error_code}});
}
