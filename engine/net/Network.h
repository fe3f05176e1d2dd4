// The thread that runs all HTTP transfers. Only http and https, also after a redirect; certificates are
// checked.
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

struct Transfer {
    std::string method = "GET", url, body;
    std::vector<std::string> headers;
    int connect_secs = 30;
    int stall_secs = 30;  // the longest time without a byte
    int most_secs = 0;    // for the whole transfer; 0: no limit

    struct Result {
        int status = 0;          // 0: no answer came
        bool connected = false;  // also true when the connection broke later
        std::string error;       // empty: the answer came whole, whatever its status
        int error_code = 0;
        bool refused = false;  // by `on_data`
        std::string headers;   // of the last answer, after all redirects
    };

    // `on_data` and `on_end` are called on the network's thread, and cleared after the end. False from
    // `on_data` ends the transfer.
    std::function<bool(std::string_view piece, int64_t total)> on_data;  // total 0: unknown
    std::function<void(const Result&)> on_end;  // once, unless the program ends before

    std::atomic<bool> cancelled{false};  // soon ends the transfer with an error
};

class Network {
public:
    static Network& Get();
    ~Network();

    void Start(std::shared_ptr<Transfer> transfer);
    void Cancel(Transfer& transfer);

private:
    struct Running;

    Network();
    void Run();

    void* multi_;
    std::mutex lock_;
    std::vector<std::shared_ptr<Transfer>> waiting_;
    std::vector<std::unique_ptr<Running>> running_;
    std::atomic<bool> ending_{false};
    std::thread thread_;  // the last member, since it uses the others
};
