#include "Services/GameCodeController.h"

#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/base/Log.h"

namespace {

constexpr int kCodeHandled = 160, kCode = 303, kOutcome = 304;

}  // namespace

GameCodeController* GameCodeController::SharedController() {
    static GameCodeController controller;
    return &controller;
}

void GameCodeController::CollectHandleResult(const std::string& code, const std::string& outcome) {
    const auto answer = [&](const ParamInfo* param) -> std::string {
        const int id = param->growth_param()->id();
        return id == kCode ? code : id == kOutcome ? outcome : "0";
    };
    UserInfo::GetGrowthFeatureList()->CollectStringData(kCodeHandled, answer, 1, true, false);
}

void GameCodeController::Read() { NOT_BUILT("gift codes that wait"); }

void GameCodeController::Init() { NOT_BUILT("gift codes"); }
