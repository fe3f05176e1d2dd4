// Widgets show pictures by their id in the resource table.
#include <rapidjson/document.h>

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/render/Picture.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Values.h"

namespace {

// These ids match the rows that the fixture loads: 1 is a picture of 60 by 40, 2 one of 20 by 10.
constexpr int kCup = 1, kInSheet = 2;

class ViewImagesTest : public testing::Test {
protected:
    ViewImagesTest() {
        // Blank pixels of four bytes each are enough, since the tests compare sizes and never
        // colours.
        const auto picture = [](int width, int height) {
            return Picture::FromPixels(
                {width, height, std::vector<uint8_t>(size_t(width * height * 4)), false});
        };
        Pictures::Get().Add("cup.png", picture(60, 40));
        Pictures::Get().Add("sheet/plate", picture(20, 10));
        rapidjson::Document rows;
        rows.Parse(R"([{"ID": 1, "File": "cup.png"}, {"ID": 2, "File": "sheet/plate", "Type": 1}])");
        StaticResTbl::SharedStaticResTbl()->LoadTblFunc(rows, false);
    }
    // The table and the pictures are shared by the whole process, so both are emptied for the
    // tests that follow.
    ~ViewImagesTest() override {
        StaticResTbl::SharedStaticResTbl()->Clear();
        Pictures::Get().DropAll();
    }
};

TEST_F(ViewImagesTest, ImagesKeepTheirBordersAndTheirSizeUnlessTheyAdapt) {
    auto image = Make<ImageView>();
    image->SetAdapts(false);
    image->SetSize({300, 200});
    image->SetSlice({5, 6, 7, 8});
    ViewLogic::RefreshImageResId(image, kCup);
    EXPECT_EQ(image->Size(), (Vec2{300, 200}));
    EXPECT_EQ(image->GetSlice(), (Slice{5, 6, 7, 8}));
    // Neither 0 nor 77 has a row. Such an id leaves the size alone, even though the last argument
    // asks the image to adapt.
    for (const int unknown : {0, 77}) ViewLogic::RefreshImageResId(image, unknown, true);
    EXPECT_EQ(image->Size(), (Vec2{300, 200}));
    // With a known id the same argument replaces 300 by 200 with the picture's own 60 by 40.
    ViewLogic::RefreshImageResId(image, kCup, true);
    EXPECT_EQ(image->Size(), (Vec2{60, 40}));
}

TEST_F(ViewImagesTest, EveryKindOfWidgetShowsPicturesOfSheets) {
    auto image = Make<ImageView>();
    auto sprite = Make<Sprite>();
    auto bar = Make<LoadingBar>();
    auto button = Make<Button>();
    ViewLogic::RefreshImageResId(image, kInSheet, true);
    ViewLogic::RefreshSpriteResId(sprite, kInSheet);
    ViewLogic::RefreshBarResId(bar, kInSheet, true);
    ViewLogic::RefreshBtnAllSkins(button, kInSheet);
    // This call adds a child to the image instead of changing it. The loop below finds that child
    // by its fixed name.
    ViewLogic::AddSpriteForResId(image, kInSheet, {});
    // The casts give the list one element type, as the widgets are held by references of different
    // types.
    for (Node* node : {static_cast<Node*>(image), static_cast<Node*>(sprite), static_cast<Node*>(bar),
                       static_cast<Node*>(button), image->Child("ACTIVITY_SPRITE_RES")})
        EXPECT_EQ(node->Size(), (Vec2{20, 10}));
}

}  // namespace
