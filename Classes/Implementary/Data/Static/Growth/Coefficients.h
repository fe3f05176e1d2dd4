// What the coefficients of levels and of rewards share. A level or a reward names the least and the greatest
// value of an offset; the row of the player's segment says how far between them the player's value lies.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"

// The properties of a player that decide which coefficients apply.
struct Segment {
    enum Store { kAppStore, kGooglePlay, kAmazon };
    int platform = kGooglePlay;  // also for every other store
    int device = 0;              // 1: a tablet
    int area_group = 0, area_id = 0, attribution = 0, revenue_label = 0;
};

// Says which players a row applies to. An empty list means all.
class SegmentRow : public Object {
public:
    bool Fits(const Segment& player) const;

protected:
    // Returns the value at step `index` of `range` from `first` to `second`; 0 if `range` is 0.
    static int Between(int first, int second, int index, int range);

    OnUnlessSet is_open_;
    IntList platforms_, devices_, area_groups_, area_ids_, attributions_, revenue_labels_;
};

#define SEGMENT_COLUMN(member, key) \
    [[no_unique_address]] Listed<&RowType::member> member##listed_ { key }
// The misspelt keys are those of the files.
#define SEGMENT_COLUMNS()                               \
    SEGMENT_COLUMN(is_open_, "IsOpen");                 \
    SEGMENT_COLUMN(platforms_, "StorePlatfromsType");   \
    SEGMENT_COLUMN(devices_, "DeviceType");             \
    SEGMENT_COLUMN(area_groups_, "AreasGroupType");     \
    SEGMENT_COLUMN(area_ids_, "AreasCodeIds");          \
    SEGMENT_COLUMN(attributions_, "AdjutAttributeIds"); \
    SEGMENT_COLUMN(revenue_labels_, "RevenueLabelIds")
