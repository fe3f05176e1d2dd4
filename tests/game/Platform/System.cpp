/*
 * Checks what passes between the game and the device around it: notifications, the picture gallery
 * and the help desk. Each test starts on GooglePlay, asks through the game's own interface, and
 * looks at the callback or at the call the host received.
 */
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

using System = OnChannel;

TEST_F(System, ANotificationOpensTheGameOnceItIsDue) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    std::vector<int> opened;
    Platform().CheckNotifyListener([&](int id) { opened.push_back(id); });
    Platform().AddDeviceNotify(77, "Soup", "It boils", 0, 0, 5, false, false);
    // Not due yet after 0 of its 5 seconds, so the host must answer with an error.
    EXPECT_NE(TellHost("notification Soup"), "");
    Play(6);
    Tell("notification Soup");
    Play(1);
    EXPECT_THAT(opened, testing::ElementsAre(77));
}

TEST_F(System, APictureThatIsNotThereFailsOnceOnItsWayToTheGallery) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    std::vector<bool> saved;
    for (const char* picture : {"nothing.png", "icon/app.png"}) {
        Platform().SaveImageToGallery(picture, [&](bool success) { saved.push_back(success); });
        Play(1);
    }
    EXPECT_THAT(saved, testing::ElementsAre(false, true));
}

TEST_F(System, TheHelpDeskHearsWhoAsks) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Runtime().EnterAiHelpView();
    Tell("called updateUserInfo u1001");
}

}  // namespace
