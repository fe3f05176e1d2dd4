// The one way from a text to a JSON document. Texts come from files, servers and players, so one that is
// nested deeper than any of ours is refused: reading or copying it would exhaust the stack.
#pragma once

#include <rapidjson/document.h>

#include <string>
#include <string_view>

// False: the text is broken or nested too deeply, and the document is null. The result holds the error and
// its place.
rapidjson::ParseResult ParseJsonText(rapidjson::Document& document, std::string_view text);
// Ignores what follows the first value.
rapidjson::ParseResult ParseJsonStart(rapidjson::Document& document, std::string_view text);
// The document points into the text.
rapidjson::ParseResult ParseJsonInPlace(rapidjson::Document& document, std::string& text);
