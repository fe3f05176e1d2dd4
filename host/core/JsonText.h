#pragma once

#include <string>

#include "engine/base/Value.h"

namespace host {

Value ParseJson(const std::string& text);  // an empty value if `text` isn't JSON
std::string ToJson(const Value& value, bool for_people = false);
std::string Spelled(const Value::List& values);  // separated by spaces

}  // namespace host
