// Functions that return an entry of a value map, converted, or `fallback` if it is missing.
#pragma once

#include <string>

#include "engine/base/Value.h"

class ValueMapUtils {
public:
    static bool GetBoolValue(const Value::Map& map, const std::string& name, bool fallback) {
        return Get(map, name, fallback, &Value::AsBool);
    }
    static int GetIntValue(const Value::Map& map, const std::string& name, int fallback) {
        return Get(map, name, fallback, &Value::AsInt);
    }
    static float GetFloatValue(const Value::Map& map, const std::string& name, float fallback) {
        return Get(map, name, fallback, &Value::AsFloat);
    }
    static double GetDoubleValue(const Value::Map& map, const std::string& name, double fallback) {
        return Get(map, name, fallback, &Value::AsDouble);
    }
    static std::string GetStringValue(const Value::Map& map, const std::string& name,
                                      const std::string& fallback) {
        return Get(map, name, fallback, &Value::AsText);
    }

private:
    template <class T>
    static T Get(const Value::Map& map, const std::string& name, const T& fallback, T (Value::*as)() const) {
        const auto found = map.find(name);
        return found == map.end() ? fallback : (found->second.*as)();
    }
};
