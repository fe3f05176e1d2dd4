#include "Platform/Web/AmazonMoments.h"

#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Platform/PlatformInterface.h"
#include "Platform/Web/AmazonReward.h"
#include "Platform/Web/ServiceSettings.h"
#include "engine/net/Http.h"

namespace {

const char kSuccess[] = "succeed", kBadAnswer[] = "Net Response Data Error";

// Without a reward `hear` gets the reason. The answer is never logged: its link is the prize.
void Post(const char* operation, const std::string& campaign,
          std::function<void(const std::optional<AmazonReward>&, const std::string& reason)> hear) {
    const ServiceSettings& settings = ServiceSettings::Get();
    Value::Map body = ZRJSONUtils::JSONStringToValueMap(campaign);
    body["appId"] = settings.campaign_app_id;
    body["deviceType"] = Platform().IsIOS() ? "iOS" : "Android";
    Http::Send({.method = "POST",
                .url = ServiceSettings::Address(settings.campaigns) + operation,
                .headers = {"Content-Type: application/json", "Accept-Language: UTF-8",
                            "x-api-key: " + settings.campaign_key},
                .body = ZRJSONUtils::ValueMapToJSONString(body)},
               [hear = std::move(hear)](const HttpAnswer& answer) {
                   // The body is read after an HTTP error too: a refusal brings the campaign's own message.
                   answer.status != 0 ? hear(AmazonReward::Parse(answer.body), kBadAnswer)
                                      : hear(std::nullopt, answer.error);
               });
}

}  // namespace

void AmazonMoments::GetRewardInfo(text campaign, std::function<void(bool, int, text)> done) {
    Post("/prod/GetRewardInfo", campaign, [done](const std::optional<AmazonReward>& reward, text reason) {
        if (!done) return;
        if (!reward) return done(false, 0, reason);
        const int left = reward->GetRemaingingRewardCount();
        left == -1 ? done(false, 0, reward->GetRewardNotificationText()) : done(true, left, kSuccess);
    });
}

void AmazonMoments::GetReward(text campaign, std::function<void(bool, text, text)> done) {
    Post("/prod/GetReward", campaign, [done](const std::optional<AmazonReward>& reward, text reason) {
        if (!done) return;
        const std::string link = reward ? reward->GetRewardNotificationUrl() : std::string();
        if (link.empty() || link == "{}") return done(false, {}, reason);
        if (link.find("id=") == link.npos) return done(false, {}, reward->GetRewardNotificationText());
        done(true, link, kSuccess);
    });
}
