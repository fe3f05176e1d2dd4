// The shop's two pages, the cake, and the recommended shop.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/Counter/RecommendShopView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Counter/SubTrialView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "tests/game/Platform/OnChannel.h"
#include "tests/game/Screen/Shop/AtTheShops.h"

namespace {

using testing::ElementsAre;

// Drives the shop's gem and prop pages, the cake panel, the recommended shop and the trial offer
// through taps, then checks wallet, stock, reports and callbacks. Shop ties count_close and
// results to the visits it opens, and ShopWithDoubledGems adds one running event whose offer
// replaces gem packs by doubled ones. The tests at the end start on a Chinese channel through
// OnChannel, without this fixture's wallet or callbacks. Screens need time to move and to answer,
// so steps let the game play on before they look at the result.
class Shop : public AtTheShops {
protected:
    static ShopView& View() { return *Views().GetShopView(); }
    // Replaces the visit's two callbacks by the fixture's own, whatever the caller has set, and
    // keeps its other fields. It returns void because ASSERT_TRUE can only be used in such a
    // function.
    void Open(ShopVisit visit = {}) {
        visit.on_close = count_close;
        visit.on_result = [this](int result) { results.push_back(result); };
        ASSERT_TRUE(View().EnterShop(visit));
        Play(2);
    }
    void OpenLongPage() {
        Open();
        ASSERT_TRUE(Script("tap Image_more\nwait 2"));
    }
    // Gives the tags of the visible cards in the order of the scroll view's children, which is why
    // tests can compare the order too. A tag is the item's ID as GetGemItem takes it, and kind
    // narrows the list to cards made from one template.
    static std::vector<int> Cards(const std::string& kind = {}) {
        std::vector<int> tags;
        for (const Ref<Node>& card :
             Find(View().editor_root(), "Panel_shop/Image_bg/Panel_bg/ScrollView_gems")->Children())
            if (card->Visible() && (kind.empty() || card->Name() == kind)) tags.push_back(card->Tag());
        return tags;
    }
    // Leaves Panel_cake open above the props page, where the cake's scripts begin. Opening counts
    // on the cake being unlocked first.
    void OpenCakeMenu() {
        Player().UnlockCake();
        Open({.page = ShopPage::Props});
        ASSERT_TRUE(Tap(View().GetPropItem(BoosterId::kCake), "Button_get"));
    }

    // Gets what on_result hands over, in order of arrival.
    std::vector<int> results;
};

TEST_F(Shop, APacksCardShowsAllThatItHolds) {
    Open();
    EXPECT_TRUE(
        Script("expect Image_gift_template \"40\"\nexpect Panel_props \"x3\"\nexpect Panel_props \"x300\"\n"
               "expect Panel_props \"x5\""));
}

class ShopWithDoubledGems : public Shop {
protected:
    void ChangeTables() override {
        StaticActivityTbl& table = *StaticActivityTbl::SharedStaticActivityTbl();
        // The table is emptied first, so the row below is the only activity and activity(1) is
        // sure to mean it.
        table.Clear();
        ActivityInfo::only_open.reset();
        SetRows(table, R"([{"ID": 1, "Type": )" + std::to_string(ActivityType::kChefRoad) +
                           R"(, "Objectives": "{10}", "GiftIds": "{9}",
                            "DateType": 4, "Date": "2026|12|26", "Duration": 172800, "IconID": 20370}])");
    }
    void SetUp() override {
        Shop::SetUp();
        // The base SetUp may or may not have brought the event to life, so each step is taken only
        // if it is still due. The offer is fetched last, when the event runs.
        ActivityInfo& event = *Events().activity(1);
        if (!event.IsAlive()) event.StartLife();
        if (!event.IsRunning()) event.StartActivity();
        offer = DoubleGemOffer();
        ASSERT_TRUE(offer);
    }
    // Borrowed from the game's data and not freed here. SetUp stops the test if there is none.
    GiftInfo* offer = nullptr;
};

