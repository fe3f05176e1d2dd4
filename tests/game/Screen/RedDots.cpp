/*
 * Tests the counts behind the red dots and the widgets that show them. Counts are set on leaf keys
 * and added up in the keys above, and a widget shows its dot while its key's count isn't zero. The
 * manager is shared by all tests, so each one sets its leaves back to 0.
 */
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Widget.h"

namespace {

TEST(RedDots, AParentCountsWhatWaitsBelowIt) {
    RedDotConstructor::GetInstance()->Initialize();
    RedDotMgr& dots = *RedDotMgr::GetInstance();
    dots.ResetRedDotState(red_dot::kNewEmail, 1);
    dots.ResetRedDotState(red_dot::kNewVersion, 1);
    EXPECT_EQ(dots.CountOf(red_dot::kMenu), 2);
    dots.ResetRedDotState(red_dot::kNewEmail, 0);
    EXPECT_EQ(dots.CountOf(red_dot::kMenu), 1);
    // Setting a parent is ignored: its count stays the sum of its leaves, here the one of
    // kNewVersion.
    dots.ResetRedDotState(red_dot::kMenu, 5);
    EXPECT_EQ(dots.CountOf(red_dot::kMenu), 1) << "only leaves can be set";
    dots.ResetRedDotState(red_dot::kNewVersion, 0);
}

TEST(RedDots, TwoWidgetsShowOneKeyAlsoAfterTheyLeftTheSceneAndCameBack) {
    RedDotConstructor::GetInstance()->Initialize();
    Stage::Get().Reset();
    Ref<Scene> scene = Make<Scene>();
    Stage::Get().Show(scene);
    Stage::Get().Frame(0);
    Ref<Widget> first = Make<Widget>(), second = Make<Widget>();
    for (const Ref<Widget>& widget : {first, second}) {
        RedDotComponent::AddTo(widget, red_dot::kEmail);
        scene->AddChild(widget);
    }
    const auto shown = [](const Ref<Widget>& widget) { return widget->Child("redDot")->Visible(); };
    EXPECT_FALSE(shown(first) || shown(second));

    // Leaving the scene and coming back must not cost the widget its link to the key. The second
    // widget never left, and both must show the dot.
    first->Remove();
    scene->AddChild(first);
    RedDotMgr::GetInstance()->ResetRedDotState(red_dot::kNewEmail, 1);
    EXPECT_TRUE(shown(first) && shown(second));
    // The count drops while one widget is out of the scene; the one that stayed must still follow
    // it.
    second->Remove();
    RedDotMgr::GetInstance()->ResetRedDotState(red_dot::kNewEmail, 0);
    EXPECT_FALSE(shown(first));
    Stage::Get().Reset();
}

}  // namespace
