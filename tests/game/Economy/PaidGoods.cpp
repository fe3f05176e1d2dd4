/*
 * Follows goods bought with money from one save to another. PaidGoods reads the orders and the
 * offers still running out of a save's records; MissingIn compares two such sets, and Mail sends
 * what is missing as letters. The tests check how long an offer counts as running, that replacing
 * the local save loses no purchase at whichever write the game dies, and that mailing the same
 * goods twice delivers them once.
 */
#include "Implementary/SaveRecords/PaidGoods.h"

#include "Core/Names/RecordIds.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Platform/AuthManager.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/HostCalls.h"
#include "engine/base/SettingsWatch.h"
#include "tests/game/Activity/EventsFixture.h"
#include "tests/game/Economy/EconomyFixture.h"
#include "tests/game/SaveRecords/FakeScreen.h"

namespace {

// The class name under which the cloud calls to the host are registered below.
constexpr char kCloud[] = "QZDatabaseManager";
constexpr int kWeek = 42, kTreats = 82, kGoldPass = 149;

class PaidGoodsOfASave : public EconomyFixture, protected EventsWorld {
protected:
    // Brings a purchase in by the path for missed ones, with the token doubling as order number,
    // so a test can follow it by that name. A failed ASSERT here ends Buy but not the test that
    // called it.
    static void Buy(int purchase, const std::string& token) {
        const std::string& product = Purchases().GetPurchaseInfo(purchase)->static_purchase()->product_id();
        ASSERT_TRUE(Economy().HandleMissPurchaseResult(
            {purchase, {.token = token, .product = product, .order = token}}, {}, nullptr));
    }
    // Reads through a function from record id to text, so the same code can read a save other than
    // the one in use.
    static PaidGoods Here() {
        return PaidGoods::In([](ERecordId id) { return Records().GetStringRecord(id); });
    }
    // Gives "offer:order " for each running offer in list order, which makes both the order and
    // the repeats visible in one comparison.
    static std::string Offers() {
        std::string offers;
        for (const auto& [seller, order] : Here().running)
            offers += std::to_string(seller.offer) + ":" + order.transaction + " ";
        return offers;
    }
};

TEST_F(PaidGoodsOfASave, ArePassesAndWeeksUntilTheyAreOver) {
    constexpr int kRoad = 26;
    EventsWorld::Running(kRoad);
    Buy(kWeek, "t1");
    Buy(kTreats, "t2");
    Buy(kGoldPass, "t3");
    Buy(7, "t4");
    Buy(MonthCards::kGoldPurchase, "t6");
    // Five orders are known but four run: purchase 7 leaves nothing that lasts. It is therefore
    // the one that would be lost to an empty save, since running goods can be mailed there.
    EXPECT_EQ(Offers(), "10:t1 35:t2 44:t3 0:t6 ");
    EXPECT_EQ(Here().orders.size(), 5u);
    EXPECT_EQ(Here().PurchasesLostTo({}), std::vector{7}) << "the others come along to another save";

    MailManager::SharedMailManager()->AddPurchaseMail({kWeek, {.order = "t5"}});
    // A letter that hasn't been collected counts as running too and comes first, with offer 0
    // instead of the 10 of its purchase.
    EXPECT_EQ(Offers(), "0:t5 10:t1 35:t2 44:t3 0:t6 ") << "nor is one that waits";
    EXPECT_TRUE(
        MailManager::SharedMailManager()->Collect(*MailManager::SharedMailManager()->GetMailInfos()[0], {}));
    ASSERT_TRUE(Script("tap Button_ok\nwait 1"));

    Gifts().EndDayGotGift();
    // Ending the offer clears both weeks, t1 and the collected t5.
    EXPECT_EQ(Offers(), "35:t2 44:t3 0:t6 ");
    // Taking seven login rewards uses up the treats, t2. By then the event of the pass is over as
    // well, so t3 is gone too and the month card is left.
    for (int day = 0; day < 7; ++day) {
        Clock::Get().Fix(("2027-01-0" + std::to_string(day + 1) + " 10:00:00").c_str());
        ASSERT_TRUE(Gifts().GetContinuousLoginGiftReward());
    }
    EXPECT_EQ(Offers(), "0:t6 ") << "the road's days are over, too";
    Clock::Get().Fix("2027-02-01 10:00:00");
    EXPECT_EQ(Offers(), "");
}

TEST_F(PaidGoodsOfASave, AreAllMonthsAndWeeksThatAreLeft) {
    for (const char* token : {"t1", "t2"}) Buy(MonthCards::kGoldPurchase, token);
    for (const char* token : {"t3", "t4"}) Buy(kWeek, token);
    for (const char* token : {"t5", "t6"}) Buy(kTreats, token);
    // Two of a kind queue up instead of replacing each other, and the newer order is listed first.
    EXPECT_EQ(Offers(), "10:t4 10:t3 35:t6 35:t5 0:t2 0:t1 ");
    for (int day = 0; day < 30; ++day, Clock::Get().Advance(24 * 3600))
        if (day < 7) ASSERT_TRUE(Gifts().GetDayGotGiftReward() && Gifts().GetContinuousLoginGiftReward());
    // Thirty days use up one month, and the seven days of rewards taken use up one week of each
    // kind. The later order of each pair is left.
    EXPECT_EQ(Offers(), "10:t4 35:t6 0:t2 ");
    PaidGoods::Mail({{{}, {"t7", MonthCards::kGoldPurchase}}});
    EXPECT_EQ(Offers(), "0:t7 10:t4 35:t6 0:t2 ") << "one waits beside the one that lasts";
}

// The player takes another account's save, in which the paid goods weren't bought.
TEST_F(PaidGoodsOfASave, ComeAlongAtWhateverWriteTheGameIsKilled) {
    static Value::Map theirs, question;  // static, since the game ends after the test's body
    // Each setter stores its second argument under its first, so theirs fills up with what the
    // game uploads and can serve as the cloud's archive.
    for (const char* kind : {"Bool", "Int", "Float", "String"})
        HostCalls::Get().Register(kCloud, "SetOstrel" + std::string(kind) + "Record",
                                  [&](const auto& is) { return theirs[is[0].AsText()] = is[1], Value(); });
    // The request is kept and not answered at once. Its funcId is needed later to send the archive
    // back to the right callback.
    HostCalls::Get().Register(kCloud, "GetArchive", [&](const auto& is) {
        question = ZRJSONUtils::JSONStringToValueMap(is[0].AsText());
        return Value();
    });
    Wallet().EconomyForceProduce({.gems = 5}, false);
    Records().SetOstrelCloudEnabled(true);
    Records().UploadLocalRecordsToOstrelRecords();
    // The copy is taken while the wallet holds 5 extra gems and before the week is bought.
    // Spending the gems afterwards makes the two saves differ, and the archive knows nothing of
    // t1.
    const Value::Map archive = theirs;
    Wallet().EconomyForceConsumeWithoutCheck({.gems = 5}, false);

    Buy(kWeek, "t1");
    Accounts().bound_social_type_ = {"facebook"};
    Records().SetSyncSocialArchiveFlag(true);
    FakeScreen screen;
    GameRecordSelector selector(screen);
    ASSERT_TRUE(selector.SelectArchives({}, {}));
    HostAnswers::Get().Answer(
        "com/orvane/tessmoor/bridge/AndroidCommon", "CallbackCPPFunction",
        {question["funcId"].AsInt(),
         ZRJSONUtils::ValueMapToJSONString({{"is_success", true}, {"timestamp", 7}, {"vm", archive}})});
    Play(0.1f);
    ASSERT_TRUE(screen.asked);
    std::vector<std::string> kills;
    // From here until the hook is cleared, each write of the settings leaves a snapshot, so kills
    // holds the save as a kill after that write would leave it. Clearing the hook keeps the
    // restarts below from adding to the list while it is being walked.
    AfterSettingsWrite() = [&] { kills.push_back(Snapshot()); };
    screen.take();
    AfterSettingsWrite() = {};
    ASSERT_FALSE(kills.empty());
    for (const std::string& killed : kills) {
        RestartFrom(killed);
        EXPECT_TRUE(Purchases().IsExistFinishTranscationInfo("t1")) << killed;
    }
    EXPECT_EQ(Offers(), "10:t1 ") << "it waits";
}

TEST_F(PaidGoodsOfASave, ComeToTheOtherSaveOnce) {
    const PaidGoods::Order known{"t1", kWeek}, fresh{"t2", kWeek}, given{"", kGoldPass};
    struct Case {
        const char* what;
        PaidGoods lost, kept;
        size_t missing;
    };
    // Each side gives its known orders, then its running offers. An order known to the other save
    // isn't missing even if it no longer runs there, and t2 is missing although another week
    // already runs. A pass from a code has no order to go by, so there the running offer decides.
    const Case cases[] = {
        {"the other save has paid it out", {{known}, {{{10}, known}}}, {{known}, {}}, 0},
        {"a week of its own runs there", {{known, fresh}, {{{10}, fresh}}}, {{known}, {{{10}, known}}}, 1},
        {"a pass from a code", {{}, {{{44}, given}}}, {}, 1},
        {"both have it from a code", {{}, {{{44}, given}}}, {{}, {{{44}, given}}}, 0},
    };
    for (const Case& it : cases) {
        const PaidGoods::List missing = it.lost.MissingIn(it.kept);
        EXPECT_EQ(missing.size(), it.missing) << it.what;
        EXPECT_EQ(it.lost.HasMoreThan(it.kept), it.missing > 0) << it.what;
        const int before = MailManager::SharedMailManager()->GetMailNum();
        // Mailing the same list twice stands for a player who is asked twice. The box may grow by
        // the missing goods once, not twice.
        for (int choice = 0; choice < 2; ++choice) PaidGoods::Mail(missing);
        EXPECT_EQ(MailManager::SharedMailManager()->GetMailNum() - before, static_cast<int>(it.missing))
            << it.what;
    }
    EXPECT_TRUE(Purchases().IsExistFinishTranscationInfo("t2")) << "the next comparison finds it there";
}

}  // namespace
