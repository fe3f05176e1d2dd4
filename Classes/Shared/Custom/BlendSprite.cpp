/*
 * Draws a sprite through a shader that uses the alpha of a separate paint layer as a mask. Both
 * Create methods set the picture and its size first, then make a layer of that size, and choose
 * the shader last, since SetBlendShader binds the layer's picture.
 */
#include "Shared/Custom/BlendSprite.h"

#include "engine/render/Program.h"

namespace {

Pixels OneWhite() {
    Pixels pixels;
    pixels.width = pixels.height = 1;
    pixels.rgba = {255, 255, 255, 255};
    return pixels;
}

}  // namespace

Ref<BlendSprite> BlendSprite::Create(const std::string& brush, const std::string& picture) {
    auto sprite = Make<BlendSprite>();
    if (!sprite->SetFile(picture)) return {};
    sprite->layer_ = Make<PaintLayer>(sprite->Size());
    // The brush colour has no effect on the result here, as the shader reads only the alpha of the
    // paint.
    sprite->SetBrush(Make<Sprite>(brush), kWhite);
    sprite->SetBlendShader();
    return sprite;
}

Ref<BlendSprite> BlendSprite::Create(const std::string& brush, Color color, Vec2 size) {
    auto sprite = Make<BlendSprite>();
    // One white pixel is enough: SetSize stretches it, and the shader ignores the texture.
    sprite->SetPicture(OwnPicture(OneWhite()));
    sprite->SetSize(size);
    sprite->layer_ = Make<PaintLayer>(size);
    sprite->SetBrush(Make<Sprite>(brush), color);
    sprite->SetColorShader();
    return sprite;
}

void BlendSprite::SetColorShader() {
    SetProgram(ProgramState::FromSource("", "void main(){ gl_FragColor = v_tint * 0.5; }"));
}

// Colours are premultiplied by their alpha, so `shown`, the new alpha, scales the whole colour.
void BlendSprite::SetBlendShader() {
    // The smaller alpha wins: a picture alpha of 0.8 under paint of 0.5 shows at 0.5. Dividing by
    // c.a undoes the premultiplication first, hence the test for 0.
    const Ref<ProgramState> program = ProgramState::FromSource("", R"(
uniform sampler2D u_blend;
void main() {
    vec4 c = texture2D(u_texture, v_uv);
    float shown = min(c.a, texture2D(u_blend, vec2(v_uv.x, 1.0 - v_uv.y)).a);
    gl_FragColor = c.a > 0.0 ? vec4(c.rgb / c.a, 1.0) * shown * v_tint : vec4(0.0);
})");
    program->Set("u_blend", Ref<Picture>(layer_->picture()));
    SetProgram(program);
}

void BlendSprite::ClearRenderTextureSlowly() {
    constexpr float kSecs = 2;
    layer_->ClearSlowly(this, kSecs, [this] { ClearRenderTexture(); });
}
