// The menus of the small parties in the running game: what they pay, and how they are left.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/layout/TimelineData.h"
#include "engine/run/Sight.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"
#include "tests/game/Activity/EventsFixture.h"
#include "tests/game/WholeGame.h"

namespace {

// kAll can't be a real progress. ArriveAt turns it into the party's last objective.
constexpr int kBrunchRow = 32, kTruckRow = 34, kAll = -1;

// Runs the real screens. A test brings the game to the map with one party under way, opens its
// menu, and taps through it with scripts while it watches the purse, the event and the
// continuations.
class PartyMenusInTheGame : public WholeGame, public EventsWorld {
protected:
    // The row is changed inside StartToMap's callback, so the map comes up with the party already
    // there. The progress is set afterwards and saved, because some tests read the records back
    // and must find the same state.
    ActivityInfo& ArriveAt(int row, int progress = 0, const std::string& other_cells = {}) {
        Clock::Get().Fix("2026-12-26 10:00:00");
        EXPECT_TRUE(StartToMap([&] {
            User().is_close_tutors_ = true;
            if (!other_cells.empty()) ChangeRow(row, other_cells);
            OpenRow(row);
        }));
        EXPECT_TRUE(Script("ledger"));
        ActivityInfo& party = Event(row);
        party.StartActivity();
        ActivityList::SaveDiningCarSingleParty();  // as if its help had been seen
        party.SetProgress(progress == kAll ? party.GetLastObjective() : progress);
        Events().SaveActivities();
        return party;
    }
    // Each call gives a fresh pair of continuations that add to the same `ran`, so a test with two
    // visits expects two words.
    bool Open(ActivityInfo& party, ActivityReason reason = ActivityReason::Info) {
        return ActivityMenus::Open({.reason = reason,
                                    .activity = &party,
                                    .then = {[this] { ran += "next "; }, [this] { ran += "finish "; }}});
    }
    std::string ran;
};

// The parameter is the row of the party.
class PartyThatPays : public PartyMenusInTheGame, public testing::WithParamInterface<int> {};

// Each reward comes once, the lowest first, also for a player who has passed them all.
TEST_P(PartyThatPays, ServesEveryRewardOnceAndEnds) {
    ActivityInfo& party = ArriveAt(GetParam(), kAll);
    int gems = Wallet().gem();
    const int rewards = party.GetObjectiveSize();
    ASSERT_TRUE(Open(party));
    for (int reward = 0; reward < rewards; ++reward) {
        // The short wait ends while the reward is still flying, so the checks below show that it
        // was paid at the tap and not on landing.
        ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.3")) << reward;
        gems += party.GetRewardGem(reward);
        EXPECT_EQ(Wallet().gem(), gems) << "before anything has flown";
        EXPECT_EQ(party.reward_got_count(), reward + 1);
        // The event has to end with its last reward, at that same moment.
        EXPECT_EQ(party.IsRunning(), reward + 1 < rewards);
    }
    // The party is over, so its info panel must not return. The two seconds also let the last
    // reward land.
    ASSERT_TRUE(Script("wait for no Panel_reward\nwait 2\nexpect no Panel_info"));
    // Compared again after the flight, since the animation must not pay a second time. However
    // many rewards were shown, the chain goes on once.
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_EQ(ran, "next ");
}

INSTANTIATE_TEST_SUITE_P(Parties, PartyThatPays,
                         testing::Values(kDiningRow, kBrunchRow, kHeartRow, kTruckRow, kMultipleRow),
                         testing::PrintToStringParamName());

TEST_F(PartyMenusInTheGame, AKillWhileTheRewardFliesPaysItOnce) {
    ActivityInfo& party = ArriveAt(kHeartRow, 4);
    const int gems = Wallet().gem() + party.GetRewardGem(0);
    ASSERT_TRUE(Open(party) && Script("tap Panel_reward/Button_get\nwait 0.3"));
    // Reading the records over the live state does what a restart would do in the middle of the
    // flight. Both the gems and the mark that the reward was taken must be there already.
    Wallet().ReadRecordUserEconomy();
    Events().ReadActivities();
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_EQ(party.reward_got_count(), 1);
    EXPECT_FALSE(party.CanGetReward());
}

TEST_F(PartyMenusInTheGame, AVisitEndsWithOneOfItsWays) {
    ActivityInfo& party = ArriveAt(kHeartRow);
    // A visit through the help and back into the info panel is still one visit and gives one "next
    // ". Starting the level gives finish, and that visit stands last because it leaves the map.
    const struct {
        ActivityReason reason;
        const char *script, *ran;
    } visits[] = {
        {ActivityReason::Info, "tap Panel_info/Image_close\nwait for no Panel_info", "next "},
        {ActivityReason::Info,
         "tap Panel_info/Image_help\ntap Panel_help/Button_start\nwait for Panel_info/Button_start\nback\n"
         "wait for no Panel_info",
         "next "},
        {ActivityReason::Help, "tap Panel_help/Image_close\nwait for no Panel_help", "next "},
        {ActivityReason::Info, "tap Panel_info/Button_start\nwait for GamePlay", "finish "},
    };
    // A menu that refuses to open must not run a continuation either, so `ran` is still empty
    // after both calls.
    EXPECT_FALSE(Open(party, ActivityReason::Reward)) << "none is due";
    EXPECT_FALSE(Open(party, ActivityReason::Close)) << "nothing is open";
    EXPECT_EQ(ran, "");
    for (const auto& visit : visits) {
        ran.clear();
        ASSERT_TRUE(Open(party, visit.reason));
        ASSERT_TRUE(Script(visit.script)) << visit.script;
        EXPECT_EQ(ran, visit.ran) << visit.script;
    }
}

TEST_F(PartyMenusInTheGame, TheTitleWearsThePartysColourAndNotThatOfTheOneBefore) {
    ArriveAt(kHeartRow);
    // Sets the colour in the row, opens the menu, reads the outline that is really drawn and
    // closes the menu again, so the next call starts from the map.
    const auto outline = [&](const std::string& color) {
        ChangeRow(kHeartRow, R"("FontOutLineColor": ")" + color + "\"");
        EXPECT_TRUE(Open(Event(kHeartRow)) && Script("wait for Panel_info/Button_start"));
        const Color shown = static_cast<Text*>(FindVisible("Image_title/Text_title").at(0))->OutlineColor();
        EXPECT_TRUE(Script("back\nwait for no Panel_info"));
        return shown;
    };
    // The party's own outline is read before the blue one and again after it. If the view kept the
    // last colour, the third reading would be blue.
    const Color own = outline("");
    EXPECT_EQ(outline("{0,0,255}"), (Color{0, 0, 255}));
    EXPECT_EQ(outline(""), own);
}

