// Checks the texts that layouts name by number.
#include <filesystem>

#include "Content.h"
#include "engine/base/Files.h"
#include "engine/layout/Kit.h"

namespace {

// Looks up the text numbers in the layouts that lie in the folder of layout/kit.json and below.
// CheckLayouts expands each file with a new Kit, and CheckSaid then goes down the result through
// "children". A "text" that isn't a number is passed over, as it refers to no row.
void CheckSaid(Content& content, const Json& record) {
    for (const Json& value : record.Items())
        if (value.Key() == "say" || (value.Key() == "text" && value.IsNumber()))
            if (!content.Has("GameStringTbl", value.Int()))
                content.Fault(value, "says %d, which GameStringTbl lacks", value.Int());
    for (const Json& child : record["children"].Items()) CheckSaid(content, child);
}

}  // namespace

void CheckLayouts(Content& content) {
    const std::string kit = Files::Get().FullPath("layout/kit.json");
    // Without the kit the folder isn't known, so nothing is checked and no fault is given.
    if (kit.empty()) return;
    const std::filesystem::path folder = std::filesystem::path(kit).parent_path();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string path = entry.path().lexically_relative(folder.parent_path());
        if (entry.path().extension() != ".json" || path.starts_with("layout/kit")) continue;
        Kit parts;
        if (const auto file = JsonFile::Read(path)) CheckSaid(content, parts.Expand(file->Root()));
    }
}