TEST_F(Shop, BeginsWithAChoiceAndShowsAllOnRequestUntilItCloses) {
    User().FulfilTutor(TutorId::kDressUp);
    Open();
    EXPECT_THAT(Cards(), ElementsAre(7, 9, 2, 3, 4, 6));
    // Image_more turns the choice of six into the long page, where the free gems come first and
    // cards such as 1, 5, 8 and 10 join in.
    ASSERT_TRUE(Script("tap Image_more\nwait 2"));
    EXPECT_THAT(Cards(), ElementsAre(ShopView::kFreeGemItem, 19, 7, 8, 9, 10, 1, 2, 3, 4, 5, 6, 104, 105));
    ASSERT_TRUE(Script("back\nwait for no Panel_shop"));
    Open();
    // The second visit is back to six cards, so the long page isn't remembered beyond a close.
    EXPECT_EQ(Cards().size(), 6u);
    EXPECT_THAT(Reported(FeatureId::kShopOpen, ParamId::kShopFrom), ElementsAre(0, 0));
    // Two visits were opened but only the first has closed, hence one result. Leaving with the
    // back key and without buying gives 3.
    EXPECT_THAT(results, ElementsAre(3));
}

TEST_F(Shop, SellsNoCouponsToWhoHasAllThatTheyBuy) {
    User().FulfilTutor(TutorId::kDressUp);
    // Owning each cloth leaves nothing to spend coupons on. The long page is opened so that a
    // missing card can't be blamed on the short choice.
    for (const auto& [id, cloth] : Clothes().role_cloth_infos()) cloth->SetOwned(true);
    OpenLongPage();
    EXPECT_THAT(Cards("Panel_costumeCoupon_template"), ElementsAre());
}

TEST_F(ShopWithDoubledGems, SellsEachDoubledPackOnceAndTellsItsOpenerAfterTabSwitches) {
    // Marks the doubled forms of packs 2 and 6 as bought, so these two show as plain cards while
    // 36, 38, 39 and 40 are still doubled.
    for (const int bought : {37, 41}) offer->AddPurchaseGiftID(bought);
    Open();
    EXPECT_THAT(Cards("Panel_gem_template"), ElementsAre(36, 2, 38, 39, 40, 6));
    // The two card templates keep the sign at different depths, so each item comes with its own
    // path.
    for (const auto& [item, sign] : {std::pair{6, "Image_discounts"}, {10, "Image_bg/Image_discounts"}})
        EXPECT_FALSE(Find(View().GetGemItem(item), sign)->Visible()) << item << " isn't the best value";
    ASSERT_TRUE(Tap(View().GetGemItem(38), "Button_pay"));
    ASSERT_TRUE(Script("tap Sheet_pay\nwait 4"));
    // Once bought, 38 gives its place to the plain pack 3, and the other cards stay as they were.
    EXPECT_THAT(Cards("Panel_gem_template"), ElementsAre(36, 2, 3, 39, 40, 6));
    // Going to the props and back must neither lose the visit's callbacks nor run them early: the
    // checks below want one result and one close.
    ASSERT_TRUE(Script("tap Image_title_prop\nwait 1\ntap Image_title_gem\nwait 2\ntap Image_back\nwait 1"));
    EXPECT_THAT(results, ElementsAre(1));
    EXPECT_EQ(closes, 1);
    EXPECT_EQ(Wallet().gem(), 40 + ShopPurchase(38)->GetProductGem());
}

TEST_F(ShopWithDoubledGems, BooksAPackThatIsPaidAfterItHasClosed) {
    TellHost("sheets confirm");
    // The answer to the purchase is held back by 3. The first Tap plays 1 of that and the second
    // plays 0, so the purchase is still pending when the shop closes, and Play(6) outlasts the
    // rest.
    TellHost("answer purchaseItem late 3");
    Open();
    ASSERT_TRUE(Tap(View().GetGemItem(38), "Button_pay"));
    // A pending purchase blocks the other cards' buttons. The wait of 0 keeps this check from
    // using up the delay.
    EXPECT_FALSE(Tap(View().GetGemItem(39), "Button_pay", 0)) << "one purchase at a time";
    View().ExitShop();
    Play(6);
    // The offer books the late pack although its shop is gone, while the visit's own flag stays
    // false, or the next visit would seem to have bought something.
    EXPECT_THAT(offer->purchased_ids(), ElementsAre(38));
    EXPECT_FALSE(View().bought_in_visit()) << "of the next visit";
}

