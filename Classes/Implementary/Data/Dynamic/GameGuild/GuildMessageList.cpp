/*
 * Collects the guild service's messages in two lists, `chat_` and `tasks_`, each with its own
 * record. New messages pass through AddChatMsg or AddTaskMsg, which update a known id in place and
 * hand others to Keep for cleaning and measuring. Age limits are applied on loading and again when
 * the chat is saved, cleared or shown. `is_changed_` follows the chat alone, and `helped_` gathers
 * the requests that the player has answered until CheckHelpedMessages marks them.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Platform/GameGuildInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/Text.h"

REGISTER_BUILT(GuildMessageList)

namespace {

// Limits of age: a day for texts and for requests shown in the chat, 15 days for stored requests,
// 60 days for tasks, and five minutes for the short list of requests.
constexpr int64_t kDay = 86400, kChatDays = 15, kTaskDays = 60, kShortSecs = 300;
// Clean replaces these same signs in message texts. A sign changed here must be changed there too,
// or a text could split its own row.
constexpr RecordForm kForm{.prefix = "<",
                           .suffix = ">",
                           .separator = "^",
                           .rows_prefix = "[",
                           .rows_suffix = "]",
                           .row_separator = "|"};

bool IsOwn(const GuildMessageInfo& message) { return Guilds().IsCurrentUser(message.msg_from); }
bool IsReceivedHelp(const GuildMessageInfo& task) { return task.type == QZMessageType_ReceiveHelp; }

// The pointer leads into the vector and is valid only until messages are added or removed.
GuildMessageInfo* Find(GuildMessageList::Messages& messages, const std::string& msg_id) {
    const auto found = std::ranges::find(messages, msg_id, &GuildMessageInfo::msg_id);
    return found == messages.end() ? nullptr : &*found;
}

// The height of the message's row in the chat. It's stored, as other versions of the game need it.
int HeightOf(const GuildMessageInfo& message) {
    constexpr int kLeast = 150, kFace = 200, kAround = 80, kPx = 28, kWidth = 395;
    // Requests and events have rows of a fixed height; only plain text has to be laid out and
    // measured.
    if (!message.IsText()) return kLeast;
    if (GuildWords::HasFace(message.msg_content)) return kFace;
    const Ref<Text> text = Make<Text>(message.msg_content, "fonts/font_ui.ttf", kPx);
    text->SetArea({kWidth, 0});
    // A text 100 high needs 180 with the space around it; one 50 high would need 130 and gets the
    // least height, 150.
    return std::max(kLeast, static_cast<int>(text->Size().y) + kAround);
}

// Signs that have a meaning in kForm become spaces, so "a|b" is kept as "a b".
std::string Clean(std::string content) {
    std::ranges::replace_if(
        content, [](char sign) { return std::string_view("[]|<>^").find(sign) != std::string_view::npos; },
        ' ');
    return content;
}

void FillIcon(GuildMessageInfo& message) {
    // An icon that the message already has is kept. If the sender isn't among the members, it
    // stays empty.
    if (!message.msg_from_icon.empty()) return;
    if (const GuildUserInfo* sender = GuildMembers().GetUserInfoWithId(message.msg_from))
        message.msg_from_icon = sender->user_icon;
}

// `fresh` names all helpers whose energy isn't collected yet. The new ones come last: as many as `received`
// has grown by.
void TakeLaterHelpers(GuildMessageInfo& task, const GuildMessageInfo& fresh) {
    std::vector<std::string> waiting, named;
    Utils::SplitString("{" + task.msg_from + "}", waiting);
    Utils::SplitString("{" + fresh.msg_from + "}", named);
    // If the task had received 2 and the service now says 3, only the last name is new: of
    // "U1,U2,U3" just U3 is added, so U1 and U2, once collected, don't come back. The clamp covers
    // a count that fell or that grew by more than the names given.
    const auto later = std::clamp<ptrdiff_t>(fresh.received - task.received, 0, std::ssize(named));
    waiting.insert(waiting.end(), named.end() - later, named.end());
    task.msg_from = Utils::ToStringFromStringArray(waiting, "", "");
    // A new helper opens a collected task again; with nobody left to collect from, it counts as
    // done.
    task.is_helped = task.msg_from.empty();
}

}  // namespace

GuildMessageList::GuildMessageList() : StoredList(RecordId::kGuildChat) {}

// --- Records

void GuildMessageList::Load() {
    const auto read = [](const std::string& text, Messages& messages, auto is_kept) {
        RecordFields::ReadRows(
            text,
            [&](RecordFields& fields) {
                // A row with too few fields is skipped whole, as its fields can't be told apart.
                if (fields.Left() < GuildMessageInfo::kFields) return;
                GuildMessageInfo message;
                message.Fields(fields);
                FillIcon(message);
                if (is_kept(message)) messages.push_back(std::move(message));
            },
            kForm);
    };
    const std::string guild = GuildService().GetMyGuildId();
    // A text stays only if the guild itself is its sender and it is less than a day old; a request
    // stays for 15 days unless the player has helped. Events of the guild aren't taken back into
    // the chat.
    read(Stored(), chat_, [&](const GuildMessageInfo& message) {
        return message.IsText()
                   ? message.msg_from == guild && message.AgeSecs() < kDay
                   : message.IsRequest() && !message.is_helped && message.AgeSecs() < kChatDays * kDay;
    });
    // Collected help stays in the list: the service may send it again until it learns of the collection.
    read(Stored(RecordId::kGuildTasks), tasks_, [](const GuildMessageInfo& task) {
        return (!task.is_helped || IsReceivedHelp(task)) && task.AgeSecs() < kTaskDays * kDay;
    });
}

void GuildMessageList::Forget() {
    chat_.clear();
    tasks_.clear();
    helped_.clear();
    is_changed_ = false;
}

// On purpose: texts of members aren't stored.
void GuildMessageList::SaveGuildChatMessages() {
    const std::string guild = GuildService().GetMyGuildId();
    const auto write = [&](RecordFields& fields, GuildMessageInfo& message) {
        // A message left out here writes no fields. Load checks the ages again, since time passes
        // between saving and loading.
        if (message.IsText() && (message.msg_from != guild || message.AgeSecs() >= kDay)) return;
        if (message.IsRequest() && message.AgeSecs() >= kChatDays * kDay) return;
        message.Fields(fields);
    };
    Store(RecordFields::WriteRows(chat_, write, kForm));
    is_changed_ = false;
}

void GuildMessageList::SaveGuildTaskMessages() {
    // Tasks are written without a filter; Load drops those that are answered or too old.
    const auto write = [](RecordFields& fields, GuildMessageInfo& task) { task.Fields(fields); };
    Store(RecordId::kGuildTasks, RecordFields::WriteRows(tasks_, write, kForm));
}

void GuildMessageList::ClearChatMessage() {
    // What stays are other members' recent requests that the player has helped with. If the
    // service sends one again, AddChatMsg finds it with `is_helped` still set, and it isn't
    // offered a second time.
    std::erase_if(chat_, [](const GuildMessageInfo& message) {
        return !message.IsRequest() || !message.is_helped || IsOwn(message) ||
               message.AgeSecs() >= kChatDays * kDay;
    });
}

void GuildMessageList::ClearTaskMessage() {
    // Received help must stay: its `received` count and the helpers left in `msg_from` are what
    // TakeLaterHelpers compares new data with.
    std::erase_if(tasks_, [](const GuildMessageInfo& task) { return !IsReceivedHelp(task); });
}

// --- Chat

void GuildMessageList::Keep(Messages& messages, GuildMessageInfo message) {
    // Cleaning comes before measuring, so that the height belongs to the text that is stored and
    // shown.
    message.msg_content = Clean(message.msg_content);
    message.node_height = HeightOf(message);
    if (message.msg_from_name.empty())
        message.msg_from_name = GuildMembers().GetUserNamwWithId(message.msg_from);
    FillIcon(message);
    messages.push_back(std::move(message));
}

void GuildMessageList::AddChatMsg(GuildMessageInfo message) {
    // This comes before the search for a known message, which returns early. The help message
    // carries the request's id, so the id can be noted even if the request itself hasn't arrived
    // yet.
    if (message.type == QZMessageType_HelpOther && message.msg_from == Guilds().CurrentUserId())
        helped_.insert(message.msg_id);
    if (GuildMessageInfo* known = Find(chat_, message.msg_id)) {
        // The comparison must come before `received` is overwritten. A change of the status or the
        // target alone doesn't mark the chat as changed.
        is_changed_ |= known->received != message.received;
        known->status = message.status;
        known->help_count = message.help_count;
        known->target = message.target;
        known->received = message.received;
        return;
    }
    if (message.type == QZMessageType_System) return;
    // The player's own expired requests aren't taken in again after they have been cleared.
    if (message.IsRequest() && IsOwn(message) && message.AgeSecs() >= kChatDays * kDay) return;
    Keep(chat_, std::move(message));
    is_changed_ = true;
}

// Only the amount of help received is taken over; an unknown id is ignored, and nothing is added.
void GuildMessageList::ChangeChatMsg(const GuildMessageInfo& message) {
    GuildMessageInfo* known = Find(chat_, message.msg_id);
    if (!known) return;
    known->received = message.received;
    is_changed_ = true;
}

GuildMessageInfo* GuildMessageList::GetGuildChatMsgInfoWithId(const std::string& msg_id) {
    return Find(chat_, msg_id);
}

void GuildMessageList::CheckHelpedMessages() {
    // Call this after the messages are in: a mark reaches only requests that are in `chat_` by
    // then, whichever of help and request came first.
    for (GuildMessageInfo& message : chat_)
        if (message.IsRequest() && helped_.contains(message.msg_id)) message.is_helped = true;
}

GuildMessageList::Messages GuildMessageList::GetSortChatMsgs(bool ends_soon) {
    const std::string guild = GuildService().GetMyGuildId();
    // A request with 5 of 5 received is closed, as is one the player has helped with. `ends_soon`
    // shortens the time it is shown from a day to five minutes.
    const auto is_open = [&](const GuildMessageInfo& request) {
        return request.received != request.target && !request.is_helped &&
               request.AgeSecs() < (ends_soon ? kShortSecs : kDay);
    };
    Messages shown;
    // Messages from an earlier guild, or from people who have left, are filtered out here but stay
    // in `chat_`. The result holds copies, so changing them doesn't change the chat.
    for (const GuildMessageInfo& message : chat_)
        if ((message.IsText() || (message.IsRequest() && is_open(message))) && message.msg_team_id == guild &&
            GuildMembers().IsTeamMember(message.msg_from))
            shown.push_back(message);
    // False sorts before true, so texts come first and requests after them, each group from oldest
    // to newest. Equal times keep the order of arrival.
    std::ranges::stable_sort(shown, {}, [](const GuildMessageInfo& message) {
        return std::pair(message.IsRequest(), message.timestamp);
    });
    return shown;
}

// --- Tasks

bool GuildMessageList::AddTaskMsg(GuildMessageInfo task) {
    if (GuildMessageInfo* known = Find(tasks_, task.msg_id)) {
        // This must run before `received` is overwritten below, since the number of new helpers is
        // the difference between the two counts.
        if (IsReceivedHelp(*known)) TakeLaterHelpers(*known, task);
        known->target = task.target;
        known->received = task.received;
        known->help_count = task.help_count;
        known->status = task.status;
        known->send_status = task.send_status;
        return false;
    }
    // The same sender may apply or invite again under a new message id. While the earlier task is
    // unanswered, the new one is ignored; once it is answered, another may come in.
    const auto asks_again = [&](const GuildMessageInfo& known) {
        return known.type == task.type && known.msg_from == task.msg_from && !known.is_helped;
    };
    const bool asks = task.type == QZMessageType_Application || task.type == QZMessageType_Invitation;
    if (asks && std::ranges::any_of(tasks_, asks_again)) return false;
    // Help that arrives without names has nothing left to collect, so it starts as done. Other
    // tasks start as open.
    task.is_helped = IsReceivedHelp(task) && task.msg_from.empty();
    Keep(tasks_, std::move(task));
    return true;
}

GuildMessageInfo* GuildMessageList::GetGuildTaskMsgInfoWithId(const std::string& msg_id) {
    return Find(tasks_, msg_id);
}

void GuildMessageList::CheckForApplyToJoinGuildMessage() {
    // The leading colons are needed: inside this class, `Messages` is the vector type, not the
    // function that returns the inbox.
    MsgList& inbox = ::Messages();
    // Only open, unanswered applications get an inbox message. The check by id lets this run
    // repeatedly without adding a second one for the same task.
    for (const GuildMessageInfo& task : tasks_)
        if (task.type == QZMessageType_Application && task.status == 0 && !task.is_helped &&
            !inbox.IsExistMsg(task.msg_id))
            inbox.GenerateMsg(kMsgGuildApplication, task.msg_id);
}

int GuildMessageList::SizeTaskMsgInfoWithEnergy() const {
    return static_cast<int>(std::ranges::count_if(tasks_, [](const GuildMessageInfo& task) {
        return task.help_type == kHelpEnergy && !task.is_helped;
    }));
}

const GuildMessageInfo* GuildMessageList::GetOldestTaskMsgInfoWithEnergy() const {
    // The search goes by position in `tasks_`, where new tasks are added at the end, and doesn't
    // compare timestamps. The pointer is valid until the list changes.
    const auto oldest = std::ranges::find(tasks_, int{kHelpEnergy}, &GuildMessageInfo::help_type);
    return oldest == tasks_.end() ? nullptr : &*oldest;
}

GuildMessageList::Messages GuildMessageList::GetSortTaskMsgs() const {
    // The copy is sorted, so `tasks_` keeps its order of arrival, which
    // GetOldestTaskMsgInfoWithEnergy goes by.
    Messages sorted = tasks_;
    std::ranges::stable_sort(sorted, {}, &GuildMessageInfo::timestamp);
    return sorted;
}
