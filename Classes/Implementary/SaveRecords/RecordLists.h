// What the record store asks of the player's lists, which alone know what the texts of their records mean.
// Tests set others.
#pragma once

#include <string>

#include "Core/Ids.h"

class RecordLists {
public:
    static RecordLists& Get();
    static void Set(RecordLists* lists);  // none: the game's own again

    virtual ~RecordLists() = default;

    virtual void SaveAll() = 0;  // every list writes its records again
    virtual void Clear() = 0;    // and reads them anew when it is next used
};
