// The whole game on the map on a Saturday at 10:00, for a player who has won ten levels and holds 40 gems.
#pragma once

#include <gmock/gmock.h>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "tests/game/Screen/Map/InTheCity.h"

// Puts a player with ten won levels, 500 coins and 40 gems on the city map, and gives its tests
// ways to press widgets and read stock. SetUp hooks on_event only after the levels and the wallet
// are in place, so reports_ starts without the preparation's own reports. Tests hand count_close
// to a screen and read closes to see how often it was run.
class AtTheShops : public InTheCity {
protected:
    AtTheShops() { Clock::Get().Fix("2026-12-26 10:00:00"); }
    // The hook is static and captures this, so it is emptied before reports_ goes.
    ~AtTheShops() override { FeatureList::on_event = {}; }

    void SetUp() override {
        InTheCity::SetUp();
        WinKeys(10);
        Own(500, 40);
        PlayerLists::GetFunctionPropList()->CheckFunctionPropsLockInfo();
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports_.emplace_back(feature, values);
        };
    }

    // The parameter's values in the reports of this feature.
    std::vector<int> Reported(int feature, int param) const {
        std::vector<int> answers;
        for (const auto& report : reports_)
            if (report.first == feature && report.second.contains(param))
                answers.push_back(std::stoi(report.second.at(param)));
        return answers;
    }
    static int Held(int prop) { return FindProp(prop)->GetProp(); }
    bool Tap(Node* parent, std::string_view path, float then_wait = 1) {
        auto* widget = Find<Widget>(parent, path);
        // A missing or hidden widget gives false without a press, yet the time in then_wait still
        // passes.
        const bool is_pressed = widget && widget->ShownInScene() && widget->Press();
        Play(then_wait);
        return is_pressed;
    }

    int closes = 0;
    const Callback count_close = [this] { ++closes; };

private:
    std::vector<std::pair<int, GrowthTexts>> reports_;
};
