// Single members of JSON objects. A getter answers its default when there is no such member, or one of
// another kind.
#pragma once

#include <rapidjson/document.h>

#include <string>

class JSONUtil {
public:
    using Allocator = rapidjson::Document::AllocatorType;

    static const rapidjson::Value* Find(const rapidjson::Value& object, const std::string& name);
    static std::string GetString(const rapidjson::Value& object, const std::string& name,
                                 const std::string& fallback);
    static double GetDouble(const rapidjson::Value& object, const std::string& name, double fallback);
    static float GetFloat(const rapidjson::Value& object, const std::string& name, float fallback) {
        return static_cast<float>(GetDouble(object, name, fallback));
    }

    // Copies both texts. A member with the same name stays as well.
    static void AddMember(Allocator& allocator, rapidjson::Value& object, const std::string& name,
                          const std::string& text);
    static void PushBack(Allocator& allocator, rapidjson::Value& array, const std::string& text);
};
