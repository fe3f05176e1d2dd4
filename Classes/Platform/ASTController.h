// A developer's tool that drives a running game over the net and sends it tables and layouts.
#pragma once

class ASTController {
public:
    static ASTController* SharedController();

    bool IsUseAssistantRes() const;
};
