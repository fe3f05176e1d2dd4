// All chapters by their ids.
#pragma once

#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"

class StaticChapterTbl final : public RowTable<StaticChapter> {
public:
    StaticChapterTbl()
        : RowTable({.tag = "StaticChapterTbl",
                    .channel_files = {"_china", "_gp"},
                    .online_name = "chapter_tbl_online",
                    .ab_stem = "chapter_tbl",
                    .base_picks_players = true,
                    .loads_once = true}) {}
    static StaticChapterTbl* SharedStaticChapterTbl();

    const StaticChapter* static_chapter(int id) const { return Find(id); }
    StaticChapter* static_chapter_modify(int id) const { return Find(id); }
    const Rows& static_chapters() const { return rows(); }
    Rows& static_chapters_modify() { return rows(); }
    int static_chapters_size() const { return size(); }

private:
    // Saves the group once its chapters have been applied: the player stays in it for good.
    void OnTestGroupRead(int group, TestSource source) override;
    void OnTestGroupLacksFile(int group) override;
};
