// The inbox, oldest first. Every change is saved at once.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgInfo.h"

class MsgList : public StoredList {
public:
    MsgList();
    ~MsgList() override;
    void ReadMsgsInfo();
    void SaveMsgsInfo();

    void GenerateMsg(EMsgType type, const std::string& key = {});  // adds a request for help only once
    void GenerateMsg(EMsgType type, int key) { GenerateMsg(type, std::to_string(key)); }
    void DeleteMsg(const MsgInfo* message);
    void ClearExpiredAmazonInfo();
    void ClearGuildMessages();         // on leaving the guild; help that was received stays
    void ClearInvalidGuildMessages();  // those whose tasks are gone

    bool HasMsg() const { return !messages_.empty(); }
    int msgs_size() const { return static_cast<int>(messages_.size()); }
    MsgInfo* msg_for_index(int index) const;
    bool IsExistMsg(const std::string& guild_task) const;

    // --- Unread messages
    bool HasCanReadMsg() const;
    int EnergyMsgsSize() const;
    bool isExistAmazonShopMsg() const;
    bool isExistGuildTaskMsg() const;

private:
    void Load() override;
    void Forget() override;
    void WaitForGuild();
    template <class Test>
    int Count(Test test) const;
    template <class Test>
    void Remove(Test test);

    std::vector<Ref<MsgInfo>> messages_;
};
