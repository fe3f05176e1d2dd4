/*
 * Starts endless movements on numbered children, and shaders that run for a set time. Each shader
 * effect first puts its shader on the node and then calls EndLater, which leaves a delayed action
 * on the same node to finish the effect. That order matters, because EndLater takes the shader it
 * finds on the node for the one to remove.
 */
#include "Implementary/Screen/View/ViewEffects.h"

#include <string>

#include "Core/Common.h"
#include "Core/Shortcuts.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/base/Random.h"
#include "engine/render/Program.h"
#include "engine/scene/Node.h"

namespace {

// Runs `done` after `secs`, and with `take_off` removes the node's present shader unless it was replaced.
void EndLater(Node* node, float secs, bool take_off, Callback done) {
    // Another effect may put its own shader on the node before the time is up; that one is left
    // alone, but `done` still runs. Holding a reference keeps the old shader alive, so a new one
    // can't have the same address and be mistaken for it.
    Animations().DelayTimeFunc(node, secs,
                               [=, shader = Ref<ProgramState>(node->Program()), done = std::move(done)] {
                                   if (take_off && node->Program() == shader.get())
                                       Shaders().SetSpriteShader(node);
                                   Run(done);
                               });
}

// Every star gets a delay of its own, so that they don't move in step.
void ForEachStar(Node* node, const std::function<void(Node* star, float delay)>& run) {
    if (!node) return;
    for (int n = 1; Node* star = node->Child("Image_star" + std::to_string(n)); ++n)
        run(star, Random::Get().Float(0, 3));
}

}  // namespace

void ViewEffects::RunStarsEffect(Node* node, bool stop) {
    ForEachStar(node, [stop](Node* star, float delay) {
        // Without the stop, a second call would add another swelling to the one that runs. The
        // scale is set back because a stopped star may be left at a size in between.
        if (stop) star->StopAllActions();
        star->SetScale(1);
        Animations().DelayTimeFunc(star, delay,
                                   [star] { Animations().ScaleAvgNode(star, 0.13f, 2.5f, true); });
    });
}

void ViewEffects::RunBalloonEffect(Node* node) {
    ForEachStar(node, [](Node* star, float delay) {
        // The position is read when the delay ends, so the star drifts about the place where it
        // stands then. Earlier actions aren't stopped here.
        Animations().DelayTimeFunc(star, delay, [star] {
            Animations().NodeFlutter(star, star->Position(), {30, 20});
        });
    });
}

void ViewEffects::SetExposureShader(Node* node, const Exposure& exposure, Callback done, bool take_off) {
    if (!node) return;
    Shaders().SetExposureShader(node, exposure);
    // The time counts from now and so includes the shader's own delay: 0.5 s of delay and a run of
    // 1.5 s end after 2 s.
    EndLater(node, exposure.delay + exposure.run_secs, take_off, std::move(done));
}
void ViewEffects::SetExposureOverlayShader(Node* node, const Exposure& exposure, Callback done,
                                           bool take_off) {
    if (!node) return;
    Shaders().SetExposureOverlayShader(node, exposure);
    EndLater(node, exposure.delay + exposure.run_secs, take_off, std::move(done));
}
// Nothing here cancels the action from EndLater, so a waiting `done` still runs at its time.
void ViewEffects::StopExposureShader(Node* node) { Shaders().SetSpriteShader(node); }
void ViewEffects::StopExposureOverlayShader(Node* node) { Shaders().SetSpriteShader(node); }

void ViewEffects::SetCustomizeMoveBrightnessShader(Node* node, const LightSweep& sweep, Callback done,
                                                   bool stop) {
    if (!node) return;
    // Must come before EndLater, whose action it would otherwise stop. It also cancels the ends of
    // earlier effects on this node, with their callbacks.
    if (stop) node->StopAllActions();
    Shaders().SetCustomizeMoveBrightnessShader(node, sweep);
    if (!sweep.loop) EndLater(node, sweep.delay + sweep.run_secs, true, std::move(done));
}

void ViewEffects::SetGraduallyGreyShader(Node* node, bool back, float secs, float delay, Callback done) {
    if (!node) return;
    Shaders().SetGraduallyGreyShader(node, back, secs, delay);
    // The shader comes off only on the way back to colour, when it is no longer needed. On the way
    // to grey it has to stay, or the node would regain its colours at the end.
    EndLater(node, delay + secs, back, std::move(done));
}

void ViewEffects::SetDissolveShader(Node* node, const Dissolve& dissolve, Callback done) {
    if (!node) return;
    Shaders().SetDissloveShader(node, dissolve);
    // Only a reversed dissolve gives up its shader. After the other kind the node would appear
    // whole again without it.
    EndLater(node, dissolve.run_secs, dissolve.reverse, std::move(done));
}

void ViewEffects::SetBorderBrightnessShader(Node* node, float width, Vec4 color, int black_width) {
    Shaders().SetBorderBrightness(node, width, color, black_width);
}
