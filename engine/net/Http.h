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
    // The whole answer may take four times as long, and have up to 16 MB: a server that never ends would
    // otherwise hold up the requests queued behind this one. Large files are for the Downloader.
};

struct HttpAnswer {
    bool ok = false;  // an answer arrived and its status is 2xx
    int status = 0;
    std::string error, headers, body;
};

class Http {
public:
    using Done = std::function<void(const HttpAnswer&)>;
    // Sends the request once those queued before it have been answered.
    static void Queue(HttpRequest request, Done done);
    // Sends the request at once, beside all others.
    static void Send(HttpRequest request, Done done);
    // Waits until the main thread has been given every answer, but at most a minute after the last request.
    // Otherwise minutes of the game could pass in headless frames before an answer arrives.
    static void WaitForAnswers();
};

bool OpenUrl(const std::string& url);  // in the browser; only http and https
// `browser` is asked before the system's browser, and returns true if it has taken the address.
void SetStandInBrowser(std::function<bool(const std::string& url)> browser);
