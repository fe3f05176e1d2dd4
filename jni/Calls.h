// The game's calls of the application's static methods, from any thread.
#pragma once

#include <jni.h>

#include <string>

namespace jni {

// Puts the main package before a class that names none.
std::string FullPath(const std::string& class_path);

// From now on HostCalls looks in Java for methods that nobody has registered. `known` is one of the
// application's classes: threads that Java hasn't started find the others only through its loader.
void ServeCalls(JNIEnv* env, jclass known);

}  // namespace jni
