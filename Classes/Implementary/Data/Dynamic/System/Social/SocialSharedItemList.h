// Social-share items.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SocialSharedItemList : public RuntimeList {
public:
    bool IsShowFailShare() const;
    bool IsShowTimeLevelShare() const;
    bool TakeTimeLevelMarks();
};
