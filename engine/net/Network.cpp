/*
 * Runs HTTP transfers on one thread around a libcurl multi handle. Start() puts a transfer on the
 * waiting list and wakes the thread; Run() takes the list over, gives each transfer a curl handle
 * and lets curl call back with headers and body. When curl reports the end, or the transfer was
 * cancelled, `on_end` gets the result and the handle is freed. The waiting list is guarded by the
 * lock, while the running ones belong to the thread until it has been joined.
 */
#include "engine/net/Network.h"

#include <curl/curl.h>

#include <algorithm>

#include "engine/net/Proxy.h"

// Curl keeps pointers to this object and to its `error` buffer, so it must not move: the list
// holds it by pointer.
struct Network::Running {
    std::shared_ptr<Transfer> transfer;
    Transfer::Result result;
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";

    explicit Running(std::shared_ptr<Transfer> wanted) : transfer(std::move(wanted)) {
        const Transfer& t = *transfer;
        curl_easy_setopt(handle, CURLOPT_URL, t.url.c_str());
        curl_easy_setopt(handle, CURLOPT_NOPROXY, DirectHosts().c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
        // Not version 2: it turns header names into lower case, and callers search them as text.
        curl_easy_setopt(handle, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);
        // Without this, curl may use signals for its timeouts, which doesn't go well with several
        // threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // the game's end doesn't wait for a name server
        curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, error);
        curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, long{t.connect_secs});
        // Together with the next option: less than one byte per second for `stall_secs` ends the
        // transfer.
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, long{t.stall_secs});
        curl_easy_setopt(handle, CURLOPT_TIMEOUT, long{t.most_secs});

        if (t.method == "HEAD") {
            curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
        } else if (t.method != "GET") {
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(t.body.size()));
            // Curl doesn't copy the body. It stays valid because `transfer` is held until the
            // handle is gone, and its size is given apart since it may contain zero bytes.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, t.body.c_str());
            // Only where needed: a method set by name would also be repeated after a redirect.
            if (t.method != "POST") curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, t.method.c_str());
        }
        for (const std::string& line : t.headers) headers = curl_slist_append(headers, line.c_str());
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);

        curl_easy_setopt(handle, CURLOPT_PREREQDATA, this);
        curl_easy_setopt(handle, CURLOPT_PREREQFUNCTION, NoteConnection);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, TakeBody);
        curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
        curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, TakeHeader);
    }
    // The handle goes first, since it still refers to the header list and to the transfer's body.
    ~Running() {
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
        Forget(*transfer);
    }
    // Clears the callbacks: they often hold the transfer, which would then never be freed.
    static void Forget(Transfer& transfer) { transfer.on_data = nullptr, transfer.on_end = nullptr; }

    // Called before each request, once it can reach the server: for https, also through a proxy.
    static int NoteConnection(void* self, char*, char*, int, int) {
        static_cast<Running*>(self)->result.connected = true;
        return CURL_PREREQFUNC_OK;
    }

    // Curl passes 1 as the first size, so the second is the number of bytes. An unknown length
    // comes as -1 and is handed on as 0. Without `on_data` the body is dropped; a refusal makes
    // curl end the transfer with a write error.
    static size_t TakeBody(char* bytes, size_t, size_t size, void* self) {
        auto& running = *static_cast<Running*>(self);
        curl_off_t total = 0;
        curl_easy_getinfo(running.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
        const auto& take = running.transfer->on_data;
        running.result.refused = take && !take({bytes, size}, std::max<curl_off_t>(total, 0));
        return running.result.refused ? CURL_WRITEFUNC_ERROR : size;
    }

    // Curl hands over one line at a time, the status line included. A new status line starts a new
    // answer, so after a 301 and then a 200 just the headers of the 200 are left.
    static size_t TakeHeader(char* bytes, size_t, size_t size, void* self) {
        std::string& headers = static_cast<Running*>(self)->result.headers;
        const std::string_view line(bytes, size);
        if (line.starts_with("HTTP/")) headers.clear();
        headers += line;
        return size;
    }

    // A transfer that breaks halfway can have both status 200 and an error. Curl's buffer is
    // preferred as it tells more, but it may be empty, as after a cancellation.
    void End(CURLcode code) {
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        result.status = static_cast<int>(status);
        result.error_code = code;
        if (code != CURLE_OK) result.error = *error ? error : curl_easy_strerror(code);
        if (transfer->on_end) transfer->on_end(result);
    }
};

Network& Network::Get() {
    static Network network;
    return network;
}

Network::Network() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    thread_ = std::thread([this] { Run(); });
}

// The thread has to be joined before `running_` is touched without a lock. Handles leave the multi
// handle before they are freed. Transfers that never got a Running have their callbacks cleared by
// hand, and `on_end` isn't called for what is left.
Network::~Network() {
    ending_ = true;
    curl_multi_wakeup(multi_);
    thread_.join();
    for (const auto& running : running_) curl_multi_remove_handle(multi_, running->handle);
    running_.clear();
    for (const auto& transfer : waiting_) Running::Forget(*transfer);
    curl_multi_cleanup(multi_);
}

void Network::Start(std::shared_ptr<Transfer> transfer) {
    {
        std::lock_guard guard(lock_);
        waiting_.push_back(std::move(transfer));
    }
    // A wake-up is remembered if the thread isn't polling just now: its next poll returns at once,
    // so the new transfer doesn't wait out the second.
    curl_multi_wakeup(multi_);
}

// Sets just the flag, since curl handles may be touched by the network's thread alone. A transfer
// still waiting is first taken over and then ended in the same round, before anything is sent, so
// its `on_end` is called too.
void Network::Cancel(Transfer& transfer) {
    transfer.cancelled = true;
    curl_multi_wakeup(multi_);
}

void Network::Run() {
    const auto end = [this](CURL* handle, CURLcode code) {
        const auto found =
            std::ranges::find_if(running_, [&](const auto& running) { return running->handle == handle; });
        // Moved out before the erasure, so that the Running outlives its place in the list. It is
        // destroyed when this function returns, after `on_end`.
        const std::unique_ptr<Running> ended = std::move(*found);
        running_.erase(found);
        curl_multi_remove_handle(multi_, handle);
        ended->End(code);
    };

    while (!ending_) {
        std::vector<std::shared_ptr<Transfer>> fresh;
        {
            std::lock_guard guard(lock_);
            fresh.swap(waiting_);
        }
        for (auto& transfer : fresh) {
            running_.push_back(std::make_unique<Running>(std::move(transfer)));
            curl_multi_add_handle(multi_, running_.back()->handle);
        }
        // Backwards, because end() erases from the list: what moves up has already been looked at.
        for (size_t i = running_.size(); i-- > 0;)
            if (running_[i]->transfer->cancelled) end(running_[i]->handle, CURLE_ABORTED_BY_CALLBACK);

        int left = 0;
        curl_multi_perform(multi_, &left);
        // The handle and the code are passed by value, as the message is no longer valid once the
        // handle has been removed.
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
            if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
        curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
}
