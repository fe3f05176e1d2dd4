// The whole game without a window, on the tables and layouts that it is delivered with.
#include "Core/Common.h"
#include "Core/FsmHandle.h"
#include "Core/GameAudioManager.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/HostCalls.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Text.h"
#include "tests/game/WholeGame.h"

namespace {

using Launch = WholeGame;

// Runs the whole game frame by frame and checks its start, changes of screen, the turn of the day,
// the language and stored settings. Play runs for some seconds and returns the screens seen in
// order, with 1 for the logo, 2 for the title and 3 for loading, so "12" means that the logo gave
// way to the title. Script taps buttons and waits for screens by name. A test may call End and
// Start again to see what outlasts a run.
TEST_F(Launch, LeadsPastTheLogoToTheTitleWhateverHappensToTheWindow) {
    Start();
    int ticks = 0;
    FsmHandle fsm;
    fsm.Start(0, {{.id = 0, .update = [&](float) { ++ticks; }}});
    EXPECT_EQ(Play(1), "1");
    EXPECT_GE(ticks, 59);
    runner->EnterBackground();
    runner->EnterForeground();
    runner->Resize(960, 720);
    // 3.4 seconds have passed in all, just short of the change. Leaving the game, coming back and
    // resizing must neither restart nor shorten the wait, so the next second sees both screens.
    EXPECT_EQ(Play(2.4f), "1") << "the logo stays for 3.5 seconds";
    EXPECT_EQ(Play(1), "12");
    runner->Resize(1440, 720);
    Play(1);
}

TEST_F(Launch, AResizeDuringAnyChangeOfScreenIsHonoured) {
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(Script("tap Button_start\nwait for Loading\nwait for no Loading"));
    int width = 960;
    // The delays spread the resize over the change of screen. Each width is new, from 1060 to
    // 1360, so a layout that kept the last one would be noticed.
    for (const float after : {0.1f, 0.4f, 0.7f, 1.f}) {
        Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
        Play(after);
        runner->Resize(width += 100, 720);
        ASSERT_TRUE(Script("wait for Homepage\nwait 1"));
        EXPECT_EQ(ViewManager::SharedViewManager()->GetLayout(8, true)->ui()->Box().w, width) << after;
    }
}

TEST_F(Launch, FailsAndEndsWithoutItsTables) {
    const TempFolder empty;
    // Comes before Start, so that the game looks for its tables in the empty folder.
    Files::Get().SetRoot(empty.Path());
    Start();
    // Frame returns false once the game ends; the limit of 600 keeps the test from running on if
    // it doesn't.
    for (int frame = 0; frame < 600 && runner->Frame(); ++frame) continue;
    EXPECT_TRUE(Stage::Get().Failed());
}

TEST_F(Launch, PlayStartsThePlayersGameWhichLastsBeyondTheTitle) {
    ASSERT_TRUE(StartToTitle());
    // The second round goes back to the title and starts again. The level passed at the end of the
    // first round must then show as progress 1, and the login as the second of the day.
    for (const int passed : {0, 1}) {
        if (passed > 0) Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
        ASSERT_TRUE(Script("tap Button_start\nwait for Loading\nwait for no Loading"));
        EXPECT_TRUE(UserInfo::SharedUserInfo()->IsGameBegin());
        EXPECT_EQ(UserInfo::SharedUserInfo()->today_login_times_, passed + 1);
        LevelList& levels = *PlayerLists::GetLevelList();
        ASSERT_NE(levels.level(101), nullptr);
        EXPECT_EQ(levels.level(101)->progress, passed);
        EXPECT_NE(levels.EnterLevel(101, passed + 1, true), nullptr);
        levels.PassLevel(101, passed + 1, 200, true);
    }
}

TEST_F(Launch, WhatPopsUpOnceADayMayDoSoAgainOnceOnTheNextDay) {
    ASSERT_TRUE(StartToTitle());
    const auto start = [this] { return Script("tap Button_start\nwait for Loading\nwait for no Loading"); };
    // Looks the event up on each call instead of keeping a pointer, as a start in between may
    // rebuild the list.
    const auto event = [] { return PlayerLists::GetActivityList()->activity(1); };
    ASSERT_TRUE(start());
    event()->TriggerDayPop();
    ASSERT_TRUE(Script("background 86400"));
    EXPECT_TRUE(event()->CanDayPop()) << "the game stayed open overnight";

    event()->TriggerDayPop();
    Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
    ASSERT_TRUE(start());
    EXPECT_FALSE(event()->CanDayPop()) << "the day had begun with the return";

    Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
    // The day changes while the title is shown, without a trip to the background, so the next
    // start has to notice it.
    Clock::Get().Advance(86400);
    ASSERT_TRUE(start());
    EXPECT_TRUE(event()->CanDayPop()) << "the day begins with its first start";
}

TEST_F(Launch, ScreensChangeThroughTheLoadingScreen) {
    Start();
    Play(5);
    // Asks again while the loading screen fades in, while it loads, and while it gives way to the target.
    for (const float secs : {0.2f, 0.8f, 1.2f}) {
        Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
        EXPECT_THAT(Play(secs), testing::StartsWith("3"));
    }
    Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
    // The requests made meanwhile leave nothing waiting: one loading screen, then the target, and
    // no second round.
    EXPECT_EQ(Play(4), "32");
    EXPECT_FALSE(ViewManager::SharedViewManager()->GetLayout(2, true)) << "the loading view has left";
}

TEST_F(Launch, BoostersTellOfThemselvesWhileScreensLoad) {
    Start();
    Play(5);
    // No game has been started from the title yet, so the texts for the current language are
    // loaded here before the tips are read.
    ConfigManager::SharedConfigManager()->LoadGame(UserInfo::SharedUserInfo()->cur_langue_id_);
    std::vector<const FunctionProp*> props;
    FunctionPropTbl::SharedFunctionPropTbl()->GetFunctionPropsForTipsRes(props);
    std::vector<std::string> tips;
    for (const FunctionProp* prop : props)
        tips.push_back(GameStringTbl::SharedGameStringTbl()->str(prop->tips_id()));
    Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
    Play(0.5f);
    const Node* view = ViewManager::SharedViewManager()->GetLayout(2, true)->ui();
    const auto* tip = dynamic_cast<const Text*>(view->Child("Node_loading")->Child("Text_tips"));
    // Which tip is shown is left open; it only has to be one that belongs to a prop.
    EXPECT_THAT(tips, testing::Contains(tip->String()));
}

// One first start: the store's channel, the language of the device, and the text expected for
// string 60000.
struct Speaker {
    const char *channel, *device, *play;
};
class FirstStart : public WholeGame, public testing::WithParamInterface<Speaker> {};

TEST_P(FirstStart, SpeaksTheLanguageOfTheStoreElseOfTheDevice) {
    // Has to come before Start, which picks the language from what the host reports.
    RegisterHost({.headless = true, .language = GetParam().device, .channel = GetParam().channel});
    Start();
    EXPECT_EQ(GameStringTbl::SharedGameStringTbl()->str(60000), GetParam().play);
    EXPECT_EQ(Files::Get().FullPath("ui/logo.png").ends_with("zh_cn/ui/logo.png"),
              std::string("开始") == GetParam().play)
        << "pictures with words follow";
    End();
    // Host calls and channel outlive the game, and the next case must not find those of this one.
    HostCalls::Get().Clear();
    ChannelInterface::PurgeChannelInterface();
}

// A store with a language of its own wins over an English device. Without a store the device
// decides, and Japanese falls back to English.
constexpr Speaker kSpeakers[] = {{"Bilibili", "en", "开始"}, {"", "zh", "开始"}, {"", "ja", "Play"}};
// A test name can't hold an empty part that tells nothing, so no channel reads as Anywhere, for
// example Anywhere_ja.
INSTANTIATE_TEST_SUITE_P(Devices, FirstStart, testing::ValuesIn(kSpeakers), [](const auto& info) {
    return std::string(*info.param.channel ? info.param.channel : "Anywhere") + "_" + info.param.device;
});

TEST_F(Launch, MusicSwitchedOffStaysOff) {
    Start();
    EXPECT_TRUE(Common::SharedAudio()->IsMusicOn());
    Common::SharedAudio()->SetMusicOn(false, true, true, false);
    // Ends the first run completely, so the second can know the choice only from what was stored.
    End();
    Start();
    EXPECT_FALSE(Common::SharedAudio()->IsMusicOn());
}

}  // namespace
