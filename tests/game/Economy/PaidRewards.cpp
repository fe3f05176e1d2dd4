/*
 * Checks how rewards reach the wallet and what the panel has to do with it. Some are paid when the
 * panel is collected, some before it appears and some without it; the mark callback notes the
 * reward as used and done reports the end. Snapshots taken at chosen moments are loaded again to
 * see what a kill would leave behind. The sums start from 10 gems and 100 coins.
 */
#include <utility>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "host/Answers.h"
#include "tests/game/Economy/EconomyFixture.h"

namespace {

class PaidRewards : public EconomyFixture {};
using EasyRewards::Data;

// The id of a reward: ten gems, 200 coins and one booster that cooks at once.
constexpr int kThanks = 2;

TEST_F(PaidRewards, ThePanelPaysWithItsMarkWhenItIsCollectedAndNotBefore) {
    int done = 0;
    std::string during_mark;
    const int boosters = Held(BoosterId::kInstantCook);
    // The mark takes a snapshot while it runs. If the reward were written before its mark, a kill
    // in between would let the player collect it twice, so that snapshot must still show the old
    // amounts.
    ASSERT_TRUE(
        Economy().GetRewardPop(FindReward(kThanks), Count(done), 5, [&] { during_mark = Snapshot(); }));
    // Going back doesn't close the panel, and nothing is paid while it is open.
    ASSERT_TRUE(Script("wait 1\nback\nwait 1\nexpect Panel_reward \"200\""));
    EXPECT_EQ(Wallet().coin(), 100);

    ASSERT_TRUE(Collect());
    EXPECT_EQ(done, 1);
    Restart();
    EXPECT_EQ(std::tuple(Wallet().coin(), Wallet().gem(), Held(BoosterId::kInstantCook)),
              std::tuple(300, 20, boosters + 1));
    RestartFrom(during_mark);
    EXPECT_EQ(std::tuple(Wallet().coin(), Wallet().gem(), Held(BoosterId::kInstantCook)),
              std::tuple(100, 10, boosters));
}

TEST_F(PaidRewards, AmountsFromOutsideDontWrapRound) {
    const int boosters = Held(BoosterId::kInstantCook);
    Goods goods;
    // INT_MAX + 5 overflows an int, and so does adding INT_MAX to the 10 gems already held. The
    // amounts have to stop at a limit, or the player would end up with less than before.
    for (const int amount : {INT_MAX, 5}) goods.AddGems(amount).AddProp(BoosterId::kInstantCook, amount);
    Economy().PayReward({.goods = goods, .way = Payout::Silent});
    EXPECT_GT(Wallet().gem(), 10);
    EXPECT_GT(Held(BoosterId::kInstantCook), boosters);
}

TEST_F(PaidRewards, ARewardThatFindsThePanelBusyIsPaidWithoutIt) {
    int first = 0, second = 0;
    Economy().PayReward({.goods = Goods().AddGems(1), .done = Count(first)});
    Economy().PayReward({.goods = Goods().AddGems(20), .done = Count(second)});
    // The second reward is paid at once, 10 + 20 = 30, while the first gem waits for its panel and
    // makes it 31. Each callback still comes once.
    EXPECT_EQ(Wallet().gem(), 30);
    ASSERT_TRUE(Collect());
    EXPECT_EQ(std::tuple(Wallet().gem(), first, second), std::tuple(31, 1, 1));
}

TEST_F(PaidRewards, ThePanelHandsOverEachThingWithItsKindCountAndTag) {
    using Type = ERewardMenuItemType;
    std::vector<std::tuple<Type, int, int>> handed;
    const auto note = [&](Type type, Node* item, int count, bool) {
        handed.emplace_back(type, count, item->Tag());
    };
    // Goods of mixed kinds come back one by one in the panel's own order, gems first although
    // coins are listed first. Coins of kinds 0 and 2 stay apart with the tags -1 and -5. Props
    // carry their id as tag, and prop 9 is handed over as energy.
    ASSERT_TRUE(Views().GetRewardMenuView()->EnterRewards(
        {.goods =
             {.coins = {{0, 100}, {2, 50}}, .gems = 5, .coupons = 2, .prop_ids = {9, 3}, .prop_nums = {1, 2}},
         .on_item = note}));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 1"));
    const decltype(handed) wanted{{Type::Gems, 5, -2},   {Type::Coupons, 2, -3}, {Type::Coins, 100, -1},
                                  {Type::Coins, 50, -5}, {Type::Energy, 1, 9},   {Type::Prop, 2, 3}};
    EXPECT_EQ(handed, wanted);
}

TEST_F(PaidRewards, DoublingWithoutAVideoCanBeTriedAgainOrTheRewardCollected) {
    int marks = 0;
    TellHost("ads none");
    Economy().PayReward({.goods = Goods().AddGems(5), .form = {.ad_place = 2}, .mark = Count(marks)});
    // Both tries end with a message and leave the panel open. Nothing may be marked until the
    // reward is paid, here undoubled: 10 + 5 = 15.
    ASSERT_TRUE(Script("tap Button_double\ntap Button_ok\nwait 1\ntap Button_double\ntap Button_ok\nwait 1"));
    EXPECT_EQ(marks, 0);
    ASSERT_TRUE(Collect());
    EXPECT_EQ(std::tuple(Wallet().gem(), marks), std::tuple(15, 1));
}

TEST_F(PaidRewards, AVideoDoublesThemAndMarksThemOnce) {
    int marks = 0, done = 0;
    User().is_economy_free_ = true;
    Economy().PayReward({.goods = Goods().AddGems(5).AddCoins(100),
                         .form = {.ad_place = 2},
                         .mark = Count(marks),
                         .done = Count(done)});
    ASSERT_TRUE(Script("tap Button_double\nwait for no Panel_reward\nwait 3"));
    // Doubling covers all the goods, 10 + 2 x 5 gems and 100 + 2 x 100 coins, but not the
    // callbacks, which come once each.
    EXPECT_EQ(std::tuple(Wallet().gem(), Wallet().coin(), marks, done), std::tuple(20, 300, 1, 1));
    EXPECT_FALSE(CurrentScreen()->IsLock());
}

// The video begins after the player was told that there is none.
TEST_F(PaidRewards, AVideoThatBeginsLateStillDoublesThemAlsoWhenTheyAreCollected) {
    // The video begins 25 seconds after it is asked for, past the 21 seconds at which the player
    // closes the message. Whoever has collected the 5 gems by then gets the other 5 from the
    // video, so both rounds end 10 gems higher with one mark and one done.
    TellHost("answer playVideoAD late 25");
    for (const bool is_collected : {false, true}) {
        // The wallet carries over from the first round, so the starting gems are read anew in
        // each.
        int marks = 0, done = 0, gems = Wallet().gem();
        Economy().PayReward({.goods = Goods().AddGems(5),
                             .form = {.ad_place = 2},
                             .mark = Count(marks),
                             .done = Count(done)});
        ASSERT_TRUE(Script("tap Button_double\nwait 21\ntap Button_ok\nwait 0.5"));
        if (is_collected) ASSERT_TRUE(Collect());
        ASSERT_TRUE(Script("wait 15\nexpect no Panel_reward"));
        EXPECT_EQ(std::tuple(Wallet().gem(), marks, done), std::tuple(gems + 10, 1, 1)) << is_collected;
    }
}

TEST_F(PaidRewards, TheNextPanelOutlivesOneThatAVideoDoubled) {
    User().is_economy_free_ = true;
    Economy().PayReward({.goods = Goods().AddGems(5), .form = {.ad_place = 2}});
    ASSERT_TRUE(Script("tap Button_double\nwait for no Panel_reward"));
    Economy().PayReward({.goods = Goods().AddGems(7)});
    // Four seconds are enough for the first panel to finish closing, which must not take the
    // second one along. The gems are 10 + 2 x 5 + 7 = 27.
    ASSERT_TRUE(Script("wait 4\nexpect Panel_reward") && Collect());
    EXPECT_EQ(Wallet().gem(), 27);
}

TEST_F(PaidRewards, WhatAVideoBringsIsPaidBeforeItIsShown) {
    ASSERT_TRUE(Economy().GetFreeGems({}));
    const int gems = Wallet().gem();
    EXPECT_GT(gems, 10);
    // No panel is collected before the restart, so the gems must already have been saved when the
    // call returned.
    Restart();
    EXPECT_EQ(Wallet().gem(), gems);

    ASSERT_TRUE(Economy().GetFreeGift({}));
    const std::pair paid(Wallet().gem(), Wallet().coin());
    ASSERT_TRUE(Collect());
    EXPECT_EQ(std::pair(Wallet().gem(), Wallet().coin()), paid) << "the panel only shows it";
    // The gift may be gems or coins. The coins stood at 100 until now, so a larger sum proves a
    // payment of either kind.
    EXPECT_GT(paid.first + paid.second, gems + 100);
}

TEST_F(PaidRewards, AThingToCollectIsOwnedWithTheGrantAndShownAfterThePanel) {
    constexpr int kBerryFrame = 3, kItsReward = 5228;
    int done = 0;
    ASSERT_TRUE(Economy().Receive({{Data::Gems, 3}, {Data::Reward, 2, kItsReward}}, {}, Count(done)));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    // Taken after the first panel is collected and before the frame is shown. The frame must
    // already belong to the player here, or a kill between the two panels would lose it.
    const std::string collected = Snapshot();
    ASSERT_TRUE(Script("wait for Panel_reward_cloth"));
    // The callback waits for the second panel, so whatever follows doesn't start over it.
    EXPECT_EQ(done, 0);
    ASSERT_TRUE(Script("tap Panel_reward_cloth/Button_get\nwait 2\nexpect no Panel_reward_cloth"));
    EXPECT_EQ(done, 1);
    RestartFrom(collected);
    EXPECT_TRUE(HeadFrames().IsDressPurchase(kBerryFrame));
    EXPECT_TRUE(Goods(FindReward(kItsReward)).IsEmpty()) << "who owns it gets it no more";
}

TEST_F(PaidRewards, FollowingPaysWhoStaysOnThePageHoweverLateItOpens) {
    const int gems = Wallet().GetEconomyProducePackage(EconomyManager::kFollowReward).gems;
    // Three seconds away are too few to be paid and five are enough. The wallet isn't reset
    // between visits: the second and the third both end at 10 + gems, so the third adds nothing
    // more.
    for (const auto& [visit, paid] : {std::pair{"wait 2\nbackground 3\nwait 2", 0},
                                      {"wait 2\nbackground 5\nwait 2", gems},
                                      {"background 60\nwait 2", gems}}) {
        Economy().LinkFBGetReward({}, nullptr);
        ASSERT_TRUE(Script(visit));
        EXPECT_EQ(Wallet().gem(), 10 + paid) << visit;
    }
}

TEST_F(PaidRewards, AListIsMergedAndBadgesWithoutTheirEventBecomeCoins) {
    // The count of 3 multiplies the booster but not the 10 gems or 200 coins of the reward. Coins
    // of the unknown kind 999 join the ordinary ones, 200 + 7 = 207, and the 20 badges are added
    // at their price in coins. The negative gems and the unknown prop are left out.
    const Goods goods({{Data::Reward, 3, kThanks},
                       {Data::Coins, 7, 999},
                       {Data::Prop, 20, BoosterId::kChefRoadBadge},
                       {Data::Gems, -4},
                       {Data::Prop, 1, 9999}});
    EXPECT_EQ(goods.gems, 10);
    EXPECT_EQ(goods.coins, (Goods::Amounts{{1, 207 + 20 * ConstantValue(ConstantId::kCoinsPerBadge)}}));
    EXPECT_EQ(goods.props, (Goods::Amounts{{BoosterId::kInstantCook, 3}}));
    // An amount of zero leaves nothing to give, and the caller learns it from the result.
    EXPECT_FALSE(Economy().Receive({{Data::Gems, 0}}, {}, {}));
}

TEST_F(PaidRewards, ACodeIsPaidWholeBeforeItsPanelsAndGoesOnPastUnknownIds) {
    int finished = 0;
    std::string when_spent;
    // Of the four ids, 999 is unknown and must not stop those after it. Rewards 414 and 2 bring 2
    // and 10 gems, which makes 22, and 1300 turns off the interstitial ads.
    Views().GetMsgBoxView()->HandleCDKeyContent(
        "REWARD_IDS:{414,999,1300,2}", [&] { when_spent = Snapshot(); }, Count(finished));
    const std::string at_first_panel = Snapshot();
    ASSERT_TRUE(Script("wait 1\nexpect Panel_reward \"200\""));
    ASSERT_TRUE(Collect());
    ASSERT_TRUE(Script("tap Button_ok"));
    ASSERT_TRUE(Collect());
    EXPECT_EQ(std::tuple(Wallet().gem(), finished), std::tuple(22, 1));

    // By the time the first panel is up the whole code is paid, so a kill there loses none of it.
    // The snapshot from the callback that spends the code still has the old 10 gems, so spending
    // comes before paying.
    RestartFrom(at_first_panel);
    EXPECT_EQ(std::tuple(Wallet().gem(), Wallet().coin(), User().isNoInterstitialAds()),
              std::tuple(22, 300, true));
    RestartFrom(when_spent);
    EXPECT_EQ(Wallet().gem(), 10);
}

TEST_F(PaidRewards, ACodeOfPurchasesGivesTheirCardsAndOffersAndCallsBackOnce) {
    int finished = 0;
    // Purchase 60 starts the gold month card and 42 the daily offer, and both are in force before
    // any message is closed. The single callback comes after the last panel.
    ASSERT_TRUE(Economy().CheckPurchaseIdsByCDKey({60, 42}, Count(finished)));
    EXPECT_TRUE(User().IsGoldMonthCardPurchased());
    EXPECT_TRUE(Gifts().ExistDayGotGiftReward());
    ASSERT_TRUE(Script("tap Button_ok\nwait 1\ntap Button_ok"));
    ASSERT_TRUE(Collect());
    EXPECT_EQ(std::tuple(Wallet().gem(), finished), std::tuple(250, 1));
}

TEST_F(PaidRewards, ARedeemGiftGoesOnAfterAKillWithTheRewardThatWasNotCollected) {
    // The rows are set on each call, so that the check after the restart finds the gift in the
    // table again.
    const auto check = [] {
        SetRows(*RedeemGiftTbl::SharedRedeemGiftTbl(),
                R"([{"ID": 1, "Email": "ann@example.com", "RewardIds": "{414,2}"}])");
        return Economy().CheckRedeemGift({});
    };
    User().SaveUserEmail("ann@example.com");
    ASSERT_TRUE(check());
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    Restart();
    // Reward 414 was collected before the restart, so this check goes on with reward 2: 10 + 2 +
    // 10 = 22 gems. Starting over would give 24. Once both are collected, the last check finds
    // nothing to give.
    ASSERT_TRUE(check());
    ASSERT_TRUE(Collect());
    EXPECT_EQ(Wallet().gem(), 22);
    EXPECT_FALSE(check());
}

TEST_F(PaidRewards, ASignInDayIsPaidOnce) {
    int marks = 0;
    // The goods of the day are read before it is claimed, while the list still points at that day.
    const Goods day(SignInWeek().GetCurDaySign()->GetRewardInfo());
    ASSERT_TRUE(Economy().GetDaySignReward({}, Count(marks)));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    Restart();
    EXPECT_EQ(std::tuple(Wallet().coin(), Wallet().gem(), marks),
              std::tuple(100 + day.TotalCoins(), 10 + day.gems, 1));
    EXPECT_FALSE(Economy().GetDaySignReward({}));
}

TEST_F(PaidRewards, TheGoldChestGivesOneOfItsBoostersAndGoesWithTheGrant) {
    SurpriseChestList& chests = Chests();
    // Any of the four boosters may be drawn, so their sum is compared: it has to grow by exactly
    // one.
    const auto boosters = [] { return Held(3) + Held(4) + Held(5) + Held(6); };
    const int before = boosters();
    // The chest is started, earned and saved first, as GetReward has something to hand out only
    // from a chest that was won.
    chests.gold_chest()->StartSupriseChest();
    chests.GetChestSuccess(ESurpriseChestType_Gold);
    chests.SaveSurpriseChestList();
    ASSERT_TRUE(chests.gold_chest()->GetReward({}));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    Restart();
    // The chest also holds 3 gems, 10 + 3 = 13. The list is fetched anew for the next check, as
    // chests was taken before the restart. A chest still there would pay twice.
    EXPECT_EQ(std::tuple(boosters(), Wallet().gem()), std::tuple(before + 1, 13));
    EXPECT_FALSE(Chests().CanGetReward());
}

TEST_F(PaidRewards, TheOrdinaryChestDrawsByItsShares) {
    const SurpriseChestInfo chest(ESurpriseChestType_Ordinary);
    // Draws of 14 and 15 lie on the two sides of a border between rewards 407 and 408, and each is
    // scripted with a second number. For 49 and 130 one number settles the reward.
    for (const auto& [draws, reward] :
         {std::pair{std::deque{14, 4}, 407}, {{15, 6}, 408}, {{49}, 414}, {{130}, 415}}) {
        Random::Get().ScriptC(draws);
        EXPECT_EQ(chest.GetRewardId(), reward);
    }
}

}  // namespace
