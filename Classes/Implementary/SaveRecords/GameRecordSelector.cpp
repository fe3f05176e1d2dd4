/*
 * Settles which save wins when the cloud's is newer, and carries out the player's choice. Ask()
 * first rules out the cases that need no question, then hands two callbacks to the screen.
 * KeepCloud and KeepLocal both go through LetWin, which tells the cloud the winner, waits for its
 * answer or a timeout, and then uploads. A failure on that way ends in Fail, which sets the
 * check-error state and still lets the caller's end callback run. Choices between other archives
 * go through ArchiveRequest instead, and share the session_ counter.
 */
#include "Implementary/SaveRecords/GameRecordSelector.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/ArchiveRequest.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/OpenChoice.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Implementary/SaveRecords/RecordScreen.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"

namespace {

std::unique_ptr<GameRecordSelector>& Shared() {
    static std::unique_ptr<GameRecordSelector> shared;
    return shared;
}

void Fail(RecordScreen& screen, const Callback& end) {
    Records().turn_state_check_error();  // the next login asks again
    screen.ShowFailure([end] { Run(end); });
}

// Tells the cloud whose records win, runs `take_over`, and uploads this device's records. Mails the
// player what only the losing save has in PaidGoods::running, such as a season pass that isn't over.
void LetWin(bool cloud, RecordScreen& screen, std::function<bool()> take_over, const Callback& end) {
    // Both snapshots and the missing goods are worked out before anything is cleared or taken
    // over. Afterwards the losing save could no longer be read for the comparison.
    RecordSnapshot here, there;
    Records().GetOstrelDiscoverRecordSnapshot(here, there);
    const auto settle = [&screen, end, take_over = std::move(take_over),
                         missing =
                             cloud ? here.paid_.MissingIn(there.paid_) : there.paid_.MissingIn(here.paid_),
                         settled = std::make_shared<bool>(false)](bool success) {
        // Success, refusal and the timer each hold a copy of this lambda, and the shared flag lets
        // only the first one act. If the timer fires first, a later success is ignored and no
        // take-over happens.
        if (std::exchange(*settled, true)) return;
        Logger::Dev(LogTag::kGameRecordSelector, "HandleOstrelRecordsDiscoverData success = %s",
                    success ? "true" : "false");
        {
            // Keeps the take-over and the mailed goods in one batch, so that the goods aren't
            // written apart from the save they make up for. The block ends before the upload
            // starts.
            const Settings::Batch together;
            if (!success || !take_over()) return Fail(screen, end);
            PaidGoods::Mail(missing);
        }
        // The label is set from the success callback, so a failed upload leaves the save
        // unlabelled. The end callback below doesn't wait for the upload.
        Records().SaveOstrelStorageToCloud([] { Records().SetOstrelLabelToCloudMark(false); }, {}, true,
                                           true);
        screen.After(0, [end] { Run(end); });
    };
    if (cloud) StorageInterface::SharedStorageInterface()->CleanOstrelLocalStorage();
    StorageInterface::SharedStorageInterface()->SelectOstrelCloudOrLocalRecord(
        cloud, AuthManager::SharedAuthManager()->GetOstrelUserID(), [settle] { settle(true); },
        [settle](const std::string&) { settle(false); });
    screen.After(RecordScreen::kAnswerSecs, [settle] { settle(false); });
}

void KeepCloud(RecordScreen& screen, const Callback& end) {
    // Without a login the cloud's save can't be read, and the cloud must not believe that this device has it.
    if (!AuthManager::SharedAuthManager()->is_state_ostrel_logged_in()) return Fail(screen, end);
    Runtime().CollectStorageWorkflow(28);
    // Until turn_state_complete() ends the choice, CheckOstrelRecords treats a Local answer as
    // Online. Half-finished work is therefore not mistaken for a newer local save.
    OpenChoice::Begin();
    const auto take_over = [] {
        // The steps below run only after a successful download, because they rebuild the guard and
        // clear the lists for the records that have just been replaced. A false return sends
        // LetWin to Fail.
        if (!Records().DownloadDataFromOstrelRecords()) return false;
        User().last_cloud_save_secs_ = Clock::Get().Seconds();
        Records().ResetRecordGuard(true);
        User().PostDatabase();
        RecordLists::Get().Clear();
        return true;
    };
    LetWin(true, screen, take_over, end);
}

void KeepLocal(RecordScreen& screen, const Callback& end) {
    User().PostDatabase();
    Records().WriteAllRecordCache();
    Runtime().CollectStorageWorkflow(29);
    // The winning records are already on this device, so the take-over has nothing to do and
    // reports success.
    LetWin(
        false, screen, [] { return true; }, end);
}

}  // namespace

