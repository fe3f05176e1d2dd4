/*
 * Tests the ways in which a purchase reaches the player: answered at once, missed and sent by
 * mail, restored, or taken from a lost order. Buy opens a purchase, and Pay or Answer plays the
 * store's part. A missed payment is entered first, then MailMissedPurchases makes a mail of it and
 * CollectPurchaseMails hands out the contents. `finished` holds the tokens that the game has
 * finished at the store, while `shown` and `failed` count how purchases ended. The wallet starts
 * at the fixture's 100 coins and 10 gems, on which the expected totals build.
 */
#include <utility>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/LostOrderTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Platform/Facade/DeviceFacts.h"
#include "engine/base/Clock.h"
#include "tests/game/Economy/SilentStore.h"

namespace {

using Deliveries = SilentStore;

// The game is killed at each report, since these lie between the steps of a delivery.
TEST_F(Deliveries, WheneverTheGameIsKilledAPaidPackArrivesExactlyOnce) {
    constexpr int kPack = 7;
    struct Kill {
        std::string disk;
        bool is_at_store;
    };
    std::vector<Kill> kills;
    // Keeps a copy of the disk and notes whether the store still holds the purchase, which is so
    // until its token is finished.
    const auto kill = [&] { kills.push_back({Snapshot(), finished.empty()}); };
    const auto kill_everywhere = [&](bool on) {
        before_finishing = on ? Callback(kill) : Callback();
        // The handler stays in place when `on` is false, but then does nothing. It refers to
        // `kills`, which therefore has to outlive its use.
        FeatureList::on_event = [=](int feature, const GrowthTexts&) {
            if (on && (feature == FeatureId::kGemsGot || feature == FeatureId::kPurchaseWorkflow ||
                       feature == FeatureId::kMailArrived))
                kill();
        };
    };
    const auto go_on = [&](const Kill& from, bool kills_again) {
        RestartFrom(from.disk);
        TakeOverStore();
        // The bool serves as a count: one "t1" if the token was finished before the kill, none if
        // the store still has it.
        finished.assign(!from.is_at_store, "t1");
        kill_everywhere(kills_again);
        // A store reports as missed only what was never finished, so a purchase that was finished
        // before the kill has to be complete from the disk and its mails alone.
        if (from.is_at_store) Purchases().SetMissPurchase("t1", Sku(kPack), "");
        Economy().MailMissedPurchases();
        CollectPurchaseMails();
        kill_everywhere(false);
    };
    const int boosters = Held(BoosterId::kInstantCook);
    ASSERT_TRUE(Buy(kPack));
    // This first copy has the purchase opened but not yet answered. The last one, after Pay, has
    // the whole delivery behind it.
    kill();
    kill_everywhere(true);
    Pay(kPack, "t1");
    kill();
    kill_everywhere(false);

    // Killed before the store's answer, the pack comes by mail. The steps of that delivery add to `kills`.
    go_on(Kill(kills[0]), true);
    kills.erase(kills.begin());
    // Without a lower bound the loop would also pass if the reports stopped coming and hardly any
    // kill was tried.
    ASSERT_GE(kills.size(), 8u);
    for (const Kill& from : kills) {
        SCOPED_TRACE(from.disk);
        // With false nothing is added to `kills`, so the loop may go over it by reference.
        go_on(from, false);
        EXPECT_EQ(std::tuple(Wallet().coin(), Wallet().gem(), Wallet().costume_coupon(),
                             Held(BoosterId::kInstantCook)),
                  std::tuple(400, 50, 5, boosters + 3));
        EXPECT_EQ(Purchases().GetPurchaseInfo(kPack)->count(), 1);
        EXPECT_EQ(Records().GetStringRecord(RecordId::kFinishedPurchases), "[{t1,larderfell.p007}]");
        EXPECT_EQ(finished, std::vector<std::string>{"t1"});
    }
}

TEST_F(Deliveries, AFailureOnIosIsReportedWithTheStoresCode) {
    // The system is a static value that outlasts the test, so it is kept here and put back at the
    // end.
    const DeviceFacts::System before = DeviceFacts::system;
    DeviceFacts::system.kind = DeviceFacts::System::IOS;
    std::string codes;
    FeatureList::on_event = [&](int feature, GrowthTexts values) {
        if (feature == FeatureId::kIosPurchaseFailed) codes += values[ParamId::kIosPurchaseError] + " ";
    };
    for (const char* code : {"7", "20", "-1009", "-5", ""}) {
        ASSERT_TRUE(Buy(7)) << code;
        Answer(Entry::Purchase, {int{EPurchaseResultCode_Failure}, Sku(7), "", code});
        ASSERT_TRUE(Script("tap Button_ok\nwait 1")) << code;
    }
    // The handler refers to the local `codes`, so it is taken away before the test ends.
    FeatureList::on_event = {};
    DeviceFacts::system = before;
    // In the order of the loop: 7 is passed on as it is, 20 and -5 both become 22, -1009 becomes
    // 21, and an empty code counts as 0.
    EXPECT_EQ(codes, "7 22 21 22 0 ");
}

TEST_F(Deliveries, OnIosTheStoreSaysInItsOwnWordsWhyItSellsNothing) {
    const DeviceFacts::System before = DeviceFacts::system;
    DeviceFacts::system.kind = DeviceFacts::System::IOS;
    constexpr const char* kUnknown = "Product larderfell.p007 is invalid";
    const struct {
        const char *words, *shown, *leave;
        int asked;  // how often the store was asked for its products by then; once at the start
    } cases[] = {{"Cannot connect", "The store reported a problem: Cannot connect", "tap Button_ok", 1},
                 {kUnknown, "The store doesn't know this item.", "back", 1},
                 {kUnknown, "The store doesn't know this item.", "tap Button_ok", 2}};
    int failures = 0;
    for (const auto& [words, shown, leave, asked] : cases) {
        SCOPED_TRACE(std::string(words) + ", " + leave);
        ASSERT_TRUE(Buy(7));
        Answer(Entry::Purchase, {int{EPurchaseResultCode_Failure}, Sku(7), "", words});
        EXPECT_TRUE(Script(std::string("wait 1\nexpect \"") + shown + "\""));
        ASSERT_TRUE(Script(std::string(leave) + "\nwait 1\ncalled init " + std::to_string(asked) + " times"));
        // The failures add up over the cases too: 1, 2, then 3.
        EXPECT_EQ(failed, ++failures);
    }
    DeviceFacts::system = before;
}

TEST_F(Deliveries, EachKindOfProductCallsBackOnceAndGivesWhatItHolds) {
    PlayerInfo& player = Player();
    // The checks read totals, not gains: 5100 coins are the first 100 and 5000 more, and 70 gems
    // are the first 10 and 60 more. A product added here must not change a total that a later one
    // checks.
    const std::pair<int, std::function<bool()>> products[] = {
        {57, [] { return Wallet().coin() == 5100 && User().isNoInterstitialAds(); }},
        {104, [] { return Wallet().costume_coupon() == 40; }},
        {56, [&] { return player.IsEnergyNoLimit(); }},
        {19, [] { return Wallet().gem() == 70; }},
        {21, [] { return Purchases().IsMonthVip(); }}};
    for (const auto& [id, has_arrived] : products) {
        // Both counters start at 0 for each product, while `finished` keeps growing and is
        // compared with the number of products at the end.
        int paid = shown = 0;
        ASSERT_TRUE(Buy(id, Count(paid))) << id;
        EXPECT_FALSE(Buy(1)) << "one at a time";
        // The product's name doubles as its token, so each purchase has a token of its own. One
        // that was finished before would give nothing.
        Pay(id, Sku(id).c_str());
        EXPECT_TRUE(has_arrived()) << id;
        Play(4);
        EXPECT_EQ(std::tuple(paid, shown, failed), std::tuple(1, 1, 0)) << id;
        EXPECT_FALSE(CurrentScreen()->IsWaitingShow());
    }
    EXPECT_EQ(finished.size(), std::size(products));
}

TEST_F(Deliveries, ACancelledOrFailedOneIsToldAndGivesNothing) {
    for (int result : {2, 1, 7}) {
        failed = 0;
        // The callback fails the test if it is ever called, since it belongs to a purchase that
        // succeeds.
        ASSERT_TRUE(Buy(1, [] { FAIL(); }));
        Answer(Entry::Purchase, {result, Sku(1), "6", ""});
        ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
        EXPECT_EQ(std::tuple(shown, failed, Wallet().gem()), std::tuple(0, 1, 10)) << result;
    }
    EXPECT_TRUE(finished.empty());
}

TEST_F(Deliveries, AfterAFailureTheLiveTeamsNoticeComesBeforeTheShopGoesOn) {
    Clock::Get().Fix("2027-01-28 10:00:00");
    // The clock is set before the notices are initialized, so that they are set up for that day.
    PlayerLists::GetGameNoticeList()->Initialize();
    ASSERT_TRUE(Buy(1));
    Answer(Entry::Purchase, {int{EPurchaseResultCode_Failure}, Sku(1), "6", ""});
    ASSERT_TRUE(Script("tap Button_ok\nwait for Panel_bg/ListView_reward\nwait 1"));
    // The failure isn't counted while the notice is open. Only closing it lets the shop go on.
    EXPECT_EQ(failed, 0);
    ASSERT_TRUE(Script("tap Panel_bg/Button_ok\nwait for no Panel_bg/ListView_reward\nwait 1"));
    EXPECT_EQ(failed, 1);
}

TEST_F(Deliveries, NoNoticeFollowsAProductThatTheIosStoreDoesNotKnow) {
    const DeviceFacts::System before = DeviceFacts::system;
    DeviceFacts::system.kind = DeviceFacts::System::IOS;
    Clock::Get().Fix("2027-01-28 10:00:00");
    PlayerLists::GetGameNoticeList()->Initialize();
    EXPECT_TRUE(Buy(7));
    Answer(Entry::Purchase,
           {int{EPurchaseResultCode_Failure}, Sku(7), "", "Product larderfell.p007 is invalid"});
    EXPECT_TRUE(Script("tap Button_ok\nwait 2\nexpect no Panel_bg/ListView_reward"));
    EXPECT_EQ(failed, 1);
    DeviceFacts::system = before;
}

TEST_F(Deliveries, AFailureThatComesLateLaysNoNoticeOverALevel) {
    Clock::Get().Fix("2027-01-28 10:00:00");
    PlayerLists::GetGameNoticeList()->Initialize();
    ASSERT_TRUE(Buy(1));
    // The level is entered between the purchase and its answer, which is what makes the failure
    // late.
    ASSERT_TRUE(Script("enter level 1 1 1"));
    Answer(Entry::Purchase, {int{EPurchaseResultCode_Failure}, Sku(1), "6", ""});
    EXPECT_TRUE(Script("tap Button_ok\nwait 2\nexpect no Panel_bg/ListView_reward"));
}

TEST_F(Deliveries, ATokenOfAnEarlierRunIsOnlyFinishedAgain) {
    Purchases().PushToFinishTransctionInfos("t1", Sku(1));
    ASSERT_TRUE(Buy(1));
    Pay(1, "t1");
    // The token was already booked as finished, so the payment is finished at the store once more,
    // but it counts as failed and the gems stay at 10.
    EXPECT_EQ(std::tuple(shown, failed, Wallet().gem(), finished.size()), std::tuple(0, 1, 10, 1u));
}

TEST_F(Deliveries, AnAnswerWhileTheBookIsClearedComesByMail) {
    const std::string sku = Sku(1);
    ASSERT_TRUE(Buy(1));
    Purchases().Clear();
    Answer(Entry::Purchase, {int{EPurchaseResultCode_Success}, sku, "t1", "order"});
    // With the book cleared nothing can be handed out, so the token must stay unfinished until a
    // mail holds the purchase.
    EXPECT_TRUE(finished.empty());
    Purchases().Initialize();
    EXPECT_TRUE(Economy().MailMissedPurchases());
    CollectPurchaseMails();
    // The product's 20 gems come on top of the first 10.
    EXPECT_EQ(Wallet().gem(), 30);
}

TEST_F(Deliveries, TwoMissedPaymentsOfOneProductAreTwoMails) {
    Clock::Get().Fix(1798279200);
    for (const char* token : {"t2", "t1"}) Purchases().SetMissPurchase(token, Sku(2), "");
    // A payment without a product makes no mail, and its token isn't finished either.
    Purchases().SetMissPurchase("t3", "", "");
    ASSERT_TRUE(Economy().MailMissedPurchases());
    // The tokens are finished in their own order, not in that of the reports, where "t2" came
    // first.
    EXPECT_EQ(finished, (std::vector<std::string>{"t1", "t2"}));
    // Both purchases are counted as soon as they are mailed, but the gems come only when the mails
    // are collected.
    EXPECT_EQ(std::pair(Purchases().GetPurchaseInfo(2)->count(), Wallet().gem()), std::pair(2, 10));
    // The time in the mail is the fixed 1798279200, written with six digits.
    EXPECT_NE(Records().GetStringRecord(RecordId::kEmails).find("{2,t1,0,1,1,1.79828e+09,1,,,0,,,0,}"),
              std::string::npos);

    CollectPurchaseMails();
    // A token that is reported again after its mail was collected makes no second mail.
    Purchases().SetMissPurchase("t1", Sku(2), "");
    EXPECT_FALSE(Economy().MailMissedPurchases());
    CollectPurchaseMails();
    EXPECT_EQ(Wallet().gem(), 10 + 2 * Purchases().GetPurchaseInfo(2)->GetProductGem());
}

TEST_F(Deliveries, ALostOrderGivesAllThatItsPurchasesHoldAndBooksTheirOffers) {
    int done = 0;
    ASSERT_TRUE(Script("event 25"));  // the event to which the pass of the lost order belongs
    SetRows(*LostOrderTbl::SharedLostOrderTbl(),
            R"([{"ID": 7, "Email": "ann@example.com", "PurchaseIds": "{7,45}"}])");
    User().SaveUserEmail("ann@example.com");
    ASSERT_TRUE(Economy().CheckLostOrder(Count(done)));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    // The order is booked at the tap on the reward, before the callback has run. From then on the
    // check at the end finds nothing more to give.
    EXPECT_EQ(Records().GetStringRecord(RecordId::kRecoverOrders), "[{7,0}]");
    ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
    EXPECT_EQ(std::tuple(Wallet().coin(), Wallet().costume_coupon(), done), std::tuple(400, 5, 1));
    // The pass, 45, must also count as bought in the gift that offers it, not just hand out its
    // contents.
    EXPECT_TRUE(Gifts().gift(13)->HasPurchasedGift(45));
    EXPECT_FALSE(Economy().CheckLostOrder({}));
}

// The store lists purchases that end ads for good, and reports as missed those that weren't handed out.
// Either may come first.
TEST_F(Deliveries, GemsBesideNoMoreAdsAreOwedOnlyWhereTheStoreReportsThemMissed) {
    const auto list = [this](const std::string& token) {
        // The request comes first, and the answer below is the store's reply to it.
        Purchases().RestoreNoAdsPurchaseItemsForAndroid({});
        Answer(Entry::OwnedProducts, {R"([{"productId": ")" + Sku(19) + R"(", "purchaseToken": ")" + token +
                                      R"(", "orderId": "o"}])"});
    };
    const auto report_missed = [this](const std::string& token) {
        Answer(Entry::MissingPurchase, {int{EPurchaseResultCode_Success}, Sku(19), token});
    };
    // Listed but not reported as missed: the ads end, but no gems are owed.
    list("on another device");
    EXPECT_TRUE(User().isNoInterstitialAds());
    EXPECT_FALSE(Economy().MailMissedPurchases());

    int gems = Wallet().gem();
    for (const bool is_listed_first : {false, true}) {
        // Each round has its own token. With the same one the second round would count as
        // delivered already.
        const std::string token = is_listed_first ? "t1" : "t2";
        if (is_listed_first) list(token);
        report_missed(token);
        if (!is_listed_first) list(token);
        EXPECT_TRUE(finished.empty()) << "it would be forgotten";
        // The second pass stands for a later start: the store lists the purchase again, but no
        // second mail may follow.
        for (int start = 0; start < 2; ++start) {
            EXPECT_EQ(Economy().MailMissedPurchases(), start == 0);
            CollectPurchaseMails();
            list(token);
        }
        // The sum is carried into the next round: 70 gems after the first, 130 after the second.
        EXPECT_EQ(Wallet().gem(), gems += 60);
        // The list is emptied here, so that the check for an empty one holds in the next round
        // too.
        EXPECT_EQ(std::exchange(finished, {}).front(), token);
    }
}

