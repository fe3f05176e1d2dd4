/*
 * Builds node trees from JSON layouts and checks what comes out: parts and styles filled in from a
 * kit, lengths that follow the screen, complaints with their line, and layouts that contain
 * themselves. Most tests put files into a temporary root, build a tree, then look at nodes by name
 * or at the captured log. Parsed layouts and the log sink outlive a tree, so the fixture clears
 * both after each test.
 */
#include "engine/layout/Layout.h"

#include <filesystem>

#include "engine/animation/Armature.h"
#include "engine/base/Log.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "tests/TempRoot.h"

namespace {

// The log sink holds this, so the destructor must replace it before log_ is gone. Dropping the
// layouts keeps a kit parsed in one test from serving the next, which may write another one under
// the same path.
class LayoutTest : public testing::Test {
protected:
    LayoutTest() {
        SetLogSink([this](std::string_view line) { log_ += std::string(line) + '\n'; });
    }
    ~LayoutTest() override {
        SetLogSink({});
        DropLayouts();
    }
    // The root of a layout with these children.
    Ref<Node> Build(const std::string& children) {
        return BuildLayoutFrom("{\"children\": [" + children + "]}", "test");
    }

    TempRoot folder_;
    std::string log_;
};

TEST_F(LayoutTest, PartsOfTheKitFillThemselvesIn) {
    // "wide" is built on "button" and overrides its size and px. What stands under "with" is a
    // parameter with its default: px is 30, or 40 through "wide", and $px carries it into the
    // text, where it beats the 50 of the style.
    folder_.Put("layout/kit.json", R"({
        "styles": {"big": {"px": 50, "color": "#102030"}},
        "parts": {
          "button": {"with": {"text": "", "px": 30, "icon": ""}, "kind": "button", "size": [200, 80], "children": [
            {"if": "$icon", "name": "Image_icon"},
            {"name": "Text_words", "style": "big", "px": "$px", "text": "$text!"}]},
          "wide": {"use": "button", "size": [400, 80], "px": 40},
          "box": {"with": {"children": []}, "kind": "panel", "children": [
            {"name": "Image_box", "children": [{"name": "Image_first"}, "$children"]}]}
        }})");
    const auto root = Build(R"(
        {"use": "wide", "name": "Button_go", "text": "Go", "pos": [10, 20], "children": [{"name": "Image_new"}]},
        {"use": "button", "name": "Image_go", "icon": true},
        {"use": "box", "name": "Panel_box", "children": [{"name": "Image_a"}, {"use": "wide", "name": "Button_b"}]})");

    auto* go = root->ChildAs<Button>("Button_go");
    ASSERT_TRUE(go) << log_;
    EXPECT_EQ(go->Size(), (Vec2{400, 80}));
    EXPECT_EQ(go->Position(), (Vec2{10, 20}));
    // The icon defaults to an empty string, which counts as false for "if", so this child is left
    // out. The child given by the node is still added.
    EXPECT_FALSE(go->Child("Image_icon"));
    EXPECT_TRUE(go->ChildAs<ImageView>("Image_new"));
    auto* words = go->ChildAs<Text>("Text_words");
    ASSERT_TRUE(words);
    EXPECT_EQ(words->String(), "Go!");
    EXPECT_EQ(words->Px(), 40);
    EXPECT_EQ(words->TextColor(), (Color{16, 32, 48, 255}));
    EXPECT_EQ(words->Position(), (Vec2{200, 40})) << "in the middle unless told otherwise";

    const auto* image = root->ChildAs<ImageView>("Image_go");
    ASSERT_TRUE(image) << "the name tells the kind that code expects";
    EXPECT_TRUE(image->Child("Image_icon"));

    const Node* box = root->Child("Panel_box")->Child("Image_box");
    // Image_first stands in the part, and "$children" is replaced by the two given nodes
    // themselves, not by a nested list: 1 + 2 = 3.
    ASSERT_EQ(box->Children().size(), 3u) << "a part can say where the given children go";
    EXPECT_EQ(box->Child("Button_b")->Size(), (Vec2{400, 80}));
}