TEST_F(PartyMenusInTheGame, AfterItsTimeTheStartButtonLeadsToTheRewardAndThenOut) {
    ActivityInfo& party = ArriveAt(kDiningRow);
    ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start"));
    // The progress and the clock change behind the open menu, so the start button has to look at
    // the event anew when it is tapped instead of entering a level.
    party.SetProgress(4);
    Clock::Get().Advance(party.life_left_secs() + 1);
    ASSERT_TRUE(
        Script("tap Panel_info/Button_start\ntap Panel_reward/Button_get\nwait for no Panel_reward\nwait 1"));
    // With the reward taken there is nothing to return to, so the visit ends with next and the
    // event is over.
    EXPECT_TRUE(Script("expect no Panel_info"));
    EXPECT_FALSE(party.IsRunning());
    EXPECT_EQ(ran, "next ");
}

TEST_F(PartyMenusInTheGame, ARewardOfTheMapsChainTakesThePlaceOfAnOpenMenu) {
    ActivityInfo& party = ArriveAt(kHeartRow);
    ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start"));
    party.SetProgress(4);
    // The chain asks for a reward while the party's own menu is open. The reward panel takes its
    // place instead of lying on top of it.
    ASSERT_TRUE(ActivityManager::CheckPartyReward([this] { ran += "chain "; }, true));
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 1"));
    EXPECT_EQ(party.reward_got_count(), 1);
    // The replaced menu still owes its continuation, so "next " comes first, and "chain " follows
    // when the reward has been taken.
    EXPECT_EQ(ran, "next chain ");
}

