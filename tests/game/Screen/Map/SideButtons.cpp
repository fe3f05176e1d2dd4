// The buttons beside the chapter screen, and the panel of the levels gift.
#include "Implementary/Screen/Menu/Map/Chapter/SideButtons.h"

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Map/LevelsGiftMenuView.h"
#include "engine/run/Sight.h"
#include "engine/widgets/ImageView.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

// Checks the buttons for an event and for the levels gift that stand beside the chapter screen,
// and what a tap on them leads to. Events and gifts depend on the day, the level and the saved
// game, so the helpers force them instead: Begin() starts an event at once, and HoldLevelsGift()
// writes a saved gift and reads it back. Both have to run before the chapter screen opens, so that
// it finds them in place.
class BesideTheChapter : public InTheCity {
protected:
    void ChangeTables() override {
        Modify(*StaticActivityTbl::SharedStaticActivityTbl(), R"([{"ID": 2, "IsOpen": 0}])");
        // Event 2 is the one that the countdown test starts by its number in a script.
        ActivityInfo::only_open = {{2}};
    }
    static ActivityInfo& Begin(EActivityType kind) {
        ActivityInfo& event = *Events().GetActivity(kind);
        User().is_dev_party_ = true;  // the event runs on any day and level
        // The id comes from the event itself and has to be set before the event is started below.
        User().SetCurDevPartyId(event.GetActivityID());
        event.StartLife();
        event.StartActivity();
        EXPECT_TRUE(event.IsRunning());
        return event;
    }
    static void HoldLevelsGift() {
        Records().SetStringRecord(RecordId::kLevelsGift, "{1,2,1,0,1,105}");  // two keys of three
        // The record has to be written first, as this call is what makes the gift take it up.
        PlayerLists::GetLevelsGiftInfo()->Initialize();
    }
};

TEST_F(BesideTheChapter, AnEventsButtonWaitsForTheSequenceAndItsMenuLeadsBack) {
    ActivityInfo& event = Begin(ActivityType::kLevels);
    event.SetProgress(9);
    HoldLevelsGift();
    Callback close_menu;
    const EViewId menu = event.static_activity()->menu();
    // Register hands back the opener that was there before. The new one holds references to this
    // test's variables, so the old one has to be registered again before the test ends.
    const ActivityMenus::Opener real = ActivityMenus::Register(menu, [&](const ActivityCall& call) {
        // Instead of opening a menu, the callback that leads back is kept, so the test decides
        // when the menu "closes". Returning true reports the menu as opened.
        close_menu = call.then.next;
        return true;
    });

    // An unshown grade gives the screen a sequence to play, which is why the guard is still up
    // after 0.6 seconds.
    Win(1);
    Chapter().EnterChapterInfo(1);
    EXPECT_TRUE(Script(R"(wait 0.6
        expect Panel_guard
        expect Image_levels_activity "9/9")"));
    const auto* icon = static_cast<ImageView*>(FindVisible("Image_levels_activity/Image_icon").front());
    EXPECT_EQ(icon->File(), event.GetIconRes()->file()) << "as on the map";
    // The tap does not come through until the guard has gone, so the time it takes, over a second,
    // shows that the button was out of reach during the sequence.
    const int64_t began = Clock::Get().Milliseconds();
    EXPECT_TRUE(Script("tap Image_levels_activity"));  // waits until a finger can reach the button
    EXPECT_GT(Clock::Get().Milliseconds() - began, 1000);
    EXPECT_TRUE(Script("wait for no Panel_store\nwait 0.5"));
    ::Run(close_menu);
    EXPECT_TRUE(Script("wait for Node_level/Button_start"));
    ActivityMenus::Register(menu, real);
}

TEST_F(BesideTheChapter, AnEventCountsDownAndGoesWhenItIsOver) {
    ASSERT_TRUE(Script("event 2"));
    ASSERT_TRUE(OpenDiner());
    const auto* time = static_cast<Text*>(FindVisible("Image_levels_activity/Text_time").front());
    const std::string at_first = time->String();
    // Two hours pass in the background. The text has to change, but the event isn't over, so the
    // button stays.
    EXPECT_TRUE(Script("background 7200\nwait 0.5\nexpect Image_levels_activity"));
    EXPECT_NE(time->String(), at_first);
    // Only the button goes when the event ends; the chapter screen behind it stays open.
    EXPECT_TRUE(Script("event 2 over\nwait for no Image_levels_activity\nexpect Panel_store"));
}

TEST_F(BesideTheChapter, TheLevelsGiftSwallowsTheBackKey) {
    HoldLevelsGift();
    ASSERT_TRUE(OpenDiner());
    // The back key must leave the panel open, which is proved by Button_go still taking a tap a
    // second later.
    EXPECT_TRUE(Script(R"(expect Panel_levels_gift "2/3"
        tap Panel_levels_gift
        wait for Button_go
        wait 1
        back
        wait 1
        tap Button_go
        wait for no Button_go)"));
}

}  // namespace
