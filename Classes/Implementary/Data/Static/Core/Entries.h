// Looks up entries in the lists of table rows.
#pragma once

#include <type_traits>
#include <vector>

#include "engine/base/Log.h"

// Returns the entry at `index`, or its type's default if the list has none there.
template <class List>
const auto& EntryOr0(const List& list, int index) {
    static const std::remove_cvref_t<decltype(list[0])> none{};
    return index >= 0 && index < static_cast<int>(list.size()) ? list[index] : none;
}

// Like EntryOr0, for positions that are always inside the list: if one isn't, a log line names the accessor.
template <class List>
const auto& EntryAt(const List& list, int index, const char* accessor) {
    if (index < 0 || index >= static_cast<int>(list.size()))
        LogFault("%s: asked for entry %d of %zu", accessor, index, list.size());
    return EntryOr0(list, index);
}

// The first id that isn't 0, or 0 if all are.
inline int FirstSet(const std::vector<int>& ids) {
    for (int id : ids)
        if (id != 0) return id;
    return 0;
}

// The level that the shop item `id` grants, counted from 0; -1: none.
inline int LevelOfItem(const std::vector<int>& shop_item_ids, int id, int levels) {
    for (int index = 0; index < levels; ++index)
        if (EntryOr0(shop_item_ids, index) == id) return index;
    return -1;
}
