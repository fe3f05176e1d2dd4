// The timed events of the delivered tables in the running game: on the map, in the HUD and through levels.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/SchemeManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Progress/WinningStreakActivityMenuView.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Random.h"
#include "engine/widgets/Text.h"
#include "tests/game/Activity/EventsFixture.h"
#include "tests/game/WholeGame.h"

namespace {

// Runs the events in the whole game with its screens. Unlike EventsFixture, it does not close the
// delivered rows first, so a test prepares the tables itself in the callback that it gives to
// Arrive(). The scripts then act as the player, and "ledger" clears away pop-ups that would cover
// what comes next.
class EventsInTheGame : public WholeGame, public EventsWorld {
protected:
    // Brings the game to the map on the day for which EventsFixture.h describes the events. The
    // clock and the random seed are fixed before the start, so that each run sees the same dates
    // and draws. `prepare` runs within the start, so rows that it opens are already open when the
    // map appears.
    void Arrive(const Callback& prepare = {}) {
        Clock::Get().Fix("2026-12-26 10:00:00");
        Random::Get().Seed(1);
        ASSERT_TRUE(StartToMap([&] {
            User().is_close_tutors_ = true;
            ::Run(prepare);
        }));
        PlayerLists::GetLevelList()->pass_num = 5;  // a beginner's guests would wait for ever
    }
    static FrameMenuView& Hud() { return *Views().GetExistFrameMenuView(); }
    // The button of an event in the HUD's list, or null while the event has none there.
    static const Widget* Entry(int id) { return Hud().parts().activities.list().Find(id); }

