// The settings' actions on the account: logging in, saving to the cloud by hand, and deleting the save or
// account.
#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Menu/Social/MenuConnect.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Clock.h"

using namespace MenuTools;

namespace SettingActions {

namespace {

enum : EStringId { kJustSaved = 93, kIdCopied = 505 };

// Returns false if there is nothing for the player to choose.
bool AskWhichSave() {
    // The second callback ends the selection. It completes the records before it goes back to the
    // homepage.
    return GameRecordSelector::SharedInstance()->SelectSDKOnlineAndLocal({}, [] {
        Logger::Event(LogTag::kSettingMenuView, "SelectSDKOnlineAndLocal func_end");
        Records().CompleteOstrelRecords();
        Accounts().BackToHomepage();
    });
}

// Not and Local send this device's save up without asking, and Online lets the player choose. Any
// other result only takes the waiting sign down.
void OnCloudChecked(int result, int, const std::string&) {
    if (result == ECheckRecordResultType_Not || result == ECheckRecordResultType_Local)
        Records().ForceUploadLocalRecordsToOstrelCloud({}, {});
    SetWaiting(false);
    if (result != ECheckRecordResultType_Online) return;
    if (AskWhichSave()) Logger::Event(LogTag::kSettingMenuView, "SelectSDKOnlineAndLocal");
    Records().SetLoadOstrelRecordsListener({});
}

void OnLoggedIn(bool success, int code) {
    SetWaiting(false);
    Logger::Dev(LogTag::kSettingMenuView, "Login is_success = %s, error_code = %d",
                success ? "true" : "false", code);
    // Goes back to the homepage only for a save that was read and isn't the local one; staying
    // with the local save needs no reload.
    const auto settled = [](bool is_read, bool is_local) {
        if (is_read && !is_local) Accounts().BackToHomepage();
    };
    // When SelectArchives returns true it has taken over, and `settled` finishes the work. The
    // cloud is checked only if the login succeeded and there was nothing to select.
    if (!success || GameRecordSelector::SharedInstance()->SelectArchives({}, settled)) return;
    SetWaiting(true);
    Records().CheckOstrelRecords(OnCloudChecked);
}

// Also serves as the failure callback for the channel login and the deletions, so it takes the
// waiting sign down itself.
void ShowRefusal(const std::string& message) {
    SetWaiting(false);
    Say(Refusal(message));
}

// The settings listen for the log-out, and go to the title.
void LogOutForGood() {
    SetWaiting(false);
    // Nothing here unlocks the UI again, because the log-out leads away from this screen. Until
    // then no tap can start work on the account being left.
    if (GameScreen* screen = CurrentScreen()) screen->LockUi("LogoutAll");
    Accounts().LogoutAll(true, false, {});
}

}  // namespace

// `channel_logged_in` runs only after a channel login that succeeds, and before the game's own
// login starts. It is dropped if the connect menu opens instead or the channel is already logged
// in.
void Connect(Callback channel_logged_in) {
    if (!Accounts().IsSelfAccountChannel()) {
        if (MenuConnect* menu = Views().GetMenuConnect()) menu->EnterMenu(MenuConnect::Location::Settings);
        return;
    }
    if (AuthInterface::SharedInstance()->IsLoggedInChannel()) return;
    // Stays up through both logins, until OnLoggedIn or ShowRefusal takes it down.
    SetWaiting(true);
    Accounts().LoginChannel(
        [channel_logged_in](const std::string&) {
            Run(channel_logged_in);
            Accounts().Login(OnLoggedIn);
        },
        [](const std::string& message, int) { ShowRefusal(message); });
}

void SaveToCloud() {
    constexpr int64_t kRestSecs = 19;
    constexpr int kSaveOverNewerStep = 29;
    // `since` is below 0 if the clock was set back.
    const int64_t since = Clock::Get().Seconds() - User().last_cloud_save_secs_;
    // A save 19 seconds ago still counts as just made, and one 20 seconds ago doesn't. A negative
    // value passes too, so a clock set back doesn't block saving.
    if (since >= 0 && since <= kRestSecs) return Say(kJustSaved);

    if (Records().is_database_state_discoverdata()) {
        Runtime().CollectStorageWorkflow(kSaveOverNewerStep);
        // If the player gets to choose, this save ends here and nothing is uploaded by the lines
        // below.
        if (AskWhichSave()) return;
        if (Records().is_database_state_complete()) {  // the cloud's save is the same, or clearly behind
            Storage().SelectOstrelCloudOrLocalRecord(false, Accounts().GetOstrelUserID(), {}, {});
            User().PostDatabase();
        }
    }
    // Cached records are written out before the upload, so that it carries the latest progress.
    Records().WriteAllRecordCache();
    Records().UploadLocalRecordsToOstrelRecords();
    SetWaiting(true);
    const auto saved = [] {
        SetWaiting(false);
        Say(TextId::kAllDone);
        User().PostDatabase();
    };
    const auto failed = [](const std::string& message) {
        SetWaiting(false);
        // Three cases count as not compared: an empty message, the text of kCannotSaveNow, and one
        // that IsComparisonDue recognises. With a connection the player then reads kCannotSaveNow;
        // without one, or for another message, the refusal itself.
        const bool not_compared = message.empty() || message == Texts().str(TextId::kCannotSaveNow) ||
                                  GameRecordManager::IsComparisonDue(message);
        Say(not_compared && Platform().IsInternetConnected() ? MsgText(TextId::kCannotSaveNow)
                                                             : Refusal(message));
        // Starts the missing comparison at once, so the player's next try can find it done.
        if (!Records().is_database_state_complete()) Records().CompareAgain();
    };
    Records().SaveOstrelStorageToCloud(saved, failed, false, true);
}

// Without an id the clipboard keeps what it had, and no message claims a copy.
void CopyId() {
    const std::string id = Accounts().GetUIDArchiveID();
    if (id.empty()) return;
    Platform().CopyToClipboard(id);
    Say(kIdCopied);
}

// Asks nothing itself, so the caller must have the player's consent first. Success logs out, and a
// failure shows the refusal; both take the waiting sign down.
void DeleteArchive() {
    Logger::Event(LogTag::kSettingMenuView, "DeleteArchiveWithArchiveId");
    SetWaiting(true);
    Storage().DeleteArchiveWithArchiveId(Accounts().GetArchiveIDForString(), Accounts().GetOstrelUserID(),
                                         LogOutForGood, ShowRefusal);
}

void AskToDeleteAccount() {
    const auto deleted = [] {
        Logger::Event(LogTag::kSettingMenuView, "DeleteOstrelUserAccount success");
        // Reported before the log-out begins, which locks the screen and leaves the account.
        CollectDeleteAccountHandle(kAccountDeleted);
        LogOutForGood();
    };
    const auto refused = [](const std::string& message) {
        Logger::Event(LogTag::kSettingMenuView, "DeleteOstrelUserAccount failed");
        CollectDeleteAccountHandle(kAccountNotDeleted);
        ShowRefusal(message);
    };
    // The request goes out only on OK; until then nothing has changed.
    const auto ok = [=] {
        SetWaiting(true);
        AuthInterface::SharedInstance()->DeleteUserAccount(Accounts().GetOstrelUserID(),
                                                           Accounts().GetArchiveID(), deleted, refused);
    };
    Say("Delete Account!!!", {.ok = ok, .mask_is_ok = false});
}

// The report carries the step's number, from 0 for kDeletionOpened to 3 for kAccountNotDeleted. A
// new step belongs at the end of EDeletion, or the numbers already in use change their meaning.
void CollectDeleteAccountHandle(EDeletion step) {
    Growth().Report(FeatureId::kDeleteAccount, {{ParamId::kDeleteAccountAction, step}});
}

}  // namespace SettingActions