TEST_F(PartyMenusInTheGame, WithoutEnergyTheMenuReturnsAfterTheOfferWithTheBoostersChosen) {
    ActivityInfo& party = ArriveAt(kBrunchRow);
    while (Player().energy() > 0) Player().ConsumeEnergy();
    // The energy has been used up before the menu opens, so the start button will lead to the
    // offer.
    ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start"));
    // Attached by hand, as if chosen in the menu. It must still be attached when the menu returns.
    Boosters().GetNoCookFailedProp()->Attach();
    ASSERT_TRUE(
        Script("tap Panel_info/Button_start\nwait for Panel_energy_recover\nwait 1\nback\n"
               "wait for Panel_info/Button_start"));
    // The way through the offer and back belongs to the same visit, so neither continuation may
    // have run yet.
    EXPECT_EQ(ran, "");
    EXPECT_TRUE(Boosters().IsNoCookFailed());
    EXPECT_TRUE(Script("back\nwait for no Panel_info"));
    EXPECT_EQ(ran, "next ");
}

// Covers a party whose menu is closed by the game itself and has to come back later.
class PartyBehindTheShop : public PartyMenusInTheGame, public testing::WithParamInterface<int> {};

TEST_P(PartyBehindTheShop, IsThereAgainButNotOnceThePlayerHasClosedIt) {
    ActivityInfo& party = ArriveAt(GetParam());
    ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start"));
    // Has to come before CloseAllUI, because the open menu can be noted only while it is still
    // there.
    Runtime().CheckAllChapterUIShow();
    CurrentScreen()->CloseAllUI();
    ASSERT_TRUE(Script("wait for no Panel_info"));
    EXPECT_FALSE(ActivityManager::IsCurPlayParty()) << "else the map shows no new events";
    Runtime().HandleAllChapterUIShow();
    // The menu is back without having been opened again by the test. This time the player closes
    // it.
    ASSERT_TRUE(Script("wait for Panel_info/Button_start\nwait 1\nback\nwait for no Panel_info"));
    // A menu that the player closed must not be brought back, so the second call shows nothing.
    Runtime().HandleAllChapterUIShow();
    EXPECT_TRUE(Script("wait 1\nexpect no Panel_info"));
    // The forced closing and the player's own amount to one visit, so next runs once.
    EXPECT_EQ(ran, "next ");
}

INSTANTIATE_TEST_SUITE_P(Parties, PartyBehindTheShop, testing::Values(kMultipleRow, kPhotoRow),
                         testing::PrintToStringParamName());

// --- The party with side paths

TEST_F(PartyMenusInTheGame, ASidePathOpensForItsKeysAndEndsWithItsGift) {
    ActivityInfo& party = ArriveAt(kBranchRow);
    // Five keys are just enough for the second path and more than the 3 that another path asks.
    party.SetCustomData(5);
    ChapterInfo& path = *party.GetBranchPartySubChapter(1);
    // The other path is tapped first and its panel left again, which must cost nothing. The label
    // "5 / 5" can only appear if all five keys are still there, and then they open the second
    // path.
    ASSERT_TRUE(Open(party) &&
                Script("wait for Panel_info/Button_start\ntap Image_branch\nwait 1\ntap \"5 / 3\"\n"
                       "wait for Button_unlock\nwait 1\nback\nwait for no Button_unlock\n"
                       "expect Panel_info/Image_branch\ntap \"5 / 5\"\ntap Button_unlock\nwait 0.3"));
    EXPECT_EQ(party.custom_data(), 0);
    EXPECT_TRUE(path.is_open);
    // With the keys spent, the other path now shows 0 of its 3.
    ASSERT_TRUE(
        Script("wait for Panel_info/Button_start\nexpect \"0 / 3\"\nexpect \"Level 1\"\nback\nwait for no "
               "Panel_info"));

    // Marks the path as finished, so that its gift is due without playing its levels.
    path.cur_level_index = -1;
    const int gems = Wallet().gem() + path.GetRewardInfo()->GetRewardGem();
    ASSERT_TRUE(Open(party, ActivityReason::Reward) && Script("tap Panel_reward/Button_get\nwait 0.3"));
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_TRUE(path.is_reward_got);
    EXPECT_TRUE(Script("wait for no Panel_reward\nwait 2"));
    // Checked a second time after the flight, so that landing can't add the gift again.
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_TRUE(party.IsRunning()) << "other rewards are left";
    // One "next " comes from leaving the map of paths with back, the other from closing the reward
    // menu.
    EXPECT_EQ(ran, "next next ");
}

