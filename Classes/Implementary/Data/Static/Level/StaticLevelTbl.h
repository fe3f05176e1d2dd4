// All levels by their ids, from rows in JSON or from the binary file that `tools/level-binary.mjs` makes of
// them, which loads faster. Overrides are always JSON.
#pragma once

#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"

class StaticLevelTbl final : public RowTable<StaticLevel> {
public:
    StaticLevelTbl()
        : RowTable({.tag = "StaticLevelTbl",
                    .channel_files = {"_amazon", "_china", "_gp"},
                    .online_name = "level_tbl_online",
                    .ab_stem = "level_tbl",
                    .loads_once = true}) {}
    static StaticLevelTbl* SharedStaticLevelTbl();

    bool Load(const std::string& path) override;
    // Returns false and adds no rows unless the whole buffer is sound.
    bool LoadInitialTblFromBuffer(std::string_view buffer);
    bool ReplaceOnlineParam() override;

    const StaticLevel* static_level(int id) const { return Find(id); }
    StaticLevel* static_level_modify(int id) const { return Find(id); }
    const Rows& static_levels() const { return rows(); }
    Rows& static_levels_modify() { return rows(); }
    int static_levels_size() const { return size(); }

    // --- The level editor. It works on copies of the rows and on the document of the table's file.
    static std::string GetEditorLevelCondigPath();
    void CopyTblTo(Rows& copies) const;
    void CopyFrom(const StaticLevel* level);
    void CopyToDoc();

    // The online parameter with the levels for the player's area; 0: none.
    static int GetUserLevelConfigOnlineID();

private:
    bool ReadBase(const std::string& file) override;
    bool KeepsDocument() const override;
    void OnRowRead(StaticLevel& level) override;
    void OnTestGroupRead(int group, TestSource source) override;
};
