// One life of each kind of event, and the rules that only one kind has.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

using namespace ActivityType;

// What one life of a kind should come to in EachKind. The gain is put in as two parts, the rewards
// are then taken, and after_loss is the progress left when the player loses after that: 3 of 4 for
// kDiningParty, 6 of 9 for kWinningStreak, 0 of 3 for kLevels.
struct Life {
    EActivityType kind;
    int gain, after_loss;
    int rewards;         // how many GetReward gives for the gain; 0 where the menu pays
    bool waits = false;  // for its menu when the time is over
};

const Life kLives[] = {
    {kLevels, 3, 0, 1},
    {kGoods, 45, 0, 3},
    {kDiningParty, 4, 3, 1},
    {kBranchParty, 3, 3, 1},
    {kMultipleParty, 4, 0, 0},
    {kLostEnergyParty, 2, 0, 0},
    {kHeartParty, 4, 4, 1},
    {kRankChef, 500, 0, 0, true},
    {kPhotoParty, 10, 10, 2, true},
    {kChefRoad, 30, 0, 0, true},
    {kTreasureChest, 7, 0, 2},
    {kOvercomeDial, 30, 0, 0},
    {kDiningCarParty, 5, 5, 1},
    {kWinningStreak, 9, 6, 4},
    {kPhotoResetParty, 13, 10, 0, true},
    {kDiceParty, 7, 0, 0, true},
    {kPerfectColoring, 5, 3, 5},
    {kLottery, 0, 0, 0, true},
    {kCityTea, 20, 0, 0},
    {kAdventureParty, 5, 5, 1, true},
    {kFlowerMaster, 2, 0, 0},
    {kDrinkMaster, 500, 0, 0, true},
    {kCookingSkill, 50, 0, 0},
    {kCatParty, 5, 0, 1},
    {kFastCooking, 25, 0, 2},
    {kMagic, 2, 0, 0},
    {kChefRace, 500, 0, 0, true},
    {kDriveIn, 500, 0, 0},
    {kTennisPK, 9, 0, 0},
    {kPondTreasure, 7, 0, 1},
    {kMotorBoatRace, 2, 2, 0},
    {kTopService, 200, 0, 5},
    {kColorfulParty, 15, 0, 1},
    {kDinnerRush, 70, 0, 2},
    {kCleanPlate, 29, 0, 0},
    {kChefRoad3, 400, 0, 0, true},
    {kPropLevels, 0, 0, 0},
};

class EachKind : public EventsFixture, public testing::WithParamInterface<Life> {};

// The steps build on each other: the progress must be in before the restart, the rewards taken
// before the loss, and the time run out before the life is ended and a new one is looked for.
TEST_P(EachKind, LivesGainsPaysLosesEndsAndComesAgain) {
    const Life& life = GetParam();
    const int id = Events().GetActivity(life.kind)->GetActivityID();
    Running(id);
    EXPECT_THAT(Events().GetUIActivities(), testing::ElementsAre(&Event(id)));
    // These three take no progress until a match is made, and each is matched through a different
    // call. Without it the gains below would be refused.
    if (life.kind == kTennisPK || life.kind == kPondTreasure || life.kind == kMotorBoatRace) {
        EXPECT_FALSE(Events().CanAddActivityProgress(life.kind)) << "before a match";
        if (life.kind == kTennisPK) Event(id).ContinueRun();
        if (life.kind == kPondTreasure) Event(id).SetPondTreasureMatched(true);
        if (life.kind == kMotorBoatRace) Event(id).SetMotorBoatRaceMatched(true);
    }
    // The gain comes from two levels, each of which must count.
    for (const int gain : {life.gain / 2, life.gain - life.gain / 2})
        EXPECT_EQ(Events().AddActivityProgress(life.kind, Event(id).static_activity()->sub_type(), gain),
                  gain > 0);

    Start();
    ActivityInfo& event = Event(id);
    ASSERT_TRUE(event.IsRunning());
    EXPECT_EQ(event.progress(), life.gain);
    // The bound of 99 keeps a GetReward that never refuses from hanging the run; the count then
    // fails the comparison below.
    int rewards = 0;
    while (rewards < 99 && event.GetReward()) ++rewards;
    EXPECT_EQ(rewards, life.rewards);
    event.GiveUpProgress();
    EXPECT_EQ(event.progress(), life.after_loss);

    if (event.Is(ActivityKinds::kChefRoads)) ChefRoad().RefreshChefRoadInfo(&event);
    // 136800 seconds are 38 hours, which use up the time of the life. A kind with waits set must
    // still be alive then, and the others must be gone.
    Frame(136800);
    EXPECT_EQ(event.IsAlive(), life.waits);
    // A chef road refuses to end while its boxes are unclaimed, even with true passed. The loop's
    // condition does the claiming, one box a turn until ClaimNextBox returns false, and the
    // EndLife after it can then work.
    if (event.Is(ActivityKinds::kChefRoads)) {
        EXPECT_FALSE(event.EndLife(true)) << "its rewards wait";
        ChefRoad().Clear();
        while (ChefRoad().ClaimNextBox(&event)) {
        }
    }
    event.EndLife(true);
    EXPECT_THAT(Events().GetUIActivities(), testing::IsEmpty());

    AwayUntil("2027-01-01 00:00:01");
    EXPECT_TRUE(event.CheckNewActivity());
}

