// HTTP requests from any thread; answers on the main thread.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct HttpRequest {
    std::string method = "GET", url;
    std::vector<std::string> headers;  // "Name: value", in order
    std::string body;                  // not sent with GET
    int timeout = 30;  // seconds until the connection stands, and seconds without a byte after that
    // The whole answer has four times as long, and may be 16 MB: who serves more than that, or a byte now and
    // then, would keep all that wait behind it. Large files are the Downloader's.
};

struct HttpAnswer {
    bool ok = false;  // an answer arrived and its status is 2xx
    int status = 0;
    std::string error, headers, body;
};

class Http {
public:
    using Done = std::function<void(const HttpAnswer&)>;
    // One after the other, in order.
    static void Queue(HttpRequest request, Done done);
    // At once, beside the others.
    static void Send(HttpRequest request, Done done);
    // Until every answer is with the main thread, or the last request is too old to wait for. Headless frames
    // would otherwise let minutes pass while one travels.
    static void WaitForAnswers();
};

bool OpenUrl(const std::string& url);  // in the browser; only http and https
// Is asked before the system's browser; true: it has taken the address.
void SetStandInBrowser(std::function<bool(const std::string& url)> browser);
