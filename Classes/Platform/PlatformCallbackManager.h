// Answers of the application around the game to requests that carry a number: the game stores a function,
// sends its number along, and the answer runs the function once, on the main thread.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Value.h"

class PlatformCallbackManager {
public:
    using Hear = std::function<void(const Value::Map& answer)>;
    static constexpr float kAnswerSecs = 20;  // then a service that keeps silent has failed

    static int BindCallback(Hear hear);
    // A request that always ends. `send` answers false when the host lacks the method. That, an answer that
    // can't be read and none in `secs` (0: the player may take any time) are failures: `hear` gets one
    // without "is_success".
    static void Request(const std::function<bool(int id)>& send, Hear hear, float secs = kAnswerSecs);
    static Value::Map NoAnswer();  // that failure, under each name that a request may give it
    // An answer with "__callback_fixed__" keeps its function for further ones. One that isn't a JSON object,
    // or that nobody waits for, changes nothing but a Request.
    static void RunCallback(int id, const std::string& json);
    static void RunCallback(int id, const Value::Map& answer);

    // Runs `work` once on the main thread, `delay` seconds from now.
    static void Async(std::function<void()> work, float delay);
};
