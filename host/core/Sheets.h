// What a store, an ad or a sign-in would lay over the game. One shows at a time, above every screen; scripts
// find it as "Sheet", and each choice by its caption: "Sheet_pay".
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
        bool stays = false;  // the sheet does
    };

    std::string title, icon, text, note;
    std::vector<Choice> choices;  // up to three; the back key takes the last one
    // With seconds it plays for so long, and goes by itself.
    float secs = 0;
    std::function<void()> played;
};

class Sheets {
public:
    explicit Sheets(bool confirms) : confirms(confirms) {}
    ~Sheets();

    void Show(Sheet sheet);

    // A sheet has played at once, or takes its first choice. So it does when there is no screen.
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
