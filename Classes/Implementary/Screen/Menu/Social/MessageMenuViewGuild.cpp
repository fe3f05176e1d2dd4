// What the guild sends: energy, applications to the leader, and invitations.
#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Player/Energy/EnergyMenuView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Social/MessageMenuView.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr EStringId kNoRoomForEnergy = 30572;
// Collect turns players away at this limit and AddEnergy computes the free room from it, so both
// must go on using the same number.
constexpr int kFullEnergy = 5;

// Ends a task that is answered, or that nobody waits for any more.
void Finish(const std::string& task_id) {
    // The task and the inbox messages that carry its id sit in two lists, and this batch spans the
    // changes to both. An id without a task is fine: the messages are still finished.
    const Settings::Batch together;
    if (GuildMessageInfo* task = GuildMessages().GetGuildTaskMsgInfoWithId(task_id)) task->is_helped = true;
    // Runs from the last index down, so the indexes still to visit stay valid should finishing a
    // message shorten the list.
    for (int index = Messages().msgs_size() - 1; index >= 0; --index)
        if (MsgInfo* message = Messages().msg_for_index(index);
            message->IsGamGuildType() && message->key() == task_id)
            message->FinishMsg();
    GuildMessages().SaveGuildTaskMessages();
    if (EnergyMenuView* menu = Views().GetExistEnergyMenuView()) menu->RefreshEnergyMessage();
}

}  // namespace

void MessageMenuView::RefreshGameGuildTypeMessages(const Ref<MsgInfo>& message, Widget* row) {
    // The message's key is the id of a guild task, and the task supplies the words and the kind.
    // If the task is gone, the row is left as it came.
    const GuildMessageInfo* task = GuildMessages().GetGuildTaskMsgInfoWithId(message->key());
    if (!task) return;
    SetShown({GetChild<Node>(row, "Text_name"), GetChild<Node>(row, "Button_reward")}, true);
    task->type == QZMessageType_ReceiveHelp ? RefreshGuildHelpMessageInfo(*task, row)
                                            : RefreshGuildAskMessageInfo(*task, row);
}

// --- Energy

void MessageMenuView::RefreshGuildHelpMessageInfo(const GuildMessageInfo& task, Widget* row) {
    constexpr EStringId kFromGuild = 600043, kEnergy = 600405;
    std::vector<std::string> helpers;
    // The field msg_from lists the helpers, and SplitString gets it in braces. AddEnergy must
    // split it the same way, because the count shown here is the most it can grant.
    Utils::SplitString("{" + task.msg_from + "}", helpers);
    Node* head = GetChild<Node>(row, "Image_vatatar_1");
    Text* count = GetChild<Text>(row, "Text_decribe");
    Button* button = GetChild<Button>(row, "Button_reward");
    SetShown({head, count}, true);
    // Only the first helper's head is shown, while the count covers the whole list. An empty list
    // gives an empty id instead of reading a front element that does not exist.
    const std::string first = helpers.empty() ? "" : helpers.front();
    Heads().RefreshHeadRes(GetChild<ImageView>(head, "Image_icon"), GuildMembers().GetUserAvatarId(first));
    SetText(GetChild<Text>(row, "Text_name"), kFromGuild);
    SetText(count, Texts().sign_str(kEnergy, std::to_string(helpers.size())));
    SetText(button, "Text_words", TextId::kCollectGift);
    // Collect disables this button, so filling the row again has to enable it.
    button->SetEnabled(true);
    AddClickListener(button, [this, button, id = task.msg_id] { Collect(id, button); });
}

// On purpose: grants the energy even if the service has failed.
void MessageMenuView::Collect(const std::string& task_id, Button* button) {
    acted_ = true;
    // The check comes before the request, so a player with full energy keeps the gift for later.
    if (Player().GetUIEnergyNum() >= kFullEnergy && !User().is_debug_) return Say(kNoRoomForEnergy);
    // Stops a second press from sending another request while the first one runs.
    button->SetEnabled(false);
    const auto collected = [view = Weak(this), task_id](bool, const std::string&) {
        if (view) view->AddEnergy(task_id);
    };
    Guilds().CollectEnergyFromHelp(task_id, collected);
}

