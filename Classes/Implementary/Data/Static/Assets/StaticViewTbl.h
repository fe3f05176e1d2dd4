// The layout, background and resources of each view.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticView final : public Row<StaticView> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, edit, "Edit");  // the layout file, by its id in LoadResTbl
    COLUMN(int, bg, "Bg");      // the background picture, by its id in LoadResTbl; 0: none
    COLUMN(OnUnlessSet, can_keep, "CanKeep");
    COLUMN(IntList, load, "Load");  // further files that the view needs, by their ids in LoadResTbl

public:
    std::string GetViewEditPath() const;  // empty when the resource is no layout
    std::string GetViewBgResPath() const;
};

class StaticViewTbl final : public RowTable<StaticView> {
public:
    StaticViewTbl() : RowTable({.tag = "StaticViewTbl"}) {}
    static StaticViewTbl* SharedStaticViewTbl();

    const StaticView* static_view(EViewId id) const { return Find(id); }
    const StaticView* GetStaticViewFromeEditId(int load_res_id) const;
    const auto& static_screen_tbl() const { return rows(); }
};