GameRecordSelector* GameRecordSelector::SharedInstance() {
    if (!Shared()) Shared() = std::make_unique<GameRecordSelector>(RecordScreen::Game());
    return Shared().get();
}
void GameRecordSelector::Purge() { Shared().reset(); }

// The social archive gets its turn only if no question about the old archive was started. Both
// calls get copies of the callbacks, since the second may still need them.
bool GameRecordSelector::SelectArchives(Callback begin, End end) {
    return SelectOldArchive(begin, end) || SelectSocialArchive(begin, end);
}
bool GameRecordSelector::SureArchive(Callback begin, End end) {
    return SureOldArchive(begin, end) || SureSocialArchive(begin, end);
}

bool GameRecordSelector::Start(EArchive archive, EQuestion question, const Callback& begin, const End& end) {
    return std::make_shared<ArchiveRequest>(archive, question, screen_, session_, begin, end)->Start();
}

void GameRecordSelector::StopSelectArchives() {
    Logger::Event(LogTag::kGameRecordSelector, "StopSelectArchives");
    // Requests from Start() were given this same counter, so raising it reaches those that are
    // still open.
    ++*session_;
}

bool GameRecordSelector::SelectSDKOnlineAndLocal(Callback begin, Callback end) {
    if (!User().is_enable_cloud_records_) return false;
    RecordScreen& screen = screen_;
    return HandleOstrelRecordsDiscoverData(
        [&screen, begin] {
            screen.ShowWaiting(true);
            Run(begin);
        },
        [&screen, end] {
            screen.ShowWaiting(false);
            Run(end);
        });
}

// With the cloud's save chosen, only the caller's callback runs and nothing is downloaded here.
// Keeping the local save uploads it first, and local runs after that has ended, whether it
// succeeded or failed.
bool GameRecordSelector::SelectForSignOut(Callback cloud, Callback local) {
    if (!User().is_enable_cloud_records_) return false;
    RecordScreen& screen = screen_;
    const auto keep_local = [&screen, local] {
        screen.ShowWaiting(true);
        KeepLocal(screen, [&screen, local] {
            screen.ShowWaiting(false);
            Run(local);
        });
    };
    return Ask(std::move(cloud), keep_local, false);
}

// Wraps either choice in the same order: begin runs first, then the work, and end is handed on to
// run when the work is over.
bool GameRecordSelector::HandleOstrelRecordsDiscoverData(Callback begin, Callback end) {
    const auto settle = [=, this](void (*keep)(RecordScreen&, const Callback&)) {
        return [=, &screen = screen_] {
            Run(begin);
            keep(screen, end);
        };
    };
    return Ask(settle(KeepCloud), settle(KeepLocal), true);
}

// The early exits return false without running or keeping either callback, so the caller has to go
// on by itself.
bool GameRecordSelector::Ask(Callback take_cloud, Callback keep_local, bool brings_paid) {
    if (screen_.IsInLevel() || !Records().is_database_state_discoverdata()) return false;
    switch (Records().CheckOstrelRecordsDiscover()) {
        case ECheckOstrelRecordsDiscoverResult_Error:
            Common::SharedPlatform()->ShowToast("存档: 对比发生错误");
            Records().turn_state_check_error();  // turn_state_complete() would replace the cloud's newer save
            return false;
        case ECheckOstrelRecordsDiscoverResult_NotChange:
            Common::SharedPlatform()->ShowToast("存档: ⁉️ 存档数据一致 ⁉️");
            Records().turn_state_complete();
            return false;
    }
    // A local save that is clearly ahead wins without a question, and completing the check uploads
    // it.
    if (Records().CheckIfLocaltorageIsNew()) {
        Common::SharedPlatform()->ShowToast("存档: 发现本地的进度新");
        Records().turn_state_complete();
        return false;
    }
    RecordSnapshot local, cloud;
    // Mind the order: this call fills the local snapshot first, but AskWhichSave takes the cloud's
    // first.
    Records().GetOstrelDiscoverRecordSnapshot(local, cloud);
    Runtime().CollectStorageWorkflow(25);
    return screen_.AskWhichSave(cloud, local, std::move(take_cloud), std::move(keep_local), brings_paid);
}
