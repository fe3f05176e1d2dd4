/*
 * Works out the player's country from two device sources and answers yes or no questions about it.
 * Both answers are kept in lower case in static strings that Init fills, and GetAreaCode calls
 * Init itself, so callers need no setup. The IsNativeDevice tests bypass the kept strings and can
 * therefore differ from them.
 */
#include "Core/AreaCodeUtils.h"

#include <set>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Platform/QORNativeDevice.h"

namespace {

// Changes just the ASCII letters, whatever the locale: "VN" becomes "vn".
std::string Lower(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}

}  // namespace

void AreaCodeUtils::Init() {
    // An empty answer isn't kept, so each source is asked again at the next call until it knows.
    if (_geo.empty()) {
        _geo = Lower(QORNativeDevice::GetAreaCode());
        Logger::Dev(LogTag::kQORNativeDevice, "Init _geo = %s", _geo.c_str());
    }
    if (_localAreaCode.empty()) {
        _localAreaCode = Lower(QORNativeDevice::GetLocalAreaCode());
        Logger::Dev(LogTag::kQORNativeDevice, "Init _localAreaCode = %s", _localAreaCode.c_str());
    }
}

std::string AreaCodeUtils::GetAreaCode() {
    Init();
    // _geo wins over _localAreaCode. The fallback isn't stored, so a later call can still return
    // the real country.
    return !_geo.empty() ? _geo : !_localAreaCode.empty() ? _localAreaCode : "us";
}

bool AreaCodeUtils::IsCN() { return GetAreaCode() == "cn"; }
bool AreaCodeUtils::IsID() { return GetAreaCode() == "id"; }
bool AreaCodeUtils::IsIN() { return GetAreaCode() == "in"; }
bool AreaCodeUtils::IsMY() { return GetAreaCode() == "my"; }
bool AreaCodeUtils::IsTH() { return GetAreaCode() == "th"; }

bool AreaCodeUtils::IsPH_VN() {
    const std::string code = GetAreaCode();
    return code == "ph" || code == "vn";
}

bool AreaCodeUtils::IsAsia() {
    static const std::set<std::string> codes = {
        "af", "am", "az", "bh", "bd", "bt", "bn", "kh", "cn", "cy", "ge", "hk", "in", "id", "ir", "iq", "il",
        "jo", "jp", "kz", "kp", "kr", "kw", "kg", "la", "lb", "mo", "my", "mv", "mn", "mm", "np", "om", "pk",
        "ps", "ph", "qa", "sa", "sg", "lk", "sy", "tj", "th", "tw", "tr", "tm", "ae", "uz", "vn", "ye"};
    // The fallback "us" isn't in the set, so an unknown country counts as outside Asia.
    return codes.contains(GetAreaCode());
}

bool AreaCodeUtils::IsUA(const std::string& code) { return Lower(code) == "ua"; }
bool AreaCodeUtils::IsIR(const std::string& code) { return Lower(code) == "ir"; }
bool AreaCodeUtils::IsCN(const std::string& code) { return Lower(code) == "cn"; }

bool AreaCodeUtils::IsNativeDeviceUA() { return IsUA(QORNativeDevice::GetAreaCode()); }
bool AreaCodeUtils::IsNativeDeviceIR() { return IsIR(QORNativeDevice::GetAreaCode()); }
bool AreaCodeUtils::IsNativeDeviceCN() { return IsCN(QORNativeDevice::GetAreaCode()); }
