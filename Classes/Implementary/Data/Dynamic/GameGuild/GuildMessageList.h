// What the guild service has sent: the chat, and the tasks that wait in the inbox (applications, invitations,
// received help). Pointers are valid only until the service's next answer, so views keep copies.
//
// Chat texts live only in memory: the service sends the last ones again after a start.
#pragma once

#include <set>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageInfo.h"

class GuildMessageList : public StoredList {
public:
    using Messages = std::vector<GuildMessageInfo>;

    GuildMessageList();
    void SaveGuildChatMessages();
    void SaveGuildTaskMessages();

    // --- When the player leaves their guild
    void ClearChatMessage();  // except requests that the player has helped
    void ClearTaskMessage();  // except received help

    // --- Chat
    void AddChatMsg(GuildMessageInfo message);
    void ChangeChatMsg(const GuildMessageInfo& message);  // updates how much help a request has received
    GuildMessageInfo* GetGuildChatMsgInfoWithId(const std::string& msg_id);
    bool IsMessageHelped(const std::string& msg_id) const { return helped_.contains(msg_id); }
    void CheckHelpedMessages();  // marks the requests that, as the service says, the player has helped
    // Texts and then open requests, the oldest first. Requests end after a day, or five minutes
    // (`ends_soon`).
    Messages GetSortChatMsgs(bool ends_soon);
    bool GuildChatMessageIsUpdated() const { return is_changed_; }  // since the chat was saved

    // --- Tasks
    bool AddTaskMsg(GuildMessageInfo message);  // true: the task is new
    GuildMessageInfo* GetGuildTaskMsgInfoWithId(const std::string& msg_id);
    void CheckForApplyToJoinGuildMessage();  // puts open applications into the inbox
    int SizeTaskMsgInfoWithEnergy() const;
    const GuildMessageInfo* GetOldestTaskMsgInfoWithEnergy() const;
    Messages GetSortTaskMsgs() const;

private:
    void Load() override;
    void Forget() override;
    void Keep(Messages& messages, GuildMessageInfo message);

    Messages chat_, tasks_;
    std::set<std::string> helped_;
    bool is_changed_ = false;
};
