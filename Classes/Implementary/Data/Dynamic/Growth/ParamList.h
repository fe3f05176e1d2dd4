// All parameters that events of the growth engine can have.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/ParamInfo.h"

class ParamList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { params_.Clear(); }

    ParamInfo* param(int id) const { return params_.Find(id); }

private:
    IdMap<ParamInfo> params_;
};
