// How code that handles all tables alike finds one by the name of its class.
#pragma once

class TableLoader;

bool RegisterTable(const char* name, TableLoader* (*shared)());
TableLoader* FindTable(const char* name);  // none: no such class

// Once in the source file of each table, with its accessor where that isn't Shared plus the class's name.
#define REGISTER_TABLE_AS(Class, accessor) \
    static const bool Class##_registered = \
        RegisterTable(#Class, []() -> TableLoader* { return Class::accessor(); });
#define REGISTER_TABLE(Class) REGISTER_TABLE_AS(Class, Shared##Class)

// The same, and the accessor itself.
#define SHARED_TABLE(Class)         \
    REGISTER_TABLE(Class)           \
    Class* Class::Shared##Class() { \
        static Class table;         \
        return &table;              \
    }
