/*
 * Holds one map from class name to ViewClass, created on first use so that views registering
 * during static initialisation find it ready.
 */
#include "Implementary/Builder/ViewRegistry.h"

#include <map>
#include <string>

#include "Implementary/Screen/ViewLogic.h"

namespace {

std::map<std::string, ViewClass>& KnownViews() {
    static std::map<std::string, ViewClass> views;
    return views;
}

}  // namespace

bool RegisterView(const char* name, ViewClass view) {
    // True for a new name, false when an entry was replaced.
    return KnownViews().insert_or_assign(name, view).second;
}

const ViewClass* FindView(const char* name) {
    auto found = KnownViews().find(name);
    return found == KnownViews().end() || !found->second.cast ? nullptr : &found->second;
}
