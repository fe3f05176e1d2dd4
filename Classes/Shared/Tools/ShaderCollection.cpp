/*
 * Puts shader effects on nodes and feeds them the time. A setter builds a fresh program state with
 * its uniforms through Put; where the effect moves, it hands that state to StartShaderTime, which
 * writes iTime each frame until the end is reached or the node carries another state. Start times
 * and iTime share the scale of Clock. Setting a new effect is therefore enough to stop the clock
 * of the old one.
 */
#include "Shared/Tools/ShaderCollection.h"

#include <algorithm>
#include <initializer_list>

#include "Core/Singleton.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "engine/render/Program.h"
#include "engine/render/Sprite.h"
#include "engine/run/Stage.h"

namespace {

constexpr int kCloudMask = 20502;
constexpr const char* kVertexFile = "shaders/Sprite.vsh";

using Uniforms = std::initializer_list<std::pair<const char*, ProgramState::Uniform>>;

// `node` must not be null; the setters check that first. The returned state is the one the node
// holds, so uniforms can still be added to it, as PutWithSize does.
Ref<ProgramState> Put(Node* node, const char* fragment_file, const Uniforms& uniforms = {},
                      const char* vertex_file = kVertexFile) {
    const Ref<ProgramState> state =
        ProgramState::FromFiles(vertex_file, std::string("shaders/") + fragment_file);
    for (const auto& [name, value] : uniforms) state->Set(name, value);
    node->SetProgram(state);
    return state;
}

int Switch(bool on) { return on ? 0 : 1; }  // the shaders read 0 as "on"

// Turns 0 to 255 into 0 to 1, so 51 becomes 0.2.
Vec4 Share(Vec4 color) { return {color.x / 255, color.y / 255, color.z / 255, color.w / 255}; }

// The cast gives null if the drawn node isn't a Sprite. The size is then zero, which PutWithSize
// takes as the sign to leave the node alone.
Vec2 PictureSize(Node* node) {
    const auto* sprite = dynamic_cast<Sprite*>(node->DrawnNode());
    return sprite && sprite->GetPicture() ? sprite->GetPicture()->Size() : Vec2{};
}

// For shaders that need the picture's size. Nothing happens to nodes without a picture.
void PutWithSize(Node* node, const char* fragment_file, const char* size_uniform, const Uniforms& more = {}) {
    if (!node) return;
    const Vec2 size = PictureSize(node);
    if (size == Vec2{}) return;
    Put(node, fragment_file, more)->Set(size_uniform, size);
}

void Expose(Node* node, const Exposure& exposure, const char* fragment_file, const char* clock) {
    if (!node) return;
    // Without run_secs there is no time span: the end is 0 and the start is the bare delay.
    // Otherwise Clock() at 100, delay 1 and run_secs 2 give the start 101 and the end 103.
    const bool timed = exposure.run_secs > 0;
    const float start = static_cast<float>(timed ? ShaderCollection::Clock() : 0) + exposure.delay;
    ShaderCollection::SharedShaderCollection()->StartShaderTime(
        node,
        Put(node, fragment_file,
            {{"u_Brightness_StartTime", start},
             {"u_Brightness_EndTime", timed ? start + exposure.run_secs : 0.f},
             {"u_Brightness_Value", exposure.value},
             {"u_isOpen_FrontBrightness", Switch(exposure.open_front)},
             {"u_isLoop_FrontBrightness", Switch(exposure.loop)},
             {"u_Brightness_RunTime", exposure.run_secs},
             {"u_Brightness_Interval", exposure.pause}}),
        clock);
}

}  // namespace

ShaderCollection* ShaderCollection::SharedShaderCollection() { return Singleton<ShaderCollection>::Get(); }

void ShaderCollection::PurgeShaderCollection() { Singleton<ShaderCollection>::Purge(); }

Node* ShaderCollection::GetRealShaderNode(Node* node) const { return node ? node->DrawnNode() : nullptr; }

// If an effect was running, its clock notices at its next tick that the state is gone and cancels
// itself.
void ShaderCollection::SetSpriteShader(Node* node) const {
    if (node) node->SetProgram(nullptr);
}

double ShaderCollection::Clock() { return Stage::Get().Time(); }

