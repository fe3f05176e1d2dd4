/*
 * Writes mails into the stored record, lets the box load them, then lists, collects, deletes or
 * ages them and compares the wallet and the box with what is due. Restart stands between paying
 * and checking where the result has to come from the save and not from memory. The sums build on a
 * wallet of 10 gems and 100 coins. The last test leaves the box aside and runs the list of
 * operations, which takes gems back from an account.
 */
#include <map>
#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/System/Social/OperationReward.h"
#include "Implementary/Data/Dynamic/System/Social/ResOperateList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/ResOperateTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthManager.h"
#include "engine/base/Clock.h"
#include "tests/game/Economy/EconomyFixture.h"

namespace {

class Mail : public EconomyFixture {
protected:
    static MailManager& Box() { return *MailManager::SharedMailManager(); }
    // The record has to be written before Initialize, which reads the mails from it.
    static void Store(const char* record) {
        Records().SetStringRecord(RecordId::kEmails, record);
        Box().Initialize();
    }
    // Flattens the goods of a mail into one string of "id text;" pieces, so that two lists compare
    // whole, order included.
    static std::string Listed(const MailInfo& mail) {
        std::string list;
        for (const auto& [picture, text, adapts] : EasyRewards::Display::GetIconTextList(mail.GetGoods()))
            list += std::to_string(picture->id()) + " " + text + ";";
        return list;
    }
    static std::vector<int> Ids() {
        std::vector<int> ids;
        for (const auto& mail : Box().GetMailInfos()) ids.push_back(mail->id());
        return ids;
    }
};

// The title holds the characters that separate fields and entries in the mail record, so it must
// survive both the storing and the second Initialize. The sums are 10 + 4 + 2 = 16 gems, the 2
// coming from reward 414, and 100 + 50 = 150 coins.
TEST_F(Mail, ARewardFromTheLiveTeamKeepsItsWordsAndPaysOnce) {
    Store("");
    OperationReward reward;
    reward.id = 9, reward.gems = 4, reward.title = "Sorry; {really}, [all]?", reward.coins = {{1, 50}},
    reward.rewards = {{414, 1}};
    Box().SetOperationRewardEmailInfos({reward});
    Box().Initialize();
    const Ref<MailInfo> mail = Box().GetMailInfos().at(0);
    EXPECT_EQ(mail->GetMailTitleStr(), reward.title);
    EXPECT_EQ(mail->GetContentStr(), Texts().str(30645));

    ASSERT_TRUE(Box().Collect(*mail, {}));
    EXPECT_FALSE(Box().Collect(*mail, {})) << "it lies on the panel";
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.5"));
    Restart();
    EXPECT_EQ(std::pair(Wallet().gem(), Wallet().coin()), std::pair(16, 150));
    EXPECT_FALSE(Box().Collect(*Box().GetMailInfos().at(0), {}));
}

// Fields 3 to 5: new, read, collected; 0 is yes.
constexpr char kFourMails[] =
    "[{0};{0,,1,0,1,1.79827e+09,4,1,1,0,,,1,};{0,,1,1,1,1.79826e+09,4,1,1,0,,,2,};{0,,1,0,1,1.7e+09,2,1,1,0,,"
    ",3,};"
    "{0,,0,1,1,1.79825e+09,4,1,1,0,,,4,};{0,short}]";

TEST_F(Mail, OnlyAnUncollectedRewardOutlastsDeletingAndTime) {
    Store(kFourMails);
    Box().SaveMailInfo();
    // The list runs against the order of the record, not by time: mail 1 has the latest time and
    // still comes last. The entry that is too short is dropped.
    EXPECT_EQ(Ids(), (std::vector{4, 3, 2, 1}));
    Box().DeleteAllReadMainInfos();
    // Mails 1 and 3 are both read, but 3 stays because its reward is still uncollected.
    EXPECT_EQ(Ids(), (std::vector{4, 3, 2}));
    Clock::Get().Advance(ConstantValue(ConstantId::kMailLifeDays) * 86400.0);
    Box().CheckAllLifeOut();
    Box().Initialize();
    EXPECT_EQ(Ids(), std::vector{3});
}

TEST_F(Mail, AFullBoxDropsOldTextsAndOnlyHidesRewards) {
    Store(kFourMails);
    // The limit drops to one after four mails are loaded. Mail 4 is listed, mail 3 is kept for its
    // reward and counted but not listed, and the texts 2 and 1 are gone, which makes two.
    SetRows(Constants(), R"([{"ID": 151, "Type": 0, "Value": 1}])");
    EXPECT_EQ(Ids(), std::vector{4});
    EXPECT_EQ(Box().GetMailNum(), 2);
}

TEST_F(Mail, APurchaseOfAnUnknownProductStaysToBeCollected) {
    // Two entries with the same order t1 become one mail. Its time is long past, yet the age check
    // keeps it, since the purchase was never handed over.
    Store("[{0};{999,t1,1,0,1,1.7e+09};{999,t1,1,0,1,1.7e+09}]");
    Box().CheckAllLifeOut();
    ASSERT_EQ(Box().GetMailNum(), 1);
    const Ref<MailInfo> mail = Box().GetMailInfos()[0];
    EXPECT_FALSE(Box().Collect(*mail, {}));
    EXPECT_TRUE(mail->HasUncollectedReward());
    // A mail left marked as being collected could block a later try, so the failed one has to take
    // the mark back.
    EXPECT_FALSE(mail->is_collecting);
}

// Collected letters list the frame and the pass, although the player already has both.
TEST_F(Mail, ACollectedLetterListsWhatItHasPaidAndAnOwnedGiftIsDoneWith) {
    constexpr int kBerryFrame = 5228, kPass = 149;
    ASSERT_TRUE(Script("event 26"));
    Store("");
    Box().AddRewardMail(kBerryFrame, 1, 1);
    Box().AddPurchaseMail({kPass, {.order = "t1"}});
    std::map<int, std::string> promised;
    for (const auto& mail : Box().GetMailInfos()) {
        promised[mail->id()] = Listed(*mail);
        EXPECT_NE(Listed(*mail), "");
        ASSERT_TRUE(Box().Collect(*mail, {}) && Script("wait 1"));
    }
    Restart();
    for (const auto& mail : Box().GetMailInfos()) {
        EXPECT_TRUE(mail->is_reward_got);
        EXPECT_EQ(Listed(*mail), promised[mail->id()]);
    }

    // The frame is owned by now, so the second letter has nothing to hand over: it counts as
    // collected and calls back at once, with no panel to tap away.
    Store("");
    Box().AddRewardMail(kBerryFrame, 1, 1);
    int done = 0;
    EXPECT_TRUE(Box().Collect(*Box().GetMailInfos().at(0), Count(done)));
    EXPECT_FALSE(Box().GetMailInfos().at(0)->HasUncollectedReward());
    EXPECT_EQ(done, 1);
}

TEST_F(Mail, AnOperationTakesItsGemsOnceAndIsToldOnce) {
    const std::string account = R"("AccountID": ")" + Accounts().GetUIDArchiveID() + '"';
    SetRows(
        *ResOperateTbl::SharedResOperateTbl(),
        (R"([{"ID": 3, "Gem": 1, )" + account + R"(}, {"ID": 5, "Gem": 4, "Coin": 9, )" + account + "}]"));
    // Operation 3 is already in the record and is skipped. Operation 5 takes its 4 gems on the
    // first of two starts: 10 - 4 = 6, where a repeat would leave 2. The coins stay at 100
    // although its row names 9.
    Records().SetStringRecord(RecordId::kResOperate, "{3,3}");
    ResOperateList& operations = *PlayerLists::GetResOperateList();
    for (int start = 0; start < 2; ++start) {
        operations.Initialize();
        operations.Process();
    }
    EXPECT_EQ(std::pair(Wallet().gem(), Wallet().coin()), std::pair(6, 100));
    EXPECT_EQ(operations.GetAllUnreadedItems().size(), 1u);
    operations.MarkAllReaded();
    EXPECT_EQ(Records().GetStringRecord(RecordId::kResOperate), "{5,5}");
}

}  // namespace
