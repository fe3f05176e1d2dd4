// One connection to a WebSocket server. It opens when the object is made and closes with it; events come on
// the main thread, and none after that. Their handler may destroy the connection.
#pragma once

#include <functional>
#include <memory>
#include <string>

class WebSocket {
public:
    enum class Error { TimedOut, Refused, Other };  // nobody answers at all; the server doesn't take us

    struct Events {
        std::function<void()> open;
        std::function<void(std::string text)>
            text;                          // whole messages of up to `most_bytes`; others are dropped
        std::function<void()> close;       // by the server, after it was open
        std::function<void(Error)> error;  // it never opened
    };

    // `address`: a name and a port.
    WebSocket(const std::string& address, Events events, size_t most_bytes);
    ~WebSocket();

    void SendBinary(std::string bytes);

    // Headless frames keep to the clock while a connection stands: whoever is at its other end does too.
    static void KeepPace();

private:
    struct Connection;
    std::shared_ptr<Connection> connection_;
};