TEST_F(LayoutTest, FollowsTheWidthOfTheScreen) {
    // Lengths are first worked out for 1580 by 720: "100%-60" gives 1520 and "50%-90" gives 790 -
    // 90 = 700.
    const auto root = Build(R"(
        {"name": "Panel_full"},
        {"name": "Image_left", "pos": [60, 40], "size": [10, 10]},
        {"name": "Image_right", "pos": ["100%-60", "100%-40"], "size": [10, 10]},
        {"name": "Image_middle", "pos": ["50%+100", 0], "size": ["50%-90", 10]},
        {"name": "Node_share", "pos": ["50%", 0]},
        {"name": "Node_wide", "from": 1200},
        {"name": "Image_beside", "pos": ["50%-20", 0], "size": [10, 10], "shift": [1200, 20]})");
    const auto place = [&](const char* name) { return root->Child(name)->Position(); };
    EXPECT_EQ(place("Image_right"), (Vec2{1520, 680}));
    EXPECT_EQ(root->Child("Image_middle")->Size(), (Vec2{700, 10}));
    root->Child("Image_right")->SetY(500);  // as code may do

    FitLayout(root, {960, 720});
    EXPECT_EQ(root->Child("Panel_full")->Size(), (Vec2{960, 720}));
    EXPECT_EQ(place("Panel_full"), (Vec2{480, 360}));
    EXPECT_EQ(place("Image_left"), (Vec2{60, 40}));
    // The x is worked out again, 960 - 60, but the 500 set by code stays while the height is still
    // 720.
    EXPECT_EQ(place("Image_right"), (Vec2{900, 500}));
    EXPECT_EQ(place("Image_middle"), (Vec2{580, 0}));
    EXPECT_EQ(root->Child("Image_middle")->Size(), (Vec2{390, 10}));
    EXPECT_EQ(place("Node_share"), (Vec2{480, 0}));
    EXPECT_FALSE(root->Child("Node_wide")->Visible());
    // Below 1200 only 480 - 20 counts. At 1580 the shift of 20 is added: 790 - 20 + 20 = 790.
    EXPECT_EQ(place("Image_beside"), (Vec2{460, 0}));
    FitLayout(root, {1580, 720});
    EXPECT_EQ(place("Image_middle"), (Vec2{890, 0}));
    EXPECT_TRUE(root->Child("Node_wide")->Visible());
    EXPECT_EQ(place("Image_beside"), (Vec2{790, 0}));
}

// With two widths the layout's width is held between them and the scale makes up the rest: a
// window of 700 gives 1400 at 0.5, one of 3160 gives 1580 at 2. With one width there is only a
// lower end, so 3160 keeps scale 1. The height is divided by the scale, 720 / 0.5 = 1440, and
// "100%" follows it.
TEST_F(LayoutTest, MayKeepItsWidthAndChangeItsScale) {
    folder_.Put("wide.json",
                R"({"widths": [1400, 1580], "children": [{"name": "Image_top", "pos": [10, "100%"]}]})");
    folder_.Put("least.json",
                R"({"widths": [1400], "children": [{"name": "Image_top", "pos": [10, "100%"]}]})");
    const struct {
        const char* file;
        float window, width, scale;
    } cases[] = {{"wide.json", 700, 1400, 0.5f},  {"wide.json", 1500, 1500, 1},
                 {"wide.json", 3160, 1580, 2},    {"wide.json", 1580, 1580, 1},
                 {"least.json", 700, 1400, 0.5f}, {"least.json", 3160, 3160, 1}};
    for (const auto& [file, window, width, scale] : cases) {
        const auto root = BuildLayout(file);
        ASSERT_TRUE(root);
        FitLayout(root, {window, 720});
        EXPECT_EQ(root->Scale(), (Vec2{scale, scale})) << window;
        EXPECT_EQ(root->Size(), (Vec2{width, 720 / scale})) << window;
        EXPECT_EQ(root->Child("Image_top")->Position().y, 720 / scale) << window;
    }
}

