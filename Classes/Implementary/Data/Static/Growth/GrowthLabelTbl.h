// Labels by which the growth engine treats players differently.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthLabel final : public Row<GrowthLabel> {
    COLUMN(int, id, "ID");
    COLUMN(int, label_id, "LabelID");    // 1 to 18
    COLUMN(int, sample_id, "SampleID");  // 1 activation, 2 revenue, 3 referral, 4 campaign
    COLUMN(std::string, name, "Name");
};
