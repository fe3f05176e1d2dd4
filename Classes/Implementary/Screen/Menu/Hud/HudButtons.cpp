/*
 * Runs the HUD's main buttons and the drop-down menu. The constructor finds the widgets and
 * attaches their red dots, Open gives them their tap handlers, and RefreshData brings visibility,
 * positions and badges up to date. Widgets may be absent, so pointers are checked before they are
 * used directly. The refresh methods don't touch the dots themselves: they set keys with SetDot,
 * and these are other keys than the ones the buttons were attached with. Opening or closing the
 * menu also covers or uncovers the gifts.
 */
#include "Implementary/Screen/Menu/Hud/HudButtons.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Text.h"

namespace {

constexpr RedDotDesc kSmallDot{.offset = {-15, -15}, .scale = 0.7f};

// The drop-down menu's buttons, from the top.
constexpr struct {
    // The name is that of a child of the menu panel. A button whose open is null is hidden by the
    // constructor.
    const char *name, *dot;
    void (*open)();
} kMenuButtons[] = {{"Image_setting", red_dot::kSetting, [] { OpenSettings(); }},
                    {"Image_email", red_dot::kEmail, [] { OpenMail(); }},
                    {"Image_daysign", red_dot::kSignIn, [] { OpenSignIn(); }},
                    {"Image_realname", red_dot::kRealName, [] { OpenRealName(); }},
                    {"Image_edit_user", red_dot::kUserEdit, nullptr}};

// Decides both the shop's badge and the page the shop opens on, so a tap on a marked shop leads to
// the page with the props.
bool IsCakeReady() {
    const FunctionPropInfo* cake =
        PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kCake);
    return cake && cake->is_unlocked() && Player().CanGetCurCakeReward();
}

}  // namespace

// The party's decoration comes last because it needs the menu, shop and poke ball pointers bound
// here.
HudButtons::HudButtons(HudParts& hud) : HudPart(hud) {
    Bind(hud.root, {{"Node_player_info_right/Node_menu/Image_menu", menu_},
                    {"Node_player_info_right/Node_menu/Panel_menu", panel_},
                    {"Node_player_info_right/Node_menu/Panel_menu/Image_realname", real_name_},
                    {"Node_main_btns/Panel_shop", shop_panel_},
                    {"Node_main_btns/Panel_shop/Image_shop", shop_},
                    {"Node_main_btns/Image_objective", objective_},
                    {"Node_main_btns/Image_dress", dress_},
                    {"Node_poke_ball/Image_poke_ball", poke_ball_}});
    for (const auto& button : kMenuButtons)
        if (Node* node = GetChild<Node>(panel_, button.name)) {
            RedDotComponent::AddTo(node, button.dot, kSmallDot);
            node->SetVisible(button.open != nullptr);
        }
    if (menu_) RedDotComponent::AddTo(menu_, red_dot::kMenu, kSmallDot);
    if (objective_)
        RedDotComponent::AddTo(objective_, red_dot::kObjective, {.offset = {-18, -18}, .scale = 0.8f});
    if (shop_)
        RedDotComponent::AddTo(shop_, red_dot::kShop, {.type = RedDotDesc::kSign, .offset = {-10, -10}});
    InitBigPartyUI();
}

// A big party decorates three buttons. Pictures still to be fetched show when the HUD is built next.
void HudButtons::InitBigPartyUI() {
    ActivityInfo* party = Events().GetBigPartyAlive();
    if (!party) return;
    if (!party->CheckActivityCsbFile(true, false)) return ActivityContent::Fetch(*party);
    const StaticActivity& row = *party->static_activity();
    // Each picture is centred on its button, and an absent button is skipped.
    for (const auto& [button, picture] : {std::pair{poke_ball_, row.get_day_work_ui_res()},
                                          {menu_, row.get_menu_ui_res()},
                                          {shop_, row.get_shop_res()}})
        if (button) AddSpriteForResId(button, picture, button->Size() / 2);
}

// Looks the buttons up by name, since world and guild have no member here. Their captions show
// only in the China channel.
void HudButtons::RefreshTexts() {
    for (const char* button : {"Image_shop", "Image_objective", "Image_world", "Image_guild", "Image_dress"})
        SetShown(GetChild<Node>(FindBelow(hud_.root, button), "Text_name"), Channel().IsChinaChannel());
}

