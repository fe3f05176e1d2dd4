// Tells the game the kind of device, its language, country and time zone.
#include <SDL.h>

#include <cstdlib>
#include <filesystem>

#include "Implementary/Screen/View.h"
#include "engine/base/Files.h"
#include "host/core/Host.h"

namespace host {

namespace {

struct Locale {
    std::string language = "en", country = "us";
};

// Falls back to en and us for what the system leaves out. The country comes back in lower case, so
// US becomes us.
Locale ReadLocale() {
    Locale locale;
    // SDL lists the locales by preference, so the first is taken. The caller has to free the list.
    if (SDL_Locale* found = SDL_GetPreferredLocales()) {
        if (found->language) locale.language = found->language;
        if (found->country) locale.country = found->country;
        SDL_free(found);
    }
    for (char& c : locale.country) c = static_cast<char>(std::tolower(c));
    return locale;
}

// "Europe/Berlin"
std::string ReadTimeZone() {
    // TZ wins over the system's link. It may begin with a colon, so :Europe/Berlin becomes
    // Europe/Berlin.
    if (const char* zone = std::getenv("TZ"); zone && *zone) return zone[0] == ':' ? zone + 1 : zone;
    std::error_code error;
    // With an error code this doesn't throw: when /etc/localtime is missing or no link, the path
    // is empty and the answer is UTC.
    const std::string file = std::filesystem::read_symlink("/etc/localtime", error);
    const size_t at = file.find("zoneinfo/");
    // Skips the nine characters of zoneinfo/, so /usr/share/zoneinfo/Europe/Berlin gives
    // Europe/Berlin.
    return at == file.npos ? "UTC" : file.substr(at + 9);
}

}  // namespace

void AddDevice(Host& host) {
    const std::string asks_channel = "is" + host.options.channel + "Channel";
    if (!host.options.channel.empty()) host.gate.Add(kCommon, {{asks_channel.c_str(), true}});

    // With a store of China, the player is taken to be in China.
    Locale locale = ReadLocale();
    // Must come before the upper-case copy and the area codes, which are taken from it. The
    // language is untouched: en with a store of China gives en_CN.
    if (host.InChina()) locale.country = "cn";
    if (!host.options.language.empty()) locale.language = host.options.language;
    const std::string zone = ReadTimeZone();
    std::string country = locale.country;
    for (char& c : country) c = static_cast<char>(std::toupper(c));
    const bool china_zone = zone == "Asia/Shanghai" || zone == "Asia/Chongqing" || zone == "Asia/Harbin" ||
                            zone == "Asia/Urumqi" || zone == "PRC";
    // Starts at 0 and is shared by two answers and the turn line, so it lives as long as one of
    // them does.
    const auto orientation = std::make_shared<int>();

    const auto shared_file = [&host](const Call& call) {
        const std::string folder = host.options.device_folder + "/files/";
        Files::Get().CreateFolder(folder);
        return folder + call[0].AsText();
    };
    // Plain values are fixed when the methods are added; the orientation is read at each call.
    host.gate.Add(kCommon, {{"getSDCardPath", shared_file},
                            {"GetCurOrientation", [orientation](const Call&) { return *orientation; }},
                            {"IsNotchFullScreen", [orientation](const Call&) { return *orientation != 0; }},
                            {"isPhone", false},
                            {"isPad", false},
                            {"isHarmonyOS", false},
                            {"isBelowAndroidN", false},
                            {"getAreaCode", locale.country},
                            {"getLocalAreaCode", locale.country},
                            {"GetLocale", locale.language + "_" + country},
                            {"GetSystemLanguage", locale.language},
                            {"IsChinaLocale", locale.country == "cn"},
                            {"GetTimeZone", zone},
                            {"IsChinaTimeZone", china_zone},
                            {"GetSystemDevice", "Desktop"},
                            {"GetSystemVersion", SDL_GetPlatform()},
                            {"GetPackageName", "larderfell"},
                            {"GetGameVersion", "3.77.5086"},
                            {"GetGameVersionCode", 5086},
                            {"isAgreePrivacyPolicy", true}});

    // Stores the value before telling the game, so a question asked in return gets the new one.
    host.AddLine("turn", "turn ORIENTATION", 1, 1, [orientation](const Words& words) {
        *orientation = Value(words[0]).AsInt();
        HostAnswers::Get().Answer(kCommon, "HandleAndroidScreenOrientation", {*orientation});
        return "";
    });
    // The flag belongs to View and not to this host, so it is put back for each new one.
    View::are_slow = false;
    host.AddLine("views", "views kept", 1, 1, [](const Words& words) {
        View::are_slow = words[0] == "kept";
        return View::are_slow ? "" : Host::kMiswritten;
    });
    host.AddLine("screenshot", "screenshot FILE.png", 1, 1, [](const Words& words) {
        // The path is made absolute from the host's working folder; the file need not exist for
        // that.
        HostAnswers::Get().Answer(kNative + "ScreenShotListenManager", "ScreenshotHandler",
                                  {std::filesystem::absolute(words[0]).string()});
        return "";
    });
}

}  // namespace host
