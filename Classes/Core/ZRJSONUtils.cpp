#include "Core/ZRJSONUtils.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <cmath>

#include "Core/JSONUtil.h"
#include "Core/ParseJson.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Files.h"

namespace {

using Allocator = rapidjson::Document::AllocatorType;
using JsonValue = rapidjson::Value;

bool Parse(rapidjson::Document& document, const std::string& text, rapidjson::Type root) {
    return ParseJsonText(document, text) && document.GetType() == root;
}

ZRJSONUtils::Document Create(const std::string& text, rapidjson::Type root) {
    auto document = std::make_unique<rapidjson::Document>();
    return Parse(*document, text, root) ? std::move(document) : nullptr;
}

Value FromJson(const JsonValue& json) {
    switch (json.GetType()) {
        case rapidjson::kFalseType:
            return false;
        case rapidjson::kTrueType:
            return true;
        case rapidjson::kNumberType:
            return json.GetDouble();
        case rapidjson::kStringType:
            return json.GetString();  // up to its first NUL
        case rapidjson::kObjectType:
            return ZRJSONUtils::RapidValueToValueMap(json);
        case rapidjson::kArrayType:
            return ZRJSONUtils::RapidValueToValueVector(json);
        default:
            return {};
    }
}

JsonValue ToJson(const Value& value, const char* int_key_format, Allocator& allocator);

JsonValue TextJson(const std::string& text, Allocator& allocator) {
    return JsonValue(text.data(), static_cast<rapidjson::SizeType>(text.size()), allocator);
}

JsonValue Number(double number) {
    constexpr double kExact = 9007199254740992;  // beyond this a double skips whole numbers
    if (std::trunc(number) != number) return JsonValue(static_cast<double>(static_cast<float>(number)));
    if (std::abs(number) <= kExact) return JsonValue(static_cast<int64_t>(number));
    return JsonValue(number);
}

void Add(JsonValue& object, const std::string& name, const Value& value, Allocator& allocator) {
    // On purpose: in stored texts the number keys of a map inside an object end in ", ".
    JsonValue json = ToJson(value, "%d, ", allocator);
    if (!json.IsNull()) object.AddMember(TextJson(name, allocator), json, allocator);
}

JsonValue ObjectOf(const ValueMap& map, Allocator& allocator) {
    JsonValue object(rapidjson::kObjectType);
    for (const auto& [name, value] : map) Add(object, name, value, allocator);
    return object;
}

JsonValue ObjectOf(const Value::IntMap& map, const char* key_format, Allocator& allocator) {
    JsonValue object(rapidjson::kObjectType);
    for (const auto& [key, value] : map) {
        char name[24];
        std::snprintf(name, sizeof name, key_format, key);
        Add(object, name, value, allocator);
    }
    return object;
}

JsonValue ArrayOf(const ValueVector& values, Allocator& allocator) {
    JsonValue array(rapidjson::kArrayType);
    for (const Value& value : values)
        if (JsonValue json = ToJson(value, "%d", allocator); !json.IsNull()) array.PushBack(json, allocator);
    return array;
}

// Returns null for a value of kind None, or a number that is infinite or NaN: the callers leave it out.
JsonValue ToJson(const Value& value, const char* int_key_format, Allocator& allocator) {
    switch (value.GetKind()) {
        case Value::Kind::None:
            return {};
        case Value::Kind::Byte:
        case Value::Kind::Unsigned:
            return JsonValue(value.AsUnsigned());
        case Value::Kind::Int:
            return JsonValue(value.AsInt());
        case Value::Kind::Long:
            return JsonValue(value.AsLong());
        case Value::Kind::Float:
        case Value::Kind::Double:
            // JSON has no infinite numbers.
            return std::isfinite(value.AsDouble()) ? Number(value.AsDouble()) : JsonValue();
        case Value::Kind::Bool:
            return JsonValue(value.AsBool());
        case Value::Kind::Text:
            return TextJson(value.AsText(), allocator);
        case Value::Kind::List:
            return ArrayOf(value.AsList(), allocator);
        case Value::Kind::Map:
            return ObjectOf(value.AsMap(), allocator);
        case Value::Kind::IntMap:
            return ObjectOf(value.AsIntMap(), int_key_format, allocator);
    }
    return {};
}

std::string Write(const JsonValue& json) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    json.Accept(writer);
    return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace

ZRJSONUtils::Document ZRJSONUtils::CreateDocumentForObject(const std::string& path) {
    return CreateDocumentForObjectWithString(Files::Get().Read(path));
}

ZRJSONUtils::Document ZRJSONUtils::CreateDocumentForArray(const std::string& path) {
    return CreateDocumentForArrayWithString(Files::Get().Read(path));
}

ZRJSONUtils::Document ZRJSONUtils::CreateDocumentForObjectWithString(const std::string& text) {
    return Create(text, rapidjson::kObjectType);
}

ZRJSONUtils::Document ZRJSONUtils::CreateDocumentForArrayWithString(const std::string& text) {
    return Create(text, rapidjson::kArrayType);
}

bool ZRJSONUtils::ParseDocumentForObjectWithString(rapidjson::Document& document, const std::string& text) {
    return Parse(document, text, rapidjson::kObjectType);
}

bool ZRJSONUtils::ParseDocumentForArrayWithString(rapidjson::Document& document, const std::string& text) {
    return Parse(document, text, rapidjson::kArrayType);
}

ValueMap ZRJSONUtils::RapidValueToValueMap(const JsonValue& object) {
    ValueMap map;
    if (!object.IsObject()) return map;
    for (const auto& member : object.GetObject())
        if (Value value = FromJson(member.value); !value.IsNone())
            map.insert_or_assign(member.name.GetString(), std::move(value));
    return map;
}

ValueVector ZRJSONUtils::RapidValueToValueVector(const JsonValue& array) {
    ValueVector values;
    if (!array.IsArray()) return values;
    for (const JsonValue& element : array.GetArray())
        if (Value value = FromJson(element); !value.IsNone()) values.push_back(std::move(value));
    return values;
}

ValueMap ZRJSONUtils::RapidDocumentToValueMap(const rapidjson::Document& document) {
    return RapidValueToValueMap(document);
}

ValueVector ZRJSONUtils::RapidDocumentToValueVector(const rapidjson::Document& document) {
    return RapidValueToValueVector(document);
}

ZRJSONUtils::Document ZRJSONUtils::ValueMapToRapidDocument(const ValueMap& map) {
    auto document = std::make_unique<rapidjson::Document>();
    static_cast<JsonValue&>(*document) = ObjectOf(map, document->GetAllocator());
    return document;
}

ZRJSONUtils::Document ZRJSONUtils::ValueVectorToRapidDocument(const ValueVector& values) {
    auto document = std::make_unique<rapidjson::Document>();
    static_cast<JsonValue&>(*document) = ArrayOf(values, document->GetAllocator());
    return document;
}

std::string ZRJSONUtils::ValueMapToJSONString(const ValueMap& map) {
    return Write(*ValueMapToRapidDocument(map));
}

std::string ZRJSONUtils::ValueVectorToJSONString(const ValueVector& values) {
    return Write(*ValueVectorToRapidDocument(values));
}

ValueMap ZRJSONUtils::JSONStringToValueMap(const std::string& text) {
    const Document document = CreateDocumentForObjectWithString(text);
    return document ? RapidValueToValueMap(*document) : ValueMap();
}

ValueVector ZRJSONUtils::JSONStringToValueVector(const std::string& text) {
    const Document document = CreateDocumentForArrayWithString(text);
    return document ? RapidValueToValueVector(*document) : ValueVector();
}

std::string ZRJSONUtils::GetString(const JsonValue& object, const std::string& name,
                                   const std::string& fallback) {
    return JSONUtil::GetString(object, name, fallback);
}

bool ZRJSONUtils::GetBool(const JsonValue& object, const std::string& name, bool fallback) {
    const JsonValue* member = JSONUtil::Find(object, name);
    return member ? member->IsTrue() : fallback;
}

int ZRJSONUtils::GetInt(const JsonValue& object, const std::string& name, int fallback) {
    const JsonValue* member = JSONUtil::Find(object, name);
    return member && member->IsInt() ? member->GetInt() : fallback;
}

void ZRJSONUtils::ParseIntegersWithString(const JsonValue& object, const std::string& name,
                                          std::vector<int>& out) {
    Utils::SplitStringToInt(GetString(object, name, {}), out);
}
