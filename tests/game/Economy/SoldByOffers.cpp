// A purchase belongs to the offer that sold it, whatever runs when it arrives.
#include <functional>
#include <map>
#include <utility>

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Static/System/LostOrderTbl.h"
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/base/SettingsWatch.h"
#include "engine/run/Sight.h"
#include "tests/game/Economy/SilentStore.h"

namespace {

// Runs many cases within one test by going back to a stored state. Begin and End move the events,
// Ask and ArriveLate split one purchase into an order and a payment that comes later, and
// CollectMails turns what was mailed into goods.
class SoldByOffers : public SilentStore {
protected:
    void SetUp() override {
        SilentStore::SetUp();
        fresh_ = Snapshot();
    }
    void StartAnew() {
        ActivityInfo::only_open.emplace();  // no event is open
        // The restart comes before the store is taken over, so that the silent handlers are the
        // ones in place when the case begins. The counters and finished of the base class keep
        // their values.
        RestartFrom(fresh_);
        fresh_ = Snapshot();
        TakeOverStore();
    }
    void Begin(int event) { ASSERT_TRUE(Script("event " + std::to_string(event))); }
    void End(int event) {
        ASSERT_TRUE(Script("event " + std::to_string(event) + " over"));
        // The script changes the event; this call makes the list act on it, and the next line
        // makes sure that the event has really ended before the test goes on.
        Events().CheckActivityLife();
        ASSERT_FALSE(Events().activity(event)->IsAlive());
    }
    // Orders a pack. It seems cancelled until the store reports the payment at its next start.
    void Ask(int purchase, int offer) {
        ASSERT_TRUE(Buy(purchase, {}, offer));
        // The empty token and order make this an answer without a payment. What remains is the
        // order that was begun for this offer, which is what a later ArriveLate can be matched
        // with.
        Answer(Entry::Purchase, {int{EPurchaseResultCode_Cancel}, Sku(purchase), "", ""});
        ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
    }
    void ArriveLate(int purchase, const char* token) {
        // Puts the payment among the missed ones, as if the store had reported it at a start, and
        // has it mailed. The goods come later, when the mail is collected.
        Purchases().SetMissPurchase(token, Sku(purchase), "");
        ASSERT_TRUE(Economy().MailMissedPurchases());
    }
    // Collects every reward in the mail.
    void CollectMails() {
        for (const auto& mail : Box().GetMailInfos())
            if (mail->HasUncollectedReward() && Box().Collect(*mail, {})) Close();
    }
    // Dismisses what a reward leaves on the screen. Reward panels go first and plain messages
    // after them, each in a loop because several may follow one another.
    void Close() {
        ASSERT_TRUE(Script("wait 1"));
        while (!FindVisible("Panel_reward/Button_get").empty())
            ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 3"));
        while (!FindVisible("Button_ok").empty()) ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
    }
    // Counts the mails of one purchase that still hold their reward, so a mail that could not be
    // collected still counts.
    static int Waiting(int purchase) {
        int mails = 0;
        for (const auto& mail : Box().GetMailInfos())
            mails += mail->purchase_id == purchase && mail->HasUncollectedReward();
        return mails;
    }
    static int GemsOf(const RewardInfo* reward) { return Goods(reward).gems; }

private:
    std::string fresh_;
};

// The state of the offer's event when the second pack arrives: not ended yet, ended, or ended and
// begun again.
enum When { Running, Over, InItsNextLife };
// How the second pack was ordered: through the offer and then cancelled, not at all, or through
// the offer with an answer that comes only after the event has moved on.
enum How { Noted, Unnoted, AnsweredLate };

TEST_F(SoldByOffers, WhoPaidForBothPacksGetsTheBonusOnceWheneverTheSecondArrives) {
    constexpr int kFirst = 25, kSecond = 26;
    const struct {
        int event, offer;
        How how;
        When when;
    } cases[] = {{12, 21, Noted, Running},       {12, 21, Noted, Over},
                 {12, 21, Noted, InItsNextLife}, {12, 21, Unnoted, Over},
                 {12, 21, AnsweredLate, Over},   {3, 5, Unnoted, Running},
                 {3, 5, Noted, InItsNextLife},   {3, 5, AnsweredLate, InItsNextLife}};
    for (const auto& [event, offer, how, when] : cases) {
        SCOPED_TRACE(testing::Message() << "offer " << offer << ", " << how << ", " << when);
        StartAnew();
        Begin(event);
        ASSERT_TRUE(Buy(kFirst, {}, offer));
        Pay(kFirst, "t1");
        if (how == Noted) Ask(kSecond, offer);
        if (how == AnsweredLate) ASSERT_TRUE(Buy(kSecond, {}, offer));
        // A late answer must meet the order that is still open, so those cases go on without a
        // relaunch. The others are relaunched unless the event is still running.
        if (how != AnsweredLate && when != Running) {
            Restart();
            TakeOverStore();
        }
        if (when != Running) End(event);
        if (when == InItsNextLife) Begin(event);
        Begin(1);  // event 1 sells the same packs
        // Event 1 is running by now, so the payment has a second offer it could wrongly be counted
        // in. The check of gift 46 below shows that it was not.
        how == AnsweredLate ? Pay(kSecond, "t2") : ArriveLate(kSecond, "t2");
        CollectMails();
        // Ending both events and collecting again brings in anything that is mailed at their end.
        // A bonus paid twice would then show in the gems.
        if (Events().activity(event)->IsAlive()) End(event);
        End(1);
        CollectMails();
        // The player starts with 10 gems. To these come the offer's bonus once and the reward of
        // each of the two packs.
        int gems = 10 + GemsOf(Gifts().gift(offer)->GetAddRewardInfo());
        for (int pack : {kFirst, kSecond}) gems += GemsOf(Purchases().GetPurchaseInfo(pack)->GetRewardInfo());
        EXPECT_EQ(Wallet().gem(), gems);
        EXPECT_TRUE(Gifts().gift(46)->purchased_ids().empty());
        // An event that began again must not inherit the purchases of its earlier life, so the
        // list is empty in that case and filled in the others.
        EXPECT_EQ(Gifts().gift(offer)->purchased_ids().empty(), when == InItsNextLife);
    }
}

// The second pack is paid in time; after a kill it comes by mail, when the event is over.
TEST_F(SoldByOffers, KilledAtAnyWriteTheSecondPackStillBringsTheBonusOnce) {
    constexpr int kEvent = 12, kOffer = 21, kFirst = 25, kSecond = 26;
    // One moment at which the game could die: what was stored then, and whether the store still
    // held the second payment because it had not been consumed.
    struct Kill {
        std::string disk;
        bool is_at_store;
    };
    std::vector<Kill> kills;
    const auto go_on = [&](const Kill& from) {
        // The hook is taken off while the state is restored and the event ended, so these writes
        // are not recorded as kills. It is put back before the payment is mailed and collected.
        const Callback kept = std::exchange(AfterSettingsWrite(), {});
        RestartFrom(from.disk);
        TakeOverStore();
        End(kEvent);
        // The flag serves as a length: a payment still at the store gives an empty list, a
        // consumed one gives a list with the one token t2. Kills recorded from here on therefore
        // get the right is_at_store.
        finished.assign(!from.is_at_store, "t2");
        AfterSettingsWrite() = kept;
        if (from.is_at_store) Purchases().SetMissPurchase("t2", Sku(kSecond), "");
        // The result is not asserted, because after a kill that followed the consuming there may
        // be nothing left to mail.
        Economy().MailMissedPurchases();
        CollectMails();
    };
    Begin(kEvent);
    ASSERT_TRUE(Buy(kFirst, {}, kOffer));
    Pay(kFirst, "t1");
    // Removes the token of the first pack; otherwise finished would not be empty and every kill
    // would look as if the second payment had been consumed.
    finished.clear();
    AfterSettingsWrite() = [&] { kills.push_back({Snapshot(), finished.empty()}); };
    ASSERT_TRUE(Buy(kSecond, {}, kOffer));
    Pay(kSecond, "t2");
    // Runs the recovery once with the hook on, so that the writes of the mail path become kills
    // too. It needs a copy, since the vector grows meanwhile and a reference to its front could
    // dangle.
    go_on(Kill(kills.front()));
    // The loop below walks through kills, so nothing may be added to it any more.
    AfterSettingsWrite() = {};

    int gems = 10 + GemsOf(Gifts().gift(kOffer)->GetAddRewardInfo());
    for (int pack : {kFirst, kSecond}) gems += GemsOf(Purchases().GetPurchaseInfo(pack)->GetRewardInfo());
    // Guards against a loop that proves nothing because the hook recorded too few writes.
    ASSERT_GE(kills.size(), 4u);
    for (const Kill& from : kills) {
        SCOPED_TRACE(from.disk);
        go_on(from);
        EXPECT_EQ(Wallet().gem(), gems);
        EXPECT_EQ(Purchases().GetPurchaseInfo(kSecond)->count(), 1);
    }
}

// Both events sell these packs and nothing tells which offer was meant. The sum holds the bonus of
// gift 5 once, so both packs must have been counted there and not one in each offer.
TEST_F(SoldByOffers, TwoPacksThatNobodyNotedCountInOneOffer) {
    for (int event : {1, 3}) Begin(event);
    ArriveLate(25, "t1");
    ArriveLate(26, "t2");
    CollectMails();
    for (int event : {1, 3}) End(event);
    CollectMails();
    int gems = 10 + GemsOf(Gifts().gift(5)->GetAddRewardInfo());
    for (int pack : {25, 26}) gems += GemsOf(Purchases().GetPurchaseInfo(pack)->GetRewardInfo());
    EXPECT_EQ(Wallet().gem(), gems);
}

TEST_F(SoldByOffers, AnOutfitIsWonByItsSecondPackAlsoAfterItsEvent) {
    constexpr int kOffer = 28, kEvent = 18;
    Begin(kEvent);
    ASSERT_TRUE(Buy(54, {}, kOffer));
    Pay(54, "t1");
    Ask(55, kOffer);
    End(kEvent);
    ArriveLate(55, "t2");
    // The arrival alone gives nothing; the outfit becomes the player's when the mail is collected,
    // here after the event has ended.
    EXPECT_FALSE(Gifts().gift(kOffer)->GetBonusCloth()->is_status_purchase());
    CollectMails();
    EXPECT_TRUE(Gifts().gift(kOffer)->GetBonusCloth()->is_status_purchase());
}

// However a pass arrives, it opens the chef road that runs, or waits for the next one.
TEST_F(SoldByOffers, APassIsNeverLost) {
    const struct { int event, offer, pass, reward; } roads[] = {{25, 13, 45, 5045}, {26, 45, 150, 5150}};
    const auto code = [](const std::string& content) {
        Views().GetMsgBoxView()->HandleCDKeyContent(content, {}, {});
    };
    // Builds a table with one row. The size of the id picks the column: 5045 is written under
    // RewardIds, 45 under PurchaseIds. The row's address is the one the test saves for the user,
    // so that the row is meant for this player.
    const auto list = [](int id) {
        return R"([{"ID": 7, "Email": "ann@example.com", ")" +
               std::string(id > 1000 ? "RewardIds" : "PurchaseIds") + R"(": "{)" + std::to_string(id) +
               "}\"}]";
    };
    const std::map<std::string, std::function<void(int pass, int reward)>> ways{
        {"a code of rewards", [&](int, int reward) { code("REWARD_IDS:{" + std::to_string(reward) + "}"); }},
        {"a code of purchases", [&](int pass, int) { code("PURCHASE_IDS:{" + std::to_string(pass) + "}"); }},
        {"a returned order",
         [&](int pass, int) {
             SetRows(*LostOrderTbl::SharedLostOrderTbl(), list(pass));
             EXPECT_TRUE(Economy().CheckLostOrder({}));
         }},
        {"a gift for an address",
         [&](int, int reward) {
             SetRows(*RedeemGiftTbl::SharedRedeemGiftTbl(), list(reward));
             EXPECT_TRUE(Economy().CheckRedeemGift({}));
         }},
        {"a late payment", [&](int pass, int) { ArriveLate(pass, "t1"); }}};
    // Two roads, five ways and two states give twenty cases, each from a fresh start so that no
    // pass is left over from the one before.
    for (const auto& [event, offer, pass, reward] : roads)
        for (const auto& [way, bring] : ways)
            for (const bool is_open : {true, false}) {
                SCOPED_TRACE(testing::Message()
                             << way << " for " << pass << (is_open ? ", open" : ", closed"));
                StartAnew();
                User().SaveUserEmail("ann@example.com");
                if (is_open) Begin(event);
                bring(pass, reward);
                Close();
                if (is_open) CollectMails();
                EXPECT_EQ(Gifts().gift(offer)->HasPurchasedGift(pass), is_open);
                EXPECT_EQ(Waiting(pass), is_open ? 0 : 1);
                if (is_open) continue;
                // Tries to collect while no road runs. The mail has to stay uncollected, and the
                // same mail then opens the road once its event begins.
                CollectMails();
                EXPECT_EQ(Waiting(pass), 1) << "it would be lost";
                Begin(event);
                CollectMails();
                EXPECT_TRUE(Gifts().gift(offer)->HasPurchasedGift(pass));
            }
}

