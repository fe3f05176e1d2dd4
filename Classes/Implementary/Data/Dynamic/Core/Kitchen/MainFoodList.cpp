/*
 * Builds one object per row of the static dish table and answers which dishes a chapter has.
 * Initialize puts each object into the map by id and enters the same object in the chapter index.
 * The chapter queries walk only the index, and lookups by id use only the map. Some queries also
 * reset the income of the dishes they pass, although they are const.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(MainFoodList)

void MainFoodList::Initialize() {
    Clear();
    for (const auto& [id, row] : StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food_tbl())
        chapters_.Add(infos_.Put(id, Make<MainFoodInfo>(row.get())), *row);
    Logger::Dev("MainFoodList", "----cpp-----MainFoodList::Initialize");
}

void MainFoodList::Clear() {
    // The index goes first, so that it never refers to dishes the map has already dropped.
    chapters_.Clear();
    infos_.Clear();
}

void MainFoodList::GetChapterMainFoods(int chapter, std::vector<MainFoodInfo*>& out,
                                       bool reset_income) const {
    for (MainFoodInfo* dish : chapters_.Entered(chapter)) {
        out.push_back(dish);
        if (reset_income) dish->ResetIncome();
    }
}

// Each dish is replaced by the one that GetConditionMainFood picks, so two dishes can lead to the
// same one, which is then handled once.
void MainFoodList::GetChapterConditionMainFoods(int chapter, std::vector<MainFoodInfo*>& out, int level,
                                                int count, bool reset_income) const {
    const bool is_mini = EnteredKitchen::Get().kitchen == kMiniKitchen;
    for (MainFoodInfo* dish : chapters_.Entered(chapter)) {
        MainFoodInfo* served = dish->GetConditionMainFood(level, count);
        // Tested before the copies are added: with a GetLevelSrcNum of 3, the dish goes in three
        // times here, but a later dish that leads to it adds nothing. A dish that the caller
        // already had in `out` is skipped too, and its income stays.
        if (Utils::ExistVectorElement(out, served)) continue;
        const int times = is_mini ? 1 : served->GetLevelSrcNum(level, count);
        for (int i = 0; i < times; ++i) out.push_back(served);
        if (is_mini || reset_income) served->ResetIncome();
    }
}

void MainFoodList::GetChapterIncludeAuxiliaryBaseFoods(int chapter, int food,
                                                       std::vector<BaseFoodInfo*>& out) const {
    for (const MainFoodInfo* dish : chapters_.Entered(chapter)) {
        if (!dish->ExistBaseFood(food)) continue;
        for (const int id : dish->static_mainfood()->base_food_ids()) {
            // `food` itself becomes null here, so it's never listed as its own companion.
            BaseFoodInfo* other = id == food ? nullptr : PlayerLists::GetBaseFoodList()->basefood_info(id);
            if (other && other->row().is_auxiliary() && !Utils::ExistVectorElement(out, other))
                out.push_back(other);
        }
    }
}

void MainFoodList::GetChapterIncludeBaseFoodMainFoods(int chapter, int food, std::vector<MainFoodInfo*>& out,
                                                      int level, int count, bool) const {
    for (MainFoodInfo* dish : chapters_.Entered(chapter))
        if (dish->ExistBaseFood(food) && dish->IsConditionMainFood(level, count) &&
            !Utils::ExistVectorElement(out, dish))
            out.push_back(dish);
}
