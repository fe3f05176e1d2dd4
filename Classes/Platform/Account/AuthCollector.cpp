#include "Platform/AuthCollector.h"

#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"
#include "Implementary/SaveRecords/RecordCollector.h"

void AuthCollector::CollectGetOldUser(int index, int error_code) {
    RecordCollector::Collect(166, [=](ParamInfo* param) {
        const int id = param->growth_param()->id();
        return id == 316 ? index : id == 317 ? error_code : -1;
    });
}

void AuthCollector::CollectGetOldStorage(int error_code) {
    RecordCollector::Collect(
        167, [=](ParamInfo* param) { return param->growth_param()->id() == 318 ? error_code : -1; });
}
