// Short questions to the host's classes, silent when the method is missing, and answers that count once.
#pragma once

#include <string>
#include <utility>

#include "engine/base/HostAnswers.h"

namespace host_facts {

inline const char kCommon[] = "Common";
inline const char kActivity[] = "AppActivity";

inline std::string HostText(const char* class_path, const char* method) {
    const auto answer = HostCalls::Get().Call(class_path, method, "()Ljava/lang/String;", {});
    return answer ? answer->AsText() : std::string();
}

inline std::string HostText(const char* class_path, const char* method, const std::string& argument) {
    const auto answer =
        HostCalls::Get().Call(class_path, method, "(Ljava/lang/String;)Ljava/lang/String;", {argument});
    return answer ? answer->AsText() : std::string();
}

inline bool Flag(const char* class_path, const char* method, bool fallback = false) {
    const auto answer = HostCalls::Get().Call(class_path, method, "()Z", {});
    return answer ? answer->AsBool() : fallback;
}

inline int Number(const char* class_path, const char* method, int fallback = 0) {
    const auto answer = HostCalls::Get().Call(class_path, method, "()I", {});
    return answer ? answer->AsInt() : fallback;
}

inline bool Tell(const char* class_path, const char* method, const char* signature = "()V",
                 const HostCalls::Arguments& arguments = {}) {
    return HostCalls::Get().Call(class_path, method, signature, arguments).has_value();
}

// Hears the first answer that brings at least `count` values.
inline void ListenOnce(const char* class_path, const char* entry, size_t count, HostAnswers::Hear hear) {
    HostAnswers::Get().Listen(class_path, entry,
                              [=, heard = false](const HostAnswers::Arguments& all) mutable {
                                  if (all.size() >= count && !std::exchange(heard, true)) hear(all);
                              });
}

}  // namespace host_facts