// Starts by folding the menu at once, so a refresh also closes a menu the player has open.
void HudButtons::RefreshData() {
    HideMenuPanel();
    RefreshDressBtn();
    RefreshRealNamtBtn();
    RefreshEmailBtn();
    RefreshMessageMark();
    CheckShopMark();
    CheckChapterWorksMark();
    RefreshMenuMark();
    // Has to come before RefreshUnlocked, which ends by placing the row of buttons and counts only
    // those shown.
    SetShown({shop_panel_, objective_}, !Screens().IsCurSingleActivityScreen());
    RefreshUnlocked();
}

// The dress button waits for a certain level to be passed and the poke ball for its tutorial;
// neither shows on a party's own screen. If the level isn't found, the dress button stays hidden.
// The row is placed again afterwards, as either button may have changed.
void HudButtons::RefreshUnlocked() {
    const bool on_map = !Screens().IsCurSingleActivityScreen();
    const LevelInfo* level = PlayerLists::GetLevelList()->level(ConstantValue(ConstantId::kDressUpLevel));
    SetShown(dress_, on_map && level && level->IsLevelOncePass());
    SetShown(poke_ball_, on_map && User().IsPassTutor(TutorId::kPokeBall));
    RefreshMenuBtns();
}

void HudButtons::Open() {
    // Every button added this way reports its entrance first and then opens its screen.
    const auto add = [](Widget* button, EEntrance entrance, Callback open) {
        AddTouchListener(button, [=] {
            HandleFeaturFunEntranceHandle(entrance);
            open();
        });
    };
    add(objective_, kDiary, [] { OpenDiary(); });
    add(dress_, kDressUp, [] { OpenWardrobe(); });
    add(poke_ball_, kVouchers, [] { OpenVoucherMachine(); });
    // While the menu is folding up it still counts as shown, so a tap then starts the closing
    // again instead of reopening it.
    add(menu_, kMenu, [this] { IsShown(panel_) ? MenuBtnsOut() : MenuBtnsIn(); });
    add(shop_, kShop, [this] {
        Runtime().CheckAllChapterUIShow();
        // The page and the closing callback are worked out at the tap, so they fit the state at
        // that moment.
        OpenShop(
            {.page = IsCakeReady() ? ShopPage::Props : ShopPage::Gems, .on_close = hud_.offers.AfterShop()});
    });
    // The menu folds after any of its buttons is tapped, including one that opens nothing.
    for (const auto& button : kMenuButtons)
        AddTouchListener(GetChild<Widget>(panel_, button.name), [this, open = button.open] {
            if (open) open();
            MenuBtnsOut();
        });
}

// Covers only these two buttons; the others keep their touch state.
void HudButtons::SetTouchOn(bool on) {
    for (Widget* button : {poke_ball_, shop_})
        if (button) button->SetTouchOn(on);
}

// --- The drop-down menu

void HudButtons::MenuBtnsIn() {
    if (!panel_) return;
    // Visible buttons swing one after another, starting at 0, 0.04, 0.08 seconds and so on. Hidden
    // ones use up no delay, and each swing ends at 0 degrees.
    const auto wobble = [this] {
        float delay = 0;
        for (const Ref<Node>& button : panel_->Children()) {
            if (!button->Visible()) continue;
            button->Run(Sequence({Wait(delay), RotateTo(-8, 0.15f, CircleOut), RotateTo(5, 0.15f, CircleOut),
                                  RotateTo(0, 0.15f, CircleOut)}));
            delay += 0.04f;
        }
    };
    // Stops a closing that is still under way; its last step would otherwise hide the panel just
    // opened.
    panel_->StopAllActions();
    panel_->Show();
    hud_.gifts.SetCovered(true);
    // Stretches a little too tall, sets off the swing, then settles at normal size. The folded
    // scale left by MenuBtnsOut or HideMenuPanel is where the unfolding starts.
    panel_->Run(Sequence({ScaleTo({1, 1.2f}, 0.1f, CircleOut), Call(wobble), ScaleTo(1, 0.15f, CircleOut)}));
    RefreshMenuMark();
}

