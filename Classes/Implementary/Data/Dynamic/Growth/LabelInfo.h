// One label as it stands for this player.
#pragma once

#include "engine/base/Object.h"

class GrowthLabel;

class LabelInfo : public Object {
public:
    const GrowthLabel* growth_label() const { return growth_label_; }
    bool ExistAdStrategy() const;

private:
    const GrowthLabel* growth_label_ = nullptr;  // owned by its table; none: the area has no such label
};
