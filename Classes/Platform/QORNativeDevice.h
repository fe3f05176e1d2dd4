// Facts of the device.
#pragma once

#include <string>

class QORNativeDevice {
public:
    // Country codes; empty when the device doesn't tell.
    static std::string GetAreaCode();       // by place
    static std::string GetLocalAreaCode();  // by the device's settings
};
