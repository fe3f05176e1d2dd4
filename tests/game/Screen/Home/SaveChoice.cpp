// The question which of two saves the player keeps.
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Implementary/Screen/Menu/Settings/RecordMenuView.h"
#include "tests/game/WholeGame.h"

namespace {

// Opens the choice between a cloud save and a device save and plays the player's answers by
// script. Each of the two callbacks appends its own word to taken, so the string shows which save
// was chosen and how often. Choosing a save opens a check panel that asks for a typed number
// before it lets the choice through.
class SaveChoice : public WholeGame {
protected:
    void SetUp() override { ASSERT_TRUE(StartToTitle()); }
    void Ask() {
        Views().GetRecordMenuView()->EnterRecordMenu(
            {.map_id_ = 1,
             .gem_ = 77,
             .level_id_ = 112,
             .map_name_ = "Far City",
             .level_name_ = "Level 12",
             .last_time_ = "2026-12-20 18:30:00"},
            {.map_id_ = 1, .gem_ = 5, .level_id_ = 102, .map_name_ = "Near City", .level_name_ = "Level 2"},
            [this] { taken += "cloud"; }, [this] { taken += "device"; }, 0);
    }
    std::string taken;
};

TEST_F(SaveChoice, NothingIsReplacedWithoutTheTypedNumber) {
    Ask();
    ASSERT_TRUE(Script(R"(wait 1
        expect Image_online "77"
        expect Image_local "Near City"
        tap Image_online/Button_save
        tap TextField_content
        type "6162"
        wait 1)"));
    // Four of the five digits are typed by now, and the button has to stay locked until the number
    // is complete.
    EXPECT_FALSE(static_cast<Widget*>(Views()
                                          .GetRecordMenuView()
                                          ->editor_root()
                                          ->Child("Panel_check")
                                          ->Child("Image_bg")
                                          ->Child("Button_ok"))
                     ->Enabled());
    ASSERT_TRUE(Script(R"(type "\n"
        tap Panel_check/Image_close
        wait for no Panel_check
        tap Image_local/Button_save
        tap TextField_content
        type "61621\n"
        tap Panel_check/Button_ok
        wait for no Panel_record_choose
        wait 1)"));
    // The cloud was picked first but its panel was closed again. An exact match shows that this
    // left no trace and that the device callback ran once.
    EXPECT_EQ(taken, "device");
}

}  // namespace
