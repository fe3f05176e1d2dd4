/*
 * Matches rows with a player's segment, where every property must be admitted, and interpolates
 * between two values.
 */
#include "Implementary/Data/Static/Growth/Coefficients.h"

#include <algorithm>

bool SegmentRow::Fits(const Segment& player) const {
    const auto admits = [](const IntList& list, int value) {
        return list.empty() || std::ranges::find(list, value) != list.end();
    };
    return is_open_ && admits(platforms_, player.platform) && admits(devices_, player.device) &&
           admits(area_groups_, player.area_group) && admits(area_ids_, player.area_id) &&
           admits(attributions_, player.attribution) && admits(revenue_labels_, player.revenue_label);
}

// From 10 to 20 with range 4, index 3 gives 10 + 7.5, cut to 17. An index outside the range yields
// the nearer end; a negative range gives 0, too.
int SegmentRow::Between(int first, int second, int index, int range) {
    if (range <= 0) return 0;
    const float step = static_cast<float>(second - first) / static_cast<float>(range);
    return first + static_cast<int>(step * static_cast<float>(std::clamp(index, 0, range)));
}
