/*
 * Holds the level's base foods and passes requests on to them. InitGameBaseFoods makes one food
 * for each record of the chapter, and their order gives the indexes for later lookups. Ticks reach
 * the foods through AskAll, and only while the kitchen's helpers are on. The collection shares
 * ownership through its references, while lookups return plain pointers.
 */
#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"

#include "Core/Built.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/Machine/Kitchen.h"

REGISTER_BUILT(BaseFoodCollection)

BaseFoodCollection::BaseFoodCollection() = default;
// Defined here, where GameBaseFood is a complete type; the header only declares it.
BaseFoodCollection::~BaseFoodCollection() = default;

// Adds to what is there, so call ClearGameBaseFoods before filling it again, or the foods appear
// twice. A chapter without foods also returns true.
bool BaseFoodCollection::InitGameBaseFoods(int chapter) {
    for (BaseFoodInfo* info : PlayerLists::GetBaseFoodList()->GetBaseFoodInfos(chapter))
        foods_.push_back(Make<GameBaseFood>(*info));
    return true;
}

void BaseFoodCollection::ClearGameBaseFoods() { foods_.clear(); }

void BaseFoodCollection::CheckGameBaseFoodsActive() { AskAll(&GameBaseFood::CheckActive); }

// Matching is asked before cooking. The answers of both are ignored, and the result is true in any
// case.
bool BaseFoodCollection::BaseFoodTick(float) {
    CheckHelperMatch();
    CheckHelperProcess();
    return true;
}

// With the helper off, no food is asked at all.
bool BaseFoodCollection::CheckHelperMatch() {
    return Kitchen::HelpsMatching() && AskAll(&GameBaseFood::CheckHelperMatch);
}
bool BaseFoodCollection::CheckHelperProcess() {
    return Kitchen::HelpsCooking() && AskAll(&GameBaseFood::CheckHelperProcess);
}

// Uses |= on purpose rather than a short-circuiting test: each food gets its call, even after an
// earlier one has answered true.
bool BaseFoodCollection::AskAll(bool (GameBaseFood::*helper)()) {
    bool any = false;
    for (const auto& food : foods_) any |= (food.get()->*helper)();
    return any;
}

GameBaseFood* BaseFoodCollection::game_basefood(int id) const {
    for (const auto& food : foods_)
        if (food->id() == id) return food;
    return nullptr;
}

// An index outside the list gives null, also when the list is empty.
GameBaseFood* BaseFoodCollection::game_basefood_for_index(int index) const {
    return index >= 0 && index < std::ssize(foods_) ? foods_[index].get() : nullptr;
}

// The pointers put into `out` don't keep the foods alive, so don't use them after
// ClearGameBaseFoods.
void BaseFoodCollection::CheckNewBaseFoods(std::vector<GameBaseFood*>& out) const {
    for (const auto& food : foods_)
        if (food->IsDisplayNew()) out.push_back(food);
}

void BaseFoodCollection::GetConditionGameBaseFoods(std::vector<GameBaseFood*>& out) const {
    for (const auto& food : foods_)
        if (food->IsCondition()) out.push_back(food);
}
