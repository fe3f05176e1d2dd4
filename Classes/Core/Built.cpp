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

// Throws for a class that isn't registered: only a mistake in the build can cause that.
Built Build(const char* name) { return Builders().at(name)(); }
