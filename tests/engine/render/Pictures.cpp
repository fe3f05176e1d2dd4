/*
 * Puts picture files into a temporary folder, loads them through the shared Pictures and checks
 * sizes, log lines and, where a test makes a Screen, the pixels drawn. Without a Screen there is
 * no drawing context, and pictures must still load and know their sizes. The fixture gathers log
 * lines in `log_`. Names like "a.png" recur with other contents, so the store is emptied after
 * each test.
 */
#include "engine/render/Picture.h"

#include "engine/base/Log.h"
#include "engine/render/Program.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/widgets/Text.h"
#include "tests/TempRoot.h"
#include "tests/engine/render/Jpeg.h"
#include "tests/engine/render/Screen.h"

namespace {

class PictureFiles : public testing::Test {
protected:
    PictureFiles() {
        SetLogSink([this](std::string_view line) { log_.emplace_back(line); });
    }
    ~PictureFiles() override {
        // Developer mode, the sink and the loaded pictures are global. The sink also refers to
        // `log_`, so it has to go before the members do.
        SetDeveloperMode(false);
        SetLogSink({});
        Pictures::Get().DropAll();
    }

    TempRoot folder_;
    std::vector<std::string> log_;
    Pictures& pictures_ = Pictures::Get();
};

}  // namespace

TEST_F(PictureFiles, WithoutADrawingContextHaveTheirSizes) {
    folder_.Put("a.png", EncodePng(Filled(30, 20, kRed)));
    const auto picture = pictures_.Load("a.png");
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Size(), (Vec2{30, 20}));
    // The same object, not a second copy of the picture.
    EXPECT_EQ(pictures_.Load("a.png"), picture);
    // No Screen was made, so there is nothing to hold a texture yet.
    EXPECT_FALSE(picture->GetTexture());
}

TEST_F(PictureFiles, AreReadByContentNotByName) {
    const std::string jpeg = EncodeJpeg(200, 100, 90);
    const Pixels pixels = DecodePicture(jpeg);
    EXPECT_EQ(pixels.width, 200);
    // The last pixel of the last row, so the whole picture was decoded; an even grey comes through
    // the compression unchanged.
    EXPECT_EQ(pixels.At(199, 99), (Color{90, 90, 90}));
    EXPECT_TRUE(DecodePicture(jpeg.substr(0, jpeg.size() / 2)).Empty()) << "cut off";
    // Only 5000 pixels in all, so it is the length of a side that is refused, whatever the format.
    for (const std::string& huge : {EncodeJpeg(5000, 1, 90), EncodePng(Filled(5000, 1, kRed))})
        EXPECT_TRUE(DecodePicture(huge).Empty()) << "of more than any of ours";
    folder_.Put("photo.png", jpeg);
    ASSERT_TRUE(pictures_.Load("photo.png"));
}

TEST_F(PictureFiles, MissingAndBrokenOnesAreNamedOnce) {
    const std::string whole = EncodePng(Quarters(64));
    folder_.Put("cut.png", whole.substr(0, whole.size() / 2));
    folder_.Put("text.png", "not a picture");
    // Each name is tried twice, but the log below must hold one line for each, in the order of the
    // first round: a failure is remembered.
    for (int i = 0; i < 2; i++)
        for (const char* name : {"cut.png", "text.png", "missing.png"})
            EXPECT_FALSE(pictures_.Load(name)) << name;
    EXPECT_THAT(log_, testing::ElementsAre(testing::HasSubstr("cut.png"), testing::HasSubstr("text.png"),
                                           testing::HasSubstr("missing.png")));
    SetDeveloperMode(true);
    const auto placeholder = pictures_.Load("cut.png");
    ASSERT_TRUE(placeholder);
    EXPECT_GT(placeholder->Size().x, 0);
}

TEST_F(PictureFiles, ChangeWithTheSearchPaths) {
    folder_.Put("a.png", EncodePng(Filled(10, 10, kRed)));
    folder_.Put("cn/a.png", EncodePng(Filled(20, 20, kRed)));
    EXPECT_EQ(pictures_.Load("a.png")->Size().x, 10);
    // The same name now means the file in "cn", so the picture loaded before must not be handed
    // out again. Taking the search path away has to bring back the first one in the same way.
    Files::Get().AddSearchPath("cn");
    EXPECT_EQ(pictures_.Load("a.png")->Size().x, 20);
    Files::Get().SetSearchPaths({});
    EXPECT_EQ(pictures_.Load("a.png")->Size().x, 10);
}

TEST_F(PictureFiles, OfSheetsAreFoundByNameUntilTheSheetGoes) {
    Screen screen;
    folder_.Put("sheet.png", EncodePng(Quarters(20)));
    // Green is the upper right quarter of the sheet. The second region would end at 15 + 10 = 25
    // in a sheet 20 wide, and the 3 is no region at all; both are skipped, and the sheet still
    // counts as loaded.
    folder_.Put("sheet.json", R"([{"name": "green", "x": 10, "y": 0, "w": 10, "h": 10},
                                  {"name": "outside", "x": 15, "y": 0, "w": 10, "h": 10}, 3])");
    EXPECT_FALSE(pictures_.Find("green"));
    EXPECT_TRUE(pictures_.LoadSheet("sheet.json"));
    EXPECT_EQ(log_.size(), 2u) << "for the region outside and the one that is none";
    // Nothing but the sheet refers to "green" yet, and it must survive this.
    pictures_.DropUnused();

    auto sprite = Make<Sprite>("green");
    EXPECT_EQ(sprite->Size(), (Vec2{10, 10}));
    sprite->SetPosition(50, 50);
    sprite->SetScale(9);
    const Pixels shown = screen.Show(sprite.get());
    EXPECT_EQ(shown.At(50, 50), kGreen);
    // The sprite is 90 wide around the centre, so it starts at 5. This point lies in the outermost
    // pixel of the region at its lower left corner, where red, blue and white meet it in the
    // sheet.
    EXPECT_EQ(shown.At(10, 90), kGreen);

    pictures_.DropSheet("sheet.json");
    // The sprite still holds the picture, but its name is no longer known.
    EXPECT_FALSE(pictures_.Find("green"));
    EXPECT_FALSE(pictures_.LoadSheet("missing.json"));
}

