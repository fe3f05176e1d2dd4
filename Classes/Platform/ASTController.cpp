#include "Platform/ASTController.h"

#include "engine/base/Log.h"

ASTController* ASTController::SharedController() {
    static ASTController controller;
    return &controller;
}

bool ASTController::IsUseAssistantRes() const {
    NOT_BUILT("the developer's assistant");
    return false;
}
