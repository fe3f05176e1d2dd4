// The panels that only show something, open a link or flip a switch.
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticIconTbl.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/render/Effects.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

// Opens a panel for the methods below and gives its cross the closing action; with `mask_closes` a
// tap beside the panel does the same. Returns false if the pop-up didn't open, and callers must
// then stop before they wire up its controls.
bool SettingMenuView::ShowPanel(const char* operation, Id id, bool mask_closes) {
    if (!ShowPopup(operation, {}, id)) return false;
    // Captures the id by value, because the handler outlives this call.
    const Callback close = [this, id] { HidePopup({}, id); };
    OnPress(Find("Image_close", id), close);
    if (mask_closes) OnMaskTap(close, id);
    PopIn({}, Find("Image_close", id));
    return true;
}

// --- Throwing food away

void SettingMenuView::EnterRejectMenu() {
    if (!ShowPanel("EnterRejectMenu", kReject, false)) return;
    // `false` stands for the option with two taps and `true` for the one with three, so the loop's
    // variable is also the value to store. The choice is stored before the redraw, which reads it
    // back from User.
    for (bool three : {false, true})
        OnTap(Find(three ? "Image_three_bg" : "Image_double_bg", kReject), [this, three] {
            User().UpdateRejectInfo(three);
            RefreshRejectMenu();
        });
    RefreshRejectMenu();
}

// Redraws both options, since choosing one must clear the other. With three taps chosen, the
// three-tap option gets picture 20376 and its tick, and the two-tap option gets 20375 and loses
// its tick.
void SettingMenuView::RefreshRejectMenu() {
    constexpr int kPlain = 20375, kChosen = 20376;
    for (bool three : {false, true}) {
        ImageView* option = GetChild<ImageView>(panel(kReject), three ? "Image_three_bg" : "Image_double_bg");
        const bool chosen = three == User().throws_away_by_three_taps_;
        RefreshImageResId(option, chosen ? kChosen : kPlain);
        SetShown(GetChild<Node>(option, "Image_Ok"), chosen);
    }
}

// --- Privacy in mainland China

void SettingMenuView::EnterAdSettingMenu() {
    if (!ShowPanel("EnterAdSettingMenu", kAds, true)) return;
    OnPress(Find("Image_item_1", kAds), [] {
        // Only the China channel has the user centre; elsewhere the app's page in the system's
        // settings takes its place.
        Channel().IsChinaChannel() ? Platform().ShowMerrowUserCenter() : Platform().GoToAppSystemSetting();
    });
}

void SettingMenuView::EnterPersonalInformationMenu() {
    if (!ShowPanel("EnterPersonalInformationMenu", kPersonal, true)) return;
    // Both rows lead to the same page of the system's settings.
    for (const char* item : {"Image_item_1", "Image_item_2"})
        OnPress(Find(item, kPersonal), [] { Platform().GoToAppSystemSetting(); });
}

void SettingMenuView::EnterSDKSettingMenu() {
    if (!ShowPanel("EnterSDKSettingMenu", kSdks, true)) return;
    OnPress(Find("Image_item_1", kSdks), WebPages::OpenSdkList);
}

// --- Notes

void SettingMenuView::EnterWechatMenu() {
    if (!ShowPanel("EnterWechatMenu", kWechat, false)) return;
    OnPress(Find("Image_wechatBg", kWechat), [] {
        // The result comes through a callback that captures nothing of the view, so the tip can be
        // shown even if the panel has closed by then.
        Platform().SaveImageToGallery("ui/setting/new_setting/wechat.png", [](bool saved) {
            EconomyScreens::Tip(saved ? TextId::kPictureSaved : TextId::kPictureNotSaved);
        });
    });
}

void SettingMenuView::EnterWin32GooglePCTipsMenu() {
    if (!ShowPanel("EnterWin32GooglePCTipsMenu", kPcTips, false)) return;
    OnPress(Find("Button_OK", kPcTips), [this] { HidePopup({}, kPcTips); });
}

// --- The game's icon