TEST_F(ShopWithDoubledGems, BadgesLeadToTheChefRoadWhichTakesOverTheCallback) {
    const EViewId menu = Events().activity(1)->static_activity()->menu();
    Callback handed;
    // Register returns the handler that was there before. The replacement opens no menu: it stores
    // the callback it is given and answers true, the comma making the assignment come first.
    const auto before = ActivityMenus::Register(
        menu, [&](const ActivityCall& call) { return handed = call.then.next, true; });
    Open({.group = ShopGroup::Badges});
    EXPECT_TRUE(Script("tap Image_title_prop\nwait 1\ntap Image_title_gem\nwait 2"));
    EXPECT_TRUE(Tap(View().GetGemItem(69), "Button_pay"));
    EXPECT_TRUE(Script("tap Sheet_pay\nwait for no Panel_shop\nwait 0.1"));
    // The earlier handler goes back before the checks, because the replacement refers to local
    // variables that end with this test.
    ActivityMenus::Register(menu, before);
    // The shop has closed but hasn't run its callback, having passed it to the event's menu. Only
    // running the handed one brings the count to 1.
    EXPECT_EQ(closes, 0);
    ::Run(handed);
    EXPECT_EQ(closes, 1);
}

TEST_F(ShopWithDoubledGems, ABadgeCardShowsHowManyStillCountAndTheCoinsForTheOthers) {
    Open({.group = ShopGroup::Badges});
    const auto shown = [](const char* text) {
        return Find<Text>(View().GetGemItem(69), std::string("Image_base/") + text)->String();
    };
    // The 10 equals the single objective that ChangeTables gives the event.
    EXPECT_EQ(std::pair(shown("Text_num"), shown("Image_coins/Text_coins")),
              std::pair(std::string("10"), std::string("500")));
    // Two days are 172800 seconds, the event's whole Duration, so this step ends it and the badge
    // cards must go while the shop stays open.
    Clock::Get().Advance(2 * 86400);
    Play(2);
    EXPECT_THAT(Cards("Panel_prop_template_2"), ElementsAre()) << "none counts any more";
}

TEST_F(Shop, ABoosterThatRanOutIsSoldFromTheChapterScreen) {
    // Emptied before the restaurant opens, so a press on the booster offers to sell it instead of
    // using it.
    FindProp(BoosterId::kNoBurn)->ClearProp();
    ASSERT_TRUE(OpenDiner());
    ASSERT_TRUE(Script("wait 3"));
    GameFunctionProp* booster = Boosters().GetGamePropWithCheckKeepProp(BoosterId::kNoBurn);
    ASSERT_TRUE(booster && booster->widget_node() && booster->widget_node()->Press());
    ASSERT_TRUE(
        Script("tap Panel_prop_tips/Button_pay\nwait 3\nback\nwait for no Panel_prop_tips\nwait 0.1\nexpect "
               "Panel_store"));
    // From none to 3: the purchase reaches the booster's own counter without the restaurant being
    // opened anew.
    EXPECT_EQ(Find<Text>(booster->widget_node(), "Image_num/Text_num")->String(), "3");
}

TEST_F(Shop, AFailedPurchaseGivesTheButtonsBackAndAPaidOneEndsTheAds) {
    OpenLongPage();
    ASSERT_TRUE(Tap(View().GetGemItem(1), "Button_pay"));
    // The failed payment ends in a message with Button_ok. The next purchase can only be pressed
    // if the failure has given the buttons back.
    ASSERT_TRUE(Script("tap Sheet_fail\ntap Button_ok\nwait 1"));
    ASSERT_TRUE(Tap(View().GetGemItem(19), "Button_pay"));
    ASSERT_TRUE(Script("tap Sheet_pay\ntap Button_ok\nwait 2"));
    // The bought item 19 leaves the page at once, and the advice about ads goes with it.
    EXPECT_FALSE(View().GetGemItem(19));
    EXPECT_TRUE(View().bought_in_visit());
    EXPECT_TRUE(Script("expect no Text_ad_free_tips\nback\nwait 1"));
    // This purchase makes the visit end in 2, where a visit without one ends in 3.
    EXPECT_THAT(results, ElementsAre(2));
}

