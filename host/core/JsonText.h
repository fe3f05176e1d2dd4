#pragma once

#include <string>

#include "engine/base/Value.h"

namespace host {

Value ParseJson(const std::string& text);  // none for what isn't JSON
std::string ToJson(const Value& value, bool for_people = false);
std::string Spelled(const Value::List& values);  // parted by spaces

}  // namespace host
