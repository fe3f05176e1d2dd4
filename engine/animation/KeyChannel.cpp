/*
 * Reads keyframes and events from Json and finds what they say for a given frame. The readers
 * bring keys and events into order of frame, because keys are found by binary search and
 * Playhead::Move stops at the first event beyond its step. A channel looks up the key before the
 * frame, and that key's Pace shapes the way to the next.
 */
#include "engine/animation/KeyChannel.h"

namespace {

// The index of the last key at or before `frame`; 0 if `frame` lies before all keys.
template <class Keys, class FrameOf>
size_t KeyAt(const Keys& keys, float frame, FrameOf frame_of) {
    // With keys at 0, 10 and 20, frame 10 gives index 1. Of several keys on one frame the last
    // wins, which allows a sudden jump. Empty keys also give 0, so callers must check Empty()
    // first.
    const auto next = std::upper_bound(keys.begin(), keys.end(), frame,
                                       [&](float at, const auto& key) { return at < frame_of(key); });
    return next == keys.begin() ? 0 : next - keys.begin() - 1;
}

// Returns the key's frame, but at least `last`. Complains if it's earlier: keys stand in order of frame.
float FrameOf(const Json& key, float last) {
    // A missing number becomes -1, which draws a complaint and then yields `last`.
    const float frame = key[0].Float(-1);
    if (!key.IsList() || key.Size() < 2 || frame < 0) key.Complain("a key is [frame, value, curve]");
    if (frame < last) key.Complain("key at frame %g after one at frame %g", frame, last);
    return std::max(frame, last);
}

// One coordinate of a cubic Bezier that starts at 0 and ends at 1, with control values a and b.
float Bezier(float a, float b, float s) {
    const float r = 1 - s;
    return 3 * a * s * r * r + 3 * b * s * s * r + s * s * s;
}

}  // namespace

Pace Pace::Read(const Json& curve) {
    Pace pace;
    if (curve.IsList()) {
        pace.kind_ = Kind::Bezier;
        // With both x in 0..1 the curve never runs back in time, so a solution for t can be
        // bracketed. The y values are free and may overshoot.
        pace.x1_ = std::clamp(curve[0].Float(), 0.f, 1.f);
        pace.y1_ = curve[1].Float();
        pace.x2_ = std::clamp(curve[2].Float(1), 0.f, 1.f);
        pace.y2_ = curve[3].Float(1);
        if (curve.Size() != 4) curve.Complain("a Bezier is [x1, y1, x2, y2]");
    } else if (curve.View() == "step") {
        pace.kind_ = Kind::Step;
    } else if (curve && curve.View() != "linear") {
        pace.kind_ = Kind::Eased;
        pace.ease_ = EaseByName(curve.Text().c_str());
        // An unknown name thus plays as linear.
        if (pace.ease_.IsLinear()) curve.Complain("no curve \"%s\"", curve.Text().c_str());
    }
    return pace;
}

float Pace::operator()(float t) const {
    switch (kind_) {
        case Kind::Linear:
            return t;
        case Kind::Step:
            return 0;
        case Kind::Eased:
            return ease_(t);
        case Kind::Bezier:
            break;
    }
    // Where the curve stands at time t: a few Newton steps, kept within the known bounds.
    float low = 0, high = 1, s = t;
    // If x is still short of t, s becomes the lower bound, otherwise the upper one. A flat slope
    // gives -1, which lies outside the bounds, so the middle is taken instead.
    for (int i = 0; i < 12; ++i) {
        const float miss = Bezier(x1_, x2_, s) - t;
        if (std::abs(miss) < 1e-5f) break;
        (miss < 0 ? low : high) = s;
        const float r = 1 - s;
        const float slope = 3 * x1_ * r * (1 - 3 * s) + 3 * x2_ * s * (2 - 3 * s) + 3 * s * s;
        const float next = slope > 1e-6f ? s - miss / slope : -1;
        s = next > low && next < high ? next : (low + high) / 2;
    }
    return Bezier(y1_, y2_, s);
}

