// The home HUD: its layout, slides, energy and events.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Values.h"
#include "tests/game/Screen/Home/HudFixture.h"

namespace {

using HomeHud = OnTheMap;
using testing::ElementsAre;

// Runs the game up to the map with the HUD slid in, then changes the window, the player or the
// events and compares widgets by position, size and text. The fixture's Arrive has to come first,
// since the widgets are looked up in a HUD that must already exist. Animated calls are given the
// shared count_end callback, and Play or Watch lets frames pass before the results are read. The
// tests for the long collect event add a setup step of their own, which leaves the event with a
// gain still to be shown.
TEST_F(HomeHud, ShrinksWithTheWindowAndGrowsBack) {
    Arrive();
    const Vec2 gifts = At("Node_gifts").Position();
    for (const auto& [width, scale] : {std::pair{960, 0.661f}, {1280, 0.942f}, {1580, 1.f}}) {
        runner->Resize(width, 720);
        Play(0.5f);
        EXPECT_NEAR(At("Node_player_info_left").Scale().x, scale, 0.001f) << width;
        EXPECT_EQ(At("Panel_mask").Scale().x, 1);
        EXPECT_EQ(At("Node_gifts").Position(), (Vec2{static_cast<float>(width), gifts.y}));
    }
}

TEST_F(HomeHud, ButtonsCloseUpOverThoseThatAreHidden) {
    Arrive();
    SetShown({&At("Image_dress"), &At("Image_realname")}, true);
    SetShown(&At("Image_daysign"), false);
    // The buttons are placed by RefreshMenuBtns, so it runs before the positions are read.
    // Neighbours stand 100 apart, as in 76, 176 and 276, and the shown Image_poke_ball pushes all
    // three by 124.
    const auto xs = [] {
        Hud().parts().buttons.RefreshMenuBtns();
        return std::vector{At("Panel_shop").Position().x, At("Image_objective").Position().x,
                           At("Image_dress").Position().x};
    };
    EXPECT_THAT(xs(), ElementsAre(76, 176, 276));
    EXPECT_EQ(At("Panel_menu").Size().y, 305);
    // The upright menu closes up in the same way: with Image_daysign hidden, the three entries
    // stand 85 apart, at 240, 155 and 70.
    EXPECT_EQ(At("Image_setting").Position().y, 240);
    EXPECT_EQ(At("Image_email").Position().y, 155);
    EXPECT_EQ(At("Image_realname").Position().y, 70);
    At("Image_poke_ball").Show();
    EXPECT_THAT(xs(), ElementsAre(200, 300, 400));
}

TEST_F(HomeHud, PartiesLineUpLeftOfTheGuildAndSlideWithTheCities) {
    Arrive();
    HudCorner& corner = Hud().parts().corner;
    for (const char* name : {"activity_A", "activity_B"}) {
        const Ref<ImageView> party = Make<ImageView>();
        party->SetName(name);
        corner.Add(party);
    }
    At("Image_guild").Show();
    // Place has to follow both the adding and the showing of the guild, because the row is counted
    // from the guild at -210. Each party stands 122 further left, so the one added last,
    // activity_B, is next to the guild at -332 and activity_A is at -454.
    corner.Place();
    EXPECT_EQ(At("Image_guild").Position().x, -210);
    EXPECT_EQ(At("activity_B").Position().x, -332);
    EXPECT_EQ(At("activity_A").Position().x, -454);
    Hud().MenuUIHideAction(HudBlock::kWorld);
    Play(0.4f);
    EXPECT_LT(At("activity_A").Position().y, -100);
}

TEST_F(HomeHud, AHideCallsBackForEachBlockThatItMoves) {
    Arrive();
    // Copied before the hide, since the checks below compare against where the blocks stood.
    const Vec2 coins = At("Node_coin").Position(), shop = At("Panel_shop").Position(),
               gems = At("Node_gem").Position();
    // 0x4408 has three bits set, and the callback is expected twice, once for each bit that names
    // a block. At 0.25 seconds neither block has finished, at 0.35 both have. The coins leave
    // upwards and the shop downwards, each by 280, while the gems, which were not asked for, stay
    // put.
    Hud().MenuUIHideAction(0x4408, HudLayer::kUsual, true, count_end);  // one bit names no block
    Play(0.25f);
    EXPECT_EQ(ends, 0);
    Play(0.1f);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(At("Node_coin").Position(), (coins + Vec2{0, 280}));
    EXPECT_EQ(At("Panel_shop").Position(), (shop - Vec2{0, 280}));
    EXPECT_EQ(At("Node_gem").Position(), gems);
}

TEST_F(HomeHud, StaysAwayWhenAShopClosesOverAnotherSale) {
    Arrive();
    Player().ConsumeActivityEnergy();
    const struct {
        const char* name;
        std::function<bool()> open;
    } kSales[] = {{"party energy", [] { return OpenPartyEnergy(); }},
                  {"dice", [] { return Views().GetGamePropMenu()->EnterLevelProp(BoosterId::kDice); }}};
    for (const auto& [name, open] : kSales) {
        SCOPED_TRACE(name);
        ASSERT_TRUE(open());
        OpenRecommendedShop();
        ASSERT_TRUE(Script("wait for Panel_shop_new\nwait 1\nback\nwait for no Panel_shop_new\nwait 1"));
        // The shop has closed but the sale beneath it is still open, so the coins must not come
        // back yet. The second back closes the sale, and that brings them in.
        EXPECT_FALSE(Hud().IsBlockIn(HudBlock::kCoin));
        ASSERT_TRUE(Script("back\nwait 1"));
        EXPECT_TRUE(Hud().IsBlockIn(HudBlock::kCoin));
    }
}

TEST_F(HomeHud, SpentEnergyAlwaysEndsOnceWithTheRealCount) {
    Arrive();
    // The pairs cover a single step, no difference at all, several steps at once and the fall to
    // zero. With 4 and 4 there is nothing to take away, yet the callback must still come, or
    // whoever waits for it would hang.
    const struct { int shown, real; } kCases[] = {{5, 4}, {4, 4}, {5, 2}, {1, 0}};
    for (const auto& [shown, real] : kCases) {
        Player().SetCurEnergyNum(shown);
        // The shown count is set while the real one still equals it. The loop then lowers the real
        // count alone: for 5 and 2 it consumes three times, and the shown count stays 5 until the
        // HUD plays the loss.
        Player().UpdateUIEnergyFromReal();
        while (Player().energy() > real) Player().ConsumeEnergy();
        ASSERT_EQ(Player().GetUIEnergyNum(), shown);
        // The counter belongs to the fixture and would otherwise carry over from the case before.
        ends = 0;
        Hud().ConsumeEnergy(count_end);
        Play(2);
        EXPECT_EQ(ends, 1) << shown << " to " << real;
        EXPECT_EQ(Player().GetUIEnergyNum(), real);
    }
}

TEST_F(HomeHud, ARefillLightsTheSlotsOneByOne) {
    Arrive();
    Player().SetCurEnergyNum(0);
    // Drawn while the count is 0, so that the refill starts from dark slots. Without this refresh
    // the slots could still be lit from the arrival, and the check at 0.3 seconds would prove
    // nothing.
    Hud().RefreshPlayerEnergy();
    Player().SetCurEnergyNum(5);
    Hud().EffectRecoverAllEnergy(5, count_end);
    Play(0.3f);
    // The cast is unchecked, so the path has to name a CheckBox.
    const auto is_lit = [](const char* slot) { return static_cast<CheckBox&>(At(slot)).Selected(); };
    EXPECT_TRUE(is_lit("Node_energy/CheckBox_energy2"));
    EXPECT_FALSE(is_lit("Node_energy/CheckBox_energy3"));
    Play(1);
    EXPECT_TRUE(is_lit("Node_energy/CheckBox_energy5"));
    EXPECT_EQ(ends, 1);
}

TEST_F(HomeHud, EnergyCountsDownToTheNextOne) {
    Arrive();
    EXPECT_FALSE(At("Node_energy/Text_time").Visible());
    Player().SetCurEnergyNum(4);
    Player().UpdateUIEnergyFromReal();
    // Repeated refreshes must leave one running countdown and not stack a new action on the text
    // each time.
    for (int i = 0; i < 3; ++i) Hud().RefreshPlayerEnergy();
    EXPECT_EQ(At("Node_energy/Text_time").RunningActions(), 1);
    // A little over a minute is watched. Two entries mean that the text changed at least once,
    // because Watch begins with the value already shown.
    EXPECT_GE(Watch("Node_energy/Text_time", 62).size(), 2u);
}

// Gives the tags in the order of the list, which lets a test compare membership and order in one
// go.
std::vector<int> Tags(const HudSideList& list) {
    std::vector<int> tags;
    for (const Ref<Widget>& entry : list.Items()) tags.push_back(entry->Tag());
    return tags;
}

TEST_F(HomeHud, EventsStandInTheOrderOfTheirKindsAndLeaveWhenTheyEnd) {
    Arrive({{1, ActivityType::kLottery}, {2, ActivityType::kChefRoad}, {3, ActivityType::kGoods}});
    for (const int id : {1, 2, 3}) StartEvent(id);
    HudActivities& events = Hud().parts().activities;
    events.AddDailyTaskEntranceNode();
    Hud().RefreshActivityList();
    // The second refresh must not add an entry twice or change the order. The events were started
    // as 1, 2, 3 but stand as 2, daily tasks, 3, 1, so the order does not come from the starts.
    Hud().RefreshActivityList();
    ASSERT_THAT(Tags(events.list()), ElementsAre(2, HudTag::kDailyTasks, 3, 1));
    EXPECT_EQ(events.list().Find(3)->Size(), (Vec2{140, 120}));
    // Events 2 and 3 are two places apart, with the daily tasks between them. Each step is the
    // height of 120 less an overlap of 15, which makes 210 in all.
    EXPECT_EQ(events.list().Find(2)->Position().y - events.list().Find(3)->Position().y, 2 * (120 - 15));

    Events().activity(3)->EndLife(true);
    Hud().RefreshActivityList();
    EXPECT_THAT(Tags(events.list()), ElementsAre(2, HudTag::kDailyTasks, 1));
    // With four entries event 3 was 120 high. Now that three are left, event 1 has 140.
    EXPECT_EQ(events.list().Find(1)->Size(), (Vec2{140, 140}));
}

TEST_F(HomeHud, TheTipOfAComingEventGoesWithThatEvent) {
    const std::string coming = R"("Objectives": "{10}", "ProgressLevelLimit": 106)";
    Arrive({{1, ActivityType::kLottery, coming}, {2, ActivityType::kGoods, coming}});
    // A reference, so that the later checks see the list as each refresh leaves it.
    const HudSideList& list = Hud().parts().activities.list();
    PlayerLists::GetLevelList()->EnterLevel(101, 1, true);
    PlayerLists::GetLevelList()->PassLevel(101, 1, 200, true);
    Hud().RefreshActivityList();
    ASSERT_THAT(Tags(list), testing::UnorderedElementsAre(1, 2));
    // The order of two events that have not started is left open above, so the one to remove is
    // taken from the list itself and not assumed by its id.
    const int first = Tags(list).front(), last = Tags(list).back();
    SetRows(*StaticActivityTbl::SharedStaticActivityTbl(),
            R"([{"IsOpen": 1, "ID": )" + std::to_string(last) + "}]");
    Hud().RefreshActivityList();
    EXPECT_THAT(Tags(list), ElementsAre(first));
    EXPECT_TRUE(
        Script("tap activity_tips\nwait for Panel_bg/Text_content\nexpect Panel_bg/Text_content \"Diner\""));
}

class LongCollect : public OnTheMap {
protected:
    // Prepares an event with stages at 10, 30 and 60. The progress is the total with the gain
    // already in it, so the display starts at progress minus gain. The same string serves as ids
    // and as amounts: "{3,6}" pays 3 of prop 3 and 6 of prop 6.
    ActivityInfo& Gain(const std::string& props, int progress, int gain) {
        Arrive(
            {{1, ActivityType::kTopService, R"("Objectives": "{10,30,60}", "RewardIds": "{900,900,900}")"}},
            R"([{"ID": 900, "RewardPropIds": ")" + props + R"(", "RewardPropNum": ")" + props + "\"}]");
        ActivityInfo& event = StartEvent(1);
        event.SetProgress(progress);
        event.RecordCurProgressAdd(gain);
        Hud().RefreshLongCollectActivity();
        return event;
    }
};

