// The device's share sheet. `done` runs when the player is through with it.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "engine/base/Value.h"

class QORNativeShareController {
public:
    static void ShareText(const Value::Map& text, Callback done);
    static void ShareWeb(const Value::Map& page, Callback done);
    static void ShareFile(const Value::Map& file, Callback done);  // `file["filepath"]` is its path
    static void ShareImage(const std::string& path, Callback done) {
        ShareFile({{"filepath", path}}, std::move(done));
    }
};
