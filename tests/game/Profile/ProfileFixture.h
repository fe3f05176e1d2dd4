// A new player's game with the delivered content, on Saturday, 26 December 2026 at 10:00.
#pragma once

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "tests/game/Kitchen/StarterKitchen.h"

class Profile : public StarterKitchen {
protected:
    Profile() {
        Clock::Get().Fix("2026-12-26 10:00:00");
        Start();
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports.emplace(feature, values);
        };
    }
    ~Profile() override { FeatureList::on_event = {}; }

    static void StartWith(ERecordId id, const std::string& text) {
        Store(id, text);
        Start();
    }
    // Lets `secs` pass with a single frame at their end, as a stay in the background does.
    static void Pass(double secs) {
        Clock::Get().Advance(secs);
        User().Tick(1.f / 60);
    }

    static constexpr int kHour = 3600, kDay = 24 * kHour;
    std::multimap<int, GrowthTexts> reports;
};
