// Finds grades that nobody can win, and chapters that don't fit their levels.
#include <algorithm>
#include <numeric>

#include "Content.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

// Works out the most that a grade's orders can yield and compares it with what the grade asks for.
// CheckLevels goes through the grades of each level, then through the chapters and their lists of
// levels. CheckGrade makes a Grade for the sums: Dishes finds what can be ordered at this level,
// Worth prices each dish, and DealtIncome adds up the dishes that would be dealt. Number and
// Kitchen decide which foods, dishes and machines count, so a change in either shifts all of these
// results.
class Grade {
public:
    Grade(const Content& content, const StaticLevel& level, int grade)
        : content_(content), level_(level), grade_(grade) {}

    // What the dishes of all orders earn, with the upgrades that the grade is made for.
    int DealtIncome() const {
        std::vector<int> worths, fresh;
        // In grade 1 a new dish goes into both lists: it's paid once for certain through `fresh`,
        // and can still be picked again from `worths`.
        for (int dish : Dishes()) {
            worths.push_back(Worth(dish));
            if (grade_ == 1 && IsNew(dish)) fresh.push_back(Worth(dish));
        }
        std::sort(worths.begin(), worths.end());
        // The new dishes are taken off both the number of dishes and the income that PickWorths
        // gets. With 10 dishes and new ones worth 5 and 7, `first` is 12 and PickWorths is asked
        // for 8 dishes, with 12 less income to reach.
        const int first = std::accumulate(fresh.begin(), fresh.end(), 0);
        int income = first;
        // The picks are indexes into `worths` as it's sorted now, so its order mustn't change
        // before they are added up.
        for (int pick : Utils::PickWorths(worths, level_.food_size(grade_) - static_cast<int>(fresh.size()),
                                          level_.prefab_income(grade_) - first))
            income += worths[pick];
        return income;
    }
    bool CanFoodBurn() const {
        return std::ranges::any_of(StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl(),
                                   [this](const auto& entry) {
                                       // A machine counts if it stands in this kitchen, has a keep
                                       // time, and is unlocked at this level or before.
                                       const StaticMachine& machine = *entry.second;
                                       return machine.chapter_id() == Kitchen() && machine.keep_time() > 0 &&
                                              machine.condition_level_id() <= Number();
                                   });
    }

private:
    static const StaticMainFood* Dish(int id) {
        return StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food(id);
    }
    static const StaticBaseFood* Food(int id) {
        return StaticBaseFoodTbl::SharedStaticBaseFoodTbl()->static_basefood(id);
    }
    int Kitchen() const {
        // A chapter can use the kitchen of another one. A `kitchen_id` of 0, or a level without a
        // chapter, means the level's own chapter id.
        const StaticChapter* chapter = level_.GetStaticChapter();
        return chapter && chapter->kitchen_id() != 0 ? chapter->kitchen_id() : level_.chapter_id();
    }
    // Endless levels come in any order, and each has all foods.
    int Number() const {
        const StaticChapter* chapter = level_.GetStaticChapter();
        const bool is_endless =
            chapter && (chapter->is_endless_chapter() || chapter->is_single_endless_chapter());
        // Conditions count levels across chapters: level 3 of a chapter with 20 levels before it
        // is number 23. An endless chapter of 40 levels gives 41, past each of its own levels.
        return is_endless ? chapter->level_size() + 1
                          : level_.level_id() + (chapter ? chapter->levels_before() : 0);
    }
    bool AnyFood(int dish, auto test) const {
        // `dish` must have a row, since the result of Dish isn't tested here. Food ids without a
        // row are passed over.
        const IntList& foods = Dish(dish)->base_food_ids();
        return std::any_of(foods.begin(), foods.end(), [&](int id) { return Food(id) && test(*Food(id)); });
    }
    bool IsLocked(int dish) const {
        return AnyFood(dish,
                       [&](const StaticBaseFood& food) { return food.condition_level_id() > Number(); });
    }