// Grants as much energy as there is room for. The rest stays in the message.
void MessageMenuView::AddEnergy(const std::string& task_id) {
    PlayerInfo& player = Player();
    // Looked up again by id, since the task may have been finished or removed while the request
    // ran. In that case the rows are only refreshed and no energy is granted.
    GuildMessageInfo* task = GuildMessages().GetGuildTaskMsgInfoWithId(task_id);
    if (!task || task->is_helped) return RefreshMessages();
    std::vector<std::string> helpers;
    Utils::SplitString("{" + task->msg_from + "}", helpers);
    // With 3 energy and 4 helpers, room is 2 and 2 are granted, which leaves 2 helpers in the
    // message. With 1 helper only 1 is granted. Energy above the limit makes room negative, which
    // the clamp turns into 0.
    const int room = kFullEnergy - player.GetUIEnergyNum();
    const int granted = std::clamp(room, 0, static_cast<int>(helpers.size()));
    {
        const Settings::Batch together;
        // The energy must go in before any helper is struck off. If RecoverEnergy refuses, the
        // list is untouched and the gift can be collected later.
        if (granted == 0 || !player.RecoverEnergy(granted)) {
            RefreshMessages();
            return Say(kNoRoomForEnergy);
        }
        // Each energy granted uses up one helper, from the end of the list. The first helper,
        // whose head the row shows, is therefore the last to go.
        helpers.resize(helpers.size() - granted);
        // Stored without the braces, because both readers of the field add them before they split
        // it.
        task->msg_from = Utils::ToStringFromStringArray(helpers, "", "");
        task->is_helped = helpers.empty();
        GuildMessages().SaveGuildTaskMessages();
        // The flag alone closes only the task. Finish also closes the inbox messages with this id.
        if (helpers.empty()) Finish(task_id);
    }
    Growth().Report(FeatureId::kEnergyGot, {{ParamId::kEnergySource, 3},
                                            {ParamId::kEnergyGot, 1},
                                            {ParamId::kResourceWay, 1},
                                            {ParamId::kResourceKind, 4}});
    // Runs after the flight, or at once if there is no view to fly in. The HUD is refreshed even
    // if the inbox has gone, but the rows only while it is still shown.
    const auto shown = [view = Weak(this)] {
        if (FrameMenuView* hud = Views().GetExistFrameMenuView()) {
            hud->RefreshPlayerEnergy();
            hud->RefreshMessageBtn();
        }
        if (view && view->IsPopupShown()) view->RefreshMessages();
    };
    TutorView* flights = Views().GetTutorView();
    flights ? void(flights->RefreshEnergyGetAni(granted, shown)) : shown();
}

// --- Applications and invitations

void MessageMenuView::RefreshGuildAskMessageInfo(const GuildMessageInfo& task, Widget* row) {
    constexpr EStringId kInvites = 600081, kInvited = 600050, kAsks = 600042, kApplies = 600083,
                        kAccept = 600051, kDecline = 600084;
    constexpr int kGuild = 131000, kCook = 130100;
    const bool is_invitation = task.type == QZMessageType_Invitation;
    // Falls back on msg_from when the task carries no name for the sender.
    const std::string sender = GuildWords::NameOf(
        task.msg_from_name, task.msg_from_name.empty() ? task.msg_from : task.msg_from_name);
    const std::string title = is_invitation ? Texts().sign_str(kInvites, sender, "^") : Texts().str(kAsks);
    const std::string words = is_invitation ? Texts().str(kInvited) : Texts().sign_str(kApplies, sender, "^");
    ImageView* icon = GetChild<ImageView>(row, "Image_icon");
    Text* describe = GetChild<Text>(row, "Text_decribe");
    Button* button = GetChild<Button>(row, "Button_reward");
    SetShown({icon, describe}, true);
    RefreshImageResId(icon, is_invitation ? kGuild : kCook);
    SetText(GetChild<Text>(row, "Text_name"), title);
    SetText(describe, words);
    SetText(button, "Text_words", TextId::kView);
    button->SetEnabled(true);
    // The handler keeps its own copy of the task, so a later answer does not rely on the entry in
    // the guild's list.
    AddClickListener(button, [=, this, task = task] {
        acted_ = true;
        const MsgYesNo answers{.yes = WhileAlive(this, [=, this] { Answer(task, true); }),
                               .no = WhileAlive(this, [=, this] { Answer(task, false); }),
                               .yes_obvious = false,
                               .yes_caption = kAccept,
                               .no_caption = kDecline};
        if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithYN(words, answers);
    });
}

void MessageMenuView::Answer(const GuildMessageInfo& task, bool accepts) {
    enum Kind { kInvitation = 1, kApplication = 9 };
    constexpr EStringId kCookHasGuild = 600412;
    const bool is_invitation = task.type == QZMessageType_Invitation;
    // For an application, kHasGuild gets words of its own, since it is the applicant who has
    // joined a guild. An invitation keeps the usual words, which concern the player.
    GuildErrors::Words words;  // for an application, errors are about the other player
    if (!is_invitation) words[GameGuildManager::kHasGuild] = kCookHasGuild;
    MenuTools::SetWaiting(true);
    // Waiting ends before the view is checked, so the screen is released even if the inbox was
    // closed in the meantime.
    const auto over = [view = Weak(this)](bool, const std::string&) {
        MenuTools::SetWaiting(false);
        if (view && view->IsPopupShown()) view->RefreshMessages();
    };
    const auto answered = [=, id = task.msg_id](bool ok, const std::string& message) {
        const bool has_other_guild = !is_invitation && message == GameGuildManager::kHasGuild;
        // A task also ends on failures that another try cannot mend: it is gone, or the applicant
        // has another guild. An invitation that fails with kHasGuild stays, as the player may
        // leave that guild and accept later.
        if (ok || message == GameGuildManager::kGone || has_other_guild) Finish(id);
        if (ok) Guilds().CollectGuildHandle(is_invitation ? kInvitation : kApplication, accepts);
        // After an acceptance the waiting goes on until the guild has been refreshed. A refusal
        // changes no members, so it goes straight to `over`.
        if (ok && accepts) return Guilds().RefreshGuild(over);  // shows the new guild, or the new member
        over(ok, message);
        if (!ok) GuildErrors::SayAfterLook(message, 0, words);
    };
    is_invitation ? Guilds().HandleInvitation(task.msg_id, accepts, answered)
                  : Guilds().HandleApplyToMyTeam(task.msg_id, accepts, answered);
}
