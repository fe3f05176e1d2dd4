/*
 * Adds up what a play earns and measures it against the objective. Orders enter through AddOrder,
 * dishes through AddToCombo and elapsed time through TickCombo; all three change the same public
 * sums. Progress picks the sum that the objective counts, and Percent, Tenth and ReachNextMark
 * build on it.
 */
#include "Implementary/GameObject/Level/LevelScore.h"

#include "Implementary/Data/Static/Level/StaticLevel.h"

void LevelScore::AddOrder(const OrderPayment& payment) {
    // A failed order still brings its turnover if turnover is the objective, but no tip and no
    // heart.
    if (payment.is_success || rules_.objective_type == kObjectiveTurnover) {
        turnover += payment.turnover;
        by_booster += payment.by_booster;
    }
    if (!payment.is_success) return;
    tips += payment.tip;
    ++love;
}

std::optional<int> LevelScore::AddToCombo(float secs_for_next, bool doubled) {
    // With a combo_max of 5, a sixth dish in time starts a new chain at 1.
    const bool goes_on = combo_secs > 0 && combo_count < rules_.combo_max;
    combo_count = goes_on ? combo_count + 1 : 1;
    combo_secs = secs_for_next;
    if (combo_count != kFullCombo) return {};
    return PayCombo(doubled);
}

// The combo's count outlives its time by one tick, in which the HUD still reads it.
std::optional<int> LevelScore::TickCombo(float dt, bool doubled) {
    if (combo_count <= 0) return {};
    if (combo_secs <= 0) {
        combo_count = 0;
        combo_secs = 0;
        return {};
    }
    combo_secs -= dt;
    // A chain of 5 or more is left out because AddToCombo paid it at the fifth dish. The tick that
    // uses up the time pays a shorter one, once.
    if (combo_secs > 0 || combo_count < kLeastCombo || combo_count >= kFullCombo) return {};
    return PayCombo(doubled);
}

int LevelScore::ComboValue(int count) const {
    return count < kLeastCombo ? 0 : EntryOr0(rules_.combo_values, count - kLeastCombo);
}

int LevelScore::PayCombo(bool doubled) {
    const int value = ComboValue(combo_count);
    if (rules_.objective_type == kObjectiveCombo) {
        // A doubled value of 10 adds 20 to the turnover, 10 of it by the booster. Under other
        // objectives doubling changes nothing.
        turnover += doubled ? 2 * value : value;
        by_booster += doubled ? value : 0;
    } else {
        combo_bonus += value;
    }
    return value;
}

bool LevelScore::ReachNextMark() {
    const int next = mark + 1;
    if (next >= std::ssize(rules_.mark_coins)) return false;
    // Multiplying both sides avoids rounding, and 64 bits avoid overflow: 50 percent of 300 is
    // reached at 150, as 15000 >= 15000. One call advances one mark at most.
    if (Progress() * 100LL < static_cast<long long>(EntryOr0(rules_.mark_percents, next)) * rules_.objective)
        return false;
    mark = next;
    mark_coins += rules_.mark_coins[next];
    return true;
}

int LevelScore::Progress() const {
    switch (rules_.objective_type) {
        case kObjectiveTurnover:
            return Total();
        case kObjectiveFee:
            return love;
        case kObjectiveFood:
            return dishes;
        case kObjectiveCombo:
            return turnover;
        default:
            return 0;
    }
}

float LevelScore::Percent() const {
    return rules_.objective > 0
               ? 100.f * static_cast<float>(Progress()) / static_cast<float>(rules_.objective)
               : 0;
}

int LevelScore::Tenth() const {
    // With an objective of 200 a step is 20: a progress of 20 is still tenth 0, 21 is tenth 1.
    const int step = rules_.objective / 10, progress = Progress();
    int tenth = 0;
    while (tenth < 10 && progress > (tenth + 1) * step) ++tenth;
    return tenth;
}

int LevelScore::Total() const {
    return turnover + (rules_.objective_type == kObjectiveTurnover ? tips : 0) + combo_bonus + mark_coins;
}
