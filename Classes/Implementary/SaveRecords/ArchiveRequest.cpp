/*
 * Fetches the other save from the cloud, compares it with the local one and carries out the
 * player's choice. Start sends one of two queries, and both lead through OnArchive to AskPlayer,
 * which either finishes by itself or leaves the rest to Take, KeepLocal or Refuse. The callbacks
 * hold shared_from_this(), so a request must be owned by a shared_ptr before Start. A session
 * counter shared between requests and the flag waits_ decide whether an answer still counts.
 */
#include "Implementary/SaveRecords/ArchiveRequest.h"

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/ValueMapUtils.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordScreen.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Platform/AuthCollector.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Settings.h"

namespace {

constexpr float kSettleSecs = 1.2f;

std::vector<std::string> CloudKeys(bool with_mark) {
    std::vector<std::string> keys;
    RecordTbl::SharedRecordTbl()->GetOstrelKeys(keys, with_mark);
    return keys;
}

}  // namespace

ArchiveRequest::ArchiveRequest(Selector::EArchive archive, Selector::EQuestion question, RecordScreen& screen,
                               std::shared_ptr<int> session, Callback begin, Selector::End end)
    : is_old_(archive == Selector::OldAccount),
      is_sure_(question == Selector::Sure),
      screen_(screen),
      newest_session_(std::move(session)),
      begin_(std::move(begin)),
      end_(std::move(end)) {}

void ArchiveRequest::Log(const char* what) const {
    Logger::Event("GameRecordSelector", "%s%sArchive session = %d %s", is_sure_ ? "Sure" : "Select",
                  is_old_ ? "Old" : "Social", session_, what);
}

bool ArchiveRequest::Start() { return is_old_ ? AskForOldAccount() : AskForSocialArchive(); }

bool ArchiveRequest::AskForOldAccount() {
    if (!Records().IsNeedSyncOldArchive()) return false;
    // Copied because Take and KeepLocal still need both after Forget has cleared the pending
    // choice.
    old_type_ = Records().old_archive_type();
    old_id_ = Records().old_archive_id();
    Wait();
    AuthInterface::SharedInstance()->GetOldUserInfo(
        old_type_, old_id_, [self = shared_from_this()](bool found, const Value::Map& account) {
            self->OnOldAccount(found, account);
        });
    return true;
}

bool ArchiveRequest::AskForSocialArchive() {
    if (!Records().IsNeedSyncSocialArchive()) return false;
    // Without a bound account there is no other save: the game may have ended before a binding was confirmed.
    if (!is_sure_ && Accounts().GetBoundSocials().empty()) return false;
    // A binding that waits for the player's yes leads to an account that isn't the current one yet.
    const int archive = is_sure_ ? Accounts().GetOstrel_temp_ArchiveID() : Accounts().GetArchiveID();
    const std::string user = is_sure_ ? Accounts().GetOstrel_temp_UserID() : Accounts().GetOstrelUserID();
    // The binding leads to the account and archive already in use, so there is nothing to choose
    // between.
    if (is_sure_ && user == Accounts().GetOstrelUserID() && archive == Accounts().GetArchiveID())
        return false;
    Wait();
    // An empty answer with time 0 means that the account has no save yet, and passes as a success.
    // An empty answer with any other time is treated as a failure.
    Storage().GetArchive(std::to_string(archive), user, CloudKeys(true),
                         [self = shared_from_this()](bool success, const Value::Map& records, double time) {
                             // A save that came without its records would pass for a new player's, and be
                             // replaced.
                             self->OnArchive(success && (time == 0 || !records.empty()), records);
                         });
    return true;
}