TEST_F(PartyMenusInTheGame, TheLastGiftOfAllPathsEndsTheGardenParty) {
    ActivityInfo& party = ArriveAt(kBranchRow, kAll);
    // The expected gems come from GetTotalRewardGem alone. Only the number of gifts grows with
    // each path, as a path adds one to those of the objectives.
    int gems = Wallet().gem() + party.GetTotalRewardGem(), gifts = party.GetObjectiveSize();
    for (ChapterInfo* path : party.GetBranchPartySubChapters()) {
        path->is_open = true;
        path->cur_level_index = -1;
        ++gifts;
    }
    ASSERT_TRUE(Open(party));
    // Stops one gift short. With six gifts the loop takes five, and the sixth is left for the
    // checks of the farewell.
    for (; gifts > 1; --gifts) ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 1")) << gifts;
    EXPECT_TRUE(party.IsRunning());
    // The last gift has its own text and a button for sharing, and no info panel may follow it.
    ASSERT_TRUE(
        Script("wait for \"The party is over\"\nwait for Button_facebook\ntap Panel_reward/Button_get\n"
               "wait for no Panel_reward\nwait 1\nexpect no Panel_info"));
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_FALSE(party.IsRunning());
    EXPECT_EQ(ran, "next ");
}

// The parameter is the number of gifts, from 1 to 4, and the help has a different picture for
// each.
class PartyHelp : public PartyMenusInTheGame, public testing::WithParamInterface<int> {};

TEST_P(PartyHelp, PicturesTheWayToSoManyGifts) {
    // Each entry lists as many objectives as its place in the table. The third names no reward
    // ids, so the row keeps its own.
    constexpr std::pair<const char*, const char*> kForms[] = {
        {R"("Objectives": "{10}", "RewardIds": "{321002}")", "Image_level5"},
        {R"("Objectives": "{5,10}", "RewardIds": "{321002,321003}")", "Image_gift2"},
        {R"("Objectives": "{3,6,10}")", "Image_gift1"},
        {R"("Objectives": "{2,4,6,10}", "RewardIds": "{321002,321002,321003,321003}")", "Image_info"}};
    // The number of gifts starts at 1 and the table at 0.
    const auto [gifts, picture] = kForms[GetParam() - 1];
    ActivityInfo& party = ArriveAt(kBranchRow, 0, gifts);
    ASSERT_TRUE(Open(party, ActivityReason::Help));
    EXPECT_TRUE(Script("wait for Panel_help/Button_start\nexpect Panel_help/" + std::string(picture)));
}

INSTANTIATE_TEST_SUITE_P(Gifts, PartyHelp, testing::Range(1, 5), testing::PrintToStringParamName());

// Covers parties whose menu is open when their time runs out.
class PartyThatEnds : public PartyMenusInTheGame, public testing::WithParamInterface<int> {};

TEST_P(PartyThatEnds, ClosesItsMenu) {
    ActivityInfo& party = ArriveAt(GetParam());
    party.SetCustomData(1);
    ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start\nwait 2"));
    // One second more than what is left puts the clock past the end. No tap follows, so the menu
    // has to notice this and close by itself.
    Clock::Get().Advance(party.life_left_secs() + 1);
    EXPECT_TRUE(Script("wait for no Panel_info"));
    EXPECT_EQ(ran, "next ");
}

