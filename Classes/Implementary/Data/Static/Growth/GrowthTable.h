// What the growth engine's tables share: they take their online override with the file, and may hold one row
// for each area group where the engine knows one thing.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class RecordFields;

// A row that may serve the player's area. Samples pass the flag on to labels, these to strategies, these to
// solutions.
class GroupRow : public Object {
public:
    bool group_flag() const { return group_flag_; }

protected:
    // A list as one field of a stored override.
    static void ListField(RecordFields& fields, IntList& list);

    bool group_flag_ = false;
};

template <class RowType>
class GrowthTable : public RowTable<RowType> {
public:
    bool Load(const std::string& path) override {
        const bool is_read = RowTable<RowType>::Load(path);
        this->ReplaceOnlineParam();
        return is_read;
    }

protected:
    using RowTable<RowType>::RowTable;

    // The first row that fits, unless a later one has the group's flag.
    template <class Fits>
    const RowType* FindUsed(Fits fits) const {
        const RowType* first = nullptr;
        for (const auto& [id, row] : this->rows()) {
            if (!fits(*row)) continue;
            if (!first)
                first = row.get();
            else if (row->group_flag())
                return row.get();
        }
        return first;
    }
};