// Raising the shared counter stops every earlier request: if it goes from 4 to 5, the request with
// session 4 no longer matches. This is called once per request, so for an old account one time
// limit covers both queries.
void ArchiveRequest::Wait() {
    session_ = ++*newest_session_;
    waits_ = true;
    Log("start");
    screen_.ShowWaiting(true);
    screen_.After(RecordScreen::kAnswerSecs, [self = shared_from_this()] {
        if (!self->IsAnswered()) return;
        self->Log("no answer");
        self->End(false, true);
    });
}

// Takes the answer as well as checking it: waits_ is cleared, so of the cloud's answer and the
// time limit only the first gets through.
bool ArchiveRequest::IsAnswered() {
    // Tested first, so that a stopped request doesn't hide the waiting screen of the one that
    // replaced it.
    if (*newest_session_ != session_) {
        Log("was stopped");
        return false;
    }
    if (!std::exchange(waits_, false)) return false;
    screen_.ShowWaiting(false);
    return true;
}

void ArchiveRequest::OnOldAccount(bool found, const Value::Map& account) {
    const int code = ValueMapUtils::GetIntValue(account, "error_code", 0);
    AuthCollector::CollectGetOldUser(2, code);
    // Checked by hand, since IsAnswered would end the wait while the second query is still to
    // come. If the account was found too late, the call of IsAnswered below returns false and
    // nothing happens.
    if (found && waits_ && *newest_session_ == session_) {
        old_user_ = ValueMapUtils::GetStringValue(account, "user_id", {});
        Accounts().SetOldBoundSocialInfos(old_user_, old_type_, old_id_, true);
        Storage().GetOldArchiveWithOldUserId(
            CloudKeys(false), old_user_,
            [self = shared_from_this()](bool success, const Value::Map& archive) {
                AuthCollector::CollectGetOldStorage(ValueMapUtils::GetIntValue(archive, "error_code", 0));
                self->OnArchive(success, archive);
            });
        return;
    }
    if (!IsAnswered()) return;
    // A network error says nothing about the account, so the choice isn't forgotten and can come
    // up again. With other errors the old account counts as missing, and the local save is
    // uploaded.
    if (AuthManager::IsBadNetworkErrorCode(code)) return End(false, true);
    if (is_sure_) Accounts().SetSaveSocailInfo();
    Forget();
    Records().ForceUploadLocalRecordsToOstrelCloud(Label(true), {});
    End(true, true);
}

void ArchiveRequest::OnArchive(bool success, const Value::Map& archive) {
    if (!IsAnswered()) return;
    // Ends without Forget, so the choice stays open.
    if (!success) return End(false, false);
    AskPlayer(archive);
}

void ArchiveRequest::AskPlayer(const Value::Map& archive) {
    Value::Map records;
    Records().GetRecordsValueMap(records);
    const RecordSnapshot theirs = Records().CreateSnapshotWithValueMap(archive, true);
    const RecordSnapshot local = Records().CreateSnapshotWithValueMap(records, false);
    // Equal progress isn't enough: if the other save has more paid goods, the player is still
    // asked, because this branch uploads the local save without a question.
    if (GameRecordManager::Compare(theirs, local) == 1 && !theirs.paid_.HasMoreThan(local.paid_)) {
        Log("records are equal");
        if (is_sure_) Accounts().SetSaveSocailInfo();
        Forget();
        Records().ForceUploadLocalRecordsToOstrelCloud(Label(is_old_), {});
        return End(true, !is_old_);
    }

    Log("show RecordMenuView");
    Run(begin_);
    // Remembered before uploads are stopped, so that Refuse, or a question that can't be shown,
    // can restore the earlier state.
    was_uploading_ = StorageInterface::IsOstrelCloudEnabled();
    KeepUploading(false);
    Runtime().CollectStorageWorkflow(is_sure_ ? 32 : 25);
    // Players who already have a bound account keep this device's save in it, and lose nothing.
    const bool leaves_it = !is_sure_ || Accounts().GetBoundSocials().empty();
    // Paid goods that only the local save has; Take mails them to the player. In the same way
    // KeepLocal gets those that only the other save has.
    const PaidGoods::List of_ours = leaves_it ? local.paid_.MissingIn(theirs.paid_) : PaidGoods::List();
    // The callbacks own copies, as the snapshots here are gone by the time the player answers.
    const auto take = [self = shared_from_this(), archive, of_ours] { self->Take(archive, of_ours); };
    const auto keep = [self = shared_from_this(), of_theirs = theirs.paid_.MissingIn(local.paid_)] {
        self->KeepLocal(of_theirs);
    };
    const std::vector<int> lost = leaves_it ? local.paid_.PurchasesLostTo(theirs.paid_) : std::vector<int>();
    // A new binding can only be taken or refused, so KeepLocal is never reached with is_sure_ set.
    const bool asked =
        is_sure_ ? screen_.AskToTake(theirs, lost, take, [self = shared_from_this()] { self->Refuse(); })
                 : screen_.AskWhichSave(theirs, local, take, keep);
    if (asked) return;
    KeepUploading(was_uploading_);
    End(false, true);
}

