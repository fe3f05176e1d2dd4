/*
 * Lets the player choose a name, a head and a frame in a pop-up with two pages, and gathers the
 * choices in name_, avatar_ and frame_. EnterEditUserInfoMenu fills these from the stored profile,
 * and the taps change them. Apart from a first name, nothing is stored until a save button runs
 * Save. Save asks the service only if the name or head differs from the stored one, and stores the
 * frame after that has succeeded. Saved then closes the pop-up and, if asked to, hands the
 * caller's callback on to the guild.
 */
#include "Implementary/Screen/Menu/Social/GuildUserEditMenuView.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Random.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GuildUserEditMenuView)

namespace {

// Special heads come first, the newest in front. The operation head shows even before the player owns it.
std::vector<int> RefreshHeadList() {
    std::vector<int> ids;
    for (const auto& [id, head] : Heads().head_infos()) {
        if (!head->IsShowHead() || (head->IsFBHead() && !HeadInfo::IsShowFBHead())) continue;
        // Inserting at the front reverses the special heads: if 1, 2, 7 and 9 are visited in this
        // order and 7 and 9 are special, the list becomes 9, 7, 1, 2.
        if (head->IsOperationHead() || head->IsPurchase())
            ids.insert(head->IsOperationHead() || head->IsFBHead() ? ids.begin() : ids.end(), id);
    }
    return ids;
}

std::vector<int> GetHeadFrameList() {
    std::vector<int> ids;
    // Frames that fail IsPurchase never get into the grid, so a frame's cell needs no lock, unlike
    // a head's.
    for (const auto& [id, frame] : HeadFrames().head_frame_infos())
        if (frame->IsShowHeadFrame() && frame->IsPurchase()) ids.push_back(id);
    return ids;
}

// The open tab lies in front of the strip, whose order is 1.
void RefreshPageTab(ImageView* tab, bool is_open) {
    constexpr int kClosedTab = 20620, kOpenTab = 20621;
    constexpr Color kInk{92, 46, 26, 255};
    Text* label = Find<Text>(tab, "Text_name");
    // Without its label a tab is left wholly as it is, image and order included.
    if (!label) return;
    ViewLogic::RefreshImageResId(tab, is_open ? kOpenTab : kClosedTab);
    tab->SetOrder(is_open ? 2 : 0);
    label->SetTextColor(is_open ? kInk : kWhite);
    label->SetOutline(kInk, is_open ? 0 : 3);
}

}  // namespace

void GuildUserEditMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_user_info", .gives_up = false, .sound_out = 4});
    Bind(panel(), {{"Panel_win/Image_head_page_tab", heads_.tab},
                   {"Panel_win/Image_frame_page_tab", frames_.tab},
                   {"Panel_head_page", heads_.panel},
                   {"Panel_frame_page", frames_.panel}});
    // The two page panels must be bound before this, because the paths below start from them.
    Bind(heads_.panel, {{"Button_save", heads_.save},
                        {"ScrollView_avatar", heads_.grid.view},
                        {"ScrollView_avatar/Image_avatar_item", heads_.grid.model},
                        {"ScrollView_avatar/Image_avatar_selected", heads_.grid.selected},
                        {"ScrollView_avatar/Image_right", heads_.grid.in_use}});
    Bind(frames_.panel, {{"Button_save", frames_.save},
                         {"Panel_head_preview", preview_},
                         {"Image_head_frame", frames_.grid.model},
                         {"ScrollView_head_frame", frames_.grid.view},
                         {"ScrollView_head_frame/Image_selected", frames_.grid.selected},
                         {"ScrollView_head_frame/Image_right", frames_.grid.in_use}});
    heads_.grid.columns = 5;
    frames_.grid.columns = 3;
}