// Does nothing if the menu is already hidden. The panel vanishes only at the end of the animation,
// but the gifts are uncovered at once.
void HudButtons::MenuBtnsOut() {
    if (!IsShown(panel_)) return;
    panel_->StopAllActions();
    panel_->Run(Sequence({ScaleTo({0.6f, 0}, 0.2f, CircleOut), Vanish()}));
    hud_.gifts.SetCovered(false);
}

// The instant counterpart of MenuBtnsOut. It sets the same folded scale, so the next opening
// starts from the same shape.
void HudButtons::HideMenuPanel() {
    if (!panel_) return;
    panel_->StopAllActions();
    panel_->SetScale({0.6f, 0});
    panel_->Hide();
    hud_.gifts.SetCovered(false);
}

// The button stays for as long as the real name is due, but its dot goes once the guide has been
// seen. The menu is laid out again because it may have gained or lost a row.
void HudButtons::RefreshRealNamtBtn() {
    const bool due = RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction() &&
                     User().IsNeedGoToRealName() && !Channel().IsChinaChannel();
    SetShown(real_name_, due);
    SetDot(red_dot::kRealNameMissing, due && !User().has_seen_real_name_guide_);
    RefreshMenuBtns();
}

void HudButtons::RefreshMenuBtns() {
    std::vector<Node*> shown;
    for (const auto& button : kMenuButtons)
        if (Node* node = GetChild<Node>(panel_, button.name); IsShown(node)) shown.push_back(node);
    // Also covers an absent panel, since no button is found then and the panel isn't used.
    if (!shown.empty()) {
        // The first button's height serves for all. With a height of 75 the step is 80, so three
        // buttons make a panel 290 tall and stand at 230, 150 and 70; the lowest is always at 70.
        const float step = shown.front()->Size().y + 5;
        const float height = step * static_cast<float>(shown.size()) + 50;
        panel_->SetSize({panel_->Size().x, height});
        float y = height + 20;
        for (Node* button : shown) button->SetY(y -= step);
    }

    // The row starts further right when the poke ball is shown. Hidden buttons leave no gap: with
    // the poke ball, shop, objective and dress stand at 200, 300 and 400; without poke ball and
    // shop, the other two stand at 76 and 176.
    float x = IsShown(poke_ball_) ? 200 : 76;
    for (const auto& [button, block] : {std::pair<Widget*, int>{shop_panel_, HudBlock::kShop},
                                        {objective_, HudBlock::kObjective},
                                        {dress_, HudBlock::kDress}})
        if (IsShown(button)) hud_.slides.SetHomeX(block, std::exchange(x, x + 100));
}

// --- Badges

void HudButtons::RefreshMenuMark() {
    const bool has_update = User().HasNewVersion();
    SetDot(red_dot::kNewVersion, has_update);
    // Unread support messages are asked for only when no new version is out; otherwise their dot
    // keeps its last state.
    if (!has_update) SetDot(red_dot::kSupportMessage, Platform().AiHelpGetUnreadMessageCount() > 0);
    // One dot stands for both the weekly sign-in and the milestones, so either lights it.
    SetDot(red_dot::kDayGift, SignInWeek().CheckCurDaySign() || SignInMilestones().noGetRewardInfo());
}

void HudButtons::RefreshEmailBtn() {
    SetDot(red_dot::kNewEmail, MailManager::SharedMailManager()->HasMailBrowse());
}

void HudButtons::RefreshMessageMark() {
    MsgList& messages = Messages();
    SetDot(red_dot::kReceivedEnergy, messages.HasMsg() && messages.HasCanReadMsg());
}

void HudButtons::CheckShopMark() { SetDot(red_dot::kShopFreeCake, IsCakeReady()); }

void HudButtons::CheckChapterWorksMark() {
    // An index of -1 means that no finished work has a reward waiting.
    SetDot(red_dot::kFinishedAchievement, ChapterWorks().GetAllWorksGetRewardIndex() != -1);
}

void HudButtons::RefreshDressBtn() {
    // This mark is a plain child of the button and is shown directly, not through a red dot key.
    SetShown(GetChild<Node>(dress_, "Image_mark"), PlayerLists::GetRoleList()->CanShowMapDressUpMark());
}
