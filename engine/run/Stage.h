// The running game: frames, the scene on the screen, and how the design fits the surface.
//
// A frame does, in this order: input; prioritised updates and timers; actions; the main thread's queue; a
// change of scene; layout and drawing; the release pool; the frame count.
#pragma once

#include <functional>

#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/scene/Scene.h"

class Stage {
public:
    static constexpr float kInterval = 1 / 60.f;

    static Stage& Get();

    // --- Scenes
    // During the fade both scenes run their actions, and touches do nothing. Then the old scene exits.
    void Show(Ref<Scene> scene, float fade = 0);
    Scene* Current() const { return scene_; }
    bool Fading() const { return fade_left_ > 0; }

    // --- Frames. `dt` is the time since the last one.
    void Frame(float dt);
    float LastFrame() const { return last_dt_; }
    double Time() const { return time_; }  // the sum of all frames, in seconds
    double Interval() const { return kInterval; }
    long Frames() const { return frames_; }
    void Pause() { paused_ = true; }  // nothing ticks, timers stand still
    void Resume();
    bool Paused() const { return paused_; }
    void StopAnimation() { drawing_ = false; }
    void Quit() { quit_ = true; }
    void Fail() { quit_ = failed_ = true; }  // the program ends with an error
    bool Failed() const { return failed_; }
    bool Quitting() const { return quit_; }

    // --- Fit. The rule answers the design size for a surface in pixels.
    using FitRule = std::function<Vec2(Vec2 pixels)>;
    void SetFitRule(FitRule rule);
    void SetSurface(Vec2 pixels);  // ignored when a side is 0, as of a minimised window
    Vec2 SurfaceSize() const { return surface_; }
    Vec2 DesignSize() const { return design_; }
    Vec2 VisibleSize() const { return design_; }  // the whole design is always visible
    Vec2 VisibleOrigin() const { return {}; }
    float ViewScale() const { return view_scale_; }   // pixels for each unit
    Vec2 ViewOffset() const { return view_offset_; }  // pixels of the black borders at the left and below
    Vec2 FromPixels(Vec2 top_left_pixels) const;

    // Back to a stage that has shown nothing, at the program's end and in tests.
    void Reset();

private:
    void ChangeScene();
    void Draw();

    Ref<Scene> scene_, next_, leaving_;
    float next_fade_ = 0, fade_left_ = 0, fade_ = 0;
    float last_dt_ = 0;
    double time_ = 0;
    long frames_ = 0;
    bool paused_ = false, drawing_ = true, quit_ = false, failed_ = false, resumed_ = false;
    FitRule fit_rule_;
    Vec2 surface_{1580, 720}, design_{1580, 720}, view_offset_;
    float view_scale_ = 1;
};
