// The way to every runtime manager: RuntimeInfo::SharedGameLevel() and its like. RuntimeBuilder owns them.
#pragma once

class RuntimeManagers {
public:
#define MANAGER(Class, Accessor) static class Class* Accessor();
#include "Implementary/Builder/managers.def"
#undef MANAGER
};