TEST_F(Shop, WhoLacksGemsIsTurnedToThemAndKeepsTheFirstCallback) {
    Open({.page = ShopPage::Props, .free_prop = BoosterId::kNoBurn});
    const int held = Held(BoosterId::kNoBurn),
              pack = FindProp(BoosterId::kNoBurn)->function_prop()->buy_num();
    // free_prop makes the first pack a gift, so the gems stay at 40. The second press, on
    // Button_pay, costs gems, and both together add 2 * pack.
    ASSERT_TRUE(Tap(View().GetPropItem(BoosterId::kNoBurn), "Button_get", 3));
    EXPECT_EQ(Wallet().gem(), 40);
    ASSERT_TRUE(Tap(View().GetPropItem(BoosterId::kNoBurn), "Button_pay", 3));
    EXPECT_LT(Wallet().gem(), 40);
    EXPECT_EQ(Held(BoosterId::kNoBurn), held + 2 * pack);
    EXPECT_FALSE(Tap(View().GetPropItem(BoosterId::kAutoServe), "Button_pay", 0)) << "locked";

    // With an empty wallet the booster's pay button leads to the gem page within the same visit.
    // One back then closes the shop, and closes must be 1, so the turn neither replaced nor ran
    // the opener's callback.
    Own(0, 0);
    ASSERT_TRUE(Tap(View().GetPropItem(BoosterId::kNoBurn), "Image_base/Image_tips"));
    ASSERT_TRUE(
        Script("tap Panel_prop_tips/Button_pay\nwait for ScrollView_gems\nwait for no "
               "Panel_prop_tips\nback\nwait 1"));
    EXPECT_EQ(closes, 1);
}

TEST_F(Shop, AVideoThatEndsTheChestsWaitLeavesItReadyToOpen) {
    ASSERT_TRUE(Script("strategy 32"));
    SurpriseChestInfo& chest = *Chests().gold_chest();
    chest.StartSupriseChest();
    chest.GetChestSuccess();
    chest.CheckStartLife();
    // Spends the chest's remaining time but for one hour. With 7200 seconds left, for example, the
    // game rests for 3600 and 3600 remain, so the wait isn't over when the shop opens.
    ASSERT_TRUE(Script("background " + std::to_string(static_cast<int>(chest.GetLifeLeftSecs()) - 3600) +
                       "\nwait 1"));
    OpenLongPage();
    ASSERT_TRUE(Tap(View().GetGemItem(ShopView::kChestItem), "Button_play"));
    // A skipped video must not shorten the wait, which the next line checks before a full video is
    // played.
    ASSERT_TRUE(Script("tap Sheet_skip\nwait 1"));
    EXPECT_FALSE(chest.IsTimeOut());
    ASSERT_TRUE(Tap(View().GetGemItem(ShopView::kChestItem), "Button_play", 5));
    ASSERT_TRUE(Tap(View().GetGemItem(ShopView::kChestItem), "Button_get"));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 2"));
    // Taking the reward resets the chest and removes its card, so it can't be opened twice.
    EXPECT_FALSE(chest.is_got());
    EXPECT_FALSE(View().GetGemItem(ShopView::kChestItem));
}

TEST_F(Shop, GivesGemsForAVideo) {
    OpenLongPage();
    ASSERT_TRUE(Tap(View().GetGemItem(ShopView::kFreeGemItem), "Button_play"));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 1"));
    EXPECT_GT(Wallet().gem(), 40);
    // The counter at the top has to follow the wallet while the shop stays open.
    EXPECT_TRUE(Script("expect Panel_shop/Text_gem \"" + std::to_string(Wallet().gem()) + "\""));
}

