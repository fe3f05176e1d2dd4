// The escape puzzle, from its announcement to its end.
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Play/Mini/EscapeKey.h"
#include "Implementary/Screen/Play/Mini/MinEscapeGame.h"
#include "tests/game/Screen/Play/LevelScreen.h"

namespace {

// The key's way is 222 long. A drag of 155 is too short and 156 is enough, but the switch then
// waits for the finger to lift. At 230 the key has already switched during the move, so the same
// touch must not switch it again, even if the finger returns to 20, which alone would be a tap.
TEST(EscapeKeys, OneTouchSwitchesOnceAndOnlyFarFromItsRest) {
    EscapeKeyInfo closed{1, EscapeKeyInfo::kPinDown, 1, 1, EscapeKeyInfo::kClosed, {0, -222}, {}};
    const struct {
        std::vector<float> drags;  // downwards; the last one is where the finger lifts
        bool switches_at_end;
        int state;
    } cases[] = {{{155}, false, EscapeKeyInfo::kClosed},
                 {{156}, true, EscapeKeyInfo::kClosed},  // switches when the finger lifts
                 {{15}, true, EscapeKeyInfo::kClosed},   // a tap
                 {{-60}, false, EscapeKeyInfo::kClosed},
                 {{-160}, true, EscapeKeyInfo::kClosed},  // on purpose: a drag backwards switches, too
                 {{230, 200}, false, EscapeKeyInfo::kOpen},
                 {{230, 20}, false, EscapeKeyInfo::kOpen}};
    for (const auto& [drags, switches, state] : cases) {
        EscapeKeyInfo key = closed;
        EscapeTouch touch(&key);
        for (const float drag : drags) touch.Move({3, -drag});
        // End only tells that a switch is due and leaves the state to its caller, so the state
        // stays kClosed in the cases where it returns true.
        EXPECT_EQ(touch.End({3, -drags.back()}), switches) << drags.front();
        EXPECT_EQ(key.state, state) << drags.front();
    }
}

class EscapePuzzle : public LevelScreen {
protected:
    static constexpr int kRecord = 96;
    // Image_line_12 comes and goes before play begins, so keys may be tapped after it has gone.
    static constexpr const char* kOpen =
        "ledger\nescape puzzle\ntap Panel_info/Button_start\nwait for Image_line_12\n"
        "wait for no Image_line_12\n";
    static std::string Tap(int key) {
        const std::string n = std::to_string(key);
        return "tap Panel_touch_" + n + "_1\nwait 0.3\n";
    }
    static std::string Stored() {
        return GameRecordManager::SharedGameRecordManager()->GetStringRecord(kRecord);
    }
};

TEST_F(EscapePuzzle, TheGirlGetsToHerFriendAndIsPaidOnce) {
    const int gems = Gems();
    // The waits belong to the solution: they let the figures walk on before keys 2 and 3 are
    // switched again.
    ASSERT_TRUE(Script(kOpen + Tap(1) + "wait 2\n" + Tap(2) + Tap(3) + "wait 3.9\n" + Tap(3) + Tap(2) +
                       "wait 2\n" + Tap(2) + "wait 2.5\n" + Tap(2) + Tap(3) + "wait 2\n" + Tap(4) +
                       "wait for result_success"));
    EXPECT_EQ(Gems(), gems + 3);
    EXPECT_EQ(Stored(), "[{1,1,0,2,5,1}]");
    ASSERT_TRUE(
        Script("wait 3\nexpect no result_faild\ntap result_success/Button_continue\nwait for GameMap"));
    // The gems came with the success, so Button_continue must not add them again.
    EXPECT_EQ(Gems(), gems + 3);
}

TEST_F(EscapePuzzle, APursuerOnTheGoalLosesItAndItIsTriedAgainFresh) {
    ASSERT_TRUE(Script(kOpen + Tap(4) + "wait for result_faild\nexpect no result_success"));
    // A lost puzzle leaves no record.
    EXPECT_EQ(Stored(), "");
    ASSERT_TRUE(
        Script("tap Button_replay\nwait for Loading\nwait for Image_line_12\nwait for no Image_line_12"));
    const auto* puzzle = Views().GetExistMinEscapeGame();
    // Key 4 was switched before the loss, so its place shows whether the replay set the puzzle up
    // anew.
    EXPECT_EQ(In(puzzle, "Image_key_4")->Position(), (Vec2{143, 0}));
    ASSERT_TRUE(Script("tap Button_close\nwait for pause\ntap pause/Button_back\nwait for GameMap"));
}

}  // namespace
