#include "Implementary/Data/Dynamic/User/PlayerLists.h"

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"

#define LIST(Class, Accessor)                                                            \
    Class* PlayerLists::Accessor() {                                                     \
        return BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->Accessor(); \
    }
#include "Implementary/Builder/lists.def"
#undef LIST
