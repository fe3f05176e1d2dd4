// Buys offers until nothing is left, and opens them again.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftMenuView.h"
#include "OnOffer.h"
#include "engine/run/Sight.h"
#include "engine/widgets/Button.h"

namespace {

// Ids of offers, as Gift, PopGift and StartEventOf take them. Purchases have numbers of their own:
// offer 2 sells purchase 13.
constexpr int kSingle = 2, kDouble = 3, kTreble = 5, kNoAds = 33, kSpecialNew = 40;

class BuyingOut : public OnOffer {
protected:
    // Gathers the buy buttons that can still be pressed. A hidden node ends the search below it,
    // so a pack that is hidden or disabled after its sale no longer counts.
    static void Collect(Node* node, std::vector<Button*>& buttons) {
        if (!node->Visible()) return;
        if (auto* button = dynamic_cast<Button*>(node);
            button && node->Name() == "Button_buy" && button->Enabled())
            buttons.push_back(button);
        for (const Ref<Node>& child : node->Children()) Collect(child.get(), buttons);
    }
    // The buttons of all that the open offer sells, also on pages out of sight. Their tags are the purchases.
    static std::vector<Button*> OnSale() {
        std::vector<Button*> buttons;
        for (Node* offer : FindVisible("Panel_gift")) Collect(offer, buttons);
        return buttons;
    }
    // Buys until nothing is left, and returns the purchases.
    std::vector<int> BuyAll() {
        std::vector<int> bought;
        // The buttons are looked up afresh in each round, since a purchase may change the offer.
        // The bound of 9 stops the loop if a pack never sells out; the longest list expected here
        // has five.
        while (!OnSale().empty() && bought.size() < 9) {
            bought.push_back(OnSale()[0]->Tag());
            // Pressed directly instead of tapped, because the button may lie on a page out of
            // sight.
            OnSale()[0]->Press();
            // The purchase is already in the list when a payment fails, so the result then ends
            // with the one that didn't go through.
            if (!Script("tap Sheet_pay\nwait 5")) break;
        }
        return bought;
    }
    // Looks up what the purchases promise, so the expected wallet follows the reward data instead
    // of fixed numbers.
    static int GemsOf(const std::vector<int>& purchases) {
        int gems = 0;
        for (int id : purchases) gems += Purchases().GetPurchaseInfo(id)->GetRewardInfo()->GetRewardGem();
        return gems;
    }
    // Counts the node itself too: one with two childless children gives 3.
    static int Count(const Node* node) {
        int count = 1;
        for (const Ref<Node>& child : node->Children()) count += Count(child.get());
        return count;
    }
};

// An offer, the variant it is opened in, and the purchases expected from it in the order of their
// sale.
struct SoldOut {
    int gift, tier;
    std::vector<int> purchases;
};
class EventOffer : public BuyingOut, public testing::WithParamInterface<SoldOut> {};

TEST_P(EventOffer, SellsEachPackOnceAndThenGoes) {
    const auto& [gift, tier, purchases] = GetParam();
    ActivityInfo* event = StartEventOf(gift);
    // Set before the opening, as the variant decides which packs are on sale.
    Gift(gift).SetVariant(tier);
    ASSERT_TRUE(ActivityMenus::OpenGift({event, &Gift(gift), Closing()}) && Script("wait 2.5"));
    EXPECT_EQ(BuyAll(), purchases);
    ASSERT_TRUE(Script("wait for no Panel_gift\nwait 1"));
    // The player starts with 10 gems. Each pack may pay once, so anything above the sum would be a
    // double grant.
    EXPECT_EQ(Wallet().gem(), 10 + GemsOf(purchases));
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Gift(gift).GetCanPurchaseGift());
}

