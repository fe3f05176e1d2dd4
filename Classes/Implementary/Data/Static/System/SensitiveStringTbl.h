// Words that players must not send to each other.
#pragma once

#include "Implementary/Data/Static/Core/LangueTable.h"
#include "Implementary/Data/Static/Core/Row.h"

class SensitiveString final : public Row<SensitiveString> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, text, "Text");

public:
    std::string LastChineseChar() const;  // three bytes in UTF-8
};

class SensitiveStringTbl final : public LangueTable<SensitiveString> {
public:
    SensitiveStringTbl() : LangueTable({.tag = "SensitiveStringTbl"}, &Langue::sensitive) {}
    static SensitiveStringTbl* SharedSensitiveStringTbl();

    void ChangeSensitiveWithLangue(int language) { Change(language); }  // `language` is the platform's number

    // Whether `prefix` + `text` ends with one of the words. Asked for each piece of text that is typed, so a
    // word is caught when its last piece comes.
    bool IsSensitiveTextWord(const std::string& text, const std::string& prefix) const;

    const SensitiveString* sensitive_string(int id) const { return Find(id); }
    std::string str(int id) const;
    const Rows& game_strings() const { return rows(); }
};
