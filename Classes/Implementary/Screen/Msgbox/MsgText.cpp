/*
 * Builds a message's words by looking up a text by its number and putting the given values in
 * place of its signs.
 */
#include "Implementary/Screen/Msgbox/MsgText.h"

#include "Shared/Tools/UtilsText.h"

MsgText::MsgText(EStringId id, const SignValue& value)
    : words(GameStringTbl::SharedGameStringTbl()->str(id)) {
    Utils::replace_all_distinct_str(words, "#", value.text);
}

MsgText::MsgText(EStringId id, const SignValue& value1, const SignValue& value2, const std::string& sign1,
                 const std::string& sign2)
    : words(GameStringTbl::SharedGameStringTbl()->str(id)) {
    // The second pass works on the result of the first: "#/^" with 3 and 5 becomes "3/^", then
    // "3/5".
    Utils::replace_all_distinct_str(words, sign1, value1.text);
    Utils::replace_all_distinct_str(words, sign2, value2.text);
}
