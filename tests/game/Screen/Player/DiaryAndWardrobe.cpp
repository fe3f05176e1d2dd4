/*
 * Opens the diary, the wardrobe, the side games and the subscription shop, and plays through what
 * a player can do there. Each test first shapes the data directly, by keys, progress, changed
 * table rows or a running event, then enters a view and sends it a script. The checks read the
 * same data objects again, so they see what was stored and not just what was drawn. Callbacks
 * write words into notes in the order in which they run, which shows both how often and in what
 * order a view reports.
 */
#include "Core/Names/TutorIds.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/System/MinigameInfo.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Role/GameRole.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinGameTipView.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinigameMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/WorkPlace.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"
#include "Implementary/Screen/Menu/Shop/MenuSubView.h"
#include "Implementary/Screen/SpineTools.h"
#include "engine/animation/Skeleton.h"
#include "tests/game/Screen/Player/PlayerMenus.h"

namespace {

using Diary = PlayerMenus;

TEST_F(Diary, AWorkIsCollectedOnceWhileTheDiaryWaits) {
    ChapterWorkList& works = ChapterWorks();
    works.UpdateChapterWorkInfo(ChapterWorkKind::kWin, 0, 5, true);
    // The pointer is kept over the whole test: after the reward is taken, the same object must
    // report step 1.
    const ChapterWorkInfo* work = works.GetCanGetRewardChapterWork();
    ASSERT_TRUE(work);
    const int gems = std::stoi(work->GetGemRewardStr());
    Own(0, 0);
    ASSERT_TRUE(Views().GetObjectiveMenuView()->EnterObjective(kDiaryAchievements, Note("closed")));
    // A diary that is already open refuses a second entry, and the callback given with it is
    // dropped: notes never receives "second".
    EXPECT_FALSE(Views().GetObjectiveMenuView()->EnterObjective(kDiaryMain, Note("second")));
    // The first back key comes 0.4 seconds after the tap, while the reward is on its way, and must
    // leave the diary open. The second one closes it.
    ASSERT_TRUE(
        Script("tap TableView_works/Button_reward\nwait 0.4\nback\nwait 4\nexpect Panel_objective\n"
               "expect no TableView_works/Button_reward\nback\nwait 1"));
    EXPECT_EQ(work->step(), 1);
    EXPECT_EQ(Wallet().gem(), gems);
    EXPECT_EQ(notes, "closed ");
}

TEST_F(Diary, GoLeadsToTheRestaurantWhereAWorkCounts) {
    // The player's progress reaches chapter 4, so works about winning levels should lead there,
    // while works tied to one restaurant still lead back to it.
    PlayerLists::GetChapterList()->ForcePassTilLevel(PlayerLists::GetLevelList()->level(4, 3), false);
    // Each row holds the id of a work, then the chapter and the tab that it should lead to. The
    // text names the row when a check fails.
    const struct {
        int work, chapter, tab;
        const char* about;
    } cases[] = {{1, 4, 0, "levels won"},           {12, 1, 0, "stars of the first city"},
                 {13, 4, 0, "stars of the second"}, {20, 1, 0, "the diner's orders"},
                 {22, 1, 0, "coins earned there"},  {23, 1, 2, "coins spent there"}};
    for (const auto& c : cases) {
        const WorkPlace place =
            PlaceOfWork(*StaticChapterWorkTbl::SharedStaticChapterWorkTbl()->static_chapter_work(c.work));
        // The next line reads through this pointer, so a missing chapter has to end the test here.
        ASSERT_TRUE(place.chapter) << c.about;
        EXPECT_EQ(place.chapter->id(), c.chapter) << c.about;
        EXPECT_EQ(place.tab, c.tab) << c.about;
    }
}

TEST_F(Diary, GoLeadsToALevelWhoseNextStarHasTheRule) {
    WinKeys(3);
    // Of these four rows, level 101 alone has its 3 in the second place of the triple; 102 and 103
    // have it in the first, and 104 has none. The search by kNoFoodFail must therefore stop at the
    // first level.
    Modify(*StaticLevelTbl::SharedStaticLevelTbl(), R"([{"ID": 101, "ConditionType": "{0,3,0}"},
        {"ID": 102, "ConditionType": "{3,0,0}"}, {"ID": 103, "ConditionType": "{3,0,0}"},
        {"ID": 104, "ConditionType": "{0,0,0}"}])");
    Runtime().GoChapterPlace(&Diner(), 0, RuntimeInfo::kNoFoodFail);
    ASSERT_TRUE(Script("wait for Panel_store\nwait for \"Level 1\""));
}

