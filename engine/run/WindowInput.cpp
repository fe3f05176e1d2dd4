/*
 * Turns SDL's events into touches, key releases and typed text. Handle sorts them by type, and
 * places pass through FromWindow or FingerPlace, so Touches works in design units. Backspace and
 * the back key serve the current TextReceiver if there is one, and Keys otherwise. The wheel makes
 * no touch: it sets the position of a ScrollView directly.
 */
#include "engine/run/WindowInput.h"

#include <SDL.h>

#include "engine/base/Clock.h"
#include "engine/base/Events.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ScrollView.h"

namespace {

constexpr int kMouse = 0;  // fingers count from 1

// SDL gives the mouse in window units, which on dense screens are larger than pixels. With a
// window 800 wide and a surface of 1600, x = 100 becomes 200 before FromPixels.
Vec2 FromWindow(SDL_Window* window, float x, float y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const Vec2 pixels = Stage::Get().SurfaceSize();
    return Stage::Get().FromPixels({x * pixels.x / float(width), y * pixels.y / float(height)});
}

// Keeps 24 bits of SDL's 64-bit id, so that it fits an int, and adds 1, so that no finger gets the
// mouse's 0.
int FingerId(const SDL_TouchFingerEvent& finger) { return 1 + int(finger.fingerId & 0xffffff); }

Vec2 FingerPlace(const SDL_TouchFingerEvent& finger) {
    // SDL gives a finger's place as a share of the window, 0 to 1, so the surface size alone turns
    // it into pixels.
    return Stage::Get().FromPixels(Vec2{finger.x, finger.y} * Stage::Get().SurfaceSize());
}

}  // namespace

WindowInput::WindowInput(SDL_Window* window) : window_(window) {
    // SDL may start with text input on. It stays off here until a keyboard is asked for.
    SDL_StopTextInput();
    text_starts_ =
        ScopedListener(EventDispatcher::OfEngine(), "keyboard_show", [](void*) { SDL_StartTextInput(); });
    text_ends_ =
        ScopedListener(EventDispatcher::OfEngine(), "keyboard_hide", [](void*) { SDL_StopTextInput(); });
}

void WindowInput::Handle(const SDL_Event& event) {
    Touches& touches = Touches::Get();
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                touches.Begin(kMouse, FromWindow(window_, event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            // `state` holds the buttons that are down. Without the left one there is no touch to
            // move.
            if (event.motion.state & SDL_BUTTON_LMASK)
                touches.Move(kMouse, FromWindow(window_, event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) touches.End(kMouse);
            break;
        case SDL_MOUSEWHEEL:
            Wheel(event.wheel.preciseX, event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
            touches.Begin(FingerId(event.tfinger), FingerPlace(event.tfinger));
            break;
        case SDL_FINGERMOTION:
            touches.Move(FingerId(event.tfinger), FingerPlace(event.tfinger));
            break;
        case SDL_FINGERUP:
            touches.End(FingerId(event.tfinger));
            break;
        case SDL_KEYDOWN:
            KeyDown(event.key.keysym.sym, event.key.keysym.mod & KMOD_CTRL);
            break;
        case SDL_KEYUP:
            KeyUp(event.key.keysym.sym);
            break;
        case SDL_TEXTINPUT:
            // Typed characters arrive here, already put together by the system's keyboard layout;
            // KeyDown handles only the keys that make no text event.
            if (TextReceiver* field = TextReceiver::Current()) field->Insert(event.text.text);
            break;
    }
}

void WindowInput::KeyDown(int key, bool with_control) {
    TextReceiver* field = TextReceiver::Current();
    if (key == SDLK_F11) {
        // The desktop kind of full screen includes this flag's bit, so the test sees both kinds.
        const bool full = SDL_GetWindowFlags(window_) & SDL_WINDOW_FULLSCREEN;
        SDL_SetWindowFullscreen(window_, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    }
    // F11 works at any time; the keys below need a field.
    if (!field) return;
    if (key == SDLK_BACKSPACE) field->DeleteBackward();
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) field->Insert("\n");
    if (key == SDLK_v && with_control) {
        // SDL hands over a copy that the caller must free, even when it is empty.
        char* text = SDL_GetClipboardText();
        if (text && *text) field->Insert(text);
        SDL_free(text);
    }
}

void WindowInput::KeyUp(int key) {
    switch (key) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            GoBack();
            break;
        case SDLK_BACKSPACE:
            // With a field open, KeyDown has already used the key to delete, so the game doesn't
            // get it too.
            if (!TextReceiver::Current()) Keys::Get().Release(Key::Backspace);
            break;
        case SDLK_F9:
            Accelerometer::Get().Inject({2.5, 2.5, 2.5, Clock::Get().Steady()});
            break;
    }
}

void WindowInput::GoBack() {
    // One press does one thing: the first Escape closes the keyboard, the next reaches the game.
    if (TextReceiver* field = TextReceiver::Current())
        field->DetachKeyboard();
    else
        Keys::Get().Release(Key::Back);
}

// The mouse wheel scrolls the list under the pointer, if the player may scroll it.
void WindowInput::Wheel(float x, float y) {
    constexpr float kStep = 60;
    int mouse_x = 0, mouse_y = 0;
    SDL_GetMouseState(&mouse_x, &mouse_y);
    Node* node = Touches::Get().At(FromWindow(window_, float(mouse_x), float(mouse_y)));
    while (node && !dynamic_cast<ScrollView*>(node)) node = node->Parent();
    // The loop ends at a ScrollView or at null, so the plain cast holds. Only the nearest view
    // counts: if it is disabled, none further out is tried.
    auto* view = static_cast<ScrollView*>(node);
    if (!view || !view->Enabled() || !view->TouchOn()) return;

    using Direction = ScrollView::Direction;
    Vec2 way{-x * kStep, -y * kStep};
    // A plain wheel has only y, so it drives a horizontal list too: y = 1 gives way.y = -60 and so
    // way.x = 60. A sideways wheel's own x goes first.
    if (view->GetDirection() == Direction::Horizontal) way = {way.x != 0 ? way.x : way.y * -1, 0};
    if (view->GetDirection() == Direction::Vertical) way.x = 0;
    // Ends any scrolling under way first, so that it doesn't work against the place set below.
    view->StopScrolling();
    view->SetContainerPosition(view->WithinEnds(view->ContainerPosition() + way));
}