KeyChannel KeyChannel::Read(const Json& keys, float unit) {
    KeyChannel channel;
    float last = 0;
    for (const Json& key : keys.Items()) {
        last = FrameOf(key, last);
        const Json& from = key[1];
        Value value{};
        if (from.IsText()) {
            const Color color = from.GetColor();
            value = {float(color.r), float(color.g), float(color.b), float(color.a)};
        } else if (from.IsList()) {
            for (size_t i = 0; i < std::min(from.Size(), value.size()); ++i) value[i] = from[i].Float();
        } else {
            // One number fills all four parts, so a scale of 2 applies to x and y. A short list
            // leaves the rest 0.
            value.fill(from.GetKind() == Json::Kind::Bool ? from.Bool() : from.Float());
        }
        for (float& part : value) part *= unit;
        channel.keys_.push_back({last, value, Pace::Read(key[2])});
    }
    return channel;
}

KeyChannel::Value KeyChannel::At(float frame) const {
    const size_t at = KeyAt(keys_, frame, [](const Key& key) { return key.frame; });
    const Key& from = keys_[at];
    // Holds the first value before the first key and the last one after the last key. Beyond this
    // line the next key lies later than `frame`, so the division below can't be by zero. From 10
    // at frame 0 to 30 at frame 20, linear, frame 5 gives a share of 0.25 and so 15.
    if (frame <= from.frame || at + 1 == keys_.size()) return from.value;
    const Key& to = keys_[at + 1];
    const float share = from.pace((frame - from.frame) / (to.frame - from.frame));
    Value value = from.value;
    for (size_t i = 0; i < value.size(); ++i) value[i] += (to.value[i] - value[i]) * share;
    return value;
}

Switches Switches::Read(const Json& keys) {
    Switches switches;
    float last = 0;
    for (const Json& key : keys.Items()) {
        last = FrameOf(key, last);
        switches.keys_.emplace_back(last, key[1].Bool() ? "1" : key[1].Text());
    }
    return switches;
}

const std::string& Switches::At(float frame) const {
    return keys_[KeyAt(keys_, frame, [](const auto& key) { return key.first; })].second;
}

std::vector<FrameEvent> ReadEvents(const Json& events) {
    std::vector<FrameEvent> list;
    for (const Json& event : events.Items()) {
        const Json& frame = event.IsMap() ? event["frame"] : event[0];
        const Json& name = event.IsMap() ? event["name"] : event[1];
        if (!frame.IsNumber() || !name.IsText()) event.Complain("an event is [frame, \"name\"]");
        list.push_back({frame.Float(), name.Text()});
    }
    // Stable, so events on the same frame keep the file's order.
    std::stable_sort(list.begin(), list.end(),
                     [](const FrameEvent& a, const FrameEvent& b) { return a.frame < b.frame; });
    return list;
}

bool Playhead::Move(float& frames, float end, const std::vector<FrameEvent>& events, const Tell& tell) {
    const float from = frame_;
    frame_ = std::max(from, std::min(from + frames, end));
    // From 28 with 5 frames and an end of 30, the head takes 2 and leaves 3.
    frames = std::max(0.f, frames - (frame_ - from));
    const float to = frame_;
    // Cleared before any call of `tell`, so that a Go from a listener stays in force.
    const bool fresh = std::exchange(fresh_, false);
    for (const FrameEvent& event : events) {
        if (event.frame > to + kTolerance) break;
        // If a step ends at 9.995, an event at 10 is told at once; the next step starts within the
        // tolerance and doesn't repeat it. After Go, an event on the starting frame is still due.
        const bool told = event.frame < from - kTolerance || (!fresh && event.frame <= from + kTolerance);
        if (!told && !tell(event)) return false;
    }
    return to >= end - kTolerance;
}
