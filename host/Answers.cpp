#include "host/Answers.h"

#include <rapidjson/document.h>

#include "engine/base/Log.h"

void RegisterHost(const HostOptions& options) {
    RegisterDevice(options.channel);
    RegisterServices();
    RegisterAccounts();
    RegisterStore(options);
    RegisterAds(options);
    RegisterCodes(options);
}

void RegisterMethods(const std::string& class_path,
                     std::initializer_list<std::pair<const char*, HostMethod>> methods) {
    for (const auto& [name, run] : methods) HostCalls::Get().Register(class_path, name, run);
}

HostMethod Always(Value value) {
    return [value = std::move(value)](const HostCalls::Arguments&) { return value; };
}

HostMethod Logged(const char* what) {
    return [what](const HostCalls::Arguments& arguments) {
        std::string line = what;
        for (const Value& argument : arguments) line += " \"" + argument.AsText() + "\"";
        LogLine("%s", line.c_str());
        return Value();
    };
}

HostMethod Answers(const std::string& class_path, const char* entry, HostAnswers::Arguments arguments) {
    return [=](const HostCalls::Arguments&) {
        HostAnswers::Get().Answer(class_path, entry, arguments);
        return Value();
    };
}

void AnswerRequest(int request, const std::string& json) {
    HostAnswers::Get().Answer(kBridge + "AndroidCommon", "CallbackCPPFunction", {request, json});
}

std::string TextOf(const Value& request, const char* member) {
    rapidjson::Document json;
    json.Parse(request.AsText().c_str());
    if (!json.IsObject() || !json.HasMember(member) || !json[member].IsString()) return {};
    return json[member].GetString();
}

int NumberOf(const Value& request, const char* member) {
    rapidjson::Document json;
    json.Parse(request.AsText().c_str());
    return json.IsObject() && json.HasMember(member) && json[member].IsInt() ? json[member].GetInt() : 0;
}
