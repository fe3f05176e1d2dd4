// Effects that decorate a view.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Math.h"

class Node;
struct Dissolve;
struct Exposure;
struct LightSweep;

class ViewEffects {
public:
    // Move the node's children "Image_star1", "Image_star2" and so on, up to the first number that is
    // missing. Each starts at a random moment within 3 s, and goes on until its actions are stopped.
    static void RunStarsEffect(Node* node, bool stop = true);  // swells and shrinks
    static void RunBalloonEffect(Node* node);                  // drifts

    // --- Shaders of ShaderCollection that end with a callback; `take_off` gives the node its own look back
    // then. Stopping the node's actions cancels both.
    static void SetExposureShader(Node* node, const Exposure& exposure, Callback done = {},
                                  bool take_off = true);
    static void SetExposureOverlayShader(Node* node, const Exposure& exposure, Callback done = {},
                                         bool take_off = true);
    static void StopExposureShader(Node* node);
    static void StopExposureOverlayShader(Node* node);
    // `done` never runs for a sweep that loops.
    static void SetCustomizeMoveBrightnessShader(Node* node, const LightSweep& sweep, Callback done = {},
                                                 bool stop = false);
    static void SetGraduallyGreyShader(Node* node, bool back, float secs, float delay = 0,
                                       Callback done = {});  // `back`: from grey to colour
    static void SetDissolveShader(Node* node, const Dissolve& dissolve, Callback done = {});
    static void SetBorderBrightnessShader(Node* node, float width, Vec4 color, int black_width);
};
