/*
 * Runs the board of the settings: it binds the panels once, and on each opening wires the
 * controls, sets what is visible and starts on the settings tab. The lists of entries say which
 * controls are offered and what they do; RefreshSettingMenu applies them and then arranges what is
 * left visible. UpdateLeftBotton switches tabs, and follow_armed_ carries over from one switch to
 * the next whether leaving the open tab has to be reported. Help pages are views of their own, so
 * help_shows_ keeps the back key from closing the board beneath them.
 */
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Menu/Settings/SettingHelpMenuView.h"
#include "Implementary/Screen/Menu/Social/MenuConnect.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthManager.h"
#include "engine/widgets/TextField.h"

REGISTER_VIEW(SettingMenuView)

using namespace MenuTools;

namespace {

// Indexed by ETab, so the rows must stay in the order of that enum: kTabs[kPrivacyTab] has to be
// the third row. The _nor and _sel endings are added to the button name where it is used.
constexpr struct {
    const char *button, *page;
    EStringId title;
} kTabs[] = {{"Image_Setting_btn", "Node_setting", 30026},
             {"Image_Help_btn", "Node_help", 30031},
             {"Image_Policy_btn", "Node_privacy", 700089},
             {"Image_AiHelp_btn", "Node_community", 88}};

constexpr int kHelpPages = 7, kTapsForDump = 3;

// A few buttons stand in one column beside the shield; more of them take its place.
void ArrangePrivacy(Node* buttons, Node* shield) {
    constexpr int kOneColumn = 4;
    constexpr float kBesideShield = 150;
    if (!buttons) return;
    const auto shown = [](const Ref<Node>& button) { return button->Visible(); };
    // Hidden buttons don't count, so visibility must be set before this runs. Four visible buttons
    // keep the shield and stand at x = 150; a fifth hides the shield and moves the panel to 0.
    const bool few = std::ranges::count_if(buttons->Children(), shown) <= kOneColumn;
    SetShown(shield, few);
    buttons->SetX(few ? kBesideShield : 0);
    few ? Arrange(buttons, 1, kOneColumn) : Arrange(buttons, 2, 5);
}

}  // namespace

void SettingMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_setting"});
    for (const char* mask : {"Panel_reject", "Panel_langue", "Panel_check_order", "Panel_delete_account",
                             "Panel_ad_setting", "Panel_personal_information", "Panel_sdk_setting",
                             "Panel_select_icon", "Panel_wechatGroup", "Panel_google_pc_tips"})
        BindPopup(root,
                  {.mask = mask, .counts = false, .gives_up = false, .shows_buttons = false, .sound_out = 4});

    for (const auto& [button, key] :
         {std::pair{"Button_feedback", red_dot::kSupportMessage}, {"Button_version", red_dot::kNewVersion}})
        if (Node* node = Find(std::string("Node_setting/Panel_buttons/") + button))
            RedDotComponent::AddTo(node, key, {.offset = {-15, -15}, .scale = 0.7f});

    Bind(panel(kOrder), {{"TextField_email", email_}});
    Bind(panel(kDelete), {{"TextField_code", word_}});
    LiftForKeyboard(email_, panel(kOrder), 110);
    // Spaces in the typed text are ignored, so the confirmation word counts with or without them.
    // Anything else leaves the deletion untouched.
    LiftForKeyboard(word_, panel(kDelete), 160, [this] {
        if (TypedWithoutSpaces(word_) == kConfirmationWord)
            SettingActions::CollectDeleteAccountHandle(SettingActions::kWordTyped);
    });
}

// Looks the control up anew on each call and keeps no pointer. The result stays null unless Bind
// fills it in, and callers that use it directly, as InitView does for the red dots, check it
// first.
Widget* SettingMenuView::Find(std::string_view path, Id id) const {
    Widget* widget = nullptr;
    Bind(panel(id), {{path, widget}});
    return widget;
}

void SettingMenuView::AddListeners() {
    AddListener(MenuConnect::SOCIAL_STATUS_CHANGED, [this](void*) { RefreshUserInfo(); });
    AddListener(AuthManager::LogoutEvent,
                [](void*) { Screens().LoadingAndGoToScreen(EGameScreenID_Homepage); });
}

// Clears what would outlive the popup: the help flag, which would otherwise go on blocking the
// back key at the next opening, and the listener for loaded records.
void SettingMenuView::Close() {
    PopupView::Close();
    help_shows_ = false;
    Records().SetLoadOstrelRecordsListener({});
}

// Returns false without wiring anything when ShowPopup refuses. The callback passed to it sends
// the pending follow report when the board closes with the privacy or community tab open.
bool SettingMenuView::EnterSettingMenu() {
    if (!ShowPopup("EnterSettingMenu", [this] { CheckFollowMenuCloseHandle(); })) return false;
    OnMaskTap([this] { ExitSettingMenu(); });
    OnPress(Find("Image_close"), [this] { ExitSettingMenu(); });
    for (ETab tab : {kSettingTab, kHelpTab, kPrivacyTab, kCommunityTab})
        OnPress(Find(kTabs[tab].button + std::string("_nor")), [this, tab] {
            // Must come before follow_armed_ changes: it ends by checking the flag, which at this
            // point still describes the tab being left. Going from community to help sends the
            // report and then disarms. The other way round, entering the community tab would be
            // reported at once.
            UpdateLeftBotton(tab);
            // On purpose: leaving the privacy tab is reported like leaving the community tab.
            follow_armed_ = tab == kPrivacyTab || tab == kCommunityTab;
        });
    title_taps_ = 0;
    OnTap(Find("Image_title"), [this] {
        // The count starts at zero on each opening and isn't reset after a dump, so the third tap
        // sends one and so does each tap after it.
        if (++title_taps_ >= kTapsForDump) SettingActions::SendRecordsDump();
    });
    RefreshSettingMenu();
    PopIn({}, Find("Image_close"));
    return true;
}

