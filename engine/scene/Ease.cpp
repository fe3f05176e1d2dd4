/*
 * Maps a share of time between 0 and 1 to a share of the way. In() holds the formula of each curve
 * in its accelerating form, and the call operator derives the other forms by mirroring or halving
 * it. EaseByName() splits a text into a curve stem and a form suffix.
 */
#include "engine/scene/Ease.h"

#include <cmath>
#include <string_view>

#include "engine/base/Angles.h"

namespace {

constexpr float kOvershoot = 1.70158f;

float Bounce(float t) {
    constexpr float k = 7.5625f, d = 2.75f;
    if (t < 1 / d) return k * t * t;
    if (t < 2 / d) return t -= 1.5f / d, k * t * t + 0.75f;
    if (t < 2.5f / d) return t -= 2.25f / d, k * t * t + 0.9375f;
    return t -= 2.625f / d, k * t * t + 0.984375f;
}

float In(Ease::Curve curve, float t, float parameter, float overshoot = kOvershoot) {
    switch (curve) {
        case Ease::Curve::Linear:
            return t;
        case Ease::Curve::Sine:
            return 1 - std::cos(t * kPi / 2);
        case Ease::Curve::Quad:
            return t * t;
        case Ease::Curve::Quart:
            return t * t * t * t;
        case Ease::Curve::Expo:
            return std::exp2(10 * (t - 1));
        case Ease::Curve::Circle:
            return 1 - std::sqrt(1 - t * t);
        case Ease::Curve::Back:
            return t * t * ((overshoot + 1) * t - overshoot);
        case Ease::Curve::Elastic:
            // At t = 1 the sine is that of minus a quarter turn, -1, so the curve arrives at
            // exactly 1 for every non-zero period.
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - parameter / 4) * 2 * kPi / parameter);
        case Ease::Curve::Bounce:
            return 1 - Bounce(1 - t);
        case Ease::Curve::Rate:
            return std::pow(t, parameter);
    }
    return t;
}

}  // namespace

float Ease::operator()(float t) const {
    // At 0, at 1 and beyond, t stays as it is: the ends are exact, and an overshooting curve around this one
    // may lead beyond them.
    if (t <= 0 || t >= 1 || curve_ == Curve::Linear) return t;
    switch (form_) {
        case Form::In:
            return In(curve_, t, parameter_);
        case Form::Out:
            // A true inverse instead of a mirror image: with exponent 2, 0.25 gives 0.5, where
            // mirroring would give 0.4375.
            if (curve_ == Curve::Rate) return std::pow(t, 1 / parameter_);
            return 1 - In(curve_, 1 - t, parameter_);
        case Form::InOut: {
            // Each half is scaled by 1/2, so Back needs the larger overshoot to still dip by about
            // 0.1 of the whole way.
            const float overshoot = kOvershoot * 1.525f;
            return t < 0.5f ? In(curve_, t * 2, parameter_, overshoot) / 2
                            : 1 - In(curve_, 2 - t * 2, parameter_, overshoot) / 2;
        }
    }
    return t;
}

Ease EaseByName(const char* name) {
    static constexpr struct {
        std::string_view name;
        Ease::Curve curve;
    } kCurves[] = {
        {"sine", Ease::Curve::Sine},       {"quad", Ease::Curve::Quad},     {"quart", Ease::Curve::Quart},
        {"expo", Ease::Curve::Expo},       {"circle", Ease::Curve::Circle}, {"back", Ease::Curve::Back},
        {"elastic", Ease::Curve::Elastic}, {"bounce", Ease::Curve::Bounce},
    };
    const std::string_view text = name ? name : "";
    for (const auto& [stem, curve] : kCurves) {
        // Case matters, and a stem without a valid form, such as "back", ends up as Linear.
        if (!text.starts_with(stem)) continue;
        const std::string_view form = text.substr(stem.size());
        if (form == "In") return {curve, Ease::Form::In};
        if (form == "Out") return {curve, Ease::Form::Out};
        if (form == "InOut") return {curve, Ease::Form::InOut};
    }
    return {};
}
