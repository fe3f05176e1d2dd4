// Finds tables by the names of their classes, for code that handles all tables alike.
#pragma once

class TableLoader;

bool RegisterTable(const char* name, TableLoader* (*shared)());
TableLoader* FindTable(const char* name);  // null: no such class

// Each table's source file has one of these macros. REGISTER_TABLE_AS is for accessors that aren't called
// Shared plus the class's name.
#define REGISTER_TABLE_AS(Class, accessor) \
    static const bool Class##_registered = \
        RegisterTable(#Class, []() -> TableLoader* { return Class::accessor(); });
#define REGISTER_TABLE(Class) REGISTER_TABLE_AS(Class, Shared##Class)

// Registers the table, and defines its accessor.
#define SHARED_TABLE(Class)         \
    REGISTER_TABLE(Class)           \
    Class* Class::Shared##Class() { \
        static Class table;         \
        return &table;              \
    }
