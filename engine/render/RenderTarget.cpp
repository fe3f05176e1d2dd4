/*
 * Draws nodes into a texture, which the target then shows as its own picture. The constructor ties
 * a frame buffer to that texture and to a stencil buffer; Begin and End switch the painter over
 * and back, and Draw and Clear wrap themselves in that pair. The GL names count only in the
 * context that made them, so the other methods ask Buffer(), which gives 0 once the context has
 * changed. Read and Save take the pixels back out.
 */
#include <GLES2/gl2.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/DrawList.h"
#include "engine/render/Effects.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scheduler.h"

RenderTarget::RenderTarget(Vec2 size, bool fine) : context_(GraphicsContext()) {
    auto picture = Make<Picture>();
    // Whole pixels and at least 1 x 1: a size of {0.4, 20.7} becomes {1, 20}.
    picture->size_ = {std::max(1.f, std::floor(size.x)), std::max(1.f, std::floor(size.y))};
    const int width = static_cast<int>(picture->size_.x), height = static_cast<int>(picture->size_.y);
    if (context_) {
        picture->texture_ = Make<Texture>(width, height, nullptr, fine);
        glGenFramebuffers(1, &buffer_);
        glBindFramebuffer(GL_FRAMEBUFFER, buffer_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture->texture_->Id(),
                               0);
        glGenRenderbuffers(1, &stencil_);
        glBindRenderbuffer(GL_RENDERBUFFER, stencil_);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil_);
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
            LogFault("The graphics card refuses a drawing target of %d x %d", width, height);
    }
    SetPicture(std::move(picture));
    // GL puts the first row of a drawn texture at the bottom, while pictures count rows from the
    // top; without the flip the result would stand on its head.
    SetFlip(false, true);
    Clear();
}

RenderTarget::~RenderTarget() {
    if (!Buffer()) return;
    glDeleteFramebuffers(1, &buffer_);
    glDeleteRenderbuffers(1, &stencil_);
}

unsigned RenderTarget::Buffer() const { return context_ == GraphicsContext() ? buffer_ : 0; }

void RenderTarget::Clear(Color color) {
    if (!Buffer()) return;
    Begin();
    glBindFramebuffer(GL_FRAMEBUFFER, buffer_);
    // glClear respects the scissor box, so a clip left on would spare part of the target.
    glDisable(GL_SCISSOR_TEST);
    const float alpha = static_cast<float>(color.a) / 255;
    // The target holds colour multiplied by alpha: white with alpha 51 is cleared to 0.2 in all
    // four parts.
    const auto share = [&](uint8_t part) { return static_cast<float>(part) / 255 * alpha; };
    glClearColor(share(color.r), share(color.g), share(color.b), alpha);
    glClear(GL_COLOR_BUFFER_BIT);
    End();
}

void RenderTarget::Begin() { Painter::Get().BeginTarget(this); }

void RenderTarget::Draw(Node* node) {
    if (!node) return;
    Begin();
    // The node is drawn with an empty parent transform and full opacity, so its place counts from
    // the target's origin, whatever parent it has.
    node->Visit(Painter::Get(), {}, 1);
    End();
}

void RenderTarget::End() { Painter::Get().EndTarget(); }

Pixels RenderTarget::Read() {
    // Drawing that still waits in the painter has to reach the buffer before the pixels are read.
    Painter::Get().Flush();
    const int width = static_cast<int>(GetPicture()->Size().x),
              height = static_cast<int>(GetPicture()->Size().y);
    if (Buffer()) return ReadSurface(buffer_, width, height);
    // Without a buffer the caller still gets an image of the right size, fully transparent.
    Pixels nothing;
    nothing.width = width, nothing.height = height, nothing.premultiplied = true;
    nothing.rgba.resize(static_cast<size_t>(width) * height * 4);
    return nothing;
}

void RenderTarget::Save(const std::string& file, std::function<void(bool, const std::string& path)> done) {
    const bool saved = Files::Get().Write(file, EncodePng(Read()));
    const std::string path = Files::IsAbsolute(file) ? file : Files::Get().WritablePath() + file;
    // Writing is finished by now; only the answer goes through the main thread's queue. The path
    // is passed on even if saving failed.
    if (done) RunOnMainThread([=] { done(saved, path); });
}
