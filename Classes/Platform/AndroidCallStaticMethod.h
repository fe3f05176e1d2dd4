// Calls of static methods of the application around the game. Each operation is named after what it gives
// and takes; its signature follows from that. A missing class or method is normal: one log line, and the
// answer false, 0 or an empty text.
//
//     AndroidCallStaticMethod::callVoidWithStringInt("com/orvane/tessmoor/bridge/Share", "share", json, id);
#pragma once

#include <optional>
#include <string>

#include "engine/base/Value.h"

namespace host_call {

// A null argument is written as a HashMap, so null can't stand for a missing text or number.
std::string Signature(Value::Kind result, const Value::List& arguments);
// No value when the method is missing.
std::optional<Value> Try(const std::string& class_path, const std::string& method, Value::Kind result,
                         const Value::List& arguments);
// `operation` and `tail` serve only the log line. A missing method gives an empty Value, which As
// then turns into the caller's type.
Value Run(const char* operation, const char* tail, const std::string& class_path, const std::string& method,
          Value::Kind result, const Value::List& arguments);
// Takes no arguments to describe, so it can't ask about methods with parameters.
bool Exists(const std::string& class_path, const std::string& method, Value::Kind result);

// The kind decides the result letter in the signature, such as Z for bool. A new result type needs
// a branch here and another in As, or the method would be looked up as one without result.
template <class Result>
constexpr Value::Kind KindOf() {
    // Types are compared exactly, without conversions: an unsigned int would match none of these
    // and end as None.
    if constexpr (std::is_same_v<Result, bool>) return Value::Kind::Bool;
    if constexpr (std::is_same_v<Result, int>) return Value::Kind::Int;
    if constexpr (std::is_same_v<Result, int64_t>) return Value::Kind::Long;
    if constexpr (std::is_same_v<Result, float>) return Value::Kind::Float;
    if constexpr (std::is_same_v<Result, std::string>) return Value::Kind::Text;
    return Value::Kind::None;
}

// The counterpart of KindOf for the way back. For void no branch applies and the value is simply
// dropped.
template <class Wanted>
Wanted As(const Value& value) {
    if constexpr (std::is_same_v<Wanted, bool>) return value.AsBool();
    // An enum is read as its number, with no check that the number is one of its values.
    if constexpr (std::is_same_v<Wanted, int> || std::is_enum_v<Wanted>)
        return static_cast<Wanted>(value.AsInt());
    if constexpr (std::is_same_v<Wanted, int64_t>) return value.AsLong();
    if constexpr (std::is_same_v<Wanted, float>) return value.AsFloat();
    if constexpr (std::is_same_v<Wanted, std::string>) return value.AsText();
}

// One callable object per shape of call. The argument types are fixed where the object is
// declared, not where it is called, so an int passed for a double is converted first and the
// signature still says D.
template <class Result, class... Arguments>
struct Operation {
    const char* name;
    // Needs one mark for each argument, in the same order, as they are filled in by position.
    const char* tail = "";  // how the log line of a missing method shows the arguments

    // The arguments are taken by value and then moved into the list, so the caller's own texts
    // stay as they were.
    Result operator()(const std::string& class_path, const std::string& method,
                      Arguments... arguments) const {
        // The braces keep the arguments in their declared order, which is also their order in the
        // signature. A text and 7 for a void operation become two Values, the kind None and the
        // signature "(Ljava/lang/String;I)V".
        return As<Result>(
            Run(name, tail, class_path, method, KindOf<Result>(), {Value(std::move(arguments))...}));
    }
};

// Result is part of what is looked for: with bool the signature is "()Z", with void "()V". A probe
// has to have the same result type as the call that it guards.
template <class Result>
struct Probe {
    bool operator()(const std::string& class_path, const std::string& method) const {
        return Exists(class_path, method, KindOf<Result>());
    }
};

}  // namespace host_call

// The members are constant objects that are called like functions. They hold nothing but two
// literals, so calls share no state, and a new shape needs only one more line with its types and
// its tail.
class AndroidCallStaticMethod {
    using text = std::string;
    // The aliases fix the result and leave the arguments open. Mind the case: `text` is the string
    // type, `Text` an operation that returns one.
    template <class... A>
    using Void = host_call::Operation<void, A...>;
    template <class... A>
    using Bool = host_call::Operation<bool, A...>;
    template <class... A>
    using Int = host_call::Operation<int, A...>;
    template <class... A>
    using Float = host_call::Operation<float, A...>;
    template <class... A>
    using Text = host_call::Operation<text, A...>;

public:
    static constexpr host_call::Probe<void> isValidVoidWithVoid{};
    // Tells a missing method from one that answers false, which callBoolWithVoid alone can't do.
    static constexpr host_call::Probe<bool> isValidBoolWithVoid{};