// The draw pays tokens for each purchase while it runs.
TEST_F(SoldByOffers, APassThatWaitsForItsRoadBringsItsTokensOnce) {
    constexpr int kDraw = 19, kRoad = 25, kPass = 45;
    const std::map<std::string, std::function<void()>> ways{
        {"a code", [] { Economy().CheckPurchaseIdsByCDKey({kPass}, {}); }},
        {"a late payment", [&] { ArriveLate(kPass, "t1"); }},
        {"a late answer", [&] {
             Begin(kRoad);
             ASSERT_TRUE(Buy(kPass, {}, 13));
             End(kRoad);
             Pay(kPass, "t1");
         }}};
    // Holds the tokens that the draw paid for each way, so that the ways can be compared after the
    // loop without knowing the amount.
    std::map<std::string, int> tokens;
    for (const auto& [way, bring] : ways) {
        StartAnew();
        Begin(kDraw);
        Lottery().SetIsFirstPurchase(false);
        bring();
        Close();
        Begin(kRoad);
        CollectMails();
        EXPECT_TRUE(Gifts().gift(13)->HasPurchasedGift(kPass)) << way;
        tokens[way] = Events().activity(kDraw)->lottery_tokens();
    }
    // Without this the two comparisons below would also pass if no way brought any tokens.
    EXPECT_GT(tokens["a late payment"], 0);
    EXPECT_EQ(tokens["a code"], tokens["a late payment"]);
    EXPECT_EQ(tokens["a late answer"], tokens["a late payment"]);
}

