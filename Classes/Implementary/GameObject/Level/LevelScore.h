// What a play has earned: coins, tips, hearts, dishes, combos and the marks of a hard level. Numbers only;
// GameLevel feeds it and tells the screen.
#pragma once

#include <optional>
#include <vector>

// What an order brings when it ends.
struct OrderPayment {
    bool is_success = false;  // all its dishes were served
    int turnover = 0, tip = 0;
    int by_booster = 0;  // the part of the turnover that a booster added
};

class LevelScore {
public:
    struct Rules {
        int objective_type = 0;  // ELevelObjectiveType; 0: no level
        int objective = 0;
        int combo_max = 0;              // after so many dishes a new chain begins
        std::vector<int> combo_values;  // coins for chains of 3, 4 and 5 dishes
        // The marks of a hard level: each is reached at a percentage of the objective, and pays coins.
        std::vector<int> mark_percents, mark_coins;
    };
    static constexpr int kLeastCombo = 3, kFullCombo = 5;

    LevelScore() = default;
    explicit LevelScore(Rules rules) : rules_(std::move(rules)) {}
    const Rules& rules() const { return rules_; }

    void AddOrder(const OrderPayment& payment);

    // --- Combos. A full chain pays at once, a shorter one when its time has run out: AddToCombo and
    // TickCombo return the value then. `doubled`: by the booster.
    std::optional<int> AddToCombo(float secs_for_next, bool doubled);
    std::optional<int> TickCombo(float dt, bool doubled);
    int ComboValue(int count) const;
    bool IsComboWorthy() const { return combo_count >= kLeastCombo && combo_count <= kFullCombo; }

    bool ReachNextMark();  // false: there's no further mark, or it isn't reached yet

    // --- Sums
    int Progress() const;   // in the objective's unit
    float Percent() const;  // of the objective
    int Tenth() const;      // 0 to 10; a boundary belongs to the lower tenth
    bool IsReached() const { return rules_.objective_type != 0 && Progress() >= rules_.objective; }
    int Total() const;  // coins

    int turnover = 0;    // includes the combos' coins if combos are the objective
    int by_booster = 0;  // the part of `turnover` from the booster, which may have been added in a pause
    int tips = 0, love = 0, dishes = 0;
    int combo_bonus = 0, combo_count = 0;
    float combo_secs = 0;  // left for the next dish
    int mark = -1;         // the last mark reached
    int mark_coins = 0;

private:
    int PayCombo(bool doubled);

    Rules rules_;
};
