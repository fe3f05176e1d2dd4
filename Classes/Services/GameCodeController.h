// Gift codes that reach the game by themselves, through a link or a message. The first is redeemed at once,
// and its content waits in a record until the map's pop-ups grant it; further codes wait unused until then.
// The content of a typed code waits in the record too, if it arrives after the player stopped waiting.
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
    void AddContent(const std::string& content);  // as just received from the service
    // Grants the oldest content. Returns false if there's none; `done` then doesn't run.
    bool CheckRewards(Callback done);

    void CollectHandleResult(const std::string& code, const std::string& outcome);  // for the growth engine

private:
    void UseNext();
    void Save(const std::string& contents);

    std::string contents_;          // of redeemed codes, one line each
    bool is_from_service_ = false;  // false if some contents came from the record, which anybody can edit
    std::deque<std::string> codes_;
    HostEvents events_;
};