TEST_F(SoldByOffers, WhatIsPaidAndWaitsIsNotSoldAgain) {
    Begin(25);
    ArriveLate(45, "t1");
    // Buy returns true although nothing is sold here; the refusal shows in the message and in
    // failed.
    ASSERT_TRUE(Buy(45, {}, 13));
    ASSERT_TRUE(Script("wait for \"waiting in your mail\"\ntap Button_ok\nwait 1"));
    EXPECT_EQ(failed, 1);
    CollectMails();
    EXPECT_TRUE(Gifts().gift(13)->HasPurchasedGift(45));

    constexpr int kRevive = 147;
    // The revive is sold even though one already waits in the mail: failed stays at 1 from the
    // refusal above, and the mailed one is still there.
    ArriveLate(kRevive, "t2");
    ASSERT_TRUE(Buy(kRevive, {}, GiftList::kRevive));
    Pay(kRevive, "t3");
    EXPECT_EQ(std::tuple(failed, Waiting(kRevive)), std::tuple(1, 1)) << "a level has no mailbox";
}

TEST_F(SoldByOffers, WhatWasPaidTwicePaysTwice) {
    Begin(25);
    // The first of the two opens the road. The second has nothing left to open and turns into
    // gems, the amount that purchase 2 gives.
    for (const char* token : {"t1", "t2"}) ArriveLate(45, token);
    CollectMails();
    EXPECT_EQ(Wallet().gem(), 10 + Purchases().GetPurchaseInfo(2)->GetProductGem()) << "what its price buys";

    for (const char* token : {"t5", "t6"}) ArriveLate(60, token);
    CollectMails();
    EXPECT_EQ(User().GetMonthCardDaysReamain(UserInfo::EMonthCardType_Gold), 60);

    int days = 0;
    for (const char* token : {"t3", "t4"}) ArriveLate(42, token);
    CollectMails();
    while (Gifts().GetDayGotGiftReward()) {
        // Each set has seven days, so the count runs from 1 to 6, is 0 on the seventh day and
        // starts again at 1 on the eighth.
        EXPECT_EQ(Gifts().GetDayGotGiftGotNum(), ++days % 7) << "one a day";
        EXPECT_FALSE(Gifts().GetDayGotGiftReward());
        // Loads the list anew between the two sets, so the second one must survive that as well.
        if (days == 7) Gifts().Initialize();
        Clock::Get().Advance(24 * 3600);
    }
    EXPECT_EQ(days, 14);
}

}  // namespace
