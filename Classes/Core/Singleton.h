// The one object of a service: made at its first use, and anew at the first use after a purge. It isn't
// destroyed when the program exits: static objects may still call it then.
#pragma once

#include <memory>

template <class Service>
class Singleton {
public:
    static Service* Get() {
        if (!Held()) Held() = std::make_unique<Service>();
        return Held().get();
    }
    static void Purge() { Held().reset(); }

private:
    static std::unique_ptr<Service>& Held() {
        static auto* held = new std::unique_ptr<Service>;
        return *held;
    }
};
