// Codes with rewards, of the Windows 10 build.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// Each row joins a code to a reward, with a date, a duration and a user id beside it. Reward and
// user id are plain strings here, so a reader of the row has to interpret them.
class StaticRedeem final : public Row<StaticRedeem> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(std::string, date, "Date");
    COLUMN(int, duration, "Duration");
    COLUMN(std::string, code, "CDKey");
    COLUMN(std::string, reward, "Reward");
    COLUMN(std::string, user_id, "Userid");
};

class StaticRedeemTbl final : public RowTable<StaticRedeem> {
public:
    StaticRedeemTbl() : RowTable({.tag = "StaticRedeemTbl"}) {}
    static StaticRedeemTbl* SharedStaticRedeemTbl();

    // Takes the row's id, not the code; to find a code, walk static_redeem_tbl().
    const StaticRedeem* static_redeem(int id) const { return Find(id); }
    const Rows& static_redeem_tbl() const { return rows(); }
};