void ArchiveRequest::Take(const Value::Map& archive, const PaidGoods::List& missing) {
    Log("take the archive");
    if (is_sure_) Accounts().SetSaveSocailInfo();
    Runtime().CollectStorageWorkflow(is_sure_ ? 34 : 28);
    KeepUploading(true);
    {
        // Holds the copied records and the mail together in one batch.
        const Settings::Batch together;
        // If the archive turns out to be no save, the local records are untouched and Forget is
        // skipped, so the choice stays open.
        if (!Records().CopyArchiveToLocal(archive, Label(false)))
            return screen_.ShowFailure([self = shared_from_this()] { self->End(false, true); });
        PaidGoods::Mail(missing);
    }
    Forget();
    if (is_old_) Accounts().SetOldBoundSocialInfos(old_user_, old_type_, old_id_, true);
    EndSoon(false);
}

void ArchiveRequest::KeepLocal(const PaidGoods::List& missing) {
    Log("keep the local records");
    PaidGoods::Mail(missing);
    // AskPlayer switched uploads off, so they must be on again before the upload below.
    KeepUploading(true);
    Forget();
    Records().ForceUploadLocalRecordsToOstrelCloud(Label(false), {});
    if (is_old_) Accounts().SetOldBoundSocialInfos(old_user_, old_type_, old_id_, true);
    Runtime().CollectStorageWorkflow(29);
    EndSoon(true);
}

void ArchiveRequest::Refuse() {
    Runtime().CollectStorageWorkflow(33);
    // Nothing was decided about the saves, so uploads return to their earlier state instead of
    // being switched on as in Take and KeepLocal.
    KeepUploading(was_uploading_);
    if (!is_old_) Forget();  // or the next start would ask about the player's own save
}

void ArchiveRequest::Forget() const {
    if (is_old_)
        Records().CleanSyncOldArchiveInfo();
    else
        Records().CleanSyncSocialArchiveInfo();
}

// While the player chooses, nothing may be uploaded: one of the two saves is the one in the cloud.
void ArchiveRequest::KeepUploading(bool enabled) const {
    if (!is_old_) Records().SetOstrelCloudEnabled(enabled);
}

// Returns no callback for a new binding: the next login marks its save.
Callback ArchiveRequest::Label(bool force) const {
    if (is_sure_) return {};
    return [force] { Records().SetOstrelLabelToCloudMark(force); };
}

void ArchiveRequest::End(bool success, bool is_local) const {
    if (end_) end_(success, is_local);
}

// Used once a choice has been carried out: the waiting screen covers the 1.2 seconds until end_ is
// told.
void ArchiveRequest::EndSoon(bool is_local) const {
    screen_.ShowWaiting(true);
    screen_.After(kSettleSecs, [self = shared_from_this(), is_local] {
        self->screen_.ShowWaiting(false);
        self->End(true, is_local);
    });
}