bool GuildUserEditMenuView::EnterEditUserInfoMenu(Callback on_close, bool opens_guild_after_save,
                                                  PageTab tab) {
    // on_close_ is set only once ShowPopup has agreed, so a refused call leaves the callback of an
    // open profile alone. The lambda reads on_close_ when it runs, not now, which lets Saved take
    // the callback out beforehand.
    if (!ShowPopup("EnterEditUserInfoMenu", [this] { Run(std::exchange(on_close_, {})); })) return false;
    on_close_ = std::move(on_close);
    OnPress(GetChild<Widget>(panel(), "Image_close"), [this] { ExitEditUserInfoMenu(); });
    UpdateName();
    // The heads come before the frames: this sets avatar_, which the preview on the page of frames
    // draws.
    UpdatePanelUserInfo();
    UpdateHeadFramePage();
    // Both buttons do the same. Save looks at which panel is shown to tell the pages apart.
    for (const Page* page : {&heads_, &frames_})
        OnClick(page->save, [=, this] { Save(opens_guild_after_save); });
    InitPageTab();
    GotoPageTab(tab);
    return true;
}

void GuildUserEditMenuView::InitPageTab() {
    OnTap(heads_.tab, [this] { GotoPageTab(PageTab::Head); });
    OnTap(frames_.tab, [this] { GotoPageTab(PageTab::Frame); });
}

void GuildUserEditMenuView::GotoPageTab(PageTab tab) {
    const Page* open = tab == PageTab::Frame ? &frames_ : &heads_;
    for (const Page* page : {&heads_, &frames_}) {
        SetShown(page->panel, page == open);
        RefreshPageTab(page->tab, page == open);
    }
}

// On purpose: players without a name get one for good, whether they save or not.
void GuildUserEditMenuView::UpdateName() {
    const auto roll = [this] { ShowName(Random::Get().Int(Avatars::kFirstName, Avatars::kLastName)); };
    // A name is stored as the decimal form of a text id. Only ids from kFirstName to kLastName,
    // both included, are kept; anything else is replaced by a roll.
    const int stored = Utils::ToInt(Guilds().CurrentUserName());
    if (stored >= Avatars::kFirstName && stored <= Avatars::kLastName) {
        ShowName(stored);
    } else {
        roll();
        // roll() has just set name_ through ShowName, so it must run before this.
        Guilds().SaveUserName(name_);
    }
    // The dice change only name_ and the text shown; the new name is stored when the player saves.
    OnClick(Find<Button>(panel(), "Image_input_name_bg/Button_dice"), roll);
}

void GuildUserEditMenuView::ShowName(EStringId name) {
    name_ = name;
    SetTexts(panel(), {{"Image_input_name_bg/TextField_name", name}});
}

// Stores a new name or head only if the service accepts it. A new frame alone is stored without the service,
// so also offline.
void GuildUserEditMenuView::Save(bool opens_guild) {
    // The answer may come after the view has gone or another frame was tapped. So the view is held
    // weakly and the frame is the one selected when the button was pressed; it is stored even
    // without the view.
    const auto saved = [view = Weak(this), frame = frame_, opens_guild] {
        if (frame != Guilds().CurrentUserIconFrameID() && HeadFrames().IsDressPurchase(frame))
            Guilds().SaveUserIconFrame(frame);
        if (view) view->Saved(opens_guild);
    };
    const std::string name = std::to_string(name_);
    std::string head = Guilds().CurrentUserIcon();
    // Players who never saved a head wear the first one, which is stored only from the page of heads or for a
    // guild.
    if (!opens_guild && IsShown(frames_.panel)) head = Avatars::OrFirst(head);
    // With name and head unchanged there is no request and no waiting, and the frame is dealt with
    // at once. avatar_ went through the same OrFirst when the page was filled, so on the page of
    // frames the heads differ only if the player picked another one.
    if (name == Guilds().CurrentUserName() && avatar_ == head) return saved();
    MenuTools::SetWaiting(true);
    // Waiting ends first, whether the service accepts or not. After a refusal the pop-up stays
    // open with the choices kept, so the player can try again.
    Guilds().ModifyUserInfo(name, avatar_, [saved](bool ok, const std::string& message) {
        MenuTools::SetWaiting(false);
        ok ? saved() : GuildErrors::Say(message);
    });
}

void GuildUserEditMenuView::Saved(bool opens_guild) {
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshGuildUserEditBtn();
    if (!opens_guild) return ExitEditUserInfoMenu();
    // on_close_ is emptied before the pop-up closes, so the closing callback finds nothing to run.
    // OpenGuild gets a copy, which leaves one to run here if the guild doesn't open.
    ExitEditUserInfoMenu([on_close = std::exchange(on_close_, {})] {
        if (!OpenGuild(on_close)) Run(on_close);
    });
}

