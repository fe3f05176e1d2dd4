// The table of animations: moving pictures, skeletons, and the timelines of layouts.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Ani final : public Row<Ani> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, type, "Type");
    COLUMN(std::string, ani_file_path, "AniFilePath");  // the pictures' data, the skeleton, or the layout
    COLUMN(std::string, ani_file_name, "AniFileName");  // the figure's name, or the skeleton's atlas
    COLUMN(std::string, ani_name, "AniName");           // played at first

public:
    enum EType { kArmature = 1, kSkeleton, kTimeline };
};

class AniTbl final : public RowTable<Ani> {
public:
    AniTbl() : RowTable({.tag = "AniTbl", .channel_files = {"_china"}, .overrides_for_all = true}) {}
    static AniTbl* SharedAniTbl();

    bool Load(const std::string& path) override;
    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override;

    const Ani* ani(int id) const { return Find(id); }
    const Rows& anis() const { return rows(); }
    // Frees the data of all moving pictures.
    void RemoveAllAniFiles() const;
};