    // The chapter's dishes at this level, each locked one replaced.
    std::vector<int> Dishes() const {
        std::vector<int> dishes;
        for (const auto& [id, row] : StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food_tbl()) {
            if (row->chapter_id() != Kitchen()) continue;
            // A replacement can be locked too, so the chain is followed until a dish is open or
            // has no replacement with a row. The limit of nine steps ends a chain that leads back
            // to itself. A dish that is still locked then stays in the list.
            int dish = id;
            for (int steps = 0; steps < 9 && IsLocked(dish) && Dish(Dish(dish)->replace_id()); ++steps)
                dish = Dish(dish)->replace_id();
            // Several locked dishes can end at the same replacement, which must be listed once, or
            // it would be dealt too often.
            if (std::find(dishes.begin(), dishes.end(), dish) == dishes.end()) dishes.push_back(dish);
        }
        return dishes;
    }
    // Whether the dish is new in this level. The first orders hold each new dish once. A new dish that is a
    // part of another new one counts as known.
    bool IsNew(int dish) const {
        const auto has_new_food = [&](int id) {
            return AnyFood(id,
                           [&](const StaticBaseFood& food) { return food.condition_level_id() == Number(); });
        };
        if (!has_new_food(dish)) return false;
        const std::vector<int> dishes = Dishes();
        // If a food of dish {1, 2} opens at this level, {1, 2} counts as known when {1, 2, 3} is
        // also on offer, because the larger dish holds all of its foods. Zeros are empty places
        // and don't count as foods.
        return std::none_of(dishes.begin(), dishes.end(), [&](int other) {
            const IntList &of_other = Dish(other)->base_food_ids(), &own = Dish(dish)->base_food_ids();
            return other != dish && has_new_food(other) && std::all_of(own.begin(), own.end(), [&](int food) {
                       return food == 0 ||
                              std::find(of_other.begin(), of_other.end(), food) != of_other.end();
                   });
        });
    }

    int Worth(int dish) const {
        int worth = 0;
        for (int id : Dish(dish)->base_food_ids()) {
            const StaticBaseFood* food = Food(id);
            if (!food) continue;
            // The last shop item that the grade targets sets the price. If items 0 and 1 are both
            // targets, index 1 is used; without a target it stays at the first item. A food
            // without a shop item adds nothing.
            int best = 0;
            for (int index = 0; index < food->level_size(); ++index)
                if (level_.exist_target_id(grade_, food->shop_item_id(index))) best = index;
            const StaticShopItem* item =
                StaticShopTbl::SharedStaticShopTbl()->static_shop_item(food->shop_item_id(best));
            if (item) worth += content_.Row("StaticEconomyTbl", item->economy_id())["ProduceCoin"].Int();
        }
        return worth;
    }

    // Both are references, so a Grade mustn't outlive the content and the level it was made with.
    const Content& content_;
    const StaticLevel& level_;
    const int grade_;
};

