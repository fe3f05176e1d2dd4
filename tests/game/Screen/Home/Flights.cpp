// Rewards that fly to the home HUD, and counts that run down on it.
#include "Core/Names/BoosterIds.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "tests/game/Screen/Home/HudFixture.h"

namespace {

using Flights = OnTheMap;
using testing::ElementsAre;

constexpr int kPicture = 20000;
const char kCoins[] = "Node_coin/Text_coin";

RewardFlights& Overlay() { return *Views().GetTutorView(); }

TEST_F(Flights, CoinsCountUpAsTheyArrive) {
    Arrive();
    Wallet().AddCoin(137 - Wallet().coin());
    EXPECT_NEAR(Overlay().RefreshCoinGetAni(37, nullptr, kPicture, {}, {}, count_end), 1.667f, 0.001f);
    EXPECT_THAT(Watch(kCoins, 2),
                ElementsAre("100", "103", "106", "109", "112", "115", "118", "121", "124", "127", "137"));
    EXPECT_EQ(ends, 1);
}

TEST_F(Flights, WithoutTheHudTheyEndAtOnce) {
    ASSERT_TRUE(StartToTitle());
    EXPECT_EQ(Overlay().RefreshCoinGetAni(37, nullptr, kPicture, {}, {}, count_end), 0);
    EXPECT_EQ(ends, 1);
    Play(3);
    EXPECT_EQ(ends, 1);
}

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
    Hud().MenuUIHideAction(HudBlock::kAll & ~HudBlock::kShop);
    for (const auto& fly : kFlights)
        for (const int amount : {0, 7}) {
            SCOPED_TRACE(testing::Message() << "flight " << &fly - kFlights << " of " << amount);
            ends = 0;
            fly(amount);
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
    Wallet().AddCoin(3);
    Hud().RefreshCoin(false);
    Wallet().ResetUserCoin();
    Hud().RefreshCoin(true);
    EXPECT_THAT(Watch(kCoins, 2), ElementsAre("103", "102", "101", "100"));
}

}  // namespace
