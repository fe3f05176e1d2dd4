/*
 * Exercises the lists of things a player gathers or advances: clothes, heads, gifts, minigames,
 * escape stages, weighted choices and prizes. The usual path is to read table rows, start from a
 * stored record, act through the list, and compare the record that was written or the state after
 * another Start. Table rows must be in place before Start wherever a list is built from them.
 * Records are compared as whole strings, so a change in the order of saved fields shows up here.
 */
#include "Implementary/Data/Dynamic/Core/Items/MonsterInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/RandomList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Player/GameRandomTbl.h"
#include "Implementary/Data/Static/Player/StaticGamblingTbl.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "engine/base/Random.h"
#include "engine/widgets/ImageView.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class Collections : public Profile {
protected:
    // The cloth and head tables are shared by the whole process, so rows left in them would reach
    // the tests that run later.
    ~Collections() override {
        StaticClothTbl::SharedStaticClothTbl()->Clear(), StaticHeadTbl::SharedStaticHeadTbl()->Clear();
    }

    // Both clothes belong to role 1, and the role's row names them in turn. Start comes last
    // because the lists take their entries from these tables.
    static void TwoClothes() {
        Read(*StaticClothTbl::SharedStaticClothTbl(),
             R"([{"ID":1,"RoleID":1,"SkinName":"skin1"},{"ID":2,"RoleID":1,"SkinName":"skin2"}])");
        Read(*StaticRoleTbl::SharedStaticRoleTbl(), R"([{"ID":1,"ClothIds":"{1,2}"}])");
        Start();
    }
};

TEST_F(Collections, AClothIsWonWornAndPreferredThreeTimes) {
    TwoClothes();
    EXPECT_TRUE(Clothes().IsDressPurchase(1));
    Clothes().role_cloth_infos(2)->AddClothChips(5);
    Clothes().role_cloth_infos(2)->PurchaseCloth(-1);
    PlayerLists::GetRoleList()->role(1)->SetCurRoleId(1);
    // The second cloth's entry ends in 5, its chips, and 3, the number of times it will still be
    // preferred.
    EXPECT_EQ(Stored(RecordId::kRoleCloth), "[{-1};{1,0,1,0,0};{1,0,0,5,3}]");
    // Each round restarts first, so the count has to be saved on every use: it goes 3, 2, 1, 0,
    // and the fourth call is refused.
    for (bool is_preferred : {true, true, true, false}) {
        Start();
        EXPECT_EQ(Clothes().GetClothInfo(-1, -1)->UseNewClothPriorityNum(), is_preferred);
    }
    StartWith(RecordId::kRoleCloth, "");
    EXPECT_FALSE(Clothes().IsDressPurchase(2)) << "it belongs to the other save";
}

TEST_F(Collections, TheOldRecordOfClothesIsTakenOverOnceUnlessItIsStrange) {
    TwoClothes();
    // A leading 7 instead of -1 makes the old record strange: nothing is taken from it, and it is
    // left in place rather than erased.
    StartWith(RecordId::kRoleClothOld, "[{7};{1,0,(0|0),0}]");
    EXPECT_FALSE(Clothes().IsDressPurchase(2));
    EXPECT_NE(Stored(RecordId::kRoleClothOld), "");
    StartWith(RecordId::kRoleClothOld, "[{-1};{1,0,(0|0),0}]");
    // By this second Start the old record has been emptied, so cloth 2 has to come from the new
    // one.
    Start();
    EXPECT_TRUE(Clothes().IsDressPurchase(2));
    EXPECT_EQ(Stored(RecordId::kRoleClothOld), "");
}

TEST_F(Collections, AHeadIsBoughtForGemsAndKept) {
    HeadInfo& cat = *Heads().head_infos("avatar12");
    const int owned = Heads().GetHeadNumPurchase();
    ShopItemList& shop = ShopItems();
    // The same call is made before and after the gems arrive, so the first refusal is due to the
    // balance alone.
    EXPECT_FALSE(shop.PayToCollect(kWealthGem, cat.GetShopItemInfo()));
    Wallet().AddGem(25);
    ASSERT_TRUE(shop.PayToCollect(kWealthGem, cat.GetShopItemInfo()));
    // Payment and ownership are separate steps here: PayToCollect brings the wallet down to 5,
    // then PurchaseHead records the head.
    cat.PurchaseHead(-1);
    Start();
    EXPECT_EQ(Wallet().gem(), 5);
    EXPECT_TRUE(Heads().IsDressPurchase(12));
    EXPECT_EQ(Heads().GetHeadNumPurchase(), owned + 1);
    Read(*StaticHeadTbl::SharedStaticHeadTbl(), R"([{"ID":13}])");
    Start();
    EXPECT_TRUE(Heads().IsDressPurchase(13)) << "an update has made it free for everybody";
}

