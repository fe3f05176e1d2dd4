/*
 * Expands managers.def into one static accessor per entry; each call goes through the shared
 * BuildersDirector to its current RuntimeBuilder, and no pointer is kept here.
 */
#include "Implementary/GameObject/RuntimeManagers.h"

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/RuntimeBuilder.h"

#define MANAGER(Class, Accessor)                                                            \
    Class* RuntimeManagers::Accessor() {                                                    \
        return BuildersDirector::SharedBuildersDirector()->GetRuntimeBuilder()->Accessor(); \
    }
#include "Implementary/Builder/managers.def"
#undef MANAGER
