/*
 * Tests the ways in which a player gets energy, coins or gems outside a level: by gems, videos,
 * shares and an offer for money, and what leaving a level costs. The energy and video tests run on
 * the fixture for player menus, while the shares and the chest start the game on a named channel.
 * Most checks pair an amount in the wallet or the energy bar with the notes. Views take one
 * callback for success and another for closing, so the notes tell which of the two ran.
 */
#include "Core/Names/FeatureIds.h"
#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Player/Energy/AdRewardMenuView.h"
#include "Implementary/Screen/Menu/Player/Energy/EnergyMenuView.h"
#include "tests/game/Platform/OnChannel.h"
#include "tests/game/Screen/Player/PlayerMenus.h"

namespace {

class EnergyMenu : public PlayerMenus {
protected:
    // Energy is only ever spent here, so a value above the present one changes nothing. The loop
    // ends as soon as the energy is not higher than asked.
    void OpenWith(int energy) {
        while (Player().energy() > energy) Player().ConsumeEnergy();
        ASSERT_TRUE(Views().GetEnergyMenuView()->EnterEnergyRecover(Note("refilled"), Note("closed")));
    }
};

TEST_F(EnergyMenu, GemsRefillAllAndTheBackKeyOnlyCloses) {
    Own(0, 100);
    OpenWith(0);
    // The back key closes the panel without buying: the energy is still 0, and the first callback
    // stays silent.
    ASSERT_TRUE(Script("wait 1\nback\nwait 1"));
    EXPECT_EQ(Player().energy(), 0);
    OpenWith(0);
    // This back key comes 0.3 seconds after the purchase and must not undo it or report a plain
    // closing.
    ASSERT_TRUE(Script("tap Button_recover\nwait 0.3\nback\nwait 2"));
    EXPECT_EQ(Player().energy(), 5);
    EXPECT_EQ(Wallet().gem(), 100 - PlayerInfo::GetRecoverEnergyGem());
    // One word for each opening: the first panel was closed, the second one refilled.
    EXPECT_EQ(notes, "closed refilled ");
}

TEST_F(EnergyMenu, AVideoGivesOneAndASkippedOneLeavesOnlyTheGems) {
    OpenWith(0);
    // A skipped video gives nothing and takes the free button away, but the panel stays open until
    // it is closed by hand.
    ASSERT_TRUE(
        Script("tap Button_free\ntap Sheet_skip\nwait 1\nexpect no Button_free\ntap "
               "Panel_energy_recover/Image_close\nwait 1"));
    OpenWith(0);
    // Now the sheet is confirmed without a tap, the video counts as watched, and the panel closes
    // by itself.
    ASSERT_TRUE(Script("sheets confirm\ntap Button_free\nwait for no Panel_energy_recover\nwait 1"));
    EXPECT_EQ(Player().energy(), 1);
    EXPECT_EQ(notes, "closed refilled ");
}

TEST_F(EnergyMenu, ItsLookFollowsTheClock) {
    // Unlimited energy lasts for 5 seconds here. The script looks after 1 second, when it still
    // runs, and again after 7, when the panel must have changed its look by itself.
    Player().AddNoLimitEnergy(5);
    Player().SetCurEnergyNum(4);
    OpenWith(4);
    ASSERT_TRUE(
        Script("wait 1\nexpect Image_energy2\nexpect no Button_recover\nwait 6\nexpect no "
               "Image_energy2\nexpect Button_recover"));
    // One more makes 4 into 5, which is full, so the open panel has nothing left to sell and shows
    // Button_sure.
    Player().RecoverEnergy(1);
    ASSERT_TRUE(Script("wait for Button_sure\nexpect no Button_recover\ntap Button_sure\nwait 1"));
    EXPECT_EQ(notes, "closed ");
}

TEST_F(EnergyMenu, TheOfferIsPaidOnceAndCountsAsARefill) {
    int ends = 0;
    // The comparison gives 0 or 1, so ends counts the reports of kGiftHandle and passes over those
    // of other features.
    FeatureList::on_event = [&ends](int feature, const GrowthTexts&) {
        ends += feature == FeatureId::kGiftHandle;
    };
    ASSERT_TRUE(Script("strategy " + std::to_string(StrategyId::kEnergyGift)));
    OpenWith(0);
    ASSERT_TRUE(
        Script("tap Image_gift_bg/Button_buy\nwait for Sheet\ntap Sheet_pay\nwait for no "
               "Panel_energy_recover\nwait 1"));
    // The offer brings unlimited energy and counts as a refill, so the callback for closing does
    // not run.
    EXPECT_TRUE(Player().IsEnergyNoLimit());
    EXPECT_EQ(notes, "refilled ");
    // Opened again after the purchase, the panel has no offer. Closing it must leave the count of
    // reports at 1.
    ASSERT_TRUE(Views().GetEnergyMenuView()->EnterEnergyRecover() && Script("wait 1\nback\nwait 1"));
    EXPECT_EQ(ends, 1) << "a panel without the offer reports nothing of it";
    // The hook is static and outlives this test, while the counter that it refers to does not.
    FeatureList::on_event = {};
}

TEST_F(EnergyMenu, ThePartysPanelRefillsItsOwnEnergy) {
    Own(0, 100);
    // One of each kind is spent, so the two checks after the refill can tell which of them the
    // party's panel has filled.
    Player().ConsumeEnergy();
    Player().ConsumeActivityEnergy();
    ASSERT_TRUE(Views().GetEnergyMenuView()->EnterActivityEnergyRecover(Note("refilled"), Note("closed")));
    ASSERT_TRUE(Script("tap Panel_activity_energy_recover/Button_recover\nwait 1"));
    EXPECT_TRUE(Player().IsFullActivityEnergy());
    EXPECT_FALSE(Player().IsFullEnergy());

    Player().ConsumeActivityEnergy();
    ASSERT_TRUE(Views().GetEnergyMenuView()->EnterActivityEnergyRecover(Note("refilled"), Note("closed")));
    ASSERT_TRUE(Script("wait for Button_recover"));
    // The energy comes back while the panel is open, so it has to drop both ways of paying and end
    // as a plain closing.
    Player().RecoverActivityEnergy(1);
    ASSERT_TRUE(Script(
        "wait for Button_sure\nexpect no Button_recover\nexpect no Button_free\ntap Button_sure\nwait 1"));
    EXPECT_EQ(notes, "refilled closed ");
}

TEST_F(EnergyMenu, ThePartysPanelClosesWhenThePartyIsOver) {
    Player().ConsumeActivityEnergy();
    ASSERT_TRUE(Script("event 3042"));
    const auto open = [this] {
        return Views().GetEnergyMenuView()->EnterActivityEnergyRecover(Note("refilled"), Note("closed"));
    };
    ASSERT_TRUE(open());
    // The panel outlasts the start of the event, but must be gone within 61 seconds of its end. It
    // reports that as a closing, and a new entry is then refused.
    ASSERT_TRUE(Script("wait 2\nexpect Panel_activity_energy_recover\nevent 3042 over\nwait 61"));
    EXPECT_EQ(notes, "closed ");
    EXPECT_FALSE(open());
}

using PaidShares = OnChannel;

TEST_F(PaidShares, EnergyAndCoinsComeOnceADay) {
    ASSERT_TRUE(StartOn("Vivo"));
    // Clears away what the start of the game has opened, and the second that follows lets it go,
    // so that the scripts meet a free screen.
    CurrentScreen()->CloseAllUI();
    Play(1);
    User().is_enable_share_to_weibo_ = true;
    PlayerInfo& player = Player();
    ASSERT_TRUE(player.IsFullEnergy());
    ASSERT_TRUE(Views().GetEnergyMenuView()->EnterEnergyRecover());
    // With full energy there is nothing to win by sharing, so the button is not shown.
    ASSERT_TRUE(Script("wait 1\nexpect no Image_share\nback\nwait 1"));
    while (player.energy() > 0) player.ConsumeEnergy();
    ASSERT_TRUE(Views().GetEnergyMenuView()->EnterEnergyRecover());
    ASSERT_TRUE(Script("tap Image_share\nwait for no Image_share\nwait 2\nback\nwait 1"));
    EXPECT_EQ(player.energy(), 1);
    ASSERT_TRUE(Views().GetEnergyMenuView()->EnterEnergyRecover());
    // Energy is missing again, yet the share was already paid today, so the button stays away.
    ASSERT_TRUE(Script("wait 1\nexpect no Image_share\nback\nwait 1"));

    EconomyList& wallet = Wallet();
    const int before = wallet.coin();
    ASSERT_TRUE(Views().GetAdRewardMenuView()->EnterFreeCoinsMenu({}));
    ASSERT_TRUE(Script("tap Panel_ad_reward/Button_ok\nwait for Button_share"));
    // What the video alone paid is the measure for the share, which must add the same again. If
    // the video gives 50, the wallet ends 100 above where it began.
    const int for_video = wallet.coin() - before;
    ASSERT_TRUE(Script("tap Button_share\nwait for no Panel_ad_reward"));
    EXPECT_GT(for_video, 0);
    EXPECT_EQ(wallet.coin(), before + 2 * for_video);
}

// The player may stay in the application that they share with, or come back much later.
TEST_F(PaidShares, NothingWaitsForAShareAndALateOneStillPaysOnce) {
    ASSERT_TRUE(StartOn("Vivo"));
    CurrentScreen()->CloseAllUI();
    Play(1);
    User().is_enable_share_to_weibo_ = User().is_enable_share_to_wechat_ = true;
    EconomyList& wallet = Wallet();
    // Makes the platform answer the share 10 seconds late, which leaves time to close the panel
    // first.
    Tell("answer shareImageToWeibo late 10");
    ASSERT_TRUE(Views().GetAdRewardMenuView()->EnterFreeCoinsMenu({}));
    ASSERT_TRUE(Script("tap Panel_ad_reward/Button_ok\nwait for Button_share"));
    // Taken after the video has paid, so any later gain comes from the share.
    int coins = wallet.coin();
    ASSERT_TRUE(
        Script("tap Button_share\nwait 1\ntap Panel_ad_reward/Image_close\n"
               "wait for no Panel_ad_reward"));
    EXPECT_EQ(wallet.coin(), coins);
    // Twelve seconds carry the game past the late answer, and the coins arrive although the panel
    // is long closed.
    Play(12);
    EXPECT_GT(wallet.coin(), coins);

    ASSERT_TRUE(
        Script("easy levels 1\nenter level 1 2 1\nplay level\ntap Button_double\n"
               "wait for result_success/Button_share"));
    coins = wallet.coin();
    // Read while the finished level is still there, since the next script leaves for the map.
    const int reward = RuntimeManagers::SharedGameLevel()->GetTotalReward();
    ASSERT_TRUE(Script("tap result_success/Button_share\nwait 1\ntap Button_continue\nwait for GameMap"));
    EXPECT_EQ(wallet.coin(), coins);
    Play(12);
    // The late answer pays the reward of the level exactly once, even though the result screen is
    // gone.
    EXPECT_EQ(wallet.coin(), coins + reward);
}

using ChestQuestion = OnChannel;

TEST_F(ChestQuestion, TheChestGoesOnceThePlayerHasAgreedToAllThatHeLoses) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    ASSERT_TRUE(
        Script("events off\ntutorials passed\nskip to 2 11\nledger\nevent 6\nevent 6 progress 5\n"
               "enter level 2 12 1\nwait 3"));
    SurpriseChestInfo& chest = *Chests().ordinary_chest();
    // The chest is started and also noted in the level as an ordinary one, so that leaving the
    // level puts it at stake.
    chest.StartSupriseChest();
    Level().level_info()->SetSurpriseChestGet(ESurpriseChestType_Ordinary);
    // Three rounds follow, each going one step further. Here the player turns back at the first
    // question, about the energy, and the chest goes on.
    ASSERT_TRUE(
        Script("tap Image_pause\ntap pause/Button_back\ntap Panel_energy_lost/Button_continue\n"
               "wait for no Panel_energy_lost"));
    EXPECT_TRUE(chest.IsRunning());
    // Now the first question is accepted and the second one, about the flower, is refused. The
    // chest must survive this as well.
    ASSERT_TRUE(
        Script("tap pause/Button_back\ntap Panel_energy_lost/Button_back\n"
               "wait for \"The flower wilts if you leave now.\"\nwait 2\ntap \"Continue\"\nwait 2"));
    EXPECT_TRUE(chest.IsRunning());
    // Only after both questions are accepted does the game return to the map and the chest end.
    ASSERT_TRUE(
        Script("tap pause/Button_back\ntap Panel_energy_lost/Button_back\n"
               "wait for \"The flower wilts if you leave now.\"\nwait 2\ntap \"Leave\"\nwait for GameMap"));
    EXPECT_FALSE(chest.IsRunning());
}

