// Amazon's reward campaigns: each has five prizes.
#include <memory>

#include "host/core/JsonText.h"
#include "host/web/Web.h"

namespace host {

void AddCampaigns(Routes& routes) {
    constexpr int kPrizes = 5;
    const auto given = std::make_shared<std::map<std::string, int>>();  // by campaign
    // Both routes share one map, so the one that only informs sees the prizes that the other has
    // given.
    const auto route = [given](bool gives) {
        return [=](const WebRequest& request) -> WebAnswer {
            const Value body = ParseJson(request.body);
            if (request.Header("x-api-key") != kDevelopmentKey) return {403};
            if (body["appId"].IsNone() || body["campaignId"].IsNone()) return {400};
            // A campaign's first request creates its count at 0. The reference matters: raising
            // `count` below changes the map.
            int& count = (*given)[body["campaignId"].AsText()];
            const bool has_one = count < kPrizes;
            Value::Map answer{{"rewardNotificationText",
                               ToJson(Value::Map{{"EnUS", has_one ? "A prize!" : "All prizes are gone."}})}};
            if (gives)
                answer["rewardNotificationUrl"] = "http://" + request.Header("host") + "/prize" +
                                                  (has_one ? "?id=" + std::to_string(++count) : "");
            // Read after the address is built, because that step raises `count`. With 4 given, the
            // answer has id 5 and 0 left; the next has no id and still 0 left.
            answer["remainingRewardCount"] = kPrizes - count;
            return {200, ToJson(answer)};
        };
    };
    routes["/prod/GetRewardInfo"] = route(false);
    routes["/prod/GetReward"] = route(true);
}

}  // namespace host
