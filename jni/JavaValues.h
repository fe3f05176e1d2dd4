// Values on their way to Java and back. Texts cross as UTF-16: what JNI calls UTF-8 is a dialect that spoils
// emoji.
#pragma once

#include <jni.h>

#include <string>

#include "engine/base/Value.h"

namespace jni {

// Releases the local references made while it exists. Java itself does so only for threads of its own.
class Frame {
public:
    explicit Frame(JNIEnv* env) : env_(env) { env->PushLocalFrame(kReferences); }
    Frame(const Frame&) = delete;
    ~Frame() { env_->PopLocalFrame(nullptr); }

private:
    static constexpr int kReferences = 32;
    JNIEnv* env_;
};

// Clears a pending exception; true: there was one. Call it before anything else. A failed lookup throws, too.
bool Caught(JNIEnv* env);

jstring ToJava(JNIEnv* env, const std::string& text);  // what is no UTF-8 becomes U+FFFD
std::string FromJava(JNIEnv* env, jstring text);       // null is empty
// An Integer, Float, Double, String, ArrayList or HashMap; null for other kinds.
jobject ToObject(JNIEnv* env, const Value& value);

}  // namespace jni