void CheckGrade(Content& content, const StaticLevel& level, int grade) {
    const int orders = level.mission_size(grade), dishes = level.food_size(grade),
              largest = level.cell_max(grade);
    const int id = level.id();
    if (largest < 1 || largest > 3)
        content.Fault("StaticLevelTbl", id, "grade %d: orders of %d dishes, 1 to 3 fit", grade, largest);
    // Each order has at least one dish and at most `largest`: 10 orders of up to 3 need 10 to 30
    // dishes.
    if (dishes < orders || dishes > orders * largest)
        content.Fault("StaticLevelTbl", id, "grade %d: %d dishes don't fill %d orders of 1 to %d", grade,
                      dishes, orders, largest);

    const StaticChapter* chapter = level.GetStaticChapter();
    const bool is_mini = chapter && chapter->is_mini_chapter();  // the mini cooking game counts no dishes
    if (is_mini && dishes != orders * 3)
        content.Fault("StaticLevelTbl", id, "grade %d: the tray wants orders of 3 dishes", grade);
    const int combos = chapter && !chapter->is_minigame_chapter()  // minigames count no combos
                           ? chapter->combo_value_max(dishes)
                           : 0;
    // The kind of objective is the index: income, orders, dishes, combos, with a filler at 0. The
    // order must match the numbers of the objective kinds. Combos also add to the income. The 0
    // for mini chapters makes any dish goal above 0 a fault.
    const int most[] = {0, Grade(content, level, grade).DealtIncome() + combos, orders, is_mini ? 0 : dishes,
                        combos};
    const int kind = level.level_objective_type(grade);
    // The goal for those players of whom the growth engine asks the most.
    const int goal = level.level_objective(grade) +
                     std::max({0, level.levels_k_param(grade, 0), level.levels_k_param(grade, 1)});
    // The range is tested first because `kind` is the index into `most`. The goal takes the larger
    // parameter, but never goes below the plain objective: 20 with parameters -2 and 3 makes 23,
    // with -2 and -1 it stays 20.
    if (kind < kObjectiveTurnover || kind > kObjectiveCombo) {
        content.Fault("StaticLevelTbl", id, "grade %d: no objective is of kind %d", grade, kind);
    } else if (goal > most[kind]) {
        content.Fault("StaticLevelTbl", id,
                      "grade %d: wants %d of objective %d, but its orders yield %d at most", grade, goal,
                      kind, most[kind]);
    }
    if (level.is_level_condition(grade, kConditionFoodFailed) && !Grade(content, level, grade).CanFoodBurn())
        content.Fault("StaticLevelTbl", id, "grade %d: forbids burnt food, but nothing burns there", grade);
    if (level.level_limit(grade) <= 0) content.Fault("StaticLevelTbl", id, "grade %d: has no limit", grade);
}

}  // namespace

void CheckLevels(Content& content) {
    // Grades above 3 are left out here; CheckLists reports levels that have them.
    for (const auto& [id, level] : StaticLevelTbl::SharedStaticLevelTbl()->static_levels())
        for (int grade = 1; grade <= std::min(level->grade_num(), 3); ++grade)
            CheckGrade(content, *level, grade);

    for (const auto& [id, chapter] : StaticChapterTbl::SharedStaticChapterTbl()->static_chapters()) {
        if (chapter->GetAllGroupLevelsNum() != chapter->level_size())
            content.Fault("StaticChapterTbl", id, "its groups hold %d levels, \"LevelIds\" has %d",
                          chapter->GetAllGroupLevelsNum(), chapter->level_size());
        // The list may be two shorter than the highest combo: a `combo_max` of 5 needs 3 entries.
        if (static_cast<int>(chapter->combo_params().size()) < chapter->combo_max() - 2)
            content.Fault("StaticChapterTbl", id, "\"ComboParams\" ends before combo %d",
                          chapter->combo_max());
        const auto ready_dishes =
            std::ranges::count(StaticMainFoodTbl::SharedStaticMainFoodTbl()->static_main_food_tbl(), id,
                               [](const auto& dish) { return dish.second->mini_chapter_id(); });
        if (chapter->is_mini_chapter() && (ready_dishes < 3 || ready_dishes > 8))
            content.Fault("StaticChapterTbl", id, "%td dishes name it as \"MiniChapterID\", 3 to 8 fit",
                          ready_dishes);
        for (int index = 0; index < chapter->level_size(); ++index) {
            const StaticLevel* level =
                StaticLevelTbl::SharedStaticLevelTbl()->static_level(chapter->level_cls_id(index));
            // Levels count from 1 and the index from 0, so the entry at index 4 must say that it's
            // level 5 of this chapter. An id without a level is passed over.
            if (level && (level->chapter_id() != id || level->level_id() != index + 1))
                content.Fault("StaticLevelTbl", level->id(), "is level %d of chapter %d, but says %d of %d",
                              index + 1, id, level->level_id(), level->chapter_id());
        }
    }
}
