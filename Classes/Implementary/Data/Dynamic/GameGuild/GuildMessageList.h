// What the guild service has sent: the chat, and the tasks that wait in the inbox (applications, invitations,
// received help). Pointers are lent until the next answer; views keep copies.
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

    // --- When the player leaves his guild
    void ClearChatMessage();  // but whom he has helped
    void ClearTaskMessage();  // but received help

    // --- Chat
    void AddChatMsg(GuildMessageInfo message);
    void ChangeChatMsg(const GuildMessageInfo& message);  // how much help it has received
    GuildMessageInfo* GetGuildChatMsgInfoWithId(const std::string& msg_id);
    bool IsMessageHelped(const std::string& msg_id) const { return helped_.contains(msg_id); }
    void CheckHelpedMessages();  // marks the requests that the service says he has helped
    // Texts and then open requests, the oldest first. Requests end after a day, or after five minutes.
    Messages GetSortChatMsgs(bool ends_soon);
    bool GuildChatMessageIsUpdated() const { return is_changed_; }  // since it was saved

    // --- Tasks
    bool AddTaskMsg(GuildMessageInfo message);  // true: it is new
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