INSTANTIATE_TEST_SUITE_P(Parties, PartyThatEnds, testing::Values(kBranchRow, kCatRow),
                         testing::PrintToStringParamName());

// --- The cat

TEST_F(PartyMenusInTheGame, TheCatFallsToTheStartAndGetsItsPrizeOnceAtTheFish) {
    // The cat has climbed three steps. Giving up sends it back, so the button must offer level 1
    // once the fall has been shown.
    ActivityInfo& party = ArriveAt(kCatRow, 3);
    party.SetCustomData(1);
    party.GiveUpProgress();
    ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start\nwait 3\nexpect Button_start \"1\""));
    // The fall is over and has been noted, so opening the menu again would not show it a second
    // time.
    EXPECT_EQ(party.cat_action(), kCatRests);
    ASSERT_TRUE(Script("back\nwait for no Panel_info"));

    // The fifth step is added with AddProgress and not set, so that the menu has a new step to
    // show before the prize.
    party.SetProgress(4);
    party.AddProgress(ActivitySubType::kAny, 1, true);
    const int gems = Wallet().gem() + party.GetRewardGem(0);
    EXPECT_FALSE(ActivityManager::CheckActivityReward({}, false)) << "the cat gets there first";
    // The menu is opened for Info and not for Reward, and it comes to the prize by itself after
    // the cat has arrived. The wait lets the gems land before they are compared.
    ASSERT_TRUE(Open(party) && Script("tap Panel_reward/Button_get\nwait for no Panel_info\nwait 2"));
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_FALSE(party.IsRunning());
    // One for the visit with the fall and one for the visit with the prize.
    EXPECT_EQ(ran, "next next ");
}

// --- Parties with many levels

constexpr int kSweetheartsRow = 39, kSpareFace = 19, kHarvestFace = 20;

// One way for a big party to end. `leads` says whether the player is first in the ranking, and a
// face of 0 means that no avatar is won.
struct Ending {
    int row, progress;
    bool leads;
    int rewards, face;  // rewards for objectives; the avatar that the leader wins
};

class BigPartyThatIsOver : public PartyMenusInTheGame, public testing::WithParamInterface<Ending> {
protected:
    // Walks through the shared menu in its order: the rewards for objectives, the ranking if it is
    // shown, the prize of the leader, then the avatar. A step in the wrong place fails, because
    // the next script looks for its own panel.
    void Settle(const Ending& ending) {
        ActivityInfo& party = Event(ending.row);
        ASSERT_TRUE(ActivityMenus::Open({.reason = ActivityReason::Rank,
                                         .activity = &party,
                                         .then = {[this] { ran += "next "; }, [this] { ran += "finish "; }},
                                         .menu = ActivityMenu::kSubsidiary}));
        for (int collected = 0; collected < ending.rewards; ++collected) {
            ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.3")) << collected;
            // The reward that settles the last debt may end the event at once, so a dead event is
            // accepted in place of the count.
            EXPECT_TRUE(party.reward_got_count() == collected + 1 || !party.IsAlive());
        }
        if (party.IsCanShowSubsidiaryRank()) ASSERT_TRUE(Script("tap Panel_rank/Image_close"));
        if (ending.leads) {
            ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.3"));
            EXPECT_FALSE(party.IsAlive()) << "before anything has flown";
        }
        if (ending.face != 0) ASSERT_TRUE(Script("tap Panel_reward_cloth/Button_get"));
        // Gives all that is still flying or closing time to finish before the caller compares the
        // purse.
        ASSERT_TRUE(Script("wait 4"));
    }
};

