// The way to every runtime list: UserInfo::GetLevelList() and its like. DataBuilder owns the lists.
#pragma once

class PlayerLists {
public:
#define LIST(Class, Accessor) static class Class* Accessor();
#include "Implementary/Builder/lists.def"
#undef LIST
};
