// The cities of the map. Main ones follow each other by "NextMapID"; the last has none.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticMap final : public Row<StaticMap> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(int, map_name_id, "MapNameID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(int, bgm_id, "BGMID");
    COLUMN(int, view_id, "ViewID");
    COLUMN(int, next_map_id, "NextMapID");
    COLUMN(int, open_limit, "OpenLimit");  // keys of the previous city that open this one
    COLUMN(IntList, chapter_ids, "ChapterIds");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(TextList, open_tips, "OpenTips");
    COLUMN(int, coin_icon_id, "CoinIconID");
    COLUMN(IntList, economy_range_ids, "EconomyRangeIds");  // the least and the most free gems in this city
    COLUMN(IntList, ani_ids, "AniIds");

public:
    bool is_main_map() const { return type_ == 0; }
    bool is_party_map() const { return type_ == 1; }
    bool is_mini_map() const { return type_ == 2; }
    bool is_endless_map() const { return type_ == 3; }
    std::string open_date_start() const;
    std::string open_date_end() const;

    int chapter_size() const { return static_cast<int>(chapter_ids_.size()); }
    int chapter_id(int index) const;
    int chapter_index(int chapter_id) const;  // -1: the chapter is in another city
    bool exsit_chapter_id(int chapter_id) const { return chapter_index(chapter_id) >= 0; }
    int last_chapter_id() const;  // the last open chapter; 0: none is open
    int ani_ids_size() const { return static_cast<int>(ani_ids_.size()); }
    int ani_id(int index) const;
};

class StaticMapTbl final : public RowTable<StaticMap> {
public:
    StaticMapTbl() : RowTable({.tag = "StaticMapTbl", .online_name = "map_tbl_online", .loads_once = true}) {}
    static StaticMapTbl* SharedStaticMapTbl();

    const StaticMap* static_map(int id) const { return Find(id); }
    const Rows& static_maps() const { return rows(); }
    int static_maps_size() const { return size(); }

    bool IsHasMainChapterId(int chapter_id) const;
    // True for chapters that only the first city's old map has. Another city may use such an id again.
    bool WasChapterDropped(int chapter_id) const {
        return chapter_id >= 5 && chapter_id <= 7 && !IsHasMainChapterId(chapter_id);
    }
    // The last open city, and the nearest open one before a city; null if there is none.
    const StaticMap* static_last_main_map() const;
    const StaticMap* static_main_map_for_next(int map_id) const;

private:
    std::string ModifyFile(const std::string& path) const override;
    const StaticMap* MainMapBefore(int map_id) const;
};
