// Walks all views that are built. A new one joins by itself.
#include <map>
#include <sstream>

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "tests/game/Screen/ContentFixture.h"

namespace {

constexpr EViewId kLastView = 2000;

bool IsBuilt(EViewId id) {
    const ViewClass* view = FindView(SceneBuilder::ViewName(id).c_str());
    return view && view->make;
}

// Buttons and texts below the node that reach beyond the screen. What lies in a view that scrolls may.
void FindCut(const Node* node, std::string& found) {
    if (!node->Visible() || dynamic_cast<const ScrollView*>(node)) return;
    const Rect box = node->ToWorld().Bounds({0, 0, node->Size().x, node->Size().y});
    const Vec2 screen = Stage::Get().DesignSize();
    const bool matters = dynamic_cast<const Button*>(node) || dynamic_cast<const Text*>(node);
    if (matters && (box.x < 0 || box.y < 0 || box.Right() > screen.x || box.Top() > screen.y))
        found += " " + node->Name();
    for (const Ref<Node>& child : node->Children()) FindCut(child, found);
}

// The lines of a log that tell of a missing widget, picture or animation.
std::string Missing(const std::string& log) {
    std::string found;
    std::istringstream lines(log);
    for (std::string line; std::getline(lines, line);)
        for (const char* sign : {"no widget", "no picture", "no such", "no armature", "lacks the bone"})
            if (line.find(sign) != line.npos) found += line + "\n";
    return found;
}

class EveryView : public ContentFixture, public testing::WithParamInterface<int> {};

TEST_P(EveryView, OpensWithAllItsWidgetsAndCloses) {
    Stage::Get().SetSurface({static_cast<float>(GetParam()), 720});
    ShowEmptyScreen();
    std::map<std::string, int> opened;
    for (EViewId id = 1; id <= kLastView; ++id) {
        if (!IsBuilt(id)) continue;
        int& times = opened[SceneBuilder::ViewName(id)];
        if (!StaticViewTbl::SharedStaticViewTbl()->static_view(id)) continue;
        const std::string name = SceneBuilder::ViewName(id) + " " + std::to_string(id);
        log.clear();
        Screen()->AddDynamicLayer(id);
        View* view = ViewManager::SharedViewManager()->GetLayout(id, true);
        ASSERT_TRUE(view) << name << ": " << log;
        ++times;
        Secs(0.5f);
        for (const Ref<Node>& child : view->ui()->Children()) {
            auto* popup = dynamic_cast<Panel*>(child.get());
            if (!popup || popup->BackOpacity() == 0) continue;
            const bool was_visible = popup->Visible();
            popup->Show();
            std::string cut;
            FindCut(popup, cut);
            EXPECT_EQ(cut, "") << name << ", " << popup->Name() << " is too large for the screen";
            popup->SetVisible(was_visible);
        }
        Screen()->RemoveDynamicLayer(id, true);
        Secs(1);
        EXPECT_FALSE(ViewManager::SharedViewManager()->GetLayout(id, true)) << name << " stays";
        EXPECT_EQ(Missing(log), "") << name;
    }
    for (const auto& [name, times] : opened) EXPECT_GT(times, 0) << name << " has no layout";
}

INSTANTIATE_TEST_SUITE_P(AtWidth, EveryView, testing::Values(960, 1440, 1580));

}  // namespace
