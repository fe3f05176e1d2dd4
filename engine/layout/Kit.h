// The kit: ready parts and text styles, declared once in layout/kit.json, or in a file of layout/kit/ for one
// feature, and used by every layout.
//
// A part is a record with parameters ("with": {"text": ""}), which stand in it as "$text". Whoever uses it
// gives parameters and other properties side by side; the latter replace the part's own, children are added.
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"

class Kit {
public:
    Kit();

    // The record with all parts and styles filled in, down to the last child. Depends on this object, and on
    // the record's own file.
    Json Expand(const Json& record);

private:
    Json Fill(const Json& value, const Json& parameters);
    Json UsePart(const Json& record);
    Json ExpandRecord(const Json& record);

    const Json& Find(const char* section, std::string_view name) const;

    using KitFiles = std::vector<std::shared_ptr<const JsonFile>>;
    std::shared_ptr<const KitFiles> files_;
    std::deque<std::string> texts_;  // made of parameters
    int depth_ = 0;                  // of records in records
    bool endless_ = false;           // a part holds itself
};
