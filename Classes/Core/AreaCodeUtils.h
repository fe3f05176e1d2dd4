// The player's country, as a lower case code of two letters. The device is asked until it knows the country;
// its answer is kept.
#pragma once

#include <string>

class AreaCodeUtils {
public:
    static void Init();
    static std::string GetAreaCode();  // "us" while the device doesn't know

    static bool IsCN();
    static bool IsID();
    static bool IsIN();
    static bool IsMY();
    static bool IsTH();
    static bool IsPH_VN();
    static bool IsAsia();

    static bool IsUA(const std::string& code);
    static bool IsIR(const std::string& code);
    static bool IsCN(const std::string& code);
    // Ask the device at each call.
    static bool IsNativeDeviceUA();
    static bool IsNativeDeviceIR();
    static bool IsNativeDeviceCN();

private:
    inline static std::string _geo, _localAreaCode;
};
