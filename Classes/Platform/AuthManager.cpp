#include "Platform/AuthManager.h"

#include "engine/base/Log.h"

AuthManager* AuthManager::SharedAuthManager() {
    static AuthManager manager;
    return &manager;
}

std::string AuthManager::GetOstrelUserID() const {
    NOT_BUILT("accounts");
    return {};
}
