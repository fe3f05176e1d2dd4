// Long goals in steps, of a chapter, a city or the whole game. Their progress is stored by their places in
// the table: only append rows.
#pragma once

#include "Core/Ids.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticChapterWork final : public Row<StaticChapterWork> {
    COLUMN(int, id, "ID");
    COLUMN(EChapterSubType, type, "Type");
    COLUMN(int, chapter_id, "ChapterID");  // 0: of no chapter
    COLUMN(IntList, name_ids, "NameIds");
    COLUMN(EStringId, describe_id,
           "DescribeID");                    // "#1" the step's parameter, "#2" its key, "#3" the chapter
    COLUMN(IntLists, progress, "Progress");  // each step's key (see WorkKinds.h; 0: any) and parameter
    COLUMN(IntList, reward_economies, "RewardEconomy");

public:
    // True if the steps' parameters are totals to count up to, not grades or levels to reach.
    bool is_number_work() const;
    bool is_grade_work() const { return !is_number_work(); }

    int progress_size() const { return static_cast<int>(progress_.size()); }
    int name_id_size() const { return static_cast<int>(name_ids_.size()); }
    int progress_id(int step) const;
    int progress_parm(int step) const;
    int progress_parm_num(int step) const { return is_number_work() ? progress_parm(step) : 1; }
    int progress_parm_level(int step) const { return is_number_work() ? 0 : progress_parm(step); }
    int progress_index(int key, int value) const;  // the step for which `key` and `value` count; -1: none
    EGameEconomyId reward_economy_for_index(int step) const;
    EStringId name_id(int step) const;
};

class StaticChapterWorkTbl final : public RowTable<StaticChapterWork> {
public:
    StaticChapterWorkTbl()
        : RowTable({.tag = "StaticChapterWorkTbl", .online_name = "chapter_work_tbl_online"}) {}
    static StaticChapterWorkTbl* SharedStaticChapterWorkTbl();

    const StaticChapterWork* static_chapter_work(int id) const { return Find(id); }
    const Rows& static_chapter_works() const { return rows(); }
    int static_chapter_works_size() const { return size(); }
};
