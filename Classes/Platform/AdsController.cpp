#include "Platform/AdsController.h"

#include "engine/base/Log.h"

AdsController* AdsController::SharedAdsController() {
    static AdsController controller;
    return &controller;
}

void AdsController::Tick(float dt) { NOT_BUILT("AdsController::Tick"); }

bool AdsController::IsAdsNow() const {
    NOT_BUILT("ads");
    return false;
}