TEST_F(ChestQuestion, OnlyWhereLeavingCostsEnergyItSaysSo) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    ASSERT_TRUE(Script("events off\ntutorials passed\nskip to 2 11\nledger"));
    // The second member of each pair is the start of a script line and is joined to a widget's
    // path below. Level 2 12 gives "expect Panel_energy_lost/Image_icon", and 2 13 gives "expect
    // no" with the same path.
    for (const auto& [level, cost] : {std::pair{"2 12 1", "expect "}, {"2 13 1", "expect no "}}) {
        ASSERT_TRUE(Script(std::string("enter level ") + level + "\nwait 3"));
        // With a gold chest at stake the question comes up at both levels, so the sole difference
        // left is the icon for energy.
        Level().level_info()->SetSurpriseChestGet(ESurpriseChestType_Gold);
        EXPECT_TRUE(Script(
            std::string("tap Image_pause\ntap pause/Button_back\n"
                        "wait for Panel_energy_lost/Image_add2\nwait 1\n") +
            cost + "Panel_energy_lost/Image_icon\ntap Panel_energy_lost/Button_back\nwait for GameMap"));
    }
}

using VideoOffer = PlayerMenus;

TEST_F(VideoOffer, CoinsArePaidAndNotOfferedAgainAtOnce) {
    Own(0, 0);
    const Ref<AdRewardMenuView> view = Views().GetAdRewardMenuView();
    ASSERT_TRUE(view->EnterFreeCoinsMenu(Note("gone")));
    // The view shows one offer at a time: the second is refused while the first is open, and
    // neither of its callbacks runs.
    EXPECT_FALSE(view->EnterFreeGiftMenu(Note("second"), Note("second")));
    ASSERT_TRUE(
        Script("sheets confirm\ntap Panel_ad_reward/Button_ok\nwait for no Panel_ad_reward\nwait 0.5"));
    EXPECT_GT(Wallet().coin(), 0);
    EXPECT_EQ(notes, "gone ");
    // After a paid video the coins are held back for a while, and four seconds of play are enough
    // to end that.
    EXPECT_FALSE(view->CanEnterFreeCoinView());
    Play(4);
    EXPECT_TRUE(view->CanEnterFreeCoinView());
}

