/*
 * Decides which A/B test groups the player is in and keeps them between launches. Load first
 * restores the saved groups, then takes the tests from the online parameters or the stored
 * platform text and passes them through ReadTests to LoadTblFunc. AddGroup leaves a group alone if
 * its id is already in the table, which is why the saved ones must be read first. Groups marked as
 * worked are written back by SaveAbTestGroupInfo, with the same Fields method that reads them.
 */
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"

SHARED_TABLE(ABTestGroupTbl)

namespace {

// Serves both as the name of the data asked from the platform and as the key under which the
// answer is stored in the settings.
const char kPlatformData[] = "DYNAMIC_AB_TEST_GROUP_INFOS";
// Two groups with the fields a and b are stored as [<a^b>*<a^b>]. Other signs here would make the
// records that players already have unreadable.
constexpr RecordForm kGroupsForm{.prefix = "<",
                                 .suffix = ">",
                                 .separator = "^",
                                 .rows_prefix = "[",
                                 .rows_suffix = "]",
                                 .row_separator = "*"};

bool HoldsTests(const std::string& text) { return !text.empty() && text != "0"; }
// A text of just two quotation marks counts as empty too.
bool IsEmptyText(const std::string& text) { return text.empty() || text == "\"\""; }

// Passes a list through the record as a single text: joined before writing, split after reading.
void ListField(RecordFields& fields, TextList& list) {
    std::string text = fields.IsReading() ? std::string() : Utils::ToStringFromStringArray(list);
    fields.Text(text);
    if (fields.IsReading()) Utils::SplitString(text, list);
}

// An empty list has nothing in common with any other. {3, 7} and {7, 9} match through 7.
bool HaveCommon(const IntList& a, const IntList& b) {
    return std::any_of(a.begin(), a.end(),
                       [&](int id) { return std::find(b.begin(), b.end(), id) != b.end(); });
}

}  // namespace

// False until the level table has applied the group, even for a chapter that the group lists. That
// flag is not part of the record, so a group read from a save starts without it.
bool ABTestGroup::CheckContainChapter(int chapter) const {
    return has_level_data_ && HaveCommon(chapter_ids(), {chapter});
}

// Reading and writing share this one sequence, so the order of the calls is the format of the
// record. Moving a field would mix up the values of saved groups.
bool ABTestGroup::Fields(RecordFields& fields) {
    fields.Int(id_).Flag(is_worked_);
    std::string chapters = fields.IsReading() ? std::string() : Utils::ToStringFromIntArray(chapter_ids_);
    fields.Text(chapters);
    if (fields.IsReading()) Utils::SplitStringToInt(chapters, chapter_ids_);
    for (TextList* list : {&channels_, &areas_, &user_properties_, &langues_, &times_, &versions_})
        ListField(fields, *list);
    // Must be asked before the last field is read: if nothing is left for test_name, the record is
    // too short and the caller drops the group. Writing always counts as whole.
    const bool is_whole = !fields.IsReading() || fields.HasMore();
    fields.Text(test_name_);
    return is_whole;
}

