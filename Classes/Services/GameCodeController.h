// Gift codes that reach the game by themselves, through a link or a message. Each is used up at once, and
// what it holds waits in a record until the map's pop-ups grant it; further codes wait unused for their turn.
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
    void SetContent(const std::string& content);
    bool CheckRewards(Callback done);  // false: nothing waits, and `done` doesn't run

    void CollectHandleResult(const std::string& code, const std::string& outcome);  // for the growth engine

private:
    void UseNext();

    std::string content_;
    std::deque<std::string> codes_;
    HostEvents events_;
};
