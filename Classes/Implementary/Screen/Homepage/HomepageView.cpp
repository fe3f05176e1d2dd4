/*
 * Runs the title: binds its widgets, brings them in with or without an animated entrance, and
 * passes presses on to the helpers in Parts. The helpers get a reference to the view, so they can
 * move the start-up on through its public methods, which mostly just forward to the next helper.
 * RefreshUIEnter is the common way to the idle title: RefreshData, a change of accounts and
 * ReturnToStart all end there. Whatever gives up the login also has to reset the gate and cancel
 * the steps, as Close and ReturnToStart do.
 */
#include "Implementary/Screen/Homepage/HomepageView.h"

#include "Core/FitResolution.h"
#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Homepage/LoginGate.h"
#include "Implementary/Screen/Homepage/PreLogin.h"
#include "Implementary/Screen/Homepage/StartSteps.h"
#include "Implementary/Screen/Homepage/TitleBackground.h"
#include "Implementary/Screen/Homepage/TitleMessages.h"
#include "Implementary/Screen/Homepage/TitlePanels.h"
#include "Implementary/Screen/Homepage/TrackingPrompt.h"
#include "Implementary/Screen/Menu/Home/PrivacyPolicyController.h"
#include "Implementary/Screen/Menu/Social/MenuConnect.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(HomepageView)

namespace {

constexpr int kTitleProgress = 15;
enum : EAudioId { kButtonsSound = 128, kEntranceSound = 129, kTitleMusic = 130 };
constexpr float kButtonsDelay = 0.5f, kEntranceSecs = 2, kFadeSecs = 0.2f;

// Depends on the event that the title celebrates.
int EntranceAnimation(int activity) {
    constexpr int kAnniversary = 3022;
    // The last two follow by counting up: 315002 and 315003. So activity 3022 gives 315003, 0 or a
    // negative one gives 315001, and any other, such as 5, gives 315002.
    enum { kPlain = 315001, kForEvent, kForAnniversary };
    return activity == kAnniversary ? kForAnniversary : activity <= 0 ? kPlain : kForEvent;
}

bool OffersSignIn() {
    const AuthManager& accounts = Accounts();
    const ChannelInterface& store = Channel();
    // The order of the three tests matters. A bound account ends the offer at once, then come the
    // stores that never offer it, and only then those that always do. A store on both lists would
    // get no button; one on neither gets it if there is at least one social button to display.
    if (accounts.IsBoundFacebookToOstrel() || accounts.IsBoundAppleToOstrel() ||
        accounts.IsBoundGoogleToOstrel() || accounts.IsBoundGoogleServicesToOstrel() ||
        accounts.IsBoundWechatToOstrel() || accounts.IsBoundQQToOstrel() || User().IsWin10Channel())
        return false;
    if (store.IsSelfAccountChinaChannel() || store.IsGlobalHuaweiChannel() || store.IsHXChannel() ||
        store.IsGooglePCChannel() || store.IsWin32GooglePlayChannel())
        return false;
    return store.IsTaptapChannel() || store.IsToutiaoChannel() || store.IsToutiaoReyunChannel() ||
           store.IsDouyinChannel() || store.IsKuaishouChannel() || store.IsMomoyuChannel() ||
           Accounts().GetShouldDisplaySocialButtonsCount() > 0;
}

bool ShowsChinaNotices() {
    const ChannelInterface& store = Channel();
    // These stores win over the player's area: a Chinese player who comes through one of them sees
    // no notices.
    if (store.IsGooglePlayChannel() || store.IsGlobalHuaweiChannel() || store.IsAmazonChannel() ||
        store.IsHXChannel() || store.IsGooglePCChannel())
        return false;
    return store.IsChinaChannel() || User().IsCnAreaUser();
}

}  // namespace

struct HomepageView::Parts {
    Parts(HomepageView& title, Node* root)
        : panels(root), pre_login(title), gate(title, root), steps(title, root) {}

    // Members are built in this order and destroyed in reverse, so the panels are there before the
    // other helpers and outlast them.
    TitlePanels panels;
    PreLogin pre_login;
    LoginGate gate;
    StartSteps steps;
};

HomepageView::HomepageView(EViewId id) : ViewLogic(id) {}
// Defined here, where Parts is complete, as unique_ptr needs that to delete it; the header only
// declares the struct.
HomepageView::~HomepageView() = default;

