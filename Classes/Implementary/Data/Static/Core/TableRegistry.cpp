/*
 * Keeps each table's accessor under its class name; FindTable calls the accessor only when asked,
 * so registering a table doesn't construct it.
 */
#include "Implementary/Data/Static/Core/TableRegistry.h"

#include <map>
#include <string>

namespace {

// A static inside a function, because the macros register tables during static initialization,
// when a global map in this file might not exist yet.
std::map<std::string, TableLoader* (*)()>& Tables() {
    static std::map<std::string, TableLoader* (*)()> tables;
    return tables;
}

}  // namespace

bool RegisterTable(const char* name, TableLoader* (*shared)()) {
    return Tables().emplace(name, shared).second;
}

TableLoader* FindTable(const char* name) {
    auto found = Tables().find(name);
    return found == Tables().end() ? nullptr : found->second();
}
