/*
 * Sends requests through Http to local servers and checks the answers, from the bytes on the wire
 * to the ways a request can fail. Fetch turns the callback into a plain return value by working
 * off the main thread's queue until the answer is there. Servers that must stay silent wait on a
 * shared future, which the test releases once it has seen what happens meanwhile. Proxy variables
 * belong to the whole process, so a test that sets one removes it again.
 */
#include "engine/net/Http.h"

#include <signal.h>
#include <sys/wait.h>

#include <future>

#include "tests/MainThread.h"
#include "tests/TempFolder.h"
#include "tests/engine/net/LoopbackServer.h"

namespace {

HttpAnswer Fetch(HttpRequest request) {
    // The callback shares the answer, so one that comes after the wait was given up still writes
    // to living memory.
    const auto answer = std::make_shared<std::optional<HttpAnswer>>();
    Http::Send(std::move(request), [answer](const HttpAnswer& got) { *answer = got; });
    RunQueueUntil([&] { return answer->has_value(); });
    return answer->value_or(HttpAnswer{.error = "no answer"});
}

HttpRequest To(const std::string& url) {
    HttpRequest request;
    request.url = url;
    return request;
}

class HttpMethod : public testing::TestWithParam<const char*> {};
INSTANTIATE_TEST_SUITE_P(, HttpMethod, testing::Values("POST", "PUT", "DELETE"));

TEST_P(HttpMethod, ARequestArrivesAsWrittenAndItsAnswerWhole) {
    std::string heard;
    LoopbackServer server([&](const std::string& request) {
        heard = request;
        return LoopbackServer::Ok(std::string("a\0b", 3), "Date: today\r\n");
    });
    HttpRequest request = To(server / "save?x=1");
    request.method = GetParam();
    // The names are not in alphabetical order, so the check below shows that headers are sent as
    // listed. The body's length is given because the zero byte would otherwise end the string.
    request.headers = {"X-B: 2", "X-A: 1", "Content-Type: application/json"};
    request.body = std::string("{\0}", 3);
    const HttpAnswer answer = Fetch(request);

    EXPECT_TRUE(answer.ok);
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(answer.body, std::string("a\0b", 3));
    EXPECT_THAT(answer.headers, testing::HasSubstr("Date: today\r\n"));
    EXPECT_THAT(heard, testing::StartsWith(request.method + " /save?x=1 HTTP/1.1\r\n"));
    EXPECT_THAT(heard, testing::HasSubstr("X-B: 2\r\nX-A: 1\r\nContent-Type: application/json\r\n"));
    EXPECT_THAT(heard, testing::EndsWith(std::string("\r\n\r\n{\0}", 7)));
}

TEST(Http, QueuedRequestsFollowOneAnotherAndSentOnesDoNotWait) {
    std::promise<void> release;
    auto released = release.get_future().share();
    LoopbackServer server([&](const std::string& request) {
        if (request.starts_with("GET /1")) released.wait();
        return LoopbackServer::Ok(request.substr(5, 1));
    });
    std::string order;
    const auto note = [&](const HttpAnswer& answer) { order += answer.body; };
    for (const char* path : {"1", "2", "3"}) Http::Queue(To(server / path), note);
    // /1 is held back and /2 and /3 wait behind it, while a request by Send passes them all.
    EXPECT_EQ(Fetch(To(server / "4")).body, "4");
    EXPECT_EQ(order, "");
    release.set_value();
    RunQueueUntil([&] { return order.size() == 3; });
    EXPECT_EQ(order, "123");
}

TEST(Http, RedirectsAreFollowedWithinTheWebOnly) {
    TempFolder disk;
    // The file exists, so an empty body means that it was refused, not that it was missing.
    disk.Put("secret", "secret");
    LoopbackServer server([&](const std::string& request) -> std::string {
        if (request.starts_with("GET /old"))
            return "HTTP/1.1 302 Found\r\nX-Old: 1\r\nLocation: /new\r\nContent-Length: 0\r\n\r\n";
        if (request.starts_with("GET /file"))
            return "HTTP/1.1 302 Found\r\nLocation: file://" + (disk / "secret") +
                   "\r\nContent-Length: 0\r\n\r\n";
        return LoopbackServer::Ok("new");
    });
    const HttpAnswer answer = Fetch(To(server / "old"));
    EXPECT_EQ(answer.body, "new");
    // Only the headers of the last answer are kept, not those of the redirect.
    EXPECT_THAT(answer.headers, testing::Not(testing::HasSubstr("X-Old")));
    for (const std::string& url : {server / "file", "file://" + (disk / "secret")}) {
        const HttpAnswer refused = Fetch(To(url));
        EXPECT_FALSE(refused.ok) << url;
        EXPECT_EQ(refused.body, "") << url;
        EXPECT_NE(refused.error, "") << url;
    }
}

TEST(Http, TheDevicesOwnServersAreReachedPastItsProxy) {
    LoopbackServer server([](const std::string&) { return LoopbackServer::Ok("here"); });
    LoopbackServer proxy([](const std::string&) { return LoopbackServer::Ok("proxy"); });
    setenv("http_proxy", (proxy / "").c_str(), 1);
    EXPECT_EQ(Fetch(To(server / "")).body, "here");
    EXPECT_EQ(Fetch(To("http://elsewhere.example/")).body, "proxy");
    unsetenv("http_proxy");
}

TEST(Http, FailuresAreToldApart) {
    std::promise<void> release;
    auto released = release.get_future().share();
    LoopbackServer server([&](const std::string& request) -> std::string {
        if (request.starts_with("GET /slow")) released.wait();
        return "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone";
    });
    const HttpAnswer missing = Fetch(To(server / "x"));
    EXPECT_FALSE(missing.ok);
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "none");

