// Rewards for single players. The rows come from the remote configuration alone.
#pragma once

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class RedeemGift final : public Row<RedeemGift> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, email, "Email");
    COLUMN(IntList, reward_ids, "RewardIds");
};

class RedeemGiftTbl final : public RowTable<RedeemGift> {
public:
    RedeemGiftTbl()
        : RowTable({.tag = "RedeemGiftTbl", .online_id = OnlineId::kRedeemGift, .online_adds_rows = true}) {}
    static RedeemGiftTbl* SharedRedeemGiftTbl();

    const RedeemGift* redeem_gift(int id) const { return Find(id); }
    const Rows& redeem_gifts() const { return rows(); }
    int redeem_gifts_size() const { return size(); }
    // Appends the rows with exactly this address; false: there are none.
    bool GetRedeemGiftsForEmail(const std::string& email, std::vector<const RedeemGift*>& out) const {
        return FindAll(&RedeemGift::email, email, out);
    }
};
