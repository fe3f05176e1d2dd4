// Reports how long players from a partner's reward programme play: an event every five minutes. iOS only.
#pragma once

#include <string>

class MistplayController {
public:
    static MistplayController* SharedController();
    static void Purge();
    ~MistplayController();

    void Init();
    void SetMisplayInstall(bool mark);
    bool IsLaunched() const { return is_launched_; }
    std::string SessionValues() const;  // JSON, as of now

private:
    void MarkAndLaunch();
    void Launch();

    bool is_supported_ = false, is_marked_ = false, is_launched_ = false;
    std::string session_id_;
};
