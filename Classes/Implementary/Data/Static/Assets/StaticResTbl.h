// The table of pictures: icons, backgrounds, foods and machines are chosen by its ids everywhere.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class StaticRes final : public Row<StaticRes> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, file, "File");  // a path, or the name of a picture in a sheet
    COLUMN(int, type, "Type");          // 0: a file of its own, else in a loaded sheet
    COLUMN(int, relevancy_id, "RelevancyID");

public:
    bool is_relevancy_id() const { return relevancy_id() != 0; }
    // The picture that is shown together with this one, such as the front layer of a machine.
    const StaticRes* relevancy_res() const;
};

class StaticResTbl final : public RowTable<StaticRes> {
public:
    StaticResTbl() : RowTable({.tag = "StaticResTbl"}) {}
    static StaticResTbl* SharedStaticResTbl();

    const StaticRes* static_res(int id) const { return id == 0 ? nullptr : Find(id); }
    const auto& static_res_tbl() const { return rows(); }
};

inline const StaticRes* FindRes(int id) { return StaticResTbl::SharedStaticResTbl()->static_res(id); }
