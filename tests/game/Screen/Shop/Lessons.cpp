// The tutorials that lead through the shop's menus.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "tests/game/Screen/Shop/AtTheShops.h"

namespace {

// Runs single tutorials to their end on the shop fixture and checks what they leave in the
// player's stock. Teach does the work, and a test adds table rows before it or closing steps after
// it.
class ShopLessons : public AtTheShops {
protected:
    bool Teach(ETutorId lesson) {
        constexpr ETutorId kLast = 68;
        // With the other lessons fulfilled, the requested one is the only candidate left in the
        // range 1 to 68.
        for (ETutorId other = 1; other <= kLast; ++other)
            if (other != lesson) User().FulfilTutor(other);
        TutorManager::is_switched_off = User().is_close_tutors_ = false;
        // The && stops at the first failure, so IsPassTutor is asked only after the script has
        // followed the lesson through.
        return Tutors().CheckProgressTutor(count_close) && Script("wait 2\nfollow tutorial\nwait 3") &&
               User().IsPassTutor(lesson);
    }
};

TEST_F(ShopLessons, TheCakeIsCollected) {
    ASSERT_TRUE(Teach(TutorId::kCakeGet));
    EXPECT_EQ(Held(BoosterId::kCake), 1);
    ASSERT_TRUE(Script("back\nwait 1\nback\nwait 2"));
    EXPECT_EQ(closes, 1);
}

TEST_F(ShopLessons, TheFirstCapsuleIsDrawnWithGivenVouchers) {
    SetRows(Constants(), R"([{"ID": 129, "Type": 1, "Value": "{1,2,1}"}])");
    ASSERT_TRUE(Teach(TutorId::kPokeBall));
    EXPECT_EQ(Held(BoosterId::kBronzeVoucher), 200);
}

}  // namespace
