/*
 * Runs a small HTTP server on the loopback address and ties it to the host. Asking for the port
 * sets the server's time and, on the first call, starts its thread. Each request is then noted at
 * the gate, matched with a route or its override, and answered with a Date header from that time.
 * One lock covers overrides and handlers, so the handlers share their state without locks of their
 * own. AddWeb creates the server, offers its port to the game, and adds the browser and two script
 * lines.
 */
#include "host/web/Web.h"

#include <httplib.h>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/net/Http.h"
#include "host/core/Host.h"

namespace host {

// Starts when its address is first needed: in most runs it never is.
class WebServer {
public:
    explicit WebServer(Gate& gate) : gate_(gate) {
        // The body holds no time; the Date header that Serve adds to every answer does.
        routes_["/time/"] = [](const WebRequest&) { return WebAnswer{.body = "<html></html>"}; };
        routes_["/graph/"] = [](const WebRequest&) {
            return WebAnswer{.body = Files::Get().Read("icon/head-cook.png")};
        };
        AddCampaigns(routes_);
        AddPcStore(routes_);
    }
    ~WebServer() {
        // Stopping makes `listen_after_bind` return, so that the join can end. A thread still
        // joinable at its destruction would end the program. If the server never started, there is
        // nothing to join.
        server_.stop();
        if (thread_.joinable()) thread_.join();
    }

    // The game asks for the port before each request: that sets the server's clock by the game's.
    int Port() {
        if (!gate_.online) return 0;
        now_ = Clock::Get().Seconds() + clock_error;
        // 0 means not started. A failed bind leaves it at 0, so the next call tries again.
        if (port_ == 0) Start();
        return port_;
    }

    // An `answer` without a status has the path served as usual again.
    void Override(const std::string& path, WebAnswer answer) {
        std::lock_guard guard(lock_);
        // The body is given in plain text, but the game decodes whatever comes from the relay's
        // paths.
        if (path.starts_with("/v1/")) answer.body = Scrambled(answer.body);
        overrides_[path] = answer;
    }

    int64_t clock_error = 0;  // seconds by which the true time is ahead

private:
    void Start() {
        const auto serve = [this](const httplib::Request& request, httplib::Response& response) {
            Serve(request, response);
        };
        server_.new_task_queue = [] { return new httplib::ThreadPool(2); };
        // With one request per connection, an idle connection can't keep one of the two threads
        // waiting.
        server_.set_keep_alive_max_count(1).set_tcp_nodelay(true).Get(".*", serve).Post(".*", serve);
        // Binding is separate from listening so that the port is known before the thread runs. A
        // failure returns -1, which becomes 0 here.
        port_ = std::max(0, server_.bind_to_any_port("127.0.0.1"));
        if (port_ == 0) return;
        // The wait that follows lets callers connect at once, and lets `stop` find a running
        // server: before that it would have no effect, and the destructor's join would hang.
        thread_ = std::thread([this] { server_.listen_after_bind(); });
        while (!server_.is_running()) std::this_thread::yield();
    }

    void Serve(const httplib::Request& from, httplib::Response& to) {
        WebRequest request{from.path, from.body, {from.params.begin(), from.params.end()}};
        for (const char* name : {"host", "authorization", "bid", "x-api-key"})
            request.headers[name] = from.get_header_value(name);
        // The gate gets relay bodies decoded, and hears of requests that end in 404 too.
        gate_.Note(request.path, {request.path.starts_with("/v1/") ? Scrambled(request.body) : request.body});

        std::lock_guard guard(lock_);
        WebAnswer answer{404};
        // A path sorts before longer ones that begin with it, so the last fit is the longest and
        // its answer stands. Overrides are looked up by the route's path, not the request's: one
        // for "/time/" covers everything below it, and one for a path without a route changes
        // nothing.
        for (const auto& [start, route] : routes_)
            if (request.path == start || (start.ends_with('/') && request.path.starts_with(start)))
                answer = overrides_.contains(start) && overrides_[start].status != 0 ? overrides_[start]
                                                                                     : route(request);
        to.status = answer.status;
        to.set_content(answer.body, "text/plain");
        if (!answer.location.empty()) to.set_header("Location", answer.location);
        to.set_header("Date", Date());
    }

    std::string Date() const {
        // Port writes this on the caller's thread while the server's thread reads it, hence the
        // atomic.
        const std::time_t now = now_;
        std::tm utc{};
        std::ostringstream text;
        // HTTP wants English names of days and months, whatever the program's locale. Time 0 gives
        // "Thu, 01 Jan 1970 00:00:00 GMT".
        text.imbue(std::locale::classic());
        text << std::put_time(gmtime_r(&now, &utc), "%a, %d %b %Y %H:%M:%S GMT");
        return text.str();
    }

    Gate& gate_;
    httplib::Server server_;
    std::thread thread_;
    int port_ = 0;
    std::atomic<int64_t> now_ = 0;
    std::mutex lock_;  // guards overrides_ and the routes' state
    Routes routes_;
    std::map<std::string, WebAnswer> overrides_;
};

namespace {

// Opens only pages of this machine's servers: a sheet asks the player, and then the page is fetched with all
// its redirects.
bool Browse(Host& host, const std::string& url) {
    if (!url.starts_with("http://127.0.0.1:")) return false;
    // The store's deep links contain "/pay?"; sign-in pages don't, and get the neutral wording.
    const bool pays = url.find("/pay?") != url.npos;
    host.sheets.Show(
        {.title = "Test browser",
         .icon = "icon/world-map.png",
         .text = pays ? "Pay for this in the browser?" : "Go on in the browser?",
         .note = "This browser is a stand-in. No real money moves.",
         .choices = {{pays ? "Pay" : "Go on", [url] { Http::Send({.url = url}, {}); }}, {"Cancel", {}}}});
    // Tells that the sheet was shown, not what the player chose.
    return true;
}

}  // namespace

int64_t TrueMilliseconds(Host& host) { return Clock::Get().Milliseconds() + 1000 * host.web->clock_error; }
// Not a mere getter: it may start the server, and it refreshes the server's time.
std::string WebAddress(Host& host) { return "http://127.0.0.1:" + std::to_string(host.web->Port()); }

void AddWeb(Host& host) {
    host.web = std::make_shared<WebServer>(host.gate);
    host.gate.Add(kCommon, {{"getLoopbackPort", [&host](const Call&) { return host.web->Port(); }}});
    SetStandInBrowser([&host](const std::string& url) { return Browse(host, url); });
    host.AddLine("clock", "clock off SECONDS", 2, 2, [&host](const Words& words) {
        if (words[0] != "off") return Host::kMiswritten;
        // TrueMilliseconds follows at once, but the Date header changes only when the port is next
        // asked for.
        host.web->clock_error = Value(words[1]).AsLong();
        return "";
    });
    host.AddLine("web", "web PATH STATUS \"BODY\" | web PATH normal", 2, 3, [&host](const Words& words) {
        // The word "normal" has to read as status 0, by which Serve returns to the route.
        host.web->Override(words[0], {Value(words[1]).AsInt(), words.size() > 2 ? words[2] : ""});
        return "";
    });
}

}  // namespace host
