/*
 * Serves each WebSocket on a detached thread with a libwebsockets context of its own. The main
 * thread queues messages or clears `wanted`, then wakes the service loop; the thread connects,
 * joins the pieces of messages and sends what is queued. Events go back through RunOnMainThread
 * and are dropped once `wanted` is false. Both sides share the Connection, so destroying a
 * WebSocket doesn't wait for its thread.
 */
#include "engine/net/WebSocket.h"

#include <libwebsockets.h>

#include <atomic>
#include <charconv>
#include <chrono>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/net/Proxy.h"
#include "engine/run/Stage.h"
#include "engine/scene/Scheduler.h"

namespace {

// Connections whose threads haven't finished, those still connecting included.
std::atomic<int> standing = 0;

}  // namespace

// Shared by the WebSocket and the thread that serves it, which ends soon after the WebSocket.
struct WebSocket::Connection : std::enable_shared_from_this<Connection> {
    std::string host;
    int port = 80;
    size_t most_bytes = 0;
    Events events;  // for the main thread

    std::atomic<bool> wanted{true};
    std::mutex lock;  // for `context` and `to_send`
    // Null before the context is made and again before it is destroyed, so that Wake() can't reach
    // a dead one.
    lws_context* context = nullptr;
    std::deque<std::string> to_send;

    // --- The thread's own
    std::string received;
    bool is_too_long = false, is_open = false, is_over = false;

    // The queued function holds a share of the connection, which may have lost its WebSocket and
    // its thread by the time it runs. `wanted` is therefore checked on the main thread, at the
    // last moment.
    void Tell(std::function<void(const Events&)> event) {
        RunOnMainThread([self = shared_from_this(), event = std::move(event)] {
            if (!self->wanted) return;
            const Events kept = self->events;  // the handler may end the connection
            event(kept);
        });
    }
    // The first ending wins: later ones find `is_over` set and report nothing.
    void End(std::function<void(const Events&)> event) {
        if (!std::exchange(is_over, true)) Tell(std::move(event));
    }

    void Receive(lws* socket, std::string_view piece);
    bool Send(lws* socket);
    void Serve();
    void Wake() {
        const std::lock_guard guard(lock);
        if (context) lws_cancel_service(context);
    }
    static int OnEvent(lws* socket, lws_callback_reasons reason, void* user, void* in, size_t length);
};

// Joins pieces until the last fragment has come whole. With `most_bytes` 10 and pieces of 6, 6 and
// 3, the second sets `is_too_long`, which stays set so that the third isn't added to the first; at
// the end the message is dropped and the next starts afresh.
void WebSocket::Connection::Receive(lws* socket, std::string_view piece) {
    is_too_long = is_too_long || received.size() + piece.size() > most_bytes;
    if (!is_too_long) received += piece;
    if (!lws_is_final_fragment(socket) || lws_remaining_packet_payload(socket) > 0) return;
    std::string text = std::exchange(received, {});
    // The flag is reset on the left side, so this happens for binary messages too, which are then
    // dropped.
    if (!std::exchange(is_too_long, false) && !lws_frame_is_binary(socket))
        Tell([text = std::move(text)](const Events& events) {
            if (events.text) events.text(text);
        });
}

// False if a message could not be sent.
bool WebSocket::Connection::Send(lws* socket) {
    std::string bytes;
    {
        const std::lock_guard guard(lock);
        if (to_send.empty()) return true;
        // lws_write puts the frame's head into the LWS_PRE bytes before the payload, so they have
        // to belong to the buffer.
        bytes = std::string(LWS_PRE, '\0') + to_send.front();
        to_send.pop_front();
        // One message is written per callback, so another callback is asked for while messages are
        // left.
        if (!to_send.empty()) lws_callback_on_writable(socket);
    }
    auto* start = reinterpret_cast<unsigned char*>(bytes.data()) + LWS_PRE;
    const size_t length = bytes.size() - LWS_PRE;
    return lws_write(socket, start, length, LWS_WRITE_BINARY) >= static_cast<int>(length);
}

