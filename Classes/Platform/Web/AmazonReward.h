// One answer of Amazon's reward campaigns, kept as a text for each of its fields.
#pragma once

#include <map>
#include <optional>
#include <string>

class AmazonReward {
public:
    // Empty if `json`, or a list of languages in it, isn't JSON. Members of an unexpected type are left out.
    static std::optional<AmazonReward> Parse(const std::string& json);

    // Empty if the field is missing. A text in several languages is returned in the first, not the player's.
    std::string GetField(const std::string& key) const;
    std::string GetRewardNotificationUrl() const { return GetField("rewardNotificationUrl"); }
    std::string GetCampaignEndDate() const { return GetField("campaignEndDate"); }
    std::string GetRewardNotificationText() const { return InFirstLanguage("Note_"); }
    std::string GetRewardImageUrl() const { return InFirstLanguage("ImgUrl_"); }

    // -1 if the answer has no such count.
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
