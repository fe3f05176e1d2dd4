// The A/B tests of content that the player takes part in. Each group changes tables for players who meet its
// conditions; a group whose content has been applied is saved, and the player stays in it for good.
#pragma once

#include <string>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class RecordFields;

class ABTestGroup final : public Row<ABTestGroup> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, test_name, "TestName");
    COLUMN(IntList, chapter_ids, "ChapterIds");  // the chapters that the test changes
    COLUMN(TextList, channels, "Channel");
    COLUMN(TextList, areas, "Area");
    COLUMN(TextList, user_properties, "UserProperty");
    COLUMN(TextList, langues, "Language");
    COLUMN(TextList, times, "Time");
    COLUMN(TextList, versions, "Version");

public:
    bool CheckContainChapter(int chapter) const;
    bool Fields(RecordFields& fields);  // false: the text that is read lacks some fields

    bool is_worked_ = false;       // the chapter table has applied the group's content
    bool has_level_data_ = false;  // the level table has applied the group's content
};

class ABTestGroupTbl final : public RowTable<ABTestGroup> {
public:
    ABTestGroupTbl() : RowTable({.tag = "ABTestGroupTbl"}) {}
    static ABTestGroupTbl* SharedABTestGroupTbl();

    // Reads the saved groups, then adds new ones from the online tests, or from the platform's if none are
    // online. In a developer's debug mode it reads the file instead, and only then returns true.
    bool Load(const std::string& path) override;
    // Adds a group for each test whose conditions the player meets.
    void LoadTblFunc(const rapidjson::Value& tests, bool is_modify) override;

    void ReadAbTestGroupInfo();
    void SaveAbTestGroupInfo();

    const Rows& ab_test_group_infos() const { return rows(); }
    ABTestGroup* ab_test_group_infos(int id) const { return Find(id); }
    int ab_test_group_infos_size() const { return size(); }
    bool CheckChapterIDsInExistTestContent(const IntList& chapters) const;

    // Report one group, or all groups that change `chapter`, to the growth engine.
    void CollectABTestInfo(int group);
    void CollectABTestGroupInfos(int chapter);

    const std::string& status_log() const { return status_log_; }

private:
    bool ReadTests(const std::string& text);
    void AddGroup(const rapidjson::Value& test, int id);

    std::string status_log_;  // why groups were taken or not, since the start
};