TEST_F(VideoOffer, AGiftThatWasTakenIsNotOfferedAgain) {
    LevelList& levels = *PlayerLists::GetLevelList();
    ASSERT_TRUE(Script("wins 20"));
    // The check comes before the panel opens and must find a gift. The same call at the end has to
    // find none.
    ASSERT_TRUE(levels.CheckAdGiftGot());
    ASSERT_TRUE(Views().GetAdRewardMenuView()->EnterFreeGiftMenu({}, {}));
    ASSERT_TRUE(Script("sheets confirm\ntap Panel_ad_reward/Button_ok\ntap Button_get\nwait 2"));
    EXPECT_FALSE(levels.HasAdGift());
    EXPECT_FALSE(levels.CheckAdGiftGot()) << "nor at the end of the next level";
}

TEST_F(VideoOffer, SaysThatThereIsNoVideo) {
    ASSERT_TRUE(Script("ads none") && Views().GetAdRewardMenuView()->EnterFreeCoinsMenu(Note("gone")));
    // Button_ok is first the panel's own and then, without a path, the one that closes the
    // message. The offer goes with it and still reports that it is gone.
    ASSERT_TRUE(
        Script("tap Panel_ad_reward/Button_ok\nwait for \"The video could not be shown. Please try again.\"\n"
               "tap Button_ok\nwait 1\nexpect no Panel_ad_reward"));
    EXPECT_EQ(notes, "gone ");
}

TEST_F(VideoOffer, GemsComeOnlyWithAWholeVideo) {
    Own(0, 0);
    const auto open = [this] {
        return Views().GetAdRewardMenuView()->EnterFreeGemMenu(Note("tried"), Note("closed"));
    };
    ASSERT_TRUE(open() && Script("wait 3\nback\nwait 1"));
    // A skipped video runs the same callback as a watched one, so "tried" does not mean paid; the
    // gems tell them apart.
    ASSERT_TRUE(open() && Script("tap Panel_ad_reward/Button_ok\ntap Sheet_skip\nwait 1"));
    EXPECT_EQ(Wallet().gem(), 0);
    ASSERT_TRUE(open() && Script("sheets confirm\ntap Panel_ad_reward/Button_ok\ntap Button_get\nwait for no "
                                 "Panel_ad_reward\nwait 1"));
    EXPECT_GT(Wallet().gem(), 0);
    EXPECT_EQ(notes, "closed tried tried ");
}

}  // namespace
