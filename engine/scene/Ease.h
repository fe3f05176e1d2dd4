// The curves by which an animation's share of time becomes its share of the way.
#pragma once

class Ease {
public:
    enum class Curve { Linear, Sine, Quad, Quart, Expo, Circle, Back, Elastic, Bounce, Rate };
    enum class Form { In, Out, InOut };

    constexpr Ease() = default;
    // The parameter is the period of Elastic or the exponent of Rate.
    constexpr Ease(Curve curve, Form form, float parameter = 0.3f)
        : curve_(curve), form_(form), parameter_(parameter) {}

    float operator()(float t) const;  // Back and Elastic go beyond 0..1
    constexpr bool IsLinear() const { return curve_ == Curve::Linear; }
    bool operator==(const Ease&) const = default;

private:
    Curve curve_ = Curve::Linear;
    Form form_ = Form::In;
    float parameter_ = 0;
};

inline constexpr Ease Linear;
inline constexpr Ease SineIn{Ease::Curve::Sine, Ease::Form::In}, SineOut{Ease::Curve::Sine, Ease::Form::Out},
    SineInOut{Ease::Curve::Sine, Ease::Form::InOut};
inline constexpr Ease QuadIn{Ease::Curve::Quad, Ease::Form::In}, QuadOut{Ease::Curve::Quad, Ease::Form::Out},
    QuadInOut{Ease::Curve::Quad, Ease::Form::InOut};
inline constexpr Ease QuartIn{Ease::Curve::Quart, Ease::Form::In};
inline constexpr Ease ExpoIn{Ease::Curve::Expo, Ease::Form::In}, ExpoOut{Ease::Curve::Expo, Ease::Form::Out};
inline constexpr Ease CircleIn{Ease::Curve::Circle, Ease::Form::In},
    CircleOut{Ease::Curve::Circle, Ease::Form::Out};
inline constexpr Ease BackIn{Ease::Curve::Back, Ease::Form::In}, BackOut{Ease::Curve::Back, Ease::Form::Out},
    BackInOut{Ease::Curve::Back, Ease::Form::InOut};
inline constexpr Ease BounceOut{Ease::Curve::Bounce, Ease::Form::Out};
constexpr Ease ElasticIn(float period = 0.3f) { return {Ease::Curve::Elastic, Ease::Form::In, period}; }
constexpr Ease ElasticOut(float period = 0.3f) { return {Ease::Curve::Elastic, Ease::Form::Out, period}; }
// RateIn is t^r and RateOut t^(1/r), which isn't its mirror image.
constexpr Ease RateIn(float r) { return {Ease::Curve::Rate, Ease::Form::In, r}; }
constexpr Ease RateOut(float r) { return {Ease::Curve::Rate, Ease::Form::Out, r}; }
constexpr Ease RateInOut(float r) { return {Ease::Curve::Rate, Ease::Form::InOut, r}; }
// By its name in a layout or animation file ("backOut"); Linear for an unknown one.
Ease EaseByName(const char* name);
