// What kind of device this is, and where.
#include <SDL.h>

#include <cstdlib>
#include <filesystem>

#include "host/Answers.h"

namespace {

// The defaults stand for whatever the system leaves unsaid, field by field: a reported "de"
// without a country gives "de" and "us".
struct Locale {
    std::string language = "en", country = "us";
};

// SDL hands out the player's languages in order of preference, and the first entry decides. Its
// country may be null. The whole list is one block, so a single SDL_free releases it, after both
// strings have been copied.
Locale ReadLocale() {
    Locale locale;
    if (SDL_Locale* found = SDL_GetPreferredLocales()) {
        if (found->language) locale.language = found->language;
        if (found->country) locale.country = found->country;
        SDL_free(found);
    }
    // Lower case is what the test for "cn" below relies on.
    for (char& c : locale.country) c = static_cast<char>(std::tolower(c));
    return locale;
}

// "Europe/Berlin"
std::string ReadTimeZone() {
    // A set TZ wins over the system's link. POSIX allows a colon in front, so ":Europe/Berlin"
    // yields "Europe/Berlin".
    if (const char* zone = std::getenv("TZ"); zone && *zone) return zone[0] == ':' ? zone + 1 : zone;
    std::error_code error;
    // With an error code read_symlink doesn't throw: a missing link gives an empty path, in which
    // nothing is found, hence "UTC".
    const std::string file = std::filesystem::read_symlink("/etc/localtime", error);
    const size_t at = file.find("zoneinfo/");
    // "zoneinfo/" has 9 characters, so "/usr/share/zoneinfo/Europe/Berlin" leaves "Europe/Berlin".
    return at == file.npos ? "UTC" : file.substr(at + 9);
}

}  // namespace

void RegisterDevice(const std::string& channel) {
    if (!channel.empty()) HostCalls::Get().Register(kCommon, "is" + channel + "Channel", Always(true));

    // Both are read once, at registration.
    const Locale locale = ReadLocale();
    const std::string zone = ReadTimeZone();
    std::string country = locale.country;
    // Only GetLocale takes the upper case: "de_DE" there, but "de" as the area code.
    for (char& c : country) c = static_cast<char>(std::toupper(c));
    const bool china_zone = zone == "Asia/Shanghai" || zone == "Asia/Chongqing" || zone == "Asia/Harbin" ||
                            zone == "Asia/Urumqi" || zone == "PRC";

    RegisterMethods(kCommon, {
                                 {"GetCurOrientation", Always(0)},
                                 {"IsNotchFullScreen", Always(false)},
                                 {"isPhone", Always(false)},
                                 {"isPad", Always(false)},
                                 {"isHarmonyOS", Always(false)},
                                 {"isBelowAndroidN", Always(false)},
                                 {"getAreaCode", Always(locale.country)},
                                 {"getLocalAreaCode", Always(locale.country)},
                                 {"GetLocale", Always(locale.language + "_" + country)},
                                 {"GetSystemLanguage", Always(locale.language)},
                                 {"IsChinaLocale", Always(locale.country == "cn")},
                                 {"GetTimeZone", Always(zone)},
                                 {"IsChinaTimeZone", Always(china_zone)},
                                 {"GetSystemDevice", Always("Desktop")},
                                 {"GetSystemVersion", Always(SDL_GetPlatform())},
                                 {"GetPackageName", Always("larderfell")},
                                 {"GetGameVersion", Always("3.77.5086")},
                                 {"GetGameVersionCode", Always(5086)},
                                 {"isAgreePrivacyPolicy", Always(true)},
                             });
}
