// One parameter of the events that are reported to the growth engine.
#pragma once

#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"

class ParamInfo : public Object {
public:
    explicit ParamInfo(const GrowthParam* param) : param_(param) {}
    const GrowthParam* growth_param() const { return param_.get(); }

private:
    Ref<const GrowthParam> param_;
};
