// A label or a solution of the growth engine. Its conditions are changed in the table's row, which the
// running engine reads, and in the table's document, which designers save and share.
#pragma once

#include <string>

#include "Implementary/Data/Static/Growth/ConditionGroups.h"

class ConditionOwner {
public:
    enum Kind { kLabel, kSolution };
    ConditionOwner() = default;
    ConditionOwner(Kind kind, int id) : kind_(kind), id_(id) {}
    bool IsSet() const { return id_ != 0; }
    bool operator==(const ConditionOwner&) const = default;

    const ConditionGroups& conditions() const;
    void Store(const std::vector<IntLists>& groups) const;

    // ShareConditions and SaveTable open the system's sheet for sharing. False: the table can't be written.
    void ShareConditions() const;
    static bool SaveTable(Kind kind);

private:
    Kind kind_ = kLabel;
    int id_ = 0;
};