TEST_F(Collections, AMovingHeadTakesThePlaceOfTheOneBefore) {
    Read(*StaticHeadTbl::SharedStaticHeadTbl(),
         R"([{"ID":1,"IconID":1911},{"ID":2,"Type":1,"IconID":2010},{"ID":3,"Type":1,"IconID":2020}])");
    Start();
    Ref<ImageView> image = Make<ImageView>();
    // The moving picture is a child tagged with the row's IconID. Showing head 2 twice catches a
    // second copy that would be left behind when head 3 replaces just one of them.
    for (int id : {2, 2, 3}) Heads().RefreshHeadRes(image.get(), Heads().head_infos(id));
    EXPECT_FALSE(image->ChildByTag(2010));
    EXPECT_TRUE(image->ChildByTag(2020));
    // Head 1 has no moving type, so the child of the head before must go without a successor.
    Heads().RefreshHeadRes(image.get(), 1);
    EXPECT_FALSE(image->Child("spaine_head"));
}

TEST_F(Collections, AClearedListWritesNothingIntoTheNextSave) {
    BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->ClearListInfo();
    const ERecordId kRecords[] = {RecordId::kPlayerInfo, RecordId::kDailyTasks, RecordId::kHeads,
                                  RecordId::kMessages,   RecordId::kLevelsGift, RecordId::kFacebookFriends};
    // The marks are stored after the lists are cleared, so that any later write by a cleared list
    // would replace one. Each call below is one that would normally save.
    for (ERecordId id : kRecords) Store(id, "theirs");
    Player().ConsumeEnergy();
    Pass(kDay);
    Heads().SaveHeadInfo();
    Messages().GenerateMsg(kMsgGuildHelp, "a");
    PlayerLists::GetLevelsGiftInfo()->SaveLevelsGiftInfo();
    Friends().SaveFacebookFriend();
    for (ERecordId id : kRecords) EXPECT_EQ(Stored(id), "theirs") << id;
}

TEST_F(Collections, TheLevelsGiftCountsKeysAndHandsOverToTheNext) {
    User().start_version_number_ = 176;
    StartWith(RecordId::kLevelsGift, "{1,2,1,0,1,105}");
    LevelsGiftInfo& gift = *PlayerLists::GetLevelsGiftInfo();
    // With false the level isn't counted: the keys stay at 2 of 3, and GetReward changes nothing.
    gift.PassKeyLevel(106, false);
    gift.GetReward();
    EXPECT_EQ(gift.GetLevelsGiftProgressStr(), "2/3");
    gift.PassKeyLevel(106, true);
    ASSERT_TRUE(gift.CanGetReward());
    // Taking the reward at three keys moves the record from gift 1 to gift 2 and sets the count
    // back to 0. The last field has become 106, the level just counted.
    gift.GetReward();
    EXPECT_EQ(Stored(RecordId::kLevelsGift), "{2,0,1,0,1,106}");

    // Start version 175 gets no successor: the same finished gift simply ends, where 176 went on
    // to gift 2.
    User().start_version_number_ = 175;
    StartWith(RecordId::kLevelsGift, "{1,3,1,0,1,106}");
    gift.GetReward();
    EXPECT_FALSE(gift.HasLevelGift());
}

TEST_F(Collections, AMinigameAdvancesByStagesThatMainLevelsOpen) {
    // Progress 2 means that two levels are done, so the current one is level 3. No game 99 is
    // known, and its entry is gone from the next save.
    StartWith(RecordId::kMinigames, "[{1,2,7};{99,1,0}]");
    MinigameInfo& game = *PlayerLists::GetMinigameList()->minigame(1);
    EXPECT_FALSE(game.CanPlayMinigame());
    Level(10).progress = 1;
    EXPECT_EQ(game.GetCurLevel()->GetLevelId(), 3);
    EXPECT_TRUE(game.CanPlayLevels()) << "a stage's last level belongs to it";

    // Progress 3 completes the stage, and the next one waits for main level 12.
    game.AddProgress(1);
    EXPECT_EQ(Stored(RecordId::kMinigames), "[{1,3,7}]");
    EXPECT_FALSE(game.CanPlayLevels());
    EXPECT_EQ(game.GetNextLimitLevelInfo(), &Level(12));
    Level(12).progress = 1;
    EXPECT_TRUE(game.CanPlayLevels());
    game.AddProgress(6);
    EXPECT_FALSE(game.CanPlayMinigame());
}