TEST_F(Diary, TheRestaurantsChestIsCollectedOnceAndNotPromisedAgain) {
    // As many keys as the diner has levels make its chest ready, which the next line confirms
    // before the diary is asked about it.
    WinKeys(Diner().GetLevelSize());
    ASSERT_TRUE(Diner().CanGetReward());
    ASSERT_TRUE(Views().GetObjectiveMenuView()->EnterObjective());
    ASSERT_TRUE(
        Script("wait 1\nexpect \"Your reward is ready!\"\ntap Image_chapter/Image_go\nwait for Panel_store\n"
               "tap Panel_add_template\ntap Panel_reward/Button_get\nwait 1"));
    EXPECT_EQ(Diner().GetChapterRewardLimitDesc(), "All done!");
}

TEST_F(Diary, TheChapterCardLeadsToItsLevels) {
    ASSERT_TRUE(Views().GetObjectiveMenuView()->EnterObjective(kDiaryPhotos, Note("closed")));
    // Going to the restaurant also closes the diary, so the callback runs without a back key.
    ASSERT_TRUE(Script("wait 1\nexpect no Image_photo\ntap Image_chapter/Image_go\nwait for Panel_store"));
    EXPECT_EQ(notes, "closed ");
}

TEST_F(Diary, APhotoPaysItsRewardAndTheDiaryComesBack) {
    Clock::Get().Fix("2027-03-20 10:00:00");  // the party is long over
    ChapterInfo& party = *PlayerLists::GetChapterList()->chapter(1380);
    party.ForceUnlockAllPhotoChips();
    party.CheckChapterPhotoTotalUnlock();
    User().FulfilTutor(TutorId::kPhotos);
    // The current reward moves on when it is paid, so the first one is remembered here for the two
    // comparisons at the end.
    const RewardInfo* first = party.GetChapterPhotoCurRewardInfo();
    ASSERT_TRUE(party.CanGetChapterPhotoCurReward());
    Own(0, 0);
    ASSERT_TRUE(Views().GetObjectiveMenuView()->EnterObjective());
    ASSERT_TRUE(
        Script("tap Image_photo\nwait 1\ntap ListView_photo/Panel_photo_template\ntap "
               "Panel_reward/Button_get\nwait for ListView_photo"));
    EXPECT_NE(party.GetChapterPhotoCurRewardInfo(), first);
    // GetRewardGem may be negative, and the max turns that into the 0 that the wallet then holds.
    EXPECT_EQ(Wallet().gem(), std::max(first->GetRewardGem(), 0));
}

TEST_F(Diary, ARestaurantWithAllItsStarsOffersALevelToReplay) {
    PlayerLists::GetChapterList()->ForcePassTilLevel(PlayerLists::GetLevelList()->level(2, 3), true);
    // The target is a level without any special rule, so passed levels qualify and the restaurant
    // must still offer a start button.
    Runtime().GoChapterPlace(&Diner(), 0, RuntimeInfo::kAnyLevel);
    ASSERT_TRUE(
        Script("wait for Panel_store\nexpect \"The Corner Diner\"\nwait for Node_level/Button_start"));
}

class Wardrobe : public PlayerMenus {
protected:
    // Returns a reference into the shared role list, so a change made through it is seen by the
    // view and by later checks alike.
    static RoleInfo& Role(int id) { return *PlayerLists::GetRoleList()->role(id); }
};

TEST_F(Wardrobe, EachOutfitIsASkinOfTheFigureThatWalksIntoALevel) {
    int outfits = 0;
    for (const auto& [id, row] : StaticRoleTbl::SharedStaticRoleTbl()->static_roles()) {
        const Ref<Skeleton> figure = Figures().CreateAnimation(Role(id).ani_id(RoleAniIdle), true);
        // GetClothInfo gives null after the last outfit of a guest, and that ends the inner loop.
        // The count of outfits runs on over all the guests.
        for (int place = 0; const RoleClothInfo* cloth = Role(id).GetClothInfo(place); ++place, ++outfits)
            EXPECT_TRUE(figure->SetSkin(cloth->skin_name())) << "guest " << id << ", " << cloth->skin_name();
    }
    // Without this check an empty table would pass the test, as the loops would compare nothing.
    EXPECT_GT(outfits, 0);
}

