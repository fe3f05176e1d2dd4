#include "Core/Built.h"

#include <map>
#include <string>

namespace {

std::map<std::string, Built (*)()>& Builders() {
    static std::map<std::string, Built (*)()> builders;
    return builders;
}

}  // namespace

bool RegisterBuilt(const char* name, Built (*build)()) { return Builders().emplace(name, build).second; }

// A class that never registered is a fault of the build, not of the run.
Built Build(const char* name) { return Builders().at(name)(); }
