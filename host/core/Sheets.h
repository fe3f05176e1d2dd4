// Stand-ins for what a store, an ad or a sign-in shows over the game. Only one shows at a time, above every
// screen; scripts find it as "Sheet", and each choice by its caption: "Sheet_pay".
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace host {

struct Sheet {
    struct Choice {
        std::string caption;
        std::function<void()> run;
        bool stays = false;  // the sheet stays open
    };

    std::string title, icon, text, note;
    std::vector<Choice> choices;  // up to three; the back key takes the last one
    // Above 0: after so many seconds the sheet closes by itself, and runs `played`.
    float secs = 0;
    std::function<void()> played;
};

class Sheets {
public:
    explicit Sheets(bool confirms) : confirms(confirms) {}
    ~Sheets();

    void Show(Sheet sheet);

    // True: sheets run `played` or their first choice instead of opening. They also do so without a screen.
    bool confirms;

private:
    void Open();
    void Follow(float dt);
    void Close(std::function<void()> then);

    std::deque<Sheet> waiting_;  // the first one shows
    Ref<Node> node_;
    float shown_secs_ = 0;
};

}  // namespace host
