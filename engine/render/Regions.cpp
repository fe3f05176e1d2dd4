/*
 * Turns a sheet's list into checked regions, keeping their order and skipping entries that fail.
 */
#include "engine/render/Regions.h"

#include "engine/base/Json.h"

std::vector<Region> ReadRegions(const Json& list, Vec2 picture) {
    if (!list.IsList()) list.Complain("a sheet is a list of regions");
    std::vector<Region> regions;
    for (const Json& entry : list.Items()) {
        // A missing x or y becomes -1, since 0 is a valid place and would hide the gap.
        const Region region{
            entry["name"].Text(),
            {entry["x"].Float(-1), entry["y"].Float(-1), entry["w"].Float(), entry["h"].Float()}};
        // As y counts from the top, Top() is the lower edge here; touching the picture's edge is
        // allowed.
        const Rect& box = region.box;
        if (region.name.empty() || box.x < 0 || box.y < 0 || box.w <= 0 || box.h <= 0 ||
            box.Right() > picture.x || box.Top() > picture.y)
            entry.Complain("region \"%s\" lies outside the picture or lacks a value", region.name.c_str());
        else
            regions.push_back(region);
    }
    return regions;
}