namespace {

// Returns the picture `file` with rounded corners, as the phone shows an app's icon.
Ref<Node> RoundedIcon(const std::string& file, Vec2 size) {
    constexpr int kCorners = 20511;
    const StaticRes* corners = FindRes(kCorners);
    // Without the resource the stencil gets an empty file name, but the node is still built, so
    // callers needn't check for null.
    const Ref<Sprite> stencil = Make<Sprite>(corners ? corners->file() : ""), picture = Make<Sprite>(file);
    // The same size and a centred anchor make the stencil lie exactly over the picture, whatever
    // the sizes of the two files.
    for (Sprite* sprite : {stencil.get(), picture.get()}) {
        sprite->SetSize(size);
        sprite->SetAnchor({0.5f, 0.5f});
    }
    const Ref<ClipNode> icon = Make<ClipNode>(stencil);
    // Inverted, the clip keeps the picture where the stencil is empty, so the stencil's own
    // picture has to paint the corners that are to be cut off. The low threshold lets even faint
    // pixels at their edge count as painted.
    icon->SetInverted(true);
    icon->SetThreshold(0.05f);
    icon->AddChild(picture);
    // The sprites are centred on the node's origin, so half the size makes the icon fill a place
    // of that size.
    icon->SetPosition(size / 2);
    return icon;
}

}  // namespace

void SettingMenuView::EnterSelectIconMenu() {
    if (!ShowPanel("EnterSelectIconMenu", kIcons, false)) return;
    RefreshSelectIconMenu();
    OnPress(Find("Button_save", kIcons), [this] {
        // An empty name means that no icon has been chosen, and saving then does nothing.
        if (!chosen_icon_.empty()) Platform().ChangeAppIcon(chosen_icon_);
    });
}

// Builds the grid anew from the table by cloning the layout's model item. Each clone carries its
// icon's name, which is how a press finds the item to mark.
void SettingMenuView::RefreshSelectIconMenu() {
    constexpr int kColumns = 3;
    ScrollView* grid = GetChild<ScrollView>(panel(kIcons), "ScrollView_icon");
    const Widget* model = Find("Panel_icon_item", kIcons);
    if (!grid || !model) return;
    const StaticIconTbl& icons = *StaticIconTbl::SharedStaticIconTbl();
    const int count = icons.static_icons_size();
    const Vec2 cell = model->Size();
    // Without this, opening the panel again would add a second set of icons over the first.
    grid->RemoveAllChildren();
    // Rounds up to whole rows: 7 icons need (7 + 2) / 3 = 3 rows, so the container is three cells
    // high.
    grid->SetContainerSize({grid->Size().x, cell.y * ((count + kColumns - 1) / kColumns)});
    for (int i = 0; i < count; ++i) {
        const StaticIcon* icon = icons.static_icon(i);
        // A missing record leaves its cell empty, because the position below goes by `i` and not
        // by the items added so far.
        if (!icon) continue;
        const Ref<Node> item = model->Clone();
        grid->AddChild(item, 0, icon->name());
        item->Show();
        // Places the item's position at the middle of its cell, with rows counted from the top
        // although y grows upwards. Icon 4 is in column 1 and row 1: 1.5 cells from the left and
        // 1.5 below the top. i / kColumns must stay a whole-number division.
        item->SetPosition(cell.x * (i % kColumns + 0.5f),
                          grid->ContainerSize().y - cell.y * (i / kColumns + 0.5f));
        if (Node* place = GetChild<Node>(item.get(), "Panel_picture"))
            place->AddChild(RoundedIcon(icon->file(), place->Size()));
        OnPress(dynamic_cast<Widget*>(item.get()), [this, grid, name = icon->name()] {
            chosen_icon_ = name;
            // Goes over all items, so that the mark leaves the icon chosen before.
            for (const Ref<Node>& other : grid->Children())
                SetShown({other->Child("Image_icon_selected"), other->Child("Image_right")},
                         other->Name() == name);
        });
    }
    grid->JumpTo({0, 0});
}
