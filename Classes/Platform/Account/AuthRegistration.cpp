// Registers a new guest, and binds the social account that an earlier installation left behind.
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthCollector.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/StorageInterface.h"

// Only the first caller sends a request. While registering_ is set, later callers join its list
// and hear the same answer.
void AuthManager::RegisterOstrel(Registered done) {
    if (registering_) return registering_->push_back(std::move(done));
    Logger::Event(kTag, "RegisterOstrel");
    Report(Registering);
    registering_ = std::make_shared<std::vector<Registered>>(1, std::move(done));
    // The lambda shares ownership of the list, so the waiting callers still hear the answer after
    // LeaveAccount has dropped registering_. The comparison keeps a late answer from dropping the
    // list of a newer registration. The reset comes before the loop, so a callback that registers
    // again starts a new request instead of growing the list being walked.
    const Registered tell_all = [this, waiting = registering_](bool success, text id_or_message) {
        if (registering_ == waiting) registering_.reset();
        for (const Registered& hear : *waiting)
            if (hear) hear(success, id_or_message);
    };
    AuthInterface::SharedInstance()->RegisterOstrel(
        [this, tell_all, account = Ticket(account_)](bool success, int archive_id, text user_id,
                                                     text old_type, text old_id) {
            // LeaveAccount replaces account_, which expires the ticket. The answer then belongs to
            // an account the player has left: nothing is stored, but the callers still hear a
            // false.
            if (account.expired()) return tell_all(false, {});
            success = success && !user_id.empty();
            Report(success ? RegisterDone : RegisterFailed);
            if (success) return FinishRegistration(archive_id, user_id, old_type, old_id, tell_all);
            // When the request fails, archive_id carries the error code and user_id the message.
            Logger::Event(kTag, "RegisterOstrel failed, error_code = %d, error_msg = %s", archive_id,
                          user_id.c_str());
            tell_all(false, user_id);
            ZREventDispatcher::DispatchEvent(RegisterEvent_Failed);
        });
}

void AuthManager::FinishRegistration(int archive_id, text user_id, std::string old_type, text old_id,
                                     Registered done) {
    Logger::Event(kTag, "RegisterOstrel user_id = %s, archive_id = %d", user_id.c_str(), archive_id);
    last_ostrel_user_id_ = std::exchange(ostrel_user_id_, user_id);
    last_bind_social_info_.archive_id = archive_id;
    // The guest is saved before a bind is tried, so the new user id lasts even if the bind fails
    // or is never answered.
    Save();
    AnnounceIds();

    // A cleared type makes the old account count as absent below. OTHERS is kept for binding on a
    // channel with accounts of its own and dropped elsewhere, while IDFA is dropped on every
    // channel.
    if (old_type == QZSocialType_IDFA || (old_type == QZSocialType_OTHERS && !IsSelfAccountChannel()))
        old_type.clear();
    if (!auto_bind_old_social_ || old_type.empty() || old_id.empty() || !bound_social_type_.empty())
        return KeepGuest(done);

    Logger::Event(kTag, "RegisterOstrel auto bind social");
    // The old type and id are captured as copies, since the answer may come after this method has
    // returned.
    const auto bound = [=, this, account = Ticket(account_)](bool success, int its_archive,
                                                             text id_or_message, double timestamp,
                                                             text its_user) {
        if (account.expired()) return done(false, {});
        // The flag works for one answer. If it was cleared while the request was out, the guest
        // stays, whatever the answer says.
        if (!std::exchange(auto_bind_old_social_, false)) return KeepGuest(done);
        if (!success || its_user.empty()) {
            Logger::Event(kTag, "RegisterSocialIdToOstrel failed");
            return done(false, id_or_message);
        }
        // Nothing is saved here, because TakeAccount writes both records right after.
        SetOldBoundSocialInfos({}, old_type, old_id, false);
        TakeAccount(its_user, {Lower(old_type), old_id, its_archive});
        AnnounceIds();
        if (timestamp == 0) Records().CheckOldLocalRecords();
        done(true, id_or_message);
        ZREventDispatcher::DispatchEvent(RegisterEvent_Success);
    };
    AuthInterface::SharedInstance()->RegisterSocialIdToOstrel(archive_id, user_id, old_type, old_id,
                                                              last_bind_social_info_.social_type,
                                                              last_bind_social_info_.social_id, bound);
}

void AuthManager::KeepGuest(const Registered& done) {
    Logger::Event(kTag, "RegisterOstrel use local records success");
    CancelAutoBindOldSocial();
    Records().CheckOldLocalRecords();
    // If the cloud has no save yet, the new save is marked as encoded from its start.
    Storage().GetArchiveVersion(GetArchiveIDForString(), GetOstrelUserID(),
                                [account = Ticket(account_)](bool success, double version) {
                                    if (account.expired() || !success || version != 0) return;
                                    // The mark is set with the cloud switched on, and then the
                                    // switch goes back, so a player who had it off keeps it off.
                                    const bool was_enabled = StorageInterface::IsOstrelCloudEnabled();
                                    Storage().SetOstrelCloudEnabled(true);
                                    Records().SetOstrelLabelToCloudMark(false);
                                    Storage().SetOstrelCloudEnabled(was_enabled);
                                });
    // Callers get a copy, because one of them may change ostrel_user_id_, for instance through
    // ResetLocalSocialInfo, while the next still has to read the text.
    done(true, std::string(ostrel_user_id_));
    ZREventDispatcher::DispatchEvent(RegisterEvent_Success);
}

void AuthManager::CheckOldBoundSocialInfos() {
    if (old_social_id_.empty()) ReadOldBoundSocialInfos();
    if (old_user_info_checked_ || !old_user_id_.empty() || GetOldBoundSocial().empty()) return;
    Logger::Event(kTag, "CheckOldBoundSocialInfos GetOldUserInfo");
    const auto answered = [this, account = Ticket(account_)](bool success, const Value& answer) {
        if (account.expired()) return;
        const int code = answer["error_code"].AsInt();
        Logger::Event(kTag, "CheckOldBoundSocialInfos GetOldUserInfo error_code = %d", code);
        AuthCollector::CollectGetOldUser(1, code);
        if (!success && IsBadNetworkErrorCode(code)) return;  // the next call asks again
        // Set before the calls below, since they save and the flag is part of the saved record. A
        // final failure also erases the old account, so it is not asked for again.
        old_user_info_checked_ = true;
        if (success)
            SetOldBoundSocialInfos(answer["user_id"].AsText(), old_social_type_, old_social_id_, true);
        else
            SetOldBoundSocialInfos({}, {}, {}, true);
    };
    AuthInterface::SharedInstance()->GetOldUserInfo(old_social_type_, old_social_id_, answered);
}
