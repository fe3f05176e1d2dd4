// What the record store asks of the player's lists, which alone know what the texts of their records mean.
// Tests set others.
#pragma once

#include <string>

#include "Core/Ids.h"
#include "engine/base/Value.h"

struct RecordSnapshot;

class RecordLists {
public:
    static RecordLists& Get();
    static void Set(RecordLists* lists);  // none: the game's own again

    virtual ~RecordLists() = default;

    virtual void SaveAll() = 0;  // every list writes its records again
    virtual void Clear() = 0;    // and reads them anew when it is next used

    // Whether the cloud's value of a record is worth a question to the player.
    virtual bool NeedsDiscover(ERecordId id, const Value& cloud) = 0;

    // --- Summaries of saves, from the texts of the level and of the map record
    virtual void PrepareSnapshots() = 0;
    virtual void ReadLevels(RecordSnapshot& snapshot, const std::string& levels, int start_version) = 0;
    virtual void ReadMap(RecordSnapshot& snapshot, const std::string& maps) = 0;
};
