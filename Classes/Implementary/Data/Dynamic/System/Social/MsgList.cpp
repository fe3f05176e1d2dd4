/*
 * Holds the inbox in memory and writes the whole of it back to its record after a change. Loading
 * reads the rows, drops Amazon messages if the mystic shop isn't alive, and drops guild messages
 * whose task is gone, at once or after waiting for the guild service. Queries and deletions hand a
 * test to Count() or Remove(). Forget() empties only the memory, not the record.
 */
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticMsgTbl.h"
#include "Platform/GameGuildInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/scene/Scheduler.h"

REGISTER_BUILT(MsgList)

namespace {

constexpr char kGuildWait[] = "MyGuildMsgSchedule";

bool IsGuildReady() { return GuildService().IsInitGuildSuccess(); }

// Null if the guild's task is gone.
const GuildMessageInfo* TaskOf(const MsgInfo& message) {
    return GuildMessages().GetGuildTaskMsgInfoWithId(message.key());
}

}  // namespace

MsgList::MsgList() : StoredList(RecordId::kMessages) {}

// The waiting timer holds `this`, so it must not outlive the list.
MsgList::~MsgList() { Scheduler::Get().CancelAll(this); }

template <class Test>
int MsgList::Count(Test test) const {
    return static_cast<int>(
        std::ranges::count_if(messages_, [&](const auto& message) { return test(*message); }));
}

template <class Test>
void MsgList::Remove(Test test) {
    // Saves only when something was erased, so a test that matches nothing costs no write.
    if (std::erase_if(messages_, [&](const auto& message) { return test(*message); }) > 0) SaveMsgsInfo();
}

void MsgList::Load() {
    ReadMsgsInfo();
    if (!MysticShopNow().IsCurMysticAlive()) ClearExpiredAmazonInfo();
    if (IsGuildReady())
        ClearInvalidGuildMessages();
    else if (!User().is_close_game_guild_)
        WaitForGuild();
}

void MsgList::Forget() {
    // The timer has to stop as well, or it would later check whatever messages were loaded next.
    Scheduler::Get().Cancel(this, kGuildWait);
    messages_.clear();
}

// The guild's tasks arrive some seconds after the game's start, or never.
void MsgList::WaitForGuild() {
    constexpr int kMostWaits = 11;
    Scheduler::Get().Every(this, kGuildWait, {.interval = 1, .delay = 2}, [this, waits = 0](float) mutable {
        // The first eleven calls return while the guild isn't ready; the twelfth goes on to the
        // check regardless.
        if (waits++ < kMostWaits && !IsGuildReady()) return;
        ClearInvalidGuildMessages();
        Scheduler::Get().Cancel(this, kGuildWait);
    });
}

void MsgList::ReadMsgsInfo() {
    constexpr int kFields = 3;
    messages_.clear();
    bool is_cut = false;
    RecordFields::ReadRows(Stored(), [&](RecordFields& fields) {
        if (is_cut || !fields.HasMore()) return;
        // A row with fewer than three fields is still read, but the rows after it are skipped.
        is_cut = fields.Left() < kFields;
        Ref<MsgInfo> message = Make<MsgInfo>();
        message->Fields(fields);
        // Ids unknown to the static table are left out, and so vanish from the record at the next
        // save.
        if (StaticMsgTbl::SharedStaticMsgTbl()->static_msg(message->id())) messages_.push_back(message);
    });
}

void MsgList::SaveMsgsInfo() {
    Store(RecordFields::WriteRows(messages_,
                                  [](RecordFields& fields, auto& message) { message->Fields(fields); }));
}

void MsgList::GenerateMsg(EMsgType type, const std::string& key) {
    if (type == kMsgNone) return;
    // Only a new request for help is checked for an equal key; other types may repeat theirs.
    if (type == kMsgGuildHelp && Count([&](const MsgInfo& message) { return message.key() == key; })) return;
    messages_.push_back(Make<MsgInfo>(type, key));
    SaveMsgsInfo();
}

void MsgList::DeleteMsg(const MsgInfo* gone) {
    // Compares addresses, so another message with the same type and key stays.
    Remove([gone](const MsgInfo& message) { return &message == gone; });
}

void MsgList::ClearExpiredAmazonInfo() {
    Remove([](const MsgInfo& message) { return message.IsAmazonType(); });
}

void MsgList::ClearGuildMessages() {
    Remove([](const MsgInfo& message) {
        // IsGamGuildType() covers ids 2 to 8 and received help is id 2, so ids 3 to 8 go.
        return message.IsGamGuildType() && !message.IsGamGuildReceivedHelpType();
    });
}

void MsgList::ClearInvalidGuildMessages() {
    // Returns before the test for the null type too, so with the guild closed those messages also
    // stay.
    if (User().is_close_game_guild_) return;
    Remove([](const MsgInfo& message) {
        return message.IsNullType() || (message.IsGamGuildType() && !TaskOf(message));
    });
}

MsgInfo* MsgList::msg_for_index(int index) const {
    return index >= 0 && index < msgs_size() ? messages_[index].get() : nullptr;
}

bool MsgList::IsExistMsg(const std::string& guild_task) const {
    return Count(
        [&](const MsgInfo& message) { return message.IsGamGuildType() && message.key() == guild_task; });
}

bool MsgList::HasCanReadMsg() const {
    return Count([](const MsgInfo& message) { return !message.is_read(); });
}

int MsgList::EnergyMsgsSize() const {
    return Count([](const MsgInfo& message) {
        // The task is looked up only for unread guild messages; one whose task is gone doesn't
        // count.
        const GuildMessageInfo* task =
            !message.is_read() && message.IsGamGuildType() ? TaskOf(message) : nullptr;
        return task && task->help_type == kHelpEnergy;
    });
}

bool MsgList::isExistAmazonShopMsg() const {
    // An Amazon message whose item can't be found isn't counted.
    return Count([](const MsgInfo& message) { return !message.is_read() && message.GetAmazonItemInfo(); });
}

bool MsgList::isExistGuildTaskMsg() const {
    return Count([](const MsgInfo& message) { return !message.is_read() && message.IsGamGuildType(); });
}
