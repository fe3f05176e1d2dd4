// Asks the player which save to keep.
#pragma once

#include <vector>

#include "Core/Callback.h"

struct RecordSnapshot;

class RecordScreen {
public:
    static constexpr float kAnswerSecs = 20;  // a cloud that takes longer to answer has failed

    static RecordScreen& Game();

    virtual ~RecordScreen() = default;
    virtual bool IsInLevel() const = 0;
    virtual void ShowWaiting(bool waiting) = 0;  // true also blocks input
    virtual void After(float secs, Callback run) = 0;
    // `closed` runs when the player has closed the message, so that no later view hides it.
    virtual void ShowFailure(Callback closed) = 0;
    // False: the question can't be shown, and no callback runs. `brings_paid`: paid goods of this device that
    // still run are added to `theirs` if the player takes that save.
    virtual bool AskWhichSave(const RecordSnapshot& theirs, const RecordSnapshot& local, Callback take_theirs,
                              Callback keep_local, bool brings_paid = true) = 0;
    // `lost`: the purchases that are lost with the save on this device.
    virtual bool AskToTake(const RecordSnapshot& theirs, const std::vector<int>& lost, Callback accept,
                           Callback refuse) = 0;
};
