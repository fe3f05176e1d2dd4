#include "Services/MistplayController.h"

#include "engine/base/Log.h"

MistplayController* MistplayController::SharedController() {
    static MistplayController controller;
    return &controller;
}

void MistplayController::Init() { NOT_BUILT("partner rewards"); }