TEST_F(Shop, ThePiggyItemShowsWhatIsSaved) {
    Open();
    auto* item =
        Find<Widget>(View().editor_root(), "Panel_shop/Image_bg/Panel_bg/Panel_gem_function_template");
    // The progress is added straight to the player, which doesn't redraw the open shop, so the
    // item is refreshed by hand.
    Player().AddCurPiggyProgress();
    View().RefreshPiggyGemItem(item);
    EXPECT_EQ(Find<Text>(item, "Image_base/Image_progress/Text_progress")->String(),
              Player().GetCurPiggyProgressStr());
    EXPECT_EQ(Find<Widget>(item, "Button_get")->Enabled(), PlayerInfo::CheckPiggyActive());
}

// --- The cake

TEST_F(Shop, TheCakeIsCollectedFinishedForGemsAndMadeForAVideo) {
    OpenCakeMenu();
    // The first tap collects the finished cake, the next ones buy the end of the new batch for 3
    // gems, from 40 to 37.
    ASSERT_TRUE(
        Script("tap Panel_cake/Button_get\ntap Button_quick\nwait 1\ntap costLabel\nwait for "
               "Panel_cake/Button_get\nwait 1"));
    EXPECT_EQ(Wallet().gem(), 37);
    ASSERT_TRUE(Script("tap Panel_cake/Button_get\nwait for Button_quick\nback\nwait for no Panel_cake"));
    // One cake was waiting and one was finished for gems. The video below adds the third, which
    // fills the stock to 3/3 and takes Image_free away.
    EXPECT_EQ(Held(BoosterId::kCake), 2);
    ASSERT_TRUE(
        Script("tap Image_free\nwait 7\nexpect no Image_free\nexpect Panel_prop_template[1] \"3/3\""));
}

using ShopBeforeItsLessons = InTheCity;

TEST_F(ShopBeforeItsLessons, SellsTheCakeAsSoonAsItsLevelIsWon) {
    // This fixture is InTheCity itself, as AtTheShops would already have won ten levels. Eight are
    // enough to have the cake on sale.
    WinKeys(8);
    ASSERT_TRUE(OpenShop({.page = ShopPage::Props}));
    EXPECT_TRUE(Script("tap Panel_prop_template[1]/Button_get\nwait for Panel_cake"));
}

TEST_F(Shop, CakesForAVideoComeAlthoughTheBatchGotReadyWhileItPlayed) {
    OpenCakeMenu();
    ASSERT_TRUE(Script("tap Panel_cake/Button_get\nwait 1"));
    const int held = Held(BoosterId::kCake);
    // The video is allowed at this moment. A day later the batch is ready and a new video would be
    // refused, but GetFreeCake still pays, since the player has watched in good faith.
    ASSERT_TRUE(Player().CanGetFreeCake(false));
    Clock::Get().Advance(86400);
    Play(2);
    ASSERT_FALSE(Player().CanGetFreeCake(false)) << "the batch is ready";
    EXPECT_TRUE(Player().GetFreeCake());
    EXPECT_GT(Held(BoosterId::kCake), held);
}

TEST_F(Shop, ABatchThatDoesNotFitOffersTheRoomLeft) {
    OpenCakeMenu();
    // The gems pay for the level-up, which raises a batch to 2 cakes.
    Own(0, 1000);
    ASSERT_TRUE(Script("tap Button_levelup\nwait 1"));
    ASSERT_EQ(Player().GetCurCakeProductNum(), 2);
    // Leaves room for one cake while the batch has 2. With a limit of 4, for example, 3 are held,
    // and Panel_cake_less offers the one that fits.
    FindProp(BoosterId::kCake)->RecoverProp(Player().GetCurCakeTotalNum() - 1);
    ASSERT_TRUE(
        Script("tap Panel_cake/Button_get\ntap Panel_cake_less/Button_get\nwait for no Panel_cake_less"));
    EXPECT_EQ(Held(BoosterId::kCake), Player().GetCurCakeTotalNum());
    // With full stock a quick finish would be paid for nothing, so a message comes in place of the
    // price.
    ASSERT_TRUE(
        Script("tap Panel_cake/Button_quick\nwait for \"There is no room for more cakes, or they are still "
               "baking.\"\nexpect no costLabel\ntap Button_ok\nwait for no Button_ok"));

    // Without coins or gems the level-up can't be paid, so the cake panel makes way for the gem
    // page.
    Own(0, 0);
    EXPECT_TRUE(Script("tap Button_levelup\nwait for ScrollView_gems\nwait for no Panel_cake"));
}

