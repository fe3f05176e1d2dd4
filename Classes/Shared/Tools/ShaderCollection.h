// Every ready-made shader of nodes. Each replaces the one before; SetSpriteShader takes any off.
//
// - Without a node nothing happens. Buttons take a shader in all their states, panels on their background.
// - Colours are 0 to 255, times in seconds.
// - Timed shaders run on a timer of the node (see the keys below) until the node gets another shader.
#pragma once

#include <limits>
#include <string>

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Node;
class Picture;
class ProgramState;
class Sprite;

inline constexpr const char* kExposureClock = "shader_SpriteExposure";
inline constexpr const char* kExposureOverlayClock = "shader_SpriteExposureOverlay";
inline constexpr const char* kLightSweepClock = "shader_CustomizeBrightness2";
inline constexpr const char* kGraduallyGreyClock = "shader_SpriteGraduallyGrey";
inline constexpr const char* kDissolveClock = "shader_Dissolve";

// Brightens by `value`, rising and falling again; `open_front` starts at full light.
struct Exposure {
    bool open_front = false;
    float delay = 0, value = 0.5f;
    float run_secs = 0;  // 0: for good, once Clock() has reached `delay`
    bool loop = false;
    float pause = 0;  // between two rounds
};

// A band of light that crosses the node.
struct LightSweep {
    bool loop = false;
    float delay = 0, run_secs = 1;
    float pause = 0;     // between two rounds
    float angle = 0;     // degrees
    float width = 0.2f;  // share of the node
    Vec4 color{255, 255, 255, 255};
    float value = 0;  // added to the colour's opacity
    bool mirror_x = false, mirror_y = false;
    float least_alpha = 0;  // the band leaves out pixels more transparent than this
    int decay = 1;          // the higher, the softer the edges
    Ref<Picture> texture;   // lights only where this texture is opaque; null: everywhere
    float texture_least_alpha = 0;
};

// Dissolves the node along a mask, or brings it back.
struct Dissolve {
    std::string mask_file;  // empty: clouds
    float edge_width = 0.1f, edge_brightness = 1;
    Vec4 edge_color{1, 1, 1, 1};  // 0 to 1, while other shaders' colours are 0 to 255
    float run_secs = 1, opacity = 1;
    bool reverse = false;
};

class ShaderCollection {
public:
    static ShaderCollection* SharedShaderCollection();
    static void PurgeShaderCollection();

    Node* GetRealShaderNode(Node* node) const;  // the part of the node that draws
    void SetSpriteShader(Node* node) const;     // back to the standard shader
    // Keeps "iTime" of the node's shader at Clock() until `end`. The last value is exactly `end`.
    void StartShaderTime(Node* node, Ref<ProgramState> state, const std::string& key,
                         double end = std::numeric_limits<double>::infinity()) const;
    static double Clock();

    // --- Still
    void SetGreyShader(Node* node) const;  // looks unavailable
    void SetShadowShader(Node* node) const;
    void SetSepiaShader(Node* node) const;
    // `radius` is in pixels; `samples` are steps in each direction, up to 8.
    void SetBlurShader(Node* node, float radius, float samples) const;
    void SetNoisyShader(Node* node) const;
    void SetBloomShader(Node* node) const;
    void SetLensFlareShader(Node* node) const;
    // The outline and the border need a transparent margin in the picture.
    void SetOutLineShader(Node* node, Color color, bool blink, float radius, float threshold) const;
    void SetBorderBrightness(Node* node, float width, Vec4 color, int black_width) const;

    // --- Timed
    void SetBrightnessShader(Node* node) const;  // a highlight that crosses the node every 3 s
    void SetCustomizeBrightnessShader(Node* node, Ref<Picture> texture, float angle, float width, float pause,
                                      Vec4 color, float speed, float value) const;
    void SetExposureShader(Node* node, const Exposure& exposure) const;
    void SetExposureOverlayShader(Node* node, const Exposure& exposure) const;
    void SetGraduallyGreyShader(Node* node, bool back, float run_secs, float delay) const;
    void SetDissloveShader(Node* node, const Dissolve& dissolve) const;
    void SetCustomizeMoveBrightnessShader(Node* node, const LightSweep& sweep) const;
};
