// One message of the inbox: a reward from Amazon, or something of the guild.
#pragma once

#include <string>

#include "engine/base/Object.h"

class AmazonItemInfo;
class RecordFields;
class StaticRes;

// A message's id, in its table and in the record, is its type plus one.
enum EMsgType {
    kMsgNone = -1,
    kMsgAmazonItem = 0,
    kMsgGuildHelp = 1,
    kMsgGuildApplication = 5,
    kMsgGuildInvitation = 7
};

class MsgInfo : public Object {
public:
    explicit MsgInfo(EMsgType type = kMsgNone, std::string key = {}) : id_(type + 1), key_(std::move(key)) {}
    void Fields(RecordFields& fields);

    int id() const { return id_; }
    bool IsNullType() const { return Is(kMsgNone); }
    bool IsAmazonType() const { return Is(kMsgAmazonItem); }
    bool IsGamGuildType() const { return id_ > kMsgGuildHelp && id_ <= kMsgGuildInvitation + 1; }
    bool IsGamGuildReceivedHelpType() const { return Is(kMsgGuildHelp); }
    bool Is(EMsgType type) const { return id_ == type + 1; }

    // The id of the Amazon item, or of the guild's task.
    const std::string& key() const { return key_; }
    int GetIdData() const;
    int GetIndexData() const { return key_.empty() ? -1 : GetIdData(); }

    // --- Reading and deleting. Both are saved at once.
    bool is_read() const { return is_read_; }
    void ReadMsg();
    void DeleteMsg();
    void FinishMsg();  // deletes it, unless it holds the link to a reward

    // --- Its Amazon item; null or empty without one
    AmazonItemInfo* GetAmazonItemInfo() const;
    const StaticRes* GetIconRes() const;
    std::string GetName() const;
    std::string GetDescribe() const;

private:
    int id_;
    bool is_read_ = false;
    std::string key_;
};
