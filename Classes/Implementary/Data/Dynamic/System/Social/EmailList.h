// Remembers which of the mails in the game's tables the player has got. It also loads and clears the mailbox.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"

class StaticEmail;

class EmailList : public StoredList {
public:
    EmailList();
    void GetAllUnreaded(std::vector<const StaticEmail*>& out) const;  // by ascending id
    bool HasDeliveredAny() const { return last_id_ >= 0; }
    void MarkAllReaded();
    void Save();

private:
    void Load() override;
    void Forget() override;

    int last_id_ = -1;  // mails up to this id never come, even if they are added later
};
