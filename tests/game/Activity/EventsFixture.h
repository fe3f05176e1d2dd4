// The delivered events on Saturday, 26 December 2026 at 10:00. All are closed until a test opens some.
#pragma once

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "tests/game/Kitchen/StarterKitchen.h"

// Ids in the table of events.
enum : int {
    kStreakRow = 1,
    kLevelsRow = 2,
    kColoringRow = 3,
    kPondRow = 4,
    kPropLevelsRow = 5,
    kFlowerRow = 6,
    kGoodsRow = 7,
    kChefRow = 8,
    kDrinksRow = 9,
    kChefRaceRow = 10,
    kChestRow = 12,
    kDialRow = 13,
    kCookingRow = 14,
    kDriveInRow = 15,
    kTennisRow = 16,
    kBoatRow = 17,
    kDrawRow = 19,
    kTeaRow = 20,
    kPlatesRow = 24,
    kRoadRow = 25,
    kGrandRoadRow = 26,
    kDiningRow = 31,
    kHeartRow = 33,
    kCatRow = 35,
    kMultipleRow = 36,
    kBranchRow = 37,
    kPhotoRow = 3042,
    kDiceRow = 3044,
    kAdventureRow = 3043
};

// Takes the place of all menus of events and gifts, and notes what is asked of them.
class StandInMenus {
public:
    StandInMenus() {
        for (EActivityType kind = 0; kind < ActivityType::kAny; ++kind) Add(ActivityKind::Of(kind).menu);
        for (const EViewId menu :
             {ActivityMenu::kSinglePartyInLevel, ActivityMenu::kWelcome, ActivityMenu::kBranchPartyInLevel,
              ActivityMenu::kPropLevelsInLevel, ActivityMenu::kPhotoAlbum, ActivityMenu::kResultInLevel,
              ActivityMenu::kNotice, ActivityMenu::kSubsidiary, ActivityMenu::kDetainment})
            Add(menu);
    }
    ~StandInMenus() {
        for (const auto& [menu, opener] : replaced_) ActivityMenus::Register(menu, opener);
    }
    static void Remove(EViewId menu) { ActivityMenus::Register(menu, {}); }

    // Close and Leave run a copy of the callback: it may open another menu, which is added to `calls`.
    void Close() { Run(Callback(calls.back().then.next)); }
    void Leave() { Run(Callback(calls.back().then.finish)); }
    std::pair<EViewId, ActivityReason> Last() const {
        return calls.empty() ? std::pair(0, ActivityReason::Entry)
                             : std::pair(calls.back().menu, calls.back().reason);
    }

    std::vector<ActivityCall> calls;
    bool shows_panel = false;

private:
    void Add(EViewId menu) {
        if (menu == 0 || replaced_.contains(menu)) return;
        replaced_[menu] = ActivityMenus::Register(menu, [this](const ActivityCall& call) {
            if (call.reason == ActivityReason::Close && !std::exchange(shows_panel, false)) return false;
            calls.push_back(call);
            return true;
        });
    }

    std::map<EViewId, ActivityMenus::Opener> replaced_;
};

// Helpers for all tests of events, with or without screens.
struct EventsWorld {
    static constexpr int kHour = 3600, kDay = 24 * kHour;

    static void Change(TableLoader& table, const std::string& row) {
        rapidjson::Document json;
        ASSERT_FALSE(json.Parse(("[{" + row + "}]").c_str()).HasParseError()) << row;
        table.LoadTblFunc(json, true);
    }
    static void ChangeRow(int id, const std::string& cells) {
        Change(*StaticActivityTbl::SharedStaticActivityTbl(), "\"ID\": " + std::to_string(id) + ", " + cells);
    }
    // The piggy bank is the one event that is delivered open. It has no event menu.
    static void ClosePiggyBank() { ChangeRow(400, R"("IsOpen": 1)"); }
    // Opens the event for new players, too, and for three days from yesterday on.
    static void OpenRow(int id) {
        if (ActivityInfo::only_open) ActivityInfo::only_open->insert(id);
        ChangeRow(
            id, R"("IsOpen": 0, "ProgressLevelLimit": 0, "DateType": 0, "Date": "1|5", "Duration": 259200)");
    }

    static ActivityInfo& Event(int id) { return *Events().activity(id); }
    static ActivityInfo& Running(int id) {
        OpenRow(id);
        Events().CheckActivityLife();
        EXPECT_TRUE(Event(id).StartActivity()) << id;
        return Event(id);
    }
    static void Gain(int id, int amount) {
        EXPECT_TRUE(Event(id).AddProgress(ActivitySubType::kAny, amount, false)) << id;
    }
    static int Props(int id) {
        return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id)->GetProp();
    }
};

class EventsFixture : public StarterKitchen, public EventsWorld {
protected:
    EventsFixture() {
        Clock::Get().Fix("2026-12-26 10:00:00");
        for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
            if (row->menu() != 0) ChangeRow(id, R"("IsOpen": 1)");
        // Opens chapter 2: streaks need a next chapter.
        Change(*StaticChapterTbl::SharedStaticChapterTbl(), R"("ID": 2, "IsOpen": 0)");
        Start();
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports[feature].push_back(values);
        };
    }
    ~EventsFixture() override { FeatureList::on_event = {}; }

    // Lets time pass while the game runs, with a frame each second.
    static void Live(int secs) {
        for (; secs > 0; --secs) Frame(1);
    }
    static void Frame(double after_secs) {
        Clock::Get().Advance(after_secs);
        User().Tick(static_cast<float>(std::min(after_secs, 1.0)));
    }
    // Lets time pass while the game is in the background.
    static void Away(int secs) {
        Clock::Get().Advance(secs);
        Return();
    }
    static void AwayUntil(const char* time) {
        Clock::Get().Fix(time);
        Return();
    }
    static void Return() {
        Events().ReadActivities();
        Events().CheckActivityLife();
        Frame(0);
    }

    std::map<int, std::vector<GrowthTexts>> reports;
};
