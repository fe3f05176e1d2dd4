// Makes and owns the runtime managers and collections. It initialises none of them, so it can be made at any
// moment of the launch.
#pragma once

#include <vector>

#include "Core/Built.h"

class RuntimeBuilder : public Object {
public:
    RuntimeBuilder();

#define MANAGER(Class, Accessor) class Class* Accessor() const;
#include "Implementary/Builder/managers.def"
#undef MANAGER

private:
    std::vector<Built> managers_;  // in the order of managers.def
};
