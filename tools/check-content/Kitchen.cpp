// Machines and foods that never come, and dishes that can't be made or ordered.
#include <algorithm>
#include <set>

#include "Content.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"

namespace {

std::set<int> FoodsOf(int dish) {
    const StaticMainFood* row = StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(dish);
    std::set<int> foods;
    if (row) foods.insert(row->base_food_ids().begin(), row->base_food_ids().end());
    foods.erase(0);
    return foods;
}

// Level numbers from which all foods of a dish are there.
int OpensAt(int dish) {
    int level = 0;
    for (int id : FoodsOf(dish))
        if (const auto* food = StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood(id))
            level = std::max(level, food->condition_level_id());
    return level;
}

// A plate takes a food only when the result is a dish, so each dish needs one with a food less on its way.
void CheckSteps(Content& content, const StaticMachine& machine) {
    for (int dish : machine.food_ids()) {
        const std::set<int> foods = FoodsOf(dish);
        const bool has_step =
            std::any_of(machine.food_ids().begin(), machine.food_ids().end(), [&](int step) {
                const std::set<int> less = FoodsOf(step);
                return less.size() + 1 == foods.size() &&
                       std::includes(foods.begin(), foods.end(), less.begin(), less.end());
            });
        if (foods.size() > 2 && !has_step)
            content.Fault("StaticMainFoodTbl", dish,
                          "no dish of machine %d leads to dish %d by one more food", machine.id(), dish);
    }
}

// A dish whose foods are locked is ordered all the same, unless another takes its place.
void CheckReplacement(Content& content, const StaticMainFood& dish) {
    std::set<int> passed;
    int id = dish.id();
    while (OpensAt(id) > 1) {
        if (!passed.insert(id).second) {
            content.Fault("StaticMainFoodTbl", dish.id(), "\"ReplaceID\" leads back to dish %d", id);
            return;
        }
        const auto* row = StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(id);
        if (!row || row->replace_id() == 0) {
            content.Fault("StaticMainFoodTbl", dish.id(),
                          "is ordered before level %d, when its foods are locked: %s", OpensAt(id),
                          "\"ReplaceID\" leads to no dish that is open");
            return;
        }
        id = row->replace_id();
    }
}

// The level's number in the chapter, not its id.
void CheckUnlocking(Content& content, const char* table, int id, int chapter_id, int level) {
    const StaticChapter* chapter = StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(chapter_id);
    if (chapter && level > chapter->level_size())
        content.Fault(table, id, "\"ConditionLevelID\" is %d, but chapter %d has %d levels", level,
                      chapter_id, chapter->level_size());
}

}  // namespace

void CheckKitchen(Content& content) {
    for (const auto& [id, machine] : StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl())
        CheckUnlocking(content, "StaticMachineTbl", id, machine->chapter_id(), machine->condition_level_id());
    for (const auto& [id, food] : StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood_tbl())
        CheckUnlocking(content, "StaticBaseFoodTbl", id, food->chapter_id(), food->condition_level_id());
    for (const auto& [id, machine] : StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl())
        if (machine->is_match_machine()) CheckSteps(content, *machine);
    for (const auto& [id, dish] : StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food_tbl())
        CheckReplacement(content, *dish);
}