TEST_F(LayoutTest, SaysWhatIsWrongAndWhere) {
    folder_.Put("layout/kit.json", R"({"parts": {"loop": {"use": "loop"}}})");
    const std::pair<const char*, const char*> cases[] = {
        {R"({"name": "Text_a", "colour": "#000000"})", "Text_a: a text has no \"colour\""},
        {R"({"kind": "txt"})", "no kind \"txt\""},
        {R"({"use": "bottom"})", "no part \"bottom\" in layout/kit.json"},
        {R"({"use": "loop"})", "\"loop\" uses itself"},
        {R"({"name": "Text_a", "style": "huge"})", "no style \"huge\""},
        {R"({"name": "Text_a", "px": "30"})", "\"px\" is a number"},
        {R"({"name": "Text_a", "color": "red"})", "a colour is"},
        {R"({"name": "Text_a", "align": "middle"})", "\"align\" is one of: left, center, right"},
        {R"({"pos": ["half", 3]})", "\"half\" is no length"},
        {R"({"pos": [3]})", "\"pos\" is [across, up]"},
        {R"({"name": "Node_a", "touch": true})", "only widgets have \"touch\""},
        {R"({"name": "Text_a" "px": 3})", "Missing a comma"},
    };
    int number = 0;
    for (const auto& [child, complaint] : cases) {
        log_.clear();
        const std::string name = "wrong" + std::to_string(++number);  // each text is logged once
        BuildLayoutFrom("{\"children\": [\n" + std::string(child) + "]}", name);
        EXPECT_THAT(log_, testing::HasSubstr(name + ":2: ")) << child;
        EXPECT_THAT(log_, testing::HasSubstr(complaint)) << child;
    }
}

TEST_F(LayoutTest, WhatHoldsItselfComesToAnEnd) {
    // Each level holds two more of itself, so the nodes double: 30 levels would already make over
    // a billion. A cap on the depth alone would hardly bring this to an end.
    folder_.Put("layout/kit.json", R"({"parts": {"box": {"children": [{"use": "box"}, {"use": "box"}]}}})");
    folder_.Put("layout/a.json", R"({"children": [{"kind": "layout", "file": "layout/a.json"},
                                                  {"kind": "layout", "file": "layout/a.json"}]})");
    EXPECT_TRUE(Build(R"({"use": "box"})"));
    EXPECT_THAT(log_, testing::HasSubstr("layout/kit.json:1: a part holds itself"));
    EXPECT_TRUE(BuildLayout("layout/a.json"));
    EXPECT_THAT(log_, testing::HasSubstr("layout/a.json holds itself"));

    folder_.Put("fx/doll.json", R"({"bones": [{"name": "doll"}], "slots": [{"name": "in", "bone": "doll"}],
                                    "skins": {"default": {"in": {"doll": {"armature": "doll"}}}}})");
    ASSERT_TRUE(Armature::Register("fx/doll.json"));
    EXPECT_TRUE(Armature::Create("doll"));
    EXPECT_THAT(log_, testing::HasSubstr("Armature doll holds itself"));
    // The fixture drops only layouts, so the armature has to be taken out by hand.
    Armature::Unregister("fx/doll.json");
}

TEST_F(LayoutTest, StaysParsedUntilItIsDropped) {
    folder_.Put("layout/a.json", R"({"name": "old"})");
    EXPECT_EQ(BuildLayout("layout/a.json")->Name(), "old");
    folder_.Put("layout/a.json", R"({"name": "new"})");
    EXPECT_EQ(BuildLayout("layout/a.json")->Name(), "old");
    DropLayout("layout/a.json");
    EXPECT_EQ(BuildLayout("layout/a.json")->Name(), "new");
    EXPECT_FALSE(BuildLayout("layout/b.json"));
    // A missing layout is null, but its timeline is an object without frames, so Frames() can be
    // asked without a check.
    EXPECT_EQ(BuildTimeline("layout/b.json")->Frames(), 0);
}

// In each layout that ships, all parts, pictures, fonts, animations and names of properties exist.
TEST_F(LayoutTest, AllLayoutsBuildWithoutComplaint) {
    // Relative to the working directory, so the test must start where build/content/ lies. The
    // slash at the end matters: "layout" is appended to it, and its length is cut off each path to
    // leave one like layout/a.json.
    const std::string root = std::filesystem::absolute("build/content/");
    Files::Get().SetRoot(root);
    int built = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(root + "layout")) {
        if (file.path().extension() != ".json" || file.path().string().starts_with(root + "layout/kit"))
            continue;
        log_.clear();
        EXPECT_TRUE(BuildLayout(file.path().string().substr(root.size()))) << file.path();
        EXPECT_EQ(log_, "") << file.path();
        ++built;
    }
    // An empty folder would pass the loop without a single check.
    EXPECT_GT(built, 0);
}

}  // namespace
