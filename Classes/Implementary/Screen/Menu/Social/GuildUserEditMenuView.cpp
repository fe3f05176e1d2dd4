#include "Implementary/Screen/Menu/Social/GuildUserEditMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Map/Shared/MapWidgets.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GuildUserEditMenuView)

namespace {

constexpr EStringId kFirstName = 600114, kLastName = 600348;

GameGuildManager& Guild() { return *RuntimeManagers::SharedGuildManager(); }

// Special heads first, the newest of them in front. One of them shows even before it is owned.
std::vector<int> HeadsToShow() {
    std::vector<int> ids;
    for (const auto& [id, head] : PlayerLists::GetHeadList()->head_infos()) {
        if (!head->IsShowHead() || (head->IsFBHead() && !HeadInfo::IsShowFBHead())) continue;
        if (head->IsOperationHead() || head->IsPurchase())
            ids.insert(head->IsOperationHead() || head->IsFBHead() ? ids.begin() : ids.end(), id);
    }
    return ids;
}

void Mark(ScrollView* grid, const char* mark, const Node* cell, Vec2 aside = {}) {
    grid->Child(mark)->Show();
    grid->Child(mark)->SetOrder(aside == Vec2{} ? -1 : 1);  // behind the cell, or on its corner
    grid->Child(mark)->SetPosition(cell->Position() + aside);
}
void MarkInUse(ScrollView* grid, const Node* cell) { Mark(grid, "Image_right", cell, {42, -42}); }

}  // namespace

void GuildUserEditMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_user_info", .gives_up = false, .sound_out = 4});
    Bind(panel(), {{"Panel_head_page", head_page_},
                   {"Panel_frame_page", frame_page_},
                   {"Panel_head_page/ScrollView_avatar", heads_},
                   {"Panel_frame_page/ScrollView_head_frame", frames_}});
}

bool GuildUserEditMenuView::EnterEditUserInfoMenu(Callback on_close, bool opens_guild_after_save,
                                                  PageTab tab) {
    constexpr EAudioId kTabSound = 2;
    if (!ShowPopup("GuildUserEditMenuView EnterEditUserInfoMenu", std::move(on_close))) return false;
    if (opens_guild_after_save) NOT_BUILT("guilds");
    SetTexts(panel(), {{"Image_head_page_tab/Text_name", 30438},
                       {"Image_frame_page_tab/Text_name", 30571},
                       {"Text_name", 600060},
                       {"Panel_head_page/Button_save/Text_words", 600058},
                       {"Panel_frame_page/Button_save/Text_words", 600058}});
    OnPress(Find<Widget>(panel(), "Image_close"), [this] { HidePopup(); });
    OnPress(
        Find<Widget>(panel(), "Image_head_page_tab"), [this] { GotoPageTab(PageTab::Head); }, kTabSound);
    OnPress(
        Find<Widget>(panel(), "Image_frame_page_tab"), [this] { GotoPageTab(PageTab::Frame); }, kTabSound);
    UpdatePanelUserInfo();
    UpdateHeadFramePage();
    GotoPageTab(tab);
    return true;
}

void GuildUserEditMenuView::GotoPageTab(PageTab tab) {
    constexpr int kDimmed = 130;
    const bool of_frames = tab == PageTab::Frame;
    head_page_->SetVisible(!of_frames);
    frame_page_->SetVisible(of_frames);
    Find(panel(), "Image_head_page_tab")->SetOpacity(of_frames ? kDimmed : 255);
    Find(panel(), "Image_frame_page_tab")->SetOpacity(of_frames ? 255 : kDimmed);
}

std::vector<ImageView*> GuildUserEditMenuView::FillGrid(ScrollView* grid, ImageView* pattern,
                                                        const std::vector<int>& ids, int columns) {
    for (const Ref<Node>& child : std::vector(grid->Children()))
        child->Name() == pattern->Name() ? child->Remove() : child->Hide();
    const float step = grid->Size().x / columns;
    grid->SetContainerSize({grid->Size().x, (std::ssize(ids) + columns - 1) / columns * step});
    std::vector<ImageView*> cells;
    for (const int id : ids) {
        const int column = cells.size() % columns, row = cells.size() / columns;
        const Ref<Node> cell = pattern->Clone();
        cell->Show();
        cell->SetTag(id);
        cell->SetPosition({(column + 0.5f) * step, grid->ContainerSize().y - (row + 0.5f) * step});
        grid->AddChild(cell);
        cells.push_back(static_cast<ImageView*>(cell.get()));
    }
    return cells;
}

