// Short side campaigns, each on a map of its own.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticMinigame final : public Row<StaticMinigame> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, type, "Type");
    COLUMN(int, sub_type, "SubType");  // the minigame's map
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(int, progress_level_limit, "ProgressLevelLimit");  // a main level to pass first
    COLUMN(IntList, main_level_limits, "MainLevelLimits");    // a main level to pass first for each stage
    COLUMN(IntList, objectives, "Objectives");                // the last level of each stage, ascending
    COLUMN(IntList, reward_ids, "RewardIds");
    COLUMN(IntList, gift_ids, "GiftIds");
    COLUMN(EStringId, minigame_string_id, "NameID");
    COLUMN(int, icon_id, "IconID");

public:
    bool is_map_id_game() const { return type_ == 1; }

    // --- Entries of the lists; 0 for an index outside
    int main_level_limits_size() const { return static_cast<int>(main_level_limits_.size()); }
    int main_level_limits_id(int stage) const { return EntryOr0(main_level_limits_, stage); }
    int objectives_size() const { return static_cast<int>(objectives_.size()); }
    int objective(int stage) const { return EntryOr0(objectives_, stage); }
    int objective_final() const { return objective(objectives_size() - 1); }
    int reward_id(int stage) const { return EntryAt(reward_ids_, stage, "reward_id"); }
    int gift_size() const { return static_cast<int>(gift_ids_.size()); }
    int gift_id(int index) const { return EntryOr0(gift_ids_, index); }

    int objective_index(int value) const;  // the last stage reached; -1: none
    // The stage in which `value` lies; -1: there are no stages. Unlike in StaticActivity, a `value` that
    // equals an objective still lies in that objective's stage.
    int objective_pre_index(int value) const;
    bool is_objective_fufil(int stage, int value) const {
        return objective(stage) > 0 && objective(stage) <= value;
    }
    bool objective_all_fufil(int value) const { return value >= objective_final(); }
};

class StaticMinigameTbl final : public RowTable<StaticMinigame> {
public:
    StaticMinigameTbl()
        : RowTable({.tag = "StaticMinigameTbl", .online_name = "static_minigame_tbl_online"}) {}
    static StaticMinigameTbl* SharedStaticMinigameTbl();

    const StaticMinigame* static_minigame(int id) const { return Find(id); }
    const Rows& static_minigame_tbl() const { return rows(); }
    int static_minigame_tbl_size() const { return size(); }
};
