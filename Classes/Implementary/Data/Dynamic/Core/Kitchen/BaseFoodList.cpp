/*
 * Selects the base foods of a chapter for various callers: those with levels of their own, those
 * that lie ready, those made in a certain machine, or their shop items and pictures. Initialize
 * builds the list from the static table, and the queries then filter the chapter's foods in their
 * stored order. Queries with an `out` parameter append to it and don't clear it, so a caller can
 * gather several chapters in one vector.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

REGISTER_BUILT(BaseFoodList)

namespace {

bool TeachesSharedLevels() {
    const RuntimeInfo& runtime = *RuntimeInfo::SharedRuntimeInfo();
    // Outside a level the chapter counts as 0, so a chapter that is still selected from before
    // doesn't match.
    const int chapter = runtime.enter_level_id_ == 0 ? 0 : runtime.select_chapter_id_;
    return chapter == 3063 || chapter == 8063;
}

// The first two checks accept a food at once. A food that passes neither is ready only if all six
// flags of the last check are off.
bool LiesReady(const StaticBaseFood& row) {
    if (row.is_vector_process_defaultfood() && !row.is_product_multiplelayer()) return true;
    if (row.is_finished_raw()) return true;
    return !row.is_finished() && !row.is_vector_process() && !row.is_product_auxiliary() &&
           !row.is_product_finshedvector() && !row.is_process_vector_3nd() && !row.is_product_vector_2nd();
}

void AddItems(const BaseFoodInfo& food, int from_level, std::vector<int>& out) {
    const std::vector<int>& items = food.row().shop_item_ids();
    // Levels count from 1 and indexes from 0: `from_level` 3 skips the first two items. A level
    // past the end adds nothing.
    for (size_t index = static_cast<size_t>(from_level - 1); index < items.size(); ++index)
        out.push_back(items[index]);
}

}  // namespace

void BaseFoodList::Initialize() {
    Build(StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood_tbl());
    Logger::Dev("BaseFoodList", "----cpp-----BaseFoodList::Initialize");
}

void BaseFoodList::GetChapterBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out, bool all,
                                       bool keep_same_level) const {
    // Both are needed: the caller's wish and one of the two chapters.
    const bool keeps = keep_same_level && TeachesSharedLevels();
    for (BaseFoodInfo* food : chapters_.Entered(chapter))
        if (all || !BaseFoodInfo::IsLevelShared(food->row()) ||
            (keeps && food->row().is_same_level_mul_product()))
            out.push_back(food);
}

void BaseFoodList::GetChapterDefaultBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out) const {
    for (BaseFoodInfo* food : chapters_.Entered(chapter))
        if (LiesReady(food->row())) out.push_back(food);
}

// Uses the same filter as GetBaseFood, so its indexes run from 0 to this size less 1. They don't
// match GetBaseFoodChanpterIndex, which counts the foods with shared levels too.
int BaseFoodList::GetBaseFoodsSize(int chapter) const {
    std::vector<BaseFoodInfo*> foods;
    GetChapterBaseFoods(chapter, foods, false, false);
    return static_cast<int>(foods.size());
}
BaseFoodInfo* BaseFoodList::GetBaseFood(int chapter, int index) const {
    std::vector<BaseFoodInfo*> foods;
    GetChapterBaseFoods(chapter, foods, false, false);
    return EntryOr0(foods, index);
}

BaseFoodInfo* BaseFoodList::GetCanLevelUpBaseFood(int chapter) const {
    // The check accepts every row, so this adds no condition to those of FirstToLevelUp.
    return FirstToLevelUp(chapter, [](const StaticBaseFood&) { return true; });
}

BaseFoodInfo* BaseFoodList::GetVectorProcessBaseFood(int chapter, int machine) const {
    // Compares just the first machine of each food; if several foods fit, the first in the
    // chapter's order is returned.
    for (BaseFoodInfo* food : chapters_.Entered(chapter))
        if (food->row().is_vector_process() && food->row().machine_id(0) == machine) return food;
    return nullptr;
}
BaseFoodInfo* BaseFoodList::GetVectorAotoProcessBaseFood(int chapter, int machine) const {
    for (BaseFoodInfo* food : chapters_.Entered(chapter))
        if (food->row().is_just_auto_vector() && food->row().machine_id(0) == machine) return food;
    return nullptr;
}

void BaseFoodList::GetChapterItems(int chapter, std::vector<int>& out, int from_level) const {
    for (const BaseFoodInfo* food : chapters_.Entered(chapter)) AddItems(*food, from_level, out);
}
void BaseFoodList::GetChapterItems(int chapter, std::vector<int>& out, int from_level, int level,
                                   int count) const {
    for (const BaseFoodInfo* food : chapters_.Entered(chapter))
        if (food->CheckCondition(level, count)) AddItems(*food, from_level, out);
}

// Gathers the pictures for the current level of each food whose condition holds at `level`. An id
// that two foods share is added twice.
void BaseFoodList::GetChapterLoadResIds(int chapter, int level, std::vector<int>& out) const {
    for (const BaseFoodInfo* food : chapters_.Entered(chapter)) {
        if (!food->CheckCondition(level, 0)) continue;
        // The table has one row of picture ids for each level; a 0 in it is an unused place.
        for (const int id : EntryOr0(food->row().res_ids(), food->cur_level_index()))
            if (id != 0) out.push_back(id);
    }
}
