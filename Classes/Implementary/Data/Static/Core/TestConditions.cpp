// The conditions by which a content test picks its players.
#include <rapidjson/document.h>

#include <algorithm>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsSort.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

bool IsToday(const TextList& from_until) {
    if (from_until.size() != 2) return false;
    const int today = Utils::ToInt(Utils::getNowYearMonthDay());
    return Utils::ToInt(from_until[0]) <= today && today <= Utils::ToInt(from_until[1]);
}

// True if the player hasn't reached any of `chapters`: reached content must not change. A new player's first
// chapter doesn't count as reached.
bool AreAhead(const IntList& chapters) {
    const int last = UserInfo::SharedUserInfo()->last_chapter_progress_id_;
    bool reached = false;
    for (int chapter : chapters) {
        if (chapter <= last) reached = true;
        if (chapter == 1 && last == 1) reached = false;
    }
    return !reached;
}

struct TextCondition {
    const char* key;
    const char* name;  // in the status log
    bool empty_passes;
    TextList (*player)();
};
const TextCondition kTextConditions[] = {
    {"Channel", "channel check", true,
     [] { return TextList{ChannelInterface::SharedChannelInterface()->GetCurChannel()}; }},
    {"Area", "area check", true, [] { return TextList{UserInfo::SharedUserInfo()->GetUserAreaCode()}; }},
    {"UserProperty", "user property", false, [] { return UserInfo::SharedUserInfo()->user_properties_; }},
    {"Language", "language check", false,
     [] { return TextList{PlatformInterface::SharedPlatformInterface()->GetSystemLanguage()}; }},
    {"Time", "time support check", false, nullptr},
    {"Version", "version check", false,
     [] {
         const UserInfo* user = UserInfo::SharedUserInfo();
         return TextList{user->GetCurMainVersion(), user->GetCurMainVersion2()};
     }},
};

// A missing list means everybody, an unreadable one nobody.
enum Names { kEverybody, kThese, kNobody };

template <class List>
Names ReadNames(const rapidjson::Value& test, const char* key, List& list) {
    const auto cell = test.FindMember(key);
    if (cell == test.MemberEnd()) return kEverybody;
    if (ReadCell(cell->value, list)) return kThese;
    LogWrongCell("content test", test, key);
    return kNobody;
}

// The name of the first condition that the player doesn't meet; null: all are met.
const char* FirstUnmet(const rapidjson::Value& test, const ABTestGroupTbl& groups) {
    for (const TextCondition& condition : kTextConditions) {
        TextList names;
        const Names whom = ReadNames(test, condition.key, names);
        if (whom == kNobody) return condition.name;
        if (whom == kEverybody || Utils::ExistVectorElement(names, "all")) continue;
        if (names.empty() && condition.empty_passes) continue;
        const TextList player = condition.player ? condition.player() : TextList();
        const bool met =
            condition.player
                ? std::any_of(player.begin(), player.end(),
                              [&](const std::string& text) { return Utils::ExistVectorElement(names, text); })
                : IsToday(names);
        if (!met) return condition.name;
    }
    IntList chapters;
    if (ReadNames(test, "ChapterIds", chapters) == kNobody || !AreAhead(chapters)) return "chapter_id check";
    // Two tests never change the same chapter. If a test's group was already loaded from the save,
    // the test fails here, as `groups` holds its chapters; the group stays.
    return groups.CheckChapterIDsInExistTestContent(chapters)
               ? "chapter_id CheckExistAlreadyWorkedTestContent"
               : nullptr;
}

}  // namespace

void ABTestGroupTbl::LoadTblFunc(const rapidjson::Value& tests, bool is_modify) {
    if (!tests.IsArray()) return;
    const UserInfo* user = UserInfo::SharedUserInfo();
    for (const auto& test : tests.GetArray()) {
        // On purpose: a row without an id ends the list.
        if (!test.IsObject() || !test.HasMember("ID") || !test["ID"].IsInt()) return;
        const int id = test["ID"].GetInt();
        const std::string number = std::to_string(id);
        status_log_ += " \n ---begin---" + number;
        if (user->is_dev_ && user->dev_ab_test_group_ != 0) {
            if (user->dev_ab_test_group_ == id)
                AddGroup(test, id);
            else
                status_log_ += "\n dev_test_group_id != cls_id  on test " + number;
        } else if (const char* unmet = FirstUnmet(test, *this)) {
            status_log_ += std::string("\n ") + unmet + " fail on test " + number;
        } else {
            AddGroup(test, id);
        }
        status_log_ += "\n ---end---" + number;
    }
}
