// Events that grow with ordinary levels: what they pay, the drive-in's stock, and the picture to colour.
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/Screen/Menu/Activity/Progress/ColouringPicture.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "tests/game/Activity/EventsFixture.h"

namespace {

class Growing : public EventsFixture {
protected:
    // Lays out a drive-in: custom_list holds the order, custom_list2 the stock, and the progress
    // the foods still to be sorted in. An event that already runs is used again, so a loop may
    // call this in each round.
    static ActivityInfo& DriveInWith(DriveIn::Foods order, DriveIn::Foods stock, int pending) {
        ActivityInfo& event = Event(kDriveInRow).IsRunning() ? Event(kDriveInRow) : Running(kDriveInRow);
        event.custom_list.assign(order.begin(), order.end());
        event.custom_list2.assign(stock.begin(), stock.end());
        event.SetProgress(pending);
        return event;
    }
};

class EachStepped : public Growing, public testing::WithParamInterface<int> {};

// The progress jumps to the last objective, so all steps are due together. The current reward is
// compared before GetReward(), which moves on to the next step.
TEST_P(EachStepped, PaysEveryStepOfASingleLeap) {
    ActivityInfo& event = Running(GetParam());
    event.SetProgress(event.GetLastObjective());
    const int steps = event.GetObjectiveSize();
    for (int step = 0; step < steps; ++step) {
        ASSERT_TRUE(event.CanGetReward()) << step;
        EXPECT_EQ(event.GetCurRewardInfoExt(), event.GetRewardInfo(step));
        event.GetReward();
    }
    EXPECT_FALSE(event.IsRunning());
}
INSTANTIATE_TEST_SUITE_P(Growing, EachStepped,
                         testing::Values(kStreakRow, kColoringRow, kGoodsRow, kChestRow),
                         testing::PrintToStringParamName());

TEST_F(Growing, AStreakWaitsForItsQuestionsAfterTheLastReward) {
    ActivityInfo& streak = Running(kStreakRow);
    streak.SetProgress(streak.GetLastObjective());
    while (streak.CanGetReward()) {
        // Without a pending question the last reward would end the streak, as it does in
        // PaysEveryStepOfASingleLeap.
        streak.SetCustomData(1);  // each reward brings a quiz question
        streak.GetReward();
    }
    EXPECT_TRUE(streak.IsRunning());
}

TEST_F(Growing, FoodsFillTheOrderBeforeTheStock) {
    ActivityInfo& event = DriveInWith({1, 3, 2}, {0, 1, 0}, 7);
    EXPECT_TRUE(event.CheckCanOrderFood());
    event.TransFormFoodNums();
    // The order lacks 1, 2 and 2 foods. These take five of the seven pending ones, and the other
    // two go into the stock as well, here as the third food.
    EXPECT_EQ(event.GetDriveInStock(), (DriveIn::Foods{1, 3, 4}));
    event.FinishDriveInOrder();
    EXPECT_EQ(event.GetDriveInStock(), (DriveIn::Foods{0, 0, 2}));
    EXPECT_EQ(event.drive_in_orders(), 1);
}

TEST_F(Growing, AnOrderAlwaysHasItsSize) {
    for (unsigned seed = 0; seed < 40; ++seed) {
        Random::Get().Seed(seed);
        // The stock of the second food runs from 0 to 8, so orders are made with and without foods
        // at hand.
        ActivityInfo& event = DriveInWith({}, {0, static_cast<int>(seed % 9), 0}, 0);
        event.UpdateNewOrder();
        const auto [first, second, third] = event.GetDriveInOrder();
        EXPECT_EQ(first + second + third, event.GetCurrentOrderNums()) << seed;
    }
}

TEST_F(Growing, EachOrderIsServedOnceAndTheLastPaysAndEndsAtOnce) {
    ActivityInfo& event = DriveInWith({1, 1, 1}, {}, 0);
    const int gems = Wallet().gem(), prize = event.GetRewardInfo(0)->GetRewardGem();
    for (int served = 0; served < event.GetDriveInOrders() - 1; ++served) {
        // Stocks exactly what the order asks for. Serving it empties the stock, so the second call
        // must not count another order. Both return false, since true is kept for the order that
        // ends the event.
        event.custom_list2 = event.custom_list;
        EXPECT_FALSE(event.FinishDriveInOrder());
        EXPECT_FALSE(event.FinishDriveInOrder());
        EXPECT_EQ(event.drive_in_orders(), served + 1) << "the stock is empty";
    }
    EXPECT_EQ(Wallet().gem(), gems);
    event.custom_list2 = event.custom_list;
    EXPECT_TRUE(event.FinishDriveInOrder());
    EXPECT_EQ(Wallet().gem(), gems + prize);
    EXPECT_FALSE(event.IsRunning());
}

TEST_F(Growing, TheDialCountsKeysForEachTurn) {
    const struct {
        int keys, turns;
        const char* standing;
    } cases[] = {{2, 0, "2/3"}, {3, 1, "0/5"}, {4, 1, "1/5"}, {8, 2, "0/8"}};
    // A turn uses up its keys: the first costs 3, the second 5, the third 8. So 4 keys give one
    // turn and 1 of 5 towards the next, and 8 keys give exactly two.
    for (const auto& c : cases) {
        EXPECT_EQ(Event(kDialRow).static_activity()->objective_award_level(c.keys), c.turns) << c.keys;
        EXPECT_EQ(EventRules::Of(ActivityType::kOvercomeDial).StandingAt(Event(kDialRow), c.keys).Text(),
                  c.standing);
    }
}

// --- The picture

TEST(Colouring, ABandTakesItsColourAndTheSoftPixelAfterIt) {
    constexpr Color kLine{0, 0, 0, 255}, kSeed{100, 50, 20, 255};
    Pixels full{.width = 9, .height = 1, .rgba = std::vector<uint8_t>(36)};
    for (int x = 0; x < 9; ++x) full.Set(x, 0, kLine);
    for (const int x : {1, 6}) full.Set(x, 0, kSeed);
    // Red 122 is 22 away from the seed and still belongs to the band; 123 is 23 away and does not.
    // Pixel 3 is coloured as the one soft pixel after the band, so pixel 4 stays white. Pixel 6
    // has the seed's colour and takes pixel 7 along, though lines part it from the start.
    full.Set(2, 0, {122, 50, 20, 255});
    full.Set(3, 0, {123, 50, 20, 255});
    const Pixels blank{.width = 9, .height = 1, .rgba = std::vector<uint8_t>(36, 255)};
    ColouringPicture picture(blank, full);
    picture.FillFrom(full, 0, 0);  // begins on a line: fills nothing
    EXPECT_EQ(picture.canvas().rgba, blank.rgba);
    picture.FillFrom(full, 1, 0);
    for (int x = 0; x < 9; ++x)
        EXPECT_EQ(picture.canvas().At(x, 0), std::set({1, 2, 3, 6, 7}).contains(x) ? full.At(x, 0) : kWhite)
            << x;
}

TEST(Colouring, AllPartsTogetherGiveTheWholePicture) {
    const auto load = [](const char* file) { return DecodePicture(Files::Get().Read(file)); };
    const Pixels full = load("scene/colouring-full.png");
    ColouringPicture picture(load("scene/colouring-blank.png"), full);
    // The last part alone leaves the canvas short of the full picture. Colour() with the same
    // index must complete it to the last byte.
    picture.ColourOnly(ColouringPicture::kParts - 1);
    EXPECT_NE(picture.canvas().rgba, full.rgba);
    picture.Colour(ColouringPicture::kParts - 1);
    EXPECT_EQ(picture.canvas().rgba, full.rgba);
}

}  // namespace
