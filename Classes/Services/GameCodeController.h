// Gift codes that reach the game by themselves, through a link or a message. Each is used up at once, and
// what it holds waits in a record until the map's pop-ups grant it; further codes wait unused for their turn.
// So does what a code holds that the player typed, when its answer comes after he has stopped waiting.
#pragma once

#include <deque>
#include <string>

#include "Core/Callback.h"
#include "Services/HostEvents.h"

class GameCodeController {
public:
    static GameCodeController* SharedController();
    static void Purge();
    ~GameCodeController();

    void Init();
    void Read();
    void AddContent(const std::string& content);  // as the service has just answered it
    bool CheckRewards(Callback done);             // the oldest; false: nothing waits, and `done` doesn't run

    void CollectHandleResult(const std::string& code, const std::string& outcome);  // for the growth engine

private:
    void UseNext();
    void Save(const std::string& contents);

    std::string contents_;          // one line each
    bool is_from_service_ = false;  // else some were read from the record, which anybody may have edited
    std::deque<std::string> codes_;
    HostEvents events_;
};