TEST_P(BigPartyThatIsOver, PaysAllThatItOwesOnceAndEnds) {
    const Ending& ending = GetParam();
    ActivityInfo& party = ArriveAt(ending.row, ending.progress);
    // An income this high puts the player first in the ranking.
    if (ending.leads) party.SetPartyIncome(99999);
    // Read while the party still runs, before the clock is moved past its end. It is used only for
    // a leader.
    const RewardInfo* first = party.GetCurRankReward(0);
    int gems = Wallet().gem();
    // The dice party pays the final reward of its board, which a constant names. The others pay
    // one reward for each objective reached.
    if (party.Is(ActivityType::kDiceParty) && ending.rewards > 0)
        gems += FindReward(ConstantValue(ConstantId::kDiceBoardFinalReward))->GetRewardGem();
    else
        for (int reward = 0; reward < ending.rewards; ++reward) gems += party.GetRewardGem(reward);
    if (ending.leads) gems += first->GetRewardGem();
    Clock::Get().Advance(party.life_left_secs() + 1);
    // All panels belong to one visit, so next has to run once and the purse has to match the sum
    // to the gem.
    Settle(ending);
    EXPECT_FALSE(party.IsAlive());
    EXPECT_EQ(ran, "next ");
    EXPECT_EQ(Wallet().gem(), gems);
    if (ending.face != 0) EXPECT_TRUE(Heads().IsDressPurchase(ending.face));
}

INSTANTIATE_TEST_SUITE_P(
    Parties, BigPartyThatIsOver,
    testing::Values(Ending{kPhotoRow, 10, true, 2, kSpareFace}, Ending{kPhotoRow, 10, false, 2, 0},
                    Ending{kAdventureRow, 5, true, 1, kHarvestFace}, Ending{kDiceRow, 55, true, 1, 0},
                    Ending{kDiceRow, 20, false, 0, 0}, Ending{kSweetheartsRow, 5, false, 1, 0}),
    [](const auto& info) {
        // The photo and the dice row each occur twice, with and without the lead. The suffix keeps
        // their test names apart, which the test library requires.
        return "Row" + std::to_string(info.param.row) + (info.param.leads ? "First" : "");
    });

// A reward's row and progress with the exact text that the listener below should have gathered.
struct Told {
    int row, progress;
    const char* told;
};

class BigPartyThatPays : public PartyMenusInTheGame, public testing::WithParamInterface<Told> {
protected:
    // The listener is shared by the whole program and refers to a local of the test, so it must
    // not stay set after it.
    ~BigPartyThatPays() override { FeatureList::on_event = {}; }
};

TEST_P(BigPartyThatPays, TellsWhereTheGemsComeFromAndHowFarThePlayerIs) {
    const Told& wanted = GetParam();
    ActivityInfo& party = ArriveAt(wanted.row, wanted.progress);
    std::string told;
    // Writes down the two kinds of report in the order they come. A missing, doubled or swapped
    // report changes the text.
    FeatureList::on_event = [&](int feature, GrowthTexts values) {
        if (feature == FeatureId::kGemsGot) told += "gems " + values[ParamId::kGemSource] + " ";
        if (feature == FeatureId::kActivityProgress)
            told += "rewards " + values[ParamId::kActivityValue] + " ";
    };
    ASSERT_TRUE(ActivityMenus::Open(
        {.reason = ActivityReason::Reward, .activity = &party, .menu = ActivityMenu::kSubsidiary}));
    // The reports belong to the moment of payment, so they have to be there before the reward has
    // landed.
    ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait 0.3"));
    EXPECT_EQ(told, wanted.told);
}

// The gem source differs for each of the four parties, while the count of rewards is 1 in all of
// them.
INSTANTIATE_TEST_SUITE_P(Parties, BigPartyThatPays,
                         testing::Values(Told{kPhotoRow, 5, "gems 35 rewards 1 "},
                                         Told{kSweetheartsRow, 5, "gems 36 rewards 1 "},
                                         Told{kAdventureRow, 5, "gems 34 rewards 1 "},
                                         Told{kDiceRow, 55, "gems 29 rewards 1 "}),
                         [](const auto& info) { return "Row" + std::to_string(info.param.row); });