bool ABTestGroupTbl::Load(const std::string& path) {
    Clear();
    ReadAbTestGroupInfo();
    Logger::Dev(LogTag::kABTestGroup, "ABTestGroupTbl=begin");
    const UserInfo* user = UserInfo::SharedUserInfo();
    if (user->is_dev_ && user->is_debug_) {
        Logger::Dev(LogTag::kABTestGroup, "ABTestGroupTbl=is_dev && is_debug");
        return RowTable::Load(path);
    }

    // The platform's tests are stored for launches at which it reports none.
    Settings& settings = Settings::Get();
    const std::string told = PlatformInterface::SharedPlatformInterface()->GetABTestData(kPlatformData);
    Logger::Dev(LogTag::kABTestGroup, "abTestStr_abdriod=%s", told.c_str());
    // Only an answer that holds tests replaces the stored one; an empty one or "0" leaves the
    // earlier tests in place.
    if (HoldsTests(told)) settings.SetText(kPlatformData, told);
    const std::string kept = settings.GetText(kPlatformData);
    Logger::Dev(LogTag::kABTestGroup, "abTestStr=%s", kept.c_str());

    OnlineParamTbl* online = OnlineParamTbl::SharedOnlineParamTbl();
    const bool is_online = online->CheckOnlineParam(OnlineId::kTestGroups, OnlineParamTable);
    // With neither source the table holds just the saved groups. False does not mean here that the
    // table is empty.
    if (!is_online && !HoldsTests(kept)) return false;
    std::string tests = online->GetOnlineParamTbl(OnlineId::kTestGroups);
    if (IsEmptyText(tests)) {
        Logger::Dev(LogTag::kABTestGroup, "is user esr data abTestStr");
        tests = kept;
    }
    if (IsEmptyText(tests))
        status_log_ += "\n 没有从网络获取到ab测试的数据 ";
    else if (!ReadTests(tests))
        status_log_ += "\n 解析josn内容出错, 需要检查! ";
    return false;
}

bool ABTestGroupTbl::ReadTests(const std::string& text) {
    CreateJson();
    const bool parsed = ParseJsonForData(text);
    // The rows must be read before DestroyJson, because the values belong to the document.
    if (parsed) LoadTblFunc(*document(), false);
    DestroyJson();
    return parsed;
}

void ABTestGroupTbl::AddGroup(const rapidjson::Value& test, int id) {
    // A group that is already in the table keeps the conditions and chapters it was saved with,
    // even if the test has since changed. The log line below is written in both cases.
    if (!Find(id)) rows().Put(id, Make<ABTestGroup>())->Read(test, LogTag::kABTestGroup);
    status_log_ += "\n 正常的测试组ID:" + std::to_string(id);
}

void ABTestGroupTbl::ReadAbTestGroupInfo() {
    const std::string text =
        GameRecordManager::SharedGameRecordManager()->GetStringRecord(RecordId::kAbTestGroups);
    RecordFields::ReadRows(
        text,
        [this](RecordFields& fields) {
            const Ref<ABTestGroup> group = Make<ABTestGroup>();
            if (!group->Fields(fields)) return;
            rows().Put(group->id(), group);
            // Each restored group is reported again, so a report goes out on every Load and not
            // only when the player joins.
            CollectABTestInfo(group->id());
        },
        kGroupsForm);
}

void ABTestGroupTbl::SaveAbTestGroupInfo() {
    // An empty table leaves the stored text untouched instead of overwriting it with an empty one.
    if (rows().empty()) return;
    const std::string text = RecordFields::WriteRows(
        rows(),
        [](RecordFields& fields, const auto& entry) {
            // A group whose content was not applied writes no fields, so it is not kept and has to
            // come from the tests again.
            if (entry.second->is_worked_) entry.second->Fields(fields);
        },
        kGroupsForm);
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(RecordId::kAbTestGroups, text);
}

// Looks at all groups in the table, whether or not their content has been applied.
bool ABTestGroupTbl::CheckChapterIDsInExistTestContent(const IntList& chapters) const {
    return std::any_of(rows().begin(), rows().end(),
                       [&](const auto& entry) { return HaveCommon(entry.second->chapter_ids(), chapters); });
}

void ABTestGroupTbl::CollectABTestInfo(int group) {
    Growth().Report(FeatureId::kABTest, {{ParamId::kABTestGroup, group}});
}

void ABTestGroupTbl::CollectABTestGroupInfos(int chapter) {
    // With chapter 5, a worked group for {4, 5} is reported, while one for {6} or one that has not
    // worked is passed over.
    for (const auto& [id, group] : rows())
        if (group->is_worked_ && HaveCommon(group->chapter_ids(), {chapter})) CollectABTestInfo(id);
}
