/*
 * Puts letters into the shared mail manager, then opens, claims, deletes and expires them through
 * the mail box as a player would. Tests begin by emptying the box, because a new player already
 * has mail, and then send their own letters before opening it. Results are read from the panels,
 * the wallet and the letter objects, and the close callback counts how often the box itself has
 * closed.
 */
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/System/Social/OperationReward.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "tests/game/Screen/System/SystemMenus.h"

namespace {

class MailBox : public SystemMenus {
protected:
    static MailManager& Box() { return *MailManager::SharedMailManager(); }
    static int Gems() { return Wallet().gem(); }
    static void Send(int id, int gems) {
        // The title carries the id, so a script can find a letter by text, such as "Letter 2" for
        // id 2.
        OperationReward mail;
        mail.id = id, mail.gems = gems, mail.title = "Letter " + std::to_string(id);
        Box().SetOperationRewardEmailInfos({mail});
    }
    bool StartEmpty() {
        if (!StartOn("")) return false;
        EXPECT_TRUE(Box().HasMailBrowse()) << "a new player's letters have come, without opening the box";
        // The stored record has to be emptied before Initialize runs; clearing the box alone would
        // leave the old letters in the save.
        Records().SetStringRecord(RecordId::kEmails, "");
        Box().Clear();
        Box().Initialize();
        return true;
    }
    bool Open() {
        return OpenMail([this] { ++closed; }) && Script("wait 1");
    }

    int closed = 0;
};

TEST_F(MailBox, OnlyTheTopPanelGoesAndARewardIsPaidOnce) {
    ASSERT_TRUE(StartEmpty());
    Send(1, 7);
    const int before = Gems();
    ASSERT_TRUE(Open());
    // The letter is opened and left once without claiming, then opened again and claimed. Back
    // from the detail has to leave the box open, so closed is still 0 after this script.
    ASSERT_TRUE(
        Script("tap ScrollView_email/Image_get\nwait 1\nback\nwait 1\nexpect no Panel_Detail\n"
               "tap ScrollView_email/Image_get\ntap Panel_Detail/Image_get\n"
               "tap Panel_reward/Button_get\nwait for \"Collected\"\nback\nwait 3\n"
               "expect no Panel_Detail\nexpect ScrollView_email/Image_get \"Open\""));
    EXPECT_EQ(Gems(), before + 7);
    EXPECT_EQ(closed, 0);
    ASSERT_TRUE(Script("back\nwait 1"));
    EXPECT_EQ(closed, 1);
}

TEST_F(MailBox, DeletingWhatWasReadKeepsGifts) {
    ASSERT_TRUE(StartEmpty());
    // Letter 1 holds unclaimed gems and the others hold none. Reading all and deleting therefore
    // takes the count from 3 to 1.
    Send(1, 7), Send(2, 0), Send(3, 0);
    ASSERT_TRUE(Open());
    ASSERT_TRUE(
        Script("expect \"3/100\"\ntap Image_email_read_all\ntap Image_email_delete\ntap Image_sure\n"
               "wait for \"1/100\"\nexpect \"Letter 1\"\nexpect no \"Letter 2\""));
}

TEST_F(MailBox, MailThatExpiresInTheBackgroundLeavesTheList) {
    ASSERT_TRUE(StartEmpty());
    Send(1, 0);
    ASSERT_TRUE(Open());
    EXPECT_TRUE(Script("expect \"Letter 1\"\nbackground 2700000\nwait 1\nexpect Image_email_null_tips"));
}

TEST_F(MailBox, APurchaseThatIsUnknownStaysUncollected) {
    ASSERT_TRUE(StartEmpty());
    Send(1, 7);
    ASSERT_TRUE(Open() && Script("tap ScrollView_email/Image_get\nwait 1"));
    const Ref<MailInfo> mail = Box().GetMailInfos().at(0);
    // The letter is changed through a shared reference while its detail is open, so the next tap
    // claims a purchase whose id has no pack. Two taps show that a failed claim neither closes the
    // panel nor marks the letter as collected.
    mail->kind = EMailType_Purchase, mail->purchase_id = 99999;
    EXPECT_TRUE(
        Script("tap Panel_Detail/Image_get\nwait 2\ntap Panel_Detail/Image_get\nexpect Panel_Detail"));
    EXPECT_FALSE(mail->is_reward_got);
}

TEST_F(MailBox, APaidPackListsAllThatItBrings) {
    ASSERT_TRUE(StartEmpty());
    constexpr int kSnackPack = 7, kKitchenFund = 49;
    PurchaseList& purchases = Purchases();
    // Coins are kept as text because the same value is looked for on the panel and then turned
    // into a number: "300" must be listed and must also raise the wallet by 300. An empty coupon
    // text skips the coupon check.
    for (const auto& [pack, coins, coupons] :
         {std::tuple{kSnackPack, "300", "x5"}, {kKitchenFund, "1200", ""}}) {
        const std::string sku = purchases.GetPurchaseInfo(pack)->static_purchase()->product_id();
        purchases.SetMissPurchase("token" + std::to_string(pack), sku, "");
        ASSERT_TRUE(Economy().MailMissedPurchases());
        // Taken after the letter is mailed and before it is claimed, so the difference is what
        // claiming pays.
        const int before = Wallet().coin();
        ASSERT_TRUE(Open() && Script("tap ScrollView_email/Image_get\nwait 1"));
        EXPECT_TRUE(Script("expect ScrollView_reward \"" + std::string(coins) + "\""));
        if (*coupons) EXPECT_TRUE(Script("expect ScrollView_reward \"" + std::string(coupons) + "\""));
        ASSERT_TRUE(
            Script("tap Panel_Detail/Image_get\ntap Panel_reward/Button_get\nwait for \"Collected\"\n"
                   "back\nwait 3\nback\nwait 1"));
        EXPECT_EQ(Wallet().coin() - before, std::stoi(coins));
    }
}

}  // namespace