    // Enters a level by its LevelInfo, for levels that a test gets from a chapter or from the
    // endless list. It returns once the level is on the screen, which is where Win() begins.
    bool Cook(const LevelInfo* level) {
        Runtime().SelectLevel(level);
        Runtime().GoToLevel();
        return Script("wait for Loading\nwait for GamePlay");
    }
    // Needs a level on the screen, from Cook() or from a script's "enter level". It ends on the
    // map, where the pop-ups after the level may still be open; LeaveTheRestaurant() or "ledger"
    // closes them.
    bool Win() { return Script("play level\ntap result_success/Button_continue\nwait for GameMap"); }
    // Closes the pop-ups after a level. Returns whether the player can then leave the restaurant's screen.
    bool LeaveTheRestaurant() { return Script("ledger") && Hud().IsBlockIn(HudBlock::kEnergy); }
};

// The piggy bank is closed here, so the list must be quite empty. The seven rounds check Saturday
// to Friday: each one looks at its day first, then lets 86400 seconds pass and wins a level, so
// that later days are also reached through a level.
TEST_F(EventsInTheGame, NoneButThePiggyBankShowsOnAnyDayOfTheWeek) {
    Arrive(ClosePiggyBank);
    for (int day = 0; day < 7; ++day) {
        ASSERT_TRUE(Script("ledger")) << day;  // closes the day's gifts and offers
        EXPECT_THAT(Events().GetUIActivities(), testing::IsEmpty()) << day;
        ASSERT_TRUE(Script("background 86400\nenter level 1 11 1") && Win());
    }
}

TEST_F(EventsInTheGame, GoodsAreCountedFromALevelUntilTheirTimeIsOver) {
    Arrive([] { OpenRow(kGoodsRow); });
    Event(kGoodsRow).StartActivity();
    ASSERT_TRUE(Script("enter level 1 2 1") && Win() && LeaveTheRestaurant());
    EXPECT_GT(Event(kGoodsRow).progress(), 0);
    while (Event(kGoodsRow).GetReward()) continue;

    // Goes to five seconds before the end and waits two, so the button must still be there with
    // about three seconds left. Play(5) then crosses the end. All rewards were taken before, so
    // that time alone decides.
    ASSERT_TRUE(Script("background " + std::to_string(Event(kGoodsRow).GetLifeLeftSecs() - 5) + "\nwait 2"));
    EXPECT_TRUE(Entry(kGoodsRow));
    Play(5);
    EXPECT_FALSE(Entry(kGoodsRow));
}

TEST_F(EventsInTheGame, AMenuLendsItsButtonWhichCountsDownAndComesBack) {
    Arrive([] { OpenRow(kChefRow); });
    Event(kChefRow).StartActivity();
    // The cast is to a reference, so a menu of another type throws here instead of giving a null
    // pointer.
    auto& menu = dynamic_cast<EventView&>(*Views().GetViewForce(Event(kChefRow).static_activity()->menu()));
    const Ref<Node> host = Make<Node>();
    CurrentScreen()->AddChild(host);
    // The button moves into the host, which has it as its one child until ReturnActivityBtn()
    // takes it out again.
    Node* button = menu.BorrowActivityBtn(host);
    ASSERT_TRUE(host->Children().size() == 1 && button->Visible());
    const auto time_left = [&] { return Find<Text>(button, "Image_time/Text_time")->String(); };
    const std::string before = time_left();
    // More than an hour, so the text must change even if it shows no minutes. The button hangs in
    // the foreign host all the while, which proves that its countdown goes on there.
    ASSERT_TRUE(Script("background 3700"));
    EXPECT_NE(time_left(), before);
    menu.ReturnActivityBtn();
    EXPECT_TRUE(host->Children().empty());
}

TEST_F(EventsInTheGame, TheLevelsEventShowsItsTrackBesideItsButton) {
    Arrive([] { OpenRow(kLevelsRow); });
    ASSERT_TRUE(Script("ledger"));
    ASSERT_TRUE(Event(kLevelsRow).IsRunning());
    // The same strip is checked in both of its forms: with false it has the limit but no start
    // button, and with true its rewards and its help can be tapped.
    ASSERT_TRUE(ShowLevelsStrip(false));
    EXPECT_TRUE(Script("expect Image_info/Image_limit3 \"7\"\nexpect no Image_info/Button_start"));
    ASSERT_TRUE(ShowLevelsStrip(true));
    // The tap opens the note about a reward. A change of the window's size must close that note,
    // and the help button must still answer afterwards in the new layout.
    EXPECT_TRUE(
        Script("tap Image_info/Image_reward1\nwait 0.5\nexpect Node_info/Image_info\n"
               "resize 1280 720\nwait 0.1\nexpect no Node_info/Image_info\n"
               "tap Image_info/Button_help\nwait for Panel_help"));
}

TEST_F(EventsInTheGame, TheStreakHasASecondDressing) {
    Arrive([] { OpenRow(kStreakRow); });
    ASSERT_TRUE(Script("ledger"));
    WinningStreakActivityMenuView& view = *Views().GetWinningStreakActivityMenuView();
    ASSERT_TRUE(view.EnterInfo({.activity = &Event(kStreakRow)}));
    EXPECT_TRUE(Script("wait 1\nexpect no Node_hearts\nexpect Image_trophy"));
    // Changes the dressing of the view that is already open: the hearts replace the trophy, and
    // neither may be seen together with the other.
    view.InitQiXiInfo();
    EXPECT_TRUE(Script("expect Node_hearts\nexpect no Image_trophy"));
}

TEST_F(EventsInTheGame, WhoSeeksAnOutfitOnTheRoadSeesWhatTheyHaveEarned) {
    // The reward at this step supplies the outfit's id for the menu. The step lies far beyond what
    // the 48 badges below reach.
    constexpr int kOutfitStep = 14;
    Arrive([] { OpenRow(kRoadRow); });
    ASSERT_TRUE(Script("ledger"));
    Gain(kRoadRow, 48);
    const RewardInfo* outfit = ChefRoad().getRewardInfo(kOutfitStep);
    ASSERT_TRUE(
        ActivityMenus::Open({.activity = &Event(kRoadRow), .value = outfit->static_reward()->object_id()}));
    // Of the 48 badges, 45 are used up by the grades reached so far, which leaves 3 of the 25 for
    // the next one. The van shows grade 4, the player's own, and not the step of the outfit that
    // was asked for.
    EXPECT_TRUE(Script("wait 2\nexpect Text_process \"3/25\"\nexpect van/Text_grade \"4\""));
}

// The first two grades of this level bring a badge each, the third brings two.
TEST_F(EventsInTheGame, AWinReportsTheBadgesThatItBrings) {
    Arrive([] { OpenRow(kRoadRow); });
    ASSERT_TRUE(Script("ledger"));
    std::string reported;
    // Writes each report as gain/total, so the three wins read 1/1, 1/2 and 2/4: the total already
    // includes the gain.
    FeatureList::on_event = [&](int feature, const GrowthTexts& values) {
        if (feature == FeatureId::kActivityCollect)
            reported += values.at(ParamId::kCollectItem) + "/" + values.at(ParamId::kCollectCount) + " ";
    };
    for (const char* grade : {"1", "2", "3"})
        EXPECT_TRUE(Script("easy levels 1\nenter level 1 5 " + std::string(grade)) && Win()) << grade;
    // The handler holds a reference to `reported`, so it must be gone before that string is.
    FeatureList::on_event = {};
    EXPECT_EQ(reported, "1/1 1/2 2/4 ");
    EXPECT_EQ(Event(kRoadRow).progress(), 4);
}

TEST_F(EventsInTheGame, OnlyTheLevelsOfARankedPartyAreReportedWithThePlayersPlace) {
    Arrive([] { OpenRow(kPhotoRow); });
    ASSERT_TRUE(Script("ledger\neasy levels 1"));
    Event(kPhotoRow).StartActivity();
    std::string reported;
    FeatureList::on_event = [&](int feature, const GrowthTexts& values) {
        if (feature == FeatureId::kRankActivity)
            reported += values.at(ParamId::kLevelRow) + ":" + values.at(ParamId::kLevelResult) + " ";
    };
    // The party's level comes first and the ordinary one second, both with the event running. The
    // expected text has one entry, for level row 138001, so the second win must add nothing.
    EXPECT_TRUE(Script("party level 3042 1") && Win() && Script("ledger"));
    EXPECT_TRUE(Script("enter level 1 5 1") && Win() && Script("ledger"));
    FeatureList::on_event = {};
    EXPECT_EQ(reported, "138001:0 ");
}

TEST_F(EventsInTheGame, AMarkedLevelThatAVideoStartsHasTheFlowersBoostersToo) {
    Arrive([] { OpenRow(kFlowerRow); });
    // Scripts name events by their row ids, here 6 for kFlowerRow. If an id in EventsFixture.h
    // changes, the scripts must change with it.
    ASSERT_TRUE(
        Script("skip to 1 12\nledger\nevent 6\nevent 6 progress 2\ntap activity_6\nwait 1\n"
               "tap Panel_main/Button_start\nwait 2\nsheets confirm"));
    // The button is shown by hand, so that the tap does not depend on whether the map offers a
    // video at this moment. The level must then start with both boosters, as it would from the
    // usual button.
    Views().GetGameChapterView()->FindWidget("Node_detail/Node_level/Button_free")->Show();
    ASSERT_TRUE(Script("tap Node_level/Button_free\nwait for GamePlay\nwait 9"));
    EXPECT_TRUE(Boosters().IsAttachProp(BoosterId::kInstantCookTimer));
    EXPECT_TRUE(Boosters().IsAttachProp(BoosterId::kSlowComboTimer));
}

TEST_F(EventsInTheGame, ASeasonPassThatIsOfferedCanBeDeclined) {
    Arrive([] { OpenRow(kRoadRow); });
    ASSERT_TRUE(Script("ledger"));
    // The offer opens directly, or with many rewards behind a panel that lists them first. Both
    // ways must lead to the same purchase panel and end alike when it is closed.
    for (const bool has_many : {false, true}) {
        int ends = 0, reports = 0;
        // Adds one for each report of a gift that pops up, and nothing for other features.
        FeatureList::on_event = [&](int feature, const GrowthTexts&) {
            reports += feature == FeatureId::kGiftPop;
        };
        ASSERT_TRUE(ActivityMenus::Open({.reason = ActivityReason::Offer,
                                         .activity = &Event(kRoadRow),
                                         .then = {[&] { ++ends; }},
                                         .has_many_rewards = has_many}));
        EXPECT_EQ(reports, 1) << has_many;
        // The panel of final rewards has to be passed only when there are many; otherwise the
        // script is skipped.
        ASSERT_TRUE(!has_many || Script("tap Panel_final_rewards/Button_start"));
        EXPECT_TRUE(
            Script("wait for Panel_purch_gift\nwait 1\ntap Panel_purch_gift/Image_close\n"
                   "wait for no Panel_purch_gift"))
            << has_many;
        // Declining must call the caller's `next` exactly once: without it the caller would wait
        // for ever, and a second call would carry on twice. The report belongs to the opening, so
        // closing may not add another.
        EXPECT_EQ(ends, 1) << has_many;
        EXPECT_EQ(reports, 1) << has_many;
        FeatureList::on_event = {};
    }
}

TEST_F(EventsInTheGame, AnInvitationLetsInOnceThePartyHasBegun) {
    Arrive([] {
        ActivityInfo::only_open = {kPhotoRow};
        // OpenRow() would also set the date to yesterday. Here the delivered date stays, so the
        // party is announced but has not begun, which is what the first half of the test needs.
        ChangeRow(kPhotoRow, R"("IsOpen": 0, "ProgressLevelLimit": 0)");
    });
    ASSERT_TRUE(Script("ledger"));
    std::string ran;
    // The first callback is `next`, for a menu that is closed, and the second `finish`, for one
    // that leads elsewhere. Each leaves its word in `ran`, which shows which of them was called
    // and how often.
    ASSERT_TRUE(ActivityMenus::Open({.reason = ActivityReason::New,
                                     .activity = &Event(kPhotoRow),
                                     .then = {[&] { ran += "next "; }, [&] { ran += "finish "; }},
                                     .menu = ActivityMenu::kWelcome}));
    // The screen stays open across the party's beginning: 180000 seconds are 50 hours, and the
    // party begins in two days. The button must change from "Coming soon" to "Play" without being
    // opened anew.
    ASSERT_TRUE(Script("wait 2\nexpect Button_start \"Coming soon\"\nbackground 180000\nwait 61"));
    EXPECT_TRUE(Event(kPhotoRow).IsAlive());
    ASSERT_TRUE(Script("expect Button_start \"Play\"\ntap Button_start\nwait 1"));
    // The player goes into the party, so `next` must not run as well; it would open whatever was
    // waiting behind the invitation.
    EXPECT_EQ(ran, "finish ");
}

// With every limit lifted, many events want to show something after a level. The player must still
// get away from the map after each way to end one: by winning, by giving up and by losing.
TEST_F(EventsInTheGame, AllAtOnceHoldNeitherTheMapNorALevelUp) {
    Arrive([] {
        User().is_all_maps_open_ = true;
        // Lifts the restriction to chosen events altogether, where OpenRow() would just add a row
        // to it.
        ActivityInfo::only_open.reset();
        for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
            ChangeRow(id, R"("ProgressLevelLimit": 0)");
    });
    for (ActivityInfo* event : Events().GetNewActivities()) event->StartActivity();
    EXPECT_GT(Events().GetUIActivities().size(), 5u);
    ASSERT_TRUE(Script("enter level 1 2 1") && Win());
    EXPECT_TRUE(LeaveTheRestaurant());
    EXPECT_TRUE(Hud().parts().activities.GetActivityBtn(kPhotoRow, false)) << "begins in two days";

    // Gives up through the pause menu, so the lost panel is left without a win.
    ASSERT_TRUE(
        Script("enter level 1 3 1\ntap Image_pause\ntap pause/Button_back\ntap Panel_game_lost/Button_back"));
    EXPECT_TRUE(LeaveTheRestaurant());
    // Loses by doing nothing. The first "back" declines the help that level_prop offers, the
    // second leaves the result.
    ASSERT_TRUE(
        Script("enter level 1 3 1\nwait 50\nwait for level_prop\nwait 1\nback\nwait for result_faild\nwait "
               "2\nback"));
    EXPECT_TRUE(LeaveTheRestaurant());
}

// The parameter says where gifts pop up. True: on the map, where the caller says how many may come. False:
// beside the revive menu, where two come.
class EventGifts : public EventsInTheGame, public testing::WithParamInterface<bool> {};

TEST_P(EventGifts, PopTwoAtATime) {
    Arrive([] {
        for (const int id : {kStreakRow, kLevelsRow, kColoringRow, kGoodsRow}) OpenRow(id);
    });
    ASSERT_TRUE(Script("ledger\nstrategy 17"));
    for (ActivityInfo* event : Events().GetNewActivities()) event->StartActivity();
    std::vector<Callback> closes;
    std::map<int, ActivityMenus::GiftOpener> replaced;
    for (const GiftInfo* gift : Events().GetAliveActivityGifts(true, true, false, false))
        if (const int type = gift->static_gift()->gift_type(); !replaced.contains(type))
            replaced[type] = ActivityMenus::RegisterGift(
                type, [&](const GiftCall& call) { return closes.push_back(call.on_close), true; });
    // With two types or fewer, the limit of two below would prove nothing.
    EXPECT_GT(replaced.size(), 2u);

    int shown = 0;
    // On the map the callback is told how many gifts came. Beside the revive menu it gets no
    // number, so 2 there just means that the callback ran.
    EXPECT_TRUE(GetParam() ? ActivityManager::CheckActivityGiftsMenu([&](int count) { shown = count; }, 2)
                           : ActivityManager::CheckActivityGiftMenu([&] { shown = 2; }));
    // Closing one gift can open the next, which adds to `closes` during the loop. Hence the loop
    // goes by index and runs a copy, since a growing vector may move its elements while the
    // callback is still running.
    for (size_t index = 0; index < closes.size(); ++index) ::Run(Callback(closes[index]));
    EXPECT_EQ(closes.size(), 2u);
    EXPECT_EQ(shown, 2);
    EXPECT_FALSE(ActivityManager::CheckActivityGiftsMenu({}, 2)) << "until the strategy's interval is over";
    for (const auto& [type, opener] : replaced) ActivityMenus::RegisterGift(type, opener);
}
INSTANTIATE_TEST_SUITE_P(Chains, EventGifts, testing::Bool(), testing::PrintToStringParamName());

TEST_F(EventsInTheGame, ALinkLeadsToTheWelcomeOfARankedPartyOnce) {
    Arrive([] { OpenRow(kPhotoRow); });
    Event(kPhotoRow).StartActivity();
    StandInMenus menus;
    int ends = 0;
    ASSERT_TRUE(Script("link open_single_party_activity"));
    // This call opens the welcome, and its callback waits until the menu is closed.
    SchemeManager::HandleOpenWelcomeParty({[&] { ++ends; }});
    ASSERT_EQ(menus.Last(),
              (std::pair<EViewId, ActivityReason>(ActivityMenu::kWelcome, ActivityReason::Link)));
    menus.Close();
    // The welcome has been seen, so this time no menu may come and the callback must run at once.
    // If the menu opened again, `ends` would stay at 1.
    SchemeManager::HandleOpenWelcomeParty({[&] { ++ends; }});
    EXPECT_EQ(ends, 2);
}

// --- What the growth engine hears from the events' menus

struct Heard {
    // The event to open; it also gives the case its name.
    int row;
    // Set before the menu opens, for menus that need something earned, such as a reward to take.
    int progress;
    ActivityReason reason;
    const char* script;
    // Reports of other features are left out.
    int feature;
    // The values to note from each report, in this order and with spaces between them: an opener
    // of 1 and a panel of 0 become "1 0".
    std::vector<int> parameters;
    // All reports that are expected, in their order. One too many fails just as one too few does.
    std::vector<std::string> reports;
};

class EventReports : public EventsInTheGame, public testing::WithParamInterface<Heard> {
protected:
    // The handler refers to variables of the test's body. Clearing it here also covers a test that
    // an ASSERT ends early.
    ~EventReports() override { FeatureList::on_event = {}; }
};

TEST_P(EventReports, TellWhatWasShownTakenAndSpent) {
    const Heard& heard = GetParam();
    Arrive([&] { OpenRow(heard.row); });
    ASSERT_TRUE(Script("ledger"));
    ActivityInfo& event = Event(heard.row);
    event.StartActivity();
    event.SetProgress(heard.progress);
    if (event.Is(ActivityType::kLottery)) event.SetCustomData(1000);
    std::vector<std::string> reports;
    // Set after the event has been started and given its progress, so what these steps report is
    // not counted; the opening of the menu is.
    FeatureList::on_event = [&](int feature, GrowthTexts values) {
        if (feature != heard.feature) return;
        std::string& line = reports.emplace_back();
        for (const int parameter : heard.parameters) line += (line.empty() ? "" : " ") + values[parameter];
    };
    ASSERT_TRUE(ActivityMenus::Open({.reason = heard.reason, .activity = &event}));
    ASSERT_TRUE(Script(heard.script));
    EXPECT_EQ(reports, heard.reports);
}

// A case is named by its row, such as Event17 for the boats. Names must be unique within a suite,
// so a second case for the same row would need another name.
INSTANTIATE_TEST_SUITE_P(
    Menus, EventReports,
    testing::Values(Heard{kBoatRow,
                          0,
                          ActivityReason::Entry,
                          "tap Panel_stage/Button_go\n"
                          "wait for Panel_race/Button_begin\nbackground 18000\nwait for Panel_result",
                          FeatureId::kActivityPop,
                          {ParamId::kOpenedBy, ParamId::kActivityPanel},
                          {"1 0", "1 1", "1 2", "0 5"}},
                    Heard{kPondRow,
                          0,
                          ActivityReason::Entry,
                          "tap Panel_start/Button_start\nwait for \"100/100\"\n"
                          "tap Panel_match/Text_info\nwait 1",
                          FeatureId::kPondTreasureMenu,
                          {ParamId::kOpenedBy, ParamId::kActivityPanel},
                          {"1 0", "1 1", "1 2"}},
                    Heard{kGrandRoadRow,
                          0,
                          ActivityReason::Entry,
                          "wait 1",
                          FeatureId::kActivityPop,
                          {ParamId::kOpenedBy, ParamId::kActivityPanel},
                          {"1 2"}},
                    Heard{kStreakRow,
                          2,
                          ActivityReason::Info,
                          "tap Panel_reward/Text_notice\ntap Button_get\nwait 3",
                          FeatureId::kActivityProgress,
                          {ParamId::kActivityValue},
                          {"1"}},
                    Heard{kLevelsRow,
                          7,
                          ActivityReason::Reward,
                          "tap Panel_reward/Button_get\nwait 3",
                          FeatureId::kShareButton,
                          {ParamId::kShareChoice, ParamId::kShareDataKind, ParamId::kShareValue},
                          {"1 2 2"}},
                    Heard{kDrawRow,
                          0,
                          ActivityReason::Entry,
                          "tap Button_free\nwait for Button_lottery\nwait 2\ntap Button_lottery\nwait 14",
                          FeatureId::kLotteryTokensSpent,
                          {ParamId::kLotteryTokenSink},
                          {"1"}}),
    [](const auto& info) { return "Event" + std::to_string(info.param.row); });

TEST_F(EventsInTheGame, AWonLevelsKeyTurnsTheDialBeforeThePlayerGoesOn) {
    Arrive([] { OpenRow(kDialRow); });
    ActivityInfo& dial = Event(kDialRow);
    dial.StartActivity();
    // One key short of the first turn, which costs three. The key of the won level makes it due.
    dial.SetProgress(2);
    // Stops half a second after the press, while the prize is still on its way. The turn must
    // already count by then, so that it cannot be taken again, while the prize is kept until the
    // map has shown it.
    ASSERT_TRUE(
        Script("enter level 1 1 1\nplay level\ntap result_success/Button_continue\n"
               "tap Panel_dial/Button_stop\nwait 0.5"));
    EXPECT_EQ(dial.dial_turns(), 1) << "at the press";
    EXPECT_TRUE(dial.GetDialPrize()) << "it flies on the map";
    ASSERT_TRUE(
        Script("wait for Panel_get_prop/Text_notice\nwait 0.5\ntap Panel_get_prop/Text_notice\n"
               "wait for no Panel_dial\nledger"));
    // Showing the prize clears it but must not count a second turn.
    EXPECT_EQ(dial.dial_turns(), 1);
    EXPECT_FALSE(dial.GetDialPrize());
}

TEST_F(EventsInTheGame, TheDialOutlastsItsTimeUntilTheLastTurnIsTaken) {
    Arrive([] { OpenRow(kDialRow); });
    ActivityInfo& dial = Event(kDialRow);
    dial.StartActivity();
    // Three keys make one turn due, and then the time ends. The dial must come up by itself,
    // without a tap on its button, and the event may die only when the prize has been taken.
    ASSERT_TRUE(
        Script("ledger\nevent 13 progress 3\nevent 13 over\nwait for Panel_dial/Button_stop\n"
               "tap Panel_dial/Button_stop\nwait for Panel_get_prop/Text_notice\nwait 0.5\n"
               "tap Panel_get_prop/Text_notice\nwait for no Panel_dial\nledger"));
    EXPECT_FALSE(dial.IsAlive());
}

TEST_F(EventsInTheGame, ATreatThatIsPaidLateMovesTheLadderAlsoPastItsEnd) {
    Arrive([] { OpenRow(kTeaRow); });
    ActivityInfo& tea = Event(kTeaRow);
    tea.StartActivity();
    tea.SetProgress(tea.GetObjectiveSize());
    constexpr int kFirstOnSale = 5071, kLastOnSale = 5077;  // the last one comes again and again
    // Both rewards are paid when the progress already stands at its end. Together they move it by
    // one step and not by two, so a treat that lies behind the player must not count again.
    for (const int reward : {kFirstOnSale, kLastOnSale})
        Economy().CheckCityTeaReward(PlayerLists::GetRewardList()->reward(reward));
    EXPECT_EQ(tea.progress(), tea.GetObjectiveSize() + 1);
}

TEST_F(EventsInTheGame, AnOutfitThatWasWonInTheGrandDrawComesAtItsEndIfNotBefore) {
    constexpr int kOutfit = 20;
    Arrive([] { OpenRow(kDrawRow); });
    Event(kDrawRow).StartActivity();
    RoleClothInfo& outfit = *Clothes().role_cloth_infos(kOutfit);
    // Gives all the pieces that the outfit needs but does not hand it over, so that the end of the
    // event has something left to settle.
    outfit.AddClothChips(ConstantValue(ConstantId::kChipsNeeded));
    // 90000 seconds are 25 hours, one more than the draw's grace of a day, so the outfit has to
    // come without any visit to the menu.
    ASSERT_TRUE(
        Script("ledger\nevent 19 over\nbackground 90000\nwait for Panel_reward_cloth/Button_get\nledger"));
    EXPECT_FALSE(Event(kDrawRow).IsAlive());
    EXPECT_TRUE(outfit.is_status_purchase());
}

TEST_F(EventsInTheGame, TheGrandDrawsMenuGoesOnIntoItsGrace) {
    Arrive([] { OpenRow(kDrawRow); });
    Event(kDrawRow).StartActivity();
    ASSERT_TRUE(Script("ledger"));
    ASSERT_TRUE(ActivityMenus::Open({.activity = &Event(kDrawRow)}));
    // The open menu goes from the event's own time into a grace of 24 hours. After 62 seconds 23
    // hours, 58 minutes and 58 seconds are left, shown as "23h 58m". The 25 hours that follow lead
    // past the grace, and the menu must close by itself.
    EXPECT_TRUE(
        Script("wait for Button_free\nevent 19 over\nwait 62\nexpect Panel_info/Text_time \"23h 58m\""));
    EXPECT_TRUE(Script("background 90000\nwait for no Button_free")) << "but not beyond it";
}

// The drive-in's time runs out while the last foods fly.
TEST_F(EventsInTheGame, AnOrderThatIsBeingServedOutlastsTheDriveIn) {
    Arrive([] { OpenRow(kDriveInRow); });
    ActivityInfo& drive_in = Event(kDriveInRow);
    drive_in.StartActivity();
    ASSERT_TRUE(Script("ledger"));
    drive_in.SetProgress(100);
    drive_in.TransFormFoodNums();
    // Orders are made once for each round but served one time fewer, so the last order stands
    // ready and unserved.
    for (int order = 0; order < drive_in.GetDriveInOrders(); ++order) {
        if (order > 0) drive_in.FinishDriveInOrder();
        drive_in.UpdateNewOrder();
    }
    const int gems = Wallet().gem();
    ASSERT_TRUE(ActivityMenus::Open({.activity = &drive_in}));
    ASSERT_TRUE(Script("wait 1"));
    // Comes back one second before the end and presses the button. The three seconds of waiting
    // then cross the end while the order is being served, and its prize must still be paid.
    ASSERT_TRUE(Script("background " + std::to_string(drive_in.life_left_secs() - 1) +
                       "\ntap Panel_info/Button_begin\nwait 3\nledger"));
    EXPECT_GT(Wallet().gem(), gems);
}

// The drive-in's time runs out in the level that earns the last foods.
TEST_F(EventsInTheGame, TheLastFoodsOfTheDriveInAreServedAfterItsTime) {
    Arrive([] { OpenRow(kDriveInRow); });
    ActivityInfo& drive_in = Event(kDriveInRow);
    drive_in.StartActivity();
    ASSERT_TRUE(Script("ledger"));
    const int gems = Wallet().gem();
    // The foods are left pending and not sorted in, as they are after a level whose menu has not
    // been opened yet.
    drive_in.SetProgress(100);
    drive_in.UpdateNewOrder();
    // The menu has to come by itself a minute after the end, since the script taps its button next
    // without opening it.
    ASSERT_TRUE(Script("background " + std::to_string(drive_in.life_left_secs() + 60) + "\nwait 6"));
    // Serves until the event ends itself. The limit of nine keeps the test finite if it never
    // does.
    for (int order = 0; order < 9 && drive_in.IsRunning(); ++order)
        ASSERT_TRUE(Script("tap Panel_info/Button_begin\nwait 4"));
    ASSERT_TRUE(Script("ledger"));
    EXPECT_GT(Wallet().gem(), gems);
    EXPECT_FALSE(drive_in.IsAlive());
}

TEST_F(EventsInTheGame, TheGrandDrawDoesWithoutAnOutfitAndTellsItsWholeBonus) {
    Arrive([] {
        OpenRow(kDrawRow);
        Change(Constants(), R"("ID": 93, "Type": 0, "Value": 332109)");  // gems
        // A bonus with a fraction: the text must say x1.5 and not drop the half.
        Change(Constants(), R"("ID": 86, "Type": 0, "Value": 1.5)");
    });
    Event(kDrawRow).StartActivity();
    ASSERT_TRUE(Script("ledger"));
    ASSERT_TRUE(ActivityMenus::Open({.activity = &Event(kDrawRow)}));
    EXPECT_TRUE(Script("wait for Button_free\nexpect Text_first \"First purchase: x1.5!\""));
}

TEST_F(EventsInTheGame, TheGrandDrawPaysGemsInPlaceOfPiecesToWhoHasItsOutfit) {
    constexpr int kOutfit = 20, kWeightsBeforePieces = 16;
    Arrive([] { OpenRow(kDrawRow); });
    // Makes the player own the outfit before the draw opens, so the menu must leave out its
    // picture of a piece.
    Clothes().role_cloth_infos(kOutfit)->PurchaseCloth(-1);
    ActivityInfo& draw = Event(kDrawRow);
    draw.StartActivity();
    ASSERT_TRUE(Script("ledger"));
    ASSERT_TRUE(ActivityMenus::Open({.activity = &draw}));
    ASSERT_TRUE(Script("wait for Button_free\nwait 2\nexpect no Image_step_3/Image_piece"));

    const int gems = Wallet().gem();
    // Scripts the next random number so that the draw passes the weights before the pieces and
    // lands on them. It is set just before the tap, or something else might use it up. The prize
    // must come as two gems, and the count of pieces must stay at zero.
    Random::Get().ScriptC({kWeightsBeforePieces});
    ASSERT_TRUE(Script("tap Button_free\nwait 14"));
    EXPECT_EQ(Lottery().pieces(), 0);
    EXPECT_EQ(Wallet().gem(), gems + 2);
}

TEST_F(EventsInTheGame, APartysLateLevelIsWonWithTheUpgradesThatItLends) {
    Arrive([] { OpenRow(kDiningRow); });
    ActivityInfo& party = Event(kDiningRow);
    party.StartActivity();
    ChapterInfo* chapter = party.GetSinglePartyChapter();
    // Tells the game which party is being played before its levels are passed.
    ActivityManager::SetCurPlayParty(kDiningRow, false);
    // Passes seven levels without cooking and takes each reward, so that the eighth is next. The
    // chapter is asked anew each time, because its current level moves on.
    for (int passed = 0; passed < 7; ++passed) {
        Events().AddPartyProgress(&party, chapter, chapter->GetProgressLevel());
        party.GetReward();
    }
    ASSERT_TRUE(Cook(chapter->GetProgressLevel()) && Win());
    Play(8);
    EXPECT_EQ(party.progress(), 8);
    // After the party's own steps on the map, nothing may keep the screen locked.
    EXPECT_FALSE(CurrentScreen()->IsLock());
}

// A loss leads back to levels that were won before.
TEST_F(EventsInTheGame, ALevelOfThePhotoPartyShowsItsPieceOnce) {
    Arrive([] { OpenRow(kPhotoRow); });
    Event(kPhotoRow).StartActivity();
    // The same level is won twice. The first win brings the piece; the second must show the points
    // without it.
    for (const char* piece : {"expect Node_piece/Text_num", "expect no Node_piece/Text_num"})
        EXPECT_TRUE(Script("party level " + std::to_string(kPhotoRow) +
                           " 1\nplay level\nwait for Node_points/Text_num\n" + piece +
                           "\ntap result_success/Button_continue\nwait for GameMap\nledger"));
}

TEST_F(EventsInTheGame, TheCookingContestTellsItsStandingsAfterEveryTenthWin) {
    Arrive([] { OpenRow(kCookingRow); });
    Event(kCookingRow).StartActivity();
    CookingRivals().OpenRankingSkill();
    std::vector<int> points;
    // Stands in for the contest's menu and notes the points whenever the standings are to be told.
    // It returns false because it opens nothing, so the game goes on without waiting for it to
    // close.
    ActivityMenus::Register(Event(kCookingRow).static_activity()->menu(), [&](const ActivityCall& call) {
        if (call.reason == ActivityReason::Info) points.push_back(call.activity->progress());
        return false;
    });
    constexpr int kPointsOfWin = 10;
    // Eight wins are added directly, which makes 80 points. The levels cooked below take them past
    // 100 to 110, so the single report must come at the tenth win and not again at the eleventh.
    for (int won = 0; won < 8; ++won) Gain(kCookingRow, kPointsOfWin);
    while (Event(kCookingRow).progress() < 11 * kPointsOfWin)
        ASSERT_TRUE(Cook(PlayerLists::GetChapterList()->chapter(1)->GetProgressLevel()) && Win() &&
                    Script("ledger"));
    EXPECT_THAT(points, testing::ElementsAre(10 * kPointsOfWin));
}

TEST_F(EventsInTheGame, AnOpenRankingShowsWhatTheOthersHaveWonMeanwhile) {
    Arrive([] { OpenRow(kCookingRow); });
    Event(kCookingRow).StartActivity();
    CookingRivals().OpenRankingSkill();
    ASSERT_TRUE(Script("ledger"));
    ASSERT_TRUE(ActivityMenus::Open({.activity = &Event(kCookingRow)}));
    // The menu stays open while the rivals gather points for 40000 seconds. It is not opened
    // again, so the line of the first place must be brought up to date where it stands.
    ASSERT_TRUE(Script("wait for Panel_info_rank\nbackground 40000\nwait 1"));
    CookingRivals().CheckUserRanking();
    const int64_t best = CookingRivals().GetRankingInfo(0)->score;
    EXPECT_GT(best, 0);
    EXPECT_TRUE(Script("expect Image_rank_1 \"" + std::to_string(best) + "\""));
}

TEST_F(EventsInTheGame, AContestThatEndsInItsMenuIsReportedAndPaidByTheFinalPlace) {
    Arrive();
    std::vector<std::string> places;
    FeatureList::on_event = [&](int feature, const GrowthTexts& values) {
        if (feature == FeatureId::kActivityRank || feature == FeatureId::kSingleActivityRank)
            places.push_back(values.at(ParamId::kRanking));
    };
    // The contest ends once because its time runs out in the background and once by command, both
    // with its menu open.
    for (const std::string end : {"background 400000\nwait 2", "event 10 over"}) {
        ASSERT_TRUE(Script("ledger\nevent 10\nevent 10 progress 500\nledger"));
        Event(kChefRaceRow).SetHelpRead();
        ASSERT_TRUE(ActivityMenus::Open({.activity = &Event(kChefRaceRow)}));
        EXPECT_TRUE(Script("wait 2\n" + end + "\ntap Panel_info_rank/Image_close\nledger"));
        ASSERT_EQ(places.size(), 2u) << end << ": the result, and the prize";
        // The rivals' points can change up to the end, so the place shown as the result and the
        // place that is paid must come from the same final ranking.
        EXPECT_EQ(places[0], places[1]) << end;
        // The next round must count its own two reports.
        places.clear();
    }
    FeatureList::on_event = {};
}

TEST_F(EventsInTheGame, ARankingListsEverybodyAfterAClimbToItsTop) {
    Arrive([] { OpenRow(kChefRaceRow); });
    ActivityInfo& race = Event(kChefRaceRow);
    race.StartActivity();
    race.SetHelpRead();
    ASSERT_TRUE(Script("ledger"));
    const Ranking& ranking = *race.GetRanking();
    race.GetRanking()->CheckUserRanking();
    for (const int beaten : {4, 0}) {  // from the fifth place, which stays in view, to the first
        // One point more than the rival at this index, which puts the player exactly there: index
        // 4 is the fifth place, index 0 the first.
        race.SetProgress(static_cast<int>(ranking.GetRankingInfo(beaten)->score) + 1);
        // Twelve seconds let the climb come to rest, since the lines are looked for in their final
        // state.
        ASSERT_TRUE(ActivityMenus::Open({.activity = &race}) && Script("wait 12"));
        ASSERT_EQ(ranking.GetRankingUserInfoIndex(), beaten);
        // All of the first six names must be there, also those that the player has passed on the
        // way up.
        for (int line = 0; line < 6; ++line)
            EXPECT_TRUE(Script("expect ScrollView_rank \"" + ranking.GetRankingInfo(line)->name + "\""));
        ASSERT_TRUE(Script("back\nwait 1"));
    }
}

TEST_F(EventsInTheGame, EndlessLevelsAreCookedOneAfterAnother) {
    Arrive();
    LevelsEndlessList& endless = Endless();
    endless.StartLife();
    std::set<const LevelInfo*> played;
    while (played.size() < 2) {
        const LevelInfo* level = endless.StartCurLevel();
        // The test never moves the list on by itself. The game must do that when a level is won,
        // or StartCurLevel() would give the same level again and the insertion would fail.
        ASSERT_TRUE(played.insert(level).second);
        ASSERT_TRUE(Cook(level) && Win());
        // Lets the map finish what follows a win before the next level is started.
        Play(8);
    }
}

}  // namespace