TEST_F(Deliveries, ARestoreAnswersOnceAndBringsBackWhatTheStoreLists) {
    using Result = CheckPurchaseRetType;
    const auto owned = [](int id) {
        return R"([{"productId": ")" + Sku(id) + R"(", "purchaseToken": "t", "orderId": "o"}])";
    };
    const struct {
        std::string products, subscriptions;
        std::vector<Result> results;
        bool is_restored;
    } cases[] = {{"none", "none", {Result::NothingOwned, Result::NotSubscribed}, false},
                 {"{{", "{{", {Result::Unreadable, Result::NotSubscribed}, false},
                 {owned(19), owned(20), {Result::Restored, Result::Subscribed}, true}};
    for (const auto& [products, subscriptions, wanted, is_restored] : cases) {
        std::vector<Result> results;
        const auto note = [&](Result result) { results.push_back(result); };
        Purchases().RestorePurchases(note, note);
        Answer(Entry::OwnedProducts, {products});
        // The second answer must not add a result, as each callback may be called just once.
        for (int again = 0; again < 2; ++again) Answer(Entry::OwnedSubscriptions, {subscriptions});
        EXPECT_EQ(results, wanted) << products;
        EXPECT_EQ(std::pair(User().isNoInterstitialAds(), Purchases().IsWeekVip()),
                  std::pair(is_restored, is_restored));
    }
}

}  // namespace
