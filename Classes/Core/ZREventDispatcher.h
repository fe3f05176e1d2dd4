// Events of the application by name, between parts that don't know each other. Sender and listeners agree on
// what `data` points to; it lives only while the listeners run. Main thread only; other threads send through
// ThreadPoolManager.
#pragma once

#include <cstdint>

#include "engine/base/Events.h"

class ZREventDispatcher {
public:
    static void DispatchEvent(const std::string& name, void* data = nullptr);
    // Keep the handle to remove the listener later.
    static EventDispatcher::Handle AddEventListener(const std::string& name, EventDispatcher::Run run);
    static void RemoveEventListener(const EventDispatcher::Handle& listener);

    static void InitDispatcher();
    static void PurgeDispatcher();  // removes every listener

    // For the application around the game, on any thread. Listeners run on the main thread, with a pointer to
    // `data`.
    static void DispatchFromHost(std::string name, std::string data);

    // One probe of a content server, the data of BUNDLE_PING. Its listener deletes it.
    struct InternalPingParam {
        int cdn_index = 0;
        int failed = 0;  // 2 sent, 0 answered with status 200, 1 otherwise
        int64_t elapsed_ms = 0;
    };

    static constexpr const char* ENTER_BACKGROUND = "ZR_ENTER_BACKGROUND";
    static constexpr const char* ENTER_FOREGROUND = "ZR_ENTER_FOREGROUND";
    static constexpr const char* BUNDLE_INSTALL_START = "BUNDLE_INSTALL_START";
    static constexpr const char* BUNDLE_INSTALL_DONE = "ZR_BUNDLE_INSTALL_DONE";
    static constexpr const char* BUNDLE_AREA_COMPLETE = "BUNDLE_AREA_COMPLETE";
    static constexpr const char* BUNDLE_CHAPTER_COMPLETE = "BUNDLE_CHAPTER_COMPLETE";
    static constexpr const char* BUNDLE_DOWNLOAD_START = "BUNDLE_DOWNLOAD_START";
    static constexpr const char* BUNDLE_DOWNLOAD_SUCCESS = "BUNDLE_DOWNLOAD_SUCCESS";
    static constexpr const char* BUNDLE_DOWNLOAD_FAILED = "BUNDLE_DOWNLOAD_FAILED";
    static constexpr const char* BUNDLE_DOWNLOAD_BUNDLES_MANIFEST_START =
        "BUNDLE_DOWNLOAD_BUNDLES_MANIFEST_START";
    static constexpr const char* BUNDLE_DOWNLOAD_BUNDLES_MANIFEST_SUCCESS =
        "BUNDLE_DOWNLOAD_BUNDLES_MANIFEST_SUCCESS";
    static constexpr const char* BUNDLE_SHIFT_ALL_PENDING_BUNDLES_DONE =
        "BUNDLE_SHIFT_ALL_PENDING_BUNDLES_DONE";
    static constexpr const char* BUNDLE_UNCOMPRESS_SUCC = "BUNDLE_UNCOMPRESS_SUCC";
    static constexpr const char* BUNDLE_UNCOMPRESS_FAIL = "BUNDLE_UNCOMPRESS_FAIL";
    static constexpr const char* BUNDLE_DELETE_FILE = "BUNDLE_DELETE_FILE";
    static constexpr const char* BUNDLE_PING = "BUNDLE_PING";
    static constexpr const char* BUNDLE_DOWNLOAD_FAILURE_FATAL = "BUNDLE_DOWNLOAD_FAILURE_FATAL";
    static constexpr const char* AUTH_LOGIN = "AUTH_LOGIN";
    static constexpr const char* GROWTH_FEATURE_FETCH_FILE_FAILED = "__GROWTH_FEATURE_FETCH_FILE_FAILED__";
};
