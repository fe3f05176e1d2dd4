// What makes an offer pop up, with the strategies and values that the game is delivered with.
#include "Core/Names/ConstantIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Growth/GrowthStrategyTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/Delivery.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "OnOffer.h"
#include "engine/run/Sight.h"

namespace {

using namespace StrategyId;

// Asks the pop checks directly instead of playing until the game reaches them. A check returns
// true when it has opened its offer, and the callback given to it runs when that offer is closed.
class OffersCome : public OnOffer {
protected:
    // As delivered these two gifts exclude each other, but the live team may change that.
    void ChangeTables() override {
        // Empties the exclusions in the rows with these two IDs and names no other column. The
        // first test below needs both strategies running at once.
        for (int strategy : {kConventionalGift2, kConventionalGift5})
            Modify(*GrowthStrategyTbl::SharedGrowthStrategyTbl(),
                   R"([{"ExcludeStrategyIds": "{}", "ID": )" + std::to_string(strategy) + "}]");
    }
    static MenuPopManager& Pops() { return *RuntimeManagers::SharedMenuPopManager(); }
    // Call it once the offers under test have started, so that the refreshed list has their
    // entries before the HUD is shown and unlocked for taps.
    static void ShowHud() {
        HomeHud()->RefreshGiftsList();
        HomeHud()->MenuUIShowAction(HudBlock::kAll, HudLayer::kUsual, true, true);
        HomeHud()->UnlockUI();
    }
    // The buy button's tag is the id of the purchase it sells. An offer has to be open.
    static int Sold() { return FindVisible("Panel_gift/Button_buy").at(0)->Tag(); }
};

TEST_F(OffersCome, OfTwoConventionalOnesTheOlderAtThePlayersPrice) {
    ASSERT_TRUE(StartOnce(kConventionalGift5));
    // Moves the clock by an hour so that the two offers differ in age; kConventionalGift5 is the
    // older one.
    Clock::Get().Fix("2026-12-26 11:00:00");
    ASSERT_TRUE(StartOnce(kConventionalGift2) && StartOnce(kConventionalPriceMiddle));
    EXPECT_FALSE(Pops().CheckConventionalGiftMenu(Closing())) << "its pop isn't due";
    ASSERT_TRUE(Script("strategy " + std::to_string(kConventionalGiftPop)) &&
                Pops().CheckConventionalGiftMenu(Closing()) && Script("wait 2"));
    // Index 13 belongs to kConventionalGift5 at the middle price. Another index would mean that
    // the younger offer or another price was chosen.
    EXPECT_EQ(Sold(), Gift(GiftList::kConventional).GetGiftPurchaseForIndex(13)->static_purchase()->id());
    // The younger offer ends as soon as the older one pops, not when that is bought. After the
    // purchase none is left, so the last check finds nothing to open.
    EXPECT_FALSE(GiftList::ExistGift(kConventionalGift2));
    ASSERT_TRUE(Buy("Panel_gift") && Script("wait for no Panel_gift\nwait 1"));
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(GiftList::ExistGift(kConventionalGift5));
    EXPECT_FALSE(Pops().CheckConventionalGiftMenu(Closing()));
}

TEST_F(OffersCome, NoMoreAdsOnceUntilItsPauseIsOver) {
    ASSERT_TRUE(Script("strategy 58 59") && Pops().CheckGiftDontPopInterstitialMenuView(Closing()));
    ASSERT_TRUE(Script("wait 2") && Close());
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Pops().CheckGiftDontPopInterstitialMenuView(Closing()));
    // The pause is counted in passed levels and not in time: 40 of them are enough to let the
    // offer pop again, with no change of the clock.
    for (int wins = 0; wins < 40; ++wins) Strategies().LevelPass();
    EXPECT_TRUE(Pops().CheckGiftDontPopInterstitialMenuView(Closing()));
}

TEST_F(OffersCome, ThePiggyBankAfterTwoRunsOfLossesAndNoMore) {
    ASSERT_TRUE(StartEventOf(GiftList::kPiggy));
    Gift(GiftList::kPiggy).SetPiggyFirstOpen();
    User().FulfilTutor(TutorId::kPiggyWalkthrough);
    while (!Player().IsCurPiggyProgressFulfil()) Player().AddCurPiggyProgress();
    const int run = Constants().constant_value(ConstantId::kFailuresBeforePiggy);
    std::vector<int> popped_at;
    // Runs to the end of a third run of losses, so that a third pop would be noticed. If a run
    // were 3 losses, the bank would have to pop at 3 and 6, and not at 9.
    for (int losses = 0; losses <= 3 * run; ++losses) {
        PlayerLists::GetLevelList()->fail_streak = losses;
        // Most streaks open nothing, and then there is no panel whose closing could be awaited.
        if (!Pops().CheckPiggyMenu(Closing())) continue;
        popped_at.push_back(losses);
        ASSERT_TRUE(Script("wait 1.5\ntap Panel_piggy/Image_close\nwait for no Panel_piggy\nwait 0.5"));
    }
    EXPECT_EQ(popped_at, (std::vector{run, 2 * run}));
    EXPECT_EQ(closed, 2);
}

