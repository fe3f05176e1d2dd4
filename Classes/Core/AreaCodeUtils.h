// Where the player is, as a lower case country code of two letters. What the device once answered stays; it
// is asked again while the answer is empty.
#pragma once

#include <string>

class AreaCodeUtils {
public:
    static void Init();
    static std::string GetAreaCode();  // "us" when nobody knows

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
    // Ask the device anew.
    static bool IsNativeDeviceUA();
    static bool IsNativeDeviceIR();
    static bool IsNativeDeviceCN();

private:
    inline static std::string _geo, _localAreaCode;
};