// --- Heads

void GuildUserEditMenuView::UpdatePanelUserInfo() {
    heads_.grid.Fill(RefreshHeadList(), [this](int id, ImageView* cell) {
        Heads().RefreshHeadRes(cell, id);
        SetShown(GetChild<Node>(cell, "Image_lock"), !Heads().IsDressPurchase(id));
        OnPress(cell, [this, id] { TapHead(id); });
    });
    avatar_ = Avatars::OrFirst(Guilds().CurrentUserIcon());
    heads_.grid.Select(Avatars::HeadOf(avatar_));
    heads_.grid.MarkInUse(Avatars::HeadOf(avatar_));
    // The last visit may have ended on a locked head, for which TapHead hides this button.
    SetShown(heads_.save, true);
}

void GuildUserEditMenuView::TapHead(int id) {
    constexpr EStringId kHowToGetTitle = 60035, kHowToGet = 80045;
    const bool is_owned = Heads().IsDressPurchase(id);
    // A locked head is marked too, but avatar_ keeps the last owned one. The page of frames
    // therefore still previews and saves a head the player has.
    heads_.grid.Select(id);
    SetShown(heads_.save, is_owned);
    if (is_owned) {
        avatar_ = Avatars::NameOf(id);
        RefreshHeadIcon();
    } else if (MsgBoxView* box = Views().GetMsgBoxView()) {
        box->EnterTips(kHowToGetTitle, kHowToGet);
    }
}

// --- Frames

void GuildUserEditMenuView::UpdateHeadFramePage() {
    // Cleared first, since the loop below selects a frame only if the player's current one is in
    // the list. Otherwise it stays 0 until a tap.
    frame_ = 0;
    frames_.grid.Fill(GetHeadFrameList(), [this](int id, ImageView* cell) {
        RefreshImageRes(cell, HeadFrames().head_frame_infos(id)->GetIconRes());
        AddTouchListenerNormal(
            cell, [this, id] { SelectFrame(id); }, false);
        if (id != Guilds().CurrentUserIconFrameID()) return;
        SelectFrame(id);
        frames_.grid.MarkInUse(id);
    });
    RefreshHeadIcon();
}

void GuildUserEditMenuView::RefreshHeadIcon() {
    constexpr int kAnyHead = 130100;
    ImageView* image = GetChild<ImageView>(preview_, "Image_head_icon");
    const int head = Avatars::HeadOf(avatar_);
    // An id without a head of its own gets a stock picture, so the preview doesn't keep an older
    // head.
    Heads().head_infos(head) ? Heads().RefreshHeadRes(image, head) : RefreshImageResId(image, kAnyHead);
}

void GuildUserEditMenuView::SelectFrame(int id) {
    const HeadFrameInfo* frame = HeadFrames().head_frame_infos(id);
    // An unknown id changes nothing: the selection, its mark and the preview stay in step.
    if (!frame) return;
    frame_ = id;
    frames_.grid.Select(id);
    RefreshImageRes(GetChild<ImageView>(preview_, "Image_head_frame"), frame->GetIconRes());
    const std::string name = Texts().str(frame->static_head_frame()->name_id());
    SetText(Find<Text>(preview_, "Image_name_content/Text_frame_name"), name);
    SetText(GetChild<Text>(preview_, "Text_frame_desc"),
            Texts().sign_str(frame->static_head_frame()->desc_id(), name));
}

// Returns false if the view is missing or the pop-up is refused. `closed` doesn't run then, so the
// caller has to carry on by itself.
bool PickHeadForGuild(Callback closed) {
    GuildUserEditMenuView* view = Views().GetGuildUserEditMenuView();
    return view && view->EnterEditUserInfoMenu(std::move(closed), true, GuildUserEditMenuView::PageTab::Head);
}
bool OpenProfile() {
    GuildUserEditMenuView* view = Views().GetGuildUserEditMenuView();
    return view && view->EnterEditUserInfoMenu({}, false, GuildUserEditMenuView::PageTab::Head);
}
