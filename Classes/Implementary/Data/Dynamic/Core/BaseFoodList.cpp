/*
 * Registers BaseFoodList and answers for a chapter's foods with empty results: a size of 0, a null
 * food and vectors left as they came. The two methods that pass "dishes" to NOT_BUILT change
 * nothing in the list either.
 */
#include "Implementary/Data/Dynamic/Core/BaseFoodList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(BaseFoodList)

void BaseFoodList::SaveBaseFoodInfo(bool at_once) { NOT_BUILT("base foods"); }

int BaseFoodList::GetBaseFoodsSize(int chapter) const {
    NOT_BUILT("base foods");
    return 0;
}

BaseFoodInfo* BaseFoodList::GetBaseFood(int chapter, int index) const {
    NOT_BUILT("base foods");
    return nullptr;
}

void BaseFoodList::GetChapterDefaultBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out) const {
    NOT_BUILT("base foods");
}

// `out` is neither cleared nor filled, so what the caller had in it stays.
void BaseFoodList::GetChapterBaseFoods(int chapter, std::vector<BaseFoodInfo*>& out, bool all,
                                       bool keep_same_level) const {
    NOT_BUILT("base foods");
}

void BaseFoodList::ResetChapterAllGradeFree(int chapter) { NOT_BUILT("base foods"); }

void BaseFoodList::ReadBaseFoodInfo() { NOT_BUILT("dishes"); }

int BaseFoodList::ForceFulfilLevelProgressBaseFoodsGrade(LevelInfo* level, bool full_grade) {
    NOT_BUILT("dishes");
    return 0;
}
