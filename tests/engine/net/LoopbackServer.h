// A small HTTP server on this machine. Each connection carries one request and one answer.
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <string>
#include <thread>
#include <vector>

// One thread accepts, and each connection gets a thread of its own. clients_ grows only in the
// accepting thread, and the destructor reads it only after joining that one.
class LoopbackServer {
public:
    // Gets the request as it came; answers the whole response. Called from several threads at once.
    using Answer = std::function<std::string(const std::string& request)>;

    // Port 0 lets the system pick a free one, and getsockname reads it back for url_. The socket
    // listens before the constructor returns, so a test may connect at once.
    explicit LoopbackServer(Answer answer) : answer_(std::move(answer)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener_, 50);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        url_ = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] {
            for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0;)
                clients_.emplace_back([this, client] { Serve(client); });
        });
    }
    // Shutting the socket down makes the blocked accept fail, which ends the loop. An Answer that
    // still waits holds up the destructor.
    ~LoopbackServer() {
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
        for (std::thread& client : clients_) client.join();
    }

    std::string operator/(const std::string& path) const { return url_ + "/" + path; }

    std::atomic<double> secs_between_bytes = 0;

    // Each of the extra headers must bring its own line break.
    static std::string Ok(const std::string& body, const std::string& headers = {}) {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + headers +
               "\r\n" + body;
    }

private:
    void Serve(int client) {
        std::string request;
        char piece[4096];
        size_t wanted = std::string::npos;
        while (request.size() < wanted) {
            const ssize_t got = read(client, piece, sizeof piece);
            if (got <= 0) return (void)close(client);  // a transfer that was cancelled
            request.append(piece, got);
            const size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            if (head == std::string::npos) continue;
            // 4 is the blank line and 16 the length of "Content-Length: ". With the head ending at
            // 60 and a length of 3, 67 bytes are wanted. A match behind the head belongs to the
            // body and doesn't count.
            wanted = head + 4 + (length < head ? std::stoul(request.substr(length + 16)) : 0);
        }
        const std::string answer = answer_(request);
        const double pause = secs_between_bytes;
        const size_t step = pause > 0 ? 1 : answer.size();
        for (size_t at = 0; at < answer.size(); at += step) {
            // MSG_NOSIGNAL turns a client that has hung up into an error instead of a SIGPIPE,
            // which would end the test program.
            if (send(client, &answer[at], step, MSG_NOSIGNAL) < 0) break;
            std::this_thread::sleep_for(std::chrono::duration<double>(pause));
        }
        close(client);
    }

    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    std::string url_;
    Answer answer_;
    std::vector<std::thread> clients_;
    std::thread thread_;
};
