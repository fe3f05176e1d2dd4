/*
 * Finds the static rows that belong to a prop standing in a level: its handler or dressing-up row,
 * and the economy id of its shop item.
 */
#include "Implementary/Data/Dynamic/Core/Items/PropInfo.h"

#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/StaticPropTbl.h"

namespace {

constexpr int kMovedByHand = 1, kForDressingUp = 2;

const StaticPropTbl& Table() { return *StaticPropTbl::SharedStaticPropTbl(); }

}  // namespace

const StaticHandlerProp* PropInfo::static_handler_prop() const {
    // `sub_id` counts only together with `sub_type`, which tells the table it belongs to.
    return row_->sub_type() == kMovedByHand ? Table().static_handler_prop(row_->sub_id()) : nullptr;
}

const StaticCellProp* PropInfo::static_dressup_prop() const {
    return row_->sub_type() == kForDressingUp ? Table().static_dressup_prop(row_->sub_id()) : nullptr;
}

EGameEconomyId PropInfo::GetPropEconomyId() const {
    const StaticShopItem* item = StaticShopTbl::SharedStaticShopTbl()->static_shop_item(row_->shop_item_id());
    // 0 stands for no price.
    return item ? item->economy_id() : 0;
}