TEST_F(PartyMenusInTheGame, AShareOfTheAdventurePaysOnceWhateverBecomesOfIt) {
    ActivityInfo& party = ArriveAt(kAdventureRow, 5);
    User().anti_addiction_user_id_ = "grown-up";  // plays in China
    // Together with the user id above, this lets the share button appear in the reward panel.
    User().is_enable_share_to_weibo_ = true;
    IntList prizes;
    Constants().constant_value_vector(ConstantId::kShareRewards, prizes);
    // The share pays the second entry of the list. The reward itself is not collected here, so
    // this is the whole gain expected.
    const int gems = Wallet().gem() + FindReward(prizes.at(1))->GetRewardGem();
    ASSERT_TRUE(ActivityMenus::Open(
        {.reason = ActivityReason::Reward, .activity = &party, .menu = ActivityMenu::kSubsidiary}));
    // Shares twice and reads the records back each time, as after a kill. The first round shows
    // that the prize was stored, the second that it isn't paid again.
    for (int share = 0; share < 2; ++share) {
        ASSERT_TRUE(Script("tap Panel_reward/Button_facebook\nwait 1")) << share;
        Wallet().ReadRecordUserEconomy();
        Events().ReadActivities();
        EXPECT_EQ(Wallet().gem(), gems) << share;
    }
}

// While the new pieces appear, the player can neither start a level nor close the menu.
TEST_F(PartyMenusInTheGame, APhotoShowsItsNewPiecesThenPaysAndOnlyThenLetsOnePlay) {
    ActivityInfo& party = ArriveAt(kPhotoRow, 5);
    ChapterInfo& photo = *party.GetSinglePartyChapter();
    // Two new pieces wait at each visit. The check comes 0.3 seconds before the show is over, at
    // 8.2 and 3.2 seconds, when the buttons must still be missing.
    for (const float secs : {8.5f, 3.5f}) {  // at the first visit, and at later ones
        photo.UnlockNextPhotoChip();
        photo.UnlockNextPhotoChip();
        ASSERT_TRUE(Open(party));
        Play(secs - 0.3f);
        ASSERT_TRUE(Script("expect no Panel_info/Button_start\nexpect no Panel_info/Image_close")) << secs;
        // The pieces count as seen while they are still appearing, so a kill at this point would
        // not leave them new.
        EXPECT_FALSE(photo.HasNewUnlockChip());
        // Five levels earn one reward. It is due at the first visit, taken there, and absent at
        // the second.
        if (party.CanGetReward())
            ASSERT_TRUE(Script("tap Panel_reward/Button_get\nwait for no Panel_reward"));
        ASSERT_TRUE(Script("wait for Panel_info/Button_start\nwait 1\nback\nwait for no Panel_info")) << secs;
    }
    EXPECT_EQ(party.reward_got_count(), 1);
    EXPECT_EQ(ran, "next next ");
}

TEST_F(PartyMenusInTheGame, AFilmCountsToTheNextGifts) {
    // Each case gives the party, its progress, how full the bar on the film should be and which
    // gifts it points to.
    const struct {
        int row, progress;
        float percent;
        const char* script;
    } films[] = {{kPhotoRow, 3, 30.32f, "expect Image_gift1 \"5\"\nexpect Image_gift2 \"10\""},
                 {kPhotoRow, 52, 69.68f, "expect no Image_gift1\nexpect Image_gift2 \"55\""},
                 {kSweetheartsRow, 7, 40.16f, "expect Image_gift1 \"10\"\nexpect Image_pointer"},
                 {kSweetheartsRow, 10, 0, "expect Image_gift1 \"15\"\nexpect no Image_pointer"}};
    ArriveAt(kPhotoRow);
    // Brings in the second party, whose row is 39, beside the photo party.
    ASSERT_TRUE(Script("event 39"));
    for (const auto& film : films) {
        ActivityInfo& party = Event(film.row);
        party.SetProgress(film.progress);
        // A gift comes every 5 levels, so 52 levels mean 10 gifts already taken. Without this a
        // reward would be due and stand in the way of the info panel.
        party.SetRewardGotCount(film.progress / 5);
        ASSERT_TRUE(Open(party) && Script("wait for Panel_info/Button_start\nwait 1"));
        EXPECT_TRUE(Script(film.script)) << film.row << " at " << film.progress;
        // The two parties use different strips for the film, and the bar is looked up below the
        // one that belongs to the row.
        const char* strip = film.row == kPhotoRow ? "Image_film" : "Image_film_row";
        Node* root = Views().GetViewNow(141)->editor_root();
        EXPECT_NEAR(Find<LoadingBar>(FindBelow(root, strip), "LoadingBar_loading")->Percent(), film.percent,
                    0.1f);
        ASSERT_TRUE(Script("back\nwait for no Panel_info"));
    }
}

