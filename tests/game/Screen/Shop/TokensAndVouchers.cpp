// The mystic shop and the voucher machines.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopMenuView.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopView.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallHelpMenuView.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallMenuView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "tests/game/Platform/OnChannel.h"
#include "tests/game/Screen/Shop/AtTheShops.h"

namespace {

using testing::ElementsAre;

// Drives the mystic shop through the real screens and tables. The destructor empties the shared
// Amazon table because one test below fills it, and its row would otherwise reach whichever test
// runs next.
class Mystic : public AtTheShops {
protected:
    ~Mystic() override { StaticAmazonShopTbl::SharedStaticAmazonShopTbl()->Clear(); }
    void ChangeTables() override {
        Modify(*MysticShopTbl::SharedMysticShopTbl(), R"([{"ID": 1, "ProgressLevelLimit": 110}])");
    }
    static MysticShopView& View() { return *Views().GetMysticShopView(); }
    std::vector<int> Outcomes() const { return Reported(FeatureId::kMysticShop, ParamId::kMysticShopAction); }
};

// The callback given to the teaser travels on into the mystic shop and waits while the gem shop is
// open above that, so it must not run on the way. The script first opens the help and closes it
// again, to show that this doesn't use up the callback either.
TEST_F(Mystic, TheTeasersCallbackWaitsThroughBothShops) {
    ASSERT_TRUE(MysticShopNow().CheckLife());
    ASSERT_TRUE(Views().GetMysticShopMenuView()->EnterMySticShopMenu(count_close, false));
    // Entering the teaser is enough to mark it as shown for the day; no button has been tapped
    // yet.
    EXPECT_TRUE(MysticShopInfo::IsAlreadyDayPop());
    ASSERT_TRUE(
        Script("tap Button_go\ntap Image_help\nwait 1\nexpect no Button_help\nback\nwait for no Panel_help\n"
               "tap Image_add_token\ntap Panel_gem_template[1]/Button_pay\ntap Sheet_pay\nwait 4"));
    // The tokens come from paying for gems in the shop opened on top, and they are there before
    // either shop reports a close.
    EXPECT_EQ(MysticShopNow().tokens(), 50);
    EXPECT_EQ(closes, 0);
    ASSERT_TRUE(Script("back\nwait 1"));
    EXPECT_EQ(closes, 1);
    EXPECT_THAT(Reported(FeatureId::kMysticShopPopHandle, ParamId::kOfferResult), ElementsAre(0));
}

// The store panel has to be hidden while the mystic shop stands over it. The order in the
// condition matters: the diner must be open before the shop goes on top.
TEST_F(Mystic, TheRestaurantsScreenComesBackAfterIt) {
    ASSERT_TRUE(MysticShopNow().CheckLife());
    ASSERT_TRUE(OpenDiner() && OpenMysticShop());
    ASSERT_TRUE(Script("wait 1\nexpect no Panel_store\nback\nwait for Panel_store"));
}

// Starts with 65 tokens. Three swaps of item 4 leave 5, so they take 60 together, 20 each. The
// first visit ends without a swap, so that its report can be told from that of the second.
TEST_F(Mystic, SwapsTokensUpToAnItemsLimit) {
    ASSERT_TRUE(MysticShopNow().CheckLife() && MysticShopNow().ProductToken(65, 1));
    ASSERT_TRUE(View().EnterShop());
    ASSERT_TRUE(Script("wait 1\nback\nwait 1"));
    ASSERT_TRUE(View().EnterShop());
    Play(1);
    const int held = Held(BoosterId::kNoBurn);
    for (int swap = 0; swap < 3; ++swap) ASSERT_TRUE(Tap(View().GetShopItem(4), "Button_pay"));
    // The fourth tap fails because of the item's limit, not for lack of tokens: the tap on item 2
    // below goes through although the 5 tokens left don't pay for it.
    EXPECT_FALSE(Tap(View().GetShopItem(4), "Button_pay", 0));
    ASSERT_TRUE(Tap(View().GetShopItem(2), "Button_pay"));
    ASSERT_TRUE(Script("tap Button_ok\nwait 1\nexpect Text_cur_token \"5\"\nback\nwait 1"));
    EXPECT_EQ(Held(BoosterId::kNoBurn), held) << "too dear";
    // Two visits leave two reports in all, so the three swaps aren't reported one by one.
    EXPECT_THAT(Outcomes(), ElementsAre(1, 3));
}

// Tokens are of use as long as the player holds fewer than it takes to buy everything that is
// left. The test walks over that border from one token below it.
TEST_F(Mystic, PurchasesPromiseTokensOnlyAsLongAsTheyBuySomething) {
    ASSERT_TRUE(MysticShopNow().CheckLife());
    // Adds up what it takes to buy each item as often as its limit allows. An item that costs 20
    // with a limit of 3 adds 60.
    int cost = 0;
    for (const CouponItemInfo* good : MysticShopNow().GetCouponItemsInfos())
        cost += good->static_coupon_item()->cost() * good->static_coupon_item()->own_num_limit();
    ASSERT_TRUE(MysticShopNow().ProductToken(cost - 1, 1));
    EXPECT_TRUE(MysticShopNow().HasUseForTokens());
    // The last missing token makes the balance equal to the full cost, and from there on more
    // tokens would buy nothing.
    ASSERT_TRUE(MysticShopNow().ProductToken(1, 1));
    EXPECT_FALSE(MysticShopNow().HasUseForTokens());
    // A swap lowers the balance and the remaining cost by the same price, so the two stay equal:
    // 100 against 100 becomes 80 against 80 after a swap for 20. The answer must not flip back.
    ASSERT_TRUE(MysticShopNow().GetCouponItemsInfos().front()->Exchange());
    EXPECT_FALSE(MysticShopNow().HasUseForTokens());
    const MenuPopManager& offers = *RuntimeManagers::SharedMenuPopManager();
    // The offer asks another question than the tokens do: it may still show while something is
    // left to buy, even if no more tokens are needed.
    EXPECT_TRUE(offers.CanShowMysticShopMenu());
    // Exchange returns false once an item can't be swapped any more. The balance matches the
    // remaining cost exactly, so each loop ends at the item's limit and not for want of tokens.
    for (CouponItemInfo* good : MysticShopNow().GetCouponItemsInfos())
        while (good->Exchange()) {
        }
    EXPECT_FALSE(offers.CanShowMysticShopMenu()) << "all is sold";
}

// The gem shop stays open while the clock jumps two days, so the promise must vanish from prices
// already on display. The gem panels themselves have to remain.
TEST_F(Mystic, PricesStopPromisingTokensWhenItCloses) {
    ASSERT_TRUE(MysticShopNow().CheckLife());
    ASSERT_TRUE(OpenShop() && Script("wait for \"+50\""));
    Clock::Get().Advance(2 * 86400);
    EXPECT_TRUE(Script("wait for no \"+50\"\nexpect Panel_gem_template"));
}

// The time runs out while the help lies on top. Three seconds later the items are still there;
// closing the help lets the shop close by itself, and the callback runs once.
TEST_F(Mystic, ClosesWhenItsTimeIsOverButNotUnderItsHelp) {
    ASSERT_TRUE(MysticShopNow().CheckLife());
    ASSERT_TRUE(View().EnterShop(false, count_close) && Script("wait for Panel_help\nwait 1"));
    Clock::Get().Advance(2 * 86400);
    ASSERT_TRUE(Script("wait 3\nexpect Image_item_template\nback\nwait for no Image_item_template\nwait 1"));
    EXPECT_EQ(closes, 1);
}

// Item 205 costs 10 and may be owned once. With 15 tokens, the cancelled order takes nothing and
// the confirmed one leaves 5.
TEST_F(Mystic, AsksBeforeItOrdersFromAmazonAndThenHandsOnItsCallback) {
    SetRows(
        *StaticAmazonShopTbl::SharedStaticAmazonShopTbl(),
        R"([{"ID": 205, "OwnNumLimit": 1, "Cost": 10, "CampaignID": "mugs", "IconID": 20203, "NameID": 30009}])");
    SetRows(
        *MysticShopTbl::SharedMysticShopTbl(),
        R"([{"ID": 1, "Type": 0, "Date": "0|6", "ActiveDuration": 86400, "LifeDuration": 86400, "ItemIds": "{205}"}])");
    // The player's list is set up after the table has its row, so that item 205 has an entry when
    // the shop asks for it.
    PlayerLists::GetAmazonItemList()->Initialize();
    ASSERT_TRUE(MysticShopNow().CheckLife() && MysticShopNow().ProductToken(15, 1));
    ASSERT_TRUE(View().EnterShop(false, count_close));
    ASSERT_TRUE(
        Script("wait for Button_help\nwait 1\nback\ntap Image_item_template/Button_pay\ntap Button_cancel\n"
               "tap Image_item_template/Button_pay\ntap Button_ok\nwait for \"View\""));
    EXPECT_EQ(MysticShopNow().tokens(), 5);
    // One order reaches the item's limit of 1, so its button is disabled.
    EXPECT_FALSE(Find<Widget>(View().GetShopItem(205), "Button_pay")->Enabled());
    // Accepting the view closes the shop and opens the messages in its place. The shop hands its
    // callback on instead of running it, so the count stays 0 until the messages close as well.
    ASSERT_TRUE(Script("tap Button_yes\nwait for Panel_message/Button_reward\nwait 1\nexpect no Panel_shop"));
    EXPECT_EQ(closes, 0);
    ASSERT_TRUE(Script("back\nwait 1"));
    EXPECT_THAT(Outcomes(), ElementsAre(2, 0));
    EXPECT_EQ(closes, 1);
}

using MysticInChina = OnChannel;

// After two days the panel is gone although the shop still counts as alive: selling ends before
// the shop's life does, and the restaurants' screen must go by the former.
TEST_F(MysticInChina, StandsOnTheRestaurantsScreenAsLongAsItSells) {
    ASSERT_TRUE(StartOn("Vivo"));
    // Goes through the ledger both times, so that the second check looks at a screen entered after
    // the clock has moved.
    const std::string look = "ledger\ntap Image_chapter1\nwait for Panel_store\nwait 1\n";
    ASSERT_TRUE(Script("tutorials passed\nskip to 2 7\n" + look + "expect Panel_gift_template"));
    Clock::Get().Advance(2 * 86400);
    EXPECT_TRUE(Script(look + "expect no Panel_gift_template"));
    EXPECT_TRUE(MysticShopNow().IsCurMysticAlive());
}

using Vouchers = AtTheShops;

// One draw turns 130 vouchers into 30, so its price is 100. What it wins is booked at once, and
// the panel that follows just shows it.
TEST_F(Vouchers, ADrawIsPaidWithItsPriceAndOnlyShownAfterwards) {
    // Each group names one reward with a weight of 1, which leaves chance no choice and makes the
    // gems predictable.
    SetRows(
        Constants(),
        R"([{"ID": 134, "Type": 1, "Value": "[{5001}.{5007}]"}, {"ID": 135, "Type": 1, "Value": "[{1}.{1}]"}])");
    PlayerLists::GetPokeBallList()->Clear();
    PlayerLists::GetPokeBallList()->Initialize();
    PokeBallList::GetVoucher(0)->AddProp(130);
    // Both groups count towards the sum, since a single draw takes a reward from each.
    const int gems = 40 + FindReward(5001)->GetRewardGem() + FindReward(5007)->GetRewardGem();
    PokeBallMenuView& view = *Views().GetPokeBallMenuView();
    ASSERT_TRUE(view.EnterPokeBall(count_close));
    ASSERT_TRUE(
        Script("wait 1\nexpect no Panel_machine_2/Button_execute\ntap Button_execute\nwait 0.5\nback"));
    // Vouchers and gems are checked before the reward is collected. The back pressed half a second
    // into the draw must neither lose the reward nor close the menu.
    EXPECT_EQ(Held(BoosterId::kBronzeVoucher), 30);
    EXPECT_EQ(Wallet().gem(), gems);
    ASSERT_TRUE(
        Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nexpect Panel_machine_1/Text_hold_num "
               "\"30\""));
    EXPECT_EQ(Wallet().gem(), gems);

