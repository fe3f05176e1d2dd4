// How SceneBuilder makes a view and reaches its class without knowing either: each view makes itself known in
// its own source file.
#pragma once

#include "Core/Ids.h"
#include "engine/base/Object.h"

class ViewLogic;

struct ViewClass {
    Ref<ViewLogic> (*make)(EViewId id) = nullptr;
    void* (*cast)(ViewLogic* logic) = nullptr;  // to the class itself; none when it is another one
};
// A later one takes the place of an earlier, an empty one takes it away: tests set views of their own.
bool RegisterView(const char* name, ViewClass view);
const ViewClass* FindView(const char* name);  // none: no such class

#define REGISTER_VIEW(Class)                                                              \
    static const bool Class##_registered =                                                \
        RegisterView(#Class, {[](EViewId id) { return Ref<ViewLogic>(Make<Class>(id)); }, \
                              [](ViewLogic* logic) -> void* { return dynamic_cast<Class*>(logic); }});
