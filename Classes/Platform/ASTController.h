// The developer's assistant: a program on a desktop that sends a running game its changed files, and players'
// saves to look into. Developer mode alone has it, from the launch on; without it every operation does
// nothing.
//
// The files lie in a folder of their own, which comes before all other search paths, and stay until the next
// ones arrive.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Value.h"
#include "engine/net/WebSocket.h"

class ASTController {
public:
    static ASTController* SharedController();

    void Init(bool enabled);
    void EnterBackgroud();
    void EnterForegroud();  // meant: connects again also after a stop by hand

    // --- The connection
    void Launch();  // to the stored host, if the game uses the assistant's files; one that stands to it stays
    // A name and a port. A host that can't be reached is tried four times more, and so on until `keeps_tries`
    // is false again.
    bool Start(const std::string& host, bool keeps_tries);  // false: that is no host
    void Stop();
    bool IsConnected() const { return connected_; }
    static std::string GetStorageHost();
    static void SetStorageHost(const std::string& host);

    // --- Its files
    bool IsUseAssistantRes() const;
    void SetUseAssistantRes(bool use);
    void AddSearchPaths() const;  // to the front; call it whenever others were put there
    void DeleteCache();

    // --- Requests. None: no answer came, or one without a value.
    using Reply = std::function<void(const Value::Map* value)>;
    void SendDataWithWebSocket(const std::string& command, const std::string& value, Reply reply = {});
    void SendDataWithHttp(const std::string& command, const std::string& value, Reply reply = {});

    // --- Saves that came with the files take the place of this device's records. False: there is none, or it
    // is no save, and nothing changes. Afterwards this run stores nothing, so that the next begins with them.
    bool coverRecordFromShare();   // as GameRecordManager::ShareRecordsFile writes it
    bool coverRecordFromOstrel();  // as the cloud has it

private:
    void OnMessage(const std::string& text);
    void OnClosed();
    void OnError(WebSocket::Error error);
    void Disconnect();
    void Fetch(const std::string& file);
    void TakeFiles(const std::string& archive);

    static constexpr int kTries = 5;
    bool enabled_ = false, connected_ = false, was_in_background_ = false;
    int tries_left_ = kTries;
    unsigned last_request_ = 0;
    std::string host_;
    std::unique_ptr<WebSocket> connection_;
    std::map<unsigned, Reply> waiting_;  // by the request's number
};
