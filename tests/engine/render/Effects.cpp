/*
 * Draws sprites, shapes, masks and render targets, then compares pixels read back from the screen,
 * from the target or from a saved picture. A Screen has to live while something is really drawn;
 * the saving test also runs without one.
 */
#include "engine/render/Effects.h"

#include "engine/base/Files.h"
#include "engine/scene/Scheduler.h"
#include "tests/TempFolder.h"
#include "tests/engine/render/Screen.h"

namespace {

Ref<Sprite> QuartersSprite(int side) {
    auto sprite = Make<Sprite>(Picture::FromPixels(Quarters(side)));
    sprite->SetPosition(50, 50);
    return sprite;
}

}  // namespace

TEST(Effects, ClonesLookTheSame) {
    Screen screen;
    auto sliced = QuartersSprite(20);
    sliced->SetSlice({5, 5, 5, 5});
    sliced->SetFlip(true, false);
    sliced->SetSize({90, 50});
    auto clock = Make<Progress>(QuartersSprite(80));
    clock->SetPosition(50, 50);
    clock->SetPercent(40);
    auto shapes = Make<Shapes>();
    shapes->Polygon({{10, 10}, {90, 10}, {90, 90}, {50, 30}, {10, 90}}, kGreen);
    shapes->Dot({50, 70}, 10, kRed);
    // The mask is a clone, as shapes is also shown by itself in the loop below.
    auto clip = Make<ClipNode>(shapes->Clone());
    clip->SetInverted(true);
    clip->AddChild(QuartersSprite(100));
    auto target = Make<RenderTarget>(Vec2{60, 60});
    target->SetPosition(50, 50);
    // Drawn only once, so the clone has to take over the target's content and not just its size.
    target->Draw(clip.get());

    for (const auto& [name, node] : std::map<std::string, Ref<Node>>{
             {"sprite", sliced}, {"clock", clock}, {"shapes", shapes}, {"clip", clip}, {"target", target}}) {
        const Pixels shown = screen.Show(node.get());
        int colored = 0;
        for (int i = 0; i < 100 * 100; i++) colored += shown.At(i % 100, i / 100) != kBlack;
        // Out of 10,000 pixels. An empty or a full screen could match its clone without showing
        // that anything was copied.
        EXPECT_GT(colored, 1000) << name;
        EXPECT_LT(colored, 9000) << name;
        const auto clone = node->Clone();
        EXPECT_EQ(screen.Show(clone.get()).rgba, shown.rgba) << name;
    }
}

// Draws through a mask too: the target has a stencil buffer of its own.
TEST(Effects, TargetsHoldWhatWasDrawnInEitherDepth) {
    Screen screen;
    for (const bool fine : {true, false}) {
        auto target = Make<RenderTarget>(Vec2{100, 100}, fine);
        auto half = Make<Shapes>();
        half->Polygon({{0, 0}, {50, 0}, {50, 100}, {0, 100}}, kWhite);
        // The mask lets through the left half. (80, 20) lies inside the sprite, which spans 10 to
        // 90, so it stays empty only because of the mask.
        auto clip = Make<ClipNode>(half);
        clip->AddChild(QuartersSprite(80));
        target->Draw(clip.get());
        const Pixels read = target->Read();
        EXPECT_EQ(read.At(20, 20), kRed) << fine;
        EXPECT_EQ(read.At(20, 80), kBlue) << fine;
        EXPECT_EQ(read.At(80, 20), kNothing) << fine;
    }
}

TEST(Effects, SavedTargetsAreAnnouncedLaterEvenWithoutADrawingContext) {
    TempFolder folder;
    Files::Get().SetWritablePath(folder.Path());
    std::string saved;
    for (const bool drawing : {false, true}) {
        const auto screen = drawing ? std::make_unique<Screen>() : nullptr;
        auto target = Make<RenderTarget>(Vec2{40, 30});
        target->Clear({255, 0, 0, 128});
        saved.clear();
        target->Save("photo.png", [&](bool ok, const std::string& path) { saved = ok ? path : "failed"; });
        // The result comes through the main thread's queue and not inside Save, even if nothing
        // could be drawn.
        EXPECT_EQ(saved, "");
        RunMainThreadQueue();
        EXPECT_EQ(saved, folder / "photo.png");
        const Pixels pixels = DecodePicture(folder.Get("photo.png"));
        EXPECT_EQ(pixels.height, 30);
        // Without a context the picture still has its size but is empty. With one, red stays 255
        // beside an alpha of 128, so the file holds colours that aren't multiplied by their alpha.
        EXPECT_EQ(pixels.At(5, 5), drawing ? (Color{255, 0, 0, 128}) : kNothing);

        // A path out of the writable folder fails, and this too is told only through the queue.
        target->Save("../photo.png", [&](bool ok, const std::string& path) { saved = ok ? path : "failed"; });
        RunMainThreadQueue();
        EXPECT_EQ(saved, "failed");
    }
}
