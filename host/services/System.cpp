// Clipboard, browser, network, archives, notifications, links and the help desk.
#include <SDL.h>

#include <sstream>

#include "engine/base/Archive.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "host/core/Host.h"

namespace host {

namespace {

// Prints what a phone would show, and a desktop doesn't.
auto Logged(const char* what, bool for_players = true) {
    return [=](const Call& call) {
        if (for_players || DeveloperMode()) LogLine("%s: %s", what, Spelled(call.arguments).c_str());
    };
}

void AddClipboard(Host& host) {
    // A game without a window leaves the desktop's clipboard alone.
    const auto own = host.options.headless ? std::make_shared<std::string>() : nullptr;
    const auto put = [own](const std::string& text) {
        if (own) *own = text;
        return own || SDL_SetClipboardText(text.c_str()) == 0;
    };
    const auto get = [own] {
        if (own) return *own;
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        return std::string(text ? text.get() : "");
    };
    host.gate.Add(kCommon, {{"CopyToClipboard", [put](const Call& call) { put(call[0].AsText()); }},
                            {"GetStringFromClipboard", [get](const Call& call) {
                                 call.Answer("HandleGetStringFromClipboard", {get()});
                             }}});
    host.gate.Add(kNative + "AndroidNativeClipboard",
                  {{"setString",
                    [put](const Call& call) {
                        call.AnswerRequest({{"result", put(call[0].AsText())}});
                    }},
                   {"getString", [get](const Call& call) {
                        call.AnswerRequest({{"text", get()}});
                    }}});
    host.AddLine("clipboard", "clipboard \"TEXT\"", 1, 1,
                 [put](const Words& words) { return put(words[0]), ""; });
}

// The services are on this machine, so it is online until a script says otherwise.
void AddNetwork(Host& host) {
    const std::string reachability = kNative + "AndroidNativeReachability";
    const auto online = [&host](const Call&) { return host.gate.online; };
    host.gate.Add(kCommon, {{"isInternetConnect", online}, {"IsNetworkReachability", online}});
    const auto is_mobile = std::make_shared<bool>(false);
    const auto online_by = [&host, is_mobile](bool mobile) {
        return [&host, is_mobile, mobile](const Call&) { return host.gate.online && *is_mobile == mobile; };
    };
    host.gate.Add(reachability, {{"isReachable", online},
                                 {"isReachableViaWiFi", online_by(false)},
                                 {"isReachableViaWWAN", online_by(true)}});
    host.AddLine("network", "network on | mobile | off", 1, 1, [=, &host](const Words& words) {
        if (words[0] != "on" && words[0] != "mobile" && words[0] != "off") return Host::kMiswritten;
        host.gate.online = words[0] != "off";
        *is_mobile = words[0] == "mobile";
        SetContentReachable(host, host.gate.online);
        HostAnswers::Get().Answer(reachability, "onChangedNetwork",
                                  {ToJson(Value::Map{{"result", host.gate.online}})});
        return "";
    });
}

void AddNotifications(Host& host) {
    const char* const kClass = "NotificationManager";
    const auto add = [&host](const Call& call) {
        host.device.Set(
            "notifications", call[0].AsText(),
            Value::Map{
                {"title", call[1]}, {"text", call[2]}, {"due", Clock::Get().Seconds() + call[5].AsInt()}});
    };
    host.gate.Add(kClass,
                  {{"addNoticfy", add},
                   {"cancelNoticfy",
                    [&host](const Call& call) { host.device.Set("notifications", call[0].AsText(), {}); }},
                   {"checkNotificationEnterGame"}});
    host.AddLine(
        "notification", "notification | notification \"TEXT\"", 0, 1, [=, &host](const Words& words) {
            const Value all = host.device.Read("notifications");
            for (const auto& [id, one] : all.AsMap()) {
                const bool is_meant =
                    words.empty() || Spelled({one["title"], one["text"]}).find(words[0]) != std::string::npos;
                if (!is_meant || one["due"].AsLong() > Clock::Get().Seconds()) continue;
                host.device.Set("notifications", id, {});
                HostAnswers::Get().Answer(kClass, "notificationEnterGame", {Value(id).AsInt()});
                return "";
            }
            return "none is due";
        });
}

void AddLinks(Host& host) {
    const auto path = std::make_shared<Value::List>();
    host.gate.Add(kNative + "AndroidNativeSchemeBridge",
                  {{"getPathes", [path](const Call&) { return ToJson(*path); }},
                   {"clean", [path](const Call&) { path->clear(); }}});
    host.AddLine("link", "link PART/PART", 1, 1, [path](const Words& words) {
        path->clear();
        std::istringstream parts(words[0]);
        for (std::string part; std::getline(parts, part, '/');) path->push_back(part);
        return "";
    });
}

void AddHelpDesk(Host& host) {
    const auto open = [&host](const std::string& about) {
        host.sheets.Show({.title = "Test help desk",
                          .icon = "icon/envelope.png",
                          .text = about,
                          .note = "This help desk is a stand-in. Nobody reads it.",
                          .choices = {{"Close", {}}}});
    };
    const auto player = std::make_shared<std::string>();
    const auto introduce = [&host, player](const Call& call) {
        *player = "Player " + call[0].AsText() + "\n" + call[1].AsText();
        host.device.Append("journal.txt", "Help desk: the player is introduced");
    };
    const auto contact = [=, &host](const Call& call) {
        host.device.Append("journal.txt", "Help desk: " + call[0].AsText());
        open(call[0].AsText());
    };
    host.gate.Add("AppActivity", {{"aliHelpInit"}});
    host.gate.Add("AiHelp",
                  {{"updateUserInfo", introduce}, {"showFAQs", [=](const Call&) { open(*player); }}});
    host.gate.Add(kCommon, {{"ContactUs", contact}, {"ContactUsWithMoreInfo", contact}});
}

}  // namespace

void AddSystem(Host& host) {
    for (const auto add : {AddClipboard, AddNetwork, AddNotifications, AddLinks, AddHelpDesk}) add(host);
    host.gate.Add(kNative + "UnzipUtility", {{"unzip", [](const Call& call) {
                                                  const Value request = call.Request();
                                                  return UnpackArchive(request["zip_file_path"].AsText(),
                                                                       request["dest_directory"].AsText());
                                              }}});
    host.gate.Add(kNative + "AndroidNativeDevice", {{"openSettings", Logged("Settings")}});
    host.gate.Add(kCommon, {{"openUrl", [](const Call& call) { OpenUrl(call[0].AsText()); }},
                            {"ShowToast", Logged("Toast", false)},
                            {"ShowAlert", Logged("Alert")},
                            {"IsSupportVibrateAction", false},
                            {"GoToAppSystemSetting", Logged("Settings")},
                            {"UpdateAppVersion", Logged("Store page")},
                            {"comment", Logged("Rating")}});
}

}  // namespace host
