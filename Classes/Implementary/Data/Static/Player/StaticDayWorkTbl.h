// The daily tasks: each day some of them are drawn.
#pragma once

#include "Core/Ids.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticRes;

class StaticDayWork final : public Row<StaticDayWork> {
    COLUMN(int, id, "ID");
    COLUMN(EDayWorkGradeType, grade_type, "GradeType");
    COLUMN(EDayWorkLogicType, logic_type, "LogicType");
    COLUMN(IntList, progress, "Progress");         // key (see WorkKinds.h), goal, perhaps an extra condition
    COLUMN(EStringId, describe_id, "DescribeID");  // "#1" is the goal, "#2" a name
    COLUMN(int, icon_id, "IconID");
    COLUMN(IntList, reward_ids, "RewardIds");  // one of them is drawn

public:
    int progress_id() const;  // 0: any key
    int progress_param() const;
    // True: only the chapter that the player has reached counts.
    bool progress_extra_condition() const { return progress_.size() > 2 && progress_[2] == 0; }
    const StaticRes* GetIconRes() const;
};

class StaticDayWorkTbl final : public RowTable<StaticDayWork> {
public:
    StaticDayWorkTbl()
        : RowTable({.tag = "StaticDayWorkTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "day_work_tbl_online"}) {}
    static StaticDayWorkTbl* SharedStaticDayWorkTbl();

    bool Load(const std::string& path) override;

    const StaticDayWork* static_daywork(int id) const { return Find(id); }
    const Rows& static_day_works() const { return rows(); }
    std::vector<const StaticDayWork*> OfGrade(EDayWorkGradeType grade) const;
};
