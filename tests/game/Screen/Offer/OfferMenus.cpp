/*
 * Opens offers over the map and plays the customer: scripts tap and wait, then the wallet, the
 * gifts' records and the reports are compared. Event offers go through PopGift, which starts the
 * gift's event before opening its view; strategy offers need StartOnce before their own opening
 * call. The callback from Closing adds one to closed, which tells whether the map was handed back
 * exactly once. Sums start from the 100 coins and 10 gems that SetUp gives.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/Delivery.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/MonthCardView.h"
#include "Implementary/Screen/Menu/Shop/Offer/PiggyMenuView.h"
#include "OnOffer.h"
#include "engine/run/Sight.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

namespace {

using Lines = std::vector<std::string>;
constexpr int kTrebleOffer = 5, kTemplateA = 18, kTemplateC = 28, kCarnival = 39;

using OfferMenus = OnOffer;

// While one offer is open, a second opening has to be refused without running its callback. Both
// calls pass Closing(), so a callback from the refused one would make closed 2.
TEST_F(OfferMenus, EveryEventsOfferOpensAndHandsTheMapBackOnce) {
    for (int gift : {2, 3, 5, 7, 8, 9, 10, 12, 14, 18, 19, 20, 21, 28, 29, 37, 38, 39, 40}) {
        SCOPED_TRACE(gift);
        closed = 0;
        ASSERT_TRUE(PopGift(gift));
        EXPECT_FALSE(ActivityMenus::OpenGift({Gift(gift).activity(), &Gift(gift), Closing()}));
        ASSERT_TRUE(Close());
        EXPECT_EQ(closed, 1);
    }
}

TEST_F(OfferMenus, AnOfferCanBeLeftWhenTheStoreIsSilentAndALatePaymentStillCounts) {
    ASSERT_TRUE(PopGift(kTemplateA));
    ASSERT_TRUE(Script("answer purchaseItem late 90"));
    ASSERT_TRUE(Pay("Image_gift_1"));
    ASSERT_TRUE(Script("wait 61\ntap Panel_bg/Button_ok\nwait 1"));
    ASSERT_TRUE(Close());
    EXPECT_EQ(closed, 1);
    const int product = Gift(kTemplateA).GetVecGiftPurchase()[0]->static_purchase()->id();
    EXPECT_FALSE(Gift(kTemplateA).HasPurchasedGift(product));
    // The store answers after 90 seconds, and the player left after about 62.5. These 30 more make
    // 92.5, so the answer comes with no offer on the screen and must still record the product.
    ASSERT_TRUE(Script("wait 30"));
    EXPECT_TRUE(Gift(kTemplateA).HasPurchasedGift(product));
}

TEST_F(OfferMenus, ALatePaymentEndsAnOfferThatIsStillOpen) {
    constexpr int kSpecial = 12;
    ASSERT_TRUE(PopGift(kSpecial) && Script("answer purchaseItem late 70"));
    // Nobody taps Button_ok or Image_close here. The panel outlasts the first 62 seconds, and the
    // answer at 70 has to close it.
    ASSERT_TRUE(Pay("Panel_gift") && Script("wait 62\nexpect Panel_gift"));
    ASSERT_TRUE(Script("wait for no Panel_gift\nwait 1"));
    EXPECT_EQ(closed, 1);
}

// Two events sell the same pair of packs through one view, and only one of them brings pictures.
TEST_F(OfferMenus, AGiftWithoutALookOfItsOwnWearsTheLayouts) {
    constexpr int kPlain = 46, kDressed = 21;
    std::vector<std::string> boards;
    // The plain gift comes again after the dressed one because the view is shared: pictures set
    // for 21 must not remain when 46 returns.
    for (const int gift : {kPlain, kDressed, kPlain}) {
        ASSERT_TRUE(PopGift(gift));
        boards.push_back(dynamic_cast<const ImageView*>(FindVisible("Panel_gift/Image_bg").at(0))->File());
        ASSERT_TRUE(Close());
    }
    EXPECT_NE(boards[0], boards[1]);
    EXPECT_EQ(boards[0], boards[2]);
}

TEST_F(OfferMenus, NoCardCanBeSwipedAwayWhileItIsPaidFor) {
    constexpr int kOptional = 8;
    ASSERT_TRUE(PopGift(kOptional) && Script("answer purchaseItem late 5"));
    const auto pages = [] { return dynamic_cast<const PageView*>(FindVisible("PageView_ctrl").at(0)); };
    const int page = pages()->CurrentPage();
    // The answer takes 5 seconds, so the drag and the second reading of the page both fall into
    // the time of waiting.
    ASSERT_TRUE(Pay("Panel_gift") && Script("wait 1\ndrag PageView_ctrl by -300 0\nwait 1"));
    EXPECT_EQ(pages()->CurrentPage(), page);
}

// Reports pile up in the fixture, so the second check still sees the first line. A failure, a
// purchase and another failure report 0 -1: the purchase decides, though a failure came last. The
// second opening buys nothing and reports 2 0, so nothing was carried over.
TEST_F(OfferMenus, APurchaseOutweighsFailuresInTheReportOfItsOpeningOnly) {
    const auto ends = [this] {
        return Reported(FeatureId::kGiftHandle, {ParamId::kOfferResult, ParamId::kOfferPurchaseResult});
    };
    ASSERT_TRUE(PopGift(kTemplateA));
    EXPECT_EQ(Reported(FeatureId::kGiftPop,
                       {ParamId::kGiftKind, ParamId::kOpenedBy, ParamId::kGiftPlace, ParamId::kGift}),
              Lines{"1 1 0 18"});
    ASSERT_TRUE(Buy("Image_gift_1", "Sheet_fail") && Buy("Image_gift_1") &&
                Buy("Image_gift_2", "Sheet_fail"));
    ASSERT_TRUE(Close());
    EXPECT_EQ(ends(), Lines{"0 -1"});
    ASSERT_TRUE(PopGift(kTemplateA) && Close());
    EXPECT_EQ(ends(), (Lines{"0 -1", "2 0"}));
}

TEST_F(OfferMenus, TheGoldOfferPaysReportsAndGoesOnOnce) {
    // StartOnce replaces the strategy's conditions after the start, so it doesn't come back by
    // itself and hide that the purchase ended it.
    ASSERT_TRUE(StartOnce(StrategyId::kGoldGift));
    ASSERT_TRUE(OpenGoldGift(&Gift(GiftList::kGold), false, Closing()));
    ASSERT_TRUE(Buy("Panel_gift") && Script("wait for no Panel_gift\nwait 3"));
    EXPECT_EQ(Wallet().coin(),
              100 + Gift(GiftList::kGold).GetGiftPurchase()->GetRewardInfo()->GetRewardCoin());
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Reported(FeatureId::kGiftHandle, {ParamId::kOfferResult}), Lines{"0"});
    EXPECT_FALSE(GiftList::ExistGift(StrategyId::kGoldGift));
}

TEST_F(OfferMenus, APaymentCountsThoughTheOfferGoesBeforeItsGoodsArrive) {
    ASSERT_TRUE(PopGift(kTrebleOffer) && Pay("Image_gift_1") && Script("wait 0.3"));
    // The interface goes 0.3 seconds after the payment, before the goods arrive. The purchase must
    // reach the gift's record without the view that began it.
    CurrentScreen()->CloseAllUI();
    ASSERT_TRUE(Script("wait 4"));
    EXPECT_EQ(Gift(kTrebleOffer).purchased_ids(), std::vector{25});
    EXPECT_EQ(closed, 1);
}

TEST_F(OfferMenus, ABonusThatWasLeftBehindIsPaidAtTheNextOpening) {
    ASSERT_TRUE(StartEventOf(kTemplateA));
    for (int purchase : {25, 26}) Gift(kTemplateA).AddPurchaseGiftID(purchase);
    // Both purchases are on record, yet the gift still counts as purchasable because its bonus is
    // waiting. The flag drops once the bonus is paid.
    EXPECT_TRUE(Gift(kTemplateA).GetCanPurchaseGift());
    ASSERT_TRUE(ActivityMenus::OpenGift({Gift(kTemplateA).activity(), &Gift(kTemplateA), Closing()}));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_gift\nwait 1"));
    EXPECT_EQ(Wallet().gem(), 10 + Gift(kTemplateA).GetAddRewardInfo()->GetRewardGem());
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(Gift(kTemplateA).is_add_reward_got());
    EXPECT_FALSE(Gift(kTemplateA).GetCanPurchaseGift());
}

TEST_F(OfferMenus, ClothesComeWithTheSecondPaymentAndNotWithTheirClaim) {
    ASSERT_TRUE(PopGift(kTemplateC) && Buy("Image_gift_1"));
    const RoleClothInfo* cloth = Gift(kTemplateC).GetBonusCloth();
    // The same object is asked again after the second payment, with no tap on a claim button in
    // between.
    ASSERT_TRUE(cloth);
    EXPECT_FALSE(cloth->is_status_purchase());
    ASSERT_TRUE(Buy("Image_gift_2"));
    EXPECT_TRUE(cloth->is_status_purchase());
}

TEST_F(OfferMenus, AWeekOfGemsPaysOnceADayAndSkipsNone) {
    // The rewards are paid in their order, and a missed day uses none up. The purchase pays
    // days[0]; visits two days apart, from 12 to 22 January, pay days[1] to days[6].
    const std::vector<RewardInfo*> days = Gift(GiftList::kDayGot).GetVecGiftAddReward();
    ASSERT_TRUE(PopGift(GiftList::kDayGot) && Buy("Panel_gift") && Close());
    int gems = 10 + days[0]->GetRewardGem();
    EXPECT_EQ(Wallet().gem(), gems);
    const auto reopen = [this] {
        closed = 0;
        return ActivityMenus::OpenGift({nullptr, &Gift(GiftList::kDayGot), Closing()}) && Script("wait 5");
    };
    ASSERT_TRUE(reopen());  // stays open until the second day
    EXPECT_EQ(Wallet().gem(), gems);
    for (int day = 1; day < 7; ++day) {
        Clock::Get().Fix(("2027-01-" + std::to_string(10 + 2 * day) + " 10:00:00").c_str());
        // On day 1 the panel is still open from the reopening above, so the reward has to arrive
        // there once the clock has moved.
        ASSERT_TRUE(day == 1 ? Script("wait 5") : reopen()) << day;
        EXPECT_EQ(Wallet().gem(), gems += days[day]->GetRewardGem()) << day;
        // After the last reward the panel closes by itself, so there is no button left to tap.
        ASSERT_TRUE(day == 6 ? Script("expect no Panel_gift") : Close());
        EXPECT_EQ(closed, 1);
    }
}

TEST_F(OfferMenus, ABoughtOfferEndsItsOwnStrategyAndGoesOnOnce) {
    ASSERT_TRUE(StartOnce(StrategyId::kBreakIceGift) && StartOnce(StrategyId::kCustomizeGift));
    ASSERT_TRUE(OpenCustomizeGift(false, Closing()) && Buy("Panel_gift") && Script("wait for no Panel_gift"));
    EXPECT_FALSE(GiftList::ExistGift(StrategyId::kCustomizeGift));
    EXPECT_TRUE(GiftList::ExistGift(StrategyId::kBreakIceGift));
    ASSERT_TRUE(OpenBreakIceGift(GiftList::kBreakIce, nullptr, false, Closing()));
    EXPECT_TRUE(Script("wait 1\nexpect Panel_gift \"For a limited time only\""))
        << "it isn't the first purchase";
    ASSERT_TRUE(Buy("Panel_gift") && Script("wait for no Panel_gift\nwait 4"));
    EXPECT_FALSE(GiftList::ExistGift(StrategyId::kBreakIceGift));
    EXPECT_EQ(closed, 2);
}

TEST_F(OfferMenus, OneWhoseTimeRunsOutHandsTheMapBack) {
    EXPECT_FALSE(OpenCustomizeGift(false, Closing()));
    ASSERT_TRUE(StartOnce(StrategyId::kCustomizeGift) && OpenCustomizeGift(false, Closing()) &&
                Script("wait 1"));
    // Ends the strategy while its panel is open. Nobody taps the panel, so it has to go by itself
    // within the 62 seconds.
    GiftList::FinishGiftStrategyTag(StrategyId::kCustomizeGift);
    ASSERT_TRUE(Script("wait 62\nexpect no Panel_gift"));
    EXPECT_EQ(closed, 1);
}

TEST_F(OfferMenus, TheCarnivalsBoughtPacksGoLast) {
    // Reads the purchase ids from left to right: the cards are fetched by name and sorted by their
    // x in the map. Call it when they have come to rest, since two at the same x would overwrite
    // each other.
    const auto shown = [] {
        std::map<float, int> by_place;
        for (int slot = 0; slot < 5; ++slot) {
            const Node* card =
                FindVisible("ScrollView_gift").at(0)->Child("Image_gift_" + std::to_string(slot + 1));
            by_place[card->Position().x] = card->Child("Button_buy")->Tag();
        }
        std::vector<int> purchases;
        for (const auto& [place, purchase] : by_place) purchases.push_back(purchase);
        return purchases;
    };
    const auto open = [this] {
        return ActivityMenus::OpenGift({Gift(kCarnival).activity(), &Gift(kCarnival), Closing()}) &&
               Script("wait 2");
    };
    ASSERT_TRUE(StartEventOf(kCarnival));
    Gift(kCarnival).SetVariant(2);
    for (int purchase : {116, 118}) Gift(kCarnival).AddPurchaseGiftID(purchase);
    ASSERT_TRUE(open());
    EXPECT_EQ(shown(), (std::vector{115, 117, 119, 116, 118}));
    // Image_gift_3 sells 117, though it stood second on the screen: names don't follow places. The
    // card just bought goes to the very end, behind 116 and 118. The next opening puts the bought
    // ones in order of id again.
    ASSERT_TRUE(Buy("Image_gift_3") && Script("wait 2"));
    EXPECT_EQ(shown(), (std::vector{115, 119, 116, 118, 117}));
    ASSERT_TRUE(Close() && open());
    EXPECT_EQ(shown(), (std::vector{115, 119, 116, 117, 118}));
}

TEST_F(OfferMenus, DoubledGemsHandTheirOpenerAndTheirOutcomeToTheShop) {
    for (int gift : {9, 14}) {
        SCOPED_TRACE(gift);
        closed = 0;
        ForgetReports();
        ASSERT_TRUE(PopGift(gift) && Script("tap Panel_gift/Button_go\nwait for no Panel_gift\nwait 2"));
        // The shop has taken over the callback and the report. Both must wait until the player
        // comes back from it, and result 2 then means that nothing was bought.
        EXPECT_EQ(closed, 0);
        EXPECT_EQ(Reported(FeatureId::kGiftHandle, {ParamId::kGift}), Lines{});
        ASSERT_TRUE(Script("back\nwait 2"));
        EXPECT_EQ(closed, 1);
        EXPECT_EQ(Reported(FeatureId::kGiftHandle, {ParamId::kGift, ParamId::kOfferResult}),
                  Lines{std::to_string(gift) + " 2"});
        CurrentScreen()->CloseAllUI();  // closes what a poor player is offered after the shop
        ASSERT_TRUE(Script("wait 1"));
    }
}

TEST_F(OfferMenus, AMonthCardsGiftIsMarkedWithItsGems) {
    ASSERT_TRUE(Views().GetMonthCardView()->EnterMonthCardView(Closing()));
    Views().GetMonthCardView()->PayMonthCard(MonthCards::EMonthCardType_Gold);
    ASSERT_TRUE(Script("tap Sheet_pay\nwait 5"));
    ASSERT_TRUE(User().CanGetGoldMonthCardGift());
    const int gems = Wallet().gem();
    ASSERT_TRUE(Script("tap Image_gold_card/Button_get\nwait for Panel_reward\nwait 2"));
    // The gems and the mark must change together, whichever moment the script has reached. Paid
    // but still collectable fails, and so does marked but unpaid.
    EXPECT_EQ(Wallet().gem() > gems, !User().CanGetGoldMonthCardGift());
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 3"));
    EXPECT_GT(Wallet().gem(), gems);
    EXPECT_FALSE(User().CanGetGoldMonthCardGift());
    Clock::Get().Advance(86400);
    ASSERT_TRUE(Script("wait 1\ntap Image_gold_card/Button_get\ntap Panel_reward/Button_get\nwait 5"));
    // The second day's gift has just been taken. An absence of one day makes the next collectable,
    // and taking that day back must not offer the same day's gift again.
    EXPECT_TRUE(Script("background 86400\nwait 1\nexpect Image_gold_card/Button_get \"Collect\""));
    EXPECT_TRUE(Script("background -86400\nwait 1\nexpect Image_gold_card/Button_get \"Tomorrow\""));
    ASSERT_TRUE(Script("back\nwait 1\ntap Panel_month_card/Image_close\nwait 1"));
    EXPECT_EQ(closed, 1);
}

TEST_F(OfferMenus, ABankThatIsPaidLateLeavesTheNextOneAlone) {
    constexpr int kFirstBank = 14;
    PlayerInfo& player = Player();
    ASSERT_TRUE(StartEventOf(GiftList::kPiggy));
    // The payment is for the first bank and is worth 100 gems whatever the current one holds. One
    // win at grade 1 keeps its 10 gems, and 11 at grade 2 keep their 165. Thirteen at grade 1 have
    // filled the first bank, so that one is emptied.
    const struct { int grade, wins, left; } cases[] = {{1, 1, 10}, {2, 11, 165}, {1, 13, 0}};
    for (const auto& [grade, wins, left] : cases) {
        player.SetPiggyGrade(grade);
        for (int win = 0; win < wins; ++win) player.AddCurPiggyProgress();
        const Payout payout = Delivery::LatePayoutOf(*Purchases().GetPurchaseInfo(kFirstBank));
        EXPECT_EQ(payout.goods.gems, 100) << grade << " " << wins;
        ::Run(payout.mark);
        EXPECT_EQ(player.piggy_gems(), left) << grade << " " << wins;
    }
}

TEST_F(OfferMenus, ThePiggyBankPaysItsCapacityAndIsEmptyBeforeItIsSeenToBreak) {
    PlayerInfo& player = Player();
    ASSERT_TRUE(StartEventOf(GiftList::kPiggy));
    Gift(GiftList::kPiggy).SetPiggyFirstOpen();
    // A win adds 10 gems at grade 1, so 13 make 130: the capacity of 100 and 30 over it.
    for (int win = 0; win < 13; ++win) player.AddCurPiggyProgress();
    ASSERT_TRUE(OpenPiggyBank(true, Closing()));
    ASSERT_TRUE(Script("wait 1\nexpect Image_cur_gem \"100\"\nexpect Image_over_gem \"+30\""));
    EXPECT_EQ(Reported(FeatureId::kPiggyPop, {ParamId::kPiggyState}), Lines{"2"});
    // After 0.3 seconds the wallet has 10 + 100 = 110, without the overflow, and the next grade
    // has begun empty. The later check makes sure that the end of the show doesn't pay again.
    ASSERT_TRUE(Pay("Panel_piggy") && Script("wait 0.3"));
    EXPECT_EQ(Wallet().gem(), 110);
    EXPECT_EQ(player.piggy_grade(), 2);
    EXPECT_EQ(player.piggy_gems(), 0);
    ASSERT_TRUE(Script("wait 6\ntap Panel_piggy/Image_close\nwait for no Panel_piggy\nwait 0.5"));
    EXPECT_EQ(Wallet().gem(), 110);
    EXPECT_EQ(closed, 1);
}

TEST_F(OfferMenus, ThePiggyBanksGemsAreSeenToArriveThoughItHasClosedBeforeTheStoreAnswers) {
    ASSERT_TRUE(StartEventOf(GiftList::kPiggy));
    Gift(GiftList::kPiggy).SetPiggyFirstOpen();
    // Six wins make 60 gems, so the counter has to end at 10 + 60 = 70.
    for (int win = 0; win < 6; ++win) Player().AddCurPiggyProgress();
    ASSERT_TRUE(OpenPiggyBank(true, Closing()));
    ASSERT_TRUE(Script("wait 1\ntap Panel_piggy/Button_buy\nwait for Sheet_pay"));
    // Closes the view in code while the payment sheet is up. The sheet is answered after the panel
    // has gone, so the gems must arrive without it.
    Views().GetPiggyMenuView()->ExitPiggyMenu();
    ASSERT_TRUE(Script("wait for no Panel_piggy\nwait 1\ntap Sheet_pay\nwait 5"));
    EXPECT_TRUE(Script("expect Text_gem \"70\""));
    EXPECT_EQ(TextOf(FindVisible("gift_piggy/Text_num").at(0)), "0");
}

}  // namespace
