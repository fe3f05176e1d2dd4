// Icons and developer texts of a level's rules.
#include <cmath>
#include <initializer_list>

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// Why a grade fails. Kinds 1 (a guest left), 2 (something went into the bin), 3 (food burnt) and 8 (a wrong
// dish was served) stand alone, the others are made of them.
struct Condition {
    const char* name;
    int icon, big_icon;
    // The single kinds that a combined kind consists of; empty for the kinds that stand alone.
    IntList parts;
};
// The position in the list is the kind minus 1, so the order must not change: kind 6 takes entry
// 5, "dustbin & food", with the parts 2 and 3. Kinds outside 1 to 14 give null, which callers have
// to check.
const Condition* ConditionOf(int kind) {
    static const Condition kConditions[] = {
        {"guest", 20013, 20020, {}},
        {"dustbin", 20014, 20021, {}},
        {"food", 20015, 20022, {}},
        {"food & guest", 20017, 20024, {1, 3}},
        {"dustbin & guest", 20016, 20023, {1, 2}},
        {"dustbin & food", 20018, 20025, {2, 3}},
        {"dustbin & food & guest", 20019, 20026, {1, 2, 3}},
        {"submit", 20027, 20034, {}},
        {"submit & guest", 20029, 20036, {8, 1}},
        {"submit & dusbin", 20028, 20035, {8, 2}},
        {"submit & food", 20030, 20037, {8, 3}},
        {"submit & guest & food", 20032, 20039, {8, 1, 3}},
        {"submit & guest & dusbin", 20033, 20040, {8, 1, 2}},
        {"submit & dusbin & food", 20031, 20038, {8, 2, 3}},
    };
    return kind >= 1 && kind <= static_cast<int>(std::size(kConditions)) ? &kConditions[kind - 1] : nullptr;
}

constexpr int kBeforeGoals = 20004, kSmallClock = 20009, kClock = 20011;  // clock + 1 is the icon for guests

// Kinds are numbered from 1, so the first kind gets the icon `first` itself and guests the next
// one: 20009 + 2 - 1 = 20010 for the small clock. Other kinds have no icon and give null.
const StaticRes* LimitIcon(int kind, int first) {
    return kind == kLimitDuration || kind == kLimitGuests ? FindRes(first + kind - 1) : nullptr;
}

std::string Number(int value) { return std::to_string(value); }

}  // namespace

// True for the grade's own kind and for each of its parts: a grade of kind 7 answers yes to 1, 2,
// 3 and 7, but one of kind 4 answers no to 7. Parts are not taken apart further, so each list must
// name single kinds.
bool StaticLevel::is_level_condition(int progress, int condition) const {
    const int kind = level_condition_type(progress);
    const Condition* combined = ConditionOf(kind);
    return kind == condition || (combined && Count(combined->parts, condition) > 0);
}

const StaticRes* StaticLevel::level_objective_icon(int progress) const {
    const int kind = level_objective_type(progress);
    // The goal icons lie in the order of the kinds, right after kBeforeGoals: kind 1 gives 20005.
    // The range check keeps other kinds from reaching the clock icons that follow.
    return kind >= kObjectiveTurnover && kind <= kObjectiveCombo ? FindRes(kBeforeGoals + kind) : nullptr;
}
const StaticRes* StaticLevel::level_limit_icon(int progress) const {
    return LimitIcon(level_limit_type(progress), kSmallClock);
}
const StaticRes* StaticLevel::level_limit_icon_big(int progress) const {
    return LimitIcon(level_limit_type(progress), kClock);
}
const StaticRes* StaticLevel::level_condition_icon(int progress) const {
    return level_condition_icon_res(level_condition_type(progress));
}
// Takes the kind itself rather than a grade, so an icon can be had without a level, for example
// for one part of a combined condition.
const StaticRes* StaticLevel::level_condition_icon_res(int condition) {
    const Condition* row = ConditionOf(condition);
    return row ? FindRes(row->icon) : nullptr;
}
const StaticRes* StaticLevel::level_condition_icon_big(int progress) const {
    const Condition* row = ConditionOf(level_condition_type(progress));
    return row ? FindRes(row->big_icon) : nullptr;
}

std::string StaticLevel::level_title_str(int progress) const {
    return "Chapter: " + Number(chapter_id_) + "   Level: " + Number(level_id_) +
           "   Progress: " + Number(progress);
}

std::string StaticLevel::level_name_str(int progress) const {
    return Number(chapter_id_) + "-" + Number(level_id_) + "-" + Number(progress);
}

// Guests are shown as a whole number and a duration as hours, minutes and seconds; any other kind
// gives "0".
std::string StaticLevel::level_limit_str(int progress) const {
    const float limit = level_limit(progress);
    const int kind = level_limit_type(progress);
    if (kind == kLimitGuests) return Number(static_cast<int>(limit));
    if (kind != kLimitDuration) return "0";
    // Rounded down once, before the split, so the three parts come from the same whole second:
    // 3725.9 counts as 3725, which is 1 hour, 2 minutes and 5 seconds.
    const float seconds = std::floor(limit);
    return Utils::toStringForHourTime(seconds) + ":" + Utils::toStringForMinuteTime(seconds) + ":" +
           Utils::toStringForSecondTime(seconds);
}

std::string StaticLevel::level_data_str(int progress) const {
    // Indexed by the kind, so the order must match the kinds. Entry 0 is empty: a grade without a
    // goal or limit shows just the number.
    static const TextList kObjectives = {"", "Turnover:", "Fee:", "Food:", "Combo"},
                          kLimits = {"", "Duration:", "GuestNum:"};
    // The id lists are read straight from the columns and need the index of the grade; the other
    // getters take the progress and find their entry themselves.
    const int grade = grade_index(progress);
    const Condition* condition = ConditionOf(level_condition_type(progress));
    const TextList parts = {
        "Income:" + Number(income(progress)),
        EntryOr0(kObjectives, level_objective_type(progress)) + Number(level_objective(progress)),
        EntryOr0(kLimits, level_limit_type(progress)) +
            Number(static_cast<int>(std::floor(level_limit(progress)))),
        std::string("Condition:") + (condition ? condition->name : "null"),
        "Food:" + Number(food_size(progress)),
        "Mission:" + Number(mission_size(progress)),
        "Revive:" + Number(revive(progress)),
        "Appear:" + Number(static_cast<int>(appear(progress))),
        "Waiting:" + Utils::ToText(waiting_time(progress)),
        "CellMax:" + Number(cell_max(progress)),
        "SrcIds:" + Utils::ToStringFromIntArray(EntryOr0(src_ids_, grade)),
        "Target:" + Utils::ToStringFromIntArray(EntryOr0(targets_ids_, grade)),
    };
    return Utils::ToStringFromStringArray(parts, "", "", " , ");
}
