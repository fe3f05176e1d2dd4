// A developer's tool that drives a running game over the net and sends it tables and layouts.
#pragma once

class ASTController {
public:
    static ASTController* SharedController();

    void Init(bool enabled) { enabled_ = enabled; }
    void EnterBackgroud();
    void EnterForegroud();
    bool IsUseAssistantRes() const;

private:
    bool enabled_ = false;  // players never have it
};
