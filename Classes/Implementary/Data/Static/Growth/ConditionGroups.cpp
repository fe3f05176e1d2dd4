/*
 * Decides whether a player meets conditions that are written as text, and describes them for
 * display. The text is split into groups of entries, each a list of numbers; a ConditionEntry
 * gives these numbers their meaning whenever one is needed. The entry's id then leads to the
 * player's ConditionInfo, which does the actual check. Groups are alternatives, while the entries
 * within a group must all hold.
 */
#include "Implementary/Data/Static/Growth/ConditionGroups.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Growth/ConditionList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/base/Log.h"

namespace {

const ConditionInfo* ConditionOf(const ConditionEntry& entry) {
    return PlayerLists::GetGrowthConditionList()->condition(entry.id);
}

// An id that the player's list doesn't know counts as not met, which fails its whole group. A
// JustRight condition isn't checked at all: it holds for solutions and fails for every other
// owner.
bool Holds(const ConditionEntry& entry, ConditionGroups::Owner owner) {
    const ConditionInfo* condition = ConditionOf(entry);
    if (!condition) return false;
    if (condition->JustRight()) return owner == ConditionGroups::kSolution;
    return entry.judge2.IsOpen() ? condition->CheckCondition(entry.days, entry.judge)
                                 : condition->CheckCondition(entry.days, entry.judge, entry.judge2);
}

}  // namespace

// Numbers left out at the end become -1, and those after the seventh are ignored. For example, 12,
// 0, 7 gives id 12 and days 0 and 7, with -1 throughout judge and judge2.
ConditionEntry::ConditionEntry(const IntList& numbers) {
    const auto at = [&](size_t index) { return index < numbers.size() ? numbers[index] : -1; };
    id = at(0);
    days = {at(1), at(2)};
    judge = {at(3), at(4)};
    judge2 = {at(5), at(6)};
}

ConditionGroups::ConditionGroups(const std::string& text) { Utils::SplitStringTo3dInt(text, groups_); }

std::string ConditionGroups::ToText() const { return Utils::ToStringFromInt3dArray(groups_); }

// Parsing whatever the call leaves in `text` lets the same function serve for reading and for
// writing a record.
void ConditionGroups::Field(RecordFields& fields) {
    std::string text = ToText();
    fields.Text(text);
    *this = ConditionGroups(text);
}

// Without any groups the answer is false. With `report`, the log names only the first failing
// entry of each group tried, because the check of a group stops there.
bool ConditionGroups::Hold(Owner owner, bool report) const {
    const auto entry_holds = [&](const IntList& numbers) {
        const ConditionEntry entry(numbers);
        const bool holds = Holds(entry, owner);
        if (!holds && report) LogLine("ConditionGroups: condition %d does not hold", entry.id);
        return holds;
    };
    return std::ranges::any_of(groups_, [&](const IntLists& group) {
        // all_of would be true for an empty group, so this case is decided by hand: only a label
        // accepts it.
        return group.empty() ? owner == kLabel : std::ranges::all_of(group, entry_holds);
    });
}

// The descriptions keep their "#" and "?" placeholders here; GetConditionInfoStr fills them in.
std::string ConditionGroups::GetConditionsInfoStr() const {
    std::string text;
    for (const IntLists& group : groups_) {
        for (const IntList& numbers : group)
            if (const ConditionInfo* condition = ConditionOf(ConditionEntry(numbers)))
                text += condition->growth_condition()->describe() + "\n";
        text += "-----------------\n";
    }
    return text;
}

// An index out of range gives an empty text, and entries with unknown ids are skipped. "#" stands
// for the first range and "?" for the second, which is filled in only if the condition needs it.
std::string ConditionGroups::GetConditionInfoStr(int group) const {
    std::string text;
    if (group < 0 || group >= std::ssize(groups_)) return text;
    for (const IntList& numbers : groups_[group]) {
        const ConditionEntry entry(numbers);
        const ConditionInfo* condition = ConditionOf(entry);
        if (!condition) continue;
        std::string line = condition->growth_condition()->describe();
        Utils::replaceSignString(line, "#", entry.judge.to_string().c_str(), 1);
        if (condition->NeedJudge2()) Utils::replaceSignString(line, "?", entry.judge2.to_string().c_str(), 1);
        text += std::to_string(entry.id) + ". " + line + "\n--------&--------\n";
    }
    return text;
}

// `value` is replaced even when the answer is false, so its former groups are lost.
bool ReadCell(const rapidjson::Value& cell, ConditionGroups& value) {
    std::string text;
    const bool is_text = ReadCell(cell, text);
    value = ConditionGroups(text);
    return is_text;
}
