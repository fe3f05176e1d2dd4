#include "Implementary/Builder/ViewRegistry.h"

#include <map>
#include <string>

#include "Implementary/Screen/ViewLogic.h"

namespace {

std::map<std::string, ViewClass>& Views() {
    static std::map<std::string, ViewClass> views;
    return views;
}

}  // namespace

bool RegisterView(const char* name, ViewClass view) { return Views().insert_or_assign(name, view).second; }

const ViewClass* FindView(const char* name) {
    auto found = Views().find(name);
    return found == Views().end() || !found->second.cast ? nullptr : &found->second;
}
