// The one way from a text to a JSON document. Texts come from files, servers and players, so a text that is
// nested too deeply is refused: reading or copying it could exhaust the stack.
#pragma once

#include <rapidjson/document.h>

#include <string>
#include <string_view>

// The result is false if the text is broken or nested too deeply, and tells the error and its place; the
// document is null then.
rapidjson::ParseResult ParseJsonText(rapidjson::Document& document, std::string_view text);
// Ignores what follows the first value.
rapidjson::ParseResult ParseJsonStart(rapidjson::Document& document, std::string_view text);
// The document points into the text.
rapidjson::ParseResult ParseJsonInPlace(rapidjson::Document& document, std::string& text);
