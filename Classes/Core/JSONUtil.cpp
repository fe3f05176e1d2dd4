/*
 * Reads members with a fallback and adds texts as copies. The getters rest on Find, the adding
 * functions on Copy.
 */
#include "Core/JSONUtil.h"

namespace {

// With the allocator given, RapidJSON copies the characters, so the value doesn't depend on `text`
// living on.
rapidjson::Value Copy(const std::string& text, JSONUtil::Allocator& allocator) {
    return rapidjson::Value(text.data(), static_cast<rapidjson::SizeType>(text.size()), allocator);
}

}  // namespace

const rapidjson::Value* JSONUtil::Find(const rapidjson::Value& object, const std::string& name) {
    // FindMember may be called only on an object, so other kinds count as having no member.
    if (!object.IsObject()) return nullptr;
    const auto member = object.FindMember(name.c_str());
    return member == object.MemberEnd() ? nullptr : &member->value;
}

std::string JSONUtil::GetString(const rapidjson::Value& object, const std::string& name,
                                const std::string& fallback) {
    const rapidjson::Value* member = Find(object, name);
    // Uses the stored length, so a zero character inside the text doesn't cut it short.
    return member && member->IsString() ? std::string(member->GetString(), member->GetStringLength())
                                        : fallback;
}

double JSONUtil::GetDouble(const rapidjson::Value& object, const std::string& name, double fallback) {
    const rapidjson::Value* member = Find(object, name);
    // Whole numbers count too: 3 comes back as 3.0.
    return member && member->IsNumber() ? member->GetDouble() : fallback;
}

void JSONUtil::AddMember(Allocator& allocator, rapidjson::Value& object, const std::string& name,
                         const std::string& text) {
    object.AddMember(Copy(name, allocator), Copy(text, allocator), allocator);
}

void JSONUtil::PushBack(Allocator& allocator, rapidjson::Value& array, const std::string& text) {
    array.PushBack(Copy(text, allocator), allocator);
}