TEST_F(Shop, TheQuickFinishLeavesNothingBehindHoweverItCloses) {
    OpenCakeMenu();
    ASSERT_TRUE(Script("tap Panel_cake/Button_get\ntap Button_quick\nwait for costLabel\nwait 1"));
    // Closes the screens from outside, not through the confirmation's own buttons. The
    // confirmation must go as well, or it would stay registered and get in the way of the next
    // one.
    CurrentScreen()->CloseAllUI();
    Play(1);
    EXPECT_FALSE(Views().ExistQuickSureView());
    ASSERT_TRUE(Tap(View().GetPropItem(BoosterId::kCake), "Image_base/Image_icon"));
    // Here the batch finishes by itself while the price is on show. The confirmation has to give
    // way to the finished cake, and the 40 gems checked below prove that neither way of closing
    // took the price.
    EXPECT_TRUE(
        Script("tap Button_quick\nwait for costLabel\nbackground 3600\nwait 61\nexpect no costLabel\nexpect "
               "Panel_cake/Button_get"));
    EXPECT_EQ(Wallet().gem(), 40);
}

// --- The recommended shop, doubled packs, and stores of China

TEST_F(Shop, TheRecommendedOneSellsAndReportsAndIsRefusedWhileItShows) {
    // The player has 40 gems, so 100 can't be paid, and the failed payment itself opens the
    // recommended shop.
    EXPECT_FALSE(Economy().ConsumeGem(100, false));
    // Refused because that shop is already open. The refused callback isn't kept either, which is
    // why closes is still 0 after the shop has gone.
    EXPECT_FALSE(Views().GetRecommendShopView()->EnterGameShop(count_close));
    ASSERT_TRUE(Script(
        "tap Panel_gem_template1/Button_pay\ntap Sheet_pay\nwait 4\nback\nwait for no Panel_shop_new"));
    EXPECT_EQ(Wallet().gem(), 40 + ShopPurchase(3)->GetProductGem());
    EXPECT_THAT(Reported(FeatureId::kRecommendShop, ParamId::kRecommendShopAction), ElementsAre(0, 2));
    EXPECT_EQ(closes, 0);

    // After the close the same call is accepted, and this time its callback is run.
    ASSERT_TRUE(Views().GetRecommendShopView()->EnterGameShop(count_close));
    ASSERT_TRUE(Script("wait 1\ntap Panel_shop_new/Image_back\nwait 1"));
    EXPECT_EQ(closes, 1);
}

TEST_F(ShopWithDoubledGems, TheShopForMissingGemsSellsThemDoubledToo) {
    ASSERT_TRUE(Views().GetRecommendShopView()->EnterGameShop());
    ASSERT_TRUE(Script("tap Panel_gem_template1/Button_pay\ntap Sheet_pay\nwait 4"));
    EXPECT_EQ(Wallet().gem(), 40 + ShopPurchase(38)->GetProductGem());
    // The same panel now sells the plain pack: the first purchase was the doubled 38, the second
    // is 3.
    ASSERT_TRUE(Script("tap Panel_gem_template1/Button_pay\ntap Sheet_pay\nwait 4"));
    EXPECT_EQ(Wallet().gem(), 40 + ShopPurchase(38)->GetProductGem() + ShopPurchase(3)->GetProductGem())
        << "each is doubled once";
}

