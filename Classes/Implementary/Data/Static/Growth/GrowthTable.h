// What the growth engine's tables share. Load also reads the online override. A label, a strategy or the like
// may have one row for each area group.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class RecordFields;

// A row with a flag that says whether it's for the player's area group. Samples pass the flag on to their
// labels, labels to strategies, strategies to solutions.
class GroupRow : public Object {
public:
    bool group_flag() const { return group_flag_; }

protected:
    // Reads or writes a list as one field of a stored override.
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

    // Returns the first row that fits, unless a later row that fits has its group_flag set.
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
