// Keyframes: how a value changes over the frames of an animation, at 60 frames a second. Timelines of
// layouts, skeletons and armatures all play these.
//
// In files: [[frame, value, curve], ...]. The curve leads to the next key: "linear" (the default), "step", a
// Bezier [x1, y1, x2, y2] from (0, 0) to (1, 1), or the name of an Ease.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Ease.h"

inline constexpr float kFramesASecond = 60;

// The way from one key to the next.
class Pace {
public:
    static Pace Read(const Json& curve);
    float operator()(float t) const;

private:
    enum class Kind : uint8_t { Linear, Step, Bezier, Eased };
    Kind kind_ = Kind::Linear;
    Ease ease_;
    float x1_ = 0, y1_ = 0, x2_ = 1, y2_ = 1;
};

class KeyChannel {
public:
    using Value = std::array<float, 4>;

    // Values are numbers, lists of numbers, or colours "#rrggbb" with parts of 0..255, all scaled by `unit`.
    static KeyChannel Read(const Json& keys, float unit = 1);
    bool Empty() const { return keys_.empty(); }
    Value At(float frame) const;

private:
    struct Key {
        float frame;
        Value value;
        Pace pace;
    };
    std::vector<Key> keys_;
};

// Texts that change at certain frames. True is read as "1", false as an empty text.
class Switches {
public:
    static Switches Read(const Json& keys);
    bool Empty() const { return keys_.empty(); }
    const std::string& At(float frame) const;

private:
    std::vector<std::pair<float, std::string>> keys_;
};

// Events in a file: [[frame, "name"], ...], or {"frame": ..., "name": ...} for each.
struct FrameEvent {
    float frame;
    std::string name;
};
std::vector<FrameEvent> ReadEvents(const Json& events);  // in the order of their frames

// Moves through the frames of an animation, and reports the events that it passes.
class Playhead {
public:
    // How far, in frames, a sum of frame times may miss a whole frame by rounding errors.
    static constexpr float kTolerance = 0.01f;

    float Frame() const { return frame_; }
    void Go(float frame) { frame_ = frame, fresh_ = true; }

    // Moves on by `frames`, but not past `end`, and leaves the rest in `frames`. Calls `tell` for each event
    // that it passes, also for one on the frame set by Go. Stops calling, and returns false, when `tell`
    // returns false because a listener has changed what plays. Returns true once it has reached `end`.
    using Tell = std::function<bool(const FrameEvent&)>;
    bool Move(float& frames, float end, const std::vector<FrameEvent>& events, const Tell& tell);

private:
    float frame_ = 0;
    bool fresh_ = true;
};
