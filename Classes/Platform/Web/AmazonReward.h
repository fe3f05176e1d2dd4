// One answer of Amazon's reward campaigns, as texts by name.
#pragma once

#include <map>
#include <optional>
#include <string>

class AmazonReward {
public:
    // None when the answer, or a list of languages in it, isn't JSON. Members of other kinds are left out.
    static std::optional<AmazonReward> Parse(const std::string& json);

    // Empty when there is none. Of several languages the first counts, whatever the player's.
    std::string GetField(const std::string& key) const;
    std::string GetRewardNotificationUrl() const { return GetField("rewardNotificationUrl"); }
    std::string GetCampaignEndDate() const { return GetField("campaignEndDate"); }
    std::string GetRewardNotificationText() const { return InFirstLanguage("Note_"); }
    std::string GetRewardImageUrl() const { return InFirstLanguage("ImgUrl_"); }

    // -1 when there is none.
    int GetRemaingingRewardCount() const { return Count("remainingRewardCount"); }
    int GetRemaingingRewardCountInCurrentMonth() const { return Count("remainingRewardCountInCurrentMonth"); }
    int GetRemaingingConsumptionCount() const { return Count("remainingConsumptionCount"); }
    int GetRemaingingActionCount() const { return Count("remainingActionCount"); }

    void SetField(const std::string& key, std::string text) { fields_[key] = std::move(text); }
    const std::map<std::string, std::string>& GetFields() const { return fields_; }
    std::string ToJSONString() const;

private:
    std::string InFirstLanguage(const std::string& prefix) const;
    int Count(const std::string& key) const;

    std::map<std::string, std::string> fields_;
};
