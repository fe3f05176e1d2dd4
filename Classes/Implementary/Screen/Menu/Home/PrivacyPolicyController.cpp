/*
 * Keeps two consent flags in memory, loads and saves them through the game records, and picks the
 * dialog by the kind of channel. Init() has to run before the question is put, because the flags
 * start as false and would hide an earlier consent. Where a branch finds that no dialog is needed,
 * it returns false, and the caller can go on.
 */
#include "Implementary/Screen/Menu/Home/PrivacyPolicyController.h"

#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForAndroidOverseas.h"
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForIOS.h"
#include "Platform/ChannelInterface.h"
#include "Platform/OstrelCommon.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"

PrivacyPolicyController* PrivacyPolicyController::SharedController() {
    static PrivacyPolicyController controller;
    return &controller;
}

void PrivacyPolicyController::Init() {
    is_android_privacy_done_ = Records().GetBoolRecord(RecordId::kConsentOverseas);
    is_ios_privacy_done_ = Records().GetBoolRecord(RecordId::kConsentOther);
}

// Writes both flags, whichever changed, so saving before Init() would overwrite a stored consent
// with false.
void PrivacyPolicyController::Save() const {
    Records().SetBoolRecord(RecordId::kConsentOverseas, is_android_privacy_done_);
    Records().SetBoolRecord(RecordId::kConsentOther, is_ios_privacy_done_);
}

bool PrivacyPolicyController::ShowPrivacyPolicyWhenFirstLaunch() {
    return ChannelInterface::IsIosChannel() ? AskOnIos() : AskOnAndroid();
}

// Asks only on Android, outside the China channel, without an earlier consent and while the count
// of login days is still 0.
bool PrivacyPolicyController::AskOnAndroid() {
    if (!Platform().IsAndroid() || is_android_privacy_done_ || Channel().IsChinaChannel() ||
        User().game_login_days_ != 0)
        return false;
    if (Channel().IsGooglePlayChannel() && OstrelCommon::IsPopUMP()) {
        Logger::Dev("PrivacyPolicyController", "Pop UMP");  // the publisher's own dialog asks
        is_android_privacy_done_ = true;
        Save();
        return false;
    }
    // Without a dialog the result is false, so the caller doesn't wait for an answer that can't
    // come. The flag stays unset.
    MenuPrivacyPolicyForAndroidOverseas* dialog = Views().GetMenuPrivacyPolicyForAndroidOverseas();
    if (dialog) dialog->EnterMenu();
    return dialog != nullptr;
}

bool PrivacyPolicyController::AskOnIos() {
    const ChannelInterface& store = Channel();
    // A developer's account on iOS or Windows, combined with one of these channels, skips the
    // dialog.
    const bool is_test = User().is_dev_ && (Platform().IsIOS() || Platform().IsWin32()) &&
                         (store.IsChinaChannel() || store.IsGooglePlayChannel() ||
                          store.IsGooglePCChannel() || store.IsAmazonChannel());
    if (!is_test && RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction() &&
        User().IsNeedGoToRealName()) {
        MenuPrivacyPolicyForIOS* dialog = Views().GetMenuPrivacyPolicyForIOS();
        if (dialog) dialog->EnterMenu();
        return dialog != nullptr;
    }
    // Nobody has to be asked here, so the consent is stored as done without a dialog.
    is_ios_privacy_done_ = true;
    Save();
    return false;
}
