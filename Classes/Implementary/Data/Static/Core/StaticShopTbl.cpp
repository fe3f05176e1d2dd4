/*
 * Follows the ids in a shop item to what they refer to: a base food, a machine, a name or an icon.
 * The tables are searched anew on each call, and nothing is cached in the item.
 */
#include "Implementary/Data/Static/Core/StaticShopTbl.h"

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticShopTbl)

StaticBaseFood* StaticShopItem::static_basefood_modify() const {
    // object_id_ is a base food's id only for this object type, so the type is tested before the
    // lookup.
    return is_basefood() ? StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood_modify(object_id_)
                         : nullptr;
}

StaticMachine* StaticShopItem::static_machine_modify() const {
    return is_machine() ? StaticMachineTbl::SharedStaticMachineTbl()->static_machine_modify(object_id_)
                        : nullptr;
}

std::string StaticShopItem::name_str() const {
    return GameStringTbl::SharedGameStringTbl()->str(name_id_, false);
}

const StaticRes* StaticShopItem::icon_static_res() const { return FindRes(icon_id_); }
