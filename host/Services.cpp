// Clipboard, browser, network and archives; and what a desktop only writes down.
#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>

#include "engine/base/Archive.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "engine/scene/Scheduler.h"
#include "host/Answers.h"

namespace {

const std::string kNative = kBridge + "androidnative/";

// An interface other than the loopback is up and has an address.
bool IsOnline() {
    // When the list can't be read, the machine counts as offline.
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool online = false;
    // The list has an entry for each address, so an interface can appear several times; the first
    // match ends the loop. The address is null for an interface that has none, and is therefore
    // tested before its family. This looks at the machine's own interfaces only and sends nothing.
    for (const ifaddrs* one = all; one && !online; one = one->ifa_next)
        online =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6) &&
            (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(all);
    return online;
}

std::string ClipboardText() {
    // SDL allocates this text, so it's copied first and then released with SDL_free, which accepts
    // null.
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

std::string Quoted(const std::string& text) {
    std::string quoted = "\"";
    for (char c : text) {
        char code[8] = {c, 0};
        if (c == '"' || c == '\\') std::snprintf(code, sizeof code, "\\%c", c);
        // Without the cast, UTF-8 bytes would be negative where char is signed, and would be taken
        // for control characters. The longest code has 6 characters and its closing zero, which
        // fits into 8.
        if (static_cast<unsigned char>(c) < ' ') std::snprintf(code, sizeof code, "\\u%04x", c);
        quoted += code;
    }
    return quoted + "\"";
}

void RegisterClipboard() {
    using Arguments = HostCalls::Arguments;
    // SDL returns 0 for success. Both classes below use this function, and it reads only the first
    // argument.
    const HostMethod copy = [](const Arguments& text) {
        return SDL_SetClipboardText(text[0].AsText().c_str()) == 0;
    };
    // The clipboard's text doesn't come back as the result of the call, which is empty, but in a
    // separate answer.
    RegisterMethods(kCommon, {{"CopyToClipboard", copy}, {"GetStringFromClipboard", [](const Arguments&) {
                                                              HostAnswers::Get().Answer(
                                                                  kCommon, "HandleGetStringFromClipboard",
                                                                  {ClipboardText()});
                                                              return Value();
                                                          }}});
    RegisterMethods(kNative + "AndroidNativeClipboard",
                    {{"setString",
                      [copy](const Arguments& all) {
                          // Here the text comes first and the request's number second; getString
                          // gets the number as its first argument.
                          AnswerRequest(all[1].AsInt(),
                                        copy(all).AsBool() ? R"({"result":true})" : R"({"result":false})");
                          return Value();
                      }},
                     {"getString", [](const Arguments& all) {
                          AnswerRequest(all[0].AsInt(), "{\"text\":" + Quoted(ClipboardText()) + "}");
                          return Value();
                      }}});
}

void RegisterNetwork() {
    const HostMethod online = [](const HostCalls::Arguments&) { return IsOnline(); };
    RegisterMethods(kCommon, {{"isInternetConnect", online}, {"IsNetworkReachability", online}});
    // Whatever connection there is counts as WiFi, a cable too, and never as a mobile network.
    RegisterMethods(
        kNative + "AndroidNativeReachability",
        {{"isReachable", online}, {"isReachableViaWiFi", online}, {"isReachableViaWWAN", Always(false)}});

    // Static, since the timer's function reads and changes it long after this function has
    // returned. Its address also serves as the timer's target.
    static bool was_online = IsOnline();
    // Only a change is announced. The state at the start isn't, and an outage that begins and ends
    // between two checks goes unnoticed.
    Scheduler::Get().Every(&was_online, "network", {.interval = 3}, [](float) {
        if (IsOnline() == was_online) return;
        // The two values differ here, so flipping the old one gives the new one without asking the
        // system again.
        was_online = !was_online;
        HostAnswers::Get().Answer(kNative + "AndroidNativeReachability", "onChangedNetwork",
                                  {was_online ? R"({"result":true})" : R"({"result":false})"});
    });
}

// For the team: players learn nothing from these lines.
HostMethod LoggedForTeam(const char* what) {
    // The log function is made once, but the mode is asked at each call, so the same registered
    // method can fall silent or speak up later. Outside developer mode the call returns an empty
    // value.
    return [log = Logged(what)](const HostCalls::Arguments& all) {
        return DeveloperMode() ? log(all) : Value();
    };
}

}  // namespace

void RegisterServices() {
    RegisterClipboard();
    RegisterNetwork();
    // Both paths are read by name from the first argument.
    RegisterMethods(kNative + "UnzipUtility", {{"unzip", [](const HostCalls::Arguments& all) {
                                                    return UnpackArchive(TextOf(all[0], "zip_file_path"),
                                                                         TextOf(all[0], "dest_directory"));
                                                }}});
    RegisterMethods(kCommon,
                    {
                        {"openUrl", [](const HostCalls::Arguments& all) { return OpenUrl(all[0].AsText()); }},
                        {"ShowToast", LoggedForTeam("Toast:")},
                        {"ShowAlert", Logged("Alert:")},
                        {"IsSupportVibrateAction", Always(false)},
                        {"ContactUs", Logged("Contact:")},
                        {"ContactUsWithMoreInfo", Logged("Contact:")},
                        {"comment", Logged("Rating:")},
                    });
    RegisterMethods("NotificationManager", {{"addNoticfy", LoggedForTeam("Notification:")},
                                            {"cancelNoticfy", Always({})},
                                            {"checkNotificationEnterGame", Always({})}});
    // Each of these lines stands in the game's own log as well.
    for (const char* reporter : {"bugly/AndroidBridgeBugly", "firebase/AndroidBridgeFirebaseCrashlytics"})
        RegisterMethods(kBridge + "sdk/" + reporter, {{"log", Always({})}});
    // Each name serves twice: as the method that the game calls and as the label of its log line.
    for (const char* event :
         {"AnalysisSumEvent", "AnalysisParmsEvent", "AnalysisSumParmsEvent", "AnalysisLevelStartEvent",
          "AnalysisLevelSuccessEvent", "AnalysisLevelFailedEvent", "AnalyticResourceConsume",
          "AnalyticResourceProduct", "AnalyticUserLevel"})
        RegisterMethods("AnalyticsManager", {{event, LoggedForTeam(event)}});
}
