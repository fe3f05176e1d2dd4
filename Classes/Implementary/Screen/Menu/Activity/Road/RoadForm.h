// How the two forms of the season pass differ.
#pragma once

#include "Core/Ids.h"
#include "Core/Names/RewardSources.h"

class ActivityInfo;

struct RoadForm {
    int tracks;
    int tutor;
    GrowthParamIndexPackage sources;
    bool has_boxes;      // boxes follow the last grade: the road then ends only with its time
    bool sells_by_page;  // the pass is sold on a page of its own; grades and badges are for sale too
    EStringId greeting;

    static const RoadForm& Of(const ActivityInfo& event);
};
