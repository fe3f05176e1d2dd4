#include "engine/render/Picture.h"

#include <stdio.h>
// Relies on stdio.
#include <jpeglib.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "tests/TempFolder.h"
#include "tests/engine/render/Screen.h"

namespace {

class PictureFiles : public testing::Test {
protected:
    PictureFiles() {
        Files::Get().SetRoot(folder_.Path());
        SetLogSink([this](std::string_view line) { log_.emplace_back(line); });
    }
    ~PictureFiles() override {
        SetDeveloperMode(false);
        SetLogSink({});
        Pictures::Get().DropAll();
    }

    TempFolder folder_;
    std::vector<std::string> log_;
    Pictures& pictures_ = Pictures::Get();
};

std::string EncodeJpeg(int width, int height, uint8_t grey) {
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors{};
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = width, jpeg.image_height = height;
    jpeg.input_components = 1, jpeg.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<uint8_t> row(width, grey);
    JSAMPROW line = row.data();
    for (int y = 0; y < height; y++) jpeg_write_scanlines(&jpeg, &line, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    std::string result(reinterpret_cast<char*>(bytes), size);
    free(bytes);
    return result;
}

}  // namespace

TEST_F(PictureFiles, WithoutADrawingContextHaveTheirSizes) {
    folder_.Put("a.png", EncodePng(Filled(30, 20, kRed)));
    const auto picture = pictures_.Load("a.png");
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Size(), (Vec2{30, 20}));
    EXPECT_EQ(pictures_.Load("a.png"), picture);
    EXPECT_FALSE(picture->GetTexture());
}

TEST_F(PictureFiles, AreReadByContentNotByName) {
    const std::string jpeg = EncodeJpeg(200, 100, 90);
    const Pixels pixels = DecodePicture(jpeg);
    EXPECT_EQ(pixels.width, 200);
    EXPECT_EQ(pixels.At(199, 99), (Color{90, 90, 90}));
    EXPECT_TRUE(DecodePicture(jpeg.substr(0, jpeg.size() / 2)).Empty()) << "cut off";
    folder_.Put("photo.png", jpeg);
    ASSERT_TRUE(pictures_.Load("photo.png"));
}

TEST_F(PictureFiles, MissingAndBrokenOnesAreNamedOnce) {
    const std::string whole = EncodePng(Quarters(64));
    folder_.Put("cut.png", whole.substr(0, whole.size() / 2));
    folder_.Put("text.png", "not a picture");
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
    Files::Get().AddSearchPath("cn");
    EXPECT_EQ(pictures_.Load("a.png")->Size().x, 20);
    Files::Get().SetSearchPaths({});
    EXPECT_EQ(pictures_.Load("a.png")->Size().x, 10);
}

TEST_F(PictureFiles, OfSheetsAreFoundByNameUntilTheSheetGoes) {
    Screen screen;
    folder_.Put("sheet.png", EncodePng(Quarters(20)));
    folder_.Put("sheet.json", R"([{"name": "green", "x": 10, "y": 0, "w": 10, "h": 10},
                                  {"name": "outside", "x": 15, "y": 0, "w": 10, "h": 10}, 3])");
    EXPECT_FALSE(pictures_.Find("green"));
    EXPECT_TRUE(pictures_.LoadSheet("sheet.json"));
    EXPECT_EQ(log_.size(), 2u) << "for the region outside and the one that is none";
    pictures_.DropUnused();

    auto sprite = Make<Sprite>("green");
    EXPECT_EQ(sprite->Size(), (Vec2{10, 10}));
    sprite->SetPosition(50, 50);
    sprite->SetScale(9);
    const Pixels shown = screen.Show(sprite.get());
    EXPECT_EQ(shown.At(50, 50), kGreen);
    EXPECT_EQ(shown.At(10, 90), kGreen);

    pictures_.DropSheet("sheet.json");
    EXPECT_FALSE(pictures_.Find("green"));
    EXPECT_FALSE(pictures_.LoadSheet("missing.json"));
}

TEST_F(PictureFiles, UnusedOnesGoWithTheirTextures) {
    Screen screen(10, 10);
    for (const char* name : {"a.png", "b.png"}) folder_.Put(name, EncodePng(Filled(600, 10, kRed)));
    const auto kept = pictures_.Load("a.png");
    pictures_.Load("b.png");
    EXPECT_THAT(pictures_.Summary(), testing::HasSubstr("2 textures"));
    pictures_.DropUnused();
    EXPECT_THAT(pictures_.Summary(), testing::HasSubstr("1 textures"));
    EXPECT_EQ(pictures_.Find("a.png"), kept);
    EXPECT_FALSE(pictures_.Find("b.png"));
}
