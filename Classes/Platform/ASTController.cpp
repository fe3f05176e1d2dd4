#include "Platform/ASTController.h"

#include "engine/base/Log.h"

ASTController* ASTController::SharedController() {
    static ASTController controller;
    return &controller;
}

void ASTController::EnterBackgroud() {
    if (enabled_) NOT_BUILT("the developer's assistant");
}

void ASTController::EnterForegroud() {
    if (enabled_) NOT_BUILT("the developer's assistant");
}

bool ASTController::IsUseAssistantRes() const {
    if (enabled_) NOT_BUILT("the developer's assistant");
    return false;
}
