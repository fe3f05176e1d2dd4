// What every level object can do with its node.
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Static/StaticDecorateTbl.h"
#include "Implementary/GameObject/Decoration/GameDecoration.h"
#include "Implementary/GameObject/GameAniEventObject.h"
#include "Implementary/GameObject/GameProgressObject.h"
#include "Implementary/GameObject/Role/GameRole.h"
#include "engine/animation/Skeleton.h"
#include "engine/render/Effects.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Values.h"
#include "tests/game/Level/PlayedLevel.h"

namespace {

class LevelObject : public PlayedLevel {
protected:
    template <class T = Panel>
    T* OnScreen(Vec2 place = {700, 300}) {
        const Ref<T> node = Make<T>();
        node->SetSize({100, 100});
        node->SetPosition(place);
        CurrentScreen()->AddChild(node, 1000);
        return node.get();
    }
};

TEST_F(LevelObject, GlidesLockedGoesBackAndOutlivesItsNode) {
    GameControlObject object;
    Panel* node = OnScreen();
    object.InitObj(node);
    bool was_unlocked = false;
    object.TurnPos({0, 0}, [&] { was_unlocked = object.touchable(); });
    Play(0.3f);
    EXPECT_FALSE(node->Enabled());
    Play(0.3f);
    EXPECT_TRUE(was_unlocked);

    object.GoScale({2, 2});
    object.Ready();
    object.Active();
    EXPECT_TRUE(object.IsInitialPos() && node->Scale().x == 1 && node->Opacity() == 255);
    node->Remove();
    Play(0.1f);
    object.GoInitial();
    EXPECT_TRUE(object.is_node_null());
}

TEST_F(LevelObject, FollowsTheFingerUnlessItIsLocked) {
    GameControlObject object;
    Panel* node = OnScreen();
    object.InitObj(node);
    object.RegisterTouchListener();
    const Vec2 grip = node->ToWorld(Vec2{20, 30});
    Touches::Get().Begin(1, grip);
    Touches::Get().Move(1, grip + Vec2{50, 10});
    EXPECT_EQ(node->Position(), (Vec2{750, 310}));
    object.Lock();
    Touches::Get().Move(1, grip);
    Touches::Get().End(1);
    EXPECT_EQ(node->Position(), (Vec2{750, 310}));
}

TEST_F(LevelObject, HearsOnlyOfItsOwnMovementAndPlaysBackwards) {
    constexpr int kBinCloses = 1001, kBinOpens = 1002;
    GameAniEventObject bin;
    Armature* figure = AnimationTools::SharedAnimationTools()->AddAnimation(kBinOpens, OnScreen());
    bin.InitAniEventObj(figure);
    int ends = 0;
    bin.PlayMovementEventAni(kBinOpens,
                             [&](Armature::Event event) { ends += event == Armature::Event::Complete; });
    Play(3);
    bin.PlayAni(kBinCloses);
    Play(3);
    EXPECT_EQ(ends, 1);

    bin.PlayAniPauseToStart(kBinOpens);
    figure->GoTo(3, false);
    bin.PlayReverseAni(kBinOpens, -1);
    EXPECT_EQ(figure->Frame(), figure->Frames(figure->Movement()) - 4);
    bin.PlayAniOnce(kBinOpens);
    Play(3);
    EXPECT_FALSE(bin.IsVisible());
}

TEST_F(LevelObject, AClockRunsOnceAndStandsInAPause) {
    GameProgressObject clock;
    clock.InitProgressObj(OnScreen(), 20042, 20041, 20043);
    std::string ended;
    clock.RunTimer(1, [&] { ended += "first"; });
    clock.RunTimer(2, [&] { ended += "second"; });
    Play(1);
    clock.PauseTimer();
    Play(5);
    EXPECT_NEAR(clock.timer()->Percent(), 50, 2);
    clock.ResumeTimer();
    Play(1.1f);
    EXPECT_EQ(ended, "second");
}

TEST_F(LevelObject, ARoleGoesThroughAChainOfAnimationsBackToStanding) {
    GameRole role;
    ASSERT_TRUE(role.CreateSpineAniForRole(1, OnScreen(), true));
    role.PlayMix3RoleAni(RoleAniUnhappy, RoleAniAngry, RoleAniFoodFinish,
                         {.delay_second = 1, .delay_third = 1}, false);
    for (const ERoleAni kind : {RoleAniUnhappy, RoleAniAngry, RoleAniFoodFinish, RoleAniIdle})
        EXPECT_TRUE(Until([&] { return role.IsCurRoleAni(kind); }, 5)) << kind;
    role.RoleOnAngry();
    EXPECT_TRUE(role.CheckRoleAniPriority(RoleAniFoodFinish));
    role.RoleOnTimeout({});
    EXPECT_FALSE(role.CheckRoleAniPriority(RoleAniFoodFinish));
}

TEST_F(LevelObject, ADecorationTicksItsLevelsAndTakesNoTouchesInALevel) {
    constexpr int kLamp = 1;
    SetRows(*StaticDecorateTbl::SharedStaticDecorateTbl(),
            R"([{"ID": 1, "ChapterID": 1, "Index": 0, "GetExp": "{1,1}", "ResIds": "{20005,20006}"}])");
    PlayerLists::GetDecorateList()->Initialize();
    Panel* panel = OnScreen();
    const Ref<ImageView> picture = Make<ImageView>();
    const Ref<Node> marks = Make<Node>();
    const Ref<CheckBox> tick = Make<CheckBox>();
    tick->SetSelected(true);
    marks->AddChild(tick, 0, "CheckBox_level1");
    marks->AddChild(Make<CheckBox>(), 0, "CheckBox_level2");
    picture->AddChild(marks, 0, "Image_level");
    panel->AddChild(picture, 0, "Image_1_1");

    const Ref<GameDecoration> lamp = GameDecoration::Create();
    lamp->InitDecoration(kLamp, panel, true);
    EXPECT_EQ(lamp->GetOneDecorationWidget(), picture.get());
    EXPECT_FALSE(tick->Selected()) << "it isn't built yet";
    EXPECT_FALSE(picture->Enabled() || marks->Visible());
}

}  // namespace
