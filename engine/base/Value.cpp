/*
 * Converts a value between its kinds and compares values. Numeric reads go through AsDouble, but
 * AsInt, AsUnsigned and AsLong first pick out the one alternative that a detour over double would
 * distort. The container readers and operator[] return references to static empty objects when the
 * kind or key doesn't fit, so lookups can be chained without checks.
 */
#include "engine/base/Value.h"

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <limits>
#include <type_traits>

namespace {

template <class T>
constexpr bool kIsNumber = std::is_arithmetic_v<T>;

// Returns the nearest value if `v` lies outside the target's range, where a plain cast would be undefined.
template <class To>
To Clamped(double v) {
    // NaN is the one value unequal to itself. Both range tests below are false for it, so without
    // this line it would reach the cast.
    if (!(v == v)) return 0;
    if (v <= static_cast<double>(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    // The test includes equality because the largest int64_t rounds up to 2^63 as a double, which
    // the cast couldn't hold. As unsigned, -3.5 gives 0 and 5e9 gives 4294967295.
    if (v >= static_cast<double>(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return static_cast<To>(v);
}

}  // namespace

Value::Value(List v) : data_(std::make_shared<const List>(std::move(v))) {}
Value::Value(Map v) : data_(std::make_shared<const Map>(std::move(v))) {}
Value::Value(IntMap v) : data_(std::make_shared<const IntMap>(std::move(v))) {}

double Value::AsDouble() const {
    return std::visit(
        [](const auto& v) -> double {
            using T = std::decay_t<decltype(v)>;
            if constexpr (kIsNumber<T>) return static_cast<double>(v);
            if constexpr (std::is_same_v<T, std::string>) return std::strtod(v.c_str(), nullptr);
            return 0;
        },
        data_);
}

int Value::AsInt() const {
    // Keeps the bits instead of clamping: 4294967295 becomes -1, and AsUnsigned turns -1 back into
    // 4294967295.
    if (auto* v = std::get_if<unsigned>(&data_)) return static_cast<int>(*v);
    return Clamped<int>(AsDouble());
}

unsigned Value::AsUnsigned() const {
    if (auto* v = std::get_if<int>(&data_)) return static_cast<unsigned>(*v);
    return Clamped<unsigned>(AsDouble());
}

int64_t Value::AsLong() const {
    // A double is exact for whole numbers only up to 2^53; larger ones would lose their low
    // digits.
    if (auto* v = std::get_if<int64_t>(&data_)) return *v;
    return Clamped<int64_t>(AsDouble());
}

bool Value::AsBool() const {
    // Text is judged as a word, not as a number, so "0.0" is true.
    if (auto* v = std::get_if<std::string>(&data_)) return !v->empty() && *v != "0" && *v != "false";
    return AsDouble() != 0;
}

std::string Value::AsText() const {
    return std::visit(
        [](const auto& v) -> std::string {
            using T = std::decay_t<decltype(v)>;
            if constexpr (std::is_same_v<T, std::string>) return v;
            if constexpr (std::is_same_v<T, bool>) return v ? "true" : "false";
            // bool is integral too, so its line must come first, or true would read as "1".
            if constexpr (std::is_integral_v<T>) return std::to_string(v);
            if constexpr (std::is_floating_point_v<T>) {
                char text[64];
                // Without a precision, to_chars writes the shortest text that reads back as the
                // same number: 0.1f gives "0.1".
                return {text, std::to_chars(text, text + sizeof text, v).ptr};
            }
            return {};
        },
        data_);
}

const Value::List& Value::AsList() const {
    static const List none;
    auto* v = std::get_if<std::shared_ptr<const List>>(&data_);
    return v ? **v : none;
}

const Value::Map& Value::AsMap() const {
    static const Map none;
    auto* v = std::get_if<std::shared_ptr<const Map>>(&data_);
    return v ? **v : none;
}

const Value::IntMap& Value::AsIntMap() const {
    static const IntMap none;
    auto* v = std::get_if<std::shared_ptr<const IntMap>>(&data_);
    return v ? **v : none;
}

const Value& Value::operator[](const std::string& key) const {
    static const Value none;
    const Map& map = AsMap();
    auto found = map.find(key);
    return found == map.end() ? none : found->second;
}

bool Value::operator==(const Value& other) const {
    // Nothing is converted here: the int 1 and the double 1.0 differ. Containers get cases of
    // their own because comparing data_ would compare their pointers, not their contents.
    if (GetKind() != other.GetKind()) return false;
    switch (GetKind()) {
        case Kind::List:
            return AsList() == other.AsList();
        case Kind::Map:
            return AsMap() == other.AsMap();
        case Kind::IntMap:
            return AsIntMap() == other.AsIntMap();
        default:
            return data_ == other.data_;
    }
}
