/*
 * Counts energy up to kFull and works out from one stored date how much has come back. Consume
 * starts the clock when a point is spent and none is running. CatchUp turns the time since then
 * into points through Recover, which moves the clock on or clears it when the stock is full.
 */
#include "Implementary/Data/Dynamic/Core/Player/EnergyStock.h"

#include <algorithm>

#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"

void EnergyStock::Fields(RecordFields& fields) {
    const bool has_count = fields.HasMore();
    fields.Int(count_).Text(since_);
    count_ = std::max(count_, 0);
    // Without a stored count, `shown` keeps its value.
    if (has_count) shown = count_;
}

int EnergyStock::Interval() const { return ConstantValue(interval_); }

float EnergyStock::SecondsLeft() const {
    return IsRecovering() ? static_cast<float>(Utils::SecondsLeft(since_, Interval())) : 0;
}

float EnergyStock::SecondsUntilFull() const {
    // SecondsLeft covers the next point, and the others take a whole interval each. With 2 points,
    // an interval of 600 and 100 seconds left, that's 100 + 2 * 600 = 1300.
    return IsFull() ? 0 : SecondsLeft() + static_cast<float>((kFull - 1 - count_) * Interval());
}

void EnergyStock::StartClock(int offset) { since_ = Utils::getSystemTimeFormatForDay(offset); }

bool EnergyStock::Consume(int offset) {
    if (count_ < 1) return false;
    // Tested before the count drops: Set can leave an old date in a full stock, which would then
    // pass for a running clock.
    if (!IsRecovering()) StartClock(offset < Interval() ? offset : 0);
    --count_;
    return true;
}

bool EnergyStock::Recover(int count, bool keep_clock, int offset) {
    if (IsFull()) return false;
    // Limited before the addition, so a huge count can't overflow.
    count = std::min(count, kFull);
    count_ = std::min(count_ + count, kFull);
    shown = std::min(shown + count, kFull);
    if (IsFull())
        since_.clear();
    else if (!keep_clock)
        StartClock(offset);
    return true;
}

void EnergyStock::Set(int count) {
    const bool was_recovering = IsRecovering();
    shown = count_ = count;
    if (!IsFull() && !was_recovering) StartClock(0);
}

EnergyStock::Gain EnergyStock::CatchUp() {
    const int interval = Interval();
    if (!IsRecovering() || interval <= 0) return {};
    if (Utils::BeginAnewIfAhead(since_)) return {.changed = true};
    const int64_t elapsed = Utils::getSecondsDistanceDate(since_);
    const int64_t earned = elapsed / interval;
    if (earned < 1) return {};
    const int gained = static_cast<int>(std::min<int64_t>(earned, kFull - count_));
    // The remainder carries over: with an interval of 600, 1500 seconds earn 2 points and the new
    // clock starts 300 seconds back.
    Recover(gained, false, static_cast<int>(elapsed % interval));
    return {.count = gained, .overflowed = earned > gained, .changed = true};
}