TEST_F(OffersCome, ThePiggyBankWithOtherGiftsOnlyOnceItCanBeBroken) {
    ASSERT_TRUE(StartEventOf(GiftList::kPiggy));
    Gift(GiftList::kPiggy).SetPiggyFirstOpen();
    ActivityManager::PopActivityGiftsMenu({&Gift(GiftList::kPiggy)}, Closing());
    // The bank isn't full, so it is passed over and the callback runs within the call, before any
    // script has had time to play. Whoever waits for the callback can go on.
    EXPECT_EQ(closed, 1);
    while (!Player().IsCurPiggyProgressFulfil()) Player().AddCurPiggyProgress();
    ActivityManager::PopActivityGiftsMenu({&Gift(GiftList::kPiggy)}, Closing());
    EXPECT_TRUE(Script("wait 1.5\ntap Panel_piggy/Image_close\nwait for no Panel_piggy"));
    EXPECT_EQ(closed, 2);
}

TEST_F(OffersCome, GoldWithANewRestaurantWhichOpensAfterIt) {
    WinKeys(Diner().GetLevelSize());
    ASSERT_TRUE(StartOnce(kGoldGift) && Chapter().CheckChapterUnlockTips({}));
    // The offer stands between Button_open and the restaurant: the store panel must stay away
    // until the offer is closed, and must then come without another tap on Button_open.
    ASSERT_TRUE(Script("wait 1.5\ntap Button_open\nwait for Panel_gift\nwait 1\nexpect no Panel_store"));
    ASSERT_TRUE(Script("tap Panel_gift/Image_close\nwait for Panel_store"));
    EXPECT_FALSE(Pops().CheckGoldGiftMenu(Closing())) << "once in a run";
}

TEST_F(OffersCome, CoinsWhileTheLastOpenCityHasUpgradesForThem) {
    MapList& cities = *PlayerLists::GetMapList();
    ASSERT_TRUE(Script("strategy 41 53 54") && Pops().CanShowGiftGold());
    // All machines and foods of all restaurants in the city go to their highest level, because a
    // single upgrade left over would still give the player a use for coins.
    for (int index = 0; index < cities.map(1)->GetChapterSize(); ++index) {
        const ChapterInfo& restaurant = *cities.map(1)->GetChapter(index);
        std::vector<MachineInfo*> machines;
        restaurant.GetMachines(machines, true);
        for (MachineInfo* machine : machines) machine->SetLevelMax();
        for (int food = 0; food < restaurant.GetBaseFoodsNum(); ++food)
            restaurant.GetBaseFood(food)->SetLevelMax();
    }
    EXPECT_FALSE(Pops().CanShowGiftGold());
    EXPECT_FALSE(Pops().CheckGiftEconomyMenuView(Closing()));
    cities.map(2)->is_open = true;  // the player is now back in an earlier city
    // The upgrades of city 2 are untouched, so the offer makes sense again although nothing is
    // left to buy in city 1.
    EXPECT_TRUE(Pops().CheckGiftEconomyMenuView(Closing()));
}

TEST_F(OffersCome, EachHasAnEntryOnTheMapUntilItIsBought) {
    for (const auto& [strategy, gift] :
         {std::pair{kCustomizeGift, GiftList::kCustomize}, {kConventionalGift2, GiftList::kConventional}}) {
        const std::string entry = "gift_" + std::to_string(gift);
        ASSERT_TRUE(StartOnce(strategy));
        ShowHud();
        // Opens the offer from its entry, without any pop check. The purchase has to take the
        // entry off the map as well.
        ASSERT_TRUE(Script("wait 1\ntap " + entry + "\nwait 2") && Buy("Panel_gift"));
        EXPECT_TRUE(Script("wait for no Panel_gift\nwait 2\nexpect no " + entry));
    }
}

