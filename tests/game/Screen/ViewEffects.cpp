/*
 * Checks that shader effects with a time limit take their shader off a sprite and then report,
 * while an endless one does neither. The tests start an effect through ViewLogic, run frames, and
 * compare the callbacks' text with the program left on the sprite. A shader set by somebody else
 * meanwhile must survive the end of the effect.
 */
#include "Implementary/Screen/ViewLogic.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/render/Program.h"
#include "engine/render/Sprite.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class ViewEffectsTest : public OnStage {
protected:
    ViewEffectsTest() { scene->AddChild(sprite); }
    Ref<Sprite> sprite = Make<Sprite>();
};

TEST_F(ViewEffectsTest, TimedShadersEndWithTheirCallbacks) {
    ViewLogic::SetExposureShader(sprite, {.delay = 0.5f, .run_secs = 1}, Say("exposed "));
    // The delay of 0.5 s and the run of 1 s make 90 frames, so 88 is just before the end and 92
    // just after it.
    Frames(88);
    EXPECT_EQ(said, "");
    EXPECT_TRUE(sprite->Program());
    Frames(4);
    EXPECT_EQ(said, "exposed ");
    EXPECT_FALSE(sprite->Program());

    ViewLogic::SetGraduallyGreyShader(sprite, false, 1, 0, Say("grey "));
    ViewLogic::SetCustomizeMoveBrightnessShader(sprite, {.loop = true}, Say("never "));
    Frames(120);
    EXPECT_EQ(said, "exposed grey ");
    EXPECT_TRUE(sprite->Program()) << "an endless sweep";
}

TEST_F(ViewEffectsTest, AShaderThatTookItsPlaceStays) {
    ViewLogic::SetExposureShader(sprite, {.run_secs = 1}, Say("exposed "));
    ShaderCollection::SharedShaderCollection()->SetGreyShader(sprite);
    Frames(65);
    EXPECT_EQ(said, "exposed ");
    EXPECT_TRUE(sprite->Program());
}

}  // namespace
