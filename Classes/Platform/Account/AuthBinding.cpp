// Binds a social account to the player's: registers them if they have no account, lets them sign in, and asks
// the publisher which account and save the social account leads to.
#include "Core/Logger.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameLockView.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"

namespace {

constexpr EStringId kAnothersAccount = 262;
constexpr int kTaken = -3;

void TellFailure(const MsgText& text) {
    const Callback closed = [] { ZREventDispatcher::DispatchEvent(AuthManager::BindEvent_Failed); };
    if (MsgBoxView* box = CurrentScreen() ? Views().GetMsgBoxView() : nullptr)
        box->EnterMsgWithOk(text, {.ok = closed, .close = closed});
}

}  // namespace

// One attempt to bind. The callbacks that it waits for keep it alive; `done` runs once.
class SocialBinding : public std::enable_shared_from_this<SocialBinding> {
    using text = const std::string&;

public:
    SocialBinding(text type, AuthManager::Answer done) : type_(type), done_(std::move(done)) {}

    void Start() {
        if (GameScreen* screen = CurrentScreen()) screen->ShowWaiting(0, false);
        if (!Accounts().GetOstrelUserID().empty()) return SignIn();
        Accounts().RegisterOstrel([self = shared_from_this()](bool success, text message) {
            if (success) return self->SignIn();
            if (self->End(false, 0) && self->type_ != AuthManager::QZSocialType_OTHERS)
                TellFailure(Refusal(message));
        });
    }

private:
    void SignIn() {
        AuthManager::Report(AuthManager::SigningIn);
        const auto self = shared_from_this();
        Accounts().BeginSignIn([self] { self->Fail(0); });
        signs_in_ = true;
        // The game stays locked only while the waiting sign shows, so a longer sign-in counts as failed.
        PlatformCallbackManager::Async(
            [self] {
                if (self->signs_in_ && !self->is_over_) Accounts().EndSignIn();
            },
            GameLockView::kLongestWait);
        if (type_ == AuthManager::QZSocialType_FACEBOOK)
            Platform().FacebookLogin([self](int result, int code) {
                self->SignedIn(result == 0 ? Platform().GetFacebookMeID() : "", code);
            });
        else if (type_ == AuthManager::QZSocialType_GOOGLE_SERVICE)
            AccountBridge().SignInWithGoogleServices(
                [self](bool success, text id, int code) { self->SignedIn(success ? id : "", code); });
        else if (type_ != AuthManager::QZSocialType_OTHERS)
            AccountBridge().GetSocialInfo(type_, [self](bool success, const Value& answer) {
                self->SignedIn(success ? answer["social_id"].AsText() : "", answer["error_code"].AsInt());
            });
        else if (!Accounts().IsSelfAccountChannel() || AccountBridge().IsLoggedInChannel())
            SignedIn(Accounts().GetSelfAccountSocialId(), 0);
        else
            Accounts().AskChannel([self](text) { self->SignedIn(Accounts().GetSelfAccountSocialId(), 0); },
                                  [self](text, int code) { self->SignedIn({}, code); });
    }

    // An empty `social_id` means that the sign-in failed.
    void SignedIn(text social_id, int code) {
        if (is_over_) return;
        AuthManager& accounts = Accounts();
        accounts.sign_in_replaced_ = {};
        signs_in_ = false;
        if (social_id.empty() || account_.expired()) {
            AuthManager::ReportSignInFailure(type_, code);
            return Fail(0);
        }
        const auto answered = [self = shared_from_this(), social_id](bool success, int archive_or_code,
                                                                     text bound_id, double timestamp,
                                                                     text user) {
            if (!success) return self->Fail(archive_or_code);
            if (user.empty() || self->account_.expired()) return self->Fail(0);
            if (timestamp != 0)
                Records().SetSyncSocialArchiveFlag(true);
            else
                Records().SetSyncOldArchiveSocialInfo(self->type_, social_id);
            self->Succeed(user, {self->type_, bound_id.empty() ? social_id : bound_id, archive_or_code});
        };
        const SocialBindInfo& related = accounts.last_bind_social_info_;
        AccountBridge().RegisterSocialIdToOstrel(accounts.GetArchiveID(), accounts.GetOstrelUserID(), type_,
                                                 social_id, related.social_type, related.social_id, answered);
    }

    void Succeed(text user, const SocialBindInfo& binding) {
        Logger::Event(AuthManager::kTag, "BindSocial success archive_id = %d, social_type = %s, user_id = %s",
                      binding.archive_id, type_.c_str(), user.c_str());
        AuthManager::Report(AuthManager::BindDone);
        AuthManager& accounts = Accounts();
        accounts.temp_bind_social_info_ = binding;
        accounts.temp_user_id_ = user;
        if (accounts.IsSelfAccountChannel()) {
            if (user != accounts.ostrel_user_id_) accounts.LeaveAccount();
            accounts.TakeAccount(user, binding);
        }
        End(true, binding.archive_id);
        ZREventDispatcher::DispatchEvent(AuthManager::BindEvent_Success);
    }

    void Fail(int code) {
        Logger::Event(AuthManager::kTag, "BindSocial failed social_type = %s, error_code = %d", type_.c_str(),
                      code);
        AuthManager::Report(AuthManager::BindFailed);
        if (End(false, code))
            TellFailure(AuthManager::IsDeletedErrorCode(code) ? TextId::kAccountDeleted
                        : code == kTaken                      ? kAnothersAccount
                                                              : FailureText());
    }

    bool End(bool success, int code) {
        if (std::exchange(is_over_, true)) return false;
        if (GameScreen* screen = CurrentScreen()) screen->HideWaiting();
        if (done_) done_(success, code);
        return true;
    }

    const std::string type_;
    const AuthManager::Answer done_;
    const AuthManager::Ticket account_ = Accounts().account_;
    bool signs_in_ = false, is_over_ = false;
};

void AuthManager::BindSocial(text social_type, Answer done) {
    Logger::Event(kTag, "BindSocial %s", social_type.c_str());
    if (IsBoundSocial(social_type)) return;
    EndSignIn();  // before Start(), because a sign-in that ends hides the waiting sign
    std::make_shared<SocialBinding>(social_type, std::move(done))->Start();
}