// `end` is a moment on the scale of Clock, not a length of time. The callback shares ownership of
// the state, but holds the node as a plain pointer.
void ShaderCollection::StartShaderTime(Node* node, Ref<ProgramState> state, const std::string& key,
                                       double end) const {
    if (!node) return;
    const auto tell = [=] {
        // Capping makes the last value written exactly `end`, whatever the frame rate. With the
        // end at 12.5 and frames at 12.4 and 12.6, iTime becomes 12.4, then 12.5, and the clock
        // stops.
        const double now = std::min(Clock(), end);
        state->Set("iTime", static_cast<float>(now));
        return now < end;
    };
    // Sets iTime at once, so that the shader needn't wait for the first tick to have a time.
    tell();
    node->EveryFrame(key, [=](float) {
        // The program is compared first, so a replaced state gets no further time. Without this
        // check the clock of a replaced effect would run on to its end.
        if (node->Program() != state.get() || !tell()) node->Cancel(key);
    });
}

void ShaderCollection::SetGreyShader(Node* node) const {
    if (node) Put(node, "SpriteGrey.fsh");
}

void ShaderCollection::SetShadowShader(Node* node) const {
    if (node) Put(node, "SpriteShadow.fsh");
}

void ShaderCollection::SetSepiaShader(Node* node) const {
    if (node) Put(node, "SpriteSepia.fsh");
}

void ShaderCollection::SetBlurShader(Node* node, float radius, float samples) const {
    PutWithSize(node, "SpriteBlur.fsh", "resolution", {{"blurRadius", radius}, {"sampleNum", samples}});
}

void ShaderCollection::SetNoisyShader(Node* node) const {
    PutWithSize(node, "SpriteNoisy.fsh", "resolution");
}

void ShaderCollection::SetBloomShader(Node* node) const {
    PutWithSize(node, "SpriteBloom.fsh", "resolution");
}

// This shader takes two sizes: the picture's as textureResolution and the design's as resolution.
void ShaderCollection::SetLensFlareShader(Node* node) const {
    PutWithSize(node, "SpriteLensFlare.fsh", "textureResolution",
                {{"resolution", Stage::Get().DesignSize()}});
}

void ShaderCollection::SetOutLineShader(Node* node, Color color, bool blink, float radius,
                                        float threshold) const {
    if (!node) return;
    const Ref<ProgramState> state =
        Put(node, "SpriteOutLine.fsh",
            {{"u_outlineColor", Vec3{color.r / 255.f, color.g / 255.f, color.b / 255.f}},
             {"u_radius", radius},
             {"u_threshold", threshold},
             {"u_isBlink", Switch(blink)}});
    // A steady outline gets no clock, so iTime isn't set for it.
    if (blink) StartShaderTime(node, state, "SpriteOutLine");
}

// Size and opacity are read from the drawn node once. After the node is resized or faded, this has
// to be called again for the border to follow.
void ShaderCollection::SetBorderBrightness(Node* node, float width, Vec4 color, int black_width) const {
    if (!node) return;
    const Node* drawn = node->DrawnNode();
    Put(node, "SpriteBorderBrightness.fsh",
        {{"_OutlineWidth", width},
         {"_OutlineColor", Share(color)},
         {"_TextureSize", drawn->Size()},
         {"_BlackBorderWidth", static_cast<float>(black_width)},
         {"_Custom_Data", static_cast<float>(drawn->Opacity()) / 255}});
}

void ShaderCollection::SetBrightnessShader(Node* node) const {
    if (node) StartShaderTime(node, Put(node, "TextureMoveBrightness.fsh"), "TextureMoveBrightness");
}

// Uses a vertex shader of its own in place of kVertexFile. The parts of `color` are given as 0 to
// 255.
void ShaderCollection::SetCustomizeBrightnessShader(Node* node, Ref<Picture> texture, float angle,
                                                    float width, float pause, Vec4 color, float speed,
                                                    float value) const {
    if (!node) return;
    StartShaderTime(node,
                    Put(node, "MoreTextureMoveBrightness.fsh",
                        {{"u_texture1", texture},
                         {"u_Brightness_Angle", angle},
                         {"u_Brightness_Width", width},
                         {"u_Brightness_Interval", pause},
                         {"u_Brightness_Color", Share(color)},
                         {"u_Brightness_Speed", speed},
                         {"u_Brightness_Value", value}},
                        "shaders/Chef_Road_Sprite.vsh"),
                    "MoreTextureMoveBrightness");
}

