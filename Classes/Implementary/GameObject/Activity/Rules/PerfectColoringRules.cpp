// A picture that gets a colour with each won level of the newest chapter.
#include <algorithm>

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class PerfectColoringRules : public EventRules {
    using EventRules::EventRules;

    bool IsAtStake() const override { return LosesProgress(); }
    // Remembers the highest progress reached, so that OnArrival can tell that the picture has lost
    // colours. If giving up changes nothing, progress_before becomes 0 instead.
    void GiveUp() const override {
        ActivityInfo* picture = Event();
        if (!picture) return;
        // Must be read before GiveUpProgress, which can lower the progress.
        const int before = std::max(picture->progress_before, picture->progress());
        picture->GiveUpProgress();
        picture->SetPictureShown(0);
        picture->progress_before = before == picture->progress() ? 0 : before;
    }
    bool OffersReward(bool) const override { return true; }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        constexpr int kPartsOfPicture = 3;  // the last part has a reward, which opens the menu anyway
        ActivityInfo* event = at == Arrival::Progress ? Showable() : nullptr;
        // Each progress is shown once, and only while it isn't above progress_before.
        if (!event || event->progress() == event->picture_shown() ||
            event->progress() > event->progress_before)
            return false;
        // A negative part means that no objective equals this progress. Parts 0 and 1 open the
        // menu, part 2 doesn't, then 3 and 4 do and 5 doesn't.
        const int part = event->static_activity()->objective_index_equal(event->progress());
        if (part < 0 || part % kPartsOfPicture == kPartsOfPicture - 1) return false;
        // Noted before the menu opens, so the same progress isn't tried again even if the menu
        // can't open.
        event->SetPictureShown(event->progress());
        return ActivityMenus::Open({.reason = ActivityReason::Info, .activity = event, .then = ways});
    }
};
REGISTER_EVENT_RULES(PerfectColoringRules, ActivityType::kPerfectColoring)

}  // namespace
