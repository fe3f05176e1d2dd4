// The sessions of players whom a partner's reward programme sent.
#pragma once

class MistplayController {
public:
    static MistplayController* SharedController();

    void Init();
};
