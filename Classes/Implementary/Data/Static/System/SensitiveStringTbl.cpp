/*
 * Checks typed text against the words of the loaded language.
 */
#include "Implementary/Data/Static/System/SensitiveStringTbl.h"

#include <algorithm>

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(SensitiveStringTbl)

std::string SensitiveString::LastChineseChar() const {
    // The minimum keeps the subtraction from wrapping below zero: a text under three bytes is
    // returned whole.
    return text().substr(text().size() - std::min<size_t>(text().size(), 3));
}

// With the word "bad", the prefix "ba" and the text "d" match, but "bad" followed by "x" does not.
bool SensitiveStringTbl::IsSensitiveTextWord(const std::string& text, const std::string& prefix) const {
    const std::string typed = prefix + text;
    return std::any_of(rows().begin(), rows().end(),
                       [&](const auto& entry) { return typed.ends_with(entry.second->text()); });
}

std::string SensitiveStringTbl::str(int id) const {
    const SensitiveString* word = Find(id);
    return word ? word->text() : std::string();
}
