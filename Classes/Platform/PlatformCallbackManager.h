// Answers of the application around the game to requests that carry a number: the game stores a function,
// sends its number along, and the answer runs the function once, on the main thread.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Value.h"

class PlatformCallbackManager {
public:
    using Hear = std::function<void(const Value::Map& answer)>;
    static constexpr float kAnswerSecs = 20;  // after which a silent service has failed

    static int BindCallback(Hear hear);
    // Sends a request that always ends. `send` returns false when the host lacks the method. Then, and also
    // if the answer can't be read or none comes in `secs` (0: the player may take any time), `hear` gets
    // NoAnswer(), which lacks "is_success".
    static void Request(const std::function<bool(int id)>& send, Hear hear, float secs = kAnswerSecs);
    static Value::Map NoAnswer();  // a failure's code and message, under every name that requests use
    // An answer with "__callback_fixed__" keeps its function for further answers. One that isn't a JSON
    // object ends a Request, while other callbacks go on waiting. An answer that nobody waits for is ignored.
    static void RunCallback(int id, const std::string& json);
    static void RunCallback(int id, const Value::Map& answer);

    // Runs `work` once on the main thread, `delay` seconds from now.
    static void Async(std::function<void()> work, float delay);
};
