// Opens every view that the game has. A new one joins by itself.
#include <filesystem>
#include <fstream>
#include <set>

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "engine/layout/Layout.h"
#include "engine/run/ScriptLines.h"
#include "engine/widgets/Panel.h"
#include "host/player/Flaws.h"
#include "host/player/Tour.h"
#include "tests/game/Screen/ContentFixture.h"

namespace {

constexpr EViewId kLastView = 22000;

// Widgets that may lie off the screen: they slide in when their event begins, or are patterns for rows.
const std::set<std::string> kWaitOutside{"Node_long_collect_activity", "Node_activity_energy",
                                         "Layout_chat_template",       "Layout_my_team_template",
                                         "Layout_join_team_template",  "Layout_invite_user_template"};

bool IsBuilt(EViewId id) {
    const ViewClass* view = FindView(SceneBuilder::ViewName(id).c_str());
    return view && view->make;
}

class EveryView : public ContentFixture, public testing::WithParamInterface<int> {};

TEST_P(EveryView, OpensWholeAndOnTheScreenAndCloses) {
    Stage::Get().SetSurface({static_cast<float>(GetParam()), 720});
    ShowEmptyScreen();
    std::set<std::string> opened;
    for (const EViewId id : Tour::Views()) {
        if (!IsBuilt(id)) continue;
        const std::string name = Tour::LayoutOf(id);
        log.clear();
        Screen()->AddDynamicLayer(id);
        View* view = ViewManager::SharedViewManager()->GetLayout(id, true);
        ASSERT_TRUE(view) << name << ": " << log;
        opened.insert(SceneBuilder::ViewName(id));
        Secs(0.5f);
        if (auto* hud = dynamic_cast<FrameMenuView*>(view->logic()))  // the HUD waits beyond the edges
            hud->MenuUIShowAction(HudBlock::kAll, HudLayer::kUsual, true, true);
        EXPECT_EQ(Flaws::OffScreen(view->ui(), Flaws::kHiddenToo, kWaitOutside), "") << name;
        EXPECT_EQ(Flaws::ShortScenes(view->ui(), Flaws::kHiddenToo), "") << name;
        Screen()->RemoveDynamicLayer(id, true);
        Secs(1);
        EXPECT_FALSE(ViewManager::SharedViewManager()->GetLayout(id, true)) << name << " stays";
        EXPECT_EQ(Flaws::Missing(log), "") << name;
    }
    for (EViewId id = 1; id <= kLastView; ++id)
        EXPECT_TRUE(!IsBuilt(id) || opened.contains(SceneBuilder::ViewName(id)))
            << SceneBuilder::ViewName(id) << " has no layout";
}

INSTANTIATE_TEST_SUITE_P(AtWidth, EveryView, testing::Values(960, 1440, 1580, 1760),
                         testing::PrintToStringParamName());

// The second word of each line in `file` that begins with one of `first_words`.
std::set<std::string> Listed(const std::filesystem::path& file, const std::set<std::string>& first_words) {
    std::set<std::string> found;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);)
        if (const auto words = ScriptLine::Split(line); words.size() > 1 && first_words.contains(words[0]))
            found.insert(words[1]);
    return found;
}

// Each pop-up of a layout that has several, or else the layout as a whole. A pop-up lies on a panel as large
// as the screen, which keeps touches from what is below: a dark mask, or a scene of its own.
std::vector<std::string> SightsOf(const std::string& layout) {
    std::vector<std::string> sights;
    for (const Ref<Node> root = BuildLayout("layout/" + layout + ".json");
         const Ref<Node>& child : root->Children())
        if (auto* mask = dynamic_cast<Panel*>(child.get());
            mask && mask->TouchOn() && mask->Size() == root->Size() && !mask->Children().empty())
            sights.push_back(layout + ":" + mask->Name());
    return sights.size() > 1 ? sights : std::vector{layout};
}

using TheTour = ContentFixture;

TEST_F(TheTour, LeavesOutNoViewWithoutAReason) {
    std::set<std::string> pictured;
    for (const auto& file : std::filesystem::directory_iterator("tests/session"))
        if (file.path().extension() == ".txt")
            for (const std::string& sight : Listed(file, {"picture", "meet"}))
                pictured.insert({sight, sight.substr(0, sight.find(':'))});
    const std::set<std::string> excused = Listed("tests/session/tour.omits", {"omit"});
    std::set<std::string> unknown = excused;
    for (const EViewId id : Tour::Views()) {
        const std::string layout = Tour::LayoutOf(id);
        for (const std::string& sight : SightsOf(layout)) {
            const bool is_excused = excused.contains(sight) || excused.contains(layout);
            EXPECT_NE(pictured.contains(sight), is_excused)
                << sight << " belongs either in the tour or in tests/session/tour.omits";
            unknown.erase(sight), unknown.erase(layout);
        }
    }
    EXPECT_THAT(unknown, testing::IsEmpty());
}

}  // namespace
