// One connection to a WebSocket server, which opens when the object is made and closes when it is destroyed.
// Events come on the main thread, none after the destruction; a handler may destroy the object.
#pragma once

#include <functional>
#include <memory>
#include <string>

class WebSocket {
public:
    enum class Error { TimedOut, Refused, Other };  // no answer in time; no connection; no WebSocket server

    struct Events {
        std::function<void()> open;
        std::function<void(std::string text)>
            text;                          // whole messages of up to `most_bytes`; others are dropped
        std::function<void()> close;       // the open connection has ended
        std::function<void(Error)> error;  // the connection could not be opened
    };

    // `address`: a name and a port.
    WebSocket(const std::string& address, Events events, size_t most_bytes);
    ~WebSocket();

    void SendBinary(std::string bytes);

    // Called in headless frames: slows them down to real time while a connection is open, since the server
    // lives in real time.
    static void KeepPace();

private:
    struct Connection;
    std::shared_ptr<Connection> connection_;
};
