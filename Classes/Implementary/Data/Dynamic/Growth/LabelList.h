// Growth labels.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LabelList : public RuntimeList {
public:
    void ClearOnlineInfo();

    int attribution_label_id_ = 0;  // from where the player was won; 0: none
};