TEST_F(Collections, AnEscapeStageIsOfferedFromItsLevelUntilSolved) {
    Read(*StaticMiniEscapeTbl::SharedStaticMiniEscapeTbl(),
         R"([{"ID":1,"IsOpen":1,"IsPass":1,"LimitChapter":1,"LimitLevel":3}])");
    Start();
    MiniEscapeList& stages = EscapeStages();
    EXPECT_FALSE(stages.GetNewMiniEscape());
    PlayUpTo(3);
    ASSERT_EQ(stages.GetNewMiniEscape(), stages.map(1));
    stages.SetTiped(1);
    EXPECT_EQ(Stored(RecordId::kMiniEscape), "[{1,0,1,1,3,0}]");
    // The flag is set directly, without saving, so the offer must be worked out from the current
    // state on each call.
    stages.map(1)->is_done = true;
    EXPECT_FALSE(stages.GetNewMiniEscape());
}

TEST_F(Collections, TheHeaviestChoiceWinsAndAWornOutGroupIsLifted) {
    Read(*GameRandomTbl::SharedGameRandomTbl(),
         R"([{"ClassID":1,"Group":1,"WeightMin":10,"WeightMax":40,"WeightConsume":10,"WeightDefault":15},
             {"ClassID":2,"Group":1,"WeightMin":10,"WeightMax":50,"WeightConsume":22,"WeightDefault":30}])");
    Start();
    RandomList& choices = *PlayerLists::GetRandomList();
    EXPECT_EQ(choices.GetGroupMaxWeightRandom(1, {70, 80}), 80);
    EXPECT_FALSE(choices.AdjustGroupWeight(1));
    // Entry 9 has no row and is passed over. Choice 2 wins with its default weight of 30 against
    // 15, and its use costs 22, which leaves 8, below its minimum of 10.
    EXPECT_EQ(choices.GetUseRandomIndex({9, 2, 1}), 2);
    Start();
    EXPECT_TRUE(choices.AdjustGroupWeight(1));
    // Lifting brings choice 2 to its maximum of 50. Choice 1 ends at 47 although its own WeightMax
    // is 40, so that value doesn't cap the lift.
    EXPECT_EQ(Stored(RecordId::kRandomWeights), "[{2,50}.{1,47}]");
    EXPECT_EQ(choices.random_info(2)->UseAndAdjustForTimes(3), 1);
}

TEST_F(Collections, ThePrizeDrawLandsOnEvenlySpacedPoints) {
    StaticGamblingTbl table;
    Read(
        table,
        R"([{"ID":1,"Type":1,"Weight":"{1,0,0}","EconomyID":5},{"ID":2,"Type":1,"Weight":"{3,0,0}","EconomyID":5},
                    {"ID":3,"Type":1,"Weight":"{6,1,0}"},{"ID":4,"Type":2}])");
    std::map<int, int> drawn;
    Random::Get().Seed(1);
    // The weights 1, 3 and 6 add up to 10, and a draw picks one of the points 0 to 10, both ends
    // included. Prize 1 takes points 0 and 1, prize 2 takes 2 to 4, and the six others go to prize
    // 4 in place of prize 3, which has no EconomyID.
    for (int draw = 0; draw < 11000; ++draw) ++drawn[table.GetRandomGamblingID(0)];
    EXPECT_NEAR(drawn[1], 2000, 200) << "two of eleven points, not one in ten";
    EXPECT_NEAR(drawn[2], 3000, 200);
    EXPECT_NEAR(drawn[4], 6000, 200) << "a prize without a yield stands for the outcomes";
    // In the third column the weights are all 0, and the answer is 0 instead of a prize.
    EXPECT_EQ(table.GetRandomGamblingID(2), 0);

    IntList ring;
    // Each call appends five places to the ring. 3 starts at 2 and wraps after 4, while 7 lies
    // outside and gives 0 before counting on from 0.
    for (int shown : {3, 7}) StaticGamblingTbl::GetGablingResIndex(shown, ring);
    EXPECT_EQ(ring, (IntList{2, 3, 4, 0, 1, 0, 0, 1, 2, 3}));
}

TEST_F(Collections, AMonsterTakesItsHitsAndTriggersAndNoMore) {
    StaticMonsterTbl table;
    Read(table, R"([{"ClassID":1,"EventsParm":"[{107,3}.{115,2}]"}])");
    MonsterInfo monster(table.static_monster(1));
    // The row allows three hits and two triggers. The fourth round goes past both limits to show
    // that a finished state stays finished.
    for (int count = 1; count <= 4; ++count) {
        monster.HitOnce();
        monster.TriggerOnce();
        EXPECT_EQ(monster.IsHitDone(), count >= 3);
        EXPECT_EQ(monster.IsTriggerDone(), count >= 2);
    }
}

}  // namespace
