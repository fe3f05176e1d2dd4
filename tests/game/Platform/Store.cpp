/*
 * Buys on several channels while the host's store pays, fails, falls silent or answers something
 * else, and checks that the player gets what was paid, once. Buy asks the platform directly, Sell
 * goes through StorePurchase with its messages and checks; both note results in `heard`, whose
 * order the tests compare. Tell has to set the store's behaviour before the purchase that should
 * meet it. For payments made outside the game, a test ends it, tells the host and starts it again.
 */
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Platform/Bridge/HostClasses.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

class Store : public OnChannel {
protected:
    // Notes a result as code, product and token, such as "0 gems.1 t1". A failure without a token
    // ends in a space: "1 gems.4 ".
    void Buy(const std::string& product) {
        Platform().PurchaseItem(
            product, "", "", 0.99f, "",
            [this](EPurchaseResultCode result, const std::string& paid, const std::string& token, auto&&...) {
                heard.push_back(std::to_string(result) + " " + paid + " " + token);
            });
    }
    // Sends a successful completion straight from the host, whether or not a request for the
    // product is open.
    static void Answer(const std::string& product, const std::string& token) {
        Tell("send PurchaseManager purchaseItemComplete 0 " + product + " " + token + " order");
    }
    // Returns whether the purchase could begin. Its outcome follows later in `heard`, and a
    // refused start adds nothing there.
    bool Sell(int product, bool fails_with_store = false) {
        return StorePurchase::Start({.purchase = Purchases().GetPurchaseInfo(product),
                                     .paid = [this] { heard.push_back("paid"); },
                                     .failed = [this] { heard.push_back("failed"); },
                                     .fails_with_store = fails_with_store});
    }
    static int Gems() { return Wallet().gem(); }

    std::vector<std::string> heard;
};

class EachStore : public Store, public testing::WithParamInterface<std::string> {};

TEST_P(EachStore, SellsOnlyWhatIsPaid) {
    ASSERT_TRUE(StartOn(GetParam()));
    Tell("sheets show");
    const int gems = Gems();
    // "pay" comes last, so the check at the top of the loop sees the gems after the cancelled and
    // after the failed purchase.
    for (const std::string choice : {"cancel", "fail", "pay"}) {
        EXPECT_EQ(Gems(), gems);
        ASSERT_TRUE(Sell(1)) << choice;
        // A purchase that was cancelled or failed leaves a message to close, a paid one does not.
        ASSERT_TRUE(
            Script("tap Sheet_" + choice + (choice == "pay" ? "\nwait 3" : "\ntap Button_ok\nwait 1")));
        EXPECT_FALSE(IsWaiting());
    }
    EXPECT_THAT(heard, testing::ElementsAre("failed", "failed", "paid"));
    EXPECT_GT(Gems(), gems);
    // Three attempts, but only the paid one may be consumed.
    Tell("called consumeAsync 1 times");
    Tell("called AnalyticBusinessEvent 1 times");  // also where the store verifies the payment
}

TEST_F(Store, WhoPaysAStoreThatFallsSilentLearnsThatNothingIsLost) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    // An answer with the wrong ids must count as no answer, so both ways end in the same message
    // after about a minute.
    for (const std::string how : {"never", "wrong ids"}) {
        Tell("answer purchaseItem " + how);
        ASSERT_TRUE(Sell(1));
        EXPECT_TRUE(Script("wait 59\nwait for \"your purchase will still arrive\"\ntap Button_ok\nwait 1"))
            << how;
    }
    EXPECT_THAT(heard, testing::ElementsAre("failed", "failed"));
}

INSTANTIATE_TEST_SUITE_P(Store, EachStore,
                         testing::Values("GooglePlay", "Amazon", "GlobalHuawei", "HX", "Vivo"), NameOfCase);

TEST_F(Store, EachRequestHasOneResultAndOtherPaymentsCountAsMissing) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Platform().StartWithPurchasedTransaction(
        [this](EPurchaseResultCode, const std::string& product, const std::string& token) {
            heard.push_back("missing " + product + " " + token);
        });
    // Keeps the request for gems.1 open until Answer plays the store. t3 is for another product
    // and counts as missing, the first t1 closes the request, its repetition is dropped, and t2
    // finds no request open, so it is missing too.
    Tell("answer purchaseItem never");
    Buy("gems.1");
    Answer("gems.3", "t3");
    Answer("gems.1", "t1");
    Answer("gems.1", "t1");
    Answer("gems.2", "t2");
    Play(1);
    Tell("answer purchaseItem missing");
    Buy("gems.4");
    Play(1);
    EXPECT_THAT(heard,
                testing::ElementsAre("missing gems.3 t3", "0 gems.1 t1", "missing gems.2 t2", "1 gems.4 "));
}

TEST_F(Store, WhatWasPaidWhileTheGameDidNotRunArrivesOnce) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    End();
    Tell("paid larderfell.p002");
    // The first start consumes the purchase. The second must not find it again.
    for (int start = 0; start < 2; ++start) {
        ASSERT_TRUE(Restart());
        Tell("called consumeAsync 1 times");
    }
}

