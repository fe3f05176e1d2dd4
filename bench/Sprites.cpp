// 5,000 moving, turning, tinted sprites of 60 pictures: our frame time as a share of what SDL's own renderer
// needs for the same scene. At most 1.
#include <SDL.h>

#include <cmath>
#include <cstdio>
#include <vector>

#include "bench/Timing.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"

namespace {

constexpr int kSprites = 5000, kPictures = 60, kSmallest = 20, kFrames = 60;
constexpr float kWidth = 1580, kHeight = 720;

// A soft ball on a transparent ground, 20 to 79 pixels wide.
Pixels Ball(int number) {
    Pixels pixels;
    pixels.width = pixels.height = kSmallest + number;
    pixels.rgba.resize(static_cast<size_t>(pixels.width) * pixels.height * 4);
    const float middle = static_cast<float>(pixels.width) / 2;
    for (int y = 0; y < pixels.height; y++)
        for (int x = 0; x < pixels.width; x++) {
            const float away =
                std::hypot(static_cast<float>(x) - middle, static_cast<float>(y) - middle) / middle;
            // The ball is opaque up to three quarters of its radius and then fades out towards the
            // rim: at 0.875 of it, 4 - 4 * 0.875 = 0.5 gives an alpha of 127. The picture number
            // colours it, and 59 * 4 = 236 still fits a byte.
            pixels.Set(x, y,
                       {255, static_cast<uint8_t>(number * 4), static_cast<uint8_t>(200 - number),
                        static_cast<uint8_t>(std::clamp(4 - 4 * away, 0.f, 1.f) * 255)});
        }
    return pixels;
}

// Where sprite i is in a frame, for both renderers.
struct Pose {
    Vec2 place;
    float degrees;
    Color tint;

    // Depends on nothing but the sprite and the frame, so both renderers get the same scene.
    // Sprite 7 in frame 10 is at x = 7 * 37 + 10 * 3 = 289 and y = 7 * 53 + 20 = 391, turned by 49
    // + 30 = 79 degrees. fmod brings sprites that leave the surface back in at the other side.
    Pose(int i, int frame)
        : place{std::fmod(
                    static_cast<float>(i) * 37 + static_cast<float>(frame) * (1 + static_cast<float>(i % 5)),
                    kWidth),
                std::fmod(static_cast<float>(i) * 53 + static_cast<float>(frame) * 2, kHeight)},
          degrees(static_cast<float>((i * 7 + frame * 3) % 360)),
          tint{static_cast<uint8_t>(155 + i % 100), static_cast<uint8_t>(255 - i % 90), 255} {}
};

class Ours {
public:
    Ours() {
        // SDL reads these attributes when it creates the window and the context, so they have to
        // be set before both.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
        window_ = SDL_CreateWindow("", 0, 0, kWidth, kHeight, SDL_WINDOW_OPENGL);
        context_ = SDL_GL_CreateContext(window_);
        works = context_ && StartGraphics();
        std::vector<Ref<Picture>> pictures;
        for (int i = 0; i < kPictures; i++) pictures.push_back(Picture::FromPixels(Ball(i)));
        // Sprite i is child i of the root, which Draw relies on to find it, and shows picture i %
        // 60, as in the other renderer. Neighbours in the drawing order thus never share a
        // picture.
        for (int i = 0; i < kSprites; i++) root_->AddChild(Make<Sprite>(pictures[i % kPictures]));
    }

    void Draw(int frame) {
        // SDL's renderer draws in between and may have made a context of its own current.
        SDL_GL_MakeCurrent(window_, context_);
        for (int i = 0; i < kSprites; i++) {
            const Pose pose(i, frame);
            Node& sprite = *root_->Children()[i];
            sprite.SetPosition(pose.place);
            sprite.SetRotation(pose.degrees);
            sprite.SetColor(pose.tint);
        }
        Painter& painter = Painter::Get();
        painter.BeginFrame({kWidth, kHeight}, {kWidth, kHeight}, {}, 1);
        root_->Visit(painter, {}, 1);
        painter.EndFrame();
        shown = painter.Capture();  // waits until everything is drawn
        SDL_GL_SwapWindow(window_);
    }

