// A gift or compensation that the live team grants to all players or to some.
#pragma once

#include <rapidjson/fwd.h>

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

struct OperationReward {
    using Amounts = std::vector<std::pair<int, int>>;  // id and amount

    // Drops what the game can't pay or show.
    static OperationReward Read(const rapidjson::Value& json);

    bool is_rewards() const { return gems > 0 || !coins.empty() || !props.empty() || !rewards.empty(); }
    bool IsFor(const std::string& account) const;

    int id = 0;
    int64_t start_time = 0, end_time = 0;  // seconds since 1970, both included
    int gems = 0;
    Amounts coins, props, rewards;
    std::string title = "30644", content = "30645";  // texts, or their ids in digits
    std::string target;                              // "all", or a list of accounts
    std::string custom;
};