    // Has no tail, so its log line ends after the method's name.
    static constexpr Void<> callVoidWithVoid{"callVoidWithVoid"};
    static constexpr Void<text> callVoidWithString{"callVoidWithString", ", value: %s"};
    static constexpr Void<text, int> callVoidWithStringInt{"callVoidWithStringInt",
                                                           ", strValue: %s, intValue = %d"};
    static constexpr Void<text, text> callVoidWithStringString{"callVoidWithStringString",
                                                               ", strValue1: %s, strValue2 = %s"};
    static constexpr Void<text, text, int> callVoidWithStringStringInt{
        "callVoidWithStringStringInt", ", strValue1: %s, strValue2 = %s, intValue = %d"};
    static constexpr Void<text, text, text, int> callVoidWithStringStringStringInt{
        "callVoidWithStringStringStringInt",
        ", strValue1: %s, strValue2 = %s, strValue3 = %s, intValue = %d"};
    // The number travels as a double, D in the signature. A Java method that takes a float there
    // is a different one and wouldn't be found.
    static constexpr Void<text, text, text, double> callVoidWithStringStringStringDouble{
        "callVoidWithStringStringStringDouble",
        ", strValue1: %s, strValue2 = %s, strValue3 = %s, doubleValue = %f"};
    static constexpr Void<text, text, text, text> callVoidWithStringStringStringString{
        "callVoidWithStringStringStringString",
        ", strValue1: %s, strValue2 = %s, strValue3 = %s, strValue4 = %s"};
    static constexpr Void<text, text, text, text, double> callVoidWithStringStringStringStringDouble{
        "callVoidWithStringStringStringStringDouble",
        ", strValue1: %s, strValue2 = %s, strValue3 = %s, strValue4 = %s, doubleValue = %f"};
    static constexpr Void<text, bool> callVoidWithStringBool{"callVoidWithStringBool",
                                                             ", strValue: %s, boolValue = %s"};
    // Differs from callVoidWithStringDouble only in F against D; the choice has to follow the Java
    // declaration.
    static constexpr Void<text, float> callVoidWithStringFloat{"callVoidWithStringFloat",
                                                               ", strValue: %s, floatValue = %f"};
    static constexpr Void<text, double> callVoidWithStringDouble{"callVoidWithStringDouble",
                                                                 ", strValue: %s, doubleValue = %f"};
    static constexpr Void<int> callVoidWithInt{"callVoidWithInt", ", intValue = %d"};
    static constexpr Void<int, int> callVoidWithIntInt{"callVoidWithIntInt",
                                                       ", intValue1 = %d, intValue2 = %d"};
    static constexpr Void<int, int, int> callVoidWithIntIntInt{
        "callVoidWithIntIntInt", ", intValue1 = %d, intValue2 = %d, intValue3 = %d"};
    // The number comes before the int, giving "(DI)V"; the order in the name is the order in Java.
    static constexpr Void<double, int> callVoidWithDoubleInt{"callVoidWithDoubleInt",
                                                             ", doubleValue: %f, intValue = %d"};
    static constexpr Void<bool> callVoidWithBool{"callVoidWithBool", ", boolValue = %s"};
    // Passes on only texts that aren't empty, maps of texts, and the list under "withTagsMatching".
    static void callVoidWithValueMap(const text& class_path, const text& method, const Value::Map& map);

    static constexpr Bool<> callBoolWithVoid{"callBoolWithVoid"};
    static constexpr Bool<int> callBoolWithInt{"callBoolWithInt", ", intValue = %d"};
    static constexpr Bool<text> callBoolWithString{"callBoolWithString", ", strValue = %s"};
    static constexpr Bool<text, bool> callBoolWithStringBool{"callBoolWithStringBool",
                                                             ", strValue = %s, boolValue = %s"};
    static constexpr Bool<text, bool, bool> callBoolWithStringBoolBool{
        "callBoolWithStringBoolBool", ", strValue = %s, boolValue1 = %s, boolValue2 = %s"};
    // A 0 can also mean that the method is missing. Where that matters, host_call::Try keeps the
    // two apart.
    static constexpr Int<> callIntWithVoid{"callIntWithVoid"};
    static constexpr Int<text> callIntWithString{"callIntWithString", ", strValue = %s"};
    // Looks for "(Ljava/lang/String;IZ)I".
    static constexpr Int<text, int, bool> callIntWithStringIntBool{
        "callIntWithStringIntBool", ", strValue = %s, intValue = %d, boolValue = %s"};
    // An empty text may be the method's own answer or the sign of a missing one.
    static constexpr Text<> callStringWithVoid{"callStringWithVoid"};
    static constexpr Text<text> callStringWithString{"callStringWithString", ", value: %s"};
    static constexpr Text<text, int> callStringWithStringInt{"callStringWithStringInt",
                                                             ", strValue: %s, intValue = %d"};
    static constexpr Text<text, text> callStringWithStringString{"callStringWithStringString",
                                                                 ", strValue1: %s, strValue2 = %s"};
    static constexpr Text<text, text, bool> callStringWithStringStringBool{
        "callStringWithStringStringBool", ", strValue1: %s, strValue2 = %s, boolValue = %s"};
    static constexpr Float<text> callFloatWithString{"callFloatWithString", ", strValue = %s"};
    // Looks for "(Ljava/lang/String;FZ)F", with a float both going in and coming back.
    static constexpr Float<text, float, bool> callFloatWithStringFloatBool{
        "callFloatWithStringFloatBool", ", strValue = %s, floatValue = %f, boolValue = %s"};
};