TEST_F(ShopWithDoubledGems, TheTwoRecommendedPacksAreDoubledWhileTheyCanBeHad) {
    RecommendShopView& view = *Views().GetRecommendShopView();
    Node* panel = Find(view.editor_root(), "Panel_shop");
    // This layout isn't opened through EnterGameShop, so the test shows the panel itself before it
    // has it filled.
    panel->Show();
    view.RefreshGameShop(50);
    EXPECT_EQ(Find(panel, "Image_bg/Image_gem1")->Tag(), 37);
    ASSERT_TRUE(Script("tap Image_gem1/Button_pay\ntap Sheet_pay\nwait 4"));
    // Bought once, the doubled 37 gives its place to the plain pack 2, while the panel stays open.
    EXPECT_EQ(Find(panel, "Image_bg/Image_gem1")->Tag(), 2);
}

TEST_F(Shop, TheBackKeyCountsAsTheTrial) {
    // Each way needs a fresh menu, as each of them closes it. The back key reports 0 and the close
    // button 1, and both run the callback, so closes ends at 2.
    for (const char* way : {"back", "tap Panel_trial/Image_close"}) {
        ASSERT_TRUE(Views().GetSubTrialView()->EnterTrialMenu(false, count_close));
        ASSERT_TRUE(Script(std::string("wait 1\nexpect Text_energy \"X 1h\"\n") + way + "\nwait 1"));
    }
    EXPECT_THAT(Reported(FeatureId::kSubscribeTrial, ParamId::kTrialChoice), ElementsAre(0, 1));
    EXPECT_EQ(closes, 2);
}

using ShopInChina = OnChannel;

TEST_F(ShopInChina, SellsOneDayGiftInPlaceOfTheSecondPack) {
    ASSERT_TRUE(StartOn("Vivo"));
    // Clears whatever the start has put on the screen, so the taps reach the shop.
    CurrentScreen()->CloseAllUI();
    ShopView& shop = *Views().GetShopView();
    ASSERT_TRUE(shop.EnterShop({}));
    Play(2);
    // The day gift holds the place of pack 9, which appears only after the gift has been bought.
    EXPECT_FALSE(shop.GetGemItem(9));
    ASSERT_TRUE(
        Script("tap Image_day_gift_template/Button_pay\nwait for no Image_day_gift_template\nwait 2"));
    EXPECT_EQ(ShopPurchase(58)->count(), 1);
    EXPECT_TRUE(shop.GetGemItem(9));
}

TEST_F(ShopInChina, ItsDearestPackIsTheBestValue) {
    ASSERT_TRUE(StartOn("Vivo"));
    CurrentScreen()->CloseAllUI();
    ShopView& shop = *Views().GetShopView();
    ASSERT_TRUE(shop.EnterShop({}));
    ASSERT_TRUE(Script("wait 2\ntap Image_more\nwait 2"));
    std::vector<int> best;
    // Looks at each pack on the long page, so a second sign would show up as a further entry in
    // best.
    for (const int pack : {7, 8, 9, 10, 80, 81})
        if (Find(shop.GetGemItem(pack), "Image_bg/Image_discounts")->Visible()) best.push_back(pack);
    EXPECT_THAT(best, ElementsAre(81));
}

TEST_F(ShopInChina, TheMonthCardsAndTheShopGiveTheRestaurantsScreenBack) {
    ASSERT_TRUE(StartOn("Vivo"));
    CurrentScreen()->CloseAllUI();
    User().AddMonthCard(MonthCards::EMonthCardType_Gold);
    ASSERT_TRUE(Script("wait 1") && OpenChapter(1, 0));
    ASSERT_TRUE(Script("wait for Panel_store\nwait 1"));
    // Brings up the restaurant's own interface first, so there is something for the shop to hide
    // and give back.
    Runtime().CheckAllChapterUIShow();
    ASSERT_TRUE(Views().GetShopView()->EnterShop({}));
    // Two screens lie above the restaurant. Closing the month cards must lead back to the shop,
    // and closing the shop to Panel_store.
    ASSERT_TRUE(
        Script("wait 1\ntap Panel_shop/Image_monthcard_bg\ntap Panel_month_card/Image_close\n"
               "wait for Panel_shop/Text_gem\nwait 1\ntap Panel_shop/Image_back\nwait for "
               "Panel_store\nwait 1\nexpect no Panel_shop"));
}

}  // namespace
