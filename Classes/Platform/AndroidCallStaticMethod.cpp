/*
 * Turns a call described by Values into a static Java call. Signature derives the Java types from
 * the arguments, Try makes the call, and Run adds the log line for a missing method. Exists asks
 * without calling. The map call at the end filters its content first and then takes the same way
 * through Run.
 */
#include "Platform/AndroidCallStaticMethod.h"

#include "Core/Logger.h"
#include "engine/base/HostCalls.h"

namespace host_call {

namespace {

const char* TypeCode(Value::Kind kind) {
    switch (kind) {
        case Value::Kind::Bool:
            return "Z";
        case Value::Kind::Int:
            return "I";
        case Value::Kind::Long:
            return "J";
        case Value::Kind::Float:
            return "F";
        case Value::Kind::Double:
            return "D";
        case Value::Kind::Text:
            return "Ljava/lang/String;";
        case Value::Kind::Map:
            return "Ljava/util/HashMap;";
        default:
            return "V";
    }
}

// Puts the next argument in place of each "%" and its letter.
std::string Fill(const char* tail, const Value::List& arguments) {
    std::string line;
    size_t next = 0;
    for (const char* at = tail; *at; ++at) {
        if (*at != '%') {
            line += *at;
            continue;
        }
        // Skips the letter, so %s, %d and %f are treated alike and exactly one letter must follow
        // each mark. ", intValue = %d" with 7 gives ", intValue = 7"; a mark without an argument
        // left vanishes.
        ++at;
        if (next < arguments.size()) line += arguments[next++].AsText();
    }
    return line;
}

}  // namespace

std::string Signature(Value::Kind result, const Value::List& arguments) {
    std::string signature = "(";
    // A null has no type of its own, but Java still needs one to find the method. A text and an
    // int without result give "(Ljava/lang/String;I)V".
    for (const Value& argument : arguments)
        signature +=
            TypeCode(argument.IsNone() ? Value::Kind::Map : argument.GetKind());  // only a map may be null
    return signature + ")" + TypeCode(result);
}

std::optional<Value> Try(const std::string& class_path, const std::string& method, Value::Kind result,
                         const Value::List& arguments) {
    return HostCalls::Get().Call(class_path, method, Signature(result, arguments), arguments);
}

Value Run(const char* operation, const char* tail, const std::string& class_path, const std::string& method,
          Value::Kind result, const Value::List& arguments) {
    const auto answer = Try(class_path, method, result, arguments);
    if (answer) return *answer;
    Logger::Info("AndroidCallStaticMethod", "FAILED %s => className: %s, methodName: %s%s", operation,
                 class_path.c_str(), method.c_str(), Fill(tail, arguments).c_str());
    return {};
}

bool Exists(const std::string& class_path, const std::string& method, Value::Kind result) {
    // The empty argument list means that only methods without parameters are found.
    return HostCalls::Get().Has(class_path, method, Signature(result, {}));
}

}  // namespace host_call

namespace {

Value AsTexts(const Value::List& list) {
    Value::List texts;
    for (const Value& item : list)
        if (std::string text = item.AsText(); !text.empty()) texts.push_back(std::move(text));
    // An empty list becomes null, while one holding nothing but empty texts becomes an empty list.
    return list.empty() ? Value() : Value(std::move(texts));
}

Value InnerMap(const Value::Map& map) {
    Value::Map inner;
    for (const auto& [key, value] : map) {
        // Entries with an empty key are left out, but empty texts stay, unlike in the outer map.
        // Lists are kept under any key here; other kinds are dropped.
        if (key.empty()) continue;
        if (value.GetKind() == Value::Kind::Text) inner[key] = value;
        if (value.GetKind() == Value::Kind::List) inner[key] = AsTexts(value.AsList());
    }
    return inner;
}

}  // namespace

void AndroidCallStaticMethod::callVoidWithValueMap(const text& class_path, const text& method,
                                                   const Value::Map& map) {
    Value::Map sent;
    for (const auto& [key, value] : map) {
        if (value.GetKind() == Value::Kind::Text && !value.AsText().empty()) sent[key] = value;
        if (value.GetKind() == Value::Kind::List && key == "withTagsMatching")
            sent[key] = AsTexts(value.AsList());
        if (value.GetKind() == Value::Kind::Map) sent[key] = InnerMap(value.AsMap());
    }
    // An empty `map` is sent as null. One whose entries were all filtered out is sent as an empty
    // map.
    host_call::Run("callVoidWithValueMap", "", class_path, method, Value::Kind::None,
                   {map.empty() ? Value() : Value(std::move(sent))});
}
