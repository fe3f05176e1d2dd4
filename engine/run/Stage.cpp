/*
 * Moves the game on frame by frame and swaps its scenes. Show only notes the next scene;
 * ChangeScene makes the swap after the frame's ticks, so an action or timer can call Show without
 * losing its scene under its feet. During a fade, `leaving_` holds the old scene until
 * `fade_left_` has run down. SetSurface works out the size, scale and borders that Draw and
 * FromPixels share.
 */
#include "engine/run/Stage.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/render/Painter.h"
#include "engine/run/FrameStats.h"
#include "engine/scene/ActionRunner.h"

namespace {

constexpr float kLongestFrame = 0.1f;
constexpr Color kFadeColor{46, 24, 16, 255};

}  // namespace

Stage& Stage::Get() {
    static auto* stage = new Stage;  // never destroyed: static objects that end later may still ask it
    return *stage;
}

// A second call before the change replaces the first, whose scene then never enters.
void Stage::Show(Ref<Scene> scene, float fade) {
    next_ = std::move(scene);
    next_fade_ = fade;
}

void Stage::ChangeScene() {
    // Ends the old scene, which `leaving_` has kept alive until now.
    const auto leave = [this] {
        fade_left_ = 0;
        if (const Ref<Scene> old = std::exchange(leaving_, nullptr)) {
            old->OnExit();
            old->CleanUp();
        }
    };
    if (leaving_ && fade_left_ <= 0) leave();
    if (next_ == scene_) next_ = nullptr;  // it is on the screen already
    if (!next_) return;
    // A new scene in the middle of a fade cuts it short, as `leaving_` has room for only one.
    leave();
    leaving_ = std::exchange(scene_, std::exchange(next_, nullptr));
    // The first scene has nothing to fade from and shows at once.
    fade_ = fade_left_ = leaving_ ? next_fade_ : 0;
    const Ref<Scene> entering = scene_;
    // The size is set first, so that OnEnter can already lay things out by it.
    entering->SetSize(design_);
    entering->OnEnter();
    // Without a fade the old scene ends in this same frame, but after the new one has entered.
    if (fade_left_ <= 0) leave();
}

void Stage::Frame(float dt) {
    if (paused_) return;
    // A hitch of 3 seconds counts as 0.1. The first frame after a pause counts as one interval,
    // whatever `dt` says.
    last_dt_ = std::exchange(resumed_, false) ? kInterval : std::clamp(dt, 0.f, kLongestFrame);
    time_ += last_dt_;
    Scheduler::Get().Tick(last_dt_);
    ActionRunner::Get().Tick(last_dt_);
    Audio::Get().Tick(last_dt_);  // here, not in Runner: tests step the stage without one
    RunMainThreadQueue();
    // The tolerance is for the rounding of summed frame times.
    if (fade_left_ > 0 && (fade_left_ -= last_dt_) < 1e-5f) fade_left_ = 0;
    ChangeScene();
    if (drawing_) Draw();
    ReleasePool::OfThisThread().Drain();
    ++frames_;
}

void Stage::Draw() {
    Painter& painter = Painter::Get();
    painter.BeginFrame(surface_, design_, view_offset_, view_scale_);
    // Fades the old scene into a plain colour, then the new one out of it.
    const float share = Fading() ? 1 - fade_left_ / fade_ : 1;
    const Ref<Scene> shown = share < 0.5f ? leaving_ : scene_;
    if (shown) shown->Visit(painter, {}, 1);
    if (Fading()) {
        // In a fade of 1 second with 0.75 left, share is 0.25 and the old scene is half covered.
        // At 0.5 the cover is full, which hides the switch to the new scene.
        const float cover = share < 0.5f ? share * 2 : 2 - share * 2;
        painter.Quad(nullptr, {0, 0, design_.x, design_.y}, {}, kFadeColor, cover);
    }
    FrameStats::Draw(painter, time_);
    painter.EndFrame();
}

void Stage::Resume() {
    // On a stage that isn't paused this does nothing, so the next frame keeps its real `dt`.
    if (!std::exchange(paused_, false)) return;
    resumed_ = true;
}

void Stage::SetFitRule(FitRule rule) {
    fit_rule_ = std::move(rule);
    SetSurface(surface_);
}

void Stage::SetSurface(Vec2 pixels) {
    if (pixels.x <= 0 || pixels.y <= 0) return;
    surface_ = pixels;
    // Without a rule the design is 720 high and as wide as the surface's shape asks: 1440 x 1080
    // pixels give 960 x 720.
    const Vec2 wanted = fit_rule_ ? fit_rule_(pixels) : Vec2{720 * pixels.x / pixels.y, 720};
    if (wanted.x > 0 && wanted.y > 0) design_ = wanted;
    // The smaller ratio lets the whole design fit. A design of 1580 x 720 on 1580 x 1000 pixels
    // gets scale 1 and borders of 140 below and above.
    view_scale_ = std::min(pixels.x / design_.x, pixels.y / design_.y);
    view_offset_ = (pixels - design_ * view_scale_) / 2;
    Pictures::Get().SetDensity(view_scale_);
    if (scene_) scene_->SetSize(design_);
    if (leaving_) leaving_->SetSize(design_);
}

Vec2 Stage::FromPixels(Vec2 top_left_pixels) const {
    // Pixels count down from the top, the design up from below.
    const Vec2 from_below{top_left_pixels.x, surface_.y - top_left_pixels.y};
    return (from_below - view_offset_) / view_scale_;
}

void Stage::Reset() {
    next_ = nullptr;
    for (Ref<Scene>* scene : {&leaving_, &scene_}) {
        // Each member is emptied before its scene's OnExit, so a call from there no longer finds
        // that scene on the stage.
        if (const Ref<Scene> old = std::exchange(*scene, nullptr)) {
            old->OnExit();
            old->CleanUp();
        }
    }
    *this = {};
}
