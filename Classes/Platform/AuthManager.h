// The player's accounts.
#pragma once

#include <string>

class AuthManager {
public:
    static AuthManager* SharedAuthManager();

    std::string GetOstrelUserID() const;  // empty before the login
};
