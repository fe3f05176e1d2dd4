#include "Platform/Facade/CodeService.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scheduler.h"

using namespace host_facts;

namespace {

constexpr int kUseSecs = 30;
constexpr int kNoIds = -2, kTooManyTries = 6000;

}  // namespace

// Codes are worth money, so these calls are silent: the line about a missing method would show them.

void CodeService::QueryCdKey(const std::string& code, Found found, Failure failure) {
    Slot::Pair(Entry::CodeFound, std::move(found), Entry::CodeNotFound, std::move(failure));
    Tell(kCodes, "QueryCdKey", code);
}

bool CodeService::IsUsingCdKey() const {
    const int64_t left = use_ends_ - Clock::Get().Seconds();
    return left > 0 && left <= kUseSecs;
}

void CodeService::UseCdKey(const std::string& user_id, const std::string& code, Success success,
                           Failure failure) {
    if (IsUsingCdKey()) {
        if (failure) RunOnMainThread([failure] { failure("another code is being used", kTooManyTries); });
        return;
    }
    use_ends_ = Clock::Get().Seconds() + kUseSecs;
    Slot::Pair(
        Entry::CodeUsed,
        [this, success](const std::string& content) {
            use_ends_ = 0;
            if (success) success(content);
        },
        Entry::CodeNotUsed,
        [this, failure](const std::string& message, int error) {
            use_ends_ = 0;
            if (failure) failure(message, error);
        });
    if (!Tell(kCodes, "UseCdKey", user_id, code)) use_ends_ = 0;
}

void CodeService::QueryOperationRewards(const std::string& account, Success success, Failure failure) {
    Slot::Pair(Entry::RewardsFound, std::move(success), Entry::RewardsNotFound, std::move(failure));
    Tell(kCodes, "QueryOperationRewards", account);
}

void CodeService::RedeemOperationRewards(const std::string& account, const std::vector<int>& ids,
                                         Success success, Failure failure) {
    if (ids.empty()) {
        Slot::Pair(Entry::RewardsRedeemed, Success(), Entry::RewardsNotRedeemed, Failure());
        if (failure) failure("id 列表为空", kNoIds);
        return;
    }
    Slot::Pair(Entry::RewardsRedeemed, std::move(success), Entry::RewardsNotRedeemed, std::move(failure));
    Tell(kCodes, "RedeemOperationRewards", account,
         ZRJSONUtils::ValueVectorToJSONString(Value::List(ids.begin(), ids.end())));
}
