/*
 * Sends HTTP requests, either at once or in a line where each waits for the one before, and opens
 * web pages in the browser. Prepare() turns a request into a transfer that collects the body,
 * hands the answer to the main thread and then lets the line go on. The count of requests under
 * way lets WaitForAnswers() block until the transfers have ended.
 */
#include "engine/net/Http.h"

#include <SDL.h>

#include <chrono>
#include <deque>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/net/Network.h"
#include "engine/scene/Scheduler.h"

namespace {

// Requests that are sent one after the other, each when the one before has ended.
struct Line {
    std::mutex lock;
    std::deque<std::shared_ptr<Transfer>> waiting;
    bool busy = false;

    static Line& Get() {
        static auto* line = new Line;  // the network's thread uses it to the very end
        return *line;
    }

    void Add(std::shared_ptr<Transfer> transfer) {
        std::lock_guard guard(lock);
        waiting.push_back(std::move(transfer));
        // Starts only when the line is idle. A second request stays in `waiting` until the first
        // one's end calls Next(); when nothing waits any more, StartNext() clears `busy`.
        if (!std::exchange(busy, true)) StartNext();
    }

    void Next() {
        std::lock_guard guard(lock);
        StartNext();
    }

private:
    // The caller must hold `lock`.
    void StartNext() {
        busy = !waiting.empty();
        if (!busy) return;
        Network::Get().Start(std::move(waiting.front()));
        waiting.pop_front();
    }
};

using RealTime = std::chrono::steady_clock;
std::atomic<int> under_way = 0;
std::atomic<RealTime::time_point> last_sent;
std::function<bool(const std::string&)> stand_in_browser;

std::shared_ptr<Transfer> Prepare(HttpRequest request, Http::Done done, std::function<void()> next) {
    last_sent = RealTime::now();
    // Counted here and not at the start of the transfer, so requests still waiting in the line
    // count as well.
    ++under_way;
    auto transfer = std::make_shared<Transfer>();
    transfer->method = std::move(request.method);
    transfer->url = std::move(request.url);
    transfer->headers = std::move(request.headers);
    transfer->body = std::move(request.body);
    transfer->connect_secs = transfer->stall_secs = request.timeout;
    transfer->most_secs = 4 * request.timeout;

    auto answer = std::make_shared<HttpAnswer>();
    transfer->on_data = [answer](std::string_view piece, int64_t) {
        constexpr size_t kMost = 16 << 20;
        // Tested before adding, so the body never grows beyond 16 MiB.
        if (answer->body.size() + piece.size() > kMost) return false;
        answer->body += piece;
        return true;
    };
    transfer->on_end = [answer, done = std::move(done),
                        next = std::move(next)](const Transfer::Result& result) {
        answer->status = result.status;
        answer->headers = result.headers;
        answer->error = result.refused ? "the answer is too long" : result.error;
        if (result.refused) answer->body = {};
        answer->ok = result.error.empty() && result.status / 100 == 2;
        if (!answer->ok && answer->error.empty()) answer->error = "status " + std::to_string(result.status);
        RunOnMainThread([answer, done] {
            if (done) done(*answer);
        });
        // Lowered after the callback is handed over, so at zero every callback has been passed to
        // the main thread, though it may not have run yet.
        --under_way;
        if (next) next();
    };
    return transfer;
}

}  // namespace

void Http::Queue(HttpRequest request, Done done) {
    Line::Get().Add(Prepare(std::move(request), std::move(done), [] { Line::Get().Next(); }));
}

void Http::Send(HttpRequest request, Done done) {
    Network::Get().Start(Prepare(std::move(request), std::move(done), {}));
}

// The time limit runs from the latest request, not from this call, so each new request extends it.
void Http::WaitForAnswers() {
    using namespace std::chrono_literals;
    // A minute, since the servers run on this machine, which may be busy.
    while (under_way > 0 && RealTime::now() < last_sent.load() + 1min) std::this_thread::sleep_for(200us);
}

void SetStandInBrowser(std::function<bool(const std::string&)> browser) {
    stand_in_browser = std::move(browser);
}

bool OpenUrl(const std::string& url) {
    const std::string page = url.substr(0, url.find('?'));  // for the log: the rest may be a secret
    if (!url.starts_with("http://") && !url.starts_with("https://")) {
        LogFault("%s: not opened, no web address", page.c_str());
        return false;
    }
    if (stand_in_browser && stand_in_browser(url)) return true;
    // A game without a window runs in a script, and nobody sits before the browser.
    const char* driver = SDL_GetCurrentVideoDriver();
    // The driver is null while SDL's video isn't started, and must be tested first, as a
    // string_view can't be made from null.
    if (!driver || driver == std::string_view("offscreen") || driver == std::string_view("dummy")) {
        LogLine("would open %s", page.c_str());
        return false;
    }
    return SDL_OpenURL(url.c_str()) == 0;
}
