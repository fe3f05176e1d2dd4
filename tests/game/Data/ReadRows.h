// Fills any table with rows of a test's own.
#pragma once

#include <gtest/gtest.h>
#include <rapidjson/document.h>

#include <string>

#include "Implementary/Data/Static/Core/TableLoader.h"

inline void ReadRows(TableLoader& table, const std::string& text, bool is_modify = false) {
    rapidjson::Document json;
    json.Parse(text.c_str());
    ASSERT_FALSE(json.HasParseError()) << text;
    table.LoadTblFunc(json, is_modify);
}
