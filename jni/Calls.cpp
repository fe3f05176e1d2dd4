/*
 * Lets native code call static Java methods from any thread. ServeCalls stores the Java machine
 * and a class loader, then makes Find the fallback of HostCalls. Find looks a method up once and
 * keeps the result, a StaticMethod that converts its arguments, calls Java and converts the answer
 * back. Threads unknown to Java are attached when they first need it. Java's exceptions are
 * cleared here and never reach the callers.
 */
#include "jni/Calls.h"

#include <algorithm>
#include <map>
#include <mutex>

#include "Platform/Web/ServiceSettings.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Log.h"
#include "jni/JavaValues.h"

namespace jni {

namespace {

// ServeCalls sets both before it installs Find; everything else here relies on them.
JavaVM* machine = nullptr;
jobject loader = nullptr;

// Android's header wants a JNIEnv**, the header of a desktop's Java a void**.
struct EnvironmentPointer {
    void** env;
    operator void**() const { return env; }
    operator JNIEnv**() const { return reinterpret_cast<JNIEnv**>(env); }
};

// Attaches this thread to Java until the thread ends. Returns null if Java refuses.
JNIEnv* Environment() {
    struct Attachment {
        ~Attachment() {
            // Only an attachment made here is undone. Threads that Java started, or that others
            // attached, stay as they are.
            if (is_made) machine->DetachCurrentThread();
        }
        bool is_made = false;
    };
    // One per thread, destroyed when the thread ends. Java requires a thread to detach before it
    // exits.
    thread_local Attachment attachment;
    void* env = nullptr;
    // Later calls on the same thread find it attached and skip this. As a daemon, the thread
    // doesn't hold up Java's shutdown.
    if (machine->GetEnv(&env, JNI_VERSION_1_6) == JNI_EDETACHED)
        attachment.is_made =
            machine->AttachCurrentThreadAsDaemon(EnvironmentPointer{&env}, nullptr) == JNI_OK;
    return static_cast<JNIEnv*>(env);
}

jclass LoadClass(JNIEnv* env, std::string name) {
    // `loadClass` expects dots between packages, where the rest of JNI uses slashes.
    std::replace(name.begin(), name.end(), '/', '.');
    const jmethodID load =
        env->GetMethodID(env->GetObjectClass(loader), "loadClass", "(Ljava/lang/String;)Ljava/lang/Class;");
    const jobject type = env->CallObjectMethod(loader, load, ToJava(env, name));
    return Caught(env) ? nullptr : static_cast<jclass>(type);
}

// The value's kind picks the member of the union, and nothing compares it with the signature. Java
// reads the member that the signature names, so a parameter of type J needs a Long, not an Int.
jvalue ToArgument(JNIEnv* env, const Value& value) {
    switch (value.GetKind()) {
        case Value::Kind::Bool:
            return {.z = value.AsBool()};
        case Value::Kind::Int:
            return {.i = value.AsInt()};
        case Value::Kind::Long:
            return {.j = value.AsLong()};
        case Value::Kind::Float:
            return {.f = value.AsFloat()};
        case Value::Kind::Double:
            return {.d = value.AsDouble()};
        default:
            return {.l = ToObject(env, value)};
    }
}

struct StaticMethod {
    std::string name;
    // A global reference, because a local one would end with the lookup. It also keeps the class
    // loaded, without which `id` would lose its meaning.
    jclass type;  // kept for good
    jmethodID id;
    char result;  // the letter of the result's type in the signature

    // If the method throws, returns an empty value, which callers read as 0, false or an empty text.
    Value operator()(const Value::List& values) const {
        JNIEnv* env = Environment();
        if (!env) return {};
        const Frame frame(env);
        std::vector<jvalue> arguments;
        for (const Value& value : values) arguments.push_back(ToArgument(env, value));
        Value answer;
        jobject text = nullptr;
        if (result == 'V') env->CallStaticVoidMethodA(type, id, arguments.data());
        if (result == 'Z') answer = env->CallStaticBooleanMethodA(type, id, arguments.data()) != JNI_FALSE;
        if (result == 'I') answer = env->CallStaticIntMethodA(type, id, arguments.data());
        if (result == 'J') answer = int64_t{env->CallStaticLongMethodA(type, id, arguments.data())};
        if (result == 'F') answer = env->CallStaticFloatMethodA(type, id, arguments.data());
        // Such a result must be a String, since it is cast to jstring below.
        if (result == 'L') text = env->CallStaticObjectMethodA(type, id, arguments.data());
        // The exception has to be cleared before the text is read: JNI forbids most calls while
        // one is pending.
        if (!Caught(env)) return text ? FromJava(env, static_cast<jstring>(text)) : answer;
        LogLine("%s has thrown an exception", name.c_str());
        return {};
    }
};

HostCalls::Method LookUp(JNIEnv* env, const std::string& class_path, const std::string& name,
                         const std::string& signature) {
    const Frame frame(env);
    const jclass type = LoadClass(env, FullPath(class_path));
    const jmethodID id = type ? env->GetStaticMethodID(type, name.c_str(), signature.c_str()) : nullptr;
    // A missing class or method raises a Java exception. It is cleared, and an empty method stands
    // for "not there".
    if (Caught(env) || !id) return {};
    // The letter after the bracket gives the result: 'V' for "(I)V", 'L' for
    // "()Ljava/lang/String;".
    return StaticMethod{class_path + "." + name, static_cast<jclass>(env->NewGlobalRef(type)), id,
                        signature[signature.find(')') + 1]};
}

// Missing methods are remembered, too: asking again would cost an exception each time.
HostCalls::Method Find(const std::string& class_path, const std::string& name, const std::string& signature) {
    static std::mutex lock;
    static std::map<std::string, HostCalls::Method> methods;
    // The signature is part of the key because Java allows several methods of one name.
    const std::string key = class_path + "." + name + signature;
    std::unique_lock guard(lock);
    if (const auto found = methods.find(key); found != methods.end()) return found->second;
    guard.unlock();  // a class's initialiser may call the game
    JNIEnv* env = Environment();
    // Not remembered, unlike a missing method, so a later call can try again.
    if (!env) return {};
    const HostCalls::Method method = LookUp(env, class_path, name, signature);
    guard.lock();
    // Another thread may have looked up the same method meanwhile; its entry is then replaced by
    // an equivalent one.
    return methods[key] = method;
}

}  // namespace

std::string FullPath(const std::string& class_path) {
    // Nothing is put between the two, so the package must bring its own final slash.
    return class_path.find('/') == class_path.npos ? ServiceSettings::Get().java_package + class_path
                                                   : class_path;
}

void ServeCalls(JNIEnv* env, jclass known) {
    const Frame frame(env);
    env->GetJavaVM(&machine);
    const jmethodID get =
        env->GetMethodID(env->GetObjectClass(known), "getClassLoader", "()Ljava/lang/ClassLoader;");
    const jobject found = env->CallObjectMethod(known, get);
    // Without a loader the fallback isn't installed, so LoadClass never meets a null one.
    if (Caught(env) || !found) return;
    loader = env->NewGlobalRef(found);
    HostCalls::Get().SetFallback(Find);
}

}  // namespace jni
