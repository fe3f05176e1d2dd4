// One of the four groups of labels, with the label that the player has in it.
#pragma once

#include "engine/base/Object.h"

class LabelInfo;

class SampleInfo : public Object {
public:
    LabelInfo* GetCurLabel() const { return cur_label_; }
    int GetCurLabelFeatureParmIndex() const;  // for reports; -1: no label

private:
    LabelInfo* cur_label_ = nullptr;  // owned by LabelList
};