// The nodes are made before there is a drawing context and outlive three of them. Each round ends
// with its Screen destroyed, so textures, the text's glyphs and programs must all be made anew in
// the next.
TEST_F(PictureFiles, AndTextsAreMadeAgainForAnotherDrawingContext) {
    folder_.Put("sheet.png", EncodePng(Quarters(20)));
    folder_.Put("sheet.json", R"([{"name": "green", "x": 10, "y": 0, "w": 10, "h": 10}])");
    pictures_.LoadSheet("sheet.json");
    auto root = Make<Node>();
    auto whole = Make<Sprite>("sheet.png"), part = Make<Sprite>("green");
    auto text = Make<Text>("I", "fonts/font_ui.ttf", 60);
    text->SetTextColor(kWhite);
    whole->SetPosition(20, 20), part->SetPosition(80, 20), text->SetPosition(50, 70);
    for (Node* node : {static_cast<Node*>(whole), static_cast<Node*>(part), static_cast<Node*>(text)})
        root->AddChild(Ref<Node>(node));
    for (int i = 0; i < 3; i++) {
        Screen screen;
        PurgePrograms();
        const Pixels shown = screen.Show(root.get());
        // The whole sheet covers 10 to 30 on both axes, so this point is in its lower left
        // quarter.
        EXPECT_EQ(shown.At(15, 99 - 15), kBlue);
        EXPECT_EQ(shown.At(80, 99 - 20), kGreen);
        // The middle of the text, where the upright stroke of the "I" runs.
        EXPECT_EQ(shown.At(50, 99 - 70), kWhite);
    }
}

TEST_F(PictureFiles, OnALargeSurfaceComeFromLargerDrawings) {
    Screen screen;
    folder_.Put("a.png", EncodePng(Filled(20, 10, kRed)));
    folder_.Put("a@2x.png", EncodePng(Filled(40, 20, kGreen)));
    folder_.Put("plain.png", EncodePng(Filled(20, 10, kRed)));
    const auto a = pictures_.Load("a.png"), plain = pictures_.Load("plain.png");
    const auto color = [&](const Ref<Picture>& picture) {
        EXPECT_EQ(picture->Size(), (Vec2{20, 10}));
        return screen.Show([&](Painter& painter) {
                         painter.Quad(picture, {0, 0, 100, 100}, {}, kWhite, 1);
                     })
            .At(50, 50);
    };
    EXPECT_EQ(color(a), kRed);
    // Pictures already loaded must follow the new density. "a.png" then comes from its drawing of
    // twice the size yet keeps its size of 20 by 10, which `color` checks each time, while
    // "plain.png" has no such drawing and stays as it was.
    pictures_.SetDensity(2);
    EXPECT_EQ(color(a), kGreen);
    EXPECT_EQ(color(plain), kRed);
    pictures_.SetDensity(1);
    EXPECT_EQ(color(a), kRed);
}

TEST_F(PictureFiles, UnusedOnesGoWithTheirTextures) {
    Screen screen(10, 10);
    // At this width each of the two takes a texture of its own, as the counts below show.
    for (const char* name : {"a.png", "b.png"}) folder_.Put(name, EncodePng(Filled(600, 10, kRed)));
    const auto kept = pictures_.Load("a.png");
    // The result is not kept, so only the store still refers to this picture.
    pictures_.Load("b.png");
    EXPECT_THAT(pictures_.Summary(), testing::HasSubstr("2 textures"));
    pictures_.DropUnused();
    EXPECT_THAT(pictures_.Summary(), testing::HasSubstr("1 textures"));
    EXPECT_EQ(pictures_.Find("a.png"), kept);
    EXPECT_FALSE(pictures_.Find("b.png"));
}

// Loading gives the size at once, while the pixels may still be on their way. The first frame that
// draws the picture must nonetheless show it.
TEST_F(PictureFiles, LargeOnesAreDecodedAsideAndShowInTheirFirstFrame) {
    Screen screen;
    const std::string whole = EncodePng(Filled(200, 100, kRed));
    for (const char* name : {"a.png", "b.png"}) folder_.Put(name, whole);
    folder_.Put("b@2x.png", EncodePng(Filled(400, 200, kGreen)));
    folder_.Put("cut.png", whole.substr(0, whole.size() / 2));
    const auto color = [&](const Ref<Picture>& picture) {
        EXPECT_EQ(picture->Size(), (Vec2{200, 100}));
        return screen.Show([&](Painter& painter) {
                         painter.Quad(picture, {0, 0, 100, 100}, {}, kWhite, 1);
                     })
            .At(50, 50);
    };
    EXPECT_EQ(color(pictures_.Load("a.png")), kRed);

    // Its start is whole, so it loads with a size of 200 by 100, and the fault only comes out when
    // the pixels are decoded. It then draws nothing, and two frames log it just once.
    const auto cut = pictures_.Load("cut.png");
    for (int frame = 0; frame < 2; ++frame) EXPECT_EQ(color(cut), kBlack);
    EXPECT_THAT(log_, testing::ElementsAre(testing::HasSubstr("cut.png")));

    const auto b = pictures_.Load("b.png");
    pictures_.SetDensity(2);
    EXPECT_EQ(color(b), kGreen) << "what was begun for another density is of no use";
    pictures_.SetDensity(1);
}
