// The service that knows the gift codes.
#pragma once

#include <functional>
#include <string>

class CodeService {
public:
    using Success = std::function<void(const std::string& content)>;
    using Failure = std::function<void(const std::string& message, int error)>;

    // Uses the code up for this player. The service answers once, or never; only the latest request is heard.
    void UseCdKey(const std::string& user_id, const std::string& code, Success success, Failure failure);
};
