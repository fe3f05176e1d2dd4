// The game's calls of the application's static methods, from any thread.
#pragma once

#include <jni.h>

#include <string>

namespace jni {

// Puts the main package before a class that names none.
std::string FullPath(const std::string& class_path);

// From now on HostCalls looks in Java for methods that nobody has registered. `known` is any class of the
// application: threads that Java hasn't started need its loader to find the application's other classes.
void ServeCalls(JNIEnv* env, jclass known);

}  // namespace jni