TEST_F(Wardrobe, TryingOnIsNotWearing) {
    // Place 1 counts from 0 and is the guest's second outfit, the one that the script calls
    // Image_dress_item[2].
    Role(1).GetClothInfo(1)->PurchaseCloth(-1);
    ASSERT_TRUE(Views().GetDressUpMenuView()->EnterInfo(Note("closed")));
    ASSERT_TRUE(Script("tap ScrollView_dress/Image_dress_item[2]/Image_icon\nwait 1"));
    // The tap on the icon dresses the figure in the panel, but the stored skin is still the first.
    // Looking at the outfit is enough to clear its mark as new.
    EXPECT_EQ(PlayerLists::GetRoleList()->GetRoleCurSkinName(1), "skin1");
    EXPECT_FALSE(Role(1).IsHasNewCloth());
    // Wearing is what changes the stored skin. Of the two back keys, the first closes the help and
    // leaves Panel_customer, and the second closes the wardrobe.
    ASSERT_TRUE(
        Script("tap \"Wear\"\ntap Image_help\nwait 1\nback\nwait 1\nexpect Panel_customer\nback\nwait 2"));
    EXPECT_EQ(PlayerLists::GetRoleList()->GetRoleCurSkinName(1), "skin2");
    EXPECT_EQ(notes, "closed ");
}

TEST_F(Wardrobe, SecondOutfitsAreBoughtWithCoupons) {
    Wallet().EconomyForceProduce({.costume_coupons = 45}, false);
    ASSERT_TRUE(Views().GetDressUpMenuView()->EnterInfo());
    const std::string buy = "tap ScrollView_dress/Image_dress_item[2]/Button_purchase\nwait 1\n";
    // The same tap is sent twice. The first one takes the mark off the outfit, and the second
    // leads to the reward panel. Together they bring the coupons from 45 to 5, a price of 40.
    ASSERT_TRUE(Script("wait for Image_dress_item[2]/Image_mark\n" + buy +
                       "expect no Image_dress_item[2]/Image_mark\n" + buy +
                       "tap Panel_reward_cloth/Button_get\nwait 1"));
    EXPECT_EQ(Wallet().costume_coupon(), 5);
    EXPECT_EQ(PlayerLists::GetRoleList()->GetRoleCurSkinName(1), "skin2");
    EXPECT_TRUE(Script("expect Image_money/Image_add"));

    // The outfits become owned without the panel being told, so RefreshMoney has to be called
    // before the button for more coupons can disappear.
    for (const auto& [id, cloth] : Clothes().role_cloth_infos()) cloth->SetOwned(true);
    Views().GetDressUpMenuView()->RefreshMoney();
    EXPECT_TRUE(Script("expect no Image_money/Image_add")) << "they buy nothing more";
}

TEST_F(Wardrobe, AnOutfitOfARunningEventLeadsThere) {
    constexpr int kDrawsModel = 11;
    WinKeys(12);
    // The event must run before the wardrobe is entered, and the && keeps that order: if the
    // script fails, the view is not opened.
    ASSERT_TRUE(Script("event 19") && Views().GetDressUpMenuView()->EnterInfo({}, kDrawsModel));
    ASSERT_TRUE(
        Script("tap ScrollView_dress/Image_dress_item[2]/Image_icon\ntap Button_get_way\n"
               "wait for \"Grand Draw\""));
}

TEST_F(Wardrobe, AnOutfitWhoseEventHasJustEndedGoesAtATap) {
    WinKeys(12);
    ASSERT_TRUE(Script("event 25") && Views().GetDressUpMenuView()->EnterInfo({}, 1));
    // The event ends while its outfit is selected and Button_get_way is already on the screen. The
    // tap on that stale button must lead nowhere and take the outfit away, with the wardrobe left
    // open.
    ASSERT_TRUE(
        Script("tap Image_arrow_right\nwait 1\ntap ScrollView_dress/Image_dress_item[3]/Image_icon\n"
               "wait for Button_get_way\nevent 25 over\nwait 1\ntap Button_get_way\nwait 1"));
    EXPECT_TRUE(Script("expect no Button_get_way\nexpect no Image_dress_item[3]\nexpect Image_down_stage"));
}

TEST_F(Wardrobe, TenGuestsAlwaysStay) {
    Views().GetDressUpMenuView()->EnterInfo();
    // Sends two guests off the stage in turn. The first one goes, and the second is held back
    // because ten have to remain.
    ASSERT_TRUE(
        Script("tap Image_down_stage\ntap ScrollView_head/Image_head_item[2]\ntap Image_down_stage\nwait 1"));
    EXPECT_FALSE(Role(1).is_on_stage());
    EXPECT_TRUE(Role(2).is_on_stage());
}

