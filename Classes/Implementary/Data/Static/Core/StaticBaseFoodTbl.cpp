/*
 * Answers what a food costs, shows and needs at each of its levels, and whether it is the one to
 * use at a given game level. Rows arrive through RowTable, and OnRowRead may lift their level
 * condition. The accessors by index go through helpers that get a label of the caller.
 * CheckCondition goes back from a row to the shared table, so that table must be loaded first.
 */
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"

#include <numeric>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticBaseFoodTbl)

void StaticBaseFoodTbl::OnRowRead(StaticBaseFood& food) {
    // Runs after the file's row and again after an override, so a condition that an override
    // brings is lifted too.
    if (UserInfo::SharedUserInfo()->IsAllMapsOpenTest()) food.Unlock();
}

// Appends to `out` without clearing it.
void StaticBaseFoodTbl::GetChapterBasefoods(int chapter_id, std::vector<const StaticBaseFood*>& out,
                                            int except_id) const {
    for (const auto& [id, food] : rows())
        if (food->chapter_id() == chapter_id && id != except_id) out.push_back(food);
}

StaticBaseFood* StaticBaseFood::Create(int id) {
    StaticBaseFood* food = Row::Create();
    food->id_ = id;
    return food;
}

int StaticBaseFood::exp_total() const { return std::accumulate(get_exp_.begin(), get_exp_.end(), 0); }
int StaticBaseFood::get_exp(int index) const { return EntryAt(get_exp_, index, "StaticBaseFood get_exp"); }
EShopItemId StaticBaseFood::shop_item_id(int index) const {
    return EntryAt(shop_item_ids_, index, "StaticBaseFood shop_item_id");
}
int StaticBaseFood::shop_item_index(EShopItemId id) const {
    return LevelOfItem(shop_item_ids_, id, level_size());
}
int StaticBaseFood::res_size(int index) const {
    return static_cast<int>(EntryAt(res_ids_, index, "StaticBaseFood res_size").size());
}
int StaticBaseFood::res_id(int index, EBaseFoodResType kind) const {
    return EntryAt(EntryAt(res_ids_, index, "StaticBaseFood res_id"), kind, "StaticBaseFood res_id");
}
int StaticBaseFood::level_res_id(int index) const {
    return FirstSet(EntryAt(res_ids_, index, "StaticBaseFood level_res_id"));
}
// Counts from level 1, unlike the accessors by index: level 1 reads entry 0.
int StaticBaseFood::ani_id(int level) const { return EntryAt(ani_ids_, level - 1, "StaticBaseFood ani_id"); }
int StaticBaseFood::machine_id_for_index(int index) const { return EntryOr0(machine_id_, index); }

// Take two foods of a chapter with conditions 3 and 8. At level 5 only the first passes; at level
// 8 the second displaces it. Foods with equal conditions don't displace each other.
bool StaticBaseFood::CheckCondition(int level) const {
    if (condition_level_id_ > level) return false;
    std::vector<const StaticBaseFood*> others;
    StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->GetChapterBasefoods(chapter_id_, others, id_);
    return std::none_of(others.begin(), others.end(), [&](const StaticBaseFood* other) {
        return other->condition_level_id_ > condition_level_id_ && other->condition_level_id_ <= level;
    });
}
