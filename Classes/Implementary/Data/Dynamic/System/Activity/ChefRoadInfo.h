// One reward of the chef road. Whoever changes it saves ChefRoadList.
#pragma once

struct ChefRoadInfo {
    enum EState : int {
        kReset,
        kLocked,
        kUnlocked,
        kCollectable,
        kCollected
    };  // kUnlocked: its track is open, but its grade isn't reached
    enum ETrack { kFree, kPaid, kSecondPaid };

    bool IsLock() const { return state == kLocked; }
    bool IsUnlock() const { return state == kUnlocked; }
    bool IsCanGetReward() const { return state == kCollectable; }
    bool IsRewardOver() const { return state == kCollected; }

    int index = 0;  // among the event's rewards
    int grade = 1;
    int reward_id = 0;
    int track = kFree;
    EState state = kReset;
};
