// Gives access to every runtime list. Most have a short name in ListShortcuts.h. DataBuilder owns them.
#pragma once

class PlayerLists {
public:
#define LIST(Class, Accessor) static class Class* Accessor();
#include "Implementary/Builder/lists.def"
#undef LIST
};
