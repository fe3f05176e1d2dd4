/*
 * Shows what inviting friends brings, in three pop-ups on one layout: the rewards, the rules and
 * the list of friends who came. The rows of the list are filled from Invited(), and each row's
 * buttons follow the state of that friend's tasks. A tap on a finished task goes through Collect
 * to Economy(), which calls back once to mark the task as collected and once more, when the reward
 * has landed, to redraw the rows.
 */
#include "Implementary/Screen/Menu/Social/InviteMenuView.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(InviteMenuView)

namespace {

// Gives the chapter's name and the level's id, such as "Forest 12" for level 12 of a chapter
// called Forest. If the level or its chapter isn't found, the text is empty.
std::string LevelToPass() {
    const LevelInfo* level = PlayerLists::GetLevelList()->level(ConstantValue(ConstantId::kInviteTaskLevel));
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    return chapter ? chapter->GetChapterName() + " " + std::to_string(level->GetLevelId()) : "";
}

constexpr EStringId kStartsToPlay = 700065, kPassesLevel = 700066, kReachesLevel = 700067;
// The index of an entry is also the index into InviteUserInfo::tasks, and one less than the number
// in the widgets' names, so the entries can't be reordered alone. `goal` is a function so that its
// value is read at each refresh, not once at the start.
constexpr struct {
    EStringId description;
    std::string (*goal)();  // replaces "#" in `description`
    int reward;
} kTasks[InviteUserInfo::kTasks] = {
    {kStartsToPlay, [] { return std::string(); }, 621},
    {kPassesLevel, LevelToPass, 622},
    {kReachesLevel, [] { return std::to_string(ConstantValue(ConstantId::kInviteTaskThirdCount)); }, 623}};

// The widgets of tasks count from 1.
template <class T>
T* OfTask(Node* parent, const char* stem, int task) {
    // Task 0 with the stem "Button_reward" gives "Button_reward1".
    return WidgetLookup::GetChild<T>(parent, stem + std::to_string(task + 1));
}

void ShareLink() {
    // Without a link the tap does nothing, rather than share an empty text.
    if (const std::string link = Invited().GetInviteLink(); !link.empty()) Platform().ShareTxt(link);
}

}  // namespace

void InviteMenuView::InitView(Node* root) {
    // BindPopup is given no id, so the order of these three calls ties the masks to kInvite,
    // kRules and kMyInvites. A new pop-up has to take the same place here and in the enum.
    BindPopup(root, {.mask = "Panel_invite", .gives_up = false, .hides_buttons = true});
    BindPopup(
        root,
        {.mask = "Panel_rule", .counts = false, .gives_up = false, .shows_buttons = false, .sound_out = 4});
    BindPopup(root, {.mask = "Panel_my_invite", .counts = false, .gives_up = false, .hides_buttons = true});
    Bind(panel(kMyInvites), {{"ScrollView_messages", list_}});
}

bool InviteMenuView::EnterInviteMenu(Callback on_close) {
    if (!ShowPopup("EnterInviteMenu", std::move(on_close), kInvite)) return false;
    RefreshInviteMenu();
    Button *mine = nullptr, *share = nullptr;
    Bind(panel(kInvite), {{"Button_my_invite", mine}, {"Button_to_invite", share}});
    OnClick(mine, [this] { EnterMyInviteMenu(); });
    OnClick(share, ShareLink);
    OnPress(GetChild<Widget>(panel(kInvite), "Image_help"), [this] { EnterRuleMenu(); });
    OnPress(GetChild<Widget>(panel(kInvite), "Image_close"), [this] { ExitInviteMenu(); });
    PopIn({mine, share});
    return true;
}

void InviteMenuView::RefreshInviteMenu() {
    for (int task = 0; task < InviteUserInfo::kTasks; ++task) {
        Node* card = OfTask<Node>(panel(kInvite), "Image_task", task);
        SetText(GetChild<Text>(card, "Text_reward_desc"),
                Texts().sign_str(kTasks[task].description, kTasks[task].goal()));
    }
    // The 2 in the path counts from 1, so this is the card of kTasks[1], the task of passing a
    // level. It is the only card whose number of rewards is set here.
    SetText(Find<Text>(panel(kInvite), "Image_task2/Image_reward/Text_reward_num"),
            "X" + std::to_string(ConstantValue(ConstantId::kInviteTaskSecondCount)));
}

