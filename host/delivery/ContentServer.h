// One content server on a port of this machine. It hands out the files of a folder, whole or from a byte on,
// and misbehaves as it is told.
#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace host {

class ContentServer {
public:
    struct Manner {
        enum Kind { Normal, Slow, Cut, Wrong, Missing, Down } kind = Normal;
        double number = 0;  // Slow: bytes sent in a second of game time; Cut: in each answer
        std::string file;   // Wrong: the file to send; empty: the right number of wrong bytes
    };
    // Called on the server's threads. `range` is empty for a whole file.
    using Heard = std::function<void(const std::string& path, const std::string& range)>;

    ContentServer(std::string folder, Heard heard);
    ~ContentServer();

    int Port();  // starts the server; it keeps its port while it is down. 0: no port was free
    void SetFolder(std::string folder);
    void SetManner(Manner manner);  // Normal, Slow and Down also change answers under way
    void SetReachable(bool reachable);

    // A slow server goes by the game's time, so that scripts see the same with and without a window.
    void Advance(float secs) { game_secs_ = game_secs_ + secs; }
    bool WasBusyWithin(std::chrono::milliseconds time) const {
        return RealTime::now() < busy_at_.load() + time;
    }

private:
    using RealTime = std::chrono::steady_clock;

    void TakePort();
    void Listen();
    void Stop();
    void Refresh();
    void Serve(const httplib::Request& request, httplib::Response& response);
    Manner CurrentManner() const;

    const Heard heard_;
    std::unique_ptr<httplib::Server> server_;  // null while it is down
    std::thread thread_;
    int holder_ = -1;  // a socket that never listens: no other program gets the port while the server is down
    int port_ = 0;
    bool reachable_ = true;
    std::atomic<double> game_secs_ = 0;
    std::atomic<RealTime::time_point> busy_at_;
    mutable std::mutex lock_;  // guards folder_ and manner_
    std::string folder_;
    Manner manner_;
};

}  // namespace host
