// Gifts for winning keys, a chain in the order of their ids.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// Each row ties a gift's name, icon and reward to the level where it starts and to a number of
// keys. The table finds a single gift by its id, or hands out the rows for a walk along the chain.
class LevelsGift final : public Row<LevelsGift> {
    COLUMN(int, id, "ID");
    COLUMN(EStringId, name_id, "GiftNameID");
    COLUMN(int, icon_id, "GiftIconID");
    COLUMN(int, reward_id, "RewardID");
    COLUMN(int, start_level_id, "StartLevelID");
    COLUMN(int, levels_num, "LevelsNum");  // keys to win
};

class LevelsGiftTbl final : public RowTable<LevelsGift> {
public:
    LevelsGiftTbl() : RowTable({.tag = "LevelsGiftTbl", .online_name = "levels_gift_tbl_online"}) {}
    static LevelsGiftTbl* SharedLevelsGiftTbl();

    // Null if no gift has this id, so check the result when stepping past the end of the chain.
    const LevelsGift* levels_gift(int id) const { return Find(id); }
    const Rows& levels_gift_tbl() const { return rows(); }
    int levels_gift_tbl_size() const { return size(); }
};
