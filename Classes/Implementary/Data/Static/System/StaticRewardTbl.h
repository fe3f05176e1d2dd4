// What levels, gifts, tasks, events and mails pay: money, props, or one thing to collect.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticReward final : public Row<StaticReward> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(EGameEconomyId, economy_id, "EconomyID");  // the economy row that yields the money; 0: none
    COLUMN(IntList, reward_prop_ids, "RewardPropIds");
    COLUMN(IntList, reward_prop_nums, "RewardPropNum");
    COLUMN(IntList, reward_k_params, "RewardKParams");  // least and most that RewardInfo::Adjusted may add
    COLUMN(int, object_id, "ObjectId");                 // the role, clothes, head or head frame

public:
    int reward_props_size() const { return static_cast<int>(reward_prop_ids_.size()); }
    int reward_prop_id(int index) const;  // 0 for an index outside, like reward_prop_num and reward_k_param
    int reward_prop_num(int index) const;
    int reward_prop_index(int prop_id) const;  // -1: the reward lacks the prop
    int reward_k_param(int kind) const;

    bool is_Reward_Type_Role() const { return type_ == 13; }
    bool is_Reward_Type_Cloth() const { return type_ == 14; }
    bool is_Reward_Type_Head() const { return type_ == 15; }
    bool is_Reward_Type_Head_Frame() const { return type_ == 19; }
};

class StaticRewardTbl final : public RowTable<StaticReward> {
public:
    StaticRewardTbl()
        : RowTable({.tag = "StaticRewardTbl",
                    .channel_files = {"_china"},
                    .online_name = "static_reward_tbl_online"}) {}
    static StaticRewardTbl* SharedStaticRewardTbl();

    const StaticReward* static_reward(int id) const { return Find(id); }
    const Rows& static_reward_tbl() const { return rows(); }
    int static_reward_tbl_size() const { return size(); }
};