// The number of the kind makes the test's name, and GoogleTest wants names to be unique, so a kind
// can have one row in kLives.
INSTANTIATE_TEST_SUITE_P(Events, EachKind, testing::ValuesIn(kLives),
                         [](const auto& info) { return "Kind" + std::to_string(info.param.kind); });

using KindRules = EventsFixture;

// The goal of 2 is reached, yet GetReward returns false because the questions come first. After
// the restart the event still runs, and the reward can't be asked for a second time.
TEST_F(KindRules, AStreaksLastRewardIsStoredWhileItsQuestionsWait) {
    ChangeRow(kStreakRow, R"("Objectives": "{2}", "CustomRecord": "{1,2}")");
    Running(kStreakRow).SetCustomData(1);
    Gain(kStreakRow, 2);
    EXPECT_FALSE(Event(kStreakRow).GetReward());
    Start();
    EXPECT_TRUE(Event(kStreakRow).IsRunning());
    EXPECT_FALSE(Event(kStreakRow).CanGetReward());
}

TEST_F(KindRules, ARewardThatEndsTheLifeStillCountsItsValue) {
    Running(kGoodsRow);
    Gain(kGoodsRow, 10);
    Frame(2 * kDay);
    const int before = User().total_activity_value_;
    ASSERT_TRUE(Event(kGoodsRow).GetReward());
    EXPECT_EQ(User().total_activity_value_ - before, 10);
}

TEST_F(KindRules, WhoPlaysOnPastALevelsRewardCantTakeIt) {
    ActivityInfo& levels = Running(kLevelsRow);
    Gain(kLevelsRow, 3);
    EXPECT_TRUE(levels.CanGetNormalReward());
    // Playing on gives up the reward due at 3. The next one comes at 5, so 3 + 1 isn't enough and
    // 3 + 1 + 1 is.
    levels.ContinueRun();
    EXPECT_FALSE(levels.CanGetReward());
    Gain(kLevelsRow, 1);
    EXPECT_FALSE(levels.CanGetReward());
    Gain(kLevelsRow, 1);
    EXPECT_TRUE(levels.GetReward());
    EXPECT_FALSE(levels.IsRunning()) << "any reward ends it";
    EXPECT_FALSE(levels.StartActivity());
}

TEST_F(KindRules, ALongCollectAddsUpWhatWasNotShownYet) {
    Running(kPlatesRow);
    Gain(kPlatesRow, 12);
    Gain(kPlatesRow, 9);
    EXPECT_EQ(Event(kPlatesRow).GetCurProgressAdd(), 21);
}

