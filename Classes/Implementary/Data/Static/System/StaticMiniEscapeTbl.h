// Stages of the escape puzzle.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticMiniEscape final : public Row<StaticMiniEscape> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(EStringId, level_name_id, "LevelNameID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(EAudioId, bgm_id, "BGMID");
    COLUMN(EViewId, view_id, "ViewID");
    COLUMN(int, limit_chapter, "LimitChapter");  // the progress that opens the stage
    COLUMN(int, limit_level, "LimitLevel");
    COLUMN(int, level_id, "LevelID");
    COLUMN(OnUnlessSet, is_open, "IsOpen");  // only at first: later the player's record counts
    COLUMN(OnUnlessSet, is_pass, "IsPass");
    COLUMN(OnUnlessSet, is_tiped, "IsTiped");
    COLUMN(int, reward_id, "RewardID");
};

class StaticMiniEscapeTbl final : public RowTable<StaticMiniEscape> {
public:
    StaticMiniEscapeTbl() : RowTable({.tag = "StaticMiniEscapeTbl"}) {}
    static StaticMiniEscapeTbl* SharedStaticMiniEscapeTbl();

    // China channels read a file of their own, which must exist.
    bool Load(const std::string& path) override;

    const StaticMiniEscape* static_mini_escape(int id) const { return Find(id); }
    const Rows& static_mini_escapes() const { return rows(); }
    int static_mini_escapes_size() const { return size(); }
};
