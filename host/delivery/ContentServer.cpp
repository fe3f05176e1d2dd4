/*
 * Hands out a folder's files over HTTP on the loopback address, from the threads of an httplib
 * server. The first Port() takes a port and starts the server; until then the setters only store
 * what they get. Later, Refresh() starts or stops the server to match the reachability and the
 * manner, while `holder_` keeps the port. Serve() runs on the server's threads, copies the manner
 * and the folder under `lock_`, and sends files in pieces that look at the manner again.
 */
#include "host/delivery/ContentServer.h"

#include <httplib.h>

#include <filesystem>

#include "engine/base/Log.h"

namespace host {

namespace {

using namespace std::chrono_literals;

constexpr char kLoopback[] = "127.0.0.1";
constexpr char kProbe[] = "/index.html";  // by which the game finds the fastest server
constexpr size_t kPiece = 64 * 1024;
constexpr int kThreads = 8;

bool ReadFile(const std::string& path, std::string& bytes) {
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    if (error) return false;
    bytes.resize(size);
    return std::ifstream(path, std::ios::binary).read(bytes.data(), std::ssize(bytes)).good();
}

// Lets the server listen on the port that `holder_` keeps. The library's own option would also let in the
// servers of other games.
void AllowSecondSocket(int socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
}

}  // namespace

ContentServer::ContentServer(std::string folder, Heard heard)
    : heard_(std::move(heard)), folder_(std::move(folder)) {}

ContentServer::~ContentServer() {
    Stop();
    if (holder_ >= 0) close(holder_);
}

int ContentServer::Port() {
    if (port_ == 0) {
        TakePort();
        Refresh();
    }
    return port_;
}

void ContentServer::SetFolder(std::string folder) {
    std::lock_guard guard(lock_);
    folder_ = std::move(folder);
}

void ContentServer::SetManner(Manner manner) {
    {
        // The lock must be free again before Refresh(), which takes it in CurrentManner(): one
        // thread can't lock a std::mutex twice.
        std::lock_guard guard(lock_);
        manner_ = std::move(manner);
    }
    Refresh();
}

void ContentServer::SetReachable(bool reachable) {
    reachable_ = reachable;
    Refresh();
}

ContentServer::Manner ContentServer::CurrentManner() const {
    std::lock_guard guard(lock_);
    return manner_;
}

void ContentServer::Refresh() {
    if (port_ == 0) return;
    busy_at_ = RealTime::now();
    if (!reachable_ || CurrentManner().kind == Manner::Down)
        Stop();
    else if (!server_)
        Listen();
}

void ContentServer::TakePort() {
    if (holder_ < 0) holder_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    // Port 0 in `address` asks the system for a free port, and getsockname() reads back which one
    // it gave.
    if (bind(holder_, plain, size) != 0 || getsockname(holder_, plain, &size) != 0)
        return LogLine("a content server finds no port");
    // Not before bind: with this option the system might have chosen a port that another game keeps.
    AllowSecondSocket(holder_);
    port_ = ntohs(address.sin_port);
}

void ContentServer::Listen() {
    auto server = std::make_unique<httplib::Server>();
    server->new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    server->set_socket_options(AllowSecondSocket);
    server->set_keep_alive_max_count(1).set_tcp_nodelay(true);
    server->Get(".*", [this](const auto& request, auto& response) { Serve(request, response); });
    if (!server->bind_to_port(kLoopback, port_))
        return LogLine("a content server can't listen on port %d", port_);
    server_ = std::move(server);
    // The loop below waits until the server runs, since a stop() that came earlier would have no
    // effect.
    thread_ = std::thread([this] { server_->listen_after_bind(); });
    while (!server_->is_running()) std::this_thread::yield();
}

void ContentServer::Stop() {
    if (!server_) return;
    // stop() makes listen_after_bind() return. Only after the join may the server be destroyed, as
    // the thread uses it until then.
    server_->stop();
    thread_.join();
    server_.reset();
}

void ContentServer::Serve(const httplib::Request& request, httplib::Response& response) {
    busy_at_ = RealTime::now();
    const bool is_probe = request.path == kProbe;
    if (!is_probe) heard_(request.path, request.get_header_value("Range"));

    // Held only for the copies, so that reading a file doesn't keep the setters waiting.
    std::unique_lock guard(lock_);
    const Manner manner = manner_;
    const bool sends_other = manner.kind == Manner::Wrong && !manner.file.empty() && !is_probe;
    const std::string file = sends_other ? manner.file : folder_ + request.path;
    guard.unlock();

    const auto bytes = std::make_shared<std::string>();
    if (manner.kind == Manner::Missing || request.path.find("..") != std::string::npos ||
        !ReadFile(file, *bytes)) {
        response.status = 404;
        return;
    }
    // A range may begin at the last byte but not after it: for a file of 100 bytes, "bytes=100-"
    // gets 416. A client that already has the whole file would ask for this.
    if (!request.ranges.empty() && request.ranges[0].first >= std::ssize(*bytes)) {
        response.status = 416;
        return;
    }
    if (is_probe || bytes->empty()) {
        // In real time: the game's clock stands still while a headless frame waits for this answer.
        if (manner.kind == Manner::Slow) std::this_thread::sleep_for(100ms);
        return response.set_content(*bytes, "text/html");
    }
    if (manner.kind == Manner::Wrong && !sends_other)
        for (char& byte : *bytes) byte = static_cast<char>(~byte);

    // A cut counts for each answer anew: with 1000 of 5000 bytes, the first answer breaks off
    // after 1000, and a client that resumes each time has the file after five.
    const size_t limit = manner.kind == Manner::Cut ? static_cast<size_t>(manner.number) : bytes->size();
    // Is called until all is sent or the server stops; false breaks the connection.
    const auto send = [this, bytes, left = limit, paid_until = game_secs_.load()](
                          size_t offset, size_t length, httplib::DataSink& sink) mutable {
        if (left == 0 || !sink.is_writable()) return false;
        size_t size = std::min({length, left, kPiece});
        if (const Manner now = CurrentManner(); now.kind == Manner::Slow) {
            // `paid_until` is the game time up to which the bytes are already sent. At 1000 bytes
            // a second and 0.5 seconds past it, 500 bytes may go, and it moves on by 0.5. If no
            // byte is due yet, returning true asks for another call.
            size = std::min(size, static_cast<size_t>(std::max(0.0, game_secs_ - paid_until) * now.number));
            if (size == 0) return std::this_thread::sleep_for(1ms), true;
            paid_until += size / now.number;
        }
        busy_at_ = RealTime::now();
        left -= size;
        return sink.write(bytes->data() + offset, size);
    };
    // The full size is announced even for a cut answer, so the client can tell that bytes are
    // missing.
    response.set_content_provider(bytes->size(), "application/octet-stream", send);
}

}  // namespace host
