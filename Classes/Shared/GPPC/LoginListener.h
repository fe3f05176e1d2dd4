// The web server of one page to which the browser returns after a sign-in. It serves this machine alone.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
}

class LoginListener {
public:
    using Query = std::map<std::string, std::string>;
    using Hear = std::function<void(const Query&)>;

    // Listens on a port from 8000 to 10000; null if no free one was found. Every request is answered with
    // `page`, and `hear` gets its query: on the main thread, and perhaps after the listener has gone.
    static std::unique_ptr<LoginListener> Start(const std::string& page, Hear hear);
    ~LoginListener();

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port_); }

private:
    LoginListener();

    std::unique_ptr<httplib::Server> server_;
    std::thread thread_;
    int port_ = 0;
};
