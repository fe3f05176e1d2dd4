// The 18 labels by which the growth engine tells players apart: 1 to 4 by activity, 5 to 13 by revenue, 14 to
// 16 by referrals, 17 and 18 by campaign.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class LabelInfo;

class LabelList : public RuntimeList {
public:
    LabelList();
    ~LabelList() override;
    void Initialize() override;
    void Clear() override;
    void ClearOnlineInfo();  // deletes the stored override; the labels keep it until the next start

    // Null for a label without a row.
    LabelInfo* label(int label_id) const;
    LabelInfo* label_for_clsid(int id) const;

    // How a move into a label is reported: the feature, its parameter, and the parameter's value.
    struct Move {
        int feature = 0, param = 0, value = -1;
    };
    static Move MoveInto(int label_id);

    int attribution_label_id_ = 0;  // the campaign that brought the player; 0: none

private:
    IdMap<LabelInfo> labels_;
};
