// What a message says: words, or a text by its number with values in place of "#" and "^".
#pragma once

#include <string>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"

struct MsgText {
    MsgText(std::string words) : words(std::move(words)) {}
    MsgText(const char* words) : words(words) {}
    MsgText(EStringId id, const SignValue& value = "");  // `value` replaces "#"; "" removes it
    MsgText(EStringId id, const SignValue& value1, const SignValue& value2, const std::string& sign1 = "#",
            const std::string& sign2 = "^");

    std::string words;
};
