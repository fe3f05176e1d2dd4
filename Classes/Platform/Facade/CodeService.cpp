#include "Platform/Facade/CodeService.h"

#include <algorithm>

#include "Core/ZRJSONUtils.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Services/GameCodeController.h"
#include "engine/base/Clock.h"
#include "engine/scene/Scheduler.h"

using namespace host_facts;

namespace {

using text = const std::string&;

constexpr int kUseSecs = 30;
constexpr int kNoIds = -2, kTooManyTries = 6000;

}  // namespace

// Codes are worth money, so a missing method isn't logged here: the log line would show the code.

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
    AwaitUse(std::move(success), std::move(failure));
    if (Tell(kCodes, "UseCdKey", user_id, code))
        ++unanswered_;
    else
        use_ends_ = 0;
}

void CodeService::AwaitUse(Success success, Failure failure) {
    // The next answer may be a late one, to an earlier code. Then the answer to this code is still to come,
    // and the player gets its content on the map.
    const auto answered = [this] {
        use_ends_ = 0;
        unanswered_ = std::max(0, unanswered_ - 1);
        if (unanswered_ > 0)
            AwaitUse([](text content) { GameCodeController::SharedController()->AddContent(content); }, {});
    };
    Slot::Pair(
        Entry::CodeUsed,
        [answered, success](text content) {
            answered();
            if (success) success(content);
        },
        Entry::CodeNotUsed,
        [this, answered, success, failure = std::move(failure)](text message, int error) {
            answered();
            // A success may still follow, as after a time-out on the way. By then the code is used up.
            if (unanswered_ == 0) AwaitUse(success, {});
            if (failure) failure(message, error);
        });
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
