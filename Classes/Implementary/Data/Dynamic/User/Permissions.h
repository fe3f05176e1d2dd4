// The player's answers about tracking, and how food is thrown away ("reject").
#pragma once

#include "Core/Callback.h"

class RecordFields;

class Permissions {
public:
    void ReadAttMenuInfo();
    void SaveAttMenuInfo();
    void UpdateAttMenuInfo(bool shown);
    // If the player has refused tracking, asks them to allow it. Then runs `done`. Kind 1 asks once a day,
    // kind 2 up to three times.
    void CheckShowAttMenuView(int kind, Callback done);

    void ReadRejectInfo();
    void SaveRejectInfo();
    void UpdateRejectInfo(bool three_taps);

    bool is_att_menu_shown_ = false;
    int att_menu_values_[3] = {};  // stored and never used
    bool throws_away_by_three_taps_ = false;

private:
    void Fields(RecordFields& fields);
};