// OnStart marks what the bar has already shown. The 12 fall before the mark, so the bar adds 28
// and not 40. At 40 a reward is due, and a second start must not move the mark before it is taken.
TEST_F(KindRules, ALongCollectsBarGoesOnFromWhatTheMapShowedBeforeTheLevel) {
    const ActivityInfo& plates = Running(kPlatesRow);
    const auto start_level = [] { EventRules::Of(ActivityType::kCleanPlate).OnStart(); };
    Gain(kPlatesRow, 12);
    start_level();
    Gain(kPlatesRow, 28);
    EXPECT_EQ(plates.GetCurProgressAdd(), 28);
    ASSERT_TRUE(plates.CanGetReward());
    start_level();
    EXPECT_EQ(plates.GetCurProgressAdd(), 28) << "the stage isn't paid yet, and fills for that";
}

TEST_F(KindRules, TheThirdChefRoadGoesOnPastItsEnd) {
    ActivityInfo& road = Running(kGrandRoadRow);
    Gain(kGrandRoadRow, 10);
    EXPECT_EQ(road.custom_data(), 2);
    Gain(kGrandRoadRow, 260 + 2 * 50);
    EXPECT_EQ(road.custom_data(), 12);
    EXPECT_EQ(reports[FeatureId::kChefRoadUpgrade].size(), 2u);
}

TEST_F(KindRules, TheDialsBarFillsWithItsKeys) {
    ChangeRow(kDialRow, R"("Objectives": "{5,5,5,5}")");
    ActivityInfo& dial = Running(kDialRow);
    dial.SetProgress(2);
    EXPECT_EQ(
        dial.GetOvercomeDialProgressStr(false) + " " + std::to_string(dial.GetOvercomeDialProgressPercent()),
        "2/5 40");
}

TEST_F(KindRules, AStreakLendsBoostersAndALossTakesThem) {
    ActivityInfo& streak = Running(kPropLevelsRow);
    const auto held = [&] {
        std::vector<int> counts;
        for (const int prop : streak.static_activity()->reward_ids()) counts.push_back(Props(prop));
        return counts;
    };
    streak.HandlePropLevelsActivityLevelSuccess();
    EXPECT_EQ(held(), (std::vector{1, 0, 0}));
    streak.HandlePropLevelsActivityLevelSuccess();
    EXPECT_EQ(held(), (std::vector{1, 1, 0})) << "one for the next level, however many were won";
    streak.HandlePropLevelsActivityLevelFailed();
    EXPECT_EQ(held(), (std::vector{0, 0, 0}));
    EXPECT_EQ(streak.GetPropLevelsActivityPropsPreProgress(), 2);
}

TEST_F(KindRules, ThePondBeginsAnewEachDayAndRemembersFiveGamesOfEachOutcome) {
    ActivityInfo& pond = Running(kPondRow);
    EXPECT_EQ(pond.GetPondTreasurePassNum(7, true, -1), 4) << "before any game";
    pond.SetPondTreasureMatched(true);
    Gain(kPondRow, 3);
    pond.AddPondTreasureShare(90, true);
    // Six games go in and five are kept: the 1 drops out, and 2 to 6 average 20 / 5 = 4. The 90
    // belongs to the other outcome and doesn't touch this figure.
    for (int value = 1; value <= 6; ++value) pond.AddPondTreasureShare(value, false);
    EXPECT_EQ(pond.GetPondTreasureRecentShare(false), 4);
    EXPECT_THAT(pond.GetPondTreasurePassNum(7, true, -1), testing::AnyOf(4, 5));

    pond.SetPondTreasureFreezeEndTime(4e9);  // more than an int holds
    Start();
    EXPECT_EQ(Event(kPondRow).GetPondTreasureFreezeEndTime(), 4e9);
    Away(kDay);
    // True means that a new day began the pond anew. The progress and even a freeze that ends far
    // in the future are cleared, but the recent shares stay.
    EXPECT_TRUE(Event(kPondRow).CheckPondTreasure(true));
    EXPECT_FALSE(Event(kPondRow).IsPondTreasureFreezing());
    EXPECT_EQ(Event(kPondRow).progress(), 0);
    EXPECT_EQ(Event(kPondRow).GetPondTreasureRecentShare(true), 90);
}

