// Finds machines and foods that never come, and dishes that can't be made or ordered.
#include <algorithm>
#include <set>

#include "Content.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "engine/base/Files.h"
#include "engine/render/Picture.h"

namespace {

// Checks that each machine, food and dish can be reached, made and shown at the level where it is
// wanted. Dishes are compared as sets of foods, which FoodsOf builds without the 0 entries and
// leaves empty for an unknown dish; OpensAt turns such a set into the level that completes it.
// CheckKitchen runs over the machines, the foods and then the dishes. It passes CheckMachine just
// those machines that have a capacity, because that function reads the last one.
std::set<int> FoodsOf(int dish) {
    const StaticMainFood* row = StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(dish);
    std::set<int> foods;
    if (row) foods.insert(row->base_food_ids().begin(), row->base_food_ids().end());
    foods.erase(0);
    return foods;
}

// The number of the level that brings the last food of a dish.
int OpensAt(int dish) {
    // Foods that come at levels 1, 4 and 6 give 6. A dish without known foods stays at 0, which
    // callers treat as open from the start.
    int level = 0;
    for (int id : FoodsOf(dish))
        if (const auto* food = StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood(id))
            level = std::max(level, food->condition_level_id());
    return level;
}

// A plate takes a food only if the result is a dish. So each dish needs another dish that has one food less.
void CheckSteps(Content& content, const StaticMachine& machine) {
    for (int dish : machine.food_ids()) {
        const std::set<int> foods = FoodsOf(dish);
        const bool has_step =
            std::any_of(machine.food_ids().begin(), machine.food_ids().end(), [&](int step) {
                const std::set<int> less = FoodsOf(step);
                // One food less and nothing foreign: {1,3} leads to {1,2,3}, but {1,4} doesn't.
                // The sets are sorted, as std::includes needs.
                return less.size() + 1 == foods.size() &&
                       std::includes(foods.begin(), foods.end(), less.begin(), less.end());
            });
        // Dishes of one or two different foods need no step before them.
        if (foods.size() > 2 && !has_step)
            content.Fault("StaticMainFoodTbl", dish,
                          "no dish of machine %d leads to dish %d by one more food", machine.id(), dish);
    }
}

// A dish whose foods are locked is ordered all the same, unless another takes its place.
void CheckReplacement(Content& content, const StaticMainFood& dish) {
    // The dishes already visited; without them a circle of "ReplaceID" would keep the loop below
    // running forever.
    std::set<int> passed;
    int id = dish.id();
    if (id == 2002 || dish.type() == 200 || dish.type() == 426)
        content.Fault("StaticMainFoodTbl", id, "has an id or a type that the code treats apart");
    // Follows the replacements until one is open at level 1. If dish 10 opens at 5, its
    // replacement 11 at 3, and that one's replacement 12 at 1, the chain ends well. Faults are
    // noted at the dish where the chain began.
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

const StaticMachine* Machine(int id) {
    return StaticMachineTbl::SharedStaticMachineTbl()->static_machine(id);
}
const StaticBaseFood* Food(int id) {
    return StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood(id);
}
const StaticMainFood* Dish(int id) {
    return StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(id);
}
bool Among(int number, const std::set<int>& numbers) { return numbers.contains(number); }

// These machines build a dish food by food, so the rule of CheckSteps applies to them.
bool AssemblesDishes(const StaticMachine& machine) {
    return machine.is_match_machine() || machine.is_product_match_machine() ||
           machine.is_process_charred_machine();
}

// Returns 0 if the machine has no food.
int FirstFood(const StaticMachine& machine) {
    const int first = machine.food_ids().empty() ? 0 : machine.food_id(0);
    // A machine's list may name foods or dishes. A food is returned as it is, a dish gives the
    // first entry of its own list. FoodsOf is empty for an unknown dish, which keeps Dish from
    // being used when it is null.
    return Food(first) ? first : FoodsOf(first).empty() ? 0 : Dish(first)->base_food_id(0);
}

// The machine must have at least one entry in making_max_num, as back() is called on it.
void CheckMachine(Content& content, const StaticMachine& machine) {
    const auto fault = [&](const char* what) { content.Fault("StaticMachineTbl", machine.id(), "%s", what); };
    // Such a machine is exempt from CheckSteps.
    const bool in_any_order = machine.type() == 6 && machine.is_one_level();
    if (AssemblesDishes(machine) && !in_any_order) CheckSteps(content, machine);
    for (const int id : machine.food_ids()) {
        // Each dish is compared with the machine's first, so one odd length shows without
        // comparing all pairs.
        if (Dish(id) && Dish(machine.food_id(0)) &&
            Dish(id)->base_food_ids_size() != Dish(machine.food_id(0))->base_food_ids_size())
            fault("its dishes have \"BaseFoodIds\" of different lengths");
        // The 1 stands in for a level of 0. A machine that comes at level 4 for a food of level 3
        // is a fault; one of the same level passes.
        if (machine.condition_level_id() >
            std::max(1, Food(id) ? Food(id)->condition_level_id() : OpensAt(id)))
            fault("unlocks later than a food of its own");
        const bool is_stacked =
            machine.is_product_multiple_layer_machine() || machine.is_product_multiple_layer_multi_machine();
        // back() is the capacity at the machine's last level, and the food needs a row for each of
        // those places.
        if (is_stacked && Food(id) && Food(id)->level_size() < machine.making_max_num().back())
            fault("its food needs a row of \"ResIds\" for each place");
        // The food's second machine, where it goes when this one has finished.
        const StaticMachine* plates =
            machine.is_process_auto_finish_machine() && Food(id) ? Machine(Food(id)->machine_id(1)) : nullptr;
        if (plates && plates->making_max_num().back() != machine.making_max_num().back())
            fault("must hold as many as its plates");
    }
    if (Among(machine.type(), {20, 39, 43}) && machine.making_max_num().back() != 1) fault("must hold 1");
    // True if the first shop item points back to this machine. Otherwise the item belongs to
    // another one, and the test of sold levels below is skipped.
    const bool is_upgraded =
        content.Row("StaticShopTbl", machine.shop_item_id(0))["ObjectID"].Int() == machine.id();
    if (Among(machine.type(), {20, 23, 27}) && is_upgraded)
        fault("has no level of its own: it names another machine's first shop item");
    // Starts at 1 to compare each level with the one before. Capacities 2, 2, 3 with times 5, 4, 4
    // pass, since each step changes one of the two.
    for (int index = 1; is_upgraded && index < machine.level_size(); ++index)
        if (machine.making_max_num(index) == machine.making_max_num(index - 1) &&
            machine.making_time(index) == machine.making_time(index - 1))
            fault("sells a level that neither holds more nor is faster");
    if (Among(machine.id(), {17, 278, 357, 414})) fault("has an id that the code treats apart");
}

// The slots of these machines are named after the machine's first food, so no two may share it.
void CheckSlotNames(Content& content) {
    // Shared by all the listed types, so machines of different types clash as well. A machine
    // without food enters as 0, and a second such machine is reported.
    std::set<int> foods;
    for (const auto& [id, machine] : StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl())
        if (Among(machine->type(), {2, 8, 12, 13, 16, 18, 19, 22, 27, 30, 37, 38, 46, 47}) &&
            !foods.insert(FirstFood(*machine)).second)
            content.Fault("StaticMachineTbl", id, "its slots would have the names of another machine's");
}

void CheckFood(Content& content, const StaticBaseFood& food) {
    const auto fault = [&](const char* what) { content.Fault("StaticBaseFoodTbl", food.id(), "%s", what); };
    // Foods and dishes share one range of ids: a machine's list mixes them, and FirstFood asks for
    // a food first.
    if (Dish(food.id())) fault("has the id of a dish");
    if (food.condition_level_id() < 1) fault("needs \"ConditionLevelID\" 1 or more, or it is never taught");
    // The same test as for machines: the item must point back to this food for it to have levels
    // of its own.
    if (Among(food.type(), {18, 19, 21, 28}) &&
        content.Row("StaticShopTbl", food.shop_item_id(0))["ObjectID"].Int() == food.id())
        fault("has no level of its own: it names another food's first shop item");
    if (food.machines_num() > 1 && food.audio_id() < 1)
        fault("needs \"AudioID\": it is heard when a tap moves it to its next machine");
    // How many entries of each "ResIds" row are read depends on the type. Further entries are no
    // fault, and the row of each level is tested by itself.
    const int pictures = Among(food.type(), {10, 14, 29, 31}) ? 8 : food.is_auxiliary_same_pos() ? 6 : 5;
    for (const IntList& of_level : food.res_ids())
        if (std::ssize(of_level) < pictures)
            content.Fault("StaticBaseFoodTbl", food.id(), "\"ResIds\" has %zu entries where %d are read",
                          of_level.size(), pictures);
}

// A food without a drawing in content/art gets an empty picture.
void CheckPictures(Content& content, const StaticBaseFood& food, std::set<std::string>& seen) {
    for (const IntList& of_level : food.res_ids())
        for (const int id : of_level) {
            const std::string file = content.Row("StaticResTbl", id)["File"].Text();
            // Missing files are passed over here. Each file is decoded once for all foods, so a
            // shared empty picture is reported for the first food that uses it.
            if (!Files::Get().FileExists(file) || !seen.insert(file).second) continue;
            const Pixels picture = DecodePicture(Files::Get().Read(file));
            bool is_empty = true;
            // Pixels take four bytes with alpha last, hence the start at 3. One alpha above 0
            // makes the picture count as drawn.
            for (size_t alpha = 3; alpha < picture.rgba.size(); alpha += 4)
                is_empty &= picture.rgba[alpha] == 0;
            if (!is_empty) continue;
            content.Fault("StaticBaseFoodTbl", food.id(), "its picture \"%s\" is empty", file.c_str());
            // One fault for a food is enough, so its other pictures are left unread.
            return;
        }
}

// `level` is the level's number in the chapter, not its id.
void CheckUnlocking(Content& content, const char* table, int id, int chapter_id, int level) {
    const StaticChapter* chapter = StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(chapter_id);
    // The last level itself is allowed: 40 passes in a chapter of 40 levels, 41 doesn't. An
    // unknown chapter is passed over.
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
    // Machines without a capacity are left out here, but CheckSlotNames still sees them.
    for (const auto& [id, machine] : StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl())
        if (!machine->making_max_num().empty()) CheckMachine(content, *machine);
    CheckSlotNames(content);
    for (const auto& [id, food] : StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood_tbl())
        CheckFood(content, *food);
    // Must live across all foods, so that no file is decoded twice.
    std::set<std::string> seen;
    for (const auto& [id, food] : StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood_tbl())
        CheckPictures(content, *food, seen);
    for (const auto& [id, dish] : StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food_tbl())
        if (dish->chapter_id() != dish->mini_chapter_id())  // the mini cooking game locks no food
            CheckReplacement(content, *dish);
}