// The store lists lasting purchases at every start.
TEST_F(Store, WhatLastsAndWasPaidWhileTheGameDidNotRunIsHandedOutOnce) {
    constexpr int kNoMoreAdsAndGems = 19, kWeek = 20;
    // A device of its own gives each case its own database, so that goods from one case do not
    // hide an error in the next.
    const struct {
        const char *device, *channel;
        int product;
    } cases[] = {{"first", "GooglePlay", kNoMoreAdsAndGems},
                 {"second", "Amazon", kNoMoreAdsAndGems},
                 {"third", "Amazon", kWeek}};
    for (const auto& [device, channel, product] : cases) {
        SCOPED_TRACE(device);
        ASSERT_TRUE(StartOn(channel, device));
        const std::string sku = Purchases().GetPurchaseInfo(product)->static_purchase()->product_id();
        ASSERT_TRUE(Sell(product));  // the game asks the store for subscriptions only if there was one
        Play(3);
        // The payment has to come after the end, or the running game would hand it out at once.
        End();
        Tell("paid " + sku);
        for (int start = 0; start < 2; ++start) {
            ASSERT_TRUE(Restart());
            const auto& mails = MailManager::SharedMailManager()->GetMailInfos();
            const auto brings_it = [id = product](const auto& mail) { return mail->purchase_id == id; };
            // Checked after both starts: no mail would be a lost purchase, and two would hand it
            // out twice.
            EXPECT_EQ(std::ranges::count_if(mails, brings_it), 1);
        }
    }
}

TEST_F(Store, AnotherDeviceRestoresWhatLasts) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    for (const int no_ads_then_a_week : {19, 20}) {
        ASSERT_TRUE(Sell(no_ads_then_a_week));
        Play(3);
    }
    // The second device has a database of its own and shares only the services, so what it
    // restores must come from the store.
    ASSERT_TRUE(StartOn("GooglePlay", "second"));
    std::vector<CheckPurchaseRetType> results;
    // Serves both callbacks, so that one list keeps the order of the results.
    const auto note = [&](CheckPurchaseRetType result) { results.push_back(result); };
    Purchases().RestorePurchases(note, note);
    Play(1);
    EXPECT_THAT(results,
                testing::ElementsAre(CheckPurchaseRetType::Restored, CheckPurchaseRetType::Subscribed));
}

TEST_F(Store, AnUnansweredVerificationHoldsTheNextUpForAWhileOnly) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("answer verifyAsync never");
    Platform().VerifyPurchaseUtil("t1", "unknown");
    // Held back while t1 has no answer, hence still one call. After the wait t1 no longer blocks,
    // and t2 goes out when asked for again.
    Platform().VerifyPurchaseUtil("t2", "unknown");
    Tell("called verifyAsync 1 times");
    Play(21);
    Platform().VerifyPurchaseUtil("t2", "unknown");
    Tell("called verifyAsync t2");
}

TEST_F(Store, WhoAsksAStoreThatIsDownHasNotFailedToPay) {
    ASSERT_TRUE(StartOn("Vivo"));
    // The store's own check already says that it is down, so this is no failed payment. The player
    // reads a message both times, but "failed" is noted only in the round with fails_with_store.
    Tell("answer checkBillEnvironment missing");
    Tell("answer purchaseItem fail 1");
    for (const bool fails_with_store : {false, true}) {
        ASSERT_TRUE(Sell(1, fails_with_store));
        ASSERT_TRUE(Script("wait 3\ntap Button_ok\nwait 1"));
    }
    EXPECT_THAT(heard, testing::ElementsAre("failed"));
}

TEST_F(Store, AMinorIsToldHisLimitAlsoAfterAnAdultsAccount) {
    ASSERT_TRUE(StartOn("Vivo"));
    // The adult's purchase must not be counted against the minor who signs in next.
    ASSERT_TRUE(Sell(3));
    Play(3);

    Tell("account switch child");
    Tell("player minor 60 50");
    ASSERT_TRUE(Restart());
    ASSERT_TRUE(Sell(2));  // 30 yuan
    Play(3);
    // After one purchase of 30 the message names 20 as the rest, too little for another 30. Sell
    // refuses at once, and `heard` keeps its two entries.
    EXPECT_FALSE(Sell(2));
    EXPECT_TRUE(Script("wait for Panel_bg/Text_content\nexpect Panel_bg/Text_content \"20\""));
    EXPECT_THAT(heard, testing::ElementsAre("paid", "paid"));
}

TEST_F(Store, AnAmountReachesTheRealNameServiceInWholeCents) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const auto asked = Overhear(host_classes::kRealName, "canPayOnAntiAddiction");
    // 4.99f lies a little below 4.99, so cutting off a hundred times its value would give 498. It
    // has to be rounded.
    Platform().CanPayOnAntiAddiction(4.99f);
    EXPECT_EQ(*asked, std::vector<Value::List>{{499}});
}

}  // namespace
