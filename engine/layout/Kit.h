// The kit: ready parts and text styles, declared once in layout/kit.json, or in a file of layout/kit/ for one
// feature, and used by every layout.
//
// A part is a record with parameters ("with": {"text": ""}), which stand in it as "$text". A record that uses
// the part gives parameters and other properties side by side. Its properties replace the part's own, its
// children are added.
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"

class Kit {
public:
    Kit();

    // The record with all parts and styles filled in, down to the last child. Valid as long as this object
    // and the record's file live.
    Json Expand(const Json& record);

private:
    Json Fill(const Json& value, const Json& parameters);
    Json UsePart(const Json& record);
    Json ExpandRecord(const Json& record);

    const Json& Find(const char* section, std::string_view name) const;

    using KitFiles = std::vector<std::shared_ptr<const JsonFile>>;
    std::shared_ptr<const KitFiles> files_;
    std::deque<std::string> texts_;  // texts with parameters filled in, which expanded records point to
    int depth_ = 0;                  // how many records Expand() is inside of
    bool endless_ = false;           // a part that holds itself was found
};
