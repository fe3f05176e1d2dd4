// The whole game on the map, with the reports to the growth engine and a callback that counts its runs.
#pragma once

#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "tests/game/Screen/Map/InTheCity.h"

class Greeted : public InTheCity {
protected:
    Greeted() {
        Clock::Get().Fix("2026-12-26 10:00:00");
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports[feature].emplace_back(values.begin(), values.end());
        };
    }
    ~Greeted() override { FeatureList::on_event = {}; }

    // The parameter's values in the reports of this feature.
    std::string Reported(int feature, int parameter) {
        std::string values;
        for (auto& report : reports[feature]) values += (values.empty() ? "" : " ") + report[parameter];
        return values;
    }

    int closes = 0;
    const Callback count = [this] { ++closes; };
    std::map<int, std::vector<std::map<int, std::string>>> reports;
};
