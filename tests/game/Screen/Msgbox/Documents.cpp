/*
 * Opens text documents in the shared web box and checks how their blocks are stacked, where
 * scrolling starts and which touches or keys may close the box. Each test goes through Open, which
 * waits a second before anything is looked up, and then finds the visible node named WebView.
 * Tests open a second document over the first, so they also show that the box takes on the new
 * content and the new closing rules.
 */
#include "Implementary/Screen/Msgbox/WebBoxView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "tests/game/Screen/Msgbox/BoxFixture.h"

namespace {

class Documents : public BoxFixture {
protected:
    static WebBoxView* Open(const std::string& path, bool can_close = true, bool mask_closes = true) {
        WebBoxView* view = ViewManager::SharedSceneBuilder()->GetWebBoxView();
        view->EnterWebViewWithUrl(path, can_close, mask_closes);
        Secs(1);
        return view;
    }
    static ScrollView* Pages() { return Find<ScrollView>("WebView"); }
    static std::string FirstLine(const Node* block) {
        const std::string& text = dynamic_cast<const Text*>(block)->String();
        return text.substr(0, text.find('\n'));
    }
};

TEST_F(Documents, AllPartsCanBeReachedInTheirOrder) {
    Open("html/tollbarrowtermsofuse.txt");
    ASSERT_TRUE(Pages());
    const auto& blocks = Pages()->Children();
    ASSERT_EQ(blocks.size(), 5u);
    EXPECT_EQ(FirstLine(blocks[0]), "Terms of use");
    float height = 0, top = Pages()->ContainerSize().y;
    for (const Ref<Node>& block : blocks) {
        // Positions are top edges with y pointing upwards: in a container 150 high, blocks of 100
        // and 50 sit at 150 and 50.
        EXPECT_FLOAT_EQ(block->Position().y, top);
        top -= block->Size().y;
        height += block->Size().y;
    }
    EXPECT_FLOAT_EQ(Pages()->ContainerSize().y, std::max(height, Pages()->Size().y));
    // A container of 900 in a view of 600 has to sit at -300 to show its top.
    EXPECT_FLOAT_EQ(Pages()->ContainerPosition().y, Pages()->Size().y - Pages()->ContainerSize().y)
        << "at its top";

    Open("html/subscription.txt");
    ASSERT_EQ(Pages()->Children().size(), 1u) << "the next one starts empty";
}

TEST_F(Documents, ClosesOnlyWhereItMay) {
    Open("html/subscription.txt", false);
    TapBesideTheBox();
    Press("Image_close");
    EXPECT_TRUE(Screen()->OnBackKeyPressed());
    Secs(1);
    EXPECT_TRUE(IsShown("WebView"));
    Open("html/subscription.txt", true, false);
    TapBesideTheBox();
    EXPECT_TRUE(IsShown("WebView"));
    Press("Image_close");
    EXPECT_FALSE(IsShown("WebView"));
}

}  // namespace
