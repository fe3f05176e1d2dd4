// The record of clothes and of heads: a header row "{-1}", then one for each entry. Row k belongs to the id
// k.
#pragma once

#include <string>

#include "Implementary/Data/Static/Core/IdMap.h"
#include "Shared/Tools/RecordFields.h"

template <class Info>
void ReadNumberedRows(const std::string& text, const IdMap<Info>& entries) {
    int id = 0;
    const auto read = [&](RecordFields& fields) {
        if (Info* entry = entries.Find(id++)) entry->Fields(fields);
    };
    RecordFields::ReadRows(text, read, kRowsBySemicolon);
}

template <class Info>
std::string WriteNumberedRows(const IdMap<Info>& entries) {
    std::string text = "[{-1}";
    for (const auto& entry : entries)
        text += ";" + RecordFields::Write([&](RecordFields& fields) { entry.second->Fields(fields); });
    return text + "]";
}
