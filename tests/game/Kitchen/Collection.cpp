// Guests and decorations.
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/StaticDecorateTbl.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "tests/game/Kitchen/StarterKitchen.h"

using testing::ElementsAre;

namespace {

TEST_F(StarterKitchen, GuestsComeOnceTheyAreCollected) {
    constexpr ERecordId kRoles = 110;
    // Role 1 has no shop item and is collected from the start. Roles 2 and 3 have one and must be
    // bought first.
    Read(*StaticRoleTbl::SharedStaticRoleTbl(),
         R"([{"ID":1,"RoleID":1},{"ID":2,"RoleID":2,"ShopItemID":9},{"ID":3,"RoleID":1,"ShopItemID":9}])");
    Start();
    const auto guests = [] {
        std::vector<int> ids;
        Level(1).GetGuestIds(1, ids);
        return ids;
    };
    EXPECT_THAT(guests(), ElementsAre(1));
    RoleList& roles = *PlayerLists::GetRoleList();
    roles.role(2)->PurchaseRole(-1);
    roles.role(1)->SetCurRoleId(4);
    roles.SetCurRoleId(2);
    EXPECT_THAT(guests(), ElementsAre(1, 2));
    // The leading entry ends with the current role, 2. In the entry of role 1 the 4 is the cloth
    // it wears, and the 3 in that of role 2 is how often it still takes precedence as new.
    EXPECT_EQ(Stored(kRoles), "[{-1,2};{1,4,0,0,0,0,0};{2,0,0,0,0,3,1708430400};{3,0,1,0,0,0,0}]");

    // Starting again reads everything back from the record, so the checks below cover loading as
    // well as saving.
    Start();
    EXPECT_EQ(roles.cur_role_id(), 2);
    EXPECT_EQ(roles.role(1)->worn_cloth(), 4);
    EXPECT_THAT(guests(), ElementsAre(1, 2));
    // The three uses from the record are spent one by one, and the fourth call gets false.
    for (const bool first : {true, true, true, false})
        EXPECT_EQ(roles.role(2)->UseNewRolePriorityNum(), first);
    // A collected role stays away as a guest once it is kept off the stage.
    roles.role(1)->setComeStage(false);
    EXPECT_THAT(guests(), ElementsAre(2));

    Read(*StaticRoleTbl::SharedStaticRoleTbl(), R"([{"ID":3,"RoleID":1}])");
    Start();
    EXPECT_TRUE(roles.role(3)->IsPurchase()) << "an update has made it free for everybody";
}

// Sets up a lamp with two levels. The first takes 100 seconds and the second none, they bring fees
// of 5 and 8, and each costs 40 coins.
class Decorations : public StarterKitchen {
protected:
    Decorations() {
        Read(*StaticDecorateTbl::SharedStaticDecorateTbl(),
             R"([{"ID":1,"ChapterID":1,"DecorateTime":"{100,0}","FeeBuff":"{5,8}","GetExp":"{1,2}",
                  "ShopItemIds":"{1,2}","ResIds":"{0,0}"}])");
        Read(*StaticShopTbl::SharedStaticShopTbl(), R"([{"ID":1,"EconomyID":1},{"ID":2,"EconomyID":1}])");
        Read(*StaticEconomyTbl::SharedStaticEconomyTbl(), R"([{"ID":1,"ConsumeCoin":40}])");
        Start();
    }
    static DecorateInfo& Lamp() { return *PlayerLists::GetDecorateList()->decorate_info(1); }
};

TEST_F(Decorations, TakeTheirTimeAlsoWhileThePlayerIsAway) {
    EXPECT_TRUE(Lamp().LevelUp());
    EXPECT_FALSE(Lamp().LevelUp()) << "it is being built, and paid";
    EXPECT_EQ(Wallet().coin(), 60);
    Clock::Get().Advance(40);
    Start();
    // 40 of the 100 seconds have passed. The percentage is what remains, 60 of 100, not what is
    // done.
    EXPECT_EQ(Lamp().GetCurDecorateDurationStr(), "00:01:00");
    EXPECT_FLOAT_EQ(Lamp().GetDecoratingDurationPercent(), 60);
    // Completing too early does nothing, and the level stays 0.
    Lamp().LevelUpComplete();
    EXPECT_EQ(Lamp().level(), 0);
    // A day back would leave far more than 100 seconds to wait, so the remainder is capped at the
    // full time.
    Clock::Get().Advance(-86400);
    Start();
    EXPECT_FLOAT_EQ(Lamp().GetDecoratingDurationPercent(), 100) << "the clock was set back";

    // Together with the 40 seconds from before and the day taken back, exactly 100 seconds have
    // now passed since the start.
    Clock::Get().Advance(86400 + 60);
    Start();
    PlayerLists::GetDecorateList()->Tick(0.1f);
    EXPECT_TRUE(Lamp().IsLevelUpComplete());
    Lamp().LevelUpComplete();
    EXPECT_EQ(Lamp().level(), 1);
    EXPECT_EQ(Lamp().GetCurFeeStr(), "+5");
    EXPECT_EQ(Lamp().GetNextFeeStr(), "+8");
}

TEST_F(Decorations, MayBeDoneAtOnce) {
    // The record puts the lamp at level 1, so the next step is the one that takes 0 seconds.
    Store(26, "[{1,1,}]");
    Start();
    EXPECT_TRUE(Lamp().LevelUp());
    EXPECT_TRUE(Lamp().IsLevelUpComplete()) << "it takes no time";
    Lamp().LevelUpComplete();
    EXPECT_TRUE(Lamp().IsLevelMax());
    EXPECT_FALSE(Lamp().LevelUp());
    // No level follows the last one, so its own fee is shown again.
    EXPECT_EQ(Lamp().GetNextFeeStr(), "+8");
    EXPECT_TRUE(PlayerLists::GetDecorateList()->IsAllLevelUpMax());
}

}  // namespace
