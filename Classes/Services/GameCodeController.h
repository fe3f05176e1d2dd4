// Gift codes that reach the game by themselves, and the record of how each code went.
#pragma once

#include <string>

class GameCodeController {
public:
    static GameCodeController* SharedController();

    void CollectHandleResult(const std::string& code, const std::string& outcome);  // for the growth engine
    void Read();
    void Init();
};
