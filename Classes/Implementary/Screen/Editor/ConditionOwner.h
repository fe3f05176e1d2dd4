// A label or a solution of the growth engine, by its row. Its conditions change in the row, which the running
// engine asks, and in the same words in the table's document, which is what designers take away.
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

    // As the system's sheet offers them. False: the table can't be written.
    void ShareConditions() const;
    static bool SaveTable(Kind kind);

private:
    Kind kind_ = kLabel;
    int id_ = 0;
};
