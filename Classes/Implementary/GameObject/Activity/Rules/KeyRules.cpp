// The treasure chest and the dial count the keys of main levels.
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

constexpr int kKeys = 7;

class OvercomeDialRules : public EventRules {
    using EventRules::EventRules;

    void OnWin() const override {
        const LevelInfo& level = *Level().level_info();
        if (level.IsMainlineLevel() && level.key_got_this_play && Event())
            Event()->AddProgress(kKeys, 1, false);
    }
};
REGISTER_EVENT_RULES(OvercomeDialRules, ActivityType::kOvercomeDial)

class TreasureChestRules : public EventRules {
    using EventRules::EventRules;

    bool CountsLevel() const override {
        return Event() && Event()->CanAddProgress() && Level().level_info()->key_got_this_play;
    }
    bool IsBesideResult() const override {
        const LevelInfo& level = *Level().level_info();
        return Event() && level.IsMainlineLevel() &&
               level.IsLevelExsitKey(Level().GetCurLevelPlayProgressType());
    }
    bool OffersReward(bool, bool) const override { return true; }
    void OnWin() const override {
        const LevelInfo& level = *Level().level_info();
        if (level.IsMainlineLevel() && level.progress > 0 && level.IsLevelExsitKey(level.progress) && Event())
            Event()->AddProgress(kKeys, 1, false);
    }
};
REGISTER_EVENT_RULES(TreasureChestRules, ActivityType::kTreasureChest)

}  // namespace
