// A flower that grows with each marked level won in a row, and lends boosters.
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class FlowerMasterRules : public EventRules {
    using EventRules::EventRules;

    // Returns the event also when the flower is full-grown: it still lends boosters.
    ActivityInfo* Event() const override { return Events().GetRunningFlowerMasterActivity(); }
    bool WantsMarkedLevel() const override { return Event(); }
    void OnWin() const override {}  // GameLevel::LengthenBoosterStreaks counts the win
    bool LendsBoosters(const LevelInfo& level, bool at_start) const override {
        const ChapterInfo* chapter = level.GetChapterInfo();
        return at_start && Event() && chapter && chapter->IsActivityLevel(&level);
    }
    int PictureAt(const ActivityInfo& event, int progress) const override {
        constexpr int kBud = 134018, kStages = 3;
        const int stage = event.GetRewardIndexByProgess(progress);
        return kBud + (stage <= kStages ? stage : 0);
    }
    // The boosters earned are for the next level. After the event's end no level lends any,
    // so nothing is at stake.
    bool IsAtStake() const override {
        return Event() && !Event()->IsTimeOut() && Event()->progress() != 0 && CountsLevel();
    }
    void GiveUp() const override { Event()->HandleFlowerMasterActivityLevelFailed(); }
    bool OnLeaving(const Leaving& leaving) const override {
        return IsAtStake() &&
               ActivityMenus::Open(
                   {.reason = ActivityReason::Quit, .activity = Event(), .then = leaving.then});
    }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* event = at == Arrival::Ends ? Event() : nullptr;
        if (!event || event->is_flower_shown() || !ActivityMenus::Has(event)) return false;
        event->SetFlowerShown();
        return ActivityMenus::Open({.reason = ActivityReason::Info, .activity = event, .then = ways});
    }
};
REGISTER_EVENT_RULES(FlowerMasterRules, ActivityType::kFlowerMaster)

}  // namespace
