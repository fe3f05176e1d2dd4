// Rows by id, in ascending order of their ids. Where ids follow each other without gaps, as in nearly every
// table, finding one costs a comparison, otherwise a binary search. Adding is cheap in ascending order.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/Object.h"

template <class RowType>
class IdMap {
public:
    using Entry = std::pair<int, Ref<RowType>>;

    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }

    auto find(int id) const {
        const auto at = Place(id);
        return at != end() && at->first == id ? at : end();
    }
    RowType* Find(int id) const {
        const auto at = Place(id);
        return at != end() && at->first == id ? at->second.get() : nullptr;
    }

    // Replaces a row with the same id.
    RowType* Put(int id, Ref<RowType> row) {
        RowType* put = row.get();
        if (entries_.empty() || entries_.back().first < id) {
            entries_.emplace_back(id, std::move(row));
        } else if (const auto at = entries_.begin() + (Place(id) - entries_.cbegin()); at->first == id) {
            at->second = std::move(row);
        } else {
            entries_.emplace(at, id, std::move(row));
        }
        return put;
    }
    void Remove(int id) {
        if (const auto at = find(id); at != end()) entries_.erase(at);
    }
    void Clear() { entries_.clear(); }

private:
    // Finds the first entry whose id isn't below `id`. Its index is at most `id` minus the first id.
    typename std::vector<Entry>::const_iterator Place(int id) const {
        if (entries_.empty() || id <= entries_.front().first) return begin();
        const size_t reach = static_cast<size_t>(static_cast<int64_t>(id) - entries_.front().first);
        if (reach < size() && entries_[reach].first == id) return begin() + static_cast<long>(reach);
        return std::lower_bound(begin(), reach < size() ? begin() + static_cast<long>(reach) : end(), id,
                                [](const Entry& entry, int wanted) { return entry.first < wanted; });
    }

    std::vector<Entry> entries_;
};
