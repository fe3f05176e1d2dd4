// How the choice between saves reaches the player.
#pragma once

#include <vector>

#include "Core/Callback.h"

struct RecordSnapshot;

class RecordScreen {
public:
    static constexpr float kAnswerSecs = 20;  // then a cloud that keeps silent has failed

    static RecordScreen& Game();

    virtual ~RecordScreen() = default;
    virtual bool IsInLevel() const = 0;
    virtual void ShowWaiting(bool waiting) = 0;  // input rests meanwhile
    virtual void After(float secs, Callback run) = 0;
    virtual void ShowFailure(Callback closed) = 0;  // the way on would take the message away
    // False: it can't be shown, and no callback runs. `brings_paid`: into theirs, too, comes what was paid
    // for here and still runs.
    virtual bool AskWhichSave(const RecordSnapshot& theirs, const RecordSnapshot& local, Callback take_theirs,
                              Callback keep_local, bool brings_paid = true) = 0;
    // `lost`: the purchases that go with the save on this device.
    virtual bool AskToTake(const RecordSnapshot& theirs, const std::vector<int>& lost, Callback accept,
                           Callback refuse) = 0;
};
