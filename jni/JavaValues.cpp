/*
 * Converts values between the engine and Java. Texts are UTF-8 on one side and UTF-16 on the
 * other, and pass through whole code points, with U+FFFD in place of whatever is malformed. Lists
 * and maps become ArrayList and HashMap, whose members are converted by the same ToObject that
 * received the container. Caught is the shared way to find and clear a Java exception after a
 * call.
 */
#include "jni/JavaValues.h"

#include <bit>
#include <vector>

namespace jni {

namespace {

// UTF-16 writes a letter beyond 16 bits as two halves: a high one from 0xD800, then a low one from
// 0xDC00. No letter of its own lies between 0xD800 and 0xDFFF.
constexpr char32_t kReplacement = 0xFFFD, kHigh = 0xD800, kLow = 0xDC00, kBeyondHalves = 0xE000;
constexpr char32_t kBeyond16Bits = 0x10000, kLast = 0x10FFFF;
// Indexed by length in bytes: the least letter that needs that many. Decoding uses it to reject
// forms that are too long, encoding to choose the length.
constexpr char32_t kLeastOfLength[] = {0, 0, 0x80, 0x800, kBeyond16Bits};

bool IsHalf(char32_t letter) { return letter >= kHigh && letter < kBeyondHalves; }

// Takes one letter off the front of `bytes`, which must not be empty. At least one byte goes each
// time, so ToJava's loop ends on any input.
char32_t TakeLetter(std::string_view& bytes) {
    const unsigned char first = bytes.front();
    bytes.remove_prefix(1);
    // The leading ones of the first byte tell the length: none for ASCII, two to four for a longer
    // letter. A single one marks a continuation byte, which can't come first.
    const int length = std::countl_one(first);
    if (length == 0) return first;
    if (length == 1 || length > 4) return kReplacement;
    // The shift comes before the &. For E2 82 AC the mask is 0x0F, which leaves 2; the next bytes
    // make it 0x82 and then 0x20AC, the euro sign.
    char32_t letter = first & 0x7F >> length;
    for (int taken = 1; taken < length; ++taken, bytes.remove_prefix(1)) {
        // The byte that doesn't fit stays in `bytes` and starts the next letter: E2 41 gives
        // U+FFFD and then "A".
        if (bytes.empty() || (bytes.front() & 0xC0) != 0x80) return kReplacement;
        letter = letter << 6 | (bytes.front() & 0x3F);
    }
    // C0 80, for example, decodes to 0, which is less than the 0x80 that two bytes require, and so
    // is replaced.
    return letter < kLeastOfLength[length] || letter > kLast || IsHalf(letter) ? kReplacement : letter;
}

void AppendLetter(std::string& bytes, char32_t letter) {
    int length = 4;
    while (length > 1 && letter < kLeastOfLength[length]) --length;
    // The cast keeps the low byte. For 0x20AC the length is 3: 0xFF00 >> 3 ends in E0, and with
    // the top bits, 2, makes E2. The loop then adds 82 and AC.
    bytes += static_cast<char>((length > 1 ? 0xFF00 >> length : 0) | letter >> 6 * (length - 1));
    for (int rest = length - 2; rest >= 0; --rest)
        bytes += static_cast<char>(0x80 | (letter >> 6 * rest & 0x3F));
}

template <class... Arguments>
jobject New(JNIEnv* env, const char* class_path, const char* signature, Arguments... arguments) {
    const jclass type = env->FindClass(class_path);
    const jobject object = env->NewObject(type, env->GetMethodID(type, "<init>", signature), arguments...);
    // JNI allows this call even with an exception pending, so it may stand before Caught.
    env->DeleteLocalRef(type);
    return Caught(env) ? nullptr : object;
}

jobject ToList(JNIEnv* env, const Value::List& items) {
    const jobject list = New(env, "java/util/ArrayList", "()V");
    for (const Value& item : items) {
        const Frame frame(env);
        const jmethodID add = env->GetMethodID(env->GetObjectClass(list), "add", "(Ljava/lang/Object;)Z");
        env->CallBooleanMethod(list, add, ToObject(env, item));
        // An item whose `add` throws is dropped, and the loop goes on with the next.
        Caught(env);
    }
    return list;
}

jobject ToMap(JNIEnv* env, const Value::Map& members) {
    const jobject map = New(env, "java/util/HashMap", "()V");
    // A HashMap doesn't keep the order of `members`. It does accept null, which an empty member
    // becomes.
    for (const auto& [key, member] : members) {
        const Frame frame(env);
        const jmethodID put = env->GetMethodID(env->GetObjectClass(map), "put",
                                               "(Ljava/lang/Object;Ljava/lang/Object;)Ljava/lang/Object;");
        env->CallObjectMethod(map, put, ToJava(env, key), ToObject(env, member));
        Caught(env);
    }
    return map;
}

}  // namespace

// Ask after each JNI call that can throw, before making another. The exception is cleared as it is
// reported, so a second call returns false.
bool Caught(JNIEnv* env) {
    if (!env->ExceptionCheck()) return false;
    env->ExceptionClear();
    return true;
}

// NewStringUTF wouldn't do: it expects Java's modified UTF-8, which writes zero and letters beyond
// 16 bits differently.
jstring ToJava(JNIEnv* env, const std::string& text) {
    std::u16string units;
    for (std::string_view rest = text; !rest.empty();) {
        const char32_t letter = TakeLetter(rest);
        // 0x1F600 less 0x10000 is 0xF600. Its upper ten bits, 0x3D, give D83D, and the lower ten,
        // 0x200, give DE00.
        if (letter >= kBeyond16Bits) units += static_cast<char16_t>(kHigh + ((letter - kBeyond16Bits) >> 10));
        units += static_cast<char16_t>(letter >= kBeyond16Bits ? kLow + (letter & 0x3FF) : letter);
    }
    return env->NewString(reinterpret_cast<const jchar*>(units.data()), static_cast<jsize>(units.size()));
}

std::string FromJava(JNIEnv* env, jstring text) {
    if (!text) return {};
    const jsize count = env->GetStringLength(text);
    std::vector<jchar> units(count + 1);  // ends with a 0, since the loop looks one ahead
    env->GetStringRegion(text, 0, count, units.data());
    std::string bytes;
    for (jsize at = 0; at < count; ++at) {
        char32_t letter = units[at];
        // Joins a high half with the low half after it, and `++at` skips the second: D83D DE00
        // becomes 0x1F600 again. A half without its partner is replaced below.
        if (IsHalf(letter) && letter < kLow && IsHalf(units[at + 1]) && units[at + 1] >= kLow)
            letter = kBeyond16Bits + ((letter - kHigh) << 10) + (units[++at] - kLow);
        AppendLetter(bytes, IsHalf(letter) ? kReplacement : letter);
    }
    return bytes;
}

// Java's collections hold only objects, so numbers and flags are boxed here, whereas ToArgument
// passes them plain.
jobject ToObject(JNIEnv* env, const Value& value) {
    switch (value.GetKind()) {
        case Value::Kind::Bool:
            return New(env, "java/lang/Boolean", "(Z)V", value.AsBool());
        case Value::Kind::Int:
            return New(env, "java/lang/Integer", "(I)V", value.AsInt());
        case Value::Kind::Float:
            return New(env, "java/lang/Float", "(F)V", value.AsFloat());
        case Value::Kind::Double:
            return New(env, "java/lang/Double", "(D)V", value.AsDouble());
        case Value::Kind::Text:
            return ToJava(env, value.AsText());
        case Value::Kind::List:
            return ToList(env, value.AsList());
        case Value::Kind::Map:
            return ToMap(env, value.AsMap());
        default:
            return nullptr;
    }
}

}  // namespace jni
