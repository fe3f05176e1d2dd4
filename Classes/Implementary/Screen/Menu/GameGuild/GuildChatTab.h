// The guild's chat: what members write, whom the player can help, and the player's own request for energy.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/GameGuild/GuildMessageInfo.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"

class Button;
class ScrollView;
class Text;
class Widget;

class GuildChatTab final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* node) override;
    void Refresh() override;
    void Tick() override;

private:
    struct Row {
        std::string id;
        bool is_text, is_own;
        float top, end;  // distances from the list's beginning
    };

    void Fetch();
    void RefreshChatListView();
    float StartOfView(const std::vector<Row>& rows) const;
    void RefreshChatMsgListData(const GuildMessageInfo& message, Widget* row);
    void FillText(const GuildMessageInfo& message, Node* panel, float height, bool is_own);
    void FillRequest(const GuildMessageInfo& message, Node* panel, bool is_own);
    int HeightOf(const GuildMessageInfo& message) const;
    void RequestEnergy();
    void RefreshRequestButton();
    void Help(const GuildMessageInfo& request, Button* button);

    ScrollView* list_ = nullptr;
    Widget* model_ = nullptr;
    std::vector<Row> rows_;  // as they were drawn last
    Text* tips_ = nullptr;
    Button* request_ = nullptr;
    Node* time_ = nullptr;
    int64_t shown_second_ = 0;  // the clock's second when request_ was refreshed last
};
