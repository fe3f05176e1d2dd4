// How the two forms of the season pass differ.
#pragma once

#include "Core/Ids.h"
#include "Core/Names/RewardSources.h"

class ActivityInfo;

struct RoadForm {
    int tracks;
    int tutor;
    GrowthParamIndexPackage sources;
    bool has_boxes;      // past its last grade; it ends with its time
    bool sells_by_page;  // a page tells of the pass first; grades and badges are for sale too
    EStringId greeting;

    static const RoadForm& Of(const ActivityInfo& event);
};