TEST_F(PartyMenusInTheGame, APhotoPartyDoesntKeepTheStartButtonOfAnother) {
    // Gives the photo party a start button of its own. The other party is then opened before and
    // after it in the same game.
    ArriveAt(kPhotoRow, 0, R"("ResIds": "{0,0,0,0,0,20632}")");
    ASSERT_TRUE(Script("event 39"));
    // Reads the picture file of the button that is visible, so the check is on what the player
    // sees and not on the row's data.
    const auto shown = [&](int row) {
        EXPECT_TRUE(Open(Event(row)) && Script("wait for Panel_info/Button_start\nwait 1"));
        const std::string file =
            static_cast<Button*>(FindVisible("Panel_info/Button_start").at(0))->File(Button::State::Normal);
        EXPECT_TRUE(Script("back\nwait for no Panel_info"));
        return file;
    };
    const std::string own = shown(kSweetheartsRow);
    EXPECT_EQ(shown(kPhotoRow), "ui/button-60-blue-normal.png");
    // The view has worn the photo party's button in between and has to put the former one back.
    EXPECT_EQ(shown(kSweetheartsRow), own);
}

// --- The invitation to a big party

class PartyInvitation : public PartyMenusInTheGame {
protected:
    // The party begins while the invitation shows.
    void Receive() {
        // Half an hour before the party's day, so that the hour added below leads to 00:30 on the
        // 27th.
        Clock::Get().Fix("2026-12-26 23:30:00");
        ASSERT_TRUE(StartToMap([] {
            User().is_close_tutors_ = true;
            OpenRow(kBranchRow);
            ChangeRow(kBranchRow, R"("DateType": 3, "Date": "12|27")");
        }));
        ASSERT_TRUE(Script("ledger"));
        ASSERT_FALSE(Event(kBranchRow).IsAlive());
        ASSERT_TRUE(ActivityManager::CheckPartyWelcomeMenu(
            {[this] { ran += "next "; }, [this] { ran += "finish "; }}));
        // The same panel stays open throughout. Its text has to change from "Coming soon" to
        // "Play" by itself once the party has begun.
        ASSERT_TRUE(Script("wait for Panel_welcome/Button_start\nexpect \"Coming soon\""));
        Clock::Get().Advance(3600);
        ASSERT_TRUE(Script("wait for \"Play\""));
    }
};

TEST_F(PartyInvitation, LeadsIntoIt) {
    Receive();
    // The invitation goes on to the party's help, and the party is running by then. The help is
    // still open, so neither continuation has run.
    ASSERT_TRUE(Script("tap Panel_welcome/Button_start\nwait for Panel_help/Button_start"));
    EXPECT_TRUE(Event(kBranchRow).IsRunning());
    EXPECT_EQ(ran, "");
}

TEST_F(PartyInvitation, ClosesWhenItIsOver) {
    Receive();
    // The clock passes the party's end while the invitation is open. It has to close without a
    // tap, end the party and let the chain go on.
    Clock::Get().Advance(Event(kBranchRow).life_left_secs() + 1);
    ASSERT_TRUE(Script("wait for no Panel_welcome\nwait 1"));
    EXPECT_FALSE(Event(kBranchRow).IsAlive());
    EXPECT_EQ(ran, "next ");
}

}  // namespace
