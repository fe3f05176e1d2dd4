// Checks what code takes for granted: cities, records, and a constant that it divides by.
#include <algorithm>
#include <set>

#include "Content.h"
#include "Core/Names/ConstantIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"

namespace {

void CheckCities(Content& content) {
    // Up to eight guests are in view, each only once: four at the counter and four leaving. Two are to spare.
    constexpr int kLeastGuests = 10;
    for (const auto& [id, map] : StaticMapTbl::SharedStaticMapTbl()->static_maps()) {
        if (!map->is_main_map()) continue;  // other maps are menus, whose kitchens bring guests of their own
        if (SceneBuilder::ViewName(map->view_id()) != "GameMapView")
            content.Fault("StaticMapTbl", id, "view %d shows no city", map->view_id());
        const auto& roles = StaticRoleTbl::SharedStaticRoleTbl()->static_roles();
        const auto guests = std::count_if(roles.begin(), roles.end(), [&, city = id](const auto& role) {
            return role.second->shop_item_id() <= 0 &&
                   (role.second->is_open_dress_up() || role.second->map_id() == city);
        });
        if (guests < kLeastGuests && map->last_chapter_id() != 0)
            content.Fault("StaticMapTbl", id, "%td guests come to it from the start, %d are needed", guests,
                          kLeastGuests);
    }
    for (const auto& [id, chapter] : StaticChapterTbl::SharedStaticChapterTbl()->static_chapters())
        if (chapter->is_dropped())
            content.Fault(
                "StaticChapterTbl", id,
                "\"ChapterID\" is %d: the game leaves out whatever belongs to kitchens 5 to 7 of a city",
                chapter->number());
    for (const auto& [id, chapter] : StaticChapterTbl::SharedStaticChapterTbl()->static_chapters())
        if (chapter->is_open() && !chapter->is_minigame_chapter() &&
            SceneBuilder::ViewName(chapter->view_id()) !=
                (chapter->is_mini_chapter() ? "MinCookingGame" : "GameContent"))
            content.Fault("StaticChapterTbl", id, "view %d shows no kitchen", chapter->view_id());

    const StaticMap* map = StaticMapTbl::SharedStaticMapTbl()->static_map(1);
    const StaticChapter* chapter = StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(1);
    if (!map || !map->is_open() || map->open_limit() > 0 || !map->exsit_chapter_id(1))
        content.Fault("StaticMapTbl", 1, "players start in city 1, so it is open and has chapter 1");
    if (!chapter || !chapter->is_open() || chapter->open_limit() > 0 || chapter->open_levels_limit(0) > 0)
        content.Fault("StaticChapterTbl", 1, "players start in chapter 1, so it is open");
}

// A missing switch of a record counts as on, and a missing type as a flag. Records that share a name or a
// cloud key overwrite each other. A guarded one needs a second cloud key, for its encoded value.
void CheckRecords(Content& content) {
    constexpr int kGuardInfo = 151;  // the guard's own record has a single cloud key
    std::set<std::string> names, keys{"", "null"};
    for (const auto& [id, row] : content.Table("RecordTbl")) {
        for (const char* column : {"Type", "AllowUpload", "FixedLocal", "Confuse", "UseDefaultConfuse"})
            if (!(*row)[column]) content.Fault("RecordTbl", id, "lacks \"%s\"", column);
        if (const std::string name = (*row)["Name"].Text(); !names.insert(name).second)
            content.Fault("RecordTbl", id, "has the name \"%s\" of another record, and overwrites it",
                          name.c_str());
        if (const std::string key = (*row)["OstrelKey"].Text(); !key.empty() && !keys.insert(key).second)
            content.Fault("RecordTbl", id, "has the cloud key \"%s\" of another record, and overwrites it",
                          key.c_str());
        if ((*row)["Confuse"].Int() == 0 && id != kGuardInfo &&
            !keys.insert((*row)["ConfuseOstrelKey"].Text()).second)
            content.Fault("RecordTbl", id, "is guarded without a \"ConfuseOstrelKey\" of its own");
    }
}

}  // namespace

void CheckStart(Content& content) {
    CheckCities(content);
    CheckRecords(content);
    constexpr int kWalkingSpeed = 3;  // the game divides by its value
    if (ConstantTbl::SharedConstantTbl()->constant_value_float(kWalkingSpeed) <= 0)
        content.Fault("ConstantTbl", kWalkingSpeed, "constant %d, the guests' speed, is missing",
                      kWalkingSpeed);
}
