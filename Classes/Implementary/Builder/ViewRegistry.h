// Lets SceneBuilder make and cast views without including their classes: each view registers itself in its
// own source file.
#pragma once

#include "Core/Ids.h"
#include "engine/base/Object.h"

class ViewLogic;

struct ViewClass {
    Ref<ViewLogic> (*make)(EViewId id) = nullptr;
    void* (*cast)(ViewLogic* logic) = nullptr;  // to the view's own class; null if `logic` is of another one
};
// A later registration replaces an earlier one, an empty ViewClass removes it: tests set their own views.
bool RegisterView(const char* name, ViewClass view);
const ViewClass* FindView(const char* name);  // null: no such class

#define REGISTER_VIEW(Class)                                                              \
    static const bool Class##_registered =                                                \
        RegisterView(#Class, {[](EViewId id) { return Ref<ViewLogic>(Make<Class>(id)); }, \
                              [](ViewLogic* logic) -> void* { return dynamic_cast<Class*>(logic); }});
