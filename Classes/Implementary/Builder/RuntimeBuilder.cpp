/*
 * Expands managers.def three times, into slot numbers, constructor calls and accessors, so an
 * accessor reads the slot at which the constructor pushed its object.
 */
#include "Implementary/Builder/RuntimeBuilder.h"

namespace {

enum ManagerSlot {
#define MANAGER(Class, Accessor) k##Accessor,
#include "Implementary/Builder/managers.def"
#undef MANAGER
};

}  // namespace

RuntimeBuilder::RuntimeBuilder() {
#define MANAGER(Class, Accessor) managers_.push_back(Build(#Class));
#include "Implementary/Builder/managers.def"
#undef MANAGER
}

#define MANAGER(Class, Accessor) \
    Class* RuntimeBuilder::Accessor() const { return static_cast<Class*>(managers_[k##Accessor].typed); }
#include "Implementary/Builder/managers.def"
#undef MANAGER
