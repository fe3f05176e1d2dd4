/*
 * Holds the level being edited at one grade and fits its values to each other. Open ties the level
 * to the generator's custom level, the content that supplies dishes, incomes and ranges. After a
 * change, Recompute corrects the values that the given parts name, and Deal then makes the orders
 * from the result. Recompute, Deal and the setters use the pointers that Open sets, so they need
 * an open draft.
 */
#include "Implementary/Screen/Editor/LevelDraft.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Level/LevelDataGenerator.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

using namespace LevelColumns;

// Fails if the player's level list lacks the level, and then leaves the earlier draft untouched,
// as the fields are set together at the end. A custom level that exists already is initialised
// again for the grade.
bool LevelDraft::Open(const StaticLevel& level, int grade) {
    LevelInfo* info = PlayerLists::GetLevelList()->level(level.id());
    if (!info) return false;
    LevelDataGenerator& generator = *RuntimeInfo::SharedLevelDataGenerator();
    CustomLevelData* content = generator.GetCustomLevel(info, true);
    if (content)
        content->Init(info, grade);
    else
        content = generator.AddCustomLevel(info, grade, true);
    content->editor_progress_id = level.level_id();
    level_ = &level, info_ = info, content_ = content, grade_ = grade;
    return true;
}

void LevelDraft::Close() {
    *this = {};
    // The draft has dropped its pointers by now, so content_ can't be left pointing at a cleared
    // custom level.
    RuntimeInfo::SharedLevelDataGenerator()->ClearCustomLevels();
    Orders().ClearFoodMissions();
}

void LevelDraft::Store(const char* key, const std::string& text) {
    StaticLevelTbl& table = *StaticLevelTbl::SharedStaticLevelTbl();
    rapidjson::Document cell(rapidjson::kObjectType);
    // StringRef doesn't copy, so key and text must live as long as the cell; both outlast this
    // call.
    cell.AddMember(rapidjson::StringRef(key), rapidjson::StringRef(text.c_str()), cell.GetAllocator());
    table.static_level_modify(level_->id())->Read(cell, "LevelDraft");
    table.ModifyDataForID(level_->id(), key, text);
}

void LevelDraft::SetObjectiveKind(int kind) {
    // Without this return, choosing the current kind again would reset the objective's value.
    if (kind == level_->level_objective_type(grade_)) return;
    Set(kObjectiveKind, kind);
    Set(kObjective, kind == kObjectiveTurnover
                        ? content_->GetLevelAdjustTurnover()
                        : content_->GetObjectiveRange(level_->food_size(grade_)).second);
}

int LevelDraft::Confine(const LevelColumn<int>& column, int value, CustomLevelData::Range range) {
    // The lower bound wins if the range is reversed, a case that std::clamp leaves undefined. In 5
    // to 12, 20 gives 12 and 3 gives 5; in 8 to 4, 6 gives 8.
    const int confined = std::max(std::min(value, range.second), range.first);
    if (confined != value) Set(column, confined);
    return confined;
}

void LevelDraft::Recompute(int parts) {
    if (!level_->GetStaticChapter()->is_main_chapter()) CheckTargets();
    if (parts & kDishes) content_->UpdateMissionsFood();
    if (content_->src_foods().empty()) return;  // without dishes all values would become 0
    int dishes = level_->food_size(grade_), orders = level_->mission_size(grade_);
    if (parts & kDishes) {
        if (content_->GetLevelIncome() != content_->GetLevelMissionsIncome())
            Set(kIncome, content_->GetLevelMissionsIncome());
        // Dishes and orders bound each other. With both parts asked for, the dishes are fitted to
        // the orders, the orders to those dishes, and the dishes once more, as the order count may
        // have moved. The later steps use these final numbers.
        dishes = Confine(kFoods, dishes, content_->GetFoodsNumRange(orders));
    }
    if (parts & kOrderCount) {
        orders = Confine(kOrders, orders, content_->GetMissionsNumRange(dishes));
        if (parts & kDishes) dishes = Confine(kFoods, dishes, content_->GetFoodsNumRange(orders));
    }
    // A limit counted in guests follows the number of orders whatever parts are asked for, before
    // the limit's range is applied.
    if (level_->level_limit_type(grade_) == kLimitGuests) Set(kLimit, static_cast<float>(orders));
    if (parts & kLimitValue) {
        const auto [least, most] = content_->GetLimitRange(orders);
        const float limit = level_->level_limit(grade_);
        if (limit < static_cast<float>(least))
            Set(kLimit, static_cast<float>(least));
        else if (limit > static_cast<float>(most))
            Set(kLimit, static_cast<float>(most));
    }
    if (parts & kObjectiveValue) {
        // The objective can't be more than the level can bring.
        const int most = content_->GetObjectiveRange(dishes).second;
        if (level_->level_objective(grade_) > most) Set(kObjective, most);
    }
}

// The levels of side chapters have no targets in the table: they take those of earlier levels.
void LevelDraft::CheckTargets() {
    const StaticShopTbl& shop = *StaticShopTbl::SharedStaticShopTbl();
    const bool for_love = level_->level_objective_type(grade_) == kObjectiveFee;
    IntList targets = level_->target_ids(grade_);
    // Drops targets that the shop table doesn't know, and guests unless the objective is of the
    // fee kind.
    std::erase_if(targets, [&](int id) {
        const StaticShopItem* item = shop.static_shop_item(id);
        return !item || (item->is_guest() && !for_love);
    });
    const auto add = [&](const StaticLevel* from, bool guests) {
        if (!from) return;
        for (const int id : from->target_ids(1))
            if (const StaticShopItem* item = shop.static_shop_item(id); item && item->is_guest() == guests)
                targets.push_back(id);
    };
    // Targets are borrowed only if none is left; add reads them from grade 1 of the earlier
    // levels.
    if (targets.empty() && level_->GetPreLevel()) {
        add(level_->GetPreLevel(), false);
        if (for_love) add(level_->GetPreTypeLevel(kObjectiveFee), true);
    }
    // Compared first, so that an unchanged list causes no write.
    if (targets != level_->target_ids(grade_)) Set(kTargets, targets);
}

// The order count is read from the level, so a Recompute that may change it must come before.
void LevelDraft::Deal() {
    Orders().ClearFoodMissions();
    Orders().InitFoodMissions(level_->mission_size(grade_), true);
    content_->UpdateMissions(true, false);
}

void LevelDraft::Shuffle() { Orders().RandomSortMission(true); }
