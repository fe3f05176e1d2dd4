// Gifts for players who come back after some days.
#pragma once

#include <cstdint>

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class ActiveReward final : public Row<ActiveReward> {
    COLUMN(int, id, "ID");  // 1 to 7: the longer the player was away, the higher
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(int, reward_id, "RewardID");
    COLUMN(int, title_id, "TitleID");
    COLUMN(int, text_id, "TextID");
};

class ActiveRewardTbl final : public RowTable<ActiveReward> {
public:
    ActiveRewardTbl()
        : RowTable({.tag = "ActiveRewardTbl",
                    .online_id = OnlineId::kActiveRewardTable,
                    .online_adds_rows = true}) {}
    static ActiveRewardTbl* SharedActiveRewardTbl();

    // The online table takes the place of the file.
    bool Load(const std::string& path) override { return ReplaceOnlineParam() || RowTable::Load(path); }

    const ActiveReward* active_reward(int id) const { return Find(id); }
    const Rows& active_rewards() const { return rows(); }
    const ActiveReward* GetActiveRewardForDays(int64_t days) const;
};
