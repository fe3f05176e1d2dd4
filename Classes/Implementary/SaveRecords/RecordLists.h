// Lets the record store use the player's lists, since only these can read the texts in their records. Tests
// replace it with Set().
#pragma once

#include <string>

#include "Core/Ids.h"
#include "engine/base/Value.h"

struct RecordSnapshot;

class RecordLists {
public:
    static RecordLists& Get();
    static void Set(RecordLists* lists);  // null: back to the game's own lists

    virtual ~RecordLists() = default;

    virtual void SaveAll() = 0;  // every list writes its records again
    virtual void Clear() = 0;    // every list forgets its content, and reads its records when it's next used

    // Whether the cloud's value of a record is worth a question to the player.
    virtual bool NeedsDiscover(ERecordId id, const Value& cloud) = 0;

    // --- Summaries of saves, from the texts of the level and of the map record
    virtual void PrepareSnapshots() = 0;
    virtual void ReadLevels(RecordSnapshot& snapshot, const std::string& levels, int start_version) = 0;
    virtual void ReadMap(RecordSnapshot& snapshot, const std::string& maps) = 0;
};
