#include "Implementary/Data/Static/System/MysticShopTbl.h"

#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(MysticShopTbl)

MysticShopTbl::MysticShopTbl()
    : RowTable({.tag = "MysticShopTbl", .online_id = OnlineId::kMysticShopTable, .overrides_for_all = true}) {
}
