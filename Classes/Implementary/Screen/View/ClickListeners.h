// Makes widgets answer touches: a press shrinks the widget, a release makes it bounce, with the click's
// sound, and then the callback runs. The screen is locked from the press until then. One listener for each
// widget: a new one takes the place of the last.
#pragma once

#include <functional>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "engine/base/Math.h"

class Node;
class Widget;

class ClickListeners {
public:
    enum : EAudioId { kNoSound = -1, kButtonSound = 1, kAreaSound = 2 };

    // Buttons.
    static void AddClickListener(Widget* widget, Callback click, EAudioId sound = kButtonSound,
                                 bool animate = true);
    // Anything else that looks like a button.
    static void AddTouchListener(Widget* widget, Callback click, bool lock_ui = true,
                                 EAudioId sound = kButtonSound, bool animate = true);
    // The callbacks run at touch-down, at release, after the bounce, and when the finger left the widget.
    static void AddTouchListener(Widget* widget, Callback press, Callback release, Callback click,
                                 Callback cancel, bool lock_ui = true, EAudioId sound = kButtonSound,
                                 bool animate = true);
    static void AddTouchListener(Widget* widget, Callback release, Callback click, Callback cancel,
                                 bool lock_ui, EAudioId sound);
    // For a widget whose scale may change between two touches.
    static void AddTouchListenerExt(Widget* widget, Callback click, bool lock_ui = true,
                                    EAudioId sound = kButtonSound, bool animate = true);
    // Areas without feedback. After a touch the widget stays disabled for `retouch_delay` seconds.
    static void AddTouchListenerNormal(Widget* widget, Callback run, bool on_touch_down = true,
                                       EAudioId sound = kAreaSound, float retouch_delay = 0);
    // Tinted while touched, white afterwards.
    static void AddTouchListenerColor(Widget* widget, Callback run, Color tint = {220, 220, 220, 255},
                                      EAudioId sound = kAreaSound, float retouch_delay = 0);

    using OnTag = std::function<void(int tag)>;
    static void AddTouchListenerWithTag(Widget* widget, OnTag release, bool lock_ui = true,
                                        EAudioId sound = kButtonSound);
    static void AddTouchListenerWithTag(Widget* widget, OnTag release, OnTag click, bool lock_ui,
                                        EAudioId sound);
    using OnNode = std::function<void(Widget* widget)>;
    static void AddTouchListenerWithNode(Widget* widget, OnNode release, bool lock_ui = true,
                                         EAudioId sound = kButtonSound);
    static void AddTouchListenerWithNode(Widget* widget, OnNode release, OnNode click, bool lock_ui,
                                         EAudioId sound);

    // The widget is squashed and stretched by a click, and with `idle` also breathes in between.
    static void SetBtnClickListener(Widget* widget, Callback click, bool idle = false, bool lock_ui = true,
                                    EAudioId sound = kButtonSound);
};
