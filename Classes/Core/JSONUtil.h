// Single members of JSON objects. A getter returns `fallback` if the member is missing or of another kind.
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

    // Copies both texts. An older member with the same name isn't replaced: the object then has both.
    static void AddMember(Allocator& allocator, rapidjson::Value& object, const std::string& name,
                          const std::string& text);
    static void PushBack(Allocator& allocator, rapidjson::Value& array, const std::string& text);
};
