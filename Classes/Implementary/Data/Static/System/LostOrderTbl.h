// Purchases that got lost and are delivered again. The rows come from the remote configuration alone.
#pragma once

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class LostOrder final : public Row<LostOrder> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, email, "Email");
    COLUMN(IntList, purchase_ids, "PurchaseIds");
};

class LostOrderTbl final : public RowTable<LostOrder> {
public:
    LostOrderTbl()
        : RowTable({.tag = "LostOrderTbl", .online_id = OnlineId::kLostOrder, .online_adds_rows = true}) {}
    static LostOrderTbl* SharedLostOrderTbl();

    const LostOrder* lost_order(int id) const { return Find(id); }
    const Rows& lost_orders() const { return rows(); }
    int lost_orders_size() const { return size(); }
    // Appends the rows with exactly this address; false: there are none.
    bool GetLostOrdersForEmail(const std::string& email, std::vector<const LostOrder*>& out) const {
        return FindAll(&LostOrder::email, email, out);
    }
};
