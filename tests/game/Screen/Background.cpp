/*
 * Builds a small background layout, hands it to a view and refreshes that view on two screens in
 * turn. The view gets no screen as an argument: the one built last decides whether the picture
 * scrolls or is shrunk and fixed. Surface and layout have to be there before the view is
 * initialized.
 */
#include "Implementary/Screen/BackgroundView.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ScrollView.h"
#include "tests/game/Screen/RunningGame.h"

namespace {

using Background = RunningGame;

TEST_F(Background, StandsStillInALevelAndScrollsWhileThePlayerDecorates) {
    const Ref<Node> root = BuildLayoutFrom(R"({"children": [{"name": "Node_bg", "pos": [30, 0], "children": [
        {"name": "ScrollView_bg", "anchor": [0, 0], "inner": [3160, 720], "children": [
            {"name": "Image_bg", "size": [3160, 720], "anchor": [0, 0], "pos": [0, 0], "children": [
                {"name": "Panel_decorate"}]}]}]}]})",
                                           "background");
    Stage::Get().SetSurface({1280, 720});
    const Ref<BackgroundView> view = Make<BackgroundView>(0);
    view->Initialize();
    view->InitView(root);
    Node* place = root->Child("Node_bg");
    auto* scroll = place->ChildAs<ScrollView>("ScrollView_bg");

    ScreenManager::SharedSceneManager()->Build(EGameScreenID_GameDecorate, {});
    view->RefreshBg(false);
    EXPECT_EQ(scroll->GetDirection(), ScrollView::Direction::Horizontal);
    // The wide picture starts centred: (1280 - 3160) / 2 = -940.
    EXPECT_FLOAT_EQ(scroll->ContainerPosition().x, (1280 - 3160) / 2.f);
    EXPECT_EQ(place->Position().x, 0);

    ScreenManager::SharedSceneManager()->Build(EGameScreenID_GamePlay, {});
    view->RefreshBg(false);
    EXPECT_EQ(scroll->GetDirection(), ScrollView::Direction::None);
    EXPECT_FLOAT_EQ(scroll->ContainerPosition().x, 0);
    EXPECT_FLOAT_EQ(place->Scale().x, 0.5f);
    // At half scale the picture is 1580 wide, so centring it takes (1280 - 1580) / 2 = -150.
    EXPECT_FLOAT_EQ(place->Position().x, -150);
}

}  // namespace
