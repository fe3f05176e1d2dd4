// Amazon's reward campaigns, whose prizes the mystic shop gives. `campaign` is a JSON object with "momentId",
// "campaignId" and "rewardGroupId". Each callback runs once.
#pragma once

#include <functional>
#include <string>

class AmazonMoments {
    using text = const std::string&;

public:
    static void GetRewardInfo(text campaign,
                              std::function<void(bool success, int remaining, text message)> done);
    static void GetReward(text campaign, std::function<void(bool success, text link, text message)> done);
};
