// Corrections that the live team makes to this account. Each applies once; a mail then tells the player.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ResOperate;

class ResOperateList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override { processed_id_ = read_id_ = -1; }

    void Process();  // on purpose takes only gems; coins and props are just reported
    std::vector<const ResOperate*> GetAllUnreadedItems() const;
    void MarkAllReaded();

private:
    void Save() const;

    int processed_id_ = -1, read_id_ = -1;  // the last row applied, and the last row mailed
};
