#include "Platform/Web/AmazonReward.h"

#include "Platform/Web/JsonMembers.h"
#include "Shared/Tools/UtilsRecord.h"

using json_members::Member;
using json_members::TextAt;

namespace {

const char* const kLanguages[] = {"EnUS", "DeDE", "FrFR", "ItIT", "FrCA",
                                  "EsES", "JpJP", "PtBR", "NlNL", "EsMX"};

}  // namespace

std::optional<AmazonReward> AmazonReward::Parse(const std::string& text) {
    const rapidjson::Document json = json_members::Parse(text);
    if (json.IsNull()) return std::nullopt;
    AmazonReward reward;
    for (const char* key : {"rewardNotificationUrl", "campaignEndDate"})
        if (Member(json, key).IsString()) reward.SetField(key, TextAt(json, key));
    for (const auto& [key, prefix] :
         {std::pair{"rewardNotificationText", "Note_"}, {"rewardImageUrl", "ImgUrl_"}}) {
        if (!Member(json, key).IsString()) continue;
        const rapidjson::Document texts = json_members::Parse(TextAt(json, key));
        if (texts.IsNull()) return std::nullopt;
        for (const char* language : kLanguages)
            if (Member(texts, language).IsString())
                reward.SetField(std::string(prefix) + language, TextAt(texts, language));
    }
    for (const char* key : {"remainingRewardCount", "remainingRewardCountInCurrentMonth",
                            "remainingConsumptionCount", "remainingActionCount"})
        if (const rapidjson::Value& count = Member(json, key); count.IsInt())
            reward.SetField(key, std::to_string(count.GetInt()));
    return reward;
}

std::string AmazonReward::GetField(const std::string& key) const {
    const auto found = fields_.find(key);
    return found == fields_.end() ? std::string() : found->second;
}

std::string AmazonReward::InFirstLanguage(const std::string& prefix) const {
    for (const char* language : kLanguages)
        if (fields_.contains(prefix + language)) return fields_.at(prefix + language);
    return {};
}

int AmazonReward::Count(const std::string& key) const {
    return fields_.contains(key) ? Utils::ToInt(fields_.at(key)) : -1;
}

std::string AmazonReward::ToJSONString() const { return json_members::Dump(fields_); }
