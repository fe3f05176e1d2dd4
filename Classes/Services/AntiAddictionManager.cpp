/*
 * Decides whether the limits for minors apply, keeps the player's age in the user's data, and
 * stops purchases over the limit. The age arrives in two ways, from the store's login in
 * InitAntiAddictionManager and from the real-name login in LoginAntiAddiction, and both end in
 * TakeAge. The purchase check then relies on that stored age together with what the platform
 * answers at the moment.
 */
#include "Services/AntiAddictionManager.h"

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

REGISTER_BUILT(AntiAddictionManager)

namespace {

constexpr EStringId kOverTheLimit = 700013;

}  // namespace

void AntiAddictionManager::TakeAge(bool is_adult) {
    User().is_adult_ = is_adult;
    // Drops the time left that was worked out for the previous age before it is updated.
    User().can_play_time_ = -1;
    User().UpdateCanPlayTime();
    User().SaveAntiAddictionUsrInfo();
}

bool AntiAddictionManager::IsEnableAntiAddiction() const {
    const ChannelInterface& channel = Channel();
    if (User().is_business_ || User().is_business_levels_) return false;
    // These channels rule the limits out before the locale is looked at: a player with Chinese as
    // language is still exempt on Google Play. Elsewhere, one of the four signs below is enough.
    if (channel.IsGooglePlayChannel() || channel.IsGooglePCChannel() || channel.IsWin32GooglePlayChannel() ||
        channel.IsAmazonChannel() || channel.IsGlobalHuaweiChannel() || channel.IsHXChannel())
        return false;
    return Platform().IsChinaLocale() || Platform().IsChinaTimeZone() ||
           User().GetCurLangue() == Language::ELangueType_Chinese || User().IsCnAreaUser();
}

void AntiAddictionManager::InitAntiAddictionManager() {
    const AuthInterface& store = *AuthInterface::SharedInstance();
    if (!IsEnableAntiAddiction() || !Channel().IsChinaChannel() || !store.IsLoggedInChannel()) return;
    std::string user = store.GetMerrowUserID();
    // The store may have no id of its own; the game's account then stands in for it.
    if (user.empty()) user = Accounts().GetOstrelUserID();
    // Somebody else may have logged in at the store since the age was stored.
    if (user.empty() || user == User().anti_addiction_user_id_) return;
    // Has to come before TakeAge, which ends by saving.
    User().anti_addiction_user_id_ = user;
    TakeAge(Platform().IsAdultOnAntiAddiction());
}

void AntiAddictionManager::LoginAntiAddiction(const std::string& user_id, Answer done) {
    Platform().LoginAntiAddiction(user_id, [done](bool success, const std::string& message, int error) {
        // User type 0 is the adult. The age is stored before `done` runs, so the caller can
        // already rely on it.
        if (success) TakeAge(Platform().GetAntiAddictionUserType() == 0);
        CollectInitLoginResult(success);
        if (!success) CollectInitErrorCode(error);
        if (done) done(success, message, error);
    });
}

// The stored age and the platform must both say that the player is a minor. The stored values are
// tested first, so the platform isn't asked about a known adult.
bool AntiAddictionManager::LoggedInSuccessfulWithChild() const {
    return !User().is_adult_ && !User().anti_addiction_user_id_.empty() && IsEnableAntiAddiction() &&
           Platform().IsRegOnAntiAddiction() && !Platform().IsAdultOnAntiAddiction();
}

bool AntiAddictionManager::CheckAntiAddictionInfoBeforePurchase(float price) const {
    // False lets the purchase go on, as it does for adults and for players without a stored id.
    if (!LoggedInSuccessfulWithChild() || Platform().CanPayOnAntiAddiction(price)) return false;
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk(
            {kOverTheLimit, Platform().MaxAmountOnAntiAddiction(), Platform().LeftAmountOnAntiAddiction()});
    // The refusal doesn't depend on the message box being there.
    return true;
}

void AntiAddictionManager::CollectInitRegResult(bool success) {
    Growth().Report(FeatureId::kMinorsRegister, {{ParamId::kMinorsRegisterResult, success}});
}
void AntiAddictionManager::CollectInitLoginResult(bool success) {
    Growth().Report(FeatureId::kMinorsLogin, {{ParamId::kMinorsLoginResult, success}});
}
void AntiAddictionManager::CollectInitErrorCode(int error) {
    Growth().Report(FeatureId::kMinorsInitError, {{ParamId::kMinorsError, error}});
}
