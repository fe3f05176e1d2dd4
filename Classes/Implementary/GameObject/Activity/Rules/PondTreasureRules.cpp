// A daily game against many opponents: see PondTreasure.
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "engine/base/Clock.h"

namespace {

class PondTreasureRules : public EventRules {
    using EventRules::EventRules;

    // Without matched opponents there is no game to show, although the event may be running.
    ActivityInfo* ShownEvent() const override {
        ActivityInfo* pond = Event();
        return pond && pond->IsPondTreasureMatched() ? pond : nullptr;
    }
    bool OnBegin(ActivityInfo& pond) const override { return pond.CanShowPondTreasure(); }
    bool IsBesideResult() const override { return CountsLevel() && ShownEvent(); }
    bool IsAtStake() const override { return LosesProgress(); }
    // LosesProgress() comes first because Event() is used without a check for null.
    void GiveUp() const override {
        if (LosesProgress()) Event()->GiveUpProgress();
    }
    void OnGain(ActivityInfo& pond, int) const override {
        constexpr int kNotShown = 100;
        pond.HandleFeatureActivtyProgress();
        // Set last, so that it replaces whatever the call above left there. OnArrival takes a
        // value above 0 as a gain still to be shown.
        pond.progress_add = kNotShown;
    }
    // Keeps the progress from before the loss, by which OnArrival recognises a loss later.
    void OnLoss(ActivityInfo& pond, int before) const override {
        pond.progress_before = before;
        pond.LosePondTreasureMatch();
    }
    // Only the last reward is offered.
    bool OffersReward(bool is_last) const override { return is_last; }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* pond = at == Arrival::Matches ? Showable() : nullptr;
        if (!pond || pond->IsPondTreasureFreezing()) return false;
        // A progress below progress_before means a loss: 0 after 4 isn't reached. A loss opens the
        // menu even without a gain or matched opponents.
        const bool reached = pond->progress() >= pond->progress_before;
        if (reached && (pond->progress_add <= 0 || !pond->IsPondTreasureMatched())) return false;
        // The freeze begins as the loss is shown, not when it happens. The constant is in minutes:
        // 15 would give 900 seconds. While the freeze lasts, the check above keeps the menu from
        // opening again.
        if (!reached)
            pond->SetPondTreasureFreezeEndTime(Clock::Get().Seconds() +
                                               60.0 * ConstantValue(ConstantId::kPondFreezeMinutes));
        return ActivityMenus::Open({.reason = ActivityReason::Info, .activity = pond, .then = ways});
    }
};
REGISTER_EVENT_RULES(PondTreasureRules, ActivityType::kPondTreasure)

}  // namespace