    int draws = 0;
    // The 30 vouchers left don't pay for another draw, yet the callback has to run before the call
    // returns, or a tutorial would be stuck here.
    view.TutorGetReward([&] { ++draws; });
    EXPECT_EQ(draws, 1) << "a tutorial goes on without a draw too";
    ASSERT_TRUE(Script("back\nwait 2"));
    EXPECT_EQ(closes, 1);
}

// The first constant lists rewards in two groups, the second their weights in the same order. Five
// rewards give three cards: one of the gem rewards is left out, and so is the one with weight 0.
TEST_F(Vouchers, TheHelpListsOneAmountOfGemsAndNothingWithoutAChance) {
    SetRows(
        Constants(),
        R"([{"ID": 132, "Type": 1, "Value": "[{5001,5002,5250}.{5254,5255}]"}, {"ID": 133, "Type": 1, "Value": "[{1,1,1}.{1,0}]"}])");
    PlayerLists::GetPokeBallList()->Clear();
    PlayerLists::GetPokeBallList()->Initialize();
    PokeBallHelpMenuView& help = *Views().GetPokeBallHelpMenuView();
    ASSERT_TRUE(help.EnterHelp());
    ASSERT_TRUE(Script("tap Image_Navigation_Btn_1\nwait 1\nexpect no Text_pro"));
    std::vector<std::string> chances;
    // Reads the cards from the node tree, because the tap above has led to a page that shows no
    // chances.
    for (const Ref<Node>& card :
         Find(help.editor_root(), "Panel_poke_ball_help/Image_bg/ScrollView_rewards")->Children())
        chances.push_back(Find<Text>(card, "Text_pro")->String());
    // The reward left out still counts in the divisor: each card of the first group has 1 of 3 and
    // not 1 of 2. In the second group the remaining card has 1 of 1.
    EXPECT_THAT(chances, ElementsAre("33.33%", "33.33%", "100%"));
}

}  // namespace
