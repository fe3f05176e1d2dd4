// One message of the guild service: a line or an event of the chat, or a task that waits in the inbox.
#pragma once

#include <cstdint>
#include <string>

class RecordFields;

enum GuildMessageType : int {
    QZMessageType_Null = 0,
    QZMessageType_TextOnChatRoom = 1,
    QZMessageType_AskForHelpOnChatRoom = 2,
    QZMessageType_System = 100,
    QZMessageType_NewMember = 101,  // 101 to 107: what happened to the guild
    QZMessageType_Kickoff = 102,
    QZMessageType_Quit = 103,
    QZMessageType_Transfer = 105,
    QZMessageType_ModifyGuild = 106,
    QZMessageType_SetManager = 107,
    QZMessageType_Application = 108,  // 108, 109 and 111 are tasks in the inbox
    QZMessageType_Invitation = 109,
    QZMessageType_HelpOther = 110,  // somebody helped; msg_id is the request's
    QZMessageType_ReceiveHelp = 111
};
enum GuildMessageHelpType : int { kHelpNone = 0, kHelpEnergy = 1 };

struct GuildMessageInfo {
    static constexpr int kFields = 17;
    void Fields(RecordFields& fields);

    bool IsText() const { return type == QZMessageType_TextOnChatRoom; }
    bool IsRequest() const { return type == QZMessageType_AskForHelpOnChatRoom; }
    bool IsTeamEvent() const { return type >= QZMessageType_NewMember && type <= QZMessageType_SetManager; }
    int64_t AgeSecs() const;  // 0 if the message's time is ahead of the device's clock

    std::string msg_id;
    std::string msg_from;  // for received help, the helpers whose energy isn't collected yet: "U1,U2"
    std::string msg_to, msg_content;
    int64_t timestamp = 0;  // milliseconds
    int type = QZMessageType_Null;
    int status = -1;  // 0: open
    std::string msg_from_name;
    int target = 0, received = 0;  // how much help a request needs, and has received
    int help_type = kHelpNone, help_count = 0, send_status = 0;

    // --- Not from the service
    std::string msg_from_icon;
    std::string msg_team_id;  // the player's guild when the message came
    bool is_helped = false;   // the player has helped, collected or answered
    int node_height = 0;      // of its row in the chat
};