// Each offer appears once in the list, which keeps the names made from its number distinct.
INSTANTIATE_TEST_SUITE_P(Kinds, EventOffer,
                         testing::Values(SoldOut{kSingle, 0, {13}}, SoldOut{kDouble, 0, {23, 24}},
                                         SoldOut{7, 0, {27}}, SoldOut{8, 0, {28, 29, 30, 31, 32}},
                                         SoldOut{19, 3, {67, 68}},
                                         SoldOut{37, 2, {129, 130, 131, 132, 133}},  // has no tiers
                                         SoldOut{38, 2, {108, 109}}, SoldOut{kSpecialNew, 2, {126}}),
                         [](const auto& each) { return "Gift" + std::to_string(each.param.gift); });

TEST_F(BuyingOut, TheTreblesBonusIsMarkedWithItsGrantAndComesOnce) {
    ASSERT_TRUE(PopGift(kTreble));
    // The first part buys everything before the bonus is read, and paid is what the wallet should
    // hold without the bonus.
    const int paid = 10 + GemsOf(BuyAll()), bonus = Gift(kTreble).GetAddRewardInfo()->GetRewardGem();
    ASSERT_GT(bonus, 0);
    ASSERT_TRUE(Script("tap Panel_gift/Image_close\nwait for Panel_reward\nwait 2"));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get"));
    // Compares wallet and mark before every frame. The bonus has to arrive in the same frame in
    // which it is marked as got; a gap between them could lose it or grant it twice.
    for (int frame = 0; frame < 120; ++frame, runner->Frame())
        ASSERT_EQ(Wallet().gem(), Gift(kTreble).is_add_reward_got() ? paid + bonus : paid);
    ASSERT_TRUE(Script("wait for no Panel_gift\nwait 3"));
    EXPECT_EQ(Wallet().gem(), paid + bonus);
    EXPECT_EQ(closed, 1);
}

TEST_F(BuyingOut, ASecondOpeningSellsItsOwnPackAndNothingPilesUp) {
    ASSERT_TRUE(PopGift(kSingle) && Close());
    ASSERT_TRUE(Script("strategy " + std::to_string(StrategyId::kNewUserGift)));
    ASSERT_TRUE(OpenBeginnerGift(false, Closing()) && Script("wait 2"));
    // The beginner's opening sells purchase 11 instead of 13, and must not enter it among the
    // purchases of the ordinary offer, whose list stays empty.
    EXPECT_EQ(BuyAll(), std::vector{11});
    EXPECT_EQ(Wallet().gem(), 10 + GemsOf({11}));
    EXPECT_EQ(Gift(kSingle).purchased_ids(), std::vector<int>{});

    for (int gift : {8, 19, 28, 37, 38}) {
        SCOPED_TRACE(gift);
        int nodes[2];
        // Opens and closes the same offer twice. Nodes left over from the first opening would make
        // the second count higher.
        for (int& count : nodes) {
            ASSERT_TRUE(PopGift(gift));
            count = Count(FindVisible("Panel_gift").at(0));
            ASSERT_TRUE(Close());
        }
        EXPECT_EQ(nodes[0], nodes[1]);
    }
}

TEST_F(BuyingOut, AnOfferThatGoesDuringItsRevealLocksNothing) {
    ASSERT_TRUE(ActivityMenus::OpenGift({StartEventOf(kSpecialNew), &Gift(kSpecialNew), Closing()}));
    // Stops while the offer is still appearing, so that everything is closed in the middle of it.
    Play(0.8f);
    CurrentScreen()->CloseAllUI();
    ASSERT_TRUE(Script("wait 2"));
    EXPECT_EQ(closed, 1);
    // Buying the same offer and then opening the diner shows that touches and doors work again
    // after the interruption.
    ASSERT_TRUE(PopGift(kSpecialNew) && Buy("Panel_gift") && Script("wait for no Panel_gift\nwait 1"));
    EXPECT_TRUE(OpenDiner());
}

