// Stands in for the dialogs that ask which save to keep: the test answers by running `take` or `keep`.
#pragma once

#include "Implementary/SaveRecords/RecordScreen.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"

class FakeScreen final : public RecordScreen {
public:
    bool IsInLevel() const override { return in_level; }
    void ShowWaiting(bool is_waiting) override { waiting = is_waiting; }
    // Nothing runs by itself here; the callback waits for Pass.
    void After(float secs, Callback run) override { later.emplace_back(secs, std::move(run)); }
    // The dialog closes at the next Pass, even Pass(0), and not inside this call.
    void ShowFailure(Callback closed) override {
        ++failures;
        After(0, std::move(closed));
    }
    bool AskWhichSave(const RecordSnapshot& other, const RecordSnapshot&, Callback take_theirs,
                      Callback keep_local, bool) override {
        return Ask(other, std::move(take_theirs), std::move(keep_local));
    }
    bool AskToTake(const RecordSnapshot& other, const std::vector<int>& lost_purchases, Callback accept,
                   Callback refuse) override {
        lost = lost_purchases;
        return Ask(other, std::move(accept), std::move(refuse));
    }

    // Runs what is due within `secs`.
    void Pass(float secs) {
        // The list is emptied before the loop, so a callback may call After while it runs; what it
        // adds waits for the next Pass. An entry due in 5 has 3 left after Pass(2).
        for (auto& [due, run] : std::exchange(later, {}))
            if (due <= secs)
                run();
            else
                later.emplace_back(due - secs, run);
    }

    bool in_level = false, has_view = true, waiting = false, asked = false;
    int failures = 0;
    RecordSnapshot theirs;
    std::vector<int> lost;
    Callback take, keep;

private:
    // Both callbacks are kept even when has_view is false and the caller is told that nothing was
    // shown. `lost` changes in AskToTake only, so after AskWhichSave it still holds the earlier
    // list.
    bool Ask(const RecordSnapshot& other, Callback yes, Callback no) {
        theirs = other;
        take = std::move(yes);
        keep = std::move(no);
        return asked = has_view;
    }

    std::vector<std::pair<float, Callback>> later;
};