void ShaderCollection::SetExposureShader(Node* node, const Exposure& exposure) const {
    Expose(node, exposure, "SpriteExposure.fsh", kExposureClock);
}

// Differs from SetExposureShader in the shader file and in the key of its clock.
void ShaderCollection::SetExposureOverlayShader(Node* node, const Exposure& exposure) const {
    Expose(node, exposure, "SpriteExposure_Overlay.fsh", kExposureOverlayClock);
}

// The start lies `delay` seconds ahead on the clock that also feeds iTime: called at 20 with a
// delay of 0.5, it is 20.5.
void ShaderCollection::SetGraduallyGreyShader(Node* node, bool back, float run_secs, float delay) const {
    if (!node) return;
    StartShaderTime(node,
                    Put(node, "SpriteGraduallyGrey.fsh",
                        {{"u_RunTime", run_secs},
                         {"u_StartTime", static_cast<float>(Clock()) + delay},
                         {"u_isBack", Switch(back)}}),
                    kGraduallyGreyClock);
}

// The effect starts at once. `edge_color` is passed on as it is, not divided by 255 like the
// colour in SetBorderBrightness.
void ShaderCollection::SetDissloveShader(Node* node, const Dissolve& dissolve) const {
    if (!node) return;
    std::string mask = dissolve.mask_file;
    // Without a mask file the resource kCloudMask is used. If that isn't found, the node keeps its
    // present look.
    if (mask.empty()) {
        const StaticRes* clouds = FindRes(kCloudMask);
        if (!clouds) return;
        mask = clouds->file();
    }
    StartShaderTime(node,
                    Put(node, "dissolve.fsh",
                        {{"_Brightness_StartTime", static_cast<float>(Clock())},
                         {"texture1", Pictures::Get().Load(mask)},
                         {"_EdgeWidth", dissolve.edge_width},
                         {"_EdgeBrightness", dissolve.edge_brightness},
                         {"_EdgeColor", dissolve.edge_color},
                         {"_RunTime", dissolve.run_secs},
                         {"_IsReversew", Switch(dissolve.reverse)},
                         {"_Opacity", dissolve.opacity}}),
                    kDissolveClock);
}

void ShaderCollection::SetCustomizeMoveBrightnessShader(Node* node, const LightSweep& sweep) const {
    if (!node) return;
    // The lambda holds a copy of the sweep, since the delayed call below runs after this method
    // has returned, when the caller's LightSweep may be gone.
    const auto apply = [=, this](float period, float start) {
        StartShaderTime(node,
                        Put(node, "CustomizeBrightness2.fsh",
                            {{"u_texture1", sweep.texture},
                             {"u_isAddTexture", Switch(sweep.texture)},
                             {"u_Add_Brightness_limitOpacity", sweep.texture_least_alpha},
                             {"u_Brightness_Angle", sweep.angle},
                             {"u_Brightness_Width", sweep.width},
                             {"u_Brightness_Interval", period},
                             {"u_Brightness_RunTime", sweep.run_secs},
                             {"u_Brightness_Color", Share(sweep.color)},
                             {"u_Brightness_StartTime", start},
                             {"u_isLoop", Switch(sweep.loop)},
                             {"u_isHorizontalSymmetry", Switch(sweep.mirror_x)},
                             {"u_isVerticalSymmetry", Switch(sweep.mirror_y)},
                             {"u_Brightness_Value", sweep.value},
                             {"u_Brightness_DecayIndex", sweep.decay},
                             {"u_Brightness_limitOpacity", sweep.least_alpha}}),
                        kLightSweepClock);
    };
    // All endless sweeps with one period run in step: they count from the clock's 0.
    const float period = sweep.run_secs + sweep.pause;
    // A single sweep starts at a time of its own and passes the bare pause as its interval. An
    // endless one passes the whole period: run_secs 1.5 and pause 3 make 4.5.
    if (!sweep.loop) {
        apply(sweep.pause, static_cast<float>(Clock()) + sweep.delay);
    } else if (sweep.delay > 0) {
        // The delay holds back the whole shader, and the node keeps its former look until then.
        // The start remains 0, so a late sweep still joins the common rhythm instead of shifting
        // it.
        node->Once(kLightSweepClock, sweep.delay, [=](float) { apply(period, 0); });
    } else {
        apply(period, 0);
    }
}
