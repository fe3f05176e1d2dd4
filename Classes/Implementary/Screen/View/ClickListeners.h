// What makes a widget live: a press shrinks it, a release makes it bounce, with the click's sound, and then
// the callback runs. The screen is locked from the press until then. One listener for each widget: a new one
// takes the place of the last.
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
    // Anything else that looks like one.
    static void AddTouchListener(Widget* widget, Callback click, bool lock_ui = true,
                                 EAudioId sound = kButtonSound, bool animate = true);
    // At touch-down, at release, after the bounce, and when the finger left the widget.
    static void AddTouchListener(Widget* widget, Callback press, Callback release, Callback click,
                                 Callback cancel, bool lock_ui = true, EAudioId sound = kButtonSound,
                                 bool animate = true);
    static void AddTouchListener(Widget* widget, Callback release, Callback click, Callback cancel,
                                 bool lock_ui, EAudioId sound);
    // Its scale may change between two touches.
    static void AddTouchListenerExt(Widget* widget, Callback click, bool lock_ui = true,
                                    EAudioId sound = kButtonSound, bool animate = true);
    // Areas without feedback. With a delay the widget rests that long after a touch.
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

    // Squash and stretch, and a breath of its own while idle.
    static void SetBtnClickListener(Widget* widget, Callback click, bool idle = false, bool lock_ui = true,
                                    EAudioId sound = kButtonSound);
};