void GuildUserEditMenuView::ShowName(EStringId name) {
    name_ = name;
    SetTexts(panel(), {{"Image_input_name_bg/TextField_name", name}});
}

void GuildUserEditMenuView::UpdatePanelUserInfo() {
    const auto roll = [this] { ShowName(Random::Get().Int(kFirstName, kLastName)); };
    if (const int stored = std::atoi(Guild().CurrentUserName().c_str());
        stored >= kFirstName && stored <= kLastName) {
        ShowName(stored);
    } else {
        roll();
        Guild().SaveUserName(name_);
    }
    OnClick(Find<Button>(panel(), "Image_input_name_bg/Button_dice"), roll);

    avatar_ = Guild().CurrentUserIcon();
    const HeadList& heads = *PlayerLists::GetHeadList();
    for (ImageView* cell :
         FillGrid(heads_, Find<ImageView>(head_page_, "Image_avatar_item"), HeadsToShow(), 5)) {
        const HeadInfo& head = *heads.head_infos(cell->Tag());
        heads.RefreshHeadRes(cell, head.id());
        cell->Child("Image_lock")->SetVisible(!head.IsPurchase());
        OnPress(cell, [=, this] { TapHead(cell); });
        if (head.name() != avatar_) continue;
        Mark(heads_, "Image_avatar_selected", cell);
        MarkInUse(heads_, cell);
    }
    Button* save = Find<Button>(head_page_, "Button_save");
    save->Show();
    OnClick(save, [this] {
        Guild().ModifyUserInfo(std::to_string(name_), avatar_);
        Saved();
    });
}

void GuildUserEditMenuView::TapHead(const ImageView* cell) {
    constexpr EStringId kHowToGetTitle = 60035, kHowToGet = 80045;
    const HeadInfo& head = *PlayerLists::GetHeadList()->head_infos(cell->Tag());
    Mark(heads_, "Image_avatar_selected", cell);
    Find(head_page_, "Button_save")->SetVisible(head.IsPurchase());
    if (head.IsPurchase())
        avatar_ = head.name();
    else if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterTips(kHowToGetTitle, kHowToGet);
}

void GuildUserEditMenuView::UpdateHeadFramePage() {
    const HeadFrameList& frames = *PlayerLists::GetHeadFrameList();
    std::vector<int> ids;
    for (const auto& [id, frame] : frames.head_frame_infos())
        if (frame->IsShowHeadFrame() && frame->IsPurchase()) ids.push_back(id);
    frame_ = 0;
    for (ImageView* cell : FillGrid(frames_, Find<ImageView>(frame_page_, "Image_head_frame"), ids, 3)) {
        RefreshImageRes(cell, frames.head_frame_infos(cell->Tag())->GetIconRes());
        OnPress(cell, [=, this] { SelectFrame(cell); });
        if (cell->Tag() != Guild().CurrentUserIconFrameID()) continue;
        SelectFrame(cell);
        MarkInUse(frames_, cell);
    }
    const HeadList& heads = *PlayerLists::GetHeadList();
    if (const HeadInfo* head = heads.head_infos(Guild().CurrentUserIcon()))
        heads.RefreshHeadRes(Find<ImageView>(frame_page_, "Panel_head_preview/Image_head_icon"), head->id());
    OnClick(Find<Button>(frame_page_, "Button_save"), [this] {
        Guild().SaveUserName(name_);
        if (frame_ != 0) Guild().SaveUserIconFrame(frame_);
        Saved();
    });
}

void GuildUserEditMenuView::SelectFrame(const ImageView* cell) {
    frame_ = cell->Tag();
    Mark(frames_, "Image_selected", cell);
    const HeadFrameInfo& frame = *PlayerLists::GetHeadFrameList()->head_frame_infos(frame_);
    Node* preview = Find(frame_page_, "Panel_head_preview");
    RefreshImageRes(Find<ImageView>(preview, "Image_head_frame"), frame.GetIconRes());
    const std::string name = Texts().str(frame.static_head_frame()->name_id());
    std::string words = Texts().str(frame.static_head_frame()->desc_id());
    for (size_t at = 0; (at = words.find('#', at)) != words.npos; at += name.size())
        words.replace(at, 1, name);
    SetText(Find<Text>(preview, "Text_frame_name"), name);
    SetText(Find<Text>(preview, "Text_frame_desc"), words);
}

void GuildUserEditMenuView::Saved() {
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshGuildUserEditBtn();
    HidePopup();
}