TEST_F(KindRules, ACrossingGoesOnAfterMidnightAndAFallPausesItThen) {
    ActivityInfo& pond = Running(kPondRow);
    pond.SetPondTreasureMatched(true);
    Gain(kPondRow, 5);
    Away(kDay);
    EXPECT_FALSE(pond.CheckPondTreasure(true));
    EXPECT_EQ(pond.progress(), 5);

    pond.GiveUpProgress();
    EXPECT_FALSE(pond.CheckPondTreasure(true)) << "the map hasn't shown the fall";
    pond.SetPondTreasureFreezeEndTime(static_cast<double>(Clock::Get().Seconds() + 1800));
    // This stands for the map having shown the fall to 0. The freeze of 1800 seconds was set after
    // midnight and has to stay, so the check mustn't begin the pond anew and wipe it.
    pond.progress_before = 0;
    EXPECT_FALSE(pond.CheckPondTreasure(true));
    EXPECT_TRUE(pond.IsPondTreasureFreezing());
}

TEST_F(KindRules, ADuePondPrizeOutlivesTheDayAndTheEvent) {
    ActivityInfo& pond = Running(kPondRow);
    pond.SetPondTreasureMatched(true);
    Gain(kPondRow, 7);
    Away(kDay);
    // The prize is due at 7, so neither the new day nor the end of the event may clear it. Taking
    // it is what ends the life.
    EXPECT_FALSE(pond.CheckPondTreasure(true));
    Away(3 * kDay);
    ASSERT_TRUE(pond.CanGetReward());
    EXPECT_TRUE(pond.GetReward());
    EXPECT_FALSE(pond.IsAlive());
}

TEST_F(KindRules, TeaItemsRepeatFromTheLastThatCostsMoney) {
    ChangeRow(kTeaRow, R"("Objectives": "{5,0,7,0,0}")");
    Event(kTeaRow).SetProgress(2);
    std::vector<int> items;
    // Counted from 0, the last price above zero is the 7 at place 2. Progress 2 and item 1 give
    // place 3, item 2 gives 4, and past the end it goes round through 2, 3, 4 and 2.
    for (int item = 1; item <= 6; ++item) items.push_back(Event(kTeaRow).GetCityTeaStartRewardId(item));
    EXPECT_EQ(items, (std::vector{3, 4, 2, 3, 4, 2}));
}

TEST_F(KindRules, GiftsAreOnSaleForALifeAndAgainInTheNext) {
    const auto on_sale = [] {
        std::vector<int> ids;
        for (const GiftInfo* gift : Events().GetAliveActivityGifts(true, true, false, false))
            ids.push_back(gift->id());
        return ids;
    };
    ChangeRow(kStreakRow, R"("GiftIds": "{2}")");
    for (const int id : {kStreakRow, kGoodsRow, kTeaRow}) OpenRow(id);
    Events().CheckActivityLife();
    EXPECT_EQ(on_sale(), (std::vector{2, 8})) << "the tea's is only in its menu";
    GiftInfo& gift = *Event(kStreakRow).GetGift(0);
    EXPECT_EQ(gift.activity(), &Event(kStreakRow));
    // A purchase takes the gift off sale for the rest of this life. Two days later no gift is
    // left, and five days after that the new lives offer both again, the bought one included.
    gift.AddPurchaseGiftID(gift.static_gift()->gift_purchase_id());
    EXPECT_EQ(on_sale(), (std::vector{8}));
    Away(2 * kDay);
    EXPECT_THAT(on_sale(), testing::IsEmpty());
    Away(5 * kDay);
    EXPECT_EQ(on_sale(), (std::vector{2, 8}));
}

}  // namespace
