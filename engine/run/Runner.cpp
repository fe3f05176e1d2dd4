/*
 * Opens the screen, launches the app and then drives it one frame at a time. Each Frame takes the
 * waiting events, works out the time step, runs the stage, and shows what changed. Events reach
 * the app through ApplySize, EnterBackground, EnterForeground and Close, which scripts and the
 * host can also cause from outside. `started_` keeps size changes and closing from an app that
 * hasn't launched, and once `closed_` is set or the stage quits, Frame returns false.
 */
#include "engine/run/Runner.h"

#include <SDL.h>

#include "engine/audio/Audio.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Leaks.h"
#include "engine/base/Log.h"
#include "engine/input/Touches.h"
#include "engine/net/Http.h"
#include "engine/net/WebSocket.h"
#include "engine/render/Painter.h"
#include "engine/run/App.h"
#include "engine/run/Stage.h"
#include "engine/run/WindowInput.h"

// Owns what SDL hands out and gives it back in reverse order: the graphics need the context, the
// context its window. Null members are skipped, so it also cleans up after an OpenWindow that
// failed halfway.
struct Runner::Screen {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::unique_ptr<WindowInput> input;

    ~Screen() {
        StopGraphics();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_Quit();
    }
};

namespace {

void SetIcon(SDL_Window* window, const std::string& file) {
    Pixels icon = DecodePicture(Files::Get().Read(file));
    if (icon.Empty()) return;
    // The surface borrows the pixels instead of copying them, so `icon` has to outlive it.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.rgba.data(), icon.width, icon.height, 32,
                                                              icon.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

}  // namespace

Runner::Runner(App& app, Options options) : app_(app), options_(std::move(options)) {}

Runner::~Runner() {
    // This runs before the members are destroyed, so the context in `screen_` still exists.
    Stage::Get().Reset();  // nodes may hold what belongs to the drawing context
}

bool Runner::Start() {
    if (options_.draws && !OpenWindow()) return false;
    if (options_.headless) {
        Audio::Get().SetSilent(true);
        // The wall clock runs with the frames, so an hour in the game is an hour for everything in it.
        if (!Clock::Get().IsFixed()) Clock::Get().Fix(Clock::Get().Seconds());
    }
    // The stage needs its size before the app launches and builds on it. As `started_` is still
    // false, the app gets no SizeChanged for this first size.
    ApplySize();
    started_ = app_.Launch();
    if (!started_) LogLine("The game did not start");
    // Taken after the launch, so that loading time doesn't end up in the first frame's step.
    last_frame_ = SDL_GetTicks64() / 1000.0;
    return started_;
}

bool Runner::OpenWindow() {
    const KeptMemory kept;  // the graphics driver's memory is no leak
    // Left to itself, SDL would use "offscreen" also for a player without a display.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, options_.headless ? "offscreen" : "x11,wayland,KMSDRM");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // fingers aren't reported as the mouse, too
    // Made before SDL starts, so that its destructor tidies up whichever of the next steps fails.
    screen_ = std::make_unique<Screen>();
    if (SDL_Init(SDL_INIT_VIDEO) != 0) {
        LogLine("No screen: %s (--headless needs none)", SDL_GetError());
        return false;
    }
    using Attribute = std::pair<SDL_GLattr, int>;
    // SDL applies these only to windows and contexts created afterwards.
    for (auto [name, value] : {Attribute{SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
                               {SDL_GL_CONTEXT_MAJOR_VERSION, 2},
                               {SDL_GL_CONTEXT_MINOR_VERSION, 0},
                               {SDL_GL_RED_SIZE, 8},
                               {SDL_GL_GREEN_SIZE, 8},
                               {SDL_GL_BLUE_SIZE, 8},
                               {SDL_GL_ALPHA_SIZE, 8},
                               {SDL_GL_DEPTH_SIZE, 24},
                               {SDL_GL_STENCIL_SIZE, 8}})
        SDL_GL_SetAttribute(name, value);

    int width = options_.width, height = options_.height;
    SDL_Rect desk;
    if (!options_.headless && SDL_GetDisplayUsableBounds(0, &desk) == 0 && desk.w > 0 && desk.h > 0) {
        // Only ever shrinks, and by one factor for both sides: 1580 x 720 on a desk 790 wide and
        // 700 high gets 0.5, so 790 x 360.
        const double fit = std::min({1.0, double(desk.w) / width, double(desk.h) / height});
        width = int(width * fit), height = int(height * fit);
    }
    screen_->window =
        SDL_CreateWindow(options_.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                         height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (screen_->window) screen_->context = SDL_GL_CreateContext(screen_->window);
    if (!screen_->context || !StartGraphics()) {
        LogLine("No OpenGL ES 2: %s", SDL_GetError());
        return false;
    }
    if (!options_.headless && !options_.icon.empty()) SetIcon(screen_->window, options_.icon);
    SDL_GL_SetSwapInterval(options_.headless ? 0 : 1);
    Painter::Get().SetUnseen(options_.headless);
    screen_->input = std::make_unique<WindowInput>(screen_->window);
    return true;
}

void Runner::ApplySize() {
    int width = options_.width, height = options_.height;
    // The size in pixels, which is larger than the window's own size on a dense display.
    if (screen_) SDL_GL_GetDrawableSize(screen_->window, &width, &height);
    const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    // An empty surface is ignored and the last size stays. After the start, an unchanged size is
    // not reported again.
    if (width <= 0 || height <= 0 || (started_ && size == Stage::Get().SurfaceSize())) return;
    Stage::Get().SetSurface(size);
    if (started_) app_.SizeChanged(width, height);
}

bool Runner::Frame() {
    Stage& stage = Stage::Get();
    if (screen_) HandleEvents();
    if (stage.Quitting() || closed_) return false;
    if (in_background_) {
        // With null, SDL leaves the event in the queue, and the next Frame handles it. The wait of
        // up to 100 ms keeps the loop from spinning.
        if (!options_.headless) SDL_WaitEventTimeout(nullptr, 100);
        return true;
    }

    const double now = SDL_GetTicks64() / 1000.0;
    // Headless, the step is fixed however long the computation took, so a run doesn't depend on
    // the machine's speed.
    const float dt = options_.headless ? Stage::kInterval : float(now - last_frame_);
    last_frame_ = now;
    seconds_ += dt;
    if (Clock::Get().IsFixed()) Clock::Get().Advance(dt);
    if (!shot_.empty()) Painter::Get().Redraw();
    if (options_.headless) {
        Http::WaitForAnswers();
        WebSocket::KeepPace();
    }
    stage.Frame(dt);

    if (!screen_) return !stage.Quitting();
    // The exchange empties `shot_`, which tells Shot that a frame got this far. The capture comes
    // before the swap, because the back buffer's content is undefined after it.
    if (!shot_.empty()) shot_ok_ = WritePng(std::exchange(shot_, {}), Painter::Get().Capture());
    if (Painter::Get().Changed()) SDL_GL_SwapWindow(screen_->window);
    WaitForFrame();
    return !stage.Quitting();
}

// The screen paces the frames. If it shows more than 60 a second, or doesn't wait at all, the game waits
// here.
void Runner::WaitForFrame() {
    if (options_.headless) return;
    // `last_frame_` is the start of this frame. If the work took 6 ms of 16.7, the delay is 10 ms,
    // rounded down; anything up to 1 ms is not waited for.
    const double left = Stage::kInterval - (SDL_GetTicks64() / 1000.0 - last_frame_);
    if (left > 0.001) SDL_Delay(static_cast<Uint32>(left * 1000));
}

void Runner::HandleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // Events behind the quit stay unhandled, since the run is over.
        if (event.type == SDL_QUIT) return Close();
        if (event.type != SDL_WINDOWEVENT) {
            screen_->input->Handle(event);
            continue;
        }
        switch (event.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
                ApplySize();
                break;
            case SDL_WINDOWEVENT_EXPOSED:
                Painter::Get().Redraw();
                break;
            case SDL_WINDOWEVENT_MINIMIZED:
                EnterBackground();
                break;
            case SDL_WINDOWEVENT_RESTORED:
                EnterForeground();
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                app_.ResignActive();
                break;
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                app_.BecomeActive();
                break;
        }
    }
}

void Runner::EnterBackground() {
    // A repeated call does nothing, so the app gets background and foreground strictly in turn.
    if (std::exchange(in_background_, true)) return;
    Touches::Get().CancelAll();
    app_.EnterBackground();
}

void Runner::EnterForeground() {
    if (!std::exchange(in_background_, false)) return;
    // Leaves the time in the background out of the next step.
    last_frame_ = SDL_GetTicks64() / 1000.0;
    app_.EnterForeground();
}

void Runner::Close() {
    // Works once. Before a successful launch it only sets `closed_`, and when the stage is
    // quitting already, the app isn't told.
    if (std::exchange(closed_, true) || !started_) return;
    if (!Stage::Get().Quitting()) app_.Close();
    Stage::Get().Quit();
}

void Runner::Resize(int width, int height) {
    // The window's new size comes back as an event.
    if (!options_.headless) return SDL_SetWindowSize(screen_->window, width, height);
    if (screen_) {
        // An offscreen surface keeps its size: the drawing context moves to a new one.
        SDL_Window* window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
        if (!window) return LogLine("No surface of %d x %d: %s", width, height, SDL_GetError());
        // The context moves over before its old window is destroyed, so it always has a surface.
        SDL_GL_MakeCurrent(window, screen_->context);
        SDL_DestroyWindow(std::exchange(screen_->window, window));
        Painter::Get().Redraw();
        // The input was made for the old window.
        screen_->input = std::make_unique<WindowInput>(window);
    }
    options_.width = width, options_.height = height;
    ApplySize();
}

bool Runner::Shot(const std::string& path) {
    shot_ = path;
    shot_ok_ = false;
    // Frame takes the path out of `shot_` only if it really draws. In the background, after the
    // end or without a screen it is left there, and the result stays false.
    Frame();
    if (!shot_.empty()) shot_.clear();  // no frame was drawn
    if (!shot_ok_) LogLine("%s: the picture could not be written", path.c_str());
    return shot_ok_;
}
