/*
 * Leads the player through two pop-ups, a guide and a form, and sends the form to the platform for
 * registration. EnterAntiAddictionMenu opens the guide, whose button swaps it for the form;
 * Register checks the input and waits for the answer, and CheckRegInfo stores the result and lets
 * the player leave. The ways out by the close image, by CloseAllUI and after a registration all
 * meet in ExitAntiAddictionMenu, which hands the result to on_close_. MustRegister decides whether
 * the player may leave unregistered.
 */
#include "Implementary/Screen/Menu/Settings/AntiAddictionMenuView.h"

#include "Core/Logger.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/WebPages.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextField.h"

REGISTER_VIEW(AntiAddictionMenuView)

using namespace MenuTools;

namespace {

constexpr int kCookWaves = 64;
enum : EStringId {
    kNameHint = 700000,
    kNumberHint = 700001,
    kCheckInput = 700007,
    kRegistered = 700009,
    kWrongLength = 700033
};

// While this holds, OfferClose hides the close image and CloseAllUI refuses.
bool MustRegister() { return User().IsNeedGoToRealName() && User().GetPlayExperienceTime() == 0; }

void ShowRefusal(const std::string& message, int code) {
    Logger::Dev("AntiAddictionMenuView", "RegOnAntiAddiction failed, error_code = %d", code);
    AntiAddictionManager::CollectInitErrorCode(code);
    // The tests run in order, so a wrong length is named even while the network is restricted.
    // Channels outside the list below show the general kCheckInput text instead of the raw
    // message.
    const auto says = [&](const char* words) { return message.find(words) != std::string::npos; };
    if (says("请求")) return Say(message, {.npc = MsgNpc::Waves});
    if (says("IDCard Length Error")) return Say(kWrongLength);
    if (Platform().CheckNetworkIsRestricted()) return Say(TextId::kNetworkForbidden);
    const ChannelInterface& store = Channel();
    const bool speaks_to_players = store.IsTaptapChannel() || store.IsToutiaoChannel() ||
                                   store.IsToutiaoReyunChannel() || store.IsDouyinChannel() ||
                                   store.IsKuaishouChannel() || store.IsMomoyuChannel();
    Say(speaks_to_players ? MsgText(message) : MsgText(kCheckInput));
}

}  // namespace

void AntiAddictionMenuView::InitView(Node* root) {
    // Keep these two calls in the order of the Id enum: the rest of the class addresses the panels
    // as kGuide and kInput.
    BindPopup(root, {.mask = "Panel_anti_addiction", .gives_up = false});
    BindPopup(root, {.mask = "Panel_input_info", .on_back = Popup::Swallow, .gives_up = false});
    cook_ = RefreshNpcAni(GetChild<Node>(panel(kGuide), "Node_npc"), nullptr, kCookWaves);
    Bind(panel(kInput),
         {{"TextField_name", name_}, {"TextField_id", number_}, {"Image_agree/Image_agree_selected", tick_}});
}

void AntiAddictionMenuView::RefreshTexts() {
    constexpr Color kHint{190, 160, 128, 255};
    if (name_) name_->SetPlaceholder(Texts().str(kNameHint), kHint);
    if (number_) number_->SetPlaceholder(Texts().str(kNumberHint), kHint);
}

bool AntiAddictionMenuView::EnterAntiAddictionMenu(EAntiAddictionMenuType type, OnClose on_close,
                                                   bool gives_up) {
    if (User().IsWin10Channel() || IsCurUIShow()) return false;
    // With `gives_up` the menu yields to whatever the screen already shows; OpenRealName passes
    // false and skips this.
    if (gives_up && CurrentScreen() && CurrentScreen()->IsCurUIShow()) return false;
    if (!ShowPopup("EnterAntiAddictionMenu", {}, kGuide)) return false;
    // Stored only once the guide is open, so a call that returned false above leaves no callback
    // behind.
    on_close_ = std::move(on_close);
    RefreshRealNameAuthGuideView(type);
    return true;
}

// Only kTimeIsUp has texts of its own. For the other types the play time left decides: 0 gives the
// texts for the end of the trial, anything else the general ones.
void AntiAddictionMenuView::RefreshRealNameAuthGuideView(EAntiAddictionMenuType type) {
    constexpr EStringId kBreakForToday = 700024, kAnotherDay = 700025, kBreakAfterTrial = 700022,
                        kRegisterToPlayOn = 700023, kRealName = 700020, kLawAsksForIt = 700018;
    const auto say = [this](EStringId title, EStringId text) {
        SetTexts(panel(kGuide), {{"Image_title/Text_title", title}, {"Text_desc", text}});
    };
    if (type == kTimeIsUp)
        say(kBreakForToday, kAnotherDay);
    else if (User().GetPlayExperienceTime() == 0)
        say(kBreakAfterTrial, kRegisterToPlayOn);
    else
        say(kRealName, kLawAsksForIt);
    SetShown(cook_, true);
    RefreshNpcAni(GetChild<Node>(panel(kGuide), "Node_npc"), cook_, kCookWaves);
    Button* go = GetChild<Button>(panel(kGuide), "Button_get");
    OnClick(go, [this] { RefreshInputInfoView(); });
    PopIn({go});
    OfferClose(kGuide);
}