TEST_F(OffersCome, TheirEntriesStayBehindTheOpenMenuAfterAnAbsence) {
    ASSERT_TRUE(StartOnce(kCustomizeGift));
    ShowHud();
    // The open menu hides the entries, and the return after 60 seconds must not bring them back
    // over it. Closing the menu afterwards shows that the entry was hidden and not lost.
    EXPECT_TRUE(Script(R"(wait 1
        expect gift_16
        tap Image_menu
        wait 1
        expect no gift_16
        background 60
        wait 1
        expect no gift_16
        tap Image_menu
        wait 1
        expect gift_16)"));
}

// The offers' conditions hold all the while.
TEST_F(OffersCome, WhatWasBoughtIsNotOfferedAgainBeforeItsPauseIsOver) {
    constexpr int kDay = 24;
    const struct {
        int strategy;
        EGiftID gift;
        int pause_hours;
    } offers[] = {{kNewUserGift, GiftList::kNewUser, 3650 * kDay},
                  {kBreakIceGift, GiftList::kBreakIce, 5 * kDay},
                  {kCustomizeGift, GiftList::kCustomize, 7 * kDay},
                  {kEnergyGift, GiftList::kEnergy, 20},
                  {kGoldGift, GiftList::kGold, 7 * kDay},
                  {kNewBreakIceGift, GiftList::kNewBreakIce, 6 * kDay},
                  {kLoginGift, GiftList::kLogin, 7 * kDay},
                  {kConventionalGift1, GiftList::kConventional, 3 * kDay}};
    // The clock isn't put back between offers. After the first one it stands 3650 days later, so
    // the pause is measured from that offer's own moment of purchase.
    for (const auto& [strategy, gift, pause_hours] : offers) {
        SCOPED_TRACE(gift);
        // StartOnce would not do here: it replaces the conditions, and the offer could not return
        // after its pause.
        ASSERT_TRUE(Script("strategy " + std::to_string(strategy)) && GiftList::ExistGift(strategy));
        // Buys without opening the offer, by paying out what a late answer of the store would
        // bring. Silent is set before the payout is handed over.
        Payout late = Delivery::LatePayoutOf(*Gift(gift).GetGiftPurchase(), {});
        late.way = Payout::Silent;
        Economy().PayReward(late);
        const int64_t bought = Clock::Get().Seconds();
        EXPECT_FALSE(GiftList::ExistGift(strategy));
        // Tests both sides of the limit. For the 20 hours of kEnergyGift that is 72000 seconds: at
        // 71999 the offer is still away, at 72000 it is back.
        Clock::Get().Fix(bought + int64_t{pause_hours} * 3600 - 1);
        EXPECT_FALSE(GiftList::ExistGift(strategy));
        Clock::Get().Fix(bought + int64_t{pause_hours} * 3600);
        EXPECT_TRUE(GiftList::ExistGift(strategy));
    }
    EXPECT_TRUE(Gift(GiftList::kGold).purchased_ids().empty()) << "it comes again, with its entry on the map";
}

TEST_F(OffersCome, TheLoginGiftOnEachLaterDayThoughItsPaymentArrivedLate) {
    GiftInfo& gift = Gift(GiftList::kLogin);
    const std::vector<RewardInfo*> days = gift.GetVecGiftAddReward();
    Payout late = Delivery::LatePayoutOf(*gift.GetGiftPurchase(), {});
    late.way = Payout::Silent;
    Economy().PayReward(late);
    // Read after the late payment, so the sums below contain the daily rewards and nothing else.
    int gems = Wallet().gem();
    for (int day : {0, 1}) {
        // The second visit is three days after the first, and it pays days[1]: the days between
        // cost the player no reward.
        Clock::Get().Fix(day == 0 ? "2026-12-26 10:00:00" : "2026-12-29 10:00:00");
        ShowHud();
        EXPECT_TRUE(Script("wait 1\nexpect gift_35/Image_reward_waits")) << day;
        ASSERT_TRUE(Pops().CheckContinuousLoginGiftMenu(Closing()) && Script("wait 5") && Close()) << day;
        EXPECT_EQ(Wallet().gem(), gems += days[day]->GetRewardGem());
        EXPECT_FALSE(Pops().CheckContinuousLoginGiftMenu(Closing()));
    }
    // Takes a reward with the clock ten days ahead (864000 seconds) and then goes back. The
    // present day must stay taken, but one day later a reward is due again, so a clock that was
    // wrong once doesn't lock the player out for ten days.
    ASSERT_TRUE(Script("background 864000\nwait 1") && Gifts().GetContinuousLoginGiftReward());
    ASSERT_TRUE(Script("background -864000\nwait 1"));
    EXPECT_FALSE(Gifts().CanGetContinuousLoginGiftReward()) << "today's has been taken";
    ASSERT_TRUE(Script("background 86400\nwait 1"));
    EXPECT_TRUE(Gifts().CanGetContinuousLoginGiftReward()) << "the clock was only once ten days ahead";
}

TEST_F(OffersCome, AWeekOfGemsIsOnSaleForAsLongAsItsEvent) {
    ASSERT_TRUE(StartEventOf(GiftList::kDayGot));
    ShowHud();
    const std::string time = Gift(GiftList::kDayGot).activity()->GetGiftTimeStr();
    EXPECT_TRUE(Script("wait 1\nexpect gift_10 \"" + time + "\"")) << time;
}

TEST_F(OffersCome, AWeekOfGemsThatWasPaidLateStaysOnTheMapWithoutItsEvent) {
    GiftInfo& gift = Gift(GiftList::kDayGot);
    // No event is started here, so the entry has to come from the purchase alone. The payment
    // itself leaves the first day's reward waiting, and opening the offer from the map pays it.
    Payout late = Delivery::LatePayoutOf(*gift.GetGiftPurchase(), {});
    late.way = Payout::Silent;
    Economy().PayReward(late);
    const int gems = Wallet().gem();
    ShowHud();
    EXPECT_TRUE(Script("wait 1\nexpect gift_10/Image_reward_waits"));
    ASSERT_TRUE(Script("tap gift_10\nwait for Panel_gift\nwait 5"));
    EXPECT_EQ(Wallet().gem(), gems + gift.GetVecGiftAddReward()[0]->GetRewardGem());
}

}  // namespace
