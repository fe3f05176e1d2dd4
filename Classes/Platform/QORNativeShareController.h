// The device's share sheet.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Value.h"

class QORNativeShareController {
public:
    // The file under "filepath". `done` runs when the player is through with it.
    static void ShareFile(const Value::Map& file, Callback done);
};