    HttpRequest slow = To(server / "slow");
    slow.timeout = 1;
    // Status 0 means that no answer came in time, unlike the 404, which has a status and a body.
    EXPECT_EQ(Fetch(slow).status, 0);
    // The server's destructor joins the thread that serves /slow, which would wait forever without
    // this.
    release.set_value();
    EXPECT_NE(Fetch(To("http://127.0.0.1:1/")).error, "");
    EXPECT_NE(Fetch(To("")).error, "");
}

// An endless answer would block the requests that wait behind it.
TEST(Http, AnAnswerIsNeitherEndlesslyLongNorEndlesslySlow) {
    LoopbackServer server([&](const std::string& request) -> std::string {
        if (request.starts_with("GET /slow")) return LoopbackServer::Ok("twelve bytes");
        // 17 MiB without a Content-Length, so the size can't be known from the head and the reader
        // must stop while it reads.
        return "HTTP/1.1 200 OK\r\n\r\n" + std::string(17 << 20, 'x');
    });
    const HttpAnswer endless = Fetch(To(server / "long"));
    EXPECT_FALSE(endless.ok);
    EXPECT_EQ(endless.body, "");

    // A byte each half second is never silent for the whole timeout of 1, yet the 51 bytes of head
    // and body take some 25 seconds. So the timeout has to cover the entire transfer. It is set
    // only now, or the long answer would go out byte by byte too.
    server.secs_between_bytes = 0.5;
    HttpRequest slow = To(server / "slow");
    slow.timeout = 1;
    EXPECT_FALSE(Fetch(slow).ok);
}

TEST(Http, AnUnknownCertificateIsRefused) {
    TempFolder disk;
    // The process number gives test runs side by side different ports: 12345 gives 22345.
    const std::string key = disk / "key.pem", port = std::to_string(20'000 + getpid() % 10'000);
    const std::string make =
        "openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -keyout " + key + " -out " +
        key + ".crt 2>/dev/null";
    ASSERT_EQ(std::system(make.c_str()), 0);
    const pid_t server = fork();
    if (server == 0) {
        execlp("openssl", "openssl", "s_server", "-quiet", "-www", "-port", port.c_str(), "-key", key.c_str(),
               "-cert", (key + ".crt").c_str(), nullptr);
        // Reached only if openssl can't be started; the child must not go on running the tests.
        _exit(1);
    }
    HttpAnswer answer;
    // openssl needs a moment before it listens. Until then the error speaks of connecting, so the
    // request is repeated until it doesn't.
    const auto listens = [&] {
        answer = Fetch(To("https://localhost:" + port + "/"));
        return answer.error.find("connect") == std::string::npos;
    };
    EXPECT_TRUE(RunQueueUntil(listens));
    kill(server, SIGKILL);
    waitpid(server, nullptr, 0);
    EXPECT_THAT(answer.error, testing::HasSubstr("certificate"));
    EXPECT_EQ(answer.body, "");
}

TEST(Http, OnlyWebAddressesOpenInTheBrowser) {
    for (const char* url : {"file:///etc/passwd", "/bin/sh", "javascript:1", ""}) EXPECT_FALSE(OpenUrl(url));
}

}  // namespace