TEST_F(LongCollect, FillsAndPaysOneStageAtATime) {
    ActivityInfo& event = Gain("{3,6}", 35, 28);
    const FunctionPropInfo& prop = *PlayerLists::GetFunctionPropList()->function_prop_info_for_id(3);
    const int had = prop.GetProp();
    int paid = 0;
    // A total of 35 with a gain of 28 starts at 7, so the first run fills 7 to 10 and pays. The
    // second stage spans 30 - 10 = 20 and has 25 to draw on, so it goes from 0 to 20 and pays too.
    // Each run stops at the end of its stage.
    for (const auto& [from, to] : {std::pair{"7 / 10", "10 / 10"}, {"0 / 20", "20 / 20"}}) {
        Hud().RunLongCollectActivityProgressAddAnim(&event, count_end);
        const std::vector<std::string> seen = Watch("Node_long_collect_activity/Text_progress", 5);
        EXPECT_EQ(seen.front(), from);
        EXPECT_EQ(seen.back(), to);
        EXPECT_EQ(ends, ++paid) << "once, with two props in flight";
        EXPECT_EQ(event.reward_got_count(), paid);
        EXPECT_EQ(prop.GetProp(), had + paid * 3);
    }
}

TEST_F(LongCollect, StaysAfterItsGoodsHaveLandedForWhoFillsIt) {
    ActivityInfo& event = Gain("{3}", 10, 3);
    Hud().MenuUIHideAction(HudBlock::kAll);
    // The flag decides whether the block leaves again after the goods have landed. The case that
    // leaves comes first, so the second one also starts with the block hidden.
    for (const bool goes_by_itself : {true, false}) {
        Views().GetTutorView()->RefreshElementGetAni(&event, 3, nullptr, 20000, {}, {}, count_end, -1, true,
                                                     goes_by_itself);
        Play(4);
        EXPECT_NE(Hud().IsBlockIn(HudBlock::kLongCollect), goes_by_itself);
    }
    // The counter is not reset between the two passes, so this is one callback for each.
    EXPECT_EQ(ends, 2);
}

TEST_F(LongCollect, GoesOnWithoutAReward) {
    // The gain fills the stage from 7 to 10, but there are no props to fly. The callback must not
    // depend on a prop landing.
    ActivityInfo& event = Gain("{}", 10, 3);
    Hud().RunLongCollectActivityProgressAddAnim(&event, count_end);
    Play(3);
    EXPECT_EQ(ends, 1);
}

}  // namespace
