// The application's native methods: one for each row and class of the table of entries, made by the compiler.
#include <utility>

#include "Platform/Bridge/EntryTable.h"
#include "engine/base/HostAnswers.h"
#include "jni/Calls.h"
#include "jni/JavaValues.h"

namespace jni {

namespace {

using host_classes::kEntries;

template <char kLetter>
using JavaType = std::conditional_t<
    kLetter == 'S', jstring,
    std::conditional_t<
        kLetter == 'Z', jboolean,
        std::conditional_t<kLetter == 'J', jlong, std::conditional_t<kLetter == 'I', jint, void>>>>;

Value ToValue(JNIEnv* env, jstring text) { return FromJava(env, text); }
// A jboolean is an unsigned byte; the comparison makes it a real bool, so that the Value isn't a
// number.
Value ToValue(JNIEnv*, jboolean flag) { return flag != JNI_FALSE; }
Value ToValue(JNIEnv*, jlong number) { return int64_t{number}; }
Value ToValue(JNIEnv*, jint number) { return number; }

// Java calls a bare function pointer that can't carry data. Row and class are therefore template
// arguments, and each pair gets a function of its own that knows whom to ask. `kAt` counts the
// parameters and spells out their types.
template <size_t kRow, size_t kClass, size_t... kAt>
JavaType<kEntries[kRow].result> JNICALL Native(JNIEnv* env, jclass,
                                               JavaType<kEntries[kRow].parameters[kAt]>... arguments) {
    constexpr const EntryRow& row = kEntries[kRow];
    const Value::List values{ToValue(env, arguments)...};
    // Only rows with result S or Z wait for a value through Ask; the others just pass their
    // arguments to Answer.
    if constexpr (row.result == 'S')
        return ToJava(env, HostAnswers::Get().Ask(row.classes[kClass], row.name, values).AsText());
    else if constexpr (row.result == 'Z')
        return HostAnswers::Get().Ask(row.classes[kClass], row.name, values).AsBool();
    else
        HostAnswers::Get().Answer(row.classes[kClass], row.name, values);
}

struct NativeMethod {
    const EntryRow* row;
    const char* class_path;
    void* function;
};

// Lists one row's function for its class, then calls itself for the next class, until the array
// ends or holds a null. Classes A, B, null give two entries. The first class is taken unchecked,
// so each row needs at least one.
template <size_t kRow, size_t kClass, size_t... kAt>
void ListRow(std::vector<NativeMethod>& natives, std::index_sequence<kAt...> parameters) {
    constexpr const EntryRow& row = kEntries[kRow];
    natives.push_back({&row, row.classes[kClass], reinterpret_cast<void*>(&Native<kRow, kClass, kAt...>)});
    if constexpr (kClass + 1 < row.classes.size())
        if constexpr (row.classes[kClass + 1] != nullptr) ListRow<kRow, kClass + 1>(natives, parameters);
}

template <size_t... kRows>
std::vector<NativeMethod> ListNatives(std::index_sequence<kRows...>) {
    std::vector<NativeMethod> natives;
    (ListRow<kRows, 0>(natives, std::make_index_sequence<kEntries[kRows].parameters.size()>()), ...);
    return natives;
}

// Parameters "SI" with result V give "(Ljava/lang/String;I)V". Only S needs spelling out, as the
// other letters are JNI's own. This has to agree with JavaType, or Java would call the function
// with the wrong types.
std::string Signature(const EntryRow& row) {
    std::string signature;
    for (const char letter : "(" + std::string(row.parameters) + ")" + row.result)
        signature += letter == 'S' ? "Ljava/lang/String;" : std::string(1, letter);
    return signature;
}

// Registers the native methods with the application's classes. Skips classes that this channel's application
// lacks, and methods that a class doesn't declare.
void Bind(JNIEnv* env) {
    bool serves = false;
    for (const auto& [row, class_path, function] :
         ListNatives(std::make_index_sequence<std::size(kEntries)>())) {
        const Frame frame(env);
        const jclass type = env->FindClass(FullPath(class_path).c_str());
        // A class that isn't found leaves an exception pending, which must be cleared before the
        // next JNI call.
        if (Caught(env)) continue;
        // `exchange` returns false just once, so the first class found provides the loader. If
        // none is found, calls to Java are never set up.
        if (!std::exchange(serves, true)) ServeCalls(env, type);
        // Mutable strings, because some JNI headers declare these fields as char* without const.
        // They must outlive the registration below.
        std::string name = row->name, signature = Signature(*row);
        const JNINativeMethod method{name.data(), signature.data(), function};
        // Registered one at a time, so that a method its class doesn't declare can't keep the
        // others out. Its exception is cleared next.
        env->RegisterNatives(type, &method, 1);
        Caught(env);
    }
}

}  // namespace

}  // namespace jni

// Java calls this when it loads the library. Returning JNI_ERR makes the load fail; otherwise the
// result names the JNI version needed.
extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* machine, void*) {
    void* env = nullptr;
    if (machine->GetEnv(&env, JNI_VERSION_1_6) != JNI_OK) return JNI_ERR;
    jni::Bind(static_cast<JNIEnv*>(env));
    return JNI_VERSION_1_6;
}

// The one entry that applications also find by its name.
extern "C" JNIEXPORT void JNICALL Java_com_orvane_tessmoor_bridge_AndroidCommon_CallbackCPPFunction(
    JNIEnv* env, jclass, jint request, jstring json) {
    // Arguments go in the order of the Java declaration. A null `json` arrives as an empty text.
    HostAnswers::Get().Answer(host_classes::kAndroidCommon, "CallbackCPPFunction",
                              {request, jni::FromJava(env, json)});
}
