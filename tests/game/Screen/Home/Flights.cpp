// Rewards that fly to the home HUD, and counts that run up or down on it.
#include "Core/Names/BoosterIds.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/run/Sight.h"
#include "tests/game/Screen/Home/HudFixture.h"

namespace {

using Flights = OnTheMap;
using testing::ElementsAre;

constexpr int kPicture = 20000;
const char kCoins[] = "Node_coin/Text_coin", kGems[] = "Node_gem/Text_gem";

// The tutor view is what plays the flights, so a test needs no layer of its own for them.
RewardFlights& Overlay() { return *Views().GetTutorView(); }

TEST_F(Flights, CoinsCountUpAsTheyArrive) {
    Arrive();
    // Sets the wallet to exactly 137, whatever it held. The coins are in it before they fly, so
    // the label has to start at 137 - 37 = 100.
    Wallet().AddCoin(137 - Wallet().coin());
    EXPECT_NEAR(Overlay().RefreshCoinGetAni(37, nullptr, kPicture, {}, {}, count_end), 1.667f, 0.001f);
    // Ten steps of 37 / 10 = 3, rounded down, would end at 130. The last step goes straight to the
    // wallet's 137 instead, so nothing is lost to rounding.
    EXPECT_THAT(Watch(kCoins, 2),
                ElementsAre("100", "103", "106", "109", "112", "115", "118", "121", "124", "127", "137"));
    EXPECT_EQ(ends, 1);
}

// Coins, gems and experience leave one place together, and their three amounts must be readable
// side by side, wherever on the screen that place is.
TEST_F(Flights, AmountsFromOnePlaceStandApart) {
    Arrive();
    for (const char* place : {"Image_activity_arrow_up", "Image_menu", "Image_shop"}) {
        Node* from = &At(place);
        Overlay().RefreshCoinGetAni(532, from, kPicture);
        Overlay().RefreshGemGetAni(19, from, kPicture);
        Overlay().RefreshExpGetAni(4, nullptr, from);
        Play(0.5f);
        std::vector<Rect> amounts;
        for (const char* text : {"Text_element_badge", "Text_exp"})
            for (const Node* amount : FindVisible(text))
                if (static_cast<const Text*>(amount)->String().starts_with("+"))
                    amounts.push_back(amount->Box());
        ASSERT_EQ(amounts.size(), 3u) << place;
        for (size_t i = 0; i < amounts.size(); ++i) {
            // With three amounts, comparing each with the next one round covers all three pairs.
            EXPECT_FALSE(amounts[i].Overlaps(amounts[(i + 1) % 3])) << place;
            EXPECT_GT(amounts[i].y, 0) << place;
            EXPECT_LT(amounts[i].Top(), 720) << place;
        }
        // Lets these flights end, or their amounts would be counted at the next place.
        Play(3);
    }
}

TEST_F(Flights, ManyAmountsFromOnePlaceStayBelowTheHud) {
    constexpr int kMany = 15;
    // The screen is 720 high, and the top 80 are left to the HUD.
    constexpr float kBelowTheHud = 640;
    Arrive();
    for (int i = 0; i < kMany; ++i) Overlay().RefreshGemGetAni(19, &At("Image_shop"), kPicture);
    Play(0.5f);
    std::vector<Rect> amounts;
    for (const Node* amount : FindVisible("Text_element_badge")) amounts.push_back(amount->Box());
    ASSERT_EQ(amounts.size(), kMany);
    for (size_t i = 0; i < amounts.size(); ++i) {
        EXPECT_LT(amounts[i].Top(), kBelowTheHud);
        // Each amount is compared with those before it, which covers every pair once.
        for (size_t other = 0; other < i; ++other) EXPECT_FALSE(amounts[i].Overlaps(amounts[other]));
    }
}

TEST_F(Flights, AGrantCountsUpOneCurrencyAfterTheOtherAndEndsWhenItsLastIconHasLanded) {
    Arrive();
    // Brings the labels up to the wallet without counting, so that the texts kept below are a true
    // start.
    Hud().RefreshCoin(false);
    Hud().RefreshGem(false);
    const std::string coins = TextAt(kCoins), gems = TextAt(kGems);
    Economy().PayReward({.goods = Goods().AddCoins(37).AddGems(7).AddProp(BoosterId::kCake, 30),
                         .way = Payout::AtOnce,
                         .exit_delay = -1,
                         .done = count_end});
    // Runs frames until the condition holds and returns how many it took. It gives up after 600,
    // 10 s, so a count that hangs fails the checks below instead of blocking the run.
    const auto frames_until = [&](auto is_so) {
        int frames = 0;
        for (; frames < 600 && !is_so(); ++frames) runner->Frame();
        return frames;
    };
    // More than 60 frames means that the wallet was ahead of its label from the start and the
    // label really counted. The gems must not have moved by then, nor the payout ended.
    EXPECT_GT(frames_until([&] { return TextAt(kCoins) == std::to_string(Wallet().coin()); }), 60);
    EXPECT_EQ(TextAt(kGems), gems);
    EXPECT_EQ(ends, 0);
    EXPECT_GT(frames_until([&] { return ends > 0; }), 60);
    // The end is reported only when the gems have finished too.
    EXPECT_EQ(TextAt(kGems), std::to_string(Wallet().gem()));
    EXPECT_NE(TextAt(kCoins), coins);
}

TEST_F(Flights, ThePiggyBanksNumberCountsUpOnItsEntry) {
    constexpr int kPiggyEvent = 400, kOffer = 8;
    Arrive({{kPiggyEvent, kOffer, R"("GiftIds": "{42}")"}});
    StartEvent(kPiggyEvent);
    for (int win = 0; win < 3; ++win) Player().AddCurPiggyProgress();
    Hud().RefreshGiftsList();
    Overlay().RefreshPiggyGetAni(10, nullptr, count_end);
    const std::vector<std::string> seen = Watch("gift_piggy/Text_num", 3);
    // Three wins bring the bank to 30. A flight of 10 therefore starts its label at 20 and has to
    // pass through at least one number on the way.
    EXPECT_EQ(seen.front(), "20");
    EXPECT_EQ(seen.back(), "30");
    EXPECT_GT(seen.size(), 2u);

    // Two days, 2 * 86400 s, take the clock past the event's end, and the entry must go without a
    // refresh by the test.
    Clock::Get().Advance(172800);
    Play(0.1f);
    EXPECT_FALSE(Hud().parts().gifts.list().Find(HudTag::kPiggy)) << "its month is over";
}

TEST_F(Flights, UnlimitedEnergyTellsItsTime) {
    Arrive();
    // Two boosters of one hour are shown as their total time, not as a count.
    Overlay().RefreshPropGetAni(BoosterId::kEnergy1Hour, 2);
    Play(0.3f);
    ASSERT_FALSE(FindVisible("Text_prop").empty());
    EXPECT_EQ(static_cast<const Text*>(FindVisible("Text_prop").front())->String(), "2h");
}

TEST_F(Flights, APieceOfAPartysPhotoFliesToItsEntryInTheCorner) {
    constexpr int kParty = 39, kPhotoParty = 20;
    Arrive({{kParty, kPhotoParty, R"("SubType": 139, "Objectives": "{5,10}")"}});
    ActivityInfo& party = StartEvent(kParty);
    Hud().RefreshActivityList();
    // With the whole HUD hidden, the flight itself must bring in the block it flies to, and hide
    // it again at the end.
    Hud().MenuUIHideAction(HudBlock::kAll);
    Play(1);
    int landed = 0;
    // The first callback runs as a piece lands, the second when the whole flight is over; one
    // piece means one call of each.
    Overlay().RefreshElementGetAni(
        &party, 1, nullptr, kPicture, {}, [&](int) { ++landed; }, count_end);
    Play(0.5f);
    EXPECT_TRUE(Hud().IsBlockIn(HudBlock::kWorld));
    Play(3);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(Hud().IsBlockIn(HudBlock::kWorld));
}

// On the title there is no HUD to fly to. The callback runs before the call returns, and must not
// come a second time later.
TEST_F(Flights, WithoutTheHudTheyEndAtOnce) {
    ASSERT_TRUE(StartToTitle());
    EXPECT_EQ(Overlay().RefreshCoinGetAni(37, nullptr, kPicture, {}, {}, count_end), 0);
    EXPECT_EQ(ends, 1);
    Play(3);
    EXPECT_EQ(ends, 1);
}

// Runs each kind of flight with nothing and with 7. Zero matters because a flight without icons
// has no landing that could end it.
TEST_F(Flights, EachEndsOnceAndLeavesTheHudAsItWas) {
    Arrive();
    const std::function<void(int)> kFlights[] = {
        [&](int n) { Overlay().RefreshGemGetAni(n, nullptr, kPicture, {}, {}, count_end); },
        [&](int n) { Overlay().RefreshGetAni(n, nullptr, nullptr, kPicture, {}, {}, count_end); },
        [&](int n) {
            Overlay().RefreshGetAniNoShowNum(n, nullptr, &At("Image_shop"), kPicture, {}, {}, count_end);
        },
        [&](int n) { Overlay().RefreshPiggyGetAni(n, nullptr, count_end); },
        [&](int n) {
            Overlay().RefreshElementGetAni(nullptr, n, nullptr, kPicture, {}, {}, count_end,
                                           HudTag::kDailyTasks);
        },
        [&](int n) { Overlay().RefreshPropGetAni(BoosterId::kCake, n, count_end); },
        [&](int n) { Overlay().RefreshPropGetAni(-1, n, count_end); },
        [&](int n) { Overlay().RefreshEnergyGetAni(n, count_end); },
        [&](int n) { Overlay().RefreshExpGetAni(n, count_end); },
        [&](int n) { Overlay().RefreshCostumeCouponElementGetAni(n, count_end); },
        [&](int n) { Overlay().RefreshComeoverDialGetAni(n, count_end); },
        [&](int n) { Overlay().RefreshAmazonGetAni(n, count_end); },
        [&](int n) { Overlay().ShowToolsGetAni(n, count_end); },
        [&](int n) { RewardFlights::RefreshGemLoseAni(n, {}, {}, count_end); }};
    // The shop's block stays in while the others are out. A flight may bring in what it needs, but
    // must restore both kinds.
    Hud().MenuUIHideAction(HudBlock::kAll & ~HudBlock::kShop);
    for (const auto& fly : kFlights)
        for (const int amount : {0, 7}) {
            // Names the flight by its index in the list, as the functions have no names to print.
            SCOPED_TRACE(testing::Message() << "flight " << &fly - kFlights << " of " << amount);
            ends = 0;
            fly(amount);
            // Long enough for the flight and for its block to slide out again.
            Play(3.5f);
            EXPECT_EQ(ends, 1);
            EXPECT_TRUE(Hud().IsBlockIn(HudBlock::kShop));
            for (const int block : {HudBlock::kGem, HudBlock::kEnergy, HudBlock::kPlayer, HudBlock::kGifts})
                EXPECT_FALSE(Hud().IsBlockIn(block)) << block;
            EXPECT_FALSE(Hud().IsFlyActionNode());
            EXPECT_EQ(Hud().parts().root->Order(), HudLayer::kUsual);
        }
}

TEST_F(Flights, SpentCoinsCountDown) {
    Arrive();
    // The new player's 100 coins become 103, shown at once. The reset takes the wallet back to
    // 100, and only the last refresh counts: by ones, as 3 is too few for ten steps.
    Wallet().AddCoin(3);
    Hud().RefreshCoin(false);
    Wallet().ResetUserCoin();
    Hud().RefreshCoin(true);
    EXPECT_THAT(Watch(kCoins, 2), ElementsAre("103", "102", "101", "100"));
}

}  // namespace