void SettingMenuView::ExitSettingMenu() { HidePopup(); }

void SettingMenuView::RefreshSettingMenu() {
    for (const std::vector<Entry>& entries : {SettingEntries(), PrivacyEntries(), CommunityEntries()})
        for (const Entry& entry : entries) {
            Widget* control = Find(entry.path);
            SetShown(control, entry.shown);
            OnPress(control, entry.run);
        }
    RefreshHelp();
    Arrange(Find("Node_setting/Panel_switches"), 6, 1);
    Arrange(Find("Node_setting/Panel_buttons"), 2, 3);
    // Runs after the loop above, because the layout depends on how many buttons the entries left
    // visible.
    ArrangePrivacy(Find("Node_privacy/Panel_buttons"), Find("Node_privacy/Image_shield"));
    Arrange(Find("Node_community/Panel_links"), 3, 2);
    SetText(GetChild<Text>(panel(), "Text_version"), User().ShowCurGameVersionToUser());
    RefreshSwitches();
    RefreshUsrLogin();
    RefreshUserInfo();
    UpdateLeftBotton(kSettingTab);
}

void SettingMenuView::RefreshSwitches() {
    Node* row = Find("Node_setting/Panel_switches");
    for (const auto& [name, on] : {std::pair{"Image_music", Sounds().IsMusicOn()},
                                   {"Image_sound", Sounds().IsEffectOn()},
                                   {"Image_vibrate", Sounds().IsVibrateOn()}}) {
        Node* entry = GetChild<Node>(row, name);
        SetShown(GetChild<Node>(entry, "Image_open"), on);
        SetShown(GetChild<Node>(entry, "Image_close"), !on);
    }
}

void SettingMenuView::RefreshHelp() {
    Widget* pages = Find("Node_help/Panel_pages");
    for (int page = 0; page < kHelpPages; ++page) {
        // Pages count from 0 and the layout's names from 1: page 0 belongs to Image_item_1, page 6
        // to Image_item_7.
        Widget* entry = GetChild<Widget>(pages, "Image_item_" + std::to_string(page + 1));
        OnPress(entry, [this, page] { OpenHelp(page); });
    }
    Arrange(pages, 4, 2);
}

// The pages of help lie on the same layer as the settings, so the screen doesn't know that they are above.
void SettingMenuView::OpenHelp(int page) {
    SettingHelpMenuView* help = Views().GetSettingHelpMenuView(page);
    if (!help) return;
    // Both views share a layer, so the page needs a higher order than the board to be drawn above
    // it.
    help->editor_root()->SetOrder(editor_root()->Order() + 1);
    // The flag takes the result of EnterHelpMenu, so a refused popup doesn't block the back key.
    // The callback holds the board weakly, as the board may be gone by the time the page closes.
    help_shows_ = help->EnterHelpMenu(page, [view = Weak(this)] {
        if (view) view->help_shows_ = false;
    });
}

// While a help page is open this returns false and leaves the board alone.
bool SettingMenuView::OnBackKeyPressed() { return !help_shows_ && PopupView::OnBackKeyPressed(); }

void SettingMenuView::UpdateLeftBotton(ETab chosen) {
    for (ETab tab : {kSettingTab, kHelpTab, kPrivacyTab, kCommunityTab}) {
        // With social follow switched off, the community tab loses its button in both states and
        // its page. Choosing it then would leave no tab chosen and the old title in place.
        const bool exists = tab != kCommunityTab || User().is_enable_social_follow_;
        const bool is_chosen = exists && tab == chosen;
        SetShown(Find(kTabs[tab].button + std::string("_nor")), exists && !is_chosen);
        SetShown({Find(kTabs[tab].button + std::string("_sel")), GetChild<Node>(panel(), kTabs[tab].page)},
                 is_chosen);
        if (is_chosen) SetText(panel(), "Image_title/Text_title", kTabs[tab].title);
    }
    CheckFollowMenuCloseHandle();
}

void SettingMenuView::CheckFollowMenuCloseHandle() {
    // Leaving without a visit is reported as kNoCommunity. A visit has already reported its own
    // target and disarmed the flag, so it isn't reported again here.
    if (follow_armed_) CollectFollowHandle(WebPages::kNoCommunity);
}

void SettingMenuView::CollectFollowHandle(WebPages::ECommunity community) {
    follow_armed_ = false;
    Growth().Report(FeatureId::kFollow, {{ParamId::kFollowTarget, community}});
}

// --- Doors

bool OpenSettings() {
    SettingMenuView* view = Views().GetSettingMenuView();
    return view && view->EnterSettingMenu();
}

// The result tells whether the view exists, not whether the panel opened, as EnterRejectMenu
// returns nothing.
bool OpenThrowAwaySetting() {
    SettingMenuView* view = Views().GetSettingMenuView();
    if (view) view->EnterRejectMenu();
    return view != nullptr;
}
