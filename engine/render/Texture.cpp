/*
 * Owns one GL texture and its life within the context that made it. Making, writing and deleting
 * raise a shared counter, by which others can notice that textures or their binding changed.
 */
#include "engine/render/Texture.h"

#include <GLES2/gl2.h>

#include "engine/render/Painter.h"

namespace {
unsigned changes = 0;
}

unsigned Texture::Changes() { return changes; }
void Texture::NoteChange() { changes++; }

Texture::Texture(int width, int height, const uint8_t* rgba, bool fine)
    : context_(GraphicsContext()), width_(width), height_(height), fine_(fine) {
    // Without a context the object still knows its size, and Id() gives 0.
    if (!context_) return;
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    // OpenGL ES 2 needs clamping for sizes that aren't powers of two.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA,
                 fine ? GL_UNSIGNED_BYTE : GL_UNSIGNED_SHORT_4_4_4_4, rgba);
    NoteChange();
}

Texture::~Texture() {
    if (!Id()) return;
    Painter::Get().Flush();  // draws what still needs this texture
    glDeleteTextures(1, &id_);
    NoteChange();
}

// After a change of context the old number may name a stranger's texture, so it is no longer given
// out.
unsigned Texture::Id() const { return context_ == GraphicsContext() ? id_ : 0; }

void Texture::Write(int x, int y, int width, int height, const uint8_t* rgba) {
    if (!Id()) return;
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
    NoteChange();
}
