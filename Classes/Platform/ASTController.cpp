#include "Platform/ASTController.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <cctype>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/ParseJson.h"
#include "Core/ZRJSONUtils.h"
#include "HotUpdate/ZRDownloaderPool.h"
#include "HotUpdate/ZRFileSystem.h"
#include "HotUpdate/ZRKVStore.h"
#include "HotUpdate/ZRSystemUtils.h"
#include "HotUpdate/ZRZipUtils.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "engine/base/Files.h"
#include "engine/net/Http.h"

namespace {

constexpr char kUses[] = "ASTController.UseAssistantRes", kHost[] = "storage:key-host";
constexpr char kFolder[] = "Resources_Assistant/", kNewFolder[] = "Resources_Assistant_new/",
               kArchive[] = "Resources_Assistant.zip";
constexpr size_t kLongestMessage = 1 << 20;

std::string Path(const char* name) { return Files::Get().WritablePath() + name; }

// True for "192.168.1.5:8080"; false for anything that would make the URL point elsewhere.
bool IsHost(const std::string& text) {
    const auto is_part = [](unsigned char sign) { return std::isalnum(sign) || sign == '.' || sign == '-'; };
    const auto is_digit = [](unsigned char sign) { return std::isdigit(sign); };
    const size_t colon = std::min(text.find(':'), text.size());
    const std::string_view name = std::string_view(text).substr(0, colon),
                           port = std::string_view(text).substr(std::min(colon + 1, text.size()));
    return !name.empty() && std::ranges::all_of(name, is_part) && std::ranges::all_of(port, is_digit) &&
           port.size() <= 5 && (colon == text.size() || !port.empty());
}

// Empty unless `file` is a plain relative path.
std::string AsUrl(const std::string& file) {
    if (file.empty() || file.front() == '/' || ("/" + file + "/").find("/../") != file.npos) return {};
    std::string url;
    for (const unsigned char sign : file) {
        if (std::isalnum(sign) ||
            std::string_view("/-_.~").find(static_cast<char>(sign)) != std::string_view::npos)
            url += static_cast<char>(sign);
        else
            url += {'%', "0123456789ABCDEF"[sign / 16], "0123456789ABCDEF"[sign % 16]};
    }
    return url;
}

std::string Request(const std::string& command, const std::string& value, unsigned number) {
    Value::Map request{{"cmd", command}, {"value", value}};
    if (number) request["session"] = static_cast<int>(number);
    return ZRJSONUtils::ValueMapToJSONString(request);
}

void Call(const ASTController::Reply& reply, const rapidjson::Value* value) {
    if (!reply) return;
    const Value::Map map =
        value && value->IsObject() ? ZRJSONUtils::RapidValueToValueMap(*value) : Value::Map();
    reply(value ? &map : nullptr);
}

void AskToRestart(const char* text) {
    Say(text, {.ok = [] { ZRGameUtils::Shutdown(); }, .mask_is_ok = false});
}

}  // namespace

ASTController* ASTController::SharedController() {
    static ASTController controller;
    return &controller;
}

void ASTController::Init(bool enabled) {
    Stop();
    enabled_ = enabled;
    tries_left_ = kTries;
    AddSearchPaths();
}

// --- The assistant's files

bool ASTController::IsUseAssistantRes() const {
    return enabled_ && ZRKVStore::GetInstance()->GetValue(kUses) == "true";
}
void ASTController::SetUseAssistantRes(bool use) {
    ZRKVStore::GetInstance()->SetValue(kUses, use ? "true" : "false", true);
}
std::string ASTController::GetStorageHost() { return ZRKVStore::GetInstance()->GetValue(kHost); }
void ASTController::SetStorageHost(const std::string& host) {
    ZRKVStore::GetInstance()->SetValue(kHost, host, true);
}

void ASTController::AddSearchPaths() const {
    if (!IsUseAssistantRes()) return;
    ZRFileSystem::mkdir(Path(kFolder));
    for (const char* part : {"", "ui/", "ani/", "data/"}) {
        const std::string folder = Path(kFolder) + part;
        Files::Get().RemoveSearchPath(folder);
        Files::Get().AddSearchPath(folder, true);
    }
}

void ASTController::DeleteCache() {
    if (enabled_) ZRFileSystem::rm(Path(kFolder));
}

// --- The connection

void ASTController::Launch() {
    const std::string host = GetStorageHost();
    if (IsUseAssistantRes() && !(connection_ && host == host_)) Start(host, true);
}

bool ASTController::Start(const std::string& host, bool keeps_tries) {
    if (!enabled_ || host.empty()) return false;
    if (!IsHost(host)) return Say("This is no name with a port."), false;
    Disconnect();
    if (!keeps_tries) tries_left_ = kTries;
    host_ = host;
    AddSearchPaths();
    Logger::Dev(LogTag::kASTController, "Start host = %s", host.c_str());
    connection_ =
        std::make_unique<WebSocket>(host,
                                    WebSocket::Events{.open = [this] { connected_ = true; },
                                                      .text = [this](auto text) { OnMessage(text); },
                                                      .close = [this] { OnClosed(); },
                                                      .error = [this](auto error) { OnError(error); }},
                                    kLongestMessage);
    return true;
}