TEST_F(BuyingOut, EnergyShowsTheTimeOfAllItsPropsAndTakesNoBoostersPlace) {
    constexpr int kPack = 8;
    // The end of a table entry that starts with the reward's id further down. Three props of 30
    // minutes must be shown as 90m, and the other three as x6, x7 and x8.
    const std::string goods = R"(, "RewardPropIds": "{)" + std::to_string(BoosterId::kEnergy30Min) +
                              R"(,3,4,5}", "RewardPropNum": "{3,6,7,8}"}])";
    // Both numbers are purchases: 13 is sold by the offer and 8 by the shop, so the same goods are
    // checked in both places.
    for (int purchase : {13, kPack})
        Modify(*StaticRewardTbl::SharedStaticRewardTbl(),
               R"([{"ID": )" + std::to_string(Purchases().GetRewardId(purchase)) + goods);
    const auto all_of_it = [] {
        using testing::HasSubstr;
        return testing::AllOf(HasSubstr("90m"), HasSubstr("x6"), HasSubstr("x7"), HasSubstr("x8"));
    };
    ASSERT_TRUE(PopGift(kSingle));
    EXPECT_THAT(TextOf(FindVisible("Panel_gift").at(0)), all_of_it());
    ASSERT_TRUE(Close() && Views().GetShopView()->EnterShop({.page = ShopPage::DoubleGems}) &&
                Script("wait 2"));
    ASSERT_TRUE(Views().GetShopView()->GetGemItem(kPack));
    EXPECT_THAT(TextOf(Views().GetShopView()->GetGemItem(kPack)), all_of_it());
}

TEST_F(BuyingOut, TheCoinOfferPaysWhatItShowsAndAsksBeforeItGoes) {
    ASSERT_TRUE(StartOnce(StrategyId::kEconomyGift1) && OpenEconomyGift(Closing()));
    // The first try to close brings a question, and no keeps the offer open for the purchase
    // below.
    ASSERT_TRUE(Script("wait 2\ntap Panel_gift/Image_close\ntap Button_no\nwait 1"));
    // Read now, because the panel is gone once the pack is bought.
    const std::string shown = TextOf(FindVisible("Panel_gift/Node_prop").at(0));
    EXPECT_EQ(BuyAll().size(), 1u);
    EXPECT_GT(Wallet().coin(), 100);
    // The player starts with 100 coins, so a wallet of 600 must have been announced as x500.
    EXPECT_THAT(shown, testing::HasSubstr("x" + std::to_string(Wallet().coin() - 100)));
    EXPECT_EQ(closed, 1);
}

TEST_F(BuyingOut, EitherPackEndsTheAdsAndTheOtherIsNoLongerSold) {
    ASSERT_TRUE(StartOnce(StrategyId::kNoAdsGift) && OpenNoAdsGift(&Gift(kNoAds), false, Closing()));
    ASSERT_TRUE(Script("wait 2"));
    EXPECT_EQ(OnSale().size(), 2u);
    ASSERT_TRUE(Buy("Image_gift_2") && Script("tap Button_ok\nwait 1"));
    // Buying one of the two packs takes the other off sale as well, but the offer stays open until
    // it is closed.
    EXPECT_EQ(OnSale().size(), 0u);
    ASSERT_TRUE(Close());
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(User().CheckDonotPopAdGiftPop());
}

TEST_F(BuyingOut, APackForALostLevelGoesWhetherItIsPaidOrNot) {
    constexpr int kPack = 7;
    ASSERT_TRUE(Views().GetGiftMenuView()->EnterReplayGiftMenu(kPack, Closing()));
    // The payment fails here, yet the panel goes and its callback runs; the gems stay at 10. The
    // second round pays, which brings closed to 2.
    ASSERT_TRUE(Buy("Panel_gift", "Sheet_fail") && Script("wait for no Panel_gift\nwait 1"));
    EXPECT_EQ(Wallet().gem(), 10);
    ASSERT_TRUE(Views().GetGiftMenuView()->EnterReplayGiftMenu(kPack, Closing()));
    ASSERT_TRUE(Buy("Panel_gift") && Script("wait for no Panel_gift\nwait 1"));
    EXPECT_EQ(Wallet().gem(), 10 + GemsOf({kPack}));
    EXPECT_EQ(closed, 2);
}

}  // namespace
