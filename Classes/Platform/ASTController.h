// The developer's assistant: a program on a desktop that sends a running game its changed files, and players'
// saves to look into. It works only if developer mode is on from the launch; otherwise every operation does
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
    void EnterForegroud();  // on purpose: reconnects even after a stop by hand

    // --- The connection
    // Connects to the stored host if the game uses the assistant's files and isn't connected to it yet.
    void Launch();
    // `host`: a name and a port. A host that refuses is tried four times more. `keeps_tries`: counts on from
    // the tries made so far, instead of from 0.
    bool Start(const std::string& host, bool keeps_tries);  // false if disabled or `host` is invalid
    void Stop();
    bool IsConnected() const { return connected_; }
    static std::string GetStorageHost();
    static void SetStorageHost(const std::string& host);

    // --- The assistant's files
    bool IsUseAssistantRes() const;
    void SetUseAssistantRes(bool use);
    void AddSearchPaths() const;  // at the front; call it again after other paths were put there
    void DeleteCache();

    // --- Requests. `reply` gets null if no answer comes. An answer without a value gives null over the
    // WebSocket, an empty map over HTTP. If nothing could be sent, `reply` never runs.
    using Reply = std::function<void(const Value::Map* value)>;
    void SendDataWithWebSocket(const std::string& command, const std::string& value, Reply reply = {});
    void SendDataWithHttp(const std::string& command, const std::string& value, Reply reply = {});

    // --- Replace this device's records with a save that came with the files. False: there is none, and
    // nothing changes. Afterwards this run stores nothing more, so that the next begins with the save.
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
