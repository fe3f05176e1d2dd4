// What the loading screen loads before a screen or a view is shown.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class LoadRes final : public Row<LoadRes> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, type, "Type");
    COLUMN(std::string, file, "File");  // a path; for kAudios and kTextures a list of ids

public:
    enum EType { kTexture, kSheet, kArmature, kLayout, kAudios, kTextures, kSkeleton };
    // Fills an entry that the loading screen makes itself.
    void Set(int type, std::string file) { type_ = type, file_ = std::move(file); }
    const char* res_type_name() const;
};

class LoadResTbl final : public RowTable<LoadRes> {
public:
    LoadResTbl() : RowTable({.tag = "LoadResTbl"}) {}
    static LoadResTbl* SharedLoadResTbl();

    const LoadRes* load_res(int id) const { return Find(id); }
    const auto& load_res_tbl() const { return rows(); }
};
