#include "Platform/QORNativeDevice.h"

#include "engine/base/HostCalls.h"

namespace {

std::string Ask(const char* method) {
    const auto answer = HostCalls::Get().Call("Common", method, "()Ljava/lang/String;", {});
    return answer ? answer->AsText() : std::string();
}

}  // namespace

std::string QORNativeDevice::GetAreaCode() { return Ask("getAreaCode"); }
std::string QORNativeDevice::GetLocalAreaCode() { return Ask("getLocalAreaCode"); }
