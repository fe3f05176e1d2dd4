// Converts values for Java and back. Texts are passed as UTF-16, since JNI's variant of UTF-8 spoils emoji.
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

// Clears a pending exception, and returns whether there was one. Call this before Java is called again: a
// failed lookup throws, too.
bool Caught(JNIEnv* env);

jstring ToJava(JNIEnv* env, const std::string& text);  // bytes that aren't UTF-8 become U+FFFD
std::string FromJava(JNIEnv* env, jstring text);       // empty for null
// A Boolean, Integer, Float, Double, String, ArrayList or HashMap; null for other kinds.
jobject ToObject(JNIEnv* env, const Value& value);

}  // namespace jni
