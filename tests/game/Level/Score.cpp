// The earnings of a play and the arrival times of its guests, computed without a running level.
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/Level/LevelScore.h"
#include "Implementary/GameObject/Mission/ArrivalPlan.h"

namespace {

// The objective is 100, so progress reads as a percentage: the marks lie at 30, 60 and 100 and pay
// 40, 80 and 160 coins. With the usual combo_max of 5, chains of three, four and five dishes earn
// 5, 8 and 12.
LevelScore Scoring(int objective_type, int combo_max = 5) {
    return LevelScore({.objective_type = objective_type,
                       .objective = 100,
                       .combo_max = combo_max,
                       .combo_values = {5, 8, 12},
                       .mark_percents = {30, 60, 100},
                       .mark_coins = {40, 80, 160}});
}

// Serves a dish each second, `dishes` in all; returns "SECOND:VALUE" for every payment.
std::string Chain(LevelScore& score, int dishes, bool doubled = false) {
    std::string paid;
    for (int second = 0; second < 20; ++second) {
        // The clock moves before the dish is added, so a dish extends a chain only if the chain
        // survived this second. A payment by AddToCombo replaces what TickCombo returned for the
        // same second, so the text holds at most one entry per second.
        std::optional<int> value = score.TickCombo(1, doubled);
        if (second < dishes) value = score.AddToCombo(4, doubled);
        if (value) paid += std::to_string(second) + ":" + std::to_string(*value) + " ";
    }
    return paid;
}

TEST(LevelScore, AFullChainPaysAtOnceAndAShorterOneWhenItsTimeIsUp) {
    const struct {
        int combo_max, dishes;
        const char* paid;
    } cases[] = {{5, 2, ""},      {5, 3, "6:5 "},       {5, 4, "7:8 "},
                 {5, 5, "4:12 "}, {5, 8, "4:12 11:5 "}, {3, 4, ""}};
    // A shorter chain is paid four seconds after its last dish: three dishes end at second 2 and
    // pay at 6. Eight dishes pay 12 at second 4 for the first five, and the other three, served at
    // 5 to 7, pay 5 at 11. With combo_max 3, four dishes pay nothing.
    for (const auto& c : cases) {
        LevelScore score = Scoring(kObjectiveTurnover, c.combo_max);
        EXPECT_EQ(Chain(score, c.dishes), c.paid) << c.dishes << " dishes of " << c.combo_max;
        EXPECT_EQ(score.combo_count, 0);
    }
}

TEST(LevelScore, AChainThatWasPaidIsOver) {
    LevelScore score = Scoring(kObjectiveTurnover);
    for (int dish = 0; dish < 4; ++dish) score.AddToCombo(4, false);
    // A tick of exactly the remaining 4 seconds already ends the chain. The next dish therefore
    // starts a new chain at 1, while the 8 already earned stays in combo_bonus.
    EXPECT_EQ(score.TickCombo(4, false), 8);
    EXPECT_EQ(score.AddToCombo(4, false), std::nullopt) << "served in that very frame";
    EXPECT_EQ(std::tuple(score.combo_count, score.combo_bonus), std::tuple(1, 8));
}

TEST(LevelScore, CombosAreABonusUnlessTheyAreTheObjective) {
    LevelScore coins = Scoring(kObjectiveTurnover), combos = Scoring(kObjectiveCombo);
    Chain(coins, 8, true);
    Chain(combos, 8, true);
    // Eight dishes make one chain of five and one of three, 12 + 5 = 17. Doubling shows only where
    // combos are the objective: there the 34 goes to Progress() and the bonus stays 0.
    EXPECT_EQ(coins.combo_bonus, 17) << "the booster doubles no bonus";
    EXPECT_EQ(combos.combo_bonus, 0);
    EXPECT_EQ(combos.Progress(), 34);
}

TEST(LevelScore, TipsAndUnfinishedOrdersCountOnlyWhereCoinsAreTheObjective) {
    for (const auto& [objective, total, progress] :
         {std::tuple{kObjectiveTurnover, 28, 28}, {kObjectiveFee, 21, 1}}) {
        LevelScore score = Scoring(objective);
        score.AddOrder({.is_success = true, .turnover = 21, .tip = 2});
        score.AddOrder({.is_success = false, .turnover = 5});
        // With turnover as the objective, 21 + 2 + 5 = 28 counts both the tip and the failed
        // order. With the fee objective the total is 21, and progress is 1 although two orders
        // were added.
        EXPECT_EQ(score.Total(), total);
        EXPECT_EQ(score.Progress(), progress);
    }
}

TEST(LevelScore, EachMarkOfAHardLevelPaysOnce) {
    LevelScore score = Scoring(kObjectiveFood);
    for (const auto& [dishes, coins] : {std::pair{29, 0}, {30, 40}, {31, 40}, {100, 280}, {500, 280}}) {
        score.dishes = dishes;
        // ReachNextMark() takes one mark per call, hence the loop: going from 31 to 100 dishes
        // passes two marks at once and adds 80 + 160 to the 40 already paid.
        while (score.ReachNextMark()) {
        }
        EXPECT_EQ(score.mark_coins, coins) << dishes;
    }
}

TEST(LevelScore, ABoundaryBelongsToTheLowerTenth) {
    LevelScore score = Scoring(kObjectiveFood);
    // Ten dishes of 100 still give 0 and eleven give 1. Going past the objective gives 10, so code
    // that indexes by this result must expect eleven values, not ten.
    for (const auto& [dishes, tenth] : {std::pair{0, 0}, {10, 0}, {11, 1}, {100, 9}, {101, 10}}) {
        score.dishes = dishes;
        EXPECT_EQ(score.Tenth(), tenth) << dishes;
    }
}

TEST(ArrivalPlan, OrdersSetOffOneIntervalApartOrAtOnceWhenThatHasPassed) {
    ArrivalPlan plan;
    for (const float delay : {0, 3, 6, 9}) EXPECT_EQ(plan.Schedule(3, delay == 0), delay);
    plan.Tick(10, 3);
    EXPECT_EQ(plan.Schedule(3, false), 2) << "at 10 s, for 12 s";
    plan.Tick(60, 3);
    // By now the clock is far past the next free slot, so the order sets off at once with delay 0,
    // never a negative one. The wait time is 7, the length of this last tick, not the sum of the
    // ticks.
    plan.Tick(7, 3);
    EXPECT_EQ(plan.Schedule(3, false), 0);
    EXPECT_EQ(plan.user_wait_time(), 7);
}

TEST(ArrivalPlan, GoesRoundTheListAndStopsAtAnOrderThatMayNotCome) {
    ArrivalPlan plan;
    const auto any = [](int, float) { return true; };
    EXPECT_EQ(plan.Take(5, 4, 3, any), (std::vector{0, 1, 2, 3}));
    EXPECT_FALSE(plan.is_index_looped());
    // A refused order ends the take and is not skipped: index 1 is turned down after 4 and 0, and
    // the next call begins with 1 again.
    EXPECT_EQ(plan.Take(5, 4, 3, [](int index, float) { return index != 1; }), (std::vector{4, 0}));
    EXPECT_TRUE(plan.is_index_looped());
    EXPECT_EQ(plan.Take(5, 4, 3, [](int, float delay) { return delay < 7; }), (std::vector{1, 2}));
    // An empty list has no index to go round to, and must give an empty result even though four
    // orders are wanted.
    EXPECT_TRUE(ArrivalPlan().Take(0, 4, 3, any).empty());
}

}  // namespace
