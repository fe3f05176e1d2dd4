// One line of a ranking.
#pragma once

#include <cstdint>
#include <string>

class RankPlayerInfo;
class StaticRes;

struct RankingInfo {
    static constexpr int kNoFrame = 100;

    std::string player_id;  // a real player's id, or the number of an opponent's row
    int64_t score = 0;
    int64_t rank = 0;  // from 1
    std::string name;
    bool is_user = false;
    bool is_top = false;  // the place has a prize
    bool is_online = true;
    bool is_simulated = true;
    std::string photo_path;
    int head_icon = 0, head_frame = 0;
    const RankPlayerInfo* player = nullptr;  // owned by the ranking

    const StaticRes* GetRankingIcon() const;  // a medal
    static const StaticRes* GetRankingGiftIcon(int index);
    static int GiftIconOf(int place);  // -1: it has no prize
};