TEST_F(Wardrobe, AClothOfAStrangerLeadsToBuyingThem) {
    constexpr int kStranger = 12, kTheirCloth = 319002;
    // Makes the reward row 319002 point to object 21, an outfit of guest 12, whom the player does
    // not have yet.
    Modify(*StaticRewardTbl::SharedStaticRewardTbl(), R"([{"ID": 319002, "ObjectId": 21}])");
    WinKeys(6);
    User().FulfilTutor(TutorId::kDressUp);
    Own(0, 100);
    // Pays at once and gives the callback to the payout, so "done" is written after the whole way
    // through the reward panels and the wardrobe.
    Economy().PayReward(
        {.goods = Goods(FindReward(kTheirCloth)), .way = Payout::AtOnce, .done = Note("done")});
    // The first panel shows the outfit, Button_get_way goes on to buying the guest, and the second
    // panel shows what was bought. The wardrobe opens after that and is closed by the back key.
    ASSERT_TRUE(
        Script("tap Panel_reward_cloth/Button_get\ntap Button_get_way\ntap Panel_reward_cloth/Button_get\n"
               "wait for Image_down_stage\nwait 1\nback\nwait 2"));
    EXPECT_TRUE(Role(kStranger).IsPurchase());
    // The outfit at place 1 is worn without a tap on any button for wearing it.
    EXPECT_EQ(Role(kStranger).worn_cloth(), 1);
    EXPECT_EQ(notes, "done ");
}

using SideGames = PlayerMenus;

TEST_F(SideGames, TheMenuNamesTheLockAndLaterStartsTheLevel) {
    WinKeys(10);
    MinigameInfo& game = *PlayerLists::GetMinigameList()->minigame(1);
    // Progress moves the game past its start, so the comparison with GetCurLevel below does not
    // pass merely because both are the first level.
    game.AddProgress(3);
    ASSERT_TRUE(Views().GetMinigameMenuView()->EnterInfo(Note("closed")));
    // Ten keys are too few: the panel shows the line with the lock and has no start button. With
    // twelve, further down, the button is there.
    ASSERT_TRUE(Script("wait 1\nexpect Image_tips_line\nexpect no Image_start\nback\nwait 1"));
    WinKeys(12);
    ASSERT_TRUE(Views().GetMinigameMenuView()->EnterInfo());
    ASSERT_TRUE(Script("tap Image_start\nwait for GamePlay"));
    EXPECT_EQ(Runtime().GetEnterLevelInfo(), game.GetCurLevel());
    // Only the first entry was given a callback, so starting the level adds nothing to the notes.
    EXPECT_EQ(notes, "closed ");
}

TEST_F(SideGames, ATipThatComesByItselfBeginsWithTheHost) {
    MinGameTipView& tip = *Views().GetMinGameTipView();
    tip.SetFeature(kMiniEscapeTip, true);
    ASSERT_TRUE(tip.EnterInfo(kMiniEscapeTip, Note("started"), Note("closed")));
    // Panel_tips_bg has to be tapped away before the buttons of Panel_info can be used. Starting
    // does not close the tip, so each callback runs once, in this order.
    ASSERT_TRUE(Script("tap Panel_tips_bg\ntap Panel_info/Button_start\ntap Panel_info/Image_close\nwait 1"));
    EXPECT_EQ(notes, "started closed ");
}

using SubscriptionShop = PlayerMenus;

TEST_F(SubscriptionShop, AMonthLeavesTheYearAndOneGiftADay) {
    ASSERT_TRUE(Views().GetMenuSubView()->EnterSubView(true, Note("closed")));
    // Confirmed sheets let the purchase go through by itself. Buying the second offer takes away
    // the first two and leaves the third for sale.
    ASSERT_TRUE(
        Script("sheets confirm\nexpect no Button_get\ntap Button_pay_2\nwait for Panel_sub/Button_get\n"
               "expect no Button_pay_1\nexpect no Button_pay_2\nexpect Button_pay_3"));
    // Empties the wallet after the purchase, so that the gems counted below come from the daily
    // gift alone.
    Own(0, 0);
    ASSERT_TRUE(
        Script("tap Panel_sub/Button_get\ntap Panel_reward/Button_get\nwait for Image_gem_right\nwait "
               "1\nback\nwait 1"));
    EXPECT_EQ(Wallet().gem(), FindReward(63)->GetRewardGem());
    // The gift of the day has been taken, so there is no active one until another day.
    EXPECT_FALSE(PlayerLists::GetVipDaySignInfo()->GetCurSubActive());
    EXPECT_EQ(notes, "closed ");
}

}  // namespace
