// How the cells of a table become values. Lists are texts: "{1,2}", lists of lists "[{1,2}.{3}]".
#pragma once

#include <rapidjson/fwd.h>

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct Rect;
struct Vec2;

using IntList = std::vector<int>;
using FloatList = std::vector<float>;
using TextList = std::vector<std::string>;
using IntLists = std::vector<IntList>;

// A switch that is on when its cell is 0 or missing. True and false are refused: they'd mean the opposite.
struct OnUnlessSet {
    bool on = true;
    operator bool() const { return on; }
};

// Returns false if the cell is of another kind; `value` is then its type's default.
bool ReadCell(const rapidjson::Value& cell, int& value);
bool ReadCell(const rapidjson::Value& cell, int64_t& value);
bool ReadCell(const rapidjson::Value& cell, float& value);
bool ReadCell(const rapidjson::Value& cell, double& value);
bool ReadCell(const rapidjson::Value& cell, bool& value);  // numbers other than 0 count as true
bool ReadCell(const rapidjson::Value& cell, OnUnlessSet& value);
bool ReadCell(const rapidjson::Value& cell, std::string& value);
bool ReadCell(const rapidjson::Value& cell,
              std::optional<std::string>& value);  // nullopt: the row lacks the key
bool ReadCell(const rapidjson::Value& cell, IntList& value);
bool ReadCell(const rapidjson::Value& cell, FloatList& value);
bool ReadCell(const rapidjson::Value& cell, TextList& value);
bool ReadCell(const rapidjson::Value& cell, IntLists& value);
bool ReadCell(const rapidjson::Value& cell, Vec2& value);  // "{x,y}"
bool ReadCell(const rapidjson::Value& cell, Rect& value);  // "{x,y,width,height}"
