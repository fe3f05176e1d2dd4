// Gives access to every runtime manager, like SharedGameLevel(). RuntimeBuilder owns them.
#pragma once

class RuntimeManagers {
public:
#define MANAGER(Class, Accessor) static class Class* Accessor();
#include "Implementary/Builder/managers.def"
#undef MANAGER
};