    bool works = false;
    Pixels shown;

private:
    SDL_Window* window_;
    SDL_GLContext context_;
    Ref<Node> root_ = Make<Node>();
};

class Sdls {
public:
    Sdls() {
        // SDL uses the hint when it creates a texture, so it must come before the loop below.
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");  // as our painter draws
        renderer_ =
            SDL_CreateRenderer(SDL_CreateWindow("", 0, 0, kWidth, kHeight, 0), -1, SDL_RENDERER_ACCELERATED);
        works = renderer_;
        // Without a renderer no texture is made. main then stops before the first Draw.
        for (int i = 0; works && i < kPictures; i++) {
            const Pixels ball = Ball(i);
            textures_.push_back(SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                                  ball.width, ball.height));
            SDL_UpdateTexture(textures_[i], nullptr, ball.rgba.data(), ball.width * 4);
            SDL_SetTextureBlendMode(textures_[i], SDL_BLENDMODE_BLEND);
        }
        shown.width = kWidth, shown.height = kHeight;
        // Room for 1580 * 720 pixels of 4 bytes, which Draw overwrites in every frame.
        shown.rgba.resize(static_cast<size_t>(kWidth * kHeight) * 4);
    }

    void Draw(int frame) {
        SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
        SDL_RenderClear(renderer_);
        for (int i = 0; i < kSprites; i++) {
            const Pose pose(i, frame);
            SDL_Texture* texture = textures_[i % kPictures];
            const float side = static_cast<float>(kSmallest + i % kPictures);
            // A pose gives a sprite's middle with y going up, while SDL wants the top left corner
            // with y going down. Sprite 7 is 27 wide, so at (289, 391) its box starts at x = 289 -
            // 13.5 = 275.5 and y = 720 - 391 - 13.5 = 315.5.
            const SDL_FRect box{pose.place.x - side / 2, kHeight - pose.place.y - side / 2, side, side};
            // The tint belongs to the texture, which more than 80 sprites share, so it has to be
            // set again before each copy.
            SDL_SetTextureColorMod(texture, pose.tint.r, pose.tint.g, pose.tint.b);
            SDL_RenderCopyExF(renderer_, texture, nullptr, &box, pose.degrees, nullptr, SDL_FLIP_NONE);
        }
        // Reading the pixels makes SDL finish the frame within the measured time, as Capture does
        // for ours. It must come before the present, after which the back buffer's contents are
        // undefined.
        SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, shown.rgba.data(),
                             static_cast<int>(kWidth) * 4);
        SDL_RenderPresent(renderer_);
    }

    bool works = false;
    Pixels shown;

private:
    SDL_Renderer* renderer_;
    std::vector<SDL_Texture*> textures_;
};

// The share of pixels that differ visibly. Both renderers should draw the same.
double Difference(const Pixels& a, const Pixels& b) {
    size_t different = 0;
    // Goes pixel by pixel, four bytes each, and adds up how far red and green are apart: (100,
    // 100) against (120, 115) gives 35 and counts, as it's above 30. Blue and alpha play no part.
    // Both pictures must have the same size.
    for (size_t i = 0; i < a.rgba.size(); i += 4)
        different += std::abs(a.rgba[i] - b.rgba[i]) + std::abs(a.rgba[i + 1] - b.rgba[i + 1]) > 30;
    return static_cast<double>(different) / (kWidth * kHeight);
}

}  // namespace

int main() {
    // The hint picks the video driver, so it has no effect once SDL_Init has run.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_Init(SDL_INIT_VIDEO);
    Sdls sdls;
    Ours ours;
    if (!sdls.works || !ours.works) return std::printf("No drawing context: %s\n", SDL_GetError()), 1;

    // The renderers take turns, so that other programs slow down both.
    std::vector<double> our_times, sdls_times;
    for (int frame = 0; frame < kFrames; frame++) {
        sdls_times.push_back(SecondsOf([&] { sdls.Draw(frame); }));
        our_times.push_back(SecondsOf([&] { ours.Draw(frame); }));
    }
    const double our_time = Median(our_times), sdls_time = Median(sdls_times), ratio = our_time / sdls_time;
    // The draw calls and the differing pixels are those of the last frame. They are only printed:
    // the ratio alone decides the exit code.
    std::printf("ours: %.2f ms a frame, %d draw calls; SDL's: %.2f ms; %.1f %% of the pixels differ\n",
                our_time * 1000, Painter::Get().DrawCalls(), sdls_time * 1000,
                100 * Difference(ours.shown, sdls.shown));
    std::printf("frame time against SDL's renderer: %.2f (at most 1)\n", ratio);
    return ratio > 1;
}