bool InviteMenuView::EnterRuleMenu() {
    if (!ShowPopup("EnterRuleMenu", {}, kRules)) return false;
    Widget* close = GetChild<Widget>(panel(kRules), "Image_close");
    // Of the three pop-ups, only the rules are given a tap on the mask as a second way to close.
    OnMaskTap([this] { ExitRuleMenu(); }, kRules);
    OnPress(close, [this] { ExitRuleMenu(); });
    PopIn({}, close);
    return true;
}

// --- The friends who came

bool InviteMenuView::EnterMyInviteMenu(Callback on_close) {
    if (!ShowPopup("EnterMyInviteMenu", std::move(on_close), kMyInvites)) return false;
    RefreshMyInviteMenu();
    OnClick(GetChild<Button>(panel(kMyInvites), "Button_to_invite"), ShareLink);
    OnPress(GetChild<Widget>(panel(kMyInvites), "Image_close"), [this] { ExitMyInviteMenu(); });
    return true;
}

void InviteMenuView::RefreshMyInviteMenu() {
    // These parts stand in for the list while no friend has come, and hide as soon as there is
    // one.
    SetShown(panel(kMyInvites), {"Text_loading", "Image_loading", "Button_to_invite"},
             Invited().users.empty());
    // The count is fixed here, but `fill` reads Invited() again for each row, so the two can drift
    // apart while the list is open.
    InitScrollDynamicItemsList(
        list_, GetChild<Widget>(panel(kMyInvites), "Layout_invite_user_template"),
        {.count = static_cast<int>(Invited().users.size()),
         .fill = [this](int index, Widget* row) { RefreshInviteUserListData(index, row); }});
}

// Looks for the rows anew: the list may have been scrolled since a reward began to fly.
void InviteMenuView::RefreshRows() {
    if (!list_) return;
    // A row's tag serves as its index in Invited().users. Children that aren't widgets are
    // skipped.
    for (const Ref<Node>& child : list_->Children())
        if (auto* row = dynamic_cast<Widget*>(child.get())) RefreshInviteUserListData(row->Tag(), row);
}

void InviteMenuView::RefreshInviteUserListData(int index, Widget* row) {
    constexpr EStringId kNotYet = 700072;
    // The friends may have become fewer since the rows were counted. Such a row keeps what it
    // showed.
    if (index < 0 || index >= std::ssize(Invited().users)) return;
    const InviteUserInfo& user = Invited().users[index];
    Node* card = GetChild<Node>(row, "Image_bg");
    SetText(GetChild<Text>(card, "Text_name"), user.name);
    SetText(GetChild<Text>(card, "Text_id"), user.shown_id);
    for (int task = 0; task < InviteUserInfo::kTasks; ++task) {
        // A task is in one of three states here: collected, with text and picture in place of the
        // button; done, with a button that works; or anything else, with a disabled button that
        // says "not yet".
        const bool is_got = user.tasks[task] == InviteUserInfo::kCollected;
        const bool is_due = user.tasks[task] == InviteUserInfo::kDone;
        Button* button = OfTask<Button>(card, "Button_reward", task);
        SetShown({OfTask<Node>(card, "Text_got_reward", task), OfTask<Node>(card, "Image_got_reward", task)},
                 is_got);
        SetShown(button, !is_got);
        SetText(OfTask<Text>(button, "Text_words_btn", task), is_due ? TextId::kCollectGift : kNotYet);
        if (button) button->SetEnabled(is_due);
        // The listener keeps a copy of the id instead of the index or `user`, as the list of
        // friends may change before the tap.
        AddClickListener(button, [=, this, id = user.id] { Collect(id, task, button); });
    }
}

void InviteMenuView::Collect(const std::string& user_id, int task, Button* button) {
    // Both the friend and the state are checked anew at the tap. A second tap finds the task
    // marked as collected and stops here, so the reward isn't asked for twice.
    InviteUserInfo* user = Invited().GetUserInfoWithId(user_id);
    if (!user || user->tasks[task] != InviteUserInfo::kDone) return;
    // Runs inside GetInviteRewardWithID, so `user` is still valid.
    const auto mark = [user, task] { user->tasks[task] = InviteUserInfo::kCollected; };
    // The reward lands later, when the view may have gone, so this holds it weakly and needs no
    // row or button of its own.
    const auto landed = [view = Weak(this)] {
        if (view) view->RefreshRows();
    };
    // The button is disabled at once, because the rows are redrawn only after the landing. If the
    // reward is refused, it stays enabled for another try.
    if (Economy().GetInviteRewardWithID(kTasks[task].reward, landed, button, mark)) button->SetEnabled(false);
}

bool OpenInvitations() {
    InviteMenuView* view = Views().GetInviteMenuView();
    return view && view->EnterInviteMenu();
}