void HomepageView::InitView(Node* root) {
    Bind(root, {{"Image_bg", bg_},
                {"Image_logo", logo_},
                {"Button_start", start_},
                {"Button_facebook", social_},
                {"Text_log", log_},
                {"Text_version", version_},
                {"Text_user_id", user_id_},
                {"Text_realname_id", real_name_id_},
                {"Text_health_play_tips", health_},
                {"Text_copyright", rights_},
                {"Text_icp", icp_},
                {"Node_homepage", stage_}});
    parts_ = std::make_unique<Parts>(*this, root);
    // Read once from the layout, before PlaceButtons can move the button. Read later, it could be
    // the middle place, and the button would drift.
    if (start_) start_y_ = start_->Position().y;
    RefreshImageResFromFile(logo_, User().GetCurLangueLogo());
    AddClickListener(start_, [this] { parts_->pre_login.Start(); });
    AddClickListener(social_, [] {
        if (!PreLogin::RefusesLogin()) OpenAccounts();
    });
    if (User().is_dev_) AddStorageTest(root);
    if (Platform().IsIOS()) ConfigManager::SharedConfigManager()->LoadABTestGroupInfos();
}

void HomepageView::AddListeners() {
    AddListener(MenuConnect::SOCIAL_STATUS_CHANGED, [this](void*) {
        // Once the gate is passed, a change of accounts must not bring the buttons back over a
        // start-up that is under way.
        if (!parts_->gate.IsPassed()) RefreshUIEnter(false);
    });
    AddListener(AuthManager::RegisterEvent_Success,
                [this](void*) { SetText(user_id_, Accounts().GetUIDArchiveID()); });
}

void HomepageView::RefreshTexts() { parts_->panels.RefreshTexts(); }

void HomepageView::RefreshData() {
    Accounts().CancelAutoBindOldSocial();
    SetShown(log_, User().is_dev_ && !User().is_business_);
    SetText(log_, "");
    RefreshImageResId(bg_, ChooseTitleBackground());
    // More than looks: IsViewNotAvailable takes a visible backdrop as the sign that the title is
    // up.
    SetShown(bg_, true);
    // Fitted after the picture is chosen, because another picture may have another size.
    FitResolution::SharedFitResolution()->FitBackdrop(bg_);
    User().ReadHomepageRecord();
    parts_->gate.Reset();
    RefreshUIEnter(false);
}

void HomepageView::RefreshDataOnScreenSizeChanged(Vec2) {
    FitResolution::SharedFitResolution()->FitBackdrop(bg_);
}

void HomepageView::Open() {
    // Comes before everything else, so that with an unreadable save neither the services nor the
    // player's progress are touched.
    if (Settings::Get().fault() == Settings::Fault::Unreadable) return RefuseToBeginAnew();
    PlayerLists::GetGameNoticeList()->Initialize();
    RuntimeManagers::SharedAntiAddictionManager()->InitAntiAddictionManager();
    User().ReadAntiAddictionUsrInfo();
    User().StepCurGameProgress(kTitleProgress);
    PrivacyPolicyController& consent = *PrivacyPolicyController::SharedController();
    consent.Init();
    // While the policy is being shown, the services stay off. StartConsentedServices is public so
    // that it can be called from outside once the player agrees.
    if (!consent.ShowPrivacyPolicyWhenFirstLaunch()) StartConsentedServices();
    ShowRealNameId();
}

// Says that the saved game can't be read, and quits: a new game would replace it, in the cloud too.
void HomepageView::RefuseToBeginAnew() {
    constexpr EStringId kUnreadable = 95;
    const Callback leave = [] { Runtime().ExitGame(); };
    // Both ways out of the message quit the game, so no answer leads on to the title.
    TitleMessages::Say(kUnreadable, {.ok = leave, .close = leave, .closes = false});
}

void HomepageView::StartConsentedServices() { TrackingPrompt::CheckATTMenu(); }

void HomepageView::Close() {
    parts_->gate.Reset();
    // Steps that are still queued must not run for a title that has closed.
    parts_->steps.Cancel();
    Sounds().StopAllEffect();
}

bool HomepageView::OnBackKeyPressed() {
    // An open panel takes the key for itself; only without one does the question about leaving
    // come up.
    if (parts_->panels.OnBackKeyPressed()) return true;
    Platform().ExitAD([] { Runtime().ExitGame(); });
    return false;
}

bool HomepageView::IsViewNotAvailable() {
    // Looks the title up anew and needs no object, so a late callback can ask even when the view
    // is gone.
    const HomepageView* title = Views().GetExistHomepageView();
    return !title || !IsShown(title->bg_);
}

// --- Coming and going

