// The desktop's stand-in for the application around the game: store, ads, accounts, device. Each family
// registers what the game may ask it; what nobody registers is missing, and the game takes its default.
#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "engine/base/HostAnswers.h"

struct HostOptions {
    bool headless = false;   // nobody is there to ask: dialogs are confirmed
    bool developer = false;  // purchases succeed
    std::string channel;     // the store that the game believes to come from: "GooglePlay", "Vivo"; none
};
void RegisterHost(const HostOptions& options);

void RegisterDevice(const std::string& channel);
void RegisterServices();
void RegisterAccounts();
void RegisterStore(const HostOptions& options);
void RegisterAds(const HostOptions& options);
void RegisterCodes(const HostOptions& options);

// --- For the families
inline constexpr const char* kCommon = "Common";  // the application's class for everything general
inline const std::string kBridge = "com/orvane/tessmoor/bridge/";

using HostMethod = HostCalls::Method;
void RegisterMethods(const std::string& class_path,
                     std::initializer_list<std::pair<const char*, HostMethod>> methods);
HostMethod Always(Value value);
// Prints the call: what a phone would show or send, and a desktop doesn't.
HostMethod Logged(const char* what);
// Answers through an entry of the class, in a later frame.
HostMethod Answers(const std::string& class_path, const char* entry, HostAnswers::Arguments arguments);

// The answer, a JSON object, to a request that came with a number.
void AnswerRequest(int request, const std::string& json);
// A member of a request's JSON object; empty or 0 when it has none.
std::string TextOf(const Value& request, const char* member);
int NumberOf(const Value& request, const char* member);