void ASTController::Stop() {
    if (!enabled_) return;
    Disconnect();
    Logger::Dev(LogTag::kASTController, "Stop host = %s", host_.c_str());
}

void ASTController::Disconnect() {
    connection_.reset();
    connected_ = false;
    for (const auto& [number, reply] : std::exchange(waiting_, {})) Call(reply, nullptr);
}

void ASTController::OnClosed() {
    Disconnect();
    Say("WebSocket\nServer Closed", {.ok = [this] { Start(host_, false); }, .mask_is_ok = false});
}

void ASTController::OnError(WebSocket::Error error) {
    Logger::Dev(LogTag::kASTController, "onError host = %s, error = %d", host_.c_str(),
                static_cast<int>(error));
    Disconnect();
    if (tries_left_-- > 1 && error == WebSocket::Error::Refused) Start(host_, true);
}

void ASTController::EnterBackgroud() {
    was_in_background_ = true;
    Stop();
}
void ASTController::EnterForegroud() {
    if (std::exchange(was_in_background_, false)) Start(host_, true);
}

// --- Messages. They come from outside: one with a member of the wrong type is ignored.

void ASTController::OnMessage(const std::string& text) {
    rapidjson::Document message;
    if (!ParseJsonText(message, text) || !message.IsObject()) return;
    const auto member = [](const rapidjson::Value& object, const char* name) {
        const auto found = object.FindMember(name);
        return found == object.MemberEnd() ? nullptr : &found->value;
    };
    if (const rapidjson::Value* number = member(message, "session")) {
        const rapidjson::Value* value = member(message, "value");
        if (!number->IsUint() || (value && !value->IsObject())) return;
        // Takes the reply out first, since it may send another request.
        if (const auto waiting = waiting_.extract(number->GetUint())) Call(waiting.mapped(), value);
        return;
    }
    const rapidjson::Value *command = member(message, "cmd"), *params = member(message, "params");
    if (!command || !command->IsString() || command->GetString() != std::string_view("ws:force-update") ||
        !params || !params->IsObject())
        return;
    const rapidjson::Value* file = member(*params, "file");
    if (file && file->IsString()) Fetch(file->GetString());
}

void ASTController::Fetch(const std::string& file) {
    const std::string path = AsUrl(file);
    if (path.empty()) return;
    Logger::Dev(LogTag::kASTController, "ws:force-update");
    const auto download =
        ZRDownloaderPool::GetInstance()->DownloadFile("http://" + host_ + "/" + path, Path(kArchive), 0, 0);
    if (!download) return;
    download->on_file_success_ = [this](const std::string&) { TakeFiles(Path(kArchive)); };
    download->on_error_ = [](const std::string&, int, int, const std::string& text) { Say(text); };
}

// The old files stay until the new ones lie complete beside them.
void ASTController::TakeFiles(const std::string& archive) {
    ZRFileSystem::rm(Path(kNewFolder));
    const bool is_whole =
        ZRFileSystem::mkdir(Path(kNewFolder)) && ZRZipUtils::WriteToPath(archive, Path(kNewFolder));
    ZRFileSystem::rm(archive);
    if (!is_whole) {
        ZRFileSystem::rm(Path(kNewFolder));
        return Say("Unzip Failed");
    }
    ZRFileSystem::rm(Path(kFolder));
    Files::Get().Rename(Path(kNewFolder), Path(kFolder));
    Files::Get().ForgetLookups();
    if (!coverRecordFromShare() && coverRecordFromOstrel()) return AskToRestart("Record cover success.");
    AskToRestart("Restart Game");
}

// --- Requests

void ASTController::SendDataWithWebSocket(const std::string& command, const std::string& value, Reply reply) {
    if (!connected_)
        return Logger::Dev(LogTag::kASTController, "SendDataWithWebSocket: cmd = %s, error: disconnected",
                           command.c_str());
    const unsigned number = reply ? ++last_request_ : 0;
    if (reply) waiting_[number] = std::move(reply);
    Logger::Dev(LogTag::kASTController, "SendDataWithWebSocket: cmd = %s, session = %u", command.c_str(),
                number);
    connection_->SendBinary(Request(command, value, number));
}

void ASTController::SendDataWithHttp(const std::string& command, const std::string& value, Reply reply) {
    const std::string host = host_.empty() ? GetStorageHost() : host_;
    if (!enabled_ || !IsHost(host))
        return Logger::Dev(LogTag::kASTController, "SendDataWithHttp: cmd = %s, error: no host",
                           command.c_str());
    Logger::Dev(LogTag::kASTController, "SendDataWithHttp: cmd = %s", command.c_str());
    Http::Send({.method = "POST", .url = "http://" + host + "/", .body = Request(command, value, 0)},
               [reply = std::move(reply)](const HttpAnswer& answer) {
                   if (!answer.ok)
                       Logger::Dev(LogTag::kASTController, "SendDataWithHttp: code = %d", answer.status);
                   rapidjson::Document json;
                   const bool is_empty = answer.ok && answer.body.empty();
                   if (!is_empty && (!ParseJsonText(json, answer.body) || !json.IsObject()))
                       return Call(reply, nullptr);
                   if (is_empty) json.SetObject();
                   const auto found = json.FindMember("value");
                   const rapidjson::Value none(rapidjson::kObjectType);
                   Call(reply, found == json.MemberEnd() ? &none : &found->value);
               });
}