// Asks MustRegister anew for each panel, so the close image follows the play time left at that
// moment.
void AntiAddictionMenuView::OfferClose(Id id) {
    Widget* close = GetChild<Widget>(panel(id), "Image_close");
    SetShown(close, !MustRegister());
    OnPress(close, [this] { ExitAntiAddictionMenu(false); });
    if (IsShown(close)) PopIn({}, close);
}

void AntiAddictionMenuView::RefreshInputInfoView() {
    // The form opens before the guide hides. If it can't open, the guide stays and the player can
    // tap again.
    if (!ShowPopup("RefreshInputInfoView", {}, kInput)) return;
    HidePopup({}, kGuide);
    Button* send = GetChild<Button>(panel(kInput), "Button_reg");
    Widget* box = GetChild<Widget>(panel(kInput), "Image_agree");
    OnClick(send, [this] { Register(); });
    // Whether the tick is visible is itself the record of consent; Register reads it back.
    OnTap(box, [this] { SetShown(tick_, !IsShown(tick_)); });
    if (Text* link = GetChild<Text>(box, "Text_agreement")) {
        link->SetUnderline(2);
        OnTap(link, WebPages::OpenPrivacy);
    }
    PopIn({send});
    OfferClose(kInput);
}

std::string AntiAddictionMenuView::CleanIdNumber(const std::string& typed) {
    std::string number;
    // Looks at single bytes, so spaces, dashes and the bytes of wide characters drop out: "12
    // 3-4x" becomes "1234X".
    for (char letter : typed) {
        if (letter == 'x' || letter == 'X') number += 'X';
        if (letter >= '0' && letter <= '9') number += letter;
    }
    // Chinese keyboards type a wide X. It can only be the check digit at the end.
    if (typed.find("Ｘ") != std::string::npos) number += 'X';
    return number;
}

// Name and number go to the service, and nowhere else.
void AntiAddictionMenuView::Register() {
    if (!IsShown(tick_)) return Say(TextId::kAcceptFirst);
    std::string name = name_ ? name_->String() : "";
    Utils::trim(name);
    const std::string number = CleanIdNumber(number_ ? number_->String() : "");
    if (name.empty() || number.empty()) return Say(kCheckInput, {.npc = MsgNpc::Waves});
    if (!Platform().IsInternetConnected()) return Say(TextId::kNoConnection, {.npc = MsgNpc::Waves});
    // Comes after all the checks, because their early returns don't take the waiting sign down;
    // the answer does.
    SetWaiting(true);
    Platform().RegOnAntiAddiction(name, number,
                                  [view = Weak(this)](bool ok, const std::string& message, int code) {
                                      SetWaiting(false);
                                      AntiAddictionManager::CollectInitRegResult(ok);
                                      if (!ok) return ShowRefusal(message, code);
                                      if (view) view->CheckRegInfo();
                                  });
}

void AntiAddictionMenuView::CheckRegInfo() {
    // An empty id leaves the stored id and age as they were.
    if (std::string id = Platform().GetAntiAddictionUserId(); !id.empty()) {
        User().anti_addiction_user_id_ = std::move(id);
        AntiAddictionManager::TakeAge(Platform().IsAdultOnAntiAddiction());
    }
    // Comes after the id and age are stored, so the refreshed HUD can show the new state.
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) {
        hud->RefreshRealNamtBtn();
        hud->RefreshAntiAddictionTips();
    }
    // Serves both ok and close, so the menu ends as registered however the message is left.
    const Callback leave = [view = Weak(this)] {
        if (view) view->ExitAntiAddictionMenu(true);
    };
    Say(kRegistered, {.ok = leave, .close = leave});
}

void AntiAddictionMenuView::ExitAntiAddictionMenu(bool registered) {
    User().has_seen_real_name_guide_ = true;
    EmptyFields();
    // Hides the form if it is up, otherwise the guide. The exchange empties on_close_ before the
    // call, so it runs only once, and it may open the menu again with a new callback.
    HidePopup(
        [this, registered] {
            if (const OnClose on_close = std::exchange(on_close_, {})) on_close(registered);
        },
        IsPopupShown(kInput) ? kInput : kGuide);
}

// Runs on each exit and in Close, so the typed name and number don't stay in the fields.
void AntiAddictionMenuView::EmptyFields() {
    for (TextField* field : {name_, number_})
        if (field) field->SetString("");
}

// Returns true only if it closed something. The caller of the menu then gets false, as for a
// player who didn't register.
bool AntiAddictionMenuView::CloseAllUI() {
    if (!IsCurUIShow() || MustRegister()) return false;
    ExitAntiAddictionMenu(false);
    return true;
}

void AntiAddictionMenuView::Close() {
    PopupView::Close();
    EmptyFields();
    // Dropped without running, unlike in ExitAntiAddictionMenu.
    on_close_ = {};
}

// On false, `answered` never runs and the caller has to go on by itself. Otherwise it gets true
// only after a registration.
bool OpenRealName(std::function<void(bool proceeds)> answered) {
    AntiAddictionMenuView* view = Views().GetAntiAddictionMenuView();
    return view && view->EnterAntiAddictionMenu(AntiAddictionMenuView::kRegister, std::move(answered), false);
}
