// Converts JSON texts and documents to value maps and lists, and back. Nothing is logged: a file or text that
// is missing, broken or of the wrong kind gives null, false or an empty map or list.
//
// Nulls are left out; a name given twice keeps its last value. Whole numbers are written exactly, fractions
// as far as a float holds them.
#pragma once

#include <rapidjson/document.h>

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Value.h"

using ValueMap = Value::Map;
using ValueVector = Value::List;

class ZRJSONUtils {
public:
    using Document = std::unique_ptr<rapidjson::Document>;

    static Document CreateDocumentForObject(const std::string& path);
    static Document CreateDocumentForArray(const std::string& path);
    static Document CreateDocumentForObjectWithString(const std::string& text);
    static Document CreateDocumentForArrayWithString(const std::string& text);
    static bool ParseDocumentForObjectWithString(rapidjson::Document& document, const std::string& text);
    static bool ParseDocumentForArrayWithString(rapidjson::Document& document, const std::string& text);

    static ValueMap RapidValueToValueMap(const rapidjson::Value& object);
    static ValueVector RapidValueToValueVector(const rapidjson::Value& array);
    static ValueMap RapidDocumentToValueMap(const rapidjson::Document& document);
    static ValueVector RapidDocumentToValueVector(const rapidjson::Document& document);
    static Document ValueMapToRapidDocument(const ValueMap& map);
    static Document ValueVectorToRapidDocument(const ValueVector& values);

    static std::string ValueMapToJSONString(const ValueMap& map);
    static std::string ValueVectorToJSONString(const ValueVector& values);
    static ValueMap JSONStringToValueMap(const std::string& text);
    static ValueVector JSONStringToValueVector(const std::string& text);

    // Return a member of an object, or `fallback` if it is missing or of another kind. GetBool: any member
    // but true is false.
    static std::string GetString(const rapidjson::Value& object, const std::string& name,
                                 const std::string& fallback);
    static bool GetBool(const rapidjson::Value& object, const std::string& name, bool fallback);
    static int GetInt(const rapidjson::Value& object, const std::string& name, int fallback);
    // Appends the numbers of a member such as "{3,4,5}".
    static void ParseIntegersWithString(const rapidjson::Value& object, const std::string& name,
                                        std::vector<int>& out);
};
