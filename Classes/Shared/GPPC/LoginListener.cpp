#include "Shared/GPPC/LoginListener.h"

#include <httplib.h>

#include "engine/base/Random.h"
#include "engine/scene/Scheduler.h"

LoginListener::LoginListener() : server_(std::make_unique<httplib::Server>()) {}

std::unique_ptr<LoginListener> LoginListener::Start(const std::string& page, Hear hear) {
    constexpr int kTries = 50;
    for (int tries = 0; tries < kTries; ++tries) {
        // Each try has a server of its own: with newer versions of the library, one that found its port taken
        // can't listen any more.
        std::unique_ptr<LoginListener> listener(new LoginListener);
        httplib::Server& server = *listener->server_;
        server.set_socket_options([](socket_t) {});  // the default would let other programs share the port
        server.new_task_queue = [] { return new httplib::ThreadPool(2); };
        // Connections end soon, because the destructor waits for them on the game's main thread.
        server.set_keep_alive_max_count(1).set_keep_alive_timeout(1).set_read_timeout(1);
        server.Get(".*", [page, hear](const httplib::Request& request, httplib::Response& response) {
            response.set_content(page, "text/html");
            RunOnMainThread(
                [hear, query = Query(request.params.begin(), request.params.end())] { hear(query); });
        });
        listener->port_ = Random::Get().Int(8000, 10000);
        if (!server.bind_to_port("127.0.0.1", listener->port_)) continue;
        listener->thread_ = std::thread([&server] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();  // until it runs, it can't be stopped
        return listener;
    }
    return nullptr;
}

LoginListener::~LoginListener() {
    server_->stop();
    if (thread_.joinable()) thread_.join();
}
