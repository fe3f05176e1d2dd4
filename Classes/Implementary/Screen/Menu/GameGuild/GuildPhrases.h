// The faces and the phrases that players can send to their guild's chat. There is also a bar for typed words,
// but nothing opens it at present.
#pragma once

#include <string>

#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"

class TextField;

class GuildPhrases final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* root) override;
    void EnterFaces();
    void EnterPhrases();

    void EnterChatInput();
    void SendChatText();

private:
    void Send(const std::string& content, int panel);

    Node* input_ = nullptr;
    TextField* field_ = nullptr;
};
