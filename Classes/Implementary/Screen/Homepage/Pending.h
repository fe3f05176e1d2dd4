// What the title asks of services that aren't there yet.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Log.h"

namespace Pending {

// Takes arguments of whatever number and type and drops them, so callers need no matching
// signature.
template <class... Any>
void Tell(Any&&...) {
    NOT_BUILT("a service that the title calls");
}
template <class... Any>
bool Ask(Any&&...) {
    NOT_BUILT("a service that the title asks");
    return false;
}
// Answers before it returns, with a failure and code 0, so the caller's state must be ready
// beforehand.
inline void Login(const std::function<void(bool, int)>& answer) {
    NOT_BUILT("accounts");
    answer(false, 0);
}
// Reports success with an empty string; the failure callback stays unused.
inline void LoginChannel(const std::function<void(std::string)>& done,
                         const std::function<void(std::string, int)>&) {
    NOT_BUILT("accounts");
    done({});
}

}  // namespace Pending
