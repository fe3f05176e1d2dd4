// The layout, background and resources of each view.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticView final : public Row<StaticView> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, edit, "Edit");  // load resource of the layout file
    COLUMN(int, bg, "Bg");      // load resource of the background picture, or 0
    COLUMN(OnUnlessSet, can_keep, "CanKeep");
    COLUMN(IntList, load, "Load");  // further load resources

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
