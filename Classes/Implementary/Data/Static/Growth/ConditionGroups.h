// The conditions under which a label or a solution is for a player: "[{(3;7;-1;1;-1),(5)}.{(8)}]". One of the
// groups must hold, and a group holds when all of its entries do.
#pragma once

#include "Implementary/Data/Dynamic/Growth/ValueRange.h"
#include "Implementary/Data/Static/Core/Cells.h"

class RecordFields;

// A condition's id, the range of days that it covers, and the ranges that its values must lie in. Ranges that
// are left out are open.
struct ConditionEntry {
    explicit ConditionEntry(const IntList& numbers);

    int id;
    ValueRange days, judge, judge2;
};

class ConditionGroups {
public:
    // Labels accept an empty group, solutions don't. Solutions accept the condition that is always true,
    // labels don't.
    enum Owner { kLabel, kSolution };

    ConditionGroups() = default;
    explicit ConditionGroups(const std::string& text);
    std::string ToText() const;
    void Field(RecordFields& fields);

    const std::vector<IntLists>& groups() const { return groups_; }
    bool Hold(Owner owner, bool report = false) const;  // `report`: logs the conditions that don't hold

    // For the editor.
    std::string GetConditionsInfoStr() const;
    std::string GetConditionInfoStr(int group) const;

private:
    std::vector<IntLists> groups_;
};

bool ReadCell(const rapidjson::Value& cell, ConditionGroups& value);