// Runs on the connection's thread, inside lws_service or a call that connects or destroys. The
// context's user pointer leads back to the Connection.
int WebSocket::Connection::OnEvent(lws* socket, lws_callback_reasons reason, void*, void* in, size_t length) {
    auto* self = static_cast<Connection*>(lws_context_user(lws_get_context(socket)));
    switch (reason) {
        case LWS_CALLBACK_CLIENT_ESTABLISHED:
            self->is_open = true;
            self->Tell([](const Events& events) {
                if (events.open) events.open();
            });
            break;
        case LWS_CALLBACK_CLIENT_RECEIVE:
            self->Receive(socket, {static_cast<const char*>(in), length});
            break;
        case LWS_CALLBACK_EVENT_WAIT_CANCELLED:  // Wake() was called: to send something, or to end
            lws_callback_on_writable_all_protocol(lws_get_context(socket), lws_get_protocol(socket));
            break;
        case LWS_CALLBACK_CLIENT_WRITEABLE:
            // -1 makes the library close the connection: when the WebSocket is gone, or when
            // sending failed.
            return self->wanted && self->Send(socket) ? 0 : -1;
        case LWS_CALLBACK_CLIENT_CONNECTION_ERROR: {
            // The library tells the cause just as text. `imed out` fits both a capital and a small
            // T; `HS:` marks a failed handshake, so a server was there but didn't speak WebSocket.
            // No text at all counts as refused.
            const std::string_view why = in ? std::string_view(static_cast<const char*>(in), length) : "";
            const Error error = why.find("imed out") != why.npos ? Error::TimedOut
                                : why.starts_with("HS:")         ? Error::Other
                                                                 : Error::Refused;
            self->End([error](const Events& events) {
                if (events.error) events.error(error);
            });
            break;
        }
        case LWS_CALLBACK_CLIENT_CLOSED:
            self->End([](const Events& events) {
                if (events.close) events.close();
            });
            break;
        default:
            break;
    }
    return 0;
}

void WebSocket::Connection::Serve() {
    // The library keeps a pointer to this array, which therefore has to live until the context is
    // destroyed below. The empty entry ends it.
    const lws_protocols protocols[] = {{"", OnEvent, 0, 65536, 0, nullptr, 0}, {}};
    lws_context_creation_info setting{};
    setting.port = CONTEXT_PORT_NO_LISTEN;
    setting.protocols = protocols;
    setting.user = this;
    if (IsDirect(host)) setting.http_proxy_address = "";  // otherwise it takes the one in `http_proxy`
    lws_set_log_level(0, nullptr);
    lws_context* own = lws_create_context(&setting);
    {
        // A WebSocket destroyed before this found no context to wake, but the loop below checks
        // `wanted` before it first waits.
        const std::lock_guard guard(lock);
        context = own;
    }
    lws_client_connect_info target{};
    const std::string named = host + ":" + std::to_string(port);
    target.context = own;
    target.address = host.c_str();
    target.port = port;
    target.path = "/";
    target.host = target.origin = named.c_str();
    // A failed connect may already have reported its error through OnEvent() during the call; that
    // report is then kept.
    if (!own || (!lws_client_connect_via_info(&target) && !is_over))
        End([](const Events& events) {
            if (events.error) events.error(Error::Refused);
        });
    while (own && wanted && !is_over && lws_service(own, 0) >= 0) {
    }
    {
        const std::lock_guard guard(lock);
        context = nullptr;
    }
    is_over = true;  // so that closing the connection here reports nothing
    if (own) lws_context_destroy(own);
    --standing;
}

WebSocket::WebSocket(const std::string& address, Events events, size_t most_bytes)
    : connection_(std::make_shared<Connection>()) {
    // The last colon parts name and port: `server:9000` gives port 9000. Without a colon, or with
    // no number after it, the port stays 80.
    const size_t colon = address.rfind(':');
    connection_->host = address.substr(0, colon);
    if (colon != address.npos)
        std::from_chars(address.data() + colon + 1, address.data() + address.size(), connection_->port);
    connection_->events = std::move(events);
    connection_->most_bytes = most_bytes;
    // Counted before the thread starts, so that KeepPace() sees it at once and the thread can't
    // lower the count first.
    ++standing;
    std::thread([connection = connection_] { connection->Serve(); }).detach();
}

// The flag has to be cleared before the wake-up, or the thread could look at it too early and wait
// again.
WebSocket::~WebSocket() {
    connection_->wanted = false;
    connection_->Wake();
}

// Wake() takes the same lock, which can't be taken twice, so it is called after the block.
void WebSocket::SendBinary(std::string bytes) {
    {
        const std::lock_guard guard(connection_->lock);
        connection_->to_send.push_back(std::move(bytes));
    }
    connection_->Wake();
}

void WebSocket::KeepPace() {
    if (standing > 0) std::this_thread::sleep_for(std::chrono::duration<double>(Stage::kInterval));
}