void HomepageView::RefreshDefaultUI() {
    SetShown({start_, social_, rights_, health_}, false);
    if (!logo_) return;
    // RefreshUIExit leaves the logo faded out, perhaps with the fade still running. The fade has
    // to stop first, or it would go on lowering the opacity that is restored next.
    logo_->StopAllActions();
    logo_->SetOpacity(255);
    logo_->Show();
    Shaders().SetSpriteShader(logo_);
}

void HomepageView::RefreshUIEnter(bool animated) {
    RefreshDefaultUI();
    SetText(version_, User().ShowCurGameVersionToUser());
    SetText(user_id_, (Accounts().IsForceTestUser() ? "force test: " : "") + Accounts().GetUIDArchiveID());
    SetShown(icp_, Channel().IsChinaChannel() || Channel().IsChinaIOSChannel());
    parts_->panels.Enter();
    // With the entrance, the music, the side texts and the buttons wait for PlayEntrance;
    // otherwise they start right here, the buttons after half a second.
    if (animated) return PlayEntrance();
    Sounds().PlayMusic(kTitleMusic);
    ShowSideTexts();
    PopButtonsIn(kButtonsDelay);
}

void HomepageView::PlayEntrance() {
    SpineTools::SharedSpineTools()->PlayAndRemoveAnimation(EntranceAnimation(User().ani_activity_id_), stage_,
                                                           {}, 0);
    Sounds().PlayEffect(kEntranceSound);
    // Goes on after a fixed time, not at the animation's own end, so the buttons come even if the
    // animation doesn't play.
    DelayTimeFunc(
        kEntranceSecs,
        [this] {
            Sounds().PlayMusic(kTitleMusic);
            ShowSideTexts();
            PopButtonsIn(0);
        },
        editor_root());
}

void HomepageView::ShowSideTexts() {
    RefreshAiHelpBtn();
    SetShown({rights_, health_}, ShowsChinaNotices());
}

void HomepageView::RefreshAiHelpBtn() { parts_->panels.RefreshSupport(); }

void HomepageView::PlaceButtons() {
    const bool both = OffersSignIn();
    SetShown(start_, true);
    SetShown(social_, both);
    // Alone, the start button moves to the middle between both places. With start_y_ 300 and the
    // sign-in button at 200, it stands at 250, and returns to 300 when both show. Counting from
    // start_y_ each time makes repeated calls harmless.
    if (start_ && social_) start_->SetY(both ? start_y_ : (start_y_ + social_->Position().y) / 2);
}

void HomepageView::PopButtonsIn(float delay) {
    // Has to come first: it decides whether the sign-in button shows, which is tested below, and
    // sets the places before the animation begins.
    PlaceButtons();
    EnableStart(true);
    Animations().UIBtnEaseIn(start_, delay, true, true);
    if (IsShown(social_)) Animations().UIBtnEaseIn(social_, delay + 0.2f, true, true);
    // The sound falls just after the second button begins. With a delay of 0.5 s, start comes at
    // 0.5 s, sign-in at 0.7 s and the sound at 0.75 s.
    DelayTimeFunc(
        delay + 0.25f, [] { Sounds().PlayEffect(kButtonsSound); }, editor_root());
}

void HomepageView::EnableStart(bool enabled) {
    // Covers the sign-in button too, so that accounts can't be opened while start is disabled.
    for (Widget* button : {start_, social_})
        if (button) button->SetEnabled(enabled);
}

void HomepageView::ShowRealNameId() { SetText(real_name_id_, User().anti_addiction_user_id_); }

void HomepageView::RefreshUIExit(Callback done) {
    SetShown({start_, social_, rights_, health_}, false);
    parts_->panels.Leave();
    Animations().FadeOutNode(logo_, kFadeSecs, {}, true, 0, true);
    // `done` hangs on a timer of the fade's length, not on the fade itself, so it also runs in a
    // layout without a logo.
    DelayTimeFunc(kFadeSecs, std::move(done), editor_root());
}

// --- The way into the game

void HomepageView::GameLogin() { parts_->gate.GameLogin(); }
void HomepageView::GameSteps() { parts_->steps.GameSteps(); }
void HomepageView::ReportStartOnce() { parts_->pre_login.ReportMissedStart(); }

void HomepageView::ReturnToStart() {
    parts_->gate.Reset();
    // Cancelled before the buttons return; a step left in the queue could still carry the player
    // into the game from a title that looks idle.
    parts_->steps.Cancel();
    TitleMessages::HideWaiting();
    RefreshUIEnter(false);
}

void HomepageView::HandleDeleteAccount() {
    Accounts().LogoutAll(true, false, {});
    // Follows the logout, because showing the title again reads the user id and the bound accounts
    // anew, and with them whether to offer signing in.
    ReturnToStart();
}
