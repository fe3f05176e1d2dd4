// The one way from a text to a JSON document. Texts come from files, servers and players, so one that is
// nested deeper than any of ours is refused: reading or copying it would exhaust the stack.
#pragma once

#include <rapidjson/document.h>

#include <string>
#include <string_view>

// False: the document is null, or tells its error.
bool ParseJsonText(rapidjson::Document& document, std::string_view text);
bool ParseJsonStart(rapidjson::Document& document,
                    std::string_view text);                               // whatever follows the first value
bool ParseJsonInPlace(rapidjson::Document& document, std::string& text);  // the document points into the text
