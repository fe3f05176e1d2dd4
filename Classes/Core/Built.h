// Lets the builders make objects without including their classes: each class registers itself in its own
// source file.
#pragma once

#include <memory>

#include "engine/base/Object.h"

struct Built {
    std::unique_ptr<Object> object;
    void* typed = nullptr;  // `object` as a pointer to its own class
};

bool RegisterBuilt(const char* name, Built (*build)());
Built Build(const char* name);

#define REGISTER_BUILT(Class)                                         \
    static const bool Class##_registered = RegisterBuilt(#Class, [] { \
        auto object = std::make_unique<Class>();                      \
        void* typed = object.get();                                   \
        return Built{std::move(object), typed};                       \
    });
