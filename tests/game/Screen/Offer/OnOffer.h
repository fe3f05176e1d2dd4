// Offers on the map: ways to start, buy and close them, and the reports that the game makes.
#pragma once

#include "../Map/InTheCity.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"

class OnOffer : public InTheCity {
protected:
    OnOffer() { Clock::Get().Fix("2026-12-26 10:00:00"); }
    ~OnOffer() override { FeatureList::on_event = {}; }

    void SetUp() override {
        InTheCity::SetUp();
        Own(100, 10);
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports_[feature].push_back(values);
        };
    }

    static GiftInfo& Gift(int id) { return *PlayerLists::GetGiftList()->gift(id); }
    Callback Closing() {
        return [this] { ++closed; };
    }

    // Starts the first event that sells the gift, whatever the day and the player's progress.
    static ActivityInfo* StartEventOf(int gift) {
        User().is_all_maps_open_ = User().is_dev_party_ = true;
        ActivityInfo::only_open.reset();
        for (ActivityInfo* event : PlayerLists::GetActivityList()->GetPriorityActivities()) {
            if (event->GetGift(0) != &Gift(gift)) continue;
            User().dev_party_id_ = event->GetActivityID();
            event->StartLife();
            Gift(gift).SetActivity(event);
            return event;
        }
        return nullptr;
    }
    // Starts a strategy once. The script's line alone would start it again as soon as it ends.
    bool StartOnce(int strategy) {
        if (!Script("strategy " + std::to_string(strategy))) return false;
        rapidjson::Document never;
        Strategies().strategy(strategy)->GetSampleSolutionInfo()->Override(
            never.Parse(R"json({"Conditions": "[{(0)}]"})json"));
        return GiftList::ExistGift(strategy);
    }
    bool Close() { return Script("tap Panel_gift/Image_close\nwait for no Panel_gift\nwait 0.5"); }
    bool Pay(const std::string& card) { return Script("tap " + card + "/Button_buy\ntap Sheet_pay"); }
    bool PopGift(int gift) {
        return ActivityMenus::OpenGift({StartEventOf(gift), &Gift(gift), Closing()}) && Script("wait 2.5");
    }
    bool Buy(const std::string& card, const std::string& sheet = "Sheet_pay") {
        return Script("tap " + card + "/Button_buy\ntap " + sheet +
                      (sheet == "Sheet_pay" ? "\nwait 4" : "\ntap Button_ok\nwait 1"));
    }

    // One line for each report of the feature: the values of these parameters.
    std::vector<std::string> Reported(int feature, std::initializer_list<int> params) {
        std::vector<std::string> lines;
        for (GrowthTexts& values : reports_[feature]) {
            std::string& line = lines.emplace_back();
            for (int param : params) line += (line.empty() ? "" : " ") + values[param];
        }
        return lines;
    }
    void ForgetReports() { reports_.clear(); }

    int closed = 0;

private:
    std::map<int, std::vector<GrowthTexts>> reports_;
};
