// The service that knows the gift codes, and the rewards that the live team grants to accounts. At most one
// of a request's two callbacks runs, once.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

class CodeService {
public:
    using Success = std::function<void(const std::string& content)>;
    using Failure = std::function<void(const std::string& message, int error)>;
    using Found = std::function<void(const std::string& code, const std::string&, const std::string&)>;

    void QueryCdKey(const std::string& code, Found found, Failure failure);
    // Uses the code up for this player. Answers don't say which code they belong to, so a second use fails
    // while one is under way. Here `success` may still run after `failure`.
    void UseCdKey(const std::string& user_id, const std::string& code, Success success, Failure failure);
    bool IsUsingCdKey() const;

    // `account` is AuthManager::GetUIDArchiveID(). `success` gets JSON.
    void QueryOperationRewards(const std::string& account, Success success, Failure failure);
    void RedeemOperationRewards(const std::string& account, const std::vector<int>& ids, Success success,
                                Failure failure);

private:
    void AwaitUse(Success success, Failure failure);

    int unanswered_ = 0;    // uses of codes
    int64_t use_ends_ = 0;  // seconds since 1970; until then no other code can be used
};
